"""Heroes that grow: the ground in the colour of a rarity, the arrow that says so, and the ribbon of their stars. And the
ground that presents are opened on."""
from sprites import *
from surfaces import *


def can_grow():
    d = "M0 -40L38 1L17 1L17 36L-17 36L-17 1L-38 1Z"
    edge = "#0F4D20"
    sprite(UI, "can_grow", 110, 116, group(path(d, edge, stroke(edge, 20)) + group(path(d, edge, stroke(edge, 20)), 0, 5) +
                                           path(d, down("#B6FFBE", "#43D95B"), stroke("#8DF59B", 4)), 55, 55))


def exclusive_flag():
    d = "M10 4h62v92l-31 -22l-31 22Z"
    sprite(UI, "exclusive_flag", 82, 106, path(d, INK, stroke(INK, 12)) + path(d, down("#FF8B97", "#E0233A")) + star(41, 40, 20, "#FFE98C"))


# Gold goes to the night through red, or it would turn brown.
NIGHTS = {"silver": ("#2C4672", "#7F93B8"), "green": ("#0F5A4E", "#43D97B"), "blue": ("#0F3F86", "#2E9BFF"),
          "purple": ("#432088", "#9B4DFF"), "gold": ("#7A1B45", "#E0483A"), "red": ("#7A1B45", "#FF4D5E")}


def reveal_grounds():
    w, h = 960, 540  # all of it is soft
    for name, (sky, horizon) in NIGHTS.items():
        rays = sunburst(16, 20, 790, glow(("#FFF/.9", .1), ("#FFF/.5", .5), "#FFF/0"))
        sprite(SINGLE, "reveal_ground_" + name, w, h, rect(0, 0, w, h, 0, down(sky, "#080F26")) +
               shade(group(rays, w / 2, 180), .07) +
               ellipse(w / 2, 232, 562, 375, glow(horizon + "/.5", (horizon + "/.25", .4), horizon + "/0")))


def draw():
    reveal_grounds()
    can_grow()
    exclusive_flag()
    w, h = 1280, 720
    for name, (c, e) in RARITY.items():
        # It shines behind the hero and ends dark, so that panels and the yellow button stand out. Gold would turn brown on
        # its way to navy; it goes through red and plum.
        steps = ((mix(e, "#7A2B12", .5), .38), (mix("#3A1236", INK, .3), .68)) if name == "yellow" else (
            (mix(e, c, .15), .38), (mix(e, "#0B1B3B", .55), .68))
        sprite(SINGLE, "rarity_ground_" + name, w, h,
               rect(0, 0, w, h, 0, down(mix(c, e, .35), *steps, "#0B1B3B")) +
               shade(group(sunburst(18, 0, 1000, WHITE), w / 2, 300), .07) + chevrons(w, h, 120, .04) +
               ellipse(w / 2, 300, 450, 320, glow(light(c, .5) + "/.75", (c + "/.3", .5), c + "/0")))
        body = slab(100, 10, 1160, 176, c, e, 50, 16)
        tail = lambda k: path("M%g 62l%g 0l%g 62l%g 62l%g 0Z" % (680 + k * 520, k * 150, -k * 44, k * 44, -k * 150),
                              dark(e, .35), stroke(INK, 12))
        sprite(SINGLE, "star_ribbon_" + name, 1360, 200, tail(1) + tail(-1) + body)
    sprite(UI, "rising", 240, 220, path("M24 116L120 30L216 116M24 196L120 110L216 196", "none", stroke(WHITE, 32)))
