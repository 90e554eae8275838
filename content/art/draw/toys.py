"""Pieces in parts, for views that move or change them one by one."""
from blockers import jar
from bonuses import HUE_OF
from brush import *
from marbles import PICTURES as MARBLES


def lawn():
    """The bed of grass; what grows on it tells how much is left."""
    b = Brush(130)
    b.solid(box(0, 0, 122, 122, 22), "leaf", line=3, rim=8, shade=10, detail=stroke("M-40-20l5-10l5 10M20-34l5-10l5 10M-20 30l5-10l5 10M30 20l5-10l5 10", tone("leaf", DEEP), 4, ' opacity=".6"'))
    return b


def flower(x, y, r, hue):
    petals = "".join(circle(x + r * .62 * math.cos(a), y + r * .62 * math.sin(a), r * .46) for a in (math.tau * i / 6 for i in range(6)))
    return (f'<path d="{petals}" fill="{tone(hue, LINE)}" stroke="{tone(hue, LINE)}" stroke-width="6"/><path d="{petals}" fill="{tone(hue, LIGHT)}"/>'
            + dot(x, y, r * .4, "#ffd23f", more=f' stroke="{tone(hue, LINE)}" stroke-width="2.6"'))


def lawn_flowers(n, hue="cream"):
    spots = ((0, 0, 25),) if n == 1 else ((-24, -16, 21), (24, 18, 21)) if n == 2 else ((-26, -20, 19), (26, -14, 19), (0, 26, 19))
    return lambda: Brush(112).add("".join(flower(x, y, r, hue) for x, y, r in spots))


def lawn_fence():
    b = Brush(130)
    for x in (-42, -14, 14, 42):
        b.solid(f"M{x - 9} 50V-2Q{x - 9}-6 {x - 6}-9L{x}-16L{x + 6}-9Q{x + 9}-6 {x + 9}-2V50z", "cream", line=3, rim=5, shade=5)
    return b.solid(box(0, 22, 118, 12, 5), "cream", line=3, rim=4, shade=4)


def jar_of(animal, hue):
    """A lantern that has taken a colour, and shows whose it is to those who can't tell it."""
    def paint():
        b = Brush().absorb(jar(), "scale(1)")
        b.add(f'<path d="M-30-20H30Q42-12 42 2V38Q42 51 30 51H-30Q-42 51-42 38V2Q-42-12-30-20z" fill="{tone(hue, LIGHT)}" opacity=".75"/>' + dot(0, 14, 38, "url(#halo)"))
        return b.absorb(MARBLES[f"pieces/marble_{animal}"](), "translate(0 15) scale(.52)")
    return paint


PINATA = ("pink", "teal", "gold", "orange", "purple")


def pinata_ray(i):
    def paint():
        part = Brush().solid("M-18-26L-4-57Q0-62 4-57L18-26z", PINATA[i], rim=5, shade=6, detail=stroke("M-20-38Q0-30 20-38M-20-50Q0-44 20-50", "#fff", 4.4, ' opacity=".75"'))
        return Brush().absorb(part, f"translate(0 4) rotate({72 * i})")
    return paint


def pinata_heart():
    b = Brush()
    b.solid(bumps(0, 4, 31, 10, .08), "red", detail=dot(0, 4, 23, "#fff0cf"))
    return b.add(eye(-9, 1, 5) + eye(9, 1, 5) + stroke("M-5 13Q0 18 5 13", INK, 3.4) + blush(-14, 10, 5) + blush(14, 10, 5))


# --- a pool of two by two cells with four ducks

def pool():
    b = Brush(256)
    b.solid(box(0, 0, 242, 242, 62), "pink", line=4.4, rim=12, shade=14, detail="".join(f'<path transform="rotate({a})" d="M-18-130H18V130H-18z" fill="#fff" opacity=".8"/>' for a in (45, -45)))
    return b.solid(box(0, 2, 186, 186, 44), "blue", line=4, rim=0, shade=0, fill="#7fd6f5", detail=f'<path d="{box(0, -8, 186, 186, 44)}" fill="none" stroke="#2d86bd" stroke-width="15" opacity=".35"/>' + stroke("M-60-34q12-10 24 0t24 0M10 40q12-10 24 0t24 0M-50 62q10-8 20 0t20 0", "#fff", 5, ' opacity=".7"'))


def swim_ring():
    b = Brush(112)
    ring = circle(0, 0, 46) + "M24 0a24 24 0 1 0-48 0a24 24 0 1 0 48 0z"
    return b.solid(ring, "red", line=3.6, rim=8, shade=8, detail="".join(f'<path transform="rotate({a})" d="M-9-60H9V60H-9z" fill="#fff6e4"/>' for a in (30, 90, 150)))


# --- a little machine that cleans, seen from above; it drives upwards

def cleaner():
    b = Brush()
    for s in (-1, 1):
        b.solid(box(s * 42, 18, 18, 52, 8), "slate", line=3, rim=5, shade=5)
    b.solid("M-40-22Q-40-44-18-46H18Q40-44 40-22V34Q40 54 20 54H-20Q-40 54-40 34z", "cream", line=3.8, detail=shape("M-26-40H26L20-18H-20z", "#cdf3ff") + stroke("M-26 42H26", tone("gold", LIGHT), 8))
    b.gloss(-20, -26, 9, 4, -20)
    return b


def cleaner_panel():
    b = Brush(72)
    return b.solid(box(0, 0, 52, 42, 13), "cream", line=3.4, rim=6, shade=6, outline=tone("teal", LINE))


def cleaner_brush():
    """Turns in front of it."""
    b = Brush(64)
    b.add("".join(stroke(f"M0 0L{25 * math.cos(a):.1f} {25 * math.sin(a):.1f}", tone("gold", LINE), 10) for a in (math.tau * i / 9 for i in range(9))))
    b.add("".join(stroke(f"M0 0L{25 * math.cos(a):.1f} {25 * math.sin(a):.1f}", tone("gold", LIGHT), 5) for a in (math.tau * i / 9 for i in range(9))))
    return b.solid(circle(0, 0, 9), "red", line=3, rim=4, shade=4)


def cleaner_way():
    """The shadow that shows where it will drive."""
    b = Brush(128, 192)
    b.defs.append(linear("way", (0, "#33244d", 0), (1, "#33244d", .55)))
    return b.add(shape("M-44 90H44V-20H62L0-88L-62-20H-44z", "url(#way)"))


def connection_line():
    """One unit long, to the right."""
    b = Brush(100, 40)
    return b.add(shape("M-50-14H50V14H-50z", "#fff", ' opacity=".25"') + shape("M-50-8H50V8H-50z", "#fff", ' opacity=".5"') + shape("M-50-3H50V3H-50z", "#fff"))


PICTURES = {
    "toys/lawn": lawn, **{f"toys/lawn_flowers_{n}": lawn_flowers(n) for n in (1, 2, 3)}, **{f"toys/lawn_flower_{animal}": lawn_flowers(1, hue) for animal, hue in HUE_OF.items()}, "toys/lawn_fence": lawn_fence,
    **{f"toys/jar_{animal}": jar_of(animal, hue) for animal, hue in HUE_OF.items()},
    **{f"toys/pinata_ray_{i + 1}": pinata_ray(i) for i in range(5)}, "toys/pinata_heart": pinata_heart,
    "toys/pool": pool, "toys/swim_ring": swim_ring, "toys/cleaner": cleaner, "toys/cleaner_panel": cleaner_panel, "toys/cleaner_brush": cleaner_brush, "toys/cleaner_way": cleaner_way,
    "toys/connection_line": connection_line,
}
