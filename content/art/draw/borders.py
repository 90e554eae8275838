"""The board's border in pieces: a strip along each side, and what fills the corners of holes."""
from brush import *
from tiles import LIP, RIM, RIM_LIGHT, RIM_LINE, spawner_mark

WIDE, TURNS = 13, {"topside": 0, "rightside": 90, "botside": 180, "leftside": 270}


def strip(start, end, first_round, last_round):
    """Lies above the line y = 0, from start to end; a round end goes around the corner."""
    seam = 1  # strips that go on overlap by as much
    start, end = start - (0 if first_round else seam), end + (0 if last_round else seam)
    left, right = start - (WIDE if first_round else 0), end + (WIDE if last_round else 0)
    a, b = (WIDE if first_round else 0), (WIDE if last_round else 0)
    begun = f"A{a} {a} 0 0 1 {left + a} {-WIDE}" if a else f"V{-WIDE}"
    ended = f"H{right - b}" + (f"A{b} {b} 0 0 1 {right} 0" if b else "")
    line = (f"M{left} 0{begun}" if a else f"M{left} {-WIDE}") + ended  # open where the next one goes on
    return (f'<path d="M{left} 0{begun}{ended}V0z" fill="{RIM}"/>' + stroke(line, RIM_LINE, 3).replace('stroke-linecap="round"', 'stroke-linecap="butt"')
            + f'<path d="M{start}-9.5H{end}" stroke="{RIM_LIGHT}" stroke-width="3" fill="none"/><path d="M{start} 0H{end}" stroke="{LIP}" stroke-width="3" fill="none"/>')


def border(side, first, last):
    """Ends are named from left to right or from top to bottom."""
    def paint():
        swapped = side in ("botside", "leftside")
        ends = (last, first) if swapped else (first, last)
        return Brush(176).add(f'<g transform="rotate({TURNS[side]})">' + strip(-64, 64, *(end == "rounded" for end in ends)) + "</g>")
    return paint


def inner(side, corner, is_round):
    """Half a side, in a hole; it ends at the hole's corner."""
    def paint():
        turn = TURNS[{"topside": "botside", "botside": "topside", "leftside": "rightside", "rightside": "leftside"}[side]]
        is_first = (side, corner) in (("topside", "right"), ("botside", "left"), ("leftside", "top"), ("rightside", "bot"))
        x, y = {"topside": (0, -32), "botside": (0, 32), "leftside": (-32, 0), "rightside": (32, 0)}[side]
        return Brush(112).add(f'<g transform="translate({x} {y}) rotate({turn})">' + strip(-32, 32, is_round and is_first, is_round and not is_first) + "</g>")
    return paint


def inner_corner(x, y):
    """Two sides that meet in a hole."""
    def paint():
        r = 16
        bend = f"M-32-32H32V{WIDE - 32}H{WIDE + r - 32}A{r} {r} 0 0 0 {WIDE - 32} {WIDE + r - 32}V32H-32z"
        line = f"M32 {WIDE - 32}H{WIDE + r - 32}A{r} {r} 0 0 0 {WIDE - 32} {WIDE + r - 32}V32"
        return Brush(76).add(f'<g transform="scale({x} {y})">' + shape(bend, RIM) + stroke(line, RIM_LINE, 3) + stroke("M32-32H-32V32", LIP, 3) + "</g>")
    return paint


# Pressed into the floor of a square, to be found when it is empty.
PAW = ellipse(0, 3, 6, 5) + "".join(circle(x, y, 2.2) for x, y in ((-7, -3), (-2.6, -7), (2.6, -7), (7, -3)))
DETAILS = (PAW, bumps(0, 0, 7, 5, .35), star(0, 0, 9, 4.5), "M-10 0C-5-7 5-7 10 0C5 7-5 7-10 0z",
           bumps(0, 0, 7, 4, .4), "M0 8C-14-2-7-10 0-3C7-10 14-2 0 8z", "M4-9A9 9 0 1 0 9 4A8 8 0 0 1 4-9z", PAW)


def detail(number):
    return lambda: Brush(30).add(shape(DETAILS[number], "#fff", ' opacity=".16"'))


def quarter(*strips):
    """A quarter of a square with the outline that it has, up to the left; the others are turned."""
    return lambda turn: lambda: Brush(112).add(f'<g transform="rotate({turn})">' + "".join(f'<g transform="{place}">' + strip(*how) + "</g>" for place, how in strips) + "</g>")


ABOVE, BESIDE = "translate(0-32)", "translate(-32 0) rotate(-90)"
OUTER = quarter((ABOVE, (-32, 32, True, False)), (BESIDE, (-32, 32, False, True)))
LYING, STANDING = quarter((ABOVE, (-32, 32, False, False))), quarter((BESIDE, (-32, 32, False, False)))


def plain_quarter(colour, alpha=1):
    return lambda: Brush(66).add(f'<path d="M-32.6-32.6H32.6V32.6H-32.6z" fill="{colour}" opacity="{alpha}"/>')


ENDS = ("rounded", "straight")
PICTURES = {
    **{f"borders/cell_{side}_{first}-{last}": border(side, first, last) for side in TURNS for first in ENDS for last in ENDS},
    **{f"borders/cell_inner_{end}_{side}-{corner}": inner(side, corner, end == "rounded") for end in ENDS
       for side, corners in (("topside", ("left", "right")), ("botside", ("left", "right")), ("leftside", ("top", "bot")), ("rightside", ("top", "bot"))) for corner in corners},
    **{f"borders/cell_inner_corner_{name}": inner_corner(x, y) for name, x, y in (("top-left", 1, 1), ("top-right", -1, 1), ("bot-left", 1, -1), ("bot-right", -1, -1))},
    **{f"borders/quarter_out_{name}": OUTER(turn) for name, turn in (("left-up", 0), ("right-up", 90), ("right-down", 180), ("left-down", 270))},
    "borders/quarter_vert_left-up": STANDING(0), "borders/quarter_vert_right-up": STANDING(180), "borders/quarter_hor_right-up": LYING(0), "borders/quarter_hor_right-down": LYING(180),
    "borders/quarter_fill": plain_quarter("#64548a"), "borders/quarter_chess": plain_quarter("#fff", .05),
    **{f"borders/cell_border-detail-{n}": detail(n) for n in range(8)}, **{f"borders/custom_spawner_{n}": spawner_mark(n) for n in (1, 2, 3)},
}
