"""The kit: surfaces and pictures of the user interface."""
from heroes import *
from sprites import *
from surfaces import *
from things import *


def raised(name, draw, w, h, r, atlas=UI):
    """A nine-slice with room for its shadow. Its body spans (w, h); corners of radius r stay as they are."""
    b = ROOM + r
    sprite(atlas, name, w + 2 * ROOM, h + 2 * ROOM, draw(ROOM, ROOM, w, h), (b, b + 8, b, b))


def flush(name, draw, w, h, r, atlas=UI):
    """A nine-slice that fills its rectangle to the edge."""
    sprite(atlas, name, w, h, draw(0, 0, w, h), (r, r, r, r))


def buttons():
    for kind, (face, edge) in KINDS.items():
        for suffix, size, r, lip in (("", 140, 36, 14), ("_small", 96, 24, 10)):
            raised("button_" + kind + suffix, lambda x, y, w, h: shadow(x - 2, y, w + 4, h, r) + slab(x, y, w, h, face, edge, r, lip), 120 if suffix == "" else 84, size, r)
            raised("button_" + kind + suffix + "_pressed", lambda x, y, w, h: slab(x, y + lip - 6, w, h - lip + 6, dark(face, .12), dark(edge, .12), r, 6),
                   120 if suffix == "" else 84, size, r)


def panels():
    for name, r, fill in (("panel", 36, PANEL), ("dialog", 44, PANEL), ("panel_inset", 36, PANEL_INSET)):
        raised(name, lambda x, y, w, h: shadow(x, y, w, h, r) + panel(x, y, w, h, r, fill), 140, 140, r)
    for name, fill in (("row", PANEL_LIGHT), ("row_mine", PANEL_MINE), ("panel_flat", PANEL)):
        flush(name, lambda x, y, w, h: panel(x, y, w, h, 28, fill, 8), 90, 100, 36)
    flush("field", lambda x, y, w, h: rect(x, y, w, h, 33, INK) + hollow(x + 5, y + 5, w - 10, h - 10, 28), 90, 100, 36)


def pictures():
    for name, draw in (("coin", coin), ("gem", gem), ("cash", cash), ("cup", cup), ("star_filled", gold_star), ("star_empty", grey_star)):
        sprite(UI, name, 128, 128, draw(64, 62, 50))
    for name in ("x", "plus", "minus", "check", "arrow-left", "list", "gift", "gear-six", "users-three", "storefront", "lock"):
        sprite(UI, "icon_" + name.replace("-", "_"), 96, 96, icon(name, 48, 48, 92))


def draw():
    buttons()
    panels()
    pictures()
    for key in BALLS:
        sprite(GAME, key, 256, 256, ball(128, 128, 114, key))
    for team, c in TEAMS.items():
        sprite(GAME, "disc_" + team, 256, 256, circle(128, 128, 120, c))
    for key in HEROES:
        for stage, level in STAGES.items():
            sprite(SINGLE, "%s_%s" % (key, level), 512, 512, group(hero(key, stage), 256, 290, 1.36 * HEROES[key][4]))
