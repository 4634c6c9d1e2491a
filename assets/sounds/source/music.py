"""The two pieces of music, by notes. Both are in D major and share a way of moving; both end where they begin."""
import numpy as np

from crowd import claps, shouts, stadium
from levels import at, recipe
from synth import DRUMS, RATE, band, curve, drive, mix, noise, normal, pan, play, room, stereo

CHORDS = {  # a bass note, and what is heard above it
    "D": (38, 62, 66, 69), "A": (33, 61, 64, 69), "Bm": (35, 62, 66, 71), "G": (31, 62, 67, 71),
    "F#m": (30, 61, 66, 69),
    "Dmaj7": (38, 61, 66, 69, 73), "Bm7": (35, 62, 66, 69, 74), "Gmaj7": (31, 62, 66, 71, 74),
    "A9sus4": (33, 62, 64, 67, 71)}


class Song:
    """Places in it are bars and sixteenths of a bar. Players are neither exact nor all equally strong."""

    def __init__(self, rng, tempo, bars, swing):
        self.rng, self.step, self.swing = rng, 15 / tempo, swing
        self.seconds = bars * 16 * self.step
        self.tracks = []

    def time(self, bar, step): return (bar * 16 + step + self.swing * (step % 2 == 1)) * self.step

    def note(self, bar, step, pitch, steps, strength):
        return (max(0, self.time(bar, step) + self.rng.normal(0, 0.003)), pitch, steps * self.step * 0.95,
                strength + self.rng.normal(0, 4))

    def tune(self, first, bars, strength=106, up=0):
        """Bars of notes (sixteenth, pitch, sixteenths)."""
        return [self.note(first + bar, step, pitch + up, steps, strength) for bar, notes in enumerate(bars)
                for step, pitch, steps in notes]

    def strum(self, chords, places, steps, strength, first=0):
        return [self.note(first + bar, step, pitch, steps, strength) for bar, name in enumerate(chords) if name
                for step in places for pitch in CHORDS[name][1:]]

    def bass(self, chords, pattern, strength):
        """The pattern is notes (sixteenth, octaves up, sixteenths)."""
        return [self.note(bar, step, CHORDS[name][0] + 12 * octaves, steps, strength) for bar, name in enumerate(chords)
                if name for step, octaves, steps in pattern]

    def drums(self, loudness, kit, *parts):
        """Parts are (bars, drum, sixteenths, strength)."""
        notes = [self.note(bar, step, drum, 1, strength + 6 * (step % 4 == 0)) for bars, drum, steps, strength in parts
                 for bar in bars for step in steps]
        self.add(loudness, play(notes, kit, DRUMS, 2))

    def add(self, loudness, sound, side=0.0, low=None, high=None):
        self.tracks.append(at(pan(band(sound, low, high), side), loudness))

    def render(self, kicks, echo):
        """Everything but the drums, which were added last, gives way a little to each kick."""
        seconds = np.arange(int(round(self.seconds * RATE))) / RATE
        beats = np.sort([self.time(bar, step) for bar, step in kicks])
        since = seconds - beats[np.searchsorted(beats, seconds, "right") - 1]
        dip = 1 - 0.3 * np.exp(-since.clip(0) / 0.09)
        *players, drums = [mix((0, 1, track), seconds=self.seconds, loop=True) for track in self.tracks]
        return drive((room(sum(players) * dip[:, None], self.rng, 1.3, echo, 5000, loop=True) + drums) / 2.5, 0.8)


# The theme climbs one chord after the other, in the rhythm of a carnival.
CLIMB = [[(0, 74, 2), (3, 78, 2), (6, 81, 2), (8, 83, 2), (10, 81, 2), (12, 78, 2)],
         [(0, 76, 2), (3, 81, 2), (6, 85, 2), (10, 83, 2), (12, 81, 2)],
         [(0, 78, 2), (3, 83, 2), (6, 86, 2), (8, 85, 2), (10, 83, 2), (12, 81, 2)],
         [(0, 79, 2), (3, 83, 2), (6, 86, 2), (10, 83, 2), (12, 81, 2), (14, 78, 2)]]
# The tune that the stands would sing.
ANTHEM = [[(0, 74, 6), (6, 71, 2), (8, 74, 4), (12, 76, 4)], [(0, 76, 6), (6, 73, 2), (8, 76, 7)],
          [(0, 78, 6), (6, 73, 2), (8, 78, 4), (12, 81, 4)], [(0, 78, 10), (12, 76, 2), (14, 74, 2)],
          [(0, 74, 6), (6, 71, 2), (8, 74, 4), (12, 79, 4)], [(0, 81, 6), (6, 76, 2), (8, 73, 4), (12, 76, 4)],
          [(0, 78, 11), (12, 76, 4)], [(0, 76, 7), (8, 81, 7)]]


def about(moments):
    """When people do something together."""
    return lambda rng: rng.choice(moments) + 0.008 + abs(rng.normal(0, 0.009))


@recipe(-22)
def game_loop(rng):
    """The main screen: eight bars of the theme, eight of the anthem, four of hands over the band, four that lead back."""
    song = Song(rng, 122, 24, 0.08)
    theme, anthem, hands, back = range(0, 8), range(8, 16), range(16, 20), range(20, 24)
    full, band_plays = range(0, 16), (*theme, *anthem, *back)
    chords = [*["D", "A", "Bm", "G"] * 2, "G", "A", "F#m", "Bm", "G", "A", "D", "A", "D", "G", "A", "D", "G", "A", "Bm", "A"]

    groove = [(0, 0, 3), (3, 0, 2), (6, 1, 2), (8, 0, 2), (11, 0, 1), (12, 1, 2), (14, 0, 2)]
    song.add(-21, drive(normal(play(song.bass(chords, groove, 105), 38, 0, 2)), 3), low=45, high=3500)
    octave = [(step, up + 1, steps) for step, up, steps in groove]  # a bass for phones
    song.add(-25, drive(normal(play(song.bass(chords, octave, 105), 33)), 6), low=400, high=2500)
    song.add(-22, play(song.strum(chords, (2, 6, 10, 14), 0.8, 88), 28, 8), side=-0.5, low=250)
    song.add(-24, play(song.strum(chords, (0, 3, 8, 11), 2.5, 78), 4), side=0.35, low=200)
    song.add(-28, play(song.strum(chords, (0,), 16, 80), 50), low=250)

    again = song.tune(4, CLIMB) + song.tune(20, [CLIMB[3], CLIMB[1], CLIMB[2], CLIMB[1]], 100)
    song.add(-20, play(song.tune(0, CLIMB) + again, 12), side=-0.15)
    song.add(-24, play(again, 114), side=0.3)
    song.add(-20, play(song.tune(8, ANTHEM), 61), side=0.1)
    song.add(-25, play(song.tune(8, ANTHEM, up=-12), 62), side=-0.25)
    song.add(-27, play([note for bar in (3, 7, 23) for note in song.strum([chords[bar]], (10, 13), 1.3, 112, bar)], 61))

    # Two claps, three, four, and a shout.
    rhythm = [(bar, step) for bar in (16, 18) for step in (0, 4, 8, 10, 12, 16, 18, 20, 22)]
    backbeat = [(bar, step) for bar in band_plays for step in (4, 12)]
    beats = [song.time(*place) for place in backbeat + rhythm * 3]
    calls = [song.time(bar, step) for bar in (16, 18) for step in (26, 28)]
    song.add(-23, claps(rng, song.seconds, 2600, about(beats), loop=True))
    hey = shouts(rng, song.seconds, 240, "e", about(calls), (170, 400), (0.16, 0.26), [(0, 1), (1, 0.85)], loop=True)
    song.add(-21, stadium(hey, rng, 0.5, loop=True))
    length = song.time(4, 0)
    wind = stereo(noise(rng, length, 1500, 9000) * curve(length, (0, 0), (length * 0.75, 0.25), (length, 1)))
    song.add(-33, mix((song.time(20, 0), 1, wind)))

    song.drums(-19, 16, (band_plays, 36, (0, 6, 8, 14), 112), (full, 38, (4, 12), 96), (back, 38, (4, 12), 84),
               (band_plays, 42, range(0, 16, 2), 80), (full, 70, range(16), 68), (anthem, 54, (2, 6, 10, 14), 72),
               (anthem, 46, (14,), 70), (theme, 67, (0, 6, 12), 66), (theme, 68, (3, 9, 14), 62),
               (hands, 41, (0, 8), 112), (hands, 36, (0, 4, 8, 12), 100), ((0, 8), 49, (0,), 96),
               ((7, 15, 19), 38, (12, 13, 14, 15), 100), ((15,), 45, (8, 10), 104),
               ((22,), 38, range(0, 16, 2), 76), ((23,), 38, range(16), 90))
    return song.render([(bar, step) for bar in band_plays for step in (0, 6, 8, 14)] + rhythm, 0.22)


@recipe(-25)
def lobby(rng):
    """Friends gather: the same climb, sitting down."""
    song = Song(rng, 100, 16, 0.16)
    chords = ["Dmaj7", "Bm7", "Gmaj7", "A9sus4"] * 4
    song.add(-22, play(song.bass(chords, [(0, 0, 5), (6, 0, 2), (8, 1, 2), (11, 0, 3), (14, 1, 2)], 88), 33), high=2500)
    song.add(-25, play(song.strum(chords, (0, 7), 5, 72), 4), side=-0.25, low=180)
    song.add(-31, play(song.strum(chords, (0,), 16, 70), 89), low=200)
    song.add(-31, play(song.strum(chords, (4, 10, 12), 1, 70), 24), side=0.5, low=250)

    line = [[(0, 78, 3), (3, 81, 3), (6, 85, 2), (10, 83, 2), (12, 81, 4)], [(0, 78, 3), (3, 74, 3), (6, 78, 8)],
            [(0, 79, 3), (3, 83, 3), (6, 86, 2), (10, 83, 2), (12, 81, 4)], [(0, 79, 3), (3, 76, 3), (6, 81, 8)]]
    answer = [[(2, 86, 2), (4, 85, 2), (6, 81, 6)], [(2, 83, 2), (4, 81, 2), (6, 78, 6)],
              [(2, 81, 2), (4, 83, 2), (6, 86, 6)], [(2, 83, 2), (4, 81, 2), (6, 76, 3), (10, 79, 2), (12, 76, 3)]]
    song.add(-20, play(song.tune(0, line, 88) + song.tune(4, line, 88) + song.tune(12, line, 88), 108), side=0.15)
    song.add(-21, play(song.tune(8, answer, 88) + song.tune(12, answer, 80), 11), side=-0.2)

    beats = [song.time(bar, step) for bar in range(4, 16) for step in (4, 12)]
    song.add(-29, claps(rng, song.seconds, 500, about(beats), loop=True))
    song.drums(-22, 8, (range(16), 36, (0, 7, 10), 92), (range(16), 37, (4, 12), 78), (range(16), 70, range(16), 50),
               (range(4, 16), 42, range(2, 16, 4), 58), (range(8, 16), 54, (4, 12), 50),
               ((7, 15), 64, (10, 12, 13, 14), 76))
    return song.render([(bar, step) for bar in range(16) for step in (0, 7, 10)], 0.3)
