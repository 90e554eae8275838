"""What is said: bubbles that stretch, with a tail towards who says it."""
from brush import *

TALK = "M-34-50H46A30 30 0 0 1 76-20V22A30 30 0 0 1 46 52H-26A30 30 0 0 1-56 22V-12Q-58-36-78-46Q-64-52-34-50z"


def bubble(hue, paper, side):
    """From the left; what the player says is its mirror."""
    def paint():
        b = Brush(176, 124)
        b.border = (60, 44, 44, 52) if side > 0 else (44, 44, 60, 52)
        said, shadow = Brush(), shape(TALK, INK, ' opacity=".22"')
        said.add(f'<g transform="translate(0 6)">{shadow}</g>')
        said.solid(TALK, hue, line=4, rim=7, shade=7, fill=paper, outline=tone(hue, LINE))
        return b.absorb(said, f"scale({side} 1)")
    return paint


def dots():
    """Somebody is writing: one of three."""
    return Brush(28).solid(circle(0, 0, 10), "briar", line=0, rim=4, shade=4)


def corners():
    """Lie over a picture that somebody sends, in the colour of its bubble."""
    b = Brush(96)
    b.border = (26, 26, 26, 26)
    return b.add(shape("M-48-48H48V48H-48z" + box(0, 0, 94, 94, 16), "#fff", ' fill-rule="evenodd"'))


def price():
    b = Brush(96, 58)
    b.border = (28, 0, 28, 0)
    return b.solid(box(0, 0, 88, 50, 25), "cream", line=4, rim=5, shade=5, fill="#fff6e2", outline=tone("green", LINE))


def name_plate():
    """Who says it; over the upper edge of the words."""
    b = Brush(160, 92)
    b.border = (44, 0, 44, 0)
    return b.solid(box(0, 0, 150, 78, 36), "briar", line=4, rim=8, shade=8, fill="url(#briar-flat)")


def new_mark():
    """Somebody has said something that nobody has read."""
    b = Brush(72)
    b.solid(circle(0, 0, 28), "red", line=4.5, rim=6, shade=7)
    return b.add(stroke("M0-13V3", "#fff", 8) + dot(0, 14, 4.6, "#fff"))


PICTURES = {
    "hud/bubble_theirs": bubble("wood", "#fff6e2", 1), "hud/bubble_mine": bubble("green", "#d9f4a6", -1), "hud/typing_dot": dots, "hud/new_mark": new_mark, "hud/name_plate": name_plate,
    "hud/answer_price": price, "hud/picture_corners": corners,
}
