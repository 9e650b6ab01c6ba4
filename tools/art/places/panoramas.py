#!/usr/bin/python3
"""Paints the skyline that the cabin's windows show of each city:  panoramas.py OUTDIR

A picture is a strip that meets itself at both ends: three layers that fade into the haze, clear above them.
The sun comes from the right and leaves a warm rim. In the dark the game lets the yellow windows shine.
"""
import os
import sys
import zlib

sys.dont_write_bytecode = True
HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.join(HERE, '..', 'common')]

import numpy as np
from PIL import Image, ImageDraw

from horizons import CITIES, block, dome, hill, houses, lattice, mountain, onion, palm, row, sail, spire, steps, trees

WIDTH, HEIGHT, METRES, FINER = 2048, 512, 800, 2
SCALE = WIDTH * FINER / METRES
HAZE, SUN = np.array((198, 218, 238)), np.array((255, 232, 196))
LAMP, LEAVES = np.array((255, 204, 104)), np.array((72, 118, 84))
LAYERS = ((0.34, 0), (0.62, 0.14), (0.92, 0.22))  # how clear each is, and the share of its windows that are lit
STOREY, BAY, PANE = 6.5, 5.2, (2.2, 3.0)  # metres between windows, up and across, and the size of one
COOL, WARM, SAND, GREEN = (52, 92, 142), (164, 100, 90), (190, 138, 84), (48, 122, 118)
PALMS = row(palm, range(-390, 400, 61), (26, ), (33, ), (21, ))

# city: (skyline of horizons.py, colour of the nearest layer, what stands out in the middle layer)
SKYLINES = {
    'Istanbul': ('domes', WARM, [(-300, 0, dome(80, 58)), *row(spire, (-356, -244), (5, 70, 20))]),
    'NewYork': ('towers', COOL, [(-20, 0, spire(30, 150, 45)), (320, 0, steps(22, 62, 3))]),
    'Tokyo': ('peaks', COOL, [(320, 0, lattice(46, 130)), *houses(31, 20, 60)[:8]]),
    'Paris': ('lattice', WARM, [(-320, 0, dome(40, 52))]),
    'Hollywood': ('harbour', SAND, [(-250, 0, hill(340, 78, .2)), *row(block, (250, 282, 312), (24, 96, 5), (26, 70)),
                                    *PALMS]),
    'SanDiego': ('harbour', GREEN, [*row(spire, (-330, -295), (24, 62, 14), (22, 80, 10)), *PALMS]),
    'LasVegas': ('desert', WARM, [(300, 0, spire(9, 120, 30)), (300, 108, dome(24, 14)),
                                  *row(block, (-340, -280), (50, 66, 8))]),
    'Dubai': ('towers', SAND, [(10, 0, steps(30, 196, 8, .15)), (320, 0, sail(54, 100))]),
    'Riyadh': ('desert', SAND, [(310, 0, block(36, 140, 16)), (-310, 0, spire(30, 40, 90))]),
    'London': ('canals', COOL, [(310, 0, spire(15, 78, 26)), (-310, 0, spire(34, 10, 140)), (-350, 0, onion(22, 70))]),
    'Madrid': ('domes', SAND, row(block, (290, 322, 354, 386), (20, 112, 4), (20, 100, 8))),
    'Doha': ('towers', WARM, [(310, 0, onion(26, 104)), *PALMS]),
    'AbuDhabi': ('domes', SAND, [*row(sail, (280, 320, 360), (34, 120), (34, 96)), *PALMS]),
    'RioDeJaneiro': ('harbour', GREEN, [(-290, 0, hill(130, 130, .25, 2.6)), (290, 0, mountain(210, 150)), *PALMS]),
    'SaoPaulo': ('towers', GREEN, [(x + 300, base, shape) for x, base, shape in houses(32, 50, 100)[8:16]]),
    'Rome': ('domes', WARM, [(310, 0, block(110, 38, 9)), (-310, 0, onion(52, 78))]),
    'Vienna': ('domes', COOL, [(300, 0, spire(20, 50, 88)), (-310, 0, onion(20, 64))]),
    'Bali': ('volcano', GREEN, [*row(steps, (290, 322), (26, 52, 6, .1)), *PALMS]),
    'Honolulu': ('volcano', COOL, [*row(block, (280, 312, 344), (24, 62), (24, 48)), *PALMS]),
    'Berlin': ('canals', WARM, [(310, 0, spire(7, 130, 44)), (310, 108, dome(22, 22)), (-310, 0, dome(56, 50))]),
    'Amsterdam': ('canals', GREEN, row(steps, range(270, 400, 22), (21, 38, 4, .66), (21, 46, 4, .66))),
    'Cairo': ('desert', SAND, row(spire, (290, 330, -320), (6, 70, 18))),
    'CapeTown': ('harbour', COOL, [(-220, 0, block(330, 112, 64)), (10, 0, mountain(140, 96))]),
    'Shanghai': ('towers', COOL, [(310, 0, spire(9, 130, 50)), (310, 52, dome(32, 28)), (310, 112, dome(20, 18))]),
    'Singapore': ('towers', GREEN, [*row(block, (280, 316, 352), (20, 92)), (320, 92, block(120, 8, 4))]),
    'Sydney': ('harbour', COOL, [(-300, 0, hill(170, 52, 0, 2)), (300, 0, spire(7, 116, 24)),
                                 (300, 100, block(18, 14, 4))]),
    'Auckland': ('volcano', COOL, [(300, 0, spire(8, 110, 48)), (300, 92, block(20, 14, 6))]),
}


def panorama(city):
    skyline, near, landmarks = SKYLINES[city]
    seed = zlib.crc32(city.encode()) % 1000
    far, middle, front = CITIES[skyline]
    suburbs = [(x + 400, base, shape) for x, base, shape in houses(seed, 8, 26)]
    layers = (far + suburbs, middle + landmarks, front + trees(seed, 245, 560))
    picture = np.zeros((HEIGHT * FINER, WIDTH * FINER, 4), np.float32)
    picture[..., :3] = HAZE
    random = np.random.RandomState(seed)
    for shapes, (clearness, lit) in zip(layers, LAYERS):
        for x, base, outline in shapes:
            outline = np.add(outline, (x + METRES / 2, base))
            is_house = has_walls(outline)
            tone = LEAVES if not is_house and base == 0 and outline[:, 1].max() < 35 else np.array(near)
            tone = HAZE + (tone * (0.94 + 0.12 * random.rand()) - HAZE) * clearness
            stamp, left, top = painted(outline, tone, clearness, lit if is_house else 0, random)
            across = np.arange(left, left + stamp.shape[1]) % picture.shape[1]
            over = picture[top:top + stamp.shape[0], across]
            picture[top:top + stamp.shape[0], across] = np.where(stamp[..., 3:] > 0, stamp, over)
    return Image.fromarray(picture.round().astype(np.uint8), 'RGBA').resize((WIDTH, HEIGHT), Image.BOX)


def has_walls(outline):
    """Whether it stands upright somewhere for the height of two storeys, as trees and hills don't."""
    sides = np.diff(outline, axis=0)
    return (np.abs(sides[np.abs(sides[:, 0]) < 0.01, 1]) > 9).any()


def painted(outline, tone, clearness, lit, random):
    """One shape as an image of its own, and where its left and upper edges belong in the picture."""
    points = np.c_[outline[:, 0] * SCALE, HEIGHT * FINER - outline[:, 1] * SCALE]
    (left, top), (right, bottom) = np.floor(points.min(0)).astype(int) - 1, np.ceil(points.max(0)).astype(int) + 1
    top, bottom = max(top, 0), min(bottom, HEIGHT * FINER)
    mask = Image.new('L', (right - left, bottom - top))
    ImageDraw.Draw(mask).polygon([tuple(point) for point in points - (left, top)], 255)
    inside, wide = np.array(mask) > 0, np.ptp(outline[:, 0])

    colours = np.tile(tone.astype(np.float32), (*inside.shape, 1))
    height = (HEIGHT * FINER - top - np.arange(inside.shape[0]))[:, None, None] / SCALE
    colours += (HAZE - colours) * 0.45 * (1 - clearness) * (1 - height / 60).clip(0, 1)
    if lit or clearness < 0.5:
        colours[sunny(inside, min(0.3 * wide, 7))] += (SUN - tone) * 0.16
    for pane in windows(inside, HEIGHT * FINER - top, wide) if lit else ():
        shines = random.rand() < lit
        colours[pane] += (LAMP - colours[pane]) * 0.9 if shines else (HAZE - tone) * 0.14
    colours[sunny(inside, 0.9)] += (SUN - tone) * 0.5 * clearness
    return np.dstack([colours.clip(0, 255), inside * 255]), left, top


def sunny(inside, metres):
    """The part of a shape that the sun reaches from the right and a little from above."""
    aside, up = int(round(metres * SCALE)), int(round(metres * SCALE * 0.4))
    beyond = np.zeros_like(inside)
    beyond[up:, :inside.shape[1] - aside] = inside[:inside.shape[0] - up, aside:]
    return inside & ~beyond


def windows(inside, ground, wide):
    """Where a house has room for panes, from the ground up."""
    for y in np.arange(ground - 4 * SCALE, 0, -STOREY * SCALE):
        for x in np.arange(2.6, wide - 2, BAY) * SCALE:
            up = slice(max(int(y - PANE[1] * SCALE), 0), int(y))
            across = slice(int(x), int(x + PANE[0] * SCALE))
            around = inside[max(up.start - 8, 0):up.stop + 4, max(across.start - 6, 0):across.stop + 6]
            if around.size and around.all():
                yield up, across


if __name__ == '__main__':
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    os.makedirs(sys.argv[1], exist_ok=True)
    for name in SKYLINES:
        panorama(name).save(os.path.join(sys.argv[1], f'T_Bg_{name}.png'), optimize=True)
