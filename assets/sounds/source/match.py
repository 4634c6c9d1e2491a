"""The match: ball, referee, stands."""
import numpy as np

from crowd import claps, murmur, shouts, stadium
from effects import swish, thump, weight
from levels import recipe
from synth import (band, curve, cut, drive, fade, hit, mix, modes, noise, normal, play, presence, room, sine, tick,
                   times)


# ---- The ball
def strike(rng, pitch=1.0):
    """Leather: a slap, the hollow knock of the ball, which phones live on, and a weight whose harmonics they have."""
    pitch *= rng.uniform(0.95, 1.05)
    knock = modes([(620 * pitch, 1, 0.018), (980 * pitch, 0.9, 0.013), (1560 * pitch, 0.7, 0.009),
                   (2400 * pitch, 0.4, 0.006)], 0.15)
    slap = noise(rng, 0.04, 1500, 7000, 1) * hit(0.04, rng.uniform(0.005, 0.008), 0.0003)
    return fade(drive(mix((0, 0.35, weight(260 * pitch, 110, 0.03, 0.018, 0.15)), (0, 1, knock), (0, 1.5, slap)), 1.5),
                0, 0.04)


@recipe(-20, takes=3)
def kick(rng): return strike(rng)


@recipe(-17.5, end=0.08, takes=3)
def power_kick(rng):
    return mix((0, 1, strike(rng, 0.8)), (0, 0.4, weight(640, 150, 0.06, 0.03, 0.34)),
               (0.01, 0.45, swish(rng, 0.33, 1500, 6000, 900, 0.12)))


@recipe(-23, end=0.08, takes=3)
def ball_hit_wall(rng):
    """The padded boards around the pitch rattle back."""
    wide = rng.uniform(0.94, 1.06)
    def panel(pitch):
        return modes([(207 * pitch, 0.6, 0.06), (470 * pitch, 1, 0.05), (560 * pitch, 0.8, 0.045),
                      (740 * pitch, 0.5, 0.03)], 0.25)
    rattle = [(second, level, noise(rng, 0.03, 700, 2600, 1) * hit(0.03, 0.005, 0.0005))
              for second, level in ((0, 0.7), (0.042, 0.45), (0.075, 0.3), (0.1, 0.18))]
    return drive(mix((0, 1, panel(wide)), (0.042, 0.5, panel(wide * 1.03)), *rattle), 1.5)


def post(rng, seconds, hardness, rattle=0.0):
    """A hollow tube of steel. A hard hit wakes more of its high tones, and the net."""
    tones = (523, 1180, 1990, 2870, 4150, 5600)
    ring = modes([(pitch * beat, hardness ** i, 0.34 / (1 + i * 0.7)) for i, pitch in enumerate(tones)
                  for beat in (0.9988, 1.0012)], seconds)
    net = noise(rng, 0.4, 2500, 8000) * curve(0.4, (0, 0), (0.03, 1), (0.4, 0)) * (0.6 + 0.4 * sine(27, 0.4))
    out = mix((0, 1, normal(ring)), (0, 0.6, thump(420, 170, 0.1, 0.02)), (0, hardness, tick(rng, 1500, 8000, 0.003)),
              (0.02, rattle, net))
    return fade(out, 0.0005, seconds * 0.3)


@recipe(-24)
def hit_goal_post_slow(rng): return post(rng, 0.6, 0.35)


@recipe(-21)
def hit_goal_post_medium(rng): return post(rng, 0.9, 0.6)


@recipe(-19)
def hit_goal_post_fast(rng): return post(rng, 1.2, 0.85, 0.12)


@recipe(-30, takes=3)
def player_sprint(rng): return drive(swish(rng, 0.3, 500, rng.uniform(2200, 3100), 900, rng.uniform(0.25, 0.4)), 2.5)


# ---- The referee
def whistle(rng, *blows):
    """Blows are (second, seconds). Two chambers, slightly apart, and a ball that flutters in them."""
    parts = []
    for second, seconds in blows:
        push = curve(seconds, (0, 0), (0.015, 1), (seconds - 0.05, 0.95), (seconds, 0))
        flutter = 0.5 + 0.5 * sine(rng.normal(36, 2), seconds)
        bend = (0.94 + 0.06 * push) * (0.996 + 0.008 * flutter)
        tones = ((2520, 1), (2690, 0.8), (5040, 0.15), (5380, 0.1))
        tone = sum(level * sine(pitch * bend, seconds) for pitch, level in tones) * (0.45 + 0.55 * flutter)
        parts.append((second, 1, push * (tone + 0.25 * noise(rng, seconds, 2200, 6000))))
    out = mix(*parts)
    return cut(room(normal(out), rng, 1.1, 0.22, 5000, 0.04), sum(blows[-1]) + 0.35)


@recipe(-21, end=0.3)
def whistle_start(rng): return whistle(rng, (0, 0.75))


@recipe(-22, end=0.3)
def whistle_santra(rng): return whistle(rng, (0, 0.28))


@recipe(-21, end=0.3)
def whistle_end(rng): return whistle(rng, (0, 0.3), (0.42, 0.3), (0.84, 0.9))


# ---- The stands
@recipe(-28.5)
def stadium_crowd(rng):
    """Talk, some calls, a few hands: thousands who watch."""
    length = 20
    def anywhen(rng): return rng.uniform(0, length)
    talk = shouts(rng, length, 900, "aoeu", anywhen, (110, 300), (0.25, 0.9), loop=True)
    calls = shouts(rng, length, 45, "ae", anywhen, (220, 430), (0.5, 1.3), loop=True)
    hands = claps(rng, length, 700, anywhen, loop=True)
    near = mix((0, 1, talk), (0, 0.22, calls), (0, 0.16, hands), seconds=length, loop=True)
    turn = 2 * np.pi * times(length) / length
    waves = 1 + 0.16 * np.sin(2 * turn) + 0.1 * np.sin(5 * turn + 1)
    far = murmur(rng, length, 260, 1100, loop=True) * waves[:, None]
    return presence(mix((0, 1, stadium(near, rng, 1.6, loop=True)), (0, 0.35, far)), 1.5)


@recipe(-30)
def opponent_pressure_1(rng):
    """The fans' drums, and hands that follow them."""
    beat = 60 / 132
    length = 16 * beat
    strokes = [((bar * 4 + step) * beat, strength) for bar in range(4)
               for step, strength in ((0, 118), (1, 100), (2, 112), (2.5, 96), (3, 112))]
    notes = [(second + 0.005 + 0.006 * fan, 45 + 4 * fan, 0.4, strength - 8 * fan) for second, strength in strokes
             for fan in range(3)]
    def together(rng): return strokes[rng.integers(len(strokes))][0] + rng.normal(0.01, 0.016)
    hands = claps(rng, length, 900, together, loop=True)
    out = mix((0, 1, normal(play(notes, 116, 8))), (0, 0.7, hands), seconds=length, loop=True)
    return drive(normal(stadium(band(out, 110), rng, 0.7, loop=True)), 2.5)


@recipe(-27)
def opponent_pressure_2(rng):
    """They have seen that something is about to happen."""
    length = 9
    calls = shouts(rng, length, 700, "oa", lambda rng: rng.uniform(0, length), (170, 430), (0.8, 2),
                   [(0, 0.85), (0.5, 1), (1, 1.08)], loop=True)
    roar = murmur(rng, length, 450, 1700, loop=True)
    return drive(normal(mix((0, 1, stadium(calls, rng, loop=True)), (0, 0.4, roar))), 2)


@recipe(-19.5, end=1.6)
def score(rng):
    """A goal: the net and a stroke of brass at once. The stands need half a second, and a while to sit down again."""
    length = 4.5
    def soon(rng): return rng.gamma(1.6, 0.28) if rng.random() < 0.75 else rng.uniform(0, 2.8)
    yell = shouts(rng, length, 800, "aaaeo", soon, (190, 520), (0.9, 2.4),
                  [(0, 0.7), (0.15, 1.08), (0.6, 1), (1, 0.85)])
    hands = claps(rng, length, 3800, lambda rng: 0.3 + rng.gamma(3, 0.5))
    roar = murmur(rng, length, 500, 2400) * curve(length, (0, 0), (0.18, 1), (1.2, 0.8), (length, 0))[:, None]
    stands = drive(normal(cut(stadium(mix((0, 1, yell), (0, 0.4, hands), (0, 0.5, roar)), rng, 0.9), length)), 1.8)
    brass = play([(0, pitch, 1.1, 122) for pitch in (50, 57, 62, 66, 69, 74)], 61, 0, 1)
    net = noise(rng, 0.35, 2200, 7500) * curve(0.35, (0, 0), (0.01, 1), (0.12, 0.5), (0.35, 0))
    return mix((0, 1, normal(fade(stands, 0.01, 0))), (0, 0.55, normal(brass)), (0, 0.3, net),
               (0, 0.5, weight(420, 110, 0.05, 0.03, 0.25)), seconds=length)


@recipe(-18.5, end=0.9)
def missed_goal_reaction(rng):
    """Ooooh: up with the ball, down with the hope."""
    length = 2.6
    groan = shouts(rng, length, 700, "oou", lambda rng: rng.gamma(2, 0.06), (140, 380), (1.1, 2),
                   [(0, 0.9), (0.12, 1.15), (0.4, 1), (1, 0.68)])
    hands = claps(rng, length, 350, lambda rng: rng.uniform(1, 2.5))
    out = stadium(mix((0, 1, groan), (0, 0.12, hands)), rng, 0.9)
    return presence(fade(drive(normal(cut(out, length)), 1.5), 0.01, 0), 1.5)
