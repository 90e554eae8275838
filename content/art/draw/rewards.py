"""What the player gets for waiting and watching."""
from brush import *
from hud import PLAY


def video():
    """Says that something costs no more than a look: a screen with curtains of light."""
    b = Brush()
    b.solid(box(0, 0, 94, 76, 17), "blue", rim=8, shade=9, detail=f'<path d="{box(0, 0, 70, 52, 9)}" fill="{tone("blue", DEEP)}" opacity=".55"/>')
    return b.add(f'<g transform="scale(.8)">{PLAY}</g>').gloss(-29, -23, 9, 4.5, -24)


PICTURES = {"hud/video": video}
