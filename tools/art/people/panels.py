"""Where a cloth's pattern lies: in metres around and along. As on a real garment, each sleeve is a panel of its own."""
import numpy as np
import scipy.sparse as sparse
from scipy.sparse.linalg import splu

from inlay import cut
from meshio import Material, Mesh, join, unit
from sdf import F, mirrored, ramp, vec
from skeleton import ARM

CHECKS, DOTS = 2, 3                  # kinds of pattern that end at a seam; stripes run on over it
DOT = .68                            # radius of a dot whose share is 1, as the game draws it
SLEEVE_RADIUS = .052
FOLD = -.012                         # how far ahead the line lies where a trunk's front meets its back

# How firmly a pattern keeps to where it was laid out, around and along: what is level stays so.
HOLD, HOLD_AT_SEAMS = (.001, 30), (0, 1e6)
ROUNDS = 12


def laid_out(body, mesh, is_fine):
    """The mesh cut into panels, with the pattern's coordinates."""
    if is_fine:
        move_onto_seams(mesh, beyond_seam(body, mesh.positions))
    is_lid = mesh.surface[mesh.triangles[:, 0], 1] != Material.PATTERN     # they would pull the pattern askew
    lids, mesh = mesh.part(is_lid), mesh.part(~is_lid)
    is_sleeve = beyond_seam(body, mesh.positions)[mesh.triangles].mean(1) > 0
    ends = is_fine and body.person.pattern[0] in (CHECKS, DOTS)
    trunk, sleeves = mesh.part(~is_sleeve), list(sleeve_halves(body, mesh.part(is_sleeve), runs_on=not ends))
    trunk.second = on_trunk(trunk.positions)
    if ends:
        sleeves = [join(sleeves)]
        trunk.second = unstretched(trunk, trunk.positions[trunk.triangles, 2].mean(1) > FOLD)
        sleeves[0].second = unstretched(sleeves[0])
    panels = [trunk, *sleeves]
    if ends and has_dots(body.person):
        panels = [with_whole_dots(body, panel) for panel in panels]
    return join([*panels, lids])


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
    x, y, depth = points[:, 0], points[:, 1], np.abs(points[:, 2] - FOLD)
    over = ramp(y, 1.24, 1.38)
    around = .21 * np.arctan2(x, .10 + depth + (.10 - depth) * over)
    return np.stack([around, y + over * np.clip(.095 - depth, 0, 1) * .65], 1).astype(F)


def sleeve_halves(body, mesh, runs_on):
    """Front and back apart, so that no triangle spans the jump in the angle."""
    shoulder = body.places['upperArmL']
    is_front = mesh.positions[mesh.triangles, 2].mean(1) > shoulder[2]
    for half, sign in ((mesh.part(is_front), 1), (mesh.part(~is_front), -1)):
        q = mirrored(half.positions) - shoulder
        angle = sign * np.pi / 2 - np.arctan2(q @ vec(-ARM[1], ARM[0], 0), q[:, 2] * sign) * sign
        down = shoulder[1] + .018 - q @ ARM
        # at the seam a stripe is as high as on the trunk; further down it runs straight round the arm
        own = ramp(beyond_seam(body, half.positions), .002, .075) if runs_on else 1
        height = on_trunk(half.positions)[:, 1] * (1 - own) + down * own
        half.second = np.stack([angle * SLEEVE_RADIUS, height], 1).astype(F)
        yield half


def has_dots(person):
    return person.pattern is not None and person.pattern[0] == DOTS


def with_whole_dots(body, panel):
    """The panel cut round every dot that a seam runs through, and plain there: half a dot looks torn."""
    _, size, share, *_ = body.person.pattern
    rows = np.concatenate([panel.positions, panel.second, panel.normals, panel.colours, panel.surface,
                           panel.occlusion[:, None]], 1)
    beyond, (_, height, ahead) = beyond_seam(body, panel.positions), panel.positions.T
    on_shoulder = (beyond < .01) & (height > 1.25) & (np.abs(ahead - FOLD) < .03)
    is_front = ahead[panel.triangles].mean(1) > FOLD
    ends = np.concatenate([pairs[chosen[pairs].all(1)] for pairs, chosen in (
        (edges_of(panel.triangles), np.abs(beyond) < .01), (edges_of(panel.triangles[is_front]), on_shoulder))])
    seam = np.concatenate([rows[ends[:, 0], :5] * (1 - t) + rows[ends[:, 1], :5] * t for t in np.linspace(0, 1, 9)])
    # every second row of dots is between those of the others
    dots = np.concatenate([np.floor(seam[:, 3:] / size + shift) + .5 - shift for shift in (0, .5)]) * size
    seam = np.tile(seam, (2, 1))
    torn = np.linalg.norm(seam[:, 3:] - dots, axis=1) < share * DOT * size
    sides = np.c_[dots[torn], np.sign(seam[torn, 0]), seam[torn, 2] > FOLD]
    left, plain, reach = panel.triangles, [], .5 ** 1.5 * size      # half-way to the next dot
    for number in np.unique(sides.round(4), axis=0, return_index=True)[1]:
        dot, place = dots[torn][number], seam[torn, :3][number]
        rows, inside, left = cut(
            lambda points: points, rows, left,
            lambda points: np.maximum(np.linalg.norm(points[:, 3:5] - dot, axis=1) - reach,
                                      np.linalg.norm(points[:, :3] - place, axis=1) - 3 * reach))
        plain.append(inside)
    whole = Mesh(rows[:, :3], unit(rows[:, 5:8]), np.concatenate([left, *plain]), rows[:, 8:11], rows[:, 11],
                 rows[:, 12].round(), rows[:, 13], rows[:, 3:5])
    patterned, bare = whole.part(np.arange(len(left))), whole.part(np.arange(len(left), len(whole.triangles)))
    bare.surface[:, 1] = Material.CLOTH
    return join([patterned, bare])


def unstretched(mesh, is_front=True):
    """The mesh's layout with its distances evened out: round the armpits it would draw dots and checks out.

    By turns, each triangle is laid flat at its true size, turned as it lies in the layout, and the points are put where
    all their triangles agree best.
    """
    # where two pieces only meet, a point is there twice
    place = np.concatenate([mesh.positions, mesh.second], 1).astype(float)
    _, own, joint = np.unique(place.round(5), axis=0, return_index=True, return_inverse=True)
    at, laid, triangles = *np.split(place[own], [3], 1), joint.reshape(-1)[mesh.triangles]
    slopes, sizes = flat_triangles(at, triangles)
    sized = slopes.T @ sparse.diags(np.repeat(sizes, 2))
    share = np.bincount(triangles.ravel(), np.repeat(sizes / 3, 3), len(at))
    holds = [share * (hold + seam * border(triangles, len(at))) + 1e-12 for hold, seam in zip(HOLD, HOLD_AT_SEAMS)]
    agree = [splu((sized @ slopes + sparse.diags(hold)).tocsc()) for hold in holds]

    def stretched(points):
        return (slopes @ points).reshape(-1, 2, 2)

    # front and back of the trunk are each other's mirror image in the layout, and stay it
    side, points = np.where(is_front, 1, -1), laid
    side = side * np.sign((np.linalg.det(stretched(laid)) * side * sizes).sum())
    for _ in range(ROUNDS):
        first, _, second = np.linalg.svd(stretched(points))
        first[:, :, 1] *= (side * np.linalg.det(first @ second))[:, None]
        turned = (first @ second).reshape(-1, 2)
        points = np.stack([solver.solve(sized @ wanted + hold * start) for solver, wanted, hold, start in
                           zip(agree, turned.T, holds, laid.T)], 1)
    return points[joint.reshape(-1)].astype(F)


def flat_triangles(points, triangles):
    """What turns values at the points into their slopes on each triangle, laid flat; and the triangles' sizes."""
    a, b, c = (points[triangles[:, corner]] for corner in range(3))
    length = np.maximum(np.linalg.norm(b - a, axis=1), 1e-6)
    along = (b - a) / length[:, None]
    ahead = ((c - a) * along).sum(1)
    aside = np.maximum(np.linalg.norm(c - a - ahead[:, None] * along, axis=1), 1e-6)
    slopes = np.zeros((len(a), 2, 3))
    slopes[:, 0, 1], slopes[:, 1, 1], slopes[:, 1, 2] = 1 / length, -ahead / (length * aside), 1 / aside
    slopes[:, :, 0] = -slopes[:, :, 1] - slopes[:, :, 2]
    rows = np.repeat(np.arange(2 * len(a)), 3)
    columns = np.repeat(triangles[:, None], 2, 1).ravel()
    return sparse.csr_matrix((slopes.ravel(), (rows, columns)), (2 * len(a), len(points))), length * aside / 2


def border(triangles, count):
    """Which points are on the edge of the mesh."""
    return np.isin(np.arange(count), edges_of(triangles))


def edges_of(triangles):
    """The pairs of points that belong to one triangle alone."""
    edges = np.sort(np.concatenate([triangles[:, pair] for pair in ([0, 1], [1, 2], [2, 0])]), 1)
    edges, uses = np.unique(edges, axis=0, return_counts=True)
    return edges[uses == 1]
