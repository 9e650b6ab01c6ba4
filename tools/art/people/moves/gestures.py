"""The upper body alone: these clips lie over standing, walking or sitting."""
from .keys import MOUTH, NEAR, OPEN_PALM, READY, STAND, UPPER, Clip, Hand, speech, to_and_fro

WAVE = Hand('chest', (.250, .300, .150), (.06, 1, .04), (-.05, -.04, 1), (.60, -.8, 0), 4, 2)
RISING = Hand('chest', (.215, .050, .250), (-.05, .80, .60), (-.10, -.6, .80), (.60, -.8, -.2), 8)
BLOWN = Hand('chest', (.150, .230, .350), (-.05, .35, .93), (-.10, .93, -.35), (.40, -.9, 0), 4, 2)
GIVEN = Hand('chest', (.185, .015, .390), (-.16, .05, 1), (-.97, .12, -.15), (.35, -.9, -.2), 34, 10)
TRAY = Hand('chest', (.190, -.175, .215), (-.10, .06, 1), (-.45, .88, -.05), (.45, -.7, -.6), 18, 14)
# the right hand of somebody seated meets what is given, with the aisle on that side or on the other
MEETING = Hand('chest', (.175, -.010, .300), (.10, .20, .97), (-.97, .12, .08), (.45, -.9, -.2), 10, 4)
MEETING_ACROSS = Hand('chest', (.040, -.010, .315), (-.45, .20, .87), (-.88, .05, -.47), (.75, -.7, -.1), 10, 4)
GREETING = ('head', 'right')


def receiving(meeting):
    """It is there after a quarter of a second, has closed after 0.4 s, and brings the thing home."""
    return [STAND.at(0, right=NEAR), STAND.at(.24, right=meeting, head=(-3, 0, 0), pace='early'),
            STAND.at(.34, right=meeting), STAND.at(.42, right=meeting.moved(curl=44, thumb=18)),
            STAND.at(.85, right=NEAR, head=(3, 0, 3)), STAND.at(1.1, right=NEAR)]


CLIPS = [
    Clip('greetRaise', 1.7, [
        STAND.at(0, right=READY), STAND.at(.3, right=RISING),
        STAND.at(.55, right=WAVE.moved(y=-.04), head=(-6, 0, -3), pace='early'),
        STAND.at(.85, right=WAVE.moved(y=-.03, z=.02), head=(12, 0, -2), neck=(4, 0, 0)),
        STAND.at(1.15, right=WAVE.moved(y=-.06)),
        STAND.at(1.65, right=READY)], parts=GREETING, faces=((0, 'content'),), mouth=speech(.4, .9)),
    Clip('greetWave', 2.2, [
        STAND.at(0, right=READY), STAND.at(.28, right=RISING), STAND.at(.5, head=(-4, 0, -4), right=WAVE, pace='early'),
        *to_and_fro(.7, .21, 4, STAND.at(0, head=(-3, 0, -5), right=WAVE.moved(x=.05).tilted(0, 20)),
                    STAND.at(0, head=(-3, 0, -4), right=WAVE.moved(x=-.04).tilted(0, -20))),
        STAND.at(1.7, right=RISING), STAND.at(2.15, right=READY)], parts=GREETING,
         faces=((0, 'delighted'), (1.6, 'content'))),
    Clip('greetKiss', 2.2, [
        STAND.at(0, right=READY), STAND.at(.5, right=MOUTH.moved(y=-.03), head=(4, 0, 3)),
        STAND.at(.8, right=MOUTH.moved(y=-.03), head=(6, 0, 4)),
        STAND.at(1.15, right=BLOWN, head=(-7, 0, -3), pace='early'),
        STAND.at(1.55, right=BLOWN.moved(y=-.04, x=.04), head=(-3, 0, -5)),
        STAND.at(2.15, right=READY)], parts=GREETING, faces=((0, 'content'), (.5, 'savouring'), (1.1, 'delighted')),
         mouth=((.45, 'mouthRound'), (1.2, None))),
    Clip('receive', 1.2, receiving(MEETING), parts=GREETING, events=((.35, 'LookAtCrew', 11),),
         faces=((0, 'delighted'),), breath=0, loose=.3),
    Clip('receiveAcross', 1.2, receiving(MEETING_ACROSS), parts=GREETING, events=((.35, 'LookAtCrew', 11),),
         faces=((0, 'delighted'),), breath=0, loose=.3),
    Clip('talk', 5, [
        STAND.at(0, right=OPEN_PALM.moved(y=-.10, z=-.03)),
        STAND.at(.45, head=(5, 0, 0), chest=(2, 0, 0), right=OPEN_PALM.moved(x=.02)),
        STAND.at(1.3, head=(-3, 6, 4), chest=(1, 4, 0), right=OPEN_PALM.moved(x=.075, y=-.04, z=.03)),
        STAND.at(1.75, head=(6, 2, 0), chest=(3, 1, 0), right=OPEN_PALM.moved(y=-.08, x=.05)),
        STAND.at(3.0, head=(-3, -5, -4), chest=(0, -3, 0), right=OPEN_PALM.moved(y=.01, x=-.02)),
        STAND.at(4.1, head=(1, 1, 2), right=OPEN_PALM.moved(y=-.10, z=-.03))],
         loop=True, parts=('trunk', 'head', 'right'), faces=((0, 'content'),), mouth=speech(0, 4.2)),
    Clip('chat', 2.9, [                 # a hand that helps along what is told to a neighbour
        STAND.at(0, right=READY), STAND.at(.45, right=OPEN_PALM.moved(x=-.07, y=-.07)),
        STAND.at(.85, right=OPEN_PALM.moved(x=-.02, y=-.03, z=.03)),
        STAND.at(1.2, right=OPEN_PALM.moved(x=-.05, y=-.09)),
        STAND.at(1.6, right=OPEN_PALM.moved(x=-.015, y=-.01, z=.02)),
        STAND.at(2.1, right=OPEN_PALM.moved(x=-.06, y=-.10, z=-.03)), STAND.at(2.8, right=READY)], parts=('right',)),
    Clip('give', 1.9, [
        STAND.at(0, right=NEAR), STAND.at(.22, chest=(-3, -2, 0), head=(6, 0, 0), right=NEAR.moved(z=-.02, y=.01)),
        STAND.at(.70, chest=(8, 9, 0), spine=(4, 3, 0), head=(-7, -11, 0), right=GIVEN.moved(curl=46, thumb=18),
                 pace='early'),
        STAND.at(.98, chest=(8, 9, 0), spine=(4, 3, 0), head=(0, -11, 0), right=GIVEN.moved(y=-.008, curl=8)),
        STAND.at(1.7, right=READY)], parts=('trunk', 'head', 'right'), faces=((.4, 'content'),)),
    Clip('carry', 4, [                  # a box or a tray in both hands
        STAND.at(0, hands=TRAY, chest=(-3, 0, 0)),
        STAND.at(2, hands=TRAY.moved(y=.004), chest=(-2, 0, 0), head=(2, 0, 0))],
         loop=True, parts=UPPER, loose=.5),
]
