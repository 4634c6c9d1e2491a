"""What the generator has drawn: one entry a sprite, written as one SVG file each."""
import os
from svg import document

SPRITES = {}  # (atlas, name): (width, height, border, markup); atlas "-" is a picture of its own

UI, PACK, FLAG, TROPHY = "AaUIAtlas", "AaPackAtlas", "AaFlagAtlas", "AaTrophyBadgeAtlas"
GAME, BOX, FAN, EVENT, SINGLE = "AaGameAtlas", "AaBoxAtlas", "AaFanAtlas", "AaEventAtlas", "-"


def sprite(atlas, name, width, height, body, border=(0, 0, 0, 0)):
    """border: left, bottom, right, top; what lies between is stretched."""
    if (atlas, name) in SPRITES:
        raise ValueError("drawn twice: %s %s" % (atlas, name))
    SPRITES[atlas, name] = (width, height, border, body)


def write(folder):
    """An SVG for each sprite, and sprites.txt: ATLAS NAME WIDTH HEIGHT LEFT BOTTOM RIGHT TOP."""
    lines = []
    for (atlas, name), (width, height, border, body) in SPRITES.items():
        os.makedirs(os.path.join(folder, atlas), exist_ok=True)
        with open(os.path.join(folder, atlas, name + ".svg"), "w") as file:
            file.write(document(body, width, height))
        lines.append("%s %s %d %d %d %d %d %d\n" % (atlas, name, width, height, *border))
    with open(os.path.join(folder, "sprites.txt"), "w") as file:
        file.writelines(lines)
