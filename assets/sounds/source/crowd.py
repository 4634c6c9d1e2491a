"""People in a stadium: each shout and each pair of hands is made on its own."""
import numpy as np
from scipy import signal

from synth import RATE, band, curve, hit, mix, noise, normal, pan, room, times

# Where a mouth is loud, in hertz, when it forms a vowel.
VOWELS = {"a": (800, 1300, 2700, 3500), "o": (520, 950, 2500, 3400), "u": (380, 800, 2300, 3300),
          "e": (560, 1750, 2550, 3500)}


def shout(rng, vowel, pitch, seconds, rise=0.15, fall=0.4):
    """`pitch` is a number or a line of (share of the time, hertz) points."""
    t = times(seconds)
    points = pitch if isinstance(pitch, (list, tuple)) else [(0, pitch * 0.9), (0.15, pitch), (1, pitch * 0.92)]
    tune = np.interp(t / seconds, *zip(*points))
    moments = np.arange(0, seconds + 0.2, 0.1)
    wander = np.interp(t, moments, rng.normal(1, 0.012, len(moments)))
    phase = np.cumsum(tune * wander * (1 + 0.012 * np.sin(2 * np.pi * rng.uniform(4, 6.5) * t))) / RATE
    source = 2 * (phase % 1) - 1 + 0.35 * rng.standard_normal(len(t))  # vocal cords, and breath
    size = rng.uniform(0.92, 1.16)  # of the head
    voice = np.zeros(len(t))
    for formant, width, level in zip(VOWELS[vowel], (110, 140, 220, 300), (1, 0.7, 0.3, 0.2)):
        radius = np.exp(-np.pi * width / RATE)
        angle = 2 * np.pi * formant * size * rng.uniform(0.95, 1.05) / RATE
        ring = [1, -2 * radius * np.cos(angle), radius ** 2]
        voice += level * np.sin(angle) * signal.lfilter([1 - radius], ring, source)
    return normal(voice) * curve(seconds, (0, 0), (rise * seconds, 1), ((1 - fall) * seconds, 0.8), (seconds, 0))


def shouts(rng, seconds, count, vowels, when, pitch=(130, 420), length=(0.5, 1.6), bend=None, loop=False):
    """`when` gives the second at which each begins, `bend` its tune as (share of the time, factor) points."""
    parts = []
    for _ in range(count):
        base = np.exp(rng.uniform(*np.log(pitch)))
        tune = [(share, base * factor) for share, factor in bend] if bend else base
        voice = shout(rng, rng.choice(list(vowels)), tune, rng.uniform(*length))
        distance = rng.uniform(0, 1)
        voice = pan(band(voice, 120, 6500 - 4000 * distance, 1), rng.uniform(-0.9, 0.9))
        parts.append((when(rng), 1 - 0.75 * distance, voice))
    return normal(mix(*parts, seconds=seconds, loop=loop))


def claps(rng, seconds, count, when, loop=False):
    """Hollow hands sound lower than flat ones; everybody has a way of clapping, and a place."""
    people = []
    for _ in range(60):
        centre = np.exp(rng.uniform(*np.log((700, 2600))))
        clap = noise(rng, 0.05, centre * 0.7, centre * 1.5, 1) * hit(0.05, rng.uniform(0.004, 0.009), 0.0004)
        people.append(pan(clap, rng.uniform(-0.9, 0.9)) * rng.uniform(0.15, 1) ** 1.5)
    parts = [(when(rng), rng.uniform(0.6, 1), people[rng.integers(60)]) for _ in range(count)]
    return normal(mix(*parts, seconds=seconds, loop=loop))


def murmur(rng, seconds, low, high, loop=False):
    """The thousands too far away to be told apart."""
    spill = 0.5 if loop else 0
    sides = np.stack([noise(rng, seconds + spill, low, high, 1) for _ in range(2)], 1)
    if loop:  # its end fades over into what came before its beginning
        count = int(spill * RATE)
        ramp = np.linspace(0, np.pi / 2, count)[:, None]
        sides[:count] = sides[:count] * np.sin(ramp) + sides[-count:] * np.cos(ramp)
        sides = sides[:-count]
    return normal(sides)


def stadium(sound, rng, wet=1.2, loop=False): return room(sound, rng, 2.2, wet, 3500, 0.03, loop)
