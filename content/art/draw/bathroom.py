"""The third room: Clementine's bathroom, where it has been Sunday evening since December. Its place, order and looks are in content/rooms/room_2.json.

Painted in daylight; the room's light and steam lie over it. Things stand on the lower edge of their picture's shape."""
from box_room import BOLD, EVERYTHING, H, W, bloom, cloth, shade_under, smaller, strip, unlit
from brush import *
from kitchen import HORIZON, across, far_rows, tile

CEILING = -404  # where it ends on the wall
WINDOW = (196, -150)


# --- the window: round, as in a ship that has been in the same harbour for long

def panes(morning):
    if morning:
        return (shape("M-190-190H190V190H-190z", "url(#dawn)") + dot(-64, -50, 160, "url(#sunrise)") + dot(-64, -50, 32, "#fffbe6")
                + dot(-130, 190, 190, "#a9d58a", 110) + dot(130, 200, 200, "#8cc66e", 116) + dot(0, 236, 280, "#6fb457", 112)
                + dot(30, 128, 76, "#8fd3ee", 18) + dot(20, 124, 46, "#c9f0fb", 8)
                + "".join(stroke(f"M{x} {y + r}V{y + r * 2.1:g}", "#8a6a4a", 9) + dot(x, y, r, "#6fae55") + dot(x - r * .22, y - r * .26, r * .7, "#9fd37a") for x, y, r in ((118, 46, 42), (72, 74, 26), (-140, 82, 32)))
                + "".join(bloom(x, y, 11, c) for x, y, c in ((-110, 146, "#ffb3c8"), (-56, 162, "#fffdf6"), (4, 172, "#ffe27a"), (66, 164, "#ffb3c8"), (116, 148, "#fffdf6"))))
    drops = "".join(stroke(f"M{x} {y}v{length}", "#eaf4ff", 6, ' opacity=".5"') + dot(x, y + length + 3, 7, "#f4faff", 9, ' opacity=".75"') for x, y, length in ((-120, -60, 70), (-70, 20, 90), (-20, -110, 60), (46, -40, 110), (96, -90, 80), (130, 20, 50), (-146, 50, 40), (10, 60, 60)))
    return (shape("M-190-190H190V190H-190z", "url(#dusk)") + "".join(dot(x, y, r, "#dfeaf8", r * .62, ' opacity=".5"') for x, y, r in ((-90, 120, 130), (100, 140, 140), (0, 60, 120), (-130, 10, 80), (130, 30, 90), (20, 160, 170)))
            + drops + stroke("M-60-84h56l-56 56h56M24-50h38l-38 38h38", "#4f5f8c", 11, ' opacity=".55"'))  # somebody has written on it


def window(b, morning):
    b.defs += [linear("dawn", (0, "#8fd0ec"), (.5, "#d8f1ea"), (.85, "#ffeec2")), radial("sunrise", (0, "#fffbe0"), (.3, "#ffeeb0", .9), (1, "#ffeeb0", 0)), linear("dusk", (0, "#46528c"), (1, "#93a6cf"))]
    if morning:
        cloth(b, circle(0, 0, 212), "gold", fill="#fff6e2")
        b.add("".join(dot(194 * math.cos(a), 194 * math.sin(a), 8, tone("gold", BASE), more=f' stroke="{tone("gold", LINE)}" stroke-width="3"') for a in (math.tau * (i + .5) / 12 for i in range(12))))
    b.solid(circle(0, 0, 174), "slate", line=4, rim=0, shade=0, detail=panes(morning), outline=tone("gold", LINE))
    bars = "M0-172V172M-172 0H172"
    return b.add(stroke(bars, tone("gold", LINE), 22) + stroke(bars, "#fff6e2", 13))


def night():
    return window(Brush(370), False)


def steam():
    """Lies under the ceiling, and hides what is up there. Shown twice as large."""
    b = Brush(1060, 240)
    b.defs.append(radial("puff", (0, "#f4f9ff", .95), (.55, "#eaf2fc", .7), (1, "#eaf2fc", 0)))
    return b.add("".join(dot(-540 + i * 60, -86 + (i * 47) % 60, 120 + (i * 31) % 50, "url(#puff)", 84 + (i * 17) % 22) for i in range(19)))


def suspects():
    """On a line above the tub, where others dry their socks, from number one: hedgehog, snail, bear, who knows, and the bath."""
    b = Brush(600, 230)
    ink = "#5b6486"
    faces = (
        shape(star(0, 8, 33, 23, 13), ink) + dot(0, 14, 16, "#fffaf0", 15) + dot(-6, 11, 3, ink) + dot(6, 11, 3, ink) + dot(0, 19, 4, ink),
        dot(8, 8, 21, ink) + dot(8, 8, 12, "#fffaf0") + dot(8, 8, 6, ink) + stroke("M-24 26H26M-22 24V-2M-22-2L-30-16M-22-2L-14-16", ink, 8),
        dot(-18, -12, 10, ink) + dot(18, -12, 10, ink) + dot(0, 8, 25, ink, 23) + dot(0, 16, 11, "#fffaf0", 8) + dot(0, 13, 4, ink),
        shape(box(0, 6, 62, 50, 8), ink) + dot(-12, 6, 7, "#ffe773") + dot(12, 6, 7, "#ffe773") + dot(-12, 7, 3, ink) + dot(12, 7, 3, ink),
        shape("M-30 2H30Q28 28 12 30H-12Q-28 28-30 2z", ink) + stroke("M-20 32v4M20 32v4M24 0V-16Q24-24 14-24", ink, 6))
    b.add(stroke("M-290-84Q0-30 290-84", "#8c6a58", 5))
    places = [(-226, -4, -6), (-114, 14, 4), (0, 20, -3), (114, 14, 5), (226, -4, -5)]
    for (x, y, turn), face in zip(places, faces):
        b.add(f'<g transform="translate({x} {y}) rotate({turn})">' + shape(box(0, 0, 88, 106, 5), "#fffaf0", ' stroke="#8c6a58" stroke-width="4"') + face + shape(box(0, -52, 13, 32, 4), "#f2b04e", ' stroke="#8c6a58" stroke-width="3"') + "</g>")
    thread = "M-226-30L0-6L-114-12L226-30L114-12L0-6"
    b.add(stroke(thread, "#d8434f", 4) + "".join(dot(x, y, 6, "#d8434f") for x, y in ((-226, -30), (-114, -12), (0, -6), (114, -12), (226, -30))))
    return b


# --- behind everything

def hatch(width=230, height=84):
    """Its handle is on the other side."""
    w, h = width / 2, height / 2
    frame = f"M{-w:g} {h:g}H{w:g}L{w * .84:g} {-h:g}H{-w * .84:g}z"
    return (shape(frame, "#9a7a5c", ' stroke="#5c4336" stroke-width="7" stroke-linejoin="round"') + shape(f"M{-w * .86:g} {h * .72:g}H{w * .86:g}L{w * .74:g} {-h * .74:g}H{-w * .74:g}z", "#c8a27a", ' stroke="#5c4336" stroke-width="4" stroke-linejoin="round"')
            + stroke(f"M{-w * .28:g} {h * .7:g}L{-w * .24:g} {-h * .7:g}M{w * .28:g} {h * .7:g}L{w * .24:g} {-h * .7:g}", "#8a6549", 4) + "".join(dot(s * w * .5, -h * .84, 10, "#e8b64a", 6, ' stroke="#5c4336" stroke-width="3"') for s in (-1, 1)))


HATCH = (620, -502)


def ceiling():
    return (shape(strip(-H // 2, CEILING), "url(#above)") + "".join(stroke(f"M{i * 210}-650L{i * 150}-430", "#b9cbd0", 5, ' opacity=".7"') for i in range(-8, 9))
            + shape(strip(-440, CEILING), "#8fb6b8") + shape(strip(-440, -431), "#c3dedd") + shape(strip(-407, -398), "#3a5a66", ' opacity=".35"')
            + f'<g transform="translate({HATCH[0]} {HATCH[1]})">{hatch()}</g>')


def skirting(light="#fffaf0", shade="#cfd9dc"):
    return shape(strip(112, 160), light) + shape(strip(151, 160), shade) + shape(strip(160, 174), "#33505c", ' opacity=".3"')


def back():
    b = Brush(W, H)
    b.defs += [linear("above", (0, "#c7d9da"), (1, "#e6f0ee")), linear("plaster", (0, "#b7c1cf"), (1, "#cdd5de")), linear("stones", (0, "#a9b3c2"), (1, "#8b96a8")), radial("corners", (.55, "#2f4a68", 0), (1, "#2f4a68", .3), at=(.5, .45), radius=.75)]
    b.add(shape(strip(-H // 2, HORIZON), "url(#plaster)") + "".join(stroke(f"M{x}-404V130", "#a6b1c0", 5) for x in range(-1100, 1101, 110)) + "".join(stroke(f"M{-W // 2} {y}H{W // 2}", "#a6b1c0", 5) for y in range(-330, 130, 110)))
    for x, y in ((-1045, -385), (-605, -275), (-495, -55), (-55, -275), (605, -165), (825, -385), (935, -55), (-825, 55), (495, 55)):  # tiles that have gone
        b.add(shape(f"M{x - 52} {y - 52}h104v104h-104z", "#9aa3b4") + stroke(f"M{x - 30} {y - 20}L{x + 6} {y + 8}L{x - 4} {y + 30}M{x + 14} {y - 34}L{x + 34} {y - 6}", "#838da0", 5))
    b.add(stroke("M400 30Q520 6 640 28T880 26T1150 20", "#eefff4", 17, ' opacity=".55"'))  # a snail has delivered here
    b.add(shape(strip(HORIZON, H // 2), "url(#stones)") + floor_tiles("#a9b3c2", "#98a3b4", "#808b9f"))
    b.add(ceiling() + skirting("#d3dae2", "#a9b3c2"))
    b.absorb(window(Brush(), True), f"translate({WINDOW[0]} {WINDOW[1]})")
    return b.add(shape(EVERYTHING, "url(#corners)"))


def floor_tiles(light, dark, gap, dots=None):
    rows, parts = far_rows(HORIZON, 626, .062), ""
    for j, (top, low) in enumerate(zip(rows, rows[1:])):
        parts += shape(f"M{-W // 2} {top:.0f}H{W // 2}V{low:.0f}H{-W // 2}z", light)
        parts += shape("".join(tile(i, top, low) for i in range(-11, 11) if (i + j) % 2), dark)
    parts += "".join(stroke(f"M{across(i, HORIZON):.0f} {HORIZON}L{across(i, 650):.0f} 650", gap, 4) for i in range(-11, 12)) + "".join(stroke(f"M{-W // 2} {y:.0f}H{W // 2}", gap, 4) for y in rows[1:-1])
    if dots:  # a small stone where four meet
        parts += "".join(shape(f"M{across(i, y):.0f} {y - 9 * (1 + (y - 130) / 500):.0f}l{20 * (1 + (y - 130) / 500):.0f} {9 * (1 + (y - 130) / 500):.0f}l{-20 * (1 + (y - 130) / 500):.0f} {9 * (1 + (y - 130) / 500):.0f}l{-20 * (1 + (y - 130) / 500):.0f} {-9 * (1 + (y - 130) / 500):.0f}z", dots) for i in range(-11, 12) for y in rows[1:-1])
    return parts


# --- the tiles

def tangerine(x, y, r=40):
    segments = "".join(f'<path transform="rotate({i * 45})" d="M0-5L{r * .27:.0f} {-r * .7:.0f}Q0 {-r * .92:.0f} {-r * .27:.0f} {-r * .7:.0f}z" fill="#ff9d3c"/>' for i in range(8))
    return f'<g transform="translate({x} {y}) rotate(12)">' + dot(0, 0, r, "#ff8a2b") + dot(0, 0, r * .86, "#fff0d2") + segments + "</g>"


def lily(x, y, k=1.0, turn=0):
    pad = "M0 0L36-16A40 30 0 1 0 38 12z"
    petals = "".join(f'<path transform="rotate({a})" d="M0 4Q-9-14 0-30Q9-14 0 4z" fill="{c}"/>' for a, c in ((-64, "#ffc1d4"), (64, "#ffc1d4"), (-34, "#ffd9e5"), (34, "#ffd9e5"), (0, "#fff3f7")))
    return f'<g transform="translate({x} {y}) rotate({turn}) scale({k:g})">' + shape(pad, "#5fb98a") + stroke("M0 0L-34-6M0 0L-22 20M0 0L-6-26M0 0L12 24", "#46a077", 3) + f'<g transform="translate(-4 -4)">{petals}</g>' + dot(-4, -2, 5, "#ffc94e") + "</g>"


def wave(x, y, r=76):
    """Lies over the waves behind it."""
    return "".join(dot(x, y, part * r, colour) for part, colour in ((1, "#9fd0d2"), (.94, "#2b3a5e"), (.72, "#3f7f92"), (.66, "#2b3a5e"), (.4, "#3f7f92"), (.33, "#2b3a5e")))


PATTERNS = {"tangerines": ("#fff8ea", ("#fffaf0", "#ffe4bd", "#eccb9c", "#ff9d3c")), "lilies": ("#cdeee2", ("#eafaf3", "#bfe6d8", "#93cdb9", None)), "waves": ("#2b3a5e", ("#f2eee2", "#dcd9d2", "#b9b9bb", "#2c3a5e"))}


def pattern(kind, left, top, right, low):
    parts = ""
    if kind == "tangerines":
        for j, y in enumerate(range(top, low, 110)):
            for i, x in enumerate(range(left, right, 110)):
                parts += shape(f"M{x} {y}h110v110h-110z", "#fffaf0" if (i + j) % 2 else "#fff0d8") + (tangerine(x + 55, y + 55) if (i + j) % 2 else dot(x + 55, y + 55, 9, "#8fcf6a", 9))
        return parts + "".join(stroke(f"M{x} {top}V{low}", "#f3dcb8", 5) for x in range(left, right, 110)) + "".join(stroke(f"M{left} {y}H{right}", "#f3dcb8", 5) for y in range(top, low, 110))
    if kind == "lilies":
        for j, y in enumerate(range(top, low, 110)):
            for i, x in enumerate(range(left, right, 110)):
                parts += shape(f"M{x} {y}h110v110h-110z", ("#d3f0e6", "#c3e8df", "#cbecec")[(i + j * 2) % 3])
        parts += "".join(stroke(f"M{x} {top}V{low}", "#e9fbf4", 5) for x in range(left, right, 110)) + "".join(stroke(f"M{left} {y}H{right}", "#e9fbf4", 5) for y in range(top, low, 110))
        for j, y in enumerate(range(top + 60, low, 120)):
            for i, x in enumerate(range(left + 50, right, 230)):
                parts += lily(x + (115 if j % 2 else 0), y, 1.12 + (i % 2) * .2, (i * 47 + j * 80) % 360 if (i + j) % 3 == 0 else 0) + stroke(f"M{x + 90 + (115 if j % 2 else 0)} {y + 20}q14-10 28 0t28 0", "#a4d8cd", 5)
        return parts
    for j, y in enumerate(range(top, low + 80, 40)):
        parts += "".join(wave(x + (76 if j % 2 else 0), y) for x in range(left, right + 80, 152))
    return parts


def tiles(kind):
    """New walls, and the floor wakes up with them."""
    def paint():
        b = Brush(W, H // 2 - CEILING)
        b.defs += [linear("shade", (0, "#20405c", .34), (1, "#20405c", 0)), linear("near", (0, "#20405c", .3), (.25, "#20405c", 0)), linear("wax", (0, "#fff", .4), (1, "#fff", 0))]
        ground, floor = PATTERNS[kind]
        b.defs.append(f'<clipPath id="wall"><path d="{strip(CEILING, HORIZON)}"/></clipPath>')
        parts = shape(strip(CEILING, HORIZON), ground) + f'<g clip-path="url(#wall)">{pattern(kind, -1155, CEILING - 6, W // 2, HORIZON)}</g>'
        parts += shape(strip(CEILING, CEILING + 90), "url(#shade)") + floor_tiles(*floor) + shape("M30 174H360L520 650H-130z", "url(#wax)") + shape(strip(HORIZON, H // 2), "url(#near)") + skirting()
        b.add(f'<g transform="translate(0 {-(H // 2 + CEILING) // 2})">{parts}</g>')
        return b.absorb(window(Brush(), True), f"translate({WINDOW[0]} {WINDOW[1] - (H // 2 + CEILING) // 2})")
    return paint


def tiles_sample(kind):
    def paint():
        b = Brush(180)
        detail = f'<g transform="scale(.8)">{pattern(kind, -110, -110, 111, 111)}</g>'
        return b.solid(box(0, 0, 146, 146, 16), "ice", line=5, rim=8, shade=10, fill=PATTERNS[kind][0], detail=detail)
    return paint


# --- the tub: 220 from its middle to the ground; its owner is in it, and will get out in five minutes

def foam(b, places, edge="#7aaed0"):
    b.add("".join(dot(x, y, r + 5, edge) for x, y, r in places) + "".join(dot(x, y, r, "#e4f4ff") for x, y, r in places) + "".join(dot(x - r * .14, y - r * .18, r * .74, "#fff") for x, y, r in places))
    return b


def suds(b, half, y=-62):
    return foam(b, [(x, y + (i * 7) % 16 - abs(x) * .02, 32 + (i * 13) % 15) for i, x in enumerate(range(-half, half + 1, 52))])


def tub(kind):
    def paint():
        b = Brush(820, 500)
        b.add(shade_under(680, 216))
        if kind == "zinc":
            suds(b, 250)
            cloth(b, "M-300-40H300L262 190Q258 216 226 216H-226Q-258 216-262 190z", "stone", fill="#9aa6bb", detail=stroke("M-300 30H300M-290 130H290", "#6f7c96", 8, ' opacity=".7"') + shape("M90 60l70-8l8 60l-70 10z", "#b9c3d3", ' stroke="#6f7c96" stroke-width="5"') + "".join(dot(x, y, 4, "#6f7c96") for x, y in ((100, 70), (152, 64), (158, 102), (108, 110)))
                  + "".join(dot(132, y, 7, "#a5e0fa", 10, ' stroke="#2d76b0" stroke-width="3"') for y in (138, 178)))  # it leaks
            cloth(b, box(0, -44, 640, 32, 15), "stone", fill="#b3bdcd")
            for s in (-1, 1):
                b.add(stroke(f"M{s * 316}-20q{s * 40} 14 {s * 10} 60", tone("stone", LINE), 20) + stroke(f"M{s * 316}-20q{s * 40} 14 {s * 10} 60", tone("stone", LIGHT), 9))
            return b
        if kind == "lion":
            suds(b, 280)
            for s in (-1, 1):
                cloth(b, f"M{s * 150} 130Q{s * 262} 110 {s * 268} 176Q{s * 296} 184 {s * 292} 206Q{s * 286} 220 {s * 262} 218H{s * 196}Q{s * 176} 216 {s * 184} 190z", "gold", detail="".join(stroke(f"M{s * x} 198v18", tone("gold", LINE), 6) for x in (218, 242, 266)))
            cloth(b, "M-326-40H326Q330 110 232 158Q180 180 120 180H-120Q-180 180-232 158Q-330 110-326-40z", "cream", fill="#fffdf8", detail=stroke("M-300 70Q0 140 300 70", "#eadcc6", 9) + "".join(tangerine(x, y, 24) for x, y in ((-200, 38), (-100, 64), (0, 72), (100, 64), (200, 38))))
            cloth(b, "M-356-52Q-356-74-332-74Q-300-72-290-56H290Q300-72 332-74Q356-74 356-52Q356-26 326-26H-326Q-356-26-356-52z", "cream", fill="#fffdf8")
            b.add(stroke("M322-74V-136Q322-168 292-168Q266-168 266-140", tone("gold", LINE), 26) + stroke("M322-74V-136Q322-168 292-168Q266-168 266-140", tone("gold", LIGHT), 14))
            b.solid(circle(322, -110, 16), "gold", line=5, rim=6, shade=6)
            return b.add(dot(266, -112, 7, "#a5e0fa", 10, ' stroke="#2d76b0" stroke-width="3"'))
        if kind == "boat":
            suds(b, 270)
            for s in (-1, 1):
                b.add(stroke(f"M{s * 170}-70L{s * 356}-150", tone("wood", LINE), 22) + stroke(f"M{s * 170}-70L{s * 356}-150", tone("wood", LIGHT), 11))
                b.absorb(Brush().solid(ellipse(0, 0, 46, 22), "teal", line=5, rim=8, shade=9), f"translate({s * 362}-152) rotate({-26 * s})")
            cloth(b, "M-376-104Q-340-110-316-62Q-290-34-230-32H230Q290-34 316-62Q340-110 376-104Q370 90 250 176Q214 206 160 206H-160Q-214 206-250 176Q-370 90-376-104z", "orange", fill="url(#copper)",
                  detail=stroke("M-360 10Q0 96 360 10M-320 90Q0 166 320 90", tone("orange", LINE), 7, ' opacity=".55"') + "".join(dot(x, y, 6, "#ffe3bd") for x, y in ((-300, 2), (-220, 26), (-140, 40), (-60, 50), (60, 50), (140, 40), (220, 26), (300, 2), (-250, 86), (-160, 106), (-60, 118), (60, 118), (160, 106), (250, 86))))
            b.defs.append(radial("copper", (0, "#ffd9b0"), (.3, "#f4a066"), (.68, "#d5713a"), (1, "#9c4522"), at=(.34, .2), radius=.85))
            b.gloss(-210, 0, 70, 14, 12, .7)
            return b.solid(circle(-338, -60, 17), "gold", line=5, rim=6, shade=6)
        suds(b, 280)
        ribs = range(-5, 6)
        edge = "".join(f"Q{(i + .5) * 66:.0f} -92 {(i + 1) * 66:.0f} {-44 - abs(i + 1) * 4}" for i in range(-5, 5))
        cloth(b, f"M-330-64{edge}Q356 40 226 156Q160 206 96 206H-96Q-160 206-226 156Q-356 40-330-64z", "pink",
              detail="".join(stroke(f"M{i * 66} -70Q{i * 52} 90 {i * 17} 220", tone("pink", DEEP), 9, ' opacity=".55"') + stroke(f"M{i * 66 + 30} -60Q{i * 52 + 24} 80 {i * 17 + 8} 200", "#fff", 13, ' opacity=".45"') for i in ribs))
        for s in (-1, 1):
            b.solid(f"M{s * 60} 206Q{s * 150} 168 {s * 168} 212Q{s * 120} 232 {s * 60} 218z", "pink", line=5.5, rim=7, shade=8)
        for x, y, r in ((-250, 80, 13), (256, 70, 15), (0, 170, 17)):
            b.solid(circle(x, y, r), "cream", line=4.4, rim=7, shade=7, fill="url(#pearl)")
        return b
    return paint


# --- what she writes on; lies on the tub's edge, 60 below its middle

def sheet(x, y, turn, w=70, h=86, lines=4):
    words = "".join(f"M{-w * .34:g} {-h * .3 + i * h * .18:g}H{w * (.34 if i % 3 else .16):g}" for i in range(lines))
    return f'<g transform="translate({x} {y}) rotate({turn})">' + shape(box(0, 0, w, h, 4), "#fffaf0", ' stroke="#9a8a90" stroke-width="4"') + stroke(words, "#8791ad", 4) + "</g>"


def desk(kind):
    def paint():
        b = Brush(440, 420)
        if kind == "crate":
            b.add(sheet(-30, -4, -12, 70, 80, 2))
            return cloth(b, box(0, 52, 200, 52, 8), "wood", fill="#8f8796", outline="#4a4a62", detail=stroke("M-100 52H100", "#5f6078", 6))
        if kind == "tray":  # it floats, and so does the tea
            for s in (-1, 1):
                b.solid(ellipse(s * 118, 64, 54, 22), "red", line=5, rim=8, shade=9, detail=shape(f"M{s * 118 - 14} 30h28v70h-28z", "#fff"))
            cloth(b, "M-170 26H170L156 62H-156z", "wood")
            b.add(sheet(-74, -18, -7, 80, 92))
            b.solid("M16-26H72Q72 22 44 24Q16 22 16-26z", "teal", line=5, rim=8, shade=9)
            b.add(stroke("M72-14q24 0 16 20q-6 10-22 8", tone("teal", LINE), 8) + stroke("M32-40q-8-14 2-26M52-40q-8-14 2-26", "#fff", 6, ' opacity=".8"'))
            b.absorb(Brush().solid("M-34 22Q-40-8-14-6Q-26-44 6-46Q36-44 30-12Q50-14 46 6Q40 28 0 28Q-26 28-34 22z", "yellow", line=5, rim=9, shade=10).solid("M28-30L50-24L28-16z", "orange", line=4, rim=0, shade=0).add(eye(12, -26, 5)), "translate(126 2)")
            return b
        if kind == "typewriter":
            cloth(b, box(0, 54, 390, 30, 10), "wood")
            b.add(sheet(0, -96, 2, 116, 110, 5))
            cloth(b, "M-96-46H96L128 40H-128z", "teal")
            cloth(b, box(0, -50, 226, 30, 14), "slate")
            for s in (-1, 1):
                b.solid(circle(s * 122, -50, 15), "gold", line=4.4, rim=5, shade=5)
            keys = "".join(dot(x * (1 + j * .1), -16 + j * 20, 9, tone("cream", LINE), 7) + dot(x * (1 + j * .1), -18 + j * 20, 7, "#fffaf0", 5) for j in range(3) for x in range(-78 + (j % 2) * 12, 79, 26))
            b.add(keys)
            b.absorb(Brush().solid(ellipse(0, 0, 25, 22), "orange", line=4.6, rim=8, shade=9).solid("M2-20Q10-36 26-30Q20-18 2-20z", "leaf", line=4, rim=0, shade=0), "translate(164 18)")
            return b
        cloth(b, box(0, 54, 360, 26, 10), "wood")  # every draft of the ending
        for i, (x, turn, w) in enumerate(((0, 0, 190), (8, -3, 184), (-10, 4, 180), (6, -2, 176), (-4, 3, 170), (10, -5, 160), (-6, 4, 150))):
            b.add(f'<g transform="translate({x - 40} {34 - i * 17}) rotate({turn})">' + shape(box(0, 0, w, 19, 4), "#fffaf0" if i % 2 else "#f3e9da", ' stroke="#9a8a90" stroke-width="4"') + "</g>")
        b.add(sheet(-40, -108, -9, 116, 62, 3))
        for x, y, r in ((112, 18, 27), (150, 26, 20), (92, -20, 20)):
            b.solid(bumps(x, y, r, 7, .16), "cream", line=4.4, rim=7, shade=8, fill="#fffaf0", detail=stroke(f"M{x - r * .5:g} {y - 4}l{r * .5:g} 8l{r * .5:g}-12", "#b9a9ac", 4))
        return b.add(stroke("M-10-112Q40-190 74-196Q70-150 6-112", tone("blue", LINE), 7) + shape("M-10-112Q30-186 74-196Q70-150 6-116z", tone("blue", LIGHT)) + stroke("M-18-100L64-186", "#fff", 4))
    return paint


# --- the mirror shows the ceiling

def glass(r):
    """What one sees in it, if one looks for long: a hatch."""
    return (dot(0, 0, r, "url(#mirror)") + f'<g transform="translate({r * .1:g} {-r * .12:g}) scale({r / 150:.2f})">{hatch(190, 84)}</g>'
            + f'<g transform="rotate(-38)">' + shape(box(0, -r * .62, r * 1.5, r * .16, r * .08), "#fff", ' opacity=".55"') + shape(box(0, -r * .4, r * 1.6, r * .07, r * .03), "#fff", ' opacity=".45"') + "</g>")


def mirror(kind):
    def paint():
        b = Brush(400, 440)
        b.defs.append(linear("mirror", (0, "#eefaff"), (1, "#a9d8ea"), to=(.4, 1)))
        if kind == "blind":  # nobody has wiped it since December
            cloth(b, box(0, 0, 190, 240, 16), "stone", fill="#8f9bb2")
            return b.solid(box(0, 0, 150, 200, 10), "stone", line=4, rim=0, shade=12, fill="#c3cddb", detail="".join(dot(x, y, r, "#e6edf5", more=' opacity=".6"') for x, y, r in ((-40, -50, 50), (40, 0, 60), (-20, 70, 56))) + stroke("M30-100L10-50L34-20", "#8f9bb2", 4))
        if kind == "porthole":
            cloth(b, circle(0, 0, 164), "gold")
            for a in (math.tau * i / 8 for i in range(8)):
                b.solid(circle(142 * math.cos(a), 142 * math.sin(a), 11), "gold", line=4, rim=4, shade=5)
            cloth(b, box(-178, 0, 34, 76, 10), "gold")
            return b.solid(circle(0, 0, 116), "ice", line=5.5, rim=0, shade=13, detail=glass(116))
        if kind == "sunflower":
            for ring, r, size in ((0, 128, 1.0), (1, 118, .92)):
                for i in range(14):
                    a = 360 * (i + ring * .5) / 14
                    b.absorb(Brush().solid("M-26 0Q-30-44 0-72Q30-44 26 0Q0 14-26 0z", "yellow" if ring else "honey", line=5, rim=8, shade=10), f"rotate({a:.1f}) translate(0 {-r + 14}) scale({size:g})")
            cloth(b, circle(0, 0, 114), "earth", detail="".join(dot(102 * math.cos(a), 102 * math.sin(a), 6, tone("earth", LIGHT)) for a in (math.tau * i / 26 for i in range(26))))
            return b.solid(circle(0, 0, 88), "ice", line=5, rim=0, shade=12, detail=glass(88))
        b.absorb(Brush().solid(box(0, 0, 44, 150, 20), "wood", **BOLD).solid(box(0, -66, 54, 32, 9), "gold", line=5, rim=7, shade=7), "translate(112 146) rotate(-40)")
        cloth(b, circle(-22, -22, 146), "slate")
        b.solid(circle(-22, -22, 118), "ice", line=5.5, rim=0, shade=13, detail=f'<g transform="translate(-22 -22)">{glass(118)}</g>')
        return b
    return paint


# --- the plant, large enough to hide behind; 300 from its middle to the ground

def plant(kind):
    def paint():
        b = Brush(520, 680)
        b.add(shade_under(290, 298))
        if kind == "stick":
            b.add(stroke("M0 170Q-10 40 8-60M0 70Q40 40 60 50M2 10Q-40-16-64 2", "#5d5f78", 22) + stroke("M0 170Q-10 40 8-60M0 70Q40 40 60 50M2 10Q-40-16-64 2", "#98a0b4", 11))
            b.add(shape("M60 48q24 14 14 46q-22-12-14-46z", "#a9a58a", ' stroke="#5d5f78" stroke-width="4"'))
            return cloth(b, "M-90 160H90L70 292Q0 308-70 292z", "stone", fill="#9aa6bb")
        if kind == "palm":
            leaf = "M0 0Q-66-60-54-190Q-30-270 0-300Q30-270 54-190Q66-60 0 0z"
            for x, y, turn, k, hue in ((-6, 60, -74, .84, "green"), (8, 60, 72, .84, "green"), (-4, 40, -40, 1.0, "leaf"), (6, 40, 42, 1.0, "leaf"), (0, 30, -4, 1.12, "green")):
                ribs = stroke("M0 0V-290", tone(hue, SHINE), 8) + "".join(stroke(f"M0 {t}Q{s * 30} {t - 16} {s * 70} {t - 50}", tone(hue, DEEP), 5, ' opacity=".6"') for t in range(-40, -260, -44) for s in (-1, 1))
                b.absorb(Brush().solid(leaf, hue, **BOLD, detail=ribs), f"translate({x} {y}) rotate({turn}) scale({k:g})")
            cloth(b, "M-34 190Q-44 90-22 10H22Q44 90 34 190z", "leaf", fill="#a8c26a", detail=stroke("M-40 60Q0 80 40 60M-44 110Q0 130 44 110M-44 156Q0 176 44 156", "#6d8a3c", 6))
            for x, y, turn in ((-40, 60, 30), (-18, 74, 12), (8, 76, -8), (32, 64, -28)):
                b.absorb(Brush().solid("M-13-36Q0-44 13-36Q22 10 6 42Q-2 48-10 40Q-2 6-13-36z", "yellow", line=5, rim=7, shade=8), f"translate({x} {y + 14}) rotate({turn})")
            cloth(b, "M-104 180H104L80 286Q0 308-80 286z", "teal", detail=stroke("M-110 226q18-16 36 0t36 0t36 0t36 0t36 0t36 0", "#eafaf6", 9))
            return cloth(b, box(0, 180, 236, 36, 15), "teal")
        if kind == "lilies":
            reeds = ((-104, -170, -8), (-60, -250, -3), (86, -226, 5), (122, -140, 10))
            for x, top, lean in reeds:
                b.add(stroke(f"M{x * .6:.0f} 60Q{x * .8:.0f} {top * .3:.0f} {x} {top}", tone("leaf", LINE), 15) + stroke(f"M{x * .6:.0f} 60Q{x * .8:.0f} {top * .3:.0f} {x} {top}", tone("leaf", BASE), 7))
                b.absorb(Brush().solid(box(0, 0, 32, 92, 16), "earth", line=5, rim=7, shade=8), f"translate({x} {top}) rotate({lean})")
            for x, turn, k in ((-30, -16, 1), (24, 12, 1.1), (64, 30, .8)):
                b.absorb(Brush().solid("M-12 0Q-26-160 6-280Q26-150 14 0z", "leaf", line=5, rim=7, shade=8), f"translate({x} 70) rotate({turn}) scale({k:g})")
            for x, y, k, hue in ((-96, 30, 1.0, "pink"), (8, 4, 1.3, "cream"), (108, 26, 1.05, "pink")):
                part = Brush().solid(ellipse(0, 26, 66, 19), "leaf", line=5, rim=7, shade=8)
                for a in (-62, 62, -32, 32, 0):
                    part.absorb(Brush().solid("M-17 0Q-22-38 0-62Q22-38 17 0Q0 10-17 0z", hue, line=4.6, rim=8, shade=9), f"translate(0 22) rotate({a})")
                b.absorb(part, f"translate({x} {y}) scale({k:g})")
            water = dot(0, 120, 180, "#8fdcf0", 90) + "".join(f'<path transform="translate({x} {y}) scale({s} 1)" d="M-20 0Q0-16 18 0L32-11V11L18 0Q0 16-20 0z" fill="#ff8a3c" stroke="#a8471a" stroke-width="4" stroke-linejoin="round"/>' for x, y, s in ((-50, 130, -1), (46, 176, 1)))
            b.solid("M-172 50H172Q176 230 60 262H-60Q-176 230-172 50z", "ice", line=6, rim=12, shade=14, fill="#bfeaf8", detail=water + "".join(dot(x, y, r, "#fff", more=' opacity=".7"') for x, y, r in ((-90, 90, 8), (80, 110, 10), (10, 90, 6), (100, 150, 6))))
            b.gloss(-118, 126, 14, 50, -12, .8)
            return cloth(b, "M-70 258H70L92 294H-92z", "gold")
        cloth(b, "M-130 150Q-150 90-96 84Q-60 60-10 78Q60 56 96 84Q150 92 130 150L112 270Q0 312-112 270z", "stone", detail="".join(dot(x, y, r, tone("stone", DEEP), r * .7, ' opacity=".35"') for x, y, r in ((-70, 160, 18), (30, 190, 24), (80, 140, 14), (-30, 240, 16))))
        holes = lambda places, hue: "".join(dot(x, y, r, tone(hue, DEEP), r * .8, ' opacity=".7"') for x, y, r in places)
        # sponges, as tall as a bear
        cloth(b, "M-150 110Q-196-40-150-130Q-110-170-74-126Q-40-40-66 110z", "orange", detail=holes(((-130, -80, 12), (-100, -110, 9), (-96, -50, 13), (-136, -20, 11), (-104, 10, 14), (-140, 50, 12), (-92, 66, 10)), "orange"))
        cloth(b, "M66 110Q36-20 60-90Q100-140 142-96Q190-20 148 112z", "pink", detail=holes(((96, -76, 11), (124, -50, 13), (84, -30, 10), (112, 4, 14), (80, 40, 12), (132, 50, 11)), "pink"))
        cloth(b, "M-66 110Q-110-120-62-236Q0-310 62-236Q110-120 66 110z", "yellow", detail=holes(((-30, -210, 14), (16, -230, 11), (36, -186, 15), (-40, -150, 12), (4, -140, 17), (46, -110, 12), (-36, -80, 16), (14, -60, 12), (-20, -10, 14), (36, 0, 15), (-34, 50, 11), (12, 64, 13)), "yellow"))
        for x, y, k, hue in ((-40, 120, 1, "purple"), (52, 126, 1.1, "red"), (-112, 132, .8, "teal")):
            coral = "M0 20V-40M0-6Q-26-16-30-44M0-12Q26-22 30-54M-16-24L-14-50M18-30L14-56"
            b.add(f'<g transform="translate({x} {y}) scale({k:g})">' + stroke(coral, tone(hue, LINE), 21) + stroke(coral, tone(hue, LIGHT), 11) + "</g>")
        return b.absorb(Brush().solid(star(0, 0, 34, 17), "orange", line=9, rim=8, shade=8).add(eye(-7, -3, 4) + eye(7, -3, 4)), "translate(62 216) rotate(14)")
    return paint


# --- the lamp: 250 from its middle to the ground, or hangs from the ceiling

def lamp(kind):
    def paint():
        b = Brush(420, 620)
        if kind == "candle":
            b.add(shade_under(150, 248))
            cloth(b, "M-60 130H60L72 246H46L40 160H-40L-46 246H-72z", "wood", fill="#8f8796", outline="#4a4a62")
            cloth(b, box(0, 124, 150, 26, 12), "wood", fill="#a29bab", outline="#4a4a62")
            cloth(b, "M-18 110V70Q0 58 18 72V110z", "cream", fill="#c9d0de", outline="#4a4a62")
            return b.add(stroke("M0 66V50", INK, 5) + stroke("M2 42C-10 24 14 10 0-10", "#c3cddb", 6, ' opacity=".7"'))
        b.add(dot(0, -110 if kind != "jellyfish" else -60, 196, "url(#glow)"))
        if kind == "lighthouse":
            b.add(shade_under(230, 248))
            for s in (-1, 1):
                b.add(shape(f"M{s * 20}-152L{s * 206}-214V-86L{s * 20}-128z", "#fff2a0", ' opacity=".5"'))
            cloth(b, "M-62-80H62L88 226H-88z", "cream", fill="#fffaf2", detail="".join(shape(f"M-120 {y}H120V{y + 50}H-120z", tone("red", BASE)) for y in (-46, 54, 154)))
            cloth(b, "M-116 248Q-120 206-70 212Q-30 188 10 212Q60 196 84 214Q120 212 114 248z", "stone")
            cloth(b, box(0, -88, 158, 24, 9), "slate")
            b.solid(box(0, -136, 92, 72, 12), "yellow", line=5.5, rim=10, shade=8, fill="#fff3a0")
            b.add(stroke("M-16-170V-102M16-170V-102", tone("slate", LINE), 5))
            cloth(b, "M-64-170Q-50-222 0-228Q50-222 64-170z", "red")
            b.solid(circle(0, -234, 12), "gold", line=4.4, rim=5, shade=5)
            return b.solid("M-18 46V20Q-18 2 0 2Q18 2 18 20V46z", "slate", line=4.4, rim=0, shade=5)
        if kind == "detective":
            b.add(shade_under(250, 248))
            b.add(shape("M-70-104L-196 246H40L60-60z", "url(#beam)", ' opacity=".75"'))
            b.defs.append(linear("beam", (0, "#fff2a0", .9), (1, "#fff2a0", .1)))
            for y, w, hue in ((226, 190, "red"), (190, 170, "teal"), (156, 178, "purple")):  # her collected cases
                cloth(b, box(30, y, w, 34, 7), hue, detail=stroke(f"M{30 - w / 2 + 20} {y - 20}V{y + 20}M{30 - w / 2 + 32} {y - 20}V{y + 20}", tone("gold", LIGHT), 6))
            cloth(b, "M-34 138Q-34 112 30 112Q94 112 94 138z", "gold")
            arm = "M30 116L104-40L14-138"
            b.add(stroke(arm, tone("gold", LINE), 24) + stroke(arm, tone("gold", LIGHT), 12))
            b.solid(circle(104, -40, 17), "gold", line=5, rim=6, shade=6)
            return b.absorb(Brush().add(dot(0, 46, 60, "#fff8c8", 22)).solid("M-34-50Q0-74 34-50L84 42Q0 66-84 42z", "green", **BOLD).solid(circle(0, -62, 15), "gold", line=5, rim=5, shade=5), "translate(-14-134) rotate(30)")
        b.add(stroke("M0-300V-140", tone("slate", LINE), 8))
        tentacles = ((-84, "pink"), (-50, "ice"), (-18, "purple"), (18, "pink"), (52, "ice"), (86, "purple"))
        for i, (x, hue) in enumerate(tentacles):
            path = f"M{x} 0q{-26 if i % 2 else 26} 46 0 92t0 {92 + i % 3 * 22}"
            b.add(stroke(path, tone(hue, DEEP), 19) + stroke(path, tone(hue, LIGHT), 10) + dot(x, 184 + i % 3 * 22, 11, tone(hue, SHINE), more=f' stroke="{tone(hue, DEEP)}" stroke-width="4"'))
        hem = "".join(f"Q{128 - (i + .5) * 42.7:.0f} 48 {128 - (i + 1) * 42.7:.0f} 12" for i in range(6))
        cloth(b, f"M-128 12C-146-100-74-156 0-156C74-156 146-100 128 12{hem}z", "ice", fill="url(#bell)", detail="".join(dot(x, y, r, "#fff", more=' opacity=".65"') for x, y, r in ((-70, -30, 14), (-30, -70, 10), (40, -84, 15), (76, -30, 12), (10, -20, 9))))
        b.defs.append(radial("bell", (0, "#fffbe0"), (.35, "#ffd9ec"), (.75, "#c3b6ff"), (1, "#7fa6ee"), at=(.45, .55), radius=.75))
        b.gloss(-62, -100, 30, 13, -38)
        return b.add(eye(-26, -28, 9) + eye(26, -28, 9) + stroke("M-10-10Q0 0 10-10", "#5a4a9c", 5) + blush(-48, -12, 12) + blush(48, -12, 12))
    return paint


def lost_page():
    """What the desk of the third room has lost; hides on its boards."""
    b = Brush()
    b.solid("M-36-54H20L42-32V54H-36z", "cream", line=3.8, fill="#fffaf0", detail=stroke("M-22-30H10M-22-12H28M-22 6H24M-22 24H8", "#7f8bb0", 6))
    b.solid("M20-54V-32H42z", "cream", line=3.4, rim=0, shade=0, fill="#e9d6bd")
    return b.solid("M24 22Q40 42 24 52Q8 42 24 22z", "ice", line=3.4, rim=4, shade=4)


SIZES = {"tub": .96, "desk": .8, "mirror": .78, "plant": .96, "lamp": .84}
LOOKS = {"tub": (tub, ("zinc", "lion", "boat", "shell")), "tiles": (tiles, ("tangerines", "lilies", "waves")), "desk": (desk, ("crate", "tray", "typewriter", "drafts")),
         "mirror": (mirror, ("blind", "porthole", "sunflower", "magnifier")), "plant": (plant, ("stick", "palm", "lilies", "sponges")), "lamp": (lamp, ("candle", "lighthouse", "detective", "jellyfish"))}

PICTURES = {"rooms/room_2/room_2_back": back, "rooms/room_2/room_2_night": night, "rooms/room_2/room_2_steam": steam, "rooms/room_2/room_2_suspects": suspects, "pieces/lost_page": lost_page,
            **{f"rooms/room_2/room_2_tiles_{look}_sample": tiles_sample(look) for look in LOOKS["tiles"][1]},
            **{f"rooms/room_2/room_2_lamp_{look}_alone": unlit(lamp(look)) for look in LOOKS["lamp"][1][1:]},
            **{f"rooms/room_2/room_2_{thing}_{look}": smaller(paint(look), SIZES[thing]) if thing in SIZES else paint(look) for thing, (paint, looks) in LOOKS.items() for look in looks}}
