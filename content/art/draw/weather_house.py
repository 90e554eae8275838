"""The room of the spare hour: a toy weather house, as seen by somebody who fits into it, and the two who live there.
Its place, order and looks are in content/rooms/room_-2.json.

Anna comes out on the left, Kristian on the right; each stands on one end of the same beam."""
from box_room import BOLD, EVERYTHING, H, W, bloom, cloth, shade_under, smaller, strip
from brush import *
from people import HIGH, WIDE, bramble, downstairs, face

SIDE, FEET = 430, 216  # where the two stand
UP = "translate(0-70)"  # what is below has to be seen on wide screens, too
SKIN = "#f6cf9a"


# --- the two, turned from wood and painted long ago; their faces are people's

def looks(mood, y, line):
    """Neither says it, so it has to be seen."""
    if mood != "romance":
        return face(mood, line, 48, y, 17, y + 54, SKIN, 22)
    closed = "".join(stroke(f"M{s * 48 - 18} {y + 2}Q{s * 48} {y + 20} {s * 48 + 18} {y + 2}", line, 8) for s in (-1, 1))
    return closed + stroke(f"M-16 {y + 50}Q0 {y + 66} 16 {y + 50}", line, 8) + blush(-80, y + 36, 34) + blush(80, y + 36, 34)


def canopy(b, x, y, r, hue, other):
    """A parasol or an umbrella, open."""
    b.add(stroke(f"M{x} {y}V{y + r * 2.3:.0f}", tone("wood", LINE), 17) + stroke(f"M{x} {y}V{y + r * 2.3:.0f}", tone("wood", LIGHT), 8))
    edge = "".join(f"Q{x + r - (i + .5) * r / 2:.0f} {y - r * .2:.0f} {x + r - (i + 1) * r / 2:.0f} {y}" for i in range(4))
    panels = "".join(shape(f"M{x} {y - r}Q{x + k * r * 1.3:.0f} {y - r * .8:.0f} {x + k * r:.0f} {y + 30}H{x + (k - .5) * r:.0f}Q{x + (k - .5) * r * 1.2:.0f} {y - r * .8:.0f} {x} {y - r}z", tone(other, LIGHT)) for k in (0, 1))
    cloth(b, f"M{x - r} {y}Q{x - r * .96:.0f} {y - r} {x} {y - r}Q{x + r * .96:.0f} {y - r} {x + r} {y}{edge}z", hue, detail=panels)
    return b.solid(circle(x, y - r - 8, 11), "gold", line=5, rim=4, shade=4)


def head(b, mood, hue):
    line = tone("wood", LINE)
    cloth(b, circle(0, -50, 112), "wood", fill=SKIN)
    b.add(looks(mood, -44, line) + blush(-76, -6, 22) + blush(76, -6, 22))
    return b.solid(circle(0, -18, 12), hue, line=4, rim=4, shade=4)


def anna(mood, size=(WIDE, HIGH)):
    def paint():
        b = Brush(*size)
        canopy(b, 94, -104, 138, "yellow", "cream")
        cloth(b, "M-60 42Q-150 210-176 560Q0 610 176 560Q150 210 60 42z", "yellow", detail="".join(dot(x, y, 12, "#fffdf0") for x, y in ((-70, 170), (0, 140), (74, 176), (-34, 230), (40, 246), (-110, 270), (116, 276), (-80, 340), (0, 320), (86, 350), (-120, 430), (-36, 410), (50, 430), (124, 440)))
              + stroke("M-180 520Q0 572 180 520", "#fff8ea", 22))
        cloth(b, "M-84 46Q0 20 84 46Q70 96 0 104Q-70 96-84 46z", "cream")
        cloth(b, circle(0, -178, 42), "brick")  # her bun
        head(b, mood, "red")
        cloth(b, "M-116-50C-122-150-50-176 0-174C50-176 122-150 116-50Q96-118 10-126Q-70-124-116-50z", "brick")
        cloth(b, "M4-150L-44-182Q-58-152-42-130zM4-150L52-182Q66-152 50-130z", "yellow", line=5, rim=6, shade=6)
        for s in (-1, 1):  # arms on pegs
            cloth(b, f"M{s * 74} 70Q{s * 130} 96 {s * 116} 168Q{s * 96} 190 {s * 82} 168Q{s * 88} 120 {s * 56} 104z", "yellow", line=5)
            b.solid(circle(s * 102, 178, 21), "wood", fill=SKIN, line=5, rim=5, shade=5)
        return b
    return paint


def kristian(mood, size=(WIDE, HIGH)):
    def paint():
        b = Brush(*size)
        canopy(b, -94, -104, 138, "blue", "ice")
        cloth(b, "M-78 40Q-136 200-142 560Q0 600 142 560Q136 200 78 40z", "blue", detail=stroke("M0 70V580", tone("blue", DEEP), 8) + stroke("M-150 520Q0 560 150 520", tone("blue", DEEP), 8))
        for y in (130, 214, 298, 382):
            b.solid(circle(28, y, 13), "gold", line=4, rim=4, shade=4)
        head(b, mood, "pink")
        cloth(b, "M-60 44Q0 76 60 44Q96 60 84 92Q0 126-84 92Q-96 60-60 44z", "red", line=5, detail=stroke("M-90 74Q0 110 90 74", "#fff8ea", 9))
        cloth(b, "M-150-98Q-122-112-112-124C-100-196 100-196 112-124Q122-112 150-98Q150-78 120-82Q0-124-120-82Q-150-78-150-98z", "blue", detail=stroke("M-118-112Q0-150 118-112", tone("gold", LIGHT), 11))
        b.add(shape("M112-56q17 24 0 32q-17-8 0-32z", "#8fd9ff", ' stroke="#2d76b0" stroke-width="5"'))  # always one drop
        for s in (-1, 1):
            cloth(b, f"M{s * 80} 70Q{s * 140} 96 {s * 124} 168Q{s * 104} 190 {s * 88} 168Q{s * 92} 120 {s * 60} 104z", "blue", line=5)
            b.solid(circle(s * 108, 178, 21), "wood", fill=SKIN, line=5, rim=5, shade=5)
        return b
    return paint


def behind_the_door(who, hue, side):
    """One eye, and the hand that holds the door."""
    def paint():
        b = Brush(WIDE, HIGH)
        whole = who("neutral")()
        b.absorb(whole, f"translate({-side * 10} 10)")
        cloth(b, box(side * 122, 20, 250, 640, 8), "wood", detail="".join(stroke(f"M{side * 122 + x}-320V340", tone("wood", DEEP), 7, ' opacity=".6"') for x in (-62, 0, 62)))
        b.solid(circle(side * 30, 60, 14), "gold", line=5, rim=5, shade=5)
        for y in (130, 160, 190):
            b.solid(box(side * 4, y, 42, 26, 13), "wood", fill=SKIN, line=5, rim=4, shade=4)
        return b.solid(box(side * -2, 116, 20, 10, 5), hue, line=4, rim=0, shade=0)
    return paint


def stands(who, mood="neutral", part=.4):
    """The whole of somebody, on the feet."""
    whole = who(mood)()
    return lambda b, x, y, turn=0, k=1: b.absorb(whole, f"translate({x} {y}) rotate({turn}) scale({part * k:g}) translate(0-580)")


def standing(who, mood):
    def paint():
        b = Brush(300, 460)
        return stands(who, mood, .5)(b, 0, 210)
    return paint


# --- the house

def opening(x, inside, lit):
    arch = f"M{x - 128} 268V-10A128 128 0 0 1 {x + 128}-10V268z"
    return (shape(arch, inside, f' stroke="{tone("wood", LINE)}" stroke-width="34" stroke-linejoin="round"') + shape(arch, inside, ' stroke="#fff1d8" stroke-width="22" stroke-linejoin="round"')
            + shape(arch, inside) + dot(x, 20, 120, lit, 110, ' opacity=".35"') + stroke(f"M{x - 70} 96H{x + 70}", tone("wood", DEEP), 12)
            + shape(f"M{x - 22} 52h40v26q0 14-20 14t-20-14z", "#fff8ea") + stroke(f"M{x + 18} 60q18 2 0 20", "#fff8ea", 6))


def leaf_fall(x, y, turn, hue):
    return f'<g transform="translate({x} {y}) rotate({turn})">' + shape("M0-26Q24-10 0 26Q-24-10 0-26z", hue) + stroke("M0-20V34", hue, 4) + "</g>"


def back():
    whole, b = Brush(W, H), Brush()
    whole.defs += [linear("evening", (0, "#2b2560"), (.6, "#5a55a0"), (1, "#8d8cc8")), linear("planks", (0, "#f3c98e"), (1, "#d99c62")), linear("porch", (0, "#b98256"), (1, "#7c5140")),
               radial("corners", (.55, "#1c1538", 0), (1, "#1c1538", .5), at=(.5, .45), radius=.75)]
    b.add(shape(strip(-H // 2, 300), "url(#evening)"))
    # the wallpaper of the corridor: autumn has been falling on it for years
    b.add('<g opacity=".3">' + "".join(leaf_fall(i * 170 + (85 if j % 2 else 0), -560 + j * 150, i * 57 + j * 31, ("#c9c4ff", "#a5e0fa", "#f6cf9a")[(i + j) % 3]) for i in range(-7, 8) for j in range(6)) + "</g>")
    b.add(stroke("M-190-470L0-634L190-470", tone("gold", LINE), 15) + stroke("M-190-470L0-634L190-470", tone("gold", LIGHT), 7))
    cloth(b, "M-720 300V-190L0-520L720-190V300z", "wood", fill="url(#planks)", detail="".join(stroke(f"M{x}-520V300", "#c78a55", 5, ' opacity=".7"') for x in range(-720, 721, 72)) + shape("M-740-190L0-530L740-190V-110L0-420L-740-110z", "#7a4a34", ' opacity=".28"'))
    b.add(opening(-SIDE, "#8a5a3a", "#ffe27a") + opening(SIDE, "#3f4f86", "#a5e0fa"))
    # the roof, with the first frost on it
    for s in (-1, 1):
        rows = "".join(stroke(f"M{s * (i * 62 - 30)} {-596 + i * 27}q{s * 26} 40 {s * 58} 26", tone("brick", DEEP), 8) for i in range(16))
        cloth(b, f"M0-590L{s * 900}-170L{s * 860}-82L0-482z", "brick", detail=rows + stroke(f"M0-584L{s * 900}-164", "#eefaff", 22))
        b.add("".join(stroke(f"M{s * x} {y}v{length}", "#dcf6ff", 11) for x, y, length in ((210, -384, 26), (330, -328, 40), (470, -262, 24), (640, -182, 44), (790, -114, 28))))
    b.solid(circle(0, -536, 34), "gold", line=5.5, rim=9, shade=9)
    # the porch, which is a shelf
    b.add(shape(strip(296, H // 2 + 80), "url(#porch)") + "".join(stroke(f"M{i * 130} 310L{i * 214} {H // 2 + 80}", "#5d3a30", 5, ' opacity=".55"') for i in range(-10, 11)))
    b.add(shape(strip(284, 318), "#fff1d8") + shape(strip(309, 318), "#dcbd96") + shape(strip(318, 334), "#3b2438", ' opacity=".35"'))
    b.add("".join(leaf_fall(x, y, turn, hue) for x, y, turn, hue in ((-820, 420, 70, "#e58a3c"), (-560, 520, 110, "#d9574a"), (-60, 540, 80, "#f3b23c"), (640, 540, 60, "#d9574a"), (860, 400, 100, "#e58a3c"), (120, 400, 95, "#e58a3c"), (760, 600, 120, "#f3b23c"))))
    return whole.absorb(b, UP).add(shape(EVERYTHING, "url(#corners)"))


# --- the beam both stand on; its middle is the picture's

def beam(kind):
    def paint():
        b = Brush(1160, 240)
        if kind == "bare":
            cloth(b, "M-540-12H540V14H-540z", "slate", detail=stroke("M-300-4L-250 8L-220-6M180 6L230-6", tone("slate", LINE), 5))
            return cloth(b, "M-26-20H26L36 40H-36z", "slate")
        if kind == "swing":
            b.size = (1160, 1290)  # it hangs from the roof
            b.add("".join(stroke(f"M{s * x} {top}V-6", tone("gold", LINE), 15) + stroke(f"M{s * x} {top}V-6", tone("gold", LIGHT), 7) for s in (-1, 1) for x, top in ((290, -640), (545, -520))))
            cloth(b, box(0, 2, 1120, 34, 15), "pink", detail="".join(stroke(f"M{x}-20L{x + 30} 24", "#fff1f4", 12) for x in range(-560, 561, 66)))
            b.add("".join(bloom(x, 2, 15) for x in (-540, -320, 320, 540)))
            return cloth(b, "M-30 18H30L54 84H-54z", "gold")
        if kind == "bridge":
            for s in (-1, 1):
                rail = f"M{s * 110}-30Q{s * 200}-84 {s * 290}-50"
                b.add(stroke(rail, tone("red", LINE), 22) + stroke(rail, tone("red", LIGHT), 11) + "".join(stroke(f"M{s * x}-{y}V6", tone("red", LINE), 16) + stroke(f"M{s * x}-{y}V6", tone("red", BASE), 8) for x, y in ((120, 34), (200, 64), (280, 50))))
            return cloth(b, "M-560-10H560V26H440Q390 92 300 88Q200 36 0 36Q-200 36-300 88Q-390 92-440 26H-560z", "stone", detail="".join(stroke(f"M{x}-10V26", tone("stone", DEEP), 5) for x in range(-520, 521, 80)))
        cloth(b, "M-70 96L0 6L70 96z", "teal", detail=dot(0, 64, 14, tone("gold", LIGHT)))  # a seesaw
        cloth(b, box(0, -2, 1120, 34, 16), "honey", detail="".join(shape(f"M{x}-24h60v48h-60z", tone(hue, LIGHT)) for x, hue in ((-560, "red"), (-440, "cream"), (-320, "red"), (260, "blue"), (380, "cream"), (500, "blue"))))
        for s in (-1, 1):
            b.add(stroke(f"M{s * 300}-20v-46h{s * 40}", tone("gold", LINE), 17) + stroke(f"M{s * 300}-20v-46h{s * 40}", tone("gold", LIGHT), 8))
        return b
    return paint


def beam_from_afar(kind):
    """On its button, where the whole would be a line."""
    def paint():
        b = Brush(220, 180)
        if kind == "swing":
            b.add("".join(stroke(f"M{x}-80V40", tone("gold", LINE), 12) + stroke(f"M{x}-80V40", tone("gold", LIGHT), 5) for x in (-66, 66)))
            return cloth(b, box(0, 44, 190, 30, 14), "pink", detail="".join(stroke(f"M{x} 24L{x + 24} 64", "#fff1f4", 10) for x in range(-100, 101, 44)))
        if kind == "bridge":
            rail = "M-84-8Q0-62 84-8"
            b.add(stroke(rail, tone("red", LINE), 18) + stroke(rail, tone("red", LIGHT), 9) + "".join(stroke(f"M{x}-{y}V20", tone("red", LINE), 13) + stroke(f"M{x}-{y}V20", tone("red", BASE), 6) for x, y in ((-60, 18), (0, 32), (60, 18))))
            return cloth(b, "M-100 10Q0-24 100 10V66H66Q0 6-66 66H-100z", "stone")
        cloth(b, "M-44 66L0 6L44 66z", "teal")
        return b.absorb(Brush().solid(box(0, 0, 196, 26, 13), "honey", **BOLD, detail=shape("M-104-20h46v40h-46z", tone("red", LIGHT)) + shape("M58-20h46v40h-46z", tone("blue", LIGHT))), "translate(0 4) rotate(-14)")
    return paint


# --- the door between the two rooms; stands at 160

def door(kind):
    def paint():
        b = Brush(260, 360)
        if kind == "wall":
            b.add(stroke("M-74 160V-60M74 160V-60", "#a8703f", 6, ' stroke-dasharray="20 14"') + stroke("M-20-30L8 6L-14 40L10 74", "#8e5a34", 6))
            return b.add(stroke("M-30 110H30", "#8e5a34", 8))
        if kind == "hearts":
            cloth(b, box(0, 4, 210, 316, 14), "cream")
            def heart(x, y):
                return f"M{x} {y + 26}C{x - 50} {y - 8} {x - 26} {y - 42} {x} {y - 16}C{x + 26} {y - 42} {x + 50} {y - 8} {x} {y + 26}z"
            cloth(b, box(0, 10, 172, 296, 8), "teal", detail=stroke("M0-150V170", tone("teal", DEEP), 7))
            b.add("".join(shape(heart(x, -50), "#ffe27a", f' stroke="{tone("teal", LINE)}" stroke-width="6" stroke-linejoin="round"') for x in (-40, 40)))
            return b.solid(circle(18, 46, 10), "gold", line=4, rim=4, shade=4)
        if kind == "round":
            cloth(b, circle(0, 36, 124), "stone", detail="".join(stroke(f"M0 36L{130 * math.cos(a):.0f} {36 + 130 * math.sin(a):.0f}", tone("stone", DEEP), 5) for a in (math.tau * i / 14 for i in range(14))))
            cloth(b, circle(0, 36, 96), "leaf", detail="".join(stroke(f"M{x}-70V140", tone("leaf", DEEP), 6) for x in (-48, 0, 48)))
            b.solid(circle(0, 0, 27), "gold", line=5, rim=6, shade=6, fill="#fff3a8")
            return b.solid(circle(0, 60, 12), "gold", line=4, rim=4, shade=4)
        b.add(stroke("M-112-138H112", tone("gold", LINE), 17) + stroke("M-112-138H112", tone("gold", LIGHT), 8))
        for s in (-1, 1):
            cloth(b, f"M{s * 4}-134H{s * 104}Q{s * 96} 40 {s * 108} 158H{s * 40}Q{s * 76} 20 {s * 4}-134z", "red", detail="".join(stroke(f"M{s * x}-134Q{s * (x + 14)} 20 {s * (x + 10)} 160", tone("red", DEEP), 7) for x in (40, 72)))
            b.solid(box(s * 88, 40, 40, 17, 8), "gold", line=4, rim=4, shade=4)
        return b
    return paint


# --- the lamp hangs on the wall beside the door

def lamp(kind):
    def paint():
        b = Brush(240, 300)
        if kind != "hook":
            b.add(dot(0, 16, 118, "url(#glow)"))
        b.add(stroke("M0-130V-70", tone("wood", LINE), 13) + stroke("M-34-130H34", tone("wood", LINE), 20) + stroke("M-34-130H34", tone("wood", LIGHT), 9))
        if kind == "hook":
            return b.add(stroke("M0-70q0 34 22 30t10-26", tone("slate", LINE), 11))
        if kind == "sun":
            b.solid(star(0, 14, 92, 62, 12), "honey", line=6, rim=8, shade=9)
            b.solid(circle(0, 14, 54), "yellow", line=5, rim=8, shade=9)
            return b.add(stroke("M-28 8q9 10 18 0M10 8q9 10 18 0M-12 30q12 12 24 0", tone("yellow", LINE), 6) + blush(-30, 26, 10) + blush(30, 26, 10))
        if kind == "lantern":
            cloth(b, "M-46-40L0-74L46-40z", "red")
            cloth(b, box(0, 16, 92, 108, 12), "ice", fill="#fff3b0", detail=dot(0, 24, 42, "#ffd657", 52) + dot(0, 30, 16, "#fffdf0", 26) + stroke("M0-40V72", tone("red", BASE), 6))
            return cloth(b, box(0, 76, 112, 20, 8), "red")
        cloth(b, "M-58 52Q0 88 58 52L42 92Q0 108-42 92z", "gold")
        cloth(b, box(0, 14, 42, 96, 12), "cream")
        return b.solid("M0-82C30-52 22-30 0-28C-22-30-30-52 0-82z", "honey", line=4.4, rim=5, shade=6, fill="#ffe27a")
    return paint


# --- the bench; stands at 110

def bench(kind):
    def paint():
        b = Brush(440, 300)
        if kind == "puddle":
            b.add(dot(0, 92, 170, "#7fb4e0", 34) + dot(-10, 88, 130, "#a5e0fa", 22) + stroke("M-60 84Q0 74 60 84M-20 100Q20 94 70 100", "#eefaff", 5))
            return b.add(dot(140, 116, 26, "#8fc4ea", 8))
        b.add(shade_under(390, 112))
        if kind == "log":
            for s in (-1, 1):
                cloth(b, box(s * 118, 76, 56, 66, 12), "earth")
            cloth(b, box(0, 12, 372, 84, 40), "wood", detail=stroke("M-150-6H60M-100 20H120M40 36H150", tone("wood", DEEP), 6))
            b.solid(ellipse(166, 12, 26, 40), "wood", line=5, fill="#f3cf93", detail=stroke("M166-8a14 20 0 1 0 .1 0", tone("wood", BASE), 5))
            return b.absorb(Brush().solid(bumps(0, 0, 46, 9, .1, ry=17), "leaf", line=5), "translate(-120-28)")
        if kind == "cloud":
            cloth(b, "M-150 104Q-204 100-196 50Q-186 8-140 14Q-128-50-64-44Q-20-96 44-56Q104-74 124-14Q190-16 196 44Q200 100 150 104z", "ice", fill="url(#snow)")
            return b.add(stroke("M-70 40q10 10 20 0M20 40q10 10 20 0M-24 62q9 8 18 0", tone("ice", LINE), 7) + blush(-78, 62, 13) + blush(56, 62, 13))
        cloth(b, "M-60-40V-62Q-60-84-38-84H38Q60-84 60-62V-40H38V-60H-38V-40z", "wood")
        cloth(b, box(0, 34, 360, 148, 22), "brick", detail=stroke("M-100-50V120M100-50V120", tone("wood", DEEP), 30) + stroke("M-190-30H190", tone("brick", SHINE), 8))
        for x in (-100, 100):
            b.solid(box(x, 6, 40, 32, 7), "gold", line=4.4, rim=6, shade=6)
        b.absorb(Brush().solid(box(0, 0, 74, 48, 6), "cream", line=4, rim=0, shade=4, detail=stroke("M-22-6H22M-22 8H8", tone("cream", LINE), 5)), "translate(-14 64) rotate(-8)")
        return b
    return paint


# --- the clock in the gable

def clock(kind):
    def paint():
        b = Brush(300, 320)
        if kind == "spot":
            return b.add(dot(0, 0, 92, "#fbe3b8", more=' opacity=".75"') + stroke("M0-92v-20", "#8e5a34", 9))
        if kind == "cuckoo":
            cloth(b, box(0, 20, 176, 150, 12), "wood")
            cloth(b, "M-120-40L0-128L120-40L100-18L0-88L-100-18z", "leaf")
            b.solid(circle(0, 32, 56), "cream", line=5, rim=5, shade=6, detail=stroke("M0 32V-4M0 32L24 44", INK, 8))
            b.solid("M-26-28Q-26-60 0-60Q26-60 26-28z", "red", line=4.4, rim=4, shade=4, fill="#4a2a2a")
            b.add(dot(0, -36, 15, tone("yellow", LIGHT)) + dot(5, -40, 4, INK) + shape("M12-38L30-33L12-28z", tone("orange", BASE)))
            for x, y in ((-50, 132), (50, 116)):
                b.add(stroke(f"M{x} 94V{y}", tone("gold", LINE), 5))
                b.solid(f"M{x} {y - 6}Q{x + 17} {y + 20} {x} {y + 24}Q{x - 17} {y + 20} {x} {y - 6}z", "gold", line=4, rim=4, shade=4)
            return b
        if kind == "sundial":
            cloth(b, circle(0, 0, 112), "stone", detail="".join(stroke(f"M{86 * math.cos(a):.0f} {86 * math.sin(a):.0f}L{102 * math.cos(a):.0f} {102 * math.sin(a):.0f}", tone("stone", LINE), 7) for a in (math.tau * i / 12 for i in range(12))) + shape("M0 0L70 34L58 54z", INK, ' opacity=".3"'))
            b.solid("M-12 12L8-66L30 12z", "gold", line=5, rim=6, shade=6)
            return b.add(stroke("M-40 44q9 9 18 0M22 44q9 9 18 0", tone("stone", LINE), 6))
        for y in (-112, 112):
            cloth(b, box(0, y, 172, 30, 12), "wood")
        b.add("".join(stroke(f"M{x}-100V100", tone("wood", LINE), 15) + stroke(f"M{x}-100V100", tone("wood", LIGHT), 7) for x in (-72, 72)))
        b.solid("M-54-98H54Q58-40 10 0Q58 40 54 98H-54Q-58 40-10 0Q-58-40-54-98z", "ice", line=5.5, rim=8, shade=8, fill="#dff4ff", detail=shape("M-50-44H50Q36-18 6 2H-6Q-36-18-50-44zM-60 100Q0 30 60 100z", "#f9b95a") + stroke("M0 0V70", "#f9b95a", 6))
        return b.gloss(-26, -60, 8, 20, 12)
    return paint


# --- what one brings; stands at 130

def flowers(kind):
    def paint():
        b = Brush(360, 340)
        b.add(shade_under(260, 132))
        pot = lambda hue: cloth(b, "M-96 40H96L74 130H-74z", hue, detail=stroke("M-100 56H100", "#fff8ea", 9, ' opacity=".7"'))
        if kind == "pot":
            cloth(b, ellipse(0, 40, 92, 17), "earth")
            return pot("slate")
        if kind == "poppies":
            for x, y in ((-76, -34), (66, -58), (-6, -100), (112, 0), (-120, 4)):
                b.add(stroke(f"M{x * .3:.0f} 44Q{x * .6:.0f} 0 {x} {y}", tone("leaf", LINE), 13) + stroke(f"M{x * .3:.0f} 44Q{x * .6:.0f} 0 {x} {y}", tone("leaf", BASE), 6))
            for x, y, r in ((-120, 4, 32), (112, 0, 34), (-76, -34, 42), (66, -58, 44), (-6, -100, 46)):
                b.solid(bumps(x, y, r, 4, .16), "red", line=5, rim=8, shade=9, detail=dot(x, y, r * .34, INK) + "".join(dot(x + r * .5 * math.cos(a), y + r * .5 * math.sin(a), 3.6, INK) for a in (math.tau * i / 7 for i in range(7))))
            return pot("teal")
        if kind == "mushrooms":
            for x, y, r, hue in ((-74, 10, 52, "orange"), (78, 16, 46, "purple"), (0, -44, 72, "red")):
                cloth(b, f"M{x - r * .3:.0f} {y}Q{x - r * .2:.0f} 40 {x - r * .36:.0f} 70H{x + r * .36:.0f}Q{x + r * .2:.0f} 40 {x + r * .3:.0f} {y}z", "cream", line=5)
                cloth(b, f"M{x - r} {y + 6}Q{x - r * .9:.0f} {y - r} {x} {y - r}Q{x + r * .9:.0f} {y - r} {x + r} {y + 6}Q{x} {y + 24} {x - r} {y + 6}z", hue, detail="".join(dot(x + dx * r, y - dy * r, r * .15, "#fff8ea") for dx, dy in ((-.5, .3), (0, .64), (.46, .34))))
            return pot("wood")
        for x, y, r, hue, turn in ((-92, -20, 40, "ice", 10), (90, -34, 44, "gold", -12), (0, -92, 56, "gold", 6), (-34, 0, 27, "pink", 20), (46, 14, 25, "ice", 0)):
            b.add(stroke(f"M{x * .3:.0f} 44L{x} {y}", tone("leaf", LINE), 11))
            b.absorb(Brush().solid(star(0, 0, r, r * .54), hue, line=6, rim=8, shade=8), f"translate({x} {y}) rotate({turn})")
        return pot("night")
    return paint


# --- as it hangs on the wall

def toy():
    b = Brush(520, 470)
    b.add(dot(0, 30, 250, "url(#glow)", 210) + stroke("M-30-150Q-30-226 0-226Q30-226 30-150", tone("gold", LINE), 12) + stroke("M-30-150Q-30-226 0-226Q30-226 30-150", tone("gold", LIGHT), 5))
    cloth(b, "M-170 160V-40L0-160L170-40V160z", "wood", fill="#f3c98e")
    for s, inside in ((-1, "#8a5a3a"), (1, "#3f4f86")):
        b.add(shape(f"M{s * 90 - 48} 158V40A48 48 0 0 1 {s * 90 + 48} 40V158z", inside, f' stroke="#fff1d8" stroke-width="10"'))
        cloth(b, f"M0-190L{s * 232}-34L{s * 212} 8L0-136z", "brick")
    b.solid(circle(0, -40, 34), "cream", line=5, rim=5, shade=6, detail=stroke("M0-40V-62M0-40L14-32", INK, 7))
    stands(anna, "joy", .26)(b, -90, 170)
    cloth(b, box(0, 178, 392, 30, 14), "pink", detail="".join(stroke(f"M{x} 160L{x + 24} 200", "#fff1f4", 10) for x in range(-200, 201, 50)))
    return b.absorb(Brush().solid(box(0, 0, 40, 11, 5), "blue", line=4, rim=0, shade=0).absorb(Brush().solid("M-46 0Q-44-44 0-44Q44-44 46 0Q23-12 0 0Q-23-12-46 0z", "blue", line=5), "translate(0-8)"), "translate(100 156) scale(.9)")


def sign():
    b = Brush(128)
    whole = toy()
    whole.body = whole.body[1:]
    return b.absorb(whole, "translate(0 2) scale(.27)")


# --- who is out, and the weather that comes with them; these lie over the whole house

def her_turn():
    b = Brush(1900, 1000)
    b.defs.append(radial("warm", (0, "#fff2a0", .85), (.4, "#ffe27a", .4), (1, "#ffe27a", 0)))
    b.add(dot(-SIDE - 60, -110, 430, "url(#warm)"))
    b.add("".join(stroke(f"M{-SIDE - 60 + 250 * math.cos(a):.0f} {-110 + 250 * math.sin(a):.0f}L{-SIDE - 60 + 340 * math.cos(a):.0f} {-110 + 340 * math.sin(a):.0f}", "#fff6c8", 13, ' opacity=".5"') for a in (math.tau * i / 16 for i in range(16))))
    return stands(anna, "joy", .5)(b, -SIDE, FEET)


def his_turn():
    b = Brush(1900, 1000)
    b.defs.append(radial("wet", (0, "#4a5fae", .5), (.6, "#4a5fae", .28), (1, "#4a5fae", 0)))
    b.add(dot(SIDE + 60, -70, 460, "url(#wet)"))
    b.add(stroke("".join(f"M{150 + (i * 97) % 720} {-450 + (i * 151) % 660}l-10 44" for i in range(64)), "#cfeaff", 5, ' opacity=".75"'))
    return stands(kristian, "neutral", .5)(b, SIDE, FEET)


def asleep():
    """What one pays for: the hour stands still, and so does the rain."""
    b = Brush(W, H)
    b.defs += [radial("moonlight", (0, "#e8e6ff", .8), (.3, "#b9b6f0", .3), (1, "#b9b6f0", 0))]
    b.add(shape(EVERYTHING, "#171238", ' opacity=".74"') + dot(640, -420, 360, "url(#moonlight)") + dot(640, -420, 76, "#f4f0ff") + dot(672, -440, 66, "#3b3478"))
    b.add("".join(f'<path d="{star((i * 397) % 2200 - 1100, (i * 211) % 560 - 620, 7 + i % 3 * 4, 3 + i % 3 * 2, 5)}" fill="#fff3c8"/>' for i in range(42)))
    b.add("".join(shape(f"M{x} {y}q9 15 0 20q-9-5 0-20z", "#cfeaff") for x, y in ((300, -40), (360, 60), (500, -10), (570, 90), (250, 120), (620, -70), (700, 30))))  # drops that wait in the air
    low = Brush()
    for x, who, hue in ((-SIDE, anna, "yellow"), (SIDE, kristian, "blue")):
        s = 1 if x < 0 else -1
        bed = Brush()
        bed.solid(box(-s * 70, 206, 130, 66, 30), "cream", line=5, rim=8, shade=9)
        bed.absorb(Brush().absorb(who("romance")(), "scale(.42)"), f"translate({-s * 60} 196) rotate({-s * 82})")
        bed.solid("M-96 196Q0 168 196 188Q212 250 190 288H-112z" if s > 0 else "M96 196Q0 168-196 188Q-212 250-190 288H112z", hue, **BOLD, detail=stroke("M-200 222Q0 196 200 222", "#fff8ea", 14))
        low.absorb(bed, f"translate({x} 0)")
        low.add(stroke(f"M{x - 10} 90h26l-26 30h26M{x + 40} 36h36l-36 42h36", "#fff3c8", 9, ' opacity=".9"'))
    return b.absorb(low.absorb(bramble("pillow")("lose")(), "translate(0 176) scale(.5)"), UP)


# --- whose hour it was

FRAME = (1360, 860)


def ending(paint_it, sky=("#2b2560", "#8d8cc8")):
    def paint():
        w, h = FRAME
        b = Brush(*FRAME)
        b.defs.append(linear("sky", (0, sky[0]), (1, sky[1])))
        cloth(b, box(0, 0, w - 20, h - 20, 46), "gold")
        b.solid(box(0, 0, w - 96, h - 96, 24), "wood", line=5, rim=0, shade=0, fill="url(#sky)")
        paint_it(b)
        for x in (-1, 1):
            for y in (-1, 1):
                b.solid(bumps(x * (w / 2 - 50), y * (h / 2 - 50), 34, 5, .16), "honey", line=5, rim=7, shade=8)
        return b
    return paint


def ground(b, hue, y=180):
    return b.add(shape(f"M-630 {y}Q-300 {y - 30} 0 {y}T630 {y}V360Q630 381 609 381H-609Q-630 381-630 360z", hue))


def two_dance(b):
    ground(b, "#f3c98e", 200)
    b.add(dot(0, 40, 330, "url(#glow)") + "".join(f'<path d="{star((i * 233) % 1160 - 580, (i * 97) % 380 - 350, 9, 4, 5)}" fill="#ffe27a"/>' for i in range(26)))
    stands(anna, "romance", .72)(b, -128, 296, 7)
    stands(kristian, "romance", .72)(b, 128, 296, -7)
    b.add("".join(stroke(f"M{x} {y}v-52q24 4 26 26", "#fff8ea", 9) + dot(x - 9, y, 13, "#fff8ea", 10) for x, y in ((-440, -40), (430, -90), (-360, -200), (380, 80))))


def house_sleeps(b):
    ground(b, "#e8f4ff", 230)
    cloth(b, "M-300 250V-90L0-270L300-90V250z", "night", detail="".join(stroke(f"M{x}-300V260", "#3a3480", 5) for x in range(-300, 301, 60)))
    for s in (-1, 1):
        cloth(b, f"M0-310L{s * 380}-86L{s * 350}-40L0-250z", "ice")
        b.add(stroke(f"M{s * 130 - 44}-20Q{s * 130} 26 {s * 130 + 44}-20", "#ffe27a", 13))  # it has eyes, and they are shut
    b.solid("M-50 250V140Q-50 90 0 90Q50 90 50 140V250z", "brick", line=6)
    b.add(stroke("M320-262h52l-52 60h52M424-326h76l-76 88h76M256-222h34l-34 40h34", "#fff3c8", 15) + dot(-450, -300, 62, "#fff6d8") + dot(-422, -316, 54, "#1b163f"))


def hers(b):
    ground(b, "#8ed24c", 220)
    b.add(dot(0, -40, 380, "url(#glow)") + dot(0, -90, 130, "#fff6c8"))
    b.absorb(bramble("pillow")("joy")(), "translate(0 100) scale(1.02)")
    b.add("".join(bloom(x, y, 21, hue) for x, y, hue in ((-520, 270, "#ffb3c8"), (-400, 330, "#fffdf6"), (-300, 262, "#ffe27a"), (310, 268, "#ffb3c8"), (420, 334, "#ffe27a"), (530, 276, "#fffdf6"))))


def neighbours(b):
    b.add(shape("M-630 40H630V360Q630 381 609 381H-609Q-630 381-630 360z", "#3a2a4a") + shape("M-630 24H630V54H-630z", "#fff1d8"))
    b.absorb(downstairs(), "translate(0 200) scale(.8)")
    b.add(shape("M-90 24L-230-382H230L90 24z", "#fff2a0", ' opacity=".4"') + shape("M-130 30H130L330 381H-330z", "#fff2a0", ' opacity=".16"'))
    cloth(b, circle(0, -120, 84), "cream", detail=stroke("M0-120L36-160M0-120L25-103", INK, 11))
    b.add(stroke("M-90-40Q0-8 90-40", "#ffe27a", 8))


def everybodys(b):
    """Close together, because whoever speaks stands before the sides."""
    ground(b, "#f3c98e", 240)
    for i, (x, hue) in enumerate(((-390, "red"), (-190, "gold"), (10, "teal"), (210, "blue"), (410, "purple"))):
        b.add(stroke(f"M{x}-380V{-320 + i % 2 * 30}", "#fff1d8", 5))
        b.absorb(Brush().solid(circle(0, 0, 74), "cream", line=6, rim=9, shade=9, detail=shape("M0 0V-80H46z", tone(hue, LIGHT)) + stroke("M0 0V-52M0 0L26-44", INK, 9)), f"translate({x} {-250 + i % 2 * 30})")
    stands(anna, "joy", .46)(b, -250, 296)
    stands(kristian, "joy", .46)(b, 210, 296)
    b.absorb(bramble("pillow")("joy")(), "translate(-20 186) scale(.54)")
    b.absorb(downstairs(), "translate(-136 236) scale(.26)")
    b.add(shape("M-130 340Q-20 280 90 340V360H-130z", "#f3c98e"))  # she stands behind a little sand


def black():
    """You fell asleep."""
    b = Brush(W, H)
    b.add(shape(EVERYTHING, "#0d0a1f") + "".join(stroke(f"M{s * 150 - 84}-40Q{s * 150} 40 {s * 150 + 84}-40", "#4a4391", 17) + "".join(stroke(f"M{s * 150 + x} {y}l{x * .2:.0f} 24", "#4a4391", 11) for x, y in ((-60, -8), (0, 10), (60, -8))) for s in (-1, 1)))
    return b.add(stroke("M330-190h40l-40 46h40M420-290h58l-58 66h58", "#4a4391", 13))


LOOKS = {"beam": (beam, ("bare", "swing", "bridge", "seesaw")), "door": (door, ("wall", "hearts", "round", "curtain")), "lamp": (lamp, ("hook", "sun", "lantern", "candle")),
         "bench": (bench, ("puddle", "log", "cloud", "suitcase")), "clock": (clock, ("spot", "cuckoo", "sundial", "hourglass")), "flowers": (flowers, ("pot", "poppies", "mushrooms", "stars"))}
SIZES = {"bench": .84, "flowers": .84, "clock": .94}
MOODS = ("neutral", "joy", "surprise", "anxiety", "romance")
ROOM = "rooms/weather_house/weather_house"

PICTURES = {
    f"{ROOM}_back": back, f"{ROOM}_anna": her_turn, f"{ROOM}_kristian": his_turn, f"{ROOM}_asleep": asleep,
    **{f"{ROOM}_{thing}_{look}": smaller(paint(look), SIZES[thing]) if thing in SIZES else paint(look) for thing, (paint, all_looks) in LOOKS.items() for look in all_looks},
    "rooms/weather_house/room18_helloween_ending_1": ending(two_dance), "rooms/weather_house/room18_helloween_ending_2": ending(house_sleeps, ("#171238", "#5a55a0")),
    "rooms/weather_house/room18_helloween_ending_3": ending(hers, ("#8fd0ec", "#ffeec2")), "rooms/weather_house/room18_helloween_ending_4": ending(neighbours, ("#8d8cc8", "#ffeec2")),
    "rooms/weather_house/room18_helloween_ending_5": ending(everybodys, ("#5a55a0", "#ffd9a0")), "rooms/weather_house/room18_helloween_ending_black": black,
    **{f"people/anna_{mood}": anna(mood) for mood in MOODS}, **{f"people/kristian_{mood}": kristian(mood) for mood in MOODS},
    **{f"{ROOM}_beam_{look}_icon": beam_from_afar(look) for look in LOOKS["beam"][1][1:]},
    "rooms/weather_house/weather_house_toy": toy, "hud/weather_house_sign": sign,
    "people/anna_hide": behind_the_door(anna, "yellow", 1), "people/kristian_hide": behind_the_door(kristian, "blue", -1),
    **{f"people/anna_stands_{mood}": standing(anna, mood) for mood in ("neutral", "joy", "surprise")}}
