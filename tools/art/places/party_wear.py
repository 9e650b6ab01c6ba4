"""What a party wears round the neck. The neck is at the origin, for a garland the chest.

White is tinted; nodes keep their colours.
"""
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

NECK_FROM_CHEST = np.array([0, .225, -.012])

# Half a ring from the breastbone to the nape, as most people's clothes lie: where, and which way the cloth faces.
ON_CLOTHES = np.array([
    (.000, -.158, .137, .00, .22, .97), (.037, -.149, .130, .15, .23, .96), (.064, -.121, .113, .26, .27, .93),
    (.090, -.083, .095, .28, .36, .89), (.108, -.035, .071, .24, .62, .75), (.109, -.001, .035, .20, .89, .41),
    (.101, .008, .005, .24, .97, .07), (.089, .007, -.025, .24, .91, -.34), (.069, -.007, -.054, .17, .70, -.69),
    (.038, -.026, -.072, .06, .42, -.91), (.000, -.037, -.078, .00, .32, -.95)])


def round_neck(degrees, radius=0.094, hanging=0.0):
    """Places round the neck, lower and further out on the chest."""
    angle = np.radians(degrees)
    ahead = np.maximum(np.cos(angle), 0)
    return np.c_[radius * np.sin(angle), -0.010 - hanging * ahead ** 2,
                 0.010 + radius * np.cos(angle) + 0.4 * hanging * ahead]


def scarf():
    """A thick roll, knotted in front; both ends hang down the chest, in bands."""
    sides, steps = 10, 21
    angle = np.radians(np.arange(-1, steps + 2) * 360 / steps - 180)        # closed behind, and on one step either way
    ring = np.c_[.090 * np.sin(angle), .006 - .014 * np.cos(angle), .012 + .092 * np.cos(angle)]
    roll = tube(ring, .022 + .004 * np.cos(angle), sides, 1.25, (0, 1, 0), **WOOL)
    roll.colours[:len(ring) * sides:sides] *= .72       # between the two rounds that it is wound
    roll.positions[:len(ring) * sides:sides] -= .006 * roll.normals[:len(ring) * sides:sides]
    roll = roll.part(np.isin(roll.triangles.min(1) // sides, np.arange(1, steps + 1)))
    knot = ball((.002, -.029, .121), (.030, .027, .019), 12, **WOOL)

    bands = {True: [], False: []}
    for side, length in ((-1, .180), (1, .205)):
        down = np.r_[.030, np.linspace(.062, length, 5)]
        hem = np.c_[side * (.007 + .21 * down), -down, .116 + .17 * down]
        for is_light in bands:
            cloth = tube(hem, [.017, .026, .030, .031, .031, .029], 8, .28, **(CREAM if is_light else WOOL))
            bands[is_light].append(cloth.part(cloth.triangles.min(1) // 8 % 2 == is_light))
    return [roll, knot, *bands[False], group('bands', bands[True])]


def blossom(radius):
    """Looks up: a low dome of five round petals that bend down at their ends. Its heart comes apart."""
    angle = np.linspace(0, 2 * np.pi, 20, endpoint=False)
    petals = np.tile([.84, .99, 1.05, .99], 5)
    rings = [radius * np.c_[r * np.cos(angle), 0 * angle + y, r * np.sin(angle)]
             for r, y in ((.22, .38), (.66 * petals, .42), (petals, -.10))]
    petal = towards(loft(rings, **look('#FFFFFF', 0.1)), 0, 1, 0)
    petal.normals[:] = unit(petal.positions + [0, .6 * radius, 0])  # as soft as a ball
    petal.colours *= np.concatenate([np.full(20, .84), *2 * [np.tile([.82, 1, 1, 1], 5)]])[:, None]
    heart = lathe([(.21 * radius, .37 * radius), (0, .56 * radius)], 5, **look('#EDB63A', 0.2))
    return petal, heart


def garland():
    """Round blossoms close together on a green string. Worn on the chest, for it doesn't turn with the neck."""
    half, facing = ON_CLOTHES[:, :3] + NECK_FROM_CHEST, ON_CLOTHES[:, 3:]
    line, facing = (np.concatenate([rows, rows[-2::-1] * [-1, 1, 1]]) for rows in (half, facing))
    along = np.r_[0, np.linalg.norm(np.diff(line, axis=0), axis=1).cumsum()]

    def at(rows, count):
        steps = np.linspace(0, along[-1], count + 1)
        return np.c_[tuple(np.interp(steps, along, row) for row in rows.T)]

    count, flowers, hearts = 16, [], []
    for step, (place, up) in enumerate(zip(at(line, count)[:-1], unit(at(facing, count)))):
        side = unit(np.cross(up, (0, .3, 1) if abs(up[1]) > .8 else (0, 1, 0)))
        turn = np.stack([side, up, np.cross(side, up)], 1)
        for part, into in zip(blossom(.035), (flowers, hearts)):
            into.append(part.turned('y', 40 * step).changed(turn, place + .008 * up))
    string = tube(at(line, count), [.014] * (count + 1), 4, up=(0, 1, 0), **LEAF)
    return [*flowers, group('hearts', [string, *hearts])]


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
