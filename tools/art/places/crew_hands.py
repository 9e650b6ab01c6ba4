"""The player's own hands, as seen round a tool. They are white: the game gives them the character's skin."""
from forms import group
from kit import lathe
from looks import CREAM, DEEP_TEAL, look
from meshio import Material
from sdf import blend, capsule, chain, ellipsoid, solid, vec

SKIN = look('#FFFFFF', 0.25, Material.SKIN)
WRIST = (-0.040, -0.012, -0.088)


def fist(p):
    """A right hand round an upright bar at the origin, with its wrist towards -z."""
    shape = ellipsoid(p, vec(-0.033, -0.002, -0.024), vec(0.019, 0.042, 0.044))
    shape = blend(shape, capsule(p, vec(-0.034, -0.005, -0.045), vec(*WRIST), 0.024, 0.026), 0.014)
    for y, size in ((0.028, 0.0105), (0.008, 0.011), (-0.012, 0.0105), (-0.031, 0.009)):
        joints = [vec(-0.034, y, 0.010), vec(-0.016, y, 0.033), vec(0.014, y, 0.029), vec(0.028, y, 0.006)]
        shape = blend(shape, chain(p, joints, [size * 1.15, size, size * 0.95, size * 0.85]), 0.002)
    thumb = [vec(-0.022, 0.012, -0.052), vec(0.000, 0.034, -0.040), vec(0.019, 0.045, -0.022)]
    return blend(shape, chain(p, thumb, [0.018, 0.013, 0.011]), 0.008)


def crew_hands():
    """Each hand, and a sleeve of one metre along z that the game stretches from the wrist to the shoulder."""
    right = solid(fist, vec(-0.08, -0.06, -0.13), vec(0.05, 0.07, 0.06), 0.002, 680, **SKIN)
    cuff, cloth = CREAM['colour'], DEEP_TEAL['colour']
    sleeve = lathe([(0, 0, cuff), (0.030, 0, cuff), (0.032, 0.035, cuff), (0.037, 0.036, cloth), (0.046, 0.35, cloth),
                    (0.058, 1, cloth)], 12, axis='z', **DEEP_TEAL)
    # A metre apart, or they would lie in each other's shade.
    parts = {'right': right, 'left': right.mirrored(), 'sleeve': sleeve}
    return [group(name, [mesh.moved((x, 0, 0))], (x, 0, 0)) for x, (name, mesh) in enumerate(parts.items())]
