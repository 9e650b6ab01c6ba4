#!/usr/bin/python3
"""Paints the skyline that the cabin's windows show of each city:  panoramas.py OUTDIR

A picture is a strip that meets itself at both ends: three layers that fade into the haze, clear above them. Half of it
is suburbs, so that nobody sees a city's sights twice at a time.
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

from cities import CITIES
from horizons import Bare, Leaves, houses, trees

WIDTH, HEIGHT, METRES, FINER = 4096, 512, 1600, 2
SCALE = WIDTH * FINER / METRES
HAZE, SUN = np.array((198, 218, 238)), np.array((255, 232, 196))
LAMP, LEAVES = np.array((255, 204, 104)), np.array((72, 118, 84))
LAYERS = ((0.34, 0), (0.62, 0.14), (0.92, 0.22))  # how clear each is, and the share of its windows that are lit
STOREY, BAY, PANE = 6.5, 5.2, (2.2, 3.0)  # metres between windows, up and across, and the size of one


def panorama(city):
    near, far, middle, front = CITIES[city]
    seed = zlib.crc32(city.encode()) % 1000
    layers = (far + houses(seed, 7, 22, left=400, right=1200), middle, trees(seed) + front)
    picture = np.zeros((HEIGHT * FINER, WIDTH * FINER, 4), np.float32)
    picture[..., :3] = HAZE
    random = np.random.RandomState(seed)
    for shapes, (clearness, lit) in zip(layers, LAYERS):
        for x, base, outline in shapes:
            is_house = not isinstance(outline, (Bare, Leaves)) and has_walls(outline)
            tone = LEAVES if isinstance(outline, Leaves) else np.array(near)
            outline = np.add(outline, (x + METRES / 2, base))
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
    for name in CITIES:
        panorama(name).save(os.path.join(sys.argv[1], f'T_Bg_{name}.png'), optimize=True)
