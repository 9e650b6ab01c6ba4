#!/usr/bin/python3
"""Paints the skyline that the cabin's windows show of each city:  panoramas.py OUTDIR

A picture is a strip that meets itself at both ends: three layers that fade into the haze, clear above them.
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
HAZE = np.array((206, 220, 230))
COOL, WARM, SAND, GREEN = (62, 92, 116), (132, 100, 92), (166, 128, 88), (58, 108, 96)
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
    scale = WIDTH * FINER / METRES
    picture = Image.new('RGBA', (WIDTH * FINER, HEIGHT * FINER), (*HAZE, 0))
    pen = ImageDraw.Draw(picture)
    for shapes, clearness in zip(layers, (.30, .58, .85)):
        tone = tuple(int(channel) for channel in HAZE + (np.array(near) - HAZE) * clearness)
        for x, base, outline in shapes:
            for lap in (-METRES, 0, METRES):
                pen.polygon([((x + u + lap + METRES / 2) * scale, HEIGHT * FINER - (base + v) * scale)
                             for u, v in outline], tone)
    return picture.resize((WIDTH, HEIGHT), Image.BOX)


if __name__ == '__main__':
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    os.makedirs(sys.argv[1], exist_ok=True)
    for name in SKYLINES:
        panorama(name).save(os.path.join(sys.argv[1], f'T_Bg_{name}.png'), optimize=True)
