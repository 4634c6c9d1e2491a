"""The game's effects, by file name. Whatever has a pitch is in D major, as the music is, so that nothing clashes.

On a desk a short sound isn't heard again before it has ended. So those that follow each other quickly (kicks, ticks,
cards) are cut short.
"""
import numpy as np
from scipy import signal

from crowd import claps, murmur, shouts, stadium
from synth import (DRUMS, RATE, band, curve, drive, fade, gain, glide, hit, mix, modes, noise, normal, pan, play, room, sine,
                   times)

RECIPES = {}


def effect(loudness):
    """`loudness` is how loud it is heard in the game: see make.py."""
    def add(recipe):
        RECIPES[recipe.__name__] = (recipe, loudness)
        return recipe
    return add


D4, A4, D5, E5, FS5, G5, A5, B5, D6, E6, FS6, A6, D7 = (
    440 * 2 ** ((pitch - 69) / 12) for pitch in (62, 69, 74, 76, 78, 79, 81, 83, 86, 88, 90, 93, 98))


def pluck(pitch, seconds, tau):
    """A small wooden bar with a little glass in it."""
    bar = modes([(pitch, 1, tau), (pitch * 2, 0.25, tau * 0.6), (pitch * 3.93, 0.3, tau * 0.3),
                 (pitch * 9.2, 0.06, tau * 0.12)], seconds)
    return fade(bar, 0.001, seconds * 0.3)


def bell(pitch, seconds, tau):
    return fade(modes([(pitch, 1, tau), (pitch * 2.003, 0.5, tau * 0.7), (pitch * 2.76, 0.3, tau * 0.5),
                       (pitch * 5.4, 0.2, tau * 0.25), (pitch * 8.93, 0.1, tau * 0.1)], seconds), 0.001, seconds * 0.25)


def coin(rng, pitch, seconds=0.25, tau=0.06):
    """Thin metal has its tones close together."""
    return fade(modes([(pitch * ratio * rng.uniform(0.995, 1.005), level, tau * share) for ratio, level, share in (
        (1, 1, 1), (1.34, 0.7, 0.8), (1.98, 0.5, 0.6), (2.72, 0.4, 0.4), (3.61, 0.25, 0.3))], seconds), 0.0005, 0.05)


def swish(rng, seconds, start, top, end, peak=0.4):
    """Air that something moves through: a band of noise that rises to `top` and falls again."""
    wind = rng.standard_normal(int(seconds * RATE))
    centre = np.exp(np.interp(times(seconds) / seconds, (0, peak, 1), np.log((start, top, end))))
    # A band filter that may change while it runs: two integrators in a trapezoidal loop.
    out, first, second = np.empty(len(wind)), 0.0, 0.0
    for i, (value, g) in enumerate(zip(wind, np.tan(np.pi * centre / RATE))):
        passed = (first + g * (value - second)) / (1 + g * (g + 0.7))
        first, second = 2 * passed - first, second + 2 * g * passed
        out[i] = passed
    return normal(out) * np.sin(np.pi * np.clip(times(seconds) / seconds, 0, 1) ** (np.log(0.5) / np.log(peak))) ** 2


def chord(pitches, program, seconds, strength=105, start=0.0, strum=0.0, bank=0, tail=1.0):
    return play([(start + i * strum, pitch, seconds, strength) for i, pitch in enumerate(pitches)], program, bank, tail)


# ---- Fingers on the screen
@effect(-30)
def button_click(rng):
    body = sine(glide(1500, A5, 0.06, 0.006), 0.06) * hit(0.06, 0.011)
    return fade(mix(0.06, (0, 1, body), (0, 0.35, sine(D5, 0.06) * hit(0.06, 0.014)),
                    (0, 0.12, noise(rng, 0.01, 3000, 9000) * hit(0.01, 0.0015, 0.0003))), 0, 0.02)


@effect(-28)
def popup_open(rng):
    bubble = sine(curve(0.13, (0, D5), (0.06, A5), (0.13, D6)), 0.13) * curve(0.13, (0, 0), (0.01, 1), (0.05, 0.8), (0.13, 0))
    return drive(bubble, 1.2)


@effect(-27)
def dialog_open(rng):
    return mix(0.4, (0, 0.3, swish(rng, 0.22, 500, 3000, 1500)), (0.03, 0.8, pluck(A5, 0.3, 0.05)),
               (0.1, 0.9, pluck(D6, 0.3, 0.07)))


@effect(-23)
def slot_drop(rng):
    return mix(0.2, (0, 1, sine(glide(330, 165, 0.15, 0.02), 0.15) * hit(0.15, 0.03)), (0, 0.5, pluck(D5, 0.2, 0.03)),
               (0, 0.25, noise(rng, 0.02, 1200, 5000) * hit(0.02, 0.003)))


@effect(-22)
def emoji(rng):
    pitch = curve(0.28, (0, 300), (0.09, 760), (0.16, 560), (0.28, 900))
    voice = drive(sine(pitch, 0.28) + 0.4 * sine(pitch * 2, 0.28), 1.5)
    return voice * curve(0.28, (0, 0), (0.015, 1), (0.2, 0.7), (0.28, 0))


# ---- Friends come and go
@effect(-31)
def join_room(rng):
    return drive(mix(0.45, (0, 0.8, pluck(A4 * 2, 0.3, 0.08)), (0.1, 1, pluck(D6, 0.35, 0.1))), 2.5)


@effect(-31)
def left_room(rng):
    return drive(mix(0.45, (0, 0.8, pluck(D6, 0.3, 0.07)), (0.1, 1, pluck(A5, 0.35, 0.08))), 2.5)


# ---- Coins, cards and rewards
@effect(-25)
def purchase(rng):
    drawer = mix(0.25, (0, 1, noise(rng, 0.03, 400, 3000) * hit(0.03, 0.006)),
                 (0.07, 0.8, sine(glide(260, 150, 0.15, 0.02), 0.15) * hit(0.15, 0.03)))
    return mix(0.95, (0, 0.7, drawer), (0.13, 0.5, coin(rng, D7)), (0.18, 1, bell(A6, 0.7, 0.16)), (0.18, 0.7, bell(D7, 0.7, 0.2)))


@effect(-27)
def claim(rng):
    return drive(mix(0.19, (0, 0.8, pluck(D6, 0.12, 0.03)), (0.045, 1, pluck(A6, 0.145, 0.05))), 1.5)


@effect(-23)
def card_open(rng):
    return fade(mix(0.14, (0, 0.8, swish(rng, 0.11, 1200, 6000, 2500, 0.3)),
                    (0.03, 1, sine(glide(1100, A5, 0.1, 0.01), 0.1) * hit(0.1, 0.025))), 0, 0.02)


@effect(-25)
def card_counter(rng):
    return fade(mix(0.09, (0, 1, pluck(D6, 0.09, 0.02)), (0, 0.3, noise(rng, 0.01, 2000, 7000) * hit(0.01, 0.002))), 0, 0.03)


@effect(-21)
def coin_counter(rng):
    clinks = [(second, rng.uniform(0.4, 1), pan(coin(rng, rng.choice([A6, D7, FS6 * 2]) * rng.uniform(0.97, 1.03)),
                                                rng.uniform(-0.5, 0.5)))
              for second in np.linspace(0, 0.75, 16) + rng.uniform(-0.012, 0.012, 16).clip(0)]
    return mix(1.05, *clinks, (0.78, 0.8, bell(D7, 0.27, 0.07)))


@effect(-20)
def pack_tearing(rng):
    """Foil: thousands of small cracks, close together at first."""
    length = 0.85
    cracks = np.zeros(int(length * RATE))
    at = (length * rng.beta(1.1, 2.2, 2600) * RATE).astype(int)
    cracks[at] = rng.normal(0, 1, len(at))
    foil = band(cracks, 1800, 9500) + 0.5 * band(cracks, 500, 1500)
    rip = swish(rng, length, 900, 7000, 3000, 0.25)
    return mix(length, (0, 1, normal(foil) * curve(length, (0, 1), (0.5, 0.7), (length, 0))), (0, 0.6, rip),
               (0, 0.5, noise(rng, 0.04, 300, 2500) * hit(0.04, 0.008)))


def sparkle(rng, seconds, count=14, first=0.0):
    """Glass dust after something great."""
    dust = [(first + (seconds - first - 0.3) * (i / count) ** 1.4, 0.9 - 0.6 * i / count,
             pan(bell(rng.choice([D6, FS6, A6, D7, FS6 * 2]), 0.3, 0.06), rng.uniform(-0.8, 0.8))) for i in range(count)]
    return mix(seconds, *dust)


@effect(-19)
def box_open(rng):
    """It is shaken three times, then the lid springs open."""
    rattles = []
    for second in (0, 0.2, 0.4):
        for _ in range(5):
            knock = modes([(rng.uniform(350, 520), 1, 0.02), (rng.uniform(900, 1300), 0.6, 0.012)], 0.1)
            rattles.append((second + rng.uniform(0, 0.12), rng.uniform(0.3, 0.7), knock))
    latch = mix(0.3, (0, 1, noise(rng, 0.03, 900, 5000) * hit(0.03, 0.005)),
                (0.01, 1, sine(glide(380, 140, 0.25, 0.03), 0.25) * hit(0.25, 0.05)))
    gliss = play([(i * 0.035, pitch, 0.5, 70 + i * 4) for i, pitch in enumerate((62, 66, 69, 74, 78, 81, 86, 90, 93))], 46)
    return fade(mix(1.9, *rattles, (0.8, 1, latch), (0.82, 0.9, normal(gliss)), (1.05, 0.3, sparkle(rng, 0.85))), 0, 0.3)


@effect(-18)
def reward_claim(rng):
    rise = play([(i * 0.06, pitch, 0.25, 95 + i * 4) for i, pitch in enumerate((74, 78, 81))] + [(0.18, 86, 0.9, 118)], 9)
    brass = chord((62, 69, 74, 78), 61, 0.45, 108, 0.18)
    out = mix(1.6, (0, 0.8, normal(rise)), (0, 0.8, normal(brass)), (0.25, 0.3, sparkle(rng, 1.2)))
    return fade(room(out, rng, 0.9, 0.25)[:int(1.6 * RATE)], 0, 0.4)


# ---- Heroes
@effect(-20)
def hero_equip(rng):
    thump = sine(glide(240, 80, 0.25, 0.03), 0.25) * hit(0.25, 0.06)
    return fade(mix(0.65, (0, 0.5, swish(rng, 0.2, 400, 2500, 1200, 0.7)), (0.13, 1, drive(thump, 2)),
                    (0.13, 0.45, pluck(D5, 0.5, 0.12)), (0.13, 0.4, pluck(A5, 0.5, 0.12)), (0.19, 0.45, bell(D6, 0.45, 0.1))), 0, 0.1)


@effect(-22)
def accessory_equip(rng):
    snap = noise(rng, 0.02, 1500, 7000) * hit(0.02, 0.002, 0.0003)
    return mix(0.35, (0, 0.8, snap), (0.035, 1, snap), (0.035, 0.5, pluck(A5, 0.2, 0.03)), (0.08, 0.6, bell(D6, 0.27, 0.06)))


@effect(-23)
def accessory_unequip(rng):
    snap = noise(rng, 0.02, 1200, 5000) * hit(0.02, 0.003, 0.0003)
    return mix(0.3, (0, 0.8, snap), (0.01, 0.7, pluck(A5, 0.2, 0.03)), (0.07, 0.8, pluck(D5, 0.22, 0.04)))


@effect(-20)
def hero_upgrade(rng):
    """Three seconds of growing power. The star that follows is a sound of its own."""
    length = 3.1
    build = curve(length, (0, 0.1), (1, 0.3), (2.95, 1), (length, 0))
    steps = np.cumsum(np.geomspace(0.28, 0.07, 21))
    steps = steps / steps[-1] * 2.9
    scale = (62, 66, 69, 71, 74, 78, 81, 83, 86, 90, 93)
    ladder = play([(second, scale[i // 2], 0.12, 60 + i * 3) for i, second in enumerate(steps)], 12)
    strings = play([(0, pitch, 2.95, 110) for pitch in (50, 57, 62, 69)], 44)
    wind = swish(rng, length, 250, 6000, 5000, 0.94)
    rising = drive(sine(np.geomspace(D4 / 2, D5, int(length * RATE)), length), 2)
    out = mix(length, (0, 0.7, normal(ladder)), (0, 0.6, normal(strings[:int(length * RATE)]) * build[:, None]), (0, 0.35, wind),
              (0, 0.18, rising * build))
    return fade(out, 0.01, 0.08)


@effect(-19)
def hero_upgrade_star(rng):
    thump = drive(sine(glide(300, 70, 0.35, 0.035), 0.35) * hit(0.35, 0.08), 2)
    glass = mix(1.1, *((0, 0.5, pan(bell(pitch, 1.1, 0.25), side)) for pitch, side in ((D6, -0.4), (FS6, 0.4), (A6, -0.2), (D7, 0.2))))
    shine = noise(rng, 0.8, 5000, 14000) * hit(0.8, 0.12, 0.004)
    return fade(mix(1.1, (0, 0.8, thump), (0, 0.8, glass), (0, 0.25, shine), (0.15, 0.3, sparkle(rng, 0.95, 8))), 0, 0.3)


# ---- Great moments
def fanfare(rng, seconds, brass, drums=(), bells=(), wet=0.35):
    """Notes as for play: horns below, trumpets above, with what rolls and rings."""
    def part(notes, program, bank=0): return normal(play(notes, program, bank)) if notes else np.zeros((1, 2))
    out = mix(seconds, (0, 0.75, part(brass, 61)), (0, 0.5, part([n for n in brass if n[1] >= 69], 56)),
              (0, 0.4, part([n for n in brass if n[1] < 69], 60)), (0, 0.8, part(list(drums), 47)),
              (0, 0.4, part(list(bells), 9)))
    return fade(room(out, rng, 1.4, wet)[:int(seconds * RATE)], 0, seconds * 0.25)


def stack(second, pitches, length, strength): return [(second, pitch, length, strength) for pitch in pitches]


def crash(second, strength=100):
    return (second, 0.5, normal(play([(0, 49, 1, strength)], 0, DRUMS, 2)))


@effect(-18)
def level_up(rng):
    brass = (stack(0, (62, 69), 0.1, 100) + stack(0.13, (66, 74), 0.1, 104) + stack(0.26, (69, 78), 0.1, 108) +
             stack(0.39, (62, 69, 74, 81), 0.8, 118))
    bells = [(0.39 + i * 0.05, pitch, 0.6, 100) for i, pitch in enumerate((86, 90, 93, 98))]
    return fade(mix(2, (0, 1, fanfare(rng, 2, brass, stack(0.39, (38, 50), 0.6, 110), bells)), crash(0.39, 85)), 0, 0.5)


@effect(-17)
def league_up(rng):
    brass = (stack(0.3, (62, 69), 0.09, 104) + stack(0.45, (62, 69), 0.09, 100) + stack(0.6, (62, 69, 74), 0.25, 112) +
             stack(0.9, (59, 67, 74), 0.25, 112) + stack(1.2, (61, 69, 76), 0.25, 114) + stack(1.5, (62, 69, 74, 78, 81), 1.1, 122))
    roll = [(i * 0.05, 45, 0.05, 50 + i * 4) for i in range(12)] + stack(0.6, (50,), 0.3, 112) + stack(1.5, (38, 50), 0.8, 120)
    bells = [(1.5 + i * 0.06, pitch, 0.8, 100) for i, pitch in enumerate((81, 86, 90, 93, 98))]
    return fade(mix(3.4, (0, 1, fanfare(rng, 3.4, brass, roll, bells)), crash(1.5, 105)), 0, 0.8)


@effect(-18)
def season_over(rng):
    """The last chords of a long story; calmer than a league won."""
    brass = (stack(0, (55, 62, 71), 0.4, 100) + stack(0.45, (57, 64, 73), 0.4, 104) + stack(0.9, (50, 57, 66, 74), 1.2, 112))
    strings = normal(play(stack(0, (67, 71, 79), 0.45, 100) + stack(0.45, (69, 73, 81), 0.45, 105) + stack(0.9, (69, 74, 78, 86), 1.3, 112), 48))
    drums = stack(0, (43,), 0.4, 95) + [(0.5 + i * 0.05, 45, 0.05, 60 + i * 6) for i in range(8)] + stack(0.9, (38, 50), 0.9, 115)
    return fade(mix(2.6, (0, 1, fanfare(rng, 2.6, brass, drums)), (0, 0.6, strings), crash(0.9, 90)), 0, 0.7)


# ---- The match: the ball
def strike(rng, length, start, end, weight, crack):
    """Leather: a crack, the hollow knock of the ball, which small speakers live on, and its weight below."""
    below = sine(glide(start, end, length, 0.018), length) * hit(length, length * 0.2)
    knock = modes([(390, 1, 0.02), (640, 0.8, 0.014), (1080, 0.7, 0.009), (1720, 0.5, 0.006)], length)
    slap = noise(rng, 0.04, 1200, 7000, 1) * hit(0.04, 0.007, 0.0003)
    return fade(drive(mix(length, (0, weight, below), (0, 0.8, knock), (0, crack, slap)), 1.5), 0, length * 0.25)


@effect(-21)
def kick(rng): return strike(rng, 0.15, 260, 95, 0.6, 1.6)


@effect(-18)
def power_kick(rng):
    flight = swish(rng, 0.32, 900, 3500, 500, 0.2)
    return fade(mix(0.36, (0, 1, strike(rng, 0.24, 360, 70, 0.9, 2.2)), (0, 0.4, strike(rng, 0.12, 500, 130, 0.5, 1.5)), (0.02, 0.3, flight)), 0, 0.08)


@effect(-22)
def ball_hit_wall(rng):
    """The boards around the pitch: wide, of wood and plastic."""
    board = modes([(118, 1, 0.05), (187, 0.9, 0.045), (296, 0.7, 0.035), (455, 0.5, 0.025), (820, 0.3, 0.012)], 0.25)
    return fade(mix(0.25, (0, 1, board), (0, 0.5, noise(rng, 0.03, 700, 3500) * hit(0.03, 0.005, 0.0003))), 0, 0.08)


def post(rng, seconds, hardness, rattle=0.0):
    """A hollow tube of steel. A hard hit wakes more of its high tones."""
    ring = modes([(pitch * (1 + side * 0.0012), hardness ** i, 0.34 / (1 + i * 0.7)) for i, pitch in enumerate(
        (523, 1180, 1990, 2870, 4150, 5600)) for side in (-1, 1)], seconds)
    knock = sine(glide(420, 170, 0.1, 0.01), 0.1) * hit(0.1, 0.02)
    net = noise(rng, 0.4, 2500, 8000) * curve(0.4, (0, 0), (0.03, 1), (0.4, 0)) * (0.6 + 0.4 * sine(27, 0.4))
    out = mix(seconds, (0, 1, normal(ring)), (0, 0.9, knock), (0, hardness, noise(rng, 0.02, 1500, 8000) * hit(0.02, 0.003, 0.0003)),
              (0.02, rattle, net))
    return fade(out, 0.0005, seconds * 0.3)


@effect(-24)
def hit_goal_post_slow(rng): return post(rng, 0.6, 0.35)


@effect(-21)
def hit_goal_post_medium(rng): return post(rng, 0.9, 0.6)


@effect(-18)
def hit_goal_post_fast(rng): return post(rng, 1.2, 0.85, 0.12)


@effect(-33)
def player_sprint(rng): return drive(swish(rng, 0.3, 500, 2600, 900, 0.3), 2.5)


# ---- The match: the referee
def whistle(rng, *blows):
    """Blows are (start, end) seconds. Two chambers, slightly apart, and a ball that flutters in them."""
    length = blows[-1][1] + 0.02
    breath, out = noise(rng, length, 2200, 6000), np.zeros(int(length * RATE))
    for start, end in blows:
        seconds = end - start
        push = curve(seconds, (0, 0), (0.015, 1), (max(seconds - 0.05, 0.02), 0.95), (seconds, 0))
        rate = 36 + 2 * rng.standard_normal()
        flutter = 0.5 + 0.5 * sine(rate, seconds)
        bend = (0.94 + 0.06 * push) * (1 + 0.008 * (flutter - 0.5))
        tone = sum(level * sine(pitch * bend, seconds) for pitch, level in ((2520, 1), (2690, 0.8), (5040, 0.15), (5380, 0.1)))
        blow = push * (tone * (0.45 + 0.55 * flutter) + 0.25 * breath[:len(push)])
        at = int(start * RATE)
        out[at:at + len(blow)] += blow
    echo = room(normal(out), rng, 1.1, 0.22, 5000, 0.04)
    return fade(echo[:int((length + 0.35) * RATE)], 0, 0.3)


@effect(-21)
def whistle_start(rng): return whistle(rng, (0, 0.75))


@effect(-22)
def whistle_santra(rng): return whistle(rng, (0, 0.28))


@effect(-21)
def whistle_end(rng): return whistle(rng, (0, 0.3), (0.42, 0.72), (0.84, 1.75))


# ---- The match: the stands
@effect(-29)
def stadium_crowd(rng):
    """Talk, some calls, a few hands: thousands who watch."""
    length = 20
    def anywhen(rng): return rng.uniform(0, length)
    waves = 1 + 0.16 * np.sin(2 * np.pi * times(length) * 2 / length) + 0.1 * np.sin(2 * np.pi * times(length) * 5 / length + 1)
    near = mix(length, (0, 1, shouts(rng, length, 900, "aoeu", anywhen, (110, 300), (0.25, 0.9), loop=True)),
               (0, 0.22, shouts(rng, length, 45, "ae", anywhen, (220, 430), (0.5, 1.3), loop=True)),
               (0, 0.16, claps(rng, length, 700, anywhen, loop=True)), loop=True)
    far = murmur(rng, length, 260, 1100, loop=True)
    return mix(length, (0, 1, stadium(near, rng, 1.6, loop=True)), (0, 0.35, far * waves[:, None]), loop=True)


@effect(-33)
def opponent_pressure_1(rng):
    """The fans' drums, and hands that follow them."""
    beat = 60 / 132
    length = 16 * beat
    drums, hands = [], []
    for bar in range(4):
        for step, strength in ((0, 118), (1, 100), (2, 112), (2.5, 96), (3, 112)):
            second = (bar * 4 + step) * beat
            for fan in range(3):
                drums.append((second + 0.004 + 0.006 * fan, 38 + 3 * fan, 0.4, strength - 8 * fan))
            hands.append(second)
    thunder = normal(mix(length, (0, 1, play(drums, 116, 8)), loop=True))
    people = claps(rng, length, 900, lambda rng: rng.choice(hands) + rng.normal(0.01, 0.016), loop=True)
    out = mix(length, (0, 1, thunder), (0, 0.7, people), loop=True)
    return drive(normal(stadium(out, rng, 0.7, loop=True)), 2.5)


@effect(-30)
def opponent_pressure_2(rng):
    """They have seen that something is about to happen."""
    length = 9
    def anywhen(rng): return rng.uniform(0, length)
    calls = shouts(rng, length, 700, "oa", anywhen, (170, 430), (0.8, 2), [(0, 0.85), (0.5, 1), (1, 1.08)], loop=True)
    roar = murmur(rng, length, 450, 1700, loop=True)
    return drive(normal(mix(length, (0, 1, stadium(calls, rng, loop=True)), (0, 0.4, roar), loop=True)), 2)


@effect(-17)
def score(rng):
    """A goal. Everybody jumps at once, and takes a while to sit down."""
    length = 4.5
    def soon(rng): return rng.gamma(1.6, 0.28) if rng.random() < 0.75 else rng.uniform(0, 2.8)
    yell = shouts(rng, length, 800, "aaaeo", soon, (190, 520), (0.9, 2.4), [(0, 0.7), (0.15, 1.08), (0.6, 1), (1, 0.85)])
    hands = claps(rng, length, 3800, lambda rng: 0.3 + rng.gamma(3, 0.5))
    roar = murmur(rng, length, 500, 2400) * curve(length, (0, 0), (0.18, 1), (1.2, 0.8), (length, 0))[:, None]
    out = stadium(mix(length, (0, 1, yell), (0, 0.4, hands), (0, 0.5, roar)), rng, 0.9)[:int(length * RATE)]
    return fade(drive(normal(out), 1.8), 0.01, 1.6)


@effect(-20)
def missed_goal_reaction(rng):
    """Ooooh: up with the ball, down with the hope."""
    length = 2.6
    groan = shouts(rng, length, 700, "oou", lambda rng: rng.gamma(2, 0.06), (140, 380), (1.1, 2),
                   [(0, 0.9), (0.12, 1.15), (0.4, 1), (1, 0.68)])
    hands = claps(rng, length, 350, lambda rng: rng.uniform(1, 2.5))
    out = stadium(mix(length, (0, 1, groan), (0, 0.12, hands)), rng, 0.9)[:int(length * RATE)]
    return fade(drive(normal(out), 1.5), 0.01, 0.9)
