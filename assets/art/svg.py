"""Pieces of SVG: colours, gradients, shapes. Coordinates are canvas units, y down.

A function returns markup. Gradients, filters and clips are defined as they are used; document() writes out those
that a picture refers to.
"""
import math
import re

INK = "#0A1430"  # outlines: never pure black
WHITE, SOFT = "#FFFFFF", "#A9C1EE"
PANEL, PANEL_INSET, PANEL_LIGHT, PANEL_MINE = "#16305F", "#0E2349", "#24498A", "#2B5FB8"
RED, BLUE, GOLD = "#FF4757", "#2E86FF", "#FFC629"
TEAMS = {"red": RED, "blue": BLUE}
GRASS_A, GRASS_B = "#2FA84F", "#2A9A48"


def rgb(c): return [int(c[i:i + 2], 16) for i in (1, 3, 5)]
def mix(a, b, t): return "#%02X%02X%02X" % tuple(round(x + (y - x) * t) for x, y in zip(rgb(a), rgb(b)))
def light(c, t=.3): return mix(c, WHITE, t)
def dark(c, t=.3): return mix(c, INK, t)


# ---- definitions
_ids, _definitions = {}, []


def define(markup):
    """Remembers a definition, whose id is written as @ID, and returns the reference to it."""
    if markup not in _ids:
        _ids[markup] = len(_definitions)
        _definitions.append(markup)
    return "url(#d%d)" % _ids[markup]


def document(body, width, height):
    """The whole file. Ids are numbered anew, so that a picture's text changes only when the picture does."""
    numbers, defs = {}, []

    def number(match):
        key = int(match[1])
        if key not in numbers:
            numbers[key] = len(numbers)
            at = len(defs)
            defs.append("")
            defs[at] = re.sub(r"url\(#d(\d+)\)", number, _definitions[key]).replace("@ID", "d%d" % numbers[key])
        return "url(#d%d)" % numbers[key]

    body = re.sub(r"url\(#d(\d+)\)", number, body)
    return ('<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="%g" height="%g" '
            'viewBox="0 0 %g %g"><defs>%s</defs>%s</svg>' % (width, height, width, height, "".join(defs), body))


def stops(colours):
    """A colour is "#RGB", "#RRGGBB" or "#RRGGBB/opacity"; with its place in the gradient: (colour, 0..1)."""
    out = ""
    for i, c in enumerate(colours):
        at = i / max(1, len(colours) - 1)
        if isinstance(c, tuple):
            c, at = c
        c, _, opacity = c.partition("/")
        out += '<stop offset="%g" stop-color="%s"%s/>' % (at, c, ' stop-opacity="%s"' % opacity if opacity else "")
    return out


def down(*colours):
    """A gradient from the top to the bottom of the shape that it fills."""
    return define('<linearGradient id="@ID" x1="0" y1="0" x2="0" y2="1">%s</linearGradient>' % stops(colours))


def across(*colours):
    return define('<linearGradient id="@ID" x1="0" y1="0" x2="1" y2="0">%s</linearGradient>' % stops(colours))


def glow(*colours, cx=.5, cy=.5, r=.5):
    return define('<radialGradient id="@ID" cx="%g" cy="%g" r="%g">%s</radialGradient>' % (cx, cy, r, stops(colours)))


def blur(s):
    return define('<filter id="@ID" x="-50%%" y="-50%%" width="200%%" height="200%%">'
                  '<feGaussianBlur stdDeviation="%g"/></filter>' % s)


def clipped(shape, body):
    return '<g clip-path="%s">%s</g>' % (define('<clipPath id="@ID">%s</clipPath>' % shape), body)


# ---- shapes
def rect(x, y, w, h, r=0, fill=PANEL, more=""):
    return '<rect x="%g" y="%g" width="%g" height="%g" rx="%g" fill="%s" %s/>' % (x, y, w, h, r, fill, more)


def circle(x, y, r, fill="none", more=""):
    return '<circle cx="%g" cy="%g" r="%g" fill="%s" %s/>' % (x, y, r, fill, more)


def ellipse(x, y, rx, ry, fill="none", more=""):
    return '<ellipse cx="%g" cy="%g" rx="%g" ry="%g" fill="%s" %s/>' % (x, y, rx, ry, fill, more)


def path(d, fill="none", more=""):
    return '<path d="%s" fill="%s" %s/>' % (d, fill, more)


def polygon(points, fill="none", more=""):
    return path("M" + "L".join("%g %g" % p for p in points) + "Z", fill, more)


def stroke(c, w, opacity=1):
    return ('stroke="%s" stroke-width="%g" stroke-opacity="%g" stroke-linejoin="round" stroke-linecap="round"' %
            (c, w, opacity))


def opacity(o): return 'opacity="%g"' % o
def shade(body, o): return '<g opacity="%g">%s</g>' % (o, body)
def mirror(body): return '<g transform="scale(-1 1)">%s</g>' % body
def both(body): return body + mirror(body)


def group(body, x=0, y=0, scale=1, turn=0):
    return '<g transform="translate(%g %g) rotate(%g) scale(%g)">%s</g>' % (x, y, turn, scale, body)


def star(cx, cy, r, fill=GOLD, points=5, inner=.5, turn=0, more=""):
    corners = []
    for i in range(points * 2):
        a, q = math.radians(turn - 90 + i * 180 / points), r if i % 2 == 0 else r * inner
        corners.append((cx + q * math.cos(a), cy + q * math.sin(a)))
    return polygon(corners, fill, more)


def sunburst(n, r1, r2, fill, turn=0):
    """Rays that widen outwards, around (0, 0)."""
    d = ""
    for i in range(n):
        a, w = math.radians(turn + i * 360 / n), math.pi / n * .55
        corners = ((r1, -w), (r2, -w * 1.5), (r2, w * 1.5), (r1, w))
        d += "M" + "L".join("%g %g" % (r * math.cos(a + t), r * math.sin(a + t)) for r, t in corners) + "Z"
    return path(d, fill)


def chevrons(w, h, step=220, o=.05, c=WHITE):
    """The house pattern: rows of wide V strokes, hardly visible."""
    d = ""
    for j in range(int(h / (step * .62)) + 2):
        for i in range(int(w / step) + 2):
            d += "M%g %gl%g %gl%g %g" % (i * step - (j % 2) * step / 2, j * step * .62 - step * .3,
                                         step * .27, step * .3, step * .27, -step * .3)
    return shade(path(d, "none", stroke(c, step * .13)), o)
