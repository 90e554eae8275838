"""The first room: Bramble's box room, at three in the night. Its place, order and looks are in content/rooms/room_0.json.

Things stand on the lower edge of their picture's shape; each look fits the same place."""
from brush import *
from effects import alarm_clock

BOLD = {"line": 5.5, "rim": 13, "shade": 20}


def cloth(b, path, hue, detail="", fill=None, **more):
    return b.solid(path, hue, **{**BOLD, "detail": detail, "fill": fill, **more})


def smaller(paint, part):
    """The same thing for less room."""
    def painted():
        b = paint()
        b.size = tuple(round(length * part) for length in b.size)
        b.body = [f'<g transform="scale({part:g})">', *b.body, "</g>"]
        return b
    return painted


def unlit(paint):
    """A lamp to choose, without the light around it, which comes first."""
    def painted():
        b = paint()
        b.body = b.body[1:]
        return b
    return painted


def shade_under(width, y):
    return dot(0, y, width / 2, "url(#shadow)", 24)


def bloom(x, y, r, colour="#fffdf6", heart="#ffc532", petals=6):
    ring = "".join(dot(x + r * .72 * math.cos(a), y + r * .72 * math.sin(a), r * .5, colour) for a in (math.tau * i / petals for i in range(petals)))
    return ring + dot(x, y, r * .42, heart)


# --- behind everything: as large as the widest and the highest screens need it

W, H = 2300, 1300
WALL, FLOOR = f"M{-W // 2}{-H // 2}H{W // 2}V130H{-W // 2}z", f"M{-W // 2} 130H{W // 2}V{H // 2}H{-W // 2}z"
EVERYTHING = f"M{-W // 2}{-H // 2}H{W // 2}V{H // 2}H{-W // 2}z"
GAPS = [f"M{i * 118} 160L{i * 211} {H // 2}" for i in range(-11, 12)]
KNOTS = ((-500, 240), (-120, 300), (330, 230), (700, 330), (-760, 400), (90, 450), (520, 470), (-980, 330), (1010, 270), (-300, 570), (860, 560), (260, 600))


def strip(top, bottom):
    return f"M{-W // 2} {top}H{W // 2}V{bottom}H{-W // 2}z"


def note(ink="#5a3a6a"):
    """Somebody has put it up the wrong way round. It says 4:07, and there is jam on it."""
    four, colon, nought, seven = "M-34-16L-46 6H-26M-31-16V16", "M-14-6v.1M-14 8v.1", "M6-16Q-3-16-3 0T6 16T15 0T6-16z", "M26-16H46L33 16"
    return ('<g transform="translate(724-262) rotate(174)">' + f'<path d="{box(0, 8, 150, 118, 5)}" fill="#fff3cf" stroke="#8c6a58" stroke-width="4"/>'
            + f'<path d="{box(0, -50, 58, 20, 3)}" fill="#f5a9b8" opacity=".85"/>' + stroke(four + colon + nought + seven, ink, 6) + stroke("M-50 34H36M-50 50H12", ink, 4, ' opacity=".5"')
            + shape(bumps(-50, -31, 11, 7, .1), tone("red", BASE)) + dot(-35, -42, 3, tone("red", DEEP)) + "</g>")


def back():
    b = Brush(W, H)
    b.defs += [linear("plaster", (0, "#373060"), (1, "#4d4580")), linear("boards", (0, "#57446c"), (1, "#3b2d50")),
               radial("corners", (.55, "#1c1538", 0), (1, "#1c1538", .55), at=(.5, .45), radius=.75)]
    b.add(shape(WALL, "url(#plaster)"))
    for x, y, w in ((-760, -330, 130), (-300, -420, 90), (620, -380, 150), (860, -120, 100), (-880, -60, 110), (1040, -420, 90), (-1080, -480, 110)):  # bare patches
        b.add(f'<path d="{bumps(x, y, w, 9, .06, ry=w * .6)}" fill="#5a5190" opacity=".5"/>' + stroke(f"M{x - w * .5} {y - 14}H{x + w * .3}M{x - w * .2} {y + 14}H{x + w * .5}", "#433a70", 6, ' opacity=".6"'))
    b.add(shape(FLOOR, "url(#boards)"))
    for gap in GAPS:
        b.add(stroke(gap, "#33274a", 5, ' opacity=".7"'))
    for x, y in KNOTS:
        b.add(stroke(f"M{x - 40} {y}H{x + 40}", "#33274a", 4, ' opacity=".6"'))
    b.add(shape(strip(116, 164), "#6a5a8c") + shape(strip(116, 125), "#8e7db2") + shape(strip(158, 170), "#2b2042", ' opacity=".6"'))
    return b.add(note() + shape(EVERYTHING, "url(#corners)"))


GROUNDS = {"ferns": ("#edf5d2", "#cfe3ab"), "stars": ("#5a57ab", "#443f8d"), "jam": ("#fff1dd", "#f8dcc4")}


def fern(x, y, turn, colour):
    fronds = "".join(f"M0 {t}Q{s * (36 - abs(t) * .42):.0f} {t - 6} {s * (40 - abs(t) * .46):.0f} {t - 20}" for t in range(-44, 45, 16) for s in (-1, 1))
    return f'<g transform="translate({x} {y}) rotate({turn})">' + stroke("M0 56V-56" + fronds, colour, 8) + "</g>"


def night_star(i, x, y):
    r, colour = (6, 9, 15)[i % 3], "#ffe27a" if i % 3 else "#c9c4ff"
    return f'<path d="{star(x, y, r, r * .5, 5, -90 + i * 17)}" fill="{colour}" stroke="{colour}" stroke-width="{r * .4:g}" stroke-linejoin="round"/>'


def night_stars(places):
    """The large ones shine, the others fade together."""
    stars = [night_star(i, x, y) for i, (x, y) in enumerate(places)]
    return (f'<g opacity=".6">{"".join(s for i, s in enumerate(stars) if i % 3 != 2)}</g>'
            f'<g opacity=".95">{"".join(stars[2::3])}</g>')


def jam_stripe(x, top, bottom):
    return shape(f"M{x - 34} {top}H{x + 34}V{bottom}H{x - 34}z", "#f49aa8", ' opacity=".75"') + shape(f"M{x - 34} {top}H{x - 24}V{bottom}H{x - 34}z", "#fff", ' opacity=".35"')


def cherry(x, y):
    return dot(x, y, 13, "#e0566f") + dot(x - 4, y - 4, 4, "#fff", more=' opacity=".7"') + stroke(f"M{x} {y - 13}Q{x + 2} {y - 24} {x + 12} {y - 26}", "#7cae57", 4)


def wallpaper(kind):
    """Puts a new wall on the room, and the floor wakes up with it."""
    def paint():
        b = Brush(W, H)
        b.defs += [linear("day", (0, "#e9bd86"), (1, "#c98f5c")), linear("ceiling", (0, "#2c2055", .3), (1, "#2c2055", 0)),
                   radial("corners", (.55, "#5b2d4a", 0), (1, "#5b2d4a", .28), at=(.5, .45), radius=.75)]
        b.defs.append(linear("ground", (0, GROUNDS[kind][0]), (1, GROUNDS[kind][1])))
        b.add(shape(WALL, "url(#ground)"))
        if kind == "ferns":
            for row in range(6):
                for column in range(-10, 11):
                    b.add(fern(column * 124 + (62 if row % 2 else 0), -648 + row * 146, 18 if (row + column) % 2 else -18, "#a9cc82" if column % 2 else "#bcd99a"))
        elif kind == "stars":
            b.add(night_stars(((i * 397) % 2280 - 1140, (i * 211) % 740 - 630) for i in range(124)))
            b.add(stroke("M-840-362L-760-432L-650-402L-590-322M560-452L660-402L720-462L830-412", "#c9c4ff", 3, ' opacity=".5" stroke-dasharray="2 12"'))
        else:
            for i in range(-10, 11):
                b.add(jam_stripe(i * 120, -650, 130) + "".join(cherry(i * 120 + 60, -622 + j * 160 + (80 if i % 2 else 0)) for j in range(5)))
        b.add(shape(strip(-650, -440), "url(#ceiling)"))
        b.add(shape(FLOOR, "url(#day)") + "".join(stroke(gap, "#b07a4c", 5, ' opacity=".6"') for gap in GAPS) + "".join(stroke(f"M{x - 40} {y}H{x + 40}", "#b07a4c", 4, ' opacity=".5"') for x, y in KNOTS))
        b.add(shape(strip(116, 164), "#fff3dd") + shape(strip(155, 164), "#dcbd96") + shape(strip(164, 178), "#8a5a3c", ' opacity=".35"'))
        return b.add(note() + shape(EVERYTHING, "url(#corners)"))
    return paint


def roll(kind):
    """The wallpaper as it is sold."""
    def paint():
        b = Brush(180)
        b.defs.append(linear("ground", (0, GROUNDS[kind][0]), (1, GROUNDS[kind][1])))
        pattern = {"ferns": lambda: fern(-30, -22, -18, "#a9cc82") + fern(34, 14, 18, "#bcd99a"),
                   "stars": lambda: night_stars(((i * 47) % 120 - 60, (i * 67) % 130 - 68) for i in range(14)),
                   "jam": lambda: jam_stripe(-34, -90, 90) + jam_stripe(60, -90, 90) + cherry(14, -34) + cherry(14, 36)}[kind]()
        b.solid(box(0, -8, 132, 136, 10), "cream", line=5, rim=0, shade=0, fill="url(#ground)", detail=pattern)
        b.solid(box(0, 62, 152, 34, 17), "cream", line=5, rim=8, shade=9, fill=GROUNDS[kind][1])
        return b.solid(circle(-62, 62, 11), "wood", line=4, rim=0, shade=0)
    return paint


# --- the window with what hangs before it

PANE = "M-150 186V-60A150 150 0 0 1 150-60V186z"


def window(b, morning):
    """Arched; the garden stands in it, once one can see it."""
    b.defs += [linear("dawn", (0, "#8fd0ec"), (.5, "#d8f1ea"), (.8, "#ffeec2")), radial("sunrise", (0, "#fffbe0"), (.3, "#ffeeb0", .9), (1, "#ffeeb0", 0)), linear("dim", (0, "#2a2453"), (1, "#453c78"))]
    view = shape(PANE, "url(#dawn)" if morning else "url(#dim)")
    if morning:
        view += (dot(50, -40, 130, "url(#sunrise)") + dot(50, -40, 28, "#fffbe6") + dot(-90, 190, 170, "#a9d58a", 90) + dot(110, 200, 190, "#8cc66e", 80) + dot(-20, 226, 220, "#6fb457", 74)
                 + "".join(dot(x, y, r, "#7dbb5e") + dot(x - r * .2, y - r * .25, r * .7, "#a5d57f") for x, y, r in ((-104, 92, 38), (-72, 108, 28), (112, 104, 34)))
                 + "".join(bloom(x, y, 11, c) for x, y, c in ((-60, 166, "#ffb3c8"), (10, 172, "#fffdf6"), (70, 162, "#ffb3c8"), (112, 176, "#ffe27a"))))
    cloth(b, "M-176 212V-60A176 176 0 0 1 176-60V212z", "wood", fill="#f7e3bf" if morning else "#9a86ac", outline=tone("wood", LINE) if morning else "#2c2146")
    b.solid(PANE, "slate", line=4, rim=0, shade=0, detail=view, outline=tone("wood", LINE) if morning else "#2c2146")
    bars = "M0-210V186M-150-20H150M-150 84H150"
    b.add(stroke(bars, tone("wood", DEEP) if morning else "#2c2146", 19) + stroke(bars, "#f7e3bf" if morning else "#9a86ac", 12))
    cloth(b, box(0, 216, 400, 34, 14), "wood", fill="#f3d8a8" if morning else "#8a769f", outline=tone("wood", LINE) if morning else "#2c2146")


def drape(b, s, hue, pattern, fill=None):
    folds = "".join(stroke(f"M{s * x}-236Q{s * (x + 8)} 0 {s * (x + 4)} 250", tone(hue, DEEP), 9, ' opacity=".28"') for x in (138, 186, 234))
    cloth(b, f"M{s * 86}-244H{s * 262}Q{s * 250} 0 {s * 254} 240" + "".join(f"Q{s * (254 - 17 - i * 34):g} {256 if i % 2 else 226} {s * (254 - 34 - i * 34):g} 240" for i in range(4)) + f"Q{s * 150} 20 {s * 86}-244z", hue, fill=fill, detail=pattern + folds)


def shine():
    """What gets in round the paper at 4:07."""
    b = Brush(860, 860)
    b.defs.append(radial("shine", (.45, "#fff3a8", 1), (1, "#ffe773", 0)))
    return b.add(dot(0, 0, 420, "url(#shine)"))


def curtains(kind):
    def paint():
        b = Brush(620, 600)
        window(b, kind != "papers")
        if kind == "papers":
            for x, y, turn, w, h in ((-78, -96, -5, 190, 236), (84, -84, 6, 186, 220), (-66, 110, 4, 210, 190), (92, 106, -7, 190, 196)):
                lines = "".join(f"M{-w / 2 + 20:g} {t}H{w / 2 - 20:g}" for t in range(int(-h / 2 + 62), int(h / 2 - 14), 22))
                part = Brush().solid(box(0, 0, w, h, 5), "cream", line=4, rim=0, shade=14, fill="#b9aec2", outline="#3a2d55", detail=stroke(lines, "#8f83a3", 6) + stroke(f"M{-w / 2 + 22:g} {-h / 2 + 30:g}H{w / 2 - 40:g}", "#5f5378", 15))
                b.absorb(part, f"translate({x} {y}) rotate({turn})")
            for x, y, turn in ((-164, -196, -40), (168, -180, 44), (4, -4, 8), (-166, 190, 40), (172, 186, -36)):
                b.add(f'<path transform="translate({x} {y}) rotate({turn})" d="{box(0, 0, 62, 22, 3)}" fill="#ffe9a8" opacity=".75"/>')
            return b
        if kind == "sail":
            for s in (-1, 1):
                patches = "".join(f'<path transform="translate({s * x} {y}) rotate({t})" d="{box(0, 0, 66, 58, 6)}" fill="{c}" stroke="#fff8ea" stroke-width="4" stroke-dasharray="9 7"/>'
                                  for x, y, t, c in ((200, -130, 8, tone("blue", LIGHT)), (158, 30, -10, tone("red", LIGHT)), (222, 130, 6, tone("gold", BASE))))
                drape(b, s, "cream", patches)
        elif kind == "flowers":
            for s in (-1, 1):
                pressed = "".join(stroke(f"M{s * x} {y + 58}Q{s * (x + 8)} {y + 26} {s * x} {y}", tone("leaf", BASE), 5) + dot(s * (x + 12), y + 36, 10, tone("leaf", LIGHT), 5) + bloom(s * x, y, 22, c)
                                  for x, y, c in ((146, -170, "#f58ba6"), (214, -120, "#8f78e0"), (168, -40, "#ffb64d"), (222, 20, "#f58ba6"), (176, 100, "#5aa9ea"), (226, 160, "#ffb64d")))
                drape(b, s, "leaf", pressed, "#f4f9dc")
        else:
            for s, hue in ((-1, "red"), (1, "blue")):
                lines = "".join(f"M{s * x}-260V270" for x in range(96, 280, 44)) + "".join(f"M{s * 60} {y}H{s * 280}" for y in range(-224, 270, 44))
                drape(b, s, hue, stroke(lines, tone(hue, BASE), 15, ' opacity=".5"'), "#fff8ee")
        rod = "M-284-248H284"
        b.add(stroke(rod, tone("wood", LINE), 27) + stroke(rod, tone("wood", BASE), 16) + stroke("M-276-252H276", tone("wood", SHINE), 4))
        for s in (-1, 1):
            b.solid(circle(s * 288, -248, 17), "gold", line=4.4, rim=7, shade=7)
        if kind == "towels":
            for x in (-236, -176, -116, 116, 176, 236):
                b.solid(box(x, -238, 16, 40, 5), "wood", line=3.4, rim=4, shade=4)
        return b
    return paint


# --- the bed: 700 wide, its feet at 200

def pillow(b, x, y, hue="cream", turn=-8):
    return b.absorb(Brush().solid("M-72-34Q-80-46-62-44Q0-54 62-44Q80-46 72-34Q82 0 72 34Q80 46 62 44Q0 52-62 44Q-80 46-72 34Q-82 0-72-34z", hue, line=5, rim=11, shade=15), f"translate({x} {y}) rotate({turn})")


def blanket_squares(hues, left, right, top, size):
    return "".join(f'<path d="M{left + i * size} {top + j * size}h{size}v{size}h-{size}z" fill="{tone(hues[(i + j * 2) % len(hues)], LIGHT if (i + j) % 2 else BASE)}"/>'
                   for i in range((right - left) // size + 1) for j in range(4))


def bed(kind):
    def paint():
        b = Brush(760, 460)
        b.add(shade_under(700, 200))
        if kind == "mattress":
            cloth(b, box(0, 150, 620, 92, 34), "slate", detail=stroke("M-300 128H300M-300 172H300", tone("slate", DEEP), 8, ' opacity=".6"'))
            cloth(b, "M-90 120Q-60 62 10 82Q70 42 140 76Q230 50 282 112Q310 176 270 184Q100 168-70 186Q-112 160-90 120z", "night")
            return pillow(b, -210, 96, "slate")
        if kind == "log":
            cloth(b, "M-300-10H270Q340 20 340 96Q340 180 270 200H-300z", "wood", detail=stroke("M-250 40H-120M-60 70H120M40 30H220M-200 130H0M80 150H280M-120 176H40", tone("wood", DEEP), 9, ' opacity=".7"'))
            cloth(b, "M-216-10Q-190-80-60-66Q40-104 150-70Q260-70 276-8Q282 76 240 70Q210 96 160 72Q110 102 60 74Q0 102-50 74Q-110 98-160 70Q-214 72-216-10z", "leaf",
                  detail="".join(bloom(x, y, 15) for x, y in ((-150, 6), (-60, -24), (40, 24), (120, -26), (210, 20), (-40, 46))))
            cloth(b, ellipse(-296, 95, 74, 106), "wood", fill="#f3cf97", detail=dot(-296, 95, 50, "none", 76, f' stroke="{tone("wood", BASE)}" stroke-width="7"') + dot(-292, 98, 26, "none", 44, f' stroke="{tone("wood", BASE)}" stroke-width="7"') + dot(-290, 100, 8, tone("wood", BASE), 13))
            pillow(b, -150, -60)
            for x, y, k in ((300, 4, 1), (336, 30, .7)):
                part = Brush().solid("M-10 0H10L13 40H-13z", "cream", line=4.4).solid("M-34 4Q-34-32 0-32Q34-32 34 4Q0 14-34 4z", "red", line=4.4, detail=dot(-12, -12, 7, "#fff") + dot(12, -8, 6, "#fff"))
                b.absorb(part, f"translate({x} {y - 36}) scale({k})")
            return b
        if kind == "boat":
            for s in (-1, 1):
                b.add(stroke(f"M{s * 150}-60L{s * 318}-178", tone("wood", LINE), 26) + stroke(f"M{s * 150}-60L{s * 318}-178", tone("wood", LIGHT), 15))
                b.absorb(Brush().solid(ellipse(0, 0, 54, 25), "blue", line=5, rim=9, shade=10, detail=shape("M14-40H26V40H14z", "#fff")), f"translate({s * 322} {-182}) rotate({-35 * s})")
            cloth(b, "M-230 30Q-210-66-70-54Q40-96 160-58Q262-56 268 34z", "cream", detail=blanket_squares(("teal", "gold", "pink", "blue"), -240, 280, -92, 58))
            pillow(b, -204, -42)
            cloth(b, "M-356-66Q-330-84-300-50Q-280 10-230 16H230Q280 10 300-50Q330-84 356-66Q340 120 230 176Q200 194 160 194H-160Q-200 194-230 176Q-340 120-356-66z", "red",
                  detail=stroke("M-340 30Q0 78 340 30", "#fff3dd", 22) + stroke("M-330 92Q0 134 330 92M-280 146Q0 180 280 146", tone("red", DEEP), 7))
            b.add(shape("M-250 174L-214 206H-170L-200 180zM250 174L214 206H170L200 180z", tone("wood", BASE), f' stroke="{tone("wood", LINE)}" stroke-width="6" stroke-linejoin="round"'))
            return b
        for s in (-1, 1):  # a leaf between two branches
            b.add(stroke(f"M{s * 330} 200Q{s * 346} 20 {s * 322}-170M{s * 340} 0Q{s * 372}-40 {s * 352}-90", tone("wood", LINE), 40) + stroke(f"M{s * 330} 200Q{s * 346} 20 {s * 322}-170M{s * 340} 0Q{s * 372}-40 {s * 352}-90", tone("wood", BASE), 28)
                  + stroke(f"M{s * 322}-128Q{s * 296}-104 {s * 280}-70", tone("gold", LINE), 13) + stroke(f"M{s * 322}-128Q{s * 296}-104 {s * 280}-70", tone("gold", LIGHT), 6))
            b.solid(f"M{s * 322}-172C{s * 280}-180 {s * 268}-214 {s * 282}-226C{s * 320}-226 {s * 334}-200 {s * 322}-172z", "leaf", line=5)
        veins = "".join(f"M{x} {70 - abs(x) * .12:.0f}Q{x + 26} {20 - abs(x) * .25:.0f} {x + 62} {-30 - abs(x) * .2:.0f}M{x} {70 - abs(x) * .12:.0f}Q{x + 20} 104 {x + 44} 140" for x in range(-220, 221, 74))
        pillow(b, -150, -38, "pink", 12)
        cloth(b, "M-70-6Q-20-84 70-62Q160-72 206-20L180 60H-60z", "cream", detail="".join(dot(x, y, 11, tone("teal", LIGHT)) for x, y in ((-10, -30), (50, -36), (110, -34), (160, -16), (20, 6), (90, 4))))
        return cloth(b, "M-306-96Q-250-20-170-4Q0 26 170-4Q250-20 306-96Q316 40 190 110Q90 158 0 156Q-90 158-190 110Q-316 40-306-96z", "leaf", detail=stroke("M-300-70Q0 150 300-70", tone("leaf", DEEP), 11) + stroke(veins, tone("leaf", DEEP), 6, ' opacity=".6"'))
    return paint


# --- the lamp: stands at 190

def lamp(kind):
    def paint():
        b = Brush(340, 460)
        if kind != "candle":
            b.add(dot(0, -40, 168, "url(#glow)"))
        b.add(shade_under(190, 190))
        if kind in ("candle", "moon"):
            cloth(b, "M-66 92H66L76 190H48L42 132H-42L-48 190H-76z", "wood")
            cloth(b, box(0, 84, 172, 30, 13), "wood")
        if kind == "candle":
            cloth(b, ellipse(0, 64, 48, 13), "slate")
            cloth(b, "M-20 60V10Q-14 0-6 8Q2-4 10 6Q20 2 20 14V60z", "cream", fill="#d9cbe0")
            return b.add(stroke("M0 4V-14", INK, 5) + stroke("M2-22C-12-40 14-52 0-74", "#c9c0dd", 6, ' opacity=".55"'))
        if kind == "moon":
            b.add(stroke("M-46-124C-46-190 46-190 46-124", tone("stone", LINE), 14) + stroke("M-46-124C-46-190 46-190 46-124", tone("stone", LIGHT), 6))
            cloth(b, "M-56-112H56Q96-90 96-44V26Q96 68 58 68H-58Q-96 68-96 26V-44Q-96-90-56-112z", "ice", fill="#46519c", outline=tone("slate", LINE),
                  detail=dot(0, -18, 92, "url(#glow)") + "".join(f'<path d="{star(x, y, r, r * .5)}" fill="#fff6c8"/>' for x, y, r in ((-58, -62, 9), (56, -70, 7), (60, 24, 10), (-54, 34, 7))))
            b.solid("M18-74A58 58 0 1 0 52 14A46 46 0 0 1 18-74z", "gold", line=4.6, rim=9, shade=9)
            b.add(stroke("M-30-16Q-23-9-16-16", tone("gold", LINE), 5) + blush(-28, 2, 8))
            cloth(b, box(0, -116, 134, 28, 11), "wood")
            b.gloss(-70, -30, 10, 36, 6, .8)
            return b
        if kind == "toadstool":
            cloth(b, "M-38-30Q-30 80-58 176Q-54 190-34 190H34Q54 190 58 176Q30 80 38-30z", "cream")
            b.solid("M-70-26Q0 8 70-26Q60 14 44 6Q34 26 20 10Q6 28-10 10Q-24 26-38 8Q-60 14-70-26z", "cream", line=4.6)
            cloth(b, "M-150-34C-156-130-80-196 0-196C80-196 156-130 150-34Q146-12 110-18Q0 4-110-18Q-146-12-150-34z", "red",
                  detail="".join(dot(x, y, r, "#fff6d0", r * .86) for x, y, r in ((-84, -84, 24), (-8, -136, 28), (76, -96, 25), (-24, -58, 16), (34, -40, 15), (126, -52, 15), (-130, -46, 13))))
            b.gloss(-66, -146, 34, 12, -34)
            b.add(eye(-15, 74, 7) + eye(15, 74, 7) + stroke("M-7 92Q0 98 7 92", tone("cream", LINE), 4) + blush(-28, 88) + blush(28, 88))
            return b
        rod = "M-70 190Q-96-80-34-170Q0-204 26-176"  # a comet of paper on a bent rod
        b.add(stroke(rod, tone("wood", LINE), 20) + stroke(rod, tone("wood", LIGHT), 11))
        cloth(b, ellipse(-68, 180, 62, 16), "wood")
        b.add(stroke("M26-176V-128", INK, 4))
        for turn, hue, length in ((150, "pink", 150), (128, "gold", 168), (106, "teal", 146)):
            b.absorb(Brush().solid(f"M0-19H{length - 22}L{length}-26L{length - 14} 0L{length} 26L{length - 22} 19H0z", hue, line=4.6, rim=8, shade=9), f"translate(36-52) rotate({turn - 60})")
        b.absorb(Brush().solid(star(0, 0, 84, 47, 5), "gold", line=7, rim=13, shade=13, detail=dot(0, 0, 52, "#fffbe0", more=' opacity=".6"')), "translate(30-64) rotate(12)")
        return b.add(eye(14, -66, 8) + eye(46, -62, 8) + stroke("M20-46Q28-36 38-43", tone("gold", LINE), 5) + blush(0, -50) + blush(58, -44))
    return paint


# --- the chair: stands at 220

def chair(kind):
    def paint():
        b = Brush(480, 580)
        b.add(shade_under(360 if kind != "bucket" else 220, 220))
        if kind == "bucket":
            cloth(b, "M-84 96H84L104 214Q0 232-104 214z", "slate", detail=stroke("M-110 184Q0 204 110 184", tone("slate", LINE), 9, ' opacity=".6"'))
            return cloth(b, ellipse(0, 96, 86, 20), "slate")
        if kind == "cork":
            specks = "".join(dot((i * 67) % 300 - 150, (i * 113) % 420 - 200, 6 + i % 3 * 3, tone("wood", DEEP), 4 + i % 3, ' opacity=".5"') for i in range(34))
            cloth(b, "M-140-180Q-146-232 0-232Q146-232 140-180L128 120H-128z", "wood", detail=specks, fill="#e0ad72")
            cloth(b, "M-92-150Q-92-176 0-176Q92-176 92-150L86 70H-86z", "red", detail="".join(dot(x, y, 7, tone("red", LINE)) for x, y in ((-40, -110), (40, -110), (0, -60), (-40, -10), (40, -10))))
            cloth(b, "M-168 64Q-170 30 0 30Q170 30 168 64L152 206Q0 232-152 206z", "wood", detail=specks, fill="#e8b97e")
            cloth(b, "M-142 40Q-140-6 0-8Q140-6 142 40Q140 78 0 80Q-140 78-142 40z", "red")
            for s in (-1, 1):
                cloth(b, f"M{s * 118}-20Q{s * 190}-40 {s * 194} 10Q{s * 194} 60 {s * 166} 90Q{s * 130} 90 {s * 130} 40z", "wood", fill="#e0ad72")
            b.solid("M-52-222L-62-264L-30-246L0-276L30-246L62-264L52-222z", "gold", line=5.5, rim=8, shade=8)
            b.gloss(-60, 6, 40, 8, -6, .6)
            return b
        if kind == "hairbrush":
            cloth(b, "M-26-262Q0-284 26-262L40-40H-40z", "teal", detail=dot(0, -240, 9, tone("teal", LINE)))
            cloth(b, "M-120-40Q-130-170 0-176Q130-170 120-40Q110 40 0 40Q-110 40-120-40z", "teal")
            for s in (-1, 1):
                cloth(b, f"M{s * 104} 120L{s * 146} 216H{s * 108}L{s * 62} 130z", "wood")
            bristles = "".join(f"M{x} {92 + abs(x) * -.12:.0f}V{22 + abs(x) * .1:.0f}" for x in range(-140, 141, 28))
            cloth(b, "M-186 92Q-186 54 0 54Q186 54 186 92Q186 152 0 152Q-186 152-186 92z", "teal")
            b.add(stroke(bristles, tone("cream", LINE), 17) + stroke(bristles, tone("cream", LIGHT), 9) + "".join(dot(x, 22 + abs(x) * .1, 10, tone("pink", LINE)) + dot(x, 21 + abs(x) * .1, 7, tone("pink", LIGHT)) for x in range(-140, 141, 28)))
            cloth(b, "M-80-50Q-84-140 0-142Q84-140 80-50Q70 8 0 8Q-70 8-80-50z", "pink", detail="".join(dot(x, y, 6, tone("pink", DEEP)) for x in (-40, 0, 40) for y in (-104, -64, -24)))
            b.gloss(-50, -112, 24, 9, -40)
            return b
        for s in (-1, 1):  # a swing in a frame with roses
            b.add(stroke(f"M{s * 130}-224L{s * 204} 212", tone("wood", LINE), 32) + stroke(f"M{s * 130}-224L{s * 204} 212", tone("cream", BASE), 21))
        b.add(stroke("M-168-222H168", tone("wood", LINE), 36) + stroke("M-168-222H168", tone("cream", BASE), 25) + stroke("M-160-228H160", "#fff", 5))
        for s in (-1, 1):
            b.add(stroke(f"M{s * 84}-210V96", tone("gold", LINE), 14) + stroke(f"M{s * 84}-210V96", tone("gold", LIGHT), 7))
        cloth(b, box(0, 30, 216, 84, 34), "pink", detail="".join(bloom(x, y, 15) for x, y in ((-70, 20), (-20, 44), (30, 16), (76, 42))))
        cloth(b, box(0, 104, 262, 36, 15), "wood")
        for x, y, r, hue in ((-166, -214, 25, "pink"), (-122, -236, 19, "cream"), (-182, -166, 18, "cream"), (166, -216, 24, "pink"), (186, -172, 18, "pink"), (126, -238, 18, "cream"), (-190, -120, 13, "pink")):
            b.solid(f"M{x - r - 14} {y + 6}Q{x - r} {y - 12} {x} {y}Q{x - r} {y + 20} {x - r - 14} {y + 6}z", "leaf", line=4)
            b.solid(bumps(x, y, r, 6, .14), hue, line=4.4, rim=7, shade=8, detail=stroke(f"M{x - r * .4:g} {y}A{r * .4:g} {r * .4:g} 0 1 1 {x} {y + r * .4:g}", tone(hue, DEEP), 4))
        return b
    return paint


# --- the rug lies flat

def rug(kind):
    def paint():
        b = Brush(920, 300)
        if kind == "doormat":
            return b.solid("M-210-50H210L250 60H-250z", "earth", line=5, fill="#6d587c", outline="#2c2146", detail=stroke("M-214-30H214M-222-8H222M-230 14H230M-240 38H240", "#55426a", 9))
        if kind == "moss":
            b.solid(bumps(0, 0, 410, 26, .03, ry=116), "leaf", **BOLD, detail="".join(dot((i * 173) % 760 - 380, (i * 61) % 200 - 100, 30, tone("leaf", LIGHT), 11, ' opacity=".45"') for i in range(26)))
            return b.add("".join(f'<g transform="translate({x} {y}) scale(1 .62)">{bloom(0, 0, r, petals=8)}</g>' for x, y, r in ((-300, -20, 27), (-210, 50, 31), (-120, -54, 24), (-20, 22, 32), (90, -46, 27), (170, 48, 30), (270, -22, 28), (-60, 82, 22), (330, 34, 20), (-350, 26, 18))))
        if kind == "map":
            b.solid("M-360-104Q-180-118 0-106Q180-94 350-110Q372 0 420 100Q210 118 0 106Q-220 96-420 112Q-384 0-360-104z", "honey", **BOLD, fill="#f4dca6",
                    detail=dot(-210, -10, 130, "#a8d3b4", 56) + dot(180, 30, 150, "#a8d3b4", 54) + dot(230, -60, 70, "#a8d3b4", 26) + stroke("M-380 64Q-100 40 0 82T380 60M-360-70Q-60-20 20-62T360-76", "#d9b878", 4)
                    + stroke("M-260 10Q-160-60-60 10T130-10Q170-30 214 30", "#d2503e", 9, ' stroke-dasharray="20 18"'))
            b.add(stroke("M196 16L240 46M240 16L196 46", "#d2503e", 13) + '<g transform="translate(-300 56) scale(1 .6)">' + f'<path d="{star(0, 0, 42, 12, 4)}" fill="{tone("wood", BASE)}" stroke="{tone("wood", LINE)}" stroke-width="5" stroke-linejoin="round"/></g>')
            return b.add("".join(shape(f"M{x - 20} {y}L{x} {y - 30}L{x + 20} {y}z", "#8a9e74", ' stroke="#5f7350" stroke-width="4" stroke-linejoin="round"') for x, y in ((-240, 0), (-206, 6), (150, 50))))
        hues = ("red", "teal", "gold", "purple", "pink", "blue", "orange", "green")
        patches = ""
        for j in range(3):
            for i in range(7):
                top, low = -112 + j * 76, -36 + j * 76
                at = lambda x, y: f"{(x - 3.5) * (104 + (y + 112) * .13):.0f} {y}"
                hue = hues[(i * 3 + j * 5) % 8]
                cx, cy = (i - 3) * (104 + (top + 150) * .13), (top + low) / 2
                patches += shape(f"M{at(i, top)}L{at(i + 1, top)}L{at(i + 1, low)}L{at(i, low)}z", tone(hue, LIGHT), ' stroke="#fff8ea" stroke-width="5" stroke-dasharray="11 8"')
                if (i + j) % 2:  # a sock sewn on
                    patches += f'<g transform="translate({cx:.0f} {cy:.0f}) scale(1 .7)">' + shape("M-12-34H14V4L34 18Q40 34 22 36Q2 34-12 20z", tone(hue, DEEP)) + shape("M-12-34H14V-20H-12z", "#fff8ea") + "</g>"
                else:
                    patches += "".join(dot(cx + dx, cy + dy, 9, "#fff8ea", 6, ' opacity=".8"') for dx, dy in ((-22, -14), (20, -10), (0, 14)))
        return b.solid("M-372-114H372Q380-114 382-106L424 104Q426 116 414 116H-414Q-426 116-424 104L-382-106Q-380-114-372-114z", "cream", **BOLD, detail=patches)
    return paint


# --- boxes with alarm clocks, up to the ceiling

def carton(w, h, mark="", clock=False):
    part = Brush(260)
    if clock:
        part.absorb(alarm_clock(), f"translate(0 {-h / 2 - 26:g}) scale(1.15)")
    tape = shape(f"M-15 {-h / 2}H15V{h / 2}H-15z", "#f3d9a4", ' opacity=".7"')
    part.solid(box(0, 0, w, h, 10), "wood", line=5.5, rim=12, shade=20, fill="#c99a6b", detail=("" if clock else tape) + shape(f"M{-w / 2} {-h / 2}H{w / 2}V{-h / 2 + 22}H{-w / 2}z", "#e3ba88"))
    if clock:
        for s in (-1, 1):
            part.solid(f"M{s * w * .48:g} {-h / 2:g}L{s * (w * .48 + 34):g} {-h / 2 - 44:g}L{s * (w * .2 + 24):g} {-h / 2 - 34:g}L{s * w * .16:g} {-h / 2:g}z", "wood", line=5, rim=7, shade=8, fill="#dcb07c")
    if mark == "z":
        part.add(stroke("M-60 4H-26L-60 40H-26M0-14H26L0 14H26", "#6b4631", 8))
    elif mark == "up":
        part.add(stroke("M-54 40V-6M-68 8L-54-8L-40 8M54 40V-6M40 8L54-8L68 8", "#6b4631", 8))
    elif mark == "eyes":
        part.add(f'<path d="{box(0, 6, 110, 40, 18)}" fill="#2c1c33"/>' + dot(-22, 6, 10, "#ffe36a") + dot(22, 6, 10, "#ffe36a") + dot(-20, 6, 4.4, INK) + dot(24, 6, 4.4, INK))
    return part


def boxes():
    b = Brush(760, 960)
    b.add(shade_under(640, 452))
    for x, y, w, h, turn, look in ((-30, -360, 190, 130, -5, {"mark": "z"}), (150, -296, 170, 130, 6, {"clock": True}), (-110, -208, 260, 172, 2, {"mark": "eyes"}), (150, -134, 250, 190, -3, {"mark": "up"}),
                                   (-180, -10, 240, 210, -2, {"mark": "up"}), (90, 62, 290, 196, 2, {"mark": "z"}), (-226, 196, 210, 180, 0, {"clock": True}), (190, 264, 280, 206, -1, {"mark": "eyes"}),
                                   (-60, 336, 320, 230, 1, {"mark": "z"}), (-256, 380, 170, 140, -4, {})):
        b.absorb(carton(w, h, **look), f"translate({x} {y}) rotate({turn})")
    return b


LOOKS = {"wallpaper": (wallpaper, ("ferns", "stars", "jam")), "rug": (rug, ("doormat", "moss", "map", "socks")), "bed": (bed, ("mattress", "log", "boat", "hammock")),
         "lamp": (lamp, ("candle", "moon", "toadstool", "comet")), "chair": (chair, ("bucket", "cork", "hairbrush", "swing")), "curtains": (curtains, ("papers", "sail", "flowers", "towels"))}

SIZES = {"bed": .86, "chair": .94, "lamp": .94}

PICTURES = {"rooms/room_0/room_0_back": back, "rooms/room_0/room_0_boxes": boxes, "rooms/room_0/room_0_shine": shine, "effects/alarm_clock": alarm_clock,
            **{f"effects/carton_{mark}": lambda mark=mark: carton(210, 160, mark) for mark in ("z", "up", "eyes")},
            **{f"rooms/room_0/room_0_wallpaper_{look}_roll": roll(look) for look in GROUNDS},
            **{f"rooms/room_0/room_0_lamp_{look}_alone": unlit(lamp(look)) for look in LOOKS["lamp"][1][1:]},
            **{f"rooms/room_0/room_0_{thing}_{look}": smaller(paint(look), SIZES[thing]) if thing in SIZES else paint(look) for thing, (paint, looks) in LOOKS.items() for look in looks}}
