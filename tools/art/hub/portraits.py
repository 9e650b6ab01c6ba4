#!/usr/bin/python3
"""Photographs the crew in every outfit and the celebrities:  portraits.py MODELS OUTDIR

MODELS is the folder that `build` has filled. The studio is that of the item pictures.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE] + [os.path.join(HERE, '..', folder) for folder in ('places', 'common', 'cabin')]

import pictures
from meshio import read_glb
from studio import in_blender

CREW = ('mira', 'tomas')
CELEBRITIES = ('nova', 'rex', 'vivienne', 'armand', 'juno', 'ziggy')
BUST = 0.56  # metres, from the top of the head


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


def main(models, folder):
    for name in sorted(os.listdir(os.path.join(models, 'people'))):
        if name.startswith(CREW):
            portrait(os.path.join(models, 'people', name), os.path.join(folder, 'crew', name.replace('.glb', '.png')))
    for name in CELEBRITIES:
        portrait(os.path.join(models, 'people', name + '.glb'), os.path.join(folder, 'celebrities', name + '.png'))


if __name__ == '__main__':
    in_blender(main, __file__, __doc__, arguments=2)
