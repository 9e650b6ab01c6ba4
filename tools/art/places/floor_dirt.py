#!/usr/bin/python3
"""Paints the dirt that the vacuum cleaner takes off the aisle:  floor_dirt.py OUTDIR

Thin dust, sandy footprints, popcorn and crumbs on a clear ground, three millimetres to the pixel. They are pale and
large, for the aisle is dark and mostly seen from afar, along the floor.
"""
import os
import sys

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

WIDTH, LENGTH, FINE = 192, 1920, 3  # pixels; marks are drawn so many times finer
DUST, SAND = (206, 190, 162), (238, 219, 184)
CRUMBS = ((255, 244, 214), (255, 226, 150), (244, 168, 72), (255, 250, 236))
random = np.random.RandomState(4)


def clouds(cell):
    """Smooth noise from 0 to 1, with features of about so many pixels."""
    coarse = Image.fromarray(random.rand(LENGTH // cell + 2, WIDTH // cell + 2).astype(np.float32))
    return np.array(coarse.resize((WIDTH, LENGTH), Image.BICUBIC)).clip(0, 1)


def dust():
    """A film with drifts in it, whose edge frays."""
    y, x = np.mgrid[:LENGTH, :WIDTH]
    inward = np.minimum(np.minimum(x, WIDTH - 1 - x) / 26, np.minimum(y, LENGTH - 1 - y) / 90)
    edge = (inward * 1.5 - 0.7 * clouds(22)).clip(0, 1)
    thickness = 0.17 + 0.10 * clouds(70) + 0.05 * clouds(14) + 0.04 * clouds(2)
    colour = np.array(DUST) * (0.8 + 0.3 * clouds(40))[..., None]
    return Image.fromarray(np.dstack([colour, 255 * edge * thickness]).clip(0, 255).astype(np.uint8))


def footprints(pen):
    for step, y in enumerate(range(130, LENGTH - 130, 125)):
        x = (WIDTH / 2 + (30 if step % 2 else -30) + random.uniform(-9, 9)) * FINE
        y, colour = y * FINE, (*SAND, random.randint(190, 240))
        pen.ellipse((x - 16 * FINE, y - 46 * FINE, x + 16 * FINE, y + 14 * FINE), colour)
        pen.ellipse((x - 13 * FINE, y + 20 * FINE, x + 13 * FINE, y + 46 * FINE), colour)
        for groove in range(-38, 12, 9):
            pen.line((x - 17 * FINE, y + groove * FINE, x + 17 * FINE, y + groove * FINE), (*SAND, 0), 3 * FINE)


def crumbs(pen):
    for _ in range(30):
        heap = random.uniform((36, 70), (WIDTH - 36, LENGTH - 70))
        for x, y in heap + random.randn(14, 2) * (16, 34):
            if 12 < x < WIDTH - 12:
                circle = (x * FINE, y * FINE, random.uniform(1.2, 5.5) * FINE)
                pen.regular_polygon(circle, 6, random.uniform(0, 60), (*CRUMBS[random.randint(4)], 255))


def layer(draw, ground, softness):
    marks = Image.new('RGBA', (WIDTH * FINE, LENGTH * FINE), (*ground, 0))
    draw(ImageDraw.Draw(marks))
    return marks.filter(ImageFilter.GaussianBlur(softness)).resize((WIDTH, LENGTH), Image.LANCZOS)


if __name__ == '__main__':
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    picture = dust()
    picture.alpha_composite(layer(footprints, SAND, 2))
    picture.alpha_composite(layer(crumbs, CRUMBS[0], 0))
    picture.save(os.path.join(sys.argv[1], 'floor_dirt.png'), optimize=True)
