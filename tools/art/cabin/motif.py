"""What breaks up the wall under the bins: arches of lamplight over the windows.

They are drawn into the light map, where they cost neither triangles nor time.
"""
import numpy as np

from measures import MODULE

LAMPS, LAMPLIGHT = 1.60, .36         # height of the lamps over the windows, and what they add


def brightness(places, normals):
    """How much more light than usual every place on a module's left side gives back."""
    x, y, z = np.moveaxis(places, -1, 0)
    wall = (normals[..., 0] < .1) & (x > 1.6) & (y < LAMPS)
    return 1 + (wall * LAMPLIGHT * _arches(LAMPS - y, z))[..., None]


def _arches(below, z):
    """A lamp close to a wall lights it in an arch; there is one over each window."""
    window = MODULE / 3
    aside = np.abs((z + window / 2) % window - window / 2)
    return ((.235 * (below.clip(0, None) / .16) ** .5 - aside) / .05 + .5).clip(0, 1) * np.exp(-below / .13)
