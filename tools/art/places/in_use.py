"""Things as they look in a passenger's hand or on a passenger's body."""
import numpy as np

from food import CARROT, sandwich
from forms import ball, group, slab
from kit import box, lathe, loft, patch, smooth_normals
from looks import CARD, CORAL, CREAM, DARK_PLASTIC, DEEP_TEAL, METAL, PAPER, RICE, TEAL, look, tinted
from meshio import Material, join, tube, unit


def fork():
    """Held at the origin; its tines end 0.11 m ahead."""
    tines = [slab((0.0035, 0.036), 0.002, 0.001, 0.0005, 1, (x, 0, 0.094), **METAL) for x in (-0.008, 0, 0.008)]
    return [slab((0.012, 0.130), 0.004, 0.005, 0.001, centre=(0, -0.001, 0.004), **METAL),
            slab((0.020, 0.016), 0.0025, 0.003, 0.001, centre=(0, 0, 0.072), **METAL), *tines]


def morsel():
    """What is on the fork: a piece of carrot, which shines out before any clothes."""
    carrot = lathe([(0.0095, -0.009), (0.0125, -0.005), (0.0120, 0.006), (0.0085, 0.009), (0, 0.009)], 10,
                   **tinted(CARROT, '#E56C22'))
    return [carrot.turned('x', 90, (0, 0.002, 0.100))]


def sandwich_in_hand():
    return [sandwich((0, -0.021, 0))]


def napkin_in_hand(dye):
    """One napkin with checks, gathered in the fingers, from which it hangs towards +x."""
    paper, tone, cells = np.array(PAPER['colour']), np.array(dye['colour']), range(7)
    sheet = join([patch((i + .5, 0, j + .5), (0, 0, .5), (.5, 0, 0), 2, 2,
                        **dict(PAPER, colour=paper + (tone - paper) * (.9, .4, 0)[i % 2 + j % 2]))
                  for i in cells for j in cells])

    def hung(down, across):
        """It is narrow in the hand and opens below, in folds."""
        open_ = .30 + .70 * np.clip((down - .12) / .6, 0, 1) ** .8
        return np.c_[.150 * down + .012 * across ** 2 * down - .038, .014 + .011 * open_ * np.sin(5.2 * across + .6),
                     .060 * across * open_]

    down, across = sheet.positions[:, 0] / 7, sheet.positions[:, 2] / 3.5 - 1
    sheet.positions[:] = hung(down, across)
    sheet.normals[:] = unit(np.cross(hung(down, across + .01) - hung(down, across - .01),
                                     hung(down + .01, across) - hung(down - .01, across)))
    inside = sheet.copy()
    inside.normals = -inside.normals
    return [join([sheet.face_outwards(), inside.face_outwards()])]


def open_book():
    """Its pages look up and its top is towards +z. The cover is white, to be tinted."""
    ink = look('#8A8780', 0.05)
    lines = [patch((.060, .0108, z), (0, 0, .0022), (.042 - .016 * (row % 4 == 0), 0, 0), **ink)
             for row, z in enumerate(np.linspace(-.062, .062, 8))]
    pages = join([box((.058, .005, 0), (.058, .0052, .084), .004, hidden='-y', **PAPER), *lines]).turned('z', 7)
    cover = box((.062, -.002, 0), (.063, .002, .090), .002, **look('#FFFFFF', 0.3)).turned('z', 7)
    return [pages, pages.mirrored(), group('cover', [cover, cover.mirrored()])]


def tablet_in_hand():
    """Lies like the book, and shows a film."""
    def lit(code, z, half):
        return patch((0, .0046, z), (0, 0, half), (.108, 0, 0), **look(code, 0, Material.GLOWING))

    def disc(code, x, z, radius):
        return lathe([(radius, .0050), (0, .0050)], 16, (x, 0, z), **look(code, 0, Material.GLOWING))

    return [lit('#5C8FB5', .026, .044), lit('#4E7D52', -.044, .026), disc('#E8B92E', .060, .034, .018),
            disc('#C9D6DC', -.050, .034, .014), disc('#C9D6DC', -.032, .030, .010), disc('#C9D6DC', -.068, .030, .010),
            box((0, .003, 0), (.116, .001, .078), .001, **DARK_PLASTIC),
            group('cover', [box((0, -.002, 0), (.121, .005, .083), .005, **look('#FFFFFF', 0.4))])]


def neck_pillow():
    """A horseshoe round the origin with a seam, whose ends a strap holds together in front; white, to be tinted."""
    ends = np.r_[14, 16, 21, 29]
    angle = np.radians(np.r_[ends, np.linspace(42, 318, 17), 360 - ends[::-1]])
    tips = np.r_[.012, .024, .033, .038]
    girth = np.r_[tips, .040 + .004 * np.cos(np.linspace(0, 2 * np.pi, 17)), tips[::-1]]
    round_neck = np.c_[np.sin(angle), 0 * angle, np.cos(angle)]
    # the ends lie on the chest, the back stands up behind the neck
    line = .104 * round_neck + np.c_[0 * angle, -.012 - .026 * np.cos(angle), 0 * angle + .010]
    cloth, dark = look('#FFFFFF', 0.05), look('#C9C4BC', 0.05)
    seam = line + (.94 * round_neck + (0, .34, 0)) * girth[:, None]
    strap = tube([(-.040, -.044, .136), (-.016, -.050, .152), (.016, -.050, .152), (.040, -.044, .136)], [.009] * 4, 6,
                 .3, **dark)
    return [tube(line, girth, 14, up=(0, 1, 0), **cloth), tube(seam, [.0028] * len(seam), 4, up=(0, 1, 0), **dark),
            strap, ball((.004, -.050, .155), (.008, .008, .005), 8, **dark)]


def peanut():
    return [ball((0, y, 0), (0.007, 0.009, 0.007), 8, **CARD) for y in (-0.006, 0.006)]


def popcorn_piece():
    return [ball(at, 0.008, 8, **RICE) for at in ((0, 0.005, 0), (0.006, -0.004, 0.002), (-0.006, -0.003, -0.002))]


def sleep_mask():
    """Bent round a head whose eyes are level with the origin."""
    def round_head(degrees, out=0.0, y=0.0):
        angle = np.radians(degrees)
        return np.sin(angle) * (0.118 + out), y, np.cos(angle) * (0.128 + out)

    angles = np.linspace(-62, 62, 15)
    height = 0.044 * np.clip(1 - (angles / 64) ** 4, 0, 1) ** 0.5 * (1 - 0.45 * np.exp(-(angles / 9) ** 2))
    middle = [round_head(a, y=0.044 - h) for a, h in zip(angles, height)]
    mask = tube(middle, height, 8, 0.25, [round_head(a) for a in angles], **DEEP_TEAL)
    strap = tube([round_head(a, -0.002, 0.010) for a in np.linspace(58, 302, 14)], [0.006] * 14, 4, **CORAL)
    lashes = [tube([round_head(side * 24 + 11 * np.cos(a), 0.010, 0.008 + 0.012 * np.sin(a))
                    for a in np.radians(np.linspace(200, 340, 6))], [0.002] * 6, 4, **CREAM) for side in (-1, 1)]
    return [mask, strap, *lashes]


def blanket_spread():
    """Over the lap and knees of somebody whose seat stands on the origin."""
    # along the middle: (z, y, half width, how far the sides hang down)
    spine = [(0.030, 0.815, 0.18, 0.05), (0.085, 0.745, 0.215, 0.10), (0.150, 0.698, 0.235, 0.14),
             (0.225, 0.676, 0.240, 0.17), (0.310, 0.668, 0.242, 0.18), (0.390, 0.648, 0.244, 0.16),
             (0.455, 0.592, 0.242, 0.11), (0.490, 0.515, 0.242, 0.07), (0.506, 0.425, 0.246, 0.04)]
    across = np.linspace(-1, 1, 23)

    def folded(u, z, y, half, drop):
        """It sinks between the thighs, lies in soft waves and hangs in folds from the knees."""
        hanging = np.clip((0.62 - y) / 0.2, 0, 1)
        valley = 0.022 * np.exp(-(u / 0.2) ** 2) * np.clip((z - 0.08) / 0.1, 0, 1)
        wave = 0.007 * np.sin(u * 9 + z * 21) + 0.004 * np.sin(u * 17 - z * 30)
        return (half * np.sin(u * 1.5), y - drop * abs(u) ** 3.2 + (wave - valley) * (1 - hanging),
                z - 0.05 * abs(u) ** 3 + hanging * (0.016 * np.sin(u * 13 + 1) - valley))

    rows = [[folded(u, *place) for u in across] for place in spine]
    cloth = loft(rows, closed=False, **TEAL)
    if cloth.normals[:, 1].mean() < 0:
        cloth.triangles = cloth.triangles[:, ::-1]
        cloth.normals = smooth_normals(cloth.positions, cloth.triangles)
    hems = [tube(row, [0.009] * len(row), 5, **CREAM) for row in (rows[0], rows[-1])]
    return [join([cloth, *hems])]
