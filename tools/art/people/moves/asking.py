"""Dealing with the crew from a seat: ordering, paying, showing a pass, playing a card, asking after something lost."""
from .keys import (ARMREST, BROW, HEART, HELD_UP, LAP_HELD, NEAR, OFFERED, OPEN_PALM, POCKET, READY, SIT, Clip, Hand,
                   aisle, look, speech, to_and_fro)

# beside the head and above it, so that from the aisle the hand covers no face
RAISED = Hand('chest', (.225, .575, .090), (.10, 1, .05), (-.10, -.05, 1), (.22, -.9, .35), 8, 10)
BECKONING = Hand('chest', (.205, .125, .275), (.10, .96, .26), (-.30, -.20, .93), (.40, -.9, 0), 12, 8)
# on the way up and down: the elbow keeps out of the aisle, where the trolley is
LIFTED = Hand('chest', (.200, .050, .215), (-.30, .42, .85), (-.80, .02, -.50), (.12, -1, -.10), 24, 12)
# before the shoulder: straight from one to the other, the arm would swing out into a neighbour
PASSING = Hand('chest', (.185, .320, .280), (.05, .97, .22), (-.30, -.15, .94), (.22, -.95, .05), 14, 10)
POINTING = Hand('chest', (.130, .170, .290), (.72, .20, .66), (.10, -.95, .15), (.10, -.95, -.2), 6, 30)
SCRATCHING = Hand('chest', (.085, .085, .235), (-.72, -.35, .60), (-.30, -.80, -.50), (.80, -.6, -.2), 52, 28)
# in circles
STOMACH = [Hand('chest', (x, y, .185), (-.94, .05, .10), (-.05, -.10, -1), (.85, -.55, -.2), 14)
           for x, y in ((.050, -.130), (.085, -.155), (.050, -.180), (.020, -.155))]
WATCH = Hand('chest', (.055, -.050, .235), (-.95, .15, .20), (0, -.95, .25), (.70, -.7, -.1), 40, 16)
TAPPING = Hand('chest', (.020, .030, .240), (.35, -.75, .40), (.25, -.55, -.75), (.80, -.5, -.1), 30, 20)
FIST = Hand('chest', (.215, .330, .170), (0, 1, .10), (-.75, 0, -.65), (.45, -.85, .2), 84, 36)
PLACARD = Hand('chest', (.020, .270, .245), (-.55, .70, .45), (.72, .66, -.15), (.55, -.8, .1), 0, 20)
SHRUG = Hand('chest', (.235, .010, .220), (.45, .20, .86), (-.10, .97, -.15), (.20, -.9, -.4), 8)
KNEE = Hand('hips', (.130, .110, .290), (-.10, -.35, .93), (0, -.93, -.35), (.45, -.45, -.7), 18)

# for what is brought: beside the trolley's drinks and above them; from further in, over the seat ahead, where it is seen
# before no neighbour's face, or before the neighbour
HELD_OUT = Hand('floor', (.330, 1.240, .450), (.36, .16, .92), (-.16, .97, -.16), (.34, -.92, -.2), 12, 16)
OVER_SEAT = Hand('floor', (.205, 1.185, .330), (.25, .15, .95), (-.06, .99, -.10), (.10, -.95, .30), 10, 16).tilted(16)
BEFORE_NEIGHBOUR = Hand('floor', (.200, 1.070, .265), (.75, .12, .62), (-.12, .98, -.05), (-.15, -1, .10), 12, 16)

EXPECTING = SIT.at(0, left=LAP_HELD.moved(z=.03), right=LAP_HELD.moved(x=.03, z=.05, y=.012), **look(-22, -6))
# out of the seat's corner, to see how far the trolley is
CRANING = SIT.at(0, place=(-.025, .006, .020, 1), hips=(-5, -6, 6), left=LAP_HELD, right=ARMREST.moved(x=.025, z=-.03, thumb=2),
                 **look(-28, -8, 0, 4))
OFFERING = SIT.at(0, right=OFFERED, left=ARMREST, **aisle(0, 0, 5))
# high and ahead, where somebody who stands in the aisle can see it
SHOWING = OFFERING.at(0, right=PLACARD)
CARD = SIT.at(0, right=HELD_UP, left=SCRATCHING, **look(0, 30, 0, 5))
# to somebody behind the right shoulder
TURNED = SIT.at(0, place=(-.010, 0, .030, 1), hips=(-2, -20, 0), spine=(4, -17, 0), chest=(4, -22, 3),
                neck=(0, -22, 0), head=(-6, -34, 4), right=RAISED,
                left=Hand('floor', (-.175, .690, .130), (-.55, -.05, .83), (-.1, -1, 0), (.6, -.6, -.5), 46))
SEARCHING = SIT.at(0, right=POCKET, left=KNEE, **look(-34, 34, 0, 12))


def calling(hand, beat, low=False):
    """The hand next to the aisle goes up, moves to and fro, and is taken down again. It lies over any seated pose."""
    def key(time, where, pace='even'):
        return EXPECTING.at(time, pace, right=where)

    way = [LIFTED] if low else [LIFTED, PASSING]
    up = [key(.3 * number, where) for number, where in enumerate([READY, *way])]
    top = .3 * len(up)
    down = top + .35 + beat * 4
    return [*up, key(top, hand, 'early'),
            *to_and_fro(top + .3, beat, 4, key(0, hand.tilted(0, 8).moved(x=.015)), key(0, hand.tilted(0, -8))),
            *(key(down + .3 * number, where) for number, where in enumerate(way[::-1])),
            key(down + .3 * len(way) + .2, READY)]


def fetching(*more, shown=OFFERING):
    """Out of the pocket and towards the aisle."""
    return [SIT.at(0), SIT.at(.35, right=POCKET, **look(-18, 16)), SIT.at(.7, right=NEAR, left=ARMREST, **look(-24, 6)),
            shown.at(1.2, pace='early'), *more]


def pocketing(length, shown=OFFERING):
    return [shown.at(0), shown.at(.3, **aisle(12, 0, 5)), SIT.at(.8, right=NEAR, **look(-24, 8)),
            SIT.at(1.25, right=POCKET, **look(-16, 14)), SIT.at(length - .1)]


def reaching(towards, lean, out, rise=.022):
    """Leaning over to somebody who brings the very thing, with a hand out for it that hardly keeps still."""
    def key(time, nod, tilt, out):
        return SIT.at(time, hips=(lean, 0, 0), place=(0, rise, .045, 1), **look(towards, -4 + nod, tilt, 4),
                      right=out, left=ARMREST)

    return [key(0, 0, 4, out), key(.55, 2, 5, out.moved(y=.014, curl=24)), key(1.1, -1, 4, out.moved(z=.012)),
            key(1.9, 0, 1, out.moved(y=-.006, curl=16)), key(2.6, 1, 2, out.moved(y=.010, z=.006))]


CLIPS = [
    Clip('order', 7, [EXPECTING.at(0), EXPECTING.at(1.8, **look(-26, -9, -3, 3)), EXPECTING.at(4, **look(-16, -4, 4, 1)),
                      EXPECTING.at(5.6, **look(-24, -8, 2, 2))], loop=True, faces=((0, 'hopeful'), (3.6, 'friendly'))),
    Clip('orderLeant', 8, [CRANING.at(0), CRANING.at(2.2, **look(-34, -10, 5, 5)), CRANING.at(5, **look(-22, -6, -3, 3))],
         loop=True, faces=((0, 'friendly'), (3, 'hopeful'))),
    Clip('call', 3.4, calling(RAISED, .3), parts=('right',), faces=((0, 'hopeful'), (.9, 'delighted')), breath=0),
    Clip('callLow', 2.7, calling(BECKONING, .26, low=True), parts=('right',), faces=((0, 'friendly'),), breath=0),
    # whoever waits long: a hand on the empty stomach, or a look at the watch
    Clip('callHungry', 4, [
        EXPECTING.at(0, right=READY), *to_and_fro(.5, .32, 8, *(EXPECTING.at(0, right=place) for place in STOMACH)),
        EXPECTING.at(3.2, right=OPEN_PALM.moved(y=-.05)), EXPECTING.at(3.9, right=READY)], parts=('right',),
         faces=((0, 'savouring'), (1.4, 'worried'), (2.8, 'hopeful')), breath=0),
    Clip('callWatch', 3.6, [
        EXPECTING.at(0, hands=READY), EXPECTING.at(.5, left=WATCH, right=NEAR),
        *to_and_fro(.8, .17, 8, EXPECTING.at(0, left=WATCH, right=TAPPING.moved(y=.028)),
                    EXPECTING.at(0, left=WATCH, right=TAPPING)),
        EXPECTING.at(2.5, left=WATCH.moved(y=-.03), right=OPEN_PALM.moved(y=-.04)), EXPECTING.at(3.5, hands=READY)],
         parts=('left', 'right'), faces=((0, 'startled'), (.8, 'impatient'), (2.5, 'hopeful')), breath=0),
    Clip('orderBack', 5, [
        TURNED.at(0), *to_and_fro(.3, .35, 5, TURNED.at(0, right=RAISED.tilted(0, 8).moved(x=.015)),
                                  TURNED.at(0, right=RAISED.tilted(0, -8), head=(-8, -36, 6))),
        TURNED.at(2.6), TURNED.at(4.2, head=(-3, -32, 2))],
         loop=True, faces=((0, 'hopeful'), (2.6, 'friendly'))),
    # up before the chest first, past the trolley
    Clip('reachOut', .40, [EXPECTING.at(0, right=READY), EXPECTING.at(.18, right=LIFTED.moved(x=-.03, y=.10)),
                           reaching(-24, 4, HELD_OUT)[0].later(.38)], faces=((0, 'delighted'),)),
    Clip('reach', 3.2, reaching(-24, 4, HELD_OUT), loop=True, faces=((0, 'delighted'),)),
    Clip('reachOver', 3.2, reaching(-32, 4, OVER_SEAT), loop=True, faces=((0, 'delighted'),)),
    # a child gets up a little to see over the seat ahead
    Clip('reachHigh', 3.2, reaching(-32, 4, OVER_SEAT, rise=.15), loop=True, faces=((0, 'delighted'),)),
    Clip('reachAcross', 3.2, reaching(-34, 5, BEFORE_NEIGHBOUR), loop=True, faces=((0, 'delighted'),)),
    Clip('fixWindow', 5, [
        SIT.at(0, right=BROW.moved(z=.04), **look(30, 4)),
        SIT.at(.8, right=BROW.moved(z=.04), left=POINTING, **look(48, 0)),
        SIT.at(1.3, right=NEAR, left=POINTING.moved(x=-.04), **look(40, 0)),
        SIT.at(2.1, left=POINTING, **look(-30, -14)),
        *to_and_fro(2.4, .25, 4, SIT.at(0, left=POINTING.moved(x=-.04), **look(-32, -14, 4)),
                    SIT.at(0, left=POINTING, **look(-32, -12, 4))),
        SIT.at(4.2, right=NEAR, **look(10, 0))], loop=True, faces=((0, 'wincing'), (1.8, 'worried')),
         mouth=speech(2.1, 3.4, glad=False)),
    Clip('payCard', 2.6, fetching(OFFERING.at(1.55, right=OFFERED.moved(x=.03, y=-.02, z=.02), **aisle(14, 0, 6)),
                                  OFFERING.at(2.2)),
         events=((1.55, 'PayMoment'),), faces=((.8, 'content'),)),
    Clip('cashEnter', 1.6, fetching(), faces=((.8, 'content'),)),
    Clip('cashExit', 2.2, [
        OFFERING.at(0), OFFERING.at(.35, right=OFFERED.moved(x=.02, z=.02, curl=4, thumb=2)),
        SIT.at(1.0, right=NEAR.moved(curl=14), **aisle(14)),
        SIT.at(1.5, **aisle()), SIT.at(2.1, **look(-12))], events=((.35, 'LetGoOfCash'),),
         faces=((0, 'content'),)),
    Clip('passEnter', 1.3, fetching(shown=SHOWING),
         events=((.4, 'BoardingPassGrabMoment'), (1.15, 'BoardingPassExtendedMoment')), faces=((.7, 'hopeful'),)),
    Clip('passIdle', 3, [SHOWING.at(0), SHOWING.at(1.5, right=PLACARD.moved(y=.008), **aisle(2, 4, 5))], loop=True,
         faces=((0, 'hopeful'),)),
    Clip('passExit', 2.1, pocketing(2.1, SHOWING), faces=((0, 'content'),)),
    Clip('scratch', 4.6, [
        SIT.at(0), OFFERING.at(.75, right=OFFERED.moved(curl=6, thumb=4)), OFFERING.at(1.0), CARD.at(1.7),
        *to_and_fro(1.9, .13, 20, CARD.at(0, left=SCRATCHING.moved(x=.018)),
                    CARD.at(0, left=SCRATCHING.moved(x=-.012, z=.008))),
        CARD.at(4.55)], events=((0, 'LookAtCrew', 9), (.95, 'GrabScratchCard')), faces=((0, 'hopeful'), (1.6, 'intent')), loose=.4),
    Clip('scratchGood', 3.6, [
        CARD.at(0), CARD.at(.4, right=HELD_UP.moved(y=.10), left=NEAR, **look(0, 14, 0, 8)),
        *to_and_fro(.8, .26, 6, SIT.at(0, hands=FIST, place=(0, .012, 0, 1), **look(-10, -16, 0, -5)),
                    SIT.at(0, hands=FIST.moved(y=-.09), **look(-14, -8, 3, 0))),
        SIT.at(2.7, right=HELD_UP, left=HEART, **aisle()), SIT.at(3.5, right=NEAR)],
         faces=((0, 'startled'), (.6, 'delighted')), loose=.6),
    Clip('scratchNeutral', 3, [
        CARD.at(0), CARD.at(.5, left=NEAR, **look(0, 22, 8)),
        SIT.at(1.1, hands=SHRUG.moved(y=.04), **aisle(4, 10)), SIT.at(1.7, hands=SHRUG, **aisle(6, 6)),
        SIT.at(2.9, right=NEAR)],
         faces=((0, 'intent'), (.9, 'hopeful'), (2, 'content'))),
    Clip('scratchBad', 3.6, [
        CARD.at(0), CARD.at(.5, right=HELD_UP.moved(y=.07), left=NEAR, **look(0, 18, 0, 8)),
        *to_and_fro(1.1, .35, 4, SIT.at(0, left=BROW, right=NEAR, **look(9, 24, 0, 12)),
                    SIT.at(0, left=BROW, right=NEAR, **look(-7, 25, 0, 12))),
        SIT.at(2.8, left=NEAR.moved(curl=12), **look(0, 12)), SIT.at(3.5)],
         faces=((0, 'intent'), (.7, 'wincing'), (2.4, 'worried'))),
    Clip('lostIdle', 7, [
        SEARCHING.at(0), SEARCHING.at(.35, right=POCKET.moved(y=.04)), SEARCHING.at(.7),
        SEARCHING.at(1.2, **look(-44, 38, 0, 16)),
        SEARCHING.mirrored(2.2), SEARCHING.at(0, right=POCKET.moved(y=.04)).mirrored(2.55), SEARCHING.mirrored(2.9),
        SIT.at(3.8, hands=KNEE, **look(0, 48, 0, 22)), SIT.at(4.8, right=HEART, left=POCKET, **look(4, 18)),
        SIT.at(5.2, right=HEART.moved(z=.03), left=POCKET, **look(-4, 14)), SIT.at(6.0, right=BROW, **look(-12, -4))],
         loop=True, faces=((0, 'worried'),)),
    Clip('lostTalk', 5, [
        SIT.at(0, hands=OPEN_PALM, **aisle()), SIT.at(.6, hands=SHRUG.moved(y=.05), **aisle(-2, 8)),
        SIT.at(1.3, hands=NEAR.moved(y=.08, x=-.04, curl=6), **aisle(12)),
        SIT.at(1.7, hands=NEAR.moved(y=.05, x=-.03, curl=6), **aisle(6)),
        SIT.at(2.4, right=POCKET, left=OPEN_PALM, **look(-34, 22)),
        SIT.at(3.2, hands=SHRUG.moved(y=.04), **aisle(0, -7)),
        SIT.at(4.2, hands=OPEN_PALM.moved(y=-.03), **aisle(4, 3))], loop=True, faces=((0, 'worried'),),
         mouth=speech(.2, 3.6, glad=False)),
    Clip('lostReceived', 4.4, [
        SIT.at(0, **aisle()), OFFERING.at(.9, right=OFFERED.moved(curl=6, thumb=4)),
        OFFERING.at(1.2, right=OFFERED.moved(curl=36)),
        SIT.at(1.9, right=HELD_UP, left=HEART, **look(-4, 20)), SIT.at(2.6, right=HELD_UP, left=HEART, **aisle(0, 6)),
        SIT.at(3.0, right=HELD_UP, left=HEART, **aisle(14, 4)), SIT.at(3.7, right=POCKET, **look(-16, 8)), SIT.at(4.3)],
         events=((0, 'LookAtCrew', 10), (1.1, 'LostItemGrab'), (2.4, 'LookAtCrew', 9)), faces=((0, 'startled'), (.7, 'delighted'), (1.8, 'savouring'),
                                                 (2.5, 'content'))),
]
