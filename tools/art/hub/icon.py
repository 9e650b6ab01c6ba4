#!/usr/bin/python3
"""Draws the game's emblem for the window and for the Windows program:  icon.py PNG ICO"""
import glob
import sys

sys.dont_write_bytecode = True

from PIL import ImageFont

from airline_logos import FONT, OVERSAMPLING, SIZE, logo

PLANE = 0xF072


def main(png, ico):
    font = ImageFont.truetype(max(glob.glob(FONT)), int(SIZE * OVERSAMPLING * 0.5))
    emblem = logo(PLANE, '#FFC02E', font, ink='#0B2738')
    emblem.save(png, optimize=True)
    emblem.save(ico, sizes=[(size, size) for size in (16, 32, 48, 256)])


if __name__ == '__main__':
    main(*sys.argv[1:]) if len(sys.argv) == 3 else sys.exit(__doc__)
