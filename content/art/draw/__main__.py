"""Writes every picture of the game: python3 content/art/draw [--sheet]

Each file beside this one that has PICTURES is a subject. What none of them draws any more is deleted, unless it was
never committed."""
import sys
from importlib import import_module
from pathlib import Path

from sheet import draw_sheet

HERE = Path(__file__).resolve().parent
ART = HERE.parent
sys.path.append(str(ART.parent.parent / "scripts"))
from left_over import take_out

drawn = set()
for source in sorted(HERE.glob("[a-z]*.py")):
    for name, paint in getattr(import_module(source.stem), "PICTURES", {}).items():
        file = ART / (name + ".svg")
        if file in drawn:
            sys.exit(f"{source.name}: {name} is drawn twice")
        drawn.add(file)
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(paint().text())

for file in sorted(set(ART.rglob("*.svg")) - drawn):
    take_out(file, "delete it, or add its function")
if "--sheet" in sys.argv:
    draw_sheet(ART)
