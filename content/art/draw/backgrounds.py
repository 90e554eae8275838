"""What is behind the board: calm, low in contrast, without outlines, lit from the upper left."""
from contextlib import contextmanager
from math import pi, sin
from typing import Callable, NamedTuple

from brush import *


class Morning(NamedTuple):
    """The same garden on another day."""
    sky: tuple = ((0, "#a9dcee"), (.45, "#d9f0ea"), (.75, "#fff0cf"))
    sunlight: str = "#ffefb8"
    air: str = ""  # its colour lies on all things, the more the farther they are
    behind: Callable = lambda: ""  # the clouds
    before: Callable = lambda: ""  # the house

    def through(self, share, text):
        def seen(found):
            colours = (bytes.fromhex(colour[1:]) for colour in (found[0], self.air))
            return "#" + bytes(round(thing + (air - thing) * share) for thing, air in zip(*colours)).hex()
        return re.sub("#[0-9a-f]{6}", seen, text) if self.air else text


def tree(x, y, size, dark, light, trunk="#b58a63"):
    """A round crown of three puffs with the sun on its left."""
    puffs = ((0, -150, 78), (-58, -96, 62), (56, -92, 66))
    crown = "".join(dot(px, py, r, dark) for px, py, r in puffs)
    crown += "".join(dot(px - r * .16, py - r * .18, r * .76, light, more=' opacity=".7"') for px, py, r in puffs)
    return (f'<g transform="translate({x} {y}) scale({size})">{dot(0, 2, 90, "#5f8f4d", 12, " opacity=" + chr(34) + ".25" + chr(34))}'
            f'{shape("M-11 0C-7-30-9-60-8-90H10C9-60 9-30 13 0z", trunk)}{crown}</g>')


def cloud(x, y, size):
    return (f'<g transform="translate({x} {y}) scale({size})" fill="#fff" opacity=".75">'
            '<path d="M-130 30C-160 30-168-8-132-14C-128-50-78-58-60-32C-40-74 32-70 40-28C66-48 108-30 102-2C136-2 138 30 108 30z"/></g>')


def flowers(x, y, colour, spots):
    def bloom(dx, dy, r):
        petals = "".join(dot(x + dx + px * r, y + dy + py * r, r * .68, colour)
                         for px, py in ((0, -.8), (.76, -.25), (.47, .65), (-.47, .65), (-.76, -.25)))
        return petals + dot(x + dx, y + dy, r * .5, "#ffe48a")
    return "".join(bloom(*spot) for spot in spots)


def house():
    """The player's house. It stands on its hill where neither the board nor what is beside it hides it."""
    def window(x, y):
        return (f'<path d="{box(x, y, 46, 62, 10)}" fill="#fffaf0"/><path d="{box(x, y, 36, 52, 6)}" fill="url(#pane)"/>'
                + stroke(f"M{x} {y - 26}V{y + 26}M{x - 18} {y}H{x + 18}", "#fffaf0", 4)
                + f'<path d="{box(x, y + 36, 56, 14, 6)}" fill="#d98a66"/>'
                + "".join(dot(x + dx, y + 28, 7, colour) for dx, colour in ((-18, "#f7a1a8"), (-6, "#fbd074"), (6, "#f7a1a8"), (18, "#fbd074"))))
    return ('<g transform="translate(506-396) scale(.52)">' + dot(0, 122, 240, "#5f8f4d", 22, ' opacity=".25"')
            + shape("M60-176h34v70H60z", "#d99a7a") + shape("M54-184h46v14H54z", "#c98464")
            + shape("M-170-60H170V112a10 10 0 0 1-10 10H-160a10 10 0 0 1-10-10z", "url(#wall)")
            + shape("M-206-44L-126-160Q-118-172-104-172H104Q118-172 126-160L206-44Q210-32 196-32H-196Q-210-32-206-44z", "url(#roof)")
            + stroke("M-178-66H178M-156-98H156M-134-130H134", "#b9694f", 4, ' opacity=".35"')
            + window(-112, 34) + window(112, 34)
            + f'<path d="{box(0, 62, 74, 120, 36)}" fill="#fffaf0"/><path d="M-28 122V60a28 28 0 0 1 56 0V122z" fill="#6fa9a4"/>'
            + dot(16, 78, 4.5, "#ffe48a") + dot(0, 50, 13, "url(#pane)")
            + shape("M-48 122H48l10 14H-58z", "#e8d3b4") + '</g>')


def fence(left, right):
    posts = "".join(f'<path d="M{x} 266V190q0-6 5-10l9-8 9 8q5 4 5 10V266z"/>' for x in range(left, right - 27, 46))
    return f'<g fill="#fff6e4">{posts}<path d="M{left} 202H{right}V214H{left}zM{left} 238H{right}V250H{left}z"/></g>'


@contextmanager
def blurred(b, blur):
    """What is far, or very near, so that the eye stays with the board and the house."""
    first = len(b.body)
    yield
    things = "".join(b.body[first:])
    del b.body[first:]
    b.defs.append(f'<filter id="blur-{blur}"><feGaussianBlur stdDeviation="{blur}"/></filter>')
    # The blur has nothing beyond the picture's edge to mix with: there, the things themselves shine through.
    b.add(f'<g clip-path="url(#edge)">{things}</g><g filter="url(#blur-{blur})">{things}</g>')


def rainbow():
    """Its feet are in the hills, and the house stands under it."""
    colours = "#f08f8f", "#f7b883", "#fbe58f", "#a5d99a", "#8fc3ec", "#b9a5e4"
    bands = "".join(stroke(f"M{620 - r} 60V-40A{r} {r} 0 0 1 {620 + r}-40V60", colour, 16)
                    for r, colour in zip(range(470, 380, -15), colours))
    return f'<g opacity=".7">{bands}</g>'


def puddles():
    """The sky lies in them."""
    return "".join(dot(x, y, r, "#b4dbe8", r * .3) + dot(x - r * .2, y - r * .05, r * .6, "#eef8f7", r * .14)
                   for x, y, r in ((556, -150, 12), (460, 60, 20), (458, 212, 25), (432, 318, 30), (330, 462, 62)))


def bunting():
    """Somebody has been waiting for guests since New Year's Eve."""
    def string(left, right, y, sag, size):
        def at(part):
            return left + (right - left) * part, y + sag * sin(pi * part)
        line = stroke("M" + "L".join("%d %d" % at(i / 12) for i in range(13)), "#fff6e4", size / 8)
        for i in range(7):
            (x, top), (end, other) = at((i + .15) / 7), at((i + .85) / 7)
            line += shape(f"M{x:.0f} {top:.0f}L{end:.0f} {other:.0f}L{(x + end) / 2:.0f} {(top + other) / 2 + size:.0f}z",
                          ("#e98d85", "#f6cf7c", "#8cc3bd")[i % 3])
        return line
    return string(404, 608, -417, 8, 15) + "".join(string(x, x + 230, 182, 26, 24) for x in (-972, -742, 540, 770))


def garden(morning):
    b = Brush(1920, 1080)
    through = morning.through
    b.defs += [
        linear("sky", *morning.sky),
        radial("sun", (0, "#fff8d8", .95), (.3, morning.sunlight, .55), (1, morning.sunlight, 0)),
        through(.5, linear("far", (0, "#cfe6bd"), (1, "#bcdca4"))),
        through(.35, linear("middle", (0, "#bcdd95"), (1, "#9ccc78"))),
        through(.2, linear("home", (0, "#c6e39c"), (1, "#93c873"))),
        through(.1, linear("near", (0, "#a4d27a"), (1, "#6fae58"))),
        through(.1, linear("path", (0, "#f3e3c2"), (1, "#e6cda0"))),
        linear("wall", (0, "#fff3dd"), (1, "#f3dcba"), to=(1, .3)),
        linear("roof", (0, "#ee9f80"), (1, "#d67a61")),
        linear("pane", (0, "#fff2bd"), (1, "#ffd58a"), to=(1, 1)),
        '<clipPath id="edge"><path clip-rule="evenodd" d="M-960-540H960V540H-960zM-940-520V520H940V-520z"/></clipPath>',
        radial("dusk", (.6, "#3f6b4a", 0), (1, "#3f6b4a", .3), at=(.5, .3), radius=.85),
    ]
    with blurred(b, 6):
        b.add(shape("M-960-540H960V540H-960z", "url(#sky)"))
        b.add(dot(-640, -400, 620, "url(#sun)") + dot(-640, -400, 74, "#fffbe6") + morning.behind())
        b.add(cloud(-280, -400, 1.1) + cloud(250, -470, .7) + cloud(800, -440, 1) + cloud(-800, -240, .7))
        b.add(shape("M-960 10C-760-110-560-120-360-30C-160-130 120-150 340-50C560-140 800-120 960-40V200H-960z", "url(#far)"))
        b.add(through(.5, "".join(tree(x, y, s, "#a9d196", "#c2e0ab") for x, y, s in ((-420, 20, .55), (-330, 14, .42), (40, 0, .5), (140, 10, .62), (900, 20, .7)))))
    with blurred(b, 3):
        b.add(shape("M-960 110C-700 10-420 30-140 84C160 20 520 60 960 100V400H-960z", "url(#middle)"))
    b.add(shape("M-420 260C40 190 200-20 300-190C360-278 420-326 510-328C640-330 790-262 960-244V300H-420z", "url(#home)"))
    b.add(through(.2, shape("M300-190C360-278 420-326 510-328C560-328 620-318 680-300C560-306 440-250 380-120C330-10 190 110-20 170C130 90 220-50 300-190z", "#d3ec9f", ' opacity=".55"')))
    b.add(through(.2, tree(640, -306, .62, "#93c677", "#b0d98f") + tree(382, -262, .5, "#93c677", "#b0d98f") + tree(770, -262, .8, "#86bd6a", "#a5d382")))
    b.add(through(.15, tree(-790, 150, 1.5, "#86bd6a", "#a5d382") + tree(-560, 140, .95, "#93c677", "#b0d98f") + tree(845, 170, 1.25, "#86bd6a", "#a5d382")))
    b.add(fence(-972, 365) + fence(540, 1000))
    b.add(shape("M-960 270C-620 220-260 250 40 262C380 240 700 236 960 262V540H-960z", "url(#near)"))
    b.add(shape("M497-328C520-250 596-214 560-140C520-60 396 0 414 130C424 210 410 250 350 320C280 390 200 450 150 540H560C520 460 500 390 506 320C512 240 474 210 466 130C458 30 578-40 614-128C650-222 540-250 515-328z", "url(#path)"))
    b.add(house() + morning.before())
    with blurred(b, 4):
        for x, y, r in ((-930, 470, 150), (-760, 520, 120), (-620, 560, 90), (930, 480, 150), (770, 530, 110), (640, 565, 80)):
            b.add(dot(x, y, r, "#6aa653") + dot(x - r * .14, y - r * .16, r * .8, "#83bb64", more=' opacity=".8"'))
        b.add(flowers(-850, 420, "#f9a9b4", ((0, 0, 17), (90, 60, 14), (-60, 50, 15), (170, 110, 12))))
        b.add(flowers(-780, 400, "#fff4dc", ((0, 0, 13), (-60, 90, 14), (120, 90, 11))))
        b.add(flowers(850, 430, "#c9b3f2", ((0, 0, 17), (-90, 70, 13), (70, 40, 15))))
        b.add(flowers(780, 420, "#fff4dc", ((0, 0, 12), (110, 70, 14), (-70, 100, 11))))
    b.add(shape("M-960-540H960V540H-960z", "url(#dusk)"))
    return b


PICTURES = {
    "backgrounds/garden": lambda: garden(Morning()),
    "backgrounds/garden_rosy": lambda: garden(Morning(
        sky=((0, "#bcbcec"), (.2, "#e3c3e2"), (.42, "#fdcfc6"), (.7, "#ffe6b8")), sunlight="#ffd9a8", air="#ffc08f", before=bunting)),
    "backgrounds/garden_after_rain": lambda: garden(Morning(
        sky=((0, "#86b4d6"), (.3, "#b4d9ea"), (.7, "#f4f6e2")), sunlight="#fff6da", air="#9fd6dc", behind=rainbow, before=puddles)),
}
