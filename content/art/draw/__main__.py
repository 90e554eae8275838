"""Writes every picture of the game: python3 content/art/draw [--sheet]

Each file beside this one that has PICTURES is a subject. What none of them draws any more is deleted, unless it was
never committed."""
import sys
from importlib import import_module
from pathlib import Path

HERE = Path(__file__).resolve().parent
ART = HERE.parent
sys.path.append(str(ART.parent.parent / "scripts"))
from left_over import take_out  # noqa: E402
from sheet import draw_sheet  # noqa: E402
from slips import place_in  # noqa: E402


def made_by(source, make, what=""):
    try:
        return make()
    except Exception as error:
        sys.exit(what + place_in(source.name, error))


def text_of(paint):
    picture = paint()
    if not picture:
        raise ValueError("its function gives no picture back, as with return b")
    return picture.text()


drawn = set()
for source in sorted(HERE.glob("[a-z]*.py")):
    pictures = made_by(source, lambda: getattr(import_module(source.stem), "PICTURES", {}))
    for name, paint in pictures.items():
        file = ART / (name + ".svg")
        if file in drawn:
            sys.exit(f"{source.name}: {name} is drawn twice")
        drawn.add(file)
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(made_by(source, lambda: text_of(paint), f"{name}: "))

for file in sorted(set(ART.rglob("*.svg")) - drawn):
    take_out(file, "delete it, or add its function")
if "--sheet" in sys.argv:
    draw_sheet(ART)
