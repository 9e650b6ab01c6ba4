#!/usr/bin/python3
"""Photographs the crew in every outfit, the celebrities, and the aircraft in flight:  portraits.py MODELS OUTDIR

MODELS is the folder that `build` has filled. The studio is that of the item pictures.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE] + [os.path.join(HERE, '..', folder) for folder in ('places', 'common', 'cabin')]

import numpy as np

import aircraft
import pictures
from forms import all_meshes
from meshio import join, read_glb
from studio import in_blender

CREW = ('mira', 'tomas')
CELEBRITIES = ('nova', 'rex', 'vivienne', 'armand', 'juno', 'ziggy')
BUST = 0.56  # metres, from the top of the head
LIVERY = {'body': '#EAE7E1', 'stripe': '#25B98E', 'tail': '#F0654C', 'accent': '#FFC02E', 'engines': '#F0654C',
          'wings': '#CFD8DE', 'cabin_windows': '#14496A'}


def photograph(mesh, framed, direction, size, path):
    pictures.SIZE, pictures.FROM, pictures.MARGIN = size, direction, 1.02
    scene = pictures.studio()
    pictures.put(scene, mesh)
    pictures.look_at(scene, framed)
    scene.render.filepath = path
    pictures.bpy.ops.render.render(write_still=True)
    pictures.smooth(path)


def portrait(model, path):
    mesh = read_glb(model)['near']
    x, y, _ = mesh.positions.T
    photograph(mesh, mesh.positions[(y > y.max() - BUST) & (abs(x) < 0.2)], (0.25, 0.05, 1), 256, path)


def aircraft_in_flight(path):
    meshes = []
    for part in aircraft.aircraft()[0].children:
        paint = {**aircraft.PAINTS, **LIVERY}.get(part.name, '#FFFFFF')
        for mesh in () if part.name.startswith('gear') else all_meshes(part):
            mesh.colours *= np.frombuffer(bytes.fromhex(paint[1:]), np.uint8) / 255
            meshes.append(mesh)
    climbing = join(meshes).turned('z', -4).turned('x', -7)
    photograph(climbing, climbing.positions, (-1, 0.40, 1.15), 1024, path)


def main(models, folder):
    for name in sorted(os.listdir(os.path.join(models, 'people'))):
        if name.startswith(CREW):
            portrait(os.path.join(models, 'people', name), os.path.join(folder, 'crew', name.replace('.glb', '.png')))
    for name in CELEBRITIES:
        portrait(os.path.join(models, 'people', name + '.glb'), os.path.join(folder, 'celebrities', name + '.png'))
    aircraft_in_flight(os.path.join(folder, 'hub', 'aircraft.png'))


if __name__ == '__main__':
    in_blender(main, __file__, __doc__, arguments=2)
