#!/usr/bin/env python3
"""generate.py FOLDER: draws every sprite of the game as an SVG in FOLDER, with sprites.txt as their list."""
import importlib
import pkgutil
import sys

sys.dont_write_bytecode = True  # the sources' folders stay clean

import sheets
import sprites

for module in pkgutil.iter_modules(sheets.__path__):
    importlib.import_module("sheets." + module.name).draw()
sprites.write(sys.argv[1])
