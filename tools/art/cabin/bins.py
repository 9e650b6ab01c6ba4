"""The doors of the overhead bins: two sunk fields in the employer's pale colour, with clouds and a small print."""
import numpy as np

from kit import box, circle, loft, smooth_normals, towards
from measures import BIN_DOOR, BIN_DOOR_UP, BIN_HINGE, MODULE
from meshio import F, Mesh, colour, tube, unit
from model import Part, paint

HALF = MODULE / 2
LINING, METAL, HOLLOW = colour('#FFEEDD'), colour('#E9D3A6'), colour('#2F5C74')
FRAME, FIELD = .93, .82              # brightness of a door and of its fields
RIM_SHADE, RIM_LIGHT = .74, .24      # of a field's rim, and how much more where it looks up

# The fields: their middles along the module, half their width, where up the door they begin and end, their corners
MIDDLES, WIDE, LOW, HIGH, ROUND = (-.385, .385), .335, .055, BIN_DOOR_UP[-1] - .075, .08
RIM, DEEP = .010, .006               # width and depth of the rim

CREAM, GOLD, CORAL = colour('#E6DAC2'), colour('#E2B461'), colour('#E08F6C')   # of what is printed on the fields

PLANE = [[(.062, 0), (.052, .007), (.030, .010), (-.045, .008), (-.064, 0), (-.045, -.008), (.030, -.010),
          (.052, -.007)]]
for _side in (1, -1):
    PLANE += [[(.022, .006 * _side), (-.012, .006 * _side), (-.036, .054 * _side), (-.020, .054 * _side)],
              [(-.042, .004 * _side), (-.058, .004 * _side), (-.070, .022 * _side), (-.060, .022 * _side)]]
CLIMB = np.radians(14)               # of the plane
TRAIL = [(-.100, -.025), (-.135, -.032), (-.170, -.037), (-.205, -.040)]  # dashes behind it, from its middle
BALLOON = (-.25, .345)               # its middle along the module, and up the door


def bin_lid(name, far=False):
    """The curved door of a bin; it turns up round its hinge."""
    corner = np.array([0, .125, .5, 1] if far else [0, .125, .28, .485, .74, 1]) * ROUND
    straight = np.linspace(LOW + ROUND, HIGH - ROUND, 3 if far else 4)[1:-1]  # or the print would stand out
    rows = np.r_[0, LOW + corner, straight, HIGH - corner[::-1], BIN_DOOR_UP[-1]]
    solids = _outside(rows, [(0, .010)] if far else [(0, .010), (.020, 0)]) + _print(8 if far else 12)
    if not far:
        solids += [_lining(np.r_[rows[:-2:2], rows[-1]]), *_handle()]
    return Part(name, solids, (*BIN_HINGE, 0), turn=('z', -50))


def _outside(rows, ends):
    """The door's face with points at these rows; `ends` are its columns before the first field, and how deep they lie.
    """
    profile, outwards = _surface(rows)
    columns = [(0 * rows + at - HALF, (rows > 0) * sunk) for at, sunk in ends]
    for middle in MIDDLES:
        sunk = (np.minimum(rows - LOW, HIGH - rows) > RIM - 1e-6) * DEEP
        left = [(middle - _half_width(rows, 0), 0 * rows), (middle - _half_width(rows, RIM), sunk)]
        columns += left + [(2 * middle - z, sunk) for z, sunk in left[::-1]]
    columns += [(0 * rows + HALF - at, (rows > 0) * sunk) for at, sunk in ends[::-1]]
    door = loft([np.c_[profile - outwards * sunk[:, None], z] for z, sunk in columns], closed=False, gloss=.42)
    door.normals = np.tile(np.c_[outwards, 0 * rows], (len(columns), 1)).astype(F)
    door.second = np.concatenate([np.c_[rows, z] for z, _ in columns]).astype(F)
    return _painted(door.face_outwards(), rows, len(ends))


def _lining(rows):
    """Meets the outside at the hinge and the lip, and its neighbours at the ends: no slit shows light."""
    profile, outwards = _surface(rows)
    inner = profile - outwards * np.c_[[.002] + [.013] * (len(profile) - 2) + [.002]]
    lining = loft([np.c_[inner, np.full(len(inner), z)] for z in (-HALF, HALF)], closed=False, colour=LINING, gloss=.2)
    return towards(lining, *(-outwards.mean(0)))


def _handle():
    """A round bar before its shade."""
    ends = [-.100, -.090, .090, .100]
    bar = tube([(.968, 1.692, z) for z in ends], [.005, .0105, .0105, .005], 6, up=(0, 1, 0), colour=METAL, gloss=.6)
    return [bar, box((.984, 1.692, 0), (.008, .016, .104), .008, hidden='+x', colour=HOLLOW, gloss=.2)]


def _surface(up):
    """Points and directions outwards of places so far up the door, as (x, y)."""
    fine = np.stack([np.interp(np.r_[up - .01, up, up + .01], BIN_DOOR_UP, axis) for axis in BIN_DOOR.T], 1)
    before, at, after = fine.reshape(3, -1, 2)
    along = unit(after - before)
    outwards = np.c_[-along[:, 1], along[:, 0]]
    return at, outwards * -np.sign(outwards[len(outwards) // 2, 0])


def _half_width(rows, inset):
    """Of a field at each row: it is round at its corners, and has no edge above or below itself."""
    depth = (np.minimum(rows - LOW, HIGH - rows) - inset).clip(0, ROUND - inset)
    return WIDE - ROUND + np.sqrt((ROUND - inset) ** 2 - (ROUND - inset - depth) ** 2)


def _painted(door, rows, ends):
    """The door cut into its frame, the rims and the fields; `ends` columns lie before the first field."""
    column, row = np.divmod(door.triangles, len(rows))
    across, up = column.min(1) - ends, row.min(1)
    corners = door.positions[door.triangles]
    real = np.linalg.norm(np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0]), axis=1) > 1e-9
    within = (across >= 0) & (across < 7) & (across != 3) & (up > 0) & (up < len(rows) - 2)
    sunk = within & (across % 4 == 1) & (up > 1) & (up < len(rows) - 3)
    frame, rims, fields = (door.part(real & chosen) for chosen in (~within, within & ~sunk, sunk))
    rims.normals = smooth_normals(rims.positions, rims.triangles)
    frame.colours *= FRAME
    fields.colours *= FIELD
    rims.colours *= RIM_SHADE + RIM_LIGHT * rims.normals[:, 1:2]
    return paint('pastel', frame, rims, fields)


def _print(rays):
    """A plane that climbs towards the nose, and a balloon: flat pieces just over the fields."""
    turn = np.array([[np.cos(CLIMB), np.sin(CLIMB)], [-np.sin(CLIMB), np.cos(CLIMB)]])
    at = np.array((.53, .33))
    plane = [_sticker(np.array(piece) @ turn + at, CREAM) for piece in PLANE]
    trail = [_sticker(np.array([(.011, .003), (-.011, .003), (-.011, -.003), (.011, -.003)]) @ turn + at + dash, GOLD)
             for dash in TRAIL]
    hull = np.array([*circle(rays, .042)[-(rays // 8):], *circle(rays, .042)[:rays * 5 // 8 + 1], (-.011, -.062),
                     (.011, -.062)])
    basket = [(.009, -.070), (-.009, -.070), (-.007, -.084), (.007, -.084)]
    return [*plane, *trail, _sticker(hull + BALLOON, CORAL), _sticker(hull * (.36, 1) + BALLOON, CREAM, .001),
            _sticker(np.array(basket) + BALLOON, GOLD)]


def _sticker(outline, tone, over=0):
    """A shape (along the module, up the door) on a field, as a fan round its middle."""
    points = np.r_[[outline.mean(0)], outline]
    place, outwards = _surface(points[:, 1])
    ring = np.arange(1, len(points))
    flat = Mesh(np.c_[place - outwards * (DEEP - .003 - over), points[:, 0]], np.c_[outwards, 0 * points[:, 0]],
                np.stack([0 * ring, ring, np.roll(ring, -1)], 1), colour=tone, gloss=.42)
    return flat.face_outwards()
