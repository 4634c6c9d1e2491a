"""Offers for a while: their dialog's ground, a tab for each that is understood without reading, badge and stage."""
from balls import ball
from heroes import GLASSES, hero
from marks import icon
from sheets.emojis import FACES, face
from sheets.loot import PACKS, pack
from sheets.products import ICONS, pile
from sprites import *
from surfaces import *
from things import *


def head(key, stage, x, y, scale): return group(hero(key, stage), x, y, scale)
def small(name, x, y, scale, turn=0): return group(ICONS[name](), x - 64 * scale, y - 64 * scale, scale, turn)
def heap(thing, n, r, x, y, scale): return group(pile(thing, n, r, n), x - 160 * scale, y - 150 * scale, scale)
def emoji(family, i, x, y, scale, turn=0): return group(face(*FACES[family][i]), x, y, scale, turn)


def arrow_up(x, y, r, c="#43D95B"):
    d = "M0 %gL%g 0H%gV%gH%gV0H%gZ" % (-r, r * .9, r * .42, r * .85, -r * .42, -r * .9)
    return group(path(d, INK, stroke(INK, 14)) + path(d, down(light(c, .35), c)), x, y)


GREEN = ("#2FC46A", "#14683A")
# name: colours, and what is seen on its 330 x 220. The lowest 60 belong to the name.
TABS = {
    "starter_pack": ("red", lambda: head("hero_axi", 2, 118, 88, .62) + ball(238, 104, 50, "ball_galaxy", 12) +
                     small("goal_explosion", 276, 44, .5)),
    "goal_rush": ("yellow", lambda: head("hero_sola", 2, 165, 86, .64)),
    "card_packs": ("blue", lambda: group(pack(0, 0, 104, *PACKS["pack_character_rare"]), 122, 82, 1, -10) +
                   group(pack(0, 0, 104, *PACKS["pack_accessory"]), 214, 82, 1, 9)),
    "ads_for_coins": (GREEN, lambda: heap(coin, 7, 74, 212, 82, .56) + group(
        rect(-56, -42, 112, 84, 22, INK) + rect(-50, -36, 100, 68, 17, down("#FF9AA4", RED)) +
        icon("play", 2, -2, 54, WHITE, "#5E0F1C", 4, 3), 100, 82, 1.2, -8)),
    "emoji_box": ("blue", lambda: emoji("lol", 1, 86, 88, .6, -12) + emoji("cool", 0, 244, 88, .6, 12) +
                  emoji("shocked", 0, 165, 80, .72)),
    "show_time": ("purp", lambda: small("goal_explosion", 112, 84, 1.15) + small("goal_celebration", 226, 80, 1)),
    "after_match": (GREEN, lambda: heap(gem, 8, 90, 165, 82, .68)),
    "outfit": ("yellow", lambda: head("hero_morso", 1, 165, 88, .6) + group(GLASSES["glasses_sport"](), 165, 88, .6)),
    "choose_one": ("red", lambda: head("hero_knox", 1, 76, 92, .42) + head("hero_tik", 1, 254, 92, .42) +
                   head("hero_morso", 2, 165, 84, .54)),
}


def tabs():
    for name, (colours, picture) in TABS.items():
        rays = shade(group(sunburst(12, 0, 260, WHITE), 165, 90), .14)
        veil = rect(0, 130, 330, 90, 0, down((INK + "/0", 0), (INK + "/.55", .6)))
        sprite(SINGLE, "offer_" + name, 350, 240, group(
            frame(0, 0, 330, 220, colours, 34, 10) + clipped(rect(5, 5, 320, 200, 30), rays + picture() + veil), 10, 10))
    # Round the chosen one, 410 x 266: its arrow points at the page.
    rim_of = path("M352 89l40 44l-40 44Z", GOLD, stroke(GOLD, 8)) + rect(0, 0, 356, 246, 48, GOLD)
    sprite(SINGLE, "offer_chosen", 410, 266, group(rim_of, 7, 7))
    sprite(SINGLE, "offer_grows", 128, 128, arrow_up(64, 68, 50))


def ground():
    w, h = 1640, 1010
    body = rect(0, 0, w, h, 54, INK) + rect(6, 6, w - 12, h - 12, 48, "#2A0F63")
    slanting = define('<linearGradient id="@ID" x1="0" y1="0" x2="1" y2="1">%s</linearGradient>' %
                      stops(("#9B4DFF", ("#4B3AD0", .45), ("#1D4FB8", .75), "#12275A")))
    body += rect(6, 6, w - 12, h - 24, 48, slanting)
    body += clipped(rect(6, 6, w - 12, h - 24, 48), chevrons(w, h, 220, .04))
    body += rim(9, 9, w - 18, h - 30, 45, 6, "#FFF/.6", ("#FFF/.1", .4), "#FFF/0")
    sprite(SINGLE, "offer_ground", w * 3 // 5, h * 3 // 5, group(body, 0, 0, .6))  # soft colours don't need every pixel


def badge():
    sprite(UI, "offer_badge", 280, 280, group(star(0, 6, 132, INK, 14, .82) + star(0, 0, 120, "#B3202D", 14, .82) +
                                              star(0, -6, 118, down("#FF8B97", "#FF3348"), 14, .82), 140, 136))


def stage():
    """A piece of pitch with a goal, for the starter pack's show."""
    w, h = 1110, 500
    stripes = "".join(rect(i * 111, 0, 111, h, 0, "#2FA84F" if i % 2 else "#2A9A48") for i in range(10))
    lines = path("M950 0V%gM950 90H790V410H950" % h, "none", stroke(WHITE, 10, .9)) + circle(210, h / 2, 130, "none", stroke(WHITE, 10, .9))
    net = "".join("M%g 130l130 130M%g 260l130 -130M%g 250l130 120M%g 370l130 -120" % (x, x, x, x) for x in range(850, 1110, 26))
    goal = clipped(rect(954, 130, 130, 240, 20), rect(950, 130, 140, 240, 0, "#FFF", opacity(.16)) + path(net, "none", stroke(WHITE, 4, .5)))
    posts = "M954 130H1066Q1084 130 1084 148V352Q1084 370 1066 370H954"
    goal += path(posts, "none", stroke(INK, 26)) + path(posts, "none", stroke(WHITE, 15))
    light_on_it = rect(0, 0, w, h, 0, down("#FFF/.16", ("#FFF/0", .4), ("#04241A/.4", 1)))
    sprite(SINGLE, "offer_pitch", w, h, rect(0, 0, w, h, 40, INK) + clipped(rect(6, 6, w - 12, h - 12, 34), stripes + lines + goal + light_on_it))
    # Points down.
    d = "M0 44C-6 8 -14 -14 -18 -44H18C14 -14 6 8 0 44Z"
    sprite(UI, "offer_arrow", 60, 110, group(path(d, INK, stroke(INK, 16)) + path(d, down("#FFF", "#FFE14A"), stroke("#FFE14A", 4)), 30, 55))


def draw():
    tabs()
    ground()
    badge()
    stage()
