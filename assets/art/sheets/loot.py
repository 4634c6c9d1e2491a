"""Packs and boxes: what rewards come in."""
from balls import ball
from heroes import hero
from marks import icon
from sprites import *
from surfaces import *
from things import *

FREE, GOLDEN = ("#43D95B", "#1A7A34"), ("#FFC629", "#B85A00")
CHARACTER_PACK = (RARITY["blue"], None)


def emblem(art): return circle(0, 0, 62, INK) + circle(0, 0, 55, down("#FFF", "#D5E4FF")) + art


def face(key): return group(hero(key), 0, -4, .5)
def team(): return "".join(group(hero(key), x, y, .32) for key, x, y in (("hero_axi", -32, -30), ("hero_morso", 38, -28), ("hero_sola", 0, 18)))


# sprite: colours; what its emblem shows around (0, 0), within 50
PACKS = {
    "pack_plain": CHARACTER_PACK,
    "pack_character_free": (FREE, face("hero_default")),
    "pack_character_common": (RARITY["blue"], face("hero_morso")),
    "pack_character_rare": (RARITY["purp"], face("hero_knox")),
    "pack_character_legendary": (RARITY["yellow"], face("hero_sola")),
    "pack_character_mega": (RARITY["red"], face("hero_tik")),
    "pack_character_ultra": (("#28335C", "#0C1230"), group(hero("hero_sola", 3), 0, 4, .46)),
    "pack_character_pass": (("#6A2BE0", "#33107A"), icon("ticket", 0, 0, 84, "#9B4DFF", "#2A0F63", 4)),
    "pack_character_collection": (("#12B8A6", "#0A5A5E"), team()),
    "pack_accessory": (("#FF5BB5", "#A01D6E"), icon("eyeglasses", 0, 0, 92, "#FF5BB5", "#5E0F44", 4)),
    "pack_ball_common": (RARITY["blue"], ball(0, 0, 44, "ball_default", 12)),
    "pack_ball_rare": (RARITY["purp"], ball(0, 0, 44, "ball_comet", 12)),
    "pack_ball_legendary": (RARITY["yellow"], ball(0, 0, 44, "ball_ember", 12)),
    "pack_emoji": (("#FF9F1A", "#A84A00"), icon("smiley", 0, 0, 92, GOLD, "#6B3E00", 4)),
    "pack_emoji_mega": (("#FF4757", "#8A1230"), icon("smiley-wink", 0, 0, 92, GOLD, "#6B3E00", 4)),
    "pack_gc_common": (RARITY["blue"], icon("confetti", 0, 0, 84, "#2E9BFF", "#0A2E66", 4)),
    "pack_gc_rare": (RARITY["purp"], icon("confetti", 0, 0, 84, "#9B4DFF", "#2A0F63", 4)),
    "pack_gc_legendary": (RARITY["yellow"], icon("confetti", 0, 0, 84, "#FFB21A", "#6B3E00", 4)),
}


def foil(cx, cy, w, h):
    """The outline of a sealed bag with teeth above and below."""
    x, y, n = cx - w / 2, cy - h / 2, 16
    teeth = lambda side: "".join("l%g %g" % (side * w / n, (-1 if i % 2 == 0 else 1) * side * w * .05)
                                 for i in range(n))
    return "M%g %g%sL%g %g%sZ" % (x, y, teeth(1), x + w, y + h, teeth(-1))


def pack(cx, cy, w, colours, mark=None):
    """A foil pack; without a mark it shows the chevron."""
    c, e = colours
    h = w * 1.3
    x, y, d = cx - w / 2, cy - h / 2, foil(cx, cy, w, h)
    mark = mark or path("M-46 -36L0 42L46 -36", "none", stroke(c, 33))
    folds = "".join(path("M%g %gL%g %g" % (x + w * a, y + h * .15, x + w * b, y + h * .84), "none",
                         stroke(WHITE, w * .03, .16)) for a, b in ((.36, .3), (.7, .78), (.88, .84)))
    return (path(d, INK, stroke(INK, w * .09)) + path(d, across(dark(c, .15), (light(c, .35), .3), (c, .55), e)) +
            folds +
            rect(x, y + h * .1, w, h * .035, 0, WHITE, opacity(.5)) +
            rect(x, y + h * .86, w, h * .035, 0, INK, opacity(.25)) +
            group(emblem(mark), cx, cy, w * .33 / 62) +
            path("M%g %gL%g %g" % (x + w * .14, y + h * .2, x + w * .14, y + h * .5), "none",
                 stroke(WHITE, w * .06, .6)))


def card(rarity):
    """The ground of a hero's card, 540 x 760: light behind the picture, a dark foot for name and values."""
    c, e = RARITY[rarity]
    light_behind = group(sunburst(14, 0, 560, WHITE), 270, 262)
    foot = path("M0 454Q270 488 540 454V760H0Z", dark(e, .3)) + path("M0 454Q270 488 540 454", "none", stroke(light(c, .3), 9))
    return (frame(0, 0, 540, 760, rarity, 46, 16) +
            clipped(rect(7, 7, 526, 730, 40), shade(light_behind, .12) +
                    ellipse(270, 262, 260, 250, glow("#FFF/.5", "#FFF/0")) + foot))


# sprite: wood or metal, its edge, bands, their edge
BOXES = {
    "box_1": ("#B9794A", "#6E3F22", "#9FB0C8", "#5B6A85"),
    "box_2": ("#43C06A", "#1D7440", "#E4EBF7", "#8A98B4"),
    "box_3": ("#2E9BFF", "#0F57B5", "#FFD75E", "#B87400"),
    "box_4": ("#9B4DFF", "#5A1FB0", "#FFD75E", "#B87400"),
    "box_5": ("#FF4D5E", "#A81D33", "#FFE680", "#D98400"),
}


def chest(body, edge, metal, metal_edge, is_open, treasure=None):
    """512 x 512. Open, the lid leans back, and light comes out or a treasure is seen."""
    line = stroke(INK, 26)

    def solid(d, c, e): return path(d, down(light(c, .25), (c, .5), mix(c, e, .6)))

    base = "M70 268H442V404Q442 444 402 444H110Q70 444 70 404Z"
    lid = "M70 262V196Q70 96 170 96H342Q442 96 442 196V262Z"
    bands = lambda y0, y1: "".join(rect(x, y0, 46, y1 - y0, 0, across(light(metal, .3), metal, metal_edge)) +
                                   rect(x, y0, 46, y1 - y0, 0, "none", stroke(INK, 8)) for x in (112, 354))
    s = ""
    if is_open:
        if not treasure:
            s += group(sunburst(12, 20, 250, glow("#FFF3C4", ("#FFD36B/.6", .5), "#FFC629/0")), 256, 250)
        back = "M84 214L112 92Q118 66 146 66H366Q394 66 400 92L428 214Z"
        s += (path(back, INK, line) + path(back, down(dark(body, .25), dark(edge, .5))) +
              path("M112 92Q118 66 146 66H366Q394 66 400 92L404 108H108Z", down(light(body, .3), body)))
        inside = "M70 268L92 206H420L442 268Z"
        s += (path(inside, INK, line) + path(inside, down("#FFF6C2", GOLD)) +
              ellipse(256, 226, 150, 60, glow("#FFF", "#FFF/0")))
        s += treasure or coin(176, 236, 34) + gem(256, 222, 44) + coin(334, 238, 34) + gold_star(218, 250, 26) + coin(294, 254, 28)
    else:
        s += (path(lid, INK, line) + solid(lid, body, edge) + clipped(path(lid), bands(80, 270)) +
              path("M100 190Q102 126 170 122", "none", stroke(WHITE, 13, .6)))
    s += (path(base, INK, line) + solid(base, body, edge) +
          clipped(path(base), bands(250, 460) + rect(60, 268, 400, 22, 0, dark(edge, .3), opacity(.55))))
    lock = (rect(206, 232 if not is_open else 282, 100, 108, 26, INK) +
            rect(215, 241 if not is_open else 291, 82, 88, 19, down(light(metal, .45), metal, metal_edge)))
    y = 285 if not is_open else 335
    return s + lock + path("M%g %gL256 %gL%g %g" % (233, y - 20, y + 20, 279, y - 20), "none", stroke(INK, 17))


def draw():
    for name, look in PACKS.items():
        sprite(PACK, name, 360, 484, pack(180, 242, 320, *look))
        sprite(SINGLE, "attractor_" + name, 128, 172, pack(64, 86, 110, *look))
    for name in RARITY:
        sprite(PACK, "pack_card_" + name, 540 + 2 * ROOM, 760 + 2 * ROOM, shadow(ROOM, ROOM, 540, 760, 46) +
               group(card(name), ROOM, ROOM))
    # A pack is torn open along its edge: two masks for one picture, and the foil's rim. The larger it is, the rougher.
    for size, teeth, depth in (("small", 24, 8), ("regular", 16, 13), ("large", 12, 16), ("mega", 8, 20), ("ultra", 6, 24)):
        line = "".join("L%g %g" % (20 + 320 * i / teeth, 75 - depth * (i % 2)) for i in range(teeth + 1))
        sprite(PACK, "pack_strip_" + size, 360, 484, path("M0 0V75%sL360 75V0Z" % line, WHITE))
        sprite(PACK, "pack_bag_" + size, 360, 484, path("M0 484V75%sL360 75V484Z" % line, WHITE))
        rim = "M" + line[1:]
        sprite(PACK, "pack_edge_" + size, 360, 40,
               group(path(rim, "none", stroke(INK, 14)) + path(rim, "none", stroke("#F3E3FF", 6)), 0, -49))
    sprite(PACK, "pack_light", 500, 310, ellipse(250, 155, 250, 155, glow(WHITE, ("#FFFBE8/.95", .3), ("#FFF0C4/.5", .58), "#FFF/0")))
    for name, colours in BOXES.items():
        sprite(BOX, name + "_locked", 512, 512, chest(*colours, False))
        sprite(BOX, name + "_unlocked", 512, 512, chest(*colours, True))
