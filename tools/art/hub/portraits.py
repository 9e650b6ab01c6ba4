#!/usr/bin/python3
"""Photographs the crew in every outfit and the celebrities:  portraits.py MODELS OUTDIR

MODELS is the folder that `build` has filled. The studio is that of the item pictures.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE] + [os.path.join(HERE, '..', folder) for folder in ('places', 'common', 'cabin', 'people')]

import numpy as np

import pictures
from cast import CAST
from meshio import Material, read_glb, rotation
from still import posed
from studio import in_blender

CREW = ('mira', 'tomas')
CELEBRITIES = ('nova', 'rex', 'vivienne', 'armand', 'juno', 'ziggy')
BUST = 0.56  # metres, from the top of the head

# a warm lamp from low enough to reach the eyes, a soft one against it, and a cool edge from behind
LAMPS = (((-0.6, 0.6, 1.0), 2.5, (1.0, 0.90, 0.78), 30), ((0.9, -0.1, 0.8), 0.7, (1.0, 0.88, 0.82), 50),
         ((1.0, 0.7, -0.8), 2.6, (0.85, 0.93, 1.0), 25))

# arms down, the shoulders turned a little away and the tilted head back to the camera
POSE = {'upperArmL': rotation('z', -36), 'upperArmR': rotation('z', 36), 'chest': rotation('y', -6),
        'head': rotation('y', 15) @ rotation('z', -6)}


def photograph(mesh, framed, direction, size, path):
    pictures.SIZE, pictures.FROM, pictures.MARGIN, pictures.SAMPLES = size, direction, 1.02, 192
    pictures.LAMPS = LAMPS
    scene = pictures.studio()
    scene.cycles.adaptive_threshold = 0.01      # grain would fray eyelids and the edges of white cloth
    pictures.put(scene, mesh)
    pictures.look_at(scene, framed)
    scene.render.filepath = path
    pictures.bpy.ops.render.render(write_still=True)
    pictures.smooth(path)


def portrait(models, person, folder):
    mesh = read_glb(os.path.join(models, 'people', person.name + '.glb'))['close']
    mesh = posed(mesh, person, POSE, 'delighted')
    is_skin = mesh.surface[:, 1] == Material.SKIN
    darkness = np.clip((.70 - mesh.colours[is_skin, 1:2]) / .40, 0, 1)
    mesh.colours[is_skin] *= 1 + darkness * (.22, .09, -.10)        # the game's light warms dark skin
    height = mesh.positions[:, 1]
    bust = mesh.positions[height > height.max() - BUST]
    photograph(mesh, bust, (0.25, 0.05, 1), 384, os.path.join(folder, person.name + '.png'))


def main(models, folder):
    for person in CAST:
        if person.name.startswith(CREW):
            portrait(models, person, os.path.join(folder, 'crew'))
        elif person.name in CELEBRITIES:
            portrait(models, person, os.path.join(folder, 'celebrities'))


if __name__ == '__main__':
    in_blender(main, __file__, __doc__, arguments=2)
