"""The stars of the streak: twelve signs to be born under, and the sky that they stand in."""
from brush import *

# Lines from star to star, each point from -1 to 1 across the disc.
SIGNS = {
    "ram": [[(-.78, .12), (.16, -.3), (.56, -.08), (.68, .26)]],
    "bull": [[(-.8, -.58), (-.16, .02), (.02, .22), (.2, .0), (.8, -.6)], [(.02, .22), (-.1, .72)]],
    "twins": [[(-.42, -.74), (-.34, -.14), (-.52, .66)], [(.36, -.78), (.3, -.16), (.5, .66)], [(-.34, -.14), (.3, -.16)]],
    "crab": [[(.04, -.76), (0, -.06), (-.62, .52)], [(0, -.06), (.66, .42)]],
    "lion": [[(-.3, -.72), (-.6, -.6), (-.66, -.26), (-.38, -.02), (-.42, .42), (.4, .34), (.8, .52), (.4, -.04), (-.38, -.02)]],
    "maiden": [[(-.78, -.42), (-.3, -.22), (.02, .1), (-.02, .7)], [(.02, .1), (.46, -.12), (.72, -.56)], [(.46, -.12), (.8, .28)]],
    "scales": [[(-.72, .6), (-.56, -.02), (0, -.66), (.56, .02), (.7, .62)], [(-.56, -.02), (.56, .02)]],
    "scorpion": [[(-.78, -.6), (-.56, -.3), (-.26, -.16), (.04, .1), (.12, .48), (.42, .7), (.74, .54), (.76, .2)]],
    "archer": [[(-.8, -.06), (-.38, .1), (-.3, .56), (.42, .56), (.5, .04), (.16, -.26), (-.2, -.24), (-.38, .1)], [(.16, -.26), (0, -.66), (-.2, -.24)]],
    "goat": [[(-.78, -.32), (.78, -.44), (.24, .58), (-.34, .3), (-.78, -.32)]],
    "water": [[(-.76, -.2), (-.4, -.5), (-.04, -.2), (.34, -.5), (.76, -.2)], [(-.58, .4), (-.22, .1), (.16, .4), (.54, .1)]],
    "fish": [[(-.5, -.3), (-.74, -.5), (-.58, -.76), (-.3, -.62), (-.5, -.3), (-.06, .68), (.44, -.02), (.74, -.2), (.6, .16), (.44, -.02)]],
}


def little_star(x, y, r):
    return dot(x, y, r * 1.9, "#ffe773", more=' opacity=".28"') + shape(star(x, y, r, r * .5), "#ffe773", f' stroke="#fff6c8" stroke-width="{r * .34:.1f}" stroke-linejoin="round"')


def sign(lines):
    def paint():
        b = Brush(200)
        b.solid(circle(0, 0, 90), "night", rim=8, shade=16)
        r = 66
        for line in lines:
            b.add(stroke("M" + "L".join(f"{x * r:.1f} {y * r:.1f}" for x, y in line), "#b9b6f0", 4.4, ' stroke-opacity=".85"'))
        places = dict.fromkeys(point for line in lines for point in line)
        for i, (x, y) in enumerate(places):
            b.add(little_star(x * r, y * r, 12 if i % 3 == 0 else 9))
        return b.gloss(-42, -54, 24, 9)
    return paint


def milky_way():
    """A pale river of stars, from corner to corner."""
    b = Brush(1000, 574)
    b.add('<g transform="scale(.667)">')
    for i in range(26):
        along = i / 25 - .5
        b.add(dot(along * 1300, along * -420 + math.sin(i * 1.7) * 34, 150 - abs(along) * 120, "url(#halo)", more=' opacity=".10"'))
    for i in range(230):
        along, away = (i * 397 % 1000) / 1000 - .5, ((i * 211 + i * i * 7) % 1000) / 1000 - .5
        x, y = along * 1400, along * -440 + away * (300 if i % 3 else 760)
        if abs(y) < 410:
            b.add(dot(x, y, (1.8, 2.4, 3.4, 5)[i % 4], "#fff6d0" if i % 5 else "#c9c4ff", more=' opacity=".9"'))
    return b.add("</g>")


def night_panel():
    """A window into the night; stretch its middle."""
    b = Brush(360, 360)
    b.border = (90, 90, 90, 90)
    return b.solid(box(0, 0, 344, 344, 62), "night", fill="#2c2763", rim=10, shade=0)


PICTURES = {"hud/milky_way": milky_way, "hud/zodiac_none": sign([[(0, 0)]]), "hud/panel_night": night_panel, **{f"hud/zodiac_{name}": sign(lines) for name, lines in SIGNS.items()}}
