"""The two pieces of music, by notes. Both are in D major and share a theme; both end where they begin."""
import numpy as np

from crowd import claps, shouts, stadium
from effects import swish
from levels import at
from synth import DRUMS, RATE, band, curve, drive, mix, noise, pan, play, room, stereo

RECIPES = {}
CHORDS = {  # bass note, and three or four above
    "D": (38, 62, 66, 69), "A": (33, 61, 64, 69), "Bm": (35, 62, 66, 71), "G": (31, 62, 67, 71), "F#m": (30, 61, 66, 69),
    "Dmaj7": (38, 61, 66, 69, 73), "Bm7": (35, 62, 66, 69, 74), "Gmaj7": (31, 62, 66, 71, 74), "A9sus4": (33, 62, 64, 67, 71)}


class Song:
    """Places in it are bars and sixteenths of a bar. Players are neither exact nor all equally strong."""

    def __init__(self, rng, tempo, bars, swing=0.0):
        self.rng, self.step, self.swing = rng, 15 / tempo, swing
        self.seconds = bars * 16 * self.step
        self.tracks = []

    def time(self, bar, step): return (bar * 16 + step + (self.swing if step % 2 == 1 else 0)) * self.step

    def notes(self, *lines):
        """Lines are (bars, notes), notes (sixteenth, pitch, sixteenths, strength)."""
        return [(max(0, self.time(bar, step) + self.rng.normal(0, 0.003)), pitch, length * self.step * 0.95,
                 strength + self.rng.normal(0, 4)) for bars, notes in lines for bar in bars for step, pitch, length, strength in notes]

    def add(self, loudness, sound, side=0.0, low=None, high=None):
        sound = band(stereo(sound), low, high)
        self.tracks.append(at(pan(sound, side) if side else sound, loudness))

    def instrument(self, loudness, program, notes, bank=0, **looks): self.add(loudness, play(notes, program, bank, 2), **looks)

    def render(self, kicks, echo):
        """Everything but the drums, which come last, gives way a little to each beat."""
        t = np.arange(int(round(self.seconds * RATE))) / RATE
        beats = np.sort([self.time(bar, step) for bar, step in kicks])
        since = t - beats[np.maximum(np.searchsorted(beats, t, "right") - 1, 0)]
        dip = 1 - 0.3 * np.exp(-np.maximum(since, 0) / 0.09)
        *band_, drums = [mix(self.seconds, (0, 1, track), loop=True) for track in self.tracks]
        music = room(sum(band_) * dip[:, None], self.rng, 1.3, echo, 5000, loop=True)
        return drive((music + drums) / 2.5, 0.8)


def drums(song, hits, kit=16):
    """Hits are (bars, drum, steps, strength)."""
    return play([note for bars, drum, steps, strength in hits
                 for note in song.notes((bars, [(step, drum, 1, strength + (6 if step % 4 == 0 else 0)) for step in steps]))],
                kit, DRUMS, 2)


def triad(song, chords, steps, length, strength):
    return [note for bar, name in enumerate(chords) if name
            for note in song.notes(([bar], [(step, pitch, length, strength) for step in steps for pitch in CHORDS[name][1:]]))]


def bass_line(song, chords, pattern, strength=105):
    """The pattern is (sixteenth, octaves up, sixteenths)."""
    return [note for bar, name in enumerate(chords) if name
            for note in song.notes(([bar], [(step, CHORDS[name][0] + 12 * up, length, strength) for step, up, length in pattern]))]


# The theme: one chord after the other is climbed in the rhythm of a carnival.
CLIMB = [
    [(0, 74), (3, 78), (6, 81), (8, 83), (10, 81), (12, 78)],
    [(0, 76), (3, 81), (6, 85), (10, 83), (12, 81)],
    [(0, 78), (3, 83), (6, 86), (8, 85), (10, 83), (12, 81)],
    [(0, 79), (3, 83), (6, 86), (10, 83), (12, 81), (14, 78)]]
# And the tune that the stands would sing.
TUNE = [
    [(0, 74, 6), (6, 71, 2), (8, 74, 4), (12, 76, 4)], [(0, 76, 6), (6, 73, 2), (8, 76, 7)],
    [(0, 78, 6), (6, 73, 2), (8, 78, 4), (12, 81, 4)], [(0, 78, 10), (12, 76, 2), (14, 74, 2)],
    [(0, 74, 6), (6, 71, 2), (8, 74, 4), (12, 79, 4)], [(0, 81, 6), (6, 76, 2), (8, 73, 4), (12, 76, 4)],
    [(0, 78, 11), (12, 76, 4)], [(0, 76, 7), (8, 81, 7)]]


def music(loudness):
    def add(recipe):
        RECIPES[recipe.__name__] = (recipe, loudness)
        return recipe
    return add


@music(-25)
def game_loop(rng):
    """The main screen: eight bars of the theme, eight of the tune, four of hands and drums, four that lead back."""
    song = Song(rng, 122, 24, 0.08)
    theme, tune, hands, back = range(0, 8), range(8, 16), range(16, 20), range(20, 24)
    chords = ["D", "A", "Bm", "G"] * 2 + ["G", "A", "F#m", "Bm", "G", "A", "D", "A"] + [None] * 4 + ["G", "A", "Bm", "A"]

    groove = [(0, 0, 3), (3, 0, 2), (6, 1, 2), (8, 0, 2), (11, 0, 1), (12, 1, 2), (14, 0, 2)]
    bass = drive(play(bass_line(song, chords, groove), 38, 0, 2) * 3, 1.5)
    song.add(-20, bass, high=3500)
    song.instrument(-28, 28, triad(song, chords, (2, 6, 10, 14), 0.8, 88), 8, side=-0.5, low=250)
    song.instrument(-30, 4, triad(song, chords, (0, 3, 8, 11), 2.5, 78), side=0.35, low=200)
    song.instrument(-32, 50, triad(song, chords, (0,), 16, 80), low=250)

    climb = [note for first in (0, 4) for bar, notes in enumerate(CLIMB)
             for note in song.notes(([first + bar], [(step, pitch, 2, 104) for step, pitch in notes]))]
    climb += [note for bar, notes in enumerate([CLIMB[3], CLIMB[1], CLIMB[2], CLIMB[1]])
              for note in song.notes(([20 + bar], [(step, pitch, 2, 92 + 5 * bar) for step, pitch in notes]))]
    song.instrument(-20, 12, climb, side=-0.15)
    song.instrument(-24, 114, [(time, pitch, length, strength) for time, pitch, length, strength in climb if time >= song.time(4, 0) - 0.02],
                    side=0.3)
    sung = [note for bar, notes in enumerate(TUNE)
            for note in song.notes(([8 + bar], [(step, pitch, length, 106) for step, pitch, length in notes]))]
    song.instrument(-20, 61, sung, side=0.1)
    song.instrument(-25, 62, [(time, pitch - 12, length, strength) for time, pitch, length, strength in sung], side=-0.25)
    song.instrument(-27, 61, [note for bar in (3, 7, 23) for note in
                              song.notes(([bar], [(step, pitch, 1.3, 112) for step in (10, 13) for pitch in CHORDS[chords[bar]][1:]]))])

    # Two claps, three, four, and a shout.
    rhythm = [(bar, step) for bar in (16, 18) for step in (0, 4, 8, 10, 12, 16, 18, 20, 22)]
    calls = [(bar, step) for bar in (16, 18) for step in (26, 28)]
    backbeat = [(bar, step) for bar in (*theme, *tune, *back) for step in (4, 12)]
    people = [song.time(bar, step) for bar, step in backbeat + rhythm * 3]
    song.add(-23, claps(rng, song.seconds, 2600, lambda rng: rng.choice(people) + 0.008 + abs(rng.normal(0, 0.009)), loop=True))
    yells = [song.time(bar, step) for bar, step in calls]
    song.add(-21, stadium(shouts(rng, song.seconds, 240, "e", lambda rng: rng.choice(yells) + rng.normal(0, 0.012), (170, 400),
                                 (0.16, 0.26), [(0, 1), (1, 0.85)], loop=True), rng, 0.5, loop=True))
    rise = noise(rng, 4 * 16 * song.step, 1500, 9000) * curve(4 * 16 * song.step, (0, 0), (3 * 16 * song.step, 0.25), (4 * 16 * song.step, 1))
    song.add(-33, mix(song.seconds, (song.time(20, 0), 1, rise)))

    full = (*theme, *tune)
    kicks = [(bar, step) for bar in (*full, *back) for step in (0, 6, 8, 14)] + rhythm
    song.add(-17, drums(song, [
        ((*full, *back), 36, (0, 6, 8, 14), 112), (full, 38, (4, 12), 96), (back, 38, (4, 12), 84),
        ((*full, *back), 42, range(0, 16, 2), 80), (full, 70, range(16), 68), (tune, 54, (2, 6, 10, 14), 72), (tune, 46, (14,), 70),
        (theme, 67, (0, 6, 12), 66), (theme, 68, (3, 9, 14), 62), ([7, 15, 19], 38, (12, 13, 14, 15), 100), ([15], 45, (8, 10), 104),
        ([22], 38, range(0, 16, 2), 76), ([23], 38, range(16), 90), ([0, 8], 49, (0,), 96),
        (hands, 41, (0, 8), 112), (hands, 36, (0, 4, 8, 12), 100)]))
    return song.render(kicks, 0.22)


@music(-27)
def lobby(rng):
    """Friends gather: the same tune, sitting down."""
    song = Song(rng, 100, 16, 0.16)
    chords = ["Dmaj7", "Bm7", "Gmaj7", "A9sus4"] * 4
    song.instrument(-22, 33, bass_line(song, chords, [(0, 0, 5), (6, 0, 2), (8, 1, 2), (11, 0, 3), (14, 1, 2)], 88), high=2500)
    song.instrument(-25, 4, triad(song, chords, (0, 7), 5, 72), side=-0.25, low=180)
    song.instrument(-31, 89, triad(song, chords, (0,), 16, 70), low=200)
    song.instrument(-31, 24, triad(song, chords, (4, 10, 12), 1, 70), side=0.5, low=250)

    line = [[(0, 78, 3), (3, 81, 3), (6, 85, 2), (10, 83, 2), (12, 81, 4)], [(0, 78, 3), (3, 74, 3), (6, 78, 8)],
            [(0, 79, 3), (3, 83, 3), (6, 86, 2), (10, 83, 2), (12, 81, 4)], [(0, 79, 3), (3, 76, 3), (6, 81, 8)]]
    answer = [[(2, 86, 2), (4, 85, 2), (6, 81, 6)], [(2, 83, 2), (4, 81, 2), (6, 78, 6)], [(2, 81, 2), (4, 83, 2), (6, 86, 6)],
              [(2, 83, 2), (4, 81, 2), (6, 76, 3), (10, 79, 2), (12, 76, 3)]]
    def tune(first, bars): return [note for bar, notes in enumerate(bars) for note in
                                   song.notes(([first + bar], [(step, pitch, length, 88) for step, pitch, length in notes]))]
    song.instrument(-20, 108, tune(0, line) + tune(4, line) + tune(12, line), side=0.15)
    song.instrument(-21, 11, tune(8, answer) + tune(12, answer), side=-0.2)

    beats = [song.time(bar, step) for bar in range(4, 16) for step in (4, 12)]
    song.add(-29, claps(rng, song.seconds, 500, lambda rng: rng.choice(beats) + 0.006 + abs(rng.normal(0, 0.007)), loop=True))
    kicks = [(bar, step) for bar in range(16) for step in (0, 7, 10)]
    song.add(-22, drums(song, [(range(16), 36, (0, 7, 10), 92), (range(16), 37, (4, 12), 78), (range(16), 70, range(16), 50),
                               (range(4, 16), 42, range(2, 16, 4), 58), (range(8, 16), 54, (4, 12), 50), ([7, 15], 64, (10, 12, 13, 14), 76)], 8))
    return song.render(kicks, 0.3)
