"""The heads of the heroes. A head has radius 100 around (0, 0); ears, horns and manes reach 150.

Each drawing takes the stage, 1 to 3, which makes ears, horns or tusks grow, and returns what lies behind the head, the
head, the face, the head's outline (gear is clipped to it) and its highlight.
"""
from svg import *

LINE = 9


def part(d, c, top=.28, low=.28, line=LINE, more=""):
    """A solid: ink outline behind, then the shaded face."""
    return path(d, INK, stroke(INK, line * 2) + more) + path(d, down(light(c, top), (c, .5), dark(c, low)), more)


def flat(d, c, line=0, more=""):
    return (path(d, INK, stroke(INK, line * 2)) if line else "") + path(d, c, more)


def gloss(x=-44, y=-66, rx=30, ry=14, turn=-28, o=.5):
    return ellipse(x, y, rx, ry, "#FFF", 'opacity="%g" transform="rotate(%g %g %g)"' % (o, turn, x, y))


def eye(x, y, rx, ry, iris, skin, lid=0, slant=0, look=(0, 0), side=1):
    """lid: part of the eye that the upper lid covers; slant: degrees, positive is determined."""
    shape = ellipse(x, y, rx, ry, "#000")
    ix, iy = x + look[0], y + look[1] + ry * .1
    r = rx * .74
    out = ellipse(x, y, rx + 6, ry + 6, INK) + ellipse(x, y, rx, ry, down("#D5E2F7", ("#FFF", .4), "#FFF"))
    inner = (circle(ix, iy, r, iris) + circle(ix, iy + r * .25, r * .8, light(iris, .4), 'opacity=".6"') +
             circle(ix, iy, r * .6, INK))
    inner += (circle(ix - r * .34, iy - r * .42, r * .36, "#FFF") +
              circle(ix + r * .36, iy + r * .34, r * .17, "#FFF", 'opacity=".9"'))
    if lid:
        t = y - ry + 2 * ry * lid
        a = math.tan(math.radians(slant)) * side
        d = "M%g %gL%g %gL%g %gL%g %gZ" % (x - rx - 9, y - ry - 30, x + rx + 9, y - ry - 30, x + rx + 9,
                                           t - (rx + 9) * a, x - rx - 9, t + (rx + 9) * a)
        inner += path(d, skin, stroke(INK, 7))
    return out + clipped(shape, inner)


def eyes(dx, y, rx, ry, iris, skin, lid=0, slant=0, look=(3, 0)):
    return eye(-dx, y, rx, ry, iris, skin, lid, slant, look, -1) + eye(dx, y, rx, ry, iris, skin, lid, slant, look, 1)


def grin(x, y, w, h, tongue=True, tooth=True):
    d = "M%g %gQ%g %g %g %gQ%g %g %g %gQ%g %g %g %gZ" % (x - w, y, x, y + h * .28, x + w, y, x + w * .9, y + h, x, y +
                                                         h, x - w * .9, y + h, x - w, y)
    inner = (ellipse(x, y + h * 1.02, w * .55, h * .42, "#FF6B81") if tongue else "")
    if tooth:
        inner += path("M%g %gQ%g %g %g %gL%g %gQ%g %g %g %gZ" % (x - w, y - 2, x, y + h * .28, x + w, y - 2, x + w * .8,
                y + h * .3, x, y + h * .55, x - w * .8, y + h * .3), "#FFF")
    return path(d, INK, stroke(INK, 12)) + path(d, "#6B1630") + clipped(path(d), inner)


def fox(s):
    c, w = "#FF8A2A", "#FFF4E4"
    k = (1, 1.1, 1.2)[s - 1]
    ear = (part("M-96 -30C-124 -96 -116 -142 -98 -150C-66 -146 -34 -112 -16 -84Z", c) +
           path("M-86 -52C-104 -98 -98 -122 -90 -128C-70 -120 -50 -100 -40 -84Z", "#5B2A2E") +
           path("M-106 -112C-110 -136 -106 -148 -98 -150C-84 -149 -70 -139 -58 -128C-76 -126 -92 -122 -106 -112Z",
                "#4A2230"))
    back = both('<g transform="translate(-50 -60) scale(%g) translate(50 60)">%s</g>' % (k, ear))
    shape = ("M0 -100C62 -100 98 -62 102 -10C116 8 130 18 142 40C126 46 116 46 108 46C108 58 106 66 98 78C80 72 76 74 "
             "66 80C44 98 22 104 0 104C-22 104 -44 98 -66 80C-76 74 -80 72 -98 78C-106 66 -108 58 -108 46C-116 46 "
             "-126 46 -142 40C-130 18 -116 8 -102 -10C-98 -62 -62 -100 0 -100Z")
    head = part(shape, c)
    mask = path("M0 44C-12 8 -48 2 -78 12C-104 20 -118 32 -142 40C-126 46 -116 46 -108 46C-108 58 -106 66 -98 78C-80 "
                "72 -76 74 -66 80C-44 98 -22 104 0 104C22 104 44 98 66 80C76 74 80 72 98 78C106 66 108 58 108 46C116 "
                "46 126 46 142 40C118 32 104 20 78 12C48 2 12 8 0 44Z", down(w, "#E9D3C4"))
    tuft = part("M-10 -92C-30 -112 -20 -130 -2 -138C-2 -124 8 -126 26 -132C22 -116 24 -104 14 -92Z", c, line=8)
    face = (eyes(42, -8, 25, 30, "#2FB65B", c, .3, 12) +
            part("M-17 32Q0 24 17 32Q16 50 0 54Q-16 50 -17 32Z", "#3A1D33", .3, line=4) +
            ellipse(-5, 35, 6, 3, "#FFF", 'opacity=".7"'))
    face += (path("M-34 62Q-16 76 0 64Q20 80 42 56", "none", stroke(INK, 8)) +
             path("M22 70L30 84L37 65Z", "#FFF", stroke(INK, 5)))
    face += path("M-74 -52Q-48 -66 -24 -46M74 -52Q48 -66 24 -46", "none", stroke("#7A2E12", 11))
    return back, tuft + head + mask, face, shape, gloss()


def walrus(s):
    c = "#7E8FB8"
    k = (1, 1.25, 1.5)[s - 1]
    shape = "M0 -102C66 -102 106 -60 108 -2C110 62 70 104 0 104C-70 104 -110 62 -108 -2C-106 -60 -66 -102 0 -102Z"
    fin = part("M-98 -44C-130 -52 -140 -28 -128 -12C-120 0 -104 0 -94 -6Z", c)
    tusk = '<g transform="translate(-30 66) scale(1 %g)">%s</g>' % (k,
            part("M-16 0L16 0C16 28 8 50 -4 58C-14 46 -18 24 -16 0Z", "#FFF3D9", .4, .12, 7))
    pad = part("M0 26C-18 4 -66 4 -86 34C-98 56 -76 86 -40 82C-18 80 -4 66 0 50Z", "#D8C2A8", .4, .2, 7)
    dots = "".join(circle(x, y, 4.5, "#6C5444") for x, y in ((-66, 42), (-48, 32), (-46, 54), (-28, 44), (-64, 62)))
    face = eyes(40, -18, 19, 23, "#3A6BE0", c, .22, -8)
    face += path("M-22 90Q0 112 22 90Z", "#6B1630", stroke(INK, 7)) + both(tusk) + both(pad + dots)
    face += (part("M-22 16Q0 6 22 16Q18 38 0 40Q-18 38 -22 16Z", "#43304A", .3, line=5) +
             ellipse(-7, 19, 8, 4, "#FFF", 'opacity=".6"'))
    face += (part("M-70 -50C-66 -68 -38 -70 -20 -56C-30 -50 -50 -46 -70 -50Z", "#F2E7D6", line=5) +
             mirror(part("M-70 -50C-66 -68 -38 -70 -20 -56C-30 -50 -50 -46 -70 -50Z", "#F2E7D6", line=5)))
    spots = (circle(58, -76, 9, dark(c, .2), 'opacity=".5"') + circle(38, -86, 6, dark(c, .2), 'opacity=".5"') +
             circle(76, -54, 6, dark(c, .2), 'opacity=".5"'))
    return both(fin), part(shape, c) + spots, face, shape, gloss()


def axolotl(s):
    c, g = "#FF9EC7", "#D83A8C"
    k = (1, 1.12, 1.16)[s - 1]

    def gill(y, turn, n):
        f = ("M0 -14C-14 -30 -24 -26 -30 -18C-38 -30 -50 -26 -54 -15C-64 -22 -%d -12 -%d 0C-%d 12 -64 22 -54 15C-50 "
             "26 -38 30 -30 18C-24 26 -14 30 0 14Z" % (n, n + 4, n))
        return '<g transform="translate(-98 %g) rotate(%g) scale(%g)">%s%s</g>' % (y, turn, k, part(f, g, .3, .2, 8),
                path("M0 0L-%d 0" % (n - 16), "none", stroke("#FFA3D0", 8)))
    back = both(gill(-46, 38, 74) + gill(40, -30, 70) + gill(-4, 4, 82))
    shape = "M0 -94C70 -94 112 -54 114 4C116 62 70 98 0 98C-70 98 -116 62 -114 4C-112 -54 -70 -94 0 -94Z"
    face = eyes(60, -4, 22, 27, "#7A2BD6", c, .12, 0) + both(ellipse(-74, 42, 19, 11, "#FF5B9A", 'opacity=".55"'))
    face += grin(0, 34, 46, 44) + both(circle(-9, 18, 3.5, "#A23C74"))
    face += both(path("M-78 -46Q-62 -58 -44 -48", "none", stroke("#A8326F", 10)))
    freck = "".join(circle(x, y, q, "#F06FAE", 'opacity=".7"')
                    for x, y, q in ((-20, -70, 8), (6, -80, 5), (30, -66, 9), (-2, -60, 5)))
    return back, part(shape, c) + freck, face, shape, gloss(-54, -60)


def ram(s):
    c, wool, horn = "#6E4A3A", "#FFF1DC", "#F0B45A"
    k = (.92, 1.08, 1.22)[s - 1]
    h = "M-40 -62C-84 -104 -142 -72 -142 -18C-142 34 -100 56 -74 34C-56 18 -66 -8 -86 -6C-98 -4 -98 12 -88 14"
    hornart = (path(h, "none", stroke(INK, 56)) + path(h, "none", stroke("#B8742A", 38)) +
               path(h, "none", stroke(horn, 26)) +
               path("M-66 -82L-74 -58M-104 -86L-100 -60M-138 -56L-116 -46M-146 -14L-118 -16M-130 24L-110 8M-96 42L-90 "
                    "20", "none", stroke("#A8641F", 7)))
    if s > 1:
        hornart += (path("M-146 -10L-118 -12", "none", stroke(INK, 28)) +
                    path("M-146 -10L-118 -12", "none", stroke("#43D95B", 13)))
    back = both('<g transform="translate(-50 -40) scale(%g) translate(50 40)">%s</g>' % (k, hornart))
    shape = ("M0 -92C50 -92 84 -62 86 -16C88 30 74 62 58 84C40 108 -40 108 -58 84C-74 62 -88 30 -86 -16C-84 -62 -50 "
             "-92 0 -92Z")
    ear = both(part("M-78 -4C-104 -6 -120 8 -122 26C-104 34 -84 26 -74 12Z", c, line=7))
    puff = ("M-72 -44C-92 -56 -88 -86 -64 -86C-62 -112 -30 -118 -18 -104C-6 -122 28 -120 32 -102C54 -110 76 -94 68 "
            "-76C88 -70 88 -46 70 -42C60 -28 44 -30 36 -38C24 -26 6 -28 0 -38C-10 -26 -28 -28 -36 -38C-48 -28 -64 -32 "
            "-72 -44Z")
    muzzle = path("M0 28C36 28 54 44 50 68C46 94 22 98 0 98C-22 98 -46 94 -50 68C-54 44 -36 28 0 28Z",
                  down("#D9AE8C", "#B98463"))
    face = muzzle + eyes(38, -2, 22, 25, "#E8A400", c, .34, 16)
    face += (path("M-14 46Q0 40 14 46Q10 58 0 60Q-10 58 -14 46Z", "#3A2028") +
             path("M0 60L0 70M-24 76Q-8 88 6 78Q18 74 26 66", "none", stroke(INK, 7)))
    return back + ear, part(shape, c) + part(puff, wool, .3, .12, 8), face, shape, gloss(-36, -92, 20, 9, -12, .9)


def robot(s):
    c = "#E8EEF9"
    k = (1, 1.15, 1.3)[s - 1]
    ant = '<g transform="translate(0 -86) scale(%g)">%s%s%s</g>' % (k, path("M0 6L0 -34", "none", stroke(INK, 26)) +
            path("M0 6L0 -34", "none", stroke("#7F91B8", 10)),
            circle(0, -42, 24, INK) + circle(0, -42, 16, down("#FF8B97", "#FF3348")), ellipse(-5, -48, 5, 4, "#FFF"))
    lug = (part("M-92 -34L-122 -28C-134 -24 -134 32 -122 36L-92 42Z", "#FF4757", line=8) +
           path("M-114 -14L-114 22", "none", stroke("#FFF", 7, .6)))
    shape = ("M-44 -94L44 -94C88 -94 104 -70 106 -30L106 34C104 78 84 98 44 98L-44 98C-84 98 -104 78 -106 34L-106 -30"
             "C-104 -70 -88 -94 -44 -94Z")
    glass = ("M-50 -50L50 -50C76 -50 84 -38 84 -14L84 20C84 44 72 54 50 54L-50 54C-72 54 -84 44 -84 20L-84 -14C-84 "
             "-38 -76 -50 -50 -50Z")
    e = "#4FF3FF"
    face = path(glass, INK, stroke(INK, 12)) + path(glass, down("#1B2B5C", "#0B1533"))
    lit = both(path("M-56 -26L-24 -16L-24 10C-24 20 -56 20 -56 10Z", e, stroke(e, 8)))
    lit += path("M-26 36Q0 48 26 34", "none", stroke(e, 8))
    face += ('<g filter="%s" opacity=".8">%s</g>' % (blur(7), lit) + lit +
             path("M-72 -34Q-64 -46 -40 -44L-66 30Q-78 20 -76 6Z", "#FFF", 'opacity=".14"'))
    face += path("M-30 76L30 76", "none", stroke("#7F91B8", 8)) + both(circle(-64, 76, 5, "#7F91B8"))
    panelart = path("M0 -94L0 -58", "none", stroke("#B4C1DC", 5))
    return ant + both(lug), part(shape, c, .5, .22) + panelart, face, shape, gloss(-62, -72, 22, 9, -24, .95)


def lion(s):
    c, m = "#FFC94A", "#F2632B"
    k = (1, 1.09, 1.19)[s - 1]

    def mane(n, r1, r2, turn, col):
        p = ""
        for i in range(n):
            a, w = math.radians(turn + i * 360 / n), math.pi / n * 1.25
            q = lambda r, t: "%g %g" % (r * math.cos(t), r * math.sin(t))
            p += "M%sQ%s %sQ%s %sZ" % (q(r1, a - w), q(r2 * .9, a - w * .75), q(r2, a + .1), q(r2 * .82, a + w * .5),
                                       q(r1, a + w))
        return path(p, INK, stroke(INK, 18)) + path(p, col)
    back = group(mane(12, 80, 148, 0, "#C93A1C") + mane(12, 74, 136, 15, m) + circle(0, 0, 103, "#FF9A2E"), 0, 0, k)
    ear = both(part("M-84 -48C-108 -66 -98 -102 -72 -98C-56 -94 -46 -84 -42 -76Z", c, line=8) +
               path("M-78 -60C-88 -72 -82 -86 -70 -84C-62 -82 -58 -78 -56 -74Z", "#D9662B"))
    shape = "M0 -90C56 -90 92 -54 94 -4C96 54 56 96 0 96C-56 96 -96 54 -94 -4C-92 -54 -56 -90 0 -90Z"
    muzzle = path("M0 26C-14 12 -54 16 -58 46C-60 74 -24 80 0 66C24 80 60 74 58 46C54 16 14 12 0 26Z",
                  down("#FFF6DC", "#F3D79E"))
    face = muzzle + eyes(38, -12, 22, 27, "#D9541E", c, .24, 10)
    face += (part("M-19 20Q0 12 19 20Q16 38 0 42Q-16 38 -19 20Z", "#8A2F2F", .3, line=4) +
             path("M0 42L0 56M-30 62Q-12 74 0 58Q12 74 34 58", "none", stroke(INK, 7)))
    face += both(path("M-62 -50Q-42 -64 -20 -48", "none", stroke("#B2491A", 11)) + circle(-40, 46, 3.5, "#B98A4A") +
                 circle(-30, 54, 3.5, "#B98A4A"))
    return back + ear, part(shape, c), face, shape, gloss(-42, -64)
