"""Gives things a face: eyes, brows, cheeks and a mouth, laid on whatever looks to +z."""
import numpy as np

from forms import ball
from looks import look
from meshio import tube

INK, WHITE, BLUSH = look('#26313F', 0.6), look('#FFFFFF', 0.5), look('#FF9488', 0.1)
TONGUE = look('#F0654C', 0.3)


class Face:
    """Measures are shares of `size`, from the point between the eyes."""

    def __init__(self, body, middle, size):
        from mathutils.bvhtree import BVHTree
        self.skin = BVHTree.FromPolygons(body.positions.tolist(), body.triangles.tolist())
        self.body, self.middle, self.size, self.parts = body, np.array(middle, float), size, []

    def on_skin(self, x, y, lift=0.0):
        x, y = self.middle + self.size * np.array((x, y))
        return np.array(self.skin.ray_cast((x, y, 50), (0, 0, -1))[0]) + (0, 0, lift * self.size)

    def blob(self, x, y, radii, stuff, lift=0.0):
        self.parts.append(ball(self.on_skin(x, y, lift), np.array(radii) * self.size, 32, **stuff))

    def line(self, x, y, half, bend=0.0, slope=0.0, width=0.05, lift=0.0):
        """A stroke with round ends; a positive `bend` lifts both, as in a smile."""
        points = [self.on_skin(x + half * u, y + bend * (u * u - 1) + slope * u, lift) for u in np.linspace(-1, 1, 15)]
        radius = width * self.size
        self.parts += [tube(points, np.full(15, radius), 12, **INK),
                       *(ball(end, radius, 12, **INK) for end in (points[0], points[-1]))]

    def bright_eyes(self):
        for x in (-.5, .5):
            self.blob(x, 0, (.15, .21, .1), INK)
            self.blob(x - .04, .08, (.05, .055, .03), WHITE, .085)
        return self

    def wide_eyes(self, pupil=.11):
        for x in (-.46, .46):
            self.blob(x, .05, (.33, .38, .17), WHITE)
            self.blob(x * .92, .05, (pupil, pupil * 1.1, .05), INK, .15)
        return self

    def heavy_eyes(self, lid):
        for x in (-.46, .46):
            self.blob(x, 0, (.3, .28, .13), WHITE)
            self.blob(x, -.09, (.1, .1, .05), INK, .1)
            cap = ball(self.on_skin(x, 0), np.array((.33, .31, .2)) * self.size, 32, **lid)
            cap.positions[:, 1] = np.maximum(cap.positions[:, 1], self.middle[1] - .02 * self.size)
            self.parts.append(cap)
            self.line(x, -.4, .17, .05, width=.022)
        return self

    def shut_eyes(self, is_happy=False):
        for x in (-.5, .5):
            self.line(x, -.05 if is_happy else .05, .22, -.17 if is_happy else .14)
        return self

    def cross_brows(self):
        for side in (-1, 1):
            self.line(.48 * side, .33, .27, slope=.12 * side, width=.07, lift=.04)
        return self

    def cheeks(self):
        for x in (-.82, .82):
            self.blob(x, -.36, (.19, .12, .07), BLUSH, -.01)
        return self

    def mouth(self, bend, half=.2, y=-.42):
        self.line(0, y, half, bend)
        return self

    def open_mouth(self, radii=(.22, .2), y=-.58):
        self.blob(0, y, (*radii, .06), INK)
        self.blob(0, y - radii[1] * .45, (radii[0] * .62, radii[1] * .42, .05), TONGUE, .03)
        return self

    def done(self):
        return [self.body, *self.parts]
