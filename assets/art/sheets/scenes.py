"""Grounds of whole screens, 2560 x 1440. They are scaled until they cover, so nothing that matters is near an edge."""
import random
from heroes import hero
from sheets.brand import wordmark
from sprites import *
from svg import *

W, H, HORIZON = 2560, 1440, 800

# sky from top to horizon; light at the horizon; light on the grass; stand, its crowd; how much the grass darkens
TIMES = {
    "morning": (("#3E7BD6", ("#7FB2EC", .4), ("#F7C9B8", .75), "#FFE3B0"), ("#FFF3C8", "#FFD9A0"), "#FFE2A8",
                ("#4A5B9C", "#2C3B78"), .1),
    "day": (("#1E7BE8", ("#4FA6F5", .5), "#C4E9FF"), ("#FFFFFF", "#CFEFFF"), "#F4FFD0", ("#3B5FA8", "#23407E"), 0),
    "afternoon": (("#1B1650", ("#4B2A86", .38), ("#B8488A", .68), ("#FF8A5C", .88), "#FFD08A"), ("#FFE9B0", "#FFB06A"),
                  "#FF9F5C", ("#3A2468", "#20184F"), .15),
    "night": (("#050A22", ("#0C1A48", .5), ("#1D3A7C", .85), "#35599F"), ("#8FB8FF", "#4A74C4"), "#7FB0FF",
              ("#182554", "#0C1538"), .26),
}


def sky(colours, low_light):
    s = rect(0, 0, W, HORIZON + 20, 0, down(*colours))
    return s + ellipse(W / 2, HORIZON - 60, 1100, 460,
                       glow(low_light[0] + "/.9", (low_light[1] + "/.45", .45), low_light[1] + "/0"))


def clouds(time, rnd):
    if time == "night":
        stars = "".join(circle(rnd.uniform(0, W), rnd.uniform(0, 420), rnd.uniform(1.5, 4), WHITE,
                               opacity(rnd.uniform(.3, .9))) for _ in range(90))
        # Where nothing stands before the moon, on screens of every shape.
        return stars + path("M1010 266A74 74 0 1 1 904 370A84 84 0 0 0 1010 266Z", "#FFF6D8")
    c, more = ("#FFD9C2", 1) if time == "afternoon" else (WHITE, 3)
    s = ""
    for x, y, w, o in ((260, 250, 520, .16), (1900, 190, 640, .14), (2150, 330, 420, .2), (520, 390, 360, .18),
                       (1500, 120, 300, .1)):
        s += (rect(x, y, w, 34, 17, c, opacity(o * more)) +
              rect(x + w * .2, y - 28, w * .5, 34, 17, c, opacity(o * more)))
    return s


def stand(colours, rnd):
    """The far bank with its spectators, lower in the middle."""
    bank = "M0 560Q%g 660 %g 660T%g 560L%g %gL0 %gZ" % (W * .25, W / 2, W, W, HORIZON + 10, HORIZON + 10)
    roof = path("M0 520Q%g 622 %g 622T%g 520V570Q%g 670 %g 670T0 570Z" % (W * .25, W / 2, W, W * .75, W / 2),
                dark(colours[1], .4))
    people = ("#FF7A85", "#6FA8FF", "#FFD36B", light(colours[0], .6), light(colours[0], .35), light(colours[0], .2))
    dots = ""
    for r in range(7):
        for i in range(104):
            x = i * 25 + (r % 2) * 12
            y = 596 + r * 27 + 84 * (1 - ((x - W / 2) / (W / 2)) ** 2) * (1 - r / 9)
            if rnd.random() < .8:
                dots += circle(x, y, rnd.uniform(6, 9), rnd.choice(people), opacity(rnd.uniform(.45, .95)))
    return roof + path(bank, down(*colours)) + clipped(path(bank), dots)


def floodlights(strength):
    s, mast = "", "#140F38"
    for x in (800, W - 800):
        s += rect(x - 6, 430, 12, 190, 4, mast)
        s += ellipse(x, 430, 190 + 90 * strength, 140 + 70 * strength,
                     glow("#FFF6D8/%g" % (.75 * strength), ("#FFE9B0/%g" % (.25 * strength), .4), "#FFE9B0/0"))
        s += rect(x - 56, 404, 112, 56, 9, mast)
        s += "".join(circle(x + (i - 1.5) * 26, 420 + j * 24, 9, "#FFFBE8", opacity(.45 + .55 * strength))
                     for i in range(4) for j in range(2))
    return s


def grass(warm, dusk):
    s = rect(0, HORIZON - 46, W, 60, 0, down("#2E6BD6", "#12357A"))
    for i in range(9):
        s += group(wordmark(0, 0, 34, WHITE if i % 2 else GOLD), 150 + i * 282, HORIZON - 17)
    s += rect(0, HORIZON + 10, W, H - HORIZON, 0, down("#3DAE57", ("#2C9A4B", .4), "#14633A"))
    for i in range(-9, 9, 2):
        a, b = i * 210, (i + 1) * 210
        s += polygon([(W / 2 + x, y) for x, y in ((a, HORIZON + 10), (b, HORIZON + 10), (b * 2.3, H), (a * 2.3, H))],
                     WHITE, opacity(.07))
    s += (ellipse(W / 2, 1030, 900, 190, "none", stroke(WHITE, 12, .55)) +
          path("M0 1030L%g 1030" % W, "none", stroke(WHITE, 12, .4)))
    return (s + rect(0, HORIZON + 10, W, 240, 0, down(warm + "/.38", warm + "/0")) +
            rect(0, HORIZON + 10, W, H, 0, "#0A1440", opacity(dusk)))


def stadium(time):
    """Dark above and below, where the menu's widgets lie."""
    rnd = random.Random(7)
    colours, low_light, warm, bank, dusk = TIMES[time]
    s = (sky(colours, low_light) + clouds(time, rnd) + stand(bank, rnd) +
         floodlights({"day": 0, "morning": .25}.get(time, 1)) + grass(warm, dusk))
    return (s + rect(0, H - 420, W, 420, 0, down("#0B1B3B/0", "#0B1B3B/.72")) +
            rect(0, 0, W, 260, 0, down("#0B1038/.6", "#0B1038/0")))


def sunrays(x, y, n=18, o=.09, c=WHITE): return shade(group(sunburst(n, 10, 2200, c), x, y, 1, 5), o)


def menu():
    return (rect(0, 0, W, H, 0, down("#1A4C96", ("#123A7A", .35), "#0B1B3B")) + chevrons(W, H) +
            ellipse(W / 2, 0, 1500, 700, glow("#4B8DF0/.4", "#4B8DF0/0")))


def splash():
    s = (rect(0, 0, W, H, 0, glow("#3C8BFF", ("#1D57B8", .45), "#0B1B3B", cy=.36, r=.75)) + sunrays(W / 2, 520) +
         chevrons(W, H, 260, .035))
    s += path("M0 1060Q%g 860 %g 1060L%g %gL0 %gZ" % (W / 2, W, W, H, H), down("#3DBB5D", "#1C7A40"))
    s += path("M0 1060Q%g 860 %g 1060" % (W / 2, W), "none", stroke(WHITE, 16, .9))
    for i in range(-6, 7, 2):
        s += polygon([(W / 2 + x, y) for x, y in ((i * 150, 950), ((i + 1) * 150, 950), ((i + 1) * 330, H),
                                                  (i * 330, H))], WHITE, opacity(.07))
    cast = (("hero_knox", 250, 880, 1.35, 1), ("hero_tik", 2330, 880, 1.35, 1), ("hero_axi", 600, 925, 1.5, 1),
            ("hero_morso", 2000, 925, 1.5, 1),
            ("hero_sola", 1590, 960, 1.7, 1), ("hero_default", 1030, 960, 2.0, 2))
    for key, x, y, scale, stage in cast:
        s += (ellipse(x, y + 110 * scale, 105 * scale, 22 * scale, "#06301A", opacity(.45)) +
              group(hero(key, stage), x, y, scale))
    return s + rect(0, H - 260, W, 260, 0, down("#0B1B3B/0", "#0B1B3B/.75"))


HALF = 2080  # wide: enough for wide screens


def versus(team):
    """One of two halves in the colours of the teams, cut by a slanting bolt, which goes with the red one."""
    if team == "red":
        corners, colours, x = ((0, 0), (2050, 0), (1750, H), (0, H)), ("#FF5B69", "#A3142B"), 1170
    else:
        corners, colours, x = ((330, 0), (HALF, 0), (HALF, H), (30, H)), ("#3F95FF", "#103F9E"), 910
    s = clipped(polygon(corners), rect(0, 0, HALF, H, 0, down(*colours)) + sunrays(x, 700, 16, .1) +
                chevrons(HALF, H, 240, .06))
    if team == "blue":
        return s
    bolt = "M2054 -20L1746 %g" % (H + 20)
    return s + path(bolt, "none", stroke(INK, 46)) + path(bolt, "none", stroke(WHITE, 22))


def result(inner, middle, outer, edge, halo):
    s = rect(0, 0, W, H, 0, glow(inner, (middle, .4), (outer, .8), edge, cy=.42, r=.8))
    s += sunrays(W / 2, 620, 22, .13, "#FFE9B0") + chevrons(W, H, 260, .04)
    return s + circle(W / 2, 620, 420, glow("#FFF/.85", (halo + "/.4", .5), halo + "/0"))


def draw():
    for time in TIMES:
        sprite(SINGLE, "background_" + time, W, H, stadium(time))
    for name, body in (("menu", menu()), ("splash", splash()),
                       ("result_red", result("#FF7A6B", "#C42C48", "#4A1747", "#1C1236", "#FFD36B")),
                       ("result_blue", result("#6FB4FF", "#2563C9", "#1B2A6E", "#0C1236", "#8FD0FF")),
                       ("result_draw", result("#9FB4D8", "#56709F", "#2A3A66", "#131B38", "#D5E4FF")),
                       ("result_all", result("#C08CFF", "#7A3FDB", "#39207A", "#171038", "#FFD36B"))):
        sprite(SINGLE, "background_" + name, W, H, body)
    for team in ("red", "blue"):
        sprite(SINGLE, "background_versus_" + team, HALF, H, versus(team))
