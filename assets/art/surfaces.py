"""Bodies of widgets. The light comes from above: what stands out has a lighter face, a thin white upper edge, a darker
lower edge and a shadow below; what is hollow has its dark edge above.
"""
from svg import *

ROOM = 24  # around everything that casts a shadow, so that it has a place to fall

# name: face, lower edge
KINDS = {
    "primary": ("#FFC629", "#C98A00"),
    "secondary": ("#19B5FE", "#0E77B3"),
    "danger": ("#FF4757", "#B3202D"),
    "green": ("#43D95B", "#1F9138"),
    "dark": ("#2A4F93", "#142B57"),
    "blue": ("#2E86FF", "#12479B"),
    "white": ("#F4F7FF", "#AAB8D6"),
    "purple": ("#9B4DFF", "#5A1FB0"),
    "grey": ("#8A96AD", "#5B667C"),
}
# The names that the catalogue's rarities go by.
RARITY = {
    "blue": ("#2E9BFF", "#0F57B5"),
    "purp": ("#9B4DFF", "#5A1FB0"),
    "red": ("#FF4D5E", "#A81D33"),
    "yellow": ("#FFC629", "#B87400"),
}
BLACK = ("#3A4968", "#1D2740")  # cards without a rarity


def shadow(x, y, w, h, r=36, dy=10, soft=6, o=.42):
    return rect(x, y + dy, w, h, r, "#050B1E", opacity(o) + ' filter="%s"' % blur(soft))


def rim(x, y, w, h, r, width, *colours):
    """A line along the inner edge, in a gradient from above."""
    q = width / 2
    return rect(x + q, y + q, w - width, h - width, max(0, r - q), "none",
                'stroke="%s" stroke-width="%g"' % (down(*colours), width))


def plate(x, y, w, h, r, edge, face, lip=8, shine=.34):
    """A face on a darker lower edge."""
    return (rect(x, y, w, h, r, edge) + rect(x, y, w, h - lip, r, face) +
            rim(x, y, w, h - lip, r, 4, "#FFF/%g" % shine, ("#FFF/.05", .25), "#FFF/0"))


def panel(x, y, w, h, r=36, fill=PANEL, lip=10):
    """A surface for content. Its light ends in a nine-slice's middle, so that it reaches down a large one too."""
    return plate(x, y, w, h, r, dark(fill, .5), down((light(fill, .1), .25), (fill, .55)), lip)


def hollow(x, y, w, h, r=24, fill=PANEL_INSET):
    """A place for something: fields, tracks, counters."""
    return (rect(x, y, w, h, r, dark(fill, .45)) + rect(x, y + 6, w, h - 6, r, fill) +
            rim(x, y, w, h, r, 3, "#FFF/0", ("#FFF/0", .6), "#FFF/.18"))


def gloss(x, y, w, h, r, foot=12):
    """Light on a face. Its feet are small, since a nine-slice stretches them."""
    r = min(r, h - foot)
    return path(f"M{x} {y + r}a{r} {r} 0 0 1 {r} {-r}h{w - 2 * r}a{r} {r} 0 0 1 {r} {r}v{h - r - foot}"
                f"a{foot} {foot} 0 0 1 {-foot} {foot}h{2 * foot - w}a{foot} {foot} 0 0 1 {-foot} {-foot}z",
                "#FFF", opacity(.2))


def slab(x, y, w, h, face, edge, r=36, lip=14):
    """The body of everything that can be pressed."""
    top = h - lip
    return (rect(x - 5, y - 5, w + 10, h + 10, r + 5, INK) + rect(x, y, w, h, r, edge) +
            rect(x, y, w, top, r, down(light(face, .22), (face, .55), mix(face, edge, .18))) +
            gloss(x + 9, y + 8, w - 18, top * .42, r - 8) +
            rim(x, y, w, top, r, 4, "#FFF/.7", ("#FFF/.1", .4), "#FFF/0"))


def frame(x, y, w, h, colours, r=32, lip=12):
    """A card without its picture. colours: a rarity's name or face and edge."""
    c, e = RARITY.get(colours, BLACK) if isinstance(colours, str) else colours
    return (rect(x - 5, y - 5, w + 10, h + 10, r + 5, INK) + rect(x, y, w, h, r, e) +
            rect(x, y, w, h - lip, r, down(light(c, .18), (c, .45), mix(c, e, .75))) +
            rim(x, y, w, h - lip, r, 6, "#FFF/.75", ("#FFF/.2", .5), "#FFF/.1"))


def bar_fill(x, y, w, h, c):
    r = h / 2
    return (rect(x, y, w, h, r, dark(c, .35)) + rect(x, y, w, h - h * .14, r, down(light(c, .3), c)) +
            rect(x + r * .6, y + h * .16, w - r * 1.2, h * .2, h * .1, "#FFF", opacity(.5)))
