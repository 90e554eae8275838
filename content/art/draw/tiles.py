"""What joins its neighbours: the board's cells and rim, hedges, trays and belts."""
from board import CELL_LIGHT
from brush import *

UP, RIGHT, DOWN, LEFT = "up", "right", "down", "left"
SIDES = (UP, RIGHT, DOWN, LEFT)
RIM_LINE, RIM_THICK, RIM, RIM_LIGHT, LIP = "#5d3340", "#c98a5e", "#f3d3a0", "#fff6df", "#33244d"


def gradient(b, name, colour, *pairs, to):
    """A shade of one colour: pairs of offset and alpha."""
    b.defs.append(linear(name, *((at, colour, alpha) for at, alpha in pairs), to=to))
    return f"url(#{name})"


# --- the rim: each picture lies under every cell, one after the other; what sticks out is the board's frame

def rim(size, colour, x=0, y=0, tall=0):
    # The sides are as long as the cell, less a little; there the corners begin at an angle. So the soft edges of two
    # neighbours add up to one, without a notch or a tick between them.
    side, r = 125.4, (size - 125.4) / 2
    bend = f"a{r * 1.4:g} {r * 1.4:g} 0 0 1"
    path = (f"M{x - side / 2:g} {y - size / 2:g}h{side}{bend} {r:g} {r:g}v{side + tall:g}{bend} {-r:g} {r:g}"
            f"h{-side}{bend} {-r:g} {-r:g}v{-side - tall:g}{bend} {r:g} {-r:g}z")
    return lambda: Brush(192).add(f'<path d="{path}" fill="{colour}"/>')


# --- a cell of tiles: a tile is 100 x 100; sides and corners lie on the neighbouring square

def cell_tile():
    b = Brush(100)
    return b.add(f'<path d="M-50-50H50V50H-50z" fill="{CELL_LIGHT}"/><path d="{box(0, 0, 94, 94, 13)}" fill="#fff" opacity=".055"/>'
                 + stroke("M-38-46.5H38", "#fff", 1.6, ' opacity=".14"'))


def cell_side(side):
    """The rim's shadow on the upper and left edge of the cell, its light on the lower and right one."""
    def paint():
        b = Brush(140)
        turn = {UP: 0, RIGHT: 90, DOWN: 180, LEFT: -90}[side]
        deep, alpha = {UP: (15, .5), LEFT: (10, .36), RIGHT: (4, .16), DOWN: (4, .12)}[side]
        fill = gradient(b, "fall", LIP, (0, alpha), (1, 0), to=(0, 1))
        b.add(f'<g transform="rotate({turn})"><path d="M-50 50H50V{50 + deep}H-50z" fill="{fill}"/></g>')
        return b
    return paint


def cell_corner(across, down):
    """Rounds the cell off where the board has an outer corner; lies on the diagonal neighbour."""
    def paint():
        b = Brush(140)
        sx, sy = (1 if across == LEFT else -1), (1 if down == UP else -1)
        b.add(f'<g transform="scale({sx} {sy})"><path d="M46.4 46.4H70V50A20 20 0 0 0 50 70H46.4z" fill="{RIM}"/>' + stroke("M70 48.83A21.17 21.17 0 0 0 48.83 70", LIP, 2.34).replace("round", "butt", 1) + "</g>")
        return b
    return paint


def spawner_mark(level):
    """Above a column that gets pieces of its own: an awning with as many lamps as its level; 0 leaves room for a piece."""
    def paint():
        b = Brush(136, 64)
        hue = ("teal", "gold", "orange", "purple")[level]
        stripes = "".join(shape(f"M{x * 21.6 - 10.8:g}-30H{x * 21.6 + 10.8:g}V40H{x * 21.6 - 10.8:g}z", "#fff6e4") for x in (-2, 0, 2))
        b.solid("M-64.8 10L-54-22Q-52-26-47-26H47Q52-26 54-22L64.8 10" + "q-10.8 18-21.6 0" * 6 + "z", hue, line=3, rim=6, shade=7, detail=stripes)
        if level:
            for i in range(level):
                b.solid(circle((i - (level - 1) / 2) * 22, -4, 8), "red", line=3, rim=4, shade=4)
        else:
            b.solid(circle(0, -2, 24), "cream", line=3, rim=5, shade=5)
        return b
    return paint


def exit_arrow():
    """Bobs below the cell through which souvenirs leave."""
    b = Brush(96)
    b.solid("M-13-34Q-13-38-9-38H9Q13-38 13-34V-6H28Q36-6 31 1L5 34Q0 39-5 34L-31 1Q-36-6-28-6H-13z", "leaf", line=4, rim=7, shade=8)
    b.gloss(-4, -24, 6, 3, 0)
    return b


def effector_square():
    """What an armed bomb will reach."""
    b = Brush(132)
    return b.add(f'<path d="{box(0, 0, 122, 122, 20)}" fill="#ffd25a" fill-opacity=".34" stroke="#ffb52e" stroke-width="4" stroke-opacity=".9"/>'
                 f'<path d="{box(0, 0, 112, 112, 15)}" fill="none" stroke="#fff6c8" stroke-width="3" stroke-dasharray="14 10" stroke-linecap="round"/>')


# --- hedges: a quarter is painted around the corner where four cells meet, with all that grows there

def quadrant(x, y, beside, above, across):
    """Puffs and the ground of one cell's quarter; x and y point into the cell."""
    near_x, near_y = (0 if beside else 20), (0 if above else 20)
    body = f"M{x * near_x} {y * near_y}H{x * 65}V{y * 65}H{x * near_x}z"
    if above and beside and not across:
        body = f"M{x * 20} 0H{x * 65}V{y * 65}H0V{y * 20}H{x * 20}z"
    puffs = []
    if not above:
        puffs += [(x * at, y * 21, 15) for at in ((16, 48) if beside else (48,))]
    if not beside:
        puffs += [(x * 21, y * at, 15) for at in ((16, 48) if above else (48,))]
    if not above and not beside:
        puffs.append((x * 25, y * 25, 17))
    if above and beside and not across:
        puffs.append((x * 18, y * 18, 15))
    return body, puffs


def bush_quarter(down, across, joined):
    """joined: h beside, v above or below, d diagonally."""
    def paint():
        b = Brush(130)
        x, y = (1 if across == "l" else -1), (1 if down == "t" else -1)
        here = {(x, y)} | ({(-x, y)} if "h" in joined else set()) | ({(x, -y)} if "v" in joined else set()) | ({(-x, -y)} if "d" in joined else set())
        grown = [quadrant(px, py, (-px, py) in here, (px, -py) in here, (-px, -py) in here) for px, py in sorted(here)]
        bodies, puffs = "".join(body for body, _ in grown), [puff for _, more in grown for puff in more]
        line, dark, fresh = tone("leaf", LINE), tone("leaf", BASE), tone("leaf", LIGHT)
        b.add("".join(dot(px, py, r + 3.8, line) for px, py, r in puffs))
        b.add(shape(bodies, dark) + "".join(dot(px, py, r, dark) for px, py, r in puffs))
        b.add("".join(dot(px - 2.5, py - 3, r * .68, fresh, more=' opacity=".85"') + dot(px - 5, py - 6, r * .26, tone("leaf", SHINE), more=' opacity=".8"') for px, py, r in puffs))
        leaf = "".join(stroke(f"M{px * u - 6} {py * v - 3}Q{px * u} {py * v + 4} {px * u + 6} {py * v - 3}", tone("leaf", DEEP), 3.4) for px, py in sorted(here) for u, v in ((46, 42), (56, 58)))
        inner = "".join(dot(px * u, py * v, r, fresh, more=' opacity=".3"') for px, py in sorted(here) for u, v, r in ((38, 54, 10), (56, 34, 9), (10, 34, 8), (34, 10, 8)) if (u > 20 or (-px, py) in here) and (v > 20 or (px, -py) in here))
        return b.add(inner + leaf)
    return paint


def bush_fruit(hue):
    def paint():
        b = Brush(72)
        b.solid(circle(-11, 5, 13), hue, line=3.4, rim=6, shade=6)
        b.solid(circle(12, 9, 11), hue, line=3.4, rim=5, shade=5)
        b.solid("M-2-6C-10-22 6-28 18-22C16-10 8-4-2-6z", "leaf", line=3, rim=4, shade=4)
        return b.add(dot(-15, 0, 3.6, "#fff", more=' opacity=".85"') + dot(9, 5, 3, "#fff", more=' opacity=".8"'))
    return paint


def bush_bloom(hue):
    def paint():
        b = Brush(72)
        b.solid(bumps(0, 0, 17, 5, .32), hue, line=3.4, rim=5, shade=5)
        b.solid(circle(0, 0, 7), "gold", line=0, rim=3, shade=3)
        return b
    return paint


# --- trays and belts: closed sides have an edge, open ones run on

def outline(open_sides, inset, r, reach=66):
    """The area of a tile, and its edge along the closed sides."""
    at = {side: (reach if side in open_sides else 64 - inset) for side in SIDES}
    corners = ((LEFT, UP, -1, -1), (UP, RIGHT, 1, -1), (RIGHT, DOWN, 1, 1), (DOWN, LEFT, -1, 1))
    area, edge, pen = "", "", False
    for i, (first, second, sx, sy) in enumerate(corners):
        ax, ay = at[RIGHT if sx > 0 else LEFT] * sx, at[DOWN if sy > 0 else UP] * sy
        is_round = first not in open_sides and second not in open_sides
        k = r if is_round else 0
        before = (ax, ay - sy * k) if first in (LEFT, RIGHT) else (ax - sx * k, ay)
        after = (ax - sx * k, ay) if first in (LEFT, RIGHT) else (ax, ay - sy * k)
        arc = f"A{k} {k} 0 0 1 {after[0]:g} {after[1]:g}" if k else ""
        area += f"{'L' if area else 'M'}{before[0]:g} {before[1]:g}{arc}"
        if first not in open_sides:
            edge += (f"L{before[0]:g} {before[1]:g}" if pen else "") + (arc if pen or is_round and edge else "")
        if second not in open_sides and not (pen and is_round):
            edge += f"M{after[0]:g} {after[1]:g}"
        pen = second not in open_sides
    if pen:  # the last side runs back to where the first corner began
        ax, ay = -at[LEFT], -at[UP]
        k = r if UP not in open_sides else 0
        edge += f"L{ax:g} {ay + k:g}" + (f"A{k} {k} 0 0 1 {ax + k:g} {ay:g}" if k else "")
    return area + "z", edge


def named(sides):
    return "_".join(side for side in SIDES if side in sides) or "closed"


def tray(open_sides):
    """A baking tray that runs on into its neighbours."""
    def paint():
        b = Brush(132)
        area, edge = outline(open_sides, 7, 24)
        b.add(shape(area, tone("pink", LIGHT)))
        b.add(f'<path d="{box(0, 0, 92, 92, 30)}" fill="#fff" opacity=".2"/>')
        if edge:
            b.add(stroke(edge, tone("pink", LINE), 12, ' stroke-linecap="butt"').replace('stroke-linecap="round" ', "")
                  + stroke(edge, "#fff1f4", 5.5).replace('stroke-linecap="round" ', 'stroke-linecap="butt" '))
        return b
    return paint


def tray_corner(across, down):
    """Where two joined sides leave a corner between them."""
    def paint():
        b = Brush(40)
        sx, sy = (1 if across == LEFT else -1), (1 if down == UP else -1)
        return b.add(f'<g transform="scale({sx} {sy})">' + shape("M-20-20H-7V-13A6 6 0 0 1-13-7H-20z", tone("pink", LINE)) + shape("M-20-20H-10V-14A4 4 0 0 1-14-10H-20z", "#fff1f4") + "</g>")
    return paint


def cup(full):
    """Stands on a tray: a paper cup that waits for its cake."""
    def paint():
        b = Brush(104)
        if full:
            b.solid("M-30 6H30L24 38Q22 43 17 43H-17Q-22 43-24 38z", "teal", rim=6, shade=7, detail=stroke("M-14 6L-11 46M14 6L11 46M0 6V46", tone("teal", DEEP), 4))
            b.solid("M-34 10C-44 6-42-10-30-12C-30-26-14-32 0-30C14-32 30-26 30-12C42-10 44 6 34 10C24 18-24 18-34 10z", "cream", rim=7, shade=8,
                    detail="".join(dot(x, y, 3.2, c) for x, y, c in ((-20, -4, "#fb86a8"), (-4, -18, "#2fc9b4"), (12, -4, "#ffc532"), (24, 2, "#fb86a8"), (-8, 6, "#ffc532"))))
            b.solid(circle(0, -32, 9), "red", line=3, rim=4, shade=4)
        else:
            b.solid("M-30-8H30L24 30Q22 36 17 36H-17Q-22 36-24 30z", "teal", rim=6, shade=7, detail=stroke("M-14 0L-11 40M14 0L11 40M0 0V40", tone("teal", DEEP), 4))
            b.solid(ellipse(0, -8, 31, 11), "teal", line=3.4, rim=0, shade=0, fill=tone("teal", LIGHT), detail=dot(0, -4, 25, tone("teal", LINE), 9, ' opacity=".55"'))
        return b
    return paint


BELT, RAIL, RIB = "#4a3d63", "#d9c3dd", "#5d4f7a"


def belt(open_sides, is_round=False):
    """Rails run along the closed sides; the arrow that says where it goes is a picture of its own."""
    def paint():
        b = Brush(128)
        if is_round:
            b.add(f'<path d="{box(0, 0, 112, 112, 34)}" fill="{BELT}" stroke="{RAIL}" stroke-width="7"/>' + f'<path d="{box(0, 0, 66, 66, 22)}" fill="none" stroke="{RIB}" stroke-width="6"/>')
            return b
        if open_sides in ({LEFT, RIGHT}, {UP, DOWN}):
            ribs = "".join(f"M{x}-44V44" for x in (-48, -16, 16, 48))
            turn = "" if LEFT in open_sides else ' transform="rotate(90)"'
            return b.add(f"<g{turn}>" + shape("M-64-52H64V52H-64z", BELT) + stroke(ribs, RIB, 5) + shape("M-64-58H64V-49H-64zM-64 49H64V58H-64z", RAIL)
                         + shape("M-64-58H64V-55H-64zM-64 49H64V52H-64z", "#fff", ' opacity=".55"') + "</g>")
        sx, sy = (1 if RIGHT in open_sides else -1), (1 if DOWN in open_sides else -1)
        ribs = "".join(f"M{64 - 22 * math.cos(a):.1f} {64 - 22 * math.sin(a):.1f}L{64 - 104 * math.cos(a):.1f} {64 - 104 * math.sin(a):.1f}" for a in (math.radians(t) for t in (12, 34, 56, 78)))
        rails = "M-53.5 64A117.5 117.5 0 0 1 64-53.5M53.5 64A10.5 10.5 0 0 1 64 53.5"
        return b.add(f'<g transform="scale({sx} {sy})">' + shape("M-52 64A116 116 0 0 1 64-52V52A12 12 0 0 0 52 64z", BELT) + stroke(ribs, RIB, 5)
                     + f'<path d="{rails}" fill="none" stroke="{RAIL}" stroke-width="9"/></g>')
    return paint


def belt_arrow():
    """Points to the left."""
    b = Brush(72)
    return b.add(stroke("M14-20L-8 0L14 20", "#33244d", 17, ' opacity=".5" transform="translate(0 3)"') + stroke("M14-20L-8 0L14 20", "#ffdf8f", 11))


def gravity_mark():
    """Printed between two cells where pieces don't fall down."""
    b = Brush(72)
    return b.add(stroke("M-20-9L0 11L20-9", "#33244d", 16, ' opacity=".4" transform="translate(0 3)"') + stroke("M-20-9L0 11L20-9", "#c9baf0", 10))


SETS = [set(side for bit, side in enumerate(SIDES) if code >> bit & 1) for code in range(16)]
JOINTS = ("", "_d", "_h", "_h_d", "_v", "_v_d", "_v_h", "_h_v_d")

PICTURES = {
    "board/frame_outline": rim(166, RIM_LINE, tall=9), "board/frame_thick": rim(158, RIM_THICK, tall=8), "board/frame_light": rim(158, RIM_LIGHT),
    "board/frame": rim(154, RIM, 2, 2), "board/frame_lip": rim(134, LIP),
    "board/cell_tile": cell_tile, **{f"board/cell_side_{side}": cell_side(side) for side in SIDES},
    **{f"board/cell_corner_{down}_{across}": cell_corner(across, down) for down in (UP, DOWN) for across in (LEFT, RIGHT)},
    **{f"board/spawner_{level or 'open'}": spawner_mark(level) for level in range(4)},
    "board/exit_arrow": exit_arrow, "board/effector_square": effector_square,
    **{f"board/bush_{down}_{across}{joined}": bush_quarter(down, across, joined.replace("_", "")) for down in "tb" for across in "lr" for joined in JOINTS},
    **{f"board/bush_fruit_{i + 1}": bush_fruit(hue) for i, hue in enumerate(("red", "blue", "orange"))},
    **{f"board/bush_bloom_{i + 1}": bush_bloom(hue) for i, hue in enumerate(("cream", "pink"))},
    **{f"board/tray_{named(sides)}": tray(sides) for sides in SETS},
    **{f"board/tray_corner_{down}_{across}": tray_corner(across, down) for down in (UP, DOWN) for across in (LEFT, RIGHT)},
    "board/tray_cup": cup(False), "board/tray_cake": cup(True),
    "board/belt_hor": belt({LEFT, RIGHT}), "board/belt_vert": belt({UP, DOWN}), "board/belt_full": belt(set(), True),
    **{f"board/belt_{down}_{across}": belt({down, across}) for down in (UP, DOWN) for across in (LEFT, RIGHT)},
    "board/belt_arrow": belt_arrow, "board/gravity_mark": gravity_mark,
}
