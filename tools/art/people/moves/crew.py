"""The player's own body: before the mirror and on the jump seat."""
from .keys import HANG, LAP, NEAR, READY, SIT, STAND, Clip, Hand, look
from .standing import ATTENDING, HIP, ON_LEFT

SMOOTHING = Hand('hips', (.165, .130, .105), (-.25, -.92, .25), (-.62, 0, -.78), (.85, .1, -.5), 6)
LAPEL = Hand('chest', (.125, .010, .175), (-.62, .76, .05), (-.20, -.10, -.97), (.75, -.7, -.1), 62, 26)
WATCH = Hand('chest', (.060, -.040, .265), (-.95, .10, .28), (0, -.90, -.42), (.95, -.35, 0), 48)
CUFF = Hand('chest', (.015, -.005, .270), (-.85, -.10, .50), (-.10, -.98, 0), (.80, -.6, -.1), 44, 24)

SHOWING_OFF = ON_LEFT.at(0, left=HIP,
                         right=HANG.moved(x=.07, y=.03, z=.03, fingers=(.55, -.8, .1), palm=(-.8, -.55, 0)),
                         place=(.050, -.018, 0, 0), hips=(0, -14, 6), spine=(0, 5, -4), chest=(-3, 6, -4),
                         head=(1, 3, 8), right_foot=(.060, .100, .110, 14, 22, .05))
STANDING_TALL = STAND.at(0, hands=HIP, chest=(-5, 0, 0), head=(-3, 0, 0), place=(0, -.006, 0, 0))
# upright against the wall, feet flat, hands on the thighs
BRACED = SIT.at(0, hands=LAP.moved(x=-.015, z=.05, fingers=(-.1, -.15, 1)), hips=(-2, 0, 0), spine=(0, 0, 0),
                chest=(0, 0, 0), left_foot=(.075, .085, .380, 0, 0, -.02), right_foot=(.075, .085, .380, 0, 0, -.02))

CLIPS = [
    Clip('admireHers', 4.2, [
        STAND.at(0), STAND.at(.45, hands=SMOOTHING.moved(y=.05), **look(0, 30, 0, 3)),
        STAND.at(.95, hands=SMOOTHING.moved(x=.025, y=-.085, z=-.02), **look(6, 34, 0, 6)),
        ON_LEFT.at(1.5, hands=HANG.moved(x=.06, y=.03), hips=(0, 22, 3), **look(30, 24, -4)),
        SHOWING_OFF.at(2.2, pace='early'), SHOWING_OFF.at(3.3, head=(0, 5, 10)), STAND.at(4.15)],
         faces=((0, 'intent'), (1.3, 'content'), (2.0, 'delighted'), (3.4, 'content'))),
    Clip('admireHis', 4.2, [
        STAND.at(0), STAND.at(.3, hands=READY), STAND.at(.65, left=WATCH, right=CUFF, **look(8, 28, 0, 3)),
        STAND.at(.9, left=WATCH.moved(x=-.015), right=CUFF.moved(x=.03), **look(8, 29, 0, 3)),
        STAND.at(1.4, hands=LAPEL, chest=(-2, 0, 0), head=(6, 0, 0)),
        STAND.at(1.7, hands=LAPEL.moved(y=-.05, z=.015), chest=(-6, 0, 0), head=(-8, 10, -3), pace='late'),
        STAND.at(2.0, hands=NEAR.moved(x=.06, y=-.08), head=(-3, 4, 0)), STANDING_TALL.at(2.4, pace='early'),
        STANDING_TALL.at(3.3, head=(-2, -6, -4)), STAND.at(4.15)],
         faces=((0, 'intent'), (1.6, 'content'), (2.2, 'delighted'), (3.4, 'content'))),
    Clip('photo', 1.2, [ATTENDING.at(0, head=(0, 0, 4), chest=(-2, -7, 0), neck=(0, 5, 0))], faces=((0, 'content'),),
         breath=0),
    Clip('jumpSeat', 7, [
        BRACED.at(0), BRACED.at(2.0, head=(0, -14, 0)), BRACED.at(3.6, head=(1, -16, 2)),
        BRACED.at(5.4, head=(0, 6, 0))],
         loop=True, faces=((0, 'content'),)),
]
