"""A person who holds still for a photograph: the mesh bent as the game would bend it."""
import numpy as np

from meshio import F, rotation, unit
from moves import EXPRESSIONS
from skeleton import BELT, BONES, MOUTHS, NUMBER, PARENT, Skeleton


def posed(mesh, person, turns, expression):
    """`turns` has a 3x3 matrix for each bone that is turned against its parent."""
    brow_turn, brow_lift, upper_lid, lower_lid, mouth, *_ = EXPRESSIONS[expression]
    turns, rest = dict(turns), Skeleton(person).places
    for side, sign in (('L', -1), ('R', 1)):
        turns.update({'brow' + side: rotation('z', sign * brow_turn), 'upperLid' + side: rotation('x', upper_lid),
                      'lowerLid' + side: rotation('x', -lower_lid)})
    at, turned = {None: np.zeros(3)}, {None: np.eye(3)}
    for bone, parent in PARENT.items():
        lift = (0, brow_lift * bone.startswith('brow'), 0)
        at[bone] = at[parent] + turned[parent] @ (rest[bone] - rest.get(parent, 0) + lift)
        turned[bone] = turned[parent] @ turns.get(bone, np.eye(3))

    hidden = [NUMBER[bone] for bone in MOUTHS + BELT if bone != mouth]
    mesh = mesh.part(~np.isin(mesh.bones[mesh.triangles[:, 0], 0], hidden))
    matrices = np.array([turned[bone] for bone in BONES])
    shifts = np.array([at[bone] - turned[bone] @ rest[bone] for bone in BONES])
    matrix = np.einsum('vb,vbij->vij', mesh.weights, matrices[mesh.bones])
    shift = np.einsum('vb,vbi->vi', mesh.weights, shifts[mesh.bones])
    mesh.positions = (np.einsum('vij,vj->vi', matrix, mesh.positions) + shift).astype(F)
    mesh.normals = unit(np.einsum('vij,vj->vi', matrix, mesh.normals)).astype(F)
    return mesh
