"""Who lives in the house, with their moods, and Snooze, who sleeps beside the board. All are tired, nobody is stupid."""
import faces
from box_room import bloom, cloth, smaller
from brush import *
from marbles import chicken, mouse, pig

WIDE, HIGH = 480, 560  # a portrait, cut off at its lower edge


def lamp_eye(x, y, r):
    """Of whoever sees in the dark."""
    return dot(x, y, r, "#ffe773", r * 1.1, f' stroke="{tone("purple", LINE)}" stroke-width="6"') + dot(x, y + r * .06, r * .5, INK, r * .68) + dot(x + r * .18, y + r * .3, r * .2, "#fff")


def face(mood, line, apart, y, r, mouth_y, lid, mouth=26, eye=eye):
    """Eyes and mouth around the middle; lid is the colour of the face."""
    def closed(s, up):
        return stroke(f"M{s * apart - r} {y + (4 if up else -2)}Q{s * apart} {y + (-r * 1.1 if up else r * 1.1):.0f} {s * apart + r} {y + (4 if up else -2)}", line, 9)
    def brow(s, inner, outer):
        return stroke(f"M{s * (apart - r * .8):.0f} {y - r * 1.75 - inner:.0f}Q{s * apart} {y - r * 2 - (inner + outer) / 2:.0f} {s * (apart + r * .8):.0f} {y - r * 1.75 - outer:.0f}", line, 8)
    def sleepy_eye(s, low=.2):
        x, ry = s * apart, r * 1.14
        top = y - ry * low
        return eye(x, y, r) + shape(f"M{x - r - 2} {top:.0f}A{r + 2} {ry + 2:.0f} 0 0 1 {x + r + 2} {top:.0f}z", lid) + stroke(f"M{x - r - 1} {top:.0f}H{x + r + 1}", line, 6)
    def drowsy_eye(s):
        x, ry = s * apart, r * 1.14
        return (eye(x, y, r) + shape(f"M{x - r - 2} {y - ry * .25:.0f}A{r + 2} {ry + 2:.0f} 0 0 1 {x + r + 2} {y - ry * .25:.0f}Q{x} {y - ry * .95:.0f} {x - r - 2} {y - ry * .25:.0f}z", lid)
                + stroke(f"M{x - r} {y - ry * .2:.0f}Q{x} {y - ry * .95:.0f} {x + r} {y - ry * .2:.0f}", line, 6))
    def smile(w, depth):
        return stroke(f"M{-w} {mouth_y}Q0 {mouth_y + depth} {w} {mouth_y}", line, 8)
    both = lambda paint: "".join(paint(s) for s in (-1, 1))
    open_mouth = shape(f"M{-mouth} {mouth_y - 4}Q0 {mouth_y + 4} {mouth} {mouth_y - 4}Q{mouth * .8:.0f} {mouth_y + mouth * 1.15:.0f} 0 {mouth_y + mouth * 1.15:.0f}Q{-mouth * .8:.0f} {mouth_y + mouth * 1.15:.0f} {-mouth} {mouth_y - 4}z", "#6d1c38", f' stroke="{line}" stroke-width="7" stroke-linejoin="round"')
    tongue = dot(0, mouth_y + mouth * .85, mouth * .5, "#ff8fa6", mouth * .24)
    return {
        "neutral": lambda: both(drowsy_eye) + smile(mouth * .6, 9),
        "joy": lambda: both(lambda s: closed(s, True)) + open_mouth + tongue,
        "snug": lambda: both(lambda s: closed(s, True)) + smile(mouth * .6, 11),
        "glad": lambda: both(lambda s: eye(s * apart, y, r)) + open_mouth + tongue,
        "surprise": lambda: both(lambda s: eye(s * apart, y, r * 1.2) + brow(s, 10, 6)) + dot(0, mouth_y + 10, mouth * .42, "#6d1c38", mouth * .56, f' stroke="{line}" stroke-width="7"'),
        "discontent": lambda: both(lambda s: sleepy_eye(s, -.05) + brow(s, -12, 0)) + smile(mouth * .7, -14),
        "anxiety": lambda: both(lambda s: eye(s * apart, y, r * .86) + brow(s, 14, -4)) + stroke(f"M{-mouth} {mouth_y + 4}q{mouth / 4:.0f}-12 {mouth / 2:.0f} 0t{mouth / 2:.0f} 0t{mouth / 2:.0f} 0t{mouth / 2:.0f} 0", line, 7)
        + shape(f"M{apart + r * 2.5:.0f} {y - r * 2.6:.0f}q17 24 0 32q-17-8 0-32z", "#8fd9ff", ' stroke="#2d76b0" stroke-width="5"'),
        "frustration": lambda: both(lambda s: stroke(f"M{s * (apart + r)} {y - r}L{s * (apart - r * .6):.0f} {y}L{s * (apart + r)} {y + r}", line, 9)) + smile(mouth * .8, -18),
        "interrogative": lambda: sleepy_eye(-1, .1) + brow(-1, -6, -4) + eye(apart, y, r * 1.05) + brow(1, 16, 12) + stroke(f"M{-mouth * .3:.0f} {mouth_y + 2}Q{mouth * .4:.0f} {mouth_y + 6} {mouth * .8:.0f} {mouth_y - 6}", line, 8),
    }[mood]()


def pencil(b, x, y, turn, hue, length=120):
    part = Brush().solid(f"M-11 0V{-length}L0 {-length - 30}L11 {-length}V0z", hue, line=5, rim=6, shade=7, detail=shape(f"M-20 {-length + 4}L0 {-length - 40}L20 {-length + 4}Q10 {-length - 4} 0 {-length + 4}Q-10 {-length - 4}-20 {-length + 4}z", "#ffe6c2") + dot(0, -length - 28, 8, INK))
    return b.absorb(part, f"translate({x} {y}) rotate({turn})")


def scarf(b, y=150):
    cloth(b, f"M-128 {y - 22}Q0 {y + 30} 128 {y - 22}Q156 {y + 14} 130 {y + 44}Q0 {y + 96}-130 {y + 44}Q-156 {y + 14}-128 {y - 22}z", "green", detail="".join(stroke(f"M{x} {y - 40}L{x * 1.05:.0f} {y + 100}", tone("green", DEEP), 9, ' opacity=".45"') for x in range(-120, 121, 30)))
    return cloth(b, f"M42 {y + 34}Q70 {y + 26} 98 {y + 30}L116 {y + 134}H54z", "green", detail=stroke(f"M48 {y + 108}H130", "#e0fb9a", 9))


def bramble(quills, under_a_chin=False):
    """Under a chin there is no room for a topknot."""
    has_topknot = quills == "topknot" and not under_a_chin

    def mood(name):
        def paint():
            b = Brush(WIDE, HIGH)
            if name == "lose":  # curled up, one eye out
                b.add(dot(0, 232, 190, "url(#shadow)", 26))
                pencils = {"pillow": ((-70, -40, -30, "red"), (60, -60, 20, "gold"), (120, 0, 52, "blue")), "topknot": ((-30, -90, -58, "gold"), (40, -84, 54, "red")),
                           "firework": ((-116, -8, -50, "teal"), (-50, -56, -20, "red"), (44, -60, 16, "gold"), (116, -8, 48, "purple"))}[quills]
                for x, y, turn, hue in pencils:
                    pencil(b, x, y, turn, hue, 90)
                if has_topknot:
                    cloth(b, star(0, -112, 74, 54, 18), "wood", line=8)
                cloth(b, star(0, 70, *{"pillow": (186, 142, 28), "topknot": (180, 146, 30), "firework": (196, 132, 21)}[quills]), "wood", line=9)
                b.add("".join(stroke(f"M{r * math.cos(a):.0f} {70 + r * math.sin(a):.0f}L{(r + 26) * math.cos(a):.0f} {70 + (r + 26) * math.sin(a):.0f}", tone("wood", LINE), 8, ' opacity=".55"') for r, n in ((62, 9), (108, 15)) for a in (math.tau * i / n + r for i in range(n))))
                if has_topknot:
                    b.solid(box(0, -72, 84, 24, 11), "green", line=5, rim=7, shade=7)
                cloth(b, "M-6 96C-30 54 26 26 76 46C122 64 126 122 84 140C40 152 8 132-6 96z", "cream")
                return b.add(eye(62, 92, 19) + blush(96, 116, 14) + stroke("M38 62Q58 50 80 58", tone("wood", LINE), 8))
            pencils = {"pillow": ((-120, -130, -44, "red"), (118, -130, 44, "blue"), (-40, -190, -12, "gold")), "topknot": ((-30, -236, -58, "gold"), (40, -230, 54, "red")),
                       "firework": ((-130, -150, -50, "teal"), (-60, -206, -20, "red"), (50, -210, 16, "gold"), (130, -150, 48, "purple"))}[quills]
            for x, y, turn, hue in () if quills == "topknot" and under_a_chin else pencils:
                pencil(b, x, y + 60, turn, hue, 96 if quills == "topknot" else 110)
            if has_topknot:
                cloth(b, star(0, -196, 74, 54, 18), "wood", line=8)
            outer, inner, points = {"pillow": (192, 164, 30), "topknot": (176, 150, 30), "firework": (216, 140, 21)}[quills]
            cloth(b, star(0, -26, outer, inner, points), "wood", line=8)
            if has_topknot:
                b.solid(box(0, -156, 84, 24, 11), "green", line=5, rim=7, shade=7)
            cloth(b, "M-104 130Q-140 200-136 290H136Q140 200 104 130z", "wood", fill="#f2dcbc")
            for s in (-1, 1):
                cloth(b, circle(s * 108, -108, 30), "wood", detail=dot(s * 106, -104, 16, "#ffb9a8"))
            cloth(b, "M0-96C34-140 128-124 136-30C144 70 82 140 0 140C-82 140-144 70-136-30C-128-124-34-140 0-96z", "cream")
            b.add(blush(-92, 52, 25) + blush(92, 52, 25) + face(name, tone("wood", LINE), 56, 8, 20, 84, "#fbeed9"))
            b.solid(ellipse(0, 46, 20, 15), "earth", line=4, rim=5, shade=5, fill=INK)
            b.add(dot(-6, 40, 6, "#fff", 4, ' opacity=".85"'))
            return scarf(b)
        return paint
    return mood


def pyjamas(b, lift=(0, 0)):
    """All of her that is below the neck; lift is how high each foot is."""
    moons = "".join(dot(x, y, 11, "#fff6c8") + dot(x + 5, y - 3, 9, tone("pink", BASE)) for x, y in ((-106, 256), (-56, 282), (-30, 326), (48, 308), (104, 296), (-98, 320)))
    for s, up in zip((-1, 1), lift):
        cloth(b, f"M{s * 10} {388 - up}Q{s * 12} {352 - up} {s * 62} {352 - up}Q{s * 112} {352 - up} {s * 112} {388 - up}z", "wood", fill="#f2dcbc")
        cloth(b, f"M{s * 6} 300H{s * 128}L{s * 106} {366 - up}H{s * 14}z", "pink")
    cloth(b, "M-112 166Q-158 210-154 270Q-150 346-76 348H76Q150 346 154 270Q158 210 112 166z", "pink", detail=moons + stroke("M0 200V350", tone("pink", DEEP), 5) + "".join(dot(13, y, 6.5, "#fff6df") for y in (270, 312)))
    for s in (-1, 1):
        cloth(b, ellipse(s * 168, 286, 24, 26), "wood", fill="#f2dcbc")
        cloth(b, f"M{s * 112} 160Q{s * 176} 180 {s * 198} 268Q{s * 170} 288 {s * 138} 276Q{s * 134} 226 {s * 104} 200z", "pink")
    return scarf(b)


def bramble_pyjamas(mood):
    """Lies over her portrait, whatever her quills are like."""
    return whole(440, 310, 0, -262, lambda b: pyjamas(b.add(dot(0, 386, 150, "url(#shadow)", 20)), {"neutral": (0, 0), "joy": (0, 11), "surprise": (7, 7)}[mood]))


def laid(path, x, y, turn=0, part=1):
    """The same path elsewhere, so that its light still comes from the upper left; pairs of numbers only."""
    sin, cos = math.sin(math.radians(turn)) * part, math.cos(math.radians(turn)) * part
    return re.sub(r"(-?[\d.]+) (-?[\d.]+)", lambda m: f"{x + float(m[1]) * cos - float(m[2]) * sin:.1f} {y + float(m[1]) * sin + float(m[2]) * cos:.1f}", path)


def oven_glove(b, x, y, side, turn=0, part=1):
    """From the wrist to the tips; its thumb is away from that side."""
    mitten = f"M{side * 36} 0L{side * 36} -90Q{side * 36} -132 0 -132Q{side * -32} -132 {side * -32} -94Q{side * -52} -110 {side * -64} -92Q{side * -72} -74 {side * -40} -44L{side * -34} 0z"
    return cloth(b, laid(mitten, x, y, turn, part), "red", detail=stroke(laid("M-70 -28L70 -28", x, y, turn, part), "#fff3dd", 16 * part))


def bear_paw(b, x, y):
    pads = dot(x, y - 46, 23, "#e0a88a", 19) + "".join(dot(x + i * 21, y - 86 + abs(i) * 9, 9, "#e0a88a", 10) for i in (-1, 0, 1))
    return cloth(b, f"M{x - 40} {y}V{y - 74}Q{x - 40} {y - 122} {x} {y - 122}Q{x + 40} {y - 122} {x + 40} {y - 74}V{y}z", "earth", detail=pads)


def bear_ears(b):
    for s in (-1, 1):
        cloth(b, circle(s * 126, -142, 50), "earth", detail=dot(s * 124, -136, 27, "#e0a88a"))


def bear_head(b, name):
    cloth(b, "M0-190C112-190 174-112 174-16C174 92 100 160 0 160C-100 160-174 92-174-16C-174-112-112-190 0-190z", "earth")
    cloth(b, ellipse(0, 66, 92, 70), "cream", fill="#f4d9b8", outline=tone("earth", LINE))
    b.add(face(name, tone("earth", LINE), 74, -26, 18, 92, "#99603f", 30) + blush(-128, 34, 24) + blush(128, 34, 24))
    b.solid(ellipse(0, 34, 32, 22), "earth", line=4, rim=6, shade=6, fill=INK)
    b.add(dot(-9, 26, 10, "#fff", 5, ' opacity=".85"') + dot(98, -96, 22, "#fff", 14, ' opacity=".7"') + dot(122, -74, 9, "#fff", 6, ' opacity=".6"'))
    crown = "M-92-158L-108-236L-58-204L-30-258L0-206L34-256L60-204L108-236L92-158Q0-186-92-158z"
    cloth(b, crown, "gold", detail="".join(dot(x, -184 - (0 if x else 6), 10, tone(h, BASE)) for x, h in ((-60, "red"), (0, "teal"), (60, "red"))))


FLOUR = "".join(dot(x, y, r, "#fff", more=' opacity=".9"') for x, y, r in ((-60, 220, 22), (40, 250, 28), (70, 200, 12)))


def gustav(name, gloves=False):
    """The oven gloves he only fetches for a hug."""
    def paint():
        b = Brush(WIDE, HIGH)
        bear_ears(b)
        cloth(b, "M-150 110Q-236 170-236 300H236Q236 170 150 110z", "earth")
        cloth(b, "M-92 130Q0 190 92 130L150 300H-150z", "cream", detail=FLOUR + stroke("M-60 262H60", tone("cream", DEEP), 7))
        bear_head(b, name)
        for s in (-1, 1):
            if gloves:
                cloth(b, f"M{s * 150} 190H{s * 228}Q{s * 240} 250 {s * 236} 300H{s * 132}Q{s * 158} 250 {s * 150} 190z", "earth")
                oven_glove(b, s * 190, 204, s)
            else:
                bear_paw(b, s * 190, 290)
        return b
    return paint


def whole(width, height, x, y, paint):
    """A picture of somebody who stands free: x and y move what paint draws to its middle."""
    def painted():
        part = Brush()
        paint(part)
        return Brush(width, height).absorb(part, f"translate({x} {y})")
    return painted


def hug(quills):
    """What the gloves are for. As wide as a portrait, and higher."""
    def paint(b):
        cloth(b, "M-110-80Q-250-76-244 110V420H244V110Q250-76 110-80z", "earth")
        cloth(b, "M-110-70H110L176 420H-176z", "cream")
        b.absorb(pyjamas(bramble(quills, True)("joy")(), (0, 14)), "translate(22 58) scale(.8)")
        head = Brush()
        bear_ears(head)
        bear_head(head, "snug")
        b.absorb(head, "translate(-12-214) rotate(5) scale(.92)")
        for side, x, y, turn in ((-1, -176, 26, 62), (1, 178, 204, -74)):
            cloth(b, laid("M-42 -14Q0 -24 42 -14Q66 16 60 46Q50 92 0 92Q-50 92 -60 46Q-66 16 -42 -14z", x, y, turn), "earth")
            oven_glove(b, x, y, side, turn, 1.08)
    return smaller(whole(WIDE / .88, 840, 0, 40, paint), .88)


def gustav_stands(name):
    """Whoever has been hugged by him once may be again: he keeps the gloves on."""
    def paint(b):
        b.add(dot(0, 470, 230, "url(#shadow)", 30))
        for s in (-1, 1):
            cloth(b, f"M{s * 14} 474Q{s * 14} 432 {s * 84} 432Q{s * 160} 432 {s * 160} 474z", "earth", detail="".join(dot(s * 88 + i * 26, 468, 8, "#e0a88a", 9) for i in (-1, 0, 1)))
            cloth(b, f"M{s * 6} 330H{s * 190}Q{s * 186} 410 {s * 152} 446H{s * 18}z", "blue", detail="".join(stroke(f"M{s * x} 320L{s * (x * .84 + 8):.0f} 460", "#e9f5ff", 11) for x in range(26, 200, 36)))
        cloth(b, "M-150 110Q-228 180-222 290Q-212 392-110 398H110Q212 392 222 290Q228 180 150 110z", "earth")
        cloth(b, "M-92 130Q0 190 92 130L148 290Q156 380 96 386H-96Q-156 380-148 290z", "cream", detail=FLOUR + stroke("M-58 286H58V336Q58 350 40 350H-40Q-58 350-58 336z", tone("cream", DEEP), 7))
        for s in (-1, 1):
            oven_glove(b, s * 226, 268, -s, 180)
            cloth(b, f"M{s * 84} 100Q{s * 238} 124 {s * 268} 270Q{s * 228} 292 {s * 186} 276Q{s * 180} 196 {s * 116} 130z", "earth")
        bear_ears(b)
        bear_head(b, name)
    return whole(600, 790, 0, -116, paint)


def gustav_asleep():
    """Lies on whatever stands before him; the crown has slipped."""
    b = Brush(WIDE, HIGH)
    head = Brush()
    for s in (-1, 1):
        cloth(head, circle(s * 126, -142, 50), "earth", detail=dot(s * 124, -136, 27, "#e0a88a"))
    cloth(head, "M0-190C112-190 174-112 174-16C174 92 100 160 0 160C-100 160-174 92-174-16C-174-112-112-190 0-190z", "earth")
    cloth(head, ellipse(0, 66, 92, 70), "cream", fill="#f4d9b8", outline=tone("earth", LINE))
    line = tone("earth", LINE)
    head.add("".join(stroke(f"M{s * 74 - 20}-26Q{s * 74}-6 {s * 74 + 20}-26", line, 9) for s in (-1, 1)) + dot(10, 98, 13, "#6d1c38", 11, f' stroke="{line}" stroke-width="7"') + blush(-128, 34, 24) + blush(128, 34, 24))
    head.solid(ellipse(0, 34, 32, 22), "earth", line=4, rim=6, shade=6, fill=INK)
    head.add(dot(-9, 26, 10, "#fff", 5, ' opacity=".85"'))
    crown = Brush()
    cloth(crown, "M-92 0L-108-78L-58-46L-30-100L0-48L34-98L60-46L108-78L92 0Q0-28-92 0z", "gold", detail="".join(dot(x, -26, 10, tone(h, BASE)) for x, h in ((-60, "red"), (0, "teal"), (60, "red"))))
    head.absorb(crown, "translate(70-146) rotate(24)")
    b.absorb(head, "translate(0 126) rotate(-14)")
    for s in (-1, 1):
        cloth(b, f"M{s * 236} 286V248Q{s * 230} 204 {s * 170} 208Q{s * 96} 214 {s * 92} 248Q{s * 92} 280 {s * 130} 286z", "earth", detail="".join(stroke(f"M{s * 84} {y}H{s * 112}", tone("earth", LINE), 6) for y in (238, 258)))
    return b


def clementine(name):
    def paint():
        b = Brush(WIDE, HIGH)
        cloth(b, "M-136 80Q-190 170-190 300H190Q190 170 136 80z", "wood", fill="#b98454")
        for s in (-1, 1):
            cloth(b, ellipse(s * 116, -134, 32, 28), "wood", detail=dot(s * 112, -130, 14, tone("wood", DEEP)))
        cloth(b, "M-98-158Q0-176 98-158Q138-146 142-80L150 60Q152 142 86 150H-86Q-152 142-150 60L-142-80Q-138-146-98-158z", "wood", fill="#cf9a66")
        cloth(b, "M-84 6Q0-14 84 6Q112 16 112 60V92Q112 140 70 142H-70Q-112 140-112 92V60Q-112 16-84 6z", "wood", fill="#b07a4c")
        b.add("".join(dot(s * 34, 40, 11, tone("wood", LINE), 15) for s in (-1, 1)) + stroke("M0 60V84", tone("wood", LINE), 7))
        b.add(face(name, tone("wood", LINE), 84, -50, 16, 92, "#c99460", 26) + blush(-122, 0, 20) + blush(122, 0, 20))
        cloth(b, ellipse(0, -194, 62, 54), "orange", detail="".join(dot(x, y, 3.4, tone("orange", DEEP)) for x, y in ((-30, -190), (-8, -170), (24, -180), (36, -204), (6, -210))))
        b.gloss(-22, -218, 18, 8, -30)
        cloth(b, "M4-244C10-276 50-284 74-266C60-240 28-232 4-244z", "leaf")
        foam = [(-186, 214, 46), (-130, 186, 52), (-62, 202, 50), (8, 190, 54), (78, 204, 50), (142, 186, 50), (186, 216, 46), (-160, 252, 56), (-60, 258, 60), (50, 258, 60), (160, 254, 56)]
        b.add("".join(dot(x, y, r + 6, "#7aaed0") for x, y, r in foam) + "".join(dot(x, y, r, "#e4f4ff") for x, y, r in foam) + "".join(dot(x - 7, y - 9, r * .72, "#fff") for x, y, r in foam))
        return b.add("".join(dot(x, y, r, "#fff", more=' fill-opacity=".35" stroke="#7aaed0" stroke-width="5"') + dot(x - r * .3, y - r * .3, r * .25, "#fff") for x, y, r in ((-186, 120, 20), (186, 96, 24), (166, 40, 12))))
    return paint


def postmans_cap(b):
    cloth(b, "M-166-96C-160-168 20-168 26-96Q-70-126-166-96z", "blue", detail=stroke("M-180-106Q-70-142 40-106", tone("gold", LIGHT), 13))
    cloth(b, "M-174-92Q-70-130 34-92Q44-76 26-72Q-70-98-166-72Q-184-76-174-92z", "slate")
    b.solid("M-98-146Q-98-166-70-166Q-42-166-42-146Q-48-124-70-120Q-92-124-98-146z", "gold", line=4.4, rim=6, shade=6, detail=stroke("M-84-148L-70-138L-56-148", tone("gold", LINE), 5))


def nightcap(b):
    """He has pinned the badge to it: he may be called out."""
    stripes = "".join(stroke(f"M{x}-70Q{x + 26}-150 {x + 90}-210", "#fff8ea", 15) for x in range(-190, 150, 44))
    cloth(b, "M-166-92C-160-178-64-206 6-186C66-170 104-122 112-62Q96-50 82-62C70-104 44-124 12-128Q26-110 26-92Q-70-128-166-92z", "blue", detail=stripes)
    cloth(b, circle(98, -46, 23), "cream")
    cloth(b, "M-174-88Q-70-128 34-88Q46-72 28-62Q-70-98-168-62Q-186-72-174-88z", "cream")
    b.solid("M-98-138Q-98-158-70-158Q-42-158-42-138Q-48-116-70-112Q-92-116-98-138z", "gold", line=4.4, rim=6, shade=6, detail=stroke("M-84-140L-70-130L-56-140", tone("gold", LINE), 5))


def presto(name, at_night=False):
    def paint():
        b = Brush(WIDE, HIGH)
        parcel = Brush()  # his shell
        cloth(parcel, box(0, 0, 250, 240, 20), "wood", fill="#d6a877", detail=shape("M-18-130H18V130H-18zM-140-14H140V16H-140z", tone("red", BASE)))
        parcel.solid(box(-72, -70, 76, 66, 4), "cream", line=4, rim=0, shade=5, outline="#a0413c", detail=dot(-72, -66, 20, tone("gold", BASE)) + shape("M-110-52H-34V-30H-110z", tone("leaf", BASE)))
        parcel.add(stroke("M44-88q14-14 28 0t28 0M44-66q14-14 28 0t28 0M44-44q14-14 28 0t28 0", "#7a4d36", 7, ' opacity=".7"'))
        b.absorb(parcel, "translate(96 96) rotate(7)")
        for s in (-1, 1):
            b.add(stroke(f"M{-70 + s * 40}-90Q{-70 + s * 56}-180 {-70 + s * 84}-206", tone("leaf", LINE), 25) + stroke(f"M{-70 + s * 40}-90Q{-70 + s * 56}-180 {-70 + s * 84}-206", tone("leaf", LIGHT), 14))
            cloth(b, circle(-70 + s * 86, -212, 17), "leaf", line=5, rim=7, shade=7)
        cloth(b, "M-70-134C10-134 48-76 46-4C44 60 22 90 24 150Q30 214 130 222Q226 226 228 262Q226 290 190 290H-140C-196 290-186 190-176 130C-170 90-188 50-186-4C-184-76-148-134-70-134z", "leaf", fill="#b9dd7d")
        part = Brush().add(face(name, tone("leaf", LINE), 52, 0, 21, 56, "#bfe085", 28) + blush(-88, 40, 22) + blush(88, 40, 22))
        b.absorb(part, "translate(-70-12)")
        (nightcap if at_night else postmans_cap)(b)
        # the stamp he never lets go of
        cloth(b, "M-196 158Q-196 128-170 128Q-144 128-144 158L-150 186H-190z", "red")
        return cloth(b, box(-170, 208, 96, 44, 9), "wood", detail=shape("M-230 218H-110V240H-230z", tone("purple", BASE)))
    return paint


def presto_stands(name):
    def paint(b):
        b.add(dot(10, 288, 230, "url(#shadow)", 24))
        b.absorb(presto(name, True)(), "translate(0 0)")
    return whole(500, 570, 0, -30, paint)


def ada(name):
    """Hangs from the upper edge; to her, everybody else is upside down."""
    def paint():
        up = Brush(WIDE, HIGH)
        for s in (-1, 1):
            cloth(up, f"M{s * 70} 60C{s * 150} 20 {s * 214} 60 {s * 224} 130C{s * 200} 128 {s * 186} 140 {s * 180} 158C{s * 160} 148 {s * 140} 156 {s * 128} 174C{s * 110} 162 {s * 84} 166 {s * 66} 178z", "briar")
            cloth(up, f"M{s * 40}-96C{s * 50}-190 {s * 110}-240 {s * 150}-236C{s * 166}-170 {s * 150}-90 {s * 108}-50z", "purple", detail=shape(f"M{s * 66}-96C{s * 74}-160 {s * 110}-204 {s * 138}-206C{s * 146}-160 {s * 134}-100 {s * 104}-70z", "#f2b6d8"))
        cloth(up, "M-76 60Q-92 200-52 232H52Q92 200 76 60z", "purple", detail=dot(0, 170, 48, "#d8c4fb", 70))
        for s in (-1, 1):
            cloth(up, f"M{s * 8} 222Q{s * 10} 200 {s * 38} 200Q{s * 68} 200 {s * 68} 226V262H{s * 8}z", "pink")
            cloth(up, circle(s * 38, 214, 15), "cream", line=4.4, rim=6, shade=6)
        cloth(up, "M0-116C88-116 128-66 128-6C128 64 76 104 0 104C-76 104-128 64-128-6C-128-66-88-116 0-116z", "purple")
        up.add(dot(0, 30, 92, "#dcc8fb", 60) + face("glad" if name == "joy" else name, tone("purple", LINE), 52, -4, 27, 58, "#cfb6f8", 22, lamp_eye) + blush(-84, 40, 20) + blush(84, 40, 20))
        up.add(shape("M-9 24Q0 18 9 24Q8 36 0 38Q-8 36-9 24z", INK))
        up.add("".join(dot(x, 112 + abs(x) * -.16, 20, tone("cream", LINE)) for x in range(-84, 85, 28)) + "".join(dot(x, 111 + abs(x) * -.16, 15, "#fff") + dot(x, 111 + abs(x) * -.16, 5, tone("cream", DEEP)) for x in range(-84, 85, 28)))
        return Brush(WIDE, HIGH).absorb(up, "rotate(180)")
    return paint


def downstairs():
    """All that anybody has seen of her."""
    b = Brush(WIDE, HIGH)
    b.defs.append(radial("hole", (.5, "#171030"), (.85, "#241a48"), (1, "#241a48", 0)))
    b.add(dot(0, 0, 226, "url(#hole)"))
    for s in (-1, 1):
        b.add(dot(s * 62, 0, 42, "#fff3a0", 38, ' opacity=".25"') + dot(s * 62, 0, 32, "#ffe773", 29) + dot(s * 58, 2, 15, INK, 19) + dot(s * 58 - 6, -7, 6, "#fff") + stroke(f"M{s * 24}-30Q{s * 62}-50 {s * 100}-24", "#171030", 18))
    return b


# --- Snooze in his suitcase; presents are thrown in between the back and the front

def suitcase_back():
    b = Brush(420, 420)
    cloth(b, "M-186 60L-170-150Q-166-180-138-180H138Q166-180 170-150L186 60z", "brick", detail=f'<path d="M-160 60L-146-134Q-144-154-126-154H126Q144-154 146-134L160 60z" fill="#ffe9cf"/>' + "".join(bloom(x, y, 12, "#f9b9c6", "#fff") for x in range(-120, 121, 48) for y in (-126, -78, -30)))
    return b


def suitcase_front():
    b = Brush(420, 420)
    cloth(b, "M-192 40H192L184 168Q182 190 158 190H-158Q-182 190-184 168z", "brick", detail=stroke("M-120 20V200M120 20V200", tone("wood", DEEP), 28) + stroke("M-196 48H196", tone("brick", SHINE), 9))
    b.add(stroke("M-44 84V66Q-44 56-34 56H34Q44 56 44 66V84", tone("wood", LINE), 20) + stroke("M-44 84V66Q-44 56-34 56H34Q44 56 44 66V84", tone("wood", BASE), 10))
    for x in (-120, 120):
        b.solid(box(x, 84, 40, 34, 7), "gold", line=4.4, rim=7, shade=7)
    b.absorb(Brush().solid(circle(0, 0, 27), "teal", line=4, rim=0, shade=5, detail=stroke("M-10-10H10L-10 10H10", "#fff", 6)), "translate(-62 146) rotate(-14)")
    return b


def snooze(awake):
    def paint():
        b = Brush(380, 300)
        cloth(b, "M96 70Q170 40 166-16Q160-60 118-54Q150-16 84 24z", "orange", fill="#f6ad66")  # his tail
        cloth(b, "M-120 60C-140-40-60-86 20-84C104-82 140-20 134 40Q130 120 0 120Q-104 120-120 60z", "orange", fill="#f6ad66")
        for s in (-1, 1):
            cloth(b, circle(-50 + s * 66, -48, 28), "orange", fill="#f6ad66", detail=dot(-50 + s * 64, -44, 15, "#ffb9b0"))
        cloth(b, "M-50-62C22-62 52-16 48 28C44 78 4 98-50 98C-104 98-144 78-148 28C-152-16-122-62-50-62z", "orange", fill="#fbbd7d", detail=dot(-50, 74, 64, "#fff1dc", 44))
        line = tone("orange", LINE)
        if awake:
            b.add(eye(-84, 18, 15) + eye(-16, 18, 15) + dot(-50, 62, 10, "#6d1c38", 12))
        else:
            b.add(stroke("M-102 18Q-84 34-66 18M-34 18Q-16 34 2 18", line, 7) + stroke("M-62 54Q-56 62-50 56Q-44 62-38 54", line, 6))
        b.add(dot(-50, 40, 11, INK, 8) + blush(-112, 46, 18) + blush(12, 46, 18))
        stripes = "".join(stroke(f"M{-150 + i * 34}-110L{-118 + i * 34}-10", "#fff8ea", 15) for i in range(9))
        cloth(b, "M-138-18C-130-84-60-104 0-106C70-108 128-96 150-52Q160-30 140-26C116-56 70-54 40-18Q-50-52-138-18z", "blue", detail=stripes)
        cloth(b, "M-146-12Q-50-56 46-12Q58 4 44 14Q-50-26-144 14Q-158 4-146-12z", "cream")
        return cloth(b, circle(146, -34, 22), "cream", line=5, rim=9, shade=9)
    return paint


def wakeys_in_bed(mood):
    """Some that have rolled home, under one blanket."""
    eyes = {"neutral": "half", "joy": "shut", "surprise": None}[mood]
    def paint(b):
        b.add(dot(0, 62, 190, "url(#shadow)", 20))
        for animal, x, y, turn, hue in ((chicken, 0, -20, 3, "purple"), (mouse, -92, 0, -9, "red"), (pig, 92, 2, 8, "teal")):
            one = animal()
            if eyes:
                one.absorb(getattr(faces, eyes)(animal.__name__)(), f"scale({1 / .94:.4f})")
            one.solid("M-38-28C-34-66 8-82 42-62C60-50 66-30 62-14Q54-8 48-18C44-36 34-44 24-46Q36-38 38-28Q0-46-38-28z", hue, detail="".join(stroke(f"M{i}-20L{i + 24}-80", "#fff8ea", 8) for i in range(-50, 70, 24)))
            one.solid(circle(56, -8, 10), "cream", line=3, rim=5, shade=5)
            one.solid("M-42-26Q0-48 42-26Q46-18 38-14Q0-32-38-14Q-46-18-42-26z", "cream", line=3, rim=5, shade=5)
            b.absorb(one, f"translate({x} {y}) rotate({turn})")
        patches = "".join(shape(f"M{x} {y}h38v30h-38z", tone(("gold", "leaf", "pink", "ice")[(i + j * 2) % 4], LIGHT)) for j, y in enumerate((30, 60)) for i, x in enumerate(range(-172, 170, 38)))
        b.solid("M-160 46Q-132 26-94 40Q-44 20 0 34Q44 18 94 42Q134 26 160 46Q172 66 156 70H-156Q-172 66-160 46z", "cream", detail=patches + "".join(stroke(f"M{x} 20V80", "#fffdf6", 3, ' stroke-dasharray="6 7"') for x in range(-134, 170, 38)))
    return whole(360, 180, 0, 10, paint)


def snooze_at_the_party(awake):
    def paint(b):
        b.add(dot(0, 190, 230, "url(#shadow)", 24))
        b.absorb(suitcase_back(), "translate(0 0)").absorb(snooze(awake)(), "translate(4-18) scale(.84)").absorb(suitcase_front(), "translate(0 0)")
    return whole(470, 420, 0, 0, paint)


def sock():
    """What the boxes of the first room have lost; hides on its boards."""
    b = Brush()
    b.solid("M-26-50Q-26-56-20-56H16Q22-56 22-50V-2L46 20Q60 36 46 48Q32 58 16 48L-18 22Q-26 14-26 4z", "pink", line=3.8,
            detail=stroke("M-40-18H40M-40 2H30", "#fff8ea", 10) + dot(-24, 22, 19, tone("teal", BASE)) + dot(48, 40, 20, tone("teal", BASE)) + shape("M-40-60H40V-38H-40z", tone("teal", LIGHT)))
    b.gloss(-14, -28, 4, 15, 0, .6)
    return b


def present(hue, ribbon):
    def paint():
        b = Brush(140)
        cloth(b, box(0, 16, 96, 82, 11), hue, line=5, rim=9, shade=12, detail=shape("M-11-40H11V70H-11z", tone(ribbon, LIGHT)))
        cloth(b, box(0, -22, 112, 28, 9), hue, line=5, rim=8, shade=8, detail=shape("M-11-40H11V0H-11z", tone(ribbon, LIGHT)))
        for s in (-1, 1):
            b.solid(f"M0-36C{s * 10}-66 {s * 44}-66 {s * 42}-48C{s * 40}-34 {s * 16}-32 0-36z", ribbon, line=4.4, rim=6, shade=6)
        return b
    return paint


USUAL = ("neutral", "joy", "surprise")
PICTURES = {
    "pieces/odd_sock": sock,
    **{f"people/bramble_{quills}_{mood}": bramble(quills)(mood) for quills in ("pillow", "topknot", "firework") for mood in (*USUAL, "discontent", "anxiety", "lose")},
    **{f"people/gustav_{mood}": gustav(mood) for mood in (*USUAL, "anxiety")}, "people/gustav_asleep": gustav_asleep,
    **{f"people/gustav_gloves_{mood}": gustav(mood, True) for mood in ("neutral", "joy")}, **{f"people/gustav_stands_{mood}": gustav_stands(mood) for mood in USUAL},
    **{f"people/clementine_{mood}": clementine(mood) for mood in (*USUAL, "interrogative")},
    **{f"people/presto_{mood}": presto(mood) for mood in (*USUAL, "frustration")}, **{f"people/presto_stands_{mood}": presto_stands(mood) for mood in USUAL},
    **{f"people/bramble_{quills}_hugged": hug(quills) for quills in ("pillow", "topknot", "firework")},
    **{f"people/bramble_pyjamas_{mood}": bramble_pyjamas(mood) for mood in USUAL}, **{f"people/ada_{mood}": ada(mood) for mood in USUAL}, "people/downstairs_hide": downstairs,
    "people/suitcase_back": suitcase_back, "people/suitcase_front": suitcase_front, "people/snooze_asleep": snooze(False), "people/snooze_awake": snooze(True),
    **{f"people/wakeys_party_{mood}": wakeys_in_bed(mood) for mood in USUAL}, **{f"people/snooze_party_{mood}": snooze_at_the_party(mood == "surprise") for mood in USUAL},
    **{f"people/present_{i + 1}": present(*hues) for i, hues in enumerate((("red", "gold"), ("teal", "pink"), ("purple", "gold"), ("gold", "red")))},
}
