"""What the player earns for a good match. A bonus is a toy, never an animal."""
from brush import *
from marbles import airy

BOLT = "M10-52L-26 4Q-29 10-22 10H-3L-13 46Q-14 54-7 49L29-8Q32-14 25-14H7L19-47Q20-56 10-52z"


def spring(standing):
    way = turned if standing else str
    b = Brush()
    back = "".join(f"M{x + 5}-24L{x + 10} 24" for x in (-24, -10, 4))
    front = "".join(f"M{x - 5} 24L{x + 5}-24" for x in (-24, -9, 6, 21))
    b.add(stroke(way(back), tone("gold", LINE), 14) + stroke(way(back), tone("gold", DEEP), 7))
    b.add(stroke(way(front), tone("gold", LINE), 17) + stroke(way(front), tone("gold", BASE), 10))
    b.add(stroke(way(front), tone("gold", SHINE), 3, ' transform="translate(-2-1)"'))
    for s in (-1, 1):
        b.solid(way(f"M{s * 57}-5Q{s * 61} 0 {s * 57} 5L{s * 36} 35Q{s * 29} 42 {s * 28} 32V-32Q{s * 29}-42 {s * 36}-35z"), "pink",
                detail=stroke(way(f"M{s * 37}-13L{s * 47} 0L{s * 37} 13"), tone("pink", LINE), 11) + stroke(way(f"M{s * 37}-13L{s * 47} 0L{s * 37} 13"), "#fff", 6.5))
    return b


def bomb(size):
    r, belt = {2: (37, None), 3: (43, "teal"), 4: (48, "red"), 0: (43, None)}[size]
    y = 12
    b = Brush()
    b.add(stroke(f"M0 {y - r}C2 {y - r - 18} 14 {y - r - 20} 24 {y - r - 11}", tone("wood", LINE), 10)
          + stroke(f"M0 {y - r}C2 {y - r - 18} 14 {y - r - 20} 24 {y - r - 11}", tone("wood", LIGHT), 4.5))
    detail = ""
    if belt:
        detail = (stroke(f"M{-r - 4} {y + 3}C{-r / 2} {y + 17} {r / 2} {y + 17} {r + 4} {y + 3}", tone("night", LINE), 22)
                  + stroke(f"M{-r - 4} {y + 3}C{-r / 2} {y + 17} {r / 2} {y + 17} {r + 4} {y + 3}", f"url(#{belt})", 15))
    b.solid(circle(0, y, r), "night", detail=detail, rim=7)
    b.solid(box(0, y - r + 1, 26, 12, 5), "gold", line=3, rim=4, shade=5)
    if size == 4:
        b.solid(star(0, y + 12, 21, 10.5), "gold", line=4, rim=4, shade=4)
    elif size == 3:
        b.solid(circle(0, y + 13, 9), "gold", line=3, rim=4, shade=4)
    elif size == 0:
        b.add(question(0, y, 18, "#fff", tone("night", LINE)))
    b.gloss(-r * .42, y - r * .45, r * .34, r * .17, -36)
    flame = 10 + size
    b.solid(star(27, y - r - 9, flame, flame * .5, 6, -76), "gold", line=3, rim=0, shade=0, fill="#fff3a0", outline="#ff8a1f")
    return b


def kite():
    b = Brush()
    b.add(stroke("M18 30C20 42 32 34 37 42C41 50 47 47 52 54", tone("wood", LINE), 4.5))
    for x, y, turn, hue in ((27, 38, 10, "red"), (46, 49, 40, "teal")):
        b.add(f'<path transform="translate({x} {y}) rotate({turn})" d="M0 0L-8-7Q-13-8-13 0T-8 7zM0 0L8-7Q13-8 13 0T8 7z" fill="{tone(hue, BASE)}" '
              f'stroke="{tone(hue, LINE)}" stroke-width="3" stroke-linejoin="round"/>')
    b.solid("M-46-55Q-54-56-53-48L-47 7Q-46 13-41 16L13 34Q22 37 21 28L42-27Q44-33 37-35z", "cream", line=4, outline="#5a2c70",
            detail=shape("M-60-60L-12-10L60-44V-60z", tone("red", BASE)) + shape("M-12-10L60-44V60H24z", tone("gold", BASE))
            + shape("M-12-10L24 60H-60V14z", tone("blue", LIGHT)) + shape("M-12-10L-60 14V-60z", tone("teal", BASE))
            + stroke("M-52-55L20 34M-46 14L42-35", "#fff7df", 4.5))
    b.gloss(-30, -41, 12, 5, 0, .6)
    return b


def lightning():
    b = Brush()
    b.solid(bumps(0, 0, 47, 10, .12), "cream", fill="url(#pearl)", outline="#4a2b72", detail=dot(0, 0, 36, "#fff", more=' opacity=".35"'))
    b.solid(BOLT, "gold", line=4.5, rim=6, shade=6)
    return b.gloss(-28, -30, 13, 5, -42)


def preview(path, filled=True):
    """On a marble whose group would make this bonus: white on the round back."""
    fill = "#fff" if filled else "none"
    return lambda: Brush(64).add(f'<path d="{path}" fill="{fill}" stroke="#fff" stroke-width="5" stroke-linejoin="round" stroke-linecap="round"/>')


def kite_sign():
    """A kite with its tail: it flies to somewhere."""
    tail = stroke("M0 12Q8 9 7 15T15 18", "#fff", 3)
    return Brush(64).add('<g transform="rotate(-24) scale(1.12) translate(0-2)">' + tail + shape("M0-20L13-6L0 12L-13-6z", "#fff", ' stroke="#fff" stroke-width="4" stroke-linejoin="round"')
                         + stroke("M0-20V11M-13-6H13", tone("night", BASE), 2.8) + "</g>")


def preview_back():
    return Brush(64).add(dot(0, 0, 30, "#fff", more=' opacity=".9"') + dot(0, 0, 26, tone("night", BASE)))


ARROWS = "M-17 0H17M-11-8L-19 0L-11 8M11-8L19 0L11 8"

HUE_OF = {"firefly": "teal", "pig": "pink", "red_bird": "red", "mouse": "blue", "owl": "purple", "cat": "slate",
          "chicken": "yellow", "rabbit": "cream", "frog": "green", "fox": "orange"}

DRAWN = {
    "pieces/spring_horizontal": lambda: spring(False),
    "pieces/spring_vertical": lambda: spring(True),
    "pieces/evo_bomb_2": lambda: bomb(2),
    "pieces/evo_bomb_3": lambda: bomb(3),
    "pieces/evo_bomb_4": lambda: bomb(4),
    "pieces/evo_bomb_random": lambda: bomb(0),
    "pieces/kite_bonus": kite,
    "pieces/lightning": lightning,
    "pieces/preview_back": preview_back,
    "pieces/preview_line_horizontal": preview(ARROWS, False),
    "pieces/preview_line_vertical": preview(turned(ARROWS), False),
    "pieces/preview_kite": kite_sign,
    "pieces/preview_bomb": preview(circle(-2, 4, 12) + "M6-7L10-11L16-9"),
    "pieces/preview_lightning": preview("M4-17L-9 3H0L-4 17L10-4H1z"),
}
PICTURES = {name: paint if "preview" in name else airy(paint) for name, paint in DRAWN.items()}
