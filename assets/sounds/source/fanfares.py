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
    brass = [*stack(0, (62, 69), 0.1, 100), *stack(0.13, (66, 74), 0.1, 104), *stack(0.26, (69, 78), 0.1, 108),
             *stack(0.39, (62, 69, 74, 81), 0.8, 118)]
    return orchestra(rng, 2, brass, stack(0.39, (38, 50), 0.6, 110), rise(0.39, (86, 90, 93, 98), 0.05), crash=0.39)


@recipe(-18.5, end=1.2)
def league_up(rng):
    brass = [*stack(0.3, (62, 69), 0.09, 104), *stack(0.45, (62, 69), 0.09, 100), *stack(0.6, (62, 69, 74), 0.25, 112),
             *stack(0.9, (59, 67, 74), 0.25, 112), *stack(1.2, (61, 69, 76), 0.25, 114),
             *stack(1.5, (62, 69, 74, 78, 81), 1.1, 122)]
    timpani = [*roll(0, 12), *stack(0.6, (50,), 0.3, 112), *stack(1.5, (38, 50), 0.8, 120)]
    return orchestra(rng, 3.4, brass, timpani, rise(1.5, (81, 86, 90, 93, 98), 0.06), crash=1.5)


@recipe(-18, end=0.8)
def season_over(rng):
    """The last chords of a long story; calmer than a league won."""
    brass = [*stack(0, (55, 62, 71), 0.4, 100), *stack(0.45, (57, 64, 73), 0.4, 104),
             *stack(0.9, (50, 57, 66, 74), 1.2, 112)]
    strings = [*stack(0, (67, 71, 79), 0.45, 100), *stack(0.45, (69, 73, 81), 0.45, 105),
               *stack(0.9, (69, 74, 78, 86), 1.3, 112)]
    timpani = [*stack(0, (43,), 0.4, 95), *roll(0.5, 8), *stack(0.9, (38, 50), 0.9, 115)]
    return orchestra(rng, 2.6, brass, timpani, strings=strings, crash=0.9)
