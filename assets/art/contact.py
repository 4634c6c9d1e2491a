#!/usr/bin/env python3
"""contact.py OUT.png [WORD...]: a sheet of the sprites whose atlas or name holds one of the words, to look at them.

Builds nothing: run the target `assets` first.
"""
import os
import shutil
import subprocess
import sys

BUILD = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "build", "bake")
DRAWINGS = os.path.join(BUILD, "drawings")
WIDTH, GAP, CELL = 2400, 16, 240

out, words = sys.argv[1], sys.argv[2:]
x = y = GAP
row, body = 0, ""
with open(os.path.join(DRAWINGS, "sprites.txt")) as file:
    for line in file:
        atlas, name, svg, w, h, *_ = line.split()
        if words and not any(word in atlas or word in name for word in words):
            continue
        k = min(1, CELL / max(int(w), int(h)))
        w, h = int(w) * k, int(h) * k
        cell = max(w, len(name) * 10)
        if x + cell > WIDTH - GAP:
            x, y, row = GAP, y + row + 44, 0
        body += '<image x="%g" y="%g" width="%g" height="%g" xlink:href="%s"/>' % (x, y, w, h, svg)
        body += '<text x="%g" y="%g" font-family="DejaVu Sans" font-size="16" fill="#FFF">%s</text>' % (x, y + h + 20,
                name)
        x, row = x + cell + GAP, max(row, h)
height = y + row + 44
folder = os.path.join(DRAWINGS, "contact")
os.makedirs(folder, exist_ok=True)
with open(os.path.join(DRAWINGS, "contact.svg"), "w") as file:
    file.write('<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
               'width="%d" height="%d">'
               '<rect width="100%%" height="100%%" fill="#4C78B8"/>%s</svg>' % (WIDTH, height, body))
with open(os.path.join(folder, "sprites.txt"), "w") as file:
    file.write("- contact ../contact.svg %d %d 0 0 0 0\n" % (WIDTH, height))
subprocess.run([os.path.join(BUILD, "program", "bake"), folder, folder], check=True)
shutil.copy(os.path.join(folder, "sprites", "contact.png"), out)
