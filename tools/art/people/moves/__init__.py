"""How people move: tables of clips, each a row of key poses (see `keys.py`), and the faces that they make."""
import importlib
import pkgutil

_modules = {found.name: importlib.import_module('.' + found.name, __name__) for found in pkgutil.iter_modules(__path__)}

# every file here that has CLIPS, by its name
TABLES = {name: module.CLIPS for name, module in _modules.items() if hasattr(module, 'CLIPS')}

# brow turn (inner ends up), brow lift in metres, upper lid (56 is shut), lower lid, mouth, degrees by which it slants
EXPRESSIONS = {
    'calm': (2, .002, -1, 4, 'mouthSmile'), 'content': (3, .004, -1, 9, 'mouthSmile'),
    'delighted': (2, .006, 0, 12, 'mouthOpen'), 'hopeful': (7, .006, -2, 4, 'mouthSmile'),
    'savouring': (5, .004, 20, 16, 'mouthSmile'), 'enjoying': (3, .004, 7, 14, 'mouthSmile'),
    'intent': (-5, -.002, 13, 5, 'mouthSoft'),
    'worried': (24, .004, 2, 2, 'mouthSad'), 'afraid': (25, .009, -9, -4, 'mouthSad'),
    'startled': (5, .011, -9, -5, 'mouthRound'), 'cross': (-24, -.007, 14, 9, 'mouthSad'),
    'queasy': (15, .001, 26, 6, 'mouthSad'), 'wincing': (12, -.004, 44, 14, 'mouthSad'),
    'drowsy': (3, .002, 28, 2, 'mouthSoft'), 'asleep': (0, -.002, 56, 0, 'mouthSoft'),
    'friendly': (3, .004, -1, 9, 'mouthSmile'), 'beaming': (3, .008, 1, 14, 'mouthOpen'),
    'laughing': (8, .009, 13, 19, 'mouthOpen', 2), 'fond': (8, .004, 9, 18, 'mouthSmile'),
    'curious': (5, .011, -8, 1, 'mouthSmile', 2), 'musing': (6, .007, -3, 5, 'mouthSmile', 2),
    'dreamy': (3, .007, 4, 13, 'mouthSmile', 2), 'wry': (1, .004, 3, 13, 'mouthSmile', 3),
    'shy': (8, .005, 4, 12, 'mouthSmile', 3), 'cheeky': (1, .006, 5, 14, 'mouthOpen', 4),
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
