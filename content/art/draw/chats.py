"""Pictures that people send each other in chats."""
import random

from brush import *

WIDTH, HEIGHT = 480, 360


def snapshot(back, fore="", shadow=.5):
    """A photo taken at night: its corners are dark."""
    b = Brush(WIDTH, HEIGHT)
    b.defs.append(radial("snapshot", (.4, "#1c1538", 0), (1, "#1c1538", shadow), radius=.75))
    b.defs.append(f'<clipPath id="photo"><path d="{box(0, 0, WIDTH, HEIGHT, 26)}"/></clipPath>')
    return b.add(f'<g clip-path="url(#photo)">{back}{fore}{shape("M-240-180H240V180H-240z", "url(#snapshot)")}</g>')


def the_note():
    """Hung for somebody who hangs, too, with jam on it."""
    planks = "".join(shape(f"M{x}-180h3V180h-3z", "#3b3068", ' opacity=".5"') for x in range(-200, 240, 80))
    paper = shape(box(0, 8, 300, 214, 10), "#2c2450", ' opacity=".35" transform="translate(9 12)"')
    paper += shape(box(0, 0, 300, 214, 8), "#fff6df") + shape("M-150 84L-118 107H-150z", "#dcc0a4")
    # 4:07, upside down
    digits = [stroke("M-104-26L-124 18H-88M-96-4V34", INK, 11), dot(-62, -8, 6.5, INK) + dot(-62, 18, 6.5, INK),
              stroke("M-14-26C-36-26-36 34-14 34C8 34 8-26-14-26z", INK, 11), stroke("M34-26H72L48 34", INK, 11)]
    lines = stroke("M-120 62C-90 54-84 70-60 61S-20 66 4 60S40 68 66 60", "#6f6290", 5)
    writing = f'<g transform="rotate(180) translate(14 -22)">{"".join(digits)}{lines}</g>'
    jam = (shape(bumps(96, 62, 21, 7, .1), tone("red", BASE)) + dot(90, 55, 6, "#fff", 4, ' opacity=".7"')
           + shape(bumps(126, 90, 7, 6, .1), tone("red", DEEP)) + shape(bumps(66, 86, 5, 6, .1), tone("red", DEEP)))
    pin = dot(0, 96, 9, tone("teal", BASE)) + dot(-3, 93, 3, "#fff")
    return snapshot(shape("M-240-180H240V180H-240z", "#5a4c8c") + planks,
                    f'<g transform="rotate(-4)">{paper}{writing}{jam}{pin}</g>')


def drops_that_fall_up():
    """Taken by somebody who hangs from what others call a ceiling: the puddle is above, and the drops gather there."""
    dice = random.Random(407)
    boards = "".join(shape(f"M-240 {y}H240v4H-240z", "#2c1742", ' opacity=".55"') for y in (-118, -62, 118))
    puddle = (shape("M-190-128C-150-148-60-132 0-140S150-150 186-126C206-104 150-92 96-96S-20-84-74-92S-214-102-190-128z", tone("ice", DEEP))
              + shape("M-168-124C-130-138-50-124 4-130S130-138 160-122C120-112 60-116 0-112S-150-106-168-124z", tone("ice", LIGHT), ' opacity=".8"'))
    drops = ""
    for x in (-150, -104, -52, -8, 44, 92, 138):
        y, size = dice.randint(-50, 130), dice.uniform(.8, 1.3)
        drops += (f'<g transform="translate({x} {y}) scale({size:.2f})">'
                  + shape("M0 24C-15 6-15-18 0-18S15 6 0 24z", tone("ice", BASE), f' stroke="{tone("ice", LINE)}" stroke-width="3"')
                  + dot(-5, -7, 3.6, "#fff", 5) + "</g>")
    slippers = mirrored(lambda side: shape(box(150 + side * 24, -150, 40, 56, 18), tone("pink", BASE), f' stroke="{tone("pink", LINE)}" stroke-width="4"')
                        + dot(150 + side * 24, -134, 11, "#fff8ea", more=f' stroke="{tone("cream", LINE)}" stroke-width="3"'))
    return snapshot(shape("M-240-180H240V180H-240z", "#4c2d6c") + boards, puddle + slippers + drops)


PICTURES = {"chats/media_1": the_note, "chats/media_2": drops_that_fall_up}
