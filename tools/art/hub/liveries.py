#!/usr/bin/python3
"""Photographs a toy of the aircraft in the colours of every airline:  liveries.py OUTDIR

All pictures are framed alike, so the screen can put a logo on the same spot of each fin.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE] + [os.path.join(HERE, '..', folder) for folder in ('places', 'common', 'cabin')]

import numpy as np

import aircraft
import pictures
from airlines import AIRLINES
from forms import ball, faceted
from kit import lathe, plate
from looks import look
from meshio import join
from studio import in_blender

WIDTH, HEIGHT = 800, 400
PLUMP = (1.3, 1.3, 0.9)  # a real aircraft is a thin line at the size of a card
GLASS = look('#14496A', 0.8)


def painted(meshes, colour):
    mesh = join(meshes)
    mesh.colours[:] = look(colour)['colour']
    return mesh


def hull(colour, second):
    stations = np.r_[aircraft.NOSE - 1e-5, aircraft.NOSE - 4.6 * (1 - np.cos(np.linspace(0.02, np.pi / 2, 30))),
                     np.linspace(8, -4, 4), np.linspace(-5.1, aircraft.TAIL + 0.02, 30)]
    bands = ((-90, -34, '#DDE3E7'), (-34, -24, second), (-24, -20, '#F4F1EB'), (-20, -6, colour), (-6, 90, '#F4F1EB'))
    side = join([painted([aircraft.skin(stations, np.linspace(low, high, 14))], paint) for low, high, paint in bands])
    cockpit = [aircraft.skin(np.linspace(14.05, rear, 10), np.linspace(low, high, 10), 0.03, GLASS)
               for rear, low, high in ((12.2, 24, 52), (12.9, 55, 89))]
    windows = [ball(aircraft.hull(z, np.radians(16), -0.04), (0.1, 0.3, 0.34), 14, **GLASS)
               for z in np.arange(9.8, -8.5, -1.3)]
    return join([side, *cockpit, *windows])


def wing(colour):
    white = look('#DDE3E7', 0.5)
    cowl = lathe([(0.5, -2.4), (0.9, -1.5), (1.08, 0), (1.05, 1.2), (0.9, 1.5)], 32, (4.2, 1.3, 1.2), 'z', 70,
                 **look(colour, 0.55))
    intake = lathe([(0.9, 1.5), (0.8, 1.1), (0.3, 1.1), (0, 1.6)], 32, (4.2, 1.3, 1.2), 'z', **look('#2B3A46', 0.5))
    return join([
        aircraft.airfoil((1.2, 2.3, 3.0, -3.0, 0.8), (10.5, 3.1, -3.6, -5.8, 0.3), **white),
        faceted(aircraft.airfoil((10.5, 3.1, -3.6, -5.8, 0.3), (11.1, 4.7, -5.2, -6.5, 0.1), **look(colour, 0.55))),
        aircraft.airfoil((0.35, 4.2, -10.8, -14.3, 0.4), (4.6, 4.6, -13.8, -15.4, 0.15), **white),
        cowl, intake,
    ])


def toy(colour, second):
    outline = [(7.2, 4.4), (14.4, 4.4), (16.2, 9.2), (15.9, 9.6), (13.0, 9.6), (12.2, 9.2)]
    fin = plate(outline, 0, 0.22, 0.2, **look(colour, 0.55)).turned('y', 90)
    half = join([hull(colour, second), wing(colour), fin])
    return join([half, half.mirrored()]).changed(scale=PLUMP).turned('x', -5)


def main(folder):
    pictures.FROM, pictures.MARGIN, pictures.SAMPLES = (-1, 0.24, 0.42), 1.03, 48
    for name, (_, colour, second) in AIRLINES.items():
        scene, mesh = pictures.studio(), toy(colour, second)
        scene.render.resolution_x, scene.render.resolution_y = WIDTH, HEIGHT
        pictures.put(scene, mesh)
        pictures.look_at(scene, mesh.positions)
        scene.render.filepath = os.path.join(folder, name + '.png')
        pictures.bpy.ops.render.render(write_still=True)


if __name__ == '__main__':
    in_blender(main, __file__, __doc__)
