#!/usr/bin/python3
"""Paints all that is lit in the cockpit, as one picture for the air and one for the gate:  displays.py OUTDIR"""
import math
import os
import sys

from PIL import Image, ImageDraw, ImageFont

sys.dont_write_bytecode = True
HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.join(HERE, '..', 'common')]
from display_cells import CAPS, CELLS, SIZE
from fonts import icon_font, text_font

FINER = 3
GLASS, WHITE, GREY = '#0C1820', '#F3F3EE', '#5B6C77'
GREEN, AMBER, PINK, BLUE, CORAL = '#63E2A0', '#F8C64A', '#F08AD8', '#63C6F2', '#F0654C'
PLANE = '\uf072'

# What the instruments say, by the picture's name. The outer figures of a tape lie above and below the shown one.
STATES = {
    'cockpit': {
        'bank': 6, 'speed': (300, 290, 280, 270, 260), 'height': (370, 360, 350, 340, 330),
        'underway': ('428 kt', '12 min'), 'engines': (('88', .82, .81), ('61', .66, .68)),
        'aircraft': ('DOORS', 'SHUT', 'SHUT'), 'autopilot': ('280', '045', '35000', '0000'),
    },
    'cockpit_parked': {
        'bank': 0, 'speed': (20, 10, 0, '', ''), 'height': (20, 10, 0, '', ''),
        'underway': ('0 kt', 'GATE'), 'engines': (('0', 0, 0), ('0', 0, 0)),
        'aircraft': ('PARKED', 'BRAKE', 'SET'), 'autopilot': ('---', '---', '-----', '----'),
    },
}


class Display:
    """One cell of the picture, with its own measures, drawn finer than it is."""

    def __init__(self, name, tone=GLASS):
        self.place = CELLS[name]
        self.width, self.height = self.place[2:]
        self.picture = Image.new('RGB', (self.width * FINER, self.height * FINER), tone)
        self.pen = ImageDraw.Draw(self.picture)

    def box(self, x, y, wide, high, tone, radius=0, **line):
        self.pen.rounded_rectangle([FINER * v for v in (x, y, x + wide, y + high)], radius * FINER, tone, **line)

    def shape(self, points, tone):
        self.pen.polygon([(x * FINER, y * FINER) for x, y in points], tone)

    def line(self, points, tone, width=2.5):
        self.pen.line([(x * FINER, y * FINER) for x, y in points], tone, round(width * FINER), 'curve')

    def arc(self, x, y, radius, start, end, tone, width=3):
        """Degrees run clockwise from the right."""
        self.pen.arc([FINER * v for v in (x - radius, y - radius, x + radius, y + radius)], start, end, tone,
                     round(width * FINER))

    def write(self, x, y, text, size, tone=WHITE, font=text_font, anchor='mm'):
        self.pen.text((x * FINER, y * FINER), text, tone, ImageFont.truetype(font(), round(size * FINER)), anchor)

    def dial(self, x, y, radius, share, text, tone=GREEN):
        """A gauge that is filled from its lower left, and its figure."""
        self.arc(x, y, radius, 135, 405, '#2A3B46', 9)
        self.arc(x, y, radius, 135, 135 + 270 * share, tone, 9)
        self.write(x, y + 1, text, radius * .56)


def flight(state):
    """The horizon between speed and height."""
    view = Display('flight')
    sky = Display('flight', '#3F9BDC')
    left, right = 170 + state['bank'], 170 - state['bank']
    sky.shape([(0, left), (336, right), (336, 336), (0, 336)], '#A5673A')
    sky.line([(0, left), (336, right)], WHITE, 3)
    for step, half in ((-2, 34), (-1, 20), (1, 20), (2, 34)):
        x, y, tilt = 168 + step * .23 * state['bank'], 170 + step * 36, half * .006 * state['bank']
        sky.line([(x - half, y + tilt), (x + half, y - tilt)], WHITE, 2.5)
    frame = Image.new('L', view.picture.size, 0)
    ImageDraw.Draw(frame).rounded_rectangle([FINER * v for v in (74, 42, 262, 290)], 22 * FINER, 255)
    view.picture.paste(sky.picture, mask=frame)
    view.arc(168, 170, 112, 230, 310, WHITE, 2.5)
    view.shape([(168, 61), (161, 74), (175, 74)], WHITE)
    for side in (-1, 1):
        view.line([(168 + side * 78, 170), (168 + side * 36, 170), (168 + side * 36, 181)], AMBER, 7)
    view.box(163, 165, 10, 10, AMBER, 2)
    for x, figures in ((8, state['speed']), (274, state['height'])):
        view.box(x, 42, 54, 248, '#22323D', 8)
        for row, figure in enumerate(figures):
            view.write(x + 27, 66 + row * 50, str(figure), 17, '#B9C6CC')
        view.box(x - 3, 148, 60, 40, '#05090C', 6, outline=AMBER, width=2 * FINER)
        view.write(x + 27, 168, str(figures[2]), 23, GREEN)
    for x, text, tone in ((74, 'SPEED', GREEN), (168, 'ROUTE', GREEN), (262, 'HEIGHT', GREEN)):
        view.write(x, 22, text, 17, tone)
    view.write(168, 312, '045', 20, WHITE)
    return view


def route(state):
    """The way ahead inside a compass."""
    view = Display('route')
    view.shape([(0, 60), (60, 78), (84, 140), (40, 210), (66, 280), (0, 300)], '#1E4A3C')
    view.shape([(336, 110), (286, 128), (262, 180), (300, 236), (336, 240)], '#1E4A3C')
    for radius, tone in ((236, WHITE), (158, GREY), (80, GREY)):
        view.arc(168, 292, radius, 218, 322, tone, 2.5)
    for angle in range(222, 322, 8):
        turn = math.radians(angle)
        view.line([(168 + r * math.cos(turn), 292 + r * math.sin(turn)) for r in (236, 224)], WHITE, 2.5)
    way = [(168, 282), (168, 196), (204, 122), (190, 40)]
    view.line(way, PINK, 5)
    for (x, y), name in zip(way[1:], ('SUNNY', 'PALMS', 'HOME')):
        view.shape([(x, y - 10), (x + 9, y), (x, y + 10), (x - 9, y)], WHITE)
        view.write(x + 17, y, name, 18, BLUE, anchor='lm')
    for body in ((7, 28, 7), (30, 4, 9), (13, -20, 6)):
        wide, front, deep = body
        view.shape([(168 - wide, 296 - front + deep), (168, 296 - front), (168 + wide, 296 - front + deep)], AMBER)
    view.box(164, 272, 8, 46, AMBER, 4)
    view.write(12, 22, state['underway'][0], 19, GREEN, anchor='lm')
    view.write(324, 22, state['underway'][1], 19, GREEN, anchor='rm')
    return view


def engines(state):
    view = Display('engines')
    for y, (text, *shares) in zip((82, 202), state['engines']):
        for x, share in zip((96, 240), shares):
            view.dial(x, y, 50, share, text)
    view.write(168, 56, 'N1', 18, BLUE)
    view.write(168, 176, 'N2', 18, BLUE)
    for row, (text, share, tone) in enumerate((('FUEL', .7, GREEN), ('OIL', .45, AMBER))):
        y = 278 + row * 28
        view.write(30, y, text, 17, BLUE, anchor='lm')
        view.box(96, y - 7, 204, 14, '#2A3B46', 7)
        view.box(96, y - 7, 204 * share, 14, tone, 7)
    return view


def aircraft(state):
    """The aircraft from above, with its doors."""
    view = Display('aircraft')
    title, left, right = state['aircraft']
    view.write(168, 26, title, 20, BLUE)
    view.shape([(146, 170), (40, 222), (40, 240), (146, 214), (190, 214), (296, 240), (296, 222), (190, 170)],
               '#31505F')
    view.shape([(152, 270), (112, 296), (112, 308), (168, 292), (224, 308), (224, 296), (184, 270)], '#31505F')
    view.box(142, 54, 52, 246, '#456B7C', 26)
    for y in (92, 262):
        for x in (134, 190):
            view.box(x, y, 12, 24, GREEN, 3)
    view.write(60, 104, left, 17, GREEN)
    view.write(276, 104, right, 17, GREEN)
    view.write(168, 150, '21°', 20, WHITE)
    return view


def chart():
    """A sheet on the captain's tablet."""
    view = Display('chart', '#D8D2C2')
    view.box(0, 0, 252, 44, '#1F4C5C')
    view.write(126, 22, 'Arrival', 23)
    view.shape([(0, 190), (70, 168), (130, 214), (252, 176), (252, 336), (0, 336)], '#8FBBD0')
    view.line([(30, 70), (90, 110), (150, 128), (164, 258)], CORAL, 5)
    view.box(154, 226, 20, 72, '#4A5A63', 3)
    view.write(40, 90, PLANE, 26, '#1F4C5C', icon_font)
    for x, y, text in ((196, 122, '6000'), (206, 214, '2500')):
        view.write(x, y, text, 19, '#1F4C5C')
    return view


def autopilot(state):
    view = Display('autopilot', '#081015')
    for place, (name, figure) in enumerate(zip(('SPD', 'HDG', 'ALT', 'V/S'), state['autopilot'])):
        view.write(52 + place * 105, 15, name, 15, '#8FA3AD')
        view.write(52 + place * 105, 39, figure, 29, AMBER)
    return view


def radio(name, *figures):
    view = Display(name, '#081015')
    for row, figure in enumerate(figures):
        view.write(100, 24 + row * 41, figure, 32, (GREEN, AMBER)[row])
    return view


def caps():
    for number, (text, tone, ground) in enumerate(CAPS):
        view = Display(f'cap{number}', ground)
        words = text.split()
        for row, word in enumerate(words):
            view.write(48, 22 + (row - (len(words) - 1) / 2) * 20, word, 30 if len(words) < 2 else 20, tone)
        yield view


def main(folder):
    os.makedirs(folder, exist_ok=True)
    for name, state in STATES.items():
        whole = Image.new('RGB', SIZE, GLASS)
        for view in (flight(state), route(state), engines(state), aircraft(state), chart(), autopilot(state),
                     radio('radio', '121.50', '118.05'), radio('squawk', '7000', '12:40'), *caps()):
            whole.paste(view.picture.resize((view.width, view.height), Image.LANCZOS), view.place[:2])
        whole.save(os.path.join(folder, f'{name}.png'), optimize=True)


if __name__ == '__main__':
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    main(sys.argv[1])
