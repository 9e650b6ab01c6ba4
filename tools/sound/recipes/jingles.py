"""The tunes of the make-believe ads. At 120 beats a minute, beat 4 is second 2: there each spot has its surprise."""
import numpy as np

from kit.dsp import SR, burst, clock, place
from .materials import crackle, thud
from .music import sting

TEMPO, SECONDS = 120, 5.4


def jingle(*parts, noises=()):
    """Each noise is (second, recipe, its peak as a share of the music's)."""
    def make(rng, variant):
        music = sting(TEMPO, SECONDS, *parts)(rng, variant)
        loudest = np.abs(music).max()
        for second, recipe, share in noises:
            noise = recipe(rng)
            for channel in music:
                place(channel, noise, second, share * loudest / np.abs(noise).max())
        return music
    return make


def slide(start, end, seconds):
    """A slide whistle."""
    def make(rng):
        hertz = start * (end / start) ** (clock(seconds) / seconds) * (1 + 0.012 * np.sin(44 * clock(seconds)))
        phase = 2 * np.pi * np.cumsum(hertz) / SR
        return (np.sin(phase) + 0.15 * np.sin(2 * phase)) * np.sin(np.pi * clock(seconds) / seconds) ** 0.5
    return make


def squeak(rng):
    time = clock(0.16)
    swell = np.sin(np.pi * time / 0.16)
    phase = 2 * np.pi * np.cumsum(rng.uniform(950, 1150) * (1 + 0.3 * swell)) / SR
    return (np.sin(phase) + 0.5 * np.sin(2 * phase) + 0.25 * np.sin(3 * phase)) * swell


def pop(rng):
    return burst(rng, 0.18, 250, 4000, 0.06)


def bump(rng):
    return thud(rng, 130, 0.25)


def crunch(rng):
    return crackle(rng, 0.9, 160, 1500, 7000) * np.linspace(1, 0, int(round(0.9 * SR)))


def thunder(rng):
    return burst(rng, 0.8, 50, 420, 0.7, 0.02)


JINGLES = {
    # The publisher's own tune, for all its games. Their card comes earlier than a product does.
    'Tervani': jingle(
        ('marimba', -19, 0.1,
            'G4/.25 C5/.25 E5/.25 G5/.25 C6/.5 -/1 E5/.5 G5/.5 E5/.5 A5/.5 G5/1 F5/.5 E5/.5 D5/.5 G5/.5 C6/2'),
        ('celesta', -24, 0.3, '-/2.5 C6+E6/2 C6+F6/1.5 B5+D6/1.5 C6+E6+G6/2.5'),
        ('pizzicato', -23, -0.2, '-/3 E4+G4/1 E4+G4/1 F4+A4/1 F4+A4/1 D4+G4/.5 E4+G4/1'),
        ('bass', -22, 0, '-/2.5 C2/1 G2/1 F2/1 C2/1 G2/.5 G1/.5 C2/2'),
        noises=[(0.05, pop, 0.4), (0.9, slide(500, 1100, 0.35), 0.2), (1.25, pop, 0.5)]),
    'Dozenut': jingle(
        ('marimba', -24, -0.2, 'A4/.5 E4/.5 A4/.5 E4/.5 A4/.5 E4/.5'),
        ('harp', -22, -0.3, '-/3 A5/.25 F#5/.25 D5/.25 A4/.25 D3+D4/1 A3/.5 F#4/.5 G3/1 A3/1 D3+A3+F#4/2.5'),
        ('celesta', -19, 0.2, '-/4 F#5/1 A5/.5 F#5/.5 G5/1 E5/1 D5/2.5'),
        ('slow strings', -28, 0, '-/4 D4+F#4+A4/2 D4+G4/1 C#4+G4/1 D4+F#4/2.4'), noises=[(2, bump, 0.4)]),
    'Puddlejump': jingle(
        ('marimba', -19, 0.1, 'D5/.5 F#5/.5 A5/1 E5/.5 G5/.5 B5/1 '
                              '-/.5 A5/.5 F#5/.5 D5/.5 E5/.75 C#5/.75 A4/.5 D5+F#5/2'),
        ('guitar', -24, -0.3, '-/.5 D4+F#4+A4/1 D4+F#4+A4/1 D4+G4+B4/1 D4+G4+B4/1 D4+F#4+A4/1 D4+F#4+A4/1 '
                              'C#4+E4+A4/1 C#4+G4+A4/.5 D4+F#4+A4/2'),
        ('bass', -22, 0, 'D2/1.5 A2/.5 G2/1.5 D2/.5 D2/1.5 F#2/.5 A2/1.5 A1/.5 D2/2'),
        noises=[(second, slide(330, 760, 0.22), 0.3) for second in (0.5, 1.25, 2)]),
    'Crunchulus': jingle(
        ('pizzicato', -21, -0.2, 'D4/.5 E4/.5 F#4/.5 G4/.5 G#4/.5 A4/.25 A#4/.25 B4/.25 C5/.25 C#5/.25'),
        ('marimba', -19, 0.1, '-/4.5 A5/.25 A5/.25 F#5/.5 A5/.5 B5/.5 A5/.5 E5/.5 F#5/.5 D5+D6/2'),
        ('horn', -24, -0.1, '-/4 D4+F#4+A4/1 -/1 D4+G4/1 C#4+E4/1 D4+F#4/1.6'),
        ('bass', -22, 0, '-/4 D2/1 A2/1 G2/1 A2/1 D2/2'),
        noises=[(0.3, slide(300, 1100, 1.6), 0.16), (2, pop, 1), (2.05, crunch, 0.45)]),
    'Boomerbag': jingle(
        ('clarinet', -20, 0.1, 'A4/.5 G#4/.5 G4/.5 F#4/1.5 -/1.5 A4/.5 D5/.5 F#5/.5 G5/.75 F#5/.25 E5/1 D5/1.8'),
        ('piano', -24, -0.2, '-/4 D4+F#4+A4/1 D4+F#4+A4/1 D4+G4+B4/1 C#4+G4+A4/1 D4+F#4+A4/2'),
        ('bass', -22, 0, 'D2/1 A1/1 -/2 D2/1 F#2/1 G2/1 A2/1 D2/2'),
        noises=[(0.7, slide(900, 300, 0.55), 0.25), (1.4, slide(300, 1000, 0.55), 0.25), (2, bump, 0.8)]),
    'RedEyeRoast': jingle(
        ('clarinet', -22, -0.1, 'A3/1 G3/1 F#3/1.4'),
        ('piano', -19, 0.1, '-/4 D5/.25 F#5/.25 A5/.25 D6/.25 A5/.25 F#5/.25 A5/.5 B5/.25 G5/.25 D5/.25 G5/.25 '
                            'A5/.25 E5/.25 C#5/.25 E5/.25 D5+F#5+D6/2'),
        ('horn', -23, -0.2, '-/4 A3+D4+F#4/.5 -/1.5 B3+D4+G4/.5 -/.5 A3+C#4+E4/.5 -/.5 A3+D4+F#4/1.5'),
        ('bass', -22, 0, '-/4 D2/.5 A2/.5 D2/.5 A2/.5 G2/.5 D2/.5 A2/.5 E2/.5 D2/2'),
        noises=[(1.35, slide(1200, 400, 0.55), 0.2), (1.95, slide(350, 1300, 0.1), 0.5)]),
    'Fairweather': jingle(
        ('violins', -22, 0, 'D3+F3+A3/1.5 D3+F3+Bb3/1.5 C#3+G3+Bb3/.9'),
        ('electric piano', -22, -0.2, '-/4 D4+F#4+A4+C#5/1.5 D4+F#4+A4/.5 D4+F#4+B4/1 C#4+G4+B4/1 C#4+F#4+A4/2.4'),
        ('vibraphone', -19, 0.2, '-/4.5 A4/.5 D5/.5 E5/.5 F#5/1 E5/.5 A5/.5 F#5/2.4'),
        ('bass', -23, 0, '-/4 D2/1.5 A2/.5 G2/1 A1/1 D2/2'),
        noises=[(0.25, thunder, 0.9), (1.05, thunder, 0.9), (2, bump, 0.4)]),
    'CaptainQuack': jingle(
        ('vibraphone', -20, 0, 'A5/1 F#5/2'),
        ('flute', -19, 0.1, '-/4 D5/.5 D5/.25 E5/.25 F#5/.5 A5/.5 G5/.5 E5/.5 C#5/.5 E5/.5 D5/.5 A5/.5 D6/1'),
        ('pizzicato', -22, -0.2, '-/4 D3/.5 F#4+A4/.5 A3/.5 F#4+A4/.5 A3/.5 E4+G4/.5 E3/.5 E4+G4/.5 D3/1 D3+D4/1'),
        noises=[(2, pop, 0.5), *((second, squeak, 0.4) for second in (2.1, 2.75, 3, 3.25, 4.75))]),
}
