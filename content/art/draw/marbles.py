"""The animals of the board. Each has a silhouette of its own, so that colour is never the only sign."""
from brush import *


def red_bird():
    b = Brush()
    b.solid("M-54 16C-54-8-42-24-27-33C-19-39-13-47-12-58C2-57 13-50 17-41C22-43 28-43 33-41C31-37 30-34 29-31"
            "C44-21 54-6 54 16C54 42 31 57 0 57C-31 57-54 42-54 16z", "red",
            detail=dot(0, 58, 33, "#ffdcbc", 24) + stroke("M-2-46C1-41 3-36 3-30M16-38C15-34 14-31 13-28", tone("red", DEEP), 4))
    b.gloss(-25, -16, 16, 7.5, -34)
    b.add(shape("M-23 26C-23 12-10 7 0 7C10 7 23 12 23 26C23 36 12 47 0 47C-12 47-23 36-23 26z", tone("red", LINE)))
    b.add(eye(-25, 5, 10) + eye(25, 5, 10))
    b.solid("M0 13C8 13 18 19 18 24C18 29 7 42 0 42C-7 42-18 29-18 24C-18 19-8 13 0 13z", "gold", line=3, rim=5, shade=6,
            detail=stroke("M-18 25C-8 29 8 29 18 25", tone("gold", LINE), 2.4))
    b.add(blush(-40, 28) + blush(40, 28))
    return b


def mouse():
    b = Brush()
    for side in (-1, 1):
        b.solid(circle(side * 35, -31, 24), "blue", detail=dot(side * 34, -29, 15, "#ffb4c6") + dot(side * 34, -25, 12, "#ff94b0", more=' opacity=".6"'))
    b.solid("M0-30C32-30 52-8 52 17C52 42 30 57 0 57C-30 57-52 42-52 17C-52-8-32-30 0-30z", "blue",
            detail=dot(0, 46, 31, "#e2f5ff", 23))
    b.gloss(-20, -15, 17, 7.5)
    b.add(eye(-20, 9, 10.5) + eye(20, 9, 10.5))
    b.add(shape("M-6 41h12v8a3 3 0 0 1-3 3h-6a3 3 0 0 1-3-3z", "#fff", f' stroke="{tone("blue", LINE)}" stroke-width="2"'))
    b.add(stroke("M-14 37C-11 43-4 43 0 38C4 43 11 43 14 37", tone("blue", LINE), 3))
    b.solid(ellipse(0, 27, 10, 7.5), "pink", line=2.2, rim=4, shade=4)
    b.add(blush(-38, 26) + blush(38, 26))
    return b


def owl():
    b = Brush()
    b.solid("M-55-55C-44-54-32-48-22-41C-8-45 8-45 22-41C32-48 44-54 55-55C58-42 54-30 50-22C54-12 56 0 56 12"
            "C56 42 32 57 0 57C-32 57-56 42-56 12C-56 0-54-12-50-22C-54-30-58-42-56-56z", "purple",
            detail=dot(0, 54, 34, "#dcc6ff", 25)
            + stroke("M-16 43l5 5 5-5M6 43l5 5 5-5", "#9a6fe6", 3.4))
    b.gloss(-35, -31, 11, 5, 32, .7)
    for side in (-1, 1):
        b.solid(circle(side * 23, 0, 24), "cream", line=3, rim=4, shade=6, outline=tone("purple", LINE))
    b.add(eye(-19, 1, 14.5, 15.5) + eye(19, 1, 14.5, 15.5))
    b.solid("M0 8C7 10 10 16 10 20C10 27 4 34 0 36C-4 34-10 27-10 20C-10 16-7 10 0 8z", "gold", line=2.8, rim=4, shade=5)
    return b


def chicken():
    b = Brush()
    b.solid("M-20-34C-29-42-20-54-10-48C-10-60 12-60 12-48C21-53 30-42 20-34C12-28-12-28-20-34z", "red", rim=6, shade=6)
    b.solid("M0-40C34-40 54-17 54 10C54 40 32 57 0 57C-32 57-54 40-54 10C-54-17-34-40 0-40z", "yellow")
    b.gloss(-24, -23, 18, 8)
    b.add(eye(-24, 4, 9.5) + eye(24, 4, 9.5))
    b.solid("M-6 33C-12 40-8 50 0 50C8 50 12 40 6 33z", "red", line=2.6, rim=0, shade=5)
    b.solid("M0 10C9 10 20 17 20 22C20 28 9 36 0 36C-9 36-20 28-20 22C-20 17-9 10 0 10z", "orange", line=3, rim=5, shade=6,
            detail=stroke("M-20 22C-8 27 8 27 20 22", tone("orange", LINE), 2.4))
    b.add(blush(-40, 22, 10) + blush(40, 22, 10))
    return b


def frog():
    b = Brush()
    b.solid("M-29-53C-16-53-10-44-8-36C-3-37 3-37 8-36C10-44 16-53 29-53C43-53 51-42 49-28C54-19 57-7 57 8"
            "C57 36 35 53 0 53C-35 53-57 36-57 8C-57-7-54-19-49-28C-51-42-43-53-29-53z", "green",
            detail=shape("M0 66C-42 66-58 40-40 14C-30 36 30 36 40 14C58 40 42 66 0 66z", "#eafcb4"))
    b.add(mirrored(lambda s: dot(s * 29, -30, 15.5, WHITE)))
    b.add(eye(-27, -29, 10.5, 11.5) + eye(27, -29, 10.5, 11.5))
    b.gloss(-30, -5, 14, 6, -30, .65)
    b.add(stroke("M-40 14C-30 36 30 36 40 14", tone("green", LINE), 4.5))
    b.add(mirrored(lambda s: dot(s * 6, 3, 2.4, tone("green", LINE), 3)))
    b.add(blush(-45, 9, 9) + blush(45, 9, 9))
    return b


def fox():
    b = Brush()
    for s in (-1, 1):
        b.solid(f"M{s * 12}-26C{s * 20}-46 {s * 35}-58 {s * 43}-57C{s * 51}-54 {s * 54}-24 {s * 48}-2z", "orange",
                detail=shape(f"M{s * 25}-20C{s * 29}-34 {s * 36}-43 {s * 40}-43C{s * 45}-37 {s * 45}-22 {s * 41}-8z", tone("orange", LINE)))
    b.solid("M0-31C24-31 40-21 46-4C49 4 54 11 57 18C51 24 45 28 41 33C31 46 14 57 0 57C-14 57-31 46-41 33"
            "C-45 28-51 24-57 18C-54 11-49 4-46-4C-40-21-24-31 0-31z", "orange",
            detail=mirrored(lambda s: shape(f"M{s * 70} 10C{s * 48} 10 {s * 24} 14 {s * 11} 32C{s * 8} 40 {s * 4} 46 0 46V70H{s * 70}z", "#fff4e2")))
    b.gloss(-19, -17, 16, 7)
    b.add(eye(-21, 7, 9.5) + eye(21, 7, 9.5))
    b.add(stroke("M-11 46C-7 51-2 50 0 45C2 50 7 51 11 46", tone("orange", LINE), 2.8))
    b.add(shape("M-10 32C-10 27 10 27 10 32C10 38 4 43 0 43C-4 43-10 38-10 32z", INK) + dot(-3.5, 32.5, 3, "#fff", 1.8, ' opacity=".8"'))
    return b


def pig():
    b = Brush()
    for s in (-1, 1):
        b.solid(f"M{s * 14}-30C{s * 20}-50 {s * 38}-59 {s * 50}-55C{s * 56}-48 {s * 54}-26 {s * 44}-12z", "pink",
                detail=shape(f"M{s * 26}-22C{s * 30}-38 {s * 40}-45 {s * 46}-44C{s * 48}-34 {s * 46}-22 {s * 42}-12z", "#e0608f"))
    b.solid("M0-38C34-38 55-16 55 11C55 40 32 57 0 57C-32 57-55 40-55 11C-55-16-34-38 0-38z", "pink")
    b.gloss(-24, -20, 17, 7.5)
    b.add(eye(-27, 0, 9) + eye(27, 0, 9))
    b.add(stroke("M-14 43C-6 50 6 50 14 43", tone("pink", LINE), 3.2))
    b.solid(ellipse(0, 20, 22, 16), "pink", line=3, rim=6, shade=6, fill="#ff9dbb",
            detail=dot(-8, 20, 4, tone("pink", LINE), 6) + dot(8, 20, 4, tone("pink", LINE), 6))
    b.add(blush(-40, 22) + blush(40, 22))
    return b


def cat():
    b = Brush()
    for s in (-1, 1):
        b.solid(f"M{s * 8}-26C{s * 18}-44 {s * 36}-58 {s * 46}-57C{s * 54}-54 {s * 57}-26 {s * 52}-4z", "slate",
                detail=shape(f"M{s * 24}-24C{s * 30}-36 {s * 38}-44 {s * 43}-43C{s * 47}-36 {s * 48}-22 {s * 46}-12z", "#ffa9bd"))
    b.solid("M0-33C34-33 56-14 57 12C57 40 33 56 0 56C-33 56-57 40-57 12C-56-14-34-33 0-33z", "slate",
            detail=stroke("M0-36V-18M-13-34L-11-21M13-34L11-21", tone("slate", LINE), 5) + dot(0, 45, 30, "#eef1fb", 20))
    b.gloss(-30, -17, 13, 6.5)
    for s in (-1, 1):
        b.add(dot(s * 24, 5, 13.5, "#ffe36a", 14.5, f' stroke="{tone("slate", LINE)}" stroke-width="3"')
              + dot(s * 23, 5, 6.5, INK, 11) + dot(s * 23 - 3, 0, 3.4, "#fff"))
    b.add(stroke("M-11 36C-8 42-2 41 0 36C2 41 8 42 11 36", tone("slate", LINE), 3))
    b.add(stroke("M-38 30L-50 27M-38 36L-49 38M38 30L50 27M38 36L49 38", "#eef1fb", 2.6))
    b.solid("M-7 24C-7 21 7 21 7 24C7 29 3 32 0 32C-3 32-7 29-7 24z", "pink", line=2, rim=3, shade=0)
    return b


def rabbit():
    b = Brush()
    for s in (-1, 1):
        b.solid(f"M{s * 4}-16C{s * 2}-40 {s * 10}-60 {s * 23}-59C{s * 37}-58 {s * 38}-34 {s * 30}-12z", "cream",
                detail=shape(f"M{s * 12}-14C{s * 10}-34 {s * 15}-49 {s * 22}-49C{s * 30}-48 {s * 30}-32 {s * 25}-12z", "#ffb0c0"))
    b.solid("M0-20C32-20 52-2 52 20C52 42 30 57 0 57C-30 57-52 42-52 20C-52-2-32-20 0-20z", "cream")
    b.gloss(-22, -6, 15, 6, -22, .9)
    b.add(eye(-22, 15, 10) + eye(22, 15, 10))
    b.add(shape("M-6 41h12v8a3 3 0 0 1-3 3h-6a3 3 0 0 1-3-3z", "#fff", f' stroke="{tone("cream", LINE)}" stroke-width="2"'))
    b.add(stroke("M-13 37C-10 43-4 43 0 38C4 43 10 43 13 37", tone("cream", LINE), 3))
    b.solid("M-8 28C-8 24 8 24 8 28C8 33 3 37 0 37C-3 37-8 33-8 28z", "pink", line=2, rim=3, shade=0)
    b.add(blush(-37, 30, 10) + blush(37, 30, 10))
    return b


def firefly():
    b = Brush()
    b.add(dot(0, 8, 62, "url(#glow)", 56))
    for s in (-1, 1):
        b.add(stroke(f"M{s * 10}-30C{s * 14}-44 {s * 20}-50 {s * 28}-51", tone("teal", LINE), 5))
        b.solid(circle(s * 31, -49, 9), "gold", line=3, rim=4, shade=3)
    b.solid("M0-36C30-36 48-16 48 10C48 38 28 56 0 56C-28 56-48 38-48 10C-48-16-30-36 0-36z", "teal",
            detail=dot(0, 60, 46, tone("teal", LINE), 31) + dot(0, 61, 45, "#fff3a0", 28) + dot(0, 65, 34, "#ffc21f", 22))
    b.gloss(-20, -18, 15, 7)
    b.add(eye(-18, 4, 11.5, 13) + eye(18, 4, 11.5, 13))
    b.add(stroke("M-8 23C-4 28 4 28 8 23", tone("teal", LINE), 3.2))
    b.add(blush(-34, 20) + blush(34, 20))
    return b


def coin():
    """The coin that decorates the house: a little house on gold."""
    b = Brush()
    b.solid(circle(0, 0, 55), "gold", detail=dot(0, 0, 43, tone("gold", DEEP)) + dot(1, 2, 41, "url(#gold)"))
    house = "M-27-1L-4-23Q0-27 4-23L27-1Q30 4 24 5H21V22Q21 27 16 27H-16Q-21 27-21 22V5H-24Q-30 4-27-1z"
    b.add(shape(house, tone("gold", DEEP), ' transform="translate(1.5 3)"') + shape(house, "#fff6bd"))
    b.add(shape("M-7 27V13a7 7 0 0 1 14 0V27z", tone("gold", DEEP)))
    b.gloss(-28, -32, 17, 6, -42)
    return b


def chameleon():
    b = Brush()
    b.solid("M-10-36C-4-54 14-61 31-56C26-50 27-42 30-34C46-26 56-10 56 10C56 38 34 55 2 55C-32 55-57 42-57 18C-57-12-38-33-10-36z",
            "teal", fill="url(#rainbow)", outline="#4a2b72",
            detail=dot(-26, 40, 30, "#fff6d8", 19, ' opacity=".8"') + dot(20, -38, 5, "#fff", more=' opacity=".45"')
            + dot(38, -12, 5, "#fff", more=' opacity=".4"') + dot(43, 8, 3.6, "#fff", more=' opacity=".4"') + dot(30, 40, 6, "#fff", more=' opacity=".35"'))
    b.gloss(-32, -13, 14, 6, -40)
    b.solid(circle(3, -6, 21), "cream", line=3.4, rim=5, shade=6, outline="#4a2b72")
    b.add(eye(-1, -4, 12, 12.5))
    b.add(stroke("M-48 22C-30 36 2 36 18 24", "#4a2b72", 4.2) + dot(-47, 9, 2.3, "#4a2b72", 2.8) + dot(-39, 6, 2.3, "#4a2b72", 2.8))
    return b


def random():
    """Turns into any animal when the level starts."""
    b = Brush()
    b.solid(bumps(0, 0, 49, 8, .1), "cream", outline="#4a2b72", fill="url(#pearl)")
    b.add(question(-1, 0, 23, "#fff", "#4a2b72"))
    b.gloss(-26, -28, 15, 6, -40)
    return b


def airy(paint):
    """Leaves room around a piece, so that the cell and what covers it can be read."""
    return lambda: Brush().absorb(paint(), "scale(.94)")


PICTURES = {"pieces/marble_" + paint.__name__: airy(paint)
            for paint in (firefly, pig, red_bird, mouse, owl, cat, chicken, rabbit, frog, fox, coin, chameleon, random)}
