"""What the recipes are made of. A sound is a numpy array: n samples, or n x 2 in stereo."""
import os
import struct
import subprocess
import tempfile

import numpy as np
from scipy import signal

RATE = 44100
SOUND_FONT = "/usr/share/sounds/sf3/MuseScore_General.sf3"
DRUMS = 128  # the bank of drum kits


def times(seconds): return np.arange(int(seconds * RATE)) / RATE


def gain(decibels): return 10 ** (decibels / 20)


def stereo(sound): return sound if sound.ndim == 2 else np.stack([sound, sound], 1)


# ---- Sources
def sine(pitch, seconds):
    """`pitch` in hertz: a number, or one for each sample."""
    return np.sin(2 * np.pi * np.cumsum(np.broadcast_to(pitch, len(times(seconds)))) / RATE)


def glide(start, end, seconds, tau):
    """A pitch that falls or rises from one to the other, most of it within `tau` seconds."""
    return end + (start - end) * np.exp(-times(seconds) / tau)


def noise(rng, seconds, low, high, order=2):
    sections = signal.butter(order, [low, high], "band", fs=RATE, output="sos")
    return normal(signal.sosfilt(sections, rng.standard_normal(int(seconds * RATE))))


def tick(rng, low, high, tau, seconds=0.03):
    """The noise of a touch, over at once."""
    return noise(rng, seconds, low, high) * hit(seconds, tau, 0.0003)


def modes(partials, seconds):
    """What rings when something is struck: (hertz, loudness, seconds until it has faded to a third) each."""
    t = times(seconds)
    return sum(level * np.sin(2 * np.pi * pitch * t) * np.exp(-t / tau) for pitch, level, tau in partials)


# ---- Shapes
def curve(seconds, *points):
    """A line through (second, value) points, as long as `seconds`."""
    return np.interp(times(seconds), *zip(*points))


def hit(seconds, tau, attack=0.001):
    """At once there, then gone by a third every `tau` seconds."""
    t = times(seconds)
    return np.minimum(t / attack, 1) * np.exp(-t / tau)


def fade(sound, start=0.0, end=0.01):
    """Neither begins nor ends with a click."""
    sound = sound.copy()
    for length, part in ((int(start * RATE), slice(None)), (int(end * RATE), slice(None, None, -1))):
        ramp = np.sin(np.linspace(0, np.pi / 2, length, endpoint=False)) ** 2
        sound[part][:length] *= ramp if sound.ndim == 1 else ramp[:, None]
    return sound


def normal(sound): return sound / max(np.abs(sound).max(), 1e-9)


def cut(sound, seconds): return sound[:int(seconds * RATE)]


def drive(sound, amount): return np.tanh(sound * amount) / np.tanh(amount)


def band(sound, low=None, high=None, order=2):
    if low: sound = signal.sosfilt(signal.butter(order, low, "high", fs=RATE, output="sos"), sound, axis=0)
    if high: sound = signal.sosfilt(signal.butter(order, high, "low", fs=RATE, output="sos"), sound, axis=0)
    return sound


def presence(sound, amount):
    """More of what a phone's loudspeaker has most of. Filtered twice around, so that a loop still fits together."""
    return sound + amount * band(np.concatenate([sound, sound]), 1000, 4500, 1)[len(sound):]


# ---- Putting together
def mix(*parts, seconds=None, loop=False):
    """Parts are (second, loudness, sound). Without `seconds` it lasts as long as they do. In a loop, what sounds beyond
    the end is heard at the beginning."""
    starts = [int(round(second * RATE)) for second, _, _ in parts]
    ends = [start + len(sound) for start, (_, _, sound) in zip(starts, parts)]
    length = int(round(seconds * RATE)) if seconds else max(ends)
    wide = any(sound.ndim == 2 for _, _, sound in parts)
    out = np.zeros((length, 2) if wide else length)
    for start, (_, level, sound) in zip(starts, parts):
        sound = (stereo(sound) if wide else sound) * level
        while len(sound) and (loop or start < length):
            start %= length
            count = min(len(sound), length - start)
            out[start:start + count] += sound[:count]
            sound, start = sound[count:] if loop else (), start + count
    return out


def pan(sound, side):
    """`side` from -1, left, to 1."""
    angle = (side + 1) * np.pi / 4
    return stereo(sound) * [np.cos(angle) * 2 ** 0.5, np.sin(angle) * 2 ** 0.5]


def room(sound, rng, seconds, wet, high=6000, delay=0.01, loop=False):
    """Adds the echo of a room that takes `seconds` to fall silent."""
    tail = int(seconds * RATE)
    t = np.arange(tail) / RATE
    answer = band(rng.standard_normal((tail, 2)), 150, high, 1) * np.exp(-6.9 * t / seconds)[:, None]
    answer = np.concatenate([np.zeros((int(delay * RATE), 2)), answer / np.sqrt((answer ** 2).sum(0))])
    echo = signal.fftconvolve(stereo(sound), answer, axes=0)
    return mix((0, 1, stereo(sound)), (0, wet, echo), seconds=len(sound) / RATE if loop else None, loop=loop)


# ---- Notes
def play(notes, program, bank=0, tail=1.5):
    """Notes of an instrument of the sound font: (second, pitch, seconds, strength up to 127), pitch 60 is middle C."""
    channel = 9 if bank == DRUMS else 0
    ticks = 1920  # a second
    events = [(0, bytes([0xB0 | channel, 0, 0 if bank == DRUMS else bank])), (0, bytes([0xC0 | channel, program]))]
    for second, pitch, seconds, strength in notes:
        events.append((round(second * ticks), bytes([0x90 | channel, pitch, int(np.clip(strength, 1, 127))])))
        events.append((round((second + seconds) * ticks), bytes([0x80 | channel, pitch, 0])))
    end = max(time for time, _ in events) + round(tail * ticks)
    events.append((end, bytes([0xB0 | channel, 1, 0])))

    track, last = b"", 0
    for time, message in sorted(events, key=lambda event: (event[0], event[1][0] & 0xF0 != 0x80 and event[0] > 0)):
        delta, last = time - last, time
        digits = [delta & 127]
        while delta := delta >> 7: digits.insert(0, 128 | delta & 127)
        track += bytes(digits) + message
    track += b"\0\xff\x2f\0"
    song = b"MThd" + struct.pack(">IHHH", 6, 0, 1, ticks // 2) + b"MTrk" + struct.pack(">I", len(track)) + track

    with tempfile.TemporaryDirectory() as folder:
        source, result = os.path.join(folder, "song.mid"), os.path.join(folder, "song.raw")
        with open(source, "wb") as file: file.write(song)
        subprocess.run(["fluidsynth", "-niq", "-R0", "-C0", "-g0.5", f"-r{RATE}", "-Ofloat", "-Traw", f"-F{result}",
                        "-osynth.dynamic-sample-loading=1", SOUND_FONT, source], check=True, capture_output=True)
        sound = np.fromfile(result, "<f4").reshape(-1, 2).astype(float)
    return sound[:int(end / ticks * RATE)]
