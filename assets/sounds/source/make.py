#!/usr/bin/env python3
"""Makes the sounds of the game, levels them and says what came out:

    apt-get install fluidsynth musescore-general-soundfont vorbis-tools python3-scipy
    assets/sounds/source/make.py            # all
    assets/sounds/source/make.py kick lobby # some
    assets/sounds/source/make.py --measure  # none, only looks at the files

Loudness is that of the loudest fifth of a second, weighted as ears do, in dB below a full tone. A recipe says how loud
its sound is heard in the game; the file makes up for the volume that src/core/device/audio_type.h gives the sound.
"""
import multiprocessing
import os
import re
import subprocess
import sys
import zlib

import numpy as np
from scipy import ndimage

import effects, fanfares, match, music  # fill RECIPES
from levels import RECIPES, limit, loudness
from synth import RATE, gain

FOLDER = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
LONG = 3  # seconds from which on a sound is packed harder
TOGETHER = {  # what may sound at once
    "play": ("stadium_crowd", "opponent_pressure_1", "opponent_pressure_2", "whistle_santra", "power_kick"),
    "a last goal": ("stadium_crowd", "opponent_pressure_1", "opponent_pressure_2", "score", "whistle_end", "kick"),
    "a league won": ("game_loop", "league_up", "score", "button_click")}


def read_types():
    with open(os.path.join(FOLDER, "../../src/core/device/audio_type.h")) as file:
        rows = re.findall(r'V\(T, \w+, "(\w+)", ([\d.]+)f(.*?)\) *\\?\n', file.read())
    types = {name: (float(volume), "LOOP" in traits) for name, volume, traits in rows}
    return {name: types.get(name) or types[re.sub(r"_\d$", "", name)] for name in RECIPES}


TYPES = read_types()


def make(name):
    recipe, wanted = RECIPES[name]
    volume, is_loop = TYPES[name]
    sound = recipe(np.random.default_rng(zlib.crc32(name.encode())))
    sound = sound - sound.mean(0)
    if is_loop:  # levelled as it is heard: without a beginning or an end
        sound = np.concatenate([sound, sound, sound])
    for _ in range(4):
        sound = limit(sound * gain(wanted - 20 * np.log10(volume) - loudness(sound)))
    if not is_loop: return pack(name, sound)
    sound = sound[len(sound) // 3:-(len(sound) // 3)]
    # Packing changes a little what is heard, and most at both ends. A few milliseconds on it may fit together better.
    fits = []
    for shift in range(0, 2000, 250):
        pack(name, np.roll(sound, shift, axis=0))
        fits.append((seam(load(name)), shift))
    pack(name, np.roll(sound, max(fits)[1], axis=0))


def pack(name, sound):
    samples = (sound * 32767).round().astype("<i2")
    quality = 2 if len(sound) > LONG * RATE else 5
    subprocess.run(["oggenc", "-Q", "-r", "-B16", f"-C{samples.ndim}", f"-R{RATE}", f"-q{quality}", "-s1",
                    "-o", path(name), "-"], input=samples.tobytes(), check=True)


def path(name): return os.path.join(FOLDER, name + ".ogg")


def load(name):
    decoded = subprocess.run(["oggdec", "-Q", "-R", "-o", "-", path(name)], check=True, capture_output=True).stdout
    channels = int(re.search(rb"\x01vorbis....(.)", open(path(name), "rb").read(200), re.S)[1][0])
    return np.frombuffer(decoded, "<i2").reshape(-1, channels).repeat(3 - channels, 1) / 32768


def seam(sound):
    """How smoothly a loop begins again: the share of its other moments that are rougher."""
    rough = np.abs(np.diff(np.concatenate([sound, sound[:RATE]]), 2, axis=0)).max(1)
    window = 64
    moments = ndimage.maximum_filter1d(rough, window)
    return (moments[:len(sound)] > moments[len(sound) - 1]).mean()


def measure(name):
    volume, is_loop = TYPES[name]
    sound = load(name)
    mono = sound.mean(1)
    power = np.abs(np.fft.rfft(mono)) ** 2
    pitches = np.fft.rfftfreq(len(mono), 1 / RATE)
    bands = [10 * np.log10(power[(pitches >= low) & (pitches < high)].sum() / power.sum() + 1e-9)
             for low, high in ((20, 250), (250, 1000), (1000, 4000), (4000, 20000))]
    smooth = ndimage.maximum_filter1d(np.abs(mono), RATE // 200)
    print(f"{name:21}{len(sound) / RATE:6.2f} s{np.argmax(smooth > smooth.max() / 4) / RATE * 1000:6.0f} ms"
          f"{loudness(sound) + 20 * np.log10(volume):7.1f}{20 * np.log10(np.abs(sound).max()):7.1f}"
          f"{np.abs(sound).max() * volume:7.2f}  " + "".join(f"{max(band, -60):5.0f}" for band in bands) +
          f"{pitches[np.argmax(power)]:7.0f} Hz{os.path.getsize(path(name)) / 1024:6.0f} kB" +
          (f"  seam {seam(sound):.0%}" if is_loop else ""))
    return np.abs(sound).max() * volume


def main():
    names = [argument for argument in sys.argv[1:] if argument != "--measure"] or list(TYPES)
    if "--measure" not in sys.argv:
        with multiprocessing.Pool(3) as pool: pool.map(make, names, chunksize=1)
    print("name                  length  onset   loud   peak  heard    low  mid high  top strongest   size")
    peaks = {name: measure(name) for name in names}
    for moment, sounds in TOGETHER.items():
        if peaks.keys() >= set(sounds):
            print(f"{moment}: {sum(peaks[name] for name in sounds):.2f} if all peaks met; above 1 it would clip")


if __name__ == "__main__": main()
