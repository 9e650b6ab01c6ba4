#!/usr/bin/python3
"""Photographs what the player can win, in the studio of the item pictures:  prizes.py OUTDIR"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE] + [os.path.join(HERE, '..', folder) for folder in ('places', 'common')]

import numpy as np

import pictures
from forms import ball, faceted
from kit import box, lathe, plate
from looks import look
from meshio import join, tube
from studio import in_blender

GOLD, DARK_GOLD = look('#F2BC14', 0.8), look('#C88A00', 0.7)
CORAL, WHITE, BLUE = look('#F0654C', 0.45), look('#F4F1EB', 0.5), look('#2A86CE', 0.5)


def star(radius, back, front, **stuff):
    turns = np.pi / 2 + np.arange(10) * np.pi / 5
    reach = radius * np.where(np.arange(10) % 2, 0.48, 1)
    return plate(np.c_[reach * np.cos(turns), reach * np.sin(turns)], back, front, radius * 0.1, **stuff)


def coin():
    """Stands on its edge and looks to +z."""
    disc = lathe([(0, -.13), (.92, -.13), (1, -.07), (1, .07), (.92, .13), (.8, .13), (.76, .08), (0, .08)], 40,
                 axis='z', **GOLD)
    return join([disc, star(.56, .08, .15, **DARK_GOLD)])


def gleaming(mesh):
    """Paints a streak of light across gold, which in this studio has nothing to mirror."""
    streak = np.sin(mesh.normals @ (-2.6, 1.4, .6) + mesh.positions @ (-1.3, .4, -.6))[:, None]
    mesh.colours[:] = np.clip(mesh.colours * (.92 + .12 * streak) + np.clip(streak, 0, 1) ** 3 * (.04, .1, .26), 0, 1)
    return mesh


def coins():
    stacks = ((-1.1, -.7, 7), (1.0, -.9, 5), (-1.0, 1.35, 2))
    lying = [coin().turned('x', -90, (x + .07 * np.sin(3 * i + x), .13 + .27 * i, z + .07 * np.cos(5 * i)))
             for x, z, count in stacks for i in range(count)]
    return [gleaming(join([*lying, coin().turned('x', -24).turned('y', -20, (1.05, .95, .75))]))]


def gem():
    """Each facet has a shade of its own, since the studio's light is too even to make them sparkle."""
    cut = faceted(lathe([(0, 0), (1, 1.05), (1, 1.13), (.62, 1.55), (0, 1.55)], 8, **look('#9B6BFF', 0.95)))
    lit = np.clip(.5 + .62 * (cut.normals @ (-.75, .6, .1)), 0, 1)[:, None]
    cut.colours[:] = (1 - lit) * np.array((.20, .07, .58)) + lit * np.array((.62, .42, .98))
    return [cut.turned('z', -10).turned('x', -8)]


def gift():
    """A parcel with a bow."""
    turn = np.linspace(0.15, 2 * np.pi - 0.15, 24)
    loop = np.c_[.42 * (1 - np.cos(turn)), .3 * np.sin(turn) * np.sin(turn / 2), 0 * turn]
    bow = tube(loop, np.full(24, .085), 10, 2.4, **GOLD).turned('z', 28, (0, 1.68, 0))
    return [
        box((0, .65, 0), (.9, .65, .9), .07, 3, **CORAL), box((0, 1.42, 0), (1, .2, 1), .08, 3, **CORAL),
        *(box((0, y, 0), half, .03, 2, **GOLD).turned('y', angle) for angle in (0, 90)
          for y, half in ((.65, (.19, .64, .92)), (1.42, (.19, .22, 1.02)))),
        bow, bow.mirrored(), ball((0, 1.74, 0), .26, 16, **GOLD),
    ]


def wings():
    """The badge of a new rank."""
    feathers = [ball((1.05 + .5 * length, 0, 0), (length, .2, .1), 20, **GOLD).turned('z', tilt, (0, lift, 0))
                for length, tilt, lift in ((1.15, 19, .12), (.95, 9, 0), (.72, -2, -.1), (.5, -14, -.16))]
    medal = lathe([(0, -.15), (1, -.15), (1, .16), (.94, .22), (.8, .22), (.78, .16)], 40, axis='z', **GOLD)
    enamel = lathe([(.8, .17), (0, .17)], 40, axis='z', **BLUE)
    badge = join([*feathers, *(feather.mirrored() for feather in feathers), medal, enamel, star(.62, .17, .3, **GOLD)])
    return [badge.turned('x', -22).turned('y', -22, (0, 1.1, 0))]


def rocket():
    body = lathe([(0, 0), (.42, 0), (.62, .5), (.72, 1.2), (.66, 1.9), (.52, 2.35)], 32, **WHITE)
    nose = lathe([(.52, 2.35), (.36, 2.7), (.16, 3), (0, 3.1)], 32, crease=80, **CORAL)
    fins = [ball((.72, .3, 0), (.36, .68, .09), 20, **CORAL).turned('z', 12).turned('y', angle)
            for angle in (0, 180, 270)]
    window = [ball((0, 1.65, .62), (.36, .36, .14), 24, **GOLD), ball((0, 1.65, .68), (.27, .27, .14), 24, **BLUE)]
    flame = lathe([(0, -1.15), (.2, -.8), (.36, -.35), (.3, 0)], 24, crease=80, **GOLD)
    return [join([body, nose, *fins, *window, flame]).turned('z', -38).turned('y', -24, (0, 1.2, 0))]


def dress_form(cloth, trim, scarf):
    """A uniform on a tailor's dummy."""
    dress = lathe([(0, .75), (.92, .75), (.95, .82), (.8, 1.5), (.56, 2.1), (.54, 2.25), (.68, 2.75), (.72, 3.1),
                   (.6, 3.36), (.24, 3.52), (0, 3.52)], 40, crease=70, **cloth)
    belt = lathe([(.56, 2.06), (.6, 2.1), (.58, 2.26), (.53, 2.3)], 40, crease=70, **trim)
    hem = lathe([(.93, .73), (.975, .8), (.945, .93), (.92, .95)], 40, crease=70, **trim)
    body = join([dress, belt, hem]).changed(scale=np.array((1, 1, .72)))
    arm = join([ball((0, -.4, 0), (.25, .6, .25), 20, **cloth), ball((0, -.84, 0), (.22, .1, .22), 20, **trim)])
    arm = arm.turned('z', 20, (.6, 3.2, 0))
    neck = lathe([(.17, 3.4), (.17, 3.9), (.21, 3.94), (0, 3.98)], 24, **WHITE)
    knot = [lathe([(.2, 3.42), (.33, 3.48), (.33, 3.6), (.17, 3.68)], 24, crease=80, **scarf),
            ball((.17, 3.47, .3), .14, 16, **scarf),
            *(ball((0, -.25, 0), (.12, .3, .06), 16, **scarf).turned('x', -26).turned('z', tilt, (.17, 3.47, .35))
              for tilt in (-8, 32))]
    buttons = [ball((0, y, z), .065, 12, **trim) for y, z in ((2.92, .51), (2.7, .48), (2.48, .44))]
    parts = [body, arm, arm.mirrored(), neck, *knot, *buttons, ball((0, 4.04, 0), .14, 16, **GOLD)]
    return [join(parts).changed(scale=np.array((1.25, 1, 1.25))).turned('x', -22).turned('y', -14)]


def outfit():
    return dress_form(look('#12809A', 0.35), GOLD, CORAL)


def vip_outfit():
    return dress_form(look('#C9304C', 0.5), GOLD, WHITE)


def main(folder):
    pictures.SIZE, pictures.FROM = 384, (-0.5, 0.62, 1)
    for prize in (coins, gem, gift, wings, rocket, outfit, vip_outfit):
        scene, mesh = pictures.studio(), join(prize())
        scene.view_settings.gamma = pictures.DEPTH
        pictures.put(scene, mesh)
        if prize in (coins, gift):
            pictures.ground(scene, 12)
        pictures.look_at(scene, mesh.positions)
        scene.render.filepath = os.path.join(folder, prize.__name__ + '.png')
        pictures.bpy.ops.render.render(write_still=True)
        pictures.smooth(scene.render.filepath)


if __name__ == '__main__':
    in_blender(main, __file__, __doc__)
