"""Events: guessing winners, and the crests of the invented teams that play there."""
from marks import icon
from sprites import *
from surfaces import *
from things import shield

# key: colour, trim, mark
TEAMS_OF_THE_CUP = {
    "team_harbour": ("#1E6BE0", ("#FFFFFF", "#A9C1EE"), "anchor"),
    "team_lions": ("#E0A01A", ("#FFF3C4", "#B85A00"), "crown"),
    "team_sparks": ("#FF4757", ("#FFE98C", "#E59A12"), "lightning"),
    "team_forest": ("#1F9138", ("#E9FFD9", "#7FBF6A"), "tree"),
    "team_comets": ("#7A2BE0", ("#F1DDFF", "#A970FF"), "shooting-star"),
    "team_foundry": ("#4A5568", ("#FFD9A8", "#C76A1E"), "fire"),
}


def draw():
    for name, c in (("win", "#23874A"), ("lose", "#A8303F")):
        flush(EVENT, "event_pick_the_winner_item_%s_bg" % name, 100, 120, 36, lambda *at: panel(*at, 32, c, 9))
    flush(EVENT, "event_pick_the_winner_item_bg", 100, 120, 36, lambda *at: panel(*at, 32, PANEL_LIGHT, 9))
    sprite(EVENT, "event_pick_the_winner_match_started_icon", 80, 80, icon("broadcast", 40, 39, 72, RED, INK, 4, 2))
    sprite(EVENT, "event_pick_the_winner_match_finished_icon", 80, 80,
           icon("flag-checkered", 40, 39, 72, WHITE, INK, 4, 2))
    for name, (c, trim, mark) in TEAMS_OF_THE_CUP.items():
        sprite(SINGLE, name, 256, 256, group(shield(0, 0, 104, c, icon(mark, 0, 4, 112, WHITE, dark(c, .5), 6, 4),
                                                    trim), 128, 122))
