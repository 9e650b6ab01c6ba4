"""The player's own arms, as long as real ones: forearm and upper arm, each along +z from the wrist and from the elbow.

They are white, for the game to dye. -x is the side that the player sees.
"""
import numpy as np

from forms import ball
from kit import lathe
from looks import look
from meshio import Material, Mesh, grid, unit
from sdf import near, ramp, ridges

SKIN = look('#FFFFFF', 0.25, Material.SKIN)
CLOTH = look('#FFFFFF', 0.16)
LINEN = look('#FFFFFF', 0.10)
GILT = look('#FFFFFF', 0.65)
FOREARM, UPPER_ARM = 0.245, 0.30
AROUND = 24
SEAM, CROOK = 3.05, 4.5     # the angles at which a seam runs along each sleeve, and at which a bent arm gathers it
FOLD_SHADE = 35             # a fold's colour changes by this share for each metre that it stands out


def columns():
    """The angles of a sleeve's points: closer together where the player sees it, most of all at the seam."""
    even = np.linspace(0, 2 * np.pi, AROUND, endpoint=False)
    closer = even - 0.38 * (np.sin(even - 0.7) + np.sin(0.7))
    return np.unique((np.append(closer, (-0.095, -0.04, 0.04, 0.095)) + SEAM) % (2 * np.pi))


def wrapped(steps, radius, folds, lean=lambda z: 0, end=lambda z: 1, **stuff):
    """Cloth round an arm: both give metres for the way along the arm and the angle round it.

    lean: metres by which folds, and the mesh's rows with them, run up the arm on their way out of the crook
    end: the share of the radius that is left where a sleeve ends in a ball. It is lit as if it went on, so that no line
    shows where two meet in the elbow.
    """
    along, angle = np.meshgrid(steps, columns(), indexing='ij')

    def relief(z, a):
        return folds(z, a) - 0.0010 * near(a, SEAM, 0.05)

    def place(z, a, end=lambda z: 1):
        on_arm = z + lean(z) * from_crook(a)
        away = radius(on_arm) * end(on_arm) + relief(z, a)
        return np.stack([np.cos(a) * away, np.sin(a) * away, on_arm], -1)

    step = 1e-4
    normals = np.cross(place(along, angle + step) - place(along, angle - step),
                       place(along + step, angle) - place(along - step, angle))
    mesh = Mesh(place(along, angle, end).reshape(-1, 3), unit(normals.reshape(-1, 3)),
                grid(*along.shape, closed=True), **stuff)
    shade = np.clip(1 + relief(along, angle) * FOLD_SHADE, 0.6, 1.06) - 0.3 * near(angle, SEAM, 0.03)
    mesh.colours *= shade.reshape(-1, 1)
    return mesh.face_outwards()


def from_crook(a):
    """0 in the crook of the elbow, 2 on the other side of the arm."""
    return 1 - np.cos(a - CROOK)


def creased(z, a, creases):
    """Soft creases, deepest in the crook: [(way along the arm, depth, width, reach)]."""
    total = 0
    for place, depth, width, reach in creases:
        away = (z - place) / np.where(z < place, 0.7 * width, 1.2 * width)
        valley = ridges(np.clip(away, -1, 1) * np.pi) - ridges(np.pi)
        total += depth * ramp(from_crook(a), reach, 0.4 * reach) * valley
    return total


def round_end(z, end, radius):
    """The share of its radius that an arm has where it ends in a ball."""
    return np.sqrt(np.clip(1 - np.clip((z - end + radius) / radius, 0, 0.999) ** 2, 0.002, 1))


def forearm():
    """A pressed sleeve: hemmed over the cuff, with one slanting crease, and drawn a little into the elbow's crook."""
    end = FOREARM + 0.045
    creases = (0.120, 0.0020, 0.034, 1.8), (0.215, 0.0030, 0.030, 1.4)

    def radius(z):
        hem = 1 - 0.12 * ramp(z, 0.004, -0.001)
        return (0.0376 + 0.0060 * np.clip((z - 0.03) / 0.19, 0, 1)) * hem

    def folds(z, a):
        return creased(z, a, creases) - 0.0011 * near(z, 0.0115, 0.0016)

    def lean(z):
        return np.interp(z, (0.040, 0.120, 0.215, 0.245), (0, -0.030, -0.010, 0))

    steps = np.concatenate([np.linspace(-0.001, 0.014, 8), np.linspace(0.020, 0.080, 5), np.linspace(0.090, 0.165, 16),
                            np.linspace(0.175, 0.245, 15), end - 0.044 * np.cos(np.linspace(0.3, np.pi / 2, 7))])
    return wrapped(np.unique(steps), radius, folds, lean, lambda z: round_end(z, end, 0.045), **CLOTH)


def upper_arm():
    """It is turned a little, so that the seam goes on in one line over a bent elbow."""
    creases = (0.030, 0.0018, 0.026, 1.2),

    def radius(z):
        return 0.0432 + 0.0080 * ramp(z, 0.02, 0.25)

    def lean(z):
        return np.interp(z, (0, 0.030, 0.140), (0, 0.008, 0))

    steps = np.concatenate([-0.035 * np.cos(np.linspace(0, np.pi / 2, 8)), np.linspace(0.010, 0.14, 14),
                            [0.2, UPPER_ARM]])
    return wrapped(steps, radius, lambda z, a: creased(z, a, creases), lean, lambda z: round_end(-z, 0.036, 0.042),
                   **CLOTH).turned('z', -9)


def short_sleeve():
    """It begins above the elbow and stands off the arm."""
    def radius(z):
        return (0.053 + 0.005 * ramp(z, 0.1, 0.25)) * (1 - 0.12 * ramp(z, 0.076, 0.070))

    def folds(z, a):
        return 0.004 * near(z, 0.14, 0.04) * ridges(z * 110 + 2 * np.sin(2 * a)) - 0.0012 * near(z, 0.094, 0.002)

    steps = np.concatenate([np.linspace(0.070, 0.098, 12), np.linspace(0.105, 0.2, 14), [UPPER_ARM]])
    return wrapped(steps, radius, folds, **CLOTH)


def bare(profile):
    """Skin that is lit as if it had no ends, so that none shows where two meet in the elbow."""
    limb = lathe(profile, 20, axis='z', crease=180, **SKIN)
    limb.normals[:, 2] *= 0.05
    limb.normals = unit(limb.normals)
    return limb


def ring(z, width, radius):
    profile = [(-0.0020, 0), (0.0012, 0.2), (0.0016, 0.5), (0.0012, 0.8), (-0.0020, 1)]
    return lathe([(radius + out, z + width * share) for out, share in profile], AROUND, axis='z', crease=180, **GILT)


def button():
    """It closes the cuff, where the player sees it."""
    around = np.radians(152)
    place = np.array([np.cos(around) * 0.0348, np.sin(around) * 0.0348, 0.013])
    disc = ball((0, 0, 0), (0.0026, 0.0058, 0.0058), 14, **GILT)
    return disc.turned('z', 152, place)


def watch():
    """Its glass lies on the back of the wrist, where the player reads it."""
    around = np.radians(172)
    place = np.array([np.cos(around) * 0.0275, np.sin(around) * 0.0275, 0.012])
    return ball((0, 0, 0), (0.0042, 0.0135, 0.0135), 20, **GILT).turned('z', 172, place)


def parts():
    """{name: meshes}"""
    return {
        'cuff': [lathe([(0, 0), (0.0290, 0), (0.0325, 0.0015), (0.0342, 0.004), (0.0345, 0.0065), (0.0337, 0.0075),
                        (0.0346, 0.0085), (0.0352, 0.034), (0.028, 0.036)], AROUND, axis='z', crease=50, **LINEN)],
        'button': [button()],
        'strap': [lathe([(0.024, 0.003), (0.0272, 0.0045), (0.0276, 0.012), (0.0276, 0.0195), (0.024, 0.021)], AROUND,
                        axis='z', crease=60, **LINEN)],
        'watch': [watch()],
        'rings': [ring(0.020, 0.0075, 0.0389), ring(0.033, 0.0075, 0.0395)],
        'sleeve': [forearm()],
        'upper': [upper_arm()],
        'short': [short_sleeve()],
        'bare': [bare([(0.0235, 0), (0.0255, 0.03), (0.034, 0.12), (0.039, 0.19), (0.0385, 0.262), (0.036, 0.281),
                       (0.026, 0.299), (0, 0.305)])],
        'bare_upper': [bare([(0, -0.030), (0.026, -0.020), (0.035, 0), (0.0385, 0.022), (0.041, 0.07), (0.044, 0.14)])],
    }
