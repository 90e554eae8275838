"""The second room: Gustav's kitchen, on New Year's Eve, in June. Its place, order and looks are in content/rooms/room_1.json.

Painted in daylight; the room's light lies over it. Things stand on the lower edge of their picture's shape."""
from box_room import EVERYTHING, H, W, bloom, cloth, shade_under, smaller, strip
from brush import *

HORIZON = 130  # where the wall ends and the floor begins


# --- behind everything

def sprig(x, y, turn):
    leaves = "".join(dot(s * 11, t, 9, "#f3cf93", 5) for s, t in ((-1, 12), (1, 2), (-1, -8)))
    return f'<g transform="translate({x} {y}) rotate({turn})">' + stroke("M0 26V-18", "#f3cf93", 4) + leaves + dot(0, -24, 7, "#f0a58a") + "</g>"


def panes(morning):
    """What one sees outside: the garden, or the night that doesn't end, with snow up to the sill and frost on the glass."""
    if morning:
        return (shape("M-220-190H220V190H-220z", "url(#dawn)") + dot(86, -66, 160, "url(#sunrise)") + dot(86, -66, 32, "#fffbe6")
                + dot(-150, 206, 210, "#a9d58a", 120) + dot(160, 220, 230, "#8cc66e", 116) + dot(0, 250, 300, "#6fb457", 110)
                + "".join(stroke(f"M{x} {y + r}V{y + r * 2.2:g}", "#8a6a4a", 9) + dot(x, y, r, "#6fae55") + dot(x - r * .22, y - r * .26, r * .7, "#9fd37a") for x, y, r in ((-150, 60, 46), (-86, 84, 30), (176, 74, 38)))
                + shape("M20 108h58v34h-58z", "#fff3dd", ' stroke="#b98a5e" stroke-width="4"') + shape("M10 110L49 76L88 110z", "#e77b62", ' stroke="#9c4a3a" stroke-width="4" stroke-linejoin="round"')
                + "".join(bloom(x, y, 11, c) for x, y, c in ((-180, 160, "#ffb3c8"), (-110, 172, "#fffdf6"), (-40, 160, "#ffe27a"), (30, 174, "#ffb3c8"), (110, 164, "#fffdf6"), (180, 174, "#ffe27a"))))
    flakes = "".join(dot((i * 137) % 430 - 215, (i * 89) % 300 - 185, 3 + i % 3 * 1.6, "#fff", more=' opacity=".8"') for i in range(44))
    frost = "".join(f'<g transform="translate({x} {y}) rotate({t}) scale({k})">' + stroke("M0 0Q30-46 24-110M10-24Q36-30 52-56M18-52Q0-66-6-92M22-70Q42-78 50-100M4-12Q-16-26-22-52", "#e9f4ff", 7, ' opacity=".75"') + "</g>"
                    for x, y, t, k in ((-212, 186, 14, 1.3), (-8, 186, -24, 1), (-212, -2, 30, .8), (212, 188, -34, 1.25), (8, 186, 26, .9), (212, -2, -50, .9), (-212, -186, 130, .8), (212, -186, 214, .9)))
    return (shape("M-220-190H220V190H-220z", "url(#dark)") + dot(-118, -104, 34, "#f4ecff", more=' opacity=".9"') + dot(-104, -112, 30, "#4c3a78")
            + shape("M-220 44Q-150 6-80 34T70 20T220 44V190H-220z", "#b9b4e4") + shape("M-220 80Q-120 44-20 74T220 70V190H-220z", "#d9d6f6") + flakes + frost)


def window(b, morning):
    """The night lies over the morning's panes, and thaws."""
    b.defs += [linear("dawn", (0, "#8fd0ec"), (.5, "#d8f1ea"), (.85, "#ffeec2")), radial("sunrise", (0, "#fffbe0"), (.3, "#ffeeb0", .9), (1, "#ffeeb0", 0)), linear("dark", (0, "#2b2257"), (1, "#6c5a9c"))]
    line = tone("wood", LINE)
    if morning:
        cloth(b, box(0, 0, 500, 440, 26), "wood", fill="#fff1d8")
    b.solid(box(0, 0, 440, 380, 12), "slate", line=4, rim=0, shade=0, detail=panes(morning), outline=line)
    b.add(stroke("M0-186V186M-216-44H216", line, 24) + stroke("M0-190V190M-220-44H220", "#fff1d8", 15))
    return b


WINDOW = (130, -156)  # its middle on the wall


def calendar():
    """Still the last day of the year."""
    return ('<g transform="translate(450 -40) rotate(4)">' + shape(box(0, 0, 96, 112, 7), "#fffaf0", ' stroke="#8c6a58" stroke-width="5"') + shape("M-48-50Q-48-56-41-56H41Q48-56 48-50V-26H-48z", "#e2574f")
            + stroke("M-24-64V-46M24-64V-46", "#6b4a3a", 6) + stroke("M-26 2Q-26-10-14-10Q-2-10-2 0Q-2 9-13 9Q-2 9-2 20Q-2 32-14 32Q-26 32-26 21M14-4L24-10V32", "#6b3a4a", 7) + "</g>")


def bunting():
    """Up since December; nobody has looked at it yet."""
    flags, string = "", ""
    for i in range(-4, 4):
        left = i * 300
        string += f"M{left}-402Q{left + 150}-358 {left + 300}-402"
        for j in range(5):
            t = (j + .5) / 5
            x, y = left + 300 * t, -402 + 44 * 2 * t * (1 - t)
            flags += shape(f"M{x - 19:.0f} {y - 2:.0f}H{x + 19:.0f}L{x:.0f} {y + 32:.0f}z", tone(("red", "gold", "teal", "pink", "blue")[(j + i) % 5], LIGHT), ' stroke="#8c5a48" stroke-width="3" stroke-linejoin="round"')
    return stroke(string, "#8c5a48", 4) + flags


def back():
    b = Brush(W, H)
    b.defs += [linear("plaster", (0, "#fbdfa6"), (1, "#fdebc4")), linear("panels", (0, "#fff6e4"), (1, "#f6e2c2")), linear("above", (0, "#d9b488"), (1, "#f1d9b0")), linear("boards", (0, "#c99a72"), (1, "#a87350")),
               radial("corners", (.55, "#7a3b3a", 0), (1, "#7a3b3a", .3), at=(.5, .45), radius=.75)]
    b.add(shape(strip(-H // 2, HORIZON), "url(#plaster)"))
    b.add("".join(sprig(i * 118 + (59 if j % 2 else 0), -372 + j * 92, 14 if (i + j) % 2 else -14) for i in range(-10, 11) for j in range(4)))
    b.add(shape(strip(-8, HORIZON), "url(#panels)") + shape(strip(-20, 2), "#fffaf0") + shape(strip(-2, 4), "#dcbd96") + "".join(stroke(f"M{x} 10V118", "#e6cfa8", 5) for x in range(-1150, 1151, 76)))
    # the ceiling, which somebody likes to walk on
    b.add(shape(strip(-H // 2, -428), "url(#above)") + "".join(stroke(f"M{i * 210}-650L{i * 150}-430", "#cfa677", 5, ' opacity=".7"') for i in range(-8, 9)))
    b.add(shape(strip(-440, -404), "#b9825a") + shape(strip(-440, -431), "#d9a577") + shape(strip(-407, -398), "#6d4232", ' opacity=".35"'))
    # the floor as the guests have never seen it
    b.add(shape(strip(HORIZON, H // 2), "url(#boards)") + "".join(stroke(f"M{i * 118} 150L{i * 211} {H // 2}", "#8e5c44", 5, ' opacity=".6"') for i in range(-11, 12)))
    b.add("".join(f'<path transform="translate({(i * 271) % 2000 - 1000} {190 + (i * 97) % 330}) rotate({i * 47}) scale(1 .6)" d="{box(0, 0, 20, 12, 3)}" fill="{("#c8808a", "#8d86b8", "#c9a763", "#7fa597")[i % 4]}" opacity=".75"/>' for i in range(46)))
    b.add(shape(strip(116, 160), "#fff3dd") + shape(strip(151, 160), "#dcbd96") + shape(strip(160, 174), "#6d3f2c", ' opacity=".35"'))
    b.absorb(window(Brush(), True), f"translate({WINDOW[0]} {WINDOW[1]})")
    b.add(calendar() + bunting())
    return b.add(shape(EVERYTHING, "url(#corners)"))


def night():
    return window(Brush(460, 400), False)


# --- the floor: as wide as the room, from the wall to the viewer's feet

def far_rows(first, last, step):
    """Where rows of the same depth lie on a floor that one looks along."""
    near, rows = 1.0, [HORIZON]
    while rows[-1] < H // 2:
        near = 1 / (1 / near - step)
        rows.append(first + (near - 1) * last)
    return rows


def across(column, y, size=118):
    return column * size * (1 + (y - HORIZON) / 626)


def tile(i, top, low, size=118):
    return f"M{across(i, top, size):.0f} {top:.0f}L{across(i + 1, top, size):.0f} {top:.0f}L{across(i + 1, low, size):.0f} {low:.0f}L{across(i, low, size):.0f} {low:.0f}z"


def floor(kind):
    def paint():
        b = Brush(W, H // 2 - HORIZON)
        b.defs += [linear("near", (0, "#8a4a3a", .34), (.25, "#8a4a3a", 0)), linear("wax", (0, "#fff", .34), (1, "#fff", 0))]
        rows = far_rows(HORIZON, 626, .062)
        parts = ""
        if kind == "chess":
            for j, (top, low) in enumerate(zip(rows, rows[1:])):
                parts += shape(f"M{-W // 2} {top:.0f}H{W // 2}V{low:.0f}H{-W // 2}z", "#fff4df")
                parts += shape("".join(tile(i, top, low) for i in range(-11, 11) if (i + j) % 2), "#d4574f")
        elif kind == "planks":
            for j, (top, low) in enumerate(zip(rows, rows[1:])):
                for i in range(-12, 12):
                    parts += shape(tile(i, top, low, 106), ("#f0c083", "#e8b273", "#f5cb94", "#e3a968")[(i * 7 + j // 2 * 5 + (i % 2) * j) % 4])
            parts += "".join(stroke(f"M{across(i, HORIZON, 106):.0f} {HORIZON}L{across(i, 650, 106):.0f} 650", "#b67a4b", 5) for i in range(-12, 13))
            parts += "".join(stroke(f"M{across(i, rows[j], 106):.0f} {rows[j]:.0f}H{across(i + 1, rows[j], 106):.0f}", "#b67a4b", 5) for i in range(-12, 12) for j in range(1 + i % 3, len(rows) - 1, 3))
            parts += "".join(stroke(f"M{across(i + .3, y, 106):.0f} {y}Q{across(i + .5, y, 106):.0f} {y + 9} {across(i + .7, y, 106):.0f} {y}", "#c98d5a", 4) for i, y in ((-7, 260), (-4, 380), (-1, 230), (2, 420), (4, 290), (6, 470), (-6, 500), (0, 520)))
        else:
            for j, (top, low) in enumerate(zip(rows, rows[1:])):
                parts += shape(f"M{-W // 2} {top:.0f}H{W // 2}V{low:.0f}H{-W // 2}z", "#eaf6fb")
                for i in range(-11, 11):
                    x, y = across(i + .5, (top + low) / 2), (top + low) / 2
                    rx, ry = across(1, y) * .36, (low - top) * .36
                    if (i + j) % 2:
                        parts += shape(tile(i, top, low), "#6fb0dd") + shape(f"M{x:.0f} {y - ry:.0f}L{x + rx:.0f} {y:.0f}L{x:.0f} {y + ry:.0f}L{x - rx:.0f} {y:.0f}z", "#d8effa")
                    else:
                        parts += "".join(dot(x + rx * .5 * c, y + ry * .5 * s, rx * .4, "#4f93cb", ry * .4) for c, s in ((1, 0), (-1, 0), (0, 1), (0, -1))) + dot(x, y, rx * .22, "#ffd76a", ry * .22)
            parts += "".join(stroke(f"M{across(i, HORIZON):.0f} {HORIZON}L{across(i, 650):.0f} 650", "#fff", 4) for i in range(-11, 12)) + "".join(stroke(f"M{-W // 2} {y:.0f}H{W // 2}", "#fff", 4) for y in rows[1:-1])
        # what stands at the wall throws its light and shade on it
        parts += shape(f"M-160 174H360L560 650H-300z", "url(#wax)")
        parts += shape(strip(HORIZON, H // 2), "url(#near)") + shape(strip(116, 160), "#fff3dd") + shape(strip(151, 160), "#dcbd96") + shape(strip(160, 174), "#6d3f2c", ' opacity=".35"')
        return b.add(f'<g transform="translate(0 {-(HORIZON + H // 2) // 2})">{parts}</g>')
    return paint


def floor_sample(kind):
    """A piece of it, as it is shown to who chooses."""
    def paint():
        b = Brush(180)
        colour = {"chess": ("#fff4df", "#d4574f"), "planks": ("#f0c083", "#e3a968"), "blue": ("#eaf6fb", "#6fb0dd")}[kind]
        detail = ""
        for i in range(3):
            for j in range(3):
                x, y = i * 46 - 69, j * 46 - 69
                if kind == "planks":
                    continue
                detail += shape(f"M{x} {y}h46v46h-46z", colour[(i + j + 1) % 2])
                if kind == "blue":
                    detail += shape(f"M{x + 23} {y + 7}l16 16l-16 16l-16-16z", "#d8effa") if not (i + j) % 2 else "".join(dot(x + 23 + c, y + 23 + s, 7, "#4f93cb") for c, s in ((9, 0), (-9, 0), (0, 9), (0, -9))) + dot(x + 23, y + 23, 4, "#ffd76a")
        if kind == "planks":
            detail = "".join(shape(f"M{x}-70h34v140h-34z", c) + stroke(f"M{x}-70V70", "#b67a4b", 4) for x, c in ((-69, colour[0]), (-35, colour[1]), (-1, "#f5cb94"), (33, colour[0]))) + stroke("M-69-20H-35M-35 30H-1M-1-34H33M33 14H69", "#b67a4b", 4)
        return b.solid(box(0, 0, 138, 138, 16), "wood", line=5, rim=8, shade=10, fill=colour[0], detail=detail)
    return paint


# --- the tree: 330 from its middle to the ground

def bauble(x, y, r, hue, detail=""):
    part = Brush().solid(box(0, -r - 3, r * .6, r * .4, 2), "gold", line=3, rim=0, shade=2).solid(circle(0, 0, r), hue, line=4, rim=r * .36, shade=r * .4, detail=detail)
    part.gloss(-r * .36, -r * .4, r * .28, r * .18)
    return part, f"translate({x} {y})"


def hang(b, baubles):
    for x, y, r, hue in baubles:
        b.absorb(*bauble(x, y, r, hue))
    return b


def top_star(b, x, y, r=40, turn=8):
    return b.absorb(Brush().solid(star(0, 0, r, r * .54), "gold", line=6, rim=9, shade=9), f"translate({x} {y}) rotate({turn})")


def pot(b, hue, top=206, ring=True):
    cloth(b, f"M-92 {top}H92L72 326Q0 340-72 326z", hue)
    return cloth(b, box(0, top, 214, 42, 16), hue) if ring else b


def tree(kind):
    def paint():
        b = Brush(520, 760)
        b.add(shade_under(300, 326))
        if kind == "bare":  # it has waited half a year
            branches = "M0 210V-250M0 130Q-70 110-130 150M0 130Q70 104 134 140M0 30Q-60 6-108 44M0 20Q60-6 112 30M0-70Q-46-96-80-60M0-80Q44-104 84-74M0-160Q-26-182-48-158M0-166Q28-186 50-164M-70 118L-96 90M74 112L100 84M-60 12L-84-14M62 2L88-24"
            b.add(stroke(branches, "#4a2b3f", 27) + stroke(branches, "#8d6274", 15))
            b.add("".join(dot((i * 71) % 260 - 130, 318 + (i * 13) % 18, 9, "#7d8a5e", 3) for i in range(22)))
            pot(b, "slate")
            return hang(b, [(-120, 178, 18, "red")])
        if kind == "fir":
            pot(b, "red")
            b.add(stroke("M0 200V120", tone("wood", LINE), 44) + stroke("M0 200V120", tone("wood", BASE), 32))
            for top, low, half in ((10, 190, 216), (-110, 80, 176), (-226, -36, 130), (-316, -146, 86)):
                n = 6
                hem = "".join(f"Q{half - (i + .5) * 2 * half / n:.0f} {low + 34} {half - (i + 1) * 2 * half / n:.0f} {low - (0 if i == n - 1 else 4)}" for i in range(n))
                needles = "".join(stroke(f"M{x} {y}l{-6 if x < 0 else 6} 22", tone("green", LIGHT), 6, ' opacity=".6"') for x in range(-half + 40, half - 20, 44) for y in (low - 60, low - 26) if abs(x) < half * (.45 if y < low - 40 else .8))
                cloth(b, f"M0 {top}Q{half * .34:.0f} {(top + low) / 2 + 20:.0f} {half} {low}{hem}Q{-half * .34:.0f} {(top + low) / 2 + 20:.0f} 0 {top}z", "green", detail=needles)
            for y, half in ((146, 170), (30, 138), (-82, 98)):
                b.add(stroke(f"M{-half} {y - 22}Q0 {y + 54} {half} {y - 14}", tone("gold", LINE), 15) + stroke(f"M{-half} {y - 22}Q0 {y + 54} {half} {y - 14}", tone("gold", LIGHT), 8))
            hang(b, [(-128, 176, 26, "red"), (-40, 118, 22, "blue"), (66, 186, 27, "purple"), (146, 152, 21, "gold"), (-92, 50, 22, "gold"), (20, 78, 24, "red"), (98, 34, 20, "teal"), (-44, -50, 21, "purple"), (52, -66, 21, "red"), (-6, -150, 18, "blue")])
            return top_star(b, 0, -326, 50)
        if kind == "lemon":
            pot(b, "blue")
            b.add("".join(f'<path d="{star(x, 272, 13, 6, 4)}" fill="#fff" opacity=".85"/>' for x in (-48, 0, 48)))
            b.add(stroke("M0 200Q-14 110 4 30M0 110Q-40 70-60 30M2 90Q50 60 66 20", tone("wood", LINE), 34) + stroke("M0 200Q-14 110 4 30M0 110Q-40 70-60 30M2 90Q50 60 66 20", tone("wood", BASE), 22))
            for x, y, r in ((-112, -30, 104), (112, -36, 104), (0, 0, 112), (-66, -150, 106), (72, -152, 106), (0, -226, 88)):
                b.solid(bumps(x, y, r, 11, .06), "leaf", line=6, rim=0, shade=0, fill=tone("leaf", BASE))
            crown = "".join(dot(x, y, r, tone("leaf", c)) for x, y, r, c in ((-106, -34, 90, BASE), (110, -38, 90, BASE), (0, -8, 100, BASE), (-66, -152, 94, BASE), (70, -156, 92, BASE), (0, -224, 78, BASE), (-80, -176, 62, LIGHT), (-124, -58, 50, LIGHT), (4, -240, 44, LIGHT), (40, -60, 50, LIGHT), (96, -176, 40, LIGHT)))
            b.add(f'<g>{crown}</g>' + "".join(f'<path transform="translate({x} {y}) rotate({t})" d="M-24 0Q0-18 24 0Q0 18-24 0z" fill="{tone("leaf", DEEP)}" opacity=".5"/>' for x, y, t in ((-150, 10, 30), (-40, -100, -20), (30, -186, 40), (140, -90, 60), (90, 30, -30), (-100, -120, 80), (-10, 60, 10), (30, -20, 70), (-60, -226, -40), (160, -10, 20))))
            lights = "M-186-70Q-80 30 40-50T190-70M-140-200Q-40-110 60-180T146-210"
            b.add(stroke(lights, tone("leaf", LINE), 6))
            for x, y, t in ((-148, 38, 20), (-66, 4, -14), (22, 60, 10), (104, 12, -20), (162, -74, 16), (-110, -104, 24), (-18, -96, -20), (64, -104, 14), (-56, -216, -10), (46, -234, 22), (120, -166, -26)):
                b.absorb(Brush().solid("M0-34Q7-36 8-27C30-20 32 18 8 28Q6 38 0 38Q-6 38-8 28C-32 18-30-20-8-27Q-7-36 0-34z", "yellow", line=4.6, rim=8, shade=9).gloss(-9, -8, 5, 10, 10), f"translate({x} {y}) rotate({t}) scale(1.08)")
            b.add("".join(dot(x, y, 15, "url(#halo)") + dot(x, y, 7, c) for x, y, c in ((-176, -60, "#ff9fb0"), (-120, -24, "#ffe27a"), (-20, -34, "#9fe0ff"), (74, -66, "#ff9fb0"), (140, -46, "#ffe27a"), (-100, -166, "#9fe0ff"), (14, -152, "#ffe27a"), (100, -202, "#ff9fb0"))))
            return top_star(b, 0, -318, 42)
        pot(b, "orange")
        b.add(stroke("M-74 250l24 20l24-20l24 20l24-20l24 20l24-20", "#fff3dd", 8))
        ribs = lambda xs, top, low: "".join(stroke(f"M{x} {top}V{low}", tone("green", DEEP), 7, ' opacity=".5"') for x in xs)
        for s, top, low in ((-1, -84, 70), (1, -160, 10)):
            arm = f"M{s * 40} {low - 64}H{s * 108}Q{s * 118} {low - 66} {s * 118} {low - 80}V{top + 20}Q{s * 118} {top - 16} {s * 152} {top - 16}Q{s * 188} {top - 16} {s * 188} {top + 20}V{low - 50}Q{s * 186} {low} {s * 136} {low}H{s * 40}z"
            cloth(b, arm, "green", detail=ribs((s * 140, s * 166), top + 10, low - 30))
        cloth(b, "M-80 202V-210Q-80-304 0-304Q80-304 80-210V202z", "green", detail=ribs((-46, -14, 18, 50), -250, 210))
        prickles = "".join(stroke(f"M{x - 7} {y - 7}L{x} {y}L{x + 7} {y - 7}", "#fff8ea", 4) for x, y in ((-30, -200), (34, -170), (-2, -120), (-30, -40), (34, 0), (2, 70), (-32, 150), (36, 160), (-152, -40), (-150, 20), (152, -110), (154, -50)))
        b.add(prickles)
        for path in ("M-84-190Q0-110 84-196", "M-84-66Q0 14 84-72", "M-84 62Q0 140 84 52", "M-190-32Q-150 4-116-30", "M116-108Q152-72 190-110"):
            b.add(stroke(path, tone("red", LINE), 30) + stroke(path, tone("red", BASE), 20) + stroke(path, "#ffd9a0", 20, ' stroke-dasharray="3 13"'))
        hang(b, [(-40, -96, 21, "gold"), (40, -88, 19, "blue"), (-36, 38, 20, "purple"), (42, 30, 21, "gold"), (0, 152, 22, "teal"), (-152, 42, 19, "gold"), (154, -24, 19, "purple")])
        b.add(bloom(-152, -104, 24, "#ff9fc0") + bloom(152, -180, 24, "#ff9fc0"))
        return top_star(b, 0, -318, 46, -6)
    return paint


# --- the oven: 290 from its middle to the ground; its pipe goes to the ceiling

def fire(x, y, w, h, lit=True):
    """What one sees through its little window: a bun that is nearly done."""
    if not lit:
        return shape(box(x, y, w, h, 18), "#3b2a44") + stroke(f"M{x - w / 2 + 4} {y - h / 2 + 4}L{x - 6} {y - 4}M{x - w / 2 + 4} {y - 4}Q{x - w / 4} {y - h / 4} {x - 6} {y - h / 2 + 4}", "#8d7fa0", 3)
    return (shape(box(x, y, w, h, 18), "#c23a1c") + dot(x, y + h * .2, w * .46, "#ff8a2b", h * .3) + dot(x, y + h * .3, w * .32, "#ffd75e", h * .2)
            + dot(x, y + h * .2, w * .27, "#8e4a22", h * .25) + dot(x, y + h * .16, w * .25, "#eaa052", h * .22) + dot(x - w * .07, y + h * .08, w * .1, "#ffd79a", h * .06) + stroke(f"M{x - w / 2} {y + h * .4:g}H{x + w / 2}", "#5b2a20", 5))


def pipe(b, hue, x, low):
    top = -548  # into the ceiling
    b.add(stroke(f"M{x} {low}V{top}", tone(hue, LINE), 64) + stroke(f"M{x} {low}V{top}", tone(hue, BASE), 52) + stroke(f"M{x - 14} {low}V{top}", tone(hue, SHINE), 9, ' opacity=".7"'))
    b.solid(ellipse(x, top, 50, 15), hue, line=4.4, rim=5, shade=6)
    return cloth(b, box(x, low - 70, 80, 24, 9), hue)


def oven(kind):
    def paint():
        b = Brush(440, 880)
        b.add('<g transform="translate(0 140)">')
        b.add(shade_under(400, 286))
        if kind == "cold":
            pipe(b, "slate", -80, -150)
            for s in (-1, 1):
                cloth(b, f"M{s * 100} 230H{s * 150}L{s * 140} 286H{s * 110}z", "slate")
            cloth(b, "M-180-130H180V214Q180 236 158 236H-158Q-180 236-180 214z", "slate", fill="#8b7c9c", detail=stroke("M40-120L70-60L50-20M-180 150L-140 170", "#5f5378", 5))
            cloth(b, box(0, -140, 392, 40, 14), "slate", fill="#a08fb0")
            cloth(b, box(0, 30, 220, 160, 20), "slate", fill="#75668a", detail=fire(0, 30, 160, 100, False))
            b.add(stroke("M-180-120Q-120-100-104-40M-180-80Q-140-76-120-116M-172-40Q-150-70-76-120", "#d8cfe6", 3, ' opacity=".8"'))
            return b.add("</g>")
        if kind == "tiles":
            pipe(b, "stone", -92, -180)
            for s in (-1, 1):
                cloth(b, f"M{s * 104} 230H{s * 156}L{s * 146} 286H{s * 116}z", "wood")
            flower = lambda x, y: "".join(dot(x + 13 * c, y + 13 * s, 8, "#5aa0d8") for c, s in ((1, 0), (-1, 0), (0, 1), (0, -1))) + dot(x, y, 6, "#ffc94e")
            tiles = "".join(stroke(f"M{x}-200V250", "#cfdbe6", 5) for x in range(-144, 181, 72)) + "".join(stroke(f"M-200 {y}H200", "#cfdbe6", 5) for y in range(-160, 250, 72)) + "".join(flower(x, y) for i, x in enumerate(range(-180, 181, 72)) for j, y in enumerate(range(-196, 250, 72)) if (i + j) % 2 == 0)
            cloth(b, "M-184-180H184V214Q184 238 160 238H-160Q-184 238-184 214z", "ice", fill="#fbfdff", detail=tiles)
            cloth(b, "M-204-176Q-204-212-170-212H170Q204-212 204-176Q204-164 190-164H-190Q-204-164-204-176z", "blue")
            cloth(b, "M-120 120V-10Q-120-90 0-90Q120-90 120-10V120z", "blue", detail=fire(0, 30, 176, 130))
            cloth(b, box(0, 176, 220, 44, 12), "blue")
            b.solid(circle(0, 176, 9), "gold", line=4, rim=0, shade=3)
            b.absorb(Brush().solid("M-44-34H44L36 30H-36z", "red", line=5, rim=8, shade=9).solid(ellipse(0, -34, 48, 12), "red", line=5, rim=6, shade=0).add(stroke("M-14-58Q-24-74-14-88M14-58Q4-74 14-88", "#fff", 6, ' opacity=".7"')), "translate(30-246)")
            return b.add("</g>")
        if kind == "iron":
            pipe(b, "slate", -96, -160)
            for s in (-1, 1):
                cloth(b, f"M{s * 120} 214Q{s * 176} 220 {s * 170} 286H{s * 134}Q{s * 140} 246 {s * 104} 240z", "gold")
            cloth(b, "M-186-130H186V206Q186 234 158 234H-158Q-186 234-186 206z", "red")
            cloth(b, box(0, -146, 410, 46, 18), "slate")
            b.add(stroke("M-196-104H196", tone("gold", LINE), 13) + stroke("M-196-104H196", tone("gold", LIGHT), 6))
            cloth(b, box(-52, 40, 216, 190, 30), "red", detail=fire(-52, 36, 150, 112))
            b.add(stroke("M-136-28H32", tone("gold", LINE), 20) + stroke("M-136-28H32", tone("gold", LIGHT), 11))
            cloth(b, box(124, 0, 88, 106, 16), "red")
            cloth(b, box(124, 126, 88, 106, 16), "red")
            for x, y in ((124, 0), (124, 126)):
                b.solid(circle(x, y, 13), "gold", line=4.4, rim=5, shade=5)
            b.add("".join(f'<path d="M{x} 206q16-22 32 0t32 0" fill="none" stroke="{tone("gold", LIGHT)}" stroke-width="6" stroke-linecap="round"/>' for x in (-140, -76, -12)))
            b.absorb(Brush().solid("M-58-40H58V26Q58 42 42 42H-42Q-58 42-58 26z", "teal", line=5.5, rim=10, shade=11).solid("M-64-44Q0-72 64-44z", "teal", line=5.5, rim=7, shade=6).solid(circle(0, -66, 9), "gold", line=4, rim=0, shade=3).add(stroke("M-58-16H-78M58-16H78", tone("teal", LINE), 13)), "translate(32-210)")
            return b.add("</g>")
        pipe(b, "orange", 0, -180)
        cloth(b, "M-196 120H196V262Q196 286 172 286H-172Q-196 286-196 262z", "brick", detail="".join(stroke(f"M-200 {y}H200", "#a8452f", 5, ' opacity=".7"') for y in (160, 202, 244)) + "".join(stroke(f"M{x + (40 if j % 2 else 0)} {y}v42", "#a8452f", 5, ' opacity=".7"') for j, y in enumerate((118, 160, 202, 244)) for x in range(-200, 200, 80)))
        cloth(b, "M-204 128C-204-90-110-214 0-214C110-214 204-90 204 128z", "orange", detail=stroke("M-204 60Q0 20 204 60M-178-40Q0-84 178-40M-110-150Q0-176 110-150", tone("orange", DEEP), 7, ' opacity=".65"') + "".join(dot(x, y, 6, tone("orange", SHINE)) for x, y in ((-160, 48), (-100, 34), (100, 34), (160, 48), (-140, -52), (-80, -68), (80, -68), (140, -52))))
        cloth(b, "M-110 122V30Q-110-50 0-50Q110-50 110 30V122z", "brick", detail=fire(0, 56, 172, 134))
        cloth(b, box(0, 128, 436, 30, 12), "stone")
        b.gloss(-110, -110, 26, 60, 34, .75)
        return b.add("</g>")
    return paint


# --- the table: 180 from its middle to the ground; its owner stands behind it

def plate(b, x, y, full=True, k=1.0):
    part = Brush().solid(ellipse(0, 0, 52, 17), "ice", line=4.4, rim=6, shade=6, fill="#fff", detail=dot(0, 1, 34, "#e3eef8", 10))
    if full:
        part.solid("M-30-4Q-34-34 0-36Q34-34 30-4Q0 6-30-4z", "honey", line=4.4, rim=7, shade=8, fill="#eba24a", detail=stroke("M-12-28L-8-16M4-31L6-18M18-26L18-14", "#fff0cf", 5))
    return b.absorb(part, f"translate({x} {y}) scale({k:g})")


def candle(b, x, y, h=64, hue="red"):
    b.solid(f"M{x - 8} {y}V{y - h}H{x + 8}V{y}z", hue, line=4, rim=4, shade=5)
    return b.add(dot(x, y - h - 20, 40, "url(#glow)") + f'<path d="M{x} {y - h - 34}Q{x + 13} {y - h - 12} {x} {y - h - 4}Q{x - 13} {y - h - 12} {x} {y - h - 34}z" fill="#ffd24a" stroke="#e88d12" stroke-width="4"/>')


def table(kind):
    def paint():
        b = Brush(800, 460)
        b.add(shade_under(740, 182))
        if kind == "crates":
            for x, y, w, h in ((-190, 112, 190, 140), (186, 116, 180, 132)):
                cloth(b, box(x, y, w, h, 10), "wood", fill="#8a6880", detail=stroke(f"M{x - w / 2} {y - 22}H{x + w / 2}M{x - w / 2} {y + 24}H{x + w / 2}", "#5d4260", 7))
            cloth(b, "M-330 20L330 6V44L-330 58z", "wood", fill="#a58198", detail=stroke("M-320 38L320 24", "#7a5a76", 5))
            b.add("".join(f'<path d="{star(x, y, 15, 7, 5)}" fill="#c9a6c4"/>' for x, y in ((-60, 120), (40, 150))))
            return b
        if kind == "feast":
            for s in (-1, 1):
                cloth(b, f"M{s * 290} 40H{s * 336}L{s * 326} 182H{s * 300}z", "wood")
            hem = "".join(f"Q{356 - (i + .5) * 71.2:.0f} 146 {356 - (i + 1) * 71.2:.0f} 112" for i in range(10))
            cloth(b, f"M-340-20H340L356 112{hem}z", "cream", fill="#fffaf2", detail=stroke("M-360 92H360", "#e2574f", 10) + "".join(f'<path d="{star(x, 56, 15, 7, 6)}" fill="#e2574f" opacity=".85"/>' for x in range(-300, 301, 75)))
            cloth(b, box(0, -24, 704, 34, 15), "cream", fill="#fffdf8")
            for x, full in ((-270, True), (-150, True), (150, True), (272, False)):
                plate(b, x, -38, full)
            b.solid("M-74-38Q-90-96 0-100Q90-96 74-38Q0-24-74-38z", "honey", line=5.5, rim=10, shade=12, fill="#e79a43", detail="".join(dot(x, y, 8, "#c83b52") + dot(x - 2, y - 3, 3, "#fff") for x, y in ((-40, -66), (-8, -80), (30, -74), (50, -56), (8, -54))))
            candle(b, -92, -40, 76, "red")
            return candle(b, 92, -40, 92, "teal")
        if kind == "picnic":
            for s in (-1, 1):
                cloth(b, f"M{s * 170} 40L{s * 300} 182H{s * 256}L{s * 120} 50z", "wood")
            cloth(b, box(0, 106, 560, 26, 10), "wood")
            squares = "".join(stroke(f"M{x}-60L{x * 1.1:.0f} 120", "#ee6a5f", 26, ' opacity=".55"') for x in range(-330, 331, 66)) + "".join(stroke(f"M-400 {y}H400", "#ee6a5f", 24, ' opacity=".5"') for y in (-4, 48, 96))
            cloth(b, "M-330-34H330L352 60L262 92L176 62L88 96L0 64L-88 96L-176 62L-262 92L-352 60z", "cream", fill="#fffaf2", detail=squares)
            plate(b, -262, -40)
            plate(b, -142, -34)
            plate(b, 268, -36, False)
            b.add(stroke("M24-60Q24-176 110-176Q196-176 196-60", tone("wood", LINE), 24) + stroke("M24-60Q24-176 110-176Q196-176 196-60", tone("wood", LIGHT), 13))
            b.solid("M40-92Q70-136 100-94Q128-140 158-92z", "honey", line=5, rim=8, shade=9, fill="#eba24a")
            cloth(b, "M6-96H214L194-28H26z", "wood", fill="#d99a58", detail="".join(stroke(f"M{x}-96l-20 70M{x - 20}-96l20 70", "#a4683a", 5, ' opacity=".7"') for x in range(20, 230, 30)))
            b.absorb(Brush().solid("M-26-40Q-40 0-26 34H26Q40 0 26-40z", "blue", line=5, rim=7, shade=8).add(bloom(-16, -64, 20, "#fffdf6") + bloom(18, -74, 22, "#ffe27a") + bloom(2, -44, 17, "#ffb3c8")), "translate(-36-62)")
            return b
        # a grand piano, which is also a table if one doesn't play it
        for x in (-250, 20, 288):
            cloth(b, f"M{x - 22} 70H{x + 22}L{x + 11} 168H{x - 11}z", "briar")
            b.solid(circle(x, 172, 13), "gold", line=4.4, rim=5, shade=5)
        cloth(b, "M-340-30H180Q330-36 350 20Q356 92 300 96H-340z", "briar", fill="#6a3f8c", detail=stroke("M-330 76H320", "#4c2d6c", 8, ' opacity=".7"'))
        keys = "".join(stroke(f"M{x} 12V56", "#8a7a92", 4) for x in range(-310, 60, 26)) + "".join(shape(f"M{x - 8} 8h16v26h-16z", "#33203a") for i, x in enumerate(range(-310, 60, 26)) if i % 7 not in (2, 6))
        b.solid(box(-130, 34, 392, 46, 8), "cream", line=5, rim=0, shade=4, fill="#fffaf2", detail=keys)
        cloth(b, "M-352-40Q-352-56-336-56H200Q340-60 362-10Q362 4 346 4H-336Q-352 4-352-12z", "briar", fill="#7f52a6")
        b.gloss(-180, -40, 110, 8, 0, .6)
        b.solid("M-120-30Q0-8 120-34L128-20Q0 10-128-16z", "cream", line=4, rim=0, shade=4, fill="#fff3dd")
        for x, full in ((-272, True), (-130, True), (40, True), (284, False)):
            plate(b, x, -54, full)
        stand = "M174-56V-96M144-124V-100Q144-90 174-90Q204-90 204-100V-124"
        b.add(stroke(stand, tone("gold", LINE), 15) + stroke(stand, tone("gold", LIGHT), 7))
        for x in (144, 174, 204):
            candle(b, x, -92 if x == 174 else -112, 44, "cream")
        return b
    return paint


# --- the shelves on the wall

def board(b, y, w=380, hue="wood"):
    for s in (-1, 1):
        b.solid(f"M{s * (w / 2 - 60)} {y + 12}H{s * (w / 2 - 40)}Q{s * (w / 2 - 40)} {y + 40} {s * (w / 2 - 60)} {y + 44}z", hue, line=4, rim=0, shade=0)
    return cloth(b, box(0, y, w, 24, 8), hue)


def jar(b, x, y, hue, k=1.0):
    part = Brush().solid("M-26-62H26Q34-54 34-42V-10Q34 0 24 0H-24Q-34 0-34-10V-42Q-34-54-26-62z", hue, line=4.8, rim=8, shade=9)
    part.solid(box(0, -28, 40, 24, 4), "cream", line=0, rim=0, shade=0, fill="#fffaf0", detail=dot(0, -28, 7, tone(hue, BASE)))
    part.solid("M-32-62Q-36-82 0-84Q36-82 32-62Q0-54-32-62z", "cream", line=4.4, rim=5, shade=6, detail="".join(dot(x, y, 4, tone(hue, BASE)) for x, y in ((-18, -68), (-6, -76), (8, -68), (20, -72))))
    part.gloss(-20, -40, 5, 14, 0)
    return b.absorb(part, f"translate({x} {y}) scale({k:g})")


def shelves(kind):
    def paint():
        b = Brush(440, 470)
        if kind == "empty":
            cloth(b, "M-180-4L180 40V64L-180 20z", "wood", fill="#a58198")
            b.add(stroke("M150 30V-30M150-30Q120 0 100 26M150-10Q134 4 122 28", "#d8cfe6", 3, ' opacity=".9"'))
            b.solid("M-140-10Q-144-46-110-46Q-78-44-80-2z", "slate", line=5, rim=6, shade=7, fill="#8b7c9c")
            return b
        if kind == "jam":
            for y, hues in ((-60, ("red", "orange", "honey", "yellow")), (70, ("leaf", "teal", "blue", "purple"))):
                board(b, y)
                for i, hue in enumerate(hues):
                    jar(b, -132 + i * 88, y - 14, hue, 1.12)
            board(b, 168, 380)
            for x, hue in ((-132, "pink"), (-44, "briar")):
                jar(b, x, 154, hue, .92)
            return b.absorb(Brush().solid("M-64 0Q-70-40 0-42Q70-40 64 0z", "honey", line=5, rim=8, shade=9, fill="#eba24a", detail=stroke("M-24-30L-18-14M2-34L6-18M28-30L30-14", "#fff0cf", 5)), "translate(104 154)")
        if kind == "pans":
            board(b, -150, 400)
            for x, hue, w in ((-130, "teal", 36), (-60, "cream", 30), (10, "red", 34)):
                b.solid(f"M{x - w}-210H{x + w}L{x + w - 6}-164H{x - w + 6}z", hue, line=4.8, rim=7, shade=8)
                b.add(stroke(f"M{x + w}-198q20 2 12 22l-14 4", tone(hue, LINE), 8))
            b.solid("M84-164Q80-214 120-216Q160-214 156-164z", "gold", line=4.8, rim=7, shade=8)
            b.add(stroke("M-190-96H190", tone("gold", LINE), 18) + stroke("M-190-96H190", tone("gold", LIGHT), 9))
            for x, r, length in ((-136, 52, 74), (-10, 66, 86), (126, 46, 66)):
                b.add(stroke(f"M{x}-96v14", tone("stone", LINE), 8) + stroke(f"M{x}-80V{-80 + length}", tone("wood", LINE), 27) + stroke(f"M{x}-78V{-80 + length}", tone("wood", BASE), 16))
                cloth(b, circle(x, -80 + length + r - 8, r), "orange")
                b.solid(circle(x, -80 + length + r - 8, r * .66), "orange", line=3, rim=5, shade=9)
                b.gloss(x - r * .3, -80 + length + r * .56, r * .24, r * .12)
            return b
        for x, y, hue, roof, k in ((-112, 0, "teal", "red", 1), (100, -20, "yellow", "blue", 1.1), (-16, 152, "pink", "purple", .9)):
            part = Brush().solid("M-56-40H56V70H-56z", hue, line=5.5, rim=10, shade=13, detail="".join(stroke(f"M{t}-60V90", tone(hue, DEEP), 4, ' opacity=".35"') for t in (-28, 0, 28)))
            part.solid("M0-118L86-38Q88-22 72-26L0-86L-72-26Q-88-22-86-38z", roof, line=5.5, rim=8, shade=9)
            part.solid(circle(0, 4, 27), "earth", line=4.4, rim=0, shade=0, fill="#4b2a3a")
            part.solid(box(0, 78, 140, 20, 8), "wood", line=5, rim=6, shade=6)
            b.absorb(part, f"translate({x} {y}) scale({k:g})")
        bird = lambda hue: Brush().solid("M-24 14Q-30-22 0-24Q26-24 26 2Q26 24 0 24Q-18 24-24 14z", hue, line=4.4, rim=7, shade=8).solid("M24-6L42 0L24 8z", "orange", line=3.4, rim=0, shade=0).add(eye(8, -6, 5))
        b.absorb(bird("red"), "translate(-112 4) scale(.86)")
        b.absorb(bird("blue"), "translate(150 46) scale(-1 1)")
        # cups, hung where others hang feeders
        for x, y, hue in ((-160, 106, "red"), (-118, 106, "gold"), (84, 84, "teal"), (128, 84, "pink")):
            b.add(stroke(f"M{x} {y - 16}v12", tone("stone", LINE), 5))
            b.solid(f"M{x - 15} {y - 4}h30l-4 28h-22z", hue, line=4, rim=5, shade=6)
        return b
    return paint


# --- the lamp hangs from the ceiling; its light falls on what nobody has noticed there

def footprint(x, y, turn):
    toes = "".join(dot(dx, dy, 6.5, "#c22a47") for dx, dy in ((-16, -18), (-5, -26), (7, -26), (18, -18)))
    return f'<g transform="translate({x} {y}) scale(1 .6) rotate({turn})">' + dot(0, 0, 15, "#c22a47", 19) + toes + dot(-5, -6, 5, "#ff8da0") + "</g>"


def lamp(kind):
    """0, -240 is where the ceiling ends above it."""
    def paint():
        b = Brush(700, 760)
        if kind != "bulb":
            b.add(dot(-20, -306, 320, "url(#glow)", 72) + "".join(footprint(-270 + i * 84, -304 + (26 if i % 2 else -14), 82 if i % 2 else 98) for i in range(7)) + dot(0, 40, 230, "url(#glow)", more=' opacity=".8"'))
        b.add(stroke("M0-200V-40", tone("wood", LINE), 9))
        cloth(b, "M-34-206H34Q30-178 0-176Q-30-178-34-206z", "wood")
        if kind == "bulb":
            cloth(b, "M-16-60H16V-24H-16z", "slate")
            b.solid("M-14-24Q-42 2-30 28Q-16 50 0 50Q16 50 30 28Q42 2 14-24z", "slate", line=5, rim=8, shade=9, fill="#a99bc0")
            return b.add(stroke("M-8 4l8 14l8-14", "#5f5378", 4))
        if kind == "ladle":
            b.solid(circle(0, -40, 20), "gold", line=5, rim=7, shade=7)
            for x, y in ((-150, 60), (-78, 96), (78, 96), (150, 60), (0, 112)):
                path = f"M0-34Q{x * .9:.0f}-30 {x} {y - 40}V{y}"
                b.add(stroke(path, tone("stone", LINE), 17) + stroke(path, tone("stone", LIGHT), 8))
            for x, y in ((-150, 60), (150, 60), (-78, 96), (78, 96), (0, 112)):
                cloth(b, f"M{x - 38} {y}H{x + 38}Q{x + 34} {y + 38} {x} {y + 38}Q{x - 34} {y + 38} {x - 38} {y}z", "stone")
                candle(b, x, y + 2, 30, "cream")
            return b
        if kind == "stars":
            for x, y, r, hue, turn in ((-116, 40, 62, "pink", 10), (118, 20, 66, "teal", -14), (0, 96, 84, "gold", 6), (-62, -40, 40, "purple", -20), (70, -70, 36, "red", 14)):
                b.add(stroke(f"M0-150Q{x * .6:.0f}-120 {x} {y - r + 10}", tone("wood", LINE), 5))
            for x, y, r, hue, turn in ((-116, 40, 62, "pink", 10), (118, 20, 66, "teal", -14), (-62, -40, 40, "purple", -20), (70, -70, 36, "red", 14), (0, 96, 84, "gold", 6)):
                folds = "".join(stroke(f"M0 0L{r * 1.1 * math.cos(a):.0f} {r * 1.1 * math.sin(a):.0f}", tone(hue, DEEP), 4, ' opacity=".45"') for a in (math.radians(-90 + i * 36) for i in range(10)))
                b.absorb(Brush().solid(star(0, 0, r, r * .5), hue, line=6, rim=10, shade=11, detail=dot(0, 0, r * .62, "#fffbe0", more=' opacity=".55"') + folds), f"translate({x} {y}) rotate({turn})")
            return b
        for x, y, k in ((-112, 30, .82), (110, -10, .74), (0, 84, 1.1)):
            b.add(stroke(f"M0-150L{x} {y - 60 * k:.0f}", tone("wood", LINE), 5))
            holes = "".join(dot(px, py, 7, "#fff6c8") for j, py in enumerate((-36, -12, 12, 34)) for px in range(-72 + (j % 2) * 14, 73, 28))
            part = Brush().add(dot(0, 70, 96, "url(#glow)", 50))
            part.solid("M-92 46Q-92-66 0-66Q92-66 92 46z", "teal" if k > 1 else "red" if x < 0 else "blue", line=5.5, rim=11, shade=13, detail=holes)
            part.solid(box(0, 48, 208, 20, 9), "cream", line=5, rim=5, shade=5)
            part.add(dot(0, 62, 30, "#fff3a0", 16))
            b.absorb(part, f"translate({x} {y}) scale({k:g})")
        return b
    return paint


def lamp_alone(kind):
    def paint():
        b = Brush(400, 400)
        whole = lamp(kind)()
        whole.body = whole.body[1:]  # without its light
        return b.absorb(whole, "translate(0 30)")
    return paint


def lost_bauble():
    """What the tree of the second room has lost; hides on its boards."""
    b = Brush()
    b.add(stroke("M0-46Q-9-58 0-60Q9-58 0-46", tone("gold", LINE), 5))
    b.solid(box(0, -38, 26, 16, 4), "gold", line=3.8, rim=4, shade=4)
    b.solid(circle(0, 10, 40), "red", detail=stroke("M-50 4Q0 26 50 4", "#fff8ea", 11) + "".join(f'<path d="{star(x, y, 7, 3.4, 5)}" fill="#ffe773"/>' for x, y in ((-18, 34), (6, 38), (-14, -12), (18, -10))))
    return b.gloss(-16, -8, 11, 6)


SIZES = {"tree": .86, "oven": .86, "shelves": .76, "lamp": .74}
LOOKS = {"tree": (tree, ("bare", "fir", "lemon", "cactus")), "oven": (oven, ("cold", "tiles", "iron", "copper")), "table": (table, ("crates", "feast", "picnic", "piano")),
         "shelves": (shelves, ("empty", "jam", "pans", "birds")), "lamp": (lamp, ("bulb", "ladle", "stars", "colander")), "floor": (floor, ("chess", "planks", "blue"))}

PICTURES = {"rooms/room_1/room_1_back": back, "rooms/room_1/room_1_night": night, "pieces/bauble": lost_bauble,
            **{f"rooms/room_1/room_1_floor_{look}_sample": floor_sample(look) for look in LOOKS["floor"][1]},
            **{f"rooms/room_1/room_1_lamp_{look}_alone": lamp_alone(look) for look in LOOKS["lamp"][1][1:]},
            **{f"rooms/room_1/room_1_{thing}_{look}": smaller(paint(look), SIZES[thing]) if thing in SIZES else paint(look) for thing, (paint, looks) in LOOKS.items() for look in looks}}
