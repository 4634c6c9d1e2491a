"""The ground of the premium pass's offer."""
from sprites import *
from surfaces import *


def draw():
    w, h = 1390, 1200
    shape = rect(6, 6, w - 12, h - 24, 48)
    rays = group(sunburst(18, 0, 1300, WHITE), w / 2, 340)
    body = (rect(0, 0, w, h, 54, INK) + rect(6, 6, w - 12, h - 12, 48, "#2A0F63") +
            rect(6, 6, w - 12, h - 24, 48, down("#FFB01F", ("#D9622B", .3), ("#6A2A9E", .62), "#2B1463")) +
            clipped(shape, shade(rays, .1) + ellipse(w / 2, 340, 620, 330, glow("#FFF6C2/.95", ("#FFD36B/.45", .5), "#FFC629/0"))) +
            rim(9, 9, w - 18, h - 30, 45, 6, "#FFF/.6", ("#FFF/.1", .4), "#FFF/0"))
    # Soft colours don't need every pixel.
    sprite(SINGLE, "pass_offer_ground", w * 3 // 5, h * 3 // 5, group(body, 0, 0, .6))
