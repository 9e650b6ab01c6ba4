"""What stands and hangs along the walls of the character's room.

Everything is made with its back to a wall at z = 0 and looks to +z; `room.py` turns it to its place.
"""
import numpy as np

from forms import ball, flat
from kit import box, circle, lathe, patch, plate
from looks import BRASS, CORAL, CREAM, DARK_WOOD, DEEP_TEAL, LIT, PAPER, RUBBER, TEAL, WOOD, look, tinted
from meshio import Material, join, tube
from scenery import plant

SAGE, TRIM = look('#7E9A90', 0.08), look('#F1EBDF', 0.25)
CLAY, OCHRE, LINEN = look('#D98A66', 0.05), look('#DDAA48', 0.08), look('#EDE6D9', 0.05)
SHADE = tinted(LIT, '#FFB968')

# a picture: its sky, then shapes from back to front in a square from -1 to 1
SUNSET = ('#F0C59A', (('#EE5B40', circle(14, 0.36, (0.15, 0.05))),
                      ('#2C5E6C', [(-1, -1), (1, -1), (1, -0.2), (-1, -0.2)]),
                      ('#F1EBDF', [(-0.55, -0.42), (-0.08, -0.42), (-0.42, 0.35)]),
                      ('#8E6540', [(-0.55, -0.60), (-0.12, -0.60), (0, -0.47), (-0.66, -0.47)])))
PEAKS = ('#B9CFCF', (('#5F7F96', [(-0.3, -0.6), (1, -0.6), (1, -0.2), (0.5, 0.25)]),
                     ('#3F6478', [(-1, -0.6), (0.6, -0.6), (-0.25, 0.6), (-1, -0.35)]),
                     ('#F1EBDF', [(-0.52, 0.26), (-0.27, 0.14), (0, 0.25), (-0.25, 0.6)]),
                     ('#6F9B6C', [(-1, -1), (1, -1), (1, -0.45), (-1, -0.62)])))
DUNES = ('#2C5E6C', (('#F1EBDF', circle(10, 0.2, (-0.5, 0.55))),
                     ('#DDAA48', [(-0.6, -0.5), (0.9, -0.5), (0.2, 0.35)]),
                     ('#C97B5C', [(0.35, -0.5), (0.9, -0.5), (0.2, 0.35)]),
                     ('#E6C58C', [(-1, -1), (1, -1), (1, -0.48), (-1, -0.36)])))


def block(centre, half, stuff):
    """A box with sharp edges, for what is too small to show round ones."""
    axes = np.diag(half)
    return join([
        patch(np.add(centre, side * axes[i]), side * axes[(i + 1) % 3], axes[(i + 2) % 3], **stuff)
        for i in range(3) for side in (-1, 1)
    ])


def sheet(x, y, z, half_width, half_height, stuff):
    return patch((x, y, z), (half_width, 0, 0), (0, half_height, 0), **stuff)


def picture(motif, half_width, half_height, z=0.0):
    sky, shapes = motif
    return join([sheet(0, 0, z, half_width, half_height, look(sky, 0.1))] + [
        plate(np.array(outline) * (half_width, half_height), 1, z + 0.0008 * layer, **look(tone, 0.1))
        for layer, (tone, outline) in enumerate(shapes, 1)
    ])


def border(half_width, half_height, wide, z):
    """A paper rim round a picture. A whole sheet behind it would be baked dark, since most of it is covered."""
    return join([
        strip for side in (-1, 1) for strip in (
            sheet(side * (half_width + wide / 2), 0, z, wide / 2, half_height, PAPER),
            sheet(0, side * (half_height + wide / 2), z, half_width + wide, wide / 2, PAPER))
    ])


def poster(motif, half_width=0.19, half_height=0.26):
    return join([
        box((0, 0, 0.010), (half_width + 0.055, half_height + 0.055, 0.010), 0.006, hidden='-z', **DARK_WOOD),
        border(half_width, half_height, 0.035, 0.022),
        picture(motif, half_width, half_height, 0.022)
    ])


def door():
    """Panelled and shut, with its casing, a light switch and a mat."""
    half, high = 0.44, 2.05
    parts = [
        sheet(0, high / 2, 0.012, half, high / 2, look('#2C5E6C', 0.25)),
        box((0, high + 0.04, 0.016), (half + 0.09, 0.045, 0.018), 0.008, hidden='-z', **TRIM),
        ball((-0.36, 1.02, 0.018), (0.032, 0.032, 0.012), 8, **BRASS),
        tube([(-0.36, 1.02, 0.02), (-0.355, 1.02, 0.06), (-0.24, 1.02, 0.06)], [0.010] * 3, 6, up=(0, 1, 0), **BRASS),
        box((-0.66, 1.15, 0.006), (0.04, 0.04, 0.006), 0.004, hidden='-z', **TRIM),
        box((0, 0.006, 0.36), (0.40, 0.006, 0.25), 0.005, hidden='-y', **look('#C97B5C', 0.02, Material.CARPET))
    ]
    for side in (-1, 1):
        parts.append(box((side * (half + 0.04), high / 2, 0.015), (0.04, high / 2, 0.017), 0.008, hidden='-z', **TRIM))
        parts += [
            box((side * 0.17, y, 0.016), (0.125, tall, 0.008), 0.007, hidden='-z', **look('#3A7080', 0.25))
            for y, tall in ((0.52, 0.33), (1.47, 0.43))
        ]
    return join(parts)


def pegs():
    """A board by the door, with a scarf, a bag and a sun hat on it."""
    parts = [box((0, 0, 0.010), (0.36, 0.04, 0.010), 0.006, hidden='-z', **WOOD)]
    parts += [ball((x, 0, 0.045), 0.016, 6, **BRASS) for x in (-0.26, -0.02)]
    parts += [
        tube([(-0.26, 0, 0.035), (-0.26 + sway, -0.2, z), (-0.26 + 1.6 * sway, -long, z)], [0.018, 0.04, 0.048], 6,
             0.25, **dict(CORAL, gloss=0.05)) for sway, long, z in ((-0.02, 0.72, 0.02), (0.018, 0.56, 0.04))
    ]
    leather = look('#8E5A40', 0.4)
    hat = [(0.17, 0), (0.09, 0.015), (0.085, 0.04, CORAL['colour']), (0.07, 0.09), (0, 0.10)]
    return join([
        *parts,
        tube([(-0.12, -0.42, 0.04), (-0.02, 0.012, 0.03), (0.08, -0.42, 0.04)], [0.007] * 3, 4, **leather),
        box((-0.02, -0.52, 0.05), (0.135, 0.11, 0.04), 0.03, **leather),
        lathe(hat, 14, **look('#E0C48C', 0.05)).turned('x', 90, (0.26, -0.08, 0.022))
    ])


def books(count, seed):
    """A row that begins at the origin and runs along +x."""
    random, parts, x = np.random.RandomState(seed), [], 0
    for stuff in random.choice((CORAL, DEEP_TEAL, OCHRE, CREAM, SAGE, CLAY, TEAL), count):
        wide, high = 0.015 + 0.012 * random.rand(), 0.085 + 0.04 * random.rand()
        parts.append(block((x + wide, high, 0), (wide - 0.001, high, 0.075), dict(stuff, gloss=0.1)))
        x += 2 * wide
    return join(parts)


def potted(size, pot):
    profile = [(size * 0.13, 0), (size * 0.19, size * 0.28), (size * 0.17, size * 0.28), (0, size * 0.24)]
    return join([lathe(profile, 10, **pot), plant(size, 9, 4).moved((0, size * 0.22, 0))])


def sideboard():
    """Three doors on slender legs; a radio, books and a plant on top."""
    parts = [box((0, 0.49, 0.21), (0.75, 0.29, 0.20), 0.015, hidden='-z', **WOOD)]
    for x, stuff in ((-0.485, CREAM), (0, OCHRE), (0.485, CREAM)):
        parts += [
            box((x, 0.49, 0.412), (0.232, 0.255, 0.008), 0.006, hidden='-z', **stuff),
            ball((x, 0.66, 0.43), 0.014, 6, **DARK_WOOD)
        ]
    parts += [
        tube([(side * 0.62, 0.21, z), (side * 0.67, 0, z)], [0.022, 0.013], 6, **DARK_WOOD)
        for side in (-1, 1) for z in (0.08, 0.35)
    ]
    return join([
        *parts,
        box((0.02, 0.875, 0.2), (0.17, 0.095, 0.065), 0.025, **CORAL),
        sheet(-0.035, 0.875, 0.267, 0.085, 0.06, LINEN),
        plate(circle(10, 0.032, (0.11, 0.875)), 0.26, 0.275, **BRASS),
        tube([(0.12, 0.96, 0.17), (0.30, 1.16, 0.15)], [0.003] * 2, 4, **RUBBER),
        books(6, 3).moved((-0.66, 0.78, 0.16)),
        potted(0.42, CLAY).moved((0.54, 0.78, 0.23))
    ])


def clock(hours):
    """Crews keep one for home and one for where they fly next."""
    hands = [
        sheet(0, long / 2 - 0.01, 0.028, 0.005, long / 2, RUBBER).turned('z', -360 * turns)
        for long, turns in ((0.062, hours / 12), (0.092, hours % 1))
    ]
    return join([
        plate(circle(16, 0.12), 0, 0.024, **DEEP_TEAL),
        plate(circle(16, 0.102), 1, 0.026, **PAPER), *hands
    ])


def pin_board():
    """Postcards from everywhere."""
    parts = [
        box((0, 0, 0.008), (0.50, 0.33, 0.008), 0.006, hidden='-z', **WOOD),
        sheet(0, 0, 0.017, 0.475, 0.305, look('#B08657', 0.02))
    ]
    for motif, x, y, turn in ((PEAKS, -0.31, 0.15, 6), (SUNSET, 0, 0.17, -4), (DUNES, 0.31, 0.12, 8),
                              (DUNES, -0.27, -0.15, -7), (PEAKS, 0.27, -0.16, -5)):
        card = [border(0.10, 0.073, 0.014, 0.020), picture(motif, 0.10, 0.073, 0.020),
                plate(circle(6, 0.009, (0, 0.078)), 1, 0.027, **CORAL)]
        parts.append(join(card).turned('z', turn, (x, y, 0)))
    return join([*parts, sheet(0, 0, 0.019, 0.06, 0.06, look('#F2D675', 0.05)).turned('z', 9, (0, -0.1, 0))])


def bookcase():
    parts = [block((side * 0.36, 0.85, 0.14), (0.012, 0.85, 0.14), WOOD) for side in (-1, 1)]
    parts += [block((0, y, 0.14), (0.348, 0.012, 0.135), WOOD) for y in (0.08, 0.48, 0.88, 1.28, 1.68)]
    return join([
        *parts,
        books(9, 1).moved((-0.34, 1.292, 0.17)),
        books(7, 2).moved((0.03, 0.892, 0.17)),
        books(10, 5).moved((-0.34, 0.492, 0.17)),
        *(box((x, 0.21, 0.15), (0.155, 0.118, 0.115), 0.012, hidden='-y-z', **stuff)
          for x, stuff in ((-0.17, LINEN), (0.17, SAGE)))
    ])


def armchair():
    """Stands free, round the origin."""
    cloth = look('#D6A040', 0.04)
    parts = [
        box((0, 0.27, 0), (0.33, 0.09, 0.33), 0.04, **cloth),
        box((0, 0.41, 0.05), (0.27, 0.06, 0.30), 0.055, 2, **tinted(cloth, '#E0B055')),
        box((0, 0.30, 0), (0.33, 0.34, 0.075), 0.07, 2, **cloth).turned('x', -10, (0, 0.30, -0.28)),
        box((0, 0, 0), (0.17, 0.15, 0.05), 0.05, 2, **dict(TEAL, gloss=0.04)).turned('x', -20, (0.02, 0.61, -0.16))
    ]
    for side in (-1, 1):
        parts.append(box((side * 0.34, 0.41, 0.01), (0.065, 0.21, 0.33), 0.06, 2, **cloth))
        parts += [tube([(side * 0.30, 0.20, z), (side * 0.33, 0, z * 1.1)], [0.022, 0.013], 6, **DARK_WOOD)
                  for z in (-0.26, 0.26)]
    return join(parts)


def stool():
    """Stands free, round the origin: a buttoned cushion with piped edges on a wooden ring."""
    cloth, piping = CORAL['colour'], np.minimum(1, 1.25 * np.asarray(CORAL['colour']) + .06)
    seat = lathe([(0, .43), (.165, .43, cloth), (.183, .438, piping), (.178, .447, piping), (.186, .470, cloth),
                  (.178, .494, cloth), (.172, .503, piping), (.160, .502, piping), (.105, .512, cloth),
                  (.030, .496, .8 * np.asarray(cloth)), (.018, .498, piping), (0, .500, piping)], 16, gloss=0.05)
    ring = lathe([(.150, .40), (.170, .402), (.170, .430)], 16, **DARK_WOOD)
    leg = tube([(0.10, 0.42, 0), (0.18, 0, 0)], [0.018, 0.012], 6, **DARK_WOOD)
    return join([seat, ring, *(leg.turned('y', 120 * i) for i in range(3))])


def floor_lamp():
    """Stands free, round the origin."""
    return join([
        lathe([(0.14, 0), (0.13, 0.02), (0.012, 0.035), (0.012, 1.45)], 10, **BRASS),
        lathe([(0, 1.38), (0.21, 1.38), (0.14, 1.66), (0, 1.66)], 16, **SHADE)
    ])


def hat_shelf():
    """Boxes that go with the clothes below."""
    parts = [box((0, 0, 0.14), (0.75, 0.014, 0.14), 0.008, hidden='-z', **WOOD)]
    for x, radius, high, stuff, lid in ((-0.48, 0.13, 0.20, CREAM, CORAL), (-0.17, 0.11, 0.14, SAGE, CREAM)):
        rim = lid['colour']
        profile = [(radius, 0), (radius, high - 0.04), (radius + 0.006, high - 0.04, rim), (radius + 0.006, high, rim),
                   (0, high, rim)]
        parts.append(lathe(profile, 12, (x, 0.014, 0.14), **stuff))
    return join([*parts, box((0.36, 0.094, 0.14), (0.25, 0.08, 0.12), 0.02, **look('#8E5A40', 0.4)),
                 block((0.36, 0.10, 0.265), (0.05, 0.008, 0.008), BRASS)])


def round_rug(radius):
    return join([
        flat(circle(20, radius * share), 0, (0, y, 0), **look(tone, 0.02, Material.CARPET))
        for share, tone, y in ((1, '#7E9A90', 0.005), (0.86, '#DCCFB8', 0.007))
    ])
