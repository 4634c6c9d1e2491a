"""What can be owned or won, drawn in colour."""
from svg import *


def gold_star(cx, cy, r):
    return (star(cx, cy + r * .1, r, "#8A5200", more=stroke("#8A5200", r * .4)) +
            star(cx, cy, r, down("#FFE680", "#FFB400"), more=stroke("#FFC629", r * .16)) +
            star(cx, cy - r * .04, r * .55, "#FFF3B8", more=stroke("#FFF3B8", r * .1)))


def grey_star(cx, cy, r):
    return (star(cx, cy + r * .1, r, INK, more=stroke(INK, r * .4)) +
            star(cx, cy, r, down("#24386B", "#3A558F"), more=stroke("#3A558F", r * .16)))


def coin(cx, cy, r):
    return (circle(cx, cy + r * .12, r, "#8F5600") +
            circle(cx, cy, r, down("#FFE27A", "#FFB21A"), stroke("#8F5600", r * .1)) +
            circle(cx, cy, r * .7, down("#F6A400", "#FFCB45")) +
            path("M%g %gl%g %gl%g %g" % (cx - r * .34, cy - r * .3, r * .34, r * .62, r * .34, -r * .62), "none",
                 stroke("#FFF1B0", r * .26)) +
            path("M%g %ga%g %g 0 0 1 %g %g" % (cx - r * .82, cy - r * .1, r * .83, r * .83, r * .5, -r * .62), "none",
                 stroke("#FFF", r * .1, .8)))


def gem(cx, cy, r):
    p = lambda *q: "M" + "L".join("%g %g" % (cx + r * a, cy + r * b) for a, b in q) + "Z"
    whole = p((-1, -.2), (-.55, -.8), (.55, -.8), (1, -.2), (0, .95))
    return (path(whole, "#0A7C63", stroke("#0B4A4A", r * .2)) + path(whole, down("#7DFFD0", "#16C98D")) +
            path(p((-.45, -.2), (.45, -.2), (0, .95)), "#31E3A6") +
            path(p((-.45, -.2), (-.55, -.8), (0, -.8)), "#C9FFEB") +
            path(p((.45, -.2), (1, -.2), (0, .95)), "#0FA877") + path(p((-.45, -.2), (.45, -.2), (0, -.8)), "#9DFFDC"))


def cash(cx, cy, r):
    return (rect(cx - r, cy - r * .62, r * 2, r * 1.24, r * .2, "#1E7A36", stroke("#124B25", r * .14)) +
            rect(cx - r, cy - r * .62, r * 2, r * 1.1, r * .2, down("#9BF08A", "#4CC75B")) +
            rect(cx - r * .8, cy - r * .44, r * 1.6, r * .76, r * .12, "none", stroke("#1E7A36", r * .09, .7)) +
            circle(cx, cy - r * .05, r * .3, "#E9FFD9") + star(cx, cy - r * .05, r * .2, "#2A9A48"))


def cup(cx, cy, r):
    """The trophy that is counted: points of the ranking."""
    d = lambda form, *v: form % tuple(cx + r * q if i % 2 == 0 else cy + r * q for i, q in enumerate(v))
    o = stroke("#7A4600", r * .16)
    bowl = d("M%g %gL%g %gC%g %g %g %g %g %gC%g %g %g %g %g %gZ", -.6, -.85, .6, -.85, .6, .1, .3, .3, 0, .3, -.3, .3,
             -.6, .1, -.6, -.85)
    arms = d("M%g %gC%g %g %g %g %g %gM%g %gC%g %g %g %g %g %g", -.55, -.6, -1.1, -.7, -1.0, 0, -.4, .05, .55, -.6, 1.1,
             -.7, 1.0, 0, .4, .05)
    foot = d("M%g %gL%g %gL%g %gL%g %gL%g %gL%g %gL%g %gL%g %gZ", -.14, .2, .14, .2, .14, .5, .5, .6, .5, .9, -.5, .9,
             -.5, .6, -.14, .5)
    return (path(arms, "none", stroke("#7A4600", r * .34)) + path(foot, "#7A4600", o) + path(bowl, "#7A4600", o) +
            path(arms, "none", stroke("#FFB21A", r * .16)) + path(foot, down("#FFB21A", "#F08A00")) +
            path(bowl, down("#FFE98C", "#FFAE12")) + star(cx, cy - r * .33, r * .3, "#FFFBE0"))


def shield_path(cx, cy, r):
    curves = ((0, -1), (.3, -.8, .6, -.74, .9, -.76), (.95, .2, .7, .75, 0, 1.06), (-.7, .75, -.95, .2, -.9, -.76),
              (-.6, -.74, -.3, -.8, 0, -1))
    return "".join(("C" if n else "M") + " ".join("%g" % ((cy if i % 2 else cx) + r * a) for i, a in enumerate(c))
                   for n, c in enumerate(curves)) + "Z"


def shield(cx, cy, r, c, mark=None, trim=("#FFF3C4", "#E59A12")):
    """League badge; the mark defaults to a star."""
    inner = star(cx, cy, r * .42, WHITE, more=stroke(WHITE, r * .08)) if mark is None else mark
    return (path(shield_path(cx, cy, r), INK, stroke(INK, r * .2)) + path(shield_path(cx, cy, r), down(*trim)) +
            path(shield_path(cx, cy, r * .8), down(light(c, .25), dark(c, .2))) +
            path(shield_path(cx, cy, r * .8), across("#FFF/.22", ("#FFF/.22", .5), ("#FFF/0", .5), "#FFF/0")) + inner)
