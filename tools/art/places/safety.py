"""What the crew shows in the safety briefing: a little larger than life, so that the last row sees it too.

Everything faces +z, towards the cabin. The game moves each part by itself and hangs straps and tubes between the spots.
"""
import numpy as np

from forms import ball, group, spot
from kit import box, cylinder, lathe
from looks import CORAL, DARK_PLASTIC, METAL, PLASTIC, SHEET_METAL, look
from meshio import join, tube

WEBBING = look('#E0972E', 0.1)
YELLOW = look('#F2BE22', 0.45)
RED = look('#D23A28', 0.5)
WHISTLE = look('#F0701E', 0.6)


def seat_belt():
    """Buckle and tongue, each with as much strap as fills a fist, and the tab of the loose end."""
    def stub(x):
        return box((x, 0, -0.004), (0.040, 0.020, 0.003), 0.002, **WEBBING)

    flap = [box((0, -0.002, 0.015), (0.045, 0.033, 0.004), 0.004, 2, **SHEET_METAL),
            box((0, -0.018, 0.019), (0.032, 0.010, 0.002), 0.002, **CORAL)]
    buckle = [box((0, 0, 0), (0.054, 0.041, 0.011), 0.009, 2, **METAL), stub(0.085),
              box((0, 0, 0.0105), (0.038, 0.026, 0.001), 0.001, **DARK_PLASTIC),
              group('flap', flap, (0, 0.031, 0.013)), spot('buckle_end', (0.120, 0, -0.004))]
    tongue = [box((-0.040, 0, 0), (0.030, 0.024, 0.0025), 0.0025, **SHEET_METAL),
              box((-0.034, 0, 0), (0.010, 0.011, 0.003), 0.002, **DARK_PLASTIC),
              box((-0.076, 0, 0), (0.016, 0.035, 0.008), 0.006, 2, **METAL), stub(-0.120),
              spot('tongue_end', (-0.155, 0, -0.004))]
    tab = [box((-0.25, 0, 0), (0.026, 0.025, 0.006), 0.006, 2, **CORAL)]
    return [group('buckle', buckle), group('tongue', tongue, (-0.075, 0, 0)), group('tab', tab, (-0.25, 0, 0))]


def oxygen_mask():
    """A cup whose rim lies round the origin, its bag, the band for the head, and the plug at the end of the tube."""
    cup = lathe([(0.030, 0.070), (0.060, 0.004), (0.064, 0), (0.070, 0.004), (0.066, 0.016), (0.043, 0.078),
                 (0.036, 0.084), (0, 0.084)], 22, axis='z', **YELLOW)
    valve = [cylinder((0, 0, 0.087), 0.027, 0.010, 16, axis='z', **PLASTIC),
             cylinder((0, 0, 0.094), 0.010, 0.012, 10, axis='z', **look('#3E9C7C', 0.5))]
    bag = [box((0, -0.125, 0.078), (0.050, 0.068, 0.017), 0.017, 3, **look('#DCEBEC', 0.7)),
           box((0, -0.170, 0.078), (0.047, 0.010, 0.0175), 0.008, **look('#3E9C7C', 0.5)),
           cylinder((0, -0.048, 0.078), 0.010, 0.030, 8, **PLASTIC)]
    angles = np.radians(np.linspace(28, 332, 20))
    band = tube(np.c_[0.122 * np.sin(angles), 0.014 * (1 - np.cos(angles)), 0.132 * np.cos(angles)], [0.0045] * 20, 5,
                up=(0, 1, 0), **PLASTIC)
    return [group('cup', [cup, *valve, spot('nozzle', (0, 0, 0.096))]), group('bag', bag, (0, -0.036, 0.078)),
            group('band', [band]), group('plug', [cylinder((0, 0, 0), 0.011, 0.050, 10, **PLASTIC)])]


def life_vest():
    """Round a neck whose root is the origin: once as it comes out of its pouch, once blown up."""
    # one side, from the nape to the lower end: place, half width, and the direction that leads away from the body
    side = [((0, 0.040, -0.108), 0.036, (0, 0.6, -1)), ((0.066, 0.030, -0.088), 0.037, (0.3, 0.8, -0.6)),
            ((0.112, 0.010, -0.026), 0.040, (0.3, 1, 0)), ((0.116, -0.012, 0.050), 0.045, (0.2, 1, 0.5)),
            ((0.098, -0.068, 0.118), 0.056, (0.15, 0.5, 1)), ((0.078, -0.140, 0.150), 0.068, (0.1, 0.15, 1)),
            ((0.074, -0.220, 0.158), 0.073, (0.1, 0, 1)), ((0.073, -0.285, 0.156), 0.068, (0.1, 0, 1)),
            ((0.073, -0.315, 0.155), 0.048, (0.1, 0, 1)), ((0.073, -0.326, 0.155), 0.018, (0.1, 0, 1))]
    other = [((-x, y, z), half, (-a, b, c)) for (x, y, z), half, (a, b, c) in side[:0:-1]]
    places, halves, outwards = (np.array(column, float) for column in zip(*other, *side))

    def bladder(thickness, swell):
        lift = outwards / np.linalg.norm(outwards, axis=1, keepdims=True) * (halves * thickness * 0.55)[:, None]
        front = 0.157 + 0.072 * thickness * (swell + 0.55)
        chamber = tube((places + lift) * (swell, 1, 1), halves * swell, 12, thickness, outwards, **YELLOW)
        patches = [box((x * swell, -0.205, front - 0.002), (0.026, 0.030, 0.005), 0.004, **SHEET_METAL)
                   for x in (-0.077, 0.077)]
        clasp = box((0, -0.265, front - 0.030 * thickness), (0.026, 0.014, 0.008), 0.005, **DARK_PLASTIC)
        return [join([chamber, *patches, clasp])]

    toggle = [box((-0.075, -0.385, 0.190), (0.030, 0.011, 0.011), 0.009, 2, **RED),
              box((-0.075, -0.368, 0.190), (0.010, 0.014, 0.008), 0.006, **RED)]
    whistle = [ball((0.150, -0.170, 0.225), (0.017, 0.021, 0.021), 12, **WHISTLE),
               box((0.150, -0.158, 0.195), (0.013, 0.007, 0.030), 0.004, **WHISTLE)]
    return [group('vest', [group('empty', bladder(0.20, 1)), group('full', bladder(0.85, 1.14)),
                           spot('valve', (-0.075, -0.310, 0.172)), spot('eyelet', (0.135, -0.090, 0.140))]),
            group('toggle', toggle, (-0.075, -0.385, 0.190)), group('whistle', whistle, (0.150, -0.165, 0.205))]
