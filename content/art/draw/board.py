"""What lies under and around the pieces."""
from brush import *

CELL_LIGHT = "#586a9e"
CELL_DARK = "#4e5f93"


def cell(colour):
    """A plain square: neighbours meet without a seam, the board's frame rounds the corners."""
    def paint():
        b = Brush()
        b.add(f'<path d="M-64-64H64V64H-64z" fill="{colour}"/>')
        return b
    return paint


PICTURES = {
    "board/cell_light": cell(CELL_LIGHT),
    "board/cell_dark": cell(CELL_DARK),
}
