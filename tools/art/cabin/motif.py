"""What breaks up the cabin's large faces: clouds on the bins' doors, and arches of lamplight over the windows.

It is drawn into the light map, where it costs neither triangles nor time.
"""
import numpy as np

from measures import BIN_DOOR, BIN_DOOR_UP, MODULE

SKY = .98, .82                       # brightness of a door below and above
CLOUD, WISP = 1.40, 1.12
EDGE = .008                          # metres in which a cloud begins
LONG = 1.45                          # how much longer than high its heads are: doors are seen at a slant
LAMPS, LAMPLIGHT = 1.60, .36         # height of the lamps over the windows, and what they add

# Round heads on a flat base: place along the module, height of the base, and each head's (aside, up, radius)
CLOUDS = [(-.34, .125, [(-.22, .010, .060), (-.08, .060, .105), (.09, .035, .085), (.23, .010, .050)]),
          (.45, .215, [(-.14, .010, .045), (-.02, .040, .075), (.12, .012, .050)])]
WISPS = [(.20, .080, [(-.16, .005, .040), (-.02, .028, .065), (.13, .008, .045)])]


def brightness(places, normals):
    """How much more or less light than usual every place on a module's left side gives back."""
    x, y, z = np.moveaxis(places, -1, 0)
    inwards = normals[..., 0] < .1
    up = np.interp(y, BIN_DOOR[:, 1], BIN_DOOR_UP)
    door = inwards & (np.abs(x - np.interp(up, BIN_DOOR_UP, BIN_DOOR[:, 0])) < .03) & (y > 1.66) & (y < 2.068)
    sky = np.interp(up, [.05, .40], SKY)
    for clouds, white in ((WISPS, WISP), (CLOUDS, CLOUD)):
        sky = sky + (white - sky) * _covered(clouds, z, up)
    wall = inwards & (x > 1.6) & (y < LAMPS)
    return np.where(door, sky, 1 + wall * LAMPLIGHT * _arches(LAMPS - y, z))[..., None]


def _covered(clouds, z, up):
    """From 0 outside the clouds to 1 inside."""
    gaps = [np.maximum(np.hypot((z - at - aside) / LONG, up - base - high) - radius, base - up)
            for at, base, heads in clouds for aside, high, radius in heads]
    return (.5 - np.min(gaps, 0) / EDGE).clip(0, 1)


def _arches(below, z):
    """A lamp close to a wall lights it in an arch; there is one over each window."""
    window = MODULE / 3
    aside = np.abs((z + window / 2) % window - window / 2)
    return ((.235 * (below.clip(0, None) / .16) ** .5 - aside) / .05 + .5).clip(0, 1) * np.exp(-below / .13)
