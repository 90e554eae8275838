"""Puts all pictures on one page to look at: content/art/sheet.png. Needs rsvg-convert."""
import re
import subprocess
import tempfile

from board import CELL_DARK, CELL_LIGHT

COLUMNS, CELL = 20, 76
PARTS = {"borders", "covers", "frames", "iced", "joined", "layers"}  # of other pictures, or those once more


def lay_out(art):
    """Pictures by folder, small things in cells; what is bigger than a piece stands in the same cell, made smaller."""
    placed, row = [], 0
    for folder in sorted({file.parent for file in art.rglob("*.svg")}):
        if folder.name in PARTS:
            continue
        for i, file in enumerate(sorted(folder.glob("*.svg"))):
            placed.append((i % COLUMNS, row + i // COLUMNS, file))
        row = placed[-1][1] + 1
    return placed, row


def draw_sheet(art):
    placed, rows = lay_out(art)
    parts = []
    for column, row, file in placed:
        width, height = (float(re.search(rf'{side}="([\d.]+)"', file.read_text())[1]) for side in ("width", "height"))
        scale = (CELL - 6) / max(width, height, 96)
        x, y = (column + .5) * CELL, (row + .5) * CELL
        colour = CELL_LIGHT if (column + row) % 2 else CELL_DARK
        parts.append(f'<path d="M{column * CELL} {row * CELL}h{CELL}v{CELL}h{-CELL}z" fill="{colour}"/>'
                     f'<image href="{file.relative_to(art)}" x="{x - width * scale / 2:g}" y="{y - height * scale / 2:g}" '
                     f'width="{width * scale:g}" height="{height * scale:g}"/>')
    page = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{COLUMNS * CELL}" height="{rows * CELL}">'
            f'<path d="M0 0h{COLUMNS * CELL}v{rows * CELL}H0z" fill="{CELL_DARK}"/>{"".join(parts)}</svg>')
    with tempfile.NamedTemporaryFile("w", dir=art) as file:  # no .svg, which a build beside this would take for a picture
        file.write(page)
        file.flush()
        subprocess.run(["rsvg-convert", file.name, "-o", art / "sheet.png"], check=True)
