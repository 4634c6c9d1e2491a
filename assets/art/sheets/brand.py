"""The name of the game: the logo whole and in letters, the app's icon, boards for stands."""
from balls import ball
from heroes import hero
from marks import head_font
from sprites import *
from svg import *

WORD, SIZE, NIGHT = "VEXOKICK", 390, "#06122F"
WIDTH, HEIGHT = 2140, 540


def places():
    """Letter, middle and turn of each, from the logo's middle: they stand on an arch."""
    font, gap = head_font(), SIZE * .035
    widths = [SIZE * .74 if c == "O" else font.advance(c) * SIZE for c in WORD]
    total, x = sum(widths) + gap * 7, 0
    for c, w in zip(WORD, widths):
        t = (x + w / 2 - total / 2) / (total / 2)
        yield c, t * total / 2, .24 * SIZE * t * t, t * 7
        x += w + gap


def outline(c):
    font = head_font()
    return font.outline(c, -font.advance(c) * SIZE / 2, font.cap * SIZE / 2, SIZE)


def backing(c):
    """What lies behind all letters, so that no letter's edge covers its neighbour."""
    if c == "O":
        return circle(0, SIZE * .07, SIZE * .42, NIGHT, stroke(NIGHT, SIZE * .06))
    d, edge = outline(c), stroke(NIGHT, SIZE * .2)
    return group(path(d, NIGHT, edge), 0, SIZE * .075) + path(d, NIGHT, edge)


def letter(c, first):
    if c == "O":
        return ball(0, 0, SIZE * .355, turn=12)
    face = down(WHITE, ("#E3F0FF", .5), "#8CC4FF") if first else down("#FFF3A6", (GOLD, .55), "#FF9A1F")
    side = "#2A63C9" if first else "#B85A00"
    return group(path(outline(c), side, stroke(side, SIZE * .035)), 0, SIZE * .03) + path(outline(c), face)


def logo():
    """Middle, back and face of each letter."""
    return [(x, y, group(backing(c), turn=turn), group(letter(c, i < 4), turn=turn))
            for i, (c, x, y, turn) in enumerate(places())]


def wordmark(w, h, size, c): return path(head_font().word(WORD, w / 2, h / 2, size, size * .08), c)


def draw():
    letters = logo()
    whole = "".join(group(back, x, y) for x, y, back, _ in letters) + "".join(group(face, x, y) for x, y, _, face in letters)
    sprite(SINGLE, "logo", WIDTH, HEIGHT, group(whole, WIDTH / 2, HEIGHT / 2 - 60))
    for i, (_, _, back, face) in enumerate(letters, 1):
        sprite(SINGLE, "logo_back_%d" % i, 440, 480, group(back, 220, 240))
        sprite(SINGLE, "logo_letter_%d" % i, 320, 340, group(face, 160, 170))
    ground = (rect(0, 0, 512, 512, 0, glow("#4FA0FF", ("#1D57B8", .6), "#0F2F6E", cy=.4, r=.75)) +
              shade(group(sunburst(14, 10, 420, WHITE), 256, 256), .1))
    sprite(SINGLE, "app_icon", 512, 512, ground + ball(392, 408, 78, turn=12) +
           group(hero("hero_default", 2), 238, 270, 1.55))
