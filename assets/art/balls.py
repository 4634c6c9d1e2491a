"""The balls: one rolling skin each, under a light that stays where it is."""
from svg import *


def chevrons_skin(marks, trim):
    """The house's ball: five chevrons that point at a small pentagon."""
    d = star(0, 0, 29, marks, 5, .82, 36)
    for i in range(5):
        v = path("M-29 -84L0 -58L29 -84", "none", 'stroke="%s" stroke-width="20" stroke-linejoin="miter"' % marks)
        d += group(v + (path("M-14 -96L0 -84L14 -96", "none", stroke(trim, 9)) if trim else ""), turn=i * 72)
    return d


def bands_skin(marks, trim):
    return "".join(group(path("M-110 -34Q0 -66 110 -34V-4Q0 -36 -110 -4Z", marks) +
                         path("M-110 8Q0 -22 110 8", "none", stroke(trim, 7)), turn=i * 120) for i in range(3))


def stars_skin(marks, trim):
    return star(0, 0, 36, marks) + "".join(group(star(0, -74, 24, trim if i % 2 else marks, turn=15), turn=i * 60)
                                           for i in range(6))


def swirl_skin(marks, trim):
    arm = path("M0 0C10 -40 50 -60 40 -110L84 -86C78 -44 30 -20 0 0Z", marks)
    return "".join(group(arm + path("M14 -22C44 -42 70 -60 70 -96", "none", stroke(trim, 6)), turn=i * 60)
                   for i in range(6)) + circle(0, 0, 16, trim)


def claws_skin(marks, trim):
    claw = path("M-12 -104Q-4 -62 0 -34Q10 -66 14 -104Z", marks) + path("M20 -98Q20 -72 18 -54Q32 -74 38 -92Z", marks)
    return "".join(group(claw, turn=i * 45) for i in range(8)) + circle(0, 0, 15, trim)


# key: ground, marks, trim, skin; three of each rarity that is sold, cheapest first
BALLS = {
    "ball_default": ("#FFFFFF", "#1D2A4D", None, chevrons_skin),
    "ball_frost": ("#CDE7FF", "#1E6BE0", "#FFFFFF", chevrons_skin),
    "ball_mint": ("#E9FFF3", "#12A56B", "#0B5E46", bands_skin),
    "ball_clay": ("#FFE7D0", "#C7552B", "#7A2E12", stars_skin),
    "ball_comet": ("#FFE9F0", "#8B2BE0", "#FFC629", chevrons_skin),
    "ball_tiger": ("#FFA436", "#22170F", "#FFF1DC", claws_skin),
    "ball_wave": ("#35D6E8", "#0B4FA8", "#E9FFFF", swirl_skin),
    "ball_ember": ("#FFE07A", "#C23A12", "#FFF6C2", swirl_skin),
    "ball_galaxy": ("#3A1C78", "#FF5BB5", "#6FF2FF", stars_skin),
    "ball_royal": ("#FFC629", "#8A1230", "#FFF6C2", bands_skin),
}


def skin(key):
    ground, marks, trim, pattern = BALLS[key]
    return clipped(circle(0, 0, 100), circle(0, 0, 101, ground) + pattern(marks, trim))


def ball_light():
    """Shade, shine and outline of every ball of radius 100."""
    shade_side = glow("#5A75B5/0", ("#5A75B5/0", .55), ("#4A659F/.6", 1), cx=.4, cy=.3, r=.75)
    return (circle(0, 0, 100, shade_side) +
            path("M-100 0A100 100 0 0 0 100 0A112 100 0 0 1 -100 0Z", "#14224A", opacity(.28)) +
            ellipse(-34, -50, 30, 17, WHITE, opacity(.85) + ' transform="rotate(-35 -34 -50)"') +
            circle(0, 0, 103, "none", stroke(INK, 9)))


def ball(cx, cy, r, key="ball_default", turn=0):
    return group(group(skin(key), turn=turn) + ball_light(), cx, cy, r / 100)
