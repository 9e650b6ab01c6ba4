"""The player's own hands, in every way that the game needs to see them.

They are white, and so are the sleeves: the game gives them the colours of the character and the outfit.
All are right hands with the palm in the same place, its inside towards +x, the thumb up and the wrist towards -z.
So a hand can change its hold in mid-air, and only the fingers move.
"""
import numpy as np

import crew_sleeves
from forms import group
from looks import look
from meshio import Material
from sdf import blend, box, capsule, chain, ellipsoid, ramp, solid, vec

SKIN = look('#FFFFFF', 0.25, Material.SKIN)
WRIST = (-0.040, -0.012, -0.088)
# Of each finger, from the forefinger down: where it leaves the palm, how far its tip spreads, length and radius.
FINGERS = ((0.0290, 0.004, 0.95, 0.0102), (0.0092, 0.001, 1.05, 0.0106), (-0.0108, -0.001, 0.98, 0.0102),
           (-0.0295, -0.005, 0.78, 0.0090))
LINKS = (0.037, 0.027, 0.020)

# How far each finger's links are bent from straight ahead towards the palm, from forefinger to little finger;
# and where the thumb's joints lie.
HOLDS = {
    'fist': ([(40, 104, 156)] * 4, ((-0.022, 0.014, -0.050), (0.000, 0.035, -0.038), (0.019, 0.042, -0.018))),
    'cup': ([(14, 58, 92), (14, 58, 94), (16, 60, 98), (22, 66, 106)],
            ((-0.022, 0.012, -0.050), (0.005, 0.028, -0.047), (0.034, 0.036, -0.035))),
    'flat': ([(6, 12, 18), (3, 10, 16), (4, 11, 17), (8, 15, 21)],
             ((-0.024, 0.021, -0.048), (-0.004, 0.041, -0.025), (0.001, 0.031, 0.010))),
    'open': ([(8, 20, 30), (12, 26, 38), (17, 31, 44), (24, 38, 52)],
             ((-0.026, 0.020, -0.048), (-0.013, 0.048, -0.030), (-0.004, 0.068, -0.008))),
    'rim': ([(0, 4, 10), (0, 3, 8), (0, 3, 9), (2, 6, 12)],
            ((-0.024, 0.018, -0.052), (0.016, 0.025, -0.039), (0.038, 0.023, -0.013))),
    'thumb': ([(56, 138, 196)] * 4, ((-0.027, 0.016, -0.046), (-0.021, 0.048, -0.028), (-0.027, 0.078, -0.024))),
}

# What closes the gap between thumb and palm where a thing doesn't fill it: its two ends.
WEBS = {'flat': ((-0.012, 0.034, -0.026), (-0.014, 0.031, 0.008))}


def finger(root, spread, size, radius, bends):
    """Joints and radii."""
    joints = [vec(-0.034, root, 0.002)]
    for length, angle, share in zip(LINKS, np.radians(bends), (0.4, 0.35, 0.25)):
        joints.append(joints[-1] + vec(np.sin(angle) * length * size, spread * share, np.cos(angle) * length * size))
    return joints, [radius * share for share in (1.12, 1.02, 0.95, 0.84)]


def hand(hold):
    """The field of a hand that holds so."""
    bends, thumb = HOLDS[hold]
    digits = [finger(*measures, angles) for measures, angles in zip(FINGERS, bends)]

    def shape(p):
        narrowed = p * np.stack([np.ones(len(p)), 1.22 - 0.22 * ramp(p[:, 2], -0.075, -0.015), np.ones(len(p))], 1)
        d = box(narrowed, (-0.034, 0, -0.030), (0.0130, 0.0395, 0.040), 0.0125)
        d = blend(d, capsule(p, vec(-0.036, -0.004, -0.060), vec(*WRIST), 0.022, 0.025), 0.016)
        d = blend(d, ellipsoid(p, (-0.024, -0.018, -0.042), (0.013, 0.014, 0.028)), 0.010)
        d = blend(d, np.min([chain(p, *digit) for digit in digits], 0), 0.007)
        d = blend(d, chain(p, [vec(*joint) for joint in thumb], [0.0170, 0.0128, 0.0105]), 0.011)
        return blend(d, capsule(p, *WEBS[hold], 0.009, 0.007), 0.010) if hold in WEBS else d

    return shape


def crew_hands():
    """Every hold, and what is seen of the arm."""
    parts = {hold: [solid(hand(hold), vec(-0.08, -0.06, -0.13), vec(0.06, 0.10, 0.10), 0.002, 900, **SKIN)]
             for hold in HOLDS} | crew_sleeves.parts()
    # A metre apart, or they would lie in each other's shade.
    return [group(name, [mesh.moved((x, 0, 0)) for mesh in meshes], (x, 0, 0))
            for x, (name, meshes) in enumerate(parts.items())]
