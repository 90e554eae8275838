"""What stands in the player's way. The more lives a thing has, the more there is on it to take off."""
from brush import *


def lives(name, paint, most):
    return {f"pieces/{name}_{n}": (lambda n=n: paint(n)) for n in range(1, most + 1)}


def plank(b, x, y, width, height, hue="wood", nails=True):
    detail = stroke(f"M{x - width * .32} {y - height * .1}H{x + width * .1}M{x - width * .05} {y + height * .2}H{x + width * .34}",
                    tone(hue, DEEP), 2.4, ' opacity=".5"') if width > height else ""
    b.solid(box(x, y, width, height, 7), hue, line=3, rim=5, shade=6, detail=detail)
    if nails:
        for s in (-1, 1):
            at = (x + s * (width / 2 - 9), y) if width > height else (x, y + s * (height / 2 - 9))
            b.add(dot(*at, 3, tone(hue, LINE)) + dot(at[0] - .8, at[1] - .8, 1.3, "#fff", more=' opacity=".7"'))


def crate(n):
    b = Brush()
    b.solid(box(0, 0, 112, 112, 14), "wood", rim=0, shade=0, fill=tone("wood", LINE))
    for x in (-36, 0, 36):
        plank(b, x, 0, 32, 106, nails=n == 1)
    if n == 1:
        b.add(stroke("M-2-30L6-14L-3-2L7 14", tone("wood", LINE), 4) + stroke("M34 18L40 30L33 40", tone("wood", LINE), 3.4))
    if n >= 2:
        plank(b, 0, -40, 112, 26)
        plank(b, 0, 40, 112, 26)
    if n >= 3:
        b.solid("M-52 28Q-56 24-52 20L20-52Q24-56 28-52L52-28Q56-24 52-20L-20 52Q-24 56-28 52z", "stone", line=3, rim=6, shade=7,
                detail=stroke("M-38 24L24-38M-24 38L38-24", "#fff", 2, ' opacity=".35"'))
        b.solid(circle(0, 0, 13), "gold", line=3, rim=5, shade=5)
    return b


ROCK = "M-50-22Q-48-40-32-48L2-56Q18-58 32-50L48-32Q56-22 55-6L52 26Q50 42 36 48L6 55Q-12 58-28 50L-46 36Q-56 26-55 8z"


def granite(n):
    b = Brush()
    b.solid(ROCK, "stone", detail=shape("M-60-10L-22-26L8-60H-60z", "#fff", ' opacity=".28"') + shape("M-22-26L8-60H60L30-18z", "#fff", ' opacity=".14"')
            + shape("M30-18L60-40V60H10L22 18z", tone("stone", DEEP), ' opacity=".38"') + shape("M-60-10L-22-26L-12 14L-34 60H-60z", tone("stone", DEEP), ' opacity=".12"'))
    cracks = {1: "M-8-52L4-26L-10-8L8 12L-4 32L6 54M4-26L30-20L52-24M-10-8L-32 2L-50-4M8 12L28 28L34 48", 2: "M18-52L8-28L22-12L12 6M-50 12L-28 10L-18 26", 3: ""}[n]
    if cracks:
        b.add(stroke(cracks, tone("stone", LINE), 4.4) + stroke(cracks, "#fff", 1.3, ' opacity=".5" transform="translate(2 2)"'))
    if n == 3:
        b.solid("M-46-32C-38-50-14-56 4-54C12-50 8-42 0-40C-4-32-14-32-20-36C-26-26-40-24-46-32z", "leaf", line=0, rim=5, shade=5)
        b.solid("M22 44C26 34 40 30 48 34C50 42 40 48 34 49C28 50 22 50 22 44z", "leaf", line=0, rim=4, shade=4)
    b.gloss(-26, -32, 14, 5, -30, .5 if n < 3 else .25)
    return b


def pebbles(spots, hue):
    return "".join(dot(x, y + 1.5, r, tone(hue, LINE), r * .8, ' opacity=".55"') + dot(x, y, r, tone(hue, BASE), r * .78)
                   + dot(x - r * .3, y - r * .3, r * .4, tone(hue, SHINE), r * .25, ' opacity=".9"') for x, y, r in spots)


def gold_ground():
    b = Brush()
    b.solid(box(0, 0, 121, 121, 15), "earth", line=3, rim=7, shade=9, detail=pebbles(((-42, -40, 7), (44, 42, 7), (-44, 42, 5)), "earth"))
    for x, y, r in ((-16, -14, 24), (24, 14, 19), (-20, 32, 13), (30, -30, 12)):
        b.solid(f"M{x - r} {y + r * .3:g}L{x - r * .6:g} {y - r * .7:g}L{x + r * .3:g} {y - r * .8:g}L{x + r} {y - r * .1:g}L{x + r * .6:g} {y + r * .8:g}L{x - r * .4:g} {y + r * .8:g}z",
                "gold", line=3.4, rim=5, shade=6)
    b.add(sparkle(-26, -26, 11) + sparkle(30, 8, 8))
    return b


def sparkle(x, y, r, colour="#fff"):
    k = r * .16
    return shape(f"M{x} {y - r}Q{x + k:g} {y - k:g} {x + r} {y}Q{x + k:g} {y + k:g} {x} {y + r}Q{x - k:g} {y + k:g} {x - r} {y}Q{x - k:g} {y - k:g} {x} {y - r}z", colour)


def leaves(hue, spots):
    return "".join(stroke(f"M{x - 7} {y - 3}Q{x} {y + 5} {x + 7} {y - 3}", tone(hue, DEEP), 3.6) for x, y in spots)


def bush(n):
    b = Brush()
    size = (46, 50, 53)[n - 1]
    b.solid(bumps(0, 2, size, 9, .13), "leaf", detail=leaves("leaf", ((-22, -22), (8, -30), (28, -6), (-32, 8), (-4, 4), (20, 24), (-18, 34))))
    b.gloss(-20, -28, 15, 6, -30, .5)
    for x, y, hue in ((-22, -6, "pink"), (24, 12, "pink"), (2, -30, "cream"))[:n] if n > 1 else ():
        petals = "".join(circle(x + 8.5 * math.cos(a), y + 8.5 * math.sin(a), 7) for a in [math.radians(72 * i - 90) for i in range(5)])
        b.add(f'<path d="{petals}" fill="{tone(hue, LINE)}" stroke="{tone(hue, LINE)}" stroke-width="5"/><path d="{petals}" fill="{tone(hue, LIGHT)}"/>')
        b.add(dot(x, y, 5.5, "#ffc532"))
    return b


def immortal_bush():
    """Dark, thorny, never goes away."""
    b = Brush()
    for i in range(10):
        a = math.radians(i * 36 - 72)
        x, y = 47 * math.cos(a), 47 * math.sin(a)
        px, py = -math.sin(a) * 8, math.cos(a) * 8
        b.add(shape(f"M{x + px:.1f} {y + py:.1f}L{x * 1.26:.1f} {y * 1.26:.1f}L{x - px:.1f} {y - py:.1f}z", "#ffd9a0",
                    f' stroke="{tone("briar", LINE)}" stroke-width="3.4" stroke-linejoin="round"'))
    b.solid(bumps(0, 0, 46, 10, .1), "briar", detail=leaves("briar", ((-20, -22), (10, -28), (26, -4), (-30, 6), (18, 24), (-14, 32))))
    curl = "M-24 22C-34-2-14-24 6-18C24-12 22 12 6 12C-6 12-8-2 2-4"
    b.add(stroke(curl, tone("briar", LINE), 12) + stroke(curl, "#d59ae0", 5.5))
    b.gloss(-18, -30, 13, 5, -30, .5)
    return b


def souvenir():
    """A snow globe with the house in it; it wants to get down and out."""
    b = Brush()
    b.solid(circle(0, -10, 45), "ice", fill="url(#globe)", rim=0, shade=0,
            detail=dot(0, 34, 52, "#fff", 22) + shape("M-24 16V-6L-2-26L20-6V16z", "#ffe0b8") + stroke("M-29-4L-2-29L25-4", tone("red", BASE), 9)
            + shape("M-8 16V4a6 6 0 0 1 12 0V16z", tone("wood", DEEP)) + shape("M24 18L33-8L42 18z", tone("leaf", BASE))
            + "".join(dot(x, y, r, "#fff") for x, y, r in ((-30, -18, 3), (-14, -38, 3.4), (14, -40, 2.6), (30, -24, 3.2), (-33, 4, 2.6), (36, -8, 2.4))))
    b.add(dot(0, -10, 44, "none", more=' stroke="#fff" stroke-width="4" opacity=".45"'))
    b.gloss(-22, -34, 14, 7, -40, .9)
    b.solid("M-36 28H36Q42 28 44 34L48 50Q49 57 42 57H-42Q-49 57-48 50L-44 34Q-42 28-36 28z", "red", detail=stroke("M-50 46H50", "#ffd98a", 5))
    return b


def trash(n):
    """A knotted bag; the fuller, the more lives."""
    b = Brush()
    k = (.8, .9, 1)[n - 1]
    def at(x, y):
        return f"{x * k:.1f} {58 - (58 - y) * k:.1f}"
    b.solid(f"M{at(-10, -30)}C{at(-34, -50)} {at(-24, -58)} {at(0, -44)}C{at(24, -58)} {at(34, -50)} {at(10, -30)}z", "slate")
    b.solid(f"M{at(-12, -30)}C{at(-30, -14)} {at(-52, 4)} {at(-52, 30)}C{at(-52, 50)} {at(-36, 57)} {at(0, 57)}C{at(36, 57)} {at(52, 50)} {at(52, 30)}C{at(52, 4)} {at(30, -14)} {at(12, -30)}z", "slate",
            detail=stroke(f"M{at(-4, -26)}Q{at(-16, 0)} {at(-30, 8)}M{at(6, -26)}Q{at(10, -4)} {at(24, 6)}", tone("slate", DEEP), 4))
    b.solid(box(0, 58 - 88 * k, 28 * k, 10, 5), "red", line=2.6, rim=3, shade=3)
    if n < 3:
        b.add(f'<g transform="translate({14 * k:.0f} {34})rotate(-12)">' + f'<path d="{box(0, 0, 24, 20, 3)}" fill="{tone("orange", LIGHT)}" stroke="{tone("orange", LINE)}" stroke-width="2.6"/>'
              + stroke("M-12-10L-7-10M-12-4L-8-4M12 10L7 10M12 4L8 4", tone("orange", LINE), 2) + "</g>")
    b.gloss(-24 * k, 16, 13 * k, 6, -50, .55)
    return b


CRACKS = {1: "M-56-8L-30-14L-18 2L2-6L16 12L58 4M2-6L6-34L22-58M-18 2L-24 30L-10 58M16 12L30 34L26 58", 2: "M58-20L34-14L24-30L30-58M34-14L38 8L58 18", 3: ""}


# Round what is frozen, so that its face stays free.
EDGE_CRACKS = {1: "M-59-14L-44-22L-40-40L-20-46L-14-60M60 10L45 18L42 38L22 46L14 60M-60 24L-46 30L-38 46L-22 60M28-60L34-46L50-40L60-28", 2: "M60-14L46-20L42-38L26-44L18-60M-60 34L-46 40L-40 60", 3: ""}


def frost(b, n, over_a_piece):
    lines = (EDGE_CRACKS if over_a_piece else CRACKS)[n]
    cracks = stroke(lines, tone("ice", LINE), 4.4, ' opacity=".8"') + stroke(lines, "#fff", 2.2, ' transform="translate(1.5 1.5)"') if lines else ""
    icicles = "".join(shape(f"M{x - w}-60H{x + w}Q{x + w * .4:g}-50 {x + w * .25:g}-38Q{x}-26 {x - w * .2:g}-38Q{x - w * .4:g}-50 {x - w}-60z", "#fff", ' opacity=".9"')
                      for x, w in ((-40, 20), (-14, 14), (34, 22))[:n]) if over_a_piece else ""
    b.solid(box(0, 0, 116, 116, 22), "ice", line=3, rim=10, shade=12, fill="url(#frost)" if over_a_piece else None, glassy=over_a_piece,
            detail=cracks + icicles + shape("M-20-60H8L-60 10V-18z", "#fff", ' opacity=".4"') + shape("M20-60H30L-60 32V22z", "#fff", ' opacity=".3"'))


def ice_cube(n):
    """Solid ice without anything in it."""
    b = Brush()
    frost(b, n, False)
    return b.add(sparkle(-30, 34, 12) + sparkle(-10, 20, 6))


def ice(n):
    """Lies over a piece, which shows through."""
    b = Brush()
    frost(b, n, True)
    return b


def links(path_points, b, hue="stone"):
    """A chain: every other link lies flat."""
    for i, (x, y, turn) in enumerate(path_points):
        if i % 2:
            b.add(f'<g transform="translate({x:g} {y:g}) rotate({turn})"><path d="{box(0, 0, 20, 8, 4)}" fill="{tone(hue, LIGHT)}" stroke="{tone(hue, LINE)}" stroke-width="3.4"/></g>')
    for i, (x, y, turn) in enumerate(path_points):
        if i % 2 == 0:
            ring = f'<path d="{box(0, 0, 21, 15, 7.5)}" fill="none"'
            b.add(f'<g transform="translate({x:g} {y:g}) rotate({turn})">{ring} stroke="{tone(hue, LINE)}" stroke-width="11"/>{ring} stroke="{tone(hue, LIGHT)}" stroke-width="5"/></g>')


def chain(n):
    """Hangs around a piece's lower edge, the stronger one all around it, and leaves the face free."""
    b = Brush()
    count = 24
    around = []
    for i in range(count):
        a = math.tau * i / count
        corner = (abs(math.cos(a)) ** 4 + abs(math.sin(a)) ** 4) ** -.25  # between a circle and a square
        around.append((51 * corner * math.cos(a), 51 * corner * math.sin(a), i))
    along = [(x, y, math.degrees(math.atan2(around[(i + 1) % count][1] - around[i - 1][1], around[(i + 1) % count][0] - around[i - 1][0]))) for x, y, i in around]
    links(along if n > 1 else along[-1:] + along[:14], b)
    lock = Brush()
    lock.add(stroke("M-11-4V-12a11 11 0 0 1 22 0V-4", tone("stone", LINE), 11) + stroke("M-11-4V-12a11 11 0 0 1 22 0V-4", tone("stone", LIGHT), 5))
    lock.solid(box(0, 10, 40, 32, 9), "gold", rim=6, shade=6, detail=dot(0, 7, 4.6, tone("gold", LINE)) + stroke("M0 8V16", tone("gold", LINE), 4.4))
    return b.absorb(lock, "translate(0 42) scale(.74)")


def vine():
    """Holds a piece by its edge and leaves its face free."""
    b = Brush()
    ring = "M-48-40C-30-58 10-44 42-48C58-38 44-8 50 22C53 50 20 48-6 51C-40 55-56 42-49 12C-44-10-57-24-48-40z"
    b.add(stroke(ring, tone("leaf", LINE), 14) + stroke(ring, tone("leaf", BASE), 7.5) + stroke(ring, tone("leaf", SHINE), 2, ' opacity=".7" transform="translate(-1.5-1.5)"'))
    for x, y, turn, r in ((-42, -41, -30, 19), (42, -44, 40, 16), (46, 10, 75, 15), (30, 45, 150, 16), (-34, 44, 210, 16), (-46, 4, 290, 15)):
        b.add(f'<g transform="translate({x} {y}) rotate({turn})"><path d="M0 {r * .9:g}C{-r} {r * .3:g} {-r * .7:g} {-r * .6:g} 0 {-r}C{r * .7:g} {-r * .6:g} {r} {r * .3:g} 0 {r * .9:g}z" '
              f'fill="{tone("leaf", LIGHT)}" stroke="{tone("leaf", LINE)}" stroke-width="3.4" stroke-linejoin="round"/>' + stroke(f"M0 {r * .6:g}V{-r * .5:g}", tone("leaf", DEEP), 2.4) + "</g>")
    return b


def fireworks(n):
    """A bundle of rockets with sticks, one for each life."""
    b = Brush()
    sticks = {1: ((0, 0, "red", 0),), 2: ((-17, -9, "blue", 3), (17, 9, "red", 0)), 3: ((-25, -12, "blue", 6), (25, 12, "green", 6), (0, 0, "red", 0))}[n]
    for x, turn, hue, y in sticks:
        part = Brush()
        part.add(stroke("M0 20V58", tone("wood", LINE), 9) + stroke("M0 20V58", tone("wood", LIGHT), 4))
        part.solid("M-14-22H14V24Q14 28 10 28H-10Q-14 28-14 24z", hue, line=3.4, rim=6, shade=6, detail=stroke("M-18 16L18 0M-18 2L18-14", "#fff6d8", 6))
        part.solid("M-19-20Q-21-24-18-27L-3-50Q0-54 3-50L18-27Q21-24 19-20z", "gold", line=3.4, rim=5, shade=5)
        b.absorb(part, f"translate({x * .9:g} {y}) rotate({turn}) scale(.92)")
    if n > 1:
        b.solid(box(0, 22, 68, 14, 7), "purple", line=3.2, rim=4, shade=4)
        b.solid(bumps(0, 22, 9, 5, .2), "gold", line=2.6, rim=3, shade=3)
    return b


def honey_pot(n):
    b = Brush()
    b.solid("M-36-30C-58-14-58 20-48 40Q-40 57-24 57H24Q40 57 48 40C58 20 58-14 36-30z", "orange",
            detail=shape("M-60 2Q0 16 60 2V20Q0 34-60 20z", "#fff0cf", ' opacity=".9"') + stroke("M-60 2Q0 16 60 2M-60 20Q0 34 60 20", tone("orange", DEEP), 3))
    b.solid("M-46-36Q-46-26-36-26V-10Q-30 0-24-10V-18Q-16-24-12-16V6Q-5 16 2 6V-14Q8-22 14-16V-8Q20 0 26-8V-26H36Q46-26 46-36z" if n > 1 else
            "M-46-36Q-46-26-36-26V-18Q-30-10-24-18V-24H-4Q0-14 8-20V-26H36Q46-26 46-36z", "honey", line=3, rim=5, shade=5)
    b.solid(box(0, -38, 92, 18, 9), "orange", line=3.4, rim=5, shade=5)
    if n == 3:
        b.solid("M-36-46Q-30-60 0-60Q30-60 36-46z", "red", line=3.4, rim=5, shade=5)
    elif n == 1:
        b.add(stroke("M22-18L12-2L24 10L14 28", tone("orange", LINE), 4.2))
    b.gloss(-32, 34, 9, 5, 60, .5)
    return b


def half_heart(side):
    """Two halves that look for one another; 40 units apart their edges meet."""
    b = Brush()
    s, shift = side, -20 - 20 * side
    edge = "".join(f"L{x + shift} {y}" for x, y in ((18, 36), (34, 20), (17, 2), (32, -10)))
    b.solid(f"M{s * -20}-28C{s * -12}-54 {s * 30}-60 {s * 42}-30C{s * 52} 2 {s * 14} 34 {s * -20} 54{edge}z", "red" if s < 0 else "pink")
    b.gloss(-20 if s < 0 else 14, -28, 10, 5, -36)
    return b.add(eye(s * 16, -8, 7) + stroke(f"M{s * 6} 12Q{s * 12} 18 {s * 19} 12", tone("red", LINE), 3.4))


def cupcake():
    b = Brush()
    b.solid("M-42 8H42L32 50Q30 57 22 57H-22Q-30 57-32 50z", "teal", detail=stroke("M-24 8L-18 60M0 8V60M24 8L18 60", tone("teal", DEEP), 5))
    b.solid("M-46 14C-60 10-58-14-42-16C-44-34-24-40-14-36C-10-52 16-50 18-36C32-38 44-28 40-16C58-14 60 10 46 14C38 22 26 14 22 16C12 24-8 24-18 16C-28 24-40 20-46 14z", "pink",
            detail="".join(f'<path d="M-4 0H4" transform="translate({x} {y}) rotate({t})" stroke="{c}" stroke-width="4.4" stroke-linecap="round"/>'
                           for x, y, t, c in ((-30, -2, 40, "#fff"), (-12, -20, -30, "#ffe773"), (8, -4, 70, "#7cefd6"), (26, -18, 20, "#fff"), (36, 2, -50, "#ffe773"), (-8, 6, 10, "#fff"))))
    b.solid(circle(2, -46, 11), "red", line=3.2, rim=4, shade=4)
    b.gloss(-26, -20, 10, 5, -36)
    return b


def mold():
    """A baking mould; what it waits for is shown in its hollow."""
    b = Brush()
    b.solid(box(0, 0, 120, 120, 18), "stone", line=3, rim=8, shade=10)
    b.add(dot(0, 0, 45, tone("stone", LINE)) + dot(0, 2, 43, tone("stone", DEEP)) + dot(0, 5, 39, tone("stone", BASE), more=' opacity=".6"'))
    b.add(stroke("M-31 31A44 44 0 0 0 31 31", "#fff", 3.4, ' opacity=".7"'))
    for x, y in ((-48, -48), (48, -48), (-48, 48), (48, 48)):
        b.add(dot(x, y, 4.4, tone("stone", DEEP)) + dot(x - 1, y - 1, 2, "#fff", more=' opacity=".7"'))
    return b


SHELL = "M0 50C-16 50-20 44-20 38C-44 30-58 6-54-14C-50-22-42-22-38-18C-38-34-28-44-18-42C-16-52 16-52 18-42C28-44 38-34 38-18C42-22 50-22 54-14C58 6 44 30 20 38C20 44 16 50 0 50z"


def shell(n):
    b = Brush()
    ribs = "M-12 38C-26 20-36-4-40-18M-5 38C-12 16-16-14-18-40M5 38C12 16 16-14 18-40M12 38C26 20 36-4 40-18"
    if n == 2:
        b.solid(SHELL, "pink", detail=stroke(ribs, tone("pink", DEEP), 4.4))
        b.gloss(-28, -18, 12, 5, -50)
    else:
        b.absorb(Brush().solid(SHELL, "pink", fill="#ffe6ee", detail=stroke(ribs, tone("pink", LIGHT), 4.4)), "translate(0-14) scale(.94 .8)")
        b.solid("M-54 16Q-56 8-46 10Q0 26 46 10Q56 8 54 16C48 42 24 56 0 56C-24 56-48 42-54 16z", "pink",
                detail=stroke("M-26 18Q-18 42-8 56M26 18Q18 42 8 56M0 20V56", tone("pink", DEEP), 4.4))
        b.solid(circle(0, 6, 17), "cream", line=3, rim=5, shade=6, fill="url(#pearl)")
        b.gloss(-6, -1, 6, 3.4, -36, 1)
    return b


def key(hue):
    b = Brush()
    b.solid("M-5 6H5V44H16Q19 44 19 47V50Q19 53 16 53H5Q5 58 0 58Q-5 58-5 54z", hue, line=3, rim=4, shade=3)
    b.solid(circle(0, 0, 15), hue, line=3, rim=5, shade=5, detail=dot(0, 0, 6, tone(hue, LINE)))
    return b


def key_bunch(n):
    b = Brush()
    b.add(dot(0, -28, 23, "none", more=f' stroke="{tone("stone", LINE)}" stroke-width="13"') + dot(0, -28, 23, "none", more=f' stroke="{tone("stone", LIGHT)}" stroke-width="6"'))
    for hue, turn in (("teal", 34), ("pink", -34), ("gold", 0))[3 - n:]:
        b.absorb(key(hue), f"translate(0-10) rotate({turn}) translate(0 6)")
    b.add(stroke("M-20-39A23 23 0 0 1-4-51", "#fff", 3.4, ' opacity=".8"'))
    return b


def rocket():
    b = Brush()
    b.solid("M-12 36Q-16 46 0 61Q16 46 12 36z", "gold", line=3.4, rim=0, shade=4, outline="#d9520f")
    for s in (-1, 1):
        b.solid(f"M{s * 20} 2C{s * 40} 10 {s * 48} 26 {s * 44} 46Q{s * 34} 36 {s * 20} 36z", "red", rim=5, shade=6)
    b.solid("M0-60C26-42 32-6 22 40Q0 48-22 40C-32-6-26-42 0-60z", "cream", detail=shape("M-40-70H40V-28Q0-18-40-28z", tone("red", BASE)) + shape("M-40 26Q0 36 40 26V34Q0 44-40 34z", tone("red", BASE)))
    b.solid(circle(0, -2, 13), "blue", line=4, rim=4, shade=5, outline=tone("slate", LINE))
    b.gloss(-10, -34, 5, 14, 14, .7)
    return b


def jar():
    """A lantern for fireflies."""
    b = Brush()
    b.add(stroke("M-26-38C-26-62 26-62 26-38", tone("stone", LINE), 8) + stroke("M-26-38C-26-62 26-62 26-38", tone("stone", LIGHT), 3.4))
    b.solid("M-30-30H30Q48-20 48 0V40Q48 57 32 57H-32Q-48 57-48 40V0Q-48-20-30-30z", "ice", line=3.6, rim=9, shade=8, fill="url(#glass)", outline=tone("slate", LINE))
    b.solid(box(0, -34, 74, 18, 6), "wood", line=3.4, rim=5, shade=5)
    b.add(stroke("M-10 4C-10-8 10-8 10 4C10 14 5 16 5 24H-5C-5 16-10 14-10 4z", tone("slate", BASE), 4) + stroke("M-5 31H5", tone("slate", BASE), 4))
    b.gloss(-30, 8, 6, 18, 6, .8)
    return b


def jar_lamp():
    """The light in the jar: white, to be tinted."""
    b = Brush()
    return b.add(dot(0, 14, 40, "url(#halo)") + dot(0, 14, 15, "#fff"))


def cake(n):
    """Four pieces on a plate."""
    b = Brush()
    b.solid(ellipse(0, 38, 58, 17), "cream", line=3.4, rim=4, shade=7)
    quarters = ((-1, "pink"), (1, "cream"), (-1, "cream"), (1, "pink"))
    for i in range(n):
        back = i < n - 2
        s, hue = quarters[i]
        x, y = s * (25 if n > 1 else 0), (-8 if back and n > 2 else 8)
        part = Brush()
        part.solid(f"M-24-8H24V24Q24 30 18 30H-18Q-24 30-24 24z", "wood", line=3.4, rim=0, shade=5, fill="#f4c987", detail=stroke("M-30 12H30", "#ff8fae", 6))
        part.solid("M-28-10Q-28-24-14-24H14Q28-24 28-10V-2Q22 8 16-2Q8 10 0 0Q-8 10-16-2Q-22 8-28-2z", hue, line=3.4, rim=5, shade=5)
        part.solid(circle(0, -27, 8.5), "red", line=3, rim=3, shade=3)
        b.absorb(part, f"translate({x} {y})")
    return b


def jewelry_box(n):
    """Shut at two lives, open at one."""
    b = Brush()
    if n == 2:
        b.solid("M-54-6V-14C-54-36-42-44-30-44H30C42-44 54-36 54-14V-6z", "purple", detail=stroke("M-28-50V0M28-50V0", tone("gold", LIGHT), 8))
    else:
        b.solid("M-48-18L-40-50Q-38-56-30-56H30Q38-56 40-50L48-18z", "purple", fill=tone("purple", DEEP), rim=5, shade=0)
        b.add(dot(0, -14, 48, "url(#glow)", 26))
        for x, y, r, hue in ((-26, -12, 12, "red"), (26, -12, 12, "green"), (0, -16, 15, "blue")):
            b.solid(f"M{x - r} {y}L{x - r * .5:g} {y - r * .8:g}H{x + r * .5:g}L{x + r} {y}L{x} {y + r}z", hue, line=3, rim=4, shade=0)
    b.solid("M-56-6H56V42Q56 54 44 54H-44Q-56 54-56 42z", "purple", detail=stroke("M-28-10V60M28-10V60", tone("gold", LIGHT), 8) + stroke("M-60-2H60", tone("gold", BASE), 7))
    b.solid(box(0, 6, 24, 26, 7), "gold", line=3.2, rim=5, shade=5, detail=dot(0, 4, 3.6, tone("gold", LINE)) + stroke("M0 5V12", tone("gold", LINE), 3.4))
    return b


def clue():
    """A magnifying glass over a paw print."""
    b = Brush()
    b.add(stroke("M22 24L46 48", tone("wood", LINE), 21) + stroke("M22 24L46 48", tone("wood", BASE), 13) + stroke("M24 20L44 40", tone("wood", SHINE), 3, ' opacity=".7"'))
    b.solid(circle(-10, -10, 42), "gold", rim=6, shade=6)
    b.solid(circle(-10, -10, 31), "ice", line=3, rim=0, shade=7, fill="url(#globe)", outline=tone("gold", LINE),
            detail=dot(-10, 0, 12, tone("wood", DEEP), 9.5) + "".join(dot(x, y, 5, tone("wood", DEEP), 6.4) for x, y in ((-24, -11), (-15, -19), (-4, -19), (5, -11))))
    b.gloss(-24, -26, 11, 5, -40, .95)
    return b


def clue_blocker():
    """A sealed letter with a clue in it."""
    b = Brush()
    b.solid(box(0, 4, 112, 84, 12), "cream", detail=stroke("M-56 46L-14 8M56 46L14 8", tone("cream", DEEP), 5))
    b.solid("M-52-36Q-56-38-50-38H50Q56-38 52-36L8 12Q0 20-8 12z", "cream", line=3.4, rim=6, shade=5)
    b.solid(bumps(0, 12, 19, 9, .1), "red", line=3.4, rim=5, shade=6)
    b.add(question(0, 12, 9, "#fff", tone("red", LINE)))
    return b


def pinata(n):
    """A paper star full of sweets; it loses its rays."""
    b = Brush()
    hues = ("pink", "teal", "gold", "orange", "purple")
    rays = {1: (0,), 2: (0, 2, 3), 3: (0, 1, 2, 3, 4)}[n]
    for i in rays:
        part = Brush()
        part.solid("M-17-16L-4-57Q0-62 4-57L17-16z", hues[i], rim=5, shade=6, detail=stroke("M-20-28Q0-20 20-28M-20-42Q0-35 20-42", "#fff", 4.4, ' opacity=".75"'))
        b.absorb(part, f"translate(0 4) rotate({72 * i})")
    b.solid(bumps(0, 4, 27, 10, .08), "red", detail=dot(0, 4, 19, "#fff0cf") + dot(0, 4, 11, tone("teal", BASE)))
    b.gloss(-11, -9, 8, 4, -36)
    return b


def box_with_bolts(n):
    """A steel door; each bolt is a life."""
    b = Brush()
    b.solid(box(0, 0, 116, 116, 16), "slate", detail=f'<path d="{box(0, 0, 78, 78, 12)}" fill="{tone("slate", DEEP)}" opacity=".55"/>'
            + stroke("M-26 26L26-26M-8 30L30-8M-30 8L8-30", tone("slate", LIGHT), 5, ' opacity=".35"'))
    for i, (x, y) in enumerate(((-42, -42), (42, 42), (42, -42), (-42, 42))):
        if i < n:
            b.solid(circle(x, y, 10.5), "gold", line=3, rim=4, shade=4, detail=stroke(f"M{x - 5} {y + 5}L{x + 5} {y - 5}", tone("gold", LINE), 3.4))
        else:
            b.add(dot(x, y, 7, tone("slate", LINE)))
    return b


def roll_wallpaper():
    b = Brush()
    b.solid("M-34-26L42-44Q50-46 52-38L57 34Q57 42 50 43L-20 57z", "teal", detail="".join(
        dot(x, y, 5.4, "#fff", more=' opacity=".8"') + dot(x, y, 2.2, tone("pink", BASE)) for x, y in ((4, -20), (30, -28), (14, 6), (40, 0), (6, 32), (32, 26), (48, -20))))
    b.solid("M-54-24C-54-40-18-44-16-28L-6 40C-6 56-42 60-44 44z", "teal", detail=dot(-38, -28, 3, "none"))
    b.solid("M-54-26A19 11-8 1 1-16-32A19 11-8 1 1-54-26z", "cream", line=3.2, rim=3, shade=3, detail=dot(-35, -29, 7, tone("cream", LINE), 4))
    b.gloss(-38, 8, 5, 20, -8, .5)
    return b


def match_round():
    """A plate that opens when everything round it is matched."""
    b = Brush()
    b.solid(circle(0, 0, 55), "teal", detail=dot(0, 0, 40, "none", more=f' stroke="{tone("teal", DEEP)}" stroke-width="5"'))
    b.solid(star(0, 1, 26, 14), "gold", line=4.4, rim=5, shade=5)
    b.gloss(-26, -32, 14, 6, -40, .7)
    return b


def duck():
    """Sits in the middle of the pieces to be matched around it."""
    b = Brush()
    b.solid("M-50 14C-44 4-36 10-28 8C-16 6-20-6-20-18C-20-38-6-48 10-48C28-48 38-34 36-18C34-8 30-2 32 4C48 10 56 22 50 38C44 52 24 56 0 56C-32 56-58 42-50 14z", "yellow",
            detail=stroke("M-20 26C-8 44 16 42 24 24", tone("yellow", DEEP), 5))
    b.solid("M30-26C40-28 54-26 57-20C56-12 42-8 32-10z", "orange", line=3.2, rim=4, shade=4)
    b.add(eye(14, -24, 7.5) + blush(6, -8, 7))
    b.gloss(-4, -36, 9, 4.4, -30)
    return b


def no_place():
    """A paving stone where nothing can lie."""
    b = Brush()
    b.solid(box(0, 0, 118, 118, 18), "stone", line=3, rim=7, shade=9, detail=stroke("M-60-6H60M-8-60V-6M20-6V60", tone("stone", DEEP), 5))
    return b


def ice_bomb():
    """Freezes everything around it when its time is over."""
    b = Brush()
    wick = "M0-34C2-50 14-52 24-43"
    b.add(stroke(wick, tone("wood", LINE), 10) + stroke(wick, tone("wood", LIGHT), 4.5))
    b.solid(circle(0, 12, 44), "ice", rim=8, shade=12, fill="url(#blue)", detail=dot(0, 12, 29, tone("ice", LIGHT), more=' opacity=".35"'))
    flake = "".join(f'<g transform="translate(0 18) rotate({60 * i})">' + stroke("M0 0V-23M-6-18L0-12L6-18", "#fff", 5) + "</g>" for i in range(6))
    b.add(flake)
    b.solid("M-40-4C-44-24-24-40 0-40C24-40 44-24 40-4C39 6 31 7 29-2C27-9 20-9 19-1C18 13 9 13 8 0C7-8-1-8-3-1C-5 7-13 6-15-2C-17-9-23-8-25 1C-27 12-39 8-40-4z", "ice", line=3.4, rim=7, shade=7, fill="url(#snow)")
    b.gloss(-20, -24, 10, 5, -30, .9)
    return b.add(sparkle(27, -44, 19, tone("ice", LINE)) + sparkle(27, -44, 15, tone("ice", BASE)) + sparkle(27, -44, 9))


FIGURES = dict(s=("green", "011 110"), t=("purple", "111 010"), square=("yellow", "11 11"), g=("orange", "100 111"), line=("teal", "1111"))


def toy_block(hue, figure):
    """A building block with the figure that it belongs to."""
    rows = figure.split()
    size = 22 if len(rows) == 1 else 28
    b = Brush()
    b.solid(box(0, 0, 112, 112, 20), hue, rim=8, shade=12, detail=shape(box(0, 0, 96, 92, 14), tone(hue, DEEP), ' opacity=".45"'))
    for r, row in enumerate(rows):
        for c, cube in enumerate(row):
            if cube == "1":
                b.solid(box((c - (len(row) - 1) / 2) * size, (r - (len(rows) - 1) / 2) * size, size - 3, size - 3, 6), "cream", line=3, rim=4, shade=5, outline=tone(hue, LINE))
    b.gloss(-34, -45, 13, 4, -8, .7)
    return b


def gold_wreath():
    """Gold around a piece; it leaves the face free."""
    b = Brush()
    ring = box(0, 0, 106, 106, 30)
    b.add(stroke(ring, tone("gold", LINE), 14) + stroke(ring, tone("gold", BASE), 7.5) + stroke(ring, tone("gold", SHINE), 2.4, ' transform="translate(-1.5-1.5)"'))
    for x, y in ((-44, -44), (44, -44), (44, 44), (-44, 44)):
        b.solid(circle(x, y, 12), "gold", line=3.2, rim=4, shade=5, detail=dot(x, y, 5, tone("gold", DEEP), more=' opacity=".6"'))
    return b.add(sparkle(-47, -49, 9))


def extra_turn():
    """An alarm clock on a piece: one more move for whoever matches it."""
    b = Brush()
    ring = box(0, 0, 108, 108, 32)
    b.add(stroke(ring, tone("teal", LINE), 11) + stroke(ring, tone("teal", LIGHT), 5))
    clock = Brush()
    clock.add(stroke("M-13 20L-18 27M13 20L18 27", tone("teal", LINE), 7))
    for s in (-1, 1):
        clock.solid(circle(s * 15, -19, 8.5), "gold", line=3.2, rim=3, shade=3)
    clock.solid(circle(0, 0, 25), "teal", line=3.6, rim=4, shade=5, detail=dot(0, 0, 19, "#fffdf6"))
    clock.add(stroke("M-12 0H-2M-7-5V5", INK, 4.4) + stroke("M4-5L9-9V9", INK, 5))
    return b.absorb(clock, "translate(38-38) scale(.8)")


PICTURES = {
    **lives("box", crate, 3), **lives("granite", granite, 3), "pieces/gold_ground": gold_ground,
    **{f"pieces/bush_{n}": (lambda n=n: bush(n)) for n in (1, 3)}, "pieces/immo_bush": immortal_bush, "pieces/souvenir": souvenir, **lives("trash", trash, 3),
    **lives("ice_cube", ice_cube, 3), **lives("ice", ice, 3), **lives("chain", chain, 2), "pieces/vine": vine,
    **lives("fireworks", fireworks, 3), **lives("honey_pot", honey_pot, 3),
    "pieces/heart": lambda: half_heart(-1), "pieces/heart_pair": lambda: half_heart(1),
    "pieces/cupcake": cupcake, "pieces/mold": mold, **lives("shell", shell, 2), **lives("key_bunch", key_bunch, 3),
    "pieces/jar_2": jar, "pieces/jar_lamp": jar_lamp,
    **lives("cake", cake, 4), **lives("jewelry_box", jewelry_box, 2), "pieces/clue": clue, "pieces/clue_blocker": clue_blocker,
    **lives("pinata", pinata, 3), **lives("box_with_bolts", box_with_bolts, 4), "pieces/roll_wallpaper": roll_wallpaper,
    "pieces/match_round": match_round, "pieces/bonus_match_around": duck, "pieces/no_place": no_place,
    "pieces/ice_bomb": ice_bomb, "pieces/gold_wreath": gold_wreath, "pieces/extra_turn": extra_turn,
    **{f"pieces/toy_block_{name}": (lambda kind=kind: toy_block(*kind)) for name, kind in FIGURES.items()},
}
