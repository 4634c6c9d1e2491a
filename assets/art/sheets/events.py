"""Events: their tabs and grounds, the ladder of multipliers, a screen of the stadium, and guesses at invented teams."""
from balls import ball
from heroes import hero
from marks import icon
from sheets.loot import BOXES, chest
from sheets.products import pile
from sprites import *
from surfaces import *
from things import *

# key: colour, trim, mark
TEAMS_OF_THE_CUP = {
    "team_harbour": ("#1E6BE0", ("#FFFFFF", "#A9C1EE"), "anchor"),
    "team_lions": ("#E0A01A", ("#FFF3C4", "#B85A00"), "crown"),
    "team_sparks": ("#FF4757", ("#FFE98C", "#E59A12"), "lightning"),
    "team_forest": ("#1F9138", ("#E9FFD9", "#7FBF6A"), "tree"),
    "team_comets": ("#7A2BE0", ("#F1DDFF", "#A970FF"), "shooting-star"),
    "team_foundry": ("#4A5568", ("#FFD9A8", "#C76A1E"), "fire"),
}

# What an event is about has its colours on its tab and on its page.
THEMES = {
    "tasks": ("#1FB5C9", "#0E4E86"),
    "daily": ("#3D8BFF", "#1B2F8F"),
    "league": ("#FF9A2E", "#9A2E2E"),
    "winner": ("#35B659", "#0F5A48"),
    "hero": ("#A35BFF", "#43208F"),
    "count": ("#FF5F7E", "#7A1B55"),
    "rush": ("#F2B01E", "#8A4A12"),
}


def team(name, x, turn):
    c, trim, mark = TEAMS_OF_THE_CUP[name]
    return group(shield(0, 0, 84, c, icon(mark, 0, 3, 90, WHITE, dark(c, .5), 6, 4), trim), x, 124, 1, turn)


def champion(key): return lambda: group(hero(key, 2), 250, 138, .84)
def sign(name, x, c): return icon(name, x, 124, 150, down(light(c, .5), c), INK, 9, 5)


# What is seen on a tab's 488 x 304. The lowest 90 belong to the name.
TABS = {
    "tasks": ("tasks", lambda: group(ball(0, 0, 82, turn=15), 174, 130) + group(cup(0, 0, 84), 328, 122, 1, 10)),
    "daily": ("daily", lambda: sign("calendar-dots", 176, "#CFE2FF") + group(pile(coin, 7, 74, 7), 232, 32, .62) + gem(316, 84, 36)),
    "daily_league": ("league", lambda: group(chest(*BOXES["box_5"], False), 116, -6, .5)),
    "pick_the_winner": ("winner", lambda: team("team_harbour", 148, -8) + team("team_lions", 340, 8) + sign("lightning", 244, GOLD)),
    "hero_sola": ("hero", champion("hero_sola")),
    "hero_morso": ("hero", champion("hero_morso")),
    "hero_axi": ("hero", champion("hero_axi")),
    "hero_knox": ("hero", champion("hero_knox")),
    "matches": ("count", lambda: group(ball(0, 0, 70, turn=15), 150, 126) + sign("flag-checkered", 320, "#CFE2FF")),
    "goals": ("count", lambda: group(ball(0, 0, 54, turn=15), 130, 150) + group(ball(0, 0, 74, turn=40), 244, 112) + group(ball(0, 0, 54, turn=80), 358, 150)),
    "trophy_rush": ("rush", lambda: group(cup(0, 0, 88), 166, 122) + sign("timer", 328, "#CFE2FF")),
    "match_rush": ("rush", lambda: group(ball(0, 0, 80, turn=15), 166, 128) + sign("timer", 328, "#CFE2FF")),
}


def tabs():
    for name, (theme, picture) in TABS.items():
        c, e = THEMES[theme]
        rays = shade(group(sunburst(14, 0, 400, WHITE), 244, 124), .14)
        veil = rect(0, 196, 488, 100, 0, down(dark(e, .3) + "/0", dark(e, .45)))
        sprite(SINGLE, "event_tab_" + name, 500, 316, group(
            frame(0, 0, 488, 304, (c, e), 36, 12) + clipped(rect(5, 5, 478, 282, 31), rays + picture() + veil), 6, 6))


# Under a page: light above, navy where the buttons lie. Soft colours don't need every pixel.
def grounds():
    w, h = 1868, 1152
    for name, (c, e) in THEMES.items():
        navy = "#0B1B3B"
        body = rect(0, 0, w, h, 0, down(mix(c, e, .3), (mix(e, c, .25), .35), (mix(e, navy, .55), .72), mix(e, navy, .85)))
        body += shade(group(sunburst(18, 0, 2200, WHITE), 1240, 330), .08) + chevrons(w, h, 220, .04)
        body += ellipse(1240, 330, 760, 460, glow(light(c, .5) + "/.6", (c + "/.25", .5), c + "/0"))
        body = clipped(rect(0, 0, w, h, 34), body) + rim(0, 0, w, h, 34, 6, "#FFF/.5", ("#FFF/.08", .4), "#FFF/0")
        sprite(SINGLE, "event_ground_" + name, w * 3 // 5, h * 3 // 5, group(body, 0, 0, .6))


def ladder():
    for name, colours in (("on", KINDS["primary"]), ("off", ("#7A3A4A", "#3E1726")), ("lost", ("#5B5F70", "#2E3142"))):
        raised(EVENT, "event_multiplier_" + name, 100, 110, 36, lambda *at: shadow(*at) + slab(*at, *colours, 36, 14))
    sprite(EVENT, "event_pointer", 112, 72, path("M56 58l-42 -44h84Z", INK, stroke(INK, 20)) + path("M56 58l-42 -44h84Z", GOLD, stroke(GOLD, 8)))
    sprite(EVENT, "event_crown", 96, 96, icon("crown", 48, 46, 80, down("#FFE98C", "#FFB400"), INK, 7, 4))


def stadium_screen():
    """On two posts, which end behind the stands."""
    w, h, edge = 380, 224, "#140F38"
    body = "".join(rect(x, h, 16, 190, 0, down(edge, (edge, .7), edge + "/0")) for x in (w * .2, w * .8 - 16))
    body += rect(-14, -14, w + 28, h + 28, 30, edge) + rim(-14, -14, w + 28, h + 28, 30, 4, "#FFF/.35", "#FFF/0")
    body += rect(0, 0, w, h, 20, down("#1A3C7E", "#0E2450")) + clipped(rect(0, 0, w, h, 20), chevrons(w, h, 90, .05))
    sprite(UI, "stadium_screen", w + 40, h + 210, group(body, 20, 20))


def draw():
    tabs()
    grounds()
    ladder()
    stadium_screen()
    for name, c in (("win", "#23874A"), ("lose", "#A8303F")):
        flush(EVENT, "event_pick_the_winner_item_%s_bg" % name, 100, 120, 36, lambda *at: panel(*at, 32, c, 9))
    flush(EVENT, "event_pick_the_winner_item_bg", 100, 120, 36, lambda *at: panel(*at, 32, PANEL_LIGHT, 9))
    sprite(EVENT, "event_pick_the_winner_match_started_icon", 80, 80, icon("broadcast", 40, 39, 72, RED, INK, 4, 2))
    sprite(EVENT, "event_pick_the_winner_match_finished_icon", 80, 80,
           icon("flag-checkered", 40, 39, 72, WHITE, INK, 4, 2))
    for name, (c, trim, mark) in TEAMS_OF_THE_CUP.items():
        sprite(SINGLE, name, 256, 256, group(shield(0, 0, 104, c, icon(mark, 0, 4, 112, WHITE, dark(c, .5), 6, 4),
                                                    trim), 128, 122))
