"""The rooms of the house on their cards: doors with light below them, and the roof."""
from brush import *
from screens import sun

WIDTH, HEIGHT = 560, 430
ALL = f"M{-WIDTH // 2}{-HEIGHT // 2}H{WIDTH // 2}V{HEIGHT // 2}H{-WIDTH // 2}z"


def door(wall, hue, sign):
    def paint():
        b = Brush(WIDTH, HEIGHT)
        b.defs += [linear("hall", (0, tone(wall, BASE)), (1, tone(wall, DEEP))), radial("light-below", (0, "#fff2a0", .95), (1, "#fff2a0", 0))]
        b.add(shape(ALL, "url(#hall)") + "".join(shape(f"M{x}-215h5V150h-5z", tone(wall, DEEP), ' opacity=".35"') for x in range(-250, 280, 62)))
        b.add(shape(f"M-280 150H280V215H-280z", tone("wood", DEEP)) + shape("M-280 150H280V160H-280z", tone("wood", LIGHT)))
        b.solid(box(0, -18, 250, 346, 18), "wood", line=5)
        b.solid(box(0, -12, 206, 322, 10), hue, line=4, detail="".join(stroke(box(x, y, 68, 104, 8), tone(hue, DEEP), 6, ' opacity=".6"') for x in (-44, 44) for y in (66,)))
        b.add(dot(76, 14, 11, tone("gold", BASE), more=f' stroke="{tone("gold", LINE)}" stroke-width="4"') + dot(73, 11, 3.5, "#fff"))
        b.add(dot(0, 158, 170, "url(#light-below)", 34))
        return sign(b)
    return paint


def clock(b):
    b.solid(circle(0, -78, 44), "gold", line=4)
    b.add(dot(0, -78, 31, WHITE) + stroke("M0-78V-98M0-78L13-70", INK, 6))
    return b.add(mirrored(lambda side: dot(side * 30, -122, 14, tone("red", BASE), more=f' stroke="{tone("red", LINE)}" stroke-width="4"')))


def wreath(b):
    for i in range(16):
        a = math.tau * i / 16
        b.add(dot(48 * math.cos(a), -78 + 48 * math.sin(a), 17, tone("leaf", (BASE, DEEP, LIGHT)[i % 3])))
    for i in range(5):
        a = math.tau * i / 5 - .6
        b.add(dot(48 * math.cos(a), -78 + 48 * math.sin(a), 9, tone("red", BASE), more=f' stroke="{tone("red", LINE)}" stroke-width="3"'))
    return b.add(shape("M0-30L-30-10L-24-44zM0-30L30-10L24-44z", tone("red", BASE), f' stroke="{tone("red", LINE)}" stroke-width="4" stroke-linejoin="round"'))


def porthole(b):
    b.solid(circle(0, -78, 54), "gold", line=4)
    b.solid(circle(0, -78, 38), "ice", line=3, fill="url(#globe)")
    return b.add(dot(-8, -70, 20, "#fff", 12, ' opacity=".8"') + dot(14, -84, 14, "#fff", 9, ' opacity=".7"'))


def steaming(b):
    return porthole(b).add("".join(dot(x, y, r, "#fff", more=' opacity=".5"') for x, y, r in ((-120, 120, 34), (-84, 138, 28), (104, 128, 36), (70, 142, 24))))


def sign_of(wall, sign):
    """The room's sign alone, for lists."""
    def paint():
        b = Brush(196)
        b.solid(box(0, 0, 172, 172, 42), wall, line=5, rim=8, shade=10)
        return b.absorb(sign(Brush()), "translate(0 96) scale(1.2)")
    return paint


def roof_at_night():
    """Nobody has been up there yet."""
    b = Brush(WIDTH, HEIGHT)
    b.defs.append(linear("late", (0, "#1a163f"), (1, "#4a4391")))
    b.add(shape(ALL, "url(#late)") + "".join(dot(x, y, r, "#fff", more=' opacity=".7"') for x, y, r in ((-220, -170, 3), (-120, -190, 2.5), (-30, -150, 3), (90, -185, 2.5), (200, -160, 3), (-190, -90, 2), (236, -70, 2))))
    tiles = "".join(shape(f"M{x} {y}q26 34 52 0z", tone("night", (BASE, DEEP)[(i + row) % 2]), f' stroke="{tone("night", LINE)}" stroke-width="3"')
                    for row, y in enumerate(range(20, 220, 30)) for i, x in enumerate(range(-300 - 26 * (row % 2), 300, 52)))
    b.add(shape("M-280 10H280V215H-280z", tone("night", DEEP)) + tiles)
    b.solid(box(-176, -34, 66, 130, 6), "slate", line=5)
    b.solid(box(-176, -100, 88, 24, 8), "slate", line=5)
    b.solid("M-84 160V10H84V160z", "slate", line=5)
    for s in (-1, 1):  # its shutters
        b.solid(box(s * 33, 84, 60, 128, 5), "briar", line=4, detail="".join(stroke(f"M{s * 33 - 18} {y}H{s * 33 + 18}", tone("briar", LINE), 6, ' opacity=".7"') for y in range(40, 140, 18)))
    b.solid("M-122 26L0-76L122 26L100 44L0-40L-100 44z", "night", line=5)
    b.add(dot(0, 88, 8, tone("gold", DEEP), more=f' stroke="{tone("gold", LINE)}" stroke-width="3"'))
    return b


def roof():
    """A groove across it, and in it the sun that the player draws across."""
    b = Brush(WIDTH, HEIGHT)
    b.defs += [linear("dawn", (0, "#4a4391"), (.55, "#c77fa8"), (1, "#ffd08a")), radial("warm", (0, "#fff2a0", .9), (1, "#fff2a0", 0))]
    b.add(shape(ALL, "url(#dawn)") + "".join(dot(x, y, r, "#fff", more=' opacity=".8"') for x, y, r in ((-220, -170, 3), (-120, -190, 2.5), (-30, -150, 3), (90, -185, 2.5), (200, -160, 3), (150, -120, 2))))
    tiles = "".join(shape(f"M{x} {y}q26 34 52 0z", tone("brick", (BASE, LIGHT)[(i + row) % 2]), f' stroke="{tone("brick", LINE)}" stroke-width="3"')
                    for row, y in enumerate(range(20, 220, 30)) for i, x in enumerate(range(-300 - 26 * (row % 2), 300, 52)))
    b.add(shape("M-280 10H280V215H-280z", tone("brick", DEEP)) + tiles)
    b.add(stroke("M-280 66Q0 96 280 66", tone("brick", LINE), 46) + stroke("M-280 70Q0 100 280 70", tone("gold", LIGHT), 14, ' opacity=".5"'))
    b.add(dot(96, 30, 130, "url(#warm)"))
    return b.absorb(sun(), "translate(96 12) rotate(14) scale(.95)")


def photo():
    b = Brush(560, 430)
    b.border = [40, 40, 40, 40]
    return b.add(shape(box(0, 0, 560, 430, 30), "#fff"))


def dusk():
    """Along a photo's lower edge, so that words can be read there."""
    b = Brush(548, 130)
    b.defs.append(linear("dusk", (0, tone("briar", LINE), 0), (.45, tone("briar", LINE), .55), (1, tone("briar", LINE), .85)))
    return b.add(shape("M-274-65H274V35Q274 65 244 65H-244Q-274 65-274 35z", "url(#dusk)"))


PICTURES = {"house/room_icon_0": door("night", "leaf", clock), "house/room_icon_1": door("briar", "red", wreath),
            "house/room_icon_2": door("stone", "teal", steaming), "house/room_icon_cs": roof_at_night, "house/roof": roof, "house/photo": photo, "house/photo_dusk": dusk,
            "house/room1_icon": sign_of("night", clock), "house/room2_icon": sign_of("briar", wreath), "house/room3_icon": sign_of("stone", porthole)}
