"""Paints with sharp edges on a smooth surface: its triangles are cut where the colours meet, so nothing lies on top.

The surface is a function from two coordinates to points; its triangles live in those coordinates, and every new corner
therefore lies on the surface. A shape is a field as in `sdf`: metres to its edge, negative inside.
"""
import numpy as np

from meshio import grid


def inlaid(surface, rows, columns, shapes):
    """Splits the surface over a net of coordinates into pieces.

    rows, columns  the lines of the net; it is made finer where an edge passes
    shapes         pairs of a field and the metres between the corners of its edge, in order: a triangle belongs to the
                   first that has it inside

    Returns the coordinates of all corners and a list of triangles for each shape, with what is left over last.
    """
    u, v = np.meshgrid(rows, columns, indexing='ij')
    corners, triangles = np.stack([u, v], -1).reshape(-1, 2), grid(len(rows), len(columns))
    for _ in range(6):
        corners, triangles, done = _finer(surface, corners, triangles, shapes)
        if done:
            break
    pieces = []
    for shape, _ in shapes:
        corners, inside, triangles = cut(surface, corners, triangles, shape)
        pieces.append(inside)
    return corners, [*pieces, triangles]


def _finer(surface, corners, triangles, shapes):
    """Halves the long sides near an edge; neighbours share the new corner, so no gap opens."""
    sides = np.sort(np.stack([triangles, np.roll(triangles, -1, 1)], -1), -1)
    sides, which = np.unique(sides.reshape(-1, 2), axis=0, return_inverse=True)
    points = surface(corners)
    long = np.linalg.norm(points[sides[:, 0]] - points[sides[:, 1]], axis=1)
    middles = corners[sides].mean(1)
    halved = np.any([(np.abs(shape(surface(middles))) < 0.6 * long) & (long > 1.5 * finest)
                     for shape, finest in shapes], 0)
    middle = np.full(len(sides), -1)
    middle[halved] = len(corners) + np.arange(halved.sum())
    middle = middle[which.ravel()].reshape(-1, 3)

    # Each triangle is turned until its halved sides come first.
    count = (middle >= 0).sum(1)
    turn = np.where(count == 1, (middle >= 0).argmax(1), np.where(count == 2, ((middle < 0).argmax(1) + 1) % 3, 0))
    order = (np.arange(3) + turn[:, None]) % 3
    (a, b, c), (ab, bc, ca) = (np.take_along_axis(table, order, 1).T for table in (triangles, middle))
    parts = [triangles[count == 0]]
    for halves, faces in ((1, ((a, ab, c), (ab, b, c))), (2, ((ab, b, bc), (a, ab, c), (ab, bc, c))),
                          (3, ((a, ab, ca), (ab, b, bc), (ca, bc, c), (ab, bc, ca)))):
        parts += [np.stack(face, 1)[count == halves] for face in faces]
    return np.concatenate([corners, middles[halved]]), np.concatenate(parts), not halved.any()


def cut(surface, corners, triangles, shape):
    """Corners with those on the edge of the shape added, the triangles inside, and those outside."""
    depth = shape(surface(corners))
    inside = depth[triangles] < 0
    count = inside.sum(1)
    crossed = (count == 1) | (count == 2)
    lone = np.where(count == 1, inside.argmax(1), (~inside).argmax(1))[crossed]
    order = (np.arange(3) + lone[:, None]) % 3
    a, b, c = np.take_along_axis(triangles[crossed], order, 1).T
    ends = np.sort(np.concatenate([np.stack([a, b], 1), np.stack([a, c], 1)]), 1)
    ends, which = np.unique(ends, axis=0, return_inverse=True)
    met = len(corners) + which.ravel()
    ab, ac = met[:len(a)], met[len(a):]
    tips, rests = np.stack([a, ab, ac], 1), np.stack([[ab, b, c], [ab, c, ac]]).transpose(0, 2, 1)
    tip_inside = count[crossed] == 1
    within = [triangles[count == 3], tips[tip_inside], *(rest[~tip_inside] for rest in rests)]
    without = [triangles[count == 0], tips[~tip_inside], *(rest[tip_inside] for rest in rests)]
    return (np.concatenate([corners, _meeting(surface, corners, ends, shape)]), np.concatenate(within),
            np.concatenate(without))


def _meeting(surface, corners, ends, shape):
    """Where the edge of the shape crosses the lines between pairs of corners."""
    low, high = corners[ends[:, 0]], corners[ends[:, 1]]
    starts_inside = shape(surface(low)) < 0
    for _ in range(12):
        middle = (low + high) / 2
        same = ((shape(surface(middle)) < 0) == starts_inside)[:, None]
        low, high = np.where(same, middle, low), np.where(same, high, middle)
    return (low + high) / 2
