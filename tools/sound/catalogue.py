"""Writes the assets by which the game knows the files: variants, passenger voices and shared passenger lines."""
import json
import os
import re

HEADER = '// Written by tools/sound/build. Change tools/sound/table.py, not this file.\n'
SHARED_VOICES = ('female2', 'male1')         # the clearest two speak for passengers without a voice of their own


def clip(row):
    return row['file'].removesuffix('.ogg')


def gender(row):
    return row['voice'].rstrip('0123456789').capitalize()


def variant(row):
    asset = {'type': 'SoundSO', 'soundType': row['type'], 'clip': clip(row)}
    if row['voice']:
        asset['voiceGender'] = gender(row)
    if row['bus'] == 'music':
        asset['mixerType'] = 'Music'
    if row['loop']:
        asset['loop'] = True
    return f'  "Sound{clip(row)}": {json.dumps(asset)}, // {row["seconds"]:.1f} s, {row["loudness"]} LUFS\n'


def shared_line(row):
    asset = {'type': 'NpcSoundSo', 'npcSoundType': row['type'], 'voiceGender': gender(row), 'clip': clip(row)}
    return f'  "Shared{row["type"]}{gender(row)}": {json.dumps(asset)},\n'


def profile(voice, rows):
    lines = ''.join(f'    {json.dumps({"type": row["type"], "clip": clip(row)})},\n'
                    for row in rows if row['voice'] == voice)
    return f'  "Voice{voice.capitalize()}": {{"type": "NpcVoiceProfileSO", "voiceId": "{voice}", "sounds": [\n{lines}  ]}},\n'


def measured(folder):
    """(seconds, loudness) of each clip, as the last build wrote them down."""
    path = os.path.join(folder, 'variants.assets.json')
    lines = open(path).read() if os.path.exists(path) else ''
    return {name: (float(seconds), float(loudness)) for name, seconds, loudness
            in re.findall(r'"clip": "([^"]+)".*// (\S+) s, (\S+) LUFS', lines)}


def write_catalogue(rows, folder):
    def write(name, assets):
        with open(os.path.join(folder, name + '.assets.json'), 'w') as out:
            out.write(HEADER + '{\n' + ''.join(assets) + '}\n')

    spoken = [row for row in rows if row['file'].startswith('Npc/')]
    write('variants', [variant(row) for row in rows if '/' not in row['file']])
    write('Npc/voices', [profile(voice, spoken) for voice in sorted({row['voice'] for row in spoken})])
    write('Npc/shared', [shared_line(row) for row in spoken if row['voice'] in SHARED_VOICES])
