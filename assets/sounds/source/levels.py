"""How loud a sound is to people, how it stays below the loudest that can be played, and which recipes there are."""
import numpy as np
from scipy import ndimage, signal

from synth import RATE, fade, gain, stereo

PEAK = gain(-1.5)
RECIPES = {}  # (recipe, loudness in the game), by file name: another take of a sound is NAME_2 and so on


def recipe(loudness, end=0.0, takes=1):
    """Marks the function that makes the sound of its name. The last `end` seconds fade out."""
    def add(make):
        for name in [make.__name__, *(f"{make.__name__}_{take}" for take in range(2, takes + 1))]:
            RECIPES[name] = (lambda rng: fade(make(rng), 0, end), loudness)
        return make
    return add


def weigh(sound):
    """The ear's curve of ITU-R BS.1770: what is high counts more, rumble nearly nothing."""
    def shelf(frequency, quality, decibels):
        a, w = 10 ** (decibels / 40), 2 * np.pi * frequency / RATE
        alpha, c = np.sin(w) / 2 / quality, np.cos(w)
        root = 2 * np.sqrt(a) * alpha
        return ([a * (a + 1 + (a - 1) * c + root), -2 * a * (a - 1 + (a + 1) * c), a * (a + 1 + (a - 1) * c - root)],
                [a + 1 - (a - 1) * c + root, 2 * (a - 1 - (a + 1) * c), a + 1 - (a - 1) * c - root])
    sound = signal.lfilter(*shelf(1682, 0.707, 4), sound, axis=0)
    return signal.lfilter(*signal.butter(2, 38, "high", fs=RATE), sound, axis=0)


def loudness(sound):
    power = (weigh(stereo(sound)) ** 2).sum(1)
    window = RATE // 5
    sums = np.cumsum(np.concatenate([np.zeros(window), power]))
    return 10 * np.log10(max((sums[window:] - sums[:-window]).max() / window, 1e-12)) - 0.7


def limit(sound):
    """Turns the loudest moments down, smoothly, so that nothing is cut off."""
    span = RATE // 250
    peaks = np.abs(stereo(sound)).max(1)
    needed = np.minimum(1, PEAK / np.maximum(ndimage.maximum_filter1d(peaks, 2 * span + 1), 1e-9))
    factor = ndimage.uniform_filter1d(needed, 2 * span + 1)
    return sound * (factor if sound.ndim == 1 else factor[:, None])


def at(sound, decibels):
    """The sound, as loud as that."""
    return sound * gain(decibels - loudness(sound))
