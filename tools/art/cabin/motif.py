"""What is painted on the wall and on the bins' doors: banks of clouds, tone on tone, and lamplight from under the bins.

It is drawn into the light map, where it costs neither triangles nor time, and follows the employer's colour.
"""
import numpy as np

from measures import BIN_DOOR, BIN_DOOR_UP, MODULE, WINDOW_HEIGHT

SOFT, WIDE = .006, 1.35              # width of an edge; how much wider than high a heap is: most are seen aslant
LAMPS, LAMPLIGHT, REACH = 1.61, 3, .075  # height of the lamps over the wall, what they add, and how far down

# Banks of clouds from the furthest on: heaps (place along the module, height, radius), the height up to which all is
# cloud, brightness, how much brighter their edges are, and how far that reaches.
ON_WALL = [([(-.70, 1.39, .08), (-.52, 1.44, .115), (-.33, 1.40, .09), (.08, 1.38, .075), (.25, 1.43, .11),
             (.43, 1.385, .085)], 1.30, 1.05, .55, .10),
           ([(-.78, 1.27, .09), (-.55, 1.29, .10), (-.30, 1.24, .10), (-.03, 1.32, .11), (.22, 1.25, .10),
             (.46, 1.28, .09), (.66, 1.33, .115)], 1.20, 1.2, 1., .14)]
ON_DOORS = [([(-.60, .10, .07), (-.44, .14, .085), (.22, .09, .07), (.38, .125, .075)], .08, 1.1, .6, .09),
            ([(-.24, .075, .065), (-.08, .05, .055), (.50, .05, .05), (.63, .09, .07)], .05, 1.35, .8, .08)]
FIELD = (.385, .325), (.066, BIN_DOOR_UP[-1] - .086)  # middle and half width of a door's fields; from where to where


def brightness(places, normals):
    """How much more light than usual every place on a module's left side gives back."""
    x, y, z = np.moveaxis(places, -1, 0)
    lamplight = LAMPLIGHT * np.exp((y - LAMPS).clip(None, 0) / REACH)
    wall = (normals[..., 0] < .1) & (x > 1.6) & (y > .66) & (y < LAMPS + .005) & ~_framed(y, z)
    up = np.interp(y, BIN_DOOR[:, 1], BIN_DOOR_UP)
    (middle, half), (low, high) = FIELD
    field = (normals[..., 0] < .3) & (np.abs(x - 1) < .09) & (np.abs(np.abs(z) - middle) < half)
    field &= (up > low) & (up < high)
    return np.select([wall, field], [_clouds(ON_WALL, .85, z, y) + lamplight, _clouds(ON_DOORS, .95 + .6 * up, z, up)],
                     1)[..., None]


def _clouds(banks, sky, z, y):
    for heaps, base, tone, edge, reach in banks:
        away = y - base                                     # from the bank's outline, and less than 0 inside
        for at, up, radius in heaps:
            aside = (z - at + MODULE / 2) % MODULE - MODULE / 2
            away = np.minimum(away, np.hypot(aside / WIDE, y - up) - radius)
        inside = (.5 - away / SOFT).clip(0, 1)
        sky = sky * (1 - inside) + inside * (tone + edge * np.exp(away.clip(None, 0) / reach))
    return sky


def _framed(y, z):
    """Whether a place lies within a window's pale frame."""
    bay = MODULE / 3
    aside = (z + bay / 2) % bay - bay / 2
    return np.abs(aside / .2) ** 4.2 + np.abs((y - WINDOW_HEIGHT) / .29) ** 4.2 < 1
