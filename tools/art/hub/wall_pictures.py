#!/usr/bin/python3
"""Paints the map and the postcards on the walls of the room:  wall_pictures.py IMAGES OUTDIR

IMAGES holds the world tour's map and postcards, which these are made of. The room's lamplight is painted in.
"""
import os
import sys

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'common'))

import numpy as np
from PIL import Image, ImageChops, ImageDraw, ImageFilter, ImageFont

from fonts import text_font
from world_map import NORTH, SOUTH, WEST

PAPER, INK, CORAL, TWINE = '#FBF1DC', '#27505C', '#E2503A', '#E3C592'
HOME = (-74, 41)
VISITED = ((-118, 34), (2, 49), (-43, -23), (55, 25), (18, -34), (140, 36), (151, -34))
# A colour for the land that lies nearest to one of these (longitude, latitude).
CONTINENTS = (('#E39A68', ((-105, 48), (-95, 18), (-45, 72))), ('#E9C263', ((-62, -2), (-62, -30))),
              ('#9DBB86', ((5, 48), (22, 42), (32, 58))), ('#EBB257', ((0, 26), (25, 22), (35, 5), (22, -20))),
              ('#E58B72', ((45, 30), (75, 55), (80, 22), (125, 50), (110, 5))), ('#9DBB86', ((135, -22),)))
# rows of (city, caption, a colour laid over the view)
POSTCARDS = ((('Paris', 'PARIS', '#FFB7A6'), ('Tokyo', 'TOKYO', '#FFD3E2'), ('Cairo', 'CAIRO', '#FFC56E')),
             (('RioDeJaneiro', 'RIO', '#CFFFD0'), ('NewYork', 'NEW YORK', '#C5B2FF'), ('Sydney', 'SYDNEY', '#BDF0FF')))


def lamplit(picture, lamp, reach):
    """Warm and bright near the lamp, dimmer away from it; both are in shares of the picture."""
    y, x = np.mgrid[0:1:picture.height * 1j, 0:1:picture.width * 1j]
    near = np.exp(-((x - lamp[0]) ** 2 + (y - lamp[1]) ** 2) / reach ** 2)[..., None]
    pixels = np.array(picture, float)
    pixels[..., :3] *= np.array((0.80, 0.70, 0.62)) * (1 - near) + np.array((1, 0.95, 0.82)) * near
    return Image.fromarray(pixels.astype(np.uint8))


def continents(size):
    north, east = np.mgrid[NORTH:SOUTH:size[1] * 1j, WEST:WEST + 360:size[0] * 1j]
    away = [np.min([np.hypot(east - x, north - y) for x, y in middles], 0) for _, middles in CONTINENTS]
    tones = np.array([Image.new('RGB', (1, 1), tone).getpixel((0, 0)) for tone, _ in CONTINENTS], np.uint8)
    return Image.fromarray(tones[np.argmin(away, 0)])


def travel_map(images):
    size = np.array((1536, 768))
    land = Image.open(f'{images}/hub/world.png').getchannel('A').point(lambda alpha: 255 * (alpha > 128))
    sea = Image.new('RGB', tuple(size), '#6AA3AE')
    pen = ImageDraw.Draw(sea)
    for at in range(0, size[0], 128):
        pen.line((at, 0, at, size[1]), '#82B4BC', 3)
        pen.line((0, at, size[0], at), '#82B4BC', 3)
    sea.paste(continents(size), mask=land.resize(sea.size, Image.LANCZOS))

    def place(degrees):
        return size * ((degrees[0] - WEST) / 360, (NORTH - degrees[1]) / (NORTH - SOUTH))

    t = np.linspace(0, 1, 24)[:, None]
    for city in VISITED:
        way = place(city) - place(HOME)
        route = place(HOME) + way * t - (0, 0.16 * abs(way[0])) * np.sin(np.pi * t)
        pen.line([tuple(point) for point in route], PAPER, 5)
    for x, y in map(place, (HOME, *VISITED)):
        pen.ellipse((x - 17, y - 17, x + 17, y + 17), CORAL, PAPER, 5)
    pen.multiline_text((190, 610), 'SO FAR,\nSO GOOD', PAPER, ImageFont.truetype(text_font(), 56), 'mm', align='center')
    pen.rectangle((0, 0, *size), outline=PAPER, width=20)
    return lamplit(sea.resize((768, 384), Image.LANCZOS), (0.5, 0.05), 0.62)


def card(images, city, caption, tone):
    view = Image.open(f'{images}/postcards/{city}.png').convert('RGB').crop((110, 0, 400, 256))
    view = ImageChops.multiply(view, Image.new('RGB', view.size, tone)).point(lambda value: 1.5 * value - 70)
    paper = Image.new('RGBA', (326, 356), PAPER)
    paper.paste(view, (18, 18))
    pen = ImageDraw.Draw(paper)
    pen.text((163, 314), caption, INK, ImageFont.truetype(text_font(), 52), 'mm')
    pen.rectangle((151, 0, 175, 40), CORAL)
    return paper


def postcard_lines(images):
    """Two lengths of twine with cards pegged to them, and their shadows on the wall."""
    wall = Image.new('RGBA', (1280, 1000), TWINE + '00')
    random = np.random.RandomState(5)

    def twine(x, row):
        return 30 + 460 * row + 55 * np.sin(np.pi * x / wall.width)

    for row, cards in enumerate(POSTCARDS):
        ImageDraw.Draw(wall).line([(x, twine(x, row)) for x in range(20, wall.width, 40)], TWINE, 7)
        for x, described in zip((250, 640, 1030), cards):
            hung = card(images, *described).rotate(random.uniform(-7, 7), Image.BICUBIC, expand=True)
            wall.alpha_composite(hung, (x - hung.width // 2, int(twine(x, row)) - 28))
    shadow = Image.new('RGBA', wall.size, '#1A1408')
    shadow.putalpha(ImageChops.offset(wall.getchannel('A'), -4, 12).filter(ImageFilter.GaussianBlur(9))
                    .point(lambda alpha: alpha * 0.55))
    return lamplit(Image.alpha_composite(shadow, wall).resize((640, 500), Image.LANCZOS), (0.7, 0.5), 0.9)


if __name__ == '__main__':
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    source, folder = sys.argv[1:]
    os.makedirs(folder, exist_ok=True)
    travel_map(source).save(f'{folder}/map.png', optimize=True)
    postcard_lines(source).save(f'{folder}/postcards.png', optimize=True)
