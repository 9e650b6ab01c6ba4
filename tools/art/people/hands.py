"""Hands: their shape, their nails, and which bone each part follows.

In a hand's own measures x runs along the fingers, y out of the palm and z towards the thumb; the wrist is the origin.
"""
import numpy as np

from meshio import Material, Mesh, colour, join, unit
from sdf import F, blend, box, capsule, chain, ellipsoid, ramp, sphere, vec
from skeleton import ARM, PALM

AXES = np.stack([ARM, PALM, vec(0, 0, 1)], 1)
KNUCKLES, MIDDLE_JOINTS = .082, .118            # metres from the wrist, as in the skeleton
ELBOW = .045                                    # metres to each side within which it bends

# where a finger leaves the palm, where it ends, its length and its radius
FINGERS = ((.0255, .0330, .073, .0086), (.0080, .0105, .080, .0088), (-.0092, -.0120, .075, .0084),
           (-.0250, -.0335, .059, .0076))
THUMB = ((.020, .005, .020), (.044, .011, .042), (.067, .015, .055), (.089, .016, .061)), (.0145, .0115, .0100, .0086)


def size_of(person):
    return F((.95 if person.woman else 1.04) * (.5 + .5 * person.limbs))


def wrist(person):
    """Half its width."""
    return .0255 * size_of(person)


def local(body, p):
    """Points near the left hand, in its own measures."""
    return (p - body.places['handL']) @ AXES / size_of(body.person)


def finger(root, end, length, radius):
    """Joints and radii of a finger at ease."""
    start = .082 - 6 * (root - .006) ** 2
    joints = [(start + length * share, sag, root + (end - root) * share)
              for share, sag in ((0, -.001), (.42, .002), (.70, .007), (.92, .0135))]
    return joints, [radius * share for share in (1.06, 1.0, .92, .82)]


def shape(body, p):
    """The left hand's field."""
    q = local(body, p)
    narrowed = q * np.stack([np.ones(len(q), F), np.ones(len(q), F), 1.30 - .30 * ramp(q[:, 0], .005, .06)], 1)
    d = box(narrowed, (.049, 0, .001), (.040, .0115, .0345), .0113)
    d = blend(d, capsule(q * vec(1, 1.25, 1), (-.035, 0, -.003), (.014, 0, -.001), .0255, .0215), .014)
    d = blend(d, ellipsoid(q, (.036, .006, -.016), (.028, .011, .013)), .008)
    digits = [finger(*measures) for measures in FINGERS]
    d = blend(d, np.min([chain(q, *digit) for digit in digits], 0), .007)
    d = blend(d, np.min([sphere(q, vec(*joints[0]) + vec(0, -.0045, 0), .0076) for joints, _ in digits], 0), .004)
    return blend(d, chain(q, *THUMB), .011) * size_of(body.person)


def nails(body):
    """Those of the left hand; women who paint their lips paint these too."""
    who = body.person
    painted = who.lashes >= 1 and who.lips
    tone = colour(who.lips) if painted else colour(who.skin) * .55 + vec(.93, .76, .72) * .45
    digits = [(*finger(*measures), vec(0, -1, 0)) for measures in FINGERS] + [(*THUMB, vec(0, -.75, .66))]
    mesh = join([nail(vec(*joints[-2]), vec(*joints[-1]), radii[-1], back, tone) for joints, radii, back in digits])
    return mesh.changed(AXES, body.places['handL'], size_of(who)).face_outwards()


def nail(joint, tip, radius, back, tone):
    along = unit(tip - joint)
    across = unit(np.cross(along, back))
    up = np.cross(across, along)
    around = np.linspace(0, 2 * np.pi, 8, endpoint=False)[:, None]
    rim = tip + along * (np.cos(around) * .85 - .25) * radius + across * np.sin(around) * radius * .66 + up * radius * .88
    points = np.concatenate([rim, [tip - along * radius * .25 + up * radius * 1.22]])
    normals = unit(up + (points - points[-1]) / radius * .5)
    return Mesh(points, normals, [(i, (i + 1) % 8, 8) for i in range(8)], tone, .6, Material.SKIN)


def shares(body, points):
    """How far points near the left hand follow each bone, from the shoulder down."""
    q = local(body, points)
    along = q[:, 0] * size_of(body.person)
    palm = np.min([capsule(q, (.02, 0, z), (.16, .01, z), .009) for z in (.028, 0)], 0)
    thumb = ramp(palm - chain(q, *THUMB), -.004, .012) * ramp(q[:, 0], .015, .05)
    forearm, hand = ramp(along, -.232 - ELBOW, -.232 + ELBOW), ramp(along, -.028, .016)
    fingers, tips = ramp(along, KNUCKLES - .015, KNUCKLES + .009), ramp(along, MIDDLE_JOINTS - .013,
                                                                        MIDDLE_JOINTS + .008)
    return {'upperArm': 1 - forearm, 'foreArm': forearm - hand, 'hand': (hand - fingers) * (1 - thumb),
            'fingers': (fingers - tips) * (1 - thumb), 'tips': tips * (1 - thumb), 'thumb': hand * thumb}
