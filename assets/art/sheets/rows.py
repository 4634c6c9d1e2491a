"""Backgrounds that the code chooses by a colour's name: lists, cards, rewards, inventory, profile, season pass."""
from marks import icon
from sprites import *
from surfaces import *

# Rows by rank; green is the player's own. Dark enough for white text.
RANKS = {"yellow": "#A5780C", "grey": "#5C7393", "bronze": "#8C5747", "blue": PANEL_LIGHT, "green": "#23874A"}


def rows():
    for name, c in RANKS.items():
        flush(UI, "list_item_bg_" + name, 90, 110, 34, lambda *at: panel(*at, 30, c, 8))
        sprite(UI, "list_item_divider_" + name, 6, 120, rect(0, 0, 3, 120, 0, dark(c, .45)) +
               rect(3, 0, 3, 120, 0, light(c, .25)))
    for name in (*RARITY, "black"):
        c, e = RARITY.get(name, BLACK)
        raised(UI, "character_list_item_bg_" + name, 130, 150, 36, lambda *at: shadow(*at, 36) + frame(*at, name))
        flush(UI, "list_item_character_bg_" + name, 120, 120, 30, lambda x, y, w, h: rect(x, y, w, h, 28, INK) +
              plate(x + 4, y + 4, w - 8, h - 8, 24, e, down(light(c, .25), mix(c, e, .6)), 0, .6))
        across_row = across(light(c, .1), (mix(c, e, .4), .16), ("#1D3E7C", .34), "#1D3E7C")  # names are read first
        flush(UI, "lobby_fragment_team_list_item_bg_" + name, 240, 110, 34,
              lambda *at: plate(*at, 30, PANEL_INSET, across_row, shine=.5))
    for name, c in (("mail_list_item_bg", PANEL_LIGHT), ("mail_list_item_bg_unread", PANEL_MINE)):
        flush(UI, name, 90, 110, 34, lambda x, y, w, h: panel(x, y, w, h, 30, c, 8) +
              (rim(x, y, w, h, 30, 5, GOLD, GOLD) if "unread" in name else ""))


def rewards():
    """Cards of a fixed size: 260 x 330 with room for their shadow."""
    w, h = 260, 330
    for name, (c, e) in RARITY.items():
        inside = lambda art: clipped(rect(ROOM + 8, ROOM + 8, w - 16, h - 30, 26), art)
        base = shadow(ROOM, ROOM, w, h, 34) + frame(ROOM, ROOM, w, h, name, 34, 14)
        glare = ellipse(ROOM + w / 2, ROOM + 143, 130, 130, glow("#FFF/.55", "#FFF/0"))
        rays = shade(group(sunburst(12, 0, 330, WHITE), ROOM + w / 2, ROOM + 143), .12)
        ups = "".join(path("M%g %gl60 -50l60 50" % (ROOM + w / 2 - 60 + x, ROOM + y), "none", stroke(WHITE, 24, .13))
                      for x in (-120, 0, 120) for y in range(64, 400, 72))
        size = w + 2 * ROOM, h + 2 * ROOM
        sprite(UI, "hero_claim_bg_" + name, *size, base + inside(rays) + glare)
        sprite(UI, "hero_upgrade_bg_" + name, *size, base + inside(ups) + glare)
        card = frame(-34, -44, 68, 88, name, 12, 6)
        stack = group(card, 44, 66, 1, -14) + group(card + star(0, -4, 20, WHITE, more=stroke(WHITE, 5)), 76, 64, 1, 6)
        sprite(UI, "character_page_card_collection_" + name, 128, 128, stack)
        sprite(UI, "pack_reward_progress_fill_" + name, 72, 56, bar_fill(0, 0, 72, 56, c), (28, 0, 28, 0))

        # Pictures of their own: the ground of a hero's page, of his level's dialog, of an offer's tab.
        burst = shade(group(sunburst(16, 0, 900, WHITE), 450, 460), .1)
        sprite(SINGLE, "profile_rarity_bg_" + name, 900, 1000,
               clipped(rect(0, 0, 900, 1000, 44),
                       rect(0, 0, 900, 1000, 0, down(light(c, .1), (mix(c, e, .5), .5), dark(e, .5))) +
               burst + circle(450, 460, 420, glow("#FFF/.5", "#FFF/0"))))
        sprite(SINGLE, "hero_level_info_dialog_bg_" + name, 640, 760,
               clipped(rect(0, 0, 640, 760, 40), rect(0, 0, 640, 760, 0, down(c, dark(e, .3))) +
               shade(group(sunburst(14, 0, 800, WHITE), 320, 300), .12) +
               circle(320, 300, 300, glow("#FFF/.5", "#FFF/0"))))
        sprite(SINGLE, "bundle_tab_bg_selectable_hero_upgrade_" + name, 420, 180,
               clipped(rect(0, 0, 420, 180, 30), rect(0, 0, 420, 180, 0, across(light(c, .15), e)) +
               shade(group(sunburst(12, 0, 460, WHITE), 110, 90), .14)))
    for name, c in (("red", RED), ("green", "#43D95B"), ("yellow", GOLD)):
        sprite(UI, "character_page_card_progress_fill_" + name, 72, 56, bar_fill(0, 0, 72, 56, c), (28, 0, 28, 0))


def inventory():
    more = {"green": ("#43D95B", "#1A7A34"), "grey": ("#7F8DA8", "#4A566E"), "black": BLACK}
    for name in ("blue", "purp", "yellow", "green", "grey", "black"):
        colours = more.get(name) or RARITY[name]
        draw_it = lambda *at: shadow(*at, 30) + frame(*at, colours, 30, 10)
        raised(UI, "inventory_item_bg_" + name, 110, 120, 32, draw_it)
        if name in ("black", "grey"):
            raised(UI, "inventory_item_bg_%s_wide" % name, 110, 120, 32, draw_it)
    for name in ("green", "blue", "purp", "yellow"):
        c, e = more.get(name) or RARITY[name]
        flush(UI, "inventory_category_title_" + name, 90, 76, 30,
              lambda *at: plate(*at, 26, dark(e, .45), down(light(c, .15), mix(c, e, .45)), 7, .55))


def profile():
    for name, c in (("bronze", "#9A5B43"), ("grey", "#64799A"), ("yellow", "#A87A10"), ("blue", "#1F63C4"),
                    ("purp", "#6A35BF"), ("black", "#26324F")):
        flush(UI, "profile_dialog_panel_bg_" + name, 100, 130, 40,
              lambda *at: plate(*at, 36, dark(c, .5), down(light(c, .12), (c, .4), mix(c, PANEL, .6)), 10, .4))
    for name, c in (("active", "#7A2BE0"), ("inactive", "#3A4968")):
        sprite(UI, "profile_dialog_streaming_item_%s_bg" % name, 120, 120, slab(6, 6, 108, 106, c, dark(c, .45), 28, 9))
    for name, logo, c in (("youtube", "youtube-logo", "#FF3B3B"), ("twitch", "twitch-logo", "#A970FF"),
                          ("tiktok", "tiktok-logo", "#1B1B28"), ("instagram", "instagram-logo", "#FF4FA3"),
                          ("discord", "discord-logo", "#6A7BFF")):
        sprite(UI, "profile_dialog_streaming_" + name, 96, 96, icon(logo, 48, 48, 84, WHITE, INK, 4, 2))
        sprite(UI, "chat_streamer_" + name, 56, 56, circle(28, 28, 27, INK) + circle(28, 28, 24, c) +
               icon(logo, 28, 28, 34))


def season_pass():
    looks = {"free": ("#2E86FF", "#123F8E"), "premium": ("#FFC629", "#A86400")}
    for name, (c, e) in looks.items():
        raised(UI, "pass_item_bg_" + name, 110, 130, 34, lambda *at: shadow(*at, 32) + frame(*at, (c, e), 32, 12))
        dim = mix(c, "#1D2740", .72), mix(e, "#111830", .72)
        raised(UI, "pass_item_bg_%s_black" % name, 110, 130, 34, lambda *at: shadow(*at, 32) + frame(*at, dim, 32, 12))
        sprite(UI, "pass_item_divider_" + name, 16, 16, rect(0, 0, 16, 16, 0, INK) + rect(0, 4, 16, 8, 0, c),
               (4, 4, 4, 4))
        raised(UI, "main_fragment_pass_bg_" + name, 110, 124, 40, lambda *at: shadow(*at, 36) +
               panel(*at, 36, "#1E56B0" if name == "free" else "#5A2BB0"))
        ticket = icon("ticket", 64, 63, 112, down(light(c, .45), c), dark(e, .5), 8, 6) + star(64, 63, 16, WHITE, more=stroke(WHITE, 4))
        sprite(UI, "pass_" + name, 384, 384, group(ticket, 0, 0, 3))  # dialogs show it large


def odds_and_ends():
    raised(UI, "main_fragment_button_grey", 116, 140, 36, lambda *at: shadow(*at, 36) +
           slab(*at, *KINDS["grey"], 36, 14))
    raised(UI, "watch_and_earn_button", 116, 140, 36, lambda *at: shadow(*at, 36) + slab(*at, *KINDS["green"], 36, 14))
    for bars, c in ((1, "#FD4545"), (2, "#FF8700"), (3, "#FFDC2F"), (4, "#50D500")):
        body = "".join(rect(6 + i * 15, 46 - i * 13, 11, 14 + i * 13, 4, INK, stroke(INK, 6)) +
                       rect(6 + i * 15, 46 - i * 13, 11, 14 + i * 13, 4, c if i < bars else "#52628A")
                       for i in range(4))
        sprite(UI, "ping%d" % bars, 68, 68, body)
    for name, mark, c in (("mic_on", "microphone", "#43D95B"), ("mic_off", "microphone-slash", RED),
                          ("audio_on", "speaker-high", "#43D95B"), ("audio_off", "speaker-slash", RED)):
        sprite(UI, "voice_chat_" + name, 110, 110, circle(55, 55, 54, INK) + circle(55, 55, 48, dark(c, .35)) +
               circle(55, 52, 47, down(light(c, .2), c)) + icon(mark, 55, 53, 60, WHITE, INK, 3))
    # Stands out of the edge of the chat's lines, which cover its right side.
    flush(UI, "chat_tab", 90, 90, 40, lambda x, y, w, h: rect(x, y, w, h, 36, PANEL) +
          rect(x + 3, y + 3, w - 6, h - 6, 34, "none", 'stroke="%s" stroke-width="4"' % across("#FFF/.4", "#FFF/.1")))
    for name, mark in (("expanded", "caret-right"), ("collapsed", "chat-circle-dots")):
        sprite(UI, "chat_toggle_" + name, 110, 110, slab(6, 6, 98, 98, "#24498A", "#0F2349", 28, 9) +
               icon(mark, 55, 51, 62, GOLD))


def draw():
    for part in (rows, rewards, inventory, profile, season_pass, odds_and_ends):
        part()
