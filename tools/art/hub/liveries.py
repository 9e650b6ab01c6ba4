#!/usr/bin/python3
"""Photographs the aircraft in the colours of every airline:  liveries.py OUTDIR

All pictures are framed alike, so the screen can put a logo on the same spot of each fin.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE] + [os.path.join(HERE, '..', folder) for folder in ('places', 'common', 'cabin')]

import aircraft
import pictures
from airlines import AIRLINES
from forms import all_meshes
from meshio import colour, join
from studio import in_blender

WIDTH, HEIGHT = 800, 400
CLIMB = -5  # degrees
LEFT_OUT = 'emblem', 'gear_nose', 'gear_left', 'gear_right'  # the screen brings the logo; in the air the wheels are up


def flying(main, second):
    """The aircraft as it flies, painted in an airline's two colours."""
    paints = dict(aircraft.PAINTS, body='#F4F1EB', wings='#DDE3E7', belly='#DDE3E7', cabin_windows='#14496A',
                  accent=second, **dict.fromkeys(('stripe', 'tail', 'winglets', 'engines'), main))
    whole, = aircraft.aircraft()
    parts = [whole.mesh]
    for node in whole.children:
        if node.name not in LEFT_OUT:
            for mesh in all_meshes(node):
                mesh.colours *= colour(paints.get(node.name, '#FFFFFF'))
                parts.append(mesh)
    return join(parts).turned('x', CLIMB)


def main(folder):
    pictures.FROM, pictures.MARGIN, pictures.SAMPLES = (-1, 0.24, 0.42), 1.03, 48
    for name, (_, first, second) in AIRLINES.items():
        scene, mesh = pictures.studio(), flying(first, second)
        scene.render.resolution_x, scene.render.resolution_y = WIDTH, HEIGHT
        pictures.put(scene, mesh)
        pictures.look_at(scene, mesh.positions)
        scene.render.filepath = os.path.join(folder, name + '.png')
        pictures.bpy.ops.render.render(write_still=True)


if __name__ == '__main__':
    in_blender(main, __file__, __doc__)
