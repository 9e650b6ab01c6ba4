"""What clips are made of: hands, key poses, and the poses that many clips share.

Metres and seconds for the reference adult. Angles in degrees: (pitch forward, yaw left, roll: left side up).
A key says only what differs from the pose that it is made from; `motion.py` does the rest. A hand that is placed on
the 'floor', the 'head' or the 'lap' gets there on every body: the game stretches the arm as far as it takes.
"""
from dataclasses import dataclass, field, replace

import numpy as np

from motion import euler, turn


@dataclass(frozen=True)
class Hand:
    """Where a hand is, told for the left one; the right one mirrors it."""
    on: str                             # the bone that carries the place, 'floor', or 'lap': y from the thigh's top
    at: tuple                           # the wrist, from that bone's joint
    fingers: tuple                      # where the fingers point
    palm: tuple                         # where the palm looks
    elbow: tuple = (.35, -.3, -.9)      # where the elbow points
    curl: float = 16                    # how far the fingers close
    thumb: float = 6
    along: float = .072                 # from the wrist to the middle of what it holds

    def moved(self, x=0, y=0, z=0, **changes):
        return replace(self, at=(self.at[0] + x, self.at[1] + y, self.at[2] + z), **changes)

    def tilted(self, pitch, roll=0):
        """Turned about the thing that it holds."""
        q, hold = euler(pitch, 0, roll), self.to_grip()
        return replace(self, at=tuple(self.at + hold - turn(q, hold)), fingers=tuple(turn(q, self.fingers)),
                       palm=tuple(turn(q, self.palm)))

    def holding(self, x, y, z):
        """The same grip with the thing's middle at this place."""
        return replace(self, at=tuple(np.array([x, y, z]) - self.to_grip()))

    def to_grip(self):
        """From the wrist to the middle of what the hand holds."""
        fingers, palm = np.array(self.fingers, float), np.array(self.palm, float)
        return fingers / np.linalg.norm(fingers) * self.along + palm / np.linalg.norm(palm) * .040


@dataclass(frozen=True)
class Key:
    """One pose. Feet: ankle x, y, z, pitch, yaw, how far the knee points out."""
    left: Hand
    right: Hand
    place: tuple = (0, 0, 0, 0)         # how far the hips are moved: x, y, z; and how far seated, 0 to 1
    left_foot: tuple = (.095, .085, -.014, 0, 4, .12)
    right_foot: tuple = (.095, .085, -.014, 0, 4, .12)
    bones: dict = field(default_factory=dict)
    time: float = 0
    pace: str = 'even'                  # on the way here: even; late: slow, then fast; early: fast, then soft

    def at(self, time, pace='even', hands=None, **changes):
        """A key made from this one. `hands` sets both; names of bones take angles."""
        known = ('left', 'right', 'place', 'left_foot', 'right_foot')
        bones = {**self.bones, **{name: angles for name, angles in changes.items() if name not in known}}
        changes = {name: value for name, value in changes.items() if name in known}
        if hands:
            changes.update(left=hands, right=hands)
        return replace(self, time=time, pace=pace, bones=bones, **changes)

    def later(self, time):
        return replace(self, time=time, pace='even')

    def mirrored(self, time):
        """The same pose the other way round."""
        x, y, z, seated = self.place
        swap = {'L': 'R', 'R': 'L'}
        bones = {name[:-1] + swap.get(name[-1], name[-1]): (pitch, -yaw, -roll)
                 for name, (pitch, yaw, roll) in self.bones.items()}
        return Key(self.right, self.left, (-x, y, z, seated), self.right_foot, self.left_foot, bones, time, self.pace)


WHOLE, UPPER = ('legs', 'trunk', 'head', 'left', 'right'), ('trunk', 'head', 'left', 'right')


@dataclass(frozen=True)
class Clip:
    name: str
    length: float
    keys: list
    loop: bool = False
    parts: tuple = WHOLE                # with fewer, the clip lies over another one
    events: tuple = ()                  # (time, operation) or (time, operation, number)
    faces: tuple = ()                   # (time, expression from then on)
    mouth: tuple = ()                   # (time, bone of the mouth; None leaves it to the expression)
    breath: float = 1.0
    loose: float = 1.0                  # how far the upper body trails behind
    speed: float = 0.0                  # metres a second for which the feet are made


# ---- where hands go

HANG = Hand('chest', (.245, -.300, .040), (.05, -1, .18), (-1, 0, -.25), (.35, 0, -1), 20)
FOLDED = Hand('chest', (.075, -.185, .190), (-.95, -.22, .12), (-.05, -.35, -.94), (.9, -.55, -.2), 26)
LAP = Hand('lap', (.118, .026, .195), (-.46, -.16, .86), (-.12, -1, -.12), (.55, -.30, -.75), 30)
LAP_HELD = Hand('lap', (.075, .032, .235), (-.80, -.20, .56), (-.10, -.95, -.25), (.46, -.45, -.75), 24)
ARMREST = Hand('floor', (.218, .677, .090), (-.02, -.10, 1), (0, -1, -.1), (.14, -.6, -.8), 26)
READY = Hand('chest', (.185, -.205, .175), (-.38, -.10, .92), (-.60, -.80, 0), (.50, -.6, -.7), 16)
NEAR = Hand('chest', (.150, -.050, .210), (-.50, .06, .86), (-.86, .02, -.50), (.55, -.8, -.3), 42, 14)
OPEN_PALM = Hand('chest', (.185, -.040, .250), (.05, .30, .90), (-.40, .85, -.2), (.40, -.9, -.3), 12)
HELD_UP = Hand('chest', (.105, -.020, .235), (-.45, .45, .75), (-.10, .82, -.55), (.60, -.9, -.2), 30, 22)
# before the own chest: further aside, it would be in that of a neighbour; hardly closed, or the fingers would go through
# the money or the card that lies on them
OFFERED = Hand('chest', (.160, .160, .310), (.12, .25, .96), (-.20, .95, -.20), (.20, -1, -.1), 8, 26)
POCKET = Hand('hips', (.190, .130, .040), (-.25, -.80, .5), (-.9, .1, -.3), (.55, .1, -.9), 22)
HEART = Hand('chest', (.085, .020, .150), (-.88, .46, 0), (0, 0, -1), (.60, -.9, -.1), 10)
MOUTH = Hand('head', (.075, -.005, .155), (-.78, .56, .10), (-.10, -.05, -1), (.60, -.9, 0), 14)
TEMPLE = Hand('head', (.150, .060, .085), (-.10, .98, -.10), (-.92, -.10, -.35), (.40, -.8, .5), 18)
BROW = Hand('head', (.105, .150, .160), (-.90, .42, .02), (0, -.05, -1), (.65, -.6, .4), 12)

STAND = Key(HANG, HANG)
# Feet far back and knees apart, so that from ahead the knee ends the leg: hanging shins look as if they stood.
SEATED_FOOT = (.108, .123, .175, 28, 9, .32)
FLAT_FOOT = (.100, .085, .350, 0, 5, .04)
SIT = Key(LAP, LAP, (0, 0, 0, 1), SEATED_FOOT, SEATED_FOOT,
          {'hips': (-10, 0, 0), 'spine': (2, 0, 0), 'chest': (3, 0, 0), 'neck': (5, 0, 0), 'head': (0, 0, 0)})
SLUMPED = SIT.at(0, hips=(-13, 0, 0), spine=(5, 0, 0), chest=(5, 0, 0), place=(0, -.004, .030, 1))


def look(yaw, pitch=0, tilt=0, lean=0):
    """The angles of somebody who looks that way: the head does most of it, neck and chest the rest."""
    return dict(chest=(3 + lean * .6, yaw * .18, 0), spine=(2 + lean * .4, yaw * .06, 0),
                neck=(5 + (pitch - lean) * .3, yaw * .28, tilt * .3),
                head=((pitch - lean) * .7, yaw * .48, tilt * .7))


def aisle(pitch=0, tilt=0, lean=0):
    """Up at whoever stands in the aisle. Clips with a side are made for a seat left of it; the game mirrors them."""
    return look(-52, pitch - 14, tilt, lean)


def to_and_fro(start, step, count, *poses):
    """Keys that take the poses in turn."""
    return [poses[i % len(poses)].later(start + step * i) for i in range(count)]


def speech(start, end, glad=True):
    """A mouth that talks."""
    wide, shut = ('mouthOpen', 'mouthSoft') if glad else ('mouthRound', 'mouthSad')
    shapes = (wide, shut, 'mouthRound', shut, wide, 'mouthRound', shut)
    count = int((end - start) / .15)
    return tuple((round(start + .15 * i, 2), shapes[i % len(shapes)]) for i in range(count)) + ((end, None),)


def chewing(start, end):
    """Mostly with a smile, for it is good: lips pressed for longer look grim."""
    step, pressed = .55, .12
    return tuple((round(start + step * i + wait, 2), mouth) for i in range(int((end - start) / step))
                 for wait, mouth in ((0, 'mouthSoft'), (pressed, 'mouthSmile'))) + ((end, None),)
