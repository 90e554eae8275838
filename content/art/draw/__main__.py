"""Writes every picture of the game: python3 content/art/draw [--sheet]

Each file beside this one that has PICTURES is a subject."""
import sys
from importlib import import_module
from pathlib import Path

from sheet import draw_sheet

HERE = Path(__file__).resolve().parent
ART = HERE.parent

for source in sorted(HERE.glob("[a-z]*.py")):
    for name, paint in getattr(import_module(source.stem), "PICTURES", {}).items():
        file = ART / (name + ".svg")
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(paint().text())
if "--sheet" in sys.argv:
    draw_sheet(ART)
