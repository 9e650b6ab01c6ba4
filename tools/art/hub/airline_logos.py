#!/usr/bin/python3
"""Draws the airlines' round logos:  airline_logos.py OUTDIR

Needs python3-pil, and the icon font that building the game has fetched.
"""
import glob
import os
import sys

from PIL import Image, ImageDraw, ImageFont

SIZE, OVERSAMPLING = 256, 4
PACKAGES = os.environ.get('NUGET_PACKAGES', os.path.expanduser('~/.nuget/packages'))
FONT = PACKAGES + '/bootstrapblazor.fontawesome/*/staticwebassets/webfonts/fa-solid-900.ttf'

# name: (code in the icon font, colour)
LOGOS = {
    'reedling': (0xf52d, '#17A67F'), 'bluefinch': (0xf4ba, '#1F78C0'), 'marigold': (0xf185, '#EE8F1B'),
    'silverlark': (0xf520, '#7A52DC'), 'saltwind': (0xf773, '#1A93AB'), 'lanternfly': (0xf0e7, '#E0A000'),
    'maplecrest': (0xf06c, '#D8432B'), 'pearldune': (0xf186, '#B9823A'), 'condorsol': (0xf6fc, '#2F9E4F'),
    'coralkite': (0xf5bb, '#EE5F7C'), 'bellwether': (0xf0f3, '#34519E'), 'northrose': (0xf14e, '#8E2F5B'),
    'starcaravan': (0xf005, '#0F7C72'), 'baobab': (0xf1bb, '#B5601F'), 'jadecloud': (0xf0c2, '#2AA889'),
    'halcyon': (0xf521, '#12344A'),
}


def logo(code, colour, font):
    size = SIZE * OVERSAMPLING
    picture = Image.new('RGBA', (size, size), '#FFFFFF00')
    pen = ImageDraw.Draw(picture)
    for margin, fill in ((0.01, 'white'), (0.06, colour)):
        pen.ellipse([size * margin] * 2 + [size * (1 - margin)] * 2, fill=fill)
    left, top, right, bottom = pen.textbbox((0, 0), chr(code), font)
    pen.text(((size - left - right) / 2, (size - top - bottom) / 2), chr(code), 'white', font)
    return picture.resize((SIZE, SIZE), Image.LANCZOS)


def main(folder):
    os.makedirs(folder, exist_ok=True)
    font = ImageFont.truetype(max(glob.glob(FONT)), int(SIZE * OVERSAMPLING * 0.46))
    for name, (code, colour) in LOGOS.items():
        logo(code, colour, font).save(os.path.join(folder, name + '.png'), optimize=True)


if __name__ == '__main__':
    main(sys.argv[1]) if len(sys.argv) == 2 else sys.exit(__doc__)
