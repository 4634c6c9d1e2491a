"""What moves on the pitch and what lies over it. In the world 48 pixels are one unit."""
from balls import BALLS, ball, ball_light, skin
from marks import *
from sprites import *
from surfaces import *

# By team number; the later ones play where everybody is a team.
TEAM_COLOURS = (RED, BLUE, "#FFD848", "#5AFF48", "#F248FF", "#48E9FF", "#FF9D48", "#E8EEF9")
UNIT = 48


def players():
    """A disc of radius 2 units, in the middle of a square of 4.5: the white parts are tinted in the team's colour."""
    def disc(name, body): sprite(GAME, name, 216, 216, group(body, 108, 108, 96 / 85))

    r = 85
    disc("player_shadow", ellipse(4, 7, r * 1.04, r, "#06301A", opacity(.4)))
    disc("player_base", circle(0, 0, r, INK) + circle(0, 2, r * .69, down("#0E1836", "#1B2A55")))
    disc("player_center", circle(0, 2, r * .69, WHITE))
    ring = lambda outer, inner, fill: path(annulus(outer, inner), fill, 'fill-rule="evenodd"')
    disc("player_border", ring(r * .95, r * .73, "#B4B4B4") +
         group(ring(r * .92, r * .73, down("#FFF", ("#FFF", .6), "#E6E6E6")), 0, -2))
    arc = path("M%g %gA%g %g 0 0 1 %g %g" % (-r * .8, -r * .22, r * .83, r * .83, -r * .3, -r * .77), "none",
               stroke("#FFF", r * .07, .85))
    disc("player_gloss", arc + ring(r * .92, r * .73, down("#FFF/.4", ("#FFF/0", .55), "#FFF/0")))
    sprite(GAME, "player_kick_light", 320, 320,
           group(circle(0, 0, r * 1.5, glow("#FFF/0", ("#FFF/0", .62), ("#FFF/.95", .69), ("#FFF/.4", .8), "#FFF/0")) +
                                                     circle(0, 0, r * 1.07, "none", stroke(WHITE, r * .12)), 160, 160,
                                                     96 / 85))
    d = "M-15 -20L15 0L-15 20Z"
    arrow = path(d, INK, stroke(INK, 14)) + path(d, WHITE, stroke(WHITE, 3))
    sprite(GAME, "player_arrow", 56, 64, group(arrow, 28, 32))
    sprite(GAME, "player_start_arrow", 96, 110, icon("arrow-fat-down", 48, 52, 96, down("#FFF3A6", GOLD), INK, 7, 4))
    for name, c in (("yellow", "#FFD21F"), ("red", "#FF3A4B")):
        sprite(GAME, "player_card_" + name, 72, 96,
               group(rect(-24, -34, 48, 68, 9, INK, stroke(INK, 10)) + rect(-24, -34, 48, 68, 9, down(light(c, .3), c)),
                     36, 48, 1, 8))
    dots = "".join(circle(30 + 25 * i, 36, 8, "#22386B") for i in range(3))
    sprite(GAME, "player_typing", 110, 88, rect(5, 5, 100, 62, 31, INK) + path("M40 60L54 84L68 60Z", INK) +
           rect(10, 10, 90, 52, 26, WHITE) + path("M46 58L54 73L62 58Z", WHITE) + dots)


def annulus(outer, inner):
    half = lambda r, side: "A%g %g 0 0 1 %g 0" % (r, r, side * r)
    return "".join("M%g 0%s%sZ" % (-r, half(r, 1), half(r, -1)) for r in (outer, inner))


def balls():
    """The skin rolls; light and outline stay."""
    for key in BALLS:
        sprite(GAME, key, 128, 128, group(skin(key), 64, 64, .56))
        sprite(SINGLE, key + "_ui", 256, 256, ball(128, 128, 112, key, 12))
    sprite(GAME, "ball_light", 128, 128, group(ball_light(), 64, 64, .56))
    sprite(GAME, "ball_shadow", 128, 128, ellipse(64, 64, 60, 52, "#06301A", opacity(.4)))
    for team, c in TEAMS.items():
        zone = (circle(256, 256, 246, c, opacity(.16)) +
                circle(256, 256, 246, "none", stroke(c, 12, .9) + ' stroke-dasharray="40 37.28"'))
        sprite(SINGLE, "ball_lock_area_" + team, 512, 512, zone)


def effects():
    """Streaks point to the right, where what leaves them flies."""
    fill = across("#FFF/0", ("#FFF/.28", .5), "#FFF/.8")
    sprite(GAME, "streak", 320, 64, path("M0 32L288 0A32 32 0 0 1 288 64Z", fill) +
           path("M110 32L300 18L300 46Z", across("#FFF/0", "#FFF/.8")))
    lines = "".join(path("M%g %gL300 %gL300 %gZ" % (300 - n, y, y - 24, y + 24), across("#8FE9FF/0", "#8FE9FF/.85"))
                    for y, n in ((32, 220), (96, 296), (160, 220)))
    dust = "".join(circle(x, y, r, "#E9FFE0", opacity(.55))
                   for x, y, r in ((160, 176, 17), (110, 26, 22), (60, 132, 15), (200, 12, 13)))
    sprite(GAME, "sprint_trail", 304, 200, lines + dust)
    flash = (star(0, 0, 150, "#FF7A1A", 11, .62, 8, stroke("#FF7A1A", 10)) + star(0, 0, 120, GOLD, 11, .62, 20) +
             star(0, 0, 85, "#FFF6C2", 11, .66, 4))
    sprite(GAME, "impact", 256, 256, group(flash, 128, 128, .78))
    sprite(GAME, "shockwave", 256, 256,
           circle(128, 128, 128, glow("#FFF/0", ("#FFF/0", .74), ("#FFF/.95", .9), "#FFF/0")))
    # Particles, white for tinting.
    sprite(GAME, "dot", 48, 48, circle(24, 24, 23, WHITE))
    sprite(GAME, "dot_soft", 64, 64, circle(32, 32, 32, glow("#FFF", ("#FFF/.5", .4), "#FFF/0")))
    sprite(GAME, "star", 64, 64, star(32, 34, 26, WHITE, more=stroke(WHITE, 6)))
    sprite(GAME, "spark", 64, 16, path("M0 8Q44 0 64 8Q44 16 0 8Z", WHITE))
    sprite(GAME, "sparkle", 64, 64, star(32, 32, 31, WHITE, 4, .24))
    sprite(GAME, "confetti_1", 32, 20, rect(1, 1, 30, 18, 4, WHITE))
    sprite(GAME, "confetti_2", 24, 24, circle(12, 12, 11, WHITE))
    sprite(GAME, "confetti_3", 36, 28, path("M4 22Q10 2 18 14T32 6", "none", stroke(WHITE, 7)))
    sprite(GAME, "smoke", 128, 128,
           "".join(circle(x, y, r, glow("#FFF/.8", ("#FFF/.5", .5), "#FFF/0"))
                   for x, y, r in ((54, 74, 50), (80, 70, 46), (66, 46, 44))))
    sprite(GAME, "flame", 96, 128, path("M48 4C56 34 90 52 86 86C82 114 66 124 48 124C30 124 14 114 10 86C8 66 22 58 "
                                        "26 40C34 50 38 52 40 56C46 44 50 26 48 4Z", down("#FFF/.7", "#FFF")))


def controls():
    rim_arrows = "".join(group(path("M158 -17L174 0L158 17", "none", stroke(WHITE, 9, .8)), 200, 200, 1, a)
                         for a in range(0, 360, 90))
    sprite(GAME, "stick_base", 400, 400, circle(200, 200, 190, "#0B1B3B", opacity(.34)) +
           circle(200, 200, 186, "none", stroke(WHITE, 8, .55)) +
           circle(200, 200, 150, "none", stroke(WHITE, 3, .3)) + rim_arrows)
    for name, c in (*TEAMS.items(), ("white", "#DDE5F5")):
        sprite(GAME, "stick_knob_" + name, 200, 210, circle(100, 108, 92, "#050B1E", opacity(.4)) +
               circle(100, 98, 90, INK) + circle(100, 98, 83, dark(c, .3)) +
               circle(100, 93, 78, down(light(c, .3), (c, .6), c)) +
               circle(100, 95, 44, down(dark(c, .22), light(c, .1))) + ellipse(100, 46, 42, 14, "#FFF", opacity(.4)))
    for name, r, c, mark in (("kick", 160, RED, "soccer-ball"), ("power_kick", 118, "#FF9F1A", "fire"),
                             ("sprint", 118, "#19B5FE", "lightning"), ("blank", 118, "#3A6BC0", None)):
        m = r + 8
        body = (circle(m, m + 4, r + 3, "#050B1E", opacity(.35)) + circle(m, m - 2, r, INK) +
                circle(m, m - 2, r - 7, dark(c, .35)))
        body += (circle(m, m - 7, r - 11, down(light(c, .25), (c, .6), dark(c, .08))) +
                 ellipse(m, m - 2 - r * .5, r * .62, r * .26, "#FFF", opacity(.25)))
        # Set high, since the button's name stands below.
        sprite(GAME, "pad_" + name, 2 * m, 2 * m, body +
               (icon(mark, m, m - 14, r * 1.02, WHITE, dark(c, .65), 7, 5) if mark else ""))
    # The cooldown: the dark part shrinks clockwise inside, the ring grows outside.
    sprite(GAME, "pad_lock", 252, 252, circle(126, 126, 113, INK, opacity(.62)))
    sprite(GAME, "pad_ring_track", 276, 276, circle(138, 138, 126, "none", stroke(INK, 20)) +
           circle(138, 138, 126, "none", stroke(WHITE, 9, .25)))
    sprite(GAME, "pad_ring", 276, 276, circle(138, 138, 126, "none", stroke(GOLD, 11)))
    sprite(GAME, "pad_small", 136, 136, circle(68, 68, 66, INK) + circle(68, 68, 59, down("#35609F", "#1C3C75")))
    sprite(GAME, "pad_small_held", 136, 136, circle(68, 68, 66, INK) + circle(68, 68, 59, down("#1C3C75", "#2A4F93")))


def pointers():
    """To what is off the screen: to the lower left, before the game turns them. The middle is free for a face."""
    d = "M-46 -50L34 -50L92 0L34 50L-46 50Q-62 0 -46 -50Z"
    for name, c in (("ball", "#F4F7FF"), *TEAMS.items(), ("other", GOLD)):
        arrow = (path(d, INK, stroke(INK, 18)) + path(d, down(light(c, .25), c), stroke(c, 4)) +
                 circle(0, 0, 44, dark(c, .55)))
        sprite(GAME, "position_indicator_" + name, 210, 210, group(arrow, 112, 98, 1, 135) +
               (icon("soccer-ball", 112, 98, 84, WHITE) if name == "ball" else ""))


def scoreboard():
    for team, c in enumerate(TEAM_COLOURS, 1):
        raised(GAME, "scoreboard_score_%d" % team, 108, 124, 32, lambda *at: shadow(*at, 28) +
               slab(*at, c, dark(c, .4), 28, 10))
    raised(GAME, "scoreboard_clock", 108, 108, 32, lambda *at: shadow(*at, 28) + panel(*at, 28, "#10244B"))


def thick(letter, size, face, outline, width, depth, turn=0):
    """A letter as a thick sticker around (0, 0)."""
    font = head_font()
    d = font.outline(letter, -font.advance(letter) * size / 2, font.cap * size / 2, size)
    return group(path(d, outline, stroke(outline, width) + ' transform="translate(0 %g)"' % depth) +
                 path(d, outline, stroke(outline, width)) + path(d, face), turn=turn)


def announcements():
    gold = down("#FFF6C2", (GOLD, .55), "#FF9A1F")
    for digit in "123":
        sprite(GAME, "countdown_" + digit, 360, 440, group(thick(digit, 420, gold, INK, 56, 24), 180, 206))
    for team, c in enumerate(TEAM_COLOURS, 1):
        face = down("#FFF", (light(c, .45), .45), c)
        for letter, turn in zip("GOAL!", (-9, -5, 0, 4, 10)):
            sprite(GAME, "goal_text_%s_%d" % (letter.lower(), team), 200, 216,
                   group(thick(letter, 190, face, dark(c, .75), 30, 12, turn), 100, 102))
    light_gold = down(WHITE, ("#FFE98C", .45), "#FFB21A")
    pair = "".join(group(thick(c, 330, light_gold, INK, 54, 22), x) for c, x in (("V", -100), ("S", 98)))
    sprite(GAME, "versus", 520, 420, group(pair, 260, 200, 1, -6))


def chat():
    """The wheels of emojis and shouts, and the bubbles over the players."""
    raised(GAME, "shout_bubble", 90, 90, 36, lambda x, y, w, h: shadow(x, y, w, h, 34) + rect(x, y, w, h, 36, INK) +
           rect(x + 5, y + 5, w - 10, h - 10, 31, WHITE))
    sprite(GAME, "emoji_bubble", 220, 240, path("M80 190L110 236L140 190Z", INK) + circle(110, 110, 106, INK) +
           path("M86 186L110 224L134 186Z", WHITE) + circle(110, 110, 100, down("#FFF", "#EAF1FF")))
    arrow = "M-40 -34L34 -34L70 0L34 34L-40 34Q-52 0 -40 -34Z"
    for name, c in (("selected", GOLD), ("unselected", "#3A5FA8")):
        sprite(UI, "gamepad_slot_arrow_" + name, 160, 110,
               group(path(arrow, INK, stroke(INK, 16)) + path(arrow, down(light(c, .25), c), stroke(c, 4)), 70, 55))
    sprite(UI, "plus_slot_bg", 200, 200, circle(100, 100, 96, INK, opacity(.6)) +
           circle(100, 100, 92, "none", stroke(WHITE, 7, .8) + ' stroke-dasharray="26 22.17"') +
           icon("plus", 100, 100, 90))


def draw():
    for part in (players, balls, effects, controls, pointers, scoreboard, announcements, chat):
        part()
