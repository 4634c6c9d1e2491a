"""Great moments: brass, timpani, bells and cymbals of a small orchestra."""

from effects import sparkle
from levels import recipe
from synth import DRUMS, cut, mix, normal, play, room


def stack(second, pitches, length, strength): return [(second, pitch, length, strength) for pitch in pitches]


def rise(second, pitches, step, length=0.8):
    return [(second + i * step, pitch, length, 100) for i, pitch in enumerate(pitches)]


def roll(second, count): return [(second + i * 0.05, 45, 0.05, 55 + i * 5) for i in range(count)]


def orchestra(rng, seconds, brass, timpani, bells=(), strings=(), crash=None):
    """Notes as for play. Trumpets double what is high in the brass, horns the rest."""
    parts = [(0.75, 61, 0, brass), (0.5, 56, 0, [note for note in brass if note[1] >= 69]),
             (0.4, 60, 0, [note for note in brass if note[1] < 69]), (0.8, 47, 0, timpani), (0.4, 9, 0, bells),
             (0.6, 48, 0, strings), (0.4, 0, DRUMS, [(crash, 49, 1, 95)] if crash else ())]
    out = mix(*((0, level, normal(play(notes, program, bank, 2))) for level, program, bank, notes in parts if notes))
    return cut(room(out, rng, 1.4, 0.35), seconds)


@recipe(-18, end=0.4)
def reward_claim(rng):
    bells = rise(0, (74, 78, 81), 0.06, 0.25) + [(0.18, 86, 0.9, 118)]
    music = orchestra(rng, 1.6, stack(0.18, (62, 69, 74, 78), 0.45, 108), (), bells)
    return mix((0, 1, music), (0.25, 0.2, sparkle(rng, 1.2)))


@recipe(-18, end=0.8)
def level_up(rng):
    """The badge lands after 0.3 s."""
    brass = [*stack(0, (62, 69), 0.08, 100), *stack(0.1, (66, 74), 0.08, 104), *stack(0.2, (69, 78), 0.08, 108),
             *stack(0.3, (62, 69, 74, 81), 0.85, 118)]
    return orchestra(rng, 2, brass, stack(0.3, (38, 50), 0.6, 110), rise(0.3, (86, 90, 93, 98), 0.05), crash=0.3)


@recipe(-18, end=1)
def league_up(rng):
    """The badge lands after 0.3 s, its name springs up after 0.7 s, all is gone after 3.2 s."""
    brass = [*stack(0, (57, 64, 69), 0.07, 104), *stack(0.1, (57, 64, 69), 0.07, 100),
             *stack(0.2, (59, 67, 74), 0.08, 108), *stack(0.3, (62, 69, 74), 0.3, 114),
             *stack(0.7, (62, 69, 74, 78, 81), 0.5, 122), *stack(1.25, (59, 67, 74, 79), 0.18, 114),
             *stack(1.45, (61, 69, 76, 81), 0.18, 116), *stack(1.65, (62, 69, 74, 78, 86), 1, 124)]
    timpani = [*stack(0.3, (50,), 0.3, 112), *stack(0.7, (38, 50), 0.4, 120), *roll(1.2, 8),
               *stack(1.65, (38, 50), 0.8, 122)]
    return orchestra(rng, 3.1, brass, timpani, rise(0.7, (81, 86, 90, 93, 98), 0.05), crash=0.7)


@recipe(-18, end=0.8)
def season_over(rng):
    """The last chords of a long story; calmer than a league won."""
    brass = [*stack(0, (55, 62, 71), 0.4, 100), *stack(0.45, (57, 64, 73), 0.4, 104),
             *stack(0.9, (50, 57, 66, 74), 1.2, 112)]
    strings = [*stack(0, (67, 71, 79), 0.45, 100), *stack(0.45, (69, 73, 81), 0.45, 105),
               *stack(0.9, (69, 74, 78, 86), 1.3, 112)]
    timpani = [*stack(0, (43,), 0.4, 95), *roll(0.5, 8), *stack(0.9, (38, 50), 0.9, 115)]
    return orchestra(rng, 2.6, brass, timpani, strings=strings, crash=0.9)
