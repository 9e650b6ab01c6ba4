#!/usr/bin/python3
"""Makes each promoted game's clip, icons, banner and page, and the page that lists them all:  build.py OUTDIR

Needs python3-pil, gifsicle, and the fonts that building the game has fetched.
"""
import json
import os
import re
import subprocess
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path.append(os.path.join(HERE, '..', 'common'))

from PIL import Image, ImageDraw, ImageFont

from easel import Easel
from fonts import text_font
from scenes import SCENES

CATALOGUE = os.path.join(HERE, '..', '..', '..', 'content', 'services', 'promotions', 'promoted.assets.json')
HOST = 'https://creatives.tervani.example'
LOOP_MILLISECONDS = 3000


def draw(scene, time, pixels, window=(0, 0, 100)):
    easel = Easel(pixels, window)
    scene(easel, time)
    return easel.picture()


def animate(path, scene, count, *view):
    """All frames share one palette, or flat colours would shimmer."""
    frames = [draw(scene, number / count, *view) for number in range(count)]
    samples = Image.new('RGB', (frames[0].width * 5, frames[0].height))
    for number in range(5):
        samples.paste(frames[number * count // 5], (number * frames[0].width, 0))
    palette = samples.quantize(127, Image.FASTOCTREE)
    first, *others = (frame.quantize(palette=palette, dither=Image.NONE) for frame in frames)
    first.save(path, save_all=True, append_images=others, duration=LOOP_MILLISECONDS // count, loop=0, disposal=1)
    subprocess.run(['gifsicle', '--batch', '--optimize=3', path], check=True)


def banner(game, icon):
    """Its right end stays empty for the notice that the page puts there."""
    picture = Image.new('RGB', (1280, 200), '#' + game['color'])
    picture.paste(icon.resize((200, 200), Image.LANCZOS))
    pen = ImageDraw.Draw(picture)
    pen.text((236, 22), game['title'], 'white', ImageFont.truetype(text_font(), 68))
    pen.text((238, 116), game['slogan'], '#FFF1B8', ImageFont.truetype(text_font(), 42))
    return picture


def write_page(path, **page):
    with open(path, 'w', encoding='utf-8') as file:
        print(json.dumps(page, indent=2, ensure_ascii=False), file=file)


def make(game, folder):
    scene, window = SCENES[game['id']]
    os.makedirs(folder, exist_ok=True)
    animate(os.path.join(folder, 'clip.gif'), scene, 60, 480)
    animate(os.path.join(folder, 'icon.gif'), scene, 30, 144, window)
    icon = draw(scene, 0.1, 288, window)
    icon.save(os.path.join(folder, 'icon.png'), optimize=True)
    banner(game, icon).save(os.path.join(folder, 'banner.png'), optimize=True)
    write_page(os.path.join(folder, 'page.json'), **{key: game[key] for key in ('title', 'genre', 'slogan', 'color')},
               callToAction='Have a Look', clip='$asset_path_0$')


def main(folder):
    with open(CATALOGUE, encoding='utf-8') as file:
        games = json.loads(re.sub(r'^\s*//.*', '', file.read(), flags=re.M))['PromotedGames']['games']
    for game in games:
        make(game, os.path.join(folder, game['id']))
    write_page(os.path.join(folder, 'more-games.json'), title='More from Tervani', installed='$whitelist_0$', games=[
        {'id': 'example.tervani.' + game['id'], 'title': game['title'], 'slogan': game['slogan'],
         'icon': f'{HOST}/{game["id"]}/icon.png'} for game in games])


if __name__ == '__main__':
    main(sys.argv[1]) if len(sys.argv) == 2 else sys.exit(__doc__)
