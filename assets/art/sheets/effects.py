"""What celebrations, explosions, trails and goal emojis are put together from; layouts make it move.

A celebration fills 384 x 384. On the pitch a hero's head covers its middle, so whatever tells it apart lies around that.
"""
from marks import icon
from sheets.emojis import HOT, YELLOW, face
from sprites import *
from svg import *


def sticker(d, fill, width=9): return path(d, INK, stroke(INK, 2 * width)) + path(d, fill)


# celebration: colour of the plate in its middle, the mark on it
PLATES = {
    "default": (BLUE, "soccer-ball"), "confetti": ("#FF5BB5", "confetti"), "balloons": ("#FF4757", "balloon"),
    "stars": ("#2E9BFF", "star"), "fireworks": ("#28407F", "rocket"), "lightning": ("#5A3FE0", "lightning"),
    "bubbles": ("#12B8C8", "drop"), "phoenix": ("#E0302F", "fire"), "galaxy": ("#6A2BE0", "planet"),
    "crown": ("#C9184A", "crown"),
}


def plate(c, mark):
    return (circle(88, 92, 84, INK) + circle(88, 88, 84, INK) + circle(88, 88, 75, down("#FFF3A6", GOLD, "#C98A00")) +
            circle(88, 88, 63, INK, opacity(.35)) + circle(88, 88, 60, down(light(c, .35), c, dark(c, .2))) +
            ellipse(88, 54, 42, 18, WHITE, opacity(.2)) + icon(mark, 88, 88, 78, WHITE, dark(c, .6), 6, 4))


def popper():
    """Points up; its paper flies out above."""
    cone = "M20 34L76 34L52 150Q48 158 44 150Z"
    stripes = "".join(path("M0 %gL100 %gV%gL0 %gZ" % (y, y - 34, y - 18, y + 16), WHITE) for y in (72, 108, 144))
    return (sticker(cone, across("#FF8ACB", "#E0307F")) + clipped(path(cone), stripes) +
            ellipse(48, 34, 30, 12, INK) + ellipse(48, 33, 23, 7, "#7A1248"))


def balloon():
    """Pale, to be tinted."""
    return (path("M48 122Q38 142 50 160T46 200", "none", stroke(INK, 5)) + sticker("M40 122L48 112L56 122Z", "#D5DCEB") +
            sticker("M48 114C22 100 10 76 10 52A38 42 0 0 1 86 52C86 76 74 100 48 114Z",
                    glow(WHITE, ("#F1F4FB", .5), "#C3CBDD", cx=.36, cy=.28, r=.8)) +
            ellipse(30, 36, 8, 14, WHITE, 'transform="rotate(24 30 36)"'))


def firework():
    lines = "".join(group(path("M0 -30L-4 -76Q0 -84 4 -76Z", WHITE) + circle(0, -93, 5.5 if i % 2 else 4, WHITE), turn=i * 30)
                    for i in range(12))
    inner = "".join(group(path("M0 -16L-3 -42Q0 -47 3 -42Z", WHITE), turn=15 + i * 30) for i in range(12))
    return circle(100, 100, 60, glow("#FFF/.5", "#FFF/0")) + group(lines + shade(inner, .7), 100, 100)


def bolt(): return (sticker("M40 10L10 78H34L20 134L70 58H44L60 10Z", down("#FFFBD0", "#FFE14A", "#FFB21A")) +
                    path("M42 18L22 66", "none", stroke(WHITE, 6)))


def soap_bubble():
    return (circle(64, 64, 60, glow("#BDF6FF/.10", ("#7FE6FF/.22", .7), ("#FFF/.85", .93), "#B9A4FF/.9")) +
            path("M22 58A44 44 0 0 1 52 22", "none", stroke(WHITE, 10)) + circle(92, 92, 7, WHITE, opacity(.9)) +
            path("M76 108A48 48 0 0 0 108 76", "none", stroke("#FF9BE0", 5, .6)))


def wing():
    """The right one: three rows of feathers that end as flames."""
    def feather(turn, length, width, colours):
        d = "M0 0C%g %g %g %g %g 0C%g %g %g %g 0 0Z" % (length * .25, -width, length * .7, -width * 1.05, length,
                                                        length * .72, width * .35, length * .3, width * .8)
        return group(sticker(d, across(*colours), 5), 20, 172, 1.15, turn)

    far = "".join(feather(a, n, 24, ("#C2182F", "#FF4D3A", "#FF9A1F")) for a, n in
                  ((28, 84), (8, 108), (-13, 128), (-35, 142), (-57, 142), (-76, 126)))
    near = "".join(feather(a, n, 20, ("#FF6A1F", "#FFB21A", "#FFF08A")) for a, n in
                   ((16, 56), (-8, 76), (-32, 90), (-55, 92), (-76, 80)))
    return far + near + circle(20, 172, 17, INK) + circle(20, 172, 11, "#FFF3A6")


def galaxy():
    s = circle(192, 192, 190, glow("#FFF/1", ("#FFB8F0/.95", .12), ("#B45BFF/.8", .36), ("#4A2BE0/.5", .68), "#2A1C9A/0"))
    arm = "M0 0C30 -62 112 -84 160 -30C186 4 178 60 150 92C164 40 150 -8 108 -24C70 -36 30 -22 0 0Z"
    for turn in (0, 120, 240):
        s += group(path(arm, across("#FFD7F7/.95", ("#FF7AD9/.85", .5), "#7A6BFF/.4")), 192, 192, 1, turn)
        s += "".join(group(star(x, y, r, WHITE, 4, .3), 192, 192, 1, turn) for x, y, r in
                     ((96, -48, 11), (146, -6, 8), (158, 44, 12), (60, -84, 7), (116, 84, 8)))
    return s


def world(c, ring):
    half = lambda sweep: path("M8 62A56 17 0 0 %d 120 62" % sweep, "none", stroke(INK, 17)) + \
        path("M8 62A56 17 0 0 %d 120 62" % sweep, "none", stroke(ring, 7))
    return group(half(1) + circle(64, 62, 40, INK) +
                 circle(64, 62, 32, glow(light(c, .6), c, dark(c, .45), cx=.35, cy=.3, r=.8)) + half(0), 0, 0)


def crown():
    d = "M14 62L52 92L90 26L128 92L166 62L152 148Q90 166 28 148Z"
    gems = "".join(circle(x, y, 11, INK) + circle(x, y, 7, c) for x, y, c in
                   ((55, 134, "#2E9BFF"), (90, 138, "#FF4757"), (125, 134, "#2E9BFF")))
    balls = "".join(circle(x, y, 17, INK) + circle(x, y, 10, down("#FFF6C2", GOLD)) for x, y in ((14, 52), (90, 20), (166, 52)))
    return (balls + sticker(d, down("#FFF3A6", (GOLD, .55), "#E08A00")) + clipped(path(d), path("M14 122Q90 142 166 122V180H14Z", "#C96F00", opacity(.45))) +
            path("M26 76L50 98L54 94", "none", stroke(WHITE, 6, .8)) + gems)


def laurel():
    """The right branch, around the middle of a circle of radius 128."""
    s = path("M10 268A128 128 0 0 0 96 52", "none", stroke(INK, 13)) + path("M10 268A128 128 0 0 0 96 52", "none", stroke("#C98A00", 5))
    leaf = "M0 0C8 -26 34 -34 58 -30C50 -6 26 8 0 0Z"
    for i in range(6):
        a = math.radians(78 - i * 27)
        x, y = 10 + 128 * math.cos(a), 140 + 128 * math.sin(a)
        turn = math.degrees(a) - 90
        for side, more in ((-1, -38), (1, 26)):
            s += group(sticker(leaf, down("#FFF08A", "#FFB21A"), 5), x, y, .82, turn + more + (10 if side > 0 else -20))
    return s


def celebrations():
    for name, look in PLATES.items():
        sprite(GAME, "gc_plate_" + name, 176, 180, plate(*look))
    for name, w, h, art in (("popper", 96, 168, popper), ("balloon", 96, 208, balloon), ("firework", 200, 200, firework),
                            ("bolt", 80, 144, bolt), ("soap_bubble", 128, 128, soap_bubble), ("crown", 196, 170, lambda: group(crown(), 8)),
                            ("phoenix_wing", 180, 236, wing), ("galaxy", 384, 384, galaxy), ("laurel", 200, 310, lambda: group(laurel(), 0, 22))):
        sprite(GAME, name, w, h, art())
    sprite(GAME, "planet_gold", 128, 128, world("#FF9F1A", "#FFE9B0"))
    sprite(GAME, "planet_ice", 128, 128, world("#19B5FE", "#C9F3FF"))
    burst = star(0, 0, 178, "#FFF", 16, .72)
    sprite(GAME, "burst", 384, 384, group(star(0, 0, 178, INK, 16, .74, 0, stroke(INK, 20)) + burst, 192, 192))


def explosions():
    shard = "M32 4L56 44L40 124L14 60Z"
    sprite(GAME, "ice_shard", 68, 132, path(shard, "#1E6BE0", stroke("#1E6BE0", 7)) + path(shard, down("#FFF", "#8FE3FF")) +
           path("M32 4L36 52L40 124L14 60Z", WHITE, opacity(.6)))
    arm = path("M0 0V-42M0 -22L-12 -34M0 -22L12 -34", "none", stroke(WHITE, 7))
    sprite(GAME, "snowflake", 96, 96, group("".join(group(arm, turn=i * 60) for i in range(6)), 48, 48))


def trails():
    """Points to the upper right, as the ball of a preview lies there; the ball's middle is at 180, 79 of 240."""
    def tail(width, *colours, length=190):
        """From the ball back to the lower left."""
        w = width / 2
        return group(path("M0 %gA%g %g 0 0 0 0 %gQ%g %g %g 0Q%g %g 0 %gZ" % (w, w, w, -w, -length * .5, -w * .9, -length,
                                                                            -length * .5, w * .9, w), across(*colours)), 180, 79, 1, -35)

    sprite(GAME, "trail_default", 240, 240, tail(112, "#FF7A1A/0", ("#FF9F1A/.7", .5), "#FFC629", length=205) +
           tail(66, "#FFE98C/0", ("#FFF6C2/.9", .6), "#FFF6C2", length=150))
    tongues = "M14 58C-10 66 -40 40 -88 58C-74 44 -86 36 -128 34C-100 24 -92 14 -176 -4C-110 -10 -100 -20 -150 -42C-96 -36 -70 -50 -96 -66C-56 -54 -30 -60 0 -60A60 60 0 0 1 14 58Z"
    flame = lambda k, fill: group(path(tongues, fill), 180, 79, k, -35)
    sprite(GAME, "trail_fire", 240, 240, flame(1, across("#E0302F/.75", "#FF4D1F")) + flame(.76, across("#FF7A1A", "#FF9F1A")) +
           flame(.5, across("#FFC629", "#FFF6C2")))
    bands = ("#FF4757", "#FF9F1A", "#FFE14A", "#43D95B", "#2E9BFF", "#9B4DFF")
    stripes = "".join(rect(-185, -54 + i * 18, 239, 18.6, 0, across(c + "/0", (c, .45), c)) for i, c in enumerate(bands))
    sprite(GAME, "trail_rainbow", 240, 240, group(clipped(rect(-260, -54, 314, 108, 54), stripes), 180, 79, 1, -35))
    sprite(GAME, "trail_stars", 240, 240, tail(112, "#6A2BE0/0", ("#9B4DFF/.75", .55), "#FF7AD9", length=205) +
           tail(54, "#FFF/0", "#FFE9FF", length=130))


def goal_emojis():
    """Parts of one size that lie on each other. They turn and grow about points of it, so that it can be shown at any size."""
    def part(name, art): sprite(GAME, "goal_emoji_" + name, 320, 320, group(art, 160, 176))

    part("dancer", group(face(YELLOW, "shades", "laugh"), 0, 0, .86))
    hand = (path("M-20 20C-34 -2 -34 -30 -18 -34C-12 -36 -8 -30 -8 -24C-4 -38 14 -38 16 -24C30 -26 36 -8 26 12C20 26 -10 34 -20 20Z",
                 down(WHITE, "#C9D8F5"), stroke(INK, 9)) + path("M-8 -24V-6M15 -24V-6", "none", stroke(INK, 6)))
    part("hand", group(hand, 112, 4, 1.25, 14))
    part("notes", icon("music-notes", -112, -118, 62, "#6FF2FF", INK, 7) + icon("music-note", 116, -122, 56, "#FF8ACB", INK, 7))
    mane = star(0, 0, 134, "#E8641B", 15, .83, 0, stroke(INK, 22)) + star(0, 0, 134, down("#FF9F3C", "#D8481B"), 15, .83, 0, stroke("#E8641B", 3))
    ears = both(circle(-80, -88, 32, INK) + circle(-80, -88, 23, "#FFB21A") + circle(-80, -86, 12, "#B8431B"))
    part("mane", group(mane + ears, 0, 0, .84))
    nose = path("M-18 -4H18L0 16Z", INK, stroke(INK, 8))
    whiskers = both(path("M-52 14L-86 6M-52 26L-86 30", "none", stroke(INK, 5)))
    part("lion", group(face(YELLOW, "dots cross", "smirk") + nose + whiskers, 0, 4, .74))
    jaws = path("M-50 20Q0 4 50 20L42 74Q0 104 -42 74Z", INK, stroke(INK, 12))
    teeth = path("M-40 20L-30 46L-18 18ZM40 20L30 46L18 18ZM-30 78L-22 58L-12 84ZM30 78L22 58L12 84Z", WHITE)
    part("lion_roars", group(face(YELLOW, "shut cross") + jaws + ellipse(0, 70, 26, 18, "#FF6B81") + teeth + nose + whiskers, 0, 4, .74))
    waves = both(path("M112 -44Q136 0 112 44M134 -58Q164 0 134 58", "none", stroke(INK, 19)) +
                 path("M112 -44Q136 0 112 44M134 -58Q164 0 134 58", "none", stroke("#FFE14A", 9)))
    part("roar", waves)
    part("king", group(face(YELLOW, "glad", "smile blush"), 0, 22, .92))
    part("crown", group(crown(), -81, -152, .9))


def draw():
    celebrations()
    explosions()
    trails()
    goal_emojis()
