"""In a seat with nothing to ask for: getting in, passing the time, sleeping."""
import numpy as np

from .keys import (ARMREST, FLAT_FOOT, HELD_UP, LAP, LAP_HELD, MOUTH, NEAR, OFFERED, POCKET, SEATED_FOOT, SIT,
                   SLUMPED, TEMPLE, Clip, Hand, aisle, look, speech, to_and_fro)
from .standing import STOOPED, between_rows

CROSSED = Hand('chest', (-.040, -.040, .165), (-.92, .10, -.35), (.25, -.10, -.95), (.85, -.60, .15), 24)
CHIN = Hand('head', (.030, -.095, .130), (-.25, .90, -.10), (-.30, -.05, -.95), (.35, -.95, .1), 66, 20)
EAR = Hand('head', (.172, -.030, .100), (-.04, .88, -.46), (-.97, 0, -.2), (.25, -.9, .4), 26, 20)
BELLY = Hand('hips', (.085, .165, .165), (-.95, -.05, .20), (-.10, -.55, -.83), (.70, -.45, -.5), 16)
EYE = Hand('head', (.070, .035, .175), (-.25, .93, -.25), (-.55, -.3, -.8), (.45, -.9, .2), 64, 20)
BAND = Hand('head', (.135, .110, .150), (-.25, .90, -.10), (-.85, -.2, -.45), (.45, -.7, .5), 40, 20)

SHORT_LEG, SWUNG = (.110, .330, .640, -14, 8, .10), (.105, .390, .665, -22, 8, .10)
LONG_LEG = (.100, .085, .460, -12, 12, .14)
RESTED = SIT.at(0, hands=ARMREST)
CLASPED = SIT.at(0, left=LAP_HELD, right=LAP_HELD.moved(y=.030, z=.01))
# nobody sits straight for long: the hips slide forward, the weight goes to one side, and the head makes up for it
LOUNGING = SIT.at(0, place=(.010, -.006, .028, 1), hips=(-14, 3, -3), left=LAP.moved(x=.03), right=LAP.moved(x=-.02),
                  left_foot=(.128, .117, .200, 22, 14, .38), right_foot=(.110, .129, .155, 32, 10, .32))
TUCKED = CLASPED.at(0, place=(-.008, 0, .008, 1), hips=(-9, -4, 3.5),
                    left_foot=(.112, .117, .200, 22, 10, .34), right_foot=(.092, .129, .155, 32, 6, .28))
ARMS_CROSSED = LOUNGING.at(0, left=CROSSED, right=CROSSED.moved(y=-.045, z=.020))
THINKING = SIT.at(0, right=CHIN, left=LAP_HELD.moved(x=-.05), **look(8, 4, -7, 6))
RECLINED = SIT.at(0, place=(0, -.006, .035, 1), hips=(-19, 0, 0), spine=(2, 0, 0), chest=(2, 0, 0), neck=(4, 0, 0),
                  head=(-2, 0, 0), left=BELLY, right=BELLY.moved(y=.04, z=.005), left_foot=LONG_LEG,
                  right_foot=LONG_LEG)
FOLDED_HANDS = SIT.at(0, left=BELLY.moved(y=.02), right=BELLY.moved(y=.06, z=.012))
ASLEEP = SLUMPED.at(0, neck=(1, 0, -8), head=(0, 4, -12), left=LAP_HELD, right=LAP)
BAND_ON = SIT.at(0, hands=NEAR.moved(curl=14), head=(-3, 0, 0))
CALLING = SIT.at(0, right=EAR, **look(10, 2, 7))


LEAVING, ARRIVING = between_rows(STOOPED, -1), between_rows(STOOPED)


def crouch(time, behind, seated, yaw, turned, drawn=0.0, **changes):
    """Between standing and sitting, with the feet so far ahead of the person's place.

    The game moves the whole person 0.35 m back into the seat, or out of it, in the first second of the clip. The feet
    go the other way just as fast, and so stay where they stand. `turned` says how far they have turned along the row,
    `drawn` how far they are still drawn back under the seat.
    """
    to = between_rows(STOOPED, np.sign(yaw))

    def foot(before, after):
        x, y, z, pitch, yaw, _ = np.array(before) + (np.array(after) - before) * turned
        _, up, back, heel, *_ = np.subtract(SEATED_FOOT, FLAT_FOOT) * drawn
        # Knees turn before feet do: there is just room for them between the armrest and the seat ahead.
        knee = np.tan(np.interp(turned ** .45, (0, 1), np.arctan((before[-1], after[-1]))))
        return x, y + up, z + behind + back, pitch + heel, yaw, knee

    before = (.100, .085, 0, 0, 5, .10)
    x, y, z, _ = to.place
    rise = 1 - seated
    return SIT.at(time, place=(x * rise, y * rise, (behind + z) * rise, seated), left_foot=foot(before, to.left_foot),
                  right_foot=foot(before, to.right_foot), **{'hips': (6, yaw, 0), 'hands': ARMREST, **changes})


CLIPS = [
    # made for a seat left of the aisle
    Clip('standUp', 1.2, [
        SIT.at(0, **aisle(14)), crouch(.2, .28, 1, -30, 0, 1, hips=(-4, -30, 0), head=(0, -25, 0)),
        crouch(.45, .1925, .80, -50, .2, .6, head=(-4, -20, 0)), crouch(.7, .105, .35, -68, .58, head=(-6, -8, 0)),
        LEAVING.at(1.0, hands=STOOPED.left)], breath=0, loose=.5),
    Clip('sitDown', 2.6, [
        ARRIVING.at(0), crouch(.25, .0875, .10, 62, .75), crouch(.5, .175, .40, 40, .35),
        crouch(.85, .2975, .85, 14, 0, hips=(4, 14, 0)),
        SIT.at(1.0, place=(0, .010, .020, .95), hips=(2, 4, 0), spine=(4, 0, 0), chest=(4, 0, 0), head=(-2, 0, 0),
               hands=ARMREST, left_foot=FLAT_FOOT, right_foot=FLAT_FOOT),
        SIT.at(1.15, place=(0, -.014, .008, 1), hips=(-4, 0, 0), chest=(6, 0, 0), hands=ARMREST, left_foot=FLAT_FOOT,
               right_foot=FLAT_FOOT),
        SIT.at(1.5, hands=POCKET.moved(curl=44), right_foot=FLAT_FOOT, **look(0, 24)),
        SIT.at(1.9, hands=BELLY.moved(x=.02, y=-.045, z=.02, curl=46), **look(0, 30)), SIT.at(2.5)],
         events=((0, 'SitStarted'),), faces=((1.1, 'content'),), breath=0, loose=.6),
    Clip('sit', 5, [SIT.at(0, **look(0, 0, 4)), SIT.at(2.5, **look(3, -1, 6, 1))], loop=True),
    Clip('sitRested', 6, [LOUNGING.at(0, **look(4, 4, 7, 7)), LOUNGING.at(2, **look(-9, 2, 9, 7)),
                          LOUNGING.at(4.2, **look(7, 5, 5, 8))], loop=True, faces=((0, 'content'),)),
    Clip('sitClasped', 6, [TUCKED.at(0, **look(5, 1, -8, 2)), TUCKED.at(2.2, **look(13, 4, -11, 3)),
                           TUCKED.at(4.4, **look(0, 0, -6, 2))], loop=True),
    Clip('sitLook', 9, [
        SIT.at(0), SIT.at(.5, **look(8)), SIT.at(1.4, **look(56, -3, 4)), SIT.at(4.6, **look(52, 2, 7)),
        SIT.at(5.7, **look(-8, 2)), SIT.at(7.2, **look(-14, 0, -3)), SIT.at(8.4)],
         loop=True, faces=((1.6, 'content'), (5.5, 'calm'))),
    Clip('sitShift', 8, [
        SIT.at(0), SIT.at(1.4), RESTED.at(2.1, hips=(2, 0, 0), chest=(9, 0, 0), head=(-8, 0, 0)),
        RESTED.at(2.6, place=(.012, .030, .015, 1), hips=(1, 3, -4), chest=(7, 0, 3), head=(-7, 0, 2)),
        RESTED.at(3.1, place=(-.004, -.006, -.006, 1), hips=(-9, -1, 2), chest=(2, 0, -1)),
        RESTED.at(4.6, hips=(-8, 0, 1)), CLASPED.at(5.6), SIT.at(7.4)], loop=True),
    Clip('sitCrossed', 12, [
        SIT.at(0), SIT.at(.6, hands=NEAR.moved(curl=16)), ARMS_CROSSED.at(1.3), ARMS_CROSSED.at(4, **look(-16, -2, 3)),
        ARMS_CROSSED.at(6.5, **look(-14, 0, 4)), ARMS_CROSSED.at(8, **look(12, 3)), ARMS_CROSSED.at(10.3),
        SIT.at(11, hands=NEAR.moved(y=-.06, curl=16)), SIT.at(11.7)], loop=True),
    Clip('sitThink', 11, [
        SIT.at(0), SIT.at(.6, right=NEAR), THINKING.at(1.4), THINKING.at(4.5, **look(18, -4, -8, 6)),
        THINKING.at(6.5, **look(16, -3, -9, 6)), THINKING.at(9), SIT.at(9.8, right=NEAR), SIT.at(10.6)],
         loop=True, faces=((1, 'intent'), (4.4, 'content'), (9, 'calm'))),
    Clip('sitDrum', 8, [
        RESTED.at(0), *to_and_fro(.8, .3, 20, RESTED.at(0, **look(3, 3, 2)),
                                  RESTED.at(0, right=ARMREST.moved(curl=-8), right_foot=(.108, .113, .175, 22, 9, .32),
                                            **look(3, -1, 0))), RESTED.at(7.4)],
         loop=True, faces=((0, 'content'),), loose=.4),
    Clip('sitYawn', 7, [
        SIT.at(0), SIT.at(1.0, **look(0, 8, 0, 4)),
        SIT.at(1.7, right=NEAR.moved(y=.08, curl=16), **look(0, -10, 0, -4)),
        SIT.at(2.4, right=MOUTH.moved(y=-.02, z=.02), **look(0, -16, 3, -6)),
        SIT.at(3.7, right=MOUTH.moved(y=-.02), **look(0, -6)),
        SIT.at(4.5, right=NEAR.moved(curl=16), **look(0, 4)),
        SIT.at(5.3, **look(0, 3, 8)), SIT.at(6.1, **look(0, 1, -6))],
         loop=True, faces=((1, 'savouring'), (4.4, 'drowsy'), (6, 'calm')), mouth=((1.5, 'mouthRound'), (3.8, None))),
    Clip('dangle', 5, [                 # over any clip that sits, for children: their feet don't reach the floor
        SIT.at(0, left_foot=SHORT_LEG, right_foot=SHORT_LEG), SIT.at(.6, left_foot=SHORT_LEG, right_foot=SWUNG),
        SIT.at(1.2, left_foot=SWUNG, right_foot=SHORT_LEG), SIT.at(1.8, left_foot=SHORT_LEG, right_foot=SWUNG),
        SIT.at(2.5, left_foot=SHORT_LEG, right_foot=SHORT_LEG), SIT.at(4.2, left_foot=SHORT_LEG, right_foot=SHORT_LEG)],
         loop=True, parts=('legs',)),
    # over any clip that sits: hands that would lie on what is in the lap
    *(Clip(f'fold{side.title()}', 1, [FOLDED_HANDS.at(0), FOLDED_HANDS.at(1)], parts=(side,), breath=0)
      for side in ('left', 'right')),
    Clip('lieDown', 7, [RECLINED.at(0), RECLINED.at(2.5, head=(-3, 8, -5)), RECLINED.at(5, head=(-1, -3, 3))],
         loop=True, faces=((0, 'savouring'), (3, 'drowsy'), (5.5, 'savouring')), breath=1.8),
    Clip('sleep', 7, [
        ASLEEP.at(0), ASLEEP.at(4.2, chest=(6, 0, -2), neck=(3, 0, -10), head=(5, 5, -15)),
        ASLEEP.at(5.2, neck=(3, 0, -9), head=(3, 5, -14))],
         loop=True, faces=((0, 'asleep'),), mouth=((1.2, 'mouthRound'), (2.8, None), (4.7, 'mouthRound'), (6.3, None)),
         breath=2.2),
    Clip('wakeUp', 4.2, [
        ASLEEP.at(0), ASLEEP.at(.6, head=(12, 4, -8)), SIT.at(1.0, right=NEAR, pace='late', **look(0, -6)),
        *to_and_fro(1.6, .22, 4, SIT.at(0, right=EYE, **look(-4, 8)),
                    SIT.at(0, right=EYE.moved(x=.016), **look(-6, 9, 2))),
        SIT.at(2.9, right=NEAR.moved(curl=14), **aisle()), SIT.at(3.3, **aisle(12)), SIT.at(4.1, **look(-20))],
         events=((1.5, 'RemoveSleepBand'),), faces=((0, 'asleep'), (.9, 'startled'), (1.4, 'wincing'), (2.4, 'drowsy'),
                                                    (3, 'content'))),
    Clip('takeSleepKit', 4, [
        SIT.at(0), SIT.at(.9, right=OFFERED.moved(curl=8), **aisle(6)),
        SIT.at(1.15, right=OFFERED.moved(curl=40), **aisle(10)),
        SIT.at(1.8, hands=HELD_UP, **look(0, 22)), SIT.at(2.5, hands=BAND, **look(0, 4)),
        SIT.at(2.9, hands=TEMPLE, **look(0, 0)), SIT.at(3.2, hands=TEMPLE.moved(y=-.015), **look(0, 2, 3)),
        BAND_ON.at(3.85)],
         events=((0, 'LookAtCrew', 10), (1.1, 'GrabSleepKit'), (2.6, 'WearSleepBand')), faces=((0, 'content'), (2.4, 'savouring'))),
    Clip('kitToSleep', 2.4, [BAND_ON.at(0), SLUMPED.at(1.0, head=(-6, 0, 0), hands=LAP_HELD), ASLEEP.at(2.3)],
         faces=((0, 'savouring'), (1.2, 'asleep'))),
    Clip('phone', 9, [
        CALLING.at(0), CALLING.at(1, left=LAP.moved(y=.03), **look(16, 0, 8)),
        CALLING.at(1.6, left=HELD_UP.moved(x=.07, curl=10), **look(14, 5, 7)),
        CALLING.at(2.1, left=HELD_UP.moved(x=.10, y=.04, curl=6), **look(12, -3, 8)),
        CALLING.at(2.7, left=HELD_UP.moved(x=.06, y=-.03, curl=14), **look(8, 4, 7)), CALLING.at(3.8),
        *to_and_fro(4.6, .3, 4, CALLING.at(0, **look(6, 0, 8)), CALLING.at(0, **look(6, 9, 8))),
        *to_and_fro(6.4, .18, 5, CALLING.at(0, **look(4, -9, 8, -2)), CALLING.at(0, **look(4, -5, 8, 1))),
        CALLING.at(8.2)],
         loop=True, faces=((0, 'content'), (3.8, 'calm'), (6.3, 'delighted'), (7.5, 'content')),
         mouth=speech(.4, 3.4) + speech(7.7, 8.8)),
    Clip('phoneEnd', 3.4, [
        CALLING.at(0), SIT.at(.5, right=EAR.moved(x=.05, z=.04), **aisle()),
        SIT.at(.85, right=EAR.moved(x=.05, z=.06), **aisle(12)),
        SIT.at(1.4, right=HELD_UP, **look(-6, 22)), SIT.at(1.7, right=HELD_UP.moved(thumb=40), **look(-6, 24)),
        SIT.at(2.4, right=POCKET, **look(-16, 16)), SIT.at(3.3)], faces=((.3, 'hopeful'), (1.3, 'calm'))),
]
