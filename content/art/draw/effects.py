"""What flies, flashes and bursts. White things take their colour in the game."""
from blockers import PICTURES as BLOCKERS, key, rocket, sparkle
from bonuses import BOLT, HUE_OF
from brush import *
from marbles import PICTURES as MARBLES

WHITE_LINE = ' stroke="#fff" stroke-linejoin="round" stroke-width='


def white(size, *parts):
    width, height = size if isinstance(size, tuple) else (size, size)
    return lambda: Brush(width, height).add("".join(parts))


def fading(name, *pairs, to=(1, 0)):
    """A white gradient of alphas."""
    return linear(name, *((at, "#fff", alpha) for at, alpha in pairs), to=to)


def streak(width, height, core=.3):
    """Bright at its right end, gone at the left."""
    def paint():
        b = Brush(width, height)
        b.defs.append(fading("tail", (0, 0), (.75, .7), (1, 1)))
        w, h = width / 2 - 2, height / 2 - 2
        for k, alpha in ((1, .45), (core, 1)):
            b.add(f'<path d="M{-w} 0Q{w * .4:g} {-h * k:g} {w - h * k:g} {-h * k:g}A{h * k:g} {h * k:g} 0 0 1 {w - h * k:g} {h * k:g}Q{w * .4:g} {h * k:g} {-w} 0z" fill="url(#tail)" opacity="{alpha}"/>')
        return b
    return paint


def star_burst(points=8, size=256):
    """Opens behind a new bonus."""
    def paint():
        b = Brush(size)
        r = size / 2 - 8
        b.add(dot(0, 0, r * .8, "url(#halo)"))
        rays = "".join(f'<path transform="rotate({360 / points * i})" d="M-7 0Q-2 {-r * (.62 if i % 2 else 1):.0f} 0 {-r * (.62 if i % 2 else 1):.0f}Q2 {-r * (.62 if i % 2 else 1):.0f} 7 0z"/>' for i in range(points))
        return b.add(f'<g fill="#fff">{rays}</g>' + dot(0, 0, 20, "#fff"))
    return paint


def swirl():
    """Turns while two bonuses fuse."""
    b = Brush(256)
    arm = "M0-24C40-30 78-62 70-112C104-62 78 2 22 10z"
    return b.add(dot(0, 0, 90, "url(#halo)", more=' opacity=".7"') + "".join(f'<path transform="rotate({i * 72})" d="{arm}" fill="#fff" opacity=".85"/>' for i in range(5)))


def smoke(shape_number):
    puffs = (((-20, 8, 24), (16, 12, 26), (0, -14, 25)), ((-24, -4, 20), (4, -16, 24), (24, 8, 21), (-6, 16, 23)), ((-14, -10, 26), (18, -4, 22), (2, 18, 22)))[shape_number - 1]
    return white(112, "".join(dot(x, y + 4, r, "#d9d2e6") for x, y, r in puffs), "".join(dot(x, y, r, "#fff") for x, y, r in puffs))


def impact():
    """A comic burst where something strikes."""
    b = Brush(176)
    return b.add(f'<path d="{star(0, 0, 78, 42, 9, -80)}" fill="#ff8f2e" stroke="#c4441a" stroke-width="6" stroke-linejoin="round"/>'
                 f'<path d="{star(0, 0, 58, 31, 9, -72)}" fill="#ffd23f"/><path d="{star(0, 0, 36, 20, 9, -80)}" fill="#fffbe0"/>')


# --- lightning

def bolt_ray(number):
    """A crackling line along x, of one cell; laid end to end it reaches as far as it must."""
    points = ((0, 12, -14, 9, -7, 0), (0, -15, 6, -8, 14, 0), (0, 8, 15, -13, -4, 0), (0, -9, -16, 12, 5, 0))[number - 1]
    path = "M" + "L".join(f"{-64 + i * 25.6:g} {y}" for i, y in enumerate(points))
    return white((128, 64), stroke(path, "#7fd8ff", 17, ' opacity=".35"'), stroke(path, "#bdefff", 9, ' opacity=".8"'), stroke(path, "#fff", 4))


def energy_ball():
    b = Brush(96)
    b.add(dot(0, 0, 46, "#7fd8ff", more=' opacity=".22"') + dot(0, 0, 34, "#a9e9ff", more=' opacity=".5"') + dot(0, 0, 23, "#e2fbff") + dot(0, 0, 15, "#fff"))
    return b.add("".join(stroke(f"M{20 * math.cos(a):.1f} {20 * math.sin(a):.1f}L{31 * math.cos(a + .25):.1f} {31 * math.sin(a + .25):.1f}L{41 * math.cos(a):.1f} {41 * math.sin(a):.1f}", "#fff", 3.4) for a in (.4, 1.9, 3.5, 5)))


def lightning_back(hue):
    """The ball behind the bolt, in the colour that it strikes."""
    def paint():
        b = Brush()
        b.solid(bumps(0, 0, 44, 10, .12), hue or "cream", fill=None if hue else "url(#pearl)", outline=None if hue else "#4a2b72", detail=dot(0, 0, 34, "#fff", more=' opacity=".35"'))
        b.gloss(-26, -28, 12, 5, -42)
        return b
    return paint


def lightning_bolt():
    return Brush().solid(BOLT, "gold", line=4.5, rim=6, shade=6)


# --- what flies

def kite_flight(tail_hue, carries=""):
    """Nose along x, its tail behind."""
    def paint():
        b = Brush(200, 128)
        b.add(stroke("M-18 0C-34-14-46 14-62 0C-72-8-80 4-92 0", tone("wood", LINE), 5))
        for x, y, turn, hue in ((-44, 2, 10, "gold"), (-64, -2, -20, tail_hue), (-86, 0, 10, "teal")):
            b.add(f'<path transform="translate({x} {y}) rotate({turn + 90})" d="M0 0L-10-7Q-15-8-15 0T-10 7zM0 0L10-7Q15-8 15 0T10 7z" fill="{tone(hue, BASE)}" stroke="{tone(hue, LINE)}" stroke-width="3" stroke-linejoin="round"/>')
        b.solid("M86-5Q94 0 86 5L30 44Q22 50 18 42L-20 4Q-24 0-20-4L18-42Q22-50 30-44z", "cream", line=4.4, outline="#5a2c70",
                detail=shape("M24-60L100-60V0H24z", tone("red", BASE)) + shape("M24 0H100V60H24z", tone("gold", BASE)) + shape("M24-60V0H-40V-60z", tone("teal", BASE))
                + shape("M24 0V60H-40V0z", tone("blue", LIGHT)) + stroke("M-24 0H90M24-48V48", "#fff7df", 5))
        if carries:
            b.add(stroke(carries, tone("pink", LINE), 14) + stroke(carries, "#fff", 7))
        b.gloss(40, -20, 16, 5, 34, .6)
        return b
    return paint


def key_flight():
    """A key with wings; it hurries home."""
    b = Brush(160, 128)
    for s in (-1, 1):
        b.solid(f"M{s * 10}-12C{s * 18}-44 {s * 52}-52 {s * 72}-40C{s * 66}-30 {s * 62}-28 {s * 58}-26C{s * 60}-16 {s * 52}-12 {s * 44}-12C{s * 40} 0 {s * 20} 4 {s * 10}-2z", "cream", line=3.4, rim=6, shade=7,
                outline=tone("gold", LINE))
    return b.absorb(key("gold"), "translate(0-8) scale(1.1)")


def honey_drop():
    b = Brush(96)
    b.solid("M40 0C40 16 26 27 8 27C-12 27-20 12-42 0C-20-12-12-27 8-27C26-27 40-16 40 0z", "honey", line=4, rim=7, shade=8)
    b.gloss(10, -13, 13, 5, -8)
    return b


def honey_splash(number):
    """Lies in a cell, turned at random; what joins runs over the corner as a drip."""
    waves, depth, spots = ((9, .16, ((-50, 30, 6), (48, -36, 5))), (7, .2, ((50, 34, 7), (-44, -42, 5))), (8, .12, ((-48, 40, 5), (46, 44, 6))))[number - 1]
    def paint():
        b = Brush(132)
        for x, y, r in spots:
            b.solid(circle(x, y, r), "honey", line=3, rim=3, shade=3)
        b.solid(bumps(0, 0, 46, waves, depth, -70 + number * 13), "honey", line=3.4, rim=9, shade=10, detail="".join(dot(x, y, r, "#fff3a8", more=' opacity=".5"') for x, y, r in ((18, 22, 8), (-22, 14, 5), (8, -10, 4))))
        b.gloss(-18, -26, 16, 6, -30)
        return b
    return paint


def honey_drip(s):
    """Between two splashes that touch diagonally; s is the way it runs."""
    def paint():
        b = Brush(100)
        return b.solid(f"M{-s * 36}-44C{-s * 10}-34 {s * 10}-18 {s * 44} 36Q{s * 46} 46 {s * 36} 44C{s * 10} 34 {-s * 10} 18 {-s * 44}-36Q{-s * 46}-46 {-s * 36}-44z", "honey", line=3.4, rim=6, shade=7)
    return paint


def firefly_body():
    b = Brush(72)
    b.add(dot(0, 10, 25, "url(#halo)"))
    for s in (-1, 1):
        b.add(f'<ellipse cx="{s * 15}" cy="-8" rx="14" ry="7" transform="rotate({s * -28} {s * 15} -8)" fill="#e8fbff" fill-opacity=".85" stroke="{tone("teal", LINE)}" stroke-width="2.6"/>')
    b.solid(ellipse(0, 2, 10, 16), "teal", line=3, rim=5, shade=5, detail=dot(0, 14, 12, "#ffe45c", 10))
    return b.add(dot(-4, -6, 2.4, INK) + dot(4, -6, 2.4, INK))


# --- boosters at work

def sweep():
    """The arc that the brush leaves."""
    b = Brush(256)
    b.defs.append(fading("tail", (0, 0), (1, .95)))
    return b.add("".join(f'<path d="M{-r} 20A{r} {r} 0 0 1 {r} 20" fill="none" stroke="url(#tail)" stroke-width="{w}" stroke-linecap="round" opacity="{a}"/>' for r, w, a in ((96, 18, .9), (72, 9, .6), (116, 5, .7)))
                 + sparkle(98, 26, 20) + sparkle(70, -12, 11))


def wind():
    """What the vacuum draws in, towards the middle."""
    curl = "M104 0C96-52 40-66 14-36C-2-16 16 6 30-6"
    return white(256, "".join(f'<g transform="rotate({i * 90})">' + stroke(curl, "#fff", 9, ' opacity=".75"') + "</g>" for i in range(4)))


def cross_flash():
    """Charges, then runs along the row and the column."""
    b = Brush(256)
    b.add(dot(0, 0, 90, "url(#halo)"))
    arm = "M-16 0Q-10-96 0-122Q10-96 16 0z"
    return b.add("".join(f'<path transform="rotate({a})" d="{arm}" fill="#fff"/>' for a in (0, 90, 180, 270)) + sparkle(0, 0, 40))


# --- words of praise: a plate for the word, and a toy beside it for each

def praise_plate(hue):
    def paint():
        b = Brush(560, 170)
        b.solid("M-236-38L-270-8L-236 48H-180V-38zM236-38L270-8L236 48H180V-38z", hue, line=5, rim=6, shade=10, fill=tone(hue, DEEP))
        b.solid(box(0, 0, 440, 122, 58), hue, line=6, rim=13, shade=15, detail=f'<path d="{box(0, 0, 404, 88, 42)}" fill="none" stroke="#fff" stroke-width="4" opacity=".45"/>')
        b.gloss(-130, -40, 50, 9, -4, .7)
        return b
    return paint


def sun():
    b = Brush()
    b.solid(star(0, 0, 58, 42, 12), "orange", line=4, rim=0, shade=0)
    b.solid(circle(0, 0, 37), "gold", line=0)
    return b.add(eye(-13, -3, 6) + eye(13, -3, 6) + stroke("M-9 12Q0 21 9 12", tone("gold", LINE), 4) + blush(-22, 9, 7) + blush(22, 9, 7))


def alarm_clock():
    """What every wakey is at heart."""
    b = Brush()
    for s in (-1, 1):
        b.add(stroke(f"M{s * 26} 44L{s * 36} 57", tone("red", LINE), 11) + stroke(f"M{s * 26} 44L{s * 36} 57", tone("red", BASE), 5))
        b.solid(f"M{s * 10}-38A24 24 0 0 {1 if s > 0 else 0} {s * 47}-14z", "gold", line=3.6, rim=5, shade=5)
    b.solid(circle(0, 8, 44), "red")
    b.solid(circle(0, 8, 32), "cream", line=3, rim=0, shade=6, outline=tone("red", LINE))
    b.add(stroke("M0-10V8L12 16", INK, 5) + "".join(dot(0 + 25 * math.cos(a), 8 + 25 * math.sin(a), 2.6, tone("red", BASE)) for a in (0, math.pi / 2, math.pi, math.pi * 1.5)))
    b.gloss(-24, -20, 10, 4, -42)
    return b


def toy(name, paint=None):
    return lambda: Brush(136).absorb((paint or {**BLOCKERS, **MARBLES}["pieces/" + name])(), "rotate(-8)")


PRAISE = {
    "breathtaking": toy("", sun), "excellent": toy("match_round"), "fabulous": toy("cupcake"), "marvelous": toy("marble_chameleon"), "masterful": toy("souvenir"),
    "astounding": toy("fireworks_3"), "colourful": toy("pinata_3"), "incredible": toy("", rocket), "luxurious": toy("jewelry_box_1"), "refreshing": toy("bonus_match_around"),
    "sparkling": toy("marble_firefly"), "stunning": toy("", alarm_clock), "superb": toy("marble_coin"),
}


def sleepy():
    """Rises from whoever sleeps on."""
    z = "M-9-10H9L-9 10H9"
    parts = "".join(f'<g transform="translate({x} {y}) scale({k})">' + stroke(z, tone("night", LINE), 12) + stroke(z, "#fff", 6) + "</g>" for x, y, k in ((-18, 20, .75), (2, -2, 1), (24, -26, 1.25)))
    return Brush(96).add(parts)


def edge_glow():
    """Colours the edges of the screen and leaves its middle clear."""
    b = Brush(480, 270)
    b.defs.append(radial("edge", (.5, "#fff", 0), (.82, "#fff", .45), (1, "#fff", .9), radius=.72))
    return b.add('<path d="M-240-135H240V135H-240z" fill="url(#edge)"/>')


PICTURES = {
    "effects/edge_glow": edge_glow,
    "effects/white": white(16, shape("M-8-8H8V8H-8z", "#fff")),
    "effects/star_burst": star_burst(), "effects/flash": star_burst(14, 320), "effects/swirl": swirl, "effects/impact": impact, **{f"effects/smoke_{n}": smoke(n) for n in (1, 2, 3)},
    "effects/crater": white(200, dot(0, 0, 98, "url(#shadow)", more=' opacity=".9"')),
    "effects/streak": streak(256, 40), "effects/trail": streak(160, 24, .5), "effects/heart_tail": lambda: Brush(48, 200).absorb(streak(196, 40)(), "rotate(-90)"),
    "effects/ray_head": white((160, 112), '<path d="M-70-10H10V-38Q12-46 20-40L68-6Q74 0 68 6L20 40Q12 46 10 38V10H-70z" fill="#fff" opacity=".4"' + WHITE_LINE + '"14"/>', '<path d="M-62-5H18V-26L56 0L18 26V5H-62z" fill="#fff"' + WHITE_LINE + '"6"/>'),
    **{f"effects/lightning_ray_{n}": bolt_ray(n) for n in (1, 2, 3, 4)}, "effects/lightning_ball": energy_ball, "effects/lightning_bolt": lightning_bolt,
    "effects/lightning_back": lightning_back(None), **{f"effects/lightning_back_{animal}": lightning_back(hue) for animal, hue in HUE_OF.items()},
    "effects/kite_flight": kite_flight("red"), "effects/kite_flight_line": kite_flight("pink", "M2 0H46M34-12L48 0L34 12M14-12L0 0L14 12"), "effects/key_flight": key_flight,
    "effects/honey_drop": honey_drop, **{f"effects/honey_splash_{n}": honey_splash(n) for n in (1, 2, 3)}, "effects/honey_drip_down": honey_drip(1), "effects/honey_drip_up": honey_drip(-1),
    "effects/firefly_body": firefly_body, "effects/firefly_glow": white(160, dot(0, 0, 78, "url(#glow)"), dot(0, 0, 30, "url(#halo)")),
    "effects/sweep": sweep, "effects/wind": wind(), "effects/cross_flash": cross_flash,
    "effects/target_mark": white(150, *(stroke("".join(f"M{x * 64} {y * 34}V{y * 48}Q{x * 64} {y * 64} {x * 48} {y * 64}H{x * 34}" for x in (-1, 1) for y in (-1, 1)), colour, width) for colour, width in (("#5a2c70", 16), ("#fff", 8)))),
    "effects/square_shadow": white(148, "".join(f'<path d="{box(0, 4, s, s, s / 5)}" fill="{INK}" opacity=".09"/>' for s in (140, 134, 128, 122))),
    "effects/closing_ring": white(200, dot(0, 0, 92, "none", more=' stroke="#fff" stroke-width="8" stroke-dasharray="34 14.2" stroke-linecap="round"'), dot(0, 0, 78, "none", more=' stroke="#fff" stroke-width="4" opacity=".5"')),
    "faces/sleepy": sleepy,
    **{f"praise/praise_plate_{hue}": praise_plate(hue) for hue in ("gold", "pink", "teal", "purple")}, **{f"praise/praise_{word}": paint for word, paint in PRAISE.items()},
}
