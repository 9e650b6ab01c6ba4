"""The game's own fonts, where building it has left them."""
import glob
import os

PACKAGES = os.environ.get('NUGET_PACKAGES', os.path.expanduser('~/.nuget/packages'))


def text_font():
    return _newest('uno.fonts.opensans/*/lib/*/Uno.Fonts.OpenSans/Fonts/OpenSans-Bold.ttf')


def icon_font():
    return _newest('bootstrapblazor.fontawesome/*/staticwebassets/webfonts/fa-solid-900.ttf')


def _newest(pattern):
    found = glob.glob(os.path.join(PACKAGES, pattern))
    if not found:
        raise FileNotFoundError(f'{pattern} is missing: build the game once, which fetches its fonts')
    return max(found)
