"""The safety briefing, in her manner and in his.

The hands do the same work in both, at fixed places, so that the props of content/animation/briefing.assets.json meet
on every body. Each act holds still for a second from 2.1, 5.2 and 8.1 on: there the player aims at what is shown.
"""
from dataclasses import dataclass

from .keys import HANG, HEART, NEAR, STAND, Clip, Hand, Key
from .standing import ON_LEFT

ACT = 10.4

# a strap across the palm, turned to the cabin
FIST = Hand('floor', (0, 0, 0), (-.12, .92, .36), (0, -.36, .93), (.55, -.8, -.2), 62, 30)
PINCH = Hand('floor', (0, 0, 0), (-.70, .30, .62), (-.55, -.55, -.45), (.85, -.5, -.2), 44, 30)
CLASP = Hand('floor', (0, 0, 0), (-.25, .25, .92), (-.96, 0, -.25), (.65, -.7, -.3), 52, 22)
ALOFT = Hand('floor', (0, 0, 0), (-.15, .98, .12), (-.96, -.15, .1), (.90, -.2, .3), 58, 26)
CUPPING = Hand('head', (.085, -.045, .170), (-.55, .78, .22), (-.75, -.45, -.45), (.55, -.9, .1), 38, 20)
CROWN = Hand('head', (.150, .200, .060), (-.55, .75, -.35), (-.70, -.65, -.25), (.95, -.1, .35), 46, 24)
NAPE = Hand('head', (.175, .060, .000), (-.25, .70, -.66), (-.95, -.2, .15), (.80, -.4, .5), 40, 24)
BLOWING = Hand('head', (.075, -.050, .165), (-.50, .82, .20), (-.80, -.42, -.30), (.50, -.9, .1), 48, 28)
PRESENTING = Hand('chest', (.330, -.020, .220), (.62, .22, .75), (-.25, .96, -.05), (.45, -.85, -.3), 8, 4)
BEHIND = Hand('hips', (.085, .040, -.165), (-.85, -.5, -.1), (0, .1, -1), (.85, 0, -.55), 30)
ROUND_THE_HIP = Hand('hips', (.270, .020, -.010), (.05, -1, -.1), (-.9, 0, -.4), (.55, 0, -.85), 55, 24)
AT_SHOULDER = Hand('chest', (.215, .130, .190), (0, .98, .15), (-.97, 0, .1), (.30, -.95, .1), 4, 16)
SIDEWAYS = Hand('chest', (.520, .410, .090), (.84, .54, 0), (0, -.10, .99), (.45, -.85, -.25), 0, 16)
AHEAD = Hand('chest', (.265, .290, .400), (.18, .42, .89), (-.97, .05, .18), (.35, -.9, -.1), 0, 16)
WAVE = Hand('chest', (.270, .290, .150), (.06, 1, .04), (-.05, -.04, 1), (.60, -.8, 0), 4, 2)
SALUTE = Hand('head', (.190, .105, .120), (-.72, .68, .05), (-.35, -.42, .84), (.95, -.3, .2), 0, 12)
CARRYING = CLASP.holding(.130, 1.02, .250)


@dataclass(frozen=True)
class Manner:
    """How somebody stands, and what they do around the work of their hands."""
    name: str
    stance: Key
    tilt: float                         # degrees that the head leans when something is shown
    at_ease: Hand
    greeting: tuple                     # the right hand's two ends

    def key(self, time, pace='even', pitch=0, yaw=0, lean=0, side=0, **changes):
        """Looks that way, the chest following a little; `side` shifts the weight from one foot to the other."""
        posture = dict(place=(.022 * side, -.008 - .006 * abs(side), 0, 0), hips=(0, 0, 2.5 * side),
                       spine=(lean * .4, yaw * .08, -1.5 * side), chest=(lean * .6 - 2, yaw * .2, -1.5 * side),
                       neck=(pitch * .3, yaw * .25, 0), head=(pitch * .7, yaw * .45, self.tilt * side))
        return self.stance.at(time, pace, **{**posture, **changes})

    def ready(self, time):
        return self.key(time, left=CARRYING, right=self.at_ease)

    def done(self, time):
        return self.key(time, hands=self.at_ease)


HERS = Manner('Hers', STAND.at(0, left_foot=(.060, .085, -.030, 0, 14, .05), right_foot=(.045, .085, .050, 0, 4, 0)),
              7, HANG.moved(x=-.04, y=.02, z=.06), (WAVE.moved(x=.04).tilted(0, 18), WAVE.moved(x=-.03).tilted(0, -18)))
HIS = Manner('His', ON_LEFT.at(0, left_foot=(.125, .085, -.014, 0, 10, .2), right_foot=(.125, .085, -.014, 0, 10, .2)),
             -2.5, HANG.moved(x=.01), (SALUTE, SALUTE.moved(x=.012, z=.012)))


def welcome(m):
    key, (out, back) = m.key, m.greeting
    return Clip('briefingWelcome' + m.name, 3.4, [
        m.ready(0), key(.5, yaw=22, side=1, left=CARRYING, right=m.at_ease),
        key(1.2, yaw=-22, side=-1, left=CARRYING, right=m.at_ease),
        key(1.6, yaw=-8, left=CARRYING, right=NEAR.moved(x=.08, y=.08, curl=10)),
        *(key(1.95 + .22 * i, pitch=-3, side=.8, left=CARRYING, right=(out, back)[i % 2]) for i in range(4)),
        key(3.0, left=CARRYING, right=NEAR.moved(x=.05, curl=14)), m.ready(3.4)],
        faces=((0, 'content'), (1.9, 'delighted'), (2.9, 'content')))


def belt(m):
    key, joined = m.key, FIST.holding(.110, 1.27, .320)
    tab, flap = PINCH.holding(.400, 1.345, .290), PINCH.holding(.030, 1.330, .370)
    return Clip('briefingBelt' + m.name, ACT, [
        m.ready(0), key(.45, pitch=22, left=FIST.holding(.07, 1.10, .27), right=FIST.holding(.07, 1.10, .27)),
        key(1.05, 'early', pitch=-3, lean=-2, hands=FIST.holding(.310, 1.31, .290)),
        key(1.45, pitch=10, yaw=8, hands=FIST.holding(.340, 1.30, .280)),
        key(1.85, 'late', pitch=18, lean=3, hands=joined), key(2.1, pitch=-2, side=1, hands=joined),
        key(3.1, pitch=-1, side=1, yaw=6, hands=joined),
        # the loose end
        key(3.65, pitch=24, yaw=-8, left=joined, right=PINCH.holding(.125, 1.10, .320)),
        key(4.35, pitch=8, yaw=-26, side=-.5, left=joined, right=tab.moved(x=-.06, y=-.04)),
        key(4.60, pitch=6, yaw=-28, side=-.5, left=joined, right=tab.moved(x=-.11, y=-.06)),
        key(4.85, 'early', yaw=-20, side=-1, left=joined, right=tab),
        key(5.2, pitch=-2, side=-1, left=joined, right=tab),
        key(6.2, side=-1, yaw=-5, left=joined, right=tab.moved(x=-.01)),
        # the flap
        key(6.95, pitch=20, left=joined, right=flap.moved(x=.02, y=-.075)),
        key(7.35, pitch=20, lean=2, left=joined, right=flap.moved(x=.02, y=-.080, curl=54)),
        key(7.75, 'early', pitch=10, left=joined, right=flap.moved(x=.025, curl=54)),
        key(8.1, pitch=-2, side=1, left=joined, right=flap.moved(x=.025, curl=54)),
        key(9.0, side=1, left=joined, right=flap.moved(x=.025, curl=54)),
        key(9.35, pitch=8, left=joined.moved(x=.06, y=-.06), right=PRESENTING),
        key(9.95, yaw=10, left=ROUND_THE_HIP, right=m.at_ease), m.done(ACT)],
        faces=((0, 'content'), (1.3, 'intent'), (1.95, 'delighted'), (3.1, 'content'), (4.3, 'intent'),
               (4.95, 'delighted'), (6.2, 'content'), (7.8, 'hopeful'), (9.1, 'content')))


def mask(m):
    key, high, shown = m.key, ALOFT.holding(.270, 1.83, .190), CLASP.holding(.020, 1.285, .330)
    return Clip('briefingMask' + m.name, ACT, [
        m.ready(0), key(.35, left=CLASP.holding(.24, 1.35, .30), right=m.at_ease),
        key(.75, 'early', pitch=-20, yaw=24, side=-1, left=high, right=m.at_ease),
        key(1.15, pitch=4, yaw=34, side=-1, left=high, right=NEAR),
        key(1.55, pitch=8, yaw=28, left=high, right=CLASP.holding(-.160, 1.41, .270)),
        key(1.90, 'early', pitch=12, lean=2, left=high.moved(y=-.05, x=-.02), right=shown),
        key(2.15, pitch=-2, side=-1, left=high.moved(y=-.05, x=-.02), right=shown),
        key(3.1, side=-1, yaw=-5, left=high.moved(y=-.05, x=-.02), right=shown),
        # over nose and mouth, and the band over the head
        key(3.75, pitch=5, left=CUPPING.moved(x=.05), right=CUPPING),
        key(4.25, pitch=12, left=CROWN, right=CUPPING), key(4.7, pitch=6, left=NAPE, right=CUPPING),
        key(5.15, 'early', pitch=-2, side=1, left=PRESENTING.moved(y=.10), right=PRESENTING.moved(y=.10)),
        key(6.2, side=1, hands=PRESENTING.moved(y=.08)),
        # one deep breath
        key(6.6, pitch=6, lean=4, hands=PRESENTING.moved(x=-.10, y=-.12)),
        key(7.3, pitch=-9, lean=-7, hands=PRESENTING.moved(x=.06, y=.14)),
        key(8.05, pitch=0, lean=1, side=-1, hands=PRESENTING.moved(x=-.03, y=-.07)),
        key(9.0, side=-1, hands=PRESENTING.moved(x=-.04, y=-.08)),
        key(9.35, pitch=6, left=m.at_ease, right=CUPPING), key(9.65, left=m.at_ease, right=NEAR.moved(x=.06, curl=50)),
        key(10.05, yaw=-8, left=m.at_ease, right=ROUND_THE_HIP), m.done(ACT)],
        faces=((0, 'content'), (.85, 'startled'), (1.4, 'intent'), (2.0, 'content'), (5.0, 'delighted'),
               (6.5, 'savouring'), (8.0, 'content')), breath=0)


def vest(m):
    key, toggle = m.key, PINCH.holding(.085, 1.00, .230)
    pulled, lapel = PINCH.holding(.230, 1.06, .300), CLASP.holding(.190, 1.215, .150)
    return Clip('briefingVest' + m.name, ACT, [
        m.ready(0), key(.55, 'early', pitch=-2, hands=CLASP.holding(.190, 1.20, .400)),
        key(.8, pitch=4, hands=CLASP.holding(.190, 1.18, .390)),
        key(1.3, pitch=10, place=(0, -.045, 0, 0), hands=ALOFT.holding(.200, 1.66, .200)),
        key(1.5, pitch=8, place=(0, -.035, 0, 0), hands=ALOFT.holding(.200, 1.60, .150)),
        key(1.9, pitch=-4, hands=lapel), key(2.2, 'early', pitch=-2, side=1, hands=PRESENTING),
        key(3.1, side=1, yaw=6, hands=PRESENTING.moved(y=-.02)),
        # the red tab, and the jolt as it fills
        key(3.8, pitch=28, yaw=-10, left=m.at_ease, right=toggle),
        key(4.2, pitch=26, yaw=-10, lean=2, left=m.at_ease, right=toggle.moved(y=.02, curl=62)),
        key(4.42, 'late', pitch=18, left=m.at_ease, right=pulled.moved(x=-.08, y=-.13, curl=62)),
        key(4.62, 'early', pitch=-14, lean=-8, left=PRESENTING.moved(x=.08, y=.06), right=pulled.moved(curl=62)),
        key(5.15, pitch=-3, side=-1, left=PRESENTING, right=pulled.moved(x=.05, y=.10, curl=62)),
        key(6.2, side=-1, left=PRESENTING.moved(y=-.03), right=pulled.moved(x=.05, y=.10, curl=62)),
        # the whistle
        key(6.85, pitch=18, yaw=22, left=PINCH.holding(.170, 1.21, .260), right=m.at_ease),
        key(7.4, pitch=-8, lean=-6, left=BLOWING.moved(z=.03), right=m.at_ease),
        key(7.75, 'late', pitch=0, lean=5, left=BLOWING, right=m.at_ease),
        key(8.1, lean=3, side=1, left=BLOWING, right=m.at_ease), key(9.0, side=1, left=BLOWING, right=m.at_ease),
        key(9.6, pitch=12, yaw=14, left=PINCH.holding(.170, 1.21, .260), right=m.at_ease), m.done(ACT)],
        faces=((0, 'content'), (1.1, 'wincing'), (1.9, 'delighted'), (3.1, 'content'), (3.7, 'intent'),
               (4.45, 'startled'), (5.0, 'delighted'), (6.3, 'content'), (7.6, 'savouring'), (9.0, 'content')),
        mouth=((7.4, 'mouthRound'), (9.0, None)))


def exits(m):
    key = m.key
    return Clip('briefingExits' + m.name, 6.2, [
        m.done(0), key(.5, pitch=3, lean=2, hands=AT_SHOULDER), key(1.0, 'early', yaw=30, hands=SIDEWAYS),
        key(1.35, yaw=0, hands=SIDEWAYS.moved(x=-.10, y=-.07)), key(1.7, 'early', yaw=-30, hands=SIDEWAYS),
        key(2.0, pitch=-2, side=1, hands=SIDEWAYS), key(2.9, side=1, hands=SIDEWAYS.moved(y=-.015)),
        key(3.45, lean=-3, hands=AT_SHOULDER), key(3.9, 'early', pitch=-5, lean=4, hands=AHEAD),
        key(4.2, lean=0, hands=AT_SHOULDER.moved(z=.08, y=.06)), key(4.6, 'early', pitch=-6, lean=4, hands=AHEAD),
        key(4.9, pitch=-4, lean=3, side=-1, hands=AHEAD), key(5.7, lean=3, side=-1, hands=AHEAD.moved(y=-.02)),
        key(6.2, hands=PRESENTING.moved(y=-.08))], faces=((0, 'content'),))


def thanks(m, *bow):
    return Clip('briefingThanks' + m.name, 4.4, [m.key(0, hands=PRESENTING.moved(y=-.08)), *bow, m.done(4.4)],
                faces=((0, 'delighted'), (.9, 'savouring'), (1.6, 'delighted')))


SKIRT = HANG.moved(x=.13, y=.05, z=-.02, fingers=(.7, -.7, 0), palm=(-.6, -.6, -.4))
CLIPS = [act(manner) for manner in (HERS, HIS) for act in (welcome, belt, mask, vest, exits)] + [
    thanks(HERS, HERS.key(.5, pitch=-5, lean=-3, hands=PRESENTING.moved(x=.07, y=.05)),
           HERS.key(1.15, pitch=16, lean=14, side=1, place=(0, -.100, -.030, 0), hands=SKIRT),
           HERS.key(1.85, pitch=-3, side=1, left=HERS.at_ease, right=NEAR.moved(x=.08, y=.10, curl=10)),
           *(HERS.key(2.2 + .24 * i, yaw=-12, side=1, left=HERS.at_ease, right=HERS.greeting[i % 2])
             for i in range(7))),
    thanks(HIS, HIS.key(.5, pitch=-5, lean=-4, left=ROUND_THE_HIP, right=NEAR.moved(curl=10)),
           HIS.key(1.15, pitch=12, lean=24, hips=(10, 0, 0), place=(0, -.015, -.050, 0), left=BEHIND, right=HEART),
           HIS.key(1.9, pitch=-3, left=BEHIND, right=HEART), HIS.key(2.6, yaw=18, left=BEHIND, right=PRESENTING),
           HIS.key(3.6, yaw=-18, left=BEHIND, right=PRESENTING.moved(x=.06))),
]
