"""When things go wrong: fear, anger, bumps, sickness, heat and cold, a nosebleed."""
from .asking import FIST, KNEE, SHRUG, TURNED
from .keys import (ARMREST, BROW, HEART, LAP_HELD, MOUTH, NEAR, OFFERED, SIT, TEMPLE, Clip, Hand, aisle, look, speech,
                   to_and_fro)
from .sitting import ARMS_CROSSED, BELLY, CROSSED

CROWN = Hand('head', (.140, .235, .060), (-.78, .58, -.20), (-.55, -.80, -.10), (.70, -.4, .6), 22)
BAG = Hand('head', (.085, -.075, .170), (-.30, .60, .70), (-.95, -.05, -.3), (.45, -.9, -.1), 46, 20)
FAN = Hand('head', (.165, -.070, .265), (-.45, .88, .10), (-.45, -.10, -.88), (.45, -.9, .1), 4, 2)
COLLAR = Hand('chest', (.075, .120, .150), (-.55, .78, -.25), (-.20, -.30, -.92), (.50, -.9, 0), 58, 24)
HUG = CROSSED.moved(x=-.035, y=.085, z=.005, fingers=(-.70, .35, -.60), palm=(.55, 0, -.80))
NOSE = Hand('head', (.045, .005, .195), (-.35, .90, -.22), (-.45, -.35, -.82), (.40, -.95, .15), 44, 30)

CLUTCHING = SIT.at(0, place=(0, 0, -.008, 1), hips=(-10, 0, 0), hands=ARMREST.moved(curl=52))
HURT = SIT.at(0, right=CROWN, left=ARMREST.moved(curl=48), **look(0, 18, -6, 10))
QUEASY = SIT.at(0, hips=(0, 0, 0), right=MOUTH, left=BELLY, **look(0, 18, 3, 12))
SPENT = SIT.at(0, hips=(-10, 0, 0), left=BELLY, right=ARMREST, **look(0, -8, -6))
HOT = SIT.at(0, left=COLLAR, **look(6, -12, 0, -2))
COLD = SIT.at(0, left=HUG, right=HUG.moved(y=-.05, z=.03), left_foot=(.06, .085, .30, 0, 0, -.1),
              right_foot=(.06, .085, .30, 0, 0, -.1), **look(0, 14, 0, 9))
PINCHING = SIT.at(0, right=NOSE, left=ARMREST, **look(0, -14))

# a fire on the right: feet tucked in, away from it, an arm before the face
WARDING = Hand('chest', (.190, .215, .300), (-.62, .76, .18), (.30, -.05, .95), (.65, -.75, .1), 6, 2)
SHYING = SIT.at(0, place=(.035, .004, .012, 1), hips=(-12, 16, -7), spine=(4, 7, -6), chest=(7, 9, -7),
                neck=(0, -14, 4), head=(-2, -30, 6), right=WARDING, left=ARMREST.moved(curl=52),
                left_foot=(.205, .095, .210, 14, 10, .30), right_foot=(-.040, .100, .190, 18, -14, -.25))
LOOKING_BACK = TURNED.at(0, right=ARMREST.moved(z=-.06, curl=52))


def trembling(yaws):
    return [CLUTCHING.at(.12 * i, **look(yaw, -4 + i % 2, (i % 3 - 1) * .6, 2 + i % 2)) for i, yaw in enumerate(yaws)]


def heaving(start, pose):
    """Twice."""
    return [pose.at(start + delay, pace=pace, hips=(lean * .4, 0, 0), **look(0, 14 + lean, 0, lean))
            for delay, lean, pace in ((0, 8, 'even'), (.3, 20, 'late'), (.8, 12, 'even'), (1.1, 21, 'late'),
                                      (1.7, 15, 'even'))]


CLIPS = [
    Clip('scared', 2.4, trembling((0, 0, 0, -7, -28, -40, -40, -38, -40, -22, 14, 36, 42, 41, 42, 40, 25, 7, 0, 0)),
         loop=True, faces=((0, 'afraid'),), breath=1.6, loose=.5),
    Clip('shyAway', 2.4, [
        SHYING.at(.12 * i, right=WARDING.moved(x=.012 * (i % 2), y=.03 * (5 < i < 12), z=.008 * (i % 3)),
                  head=(-2 + i % 2, -30 + 12 * (5 < i < 12), 6 + (i % 3 - 1) * .8)) for i in range(20)],
         loop=True, faces=((0, 'afraid'), (.8, 'wincing'), (1.5, 'afraid')), breath=1.6, loose=.5),
    Clip('lookBack', 5, [
        LOOKING_BACK.at(0), LOOKING_BACK.at(1.6, head=(-10, -36, 7), neck=(-4, -24, 0)),
        LOOKING_BACK.at(3.3, head=(-3, -30, 2))], loop=True, faces=((0, 'afraid'),), breath=1.6),
    Clip('calmDown', 5, [
        CLUTCHING.at(0), CLUTCHING.at(.7, **aisle()), SIT.at(1.5, right=HEART, left=ARMREST, **aisle(-2, 0, -5)),
        SIT.at(2.4, right=HEART, left=ARMREST, **look(-30, 10, 0, 7)), SIT.at(3.0, right=HEART, **aisle()),
        SIT.at(3.4, right=HEART, **aisle(14)), SIT.at(4.0, **aisle()), SIT.at(4.9, **look(-10))],
         events=((.75, 'CalmDownHeadAimBegin'), (3.6, 'CalmDownHeadAimEnd')),
         faces=((0, 'afraid'), (1, 'worried'), (1.7, 'savouring'), (2.9, 'content')),
         mouth=((1.8, 'mouthRound'), (2.6, None))),
    Clip('angry', 4.6, [
        SIT.at(0), SIT.at(.6, hands=SHRUG.moved(y=.06), **aisle(0, 0, 6)),
        *to_and_fro(1.1, .2, 6, SIT.at(0, right=FIST.moved(y=-.10, z=.05), left=ARMREST, **aisle(2, 0, 9)),
                    SIT.at(0, right=FIST.moved(y=-.05), left=ARMREST, **aisle(-3, 0, 7))),
        SIT.at(2.6, hands=NEAR, **aisle()), ARMS_CROSSED.at(3.1, **look(26, -8)), ARMS_CROSSED.at(4.5, **look(22, -4))],
         faces=((0, 'cross'),), mouth=speech(.4, 2.4, glad=False), loose=.7),
    Clip('turbulence', 4, [
        HURT.at(0), *to_and_fro(.4, .3, 5, HURT.at(0, right=CROWN.moved(z=.02), **look(-4, 20, -8, 12)),
                                HURT.at(0, right=CROWN.moved(z=-.015))),
        HURT.at(2.4, **look(10, 10, 6, 5)), HURT.at(3.2, **look(-6, 14, -4, 8))],
         loop=True, faces=((0, 'wincing'), (2.2, 'queasy'), (3.4, 'wincing')), breath=1.6),
    Clip('emergencyWakeup', 4.4, [
        HURT.at(0), HURT.at(.8, right=TEMPLE, **look(0, 6)),
        *to_and_fro(1.2, .2, 4, SIT.at(0, right=NEAR.moved(y=.1, curl=14), **look(12, 4)),
                    SIT.at(0, right=NEAR.moved(y=.08, curl=14), **look(-12, 4))),
        SIT.at(2.5, right=HEART, **aisle()), SIT.at(3.0, right=HEART, **aisle(14)), SIT.at(3.5, **aisle()),
        SIT.at(4.3, **look(-10))],
         faces=((0, 'wincing'), (1.9, 'startled'), (2.5, 'content'))),
    Clip('vomitStart', 4, [QUEASY.at(0), QUEASY.at(.7, **look(-6, 2, 2, 3)), *heaving(1.1, QUEASY),
                           QUEASY.at(3.4, **look(-14, 12, 5, 9))],
         loop=True, faces=((0, 'queasy'), (1.3, 'wincing'), (2.6, 'queasy'))),
    Clip('vomitGood', 3.2, [QUEASY.at(0), QUEASY.at(.5, hands=NEAR.moved(y=.06)), *heaving(1.0, SIT.at(0, hands=BAG)),
                            SIT.at(3.1, hands=BAG.moved(y=-.06), **look(0, 16, 0, 8))],
         faces=((0, 'queasy'), (1, 'wincing')), mouth=((1.1, 'mouthRound'), (2.6, None))),
    Clip('vomitGoodEnding', 5, [SPENT.at(0, right=NEAR), SPENT.at(2.5, right=NEAR.moved(y=-.02), **look(-16, -10, -4))],
         loop=True, faces=((0, 'drowsy'),), breath=2.4),
    Clip('vomitBad', 3.2, [QUEASY.at(0), *heaving(.6, SIT.at(0, left=BELLY, right=KNEE)),
                           SIT.at(3.1, right=MOUTH, left=BELLY, **look(0, 20, 0, 10))],
         faces=((0, 'afraid'), (.6, 'wincing')), mouth=((.7, 'mouthRound'), (2.3, None))),
    Clip('vomitBadEnding', 5, [SPENT.at(0, right=BROW, **look(0, 16, 0, 8)),
                               SPENT.at(2.5, right=BROW, **look(8, 20, 4, 10))],
         loop=True, faces=((0, 'queasy'),), breath=2.4),
    Clip('hot', 4.8, [
        *to_and_fro(0, .16, 16, HOT.at(0, right=FAN), HOT.at(0, right=FAN.tilted(-30).moved(z=-.02))),
        HOT.at(3.0, right=BROW.moved(x=-.05), **look(0, 4)), HOT.at(3.7, right=BROW.moved(x=.05), **look(8, 2)),
        HOT.at(4.4, right=FAN)],
         loop=True, faces=((0, 'queasy'),), mouth=((.2, 'mouthRound'), (2.2, None)), loose=.4),
    Clip('hotEnd', 3.2, [
        HOT.at(0, right=FAN), HOT.at(.7, right=BROW.moved(x=-.04), **look(0, 2)),
        SIT.at(1.2, right=BROW.moved(x=.07, z=.03), **look(4, -8)),
        SIT.at(2.0, hands=ARMREST, hips=(-10, 0, 0), **look(0, -12, 0, -3)), SIT.at(3.1)],
         faces=((0, 'drowsy'), (1.1, 'savouring'), (2.4, 'content')), mouth=((1, 'mouthRound'), (1.7, None))),
    Clip('cold', 3.2, [
        COLD.at(.1 * i, left=HUG.moved(y=.02 * (i // 2 % 2)),
                **look((i % 2) * 3 + (i > 16) * -14, 14, i % 2 * 1.5, 9 + i % 2))
        for i in range(32)], loop=True, faces=((0, 'worried'), (1.6, 'wincing'), (2.3, 'worried')), loose=.2),
    Clip('coldEnd', 3.2, [
        COLD.at(0), *to_and_fro(.7, .16, 6, SIT.at(0, left=NEAR.moved(x=-.10, y=.06, curl=4),
                                                   right=NEAR.moved(x=-.10, y=.06, z=.03, curl=4)),
                                SIT.at(0, left=NEAR.moved(x=-.10, y=.06, z=.03, curl=4),
                                       right=NEAR.moved(x=-.10, y=.06, curl=4))),
        SIT.at(2.2, hands=LAP_HELD, hips=(-10, 0, 0), **look(0, -8, 4)), SIT.at(3.1)],
         faces=((0, 'worried'), (.8, 'content'), (1.8, 'savouring'), (2.6, 'content')), loose=.5),
    Clip('nosebleedHold', 5, [PINCHING.at(0), PINCHING.at(1.6, **look(-18, -16, 3)),
                              PINCHING.at(3.4, **look(4, -18, -2))],
         loop=True, faces=((0, 'worried'),), mouth=((0, 'mouthRound'),), breath=1.6),
    Clip('nosebleedWipe', 3.6, [
        PINCHING.at(0), SIT.at(.5, right=OFFERED, left=NOSE, **aisle()),
        *to_and_fro(1.2, .28, 7, SIT.at(0, right=NOSE.moved(curl=24), **look(0, 8)),
                    SIT.at(0, right=NOSE.moved(z=.018, x=.012, curl=24), **look(-3, 6))),
        SIT.at(3.5, right=NEAR.moved(y=.08), **look(-4, 20))],
         faces=((0, 'worried'), (1.2, 'wincing'), (3, 'worried'))),
    Clip('nosebleedRelief', 3, [
        SIT.at(0, right=NEAR.moved(y=.08), **look(-4, 20)), SIT.at(.9, right=NEAR, left=HEART, **look(0, -10, 0, -4)),
        SIT.at(1.8, right=NEAR, left=HEART, **look(0, 6, 3, 4)), SIT.at(2.9)],
         faces=((0, 'hopeful'), (.7, 'savouring'), (2, 'content'))),
]
