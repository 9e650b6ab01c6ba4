"""On one's feet: standing, walking, stowing a bag, showing a ticket."""
import numpy as np

from .keys import FOLDED, HANG, NEAR, OFFERED, POCKET, READY, STAND, TEMPLE, Clip, Hand

HIP = Hand('hips', (.205, .120, .020), (-.30, -.55, .78), (-.85, .1, -.5), (1, .1, -.45), 24)
BAG_LOW = Hand('chest', (.255, -.290, .030), (.02, -1, .02), (-1, 0, 0), (.35, 0, -1), 62, 24)
BAG_LIFTED = Hand('chest', (.150, -.020, .260), (-.10, -.10, 1), (-.98, .05, -.1), (.55, -.8, -.3), 60, 24)
BIN = Hand('floor', (.150, 1.660, .270), (-.10, .55, .85), (-.98, .1, -.1), (.45, -.35, .6), 40)
# the same from the aisle, with the bin beside one
OVERHEAD = Hand('floor', (.580, 1.690, -.060), (.93, .25, -.10), (.1, -.95, .3), (.3, -.9, -.3), 50)
BESIDE = Hand('chest', (.330, -.060, .100), (.50, -.85, -.05), (-.86, -.50, 0), (.5, -.5, -.7), 60, 24)
BEFORE = Hand('chest', (.040, -.190, .330), (-.35, -.75, .55), (-.55, -.3, -.75), (.8, -.5, -.2), 60, 24)

ON_LEFT = STAND.at(0, place=(.036, -.013, 0, 0), hips=(0, 3, 3.5), spine=(0, -1, -3), chest=(1, -3, -2),
                   head=(0, 2, 1.5), left=HANG.moved(x=-.010), right=HANG.moved(x=.012, z=.012))
WAITING = ON_LEFT.at(0, right=HIP, left=HANG.moved(x=-.015, z=.02), chest=(-1, -5, -3),
                     right_foot=(.120, .085, .020, 0, 12, .30))
ATTENDING = STAND.at(0, left=FOLDED, right=FOLDED.moved(y=-.018, z=.022), chest=(-2, 0, 0), head=(1, 0, 0))
TIPTOE = STAND.at(0, place=(0, .018, .030, 0), hips=(-3, 0, 0), chest=(-5, 0, 0), neck=(-7, 0, 0), head=(-17, 0, 0),
                  left_foot=(.095, .118, .0, 18, 4, .12), right_foot=(.095, .118, .0, 18, 4, .12))
# head under the bins, hips back: two who meet at the end of a row would knock heads
STOOPED = STAND.at(0, place=(0, -.100, -.045, 0), hips=(12, 0, 0), spine=(8, 0, 0), chest=(5, 0, 0), neck=(0, 0, 0),
                   head=(-10, 0, 0), hands=READY.moved(x=-.03, y=.13, z=.02))


def there_and_back(keys, half):
    """A cycle whose second half is the first one mirrored."""
    return keys + [key.mirrored(key.time + half) for key in keys]


def footstep(z, y=0, pitch=0, out=.10):
    return (.070, .085 + y, z, pitch, 3, out)


def stride(time, left, right, sway, height, sink, pitch=3, twist=6, swing=.17, tilt=0):
    """A key of the walk: `twist` turns the hips with the forward foot, the chest and the arms go against it."""
    forward = HANG.moved(z=swing, y=.030 + max(swing, 0) * .30, x=-.035)
    return STAND.at(time, place=(sway, height, 0, 0), left_foot=left, right_foot=right, hips=(pitch, -twist, tilt),
                    spine=(0, twist * .6, -tilt * .6), chest=(0, twist, -tilt * .4), neck=(0, -twist * .3, 0),
                    head=(sink - pitch, -twist * .3, 0), left=HANG.moved(z=-swing * .95, x=-.015), right=forward)


# While it bears weight, a foot goes back at exactly 1.1 m/s: the speed for which the walk is made.
WALK = there_and_back([
    stride(.00, footstep(.285, .012, -18), footstep(-.255, .036, 24), 0, -.030, 1.5, twist=7, swing=.15),
    stride(.08, footstep(.205), footstep(-.305, .085, 42), .006, -.036, 3, twist=6, swing=.14, tilt=1.5),
    stride(.21, footstep(.062), footstep(-.130, .122, 40), .015, -.016, 1, twist=2, swing=.05, tilt=2.5),
    stride(.34, footstep(-.081), footstep(.165, .060, 8), .014, -.008, 0, twist=-2, swing=-.05, tilt=1.5),
    stride(.44, footstep(-.191, .012, 10), footstep(.295, .034, -16), .006, -.020, .5, twist=-6, swing=-.135),
], .5)


def between_rows(key, way=1):
    """The pose turned along a row, where there is room to bow: leant back over the cushions, clear of the seats ahead.

    To the left, or with -1 to the right. The body is turned a little less than the way that it goes.
    """
    yaw = 80 * way
    sin, cos = np.sin(np.radians(yaw)), np.cos(np.radians(yaw))

    def foot(side, x, y, z, pitch, turn, out):
        knee = (side * out * cos + sin) / (cos - side * out * sin)
        return side * way * z, y, -side * way * x, pitch, turn + side * yaw, side * knee

    x, y, z, seated = key.place
    pitch, turn, roll = key.bones['hips']
    return key.at(key.time, key.pace, place=(way * z, y, -way * x - .13, seated), hips=(pitch, turn + yaw, roll),
                  left_foot=foot(1, *key.left_foot), right_foot=foot(-1, *key.right_foot))


def stooping(key, stride):
    """A key of the walk with shorter steps, and the head down."""
    shorter = lambda foot: (.060, .085 + (foot[1] - .085) * stride, foot[2] * stride, foot[3] * stride, *foot[4:])
    pitch, turn, roll = key.bones['hips']
    x, y, z, _ = key.place
    return key.at(key.time, place=(x * .5, y - .080, z - .045, 0), left_foot=shorter(key.left_foot),
                  right_foot=shorter(key.right_foot), hips=(pitch + 11, turn * .5, roll), spine=STOOPED.bones['spine'],
                  chest=STOOPED.bones['chest'], neck=(0, 0, 0), head=(-10, 0, 0), hands=STOOPED.left)


CLIPS = [
    Clip('stand', 4, [STAND.at(0), STAND.at(2, place=(.004, -.002, .003, 0), chest=(.6, 0, .3), head=(-.5, 1.5, 0))],
         loop=True),
    Clip('standShift', 9, [
        ON_LEFT.at(0), ON_LEFT.at(2.0, head=(2, 9, 2)), ON_LEFT.at(3.3, head=(0, 4, 1), place=(.039, -.014, 0, 0)),
        STAND.at(3.9, place=(.004, -.012, .004, 0), head=(4, -3, 0)),
        ON_LEFT.mirrored(4.6), ON_LEFT.at(0, head=(-1, 12, 0)).mirrored(6.4), ON_LEFT.mirrored(7.8),
        STAND.at(8.4, place=(-.004, -.012, .004, 0), head=(4, 3, 0))], loop=True),
    Clip('standAttend', 7, [
        ATTENDING.at(0), ATTENDING.at(1.6, head=(1, 14, 2), chest=(-2, 4, 0), place=(.010, -.003, 0, 0)),
        ATTENDING.at(3.0, head=(0, 13, 1), chest=(-2, 4, 0), place=(.010, -.003, 0, 0)),
        ATTENDING.at(4.2, head=(2, -12, -2), chest=(-2, -3, 0), place=(-.008, -.003, 0, 0)),
        ATTENDING.at(5.6, head=(0, -10, -1), chest=(-2, -3, 0), place=(-.008, -.003, 0, 0))],
         loop=True, faces=((0, 'content'),)),
    Clip('standWait', 6, [
        WAITING.at(0), WAITING.at(1.5, head=(-3, 16, 3)), WAITING.at(2.6, head=(-2, 15, 3)),
        WAITING.at(3.2, head=(9, -4, -2)),
        *(WAITING.at(3.5 + .15 * i, head=(9, -4, -2),
                     right_foot=(.120, .085 + .006 * (i % 2), .020, -15 * (i % 2), 12, .30))
          for i in range(7)),
        WAITING.at(5.2, head=(2, 2, 0))], loop=True),
    Clip('walk', 1.0, WALK, loop=True, breath=0, loose=.6, speed=1.1),
    Clip('sidestep', 1.0, [between_rows(stooping(key, .55)) for key in WALK], loop=True, breath=0, loose=.6,
         speed=.605),
    Clip('carryBag', 1.0, [STAND.at(0, right=BAG_LOW), STAND.at(.5, right=BAG_LOW.moved(z=.015, y=.003))],
         loop=True, parts=('right',), breath=0),
    Clip('stow', 2.4, [
        STAND.at(0, right=BAG_LOW),
        STAND.at(.30, place=(0, -.050, -.01, 0), chest=(7, 0, 0), head=(-10, 0, 0), right=BAG_LOW.moved(y=.03, z=.06),
                 left=READY),
        STAND.at(.70, hips=(-3, 0, 0), chest=(-4, 0, 0), head=(-14, 0, 0), right=BAG_LIFTED,
                 left=BAG_LIFTED.moved(y=-.10, curl=14)),
        TIPTOE.at(1.15, hands=BIN, pace='early'),
        TIPTOE.at(1.48, place=(0, .018, .110, 0), hips=(2, 0, 0), chest=(5, 0, 0),
                  hands=BIN.moved(y=.02, z=.24, curl=4)),
        STAND.at(1.95, chest=(-2, 0, 0), head=(-10, 0, 0), hands=NEAR.moved(y=.10, curl=12)), STAND.at(2.35)],
         events=((1.05, 'PlaceSuitcase'),), faces=((.2, 'intent'), (1.7, 'content')), breath=0),
    Clip('takeDown', 1.2, [             # over the walk, from the bin on the side of the hand that carries the bag
        STAND.at(0, right=HANG), STAND.at(.16, right=TEMPLE),
        STAND.at(.28, right=OVERHEAD, head=(-8, -30, 0), pace='early'),
        STAND.at(.42, right=OVERHEAD.moved(x=-.03), head=(-6, -28, 0)), STAND.at(.62, right=BESIDE, head=(4, -14, 0)),
        STAND.at(.95, right=BAG_LOW), STAND.at(1.2, right=BAG_LOW)], parts=('head', 'right'), breath=0, loose=.3),
    Clip('takeDownAcross', 1.2, [       # from the other side, and from hand to hand
        STAND.at(0), STAND.at(.16, left=TEMPLE),
        STAND.at(.28, left=OVERHEAD, head=(-8, 30, 0), pace='early'),
        STAND.at(.42, left=OVERHEAD.moved(x=-.03), right=READY, head=(-6, 28, 0)),
        STAND.at(.58, left=BESIDE, head=(2, 16, 0)),
        STAND.at(.74, hands=BEFORE, head=(10, 4, 0)), STAND.at(.84, hands=BEFORE, head=(8, 0, 0)),
        STAND.at(1.08, right=BAG_LOW), STAND.at(1.2, right=BAG_LOW)], parts=('head', 'left', 'right'), breath=0,
         loose=.3),
    Clip('ticket', 1.6, [
        STAND.at(0), STAND.at(.4, right=POCKET, head=(12, -8, 0)), STAND.at(.8, right=NEAR, head=(10, -3, 0)),
        STAND.at(1.3, right=OFFERED.moved(x=.01, y=-.13, z=.04, fingers=(-.1, -.5, .85)), chest=(4, 6, 0),
                 head=(-3, -5, 3))],
         faces=((.9, 'hopeful'),)),
]
