"""The kit that every screen is made of: buttons, panels, bars, switches, badges, bubbles."""
import colorsys
from sprites import *
from surfaces import *
from marks import icon


def buttons():
    for kind, (face, edge) in KINDS.items():
        for suffix, h, r, lip in (("", 118, 36, 14), ("_small", 80, 24, 10)):
            w = 2 * r + 44
            held = dark(face, .12), dark(edge, .12)
            raised(UI, "button_%s%s" % (kind, suffix), w, h, r, lambda *at: shadow(*at, r) +
                   slab(*at, face, edge, r, lip))
            # Pressed, the face sinks by most of its lower edge.
            raised(UI, "button_%s%s_pressed" % (kind, suffix), w, h, r,
                   lambda x, y, w, h: slab(x, y + lip - 6, w, h - lip + 6, *held, r, 6))
    flush(UI, "button_flash", 116, 118, 36, lambda *at: rect(*at, 36, WHITE))


def panels():
    for name, r, fill in (("panel", 36, PANEL), ("panel_dark", 36, PANEL_INSET), ("panel_purple", 36, "#5A2BB0"),
                          ("dialog", 44, PANEL)):
        raised(UI, name, 130, 130, r, lambda *at: shadow(*at, r) + panel(*at, r, fill))
    for name, fill in (("row", PANEL_LIGHT), ("row_mine", PANEL_MINE), ("panel_flat", PANEL),
                       ("panel_flat_dark", PANEL_INSET)):
        flush(UI, name, 90, 100, 32, lambda *at: panel(*at, 28, fill, 8))
    flush(UI, "row_chosen", 90, 100, 36, lambda x, y, w, h: rect(x, y, w, h, 32, GOLD) +
          rect(x + 7, y + 7, w - 14, h - 14, 25, PANEL_MINE))
    # Over pictures: chat lines, names, toasts.
    for name, r, fill, o in (("veil", 28, "#0B1B3B", .72), ("toast", 52, INK, .94), ("name_plate", 46, "#0B1B3B", .86)):
        flush(UI, name, 2 * r + 12, 2 * r + 8, r, lambda x, y, w, h: rect(x, y, w, h, r, fill, opacity(o)) +
              rim(x, y, w, h, r, 3, "#FFF/.2", "#FFF/.2"))
    for rarity in (*RARITY, "black"):
        raised(UI, "card_" + rarity, 130, 150, 36, lambda *at: shadow(*at, 36) + frame(*at, rarity))
    raised(UI, "card_green", 130, 150, 36, lambda *at: shadow(*at, 36) + frame(*at, ("#43D95B", "#1A7A34")))  # for nothing
    # For a card's name, to be tinted like its lower edge; fills the card's foot up to the frame.
    sprite(UI, "card_band", 160, 100, path("M0 16Q80 0 160 16V74A26 26 0 0 1 134 100H26A26 26 0 0 1 0 74Z", WHITE),
           (32, 32, 32, 20))
    # What makes a card's inside lively, over any of their colours; fades before it reaches the frame.
    rays = sunburst(12, 0, 150, glow(("#FFF/.35", .2), ("#FFF/.14", .6), "#FFF/0"))
    sprite(UI, "card_rays", 300, 300, group(rays + circle(0, 0, 142, glow("#FFF/.5", "#FFF/0")), 150, 150))


def hollows():
    def field(edge, fill=PANEL_INSET):
        return lambda x, y, w, h: rect(x, y, w, h, 33, edge) + hollow(x + 5, y + 5, w - 10, h - 10, 28, fill)

    for name, edge, fill in (("field", INK, PANEL_INSET), ("field_disabled", INK, "#3A4968")):
        flush(UI, name, 90, 110, 38, field(edge, fill))
    flush(UI, "field_focus", 90, 110, 38, lambda *at: rim(*at, 33, 6, GOLD, GOLD))
    flush(UI, "hollow", 76, 90, 30, lambda *at: hollow(*at, 24))
    flush(UI, "counter", 112, 104, 50, lambda x, y, w, h: rect(x, y, w, h, 50, INK) +
          rect(x + 4, y + 4, w - 8, h - 12, 44, "#12274F") + rect(x + 4, y + 4, w - 8, 42, 38, "#FFF", opacity(.06)))
    # The fill lies 4 inside its track. Both are as high as they are drawn: the small ones are for heights up to 36.
    for suffix, h in (("", 64), ("_small", 34)):
        ends = (h // 2, 0, h // 2, 0)
        sprite(UI, "bar" + suffix, h + 16, h, rect(0, 0, h + 16, h, h / 2, INK) +
               rect(4, 4, h + 8, h - 8, h / 2 - 4, "#0A1A3A"), ends)
        for name, c in (("yellow", GOLD), ("blue", "#19B5FE"), ("green", "#43D95B"), ("red", RED), ("purp", "#9B4DFF")):
            inner = h - 8
            sprite(UI, "bar_fill_%s%s" % (name, suffix), inner + 16, inner, bar_fill(0, 0, inner + 16, inner, c),
                   (inner // 2, 0, inner // 2, 0))
    sprite(UI, "scroll_track", 10, 40, rect(0, 0, 10, 40, 5, PANEL_INSET), (0, 8, 0, 8))
    sprite(UI, "scroll_thumb", 10, 40, rect(0, 0, 10, 40, 5, SOFT), (0, 8, 0, 8))


def switches():
    for on in (True, False):
        c, x = ("#43D95B", 123) if on else ("#52628A", 47)
        sprite(UI, "switch_on" if on else "switch_off", 170, 94, rect(0, 0, 170, 94, 47, INK) +
               rect(5, 5, 160, 84, 42, dark(c, .4)) +
               rect(5, 11, 160, 78, 39, c) + circle(x, 50, 41, INK) + circle(x, 47, 36, "#A9B8D8") +
               circle(x, 44, 35, down("#FFF", "#DDE7FA")))
    box = rect(0, 0, 94, 94, 27, INK)
    sprite(UI, "checkbox", 94, 94, box + hollow(5, 5, 84, 84, 22))
    sprite(UI, "checkbox_on", 94, 94, slab(5, 5, 84, 84, *KINDS["green"], 22, 8) +
           icon("check-fat", 47, 43, 60, WHITE, dark("#1F9138", .5), 4, 3))
    sprite(UI, "slider_knob", 96, 100, circle(48, 52, 46, INK) + circle(48, 49, 40, "#C98A00") +
           circle(48, 44, 39, down("#FFE28A", GOLD)) +
           circle(48, 44, 15, "#C98A00", opacity(.5)))
    sprite(UI, "mark_chosen", 72, 72, circle(36, 36, 36, INK) + circle(36, 36, 30, "#43D95B") +
           icon("check", 36, 36, 42))
    sprite(UI, "clear", 64, 64, circle(32, 32, 30, "#3A558F") + icon("x", 32, 32, 36))


def badges():
    for name, c in (("red", RED), ("green", "#43D95B"), ("purp", "#9B4DFF"), ("blue", "#19B5FE"), ("yellow", GOLD)):
        flush(UI, "badge_" + name, 76, 70, 34, lambda x, y, w, h: rect(x, y, w, h, 35, INK) +
              rect(x + 5, y + 5, w - 10, h - 10, 30, dark(c, .35)) +
              rect(x + 5, y + 5, w - 10, h - 16, 27, down(light(c, .2), c)))
    for rank, c in (("gold", "#FFCF00"), ("silver", "#96B8D0"), ("bronze", "#D28985")):
        sprite(UI, "medal_" + rank, 84, 84, circle(42, 42, 40, INK) + circle(42, 42, 35, down(light(c, .4), c)))
    sprite(UI, "presence_on", 32, 32, circle(16, 16, 15, INK) + circle(16, 16, 11, "#5BEF31"))
    sprite(UI, "presence_off", 32, 32, circle(16, 16, 15, INK) + circle(16, 16, 11, "#8A96AD"))
    sprite(UI, "presence_busy", 32, 32, circle(16, 16, 15, INK) + circle(16, 16, 11, GOLD))


def bubbles():
    raised(UI, "bubble", 90, 110, 30, lambda x, y, w, h: shadow(x, y, w, h, 28) + rect(x, y, w, h, 28, "#B9C9E8") +
           rect(x, y, w, h - 8, 28, down("#FFF", "#EAF1FF")))
    # Overlaps the bubble's edge by 10, over its lower edge or under its upper one. It leans to the right, towards the
    # bubble's corner and what it points to.
    tip = lambda dy, c: path("M12 %gL84 %gL70 %gZ" % (dy, dy + 38, dy), c, stroke(c, 8))
    sprite(UI, "bubble_arrow_down", 92, 58, tip(12, "#B9C9E8") + tip(4, "#EAF1FF") + rect(8, 0, 66, 8, 0, "#EAF1FF"))
    sprite(UI, "bubble_arrow_up", 92, 58, '<g transform="matrix(1 0 0 -1 0 58)">%s</g>' %
           (tip(4, "#FFF") + rect(8, 0, 66, 8, 0, "#FFF")))


def plain_shapes():
    """White, to be tinted; and light and shade."""
    sprite(UI, "white", 16, 16, rect(0, 0, 16, 16, 0, WHITE), (4, 4, 4, 4))
    for r in (16, 28, 44):
        flush(UI, "round_%d" % r, 2 * r + 8, 2 * r + 8, r, lambda *at: rect(*at, r, WHITE))
        flush(UI, "outline_%d" % r, 2 * r + 8, 2 * r + 8, r, lambda *at: rim(*at, r, 6, WHITE, WHITE))
    sprite(UI, "disc", 256, 256, circle(128, 128, 127, WHITE))
    sprite(UI, "ring", 256, 256, circle(128, 128, 117, "none", stroke(WHITE, 18)))
    sprite(UI, "ring_dashed", 256, 256,
           circle(128, 128, 121, "none", stroke(WHITE, 9) + ' stroke-dasharray="34 29.35"'))
    sprite(UI, "glow", 256, 256, circle(128, 128, 128, glow("#FFF", ("#FFF/.5", .4), "#FFF/0")))
    sprite(UI, "fade", 8, 256, rect(0, 0, 8, 256, 0, down("#FFF", "#FFF/0")))
    rays = sunburst(16, 8, 160, glow(("#FFF/.9", .1), ("#FFF/.5", .5), "#FFF/0"))
    sprite(UI, "rays", 320, 320, group(rays, 160, 160))
    sprite(UI, "shine", 160, 256, polygon(((90, 0), (160, 0), (70, 256), (0, 256)),
                                          across("#FFF/0", ("#FFF/.7", .5), "#FFF/0")))
    b = ROOM + 36
    sprite(UI, "shadow", 2 * b + 20, 2 * b + 20, shadow(ROOM, ROOM, 92, 92, 36), (b, b + 8, b, b))
    # Turns clockwise while something loads.
    arc = "".join(group(circle(0, -44, 10, WHITE, opacity((i + 1) / 8)), 64, 64, 1, i * 45) for i in range(8))
    sprite(UI, "downloading", 128, 128, arc)
    sprite(UI, "empty", 4, 4, "")


def pickers():
    """The colour wheel: hue by angle, counter-clockwise from the right; white in the middle."""
    wedges = ""
    for i in range(180):
        c = "#%02X%02X%02X" % tuple(round(255 * v) for v in colorsys.hsv_to_rgb((i + .5) / 180, 1, 1))
        a, b = (math.radians(-2 * q) for q in (i - .1, i + 1.1))
        wedges += polygon(((256, 256), (256 + 260 * math.cos(a), 256 + 260 * math.sin(a)),
                           (256 + 260 * math.cos(b), 256 + 260 * math.sin(b))), c)
    sprite(SINGLE, "color_wheel", 512, 512,
           clipped(circle(256, 256, 250), wedges + circle(256, 256, 250, glow("#FFF", "#FFF/0"))) +
           circle(256, 256, 250, "none", stroke(INK, 10)))
    sprite(UI, "handle", 72, 72, circle(36, 36, 30, "none", stroke(INK, 12)) +
           circle(36, 36, 30, "none", stroke(WHITE, 6)))


def draw():
    for part in (buttons, panels, hollows, switches, badges, bubbles, plain_shapes, pickers):
        part()
