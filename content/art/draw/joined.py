"""Tiles that draw themselves and their joints to the left and upper neighbour, and what lies on them."""
from blockers import crate, fireworks, honey_pot, ice_cube, leaves, pebbles, souvenir, sparkle
from bonuses import HUE_OF, bomb
from brush import *
from marbles import PICTURES as MARBLES
from tiles import DOWN, LEFT, RIGHT, UP, cup, tray

ACROSS, ABOVE, CORNER = "across", "above", "corner"  # what a tile is joined to


def tile(fill, line, joints=(), half=58, r=20, width=3.8, detail=""):
    """Half is half its side. A joint covers the edges of both tiles that it joins, a corner those of all four."""
    b = Brush(184)
    mouth, gap = half - 14, 64 - half + 9  # how wide a joint is, and how far it reaches over the border
    b.add(f'<path d="{box(0, 0, 2 * half, 2 * half, r)}" fill="{line}" stroke="{line}" stroke-width="{width * 2}"/>' + shape(box(0, 0, 2 * half, 2 * half, r), fill))
    for joint, turn in ((ACROSS, 0), (ABOVE, 90)):
        if joint in joints:
            b.add(f'<g transform="rotate({turn})">' + shape(f"M{-64 - gap}-{mouth}h{2 * gap}v{2 * mouth}h{-2 * gap}z", fill)
                  + f'<path d="M{-half - 2 * (64 - half) + 3}-{mouth + width / 2}H{3 - half}M{-half - 2 * (64 - half) + 3} {mouth + width / 2}H{3 - half}" stroke="{line}" stroke-width="{width}"/></g>')
    if CORNER in joints:
        b.add(shape(f"M{mouth - 132}{mouth - 132}H{-mouth + 4}V{-mouth + 4}H{mouth - 132}z", fill))
    return b.add(detail)


JOINTS = {"": (), "_hor-connection": (ACROSS,), "_ver-connection": (ABOVE,), "_ver-hor-connection": (ACROSS, ABOVE)}
SOIL_JOINTS = {"": (), "_hor-connection": (ACROSS,), "_vert-connection": (ABOVE,), "_vert-hor-connection": (ACROSS, ABOVE), "_diagonal-connection": (ACROSS, ABOVE, CORNER)}


def soil(joints):
    return lambda: tile(tone("earth", BASE), tone("earth", LINE), joints, detail=pebbles(((-36, -32, 8), (30, -38, 6), (40, 12, 9), (-30, 36, 7), (6, 40, 6)), "earth")
                        + stroke("M-12-14l10 6l12-8M18 26l8 5l10-6", tone("earth", DEEP), 3.4))


def soil_stage(lives):
    """What grows on it from the second life on."""
    def paint():
        b = Brush()
        b.solid("M-46 14Q-52-6-34-10Q-30-28-8-24Q4-38 22-26Q44-26 42-6Q54 4 44 18Q20 26-2 20Q-26 28-46 14z" if lives > 2 else "M-30 12Q-34-6-16-10Q-4-24 12-12Q32-10 28 8Q14 20-4 14Q-18 20-30 12z", "leaf", line=3, rim=6, shade=7)
        for x, y in ((-22, -4), (20, -8), (2, 8))[:lives - 1]:
            b.add("".join(dot(x + dx, y + dy, 4.6, "#fff7df") for dx, dy in ((0, -5), (5, 0), (0, 5), (-5, 0))) + dot(x, y, 3.6, "#ffc532"))
        return b
    return paint


def shrub(joints):
    return lambda: tile(tone("leaf", BASE), tone("leaf", LINE), joints, r=30, detail="".join(dot(x, y, r, tone("leaf", LIGHT), more=' opacity=".55"') for x, y, r in ((-28, -28, 17), (20, -30, 15), (34, 10, 14), (-34, 14, 14), (2, 32, 17), (0, -2, 12)))
                        + leaves("leaf", ((-24, -24), (12, -30), (28, 0), (-30, 12), (0, 6), (14, 30), (-12, 36))))


def thorns(joints):
    curl = "M-24 22C-34-2-14-24 6-18C24-12 22 12 6 12C-6 12-8-2 2-4"
    return lambda: tile(tone("briar", BASE), tone("briar", LINE), joints, r=30, detail=leaves("briar", ((-26, -28), (14, -34), (34, -6), (-36, 8), (24, 32), (-16, 40))) + stroke(curl, tone("briar", LINE), 12) + stroke(curl, "#d59ae0", 5.5))


def thorn_middle():
    """Closes the hole where four of them meet."""
    b = Brush(184)
    b.solid(bumps(-64, -64, 25, 7, .12), "briar", line=3, rim=5, shade=6)
    return b.add(stroke("M-72-62Q-64-74-56-62", "#d59ae0", 4.6))


def leaf_pair():
    """Jumps out of a hedge that is tapped."""
    b = Brush()
    for x, y, turn in ((-30, -26, -40), (28, -32, 35), (-8, 30, 190), (38, 20, 110)):
        b.add(f'<g transform="translate({x} {y}) rotate({turn})"><path d="M0 14C-12 4-9-10 0-16C9-10 12 4 0 14z" fill="{tone("leaf", LIGHT)}" stroke="{tone("leaf", LINE)}" stroke-width="3.2" stroke-linejoin="round"/></g>')
    return b


def gold(lives, lit):
    """Lumps on the soil; they glint one after the other."""
    spots = ((-6, -6, 22), (24, 20, 17), (-28, 24, 14))[:lives]
    def paint():
        b = Brush()
        for x, y, r in spots:
            b.solid(f"M{x - r} {y + r * .3:g}L{x - r * .6:g} {y - r * .7:g}L{x + r * .3:g} {y - r * .8:g}L{x + r} {y - r * .1:g}L{x + r * .6:g} {y + r * .8:g}L{x - r * .4:g} {y + r * .8:g}z", "gold", line=3.4, rim=5, shade=6)
        x, y, r = spots[lit % lives]
        return b.add(sparkle(x - r * .4, y - r * .5, (0, 8, 14, 8)[lit % 4])) if lit else b
    return paint


def shadow(r, long=False):
    """Falls to the lower left of a tile; a long one runs on into the tile below."""
    return lambda: Brush(184).add("".join(f'<path d="{box(-7, 8 + (16 if long else 0), 122 - i, 122 - i + (32 if long else 0), r)}" fill="{INK}" opacity=".09"/>' for i in (0, 5, 10)))


# --- baking moulds: white, they take the colours of what they wait for

MOLD_TILES = {"A": (), "B": (ABOVE,), "C": (ACROSS,), "D1": (ACROSS, ABOVE), "D2": (ACROSS, ABOVE, CORNER)}


def mold(part, joints):
    if part == "base":
        return lambda: tile("#fff", "#8a8a96", joints, detail=f'<path d="{box(-2, -2, 102, 102, 14)}" fill="none" stroke="#fff" stroke-width="4"/>')
    return lambda: tile("#fff", "#fff", joints, half=46, r=16, width=0)


TARGETS = {**{animal.replace("_", "-"): MARBLES[f"pieces/marble_{animal}"] for animal in (*HUE_OF, "coin", "chameleon") if animal != "firefly"}, "souvenir": souvenir,
           **{f"evobomb_{n}": (lambda n=n: bomb(n)) for n in (2, 3, 4)}, "box": lambda: crate(3), "fireworks": lambda: fireworks(3), "gold": gold(3, 0), "honeypot": lambda: honey_pot(3), "ice": lambda: ice_cube(3)}


def mold_icon(paint):
    return lambda: Brush().absorb(paint(), "scale(.62)")


def mold_counter(paint):
    """One half of the plate on which the count stands; the other is its mirror image."""
    def picture():
        b = Brush()
        b.solid("M0-38H-20Q-38-38-38-20V20Q-38 38-20 38H0z", "cream", line=3, rim=5, shade=5)
        return b.absorb(paint(), "translate(-25 -26) scale(.26)")
    return picture


# --- trays of the sheets: their pivot lies at the bottom, so that they are turned around it

TRAYS = {"0": (), "1": (UP,), "5": (LEFT, UP), "9": (RIGHT, DOWN, UP), "10": (LEFT, RIGHT), "15": (UP, RIGHT, DOWN, LEFT)}


def standing(paint):
    return lambda: Brush(130, 260).absorb(paint(), "translate(0 -64)")


# --- ice: a back, and a light that wanders over its front

def glint(step):
    """Of six; there is none before and after."""
    def paint():
        b = Brush()
        at = -96 + 32 * step
        b.defs.append(f'<clipPath id="in-ice"><path d="{box(0, 0, 112, 112, 20)}"/></clipPath>')
        return b.add(f'<g clip-path="url(#in-ice)"><path d="M{at - 10}-60H{at + 14}L{at - 46} 60H{at - 70}z" fill="#fff" opacity=".5"/></g>' + (sparkle(34, -34, 15) if step in (4, 5) else ""))
    return paint


def nothing():
    return Brush(8)


PICTURES = {
    "joined/empty-frame": nothing,  # and the ends that tiles of this kind have no need of
    **{f"joined/soil_base{name}": soil(joints) for name, joints in SOIL_JOINTS.items()}, **{f"joined/soil_empty_stage-0{n}": soil_stage(n) for n in (2, 3, 4)},
    **{f"joined/gold_lumps_{n}_{lit}": gold(n, lit) for n in (1, 2, 3) for lit in range(4)},
    **{f"joined/shrub{name}": shrub(joints) for name, joints in JOINTS.items()}, **{f"joined/immortal-shrub{name}": thorns(joints) for name, joints in JOINTS.items()}, "joined/immortal-shrub_quad_grass": thorn_middle, "joined/leaf_pair": leaf_pair,
    **{f"joined/{name}_shadow{end}": shadow(r, bool(end)) for name, r in (("soil_base", 24), ("shrub", 34)) for end in ("", "-long")}, "joined/box-shadow": shadow(26), "joined/granite_shadow": shadow(44),
    **{f"joined/mold_{part}_{letter}": mold(part, joints) for part in ("base", "glow") for letter, joints in MOLD_TILES.items()}, **{f"joined/mold_{part}_{letter}": nothing for part in ("base", "glow") for letter in "efg"},
    **{f"joined/mold_icon_{name}": mold_icon(paint) for name, paint in TARGETS.items()}, **{f"joined/mold_counter_{name}": mold_counter(paint) for name, paint in TARGETS.items()},
    **{f"joined/cupcake_body_{index}": standing(tray(set(sides))) for index, sides in TRAYS.items()}, "joined/cupcake_hole": cup(False), "joined/cupcake_cake": cup(True),
    **{f"joined/icecube_stage-0{n}_back_00": (lambda n=n: ice_cube(n)) for n in (1, 2, 3)}, **{f"joined/ice_glint_{step}": glint(step) for step in range(1, 7)},
}
