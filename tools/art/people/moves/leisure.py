"""What guests do for themselves and with each other: films, the view, a nap, a good laugh."""
from .keys import (ARMREST, HEART, LAP, LAP_HELD, NEAR, READY, SIT, STAND, Clip, Hand, look, to_and_fro)
from .sitting import LOUNGING

# palms that face each other and show a size
BETWEEN = Hand('chest', (.105, -.035, .255), (-.10, .38, .92), (-1, .05, -.10), (.40, -.9, -.25), 14, 10)
# in line with the forearm: upright, it would seem to stand before the chest
ON_CHEST = HEART.moved(x=.015, y=-.015, z=.006, fingers=(-.98, .16, .03))
# the arm next to the wall; the palm lies on the window
ON_PANE = Hand('floor', (.215, .985, .215), (-.05, .96, .28), (1, .05, .05), (.10, -1, -.15), 2, 4)

# an elbow on the armrest takes the weight
LEANT = SIT.at(0, place=(.030, -.004, .018, 1), hips=(-11, 3, -5), spine=(2, 0, -3), chest=(3, 0, -3), neck=(5, 0, 4),
               left=ARMREST.moved(x=.012, z=.02), right=LAP_HELD, left_foot=(.124, .117, .200, 22, 12, .36))
AT_WINDOW = SIT.at(0, place=(.035, 0, .015, 1), hips=(-5, 6, -5), left=ON_PANE, right=LAP.moved(x=-.04))
# with the head against the headrest's wing, where the face is seen
DOZING = LOUNGING.at(0, left=LAP_HELD, right=LAP, neck=(0, 3, -7), head=(-7, 6, -13))


def laughing(start, count, *poses):
    """The whole upper body shakes, and calms down."""
    return to_and_fro(start, .14, count, *poses)


CLIPS = [
    # over any seat
    Clip('chatSize', 2.8, [             # "it was this big"
        STAND.at(0, hands=READY), STAND.at(.5, hands=BETWEEN), STAND.at(.9, hands=BETWEEN.moved(x=.010, y=.015)),
        STAND.at(1.3, hands=BETWEEN.moved(x=.085, y=.02), pace='early'), STAND.at(1.6, hands=BETWEEN.moved(x=.075)),
        STAND.at(1.85, hands=BETWEEN.moved(x=.090, y=.01)), STAND.at(2.7, hands=READY)], parts=('left', 'right')),
    Clip('laugh', 2.6, [
        SIT.at(0, right=READY), SIT.at(.35, right=ON_CHEST, chest=(-3, 0, 0), spine=(-1, 0, 0)),
        *laughing(.55, 8, SIT.at(0, right=ON_CHEST.moved(z=.010), chest=(3, 0, 0), spine=(1, 0, 0)),
                  SIT.at(0, right=ON_CHEST, chest=(-4, 0, 1), spine=(-1, 0, 0))),
        SIT.at(1.9, right=ON_CHEST.moved(y=-.02), chest=(5, 0, 0)), SIT.at(2.5, right=READY)],
         parts=('trunk', 'right'), loose=.4),
    Clip('laughBow', 2.4, [             # bent over with laughter
        SIT.at(0), SIT.at(.3, chest=(-4, 0, 0), spine=(-2, 0, 0)),
        *laughing(.6, 8, SIT.at(0, chest=(11, 0, 2), spine=(6, 0, 0)), SIT.at(0, chest=(6, 0, 1), spine=(4, 0, 0))),
        SIT.at(2.3)], parts=('trunk',), loose=.4),

    # for a while
    Clip('sitFilm', 13, [
        SIT.at(0, **look(0, 7)), SIT.at(2.6, **look(2, 6, 4)), SIT.at(4.4, **look(-2, 7, 3, 5)),
        *laughing(4.9, 8, SIT.at(0, **look(-2, 4, 2, -3)), SIT.at(0, **look(-2, 7, 3, 2))),
        SIT.at(6.8, **look(0, 7, -3)), SIT.at(9, right=LAP_HELD, **look(2, 7, -6, 3)),
        SIT.at(11.6, right=LAP_HELD, **look(-1, 6, -4, 2))],
         loop=True, faces=((0, 'content'), (4.6, 'delighted'), (6.6, 'content'), (9.2, 'intent'), (11, 'content'))),
    Clip('sitPane', 12, [
        SIT.at(0), SIT.at(.7, left=NEAR, **look(30, -2)), AT_WINDOW.at(1.5, **look(58, 3, -4, 3)),
        AT_WINDOW.at(4.4, **look(64, 8, -5, 5)), AT_WINDOW.at(6.4, left=ON_PANE.moved(y=.035, z=.02), **look(52, -6, -3, 4)),
        AT_WINDOW.at(9.4, left=ON_PANE.moved(y=.035, z=.02), **look(60, 2, -6, 4)), SIT.at(10.6, left=NEAR, **look(24)),
        SIT.at(11.5)],
         loop=True, faces=((0, 'calm'), (1.3, 'hopeful'), (4.6, 'content'), (6.3, 'delighted'), (8.5, 'content'))),
    Clip('sitLeant', 7, [LEANT.at(0, **look(-4, 4, 6, 3)), LEANT.at(2.4, **look(-12, 2, 8, 4)),
                         LEANT.at(5, **look(3, 6, 5, 3))], loop=True, faces=((0, 'content'),)),
    Clip('doze', 12, [
        DOZING.at(0), DOZING.at(3.4, neck=(-1, 4, -8), head=(-10, 8, -15)), DOZING.at(7, neck=(2, 2, -7), head=(-2, 5, -13)),
        DOZING.at(8.6, neck=(6, 0, -4), head=(7, 2, -8)), DOZING.at(9, neck=(2, -2, 0), head=(-4, -4, -2)),
        DOZING.at(10.4)],
         loop=True, faces=((0, 'asleep'), (8.9, 'drowsy'), (10.2, 'asleep')), breath=1.8,
         mouth=((.6, 'mouthRound'), (2.2, None), (3.8, 'mouthRound'), (5.4, None))),
]
