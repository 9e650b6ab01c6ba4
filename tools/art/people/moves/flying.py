"""At the controls. Made for the captain, on the left: whoever comes in stands behind her right shoulder."""
from .keys import ARMREST, FLAT_FOOT, HANG, LAP, MOUTH, NEAR, SIT, Clip, Hand, look, speech, to_and_fro
from .service import CUP_LOW, CUP_MOUTH, SIP

YOKE = Hand('floor', (.160, .800, .385), (-.10, .30, .95), (-1, 0, -.1), (.45, -.8, -.4), 52, 20)
LEVERS = Hand('floor', (.445, .735, .385), (.40, -.05, .92), (0, -1, 0), (.55, -.5, -.7), 34)
RADIO = Hand('floor', (.405, .675, .130), (.10, -.40, .91), (0, -.92, -.40), (.55, -.5, -.7), 30, 16)
BECKONING = Hand('chest', (.150, .130, .265), (-.05, .95, .25), (-.25, -.25, .94), (.40, -.9, -.1), 14, 8)
REACHING = Hand('chest', (.215, .075, .365), (.15, .10, .98), (-.98, 0, .15), (.50, -.9, -.1), 14, 6)
DANGLING = HANG.moved(x=.07, y=-.02, curl=8)


def to_the_door(pitch=0, tilt=0):
    """Twisted from the hips upward, and looking up; leaning forward, clear of the headrest."""
    return dict(hips=(4, -10, 0), spine=(4, -20, 0), chest=(5, -24, 3), neck=(-3, -22, 0),
                head=(pitch - 18, -32, tilt))


SEATED = SIT.at(0, left_foot=FLAT_FOOT, right_foot=FLAT_FOOT)
FLYING = SEATED.at(0, left=YOKE, right=LEVERS, hips=(0, 0, 0), **look(0, 4, 0, 10))
TURNED = SEATED.at(0, left=LAP.moved(x=-.08), right=ARMREST, **to_the_door())
TAKING = TURNED.at(0, right=REACHING.moved(curl=40, thumb=18), **to_the_door(0))
RESTING = SEATED.at(0, left=ARMREST, right=CUP_LOW, hips=(1, 0, 0), **look(-48, 2))
FAINTED = SEATED.at(0, place=(0, -.014, .075, 1), hips=(-8, -10, 5), spine=(6, -16, -8), chest=(8, -18, -10),
                 neck=(3, -18, -12), head=(1, -26, -10), left=LAP, right=DANGLING)

CLIPS = [
    Clip('pilotIdle', 10, [
        FLYING.at(0), FLYING.at(1.6, **look(-4, 16, 0, 11)), FLYING.at(3.2, **look(-24, 18, 0, 11)),
        FLYING.at(4.6, **look(-2, 0, 0, 9)), FLYING.at(6.4, **look(34, -2, 3, 9)), FLYING.at(8.2, **look(28, 0, 2, 9)),
        FLYING.at(9.4)], loop=True, faces=((0, 'content'), (1.4, 'intent'), (4.6, 'content'))),
    Clip('pilotSwitch', 3.8, [
        FLYING.at(0), FLYING.at(.6, right=RADIO.moved(y=.07, z=.06), **look(-18, 22, 0, 9)),
        *to_and_fro(1.2, .3, 4, FLYING.at(0, right=RADIO, **look(-30, 32, 0, 9)),
                    FLYING.at(0, right=RADIO.moved(x=.006, y=-.004, curl=44).tilted(0, 14), **look(-32, 33, 0, 9))),
        FLYING.at(2.9, right=LEVERS.moved(y=.05, z=-.06), **look(-8, 6, 0, 8)), FLYING.at(3.7)],
         faces=((0, 'intent'), (3, 'content'))),
    Clip('pilotAsk', 6, [
        TURNED.at(0), TURNED.at(.4, right=NEAR.moved(y=.08)),
        *to_and_fro(.9, .35, 4, TURNED.at(0, right=BECKONING, **to_the_door(0, -4)),
                    TURNED.at(0, right=BECKONING.tilted(0, 12).moved(x=.02), **to_the_door(2, -3))),
        TURNED.at(2.7, right=NEAR.moved(y=.04)), TURNED.at(3.4), TURNED.at(5, **to_the_door(3, 4))],
         loop=True, faces=((0, 'hopeful'), (3.2, 'content')), mouth=speech(.8, 2.2)),
    Clip('pilotDrink', 5.6, [
        TAKING.at(0), TAKING.at(.55), TURNED.at(1.2, right=CUP_LOW, **to_the_door(4)),
        TURNED.at(1.5, right=CUP_LOW, **to_the_door(-6)), RESTING.at(2.2, right=CUP_MOUTH),
        RESTING.at(2.7, right=SIP, **look(-48, -16)),
        RESTING.at(3.5, right=SIP.tilted(-12).moved(y=.012), **look(-48, -21)),
        RESTING.at(4.0, right=CUP_MOUTH.moved(y=-.01, z=.02)), RESTING.at(4.6, **look(-62, -6, 4)),
        RESTING.at(5.5, right=LAP.moved(x=.10, curl=46), **look(-10, 8))],
         faces=((0, 'delighted'), (1.8, 'content'), (2.5, 'savouring'), (4.4, 'content')),
         mouth=speech(.6, 1.6) + ((2.1, 'mouthRound'), (3.9, None))),
    Clip('pilotNapkin', 4.8, [
        TAKING.at(0), TAKING.at(.55), TURNED.at(1.2, right=NEAR.moved(y=.06), **to_the_door(2)),
        *to_and_fro(1.9, .3, 5, RESTING.at(0, right=MOUTH.moved(x=.02, z=.012, curl=22), **look(-44, 4)),
                    RESTING.at(0, right=MOUTH.moved(x=-.025, z=.012, curl=22), **look(-52, 5))),
        RESTING.at(3.8, right=NEAR.moved(y=.04), **look(-62, -6, 4)),
        RESTING.at(4.7, right=LAP.moved(x=.10, curl=30), **look(-10, 8))],
         faces=((0, 'delighted'), (1.8, 'savouring'), (3.5, 'content')), mouth=speech(.6, 1.5)),
    Clip('pilotFainted', 6, [FAINTED.at(0), FAINTED.at(3, head=(4, -27, -12))],
         loop=True, faces=((0, 'asleep'),), mouth=((0, 'mouthRound'),), breath=.5),
]
