"""Before the flight: the ground crew's papers, waiting at the gate, a last look into the mirror."""
from .keys import HANG, HEART, HELD_UP, NEAR, OFFERED, STAND, TEMPLE, Clip
from .standing import HIP, ON_LEFT

HOLDING_OUT = STAND.at(0, right=OFFERED.moved(x=.01, y=-.13, z=.04, fingers=(-.1, .3, 1)), chest=(4, 6, 0),
                       head=(-3, -5, 3))
SCROLLING = ON_LEFT.at(0, right=HELD_UP, neck=(10, 0, 0), head=(14, -6, 0))
CAP = TEMPLE.moved(y=.07, z=-.01)

CLIPS = [
    Clip('handOver', 1.5, [
        STAND.at(0), STAND.at(.35, right=HANG.moved(z=-.08), head=(8, -6, 0)),
        STAND.at(.8, right=NEAR, head=(10, -3, 0)), HOLDING_OUT.at(1.3)],
         events=((.35, 'EnablePaper'),), faces=((.7, 'content'),)),
    Clip('standPhone', 6, [
        SCROLLING.at(0), SCROLLING.at(2.2, head=(16, -4, 2), right=HELD_UP.moved(y=.008)), SCROLLING.at(3.6),
        SCROLLING.at(4.4, neck=(0, 0, 0), head=(-4, 14, 0)), SCROLLING.at(5.1, neck=(0, 0, 0), head=(-4, 12, 0))],
         loop=True, faces=((0, 'intent'),)),
    Clip('preen', 4.6, [
        STAND.at(0), STAND.at(.6, hands=CAP, head=(5, 0, 0)), STAND.at(1.0, hands=CAP.moved(y=.012), head=(3, 9, 3)),
        STAND.at(1.5, hands=CAP.moved(y=-.006), head=(3, -8, -3)),
        STAND.at(2.2, right=HEART.moved(y=.09), head=(-7, 0, 0)),
        STAND.at(2.6, right=HEART.moved(y=.07, x=-.01), head=(-6, 3, 0)),
        ON_LEFT.at(3.3, hands=HIP, chest=(-4, -7, -2), head=(-3, 6, 6), pace='early'),
        ON_LEFT.at(4.4, hands=HIP, chest=(-4, -5, -2), head=(2, 4, 4))],
         faces=((0, 'intent'), (2.0, 'content'), (3.1, 'delighted'))),
]
