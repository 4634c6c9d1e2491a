"""Leagues and trophy badges: the higher, the richer."""
from marks import icon
from sprites import *
from surfaces import *
from things import *

SILVER, GILT = ("#F4F8FF", "#8FA3C4"), ("#FFF3C4", "#E59A12")


def wing(c):
    """The left one, from the badge's side outwards."""
    d = ("M-70 30C-120 34 -168 0 -176 -70C-150 -54 -140 -52 -128 -52C-146 -66 -154 -86 -152 -108C-122 -84 -96 -74 -70 "
         "-66Z")
    return (path(d, INK, stroke(INK, 16)) + path(d, down(*c)) +
            path("M-84 -36C-116 -40 -136 -52 -150 -84M-84 -4C-120 -6 -146 -20 -162 -50", "none", stroke(INK, 5, .35)))


def laurel():
    leaf = (path("M0 0C-16 -8 -20 -26 -8 -40C8 -28 10 -12 0 0Z", INK, stroke(INK, 10)) +
            path("M0 0C-16 -8 -20 -26 -8 -40C8 -28 10 -12 0 0Z", down("#8CF09A", "#23984A")))
    s = ""
    for i in range(5):
        a = math.radians(205 - i * 24)
        s += group(leaf, 112 * math.cos(a) * 1.02, 10 - 116 * math.sin(a) * .95, 1.05, -62 + i * 24)
    branch = "M-84 94C-128 50 -132 -58 -34 -100"
    return path(branch, "none", stroke(INK, 20)) + path(branch, "none", stroke("#23984A", 8)) + s


def crown(y, c):
    d = "M-54 0L-66 -50L-32 -28L0 -66L32 -28L66 -50L54 0Z"
    return group(path(d, INK, stroke(INK, 16)) + path(d, down(*c)) + circle(0, -16, 9, "#FF4D5E"), 0, y)


# name: colour, trim, what stands around the shield
LEAGUES = {
    "amateur": ("#B0694A", ("#F0C4A0", "#8A4B2C"), ""),
    "youth": ("#7C93B5", SILVER, ""),
    "professional": ("#E0A01A", GILT, both(laurel())),
    "super": ("#2E86FF", SILVER, both(wing(("#FFFFFF", "#A9C1EE")))),
    "champions": ("#8A3BF0", GILT, both(wing(("#FFF3C4", "#E59A12"))) + crown(-90, ("#FFF2A8", "#E59A12"))),
}

# The light behind each, and what it fades into; the last is that of a season's end.
LIGHTS = {
    "amateur": ("#C9794F", "#6B3420"),
    "youth": ("#7F97BE", "#33456B"),
    "professional": ("#FFB01F", "#A63A22"),
    "super": ("#2E9BFF", "#0F4DA5"),
    "champions": ("#9B4DFF", "#4C1A9E"),
    "season": ("#4B6FD8", "#1B2E78"),
}

# family: colour, trim, mark
TROPHIES = {
    "noob": ("#6BBF59", SILVER, "egg-crack"),
    "amator": ("#C07A4E", SILVER, "sneaker-move"),
    "pro": ("#19B5FE", SILVER, "soccer-ball"),
    "master": ("#2E6BE0", SILVER, "medal"),
    "goal_king": ("#FF8A2A", GILT, "target"),
    "golden_foot": ("#E0A01A", GILT, "sneaker"),
    "trophy_king": ("#FF4D5E", GILT, "trophy"),
    "king_of_the_pitches": ("#8A3BF0", GILT, "crown"),
    "unstoppable": ("#1B1F3F", GILT, "fire"),
}


def medallion(c, trim, mark):
    """A rosette with two ribbon ends below."""
    tail = "M-58 40L-84 124L-48 108L-24 128L-8 52Z"
    s = both(path(tail, INK, stroke(INK, 16)) + path(tail, down(c, dark(c, .35))))
    s += (star(0, -8, 104, INK, 12, .9, more=stroke(INK, 18)) + star(0, -8, 104, down(*trim), 12, .9) +
          circle(0, -8, 78, INK) + circle(0, -8, 71, down(light(c, .3), dark(c, .15))))
    return (s + path("M-56 -30A60 60 0 0 1 -10 -66", "none", stroke(WHITE, 9, .6)) +
            icon(mark, 0, -9, 92, WHITE, dark(c, .6), 6, 4))


def badge(name, *look):
    """Large enough to fill the screen when it has been won."""
    sprite(TROPHY, "trophy_badge_" + name, 512, 512, group(medallion(*look), 256, 244, 1.9))


def ground(name, c, e):
    """A whole screen that shines behind the shield and ends dark, whatever the colour."""
    w, h, navy = 1280, 720, "#0B1B3B"
    sprite(SINGLE, "league_ground_" + name, w, h,
           rect(0, 0, w, h, 0, down(mix(c, e, .45), (mix(e, c, .12), .36), (mix(e, navy, .6), .68), navy)) +
           shade(group(sunburst(18, 0, 1000, WHITE), w / 2, 250), .08) + chevrons(w, h, 120, .035) +
           ellipse(w / 2, 250, 450, 310, glow(light(c, .5) + "/.7", (c + "/.3", .5), c + "/0")))


def podium(place, h, c, e):
    """A block with its upper side, 304 wide."""
    x, y, w = 12, 56, 304
    top = "M%g %gh%gl-26 -44h-%gZ" % (x, y + 4, w, w - 52)
    sprite(SINGLE, "podium_%d" % place, w + 24, y + h + 12,
           slab(x, y, w, h, c, e, 26, 12) + path(top, INK, stroke(INK, 12)) + path(top, light(c, .45)))


def moments():
    sprite(SINGLE, "season_over", 760, 760, group(medallion("#E5484D", SILVER, "flag-checkered"), 380, 358, 2.8))
    sprite(SINGLE, "level_star", 760, 760, gold_star(380, 390, 300))
    gem = lambda r, fill, more="": star(0, 0, r, fill, 8, .62, more=more)
    sprite(SINGLE, "league_champions_center", 256, 256, group(
        gem(96, INK, stroke(INK, 22)) + gem(96, down("#FFF9D6", "#FFC629"), stroke("#FFE98C", 6)) +
        star(0, 2, 50, "#8A3BF0", more=stroke("#8A3BF0", 12)) + star(0, 0, 38, WHITE, more=stroke(WHITE, 6)), 128, 128))


def season_sign():
    """On a screen of the stadium that has nothing else to show."""
    crest = both(wing(GILT)) + shield(0, 0, 84, "#4B6FD8", icon("soccer-ball", 0, 4, 96, WHITE, "#1B2E78", 7, 5), GILT)
    rays = clipped(rect(0, 0, 380, 224, 20), shade(group(sunburst(14, 40, 230, WHITE), 190, 112), .06))
    sprite(UI, "season_sign", 380, 224, rays + group(crest, 190, 108, .9))


def draw():
    season_sign()
    for name, colours in LIGHTS.items():
        ground(name, *colours)
    for place, h, c, e in ((1, 364, "#FFC629", "#B87400"), (2, 286, "#9DB6D6", "#56709A"), (3, 246, "#D08A5C", "#84482C")):
        podium(place, h, c, e)
    moments()
    for name, (c, trim, around) in LEAGUES.items():
        art = around + shield(0, 0, 84, c, trim=trim)
        # The large one fills a screen, too much for an atlas that is always in memory.
        for atlas, resolution, size in ((UI, 128, 128), (SINGLE, 512, 896)):
            sprite(atlas, "league_%s_%d" % (name, resolution), size, size, group(art, size / 2, size * .53, size / 380))
        for tier in (1, 2, 3):
            marks = ["M14 %gL40 %gL66 %g" % (y, y + 18, y) for y in (39 + 17 * k - 8.5 * (tier - 1) for k in range(tier))]
            bars = "".join(path(d, "none", stroke(INK, 20)) for d in marks)
            bars += "".join(path(d, "none", stroke(light(c, .4), 9)) for d in marks)
            sprite(UI, "sub_league_%s_%d" % (name, tier), 80, 96, bars)
    for name, look in TROPHIES.items():
        badge(name, *look)
    badge("none", "#5B667C", ("#A9B5CC", "#64708A"), "lock")
