"""What each city shows on its skyline, 800 m of it, from which `panoramas.py` paints it.

A city is the colour of its nearest layer, and three layers from far to near; trees are added to the last. Its postcard
shows the middle 400 m, so that is where its sights stand.
"""
from horizons import (arch_bridge, arena, at, block, bullet, clock, columns, cupola, dome, fan, gate, hill, houses,
                      hung_bridge, lattice, leaning, letters, mirrored, mountain, needle, pagoda, palm, pine,
                      pyramid, row, sail, shell, skyscraper, spire, steps, table, taper, volcano, wheel)

COOL, WARM, SAND, GREEN = (52, 92, 142), (164, 100, 90), (190, 138, 84), (48, 122, 118)


def palms(*xs):
    return row(palm, xs, (26, ), (33, ), (21, ))


def town(seed, low, high, left=-400, right=400, **look):
    return houses(seed, low, high, left=left, right=right, **look)


def kingdom(wide, high):
    """A tower with a hole below its top."""
    w, hole = wide / 2, [(-.8, .96), (-.62, .80), (-.3, .72), (0, .70), (.3, .72), (.62, .80), (.8, .96)]
    return [(-w, 0), (w, 0), (w * .92, high * .6), (w, high), (-w, high), (-w, high * .96),
            *((x * w, y * high) for x, y in (*hole, (-.8, .96))), (-w, high * .96), (-w * .92, high * .6)]


def figure(high):
    """Somebody on a mountain who spreads the arms."""
    shares = ((.16, 0), (.16, .12), (.11, .14), (.14, .40), (.12, .64), (.30, .62), (.52, .70), (.52, .76), (.12, .82),
              (.05, .84), (.07, .92), (.03, 1))
    return mirrored([(x * high, y * high) for x, y in shares])


def liberty(high):
    """Somebody on a pedestal who holds up a torch."""
    shares = [(-.20, 0), (.20, 0), (.20, .12), (.12, .14), (.12, .42), (.16, .44), (.10, .60), (.09, .76), (.05, .78),
              (.04, .87), (-.03, .87), (-.04, .78), (-.09, .80), (-.13, .96), (-.11, 1), (-.16, 1), (-.17, .95),
              (-.13, .74), (-.10, .62), (-.14, .44), (-.12, .42), (-.12, .14), (-.20, .12)]
    return [(x * high, y * high) for x, y in shares]


def crossed_bridge(wide, high):
    """Its deck hangs on two legs that lean on each other."""
    cables = [(0, high * .67), (-wide * .49, 0), (-wide * .46, 0), (0, high * .60), (wide * .46, 0), (wide * .49, 0)]
    return [*row(leaning, (-9, 9), (6, high, 18), (6, high, -18)), (0, 26, block(wide, 4)), (0, 28, cables)]


def split_gate(high):
    """A stepped temple gate, cut in two to let people through."""
    half = [(4, 0), (34, 0), (34, 12), (26, 14), (26, 26), (18, 28), (18, 40), (10, 42), (10, 54), (4, 60)]
    return [(0, 0, [(x * side * high / 60, y * high / 60) for x, y in half]) for side in (-1, 1)]


def windmill(high):
    wing = [(-31, -29), (-28, -31), (31, 29), (28, 31)]
    return [(0, 0, taper(26, 14, high)), (0, high - 2, dome(15, 10)),
            *((0, high, [(x * side, y) for x, y in wing]) for side in (-1, 1))]


CITIES = {
    'Istanbul': (
        WARM,
        [(60, 0, hill(620, 40, .2))] + town(3, 8, 22),
        [
            *row(dome, (-20, -58, 18), (78, 66), (34, 34), (34, 34)), *row(spire, (-86, -70, 30, 46), (5, 66, 18)),
            (130, 0, taper(24, 22, 48)), (130, 48, pyramid(27, 20)), *at(-280, hung_bridge(190, 74)),
            *at(270, [(0, 0, dome(44, 42)), *row(spire, (-30, 30), (4, 50, 14))])
        ],
        town(13, 6, 17, -180, 210, wide=(12, 22))),
    'NewYork': (
        COOL,
        town(2, 40, 92, -330, 330, wide=(18, 30), crown=5),
        town(12, 30, 96, -250, 250, wide=(16, 24), crown=6) + [
            (-50, 0, skyscraper(40, 190, .16, 5)), (44, 0, taper(34, 15, 150)), (44, 148, spire(3, 10, 26)),
            (130, 0, spire(26, 104, 50)), (-150, 0, block(20, 132)), (-345, 0, liberty(80))
        ],
        town(22, 12, 38, -240, 240)),
    'Tokyo': (
        COOL,
        [(-60, 0, volcano(560, 140, .06))],
        town(16, 12, 44, -250, 250) + [
            (70, 0, lattice(54, 142)), (-10, 0, pagoda(40, 70, 5)), (210, 0, needle(150, (.62, 14, 7), (.78, 10, 5))),
            (-150, 0, gate(56, 40, .9, .34)), (150, 0, leaning(24, 66, 0)), (-210, 0, block(28, 74, 4))
        ],
        town(26, 6, 16, -120, 230)),
    'Paris': (
        WARM,
        [(-170, 0, hill(260, 44))] + town(4, 18, 30, wide=(20, 34), crown=7),
        town(14, 15, 25, wide=(16, 26), crown=6) + [
            (40, 0, lattice(76, 158)), (-60, 0, gate(46, 44, .36, .34)),
            *at(-170, [(0, 38, cupola(24, 46)), (-20, 38, cupola(12, 26)), (20, 38, cupola(12, 26))]),
            *row(block, (134, 154), (14, 50)), (180, 0, spire(8, 30, 34)), (310, 0, cupola(34, 62))
        ],
        []),
    'Hollywood': (
        SAND,
        [(-60, 0, hill(520, 74, .1, 2)), (230, 0, hill(360, 52))],
        town(1, 9, 26, -260, 330) + at(-60, [(x, 66, outline) for x, _, outline in letters('HOLLYWOOD', 21)]) + [
            *row(block, (236, 262, 290, 316), (22, 92, 5), (24, 70), (20, 108, 6)),
            *at(120, [(0, 0, dome(30, 40)), (-24, 0, dome(16, 26)), (24, 0, dome(16, 26))])
        ],
        palms(-170, -120, -40, 30, 75, 140, 190, 250)),
    'SanDiego': (
        GREEN,
        [(250, 0, hill(400, 36))],
        town(31, 12, 40, -60, 260) + [
            (30, 0, spire(24, 74, 16)), (62, 0, block(22, 92, 8)), (-14, 0, block(26, 66)), (110, 0, steps(26, 84, 3)),
            *at(-240, hung_bridge(300, 46))
        ],
        palms(-150, 170, 210, 236)),
    'LasVegas': (
        WARM,
        [(-140, 0, mountain(420, 66)), (180, 0, mountain(380, 52))],
        town(5, 10, 26, -230, 270) + [
            (60, 0, needle(158, (.80, 30, 15))), (-30, 0, pyramid(84, 56)), (-30, 0, pyramid(1.5, 64)),
            *row(leaning, (126, 152), (30, 78, 0), (24, 62, 0)), *at(-130, wheel(80)), (210, 0, lattice(34, 68))
        ],
        palms(-180, -90, -70, 10, 36, 92, 184, 240)),
    'Dubai': (
        SAND,
        town(42, 14, 60, -260, 330, wide=(14, 24)),
        town(43, 14, 70, -190, 250, wide=(14, 22), crown=6) + [
            (20, 0, skyscraper(40, 192, .24, 8)), (-64, 0, sail(28, 116)), (-94, 0, sail(28, 104)),
            (108, 0, spire(22, 90, 34)), (140, 0, spire(22, 78, 34)), (-250, 0, sail(62, 104)),
            (200, 0, gate(48, 76, 1.5, .12))
        ],
        [*town(44, 6, 15, -190, 260), *palms(-330, -290, -216, 300)]),
    'Riyadh': (
        SAND,
        town(6, 8, 24),
        town(46, 12, 40, -180, 230) + [
            (40, 0, kingdom(44, 156)), (-60, 0, pyramid(36, 126)), (-60, 84, dome(17, 16)),
            (120, 0, skyscraper(28, 92, .1, 3)), (160, 0, taper(26, 18, 74)),
            *at(-170, [(0, 0, dome(46, 34)), (34, 0, spire(5, 48, 12))])
        ],
        palms(-240, -206, -110, -20, 84, 200, 232, 290)),
    'London': (
        COOL,
        town(7, 16, 40, -300, 300),
        town(47, 12, 30, -260, 280) + [
            (30, 0, pyramid(36, 164)), (-58, 0, clock(17, 104)), (84, 0, bullet(32, 96)), (116, 0, leaning(28, 84, -5)),
            *at(-140, wheel(88)), (-10, 0, cupola(38, 76)),
            *at(220, [*row(spire, (-26, 26), (15, 50, 18)), (0, 40, block(52, 5)), (0, 12, block(130, 4))])
        ],
        []),
    'Madrid': (
        SAND,
        [(-60, 0, mountain(560, 44))] + town(8, 12, 26),
        town(48, 12, 26) + [
            *row(block, (20, 50), (19, 124, 3), (19, 138, 9)), (80, 0, taper(21, 14, 142)),
            (110, 0, spire(19, 112, 14)), (-46, 0, leaning(21, 66, 13)), (-4, 0, leaning(21, 66, -13)),
            (-130, 0, gate(62, 34, .24, .3)), *at(-230, [(0, 0, cupola(36, 64)), *row(spire, (-32, 32), (10, 34, 14))])
        ],
        []),
    'Doha': (
        WARM,
        town(49, 14, 66, -150, 260),
        town(50, 14, 58, -120, 240) + [
            (20, 0, taper(42, 32, 124, 20)), (76, 0, bullet(34, 134)), (76, 130, spire(2, 6, 12)),
            (126, 0, spire(24, 76, 30)), (-34, 0, leaning(20, 98, 9)), (-58, 0, leaning(20, 98, -9)),
            (180, 0, sail(34, 102)), *at(-230, [(0, 0, block(76, 18)), (0, 16, block(50, 16)), (0, 30, block(28, 13))])
        ],
        palms(-40, 30, 100, 230, 264)),
    'AbuDhabi': (
        SAND,
        town(51, 8, 30),
        [
            *row(sail, (50, 84, 118, 152, 184), (30, 128), (30, 112), (30, 140), (30, 104), (28, 92)),
            *row(dome, (-100, -140, -60), (50, 54), (30, 34), (30, 34)), *row(dome, (-166, -34), (20, 24)),
            *row(spire, (-188, -152, -48, -12), (6, 70, 16)),
            (250, 0, taper(34, 30, 70))
        ],
        palms(-220, -186, -10, 26, 66, 136, 210, 300)),
    'RioDeJaneiro': (
        GREEN,
        [(-36, 0, mountain(310, 112)), (250, 0, hill(300, 60))],
        town(53, 14, 44, -60, 250) + [
            (146, 0, hill(96, 108, .25, 3.0)), (232, 0, hill(120, 52, -.2, 2.2)), (-37, 109, figure(42))
        ],
        palms(-230, -190, -60, -20, 36, 70, 250, 290)),
    'SaoPaulo': (
        GREEN,
        town(32, 50, 104, wide=(14, 22)),
        town(54, 30, 88, wide=(12, 20)) + [
            (14, 0, skyscraper(42, 156, .14, 4)), (82, 0, block(56, 96, 10)), (130, 0, block(16, 128)),
            *at(-114, crossed_bridge(170, 124))
        ],
        town(55, 12, 40)),
    'Rome': (
        WARM,
        [(120, 0, hill(460, 34, .2)), (-230, 0, hill(320, 28))] + town(56, 8, 18),
        town(57, 9, 17) + [
            (30, 0, cupola(64, 116)), *row(cupola, (-16, 76), (20, 46)), (-110, 0, arena(132, 48)),
            (130, 0, spire(5, 46, 8)), (190, 0, gate(44, 36, .36, .34)), (-230, 0, cupola(26, 50)),
            (290, 0, cupola(30, 56))
        ],
        row(pine, (-186, -168, -34, 98, 112, 160, 236, 250), (25, ), (31, ), (22, ))),
    'Vienna': (
        COOL,
        [(-100, 0, hill(520, 36))] + town(58, 12, 24),
        town(59, 12, 22, crown=5) + [
            (40, 0, spire(18, 72, 68)), (84, 0, [(-38, 0), (38, 0), (38, 28), (29, 58), (-29, 58), (-38, 28)]),
            *at(-70, wheel(92)), *at(180, [(0, 0, cupola(34, 70)), *row(spire, (-30, 30), (9, 44, 8))]),
            (-180, 0, dome(36, 48))
        ],
        []),
    'Bali': (
        GREEN,
        [(-40, 0, volcano(500, 134, .07)), (200, 0, hill(320, 46))],
        [
            (70, 0, pagoda(46, 76, 7)), (112, 0, pagoda(34, 48, 5)), *row(pagoda, (-190, 260), (30, 44, 5)),
            *at(-126, split_gate(60))
        ],
        palms(-340, -300, -232, -66, -26, 14, 44, 150, 190, 232, 300, 340)),
    'Honolulu': (
        COOL,
        [
            (-60, 0, [(-230, 0), (220, 0), (150, 34), (100, 60), (70, 56), (10, 58), (-60, 66), (-110, 104),
                      (-128, 106), (-170, 54)]),
            (260, 0, hill(300, 50))
        ],
        [*row(block, (70, 98, 128, 160, 190, 222), (24, 62), (22, 84, 4), (26, 54), (22, 96), (24, 70), (20, 46))],
        palms(-220, -180, -140, -90, -56, 0, 30, 84, 144, 206, 250)),
    'Berlin': (
        WARM,
        town(60, 14, 26),
        town(61, 13, 23) + [
            (40, 0, needle(170, (.58, 25, 24))), (-56, 0, columns(78, 46)), (110, 0, cupola(36, 62)),
            *at(-170, [(0, 0, block(104, 26)), (0, 26, dome(30, 28)), *row(block, (-46, 46), (14, 36))]),
            *row(spire, (186, 206), (10, 30, 30)), (290, 0, block(26, 74))
        ],
        []),
    'Amsterdam': (
        GREEN,
        town(7, 16, 30),
        [
            *row(steps, range(-390, 400, 22), (21, 34, 4, .66), (21, 41, 4, .66), (21, 48, 4, .66)),
            (30, 0, clock(19, 112)), (-130, 0, cupola(30, 62))
        ],
        [
            *at(140, windmill(42))
        ]),
    'Cairo': (
        SAND,
        [(-60, 0, pyramid(220, 112)), (80, 0, pyramid(180, 92)), (176, 0, pyramid(92, 46))],
        town(62, 8, 20) + [
            (-170, 0, taper(22, 16, 104, 9)), (-170, 102, dome(19, 14)),
            *at(220, [(0, 0, dome(44, 52)), *row(spire, (-30, 30), (6, 62, 16))]), (-250, 0, spire(6, 54, 14))
        ],
        palms(-210, -130, -96, 20, 40, 120, 176, 270)),
    'CapeTown': (
        COOL,
        [(0, 0, table(430, 112)), (-250, 0, mountain(190, 84)), (240, 0, mountain(170, 74))],
        town(63, 10, 34, -170, 200) + [
            *row(block, (-30, -2, 44), (22, 58), (24, 46), (20, 64)), (110, 0, clock(14, 44))
        ],
        []),
    'Shanghai': (
        COOL,
        town(64, 26, 74, -260, 300),
        town(65, 20, 60, -200, 260) + [
            (30, 0, taper(38, 13, 190, 30)), (76, 0, kingdom(34, 150)), (114, 0, skyscraper(32, 136, .12, 6)),
            *row(leaning, (-59, -41), (4, 46, 8), (4, 46, -8)),
            (-50, 30, needle(120, (.12, 32, 30), (.50, 22, 20), (.70, 9, 8)))
        ],
        town(66, 8, 22, -190, 230)),
    'Singapore': (
        GREEN,
        town(67, 20, 70, 60, 330),
        town(68, 26, 86, 90, 300, crown=5) + [
            *row(taper, (-42, 0, 42), (28, 19, 104)),
            (4, 103, [(-76, 4), (-70, 0), (62, 0), (80, 7), (80, 9), (-76, 9)]), *at(-150, wheel(98)),
            *row(block, (150, 196), (22, 122), (24, 108, 5)), *row(dome, (96, 126), (34, 22))
        ],
        row(fan, (-100, -84, -66, 74), (32, ), (42, ), (29, ), (36, )) + palms(-230, 20, 230)),
    'Sydney': (
        COOL,
        town(69, 20, 62, 0, 280),
        [
            *town(70, 18, 66, 40, 240), (90, 0, needle(138, (.80, 24, 14))), *at(-170, arch_bridge(260, 82)),
            *row(block, (130, 170), (22, 96), (24, 84, 5))
        ],
        [
            (6, 0, block(112, 8)),
            *((x, 6, shell(*size)) for x, size in ((42, (30, 26)), (20, (38, 40)), (-6, (42, 50)), (-36, (26, 24))))
        ]),
    'Auckland': (
        COOL,
        [(-150, 0, volcano(460, 66, .08)), (250, 0, hill(320, 40))],
        town(71, 14, 52, -40, 210) + [
            (50, 0, needle(164, (.60, 22, 18), (.70, 14, 8))), (100, 0, block(24, 84, 4)), (10, 0, block(22, 72)),
            *at(-210, arch_bridge(200, 40))
        ],
        []),
}
