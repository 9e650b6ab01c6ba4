"""The row numbers under the bins, in the employer's colour on small pale signs that look to the aisle."""
import numpy as np

from kit import lettering, plate
from measures import MODULE, PITCH, ROWS
from meshio import colour
from model import Part, paint

BOARD = colour('#EFE4CC')            # as pale as the lip that they hang from: faces below them matter more
EXITS = 4                            # that row has no seats, and no number
HALF, ROUND = (.050, .021), .013
AT = (1.000, 1.626)                  # x and y of a sign's middle: it hangs from the bins' lip
BESIDE = .13                         # how far before its seats
# From the side: back, cushion, foot; each from where to where, and half its width
SEAT = [((-.0355, .0105), (-.0315, -.0060), .0034), ((-.0315, -.0060), (-.0185, -.0060), .0034),
        ((-.0285, -.0128), (-.0195, -.0128), .0014)]


def row_signs():
    """All of both sides, from the first row back."""
    signs = []
    first = ROWS[0] - MODULE / 2
    for number, row in enumerate((row for row in range(11) if row != EXITS), 1):
        for side in (1, -1):
            at = (side * AT[0], AT[1], first - PITCH * row + BESIDE)
            signs += [solid.turned('y', -90 * side).moved(at) for solid in _sign(str(number))]
    return [Part('row_signs', signs)]


def _sign(text):
    """Looks to +z: a seat, and the number of its row."""
    turns = zip(((1, 1), (-1, 1), (-1, -1), (1, -1)), ((0, 30, 60, 90), (90, 60, 30, 0)) * 2)
    corners = [(x * (HALF[0] - ROUND + ROUND * np.cos(a)), y * (HALF[1] - ROUND + ROUND * np.sin(a)))
               for (x, y), turn in turns for a in np.radians(turn)]
    number = lettering(text, .042, gloss=.3).moved((.018, 0, .002))
    seat = [plate(_bar(*bar), .002, .002, gloss=.3) for bar in SEAT]
    return [plate(corners, 0, 0, colour=BOARD, gloss=.5)] + paint('livery', number, *seat)


def _bar(start, end, half):
    """The outline of a bar with round ends."""
    ahead = np.arctan2(*np.subtract(end, start)[::-1])
    return [np.add(at, (half * np.cos(angle), half * np.sin(angle))) for at, turn in ((end, 0), (start, np.pi))
            for angle in ahead + turn + np.radians((-90, -45, 0, 45, 90))]
