"""The rear galley from afar: the fronts that show between the curtains, flat but at their true depths, so that along
the aisle nobody sees it take the place of the near one."""
from fittings import CORAL, DARK, METAL, TEAL, WHITE
from galley import (BAY_DEPTH, DEPTH, INSIDE, SOCKET, STEEL, TOP, WORKTOP, coffee_maker, drawers, lit_panel, oven, sink,
                    tiles, trolley_bay, unit_sizes, waste)
from kit import patch
from meshio import Material, colour
from model import paint

OVEN, HOT, MACHINE, LETTERS = (colour(tone) for tone in ('#9FA6AA', '#7A4A22', '#2F5560', '#7FA0A6'))


def far_galley(plan, half):
    """As `galley`, but only what comes within `half` a width of the middle, and in one piece."""
    solids = [front(0, TOP - .024, .026, half, .024, WORKTOP), flat(0, TOP, -DEPTH / 2, half, DEPTH / 2, WORKTOP),
              *paint('galley', front(0, 1.615, -.18, half, .015), front(0, 1.705, -.18, half, .078),
                     front(0, 2.112, -.18, half, .026)),
              lit_panel(0, 1.705, -.179, half), front(0, 1.935, -.212, half, .17, INSIDE)]
    solids += paint('wall', front(0, 2.22, -.20, half, .09)) + tiles(plan['width'] / 2)
    for row in ('lower', 'top'):
        units = plan[row]
        for (unit, *_), (x, size) in zip(units, unit_sizes(plan['width'], [share for *_, share in units])):
            solids += UNITS.get(unit, nothing)(x, size / 2)
    for x, size in unit_sizes(plan['width'], [1] * 7):
        solids += locker(x, size / 2 - .005)
    return [solid for solid in solids if solid.positions[:, 0].min() < half and solid.positions[:, 0].max() > -half]


def front(x, y, z, wide, high, tone=(1, 1, 1), material=0):
    return patch((x, y, z), (wide, 0, 0), (0, high, 0), colour=tone, gloss=.45, material=material)


def flat(x, y, z, wide, deep, tone):
    return patch((x, y, z), (0, 0, deep), (wide, 0, 0), colour=tone, gloss=.4)


def locker(x, half):
    return paint('galley', front(x, 1.935, -.182, half, .15)) + [
        front(x, 1.868, -.16, .050, .014, DARK), front(x, 1.995, -.181, half - .04, .021, TEAL),
        front(x, 1.995, -.180, .05, .006, LETTERS)]


def behind(x, half):
    """Shows in the gaps; it reaches below the floor, or daylight would."""
    return front(x, .50, -.03, half, .54, SOCKET)


def far_drawers(x, half):
    solids = [behind(x, half)]
    for y in (.86, .52, .18):
        solids += paint('galley', front(x, y, .003, half - .006, .163)) + [front(x, y + .08, .028, .070, .014, DARK)]
    return solids


def far_bay(x, half):
    """Open, for the trolley stands in it or not."""
    sides = [patch((x + side * (half - .012), .52, -BAY_DEPTH / 2), (0, 0, side * BAY_DEPTH / 2), (0, .52, 0),
                   colour=INSIDE, gloss=.4) for side in (1, -1)]
    posts = [front(x + side * half, .52, 0, .012, .52, INSIDE) for side in (1, -1)]
    return sides + posts + [front(x, .515, -BAY_DEPTH, half, .53, SOCKET),
                            flat(x, -.001, -BAY_DEPTH / 2 + .01, half, BAY_DEPTH / 2 + .01, SOCKET),
                            front(x, 1.005, .012, .011, .028, CORAL)]


def far_waste(x, half):
    solids = [behind(x, half)] + paint('galley', front(x, .52, -.001, half - .006, .50))
    solids += paint('seat', front(x, .52, .0035, half - .016, .045, (.7, .75, .78)))
    return solids + [front(x, .52, .005, .065, .014, WHITE), front(x, .755, .001, half - .046, .130, colour('#D5D2C8')),
                     front(x, .655, .002, half - .075, .008, CORAL), front(x, .888, .001, half - .006, .003, SOCKET)]


def far_oven(x, half):
    return [front(x, TOP + .267, -.262, half - .010, .265, STEEL), front(x, TOP + .22, -.260, half - .035, .20, OVEN),
            front(x, TOP + .22, -.259, half - .072, .15, HOT),
            front(x, TOP + .496, -.254, half - .014, .034, colour('#30363C'))]


def far_coffee_maker(x, half):
    half -= .016
    lights = [front(x - .05 + .05 * k, TOP + .412, -.178, .007, .007, colour(tone),
                    material=0 if k else Material.GLOWING)
              for k, tone in enumerate(('#7CF0BE', '#E9E4DA', '#EE5B40'))]
    return paint('galley', front(x, TOP + .247, -.25, half, .245)) + lights + [
        front(x, TOP + .397, -.180, half - .013, .080, MACHINE), front(x, TOP + .307, -.225, .050, .011, DARK),
        front(x, TOP + .014, -.120, half - .020, .012, MACHINE)]


def far_sink(x, half):
    return [front(x, TOP + .09, -.47, .010, .09, METAL), front(x, TOP + .205, -.42, .010, .012, METAL)]


def nothing(x, half):
    return []


UNITS = {drawers: far_drawers, trolley_bay: far_bay, waste: far_waste, oven: far_oven,
         coffee_maker: far_coffee_maker, sink: far_sink}
