"""What a party wears round the neck, which is at the origin. White is tinted; nodes keep their colours."""
import numpy as np

from forms import ball, group
from kit import lathe, loft, towards
from looks import BRASS, CREAM, LEAF, look
from meshio import Mesh, grid, join, tube, unit

WOOL = look('#FFFFFF', 0.05)
SATIN = look('#FFFFFF', 0.3)

# a kerchief's ends: how far down, in parts of their length, and how wide there
TAIL = np.array([0, .15, .35, .60, .80, .93, 1.0])
TAIL_WIDTH = [.008, .014, .020, .0225, .019, .011, .003]


def round_neck(degrees, radius=0.094, hanging=0.0):
    """Places round the neck, lower and further out on the chest."""
    angle = np.radians(degrees)
    ahead = np.maximum(np.cos(angle), 0)
    return np.c_[radius * np.sin(angle), -0.010 - hanging * ahead ** 2,
                 0.010 + radius * np.cos(angle) + 0.4 * hanging * ahead]


def scarf():
    """With both ends down the chest, in bands."""
    angle = np.radians(np.linspace(0, 360, 19))
    ring = np.c_[.090 * np.sin(angle), -.012 * np.cos(angle), .012 + .092 * np.cos(angle)]
    bands = {True: [], False: []}
    for side in (-1, 1):
        down = np.linspace(.015, .195, 6)
        hem = np.c_[side * (.032 + .10 * down), -down, .112 + .17 * down]
        for band in range(5):
            is_light = band % 2 == 1
            bands[is_light].append(tube(hem[band:band + 2], [.030, .030], 10, .28, **(CREAM if is_light else WOOL)))
    return [tube(ring, [.027] * len(ring), 9, up=(0, 1, 0), **WOOL), *bands[False], group('bands', bands[True])]


def blossom(radius):
    """Looks up, with five petals that bend down at their ends."""
    angle = np.linspace(0, 2 * np.pi, 15, endpoint=False)
    petals = .60 + .40 * np.abs(np.cos(2.5 * angle)) ** .6
    rings = [np.c_[r * np.cos(angle), 0 * angle + y, r * np.sin(angle)]
             for r, y in ((.08 * radius, .10 * radius), (.62 * radius * petals, .30 * radius),
                          (1.08 * radius * petals, .05 * radius))]
    return towards(loft(rings, **look('#FFFFFF', 0.1)), 0, 1, 0)


def garland():
    """Flowers on a string, with leaves between."""
    flowers, hearts = [], []
    for step, place in enumerate(round_neck(np.linspace(0, 360, 25)[:-1], 0.106, 0.080) + [0, .016, .012]):
        if step % 3 == 0:
            flowers.append(ball(place, (.019, .012, .019), 8, **LEAF))
            continue
        # outwards and a little up, each another way
        around, lean = 15 * step, 52 + 14 * (-1) ** step
        heart = ball((0, .004, 0), (.0060, .0050, .0060), 4, **look('#EDB63A', 0.2))
        for part, into in ((blossom(.030), flowers), (heart, hearts)):
            into.append(part.turned('y', 40 * step).turned('x', lean).turned('y', around, place))
    return [*flowers, group('hearts', hearts)]


def kerchief():
    """A rolled square, knotted in front; its corner lies between the shoulders."""
    roll = tube(round_neck(np.linspace(-176, 176, 21), 0.088, 0.050), [.017] * 21, 8, up=(0, 1, 0), **WOOL)
    knot = ball((0, -.060, .125), (.019, .017, .015), 10, **WOOL)
    ends = [tube(np.c_[side * (.004 + .044 * down), -.064 - .085 * down, .127 + .026 * down], width, 10, .26, **WOOL)
            for side, down, width in ((1, TAIL, TAIL_WIDTH), (-1, .92 * TAIL, TAIL_WIDTH))]
    rows = [round_neck(np.linspace(180 - wide, 180 + wide, 9), 0.092 + .022 * (row / 4) ** .6) - [0, .035 * row, 0]
            for row, wide in enumerate((82, 62, 42, 21, 1))]
    corner = np.concatenate(rows)
    outwards = unit(np.c_[corner[:, 0], 0 * corner[:, 0] + .02, corner[:, 2] - .010])
    return [roll, knot, *ends, Mesh(corner, outwards, grid(5, 9), **WOOL).face_outwards()]


def ruff():
    """A clown's collar: cloth in deep folds, with a light edge."""
    angle = np.linspace(0, 2 * np.pi, 97)[:-1]
    fold = np.sin(angle * 16)

    def frill(inner, outer, **stuff):
        away, opened = np.array([inner, outer])[:, None], np.array([inner, outer])[:, None] / .150
        height = .012 + .022 * fold * opened ** 1.5 - .22 * (away - .08)
        points = np.stack([away * np.sin(angle), height, .012 + away * np.cos(angle)], -1).reshape(-1, 3)
        slope = -.022 * 16 * np.cos(angle * 16) * opened ** 1.5 / away
        normals = np.stack([slope * np.cos(angle), np.ones_like(height), -slope * np.sin(angle)], -1)
        normals = unit(normals.reshape(-1, 3))
        upper = Mesh(points, normals, grid(2, len(angle), closed=True), **stuff).face_outwards()
        lower = Mesh(points - [0, .002, 0], -normals, grid(2, len(angle), closed=True), **stuff).face_outwards()
        return join([upper, lower])
    band = tube(round_neck(np.linspace(0, 360, 19), 0.078), [.012] * 19, 6, up=(0, 1, 0), **SATIN)
    return [frill(.070, .138, **SATIN), band, group('edge', [frill(.138, .150, **CREAM)])]


def medal():
    """On a ribbon."""
    ribbon = tube(np.r_[round_neck([-100, -60, -28], 0.086, 0.05), [(0, -.165, .158)],
                        round_neck([28, 60, 100], 0.086, 0.05)], [.013] * 7, 6, .22, (0, .3, 1), **SATIN)
    disc = lathe([(0, -.004), (.031, -.004), (.034, -.002), (.034, .003), (.030, .004), (.027, .002), (0, .002)], 22,
                 axis='z', **BRASS)
    star = ball((0, 0, .003), (.012, .012, .003), 5, **BRASS)
    return [ribbon, group('disc', [join([disc, star]).turned('x', -16, (0, -.190, .168))])]


def bow_tie():
    wings = [tube([(side * .004, 0, 0), (side * .024, 0, .002), (side * .047, 0, -.003)], [.010, .020, .025], 8, .34,
                  **SATIN).moved((0, -.026, .104)) for side in (-1, 1)]
    return [*wings, ball((0, -.026, .108), (.011, .012, .009), 8, **SATIN),
            tube(round_neck(np.linspace(-178, 178, 17), 0.078, 0.016), [.006] * 17, 5, up=(0, 1, 0), **SATIN)]
