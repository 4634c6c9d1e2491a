"""Heroes with what they wear, and the parts that a menu builds their bodies from."""
from heroes import *
from sprites import *

SIZE, MIDDLE, SCALE = 512, 283, 1.36  # of every picture that is laid over a hero: the head's radius is 136 pixels


def worn(drawing, scale=1): return group(drawing, SIZE / 2, MIDDLE, SCALE * scale)


def draw():
    for key, (*_, fit) in HEROES.items():
        for stage, level in STAGES.items():
            sprite(SINGLE, "%s_%s" % (key, level), SIZE, SIZE, worn(hero(key, stage), fit))
    for key, drawing in GLASSES.items():
        sprite(SINGLE, key, SIZE, SIZE, worn(drawing(), .95))
        sprite(SINGLE, key + "_ui", 256, 256, group(drawing(), 128, 140, 1.1))
    for key, drawing in COLLARS.items():
        sprite(SINGLE, key + "_l", SIZE, SIZE, worn(drawing(), .95))
        sprite(SINGLE, key + "_r", SIZE, SIZE, worn(mirror(drawing()), .95))
        sprite(SINGLE, key + "_ui", 256, 256, group(both(drawing()), 128, 22, 1.1))

    for name, (c, _) in RARITY.items():
        sprite(SINGLE, "hero_aura_" + name, SIZE, SIZE, worn(aura(c), .93))
        sprite(UI, "hero_boot_" + name, 180, 140, group(boot(c), 70, 78, 1.5))
        sprite(SINGLE, "hero_podium_" + name, 640, 330, podium(320, 140, 270, c))
    sprite(UI, "hero_glove", 180, 180, group(glove(), 96, 96, 1.5, 14))
    sprite(UI, "hero_shadow", 360, 70, ellipse(180, 35, 178, 33, "#050B1E", opacity(.45)))
    sprite(SINGLE, "hero_beam", 540, 760,
           polygon(((130, 0), (410, 0), (540, 760), (0, 760)), down("#FFF/0", ("#FFF3C4/.12", .4), "#FFF3C4/.42")))


def podium(x, y, r, c):
    """A disc with a lit rim."""
    s = ellipse(x, y + r * .22, r * 1.16, r * .33, "#04150F", opacity(.5))
    for dy, k, f in ((.15, 1.04, INK), (.13, 1.02, "#16305F"), (.06, 1.02, c), (.02, 1.02, INK),
                     (0, 1, down("#3E6FC0", "#1D3F7E"))):
        s += ellipse(x, y + dy * r, r * k, r * .27 * k, f)
    return (s + ellipse(x, y, r * .84, r * .215, "none", stroke(c, r * .022, .9)) +
            ellipse(x, y, r * .6, r * .15, glow("#FFF3C4/.75", "#FFF3C4/0")))
