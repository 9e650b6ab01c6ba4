"""Flat shapes on a square of 100 by 100, y downwards, drawn large and shrunk so that their edges are smooth."""
import contextlib
import math

from PIL import Image, ImageDraw

OVERSAMPLING = 3


class Easel:
    def __init__(self, pixels, window=(0, 0, 100)):
        """`window` is the part of the square that the picture shows: left, top and edge."""
        left, top, edge = window
        self.pixels = pixels
        self.image = Image.new('RGB', (pixels * OVERSAMPLING,) * 2)
        self.pen = ImageDraw.Draw(self.image)
        self.factor = complex(pixels * OVERSAMPLING / edge)
        self.origin = -complex(left, top) * self.factor

    @contextlib.contextmanager
    def at(self, x, y, turn=0, scale=1):
        """Moves, turns (degrees, clockwise) and scales what is drawn inside."""
        before = self.origin, self.factor
        self.origin += complex(x, y) * self.factor
        self.factor *= scale * complex(math.cos(math.radians(turn)), math.sin(math.radians(turn)))
        yield
        self.origin, self.factor = before

    def shape(self, colour, *points):
        placed = [self.origin + complex(*point) * self.factor for point in points]
        self.pen.polygon([(point.real, point.imag) for point in placed], colour)

    def oval(self, colour, x, y, width, height=None, start=0, end=360):
        """Width and height are radii. A part of it is cut off straight."""
        self.shape(colour, *arc(x, y, width, height or width, start, end))

    def box(self, colour, left, top, right, bottom, radius=0):
        corners = ((right - radius, bottom - radius), (left + radius, bottom - radius),
                   (left + radius, top + radius), (right - radius, top + radius))
        self.shape(colour, *(point for quarter, (x, y) in enumerate(corners)
                             for point in arc(x, y, radius, radius, 90 * quarter, 90 * quarter + 90)))

    def line(self, colour, width, *points):
        for (x, y), (next_x, next_y) in zip(points, points[1:]):
            with self.at(x, y, math.degrees(math.atan2(next_y - y, next_x - x))):
                round_off, length = width / 2, math.hypot(next_x - x, next_y - y)
                self.box(colour, -round_off, -round_off, length + round_off, round_off, round_off)

    def waves(self, colour, level, height, count, shift=0):
        """Fills all below a wavy line. A shift of 1 moves it one wave to the left."""
        self.shape(colour, (101, 101), (-1, 101),
            *((x, level + height * swing(x * count / 100 + shift)) for x in range(-1, 102)))

    def picture(self):
        return self.image.resize((self.pixels,) * 2, Image.LANCZOS)


def arc(x, y, width, height, start, end):
    angles = (math.radians(start + (end - start) * step / 96) for step in range(97))
    return [(x + width * math.cos(angle), y + height * math.sin(angle)) for angle in angles]


def swing(turns):
    return math.sin(turns * math.tau)
