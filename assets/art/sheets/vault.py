"""The gem bank in parts that move, places for won packs, and the wheel of fortune."""
from sprites import *
from surfaces import *
from things import *

STEEL, EDGE, GILT = "#5C7FC4", "#22407F", "#FFC629"
K = 1.9  # pixels of the large vault's units


def rivets(places, r): return "".join(circle(x, y, r, dark(EDGE, .2)) + circle(x, y - r * .2, r * .8, light(GILT, .3))
                                      for x, y in places)


def safe():
    """The body around (0, 0), with its round way in: light waits behind it."""
    s = "".join(rect(x, 92, 34, 24, 7, dark(EDGE, .3), stroke(INK, 8)) for x in (-70, 36))
    s += rect(-104, -104, 208, 204, 34, INK, stroke(INK, 12)) + rect(-104, -104, 208, 204, 34, EDGE)
    s += rect(-104, -104, 208, 194, 34, down(light(STEEL, .35), (STEEL, .4), mix(STEEL, EDGE, .6)))
    s += rivets([(x, y) for x in (-86, 86) for y in (-86, 74)], 7)
    s += circle(0, -6, 88, INK) + circle(0, -6, 82, down(light(GILT, .35), "#D98400")) + circle(0, -6, 72, INK)
    s += circle(0, -6, 68, glow("#E9FFF6", ("#59E8B8", .5), "#0C6B5A"))
    return s + clipped(circle(0, -6, 68), shade(group(sunburst(14, 5, 90, WHITE), 0, -10, 1, 6), .35))


def door():
    """Closes that way in; its wheel is a part of its own."""
    s = circle(0, 0, 84, INK) + circle(0, 2, 78, EDGE) + circle(0, -1, 76, down(light(STEEL, .5), STEEL, EDGE))
    s += circle(0, -1, 60, "none", stroke(GILT, 8)) + circle(0, -1, 50, down(mix(STEEL, EDGE, .5), STEEL))
    turns = [(math.cos(a * math.pi / 4) * 69, math.sin(a * math.pi / 4) * 69 - 1) for a in range(8)]
    return s + rivets(turns, 4.5)


def wheel():
    spokes = "M-40 0H40M0 -40V40"
    s = circle(0, 0, 30, "none", stroke(INK, 18)) + path(spokes, "none", stroke(INK, 20))
    s += circle(0, 0, 30, "none", stroke(light(GILT, .1), 8)) + path(spokes, "none", stroke(light(GILT, .25), 10))
    return s + circle(0, 0, 13, INK) + circle(0, -1, 9, light(GILT, .5))


def small_vault():
    s = "".join(rect(x, 78, 34, 26, 8, INK) for x in (-78, 44)) + rect(-104, -92, 208, 180, 40, INK)
    s += rect(-94, -82, 188, 160, 32, down("#8FB2F5", ("#5B83D6", .5), "#3A5CAB"))
    s += "".join(circle(x, y, 8, GILT, stroke(INK, 4)) for x in (-76, 76) for y in (-64, 60))
    s += circle(0, -2, 68, INK) + circle(0, -2, 60, down("#FFE28A", "#E59A12")) + circle(0, -2, 46, INK)
    return s + circle(0, -2, 42, PANEL) + gem(0, 0, 34)


def free_place():
    """Where a won pack will wait."""
    bag = "M66 52l8 -6l8 6l8 -6l8 6l8 -6l8 6v78l-8 6l-8 -6l-8 6l-8 -6l-8 6l-8 -6Z"
    return (rect(0, 0, 184, 184, 36, "#0E1B3C", opacity(.94)) +
            rect(7, 7, 170, 170, 30, "none", stroke(SOFT, 6, .55) + ' stroke-dasharray="22 20"') +
            path(bag, SOFT, opacity(.32)))


def fortune():
    colours = "#FF4757", GOLD, "#2E9BFF", "#43D95B", "#9B4DFF", "#FF9F1A", "#19B5FE", "#FF5BB5"
    at = lambda turn, r: (128 + r * math.cos(turn * math.pi / 4), 128 + r * math.sin(turn * math.pi / 4))
    s = circle(128, 128, 126, INK) + circle(128, 128, 118, down("#FFE28A", "#E59A12"))
    for i, c in enumerate(colours):
        s += path("M128 128L%g %gA100 100 0 0 1 %g %gZ" % (*at(i, 100), *at(i + 1, 100)), c, stroke(INK, 5))
    return s + circle(128, 128, 30, INK) + gold_star(128, 128, 20)


def marker():
    """Of a step on a way."""
    return circle(62, 62, 62, INK) + circle(62, 62, 54, "#1B2A52") + circle(62, 60, 52, "#34497F")


def draw():
    sprite(UI, "vault_body", 440, 470, group(safe(), 220, 232, K))
    sprite(UI, "vault_door", 324, 324, group(door(), 162, 162, K))
    sprite(UI, "vault_wheel", 200, 200, group(wheel(), 100, 100, K))
    sprite(UI, "vault", 128, 128, group(small_vault(), 64, 60, .57))
    sprite(UI, "slot_free", 184, 184, free_place())
    sprite(UI, "fortune_wheel", 256, 256, fortune())
    sprite(UI, "watch_and_earn_step_bg", 124, 124, marker())
