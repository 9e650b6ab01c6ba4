"""Enjoying what was served: taking it from the tray, drinking, eating, wiping, getting comfortable."""
from dataclasses import replace

import numpy as np

from .keys import ARMREST, HELD_UP, LAP, MOUTH, NEAR, SIT, TEMPLE, Clip, Hand, chewing, look, to_and_fro
from .sitting import RECLINED

TRAY = .712                             # height of a lowered tray, whose middle is 0.3 m before the seat's
ROUND = .054                            # what is round lies close to the thumb, so that the fingers reach round it
CUP_ON_TRAY = Hand('floor', (0, 0, 0), (-.30, 0, .95), (-.95, 0, -.30), (.45, -.6, -.7), 10, 4,
                   ROUND).holding(.115, TRAY + .030, .255)
CUP_STANDING = replace(CUP_ON_TRAY, curl=46, thumb=18)
CUP_LOW = Hand('chest', (.145, .060, .205), (-.52, .02, .86), (-.86, 0, -.50), (.45, -.85, -.3), 46, 18)
CUP_MOUTH = Hand('head', (0, 0, 0), (-.50, .04, .87), (-.87, 0, -.50), (.40, -1, .2), 46, 18,
                 ROUND).holding(0, -.070, .172)
SIP = CUP_MOUTH.tilted(-52).holding(.010, .014, .186)
LIPS, TO_RIM = np.array([0, .050, .124]), .145      # on a bottle, from the grip to its mouth


def from_bottle(fall, away=0.0):
    """A bottle at the lips, or a little before them, whose bottom is by so many degrees lower than its mouth."""
    level = Hand('head', (0, 0, 0), (-.51, .85, -.08), (-.84, -.49, .20), (.35, -1, .25), 46, 18, ROUND)
    hand = level.tilted(fall)
    to_mouth = np.cross(hand.palm, hand.fingers)
    return hand.holding(*(LIPS + [0, -away, away] - to_mouth / np.linalg.norm(to_mouth) * TO_RIM))


FORK_LOW = Hand('floor', (0, 0, 0), (-.10, -.50, .86), (-.20, -.86, -.48), (.60, -.6, -.5), 52,
                24).holding(.045, TRAY + .085, .250)
FORK_UP = Hand('head', (0, 0, 0), (-.61, .73, .30), (-.79, -.54, -.29), (.45, -.9, .2), 52, 24)
FORK_MOUTH = FORK_UP.holding(.062, -.006, .184)
# before the chest, where what is on the fork is seen
FORK_READY = Hand('chest', (.150, -.035, .215), (-.45, .40, .62), (-.66, -.62, -.30), (.50, -.8, -.4), 52, 24)
BOWL = Hand('chest', (.099, .000, .239), (-.62, .02, .78), (-.78, 0, -.62), (.45, -.85, -.3), 38, 16)
PICKING = Hand('chest', (.055, .165, .245), (-.45, -.72, .50), (-.50, -.30, -.80), (.85, -.4, -.1), 22, 6)
AT_LIPS = Hand('head', (0, 0, 0), (-.55, .78, -.10), (-.35, -.10, -.93), (.50, -.9, .1), 48, 26).holding(0, .045, .15)
# a sandwich lies on the fingers, the thumb on top
SLICE_LOW = Hand('chest', (.165, -.010, .200), (-.62, .12, .78), (-.16, .97, -.2), (.45, -.85, -.3), 12, 52, .105)
SLICE_ON_TRAY = replace(SLICE_LOW, on='floor').holding(-.015, TRAY + .065, .250)
BITING = Hand('head', (0, 0, 0), (-.80, .10, .42), (-.05, .97, -.25), (.60, -.95, 0), 12, 52,
              .105).holding(.006, .030, .168)
NAPKIN_ON_TRAY = Hand('floor', (.130, TRAY + .075, .190), (-.25, -.25, .93), (-.10, -.96, -.25), (.45, -.6, -.6), 10)
NAPE = Hand('head', (.165, .060, -.010), (-.45, .15, -.88), (-.85, -.1, .45), (.45, -.2, .85), 36, 16)
ABOVE = Hand('head', (.140, .250, .110), (-.35, .85, -.20), (-.90, -.40, -.1), (.55, -.4, .7), 40, 20)

DINING = SIT.at(0, right=FORK_LOW, left=ARMREST, **look(0, 14, 0, 8))
HOLDING, DRINKING = SIT.at(0, right=CUP_LOW), SIT.at(0, right=CUP_STANDING)
MUNCHING = SIT.at(0, right=SLICE_LOW)
SNACKING = SIT.at(0, left=BOWL, right=NEAR.moved(x=.03, y=.06, curl=24))


def sipping(raised, tilted, emptied, length):
    """A sip with the head back, and a long pause: in the hand, and standing on the tray with the hand still there."""
    return [HOLDING.at(0, **look(-3, 6)), HOLDING.at(.75, right=raised, **look(0, 2)),
            HOLDING.at(1.2, right=tilted, **look(0, -16)), HOLDING.at(2.0, right=emptied, **look(0, -22)),
            HOLDING.at(2.45, right=raised, **look(0, 0)), HOLDING.at(3.1, **look(0, 2, 4)),
            HOLDING.at(5.2, right=CUP_LOW.moved(y=-.015, x=.01), **look(10, 0, 3)),
            DRINKING.at(6.1, **look(4, 8, 2, 2)),
            DRINKING.at(7.4, **look(14, 0, 3)), DRINKING.at(length - 1.6, **look(-6, 2, -2)),
            HOLDING.at(length - .7, **look(-4, 4))]


CLIPS = [
    # a smile for the thing, one for whoever brought it; the cup is taken at 1.3 s with hardly a bow, and raised to them
    Clip('foodGrab', 2.5, [
        SIT.at(0, right=NEAR, **look(-16, 6)), SIT.at(.4, right=NEAR.moved(x=.05, y=.08, curl=10), **look(-18, 8, 5)),
        HOLDING.at(.85, right=CUP_ON_TRAY.moved(y=.08, z=-.06), **look(-14, 2, 5, 2)),
        HOLDING.at(1.15, right=CUP_ON_TRAY, **look(-14, 9, 3, 5)),
        HOLDING.at(1.32, right=CUP_ON_TRAY.moved(curl=46, thumb=18), **look(-14, 9, 3, 5)),
        HOLDING.at(1.85, right=CUP_LOW.moved(x=.02, y=.055, z=.03), **look(-14, -4, 6)),
        HOLDING.at(2.4, right=CUP_LOW.moved(x=.01, y=.03, z=.02), **look(-10, -1, 3))],
         events=((.5, 'LookAtCrew', 6), (1.3, 'GrabMoment'), (1.4, 'LookAtCrew', 13)),
         faces=((0, 'delighted'), (2.3, 'content'))),
    # the same for a sandwich: the palm comes from below, so that it never stands on edge
    Clip('sandwichGrab', 2.5, [
        SIT.at(0, right=NEAR, **look(-14, 8)), SIT.at(.4, right=NEAR.moved(x=.05, y=.08, curl=10), **look(-12, 10, 5)),
        MUNCHING.at(.9, right=SLICE_ON_TRAY.moved(y=.05, z=-.06, thumb=8), **look(-10, 6, 4, 3)),
        MUNCHING.at(1.2, right=SLICE_ON_TRAY.moved(thumb=8), **look(-6, 14, 2, 6)),
        MUNCHING.at(1.34, right=SLICE_ON_TRAY, **look(-6, 14, 2, 6)),
        MUNCHING.at(1.8, **look(-14, -2, 5)), MUNCHING.at(2.4, **look(-8, 4))],
         events=((.5, 'LookAtCrew', 6), (1.3, 'GrabMoment'), (1.45, 'LookAtCrew', 10)),
         faces=((0, 'delighted'), (2.3, 'content'))),
    Clip('drink', 11, sipping(CUP_MOUTH, SIP, SIP.tilted(-12).moved(y=.012), 11),
         loop=True, faces=((0, 'content'), (1.1, 'enjoying'), (3.2, 'content')),
         mouth=((1.1, 'mouthRound'), (2.2, None))),
    Clip('drinkBottle', 12, sipping(from_bottle(50, .02), from_bottle(9), from_bottle(4), 12),
         loop=True, faces=((0, 'content'), (1.1, 'enjoying'), (3.2, 'content')),
         mouth=((1.0, 'mouthRound'), (2.25, None))),
    Clip('eatStart', 2.4, [
        SIT.at(0), SIT.at(.45, right=NEAR.moved(y=.06, curl=52, thumb=24), left=ARMREST, **look(-8, 14, 5)),
        SIT.at(.95, right=NEAR.moved(y=.03, curl=52, thumb=24), left=ARMREST, **look(-14, -2, 3)),
        DINING.at(1.6, right=FORK_LOW.moved(y=.05, x=.04), **look(0, 15, 4, 9)), DINING.at(2.3)],
         events=((.6, 'LookAtCrew', 10),), faces=((0, 'delighted'), (1.8, 'enjoying'), (2.3, 'content'))),
    # Half of it fills the fork and holds it, with the face up: beside the crew, that is all they do.
    Clip('eatPlate', 7.2, [
        DINING.at(0, right=FORK_READY, **look(2, 4, 2, 4)),
        DINING.at(.7, right=FORK_MOUTH.moved(z=.03), **look(0, 4, 0, 7)),
        DINING.at(.95, right=FORK_MOUTH, **look(0, 2, 0, 8)), DINING.at(1.2, right=FORK_MOUTH, **look(0, 2, 0, 8)),
        DINING.at(1.9, right=FORK_LOW.moved(y=.07, x=.07, z=-.03), **look(4, 3, 2, 5)),
        DINING.at(3.0, right=FORK_LOW.moved(y=.06, x=.06, z=-.02), **look(7, 2, 4, 4)),
        DINING.at(3.5, right=FORK_LOW.moved(y=-.018, x=-.02), **look(2, 10, 0, 6)),
        DINING.at(3.8, right=FORK_LOW.moved(y=.015, x=-.03), **look(0, 9, 0, 6)),
        DINING.at(4.5, right=FORK_READY, **look(-5, 2, -3, 4)),
        DINING.at(6, right=FORK_READY.moved(x=.012, y=-.010), **look(6, 1, 3, 4))],
         loop=True, events=((0, 'BiteActive', 1), (1.25, 'BiteActive', 0), (3.65, 'BiteActive', 1)),
         faces=((0, 'content'), (1.3, 'enjoying'), (2.9, 'content')),
         mouth=((.5, 'mouthOpen'),) + chewing(1.15, 3.4)),
    Clip('eatBowl', 4.4, [
        SNACKING.at(0, **look(4, 12)), SNACKING.at(.55, right=PICKING.moved(y=.03), **look(6, 17)),
        SNACKING.at(.85, right=PICKING.moved(curl=46, thumb=26), **look(6, 18)),
        SNACKING.at(1.5, right=AT_LIPS, **look(0, 0)),
        SNACKING.at(1.75, right=AT_LIPS.moved(z=-.01, curl=26), **look(0, -3)), SNACKING.at(2.4, **look(-5, 0, 2)),
        SNACKING.at(3.6, **look(-9, 1, 3))],
         loop=True, events=((.85, 'SnackHandPiece', 1), (1.65, 'SnackHandPiece', 0)), faces=((0, 'content'),),
         mouth=((1.3, 'mouthOpen'),) + chewing(1.75, 3.6)),
    Clip('eatHand', 5, [
        MUNCHING.at(0, **look(-4, 12)), MUNCHING.at(.8, right=BITING.moved(z=.03), **look(0, 6, 0, 6)),
        MUNCHING.at(1.1, right=BITING, **look(0, 8, 0, 8)),
        MUNCHING.at(1.4, right=BITING.moved(z=.05, y=-.02), **look(3, -2, 2, 3)),
        MUNCHING.at(2.1, **look(5, 0, 4)), MUNCHING.at(3.4, **look(10, -2, -2)), MUNCHING.at(4.3, **look(-2, 9))],
         loop=True, faces=((0, 'content'), (1.4, 'enjoying'), (2.8, 'content')),
         mouth=((.6, 'mouthOpen'),) + chewing(1.15, 4)),
    Clip('napkin', 4.8, [
        SIT.at(0), SIT.at(.28, right=NEAR.moved(y=.08, z=-.05, curl=10), **look(-14, -2, 4)),
        SIT.at(.58, right=NAPKIN_ON_TRAY, **look(-14, 9, 3, 5)),
        SIT.at(.75, right=NAPKIN_ON_TRAY.moved(curl=30), **look(-14, 9, 3, 5)),
        *to_and_fro(1.4, .3, 5, SIT.at(0, right=MOUTH.moved(x=.045, y=-.045, z=.012, curl=22), **look(-6, -6, 3)),
                    SIT.at(0, right=MOUTH.moved(x=.01, y=-.055, z=.016, curl=22), **look(-12, -5, 3))),
        SIT.at(3.1, right=NEAR.moved(y=.08), **look(-4, 12)),
        SIT.at(3.6, right=NAPKIN_ON_TRAY.moved(curl=24), **look(-12, 10, 0, 5)),
        SIT.at(4.1, right=NEAR.moved(y=.03, z=-.07, curl=12), **look(-12, -4, 4)), SIT.at(4.7)],
         events=((.7, 'LookAtCrew', 6), (3.7, 'LookAtCrew', 9)),
         faces=((0, 'delighted'), (1.3, 'content'), (3.8, 'delighted'))),
    Clip('pillow', 3.4, [
        SIT.at(0, right=NEAR), SIT.at(.6, hands=HELD_UP.moved(x=.05), **look(0, 16)),
        SIT.at(1.3, right=ABOVE.moved(y=-.12, x=.06), left=NEAR, **look(0, 12, 0, 10)),
        SIT.at(1.8, hands=NAPE, **look(0, 14, 0, 12)),
        SIT.at(2.2, hands=NAPE.moved(y=-.02), **look(0, 4, 3, 2)), RECLINED.at(2.8, hands=NEAR.moved(curl=14)),
        RECLINED.at(3.35)],
         events=((0, 'LookAtCrew', 6), (1.8, 'PlacePillow')), faces=((0, 'delighted'), (.8, 'content'), (2.3, 'savouring'))),
    Clip('headphones', 3, [
        SIT.at(0, right=NEAR), SIT.at(.6, hands=HELD_UP.moved(x=.04), **look(0, 20)),
        SIT.at(1.25, hands=ABOVE, **look(0, 8)),
        SIT.at(1.6, hands=TEMPLE.moved(x=.03, z=-.04), **look(0, 2)),
        SIT.at(2.0, hands=TEMPLE.moved(x=.03, z=-.04), **look(0, 0, 5)),
        SIT.at(2.9)], events=((0, 'LookAtCrew', 6), (1.45, 'PlaceHeadphones')),
         faces=((0, 'delighted'), (.8, 'content'), (1.9, 'savouring'))),
    Clip('listen', 4.48, to_and_fro(
        0, .28, 16, SIT.at(0, **look(3, 6, 4, 1)), SIT.at(0, right=LAP.moved(curl=4), **look(0, -3)),
        SIT.at(0, **look(-3, 6, -4, 1)), SIT.at(0, right=LAP.moved(curl=4), **look(0, -3))),
         loop=True, faces=((0, 'savouring'), (2.8, 'content')), loose=.5),
]
