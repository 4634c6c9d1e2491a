"""Flags by two-letter country code, and the round ones that are worn as skins."""
import os
import re
from marks import MODULES, flag, picture_of_flag
from sprites import *
from svg import *

CODES = sorted(name[:-4] for name in os.listdir(os.path.join(MODULES, "flag-icons/flags/4x3"))
               if re.fullmatch(r"([a-z]{2}|gb-(eng|sct|wls|nir))\.svg", name))


def draw():
    for code in CODES:
        sprite(FLAG, code, 136, 102, flag(code, 2, 2, 132))
        sprite(SINGLE, "skin_" + code, 256, 256,
               clipped(circle(128, 128, 126), picture_of_flag(code, "1x1", 0, 0, 256, 256)) +
               circle(128, 128, 118, "none", stroke(WHITE, 16, .9)) +
               circle(128, 128, 126, glow("#FFF/0", ("#FFF/0", .7), ("#0A1430/.35", 1), cy=.42)))
