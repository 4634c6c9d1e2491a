#!/usr/bin/env python3
"""generate.py FOLDER: draws every sprite of the game as an SVG in FOLDER, with sprites.txt as their list."""
import sys
import sprites
import ui

ui.draw()
sprites.write(sys.argv[1])
