"""How people move: tables of clips, each a row of key poses (see `keys.py`), and the faces that they make."""
import importlib
import pkgutil

_modules = {found.name: importlib.import_module('.' + found.name, __name__) for found in pkgutil.iter_modules(__path__)}

# every file here that has CLIPS, by its name
TABLES = {name: module.CLIPS for name, module in _modules.items() if hasattr(module, 'CLIPS')}

# brow turn (inner ends up), brow lift in metres, upper lid (56 is shut), lower lid, mouth
EXPRESSIONS = {
    'calm': (0, .003, -5, 5, 'mouthSmile'), 'content': (1, .005, -5, 8, 'mouthSmile'),
    'delighted': (2, .011, -6, 8, 'mouthOpen'), 'hopeful': (7, .011, -6, 6, 'mouthSmile'),
    'savouring': (4, .006, 56, 15, 'mouthSmile'), 'enjoying': (2, .007, -4, 12, 'mouthSmile'),
    'intent': (-2, .003, 0, 7, 'mouthSmile'), 'impatient': (-7, .003, 9, 7, 'mouthSoft'),
    'worried': (24, .004, 0, 2, 'mouthSad'), 'afraid': (25, .010, -10, -4, 'mouthSad'),
    'startled': (5, .012, -11, -5, 'mouthRound'), 'cross': (-24, -.007, 12, 9, 'mouthSad'),
    'queasy': (15, .001, 24, 6, 'mouthSad'), 'wincing': (12, -.004, 44, 14, 'mouthSad'),
    'drowsy': (3, .004, 25, 2, 'mouthSoft'), 'asleep': (0, -.002, 56, 0, 'mouthSoft'),
    'friendly': (1, .008, -5, 8, 'mouthSmile'), 'beaming': (2, .012, -6, 10, 'mouthOpen'),
    'laughing': (5, .012, -4, 14, 'mouthOpen'), 'fond': (6, .007, -4, 12, 'mouthSmile'),
    'curious': (6, .012, -8, 4, 'mouthSmile'), 'musing': (6, .008, -4, 7, 'mouthSmile'),
    'dreamy': (2, .009, -3, 10, 'mouthSmile'), 'wry': (2, .005, -3, 10, 'mouthSmile'),
    'shy': (9, .007, -4, 9, 'mouthSmile'), 'cheeky': (2, .009, -5, 11, 'mouthOpen'),
}

# People wear the same look in their own ways: what they show in place of a plain one.
MANNERS = {
    'merry': {'content': 'fond', 'friendly': 'beaming', 'hopeful': 'beaming'},
    'jolly': {'calm': 'fond', 'content': 'fond', 'friendly': 'laughing', 'delighted': 'laughing'},
    'sunny': {'friendly': 'delighted', 'hopeful': 'curious'},
    'fond': {'calm': 'content', 'content': 'fond', 'friendly': 'fond', 'delighted': 'laughing'},
    'curious': {'calm': 'musing', 'content': 'curious', 'friendly': 'curious', 'hopeful': 'delighted'},
    'dreamy': {'calm': 'dreamy', 'content': 'dreamy', 'friendly': 'dreamy'},
    'wry': {'calm': 'wry', 'content': 'wry', 'friendly': 'wry', 'hopeful': 'wry', 'delighted': 'cheeky'},
    'shy': {'calm': 'shy', 'friendly': 'shy', 'hopeful': 'shy'},
}
