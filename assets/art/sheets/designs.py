"""Pieces that players design with: skins for their disc, badges for their club. White, since the game tints them."""
import math

from balls import ball
from heroes import HEROES, hero
from marks import icon
from sheets.match import TEAM_COLOURS
from sprites import *
from surfaces import BLACK
from svg import *
from things import gold_star, shield_path

S = 256
# New ones come last: designs know them by their places.
MARKS = """star lightning crown fire soccer-ball skull heart anchor rocket ghost sword trophy diamond clover paw-print cat dog horse
butterfly flower-lotus tree-evergreen moon sun snowflake castle-turret hand-fist mountains planet sailboat music-notes""".split()


def solid(mark, size=.62): return icon(mark, S / 2, S / 2, S * size)


def zigzag(top):
    return "".join(path("M-20 %gl40 -34l40 34l40 -34l40 34l40 -34l40 34l40 -34l40 34" % y, "none", stroke(WHITE, 20))
                   for y in range(top, 300, 112))


def dots(row): return "".join(circle(32 + x * 48 + row * 24, 24 + y * 42, 15, WHITE) for x in range(-1, 6) for y in range(row, 6, 2))


def scales(row):
    """Half circles that cover each other: a scale's lower edge stands free."""
    return "".join(path("M%g %ga29 29 0 0 0 58 0q-29 -14 -58 0Z" % (x * 52 - 29 + row * 26, y * 26), WHITE) for y in range(row, 11, 2) for x in range(-1, 7))


BOLT = "M150 -10L50 140H110L80 270L206 100H140L180 -10Z"
stripes = lambda w, at: "".join(rect(x, 0, w, S, 0, WHITE) for x in range(at, S, 64))

# They fill the whole square, so that a pattern may be moved a little without its end being seen. A layer each.
PATTERNS = {
    "stripes": (stripes(32, 0), stripes(8, 44)),
    "halves": (rect(S / 2, 0, S / 2, S, 0, WHITE),),
    "checks": ("".join(rect(x * 32, y * 32, 32, 32, 0, WHITE) for x in range(8) for y in range(8) if (x + y) % 2),),
    "zigzag": (zigzag(40), zigzag(96)),
    "dots": (dots(0), dots(1)),
    "sun": (group(sunburst(9, 0, 200, WHITE), S / 2, S / 2), circle(S / 2, S / 2, 40, WHITE)),
    "scales": (scales(0), scales(1)),
    "bolt": (path(BOLT, WHITE, stroke(WHITE, 20)), path(BOLT, WHITE)),
    "cross": (rect(88, 0, 80, S, 0, WHITE) + rect(0, 88, S, 80, 0, WHITE), rect(106, 0, 44, S, 0, WHITE) + rect(0, 106, S, 44, 0, WHITE)),
}


def ring(r, w): return circle(S / 2, S / 2, r, "none", stroke(WHITE, w))


def around(count, thing, r=109, first=0):
    """The thing that many times on the rim, its top outwards."""
    return "".join(group(group(thing, 0, -r), S / 2, S / 2, 1, (i + first) * 360 / count) for i in range(count))


BORDERS = {
    "dashes": (group(sunburst(9, 96, 122, WHITE), S / 2, S / 2),),
    "lines": (ring(119, 8), ring(101, 8)),
    "studs": (around(16, circle(0, 0, 9, WHITE)),),
    "stars": (around(12, star(0, 0, 14, WHITE)),),
    "teeth": (around(20, polygon(((-15, 14), (15, 14), (0, -13)), WHITE)),),
    "hearts": (around(14, icon("heart", 0, 0, 26)),),
    "rope": tuple(around(12, polygon(((-30, 14), (-2, 14), (18, -16), (-14, -16)), WHITE), first=i / 2) for i in range(2)),
}


def mark(name, size=.48): return icon(name, S / 2, S / 2, S * size, WHITE, INK, 9, 5)


# Their ink stays dark whatever their colour is.
ICONS = {
    **{key: (mark(key),) for key in ("star", "lightning", "crown", "fire", "skull", "heart", "anchor", "rocket", "ghost")},
    "target": tuple(circle(S / 2, S / 2, r, WHITE, stroke(INK, 9)) for r in (62, 42, 20)),
    "shield": (path(shield_path(S / 2, S / 2, 66), WHITE, stroke(INK, 10)), icon("soccer-ball", S / 2, S / 2 - 5, 76)),
}


def skins():
    """A disc of radius 124, whose rim is 30 wide. A piece with several layers has a picture for each: KEY_1, KEY_2."""
    sprite(UI, "skin_center", S, S, circle(S / 2, S / 2, 96, WHITE))
    sprite(UI, "skin_ring", S, S, ring(109, 30))
    sprite(UI, "skin_overlay", S, S, circle(S / 2, S / 2, 124, "none", stroke(INK, 6)) +
           circle(S / 2, S / 2, 94, "none", stroke(INK, 6)) +
           path("M30 92A106 106 0 0 1 92 30", "none", stroke(WHITE, 8, .8)) +
           circle(S / 2, S / 2, 92, down("#FFF/.18", ("#FFF/0", .5), "#0A1430/.2")))
    for kind, pieces in ("pattern", PATTERNS), ("border", BORDERS), ("icon", ICONS):
        for key, layers in pieces.items():
            for i, art in enumerate(layers, 1):
                sprite(SINGLE, "skin_%s_%s%s" % (kind, key, "_%d" % i if len(layers) > 1 else ""), S, S, art)
    # One icon with a picture for each variant, which is shown as it is.
    for i, (key, (*_, fit)) in enumerate(HEROES.items(), 1):
        sprite(SINGLE, "skin_icon_hero_%d" % i, S, S, group(hero(key), S / 2, S / 2 + 6, .52 * fit))


def outline(d): return lambda k: group(path(d, WHITE), S / 2, S / 2, k)


def petals(n, r):
    """A flower's outline around (0, 0)."""
    points = [(r * math.sin(i * 2 * math.pi / n), -r * math.cos(i * 2 * math.pi / n)) for i in range(n + 1)]
    return "M%g %g" % points[0] + "".join("A44 44 0 0 1 %g %g" % p for p in points[1:]) + "Z"


SHAPES = (
    lambda k: path(shield_path(S / 2, S / 2 - 2, 112 * k), WHITE),
    lambda k: circle(S / 2, S / 2, 116 * k, WHITE),
    lambda k: star(S / 2, S / 2, 122 * k, WHITE, 3, 1),
    outline("M-84 -108H84Q104 -108 104 -88V66L0 118L-104 66V-88Q-104 -108 -84 -108Z"),
    outline("M-104 -92Q-54 -114 0 -94Q54 -114 104 -92V14Q104 80 0 120Q-104 80 -104 14Z"),
    outline("M-14 -112Q0 -124 14 -112L108 -14Q120 0 108 14L14 112Q0 124 -14 112L-108 14Q-120 0 -108 -14Z"),
    outline("M-70 -112H70Q112 -112 112 -70V70Q112 112 70 112H-70Q-112 112 -112 70V-70Q-112 -112 -70 -112Z"),
    outline("M-48 -116H48L116 -48V48L48 116H-48L-116 48V-48Z"),
    outline("M-102 -114Q-56 -86 0 -116Q56 -86 102 -114Q94 -58 106 -10Q102 78 0 120Q-102 78 -106 -10Q-94 -58 -102 -114Z"),
    outline(petals(8, 98)),
)
BADGE_PATTERNS = (
    rect(S / 2, 0, S / 2, S, 0, WHITE),
    "".join(rect(x, 0, 32, S, 0, WHITE) for x in range(16, S, 64)),
    path("M0 40L128 150L256 40V110L128 220L0 110Z", WHITE),
    rect(0, 96, S, 64, 0, WHITE) + rect(96, 0, 64, S, 0, WHITE),
    *("".join(PATTERNS[key]) for key in ("checks", "dots", "zigzag")),
    PATTERNS["sun"][0],
    PATTERNS["scales"][0],
    path("M0 0H76L256 180V256H180L0 76Z", WHITE),
    rect(0, 0, S / 2, S / 2, 0, WHITE) + rect(S / 2, S / 2, S / 2, S / 2, 0, WHITE),
    "".join(ring(r, 22) for r in (22, 66, 110)),
)


def club_badges():
    """Border, body and light of a shape; patterns fill the body's square, marks lie in its middle."""
    for i, shape in enumerate(SHAPES, 1):
        key = "club_badge_shape_%d" % i
        edge = '<g fill-opacity="0" stroke="%s" stroke-width="7" stroke-linejoin="round">%s</g>'
        sprite(SINGLE, key + "_bg", S, S, shape(1))
        sprite(SINGLE, key + "_body", S, S, shape(.84))
        shine = clipped(shape(.84), rect(0, 0, S / 2, S, 0, "#FFF", opacity(.16)) +
                        rect(0, 150, S, 110, 0, down("#0A1430/0", "#0A1430/.3")))
        sprite(SINGLE, key + "_overlay", S, S, shine + edge % (INK, shape(.97)) + edge % (INK, shape(.84)))
    for i, art in enumerate(BADGE_PATTERNS, 1):
        sprite(SINGLE, "club_badge_pattern_%d" % i, S, S, art)
    for i, mark in enumerate(MARKS, 1):
        sprite(SINGLE, "club_badge_icon_%d" % i, S, S, solid(mark, .5))
    # For who has none.
    sprite(UI, "club_badge_none", S, S, path(shield_path(S / 2, S / 2 - 2, 112), "#16305F", stroke(INK, 14)) +
           path(shield_path(S / 2, S / 2 - 2, 92), "none", stroke("#8FC1FF", 9) + ' stroke-dasharray="26 20"') +
           icon("plus", S / 2, S / 2 - 6, 104, "#CFE2FF"))


def banners():
    """What stands behind the scorer's name: his hero is on the left, the name in the middle."""
    w, h = 960, 200

    def banner(c, e, art=""):
        body = (rect(0, 0, w, h, 44, INK) + rect(6, 6, w - 12, h - 20, 38, across(light(c, .2), (c, .35), e)) +
                rect(6, 6, w - 12, (h - 20) * .42, 38, WHITE, opacity(.14)))
        return body + clipped(rect(6, 6, w - 12, h - 20, 38), art)

    slant = "".join(polygon(((x, 0), (x + 50, 0), (x - 30, h), (x - 80, h)), WHITE, opacity(.1))
                    for x in range(620, 1000, 90))
    for team, c in enumerate(TEAM_COLOURS, 1):
        sprite(SINGLE, "sb_default_%d" % team, w, h, banner(c, dark(c, .35), slant))
    sprite(SINGLE, "sb_default", w, h, banner(*BLACK, slant))
    rays = shade(group(sunburst(18, 0, 900, WHITE), 130, 100), .18)
    sprite(SINGLE, "sb_sunrise", w, h,
           banner("#FF7A3D", "#B8236E", rays +
                  "".join(group(gold_star(0, 0, r), x, y)
                          for x, y, r in ((760, 60, 20), (850, 110, 30), (700, 140, 14)))))
    flames = "".join(path("M%g 200Q%g 120 %g 90Q%g 130 %g 100Q%g 150 %g 200Z" % tuple(x + d
            for d in (-60, -50, -10, 0, 40, 60, 70)), "#FF9F1A", opacity(.75)) for x in range(40, 1000, 96))
    sprite(SINGLE, "sb_fire", w, h, banner("#D9233B", "#5E0F2C", flames))
    sprite(SINGLE, "sb_final", w, h, banner("#3A1C78", "#12103F", rays + ball(840, 92, 62, "ball_royal", 20)))


def draw():
    for part in (skins, club_badges, banners):
        part()
