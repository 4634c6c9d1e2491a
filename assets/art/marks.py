"""Marks from the npm packages: icons, flags, and letters as outlines, since a picture can't count on fonts."""
import base64
import functools
import os
import re
import struct
from svg import *

MODULES = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "node_modules")
# Lines, not surfaces: their bold weight reads better than the filled one.
THIN = {"x", "plus", "minus", "list", "arrow-left", "arrow-right", "arrow-up", "arrow-down", "check", 
        "arrows-clockwise", "arrow-clockwise", "dots-three"}


@functools.cache
def outline_of(icon):
    weight = "bold" if icon in THIN else "fill"
    with open("%s/@phosphor-icons/core/assets/%s/%s-%s.svg" % (MODULES, weight, icon, weight)) as file:
        return re.search(r'<path d="([^"]+)"', file.read())[1]


def icon(name, cx, cy, size, fill=WHITE, outline=None, width=0, drop=0):
    """A flat icon; an outline of that width, repeated drop lower, makes it a sticker that stands on pictures."""
    d, s, out = outline_of(name), size / 256, ""
    if outline:
        for dy in ([drop] if drop else []) + [0]:
            out += group(path(d, outline, stroke(outline, (width or size * .1) * 2 / s)), cx - size / 2, cy - size / 2 +
                         dy, s)
    return out + group(path(d, fill), cx - size / 2, cy - size / 2, s)


def picture_of_flag(code, shape, x, y, w, h):
    with open("%s/flag-icons/flags/%s/%s.svg" % (MODULES, shape, code), "rb") as file:
        data = base64.b64encode(file.read()).decode()
    return '<image x="%g" y="%g" width="%g" height="%g" xlink:href="data:image/svg+xml;base64,%s"/>' % (x, y, w, h,
            data)


def flag(code, x, y, w, r=10):
    """A flag of 4 to 3 with round corners, a shine and an ink line."""
    h = w * .75
    shine = rect(x, y, w, h * .45, 0, down("#FFF/.28", "#FFF/0"))
    return (clipped(rect(x, y, w, h, r), picture_of_flag(code, "4x3", x, y, w, h) + shine) +
            rect(x, y, w, h, r, "none", stroke(INK, max(3, w * .03))))


class Letters:
    """The outlines of a TrueType font, as paths on a baseline at y = 0 for a size of 1."""

    def __init__(self, file):
        with open(os.path.join(MODULES, file), "rb") as font:
            self.data = font.read()
        self.tables = {}
        for i in range(12, 12 + 16 * self.u16(4), 16):
            self.tables[self.data[i:i + 4].decode()] = struct.unpack(">L", self.data[i + 8:i + 12])[0]
        self.em = self.u16(self.tables["head"] + 18)
        self.cap = self.u16(self.tables["OS/2"] + 88) / self.em
        self.glyphs = self.read_map()

    def u16(self, at): return struct.unpack(">H", self.data[at:at + 2])[0]
    def i16(self, at): return struct.unpack(">h", self.data[at:at + 2])[0]

    def read_map(self):
        """Character to glyph, for the characters of format 4 (the basic plane)."""
        table, glyphs = self.tables["cmap"], {}
        for k in range(self.u16(table + 2)):
            at = table + struct.unpack(">L", self.data[table + 8 + 8 * k:table + 12 + 8 * k])[0]
            if self.u16(at) != 4:
                continue
            n = self.u16(at + 6)
            for s in range(0, n, 2):
                last, first, delta = self.u16(at + 14 + s), self.u16(at + 16 + n + s), self.u16(at + 16 + 2 * n + s)
                where = at + 16 + 3 * n + s
                for c in range(first, min(last, 0xFFFE) + 1):
                    g = self.u16(where + self.u16(where) + 2 * (c - first)) if self.u16(where) else c
                    glyphs[c] = (g + delta) & 0xFFFF if g else 0
            return glyphs
        raise ValueError("no character map")

    def advance(self, letter):
        many = self.u16(self.tables["hhea"] + 34)
        return self.u16(self.tables["hmtx"] + 4 * min(self.glyphs[ord(letter)], many - 1)) / self.em

    def contours(self, glyph):
        long = self.u16(self.tables["head"] + 50)
        size, loca = (4, self.tables["loca"]) if long else (2, self.tables["loca"])
        place = lambda i: struct.unpack(">L",
                                        self.data[loca + 4 * i:loca + 4 * i + 4])[0] if long else 2 * self.u16(loca +
                                                size * i)
        at = self.tables["glyf"] + place(glyph)
        if place(glyph) == place(glyph + 1):
            return []
        n = self.i16(at)
        if n < 0:
            raise ValueError("composed glyphs aren't read")
        ends = [self.u16(at + 10 + 2 * i) for i in range(n)]
        at += 10 + 2 * n
        at += 2 + self.u16(at)
        flags = []
        while len(flags) <= ends[-1]:
            f = self.data[at]
            at += 1
            repeat = 1
            if f & 8:
                repeat += self.data[at]
                at += 1
            flags += [f] * repeat
        axes = []
        for short, same in ((2, 16), (4, 32)):
            value, values = 0, []
            for f in flags:
                if f & short:
                    value += self.data[at] if f & same else -self.data[at]
                    at += 1
                elif not f & same:
                    value += self.i16(at)
                    at += 2
                values.append(value)
            axes.append(values)
        points = [(x / self.em, -y / self.em, f & 1) for x, y, f in zip(*axes, flags)]
        return [points[a:b + 1] for a, b in zip([0] + [e + 1 for e in ends], ends)]

    def outline(self, letter, x=0, y=0, size=1):
        """A quadratic path; between two control points lies an unwritten point on the line."""
        d = ""
        at = lambda p: "%.2f %.2f" % (x + p[0] * size, y + p[1] * size)
        middle = lambda a, b: ((a[0] + b[0]) / 2, (a[1] + b[1]) / 2, 1)
        for points in self.contours(self.glyphs[ord(letter)]):
            full = []
            for a, b in zip(points, points[1:] + points[:1]):
                full += [a] if a[2] or b[2] else [a, middle(a, b)]
            start = next(i for i, p in enumerate(full) if p[2])
            full = full[start:] + full[:start]
            d, i = d + "M" + at(full[0]), 1
            while i < len(full):
                if full[i][2]:
                    d, i = d + "L" + at(full[i]), i + 1
                else:
                    d, i = d + "Q" + at(full[i]) + " " + at(full[(i + 1) % len(full)]), i + 2
            d += "Z"
        return d

    def word(self, text, cx, cy, size, spacing=0):
        """A word's outline whose capitals are centred on (cx, cy)."""
        widths = [self.advance(c) * size + spacing for c in text]
        x, d = cx - (sum(widths) - spacing) / 2, ""
        for c, w in zip(text, widths):
            d += self.outline(c, x, cy + self.cap * size / 2, size)
            x += w
        return d


@functools.cache
def head_font(): return Letters("@expo-google-fonts/lilita-one/400Regular/LilitaOne_400Regular.ttf")
