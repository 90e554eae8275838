"""What a stranger sees first: the house that sleeps under its nightcap, the sun that wakes it, and the wallpaper that
rolls down between one scene and the next."""
from box_room import bloom, cloth
from brush import *
from hud import button, sign

def sky():
    """From the top of the night to the first light behind the hills; stretched over every screen."""
    b = Brush(32, 1440)
    b.defs.append(linear("night-sky", (0, "#171340"), (.26, "#2c2566"), (.42, "#5b4793"), (.53, "#a9699f"), (.62, "#f0a08c"), (1, "#ffd59a")))
    return b.add(shape("M-16-720H16V720H-16z", "url(#night-sky)"))


def stars():
    b = Brush(1920, 700)
    for i in range(110):
        x, y, r = (i * 397) % 1900 - 950, (i * 211 + i * i * 7) % 680 - 340, (2, 2.6, 3.4, 5.4)[i % 4]
        fade = round((1 - (y + 340) / 760) * (.95 if i % 3 else .6), 2)
        b.add(dot(x, y, r, "#fff6d0" if i % 5 else "#c9c4ff", more=f' opacity="{fade}"'))
    for x, y, r in ((-700, -210, 17), (-250, -290, 12), (300, -170, 14), (780, -260, 18), (560, -40, 10), (-860, 30, 11)):
        b.add(f'<path d="M{x} {y - r * 1.6}Q{x} {y} {x + r * 1.6} {y}Q{x} {y} {x} {y + r * 1.6}Q{x} {y} {x - r * 1.6} {y}Q{x} {y} {x} {y - r * 1.6}z" fill="#fff6d0" opacity=".9"/>')
    return b


def moon():
    """Nobody is up but her, and she is half asleep."""
    b = Brush(420)
    b.defs += [radial("moonshine", (.35, "#fff2c4", .55), (1, "#fff2c4", 0)), radial("moon", (0, "#fffdf0"), (.7, "#ffeebb"), (1, "#f3cd84"), at=(.35, .28), radius=.85)]
    b.add(dot(0, 0, 208, "url(#moonshine)"))
    b.add(dot(0, 0, 112, "url(#moon)") + dot(52, 48, 20, "#f0cf90", more=' opacity=".55"') + dot(-64, -52, 13, "#f0cf90", more=' opacity=".55"') + dot(14, -76, 9, "#f0cf90", more=' opacity=".5"'))
    line = "#a9793d"
    b.add(stroke("M-58 2Q-40 20-22 2M20 2Q38 20 56 2", line, 7) + stroke("M-12 42Q0 54 14 42", line, 6) + blush(-66, 30, 16) + blush(64, 30, 16))
    return b


def hills(near):
    def paint():
        b = Brush(1920, 460)
        if not near:
            b.defs.append(linear("far-hill", (0, "#6d56a0"), (1, "#4c3c84")))
            b.add(shape("M-960-70C-800-190-560-200-380-90C-200-190 60-230 300-100C520-200 780-180 960-80V230H-960z", "url(#far-hill)"))
            for x, y, s in ((-760, -120, 1), (-690, -128, .8), (-250, -108, .9), (560, -132, 1), (630, -140, 1.2), (700, -128, .8)):
                b.add(f'<g transform="translate({x} {y}) scale({s})">' + shape("M-7 20V-10H7V20z", "#43357a") + dot(0, -36, 34, "#56458f") + dot(-9, -45, 21, "#6a57a6") + "</g>")
            return b
        b.defs.append(linear("near-hill", (0, "#4c6f6e"), (.35, "#33525c"), (1, "#1f2c4c")))
        b.add(shape("M-960-20C-700-130-420-140-120-60C200-150 620-150 960-30V230H-960z", "url(#near-hill)"))
        b.add(stroke("M-960-18C-700-128-420-138-120-58C200-148 620-148 960-28", "#8fb59a", 7, ' opacity=".55"'))
        for i in range(64):
            x = i * 30 - 945 + (i * 13) % 17
            y = 10 + (i * 67) % 190
            b.add(stroke(f"M{x - 8} {y}Q{x - 6} {y - 14} {x - 13} {y - 22}M{x} {y}V{y - 28}M{x + 8} {y}Q{x + 6} {y - 14} {x + 13} {y - 20}", "#5f8a82", 4, ' opacity=".55"'))
        return b
    return paint


def shut_eye(x):
    """A window whose blind is down; its hem has lashes."""
    frame = box(x, 96, 128, 150, 58)
    lashes = "".join(stroke(f"M{x + dx} {122 - abs(dx) * .16:g}L{x + dx * 1.3:g} {143 - abs(dx) * .2:g}", "#5a2b5e", 7) for dx in (-40, -20, 0, 20, 40))
    pane = shape(box(x, 96, 100, 122, 46), "#8d74b8")
    blind = shape(f"M{x - 60} 10H{x + 60}V110Q{x} 134 {x - 60} 110z", "#ff9fb5") + "".join(shape(f"M{x + i * 26 - 7} 10h13v{110 - abs(i) * 5}h-13z", "#ffc2cf") for i in (-2, -1, 0, 1, 2))
    return frame, f'<g clip-path="url(#eye{x + 200})">{pane}{blind}</g>' + stroke(f"M{x - 50} 109Q{x} 133 {x + 50} 109", "#5a2b5e", 8) + lashes


def house(awake):
    """Five More Minutes. The roof is a nightcap, the windows are eyes, the door snores."""
    def paint():
        b = Brush(980, 960)
        b.defs += [linear("plaster-night", (0, "#fbe6d0"), (.5, "#e9c4c0"), (1, "#b98fb4"), to=(1, .6)), linear("cap", (0, "#7cb6f4"), (.6, "#3f7fd6"), (1, "#2b57a8"), to=(1, .5)),
                   radial("lamp", (0, "#fff4b8", .95), (.4, "#ffd98a", .5), (1, "#ffd98a", 0)), linear("hall", (0, "#ffc96f"), (1, "#ffeeb0"))]
        line = "#5a2b5e"
        b.add(dot(0, 424, 400, "#161238", 34, ' opacity=".45"'))
        chimney = Brush()
        cloth(chimney, "M-246-430H-158V-170H-246z", "brick", outline=line, detail=stroke("M-250-388H-150M-250-346H-150M-250-304H-150M-200-430V-388M-222-388V-346M-180-388V-346", "#a8452f", 5))
        cloth(chimney, box(-202, -436, 114, 32, 9), "brick", outline=line)
        b.absorb(chimney, "translate(0 0)")
        cloth(b, "M-262-80H258Q262 180 284 420H-280Q-256 180-262-80z", "cream", fill="url(#plaster-night)", outline=line,
              detail="".join(stroke(f"M{x} {y}h{w}", "#b98fb4", 8, ' opacity=".5"') for x, y, w in ((-240, 240, 46), (-232, 262, 30), (190, 300, 54), (206, 322, 30), (-20, 20, 40), (-250, 380, 40))))
        for x in (-120, 120):  # the eyes
            b.defs.append(f'<clipPath id="eye{x + 200}"><path d="{box(x, 96, 100, 122, 46)}"/></clipPath>')
            frame, lid = shut_eye(x)
            b.solid(frame, "wood", line=6, rim=8, shade=10, fill="#f7dcc0", outline=line)
            if awake:
                b.add(shape(box(x, 96, 100, 122, 46), "#fff3c4") + dot(x + 4, 104, 34, INK, 40) + dot(x - 8, 88, 14, "#fff") + dot(x + 17, 122, 7, "#fff"))
                b.add(f'<g clip-path="url(#eye{x + 200})">' + shape(f"M{x - 60} 20H{x + 60}V62Q{x} 36 {x - 60} 62z", "#ff9fb5") + "</g>" + stroke(f"M{x - 49} 62Q{x} 36 {x + 49} 62", line, 7))
            else:
                b.add(lid)
            hue = ("#f9b9c6", "#ffe27a", "#c9c4ff")
            b.solid(box(x, 204, 152, 30, 10), "wood", line=5, rim=6, shade=8, outline=line)  # cheeks are flower boxes
            b.add("".join(bloom(x - 54 + i * 27, 190 - (i % 2) * 7, 15, hue[i % 3], "#fff8ea") for i in range(5)))
        b.solid(circle(0, 176, 22), "gold", line=5, rim=7, shade=8, outline=line)  # the nose is a lamp
        b.add(dot(0, 176, 74, "url(#lamp)"))
        b.solid("M-66 420V306A66 66 0 0 1 66 306V420z", "wood", line=7, rim=8, shade=10, fill="#8e5230", outline=line)
        b.add(shape("M-50 420V308A50 50 0 0 1 50 308V420z", "url(#hall)"))
        b.solid("M-50 420V308A50 50 0 0 1 12 262V420z", "teal", line=5, rim=6, shade=9, outline=line, detail=stroke("M-34 316V400M-12 300V400", "#149287", 6))
        b.add(dot(2, 352, 6, "#ffe773"))
        cloth(b, "M-92 414H92L110 440H-110z", "stone", outline=line)
        cap = "M-300-70C-290-250-170-420 50-420C260-420 392-290 420-60C424-30 386-22 372-48C350-120 318-176 276-196C300-150 306-110 304-70z"
        stripes = "".join(stroke(f"M{-330 + i * 92} 0C{-290 + i * 88}-170 {-180 + i * 80}-330 {i * 62 - 40}-470", "#eaf4ff", 34, ' opacity=".92"') for i in range(9))
        cloth(b, cap, "blue", fill="url(#cap)", outline="#173f86", detail=stripes + stroke("M276-196C250-250 200-290 150-300", "#173f86", 7, ' opacity=".6"'))
        cloth(b, "M-312-96Q0-168 312-96Q338-60 308-30Q0-100-308-30Q-338-60-312-96z", "cream", outline="#8c6a58", detail="".join(dot(-300 + i * 40, -66 - 34 * math.cos((i - 7.5) / 7.5 * 1.5) + 14, 5, "#dcc0a4") for i in range(16)))
        b.solid(bumps(400, -34, 46, 11, .1), "cream", line=6, rim=10, shade=12)
        plate = Brush()
        plate.solid(box(0, 0, 62, 54, 12), "gold", line=5, rim=6, shade=8, outline=line)
        plate.add(stroke("M10-14H-8L-10-2Q12-6 11 6Q8 17-10 13", "#7a4310", 6))
        b.absorb(plate, "translate(150 300) rotate(7)")
        return b
    return paint


def title_board():
    """Hangs from the upper edge of the screen on two ropes; the game's name stands on it."""
    b = Brush(1000, 420)
    for x in (-330, 330):
        b.add(stroke(f"M{x}-214V-96", "#57301f", 17) + stroke(f"M{x}-214V-96", "#dfa468", 9) + stroke(f"M{x}-214V-96", "#8e5230", 9, ' stroke-dasharray="2 15"'))
    cloth(b, "M-456-92Q-464-112-440-114C-260-124 240-124 440-110Q462-108 458-88L448 118Q446 138 424 140C200 152-220 152-424 136Q-446 134-448 114z", "wood",
          detail="".join(stroke(f"M-470 {y}C-200 {y - 14} 200 {y + 10} 470 {y - 6}", "#a8683a", 5, ' opacity=".55"') for y in (-60, -8, 44, 96)))
    b.add(f'<path d="M-424-72Q-428-84-414-86C-240-94 230-94 416-82Q428-80 426-68L418 96Q416 108 402 110C190 120-210 120-404 106Q-418 104-418 92z" fill="url(#paper)" stroke="#8e5230" stroke-width="5"/>')
    for x, y, r, colour in ((-450, -96, 30, "#fffdf6"), (-404, -122, 22, "#ffb3c8"), (-470, -46, 20, "#ffe27a"), (452, 112, 30, "#ffb3c8"), (404, 140, 22, "#fffdf6"), (472, 64, 19, "#c9c4ff")):
        b.add(bloom(x, y, r + 3, "#8c6a58") + bloom(x, y, r, colour))
    for x in (-330, 330):
        b.solid(circle(x, -98, 13), "gold", line=4, rim=5, shade=6)
    return b


def dawn_bar():
    b = Brush(960, 64)
    b.border = (32, 0, 32, 0)
    return b.add(f'<path d="{box(0, 0, 952, 56, 28)}" fill="#171340"/><path d="{box(0, 0, 940, 44, 22)}" fill="#3a3073"/>')


def dawn_fill():
    """The longer it gets, the more morning there is."""
    b = Brush(936, 40)
    b.defs.append(linear("morning", (0, "#7a5fb8"), (.3, "#d9719b"), (.62, "#ffa56b"), (1, "#ffe773"), to=(1, 0)))
    b.solid(box(0, 0, 934, 38, 19), "gold", line=0, rim=7, shade=0, fill="url(#morning)")
    return b.add(f'<path d="{box(0, -8, 900, 8, 4)}" fill="#fff" opacity=".35"/>')


def sun_way():
    """The way on which the player draws the sun over the hills."""
    b = Brush(1000, 190)
    b.defs += [linear("day-comes", (0, "#2c2566"), (.3, "#8a5aa6"), (.58, "#f59b86"), (.8, "#ffd98a"), (1, "#a9dcee"), to=(1, 0)), f'<clipPath id="way"><path d="{box(0, 0, 952, 140, 70)}"/></clipPath>']
    b.add(f'<path d="{box(0, 6, 992, 176, 88)}" fill="{INK}" opacity=".25"/>')
    b.solid(box(0, 0, 984, 172, 86), "wood", line=5, rim=9, shade=10)
    scene = shape("M-500-80H500V80H-500z", "url(#day-comes)")
    scene += "".join(dot(x, y, r, "#fff6d0", more=' opacity=".9"') for x, y, r in ((-430, -34, 4), (-380, 6, 3), (-330, -44, 5), (-280, -12, 3), (-226, -40, 3.4), (-452, 10, 3)))
    scene += shape("M-500 50C-400 14-300 14-210 46C-110 10 20 8 110 44C220 6 380 4 500 40V90H-500z", "#4f3f7c", ' opacity=".55"')
    scene += shape("M-100 90C20 40 250 26 500 50V90z", "#7dbb5e", ' opacity=".85"') + "".join(bloom(x, y, 9, c) for x, y, c in ((250, 58, "#fffdf6"), (330, 52, "#ffb3c8"), (400, 60, "#fffdf6"), (180, 64, "#ffe27a")))
    return b.add(f'<g clip-path="url(#way)">{scene}</g><path d="{box(0, 0, 952, 140, 70)}" fill="none" stroke="#57301f" stroke-width="5"/>')


def sun():
    """The thing to draw. She would rather not, either."""
    b = Brush(200)
    b.defs.append(radial("sunbeams", (.5, "#fff2a0", .8), (1, "#fff2a0", 0)))
    b.add(dot(0, 0, 98, "url(#sunbeams)"))
    b.add("".join(f'<path d="M-11-62L0-90L11-62z" fill="#ffc531" stroke="{tone("gold", LINE)}" stroke-width="4" stroke-linejoin="round" transform="rotate({a})"/>' for a in range(0, 360, 30)))
    b.solid(circle(0, 0, 60), "gold", line=5, rim=11, shade=14)
    line = tone("gold", LINE)
    b.add(stroke("M-38-2Q-26 11-14-2", line, 7) + dot(24, 1, 10, INK, 12) + dot(21, -4, 4.4, "#fff") + stroke("M12-14Q24-22 37-13", line, 6))
    b.add(stroke("M-10 24Q2 34 14 23", line, 6) + blush(-40, 18, 11) + blush(42, 18, 11))
    return b


# --- the curtain

STRIPS = {"ferns": ("#e4f1c4", "#cfe3ab"), "stars": ("#5a57ab", "#4b4796"), "jam": ("#fff1dd", "#f8dcc4")}


def strip(kind):
    """One length of wallpaper, as the house has them in store; its seams meet those of its neighbours."""
    def paint():
        b = Brush(384, 1440)
        b.defs.append(linear("paper-light", (0, STRIPS[kind][0]), (1, STRIPS[kind][1]), to=(1, 0)))
        b.add(shape("M-192-720H192V720H-192z", "url(#paper-light)"))
        if kind == "ferns":
            for row in range(11):
                for column in range(3):
                    x, y, turn = column * 128 - 128 + (32 if row % 2 else -32), row * 138 - 680, (18 if (row + column) % 2 else -18)
                    fronds = "".join(f"M0 {t}Q{s * (36 - abs(t) * .42):.0f} {t - 6} {s * (40 - abs(t) * .46):.0f} {t - 20}" for t in range(-44, 45, 16) for s in (-1, 1))
                    b.add(f'<g transform="translate({x} {y}) rotate({turn}) scale(.92)">' + stroke("M0 56V-56" + fronds, "#a3c87a" if column % 2 else "#b6d592", 8) + "</g>")
        elif kind == "stars":
            for i in range(60):
                x, y, r = (i * .618) % 1 * 330 - 165, i * 23.6 - 700, (6, 9, 16)[i % 3]
                colour = "#ffe27a" if i % 3 else "#c9c4ff"
                b.add(f'<path d="{star(x, y, r, r * .5, 5, -90 + i * 17)}" fill="{colour}" stroke="{colour}" stroke-width="{r * .4:g}" stroke-linejoin="round" opacity="{.95 if i % 3 == 2 else .6}"/>')
        else:
            for x in (-128, 0, 128):
                b.add(shape(f"M{x - 34}-720H{x + 34}V720H{x - 34}z", "#f49aa8", ' opacity=".75"') + shape(f"M{x - 34}-720H{x - 24}V720H{x - 34}z", "#fff", ' opacity=".35"'))
            for i in range(20):
                x, y = (-64, 64)[i % 2], i * 74 - 700
                b.add(dot(x, y, 14, "#e0566f") + dot(x - 4, y - 4, 4.4, "#fff", more=' opacity=".7"') + stroke(f"M{x} {y - 14}Q{x + 2} {y - 26} {x + 13} {y - 28}", "#7cae57", 4.4))
        return b.add(shape("M-192-720h7V720h-7z", "#fff", ' opacity=".45"') + shape("M185-720h7V720h-7z", INK, ' opacity=".16"'))
    return paint


def strip_roll():
    """What is left on the roll, with the shadow that it throws on the wall."""
    b = Brush(400, 150)
    b.defs += [linear("cast", (0, INK, .42), (1, INK, 0)), linear("paper-roll", (0, "#ffffff"), (.35, "#fbeedd"), (.75, "#d9bfb0"), (1, "#a98a94"))]
    b.add(shape("M-192 20H192V74H-192z", "url(#cast)"))
    b.add(shape("M-192-36Q-196-38-196-30V24Q-196 34-190 34H190Q196 34 196 24V-30Q196-38 192-36z", "url(#paper-roll)", ' stroke="#8c6a58" stroke-width="4"'))
    return b.add(stroke("M-188-16H188", "#fff", 5, ' opacity=".8"'))


def vignette():
    """Dims the corners; stretched over every screen."""
    b = Brush(480, 270)
    b.defs.append(radial("dim-corners", (.45, "#1c1538", 0), (.8, "#1c1538", .34), (1, "#1c1538", .62), radius=.72))
    return b.add(shape("M-240-135H240V135H-240z", "url(#dim-corners)"))


def hole(path, width=200):
    """What a highlight leaves open; it takes the size of the thing in it."""
    def paint():
        b = Brush(width, 200)
        return b.add(shape(path, "#fff"))
    return paint


def loudness(mark, isOn):
    def paint():
        b = Brush(112)
        hue = "teal" if isOn else "slate"
        b.solid(circle(0, 0, 50), hue, line=4, rim=8, shade=9)
        b.add(mark)
        return b if isOn else b.add(sign("M-30 26L30-26", 8))
    return paint


SPEAKER = sign("M-28-9H-18L-2-22V22L-18 9H-28z", 8, True)
WAVES = sign("M12-12Q20 0 12 12M22-20Q36 0 22 20", 6)
NOTE = sign("M-10 16V-18L20-24V10", 7) + "".join(dot(x, y, 10, "#fff", 8) for x, y in ((-18, 17), (12, 11)))


def sound_sign(isOn):
    def paint():
        b = loudness(SPEAKER, isOn)()
        return b.add(WAVES) if isOn else b
    return paint


PICTURES = {
    "screens/hole_square": hole(box(0, 0, 200, 200, 44)), "screens/hole_wide": hole(box(0, 0, 500, 200, 84), 500), "screens/hole_circle": hole(circle(0, 0, 100)),
    "hud/sound_on": sound_sign(True), "hud/sound_off": sound_sign(False), "hud/music_on": loudness(NOTE, True), "hud/music_off": loudness(NOTE, False),
    "hud/button_info": button("blue", 112, 112, 44, sign("M0-18V-17.9M0-1V19", 12)),
    "screens/vignette": vignette, "screens/night_sky": sky, "screens/night_stars": stars, "screens/night_moon": moon,
    "screens/night_hills": hills(False), "screens/night_garden": hills(True),
    "screens/house_asleep": house(False), "screens/house_awake": house(True), "screens/title_board": title_board,
    "screens/dawn_bar": dawn_bar, "screens/dawn_fill": dawn_fill, "screens/sun_way": sun_way, "screens/sun": sun,
    **{f"screens/wallpaper_{kind}": strip(kind) for kind in STRIPS}, "screens/wallpaper_roll": strip_roll,
}
