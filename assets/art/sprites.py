"""What the generator has drawn: one entry a sprite, written as one SVG file each."""
import os
from surfaces import ROOM
from svg import document

SPRITES = {}  # (atlas, name): (width, height, border, markup); atlas "-" is a picture of its own

UI, PACK, FLAG, TROPHY = "AaUIAtlas", "AaPackAtlas", "AaFlagAtlas", "AaTrophyBadgeAtlas"
GAME, BOX, FAN, EVENT, SINGLE = "AaGameAtlas", "AaBoxAtlas", "AaFanAtlas", "AaEventAtlas", "-"


def sprite(atlas, name, width, height, body, border=(0, 0, 0, 0)):
    """border: left, bottom, right, top; what lies between is stretched."""
    if (atlas, name) in SPRITES:
        raise ValueError("drawn twice: %s %s" % (atlas, name))
    SPRITES[atlas, name] = (width, height, border, body)


def raised(atlas, name, w, h, r, draw):
    """A nine-slice with a body of that size, whose corners keep the radius r, and ROOM for its shadow on each side."""
    b = ROOM + r
    sprite(atlas, name, w + 2 * ROOM, h + 2 * ROOM, draw(ROOM, ROOM, w, h), (b, b + 8, b, b))


def flush(atlas, name, w, h, r, draw):
    """A nine-slice that fills its rectangle to the edge."""
    sprite(atlas, name, w, h, draw(0, 0, w, h), (r, r, r, r))


def write(folder):
    """One SVG for all sprites that look alike, and sprites.txt: ATLAS NAME FILE WIDTH HEIGHT LEFT BOTTOM RIGHT TOP."""
    lines, files = [], {}
    for (atlas, name), (width, height, border, body) in SPRITES.items():
        picture = document(body, width, height)
        file = files.setdefault((atlas, picture), "%s/%s.svg" % (atlas, name))
        if file == "%s/%s.svg" % (atlas, name):
            os.makedirs(os.path.join(folder, atlas), exist_ok=True)
            with open(os.path.join(folder, file), "w") as out:
                out.write(picture)
        lines.append("%s %s %s %d %d %d %d %d %d\n" % (atlas, name, file, width, height, *border))
    with open(os.path.join(folder, "sprites.txt"), "w") as file:
        file.writelines(lines)
