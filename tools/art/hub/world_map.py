#!/usr/bin/python3
"""Draws the land of the world tour's map:  world_map.py OUTFILE

Needs python3-pil and npm. The coasts are Natural Earth's (public domain), from the npm package world-atlas.
The sea is left transparent. The projection must stay that of MapView.PlaceOf in the game, which places the pins.
"""
import json
import subprocess
import sys
import tarfile
import tempfile

from PIL import Image, ImageChops, ImageDraw, ImageFilter

PACKAGE = 'world-atlas@2.0.2'
WIDTH, HEIGHT, OVERSAMPLING = 2560, 1280, 2
WEST, NORTH, SOUTH = -170, 80, -58
LAND, CLIFF, SHORE = '#FDF4DC', '#C79F55', '#3F95CC'
CLIFF_HEIGHT, SHORE_WIDTH = 6, 2  # pixels


def coasts():
    """Every outline as a list of (longitude, latitude), with whether it is a hole."""
    with tempfile.TemporaryDirectory() as folder:
        name = subprocess.run(['npm', 'pack', '--silent', PACKAGE], cwd=folder, check=True, capture_output=True,
                              text=True).stdout
        with tarfile.open(f'{folder}/{name.strip()}') as package:
            topology = json.load(package.extractfile('package/land-50m.json'))
    arcs = [list(unpacked(arc, **topology['transform'])) for arc in topology['arcs']]
    for polygon in topology['objects']['land']['geometries'][0]['arcs']:
        for number, ring in enumerate(polygon):
            yield [point for arc in ring for point in (arcs[arc] if arc >= 0 else arcs[~arc][::-1])], number > 0


def unpacked(arc, scale, translate):
    x = y = 0
    for step_x, step_y in arc:
        x, y = x + step_x, y + step_y
        yield x * scale[0] + translate[0], y * scale[1] + translate[1]


def unbroken(ring):
    """A coast that crosses the date line goes on beyond 180 degrees instead of jumping."""
    last = ring[0][0]
    for longitude, latitude in ring:
        last = longitude + 360 * round((last - longitude) / 360)
        yield last, latitude


def land_mask():
    width, height = WIDTH * OVERSAMPLING, HEIGHT * OVERSAMPLING
    mask = Image.new('L', (width, height))
    pen = ImageDraw.Draw(mask)
    for ring, is_hole in coasts():
        for turn in (-360, 0, 360):
            points = [((x + turn - WEST) / 360 * width, (NORTH - y) / (NORTH - SOUTH) * height)
                      for x, y in unbroken(ring)]
            pen.polygon(points, fill=0 if is_hole else 255)
    rounded = mask.filter(ImageFilter.GaussianBlur(4)).point(lambda value: 255 * (value > 90))
    return rounded.resize((WIDTH, HEIGHT), Image.LANCZOS)


def main(path):
    land = land_mask()
    cliff = land.transform(land.size, Image.AFFINE, (1, 0, 0, 0, 1, -CLIFF_HEIGHT))
    shore = ImageChops.lighter(land, cliff).filter(ImageFilter.MaxFilter(2 * SHORE_WIDTH + 1))
    picture = Image.new('RGBA', land.size, SHORE + '00')
    for colour, mask in ((SHORE, shore), (CLIFF, cliff), (LAND, land)):
        layer = Image.new('RGBA', land.size, colour)
        layer.putalpha(mask)
        picture.alpha_composite(layer)
    picture.save(path, optimize=True)


if __name__ == '__main__':
    main(sys.argv[1]) if len(sys.argv) == 2 else sys.exit(__doc__)
