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
FOLD_SHADE = 55             # a fold's colour changes by this share for each metre that it stands out


def wrapped(steps, radius, folds, **stuff):
    """Cloth round an arm: both give metres for the way along the arm and the angle round it."""
    along, angle = np.meshgrid(steps, np.linspace(0, 2 * np.pi, AROUND, endpoint=False), indexing='ij')

    def place(z, a):
        away = radius(z) + folds(z, a)
        return np.stack([np.cos(a) * away, np.sin(a) * away, z], -1)

    step = 1e-4
    normals = np.cross(place(along, angle + step) - place(along, angle - step),
                       place(along + step, angle) - place(along - step, angle))
    mesh = Mesh(place(along, angle).reshape(-1, 3), unit(normals.reshape(-1, 3)), grid(len(steps), AROUND, closed=True),
                **stuff)
    mesh.colours *= np.clip(1 + folds(along, angle).reshape(-1, 1) * FOLD_SHADE, 0.6, 1.06)
    return mesh.face_outwards()


def round_end(z, end, radius):
    """The share of its radius that an arm has where it ends in a ball."""
    return np.sqrt(np.clip(1 - np.clip((z - end + radius) / radius, 0, 0.999) ** 2, 0.002, 1))


def forearm():
    """A sleeve that is hemmed over the cuff, and bunches behind it and in the crook of the elbow."""
    end = FOREARM + 0.045

    def radius(z):
        hem = 1 - 0.16 * ramp(z, 0.004, -0.001)
        return (0.0385 + 0.0125 * ramp(z, 0.02, 0.22)) * hem * round_end(z, end, 0.048)

    def folds(z, a):
        inside = 0.62 - 0.38 * np.cos(a)
        bunched = 0.5 * near(z, 0.092, 0.022) + near(z, 0.215, 0.035) * inside
        cloth = 0.010 * bunched * ridges(z * 118 + 3.6 * np.sin(a + 0.7) + 1.2 * np.sin(2 * a + z * 25))
        return cloth - 0.0011 * near(z, 0.0115, 0.0016)

    steps = np.concatenate([np.linspace(-0.001, 0.014, 8), np.linspace(0.020, 0.245, 34), end - 0.044 *
                            np.cos(np.linspace(0.3, np.pi / 2, 8))])
    return wrapped(np.unique(steps), radius, folds, **CLOTH)


def upper_arm():
    def radius(z):
        return (0.050 + 0.010 * ramp(z, 0.02, 0.25)) * round_end(-z, 0.045, 0.048)

    def folds(z, a):
        return 0.005 * near(z, 0.015, 0.03) * ridges(z * 90 + 3.6 * np.sin(a) + 1.1 * np.sin(2 * a + z * 20))

    steps = np.concatenate([-0.044 * np.cos(np.linspace(0, np.pi / 2, 8)), np.linspace(0.010, 0.14, 14),
                            [0.2, UPPER_ARM]])
    return wrapped(steps, radius, folds, **CLOTH)


def short_sleeve():
    """It begins above the elbow and stands off the arm."""
    def radius(z):
        return (0.056 + 0.006 * ramp(z, 0.1, 0.25)) * (1 - 0.12 * ramp(z, 0.076, 0.070))

    def folds(z, a):
        return 0.004 * near(z, 0.14, 0.04) * ridges(z * 110 + 2 * np.sin(2 * a)) - 0.0012 * near(z, 0.094, 0.002)

    steps = np.concatenate([np.linspace(0.070, 0.098, 12), np.linspace(0.105, 0.2, 14), [UPPER_ARM]])
    return wrapped(steps, radius, folds, **CLOTH)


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
        'bare': [lathe([(0.0235, 0), (0.0255, 0.03), (0.034, 0.12), (0.039, 0.19), (0.0385, 0.235), (0.036, 0.262),
                        (0.026, 0.283), (0, 0.290)], 20, axis='z', crease=180, **SKIN)],
        'bare_upper': [lathe([(0, -0.042), (0.026, -0.034), (0.036, -0.014), (0.0385, 0.01), (0.041, 0.07),
                              (0.044, 0.14)], 20, axis='z', crease=180, **SKIN)],
    }
