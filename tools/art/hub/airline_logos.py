#!/usr/bin/python3
"""Draws the airlines' round logos:  airline_logos.py OUTDIR

Needs python3-pil, and the icon font that building the game has fetched.
"""
import os
import sys

sys.dont_write_bytecode = True
sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'common'))

from PIL import Image, ImageDraw, ImageFont

from airlines import AIRLINES
from fonts import icon_font

SIZE, OVERSAMPLING = 256, 4


def logo(code, colour, font, ink='white'):
    size = SIZE * OVERSAMPLING
    picture = Image.new('RGBA', (size, size), '#FFFFFF00')
    pen = ImageDraw.Draw(picture)
    for margin, fill in ((0.01, 'white'), (0.06, colour)):
        pen.ellipse([size * margin] * 2 + [size * (1 - margin)] * 2, fill=fill)
    left, top, right, bottom = pen.textbbox((0, 0), chr(code), font)
    pen.text(((size - left - right) / 2, (size - top - bottom) / 2), chr(code), ink, font)
    return picture.resize((SIZE, SIZE), Image.LANCZOS)


def main(folder):
    os.makedirs(folder, exist_ok=True)
    font = ImageFont.truetype(icon_font(), int(SIZE * OVERSAMPLING * 0.46))
    for name, (code, colour, _) in AIRLINES.items():
        logo(code, colour, font).save(os.path.join(folder, name + '.png'), optimize=True)


if __name__ == '__main__':
    main(sys.argv[1]) if len(sys.argv) == 2 else sys.exit(__doc__)
