"""A moment of each promoted game. The time runs from 0 to 1, where everything is as it was at 0."""
from easel import arc, swing

INK, WHITE, SUN, CORAL, MINT, BLUE, GRAPE = '#14354A', '#FFFFFF', '#FFC93C', '#F0654C', '#3CC79A', '#2A86CE', '#8B63E6'


def face(easel, time, size=1):
    with easel.at(0, 0, scale=size):
        for x in (-3.2, 3.2):
            easel.oval(INK, x, 0, 1.1, 0.25 if 0.70 < time % 1 < 0.77 else 1.45)
            easel.oval('#FF9C94', x * 1.75, 2.6, 1.4, 0.9)
        easel.oval(INK, 0, 2.2, 2, 2.1, 0, 180)


def cloud(easel, colour, x, y, scale):
    with easel.at(x, y, scale=scale):
        easel.box(colour, -11, -1, 11, 5, 3)
        easel.oval(colour, -3, -1.5, 5.2)
        easel.oval(colour, 4, 0, 4)


def sparkle(easel, colour, x, y, size):
    with easel.at(x, y, scale=size):
        easel.shape(colour, (0, -1), (.24, -.24), (1, 0), (.24, .24), (0, 1), (-.24, .24), (-1, 0), (-.24, -.24))


def kitecourier(easel, time):
    easel.box('#79C8F5', -1, -1, 101, 101)
    easel.waves('#92D4F8', 42, 2, 1, 0.2)
    easel.waves('#AEE0FA', 60, 2, 1, 0.6)
    easel.oval('#FFE9A3', 84, 16, 12)
    easel.oval(SUN, 84, 16, 9)
    for y, scale, start in ((12, 0.8, 0.2), (58, 1.1, 0.7), (30, 0.6, 0.9)):
        cloud(easel, WHITE, 120 - 140 * ((time + start) % 1), y, scale)
    easel.waves('#7FD39B', 76, 4, 1.5, time)
    for number in range(3):
        with easel.at(125 - 150 * ((time + number / 3) % 1), 85):
            easel.box('#FFF6E3', -6, -8, 6, 6, 0.6)
            easel.shape((CORAL, BLUE, GRAPE)[number], (-8, -7.5), (0, -15), (8, -7.5))
            easel.box(SUN, -2, -5.5, 2, -1.5, 0.6)
    easel.waves('#3FB274', 89, 2, 2, 3 * time)

    x, y = 44, 34 + 5 * swing(time)
    easel.line(WHITE, 0.5, *((x - 46 * step / 12, y + 66 * (step / 12) ** 0.75) for step in range(13)))
    tail = [(x - 5 - 3 * step, y + 21 + step * 0.5 + step * 0.35 * swing(step / 9 - 2 * time)) for step in range(13)]
    easel.line(INK, 0.6, *tail)
    for bow, colour in zip(tail[3::3], (SUN, CORAL, GRAPE, MINT)):
        with easel.at(*bow, 20 * swing(2 * time)):
            easel.shape(colour, (-1.8, -3), (1.8, -3), (-1.8, 3), (1.8, 3))
    for number in range(2):
        way = (time + number / 2) % 1
        with easel.at(112 - 64 * way, y + (1 - way) * (22 - 30 * number), 14 * swing(2 * way), min(1, 6 * (1 - way))):
            easel.box(WHITE, -6, -4, 6, 4, 0.9)
            easel.line('#B9CEDC', 0.6, (-5.2, -3.2), (0, 1), (5.2, -3.2))
            easel.oval(CORAL, 0, 1, 1.3)
    with easel.at(x, y, 13 + 6 * swing(time + 0.25)):
        for colour, side, tip in ((CORAL, -17, -20), (SUN, 17, -20), (SUN, -17, 23), (CORAL, 17, 23)):
            easel.shape(colour, (0, -3), (side, -3), (0, tip))
        easel.oval('#FFF6E3', 0, -2, 8.6)
        with easel.at(0, -3.4):
            face(easel, time)
    for dx, dy in ((19, -13), (24, 5)):
        sparkle(easel, WHITE, x + dx, y + dy, 4 * max(0, swing(2 * time + 0.05)))


def cup(easel, time):
    easel.line(WHITE, 1.3, *arc(5.6, -5.6, 2.6, 2.2, -90, 90))
    easel.oval(WHITE, 0, -9, 6, 8.4, 0, 180)
    easel.oval('#7A4A2B', 0, -9, 5.2, 1.1)
    easel.box('#DCEBF3', -8, -1.4, 8, 0.2, 0.8)
    for x in (-2, 2):
        easel.line('#D8FAF6', 0.8, *((x + 0.8 * swing(step / 7 - 2 * time), -12 - step) for step in range(7)))


def cafecrab(easel, time):
    easel.box('#5AD3D6', -1, -1, 101, 101)
    for colour, level, way in (('#3FC1CB', 14, 1), ('#2CAEC0', 36, -1), ('#2099B3', 58, 1)):
        easel.waves(colour, level, 1.6, 3, way * time)
    for number, (colour, y) in enumerate(((SUN, 12), ('#FF9FC0', 25))):
        with easel.at(115 - 130 * ((time + number * 0.45) % 1), y + 1.5 * swing(2 * time)):
            easel.shape(colour, (4, 0), (10, -4 + swing(5 * time)), (10, 4 + swing(5 * time)))
            easel.oval(colour, 0, 0, 6.5, 4.4)
            easel.oval(INK, -3.2, -0.8, 0.9)
    for x, height in ((4, 13), (11, 9), (89, 10), (96, 14)):
        easel.line('#17A673', 3,
            *((x + step * 0.14 * swing(step / 10 - time + x), 86 - 3 * step) for step in range(height)))
    easel.waves('#F7DFA4', 82, 1.6, 1.5, 0.1)
    easel.waves('#EECB83', 94, 1.2, 2, 0.5)
    for number in range(7):
        easel.oval('#B5F1F0', 8 + 14 * number + swing(2 * time + number / 3),
            84 - 92 * ((time + number * 0.37) % 1), 0.9 + number % 3 * 0.5)

    x = 50 + 5 * swing(time)
    easel.oval('#DDB96F', x, 88, 24, 2.6)
    with easel.at(x, 69 + 0.8 * swing(4 * time), 3 * swing(time + 0.25)):
        for side in (-1, 1):
            for leg in range(3):
                lift = 1.6 * max(0, swing(4 * time + leg / 3))
                easel.line('#D24A34', 2.4, (side * 10, 4), (side * (15 + 3.4 * leg), 10 - 3 * leg - lift),
                    (side * (13 + 5 * leg), 17 - lift))
            hand = (side * 26, -16 + 3 * side * swing(2 * time))
            easel.line('#D24A34', 3, (side * 14, 0), (side * 24, -5), hand)
            with easel.at(*hand, side * 5 * swing(2 * time)):
                easel.oval(CORAL, 0, -2, 6, 5.5, -25, 205)
                with easel.at(0, -4.4):
                    cup(easel, time)
        easel.oval(CORAL, 0, 0, 19, 13)
        easel.oval('#FFB199', 0, 6, 12, 6.4, 0, 180)
        with easel.at(0, -3):
            face(easel, time, 1.45)
        with easel.at(0, -12, -6):
            easel.box(WHITE, -6.5, -7, 6.5, 0.6, 1)
            for puff, top in ((-6, -9), (0, -11.5), (6, -9)):
                easel.oval(WHITE, puff, top, 4.8)
            easel.box(BLUE, -6.5, -2.4, 6.5, -0.9)


def wobblecargo(easel, time):
    easel.box('#FFB877', -1, -1, 101, 101)
    easel.waves('#FFC98F', 30, 2, 1, 0.3)
    easel.waves('#FFDBA8', 54, 2, 1, 0.8)
    easel.oval('#FFF3CF', 18, 58, 14)
    for y, scale, start in ((14, 0.9, 0.1), (38, 0.7, 0.6)):
        cloud(easel, '#FFF3E0', 120 - 140 * ((time + start) % 1), y, scale)
    easel.box('#E59A72', -1, 70, 101, 84)
    easel.box('#E59A72', 82, 48, 88, 72)
    easel.shape('#E59A72', (77, 40), (85, 36), (93, 40), (90, 50), (80, 50))
    easel.box('#FFF3CF', 80, 42, 90, 45.5, 1)
    easel.box('#4F6475', -1, 80, 101, 101)
    for number in range(5):
        left = 110 - 130 * ((time + number / 5) % 1)
        easel.box(WHITE, left - 6, 94, left + 8, 95.6, 0.8)

    with easel.at(46, 78 + 0.4 * swing(6 * time)):
        stack(easel, time, ((BLUE, 19, 13), (MINT, 14, 10), (GRAPE, 17, 11), (SUN, 12, 9), (CORAL, 13, 15)))
        easel.line(INK, 1.8, (22, 2), (29, -14), (33, -14))
        easel.box(INK, -24, 0, 24, 4, 2)
        for x in (-15, 15):
            with easel.at(x, 6.5, 720 * time):
                easel.oval('#0B2231', 0, 0, 5.4)
                easel.oval(SUN, 0, 0, 2.8)
                easel.line(INK, 0.9, (-2, 0), (2, 0))


def stack(easel, time, cases):
    """Each case leans a little more than the one below, and a little later."""
    (colour, half, height), *above = cases
    with easel.at(1.2 * swing(time), 0, (5 - len(cases)) * 1.7 * swing(time)):
        if above:
            with easel.at(0, -height):
                stack(easel, time - 0.05, above)
        else:
            easel.line(INK, 1.5, (-4, -height), (-4, -height - 3), (4, -height - 3), (4, -height))
        easel.box(colour, -half, -height, half, 0, 2.4)
        for side in (-1, 1):
            easel.box('#FFF6E3', side * half * 0.72 - 1, -height, side * half * 0.72 + 1, 0)
        if above:
            easel.line(INK, 1.2, (-3, -height / 2), (3, -height / 2))
        else:
            with easel.at(0, -height * 0.6):
                face(easel, time, 1.1)


def turnip(easel, time):
    for turn, colour in ((-32, '#2FAE78'), (32, '#2FAE78'), (0, '#55D497')):
        with easel.at(0, -9, turn + 9 * swing(2 * time)):
            easel.oval(colour, 0, -8, 3.6, 9)
    easel.shape('#FFF6EE', (-6, 8), (0, 17), (6, 8))
    easel.oval('#FFF6EE', 0, 0, 13, 11.5)
    easel.oval('#D467C9', 0, 0, 13, 11.5, 198, 342)
    with easel.at(0, 1.4):
        face(easel, time, 1.2)


def moonturnips(easel, time):
    easel.box('#241B58', -1, -1, 101, 101)
    easel.waves('#2E2370', 34, 3, 1, 0.1)
    easel.waves('#3B2D88', 56, 3, 1, 0.5)
    for number in range(17):
        sparkle(easel, '#FFF1B8', number * 5.8 + 3, number ** 2 * 23 % 61 + 4, 1.4 + 0.8 * swing(time + number * 0.31))
    easel.oval('#4BA8F0', 83, 17, 10)
    for x, y, width, height in ((80, 13, 4.4, 3), (87, 20, 3.2, 4), (79, 21, 2, 1.4)):
        easel.oval(MINT, x, y, width, height)
    for x, start, scale in ((17, 0.35, 0.62), (83, 0.7, 0.55)):
        with easel.at(x, 62 - 15 * swing(time + start), 18 * swing(time + start + 0.25), scale):
            turnip(easel, time + start)
    easel.oval('#CFC9E8', 50, 140, 95, 66)
    for x, y, width in ((15, 88, 8), (50, 86, 13), (86, 89, 7), (32, 97, 5), (70, 97, 4)):
        easel.oval('#B0A7D6', x, y, width, width * 0.3)
        easel.oval('#8F84C0', x, y + 0.5, width * 0.76, width * 0.19)
    with easel.at(50, 46 - 7 * swing(time), 9 * swing(time + 0.25), 1.25):
        turnip(easel, time)
        easel.line('#BFE9FF', 0.9, *arc(0, -4, 22, 24, 0, 360))
        easel.line(WHITE, 1.5, *arc(0, -4, 18.5, 20.5, 205, 240))


# id: (scene, the part of it that is the icon: left, top, edge)
SCENES = {
    'kitecourier': (kitecourier, (13, 4, 62)),
    'cafecrab': (cafecrab, (10, 17, 80)),
    'wobblecargo': (wobblecargo, (10, 10, 72)),
    'moonturnips': (moonturnips, (11, 2, 78)),
}
