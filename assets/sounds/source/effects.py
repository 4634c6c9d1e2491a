"""Screens, coins, cards, heroes. Whatever has a pitch is in D major, as the music is, so that nothing clashes.

On a desk a short sound isn't heard again before it has ended. So those that follow each other quickly (clicks,
counters, cards, kicks) are cut short.
"""
import numpy as np
from scipy import signal

from levels import recipe
from synth import RATE, band, curve, drive, fade, glide, hit, mix, modes, normal, pan, play, sine, tick, times

A4, D5, A5, D6, FS6, A6, D7, FS7 = (440 * 2 ** ((pitch - 69) / 12) for pitch in (69, 74, 81, 86, 90, 93, 98, 102))


# ---- What things are made of
def pluck(pitch, seconds, tau):
    """A small wooden bar with a little glass in it."""
    bar = modes([(pitch, 1, tau), (pitch * 2, 0.25, tau * 0.6), (pitch * 3.93, 0.3, tau * 0.3),
                 (pitch * 9.2, 0.06, tau * 0.12)], seconds)
    return fade(bar, 0.001, seconds * 0.3)


def bell(pitch, seconds, tau):
    metal = modes([(pitch, 1, tau), (pitch * 2.003, 0.5, tau * 0.7), (pitch * 2.76, 0.3, tau * 0.5),
                   (pitch * 5.4, 0.2, tau * 0.25), (pitch * 8.93, 0.1, tau * 0.1)], seconds)
    return fade(metal, 0.001, seconds * 0.25)


def coin(rng, pitch):
    """Thin metal has its tones close together."""
    tones = ((1, 1, 0.06), (1.34, 0.7, 0.05), (1.98, 0.5, 0.036), (2.72, 0.4, 0.024), (3.61, 0.25, 0.018))
    clink = modes([(pitch * ratio * rng.uniform(0.995, 1.005), level, tau) for ratio, level, tau in tones], 0.25)
    return fade(clink, 0.0005, 0.05)


def thump(start, end, seconds, tau):
    """Something heavy is set down: a tone that falls at once."""
    return sine(glide(start, end, seconds, 0.03), seconds) * hit(seconds, tau)


def weight(start, end, tau, fall, length):
    """A tone that falls, driven hard: its harmonics are heard where the tone itself isn't."""
    return drive(sine(glide(start, end, length, fall), length) * hit(length, tau), 5)


def swish(rng, seconds, start, top, end, peak=0.4):
    """Air that something moves through: a band of noise that rises to `top` and falls again."""
    wind = rng.standard_normal(int(seconds * RATE))
    share = times(seconds) / seconds
    centre = np.exp(np.interp(share, (0, peak, 1), np.log((start, top, end))))
    # A band filter that may change while it runs: two integrators in a trapezoidal loop.
    out, first, second = np.empty(len(wind)), 0.0, 0.0
    for i, (value, g) in enumerate(zip(wind, np.tan(np.pi * centre / RATE))):
        passed = (first + g * (value - second)) / (1 + g * (g + 0.7))
        first, second = 2 * passed - first, second + 2 * g * passed
        out[i] = passed
    return normal(out) * np.sin(np.pi * share ** (np.log(0.5) / np.log(peak))) ** 2


def sparkle(rng, seconds, count=14):
    """Glass dust after something great, thinner and thinner."""
    return mix(*(((seconds - 0.3) * (i / count) ** 1.4, 0.9 - 0.6 * i / count,
                  pan(bell(rng.choice([D6, FS6, A6, D7, FS7]), 0.3, 0.06), rng.uniform(-0.8, 0.8)))
                 for i in range(count)))


# ---- Fingers on the screen
@recipe(-30, end=0.02)
def button_click(rng):
    return mix((0, 1, sine(glide(1500, A5, 0.06, 0.006), 0.06) * hit(0.06, 0.011)),
               (0, 0.35, sine(D5, 0.06) * hit(0.06, 0.014)),
               (0, 0.12, tick(rng, 3000, 9000, 0.0015)))


@recipe(-28)
def popup_open(rng):
    bubble = sine(curve(0.13, (0, D5), (0.06, A5), (0.13, D6)), 0.13)
    return drive(bubble * curve(0.13, (0, 0), (0.01, 1), (0.05, 0.8), (0.13, 0)), 1.2)


@recipe(-27)
def dialog_open(rng):
    return mix((0, 0.3, swish(rng, 0.22, 500, 3000, 1500)),
               (0.03, 0.8, pluck(A5, 0.3, 0.05)), (0.1, 0.9, pluck(D6, 0.3, 0.07)))


@recipe(-23)
def slot_drop(rng):
    return mix((0, 0.7, weight(A5, A4, 0.03, 0.03, 0.15)), (0, 0.6, pluck(A5, 0.2, 0.04)),
               (0, 0.3, pluck(D6, 0.15, 0.03)), (0, 0.3, tick(rng, 1200, 5000, 0.003)))


@recipe(-22, takes=3)
def emoji(rng):
    low, high, end = rng.uniform((270, 680, 800), (330, 840, 1000))
    pitch = curve(0.28, (0, low), (0.09, high), (0.16, high * 0.74), (0.28, end))
    voice = drive(sine(pitch, 0.28) + 0.4 * sine(pitch * 2, 0.28), 1.5)
    return voice * curve(0.28, (0, 0), (0.015, 1), (0.2, 0.7), (0.28, 0))


# ---- Friends come and go
@recipe(-27)
def join_room(rng): return drive(mix((0, 0.8, pluck(A5, 0.3, 0.08)), (0.1, 1, pluck(D6, 0.35, 0.1))), 2.5)


@recipe(-27)
def left_room(rng): return drive(mix((0, 0.8, pluck(D6, 0.3, 0.07)), (0.1, 1, pluck(A5, 0.35, 0.08))), 2.5)


# ---- Coins and cards
@recipe(-25)
def purchase(rng):
    """The till: its drawer, a coin, its bell."""
    return mix((0, 0.7, tick(rng, 400, 3000, 0.006)), (0.07, 0.6, thump(260, 150, 0.15, 0.03)),
               (0.13, 0.5, coin(rng, D7)), (0.18, 1, bell(A6, 0.7, 0.16)), (0.18, 0.7, bell(D7, 0.7, 0.2)))


@recipe(-25)
def claim(rng): return drive(mix((0, 0.8, pluck(D6, 0.12, 0.03)), (0.045, 1, pluck(A6, 0.145, 0.05))), 1.5)


@recipe(-28, end=0.02, takes=3)
def card_open(rng):
    """Often several at once: a page deals its cards."""
    top = rng.uniform(5000, 7000)
    return mix((0, 0.8, swish(rng, 0.11, top / 5, top, top / 2.4, rng.uniform(0.25, 0.35))),
               (0.03, 1, sine(glide(rng.uniform(1000, 1200), A5, 0.11, 0.01), 0.11) * hit(0.11, 0.025)))


@recipe(-25, end=0.03)
def card_counter(rng): return mix((0, 1, pluck(D6, 0.09, 0.02)), (0, 0.3, tick(rng, 2000, 7000, 0.002)))


@recipe(-21)
def coin_counter(rng):
    seconds = np.linspace(0.01, 0.75, 16) + rng.uniform(-0.01, 0.01, 16)
    pitches = rng.choice([A6, D7, FS7], 16) * rng.uniform(0.97, 1.03, 16)
    return mix(*((second, rng.uniform(0.4, 1), pan(coin(rng, pitch), rng.uniform(-0.5, 0.5)))
                 for second, pitch in zip(seconds, pitches)), (0.78, 0.8, bell(D7, 0.27, 0.07)))


@recipe(-20, end=0.25)
def pack_tearing(rng):
    """Foil: it gives way tooth by tooth, faster and faster at first, and crackles in between. After 0.8 s the strip has
    come off, and the lid of a big box springs open."""
    length = 0.85
    teeth, crackle = np.zeros((2, int(length * RATE)))
    at = (np.linspace(0, 1, 75) ** 1.35 * (length - 0.1) * RATE + rng.uniform(0, 90, 75)).astype(int)
    teeth[at] = rng.choice([-1, 1], 75) * rng.gamma(2, 0.5, 75)
    at = (length * rng.beta(1.1, 2, 500) * RATE).astype(int)
    crackle[at] = rng.normal(0, 1, 500) ** 3
    snaps = signal.fftconvolve(teeth, tick(rng, 1500, 9000, 0.0025, 0.012))[:len(teeth)]
    foil = drive(mix((0, 1, normal(snaps) * curve(length, (0, 1), (0.5, 0.8), (length, 0))),
                     (0, 0.5, normal(band(crackle, 2500, 11000)) * curve(length, (0, 1), (length, 0))),
                     (0, 0.22, swish(rng, length, 900, 6500, 3000, 0.25)),
                     (0, 0.5, tick(rng, 300, 2500, 0.008, 0.04))), 2)
    pop = mix((0, 0.6, weight(420, 150, 0.05, 0.03, 0.25)), (0, 0.8, tick(rng, 900, 6000, 0.006)),
              (0.02, 0.5, sparkle(rng, 0.5, 8)))
    return mix((0, 0.8, foil), (0.8, 0.8, normal(pop)), seconds=1.3)


@recipe(-19, end=0.3)
def box_open(rng):
    """The lid springs open 0.1 s after the tap."""
    strings = [(i * 0.035, pitch, 0.5, 70 + i * 4) for i, pitch in enumerate((62, 66, 69, 74, 78, 81, 86, 90, 93))]
    return mix((0, 0.5, tick(rng, 1500, 6000, 0.004)), (0.1, 1, tick(rng, 900, 5000, 0.006)),
               (0.1, 0.6, weight(420, 160, 0.05, 0.03, 0.25)), (0.11, 1.3, normal(play(strings, 46))),
               (0.35, 0.4, sparkle(rng, 0.85)), seconds=1.2)


# ---- Heroes
@recipe(-20, end=0.1)
def hero_equip(rng):
    """The servers have answered only now: at once, then."""
    return mix((0, 0.35, tick(rng, 1500, 6000, 0.004)), (0, 0.7, weight(420, 140, 0.05, 0.03, 0.25)),
               (0, 0.7, pluck(D5, 0.5, 0.12)), (0, 0.65, pluck(A5, 0.5, 0.12)), (0.06, 0.5, bell(D6, 0.45, 0.1)))


@recipe(-22)
def accessory_equip(rng):
    snap = tick(rng, 1500, 7000, 0.002)
    return mix((0, 0.8, snap), (0.035, 1, snap), (0.035, 0.5, pluck(A5, 0.2, 0.03)), (0.08, 0.6, bell(D6, 0.27, 0.06)))


@recipe(-23)
def accessory_unequip(rng):
    return mix((0, 0.8, tick(rng, 1200, 5000, 0.003)), (0.01, 0.7, pluck(A5, 0.2, 0.03)),
               (0.07, 0.8, pluck(D5, 0.22, 0.04)))


@recipe(-20, end=0.08)
def hero_upgrade(rng):
    """Three seconds of growing power. The star that follows is a sound of its own."""
    length = 3.1
    power = curve(length, (0, 0.1), (1, 0.3), (2.95, 1), (length, 0))
    steps = np.cumsum(np.geomspace(0.28, 0.07, 21))
    scale = (62, 66, 69, 71, 74, 78, 81, 83, 86, 90, 93)
    ladder = play([(second / steps[-1] * 2.9, scale[i // 2], 0.12, 60 + i * 3) for i, second in enumerate(steps)], 12)
    strings = play([(0, pitch, 2.95, 110) for pitch in (50, 57, 62, 69)], 44)[:len(power)]
    rising = drive(sine(np.geomspace(A4 / 3, D5, len(power)), length), 2)
    return mix((0, 0.7, normal(ladder)), (0, 0.6, normal(strings) * power[:, None]), (0, 0.18, rising * power),
               (0, 0.35, swish(rng, length, 250, 6000, 5000, 0.94)), seconds=length)


@recipe(-19, end=0.3)
def hero_upgrade_star(rng):
    chord = ((D6, -0.4), (FS6, 0.4), (A6, -0.2), (D7, 0.2))
    glass = [(0, 0.4, pan(bell(pitch, 1.1, 0.25), side)) for pitch, side in chord]
    return mix(*glass, (0, 0.8, drive(thump(300, 70, 0.35, 0.08), 2)), (0, 0.25, tick(rng, 5000, 14000, 0.12, 0.8)),
               (0.15, 0.3, sparkle(rng, 0.95, 8)))
