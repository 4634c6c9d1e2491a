"""Emojis: a round face, put together from eyes, brows, mouth and extras."""
from marks import head_font
from sprites import *
from svg import *

YELLOW, LIME, HOT, PALE = ("#FFEE9C", "#FFB21A"), ("#D9FF7A", "#6CC21E"), ("#FF9A6B", "#E0302F"), ("#BFE4FF", "#6FA0E0")


def line(d, w=11, c=INK): return path(d, "none", stroke(c, w))


EYES = {
    "dots": lambda: both(ellipse(-36, -16, 12, 17, INK) + circle(-40, -22, 5, WHITE)),
    "wide": lambda: both(circle(-38, -20, 29, INK) + circle(-38, -20, 23, WHITE) + circle(-36, -18, 8, INK)),
    "glad": lambda: both(line("M-58 -10Q-38 -40 -18 -10")),
    "shut": lambda: both(line("M-58 -30L-22 -16L-58 -2")),
    "soft": lambda: both(ellipse(-36, -12, 21, 25, INK) + circle(-43, -21, 9, WHITE) + circle(-29, -3, 5, WHITE)),
    "wink": lambda: ellipse(-36, -16, 12, 17, INK) + circle(-40, -22, 5, WHITE) + line("M18 -14Q38 -28 58 -12"),
    "dizzy": lambda: both(line("M-54 -32L-22 0M-22 -32L-54 0")),
    "shades": lambda: path("M-82 -38H82L76 -4Q68 18 40 18Q14 18 6 -14H-6Q-14 18 -40 18Q-68 18 -76 -4Z", INK,
                           stroke(INK, 8)) + path("M-62 -28L-36 -28L-56 2ZM22 -28L48 -28L28 2Z", WHITE, opacity(.35)),
    "stars": lambda: both(star(-38, -16, 26, "#FF4757", more=stroke(INK, 8)) + star(-38, -16, 24, "#FF6B78")),
}
BROWS = {"cross": lambda: both(line("M-66 -56L-20 -38", 13)), "worry": lambda: both(line("M-64 -44Q-44 -62 -22 -62")),
         "up": lambda: both(line("M-60 -62Q-40 -76 -20 -64"))}


def open_mouth(d, tongue=True, teeth=False):
    inside = (ellipse(0, 66, 30, 22, "#FF6B81") if tongue else "") + (rect(-60, 18, 120, 15, 4, WHITE) if teeth else "")
    return path(d, INK, stroke(INK, 12)) + clipped(path(d), path(d, "#6B1630") + inside)


MOUTHS = {
    "smile": lambda: line("M-40 26Q0 64 40 26"), "smirk": lambda: line("M-26 44Q14 50 40 24"),
    "frown": lambda: line("M-36 58Q0 26 36 58"),
    "laugh": lambda: open_mouth("M-52 18Q0 30 52 18Q46 80 0 80Q-46 80 -52 18Z", teeth=True),
    "oh": lambda: open_mouth("M-20 46A20 26 0 1 1 20 46A20 26 0 1 1 -20 46Z", False),
    "scream": lambda: open_mouth("M-30 34Q0 8 30 34V66Q0 92 -30 66Z"),
    "wave": lambda: line("M-42 46Q-28 30 -14 46T14 46T42 46"),
    "grit": lambda: path("M-46 26H46V62H-46Z", INK, stroke(INK, 14)) + rect(-46, 26, 92, 36, 6, WHITE) +
    line("M-46 44H46M-22 26V62M0 26V62M22 26V62", 5),
    "tongue": lambda: line("M-42 24Q0 58 42 24") +
    path("M2 42Q2 84 22 84Q42 84 38 34Q22 46 2 42Z", "#FF6B81", stroke(INK, 8)),
}


def tear(x, y, k=1): return group(path("M0 -22Q22 8 0 18Q-22 8 0 -22Z", "#4FC3FF", stroke(INK, 7)) +
                                  ellipse(-4, 4, 4, 6, WHITE, opacity(.8)), x, y, k)


EXTRAS = {
    "tears": lambda: both(tear(-82, 12, 1.3)), "tear": lambda: tear(-54, 26, 1.2), "sweat": lambda: tear(72, -52, 1.2),
    "steam": lambda: both(line("M-102 -34Q-120 -42 -112 -60M-106 -14Q-128 -14 -128 -34", 12, WHITE)),
    "blush": lambda: both(ellipse(-70, 22, 17, 10, "#FF5B6B", opacity(.6))),
    "vein": lambda: group(line("M-18 -4Q-4 -4 -4 -18M4 -18Q4 -4 18 -4M18 4Q4 4 4 18M-4 18Q-4 4 -18 4", 9, "#C01030"),
                          66, -64),
    "leaf": lambda: path("M0 -98Q10 -128 46 -122Q40 -92 0 -98Z", "#3BAA35", stroke(INK, 9)),
}

# family: three faces of colours, eyes, mouth and whatever else
FACES = {
    "angry": ((HOT, "dots cross", "frown"), (YELLOW, "dots cross", "grit vein"), (HOT, "shut cross", "scream steam")),
    "cool": ((YELLOW, "shades", "smirk"), (YELLOW, "wink up", "tongue"), (PALE, "shades", "laugh")),
    "lol": ((YELLOW, "glad", "laugh tears"), (YELLOW, "shut", "laugh tear"), (YELLOW, "stars", "laugh blush")),
    "shocked": ((YELLOW, "wide up", "oh"), (PALE, "wide worry", "scream sweat"), (YELLOW, "dizzy", "wave")),
    "sad": ((YELLOW, "soft worry", "frown tear"), (PALE, "glad worry", "frown tears"),
            (YELLOW, "dots worry", "wave sweat")),
    "lime": ((LIME, "glad leaf", "smile blush"), (LIME, "dots cross leaf", "grit"), (LIME, "shades leaf", "smirk")),
}


def face(colours, *parts):
    body = (circle(0, 0, 108, INK) + circle(0, 0, 98, down(*colours)) +
            ellipse(-30, -70, 40, 16, WHITE, opacity(.45) + ' transform="rotate(-18 -30 -70)"'))
    every = {**EXTRAS, **MOUTHS, **EYES, **BROWS}
    return body + "".join(every[part]() for parts_of in parts for part in parts_of.split())


def word(text, c):
    """A shouted word as a sticker; these are the same in every language."""
    d = head_font().word(text, 0, 0, {"GG": 150, "WOW": 84, "LOL": 126}[text])
    return (group(path(d, INK, stroke(INK, 34)), 0, 8) + path(d, INK, stroke(INK, 34)) +
            path(d, WHITE, stroke(WHITE, 16)) + path(d, down(light(c, .3), c)))


def draw():
    for family, faces in FACES.items():
        for i, parts in enumerate(faces, 1):
            sprite(SINGLE, "emoji_%s_%d" % (family, i), 256, 256, group(face(*parts), 128, 134, .94))
    for i, (text, c) in enumerate((("GG", "#43D95B"), ("WOW", "#FF9F1A"), ("LOL", "#9B4DFF")), 1):
        sprite(SINGLE, "emoji_text_%d" % i, 256, 256, group(word(text, c), 128, 124, 1, -8))
