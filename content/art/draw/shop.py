"""Presto's shop: what he stands in, what he sells, and the parcels of the offers. All of it was sent by express."""
from bonuses import PICTURES as BONUSES
from box_room import cloth, shade_under
from brush import *
from hud import PAPER, PICTURES as HUD, endless
from people import sock
from room_hud import crystal
from pre_boosters import PRE_BOOSTERS

KRAFT, STRING = "#e2b27c", "#b5483a"


def scene(*placed, width=320, height=280):
    """Things before each other, each with its place and size."""
    def paint():
        b = Brush(width, height)
        b.add(shade_under(width * .8, height / 2 - 22))
        for thing, where in placed:
            b.absorb(thing(), where)
        return b
    return paint


def parcel(w, h, string="red", stamp="teal"):
    """Wrapped, tied, stamped, and late."""
    def paint():
        b = Brush(w + 60, h + 60)
        lines = f"M-9 {-h / 2:g}H9V{h / 2:g}H-9zM{-w / 2:g} {-h * .16 - 8:g}H{w / 2:g}V{-h * .16 + 8:g}H{-w / 2:g}z"
        cloth(b, box(0, 0, w, h, 12), "wood", fill=KRAFT, line=4.6, rim=10, shade=15, detail=shape(lines, tone(string, BASE)))
        for s in (-1, 1):
            b.solid(f"M0 {-h * .16:g}C{s * 8} {-h * .16 - 30:g} {s * 38} {-h * .16 - 26:g} {s * 34} {-h * .16 - 8:g}C{s * 30} {-h * .16 + 6:g} {s * 12} {-h * .16 + 6:g} 0 {-h * .16:g}z", string, line=3.6, rim=5, shade=5)
        x, y = -w / 2 + 30, h / 2 - 28
        b.add(f'<path d="{box(x, y, 34, 30, 3)}" fill="#fff8ea" stroke="#8c6a58" stroke-width="2.6"/>' + dot(x, y, 9, tone(stamp, BASE)))
        return b.add(stroke(f"M{x + 20:g} {y - 8:g}q7-7 14 0t14 0M{x + 20:g} {y + 2:g}q7-7 14 0t14 0", "#7a4d36", 3, ' opacity=".7"'))
    return paint


def sack():
    b = Brush(240, 260)
    cloth(b, "M-60-74C-104-30-112 40-96 92Q-90 114-66 114H66Q90 114 96 92C112 40 104-30 60-74z", "wood", fill="#ecd2a4",
          detail=stroke("M-70-10C-84 30-84 70-74 104M70-10C84 30 84 70 74 104", "#c79a62", 7, ' opacity=".6"'))
    cloth(b, "M-66-92Q0-112 66-92Q74-72 62-64Q0-82-62-64Q-74-72-66-92z", "wood", fill="#f6e2bc", rim=7, shade=8)
    b.add(stroke("M-64-68Q0-86 64-68", STRING, 9) + f'<path d="{box(0, 32, 92, 58, 8)}" fill="#fff8ea" stroke="{STRING}" stroke-width="5"/>')
    return b.add(stroke("M-26 20L0 38L26 20M-30 48V16H30V48z", STRING, 5))


def cart():
    b = Brush(300, 160)
    b.add(stroke("M118-18L150-54", tone("wood", LINE), 15) + stroke("M118-18L150-54", tone("wood", BASE), 8))
    cloth(b, "M-124-34H124L104 34Q102 42 92 42H-92Q-102 42-104 34z", "red", detail=stroke("M-130-8H130M-130 18H130", tone("red", DEEP), 5, ' opacity=".6"'))
    for x in (-64, 64):
        b.solid(circle(x, 46, 27), "wood", line=4.6, rim=6, shade=8, detail=stroke(f"M{x - 24} 46H{x + 24}M{x} 22V70", tone("wood", DEEP), 5))
        b.solid(circle(x, 46, 8), "gold", line=3, rim=3, shade=3)
    return b


def endless_life():
    b = Brush(220)
    b.absorb(HUD["hud/life"](), "scale(1.62)")
    return b.add(endless())


def two_socks():
    return Brush(220).absorb(sock(), "translate(34-14) rotate(10) scale(1.25)").absorb(sock(), "translate(-32 18) rotate(-12) scale(1.35)")


def more_moves():
    """Five more minutes, once in a useful way."""
    b = Brush(300, 250)
    b.absorb(HUD["hud/moves_badge"](), "scale(1.4)")
    for s in (-1, 1):
        b.add(stroke(f"M{s * 108}-62Q{s * 136} 0 {s * 108} 62", tone("gold", LINE), 15) + stroke(f"M{s * 108}-62Q{s * 136} 0 {s * 108} 62", tone("gold", LIGHT), 7))
    return b


def table():
    b = Brush(340, 180)
    for x in (-112, 112):
        cloth(b, box(x, 36, 26, 108, 9), "wood", line=4.6, rim=7, shade=9)
    return cloth(b, box(0, -24, 300, 38, 15), "wood", detail=stroke("M-150-24H150", tone("wood", DEEP), 4, ' opacity=".5"'))


def open_box(w, h, hue):
    """What stands in it is drawn before."""
    def paint():
        b = Brush(w + 80, h + 80)
        for s in (-1, 1):
            b.solid(f"M{s * w * .5:g} {-h / 2:g}L{s * (w * .5 + 34):g} {-h / 2 - 26:g}L{s * (w * .5 + 44):g} {-h / 2 + 2:g}L{s * w * .5:g} {-h / 2 + 26:g}z", hue, line=4.6, rim=6, shade=7)
        return cloth(b, box(0, 0, w, h, 13), hue, detail=shape(f"M{-w / 2:g} {-h / 2:g}H{w / 2:g}V{-h / 2 + 20:g}H{-w / 2:g}z", tone(hue, SHINE), ' opacity=".6"') + stroke("M-30 16L0 34L30 16", "#fff8ea", 8, ' opacity=".85"'))
    return paint


def bonus(name):
    return BONUSES["pieces/" + name]


def booster(name):
    return HUD["hud/booster_" + name]


HEAP = ((crystal, "translate(-64 0) rotate(-16) scale(.66)"), (crystal, "translate(62-2) rotate(14) scale(.68)"), (crystal, "translate(0-18) scale(.86)"))


def heap(x, y, part=1):
    return lambda: Brush().absorb(scene_of(HEAP), f"translate({x} {y}) scale({part})")


def scene_of(placed):
    b = Brush()
    for thing, where in placed:
        b.absorb(thing(), where)
    return b


PACKS = {
    "1": scene((parcel(150, 120), "translate(16 44) rotate(-3)"), (crystal, "translate(-84 62) rotate(-14) scale(.72)")),
    "2": scene((parcel(180, 140, "blue", "red"), "translate(22 30) rotate(3)"), (crystal, "translate(-98 26) rotate(-16) scale(.74)"), (crystal, "translate(-60 70) rotate(8) scale(.82)"), (bonus("evo_bomb_3"), "translate(98 70) scale(.66)")),
    "3": scene((parcel(140, 100, "gold", "blue"), "translate(34-56) rotate(5)"), (parcel(200, 124), "translate(10 44) rotate(-2)"), (heap(-78, 66, .8), "scale(1)"), (bonus("kite_bonus"), "translate(102-2) scale(.66)")),
    "4": scene((booster("shovel"), "translate(70-42) rotate(-178) scale(1)"), (booster("brush"), "translate(-66-40) rotate(160) scale(1)"), (heap(0, -22, 1.1), "scale(1)"), (open_box(200, 116, "wood"), "translate(0 52)"), (crystal, "translate(-112 78) scale(.62)")),
    "5": scene((sack, "translate(26 22) scale(.92)"), (parcel(110, 84, "blue", "red"), "translate(-92 68) rotate(-4)"), (heap(28, -72, .8), "scale(1)"), (crystal, "translate(110 76) rotate(12) scale(.7)")),
    "6": scene((parcel(120, 92, "blue", "red"), "translate(-58-18) rotate(-6)"), (parcel(116, 90, "gold", "purple"), "translate(50-14) rotate(5)"), (heap(-4, -62, .86), "scale(1)"), (cart, "translate(-6 54) scale(.94)"), (bonus("lightning"), "translate(104-74) scale(.5)")),
}

# Crystals alone, the more the higher.
GEMS = {
    "1": ((crystal, "translate(-34 12) rotate(-6) scale(1.26)"), (crystal, "translate(76 40) rotate(16) scale(.8)")),
    "2": ((heap(0, 14, 1.6), "scale(1)"),),
    "3": ((heap(0, -26, 1.36), "scale(1)"), (heap(-68, 36, .96), "scale(1)"), (heap(70, 38, .96), "scale(1)")),
    "4": ((heap(0, -26, 1.36), "scale(1)"), (open_box(200, 92, "wood"), "translate(0 44)"), (crystal, "translate(134 60) rotate(14) scale(.66)")),
    "5": ((heap(-6, -46, .96), "scale(1)"), (sack, "translate(-6 20) scale(.66)"), (heap(104, 58, .72), "scale(1)"), (crystal, "translate(-106 52) rotate(-14) scale(.74)")),
    "6": ((heap(-60, -22, 1), "scale(1)"), (heap(52, -22, 1), "scale(1)"), (heap(-4, -38, 1.16), "scale(1)"), (cart, "translate(-8 38) scale(.88)")),
}

OFFERS = {
    "img-offer_pack-1": scene((booster("shovel"), "translate(86-54) rotate(-150) scale(1.3)"), (heap(22, -24, 1.05), "scale(1)"), (bonus("evo_bomb_3"), "translate(-74-34) scale(1.02)"), (open_box(230, 120, "red"), "translate(0 62)"), width=360, height=300),
    "img-offer_box-1": scene((booster("shovel"), "translate(-58-38) rotate(-176) scale(1.15)"), (booster("shovel"), "translate(8-46) rotate(-160) scale(1.15)"), (booster("brush"), "translate(80-34) rotate(172) scale(1.1)"), (open_box(220, 110, "blue"), "translate(0 58)"), width=340, height=280),
    "img-offer_box-2": scene((booster("shovel"), "translate(-84-40) rotate(-180) scale(1.1)"), (booster("brush"), "translate(90-40) rotate(176) scale(1.1)"), (booster("vacuum"), "translate(0-42) scale(1.2)"), (open_box(240, 118, "purple"), "translate(0 58)"), width=340, height=280),
    "img-offer_present-1": scene((bonus("kite_bonus"), "translate(-78-36) rotate(-10) scale(.95)"), (bonus("lightning"), "translate(82-36) rotate(10) scale(.95)"), (bonus("evo_bomb_3"), "translate(0-48) scale(.98)"), (open_box(220, 110, "teal"), "translate(0 58)"), width=340, height=280),
    "img-offer_present-2": scene((booster("vacuum"), "translate(-88-52) scale(1.02)"), (booster("shovel"), "translate(96-60) rotate(-150) scale(1.1)"), (booster("brush"), "translate(24-66) rotate(170) scale(1.1)"), (heap(0, -14, .95), "scale(1)"), (open_box(240, 118, "red"), "translate(0 58)"), width=340, height=280),
    "img-offer_stol-k1": scene((heap(-54, -22, .9), "scale(1)"), (heap(58, -24, .9), "scale(1)"), (heap(0, -48, 1.25), "scale(1)"), (table, "translate(0 56) scale(.94)"), width=360, height=320),
    "turns_offer_icon": more_moves,
    "offer_rest": scene((endless_life, "translate(0-24)"), width=300, height=250),
    "offer_happy": scene((bonus("kite_bonus"), "translate(-94 10) rotate(-12) scale(.84)"), (bonus("lightning"), "translate(96 10) rotate(12) scale(.84)"), (endless_life, "translate(0-30) scale(.84)"), (bonus("evo_bomb_3"), "translate(0 62) scale(.72)"), width=320, height=260),
}


def icon(paint, part=.56):
    return lambda: Brush(76).absorb(paint(), f"scale({part})")


ICONS = {"crystals": icon(crystal), "hammer": icon(booster("shovel")), "brush": icon(booster("brush")), "vacuum": icon(booster("vacuum")), "cross": icon(booster("cross")),
         "prebooster_bomb_line": icon(PRE_BOOSTERS["spring_bomb"], .48), "prebooster_double_kite": icon(PRE_BOOSTERS["two_kites"], .48), "prebooster_lightning": icon(bonus("lightning")),
         "infinity_lives": icon(endless_life, .34), "clever": icon(two_socks, .34)}


# --- the shop itself

def wall():
    """Stretched over the screen."""
    b = Brush(480, 270)
    b.defs += [linear("evening", (0, "#3f6f74"), (.55, "#4f8a86"), (1, "#2f5a63"))]
    b.add(shape("M-240-135H240V135H-240z", "url(#evening)"))
    return b.add("".join(stroke(f"M{x}-135V135", "#2b5159", 1.6, ' opacity=".45"') for x in range(-220, 240, 40)))


def awning():
    """One length of it; the next one begins where it ends."""
    b = Brush(320, 170)
    for i in range(4):
        x, hue = i * 80 - 160, ("red", "cream")[i % 2]
        b.add(f'<path d="M{x}-85H{x + 80}V36A40 40 0 0 1 {x} 36z" fill="{tone(hue, BASE if hue == "red" else LIGHT)}" stroke="{tone("red", LINE)}" stroke-width="4"/>')
        b.add(shape(f"M{x + 2}-85H{x + 78}V-40H{x + 2}z", INK, ' opacity=".14"') + stroke(f"M{x + 12} 44A30 30 0 0 0 {x + 68} 44", "#fff", 5, ' opacity=".35"'))
    return b


def shelf():
    b = Brush(300, 56)
    b.border = (40, 0, 40, 0)
    b.add(f'<path d="{box(0, 12, 288, 34, 10)}" fill="{INK}" opacity=".25"/>')
    return cloth(b, box(0, -2, 290, 38, 10), "wood", line=4.6, rim=8, shade=10)


def counter():
    """He stands behind it; stretch its middle."""
    b = Brush(420, 210)
    b.border = (60, 0, 60, 80)
    cloth(b, "M-190-50H190V120H-190z", "brick", detail="".join(stroke(f"M{x}-40V120", tone("brick", DEEP), 4, ' opacity=".55"') for x in range(-150, 160, 50)))
    return cloth(b, box(0, -68, 404, 48, 16), "wood")


def board():
    """Hangs under the awning with the shop's name."""
    b = Brush(560, 170)
    for x in (-190, 190):
        b.add(stroke(f"M{x}-85V-30", "#57301f", 13) + stroke(f"M{x}-85V-30", "#dfa468", 6))
    cloth(b, box(0, 18, 530, 112, 26), "wood")
    return b.add(f'<path d="{box(0, 18, 490, 76, 16)}" fill="{PAPER}" stroke="{tone("wood", DEEP)}" stroke-width="4"/>')


def wrapping():
    """A parcel lies flat; what is in it is written on it. Stretch its middle."""
    b = Brush(300, 300)
    b.border = (70, 70, 70, 70)
    b.add(f'<path d="{box(0, 7, 286, 284, 24)}" fill="{INK}" opacity=".28"/>')
    folds = shape("M-150-150L-92-92H92L150-150z", "#fff", ' opacity=".2"') + shape("M-150 150L-92 92H92L150 150z", "#9a6432", ' opacity=".2"')
    b.solid(box(0, -2, 280, 282, 22), "wood", line=5, rim=8, shade=12, fill="#f0cf9f", detail=folds)
    return b.add(f'<path d="{box(0, -2, 240, 242, 12)}" fill="{PAPER}" stroke="#c9935a" stroke-width="3.4"/>')


def label(hue):
    """Says what is in a parcel; stretch its middle."""
    def paint():
        b = Brush(260, 92)
        b.border = (44, 0, 44, 0)
        return b.solid(box(0, 0, 248, 78, 20), hue, line=4.4, rim=8, shade=9, fill=f"url(#{hue}-flat)", detail=f'<path d="{box(0, 0, 228, 58, 12)}" fill="none" stroke="#fff" stroke-width="3" stroke-dasharray="9 8" opacity=".6"/>')
    return paint


def sale():
    """A seal with a number on it."""
    b = Brush(150)
    return b.solid(bumps(0, 0, 60, 16, .06), "red", line=4.6, rim=9, shade=11, detail=dot(0, 0, 47, "none", more=' stroke="#ffe9cf" stroke-width="3.4" stroke-dasharray="7 7" opacity=".8"'))


def store_room():
    """Nobody knows how far back it goes."""
    b = Brush(240, 180)
    cloth(b, "M-84 82V-30A84 60 0 0 1 84-30V82z", "wood")
    b.add(shape("M-62 82V-26A62 44 0 0 1 62-26V82z", "#3b2450"))
    for x, y, w, h, turn in ((-32, 56, 44, 40, -3), (20, 60, 52, 34, 2), (-14, 22, 50, 32, 4), (34, 28, 34, 30, -6)):
        b.add(f'<path d="{box(x, y, w, h, 4)}" fill="#c99a6b" stroke="#57301f" stroke-width="3.4" transform="rotate({turn} {x} {y})"/>')
    for s in (-1, 1):
        cloth(b, f"M{s * 74}-52Q{s * 30}-60 {s * 6}-78Q{s * 50}-10 {s * 40} 30Q{s * 36} 60 {s * 74} 78z", "red", line=4.4, rim=7, shade=9)
    return b.add(dot(-8, -8, 5, "#ffe36a") + dot(10, -8, 5, "#ffe36a"))


def offer_sign():
    """On the button beside the room."""
    b = Brush(128)
    b.absorb(parcel(92, 78)(), "translate(0 8) scale(1.06)")
    return b.absorb(sale(), "translate(34-32) scale(.4)").add('<path d="M28-32h.1M40-20h.1M42-36L26-16" stroke="#fff" stroke-width="5" stroke-linecap="round"/>')


PICTURES = {
    **{f"shop/shop_pack_0{number}": paint for number, paint in PACKS.items()}, **{f"shop/{name}": paint for name, paint in OFFERS.items()},
    **{f"shop/shop_gems_0{number}": scene(*placed, width=360, height=220) for number, placed in GEMS.items()},
    **{f"shop/shop_{name}_icon": paint for name, paint in ICONS.items()},
    "shop/shop_wall": wall, "shop/shop_awning": awning, "shop/shop_shelf": shelf, "shop/shop_counter": counter, "shop/shop_board": board,
    "shop/parcel_wrapping": wrapping, "shop/parcel_label": label("teal"), "shop/parcel_label_choice": label("orange"),
    "shop/offer_sign": offer_sign, "shop/sale_seal": sale, "shop/shop_store_room": store_room,
}
