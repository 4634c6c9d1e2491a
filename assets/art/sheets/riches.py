"""Money as it is sold and won: heaps that grow by pieces of the same size, then what it takes to carry more."""
from sheets.loot import BOXES, chest
from sheets.products import pile
from sheets.vault import door, safe
from sprites import *
from surfaces import *
from things import *


def heap(thing, n, r): return group(pile(thing, n, r, n), -160, -150)


def sack(thing, cloth, edge):
    """Open, and too full to be closed."""
    body = "M-96 -22C-158 40 -140 128 -74 132H74C140 128 158 40 96 -22Z"
    rim = "M-110 -36C-72 -54 72 -54 110 -36C120 -24 112 -8 98 -8C50 4 -50 4 -98 -8C-112 -8 -120 -24 -110 -36Z"
    line = stroke(INK, 16)
    return group(group(heap(thing, 6, 45), 0, -54) + path(body, INK, line) +
            path(body, down(light(cloth, .25), cloth, edge)) +
            path("M-106 56C-106 30 -94 14 -78 8", "none", stroke(WHITE, 9, .35)) + path(rim, INK, line) +
            path(rim, down(light(cloth, .45), cloth)) + circle(0, 64, 40, INK, opacity(.3)) + thing(0, 64, 26), 0, 10, .93)


def treasure(thing, colours):
    return group(chest(*BOXES[colours], True, group(heap(thing, 6, 45), 256, 180, 1.5)), -154, -168, .6)


def vault(thing):
    """Its door stands open, and some has rolled out."""
    inside = clipped(circle(0, -6, 68), group(heap(thing, 10, 40), 0, 14, .85))
    return (group(door(), 66, -30, .98) + group(safe() + inside, -38, -14, 1.08) + group(heap(thing, 3, 38), 86, 84))


# From the cheapest on.
PACKS = {
    "coin": (heap(coin, 3, 45), heap(coin, 6, 45), heap(coin, 10, 45), sack(coin, "#C98A4B", "#7A4A22"), treasure(coin, "box_3")),
    "gem": (heap(gem, 3, 45), heap(gem, 6, 45), heap(gem, 10, 45), sack(gem, "#9B6BE0", "#4C2596"), treasure(gem, "box_4"), vault(gem)),
    "cash": (heap(cash, 2, 60), heap(cash, 5, 60), treasure(cash, "box_2")),
}


def draw():
    for name, packs in PACKS.items():
        for i, art in enumerate(packs, 1):
            sprite(PACK, "%s_pack_%d" % (name, i), 320, 300, group(art, 160, 150))
