"""Snow and slime in quarters: each is chosen by its neighbours, so that a cover of any shape has one edge around it."""
from board import flake
from brush import *

LINE_WIDTH, THICK, ROUND = 3.2, 7, 30
FAR = 60
SEAM = 34  # quarters overlap, or a line would show between them


class Stuff:
    """What a cover is made of, seen a little from above: its lower edge shows how thick it lies."""

    def __init__(self, line, side, top):
        self.line, self.side, self.top = line, side, top

    def lay(self, b, path, clip=""):
        name = f"c{len(b.defs) + 1}"
        if clip:
            b.defs.append(f'<clipPath id="{name}"><path d="{clip}"/></clipPath>')
        edge = f'stroke="{self.line}" stroke-width="{LINE_WIDTH * 2}" stroke-linejoin="round"'
        text = (f'<path d="{path}" transform="translate(0 {THICK})" fill="{self.side}" {edge}/><path d="{path}" fill="none" {edge}/>'
                f'<path d="{path}" fill="{self.top}"/>')
        return b.add(f'<g clip-path="url(#{name})">{text}</g>' if clip else text)


SNOW = Stuff(tone("ice", DEEP), "#8cc3e8", "#d2e9f9")
SLIME = Stuff(tone("leaf", DEEP), "#58ab33", "#9ddf4d")
THICK_SLIME = Stuff(tone("leaf", LINE), "#3f8f2a", "#6cc43a")

# A quarter is 64 x 64 around its middle; its outer corner lies up to the left, and the others are mirrored.
SHAPES = {
    "": f"M{-FAR}{-FAR}H{FAR}V{FAR}H{-FAR}z",
    "_corner": f"M-32 {ROUND - 32}A{ROUND} {ROUND} 0 0 1 {ROUND - 32}-32H{FAR}V{FAR}H-32z",
    "_hor-border": f"M{-FAR}-32H{FAR}V{FAR}H{-FAR}z",
    "_ver-border": f"M-32 {-FAR}H{FAR}V{FAR}H-32z",
    "_inner": f"M{-FAR}{-FAR}H{FAR}V-32H{ROUND - 32}A{ROUND} {ROUND} 0 0 0-32 {ROUND - 32}V{FAR}H{-FAR}z",
}
CORNERS = {"left-top": (1, 1), "right-top": (-1, 1), "left-bot": (1, -1), "right-bot": (-1, -1)}


def flipped(path, x, y):
    """Mirrors a path of absolute M, H, V and A words."""
    words = re.findall(r"[A-Za-z]|-?[\d.]+", path)
    out, command, numbers = "", "", []

    def finish():
        n = [float(number) for number in numbers]
        if command == "M":
            return f"M{n[0] * x:g} {n[1] * y:g}"
        if command == "H":
            return f"H{n[0] * x:g}"
        if command == "V":
            return f"V{n[0] * y:g}"
        if command == "A":
            return f"A{n[0]:g} {n[1]:g} 0 0 {int(n[4]) if x * y > 0 else 1 - int(n[4])} {n[5] * x:g} {n[6] * y:g}"
        return command

    for word in words:
        if word.isalpha():
            out += finish()
            command, numbers = word, []
        else:
            numbers.append(word)
    return out + finish()


def quarter(stuff, part, corner, bumpy=False):
    def paint():
        x, y = CORNERS[corner]
        b = Brush(92)
        path = flipped(SHAPES[part], x, y)
        open_beside, open_above = part in ("_corner", "_ver-border"), part in ("_corner", "_hor-border")
        left, top = (-46 if open_beside else -SEAM), (-46 if open_above else -SEAM)
        sides = sorted((left * x, SEAM * x)), sorted((top * y, SEAM * y))
        clip = f"M{sides[0][0]} {sides[1][0]}H{sides[0][1]}V{sides[1][1]}H{sides[0][0]}z"
        stuff.lay(b, path, clip)
        if open_above and y > 0:  # the light comes from there
            b.add(stroke(f"M{-14 * x} -22H{18 * x}", "#fff", 5, ' opacity=".75"'))
        if part != "_inner":
            b.add("".join(dot(px, py, r, stuff.side, more=' opacity=".35"') for px, py, r in ((-6 * x, 12 * y, 3.2), (16 * x, -8 * y, 2.2))))
        if bumpy and (open_above or open_beside):
            at = [(-14, -27), (14, -25)] if part == "_hor-border" else [(-27, -14), (-25, 14)] if part == "_ver-border" else [(-14, -14)]
            b.add("".join(dot(px * x, py * y, r, "#c6f27c") + dot(px * x - 2, py * y - 2, r * .35, "#fff") for (px, py), r in zip(at, (6.5, 4.5))))
        return b
    return paint


def full(stuff, marks):
    return lambda: stuff.lay(Brush(134), f"M{-2 * FAR}{-2 * FAR}H{2 * FAR}V{2 * FAR}H{-2 * FAR}z", "M-66-66H66V66H-66z").add(marks)


BUBBLES = "".join(dot(x, y, r, "#c6f27c", more=' opacity=".8"') + dot(x - r * .3, y - r * .3, r * .3, "#fff") for x, y, r in ((-32, -32, 8), (33, 30, 9), (34, -34, 5)))
FLAKES = "".join(flake(x, y, 9, "#cfe9f8") for x, y in ((-28, -28), (30, 28)))


# --- the second life: a drift on top, which joins those to its left and above

def drift(*joints):
    """Joints run on into the neighbours and lie over their edges, so that drifts of any shape have one edge around them."""
    def paint():
        b = Brush(256)
        edge, lip = "#7ab9e4", "#a9d5f1"
        body, beside, above = box(0, 0, 98, 98, 28), "M-114-49H-20V49H-114z", "M-49-114V-20H49V-114z"
        b.add(shape(body, lip, f' transform="translate(0 6)" stroke="{edge}" stroke-width="6"') + shape(body, edge, f' stroke="{edge}" stroke-width="6"'))
        if "left" in joints:
            b.add(shape("M-114-52H-20V58H-114z", edge) + shape("M-114 52H-20V55H-114z", lip))
        if "up" in joints:
            b.add(shape("M-52-114H52V-20H-52z", edge))
        b.add(shape(body, "#fff"))
        if "left" in joints:
            b.add(shape(beside, "#fff"))
        if "up" in joints:
            b.add(shape(above, "#fff"))
        if "across" in joints:
            b.add(shape("M-120-120H-20V-20H-120z", "#fff"))
        return b.add(flake(-34, -34, 9, "#a9d5f1") + flake(34, 34, 9, "#a9d5f1"))
    return paint


def flurry(*corners):
    """Where drifts touch at a corner alone."""
    return lambda: Brush(176).add("".join(dot({"left": -1, "right": 1}[corner] * 64, -62, 4, "#fff") for corner in corners))


def thick_slime(open_sides):
    """Open sides have an edge, the others run on."""
    def paint():
        b = Brush(134)
        at = {side: 50 if side in open_sides else 2 * FAR for side in ("left", "right", "top", "bot")}
        r = 24
        path, first = "", True
        for sx, sy in ((-1, -1), (1, -1), (1, 1), (-1, 1)):
            x, y = sx * at["left" if sx < 0 else "right"], sy * at["top" if sy < 0 else "bot"]
            before, after = ((x, y - sy * r), (x - sx * r, y)) if sx == sy else ((x - sx * r, y), (x, y - sy * r))
            path += f"{'M' if first else 'L'}{before[0]} {before[1]}A{r} {r} 0 0 1 {after[0]} {after[1]}"
            first = False
        THICK_SLIME.lay(b, path + "z", "M-66-66H66V66H-66z")
        return b.add("".join(dot(x, y, r, "#a8e65c") + dot(x - r * .3, y - r * .3, r * .32, "#fff") for x, y, r in ((-32, -32, 8), (33, 30, 10), (34, -34, 5))))
    return paint


SIDES_IN_ORDER = ("bot", "left", "top", "right")
OPEN = [[side for i, side in enumerate(SIDES_IN_ORDER) if number >> i & 1] for number in range(16)]

PICTURES = {
    **{f"covers/tile_snow-01{part}_{corner}": quarter(SNOW, part, corner) for part in SHAPES for corner in CORNERS},
    **{f"covers/tile_slime-01{part}{variant}_{corner}": quarter(SLIME, part, corner, variant == "-b")
       for part in SHAPES for variant in (("-a", "-b") if "border" in part else ("",)) for corner in CORNERS},
    "covers/snow_full": full(SNOW, FLAKES), "covers/slime_full": full(SLIME, BUBBLES),
    "covers/tile_snow-02": drift(), "covers/tile_snow-02_hor-connection": drift("left"), "covers/tile_snow-02_ver-connection": drift("up"),
    "covers/tile_snow-02_ver-hor-connection": drift("left", "up"), "covers/tile_snow-02_diagonal-connection": drift("left", "up", "across"),
    "covers/tile_snow-02_inner-left": flurry("left"), "covers/tile_snow-02_inner-right": flurry("right"), "covers/tile_snow-02_inner-left-right": flurry("left", "right"),
    **{f"covers/tile_slime-02{'_' if sides else ''}{'-'.join(sides)}": thick_slime(sides) for sides in OPEN},
}
