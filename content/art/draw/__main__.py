"""Writes every picture of the game: python3 content/art/draw [--sheet]

Each file beside this one that has PICTURES is a subject. What none of them draws any more is deleted, unless it was
never committed."""
import subprocess
import sys
from importlib import import_module
from pathlib import Path

from sheet import draw_sheet

HERE = Path(__file__).resolve().parent
ART = HERE.parent

drawn = set()
for source in sorted(HERE.glob("[a-z]*.py")):
    for name, paint in getattr(import_module(source.stem), "PICTURES", {}).items():
        file = ART / (name + ".svg")
        if file in drawn:
            sys.exit(f"{source.name}: {name} is drawn twice")
        drawn.add(file)
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(paint().text())

listed = subprocess.run(["git", "ls-files", "-z", "--others", "--modified", ART], cwd=ART, capture_output=True, text=True)
uncommitted = {ART / name for name in listed.stdout.split("\0")} if listed.returncode == 0 else set(ART.rglob("*.svg"))
for file in sorted(set(ART.rglob("*.svg")) - drawn):
    if file in uncommitted:
        print(f"{file.relative_to(ART)} is drawn by none of the subjects: delete it, or add its function")
    else:
        file.unlink()
        print(f"{file.relative_to(ART)} is deleted, as nothing draws it any more")
if "--sheet" in sys.argv:
    draw_sheet(ART)
