"""What fills a long flight. The game puts the book or the tablet between the two hands."""
from .keys import Clip, Hand, look, to_and_fro
from .sitting import LOUNGING, TUCKED

# the fingers below it, the thumbs round its edges; low, so that from above nobody's is seen before a neighbour's face
PAGE = Hand('chest', (.150, -.060, .200), (-.60, -.22, .76), (-.12, .96, .22), (.45, -.8, -.5), -4, 34)
EDGE = PAGE.moved(x=-.002, y=-.015)

# one hand is further ahead: right of the aisle the game mirrors that, so that two who face the player are no copies
READING = TUCKED.at(0, left=PAGE.moved(x=-.014, z=.015), right=PAGE.moved(x=-.014, z=-.015), **look(0, 12))
GLANCING = READING.at(0, left=PAGE.moved(x=-.014, y=-.03, z=.015), right=PAGE.moved(x=-.014, y=-.03, z=-.015))
WATCHING = LOUNGING.at(0, left=EDGE.moved(z=-.010), right=EDGE.moved(x=-.010, z=.035), **look(0, 13, 3))


def line(time, yaw, pitch=12):
    return READING.at(time, **look(yaw, pitch))


CLIPS = [
    Clip('read', 16, [
        READING.at(0), line(1, 7, 10), line(3, 4, 14), line(4, -5, 10), line(6.5, -7, 15),
        READING.at(7.4, right=PAGE.moved(x=-.022, y=.015), **look(0, 11, 4)), line(8.4, 6, 10), line(10.6, 4, 15),
        GLANCING.at(11.8, **look(-12, -2, 3)), GLANCING.at(13.6, **look(-8, -4, 5)), line(14.8, 0)],
         loop=True, faces=((0, 'calm'), (7, 'content'), (14.6, 'calm'))),
    Clip('watch', 14, [
        WATCHING.at(0), WATCHING.at(3, **look(2, 14, 6)), WATCHING.at(5.6, **look(-2, 12, -2)),
        *to_and_fro(6.4, .17, 6, WATCHING.at(0, **look(0, 7, 2, -2)), WATCHING.at(0, **look(0, 11, 2, 1))),
        WATCHING.at(8.4), WATCHING.at(11.5, left=EDGE.moved(y=.025), **look(0, 11, -4, 3))],
         loop=True, faces=((0, 'content'), (6.2, 'delighted'), (7.8, 'content'), (10.8, 'hopeful'), (13, 'content'))),
]
