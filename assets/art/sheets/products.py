"""Currencies, stars, and the small icon of every kind of product."""
import random
from balls import ball
from heroes import hero
from marks import icon
from sheets.loot import BOXES, CHARACTER_PACK, chest, pack
from sprites import *
from surfaces import *
from things import *


def pile(thing, n, widest, seed):
    """n things in a heap within 320 x 300, each up to that radius."""
    rnd, rows = random.Random(seed), []
    many = math.ceil((math.sqrt(8 * n + 1) - 1) / 2)  # the foot of a full triangle
    while sum(rows) < n:
        rows.append(min(n - sum(rows), many))
        many = max(1, many - 1)
    r = min(widest, 150 / (.75 * rows[0] + .35))
    foot = 150 + (len(rows) - 1) * r * .57
    return "".join(group(thing(0, 0, r), 160 + (i - (many - 1) / 2) * r * 1.5 + rnd.uniform(-4, 4),
                         foot - j * r * 1.15 + rnd.uniform(-4, 4), 1, rnd.uniform(-14, 14))
                   for j, many in reversed(list(enumerate(rows))) for i in range(many))


def double(thing):
    """A booster: what it doubles under a purple bolt."""
    return (thing(56, 72, 44) + circle(94, 34, 30, INK) + circle(94, 34, 25, down("#B982FF", "#7A2BE0")) +
            icon("lightning", 94, 34, 36))


def ticket(x, y, r): return icon("ticket", x, y, r * 2.1, down("#D9BBFF", "#9B4DFF"), "#2A0F63", r * .1, r * .07)


def small_card(rarity, art):
    return (group(frame(-30, -40, 60, 80, "black", 10, 5), 50, 70, 1, -12) +
            group(frame(-32, -42, 64, 84, rarity, 10, 5) + art, 72, 66, 1, 6))


def face(x, y, r):
    return (circle(x, y, r, INK) + circle(x, y, r * .89, down("#FFE98C", "#FFB21A")) +
            circle(x - r * .32, y - r * .14, r * .11, INK) + circle(x + r * .32, y - r * .14, r * .11, INK) +
            path("M%g %gQ%g %g %g %gZ" % (x - r * .5, y + r * .14, x, y + r * .95, x + r * .5, y + r * .14), "#7A1230",
                 stroke(INK, r * .1)))


ICONS = {
    "coin": lambda: coin(64, 62, 50), "gem": lambda: gem(64, 62, 54), "cash": lambda: cash(64, 64, 54),
    "ball": lambda: ball(64, 64, 52, turn=12), "emoji": lambda: face(64, 64, 56),
    "goal_emoji": lambda: face(54, 68, 46) + ball(98, 98, 24, turn=12),
    "goal_celebration": lambda: icon("confetti", 64, 62, 110, down("#FFE680", "#FF9A1F"), INK, 6, 5),
    "goal_explosion": lambda: star(64, 64, 58, "#FF7A1A", 11, .62, 8, stroke(INK, 8)) +
    star(64, 64, 44, GOLD, 11, .62, 20) + star(64, 64, 30, "#FFF6C2", 11, .66, 4),
    "score_banner": lambda: group(rect(-56, -28, 112, 56, 14, INK) + rect(-51, -23, 102, 42, 10, down("#FF8E99", RED)) +
                                  gold_star(0, -2, 14), 64, 64),
    "hero_card": lambda: small_card("blue", group(hero("hero_default"), 0, -2, .23)),
    "accessory_card": lambda: small_card("purp", icon("eyeglasses", 0, -2, 52, WHITE, INK, 3)),
    "ball_trail": lambda: path("M4 118Q30 60 92 14L112 40Q60 70 4 118Z", across("#35E0FF", "#9B4DFF", "#FF4FA3"),
                               stroke(INK, 7)) + ball(92, 38, 30, turn=12),
    "trophy_booster": lambda: double(cup), "exp_booster": lambda: double(gold_star),
    "pass_booster": lambda: double(ticket),
    "pack": lambda: group(pack(0, 0, 78, *CHARACTER_PACK), 64, 64, 1, -6),
    "remove_ads": lambda: icon("television-simple", 64, 60, 96, WHITE, INK, 6, 4) +
    path("M24 104L104 24", "none", stroke(INK, 22)) + path("M24 104L104 24", "none", stroke(RED, 12)),
}


def draw():
    for name, thing in (("coin", coin), ("gem", gem), ("cash", cash), ("trophy", cup), ("experience", gold_star),
                        ("pass_point", ticket),
                        ("star_filled", gold_star), ("star_empty", grey_star)):
        sprite(UI, name, 128, 128, thing(64, 61, 50))
    for name, art in ICONS.items():
        sprite(UI, "product_small_icon_" + name, 128, 128, art())
    for name, colours in zip(("common", "uncommon", "rare", "epic", "legendary"), BOXES.values()):
        sprite(UI, "product_small_icon_%s_box" % name, 128, 128, group(chest(*colours, False), 0, 0, .25))
    sprite(UI, "watch_ad", 128, 128, rect(8, 22, 112, 84, 22, INK) +
           rect(14, 28, 100, 68, 17, down("#7DEB8D", "#2FB84A")) + icon("play", 66, 62, 54, WHITE, "#0F4D20", 4, 3))
    sprite(UI, "bundle_remaining_time_icon", 80, 80, icon("clock-countdown", 40, 39, 72, "#FFDC2F", INK, 4, 2))
