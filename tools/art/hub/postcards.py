#!/usr/bin/python3
"""Cuts a postcard out of the middle of each city's skyline, and puts an evening sky behind it:  postcards.py OUTDIR"""
import os
import sys

sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'places'))

import numpy as np
from PIL import Image, ImageDraw

import panoramas

CUT, SIZE = (1024, 512), (512, 256)
ZENITH, HORIZON, SUN = (86, 170, 226), (255, 226, 170), '#FFF3CF'


def postcard(city):
    left = (panoramas.WIDTH - CUT[0]) // 2
    view = panoramas.panorama(city).crop((left, 0, left + CUT[0], CUT[1]))
    sky = Image.fromarray(np.linspace(ZENITH, HORIZON, CUT[1]).astype(np.uint8)[:, None]).resize(CUT).convert('RGBA')
    ImageDraw.Draw(sky).ellipse((230, 150, 370, 290), SUN)
    return Image.alpha_composite(sky, view).convert('RGB').resize(SIZE, Image.LANCZOS)


if __name__ == '__main__':
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    os.makedirs(sys.argv[1], exist_ok=True)
    for name in panoramas.CITIES:
        postcard(name).save(os.path.join(sys.argv[1], name + '.png'), optimize=True)
