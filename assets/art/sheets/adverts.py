"""Adverts of brands that don't exist: somebody with the product that they praise, and the ground behind them."""
from heroes import hero
from marks import head_font
from sprites import *
from svg import *

W, H = 1660, 1060


def word(text, x, y, size, c): return path(head_font().word(text, x, y, size, size * .05), c)


def toothpaste():
    s = path("M-150 -66L150 -84V84L-150 66Z", INK, stroke(INK, 22))
    s += path("M-150 -66L150 -84V84L-150 66Z", down(WHITE, (WHITE, .4), "#BFE9E2"))
    s += rect(-176, -74, 34, 148, 8, "#0FA877", stroke(INK, 10))
    s += path("M150 -56H182V56H150Z", "#BFE9E2", stroke(INK, 10))
    s += rect(182, -48, 62, 96, 14, down("#FF7A85", "#D9233B"), stroke(INK, 10))
    s += path("M-140 20L146 34V78L-140 62Z", "#19C9A4") + path("M-128 -52L140 -68", "none", stroke(WHITE, 14))
    return s + word("TUSKADENT", 4, -14, 47, "#0B6B58")


def pillow():
    d = ("M-190 -104C-222 -136 -176 -164 -140 -126C-50 -142 50 -142 140 -126C176 -164 222 -136 190 -104"
         "C206 -36 206 36 190 104C222 136 176 164 140 126C50 142 -50 142 -140 126C-176 164 -222 136 -190 104"
         "C-206 36 -206 -36 -190 -104Z")
    s = path(d, INK, stroke(INK, 22)) + path(d, down(WHITE, ("#EDE6FF", .5), "#B9A6F2"))
    s += clipped(path(d), rect(-230, 46, 460, 34, 0, "#FF6BB5") + rect(-230, 88, 460, 14, 0, "#FF6BB5"))
    s += path("M-150 -92C-50 -108 50 -108 150 -92", "none", stroke(WHITE, 14))
    return s + word("WOOLLOW", 0, -14, 66, "#5A3DE0")


def bath_foam():
    s = rect(-96, -150, 192, 330, 54, INK, stroke(INK, 22)) + rect(-44, -224, 88, 84, 18, INK, stroke(INK, 20))
    s += rect(-44, -224, 88, 84, 18, down("#FFF0A8", "#FFB400")) + rect(-96, -150, 192, 330, 54,
                                                                     across("#8CEBFF", ("#3CC4F5", .5), "#1587C9"))
    s += rect(-96, -54, 192, 130, 0, WHITE) + path("M-66 -106V-76M-66 98V136", "none", stroke(WHITE, 16, .8))
    return s + word("BUBB", 0, -14, 62, "#E0388F") + word("LUBB", 0, 40, 62, "#E0388F")


def oil_can():
    spout = "M60 -60L176 -190L204 -172L116 10Z"
    body = "M-130 -60H110L140 160H-160Z"
    handle = path("M-130 -20C-230 -10 -230 110 -146 110", "none", stroke(INK, 58))
    s = handle + path("M-130 -20C-230 -10 -230 110 -146 110", "none", stroke("#FF6B4A", 30))
    s += path(spout, INK, stroke(INK, 24)) + path(spout, across("#DCE6F5", "#8FA5C9"))
    s += path(body, INK, stroke(INK, 24)) + path(body, down("#FF9A6B", "#D9332A"))
    s += path("M-140 14H118L132 116H-154Z", WHITE) + path("M-104 -36H70", "none", stroke(WHITE, 14, .8))
    drop = "M222 -150C250 -110 252 -84 222 -84C192 -84 194 -110 222 -150Z"
    s += path(drop, "#3A2A12", stroke(INK, 12)) + path(drop, "#FFC629")
    return s + word("SQUEAK", -10, 46, 50, "#A81D1D") + word("NOT", -12, 92, 50, "#A81D1D")


def sparkles(): return "".join(star(x, y, r, WHITE, 4, .28, more=stroke(WHITE, 6))
                               for x, y, r in ((360, 760, 70), (730, 720, 50), (800, 870, 36), (96, 280, 44), (1040, 210, 56)))


def letters_of_sleep(): return "".join(word("Z", x, y, size, WHITE)
                                       for x, y, size in ((1080, 330, 130), (1190, 210, 180), (1340, 90, 240)))


def bubbles():
    s = ""
    for x, y, r in ((130, 210, 60), (90, 900, 90), (230, 980, 64), (1010, 250, 54), (1110, 120, 84), (1480, 330, 60),
                    (960, 960, 80), (830, 1000, 50), (1560, 940, 70)):
        s += circle(x, y, r, glow(("#FFF/.1", .6), "#FFF/.7"), stroke(WHITE, 7, .9))
        s += circle(x - r * .35, y - r * .35, r * .16, WHITE)
    return s


def cogs():
    s = ""
    for x, y, r in ((120, 200, 90), (1130, 190, 120), (110, 940, 70)):
        teeth = "".join(group(rect(-r * .17, -r * 1.24, r * .34, r * .5, r * .06, WHITE), x, y, 1, i * 45) for i in range(8))
        s += shade(teeth + circle(x, y, r * .78, "none", stroke(WHITE, r * .44)), .5)
    return s


# Colours from top to bottom; who praises it, how large; the product, its size and turn; what is around them.
ADVERTS = {
    "tuskadent": (("#5FF0D0", "#19C9A4", "#067A6B"), "hero_morso", 3.9, (toothpaste, 1.55, -14), sparkles),
    "woollow": (("#A99BFF", "#6A4DF0", "#2A1580"), "hero_knox", 3.3, (pillow, 1.35, 8), letters_of_sleep),
    "bubblubb": (("#FFC4E4", "#FF6BB5", "#A01D6E"), "hero_axi", 3, (bath_foam, 1.5, 12), bubbles),
    "squeaknot": (("#FFE58A", "#FFA41F", "#C24E00"), "hero_tik", 3.3, (oil_can, 1.4, -8), cogs),
}


def ground(colours):
    rays = group(sunburst(20, 60, 1300, WHITE), 380, 380)
    return (rect(0, 0, 1280, 720, 0, down(colours[0], (colours[1], .5), colours[2])) + shade(rays, .16) +
            ellipse(380, 380, 430, 350, glow("#FFF/.75", "#FFF/0")))


def draw():
    for name, (colours, key, size, (product, scale, turn), around) in ADVERTS.items():
        sprite(SINGLE, "advert_ground_" + name, 1280, 720, ground(colours))
        sprite(SINGLE, "advert_" + name, W, H, group(hero(key), 560, 500, size) +
               group(product(), 1260, 760, scale, turn) + around())
