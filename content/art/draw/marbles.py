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


PICTURES = {
    "pieces/marble_red_bird": red_bird,
    "pieces/marble_mouse": mouse,
    "pieces/marble_owl": owl,
    "pieces/marble_chicken": chicken,
    "pieces/marble_frog": frog,
    "pieces/marble_fox": fox,
}
