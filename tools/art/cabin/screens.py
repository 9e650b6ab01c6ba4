#!/usr/bin/python3
"""Paints what the screens in the seat backs show:  screens.py OUTDIR"""
import math
import os
import sys

from PIL import Image, ImageDraw, ImageFont

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'common'))
from fonts import icon_font, text_font

WIDTH, HEIGHT, FINER = 256, 146, 4
PLANE, NOTE, FILM, GAME, GLOBE, ROCKET = '\uf072', '\uf001', '\uf008', '\uf11b', '\uf57d', '\uf135'


class Screen:
    """A picture that is drawn in its own pixels, but finer."""

    def __init__(self, top, bottom):
        shade = Image.linear_gradient('L').resize((WIDTH * FINER, HEIGHT * FINER))
        self.picture = Image.composite(*(Image.new('RGB', shade.size, tone) for tone in (bottom, top)), shade)
        self.pen = ImageDraw.Draw(self.picture)

    def box(self, x, y, width, height, tone, radius=0):
        self.pen.rounded_rectangle([FINER * v for v in (x, y, x + width, y + height)], radius * FINER, tone)

    def disc(self, x, y, radius, tone):
        self.pen.ellipse([FINER * v for v in (x - radius, y - radius, x + radius, y + radius)], tone)

    def shape(self, points, tone):
        self.pen.polygon([(x * FINER, y * FINER) for x, y in points], tone)

    def hills(self, level, height, length, phase, tone):
        crest = [(x, level + height * math.sin(x / length + phase)) for x in range(WIDTH + 1)]
        self.shape([(0, HEIGHT), *crest, (WIDTH, HEIGHT)], tone)

    def write(self, x, y, text, size, tone, font=text_font):
        self.pen.text((x * FINER, y * FINER), text, tone, ImageFont.truetype(font(), size * FINER), anchor='mm')

    def progress(self, share):
        self.box(16, 132, 224, 4, '#FFFFFF', 2)
        self.box(16, 132, 224 * share, 4, '#FFC02E', 2)


def route():
    screen = Screen('#1F6FA8', '#2E8FC4')
    for x, y, radius in ((0, 90, 52), (40, 120, 42), (22, 40, 30), (250, 40, 50), (214, 74, 28), (246, 110, 30),
                         (140, 128, 9)):
        screen.disc(x, y, radius, '#7DB876')
    for step in range(17):
        screen.disc(40 + step * 11, 98 - step * 2 - 38 * math.sin(step / 16 * math.pi), 4.5 if step in (0, 16) else 2,
                    '#FFC02E' if step < 9 else '#FFFFFF')
    screen.write(130, 43, PLANE, 28, '#FFFFFF', icon_font)
    return screen


def sailing():
    screen = Screen('#E8684E', '#FFE08A')
    screen.disc(168, 78, 26, '#FFF4D0')
    screen.hills(92, 1.5, 7, 0, '#2C6E8E')
    screen.shape([(84, 30), (84, 88), (48, 88)], '#FFFFFF')
    screen.shape([(89, 42), (112, 88), (89, 88)], '#F4E6D0')
    screen.shape([(44, 92), (118, 92), (106, 105), (54, 105)], '#12344A')
    screen.hills(106, 2, 9, 2, '#1F4C6C')
    screen.progress(.62)
    return screen


def space():
    screen = Screen('#151A48', '#4A2F86')
    for star in range(34):
        screen.disc(star * 97 % WIDTH, star * star * 37 % 127, 1 + star % 3 * .4, '#E8E4FF')
    screen.disc(196, 86, 36, '#F08A4B')
    screen.disc(184, 74, 8, '#D86E38')
    screen.disc(208, 98, 6, '#D86E38')
    screen.write(84, 62, ROCKET, 54, '#FFFFFF', icon_font)
    screen.progress(.28)
    return screen


def blocks():
    screen = Screen('#12344A', '#1B4A66')
    tones = ('#F0654C', '#FFC02E', '#25B98E', '#4FA8E8', '#A582F0')
    for column, height in enumerate((3, 4, 2, 2, 1, 0, 2, 3, 5, 4, 3)):
        for row in range(height):
            screen.box(19 + column * 20, 120 - row * 20, 18, 18, tones[(column // 2 + row // 2 * 2) % 5], 3)
    for column, row in ((4, 5), (5, 5), (6, 5), (5, 4)):
        screen.box(19 + column * 20, 120 - row * 20, 18, 18, '#FFFFFF', 3)
    return screen


def mountains():
    screen = Screen('#5FA9E0', '#DDF0F2')
    for x, top, tone in ((70, 26, '#6F86A8'), (170, 14, '#5A7299')):
        screen.shape([(x - 90, 120), (x, top), (x + 90, 120)], tone)
        screen.shape([(x - 24, top + 27), (x, top), (x + 24, top + 27), (x + 8, top + 21), (x - 4, top + 30)],
                     '#FFFFFF')
    screen.hills(104, 8, 38, 1, '#5E9E62')
    screen.hills(120, 6, 30, 4, '#3F7F52')
    screen.progress(.85)
    return screen


def menu():
    screen = Screen('#17425E', '#0B2738')
    screen.write(128, 30, 'Welcome aboard', 22, '#FFFFFF')
    for place, (icon, tone) in enumerate(((FILM, '#F0654C'), (NOTE, '#17A67F'), (GAME, '#6F45D6'), (GLOBE, '#1F78C0'))):
        screen.box(15 + place * 58, 62, 52, 58, tone, 9)
        screen.write(41 + place * 58, 91, icon, 26, '#FFFFFF', icon_font)
    return screen


if __name__ == '__main__':
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    os.makedirs(sys.argv[1], exist_ok=True)
    for show in (route, sailing, space, blocks, mountains, menu):
        small = show().picture.resize((WIDTH, HEIGHT), Image.LANCZOS)
        small.save(os.path.join(sys.argv[1], show.__name__ + '.png'), optimize=True)
