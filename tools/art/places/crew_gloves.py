"""The player's gloves, in every hold of `crew_hands`: fine cotton with three darts on its back and a rolled hem.

They are white, for the game to dye, and end before the wrist: the skin that shows there tells them from the cuff.
"""
import numpy as np

from crew_hands import HOLDS, SKIN, WRIST, hand
from forms import group
from kit import loft
from looks import look
from meshio import unit
from sdf import F, near, sample, settle, slope, solid, vec, within

COTTON = look('#FFFFFF', 0.06)
THICK = 0.0008
END = -0.071                                # where the hem lies
AROUND = 14
DARTS = (0.019, 0, -0.019)                  # they run from between the knuckles towards the wrist
SHADE = vec(0.54, 0.55, 0.62)               # what is left of the colour in a corner
SHADOWS = ((0.005, 0.5), (0.014, 0.7))      # how far off cloth is felt there, and how strongly


def glove(hold):
    """
    Cloth, with soft shade where it meets other cloth, and its seams. These lie so close that `shade` doesn't feel them:
    it would darken the large triangles below them.
    """
    bare = hand(hold)

    def shape(p):
        gathered = 0.0022 * near(p[:, 2], END, 0.009)
        return within(bare(p) - THICK + gathered, END - p[:, 2], 0.001)

    cloth = solid(shape, vec(-0.08, -0.06, -0.13), vec(0.06, 0.10, 0.10), 0.002, 780, **COTTON)
    closed = sum(share * np.clip(1 - sample(bare, cloth.positions + cloth.normals * F(reach)) / reach, 0, 1)
                 for reach, share in SHADOWS)
    cloth.colours *= 1 - (1 - SHADE) * np.clip(closed, 0, 1)[:, None]
    return [cloth, hem(shape), thumb_seam(shape, hold), *(dart(shape, y) for y in DARTS)]


def ring(radius, centre=(0, 0, 0)):
    angles = np.linspace(0, 2 * np.pi, AROUND, endpoint=False)
    return (np.stack([np.cos(angles), np.sin(angles), 0 * angles], 1) * radius + vec(*centre)).astype(F)


def hem(shape):
    """A roll round the glove's end, with shade before and within it."""
    on_cloth = settle(shape, ring(0.024, (-0.038, -0.008, END + 0.004)), 4)
    profile = (0.0001, 0.0010), (0.0011, -0.0010), (0.0010, -0.0038), (-0.0030, -0.0042)
    mesh = loft([on_cloth + ring(out) + vec(0, 0, along) for out, along in profile], **COTTON)
    mesh.colours[:AROUND] *= 0.62
    mesh.colours[-AROUND:] *= 0.45
    return mesh


def dart(shape, y):
    """A stitched fold on the back of the hand: its ridge is light, its sides lie in shade."""
    share, rows = np.linspace(0, 1, 5), []
    for aside, lift in ((-0.0012, 0.0004), (0, 0.0007), (0.0012, 0.0004)):
        line = np.stack([0 * share - 0.052, y * (1 - 0.4 * share) + aside, -0.002 - 0.044 * share], 1).astype(F)
        for _ in range(5):
            line[:, 0] += shape(line)
        rows.append(line - vec(lift, 0, 0))
    mesh = loft(rows, closed=False, **COTTON)
    mesh.colours[:5] *= 0.55
    mesh.colours[-5:] *= 0.55
    return mesh


def thumb_seam(shape, hold):
    """Where the thumb is sewn in, as far as it stands off the palm."""
    root, joint = (vec(*place) for place in HOLDS[hold][1][:2])
    along = unit(joint - root)
    off = unit(np.cross(np.cross(along, root - vec(-0.034, -0.010, -0.030)), along))
    angles = np.radians(np.linspace(-115, 115, 10))[:, None]
    out = off * np.cos(angles) + np.cross(along, off) * np.sin(angles)
    rows = []
    for aside in (0.0006, -0.0006):
        line = settle(shape, (root + (joint - root) * 0.45 + along * aside + out * 0.015).astype(F), 4)
        rows.append(line + slope(shape, line) * 0.0009)
    mesh = loft(rows, closed=False, **COTTON)
    mesh.colours *= 0.68
    return mesh


def wrist():
    """What is seen of the skin. It ends in a ball, about which the cuff turns."""
    x, y, z = WRIST
    return loft([ring(0.0225, (-0.037, -0.006, -0.066)), ring(0.0240, WRIST), ring(0.0100, (x, y, z - 0.022))], **SKIN)


def crew_gloves():
    """One for each hold, and the wrist."""
    parts = {hold: glove(hold) for hold in HOLDS} | {'wrist': [wrist()]}
    # A metre apart, or they would lie in each other's shade.
    return [group(name, [mesh.moved((x, 0, 0)) for mesh in meshes], (x, 0, 0))
            for x, (name, meshes) in enumerate(parts.items())]
