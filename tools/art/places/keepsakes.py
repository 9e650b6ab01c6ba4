"""What makes the room somebody's home: clothes, souvenirs, trailing plants and small lamps.

As in `furnishing.py`, everything looks to +z, and `room.py` turns it to its place.
"""
import numpy as np

from forms import ball
from furnishing import CLAY, LINEN, OCHRE, SHADE, block, potted, sheet
from kit import box, lathe, plate
from looks import BRASS, CORAL, CREAM, DARK_WOOD, DEEP_TEAL, GOLD, METAL, PAPER, WOOD, look
from meshio import Mesh, join, tube
from scenery import LEAVES

FLATNESS = 0.30  # of clothes on a hanger
CHEST = 0.185


def _garment(stuff, body, sleeve, cuff=None, pleats=0.0):
    """Hangs from a rail at the origin. `body` is a profile from the hem up to the chest, as for `lathe`."""
    cloth = dict(stuff, gloss=0.06)
    shoulders = [(CHEST, -0.25), (CHEST, -0.18), (0.15, -0.145), (0.05, -0.105), (0, -0.10)]
    trunk = lathe(body + shoulders, 16 if pleats else 12, crease=75, **cloth)
    if pleats:
        angle = np.arctan2(trunk.positions[:, 0], trunk.positions[:, 2])
        fold = np.cos(8 * angle) * np.clip((-0.48 - trunk.positions[:, 1]) / 0.4, 0, 1)
        trunk.positions[:, [0, 2]] *= 1 + pleats * fold[:, None]
        trunk.colours *= 1 + 0.12 * np.minimum(fold, 0)[:, None]
    parts = [
        trunk.changed(scale=(1, 1, FLATNESS)),
        tube([(0, -0.11, 0), (0, -0.03, 0), (0, 0, 0.02), (0, 0.02, 0)], [0.004] * 4, 4, up=(1, 0, 0), **METAL)
    ]
    for side in (-1, 1):
        wrist = np.array((side * 0.235, -0.18 - sleeve, 0.012))
        arm = [(side * 0.11, -0.165, 0), (side * 0.165, -0.188, 0), (side * 0.195, -0.25, 0.004), wrist]
        parts.append(tube(arm, [0.026, 0.040, 0.044, 0.038], 8, **cloth))
        if cuff:
            parts.append(tube([wrist + (0, 0.05, 0), wrist + (0, 0.03, 0)], [0.041] * 2, 8, **cuff))
    return parts


def _sewn_on(outline, stuff, layer=1):
    return plate(outline, 1, CHEST * FLATNESS + 0.003 * layer, **dict(stuff, gloss=0.1))


def _buttons(stuff, heights, aside=(0,)):
    return [sheet(x, y, CHEST * FLATNESS + 0.003, 0.009, 0.009, stuff) for x in aside for y in heights]


def _collar(stuff):
    return [_sewn_on([(0, -0.19), (side * 0.06, -0.21), (side * 0.075, -0.13), (side * 0.04, -0.115)], stuff)
            for side in (-1, 1)]


def uniform():
    navy = look('#245063')
    return join([
        *_garment(navy, [(0.15, -1.02), (0.165, -0.70), (0.19, -0.69), (0.165, -0.48)], 0.44, GOLD),
        _sewn_on([(-0.06, -0.12), (0, -0.36), (0.06, -0.12)], PAPER),
        _sewn_on([(-0.045, -0.14), (0.012, -0.26), (0.045, -0.14)], CORAL, 2),
        _sewn_on([(0.07, -0.27), (0.11, -0.29), (0.15, -0.27)], GOLD),
        *_buttons(GOLD, (-0.42, -0.50, -0.58))
    ])


def summer_dress():
    red, white = look('#D9654A'), PAPER['colour']
    body = [(0.265, -1.02), (0.255, -0.97, white), (0.205, -0.72), (0.135, -0.49), (0.135, -0.445, white)]
    return join([*_garment(red, body, 0.16, pleats=0.10), *_collar(PAPER), *_buttons(PAPER, (-0.26, -0.33))])


def striped_jumper():
    stripes = [(CHEST, y, (LINEN, DEEP_TEAL)[i % 2]['colour']) for i, y in enumerate(np.linspace(-0.72, -0.29, 10))]
    return join(_garment(LINEN, stripes, 0.46, DEEP_TEAL))


def raincoat():
    belt = DARK_WOOD['colour']
    body = [(0.225, -1.08), (0.20, -0.78), (0.16, -0.55), (0.16, -0.51, belt)]
    return join([
        *_garment(look('#D2A24C'), body, 0.48, DARK_WOOD, 0.05), *_collar(look('#B5843A')),
        *_buttons(DARK_WOOD, (-0.28, -0.36, -0.44), (-0.04, 0.04))
    ])


def vines(lengths, seed, spread=0.07):
    """Strings of leaves that hang from the origin; drawn from both sides."""
    random, leaves = np.random.RandomState(seed), []
    outline = [(0, 0, 0), (-0.028, -0.022, 0.008), (0, -0.07, 0.016), (0.028, -0.022, 0.008)]
    faces = [(0, 1, 2), (0, 2, 3), (2, 1, 0), (3, 2, 0)]
    for x, length in zip(np.linspace(-spread, spread, len(lengths)), lengths):
        for number, drop in enumerate(np.arange(-0.07, length, 0.05)):
            leaf = Mesh(outline, [(0, 0.4, 0.92)] * 4, faces, LEAVES['colour'] * (0.85 + 0.5 * random.rand()), 0.3)
            at = (x + 0.015 * np.sin(drop * 14), -drop, 0.02 * random.rand())
            leaves.append(leaf.turned('z', 42 * (-1) ** number).turned('y', random.uniform(-40, 40), at))
    return join(leaves)


def hanging_plant(drop):
    """Hangs from the ceiling at the origin."""
    cords = [tube([(0, 0, 0), (x, 0.10 - drop, 0)], [0.003] * 2, 3, **LINEN) for x in (-0.095, 0.095)]
    bowl = lathe([(0, 0), (0.07, 0.015), (0.10, 0.11), (0, 0.10)], 10, (0, -drop, 0), **CLAY)
    return join([*cords, bowl, vines((0.30, 0.52, 0.10, 0.38), 3, 0.10).moved((0, 0.10 - drop, 0.095))])


def mushroom_lamp():
    """Stands free, round the origin."""
    return join([
        lathe([(0.055, 0), (0.05, 0.012), (0.012, 0.025), (0.010, 0.17)], 10, **BRASS),
        lathe([(0, 0.16), (0.095, 0.16), (0.09, 0.19), (0.072, 0.22), (0.04, 0.243), (0, 0.25)], 16, **SHADE)
    ])


def souvenir_table():
    """A narrow table with an iron tower, a nesting doll, a plant and a paper lantern from four journeys."""
    top = 0.74
    tower = [(0.075, 0), (0.042, 0.07), (0.05, 0.072), (0.034, 0.085), (0.019, 0.15), (0.025, 0.152), (0.013, 0.165),
             (0, 0.34)]
    doll = [(0.028, 0), (0.044, 0.04), (0.040, 0.07, OCHRE['colour']), (0.027, 0.10), (0.029, 0.125), (0, 0.155)]
    return join([
        box((0, top - 0.013, 0.15), (0.44, 0.013, 0.15), 0.008, hidden='-z', **WOOD),
        block((0, top - 0.065, 0.14), (0.40, 0.04, 0.12), DARK_WOOD),
        *(tube([(x, top - 0.08, z), (x * 1.06, 0, z)], [0.018, 0.011], 5, **DARK_WOOD)
          for x in (-0.37, 0.37) for z in (0.05, 0.24)),
        lathe(tower, 4, crease=5, **look('#C9963F', 0.5)).turned('y', 45, (-0.06, top, 0.15)),
        lathe(doll, 8, (0.09, top, 0.19), crease=70, **CORAL),
        ball((0.09, top + 0.118, 0.207), 0.016, 6, **CREAM),
        ball((0.28, top + 0.085, 0.15), (0.085, 0.08, 0.085), 12, **SHADE),
        lathe([(0.04, 0), (0.04, 0.016)], 8, (0.28, top, 0.15), **DARK_WOOD),
        potted(0.46, CREAM).moved((-0.29, top, 0.16))
    ])
