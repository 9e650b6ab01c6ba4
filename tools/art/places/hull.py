"""The hull of the aircraft: a plump body with a blunt nose, and all that is painted on it."""
import numpy as np

from inlay import inlaid
from looks import look
from meshio import Mesh, colour, grid, unit

NOSE, TAIL, RADIUS, AXIS = 12.2, -12.6, 2.6, 4.0  # ends along z, radius and height
NOSE_LENGTH, TAIL_LENGTH = 5.0, 9.2
TIP = AXIS - 0.72  # height of the tip of the nose
WHITE = look('#FFFFFF', 0.55)
GLASS, SKY = look('#123550', 0.9), colour('#4F9CC4')  # panes reflect the sky in their upper part


def skin(z, angle, lift=0.0):
    """A point on the hull, or a little off it; the angle counts from the left side (+x) over the top."""
    z, angle = np.asarray(z, float), np.asarray(angle, float)
    nose, tail = np.clip((NOSE - z) / NOSE_LENGTH, 0, 1), np.clip((z - TAIL) / TAIL_LENGTH, 0, 1)
    widest = AXIS - (AXIS - TIP) * (1 - nose) ** 2 + 1.15 * (1 - tail) ** 2.2
    end = (1 - (1 - tail) ** 1.9) ** 0.85
    across = RADIUS * np.sqrt(1 - (1 - nose) ** 2.3) * end
    above = (AXIS + RADIUS - TIP) * np.sqrt(1 - (1 - nose) ** 1.9) - (widest - TIP) * (nose < 1)
    above = np.where(nose < 1, above, RADIUS) * end
    below = (TIP - AXIS + RADIUS) * np.sqrt(1 - (1 - nose) ** 2.6) + (widest - TIP) * (nose < 1)
    below = np.where(nose < 1, below, RADIUS) * end
    up = np.where(np.sin(angle) > 0, above, below)
    return np.stack(np.broadcast_arrays((across + lift) * np.cos(angle), widest + (up + lift) * np.sin(angle), z), -1)


def facing(z, angle):
    """The directions in which the hull looks there."""
    z = np.clip(z, TAIL + 0.01, NOSE - 1e-4)
    along = skin(z + 5e-5, angle) - skin(z - 5e-5, angle)
    round_ = skin(z, angle + 1e-3) - skin(z, angle - 1e-3)
    return unit(np.cross(round_, along))


def _on_skin(corners):
    return skin(corners[:, 0], corners[:, 1])


# ---- what is painted on it; x is never negative, for one half is the other's mirror


def _rounded(across, up, half, corner):
    """A rounded rectangle round the origin of two coordinates."""
    x, y = np.abs(across) - half[0] + corner, np.abs(up) - half[1] + corner
    return np.hypot(x.clip(0), y.clip(0)) + np.maximum(x, y).clip(max=0) - corner


PANES = 4.68, 5.68  # heights between which the cockpit's windows lie


def _panes(points):
    """The cockpit's windows: a wide one ahead and a smaller one beside it, wrapped round the nose."""
    x, y, z = points.T
    round_ = np.arctan2(x, z - NOSE + 3.1) * 2.1
    middle = sum(PANES) / 2
    ahead = _rounded(round_ - 0.85, y - middle + 0.06 * (round_ - 0.8), (0.78, 0.50), 0.24)
    beside = _rounded(round_ - 2.33 + 0.15 * (y - middle), y - middle + 0.1, (0.49, 0.41), 0.20)
    return np.where(z > 5, np.minimum(ahead, beside), 9)


def _below(height, lift=0.0):
    """All that lies under a line which dips into a smile at the nose and sweeps up to the tail."""

    def field(points):
        _, y, z = points.T
        nose, tail = (z - NOSE + 4).clip(0) / 4, (-2 - z).clip(0) / 10
        return y - height + 0.3 * nose ** 2 - (2.2 + lift) * tail ** 2

    return field


# From the belly up; the stripe widens until it takes in the whole tail.
PAINTED = (('glass', _panes, 0.15), ('belly', _below(2.20), 0.8), ('body', _below(2.68), 0.8),
           ('accent', _below(2.88), 0.8), ('body', _below(3.06), 0.8), ('stripe', _below(3.66, lift=3.6), 0.8))


def painted_hull(coarseness=1, painted=PAINTED):
    """{paint: meshes} of the whole hull; 'body' is what no other paint covers."""
    lengths = np.r_[NOSE - NOSE_LENGTH * (1 - np.cos(np.linspace(0, np.pi / 2, 1 + 12 // coarseness))),
                    np.linspace(NOSE - NOSE_LENGTH, TAIL + TAIL_LENGTH, 4)[1:-1],
                    np.linspace(TAIL + TAIL_LENGTH, TAIL, 1 + 9 // coarseness)]
    angles = np.radians(np.linspace(-90, 90, 1 + 14 // coarseness))
    corners, pieces = inlaid(_on_skin, lengths, angles, [(shape, finest * coarseness) for _, shape, finest in painted])
    paints = {}
    for name, triangles in zip([*(name for name, *_ in painted), 'body'], pieces):
        half = Mesh(_on_skin(corners), facing(*corners.T), triangles, **GLASS if name == 'glass' else WHITE)
        half = half.part(np.ones(len(triangles), bool)).face_outwards()
        if name == 'glass':
            sky = ((half.positions[:, 1:2] - PANES[0]) / (PANES[1] - PANES[0])).clip(0, 1)
            half.colours += sky ** 1.5 * (SKY - half.colours)
        paints.setdefault(name, []).extend((half, half.mirrored()))
    return paints


# ---- what lies on it


def strip(zs, angles, lift, **stuff):
    """A narrow piece of the hull between stations and angles in degrees, lifted a little off it."""
    z, a = np.meshgrid(zs, np.radians(angles), indexing='ij')
    return Mesh(skin(z.ravel(), a.ravel(), lift), facing(z.ravel(), a.ravel()), grid(*z.shape),
                **stuff).face_outwards()


def porthole(z, angle, half, lift, **stuff):
    """A cabin window with round corners; its rows follow the bend of the hull."""
    rows = np.sin(np.linspace(-np.pi / 2, np.pi / 2, 10))
    wide = half[0] * np.sqrt(1 - np.abs(rows) ** 2.8)
    angles = angle + half[1] / RADIUS * rows
    corners = np.stack([np.stack([z - wide, angles], 1), np.stack([z + wide, angles], 1)], 1).reshape(-1, 2)
    i = 2 * np.arange(len(rows) - 1)[:, None]
    triangles = np.concatenate([i + (0, 1, 3), i + (0, 3, 2)])
    return Mesh(skin(*corners.T, lift), facing(*corners.T), triangles, **stuff).face_outwards()
