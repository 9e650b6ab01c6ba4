#!/usr/bin/python3
"""Photographs the cast of the make-believe ads:  products.py OUTDIR

Pictures that a spot swaps for one another share a frame, so that nothing jumps.
"""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE] + [os.path.join(HERE, '..', folder) for folder in ('places', 'common', 'hub')]

import numpy as np

import pictures
import sdf
from faces import INK, Face
from forms import ball
from kit import box, cylinder, lathe, lettering, loft, plate
from looks import look
from meshio import join, tube
from studio import in_blender

CORAL, SUN, MINT = look('#F0654C', .45), look('#FFC02E', .45), look('#25B98E', .4)
BLUE, NAVY, WHITE = look('#2A86CE', .45), look('#1F4C5C', .4), look('#F7F4EE', .45)
GRAPE, BROWN = look('#8A63EC', .45), look('#6B3F26', .5)


def soft(field, reach, stuff):
    return sdf.solid(field, (-reach,) * 3, (reach,) * 3, reach / 70, 40_000, **stuff)


def arc(radius, start, end, count=40):
    """Points of a circle round the z axis, between two angles in degrees."""
    turn = np.radians(np.linspace(start, end, count))
    return np.c_[radius * np.cos(turn), radius * np.sin(turn), 0 * turn]


def sausage(points, radius, stuff):
    return join([tube(points, np.full(len(points), radius), 24, **stuff),
                 *(ball(end, radius, 24, **stuff) for end in (points[0], points[-1]))])


# Dozenut, the neck pillow

def moon():
    craters = (((-.62, .62, .62), .2), ((.55, .78, .5), .15), ((.96, .25, .4), .14), ((-.1, .95, .5), .1))

    def field(p):
        shape = sdf.sphere(p, (0, 0, 0), 1)
        for centre, radius in craters:
            shape = sdf.carve(shape, sdf.sphere(p, np.array(centre) / np.linalg.norm(centre) * 1.07, radius), .05)
        return shape
    return soft(field, 1.2, look('#FFE9A8', .15))


def neck_pillow():
    """A doughnut with a gap for the chin, lying flat."""
    ring = arc(.8, -58, 238)
    icing = sausage(ring + (0, 0, .09), .385, look('#FF8FB8', .55))
    dice, sprinkles = np.random.default_rng(4), []
    for number, turn in enumerate(np.radians(np.linspace(-66, 246, 54))):
        round_it = dice.uniform(-.9, 1.25)
        out = np.array((np.cos(turn) * np.sin(round_it), np.sin(turn) * np.sin(round_it), np.cos(round_it)))
        at = np.array((.8 * np.cos(turn), .8 * np.sin(turn), .09)) + .385 * out
        along = np.cross(out, dice.normal(size=3))
        along *= .05 / np.linalg.norm(along)
        sprinkles.append(sausage(np.linspace(at - along, at + along, 3), .024, (WHITE, SUN, MINT, BLUE)[number % 4]))
    return join([sausage(ring, .4, look('#E9A95B', .15)), icing, *sprinkles]).turned('x', -90)


def moon_awake():
    return Face(moon(), (0, .1), .72).heavy_eyes(look('#E8C878', .15)).mouth(-.04, .16, -.68).done()


def moon_asleep():
    head = Face(moon(), (0, .16), .66).shut_eyes().cheeks().mouth(.1, .15, -.36).done()
    return [*head, neck_pillow().changed(scale=(1.12, 1, 1.05)).turned('x', 14, (0, -.78, 0))]


def pillow():
    return [neck_pillow().turned('x', 38)]


# Puddlejump Air

def island():
    sand = ball((0, 0, 0), (1.5, .42, 1.1), 48, **look('#F6D79A', .05))
    sand.positions[:, 1] = np.maximum(sand.positions[:, 1], 0)
    rise = np.linspace(0, 1, 16)
    trunk = np.c_[-.85 - .3 * rise ** 2, .2 + 1.25 * rise, -.3 + 0 * rise]
    leaf = np.c_[.8 * rise, .5 * rise - .75 * rise ** 2, 0 * rise]
    blade = tube(leaf, .02 + .17 * np.sin(np.pi * rise ** .8), 12, .25, (0, 1, 0), **look('#2FB673', .3))
    return [
        lathe([(0, -.02), (1.72, -.02), (1.75, .01), (1.7, .04), (0, .04)], 48, **look('#E4FAFF', .3))
        .changed(scale=(1, 1, .76)), sand,
        tube(trunk, .12 - .05 * rise + .012 * np.cos(rise * 47), 14, **look('#B98A5C', .1)),
        *(blade.turned('y', angle, trunk[-1]) for angle in range(10, 360, 51)),
        *(ball(trunk[-1] + (x, -.13, .1), .1, 16, **BROWN) for x in (-.09, .1)),
        cylinder((1.05, .5, .2), .022, .75, 10, **WHITE),
        *(lathe([(.12 - .025 * i, 0), (.095 - .025 * i, .13)], 16, (1.1 + .13 * i, .8, .2), 'x',
                **(CORAL, WHITE)[i % 2])
          for i in range(3)),
    ]


# Crunchulus, the crisps

def bag(puff):
    """`puff` is half its thickness."""
    rise, turn = np.linspace(-1, 1, 161), np.linspace(0, 2 * np.pi, 96, endpoint=False)
    full = np.clip(1 - (np.abs(rise) / .88) ** 2.6, 0, 1) ** .62
    rings = [np.c_[(.86 - .07 * f + .8 * (puff - .3) * f) * np.cos(turn), np.full(96, 1.1 * y),
                   -(.015 + puff * f) * np.sin(turn) * np.abs(np.sin(turn)) ** .3] for y, f in zip(rise, full)]
    mesh = loft(rings, **SUN).face_outwards()
    height = mesh.positions[:, 1]
    mesh.colours[(np.abs(height) > .95) | (np.abs(height + .52) < .2)] = CORAL['colour']
    face = Face(mesh, (0, .34), .52)
    word = lettering('CRUNCHULUS', .2, **WHITE)
    word.positions[:] = [face.on_skin(x / .52, (y - .86) / .52, .03) for x, y, _ in word.positions]
    face.parts.append(word)
    return face


def bag_calm():
    return bag(.3).bright_eyes().cheeks().mouth(.13).done()


def bag_puffed():
    return bag(.72).wide_eyes(.08).cheeks().open_mouth((.09, .1), -.6).done()


def bag_happy():
    return bag(.36).shut_eyes(is_happy=True).cheeks().open_mouth((.26, .22), -.5).done()


def crisp():
    def field(p):
        x, y, z = p.T
        bent = np.c_[x, y, z - .45 * (x * x - y * y) - .035 * np.sin(15 * x)].astype(np.float32)
        return sdf.ellipsoid(bent, (0, 0, 0), (1, .8, .075)) * .5
    return [soft(field, 1.15, look('#FFD36B', .3)).turned('x', -40).turned('y', 14).turned('z', 12)]


# Boomerbag, the suitcase

def suitcase():
    shell = box((0, 0, 0), (.82, 1, .4), .26, 10, **MINT)
    face = Face(shell, (0, .22), .56)
    face.parts += [
        sausage(np.r_[[(.3, .95, 0)], arc(.14, 0, 90, 8) + (.16, 1.16, 0), arc(.14, 90, 180, 8) + (-.16, 1.16, 0),
                      [(-.3, .95, 0)]], .065, NAVY),
        *(ball((x, -1.1, .1), (.1, .17, .17), 24, **INK) for x in (-.5, .5)),
    ]
    return face


def suitcase_worried():
    return suitcase().wide_eyes(.13).mouth(-.1, .16, -.68).done()


def suitcase_home():
    def sticker(outline, text, stuff, turn, at):
        rim = plate(outline * 1.13, 0, .012, **WHITE)
        return join([rim, plate(outline, 0, .02, **stuff),
                     lettering(text, .15, **WHITE).moved((0, 0, .026))]).turned('z', turn, (*at, .4))
    oval, oblong = arc(1, 0, 350, 36)[:, :2], np.array([(-1, -1), (1, -1), (1, 1), (-1, 1)])
    return [*suitcase().shut_eyes(is_happy=True).cheeks().open_mouth((.22, .18), -.45).done(),
            sticker(oval * (.25, .17), 'RIO', CORAL, 14, (-.3, -.5)),
            sticker(oblong * (.24, .11), 'BALI', GRAPE, -12, (.3, -.56)),
            sticker(oblong * (.25, .1), 'CAIRO', BLUE, -7, (.24, .62))]


# Red-Eye Roast, the coffee

def mug():
    cup = lathe([(0, -.8), (.62, -.8), (.78, -.74), (.88, -.55), (.95, 0), (.97, .72), (.95, .79), (.9, .81),
                 (.85, .77), (.84, .4)], 64, crease=70, **CORAL)
    face = Face(cup, (0, .02), .66)
    face.parts += [lathe([(.85, .62), (0, .62)], 48, **look('#5A3422', .6)),
                   sausage(arc(.42, -100, 100) + (.98, .02, 0), .12, CORAL)]
    return face


def mug_sleepy():
    return mug().heavy_eyes(look('#D9503A', .4)).open_mouth((.13, .1), -.72).done()


def mug_awake():
    return mug().wide_eyes(.15).open_mouth((.3, .22), -.66).done()


def bean():
    def field(p):
        x, y, z = p.T
        groove = np.maximum(np.abs(x - .1 * np.sin(3 * y)) - .03, .2 - z).astype(np.float32)
        return sdf.carve(sdf.ellipsoid(p, (0, 0, 0), (.72, 1, .48)), groove, .09)
    return [soft(field, 1.15, BROWN).turned('z', -25)]


# Fairweather, the headphones

def cloud(stuff):
    puffs = (((0, .22, 0), .78), ((-.78, -.16, 0), .55), ((.8, -.14, 0), .57), ((-.3, -.36, .1), .5),
             ((.32, -.36, .1), .5))

    def field(p):
        shape = sdf.sphere(p, *puffs[0])
        for centre, radius in puffs[1:]:
            shape = sdf.blend(shape, sdf.sphere(p, centre, radius), .12)
        return shape
    return Face(soft(field, 1.5, stuff), (0, .06), .58)


def headset():
    ear = join([ball((1.26, 0, 0), (.17, .48, .42), 32, **NAVY), ball((1.42, 0, 0), (.22, .42, .37), 32, **CORAL),
                ball((1.6, 0, 0), (.07, .18, .16), 20, **SUN)])
    band = tube(arc(1, 4, 176, 60) * (1.44, 1.22, 1), np.full(60, .085), 20, 2, **CORAL)
    return [ear, ear.mirrored(), band, tube(arc(1, 52, 128) * (1.36, 1.14, 1), np.full(40, .1), 20, 1.8, **NAVY)]


def cloud_cross():
    return cloud(look('#6E7C96', .1)).bright_eyes().cross_brows().mouth(-.16, .26, -.66).done()


def cloud_calm():
    return [*cloud(look('#FFFFFF', .1)).shut_eyes().cheeks().mouth(.16, .22).done(), *headset()]


# Captain Quack, the bath duck

def duckling():
    def field(p):
        body = sdf.blend(sdf.ellipsoid(p, (0, -.5, -.15), (.95, .62, 1.1)), sdf.sphere(p, (0, .42, .3), .62), .14)
        tail = sdf.capsule(p, (0, -.35, -.9), (0, .15, -1.3), .35, .1)
        wings = sdf.ellipsoid(sdf.mirrored(p), (.86, -.42, -.2), (.2, .33, .6))
        return sdf.blend(sdf.blend(body, tail, .2), wings, .04)
    face = Face(soft(field, 1.6, look('#FFD23C', .55)), (0, .52), .5).bright_eyes().cheeks()
    beak = look('#FF7A2E', .55)
    return [*face.done(), ball((0, .3, .92), (.33, .1, .3), 32, **beak),
            ball((0, .19, .86), (.26, .08, .26), 32, **beak)]


def captain():
    cap = join([lathe([(.43, 0), (.45, .16)], 40, **NAVY), lathe([(.45, .02), (.46, .07), (.45, .08)], 40, **SUN),
                lathe([(.45, .16), (.62, .3), (.6, .37), (.3, .43), (0, .44)], 40, crease=70, **WHITE),
                ball((0, 0, .3), (.42, .04, .4), 32, **INK), ball((0, .23, .52), (.1, .09, .04), 20, **SUN)])
    return [*duckling(), cap.turned('x', -10).turned('z', -9, (.05, .88, .26))]


FRONT, ASIDE = (-.1, .14, 1), (-.55, .2, 1)

# (pixels, where the camera stands, the pictures that share a frame)
SHOTS = [
    (640, FRONT, moon_awake, moon_asleep), (512, FRONT, pillow), (512, (0, .3, 1), island),
    (640, FRONT, bag_calm, bag_puffed, bag_happy), (192, FRONT, crisp),
    (640, (-.28, .14, 1), suitcase_worried, suitcase_home),
    (640, (0, .3, 1), mug_sleepy, mug_awake), (192, FRONT, bean),
    (640, FRONT, cloud_cross, cloud_calm, headset), (640, ASIDE, captain), (320, ASIDE, duckling),
]


def main(folder):
    pictures.MARGIN, pictures.SAMPLES = 1.04, 24
    for pictures.SIZE, pictures.FROM, *cast in SHOTS:
        meshes = {maker.__name__: join(maker()) for maker in cast}
        frame = np.concatenate([mesh.positions for mesh in meshes.values()])
        for name, mesh in meshes.items():
            scene = pictures.studio()
            pictures.put(scene, mesh)
            pictures.look_at(scene, frame)
            scene.render.filepath = os.path.join(folder, name + '.png')
            pictures.bpy.ops.render.render(write_still=True)
            pictures.smooth(scene.render.filepath)


if __name__ == '__main__':
    in_blender(main, __file__, __doc__)
