"""Where a cloth's pattern lies: in metres around and along. As on a real garment, each sleeve is a panel of its own."""
import numpy as np

from meshio import join
from sdf import F, mirrored, ramp, vec
from skeleton import ARM

SLEEVE_RADIUS = .052


def laid_out(body, mesh, with_neat_seams):
    """The mesh cut into panels, with the pattern's coordinates."""
    if with_neat_seams:
        move_onto_seams(mesh, beyond_seam(body, mesh.positions))
    is_sleeve = beyond_seam(body, mesh.positions)[mesh.triangles].mean(1) > 0
    trunk = mesh.part(~is_sleeve)
    trunk.second = on_trunk(trunk.positions)
    return join([trunk, *sleeve_halves(body, mesh.part(is_sleeve))])


def beyond_seam(body, points):
    """Positive on the sleeves."""
    q = mirrored(points) - body.places['upperArmL']
    from_arm = np.linalg.norm(q - (q @ ARM)[:, None] * ARM, axis=1)
    return np.minimum(q[:, 0] - .012 + .10 * q[:, 1], .095 - from_arm)


def move_onto_seams(mesh, beyond):
    """Of every edge that crosses a seam, the nearer end slides onto it."""
    edges = np.concatenate([mesh.triangles[:, pair] for pair in ([0, 1], [1, 2], [2, 0])])
    edges = np.concatenate([edges, edges[:, ::-1]])
    own, other = beyond[edges].T
    chosen = (own * other < 0) & (np.abs(own) <= np.abs(other))
    (moved, towards), share = edges[chosen].T, (own[chosen] / (own - other)[chosen])[:, None]
    for row in (mesh.positions, mesh.normals):
        row[moved] = row[moved] + (row[towards] - row[moved]) * share


def on_trunk(points):
    """Front and back are alike; the height goes on counting over the shoulders."""
    x, y, depth = points[:, 0], points[:, 1], np.abs(points[:, 2] + .012)
    over = ramp(y, 1.24, 1.38)
    around = .21 * np.arctan2(x, .10 + depth + (.10 - depth) * over)
    return np.stack([around, y + over * np.clip(.095 - depth, 0, 1) * .65], 1).astype(F)


def sleeve_halves(body, mesh):
    """Front and back apart, so that no triangle spans the jump in the angle."""
    shoulder = body.places['upperArmL']
    is_front = mesh.positions[mesh.triangles, 2].mean(1) > shoulder[2]
    for half, sign in ((mesh.part(is_front), 1), (mesh.part(~is_front), -1)):
        q = mirrored(half.positions) - shoulder
        angle = sign * np.pi / 2 - np.arctan2(q @ vec(-ARM[1], ARM[0], 0), q[:, 2] * sign) * sign
        down = shoulder[1] + .018 - q @ ARM
        # at the seam a stripe is as high as on the trunk; further down it runs straight round the arm
        own = ramp(beyond_seam(body, half.positions), .002, .075)
        height = on_trunk(half.positions)[:, 1] * (1 - own) + down * own
        half.second = np.stack([angle * SLEEVE_RADIUS, height], 1).astype(F)
        yield half
