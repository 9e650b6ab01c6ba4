"""The passenger bridge at the front left door, in the cabin's frame: a cab with room for the open door,
a short way out, then a bend and a long way forward to the terminal."""
import numpy as np

from bake import Lamp
from ends import DOOR_FRONT
from fittings import CORAL, CREAM, METAL, TEAL, WHITE
from kit import box, lettering, patch, towards
from meshio import Material, colour, join
from model import Part, paint

HEIGHT, HALF = 2.25, .75
SILL, CAB, BEND, END = 1.50, 3.2, 7.75, 24.   # x of the door's sill, the cab's end and the long way; z of its end
CAB_FORE = 2.25
APRON = -7.        # height of the ground
AFT, FORE = -.05, DOOR_FRONT + HALF            # just before the cabin's first window, which must not look in
INNER, OUTER = BEND - HALF, BEND + HALF
WINDOW, PANE = (1.02, 1.80), 2.4              # heights of the long window that looks along the wing, and its first x
WALL, CARPET, RUNNER, SKIN = colour('#E4DED2'), colour('#56616A'), colour('#2C5E6C'), colour('#C9CED1')
FOLDS = colour('#8B9499')

# (x from, x to, z from, z to)
FLOORS = ((SILL, CAB, AFT, CAB_FORE), (CAB, INNER, AFT, FORE), (INNER, OUTER, AFT, END))
# Corners of the walls, walked with the inside to the left.
OUTLINE = ((1.86, AFT), (PANE, AFT), (OUTER, AFT), (OUTER, END), (INNER, END), (INNER, FORE),
           (CAB, FORE), (CAB, CAB_FORE), (1.86, CAB_FORE))
# (x, z, half width along x, half length along z)
LIGHTS = [(2.55, DOOR_FRONT, .25, .25), *((x, DOOR_FRONT, .40, .07) for x in (4.1, 5.6, 7.4)),
          *((BEND, z, .07, .55) for z in np.arange(2.6, END, 2.6))]


def level(x0, x1, z0, z1, y, up, **look):
    return towards(patch(((x0 + x1) / 2, y, (z0 + z1) / 2), ((x1 - x0) / 2, 0, 0), (0, 0, (z1 - z0) / 2), **look), 0,
                   up)


def sheets(half, low, high, has_window, **look):
    """A wall round x = 0 that looks to +z, in one piece or above and below the window."""
    spans = [(low, WINDOW[0]), (WINDOW[1], high)] if has_window else [(low, high)]
    return [towards(patch((0, (a + b) / 2, 0), (half, 0, 0), (0, (b - a) / 2, 0), **look), 0, 0, 1) for a, b in spans]


def wall(start, end):
    """One straight wall with its skirting, band, hand rail and ribs; built along x, looking to +z, then placed."""
    way = np.subtract(end, start)
    half = np.linalg.norm(way) / 2
    has_window = start == (PANE, AFT)
    tone = WALL if end[0] <= CAB or has_window else .62 * WALL  # those who come aboard stand out from the far end
    solids = sheets(half, 0, HEIGHT, has_window, colour=tone, gloss=.25)
    if has_window:
        solids += [box((0, height, -.03), (half, .014, .045), .008, colour=METAL, gloss=.5) for height in WINDOW]
    solids += [box((0, .19, .005), (half, .19, .008), .004, hidden='-z-y', colour=RUNNER, gloss=.3),
               box((0, .40, .005), (half, .012, .010), .004, hidden='-z', colour=CORAL, gloss=.4)]
    if half > 1:
        solids.append(box((0, .95, .055), (half - .15, .018, .018), .012, colour=METAL, gloss=.7,
                          material=Material.METAL))
        solids += [box((x, HEIGHT / 2, .012), (.035, HEIGHT / 2, .022), .008, hidden='-z-y+y', colour=WHITE, gloss=.35)
                   for x in np.linspace(.2 - half, half - .2, int(half * 1.3) + 1)]
    middle = np.add(start, end) / 2
    return join(solids).turned('y', -np.degrees(np.arctan2(way[1], way[0])), (middle[0], 0, middle[1]))


def welcome():
    """What one sees at the far end when looking out of the door."""
    board = [box((0, 0, 0), (.56, .40, .012), .010, hidden='-z', colour=CREAM, gloss=.4),
             lettering('WELCOME', .13, colour=TEAL, gloss=.3).moved((0, -.26, .014))]
    return join(board).turned('y', -90, (OUTER - .04, 1.56, DOOR_FRONT))


def bellows():
    """The folds that lie against the fuselage, and the plate over the gap."""
    folds = [box((x, HEIGHT / 2, z), (.035, HEIGHT / 2, .05), .025, 2, hidden='-y+y', colour=FOLDS, gloss=.2)
             for x in (1.95, 2.04, 2.13, 2.22) for z in (AFT, CAB_FORE)]
    return folds + [box((1.86, .003, DOOR_FRONT), (.22, .004, .46), .002, hidden='-y', colour=METAL, gloss=.5),
                    box((2.12, .003, DOOR_FRONT), (.03, .004, .46), .002, hidden='-y', colour=colour('#E9B949'),
                        gloss=.3)]


def outside():
    """The sides that the cabin's and the cockpit's windows look at."""
    sides = [sheet.turned('y', 180).moved(((start + end) / 2, 0, AFT - .06))
             for start, end in ((1.86, PANE), (PANE, OUTER + .05))
             for sheet in sheets((end - start) / 2, -.30, 2.40, start == PANE, colour=SKIN, gloss=.4)]
    middle, half = (FORE + END) / 2, (END - FORE) / 2
    sides += [towards(patch((INNER - .06, 1.05, middle), (0, 0, half), (0, 1.35, 0), colour=SKIN, gloss=.4), -1, 0),
              box((INNER - .07, .55, middle), (.012, .09, half), .005, hidden='+x', colour=TEAL, gloss=.4)]
    ribs = [box((x, 1.05, AFT - .08), (.04, 1.37, .02), .01, hidden='+z', colour=WHITE, gloss=.4)
            for x in np.arange(3.7, OUTER, .8)]
    return sides + ribs + [box((5.8, .55, AFT - .07), (2.7, .09, .012), .005, hidden='+z', colour=TEAL, gloss=.4),
                           box((4.2, (APRON - .3) / 2, DOOR_FRONT), (.16, (-.3 - APRON) / 2, .5), .03, hidden='-y+y',
                               colour=CARPET, gloss=.3)]


def bridge():
    solids = [level(*floor, -.002, 1, colour=CARPET, gloss=.05, material=Material.CARPET) for floor in FLOORS]
    solids += [level(*floor, HEIGHT, -1, colour=WHITE, gloss=.15) for floor in FLOORS]
    solids += [level(*strip, .002, 1, colour=RUNNER, gloss=.05, material=Material.CARPET)
               for strip in ((2.2, BEND + .4, DOOR_FRONT - .4, DOOR_FRONT + .4),
                             (BEND - .4, BEND + .4, DOOR_FRONT + .4, END))]
    solids += [wall(start, end) for start, end in zip(OUTLINE, OUTLINE[1:])] + [welcome()] + bellows() + outside()
    solids += paint('strip', *(level(x - wide, x + wide, z - long, z + long, HEIGHT - .006, -1, gloss=1,
                                     material=Material.GLOWING) for x, z, wide, long in LIGHTS))
    return [Part('bridge', solids)]


def lamps():
    # The way darkens towards the terminal, so that whoever stands in the door stands out.
    inside = [Lamp(level(x - .4, x + .4, z - .4, z + .4, HEIGHT - .05, -1), 1, 4. if x < 4 else 1.8)
              for x, z, _, _ in LIGHTS]
    window = towards(patch(((PANE + INNER) / 2, sum(WINDOW) / 2, AFT - .07), ((INNER - PANE) / 2, 0, 0), (0, .39, 0)),
                     0, 0, 1)
    return inside + [Lamp(window, 0, 7.),
                     Lamp(towards(patch((5.5, 1.5, -3), (5, 0, 0), (0, 4, 0)), 0, 0, 1), 0, 1.6),
                     Lamp(towards(patch((2, 1.5, 15), (0, 0, 11), (0, 4, 0)), 1, 0), 0, 1.2)]
