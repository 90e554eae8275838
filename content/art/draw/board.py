"""What lies under, between and over the pieces."""
from blockers import sparkle
from brush import *

CELL_LIGHT, CELL_DARK = "#64548a", "#5b4b81"


def cell():
    """A plain square: neighbours meet without a seam."""
    return Brush().add(f'<path d="M-64-64H64V64H-64z" fill="{CELL_DARK}"/>')


def cell_glow():
    b = Brush(160)
    return b.add(f'<path d="{box(0, 0, 128, 128, 18)}" fill="none" stroke="#fff3a8" stroke-width="18" opacity=".25"/>'
                 f'<path d="{box(0, 0, 124, 124, 16)}" fill="#fff3a8" fill-opacity=".3" stroke="#fffbe0" stroke-width="6"/>')


def cover(hue, detail, fill=None, glassy=False):
    b = Brush()
    b.solid(box(0, 0, 122, 122, 20), hue, line=2.6, rim=8, shade=10, detail=detail, fill=fill, glassy=glassy)
    return b


def honey():
    drips = ("M-66-66H66V-18Q56-8 48-20V-32Q38-42 32-30V2Q21 16 10 2V-26Q1-36-8-26V-12Q-15-2-22-12V-32Q-33-42-40-30V12Q-52 26-66 12z")
    b = cover("honey", "".join(dot(x, y, r, "#fff3a8", more=' opacity=".45"') for x, y, r in ((24, 34, 9), (-18, 38, 6), (44, 18, 5), (-4, 12, 5)))
              + shape(drips, tone("honey", DEEP), ' opacity=".5" transform="translate(2 5)"') + shape(drips, "url(#honey-flat)"))
    return b.add(shape("M-50-46Q-50-54-42-54H16Q20-54 20-51T16-48H-36Q-44-48-44-40Q-44-37-47-37T-50-40z", "#fff", ' opacity=".75"'))


def flake(x, y, r, colour):
    arms = "".join(f"M{x - r * math.cos(a):.1f} {y - r * math.sin(a):.1f}L{x + r * math.cos(a):.1f} {y + r * math.sin(a):.1f}" for a in (math.pi / 6, math.pi / 2, math.pi * 5 / 6))
    return stroke(arms, colour, round(r * .28, 1)) + dot(x, y, r * .3, colour)


def snow(n):
    b = Brush()
    b.solid("M-46-58Q-30-64-16-59Q0-64 16-59Q32-64 46-58Q60-52 59-38Q64-20 59-6Q63 10 59 24Q61 50 46 58Q30 63 14 59Q-4 63-20 59Q-42 63-52 54Q-62 44-59 28Q-63 10-59-6Q-64-24-59-38Q-60-52-46-58z",
            "ice", line=2.8, rim=9, shade=12, fill="url(#snow)")
    if n == 2:  # a drift along the edge, seen around whatever stands on it
        for x, y, turn in ((0, -48, 0), (48, 0, 90), (0, 48, 180), (-48, 0, 270)):
            b.add(f'<g transform="translate({x} {y}) rotate({turn})">' + shape("M-44-8Q-40 14-26 6Q-14 16 0 7Q14 16 26 6Q40 14 44-8z", tone("ice", DEEP), ' opacity=".45" transform="translate(0 3)"')
                  + shape("M-45-8Q-40 12-26 4Q-14 14 0 5Q14 14 26 4Q40 12 45-8z", "#fff") + "</g>")
    marks = ((-47, -47), (47, 47), (47, -47), (-47, 47))[:2 * n]
    return b.add("".join(flake(x, y, 10 if n == 2 else 9, tone("ice", DEEP if n == 2 else BASE)) for x, y in marks))


def slime(n):
    b = cover("green", "".join(dot(x, y, r, tone("green", SHINE), more=' opacity=".55"') + dot(x - r * .3, y - r * .3, r * .35, "#fff", more=' opacity=".8"')
                               for x, y, r in ((-26, -20, 13), (24, 20, 17), (28, -30, 8), (-22, 28, 9), (2, 0, 6))[:5 if n > 1 else 3]),
              fill=None if n > 1 else "url(#slime)", glassy=n == 1)
    b.gloss(-34, -44, 15, 5, -20, .7)
    return b


def topaz(wide, high):
    """A cut stone that lies under several cells."""
    def paint():
        w, h = wide * 128, high * 128
        b = Brush(w, h)
        x, y, cut = w / 2 - 8, h / 2 - 8, 26
        outline = f"M{-x + cut:g} {-y:g}H{x - cut:g}L{x:g} {-y + cut:g}V{y - cut:g}L{x - cut:g} {y:g}H{-x + cut:g}L{-x:g} {y - cut:g}V{-y + cut:g}z"
        ix, iy, inner = x - 24, y - 24, 16
        table = f"M{-ix + inner:g} {-iy:g}H{ix - inner:g}L{ix:g} {-iy + inner:g}V{iy - inner:g}L{ix - inner:g} {iy:g}H{-ix + inner:g}L{-ix:g} {iy - inner:g}V{-iy + inner:g}z"
        b.solid(outline, "teal", line=4, rim=0, shade=0, detail=shape(f"M{-x:g} {-y:g}H{x:g}L{ix:g} {-iy:g}H{-ix:g}z", "#fff", ' opacity=".55"')
                + shape(f"M{-x:g} {-y:g}V{y:g}L{-ix:g} {iy:g}V{-iy:g}z", "#fff", ' opacity=".3"') + shape(f"M{-x:g} {y:g}H{x:g}L{ix:g} {iy:g}H{-ix:g}z", tone("teal", LINE), ' opacity=".45"')
                + shape(f"M{x:g} {-y:g}V{y:g}L{ix:g} {iy:g}V{-iy:g}z", tone("teal", DEEP), ' opacity=".45"'))
        b.add(shape(table, "url(#teal)") + shape(f"M{-ix + inner:g} {-iy:g}H{ix * .2:g}L{-ix:g} {iy * .5:g}V{-iy + inner:g}z", "#fff", ' opacity=".3"')
              + sparkle(round(-ix * .45), round(-iy * .5), 13) + sparkle(round(ix * .5), round(iy * .4), 8))
        return b
    return paint


def mist():
    b = Brush(160)
    puffs = ((0, 6, 50), (-34, 18, 36), (36, 16, 38), (-20, -20, 36), (24, -18, 34))
    b.add("".join(dot(x, y + 5, r, "#a9b4d8", more=' opacity=".9"') for x, y, r in puffs))
    b.add("".join(dot(x, y, r, "#e6ebfa") for x, y, r in puffs) + "".join(dot(x - r * .2, y - r * .22, r * .7, "#fff") for x, y, r in puffs))
    curl = "M-26 14C-26-4-2-4-2 10C-2 20-14 20-15 12M12 0C14-16 36-14 34 2C32 12 20 11 20 4"
    return b.add(stroke(curl, "#bcc6e4", 5))


def wall(lying, stage):
    """Stands between two cells; stage 0 never falls, 1 to 3 crumble."""
    def paint():
        way = (lambda w, h: (w, h)) if lying else (lambda w, h: (h, w))
        b = Brush(*way(140, 32))
        w, h = way(132, 20)
        hue = "stone" if stage == 0 else "brick"
        joints = "M-40-20V20M0-20V20M40-20V20"
        cracks = ["", "", "M-24-12L-18 0L-26 12M52-12L46 2", "M-24-12L-18 0L-26 12M52-12L46 2L54 12M16-12L24-2L14 4L22 12M-56-12L-50 4"][stage]
        turn = "" if lying else ' transform="matrix(0 1 1 0 0 0)"'
        b.solid(box(0, 0, w, h, 8), hue, line=3.4, rim=5, shade=6, detail=stroke(joints, tone(hue, DEEP), 3, turn) + (stroke(cracks, tone(hue, LINE), 3.4, turn) if cracks else ""))
        return b
    return paint


def portal(inwards):
    """Lies on the edge of a cell: pieces fall in, or come out below."""
    hue = "purple" if inwards else "teal"
    b = Brush(136, 64)
    b.add(dot(0, 0, 66, "url(#halo)", 31, ' opacity=".55"'))
    b.solid(ellipse(0, 0, 54, 20), hue, line=4, rim=6, shade=6, detail=dot(0, 2, 42, tone(hue, LINE), 13.5) + dot(0, 4, 30, "#160f33", 8.5))
    spark = stroke("M-30 0Q-14 11 6 8M28 3Q16-8-4-7", tone(hue, SHINE), 3.6, ' opacity=".9"')
    arrow = "M-11-7H11L0 8z" if inwards else "M-11 0H11L0 15z"
    return b.add(spark + shape(arrow, "#fff", f' stroke="{tone(hue, LINE)}" stroke-width="3.4" stroke-linejoin="round"'))


def spawner():
    """An awning over a column: new pieces come from under it."""
    b = Brush(136, 64)
    stripes = "".join(shape(f"M{x * 21.6 - 10.8:g}-30H{x * 21.6 + 10.8:g}V40H{x * 21.6 - 10.8:g}z", "#fff6e4") for x in (-2, 0, 2))
    b.solid("M-64.8 10L-54-22Q-52-26-47-26H47Q52-26 54-22L64.8 10" + "q-10.8 18-21.6 0" * 6 + "z", "red", line=3, rim=6, shade=7, detail=stripes)
    return b


def souvenir_exit():
    """A doormat below the cell through which souvenirs leave."""
    b = Brush(136, 64)
    b.solid(box(0, 0, 124, 42, 12), "leaf", line=3.4, rim=6, shade=7, detail=f'<path d="{box(0, 0, 108, 27, 7)}" fill="none" stroke="#fff6d8" stroke-width="3.4" stroke-dasharray="9 6"/>')
    return b.add("".join(shape(f"M{x - 11}-8H{x + 11}L{x} 9z", "#fff6d8", f' stroke="{tone("leaf", LINE)}" stroke-width="3" stroke-linejoin="round"') for x in (-28, 0, 28)))


def heart_way(path):
    def paint():
        b = Brush()
        return b.add(stroke(path, "#ffb3c8", 34, ' opacity=".4"') + stroke(path, "#fff", 6, ' stroke-dasharray="1 15" opacity=".9"'))
    return paint


PICTURES = {
    "board/cell_dark": cell, "board/cell_glow": cell_glow,
    "board/honey": honey, **{f"board/snow_{n}": (lambda n=n: snow(n)) for n in (1, 2)}, **{f"board/slime_{n}": (lambda n=n: slime(n)) for n in (1, 2)},
    **{f"board/topaz_{w}x{h}": topaz(w, h) for w, h in ((1, 1), (2, 1), (1, 2), (3, 1), (1, 3), (2, 2), (3, 2), (2, 3), (3, 3))}, "board/mist": mist,
    **{f"board/wall_{'hor' if lying else 'vert'}{f'_destr_{stage}' if stage else ''}": wall(lying, stage) for lying in (True, False) for stage in range(4)},
    "board/portal_in": lambda: portal(True), "board/portal_out": lambda: portal(False), "board/spawner": spawner, "board/souvenir_exit": souvenir_exit,
    "board/heart_way_straight": heart_way("M0-64V64"), "board/heart_way_corner": heart_way("M0 64V30Q0 0 30 0H64"), "board/heart_way_end": heart_way("M0 64V0"),
}
