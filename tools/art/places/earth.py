"""A globe. Its land is cut into the ball, and so stays sharp however near one comes."""
import numpy as np

from inlay import inlaid
from looks import look
from meshio import Mesh

# (longitude, latitude) along the coasts, in degrees
LANDS = [
    [(180, 69), (190, 66), (164, 60), (157, 51), (164, 63), (135, 55), (141, 52), (128, 40), (129, 35), (118, 39),
     (123, 37), (120, 25), (107, 21), (109, 13), (105, 9), (100, 13), (104, 1), (91, 24), (78, 8), (73, 22), (66, 26),
     (48, 30), (60, 22), (44, 13), (32, 30), (43, 12), (51, 10), (39, -5), (41, -15), (26, -34), (18, -34), (15, -27),
     (10, 4), (-8, 4), (-17, 12), (-17, 22), (-10, 30), (-6, 36), (10, 37), (19, 30), (34, 32), (36, 37), (26, 40),
     (41, 41), (39, 47), (32, 47), (23, 36), (14, 46), (16, 38), (9, 44), (-2, 37), (-9, 39), (9, 57), (15, 54),
     (30, 60), (21, 61), (22, 66), (14, 55), (5, 59), (25, 71), (41, 68), (32, 67), (37, 64), (71, 73), (72, 66),
     (75, 73), (83, 70), (104, 78), (105, 73)],
    [(-94, 72), (-81, 69), (-94, 64), (-93, 57), (-79, 51), (-74, 62), (-56, 52), (-74, 46), (-66, 49), (-61, 45),
     (-77, 39), (-80, 25), (-84, 30), (-97, 29), (-96, 19), (-87, 22), (-89, 16), (-83, 15), (-82, 9), (-62, 11),
     (-51, 4), (-53, -2), (-35, -6), (-41, -22), (-54, -35), (-58, -32), (-64, -43), (-68, -52), (-75, -51),
     (-70, -20), (-81, -6), (-78, 8), (-103, 18), (-114, 32), (-110, 23), (-134, 59), (-150, 61), (-163, 55),
     (-157, 59), (-168, 66), (-156, 71), (-96, 67)],
    [(143, -12), (153, -26), (149, -38), (131, -31), (117, -35), (113, -26), (126, -14), (137, -12), (140, -18)],
    [(-30, 84), (-11, 81), (-48, 61), (-52, 72), (-73, 78)],
    [(133, -1), (145, -4), (151, -10), (144, -8)],
    [(117, 7), (115, -4), (109, 1)],
    [(50, -12), (47, -25), (44, -21)],
    [(96, 5), (106, -3), (103, -4)],
    [(-87, 71), (-72, 72), (-68, 66), (-66, 62), (-78, 64), (-73, 68)],
    [(-5, 50), (1, 52), (-4, 59)],
    [(131, 32), (141, 35), (143, 44), (137, 37)],
]
ICE = -70  # latitude
FINEST = 0.2  # of the radius, between the corners of a coast


def globe(radius, facing=-25):
    """The given longitude looks to +z. It stands before a wall, and has no back."""
    def surface(places):
        north, east = np.radians(places - (0, facing)).T
        return radius * np.c_[np.sin(east) * np.cos(north), np.sin(north), np.cos(east) * np.cos(north)]

    def land(points):
        x, y, z = points.T / radius
        east, north = np.degrees(np.arctan2(x, z)) + facing, np.degrees(np.arcsin(y.clip(-1, 1)))
        depth = [_depth(east, north, np.array(coast, float)) for coast in LANDS]
        return radius * np.radians(np.min([north - ICE, *depth], 0))

    corners, (green, blue) = inlaid(surface, np.linspace(-90, 90, 13), np.linspace(-180, 180, 25),
                                    [(land, FINEST * radius)])
    points = surface(corners)
    return [Mesh(points, points / radius, triangles, **stuff).part(points[triangles, 2].max(1) > -0.3 * radius)
            .face_outwards() for triangles, stuff in ((green, look('#CFD79A')), (blue, look('#5FA3C0', 0.6)))]


def _depth(east, north, coast):
    """Degrees to the coast, negative within it."""
    east = (east - coast[:, 0].mean() + 180) % 360 - 180 + coast[:, 0].mean()
    nearest, inside = np.full(len(east), np.inf), np.zeros(len(east), bool)
    for (x0, y0), (x1, y1) in zip(coast, np.roll(coast, -1, 0)):
        narrow = np.cos(np.radians((y0 + y1) / 2))
        along, px, py = np.array(((x1 - x0) * narrow, y1 - y0)), (east - x0) * narrow, north - y0
        share = ((px * along[0] + py * along[1]) / (along @ along)).clip(0, 1)
        nearest = np.minimum(nearest, np.hypot(px - share * along[0], py - share * along[1]))
        if y0 != y1:
            inside ^= ((y0 > north) != (y1 > north)) & (east < x0 + (north - y0) / (y1 - y0) * (x1 - x0))
    return np.where(inside, -nearest, nearest)
