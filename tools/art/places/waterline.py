"""Water in a clear bottle that is drunk from. It stays level: the bottle has a skin for each way in which it is held,
and the game shows one of them."""
import numpy as np

from inlay import cut
from looks import GLASS
from meshio import Mesh, unit

# name, which way is up for the bottle in a right hand, and how high the water stands that way: always the same amount
WAYS = (('upright', (0, 1, 0), 0.140), ('tilted', (0.60, 0.66, -0.46), 0.096), ('tipped', (0.82, -0.38, -0.43), -0.003))


def waterline(bottle, up, height):
    """The bottle's skin, coloured as far as there is water behind it, and the water's surface."""
    up = np.array(up) / np.linalg.norm(up)
    corners, wet, dry = cut(lambda at: at[:, :3], np.concatenate([bottle.positions, bottle.normals], 1),
                            bottle.triangles, lambda points: points @ up - height)
    stuff = dict(gloss=GLASS['gloss'], material=GLASS['material'])
    points, normals = corners[:, :3], unit(corners[:, 3:])
    water = Mesh(points, normals, wet, bottle.colours[0], occlusion=np.full(len(points), 2.0), **stuff)
    air = Mesh(points, normals, dry, GLASS['colour'], **stuff)

    shore = points[len(bottle.positions):]
    middle = shore.mean(0)
    across = unit(np.cross(up, (0.3, 0, 1)))
    angles = np.arctan2((shore - middle) @ np.cross(up, across), (shore - middle) @ across)
    round_ = np.arange(len(shore))
    surface = Mesh(np.concatenate([shore[np.argsort(-angles)], [middle]]), np.tile(up, (len(shore) + 1, 1)),
                   np.stack([round_, (round_ + 1) % len(shore), np.full(len(shore), len(shore))], 1),
                   bottle.colours[0] * 0.5 + 0.5, occlusion=np.full(len(shore) + 1, 1.5), **stuff).face_outwards()
    return [part.part(slice(None)) for part in (surface, water, air)]
