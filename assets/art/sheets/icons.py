"""Flat icons for texts and fields, stickers for buttons and pictures."""
from marks import icon
from sprites import *
from svg import *

NAMES = """
arrow-left arrow-right arrow-up arrow-down arrow-clockwise arrow-fat-up arrows-clockwise arrows-left-right arrows-out arrows-out-cardinal
backpack barbell bell broadcast bug calendar-star camera caret-down caret-left caret-right caret-up cards chart-bar chat-circle-dots
chat-circle-slash chat-circle-text check check-fat checkerboard clipboard clipboard-text clock clock-countdown coins compass confetti copy crosshair crown
crown-simple device-mobile door-open dots-three envelope-simple eye eye-slash facebook-logo faders fire flag flag-banner
folder-open funnel game-controller gauge gavel gear-six gift globe-hemisphere-west google-logo hand-pointing hand-waving handshake headset heart
house image info instagram-logo joystick key lightbulb lightning link link-simple list lock lock-key lock-open magic-wand magnifying-glass
map-pin medal megaphone-simple microphone microphone-slash minus moon music-notes note-pencil package paint-brush
palette paper-plane-right pause pencil-simple percent piggy-bank play play-circle plus plus-circle prohibit question ranking record robot rocket-launch
scissors share-fat share-network shield shield-check shield-plus shield-star shooting-star shopping-cart sign-in sign-out skip-forward smiley smiley-angry smiley-wink star-four flag-pennant
sneaker-move soccer-ball sparkle speaker-high speaker-slash star steps storefront sun-horizon swap sword t-shirt
target telegram-logo television-simple textbox thumbs-down thumbs-up ticket timer tiktok-logo translate trash trend-up trophy
twitch-logo upload-simple user user-circle user-minus user-plus users users-four users-three vibrate video-camera
wallet warning warning-circle whatsapp-logo wifi-high wifi-slash wrench x x-logo youtube-logo discord-logo
""".split()


def draw():
    for name in NAMES:
        key = name.replace("-", "_")
        sprite(UI, "icon_" + key, 72, 72, icon(name, 36, 36, 70))
        # The outline lets the button's colour through, and so turns into that colour's darkest tone.
        outline = shade(icon(name, 56, 55, 88, INK, INK, 6, 4), .78)
        sprite(UI, "sticker_" + key, 112, 112, outline + icon(name, 56, 55, 88, down(WHITE, "#CFE2FF")))
