"""Panels, buttons and signs around the board, and the small light things that fly over it."""
from blockers import sparkle
from brush import *
from marbles import coin

PAPER = "url(#paper)"


def panel(width, height):
    """A sheet of warm paper in a wooden frame; stretch its middle, keep 48 units at the edges."""
    def paint():
        b = Brush(width, height)
        b.border = (48, 48, 48, 48)
        b.add(f'<path d="{box(0, 4, width - 8, height - 10, 44)}" fill="{INK}" opacity=".22"/>')
        b.solid(box(0, -2, width - 14, height - 16, 42), "honey", line=4, rim=8, shade=9, outline=tone("wood", DEEP))
        b.add(f'<path d="{box(0, -2, width - 40, height - 42, 30)}" fill="{PAPER}" stroke="#d98a2a" stroke-width="4"/>')
        return b
    return paint


def ribbon(hue):
    """Carries the title of a panel."""
    def paint():
        b = Brush(560, 128)
        for s in (-1, 1):
            b.solid(f"M{s * 200}-22H{s * 266}Q{s * 274}-22 {s * 270}-15L{s * 254} 14L{s * 270} 43Q{s * 274} 50 {s * 266} 50H{s * 200}z", hue, line=4, rim=6, shade=8, fill=tone(hue, DEEP))
        b.solid(box(0, -6, 456, 88, 22), hue, line=4.5, rim=9, shade=11, fill=f"url(#{hue}-flat)",
                detail=f'<path d="{box(0, -6, 432, 66, 14)}" fill="none" stroke="#ffd98a" stroke-width="3.4" opacity=".8"/>')
        return b
    return paint


def button(hue, width=320, height=128, r=44, sign=""):
    def paint():
        b = Brush(width, height)
        if not sign:
            b.border = (60, 0, 60, 0)
        w, h = width - 16, height - 24
        b.add(f'<path d="{box(0, 4, w + 8, h + 16, r + 2)}" fill="{tone(hue, LINE)}"/><path d="{box(0, 5, w, h + 6, r)}" fill="{tone(hue, DEEP)}"/>')
        b.solid(box(0, -4, w, h - 2, r), hue, line=0, rim=9, shade=8, fill=f"url(#{hue}-flat)")
        b.add(f'<path d="{box(0, -h * .25, w - r * .9, h * .24, h * .12)}" fill="#fff" opacity=".32"/>')
        if sign:
            b.add(f'<g transform="translate(0-4)">{sign}</g>')
        return b
    return paint


def sign(path, width=15, filled=False):
    """A white mark with a soft shadow under it."""
    def drawn(colour, more=""):
        return (f'<path d="{path}" fill="{colour if filled else "none"}" stroke="{colour}" stroke-width="{width}" '
                f'stroke-linecap="round" stroke-linejoin="round"{more}/>')
    return drawn(INK, ' opacity=".3" transform="translate(0 4)"') + drawn("#fff")


CLOSE = sign("M-17-17L17 17M17-17L-17 17")
PLAY = sign("M-13-22L24 0L-13 22z", 10, True)
GEAR = sign("".join(f"M0 0L{24 * math.cos(math.radians(a)):.1f} {24 * math.sin(math.radians(a)):.1f}" for a in range(0, 360, 45)), 10) + dot(0, 0, 18, "#fff") + dot(0, 0, 8, tone("blue", BASE))
HOME = sign("M-24 2L0-20L24 2M-16 0V20H16V0", 9)
PLUS = sign("M-17 0H17M0-17V17")
CHECK = sign("M-20 1L-6 16L21-14")


def goal_plate():
    """One goal: the picture above, the number below."""
    b = Brush(140, 172)
    b.solid(box(0, 0, 128, 158, 28), "cream", line=4, rim=8, shade=9, outline=tone("wood", DEEP), fill=PAPER,
            detail=f'<path d="{box(0, 56, 140, 52, 0)}" fill="#f0cf98"/>')
    return b


def moves_badge():
    """The moves that are left are written on it."""
    b = Brush(192)
    b.solid(bumps(0, 0, 80, 12, .06), "honey", line=5, rim=9, shade=11, outline=tone("wood", DEEP))
    b.add(dot(0, 0, 64, PAPER, more=' stroke="#d98a2a" stroke-width="4"'))
    return b


def score_bar():
    b = Brush(420, 56)
    b.border = (28, 0, 28, 0)
    b.add(f'<path d="{box(0, 0, 412, 48, 24)}" fill="{tone("wood", DEEP)}"/><path d="{box(0, 0, 400, 36, 18)}" fill="#4a3040"/>')
    return b


def score_fill():
    b = Brush(400, 36)
    b.border = (18, 0, 18, 0)
    b.solid(box(0, 0, 398, 34, 17), "green", line=0, rim=7, shade=8, fill="url(#green-flat)")
    return b.add(f'<path d="{box(0, -7, 370, 8, 4)}" fill="#fff" opacity=".4"/>')


def score_star():
    b = Brush(160)
    b.solid(star(0, 6, 62, 33), "gold", line=9, rim=12, shade=12)
    return b.gloss(-16, -18, 20, 8, -40, .8)


def shovel():
    b = Brush()
    b.add(stroke("M-34-34L14 14", tone("wood", LINE), 19) + stroke("M-34-34L14 14", tone("wood", BASE), 11) + stroke("M-34-38L10 6", tone("wood", SHINE), 3, ' opacity=".7"'))
    b.solid("M-54-34Q-58-40-52-45L-44-53Q-39-58-34-54L-28-48Q-26-44-30-40L-42-28Q-46-25-49-28z", "red", line=3.6, rim=5, shade=6)
    b.solid("M4 26L26 4Q32 0 38 6C52 20 58 40 55 52Q54 56 50 56C38 58 18 52 5 38Q-1 32 4 26z", "stone", line=3.8, detail=stroke("M26 26L44 44", tone("stone", DEEP), 5))
    return b


def vacuum():
    b = Brush()
    b.add(stroke("M-6-2C-26-52 36-62 44-26C48-8 48 14 48 34", tone("slate", LINE), 18) + stroke("M-6-2C-26-52 36-62 44-26C48-8 48 14 48 34", tone("slate", LIGHT), 10)
          + stroke("M-6-2C-26-52 36-62 44-26C48-8 48 14 48 34", tone("slate", DEEP), 10, ' stroke-dasharray="1 13" opacity=".5"'))
    b.solid("M32 34H60L62 52Q62 56 58 56H34Q30 56 30 52z", "gold", line=3.4, rim=4, shade=5)
    b.solid("M-54 40C-60 2-36-16-12-16C14-16 26 6 24 40Q24 46 18 46H-48Q-54 46-54 40z", "teal", detail=stroke("M-60 24H30", tone("teal", DEEP), 5))
    b.solid(circle(-14, 8, 12), "cream", line=3.4, rim=4, shade=5)
    for x in (-38, 10):
        b.solid(circle(x, 46, 11), "slate", line=3.4, rim=4, shade=4)
    b.gloss(-38, 2, 10, 5, -60)
    return b


def brush():
    b = Brush()
    b.add(stroke("M34-46L0 2", tone("wood", LINE), 20) + stroke("M34-46L0 2", tone("wood", BASE), 12) + stroke("M30-46L0-4", tone("wood", SHINE), 3, ' opacity=".7"'))
    b.solid("M-20 4L14 28Q18 32 15 37L8 48L-34 18L-28 8Q-25 2-20 4z", "pink", line=3.6, rim=5, shade=6)
    b.solid("M-34 16L10 47C6 56-2 60-10 58C-14 56-18 58-24 56C-30 52-36 54-42 48C-48 42-56 40-57 32C-50 32-40 26-34 16z", "gold", line=3.6, rim=6, shade=6,
            detail=stroke("M-26 26L-42 42M-14 34L-26 52M-2 42L-8 58", tone("gold", DEEP), 3.4))
    return b.add(sparkle(36, 22, 14) + sparkle(50, 2, 8) + sparkle(-38, -22, 10))


def cross():
    """Sweeps a row and a column."""
    b = Brush()
    arrow = "M-12-22V-34H-18Q-24-35-20-40L-4-57Q0-61 4-57L20-40Q24-35 18-34H12V-12H34V-18Q35-24 40-20L57-4Q61 0 57 4L40 20Q35 24 34 18V12H12V34H18Q24 35 20 40L4 57Q0 61-4 57L-20 40Q-24 35-18 34H-12V12H-34V18Q-35 24-40 20L-57 4Q-61 0-57-4L-40-20Q-35-24-34-18V-12H-12z"
    b.solid(arrow, "orange", rim=7, shade=7)
    b.solid(circle(0, 0, 15), "gold", line=3.4, rim=5, shade=5)
    return b


def hand():
    """Shows where to tap; the finger's tip is at the upper left."""
    b = Brush()
    b.solid("M-40-52C-32-60-20-56-17-46L-8-18C-4-26 8-26 12-16C18-22 28-20 31-10C38-12 46-8 48 2C52 20 54 34 44 46C32 60 4 60-10 48C-22 38-36 22-44 10C-50-2-36-10-28 0L-24 4L-42-40Q-44-48-40-52z", "cream", line=4.5, outline=tone("wood", LINE),
            detail=stroke("M-8-18L0 6M12-16L17 6M31-10L33 8", tone("cream", DEEP), 4))
    return b


def life():
    b = Brush()
    b.solid("M0 52C-34 28-56 6-54-18C-52-46-16-54 0-28C16-54 52-46 54-18C56 6 34 28 0 52z", "red")
    b.gloss(-28, -24, 12, 7, -40)
    return b


def endless():
    """Lies over a life."""
    loop = "M0 0C14-22 46-22 46 0S14 22 0 0S-46-22-46 0S-14 22 0 0z"
    return f'<g transform="translate(0-6)">{stroke(loop, tone("red", LINE), 24)}{stroke(loop, "#fffdf6", 13)}</g>'


def lock():
    b = Brush()
    b.add(stroke("M-22-4V-22a22 22 0 0 1 44 0V-4", tone("stone", LINE), 19) + stroke("M-22-4V-22a22 22 0 0 1 44 0V-4", tone("stone", LIGHT), 11))
    b.solid(box(0, 22, 84, 64, 16), "gold", detail=dot(0, 16, 8, tone("gold", LINE)) + stroke("M0 18V32", tone("gold", LINE), 8))
    return b


def knob():
    """A finger pulls it along a bar."""
    b = Brush(88)
    b.solid(circle(0, 0, 36), "gold", rim=8, shade=9)
    return b.gloss(-11, -14, 12, 6)


def switch(on):
    def paint():
        b = Brush(152, 88)
        b.solid(box(0, 0, 136, 64, 32), "green" if on else "slate", rim=0, shade=8, fill=f"url(#{'green' if on else 'slate'}-flat)")
        return b.absorb(knob(), f"translate({36 if on else -36} 0) scale(.86)")
    return paint


def field():
    """A line to write on, or to choose for; stretch its middle."""
    b = Brush(320, 96)
    b.border = (40, 0, 40, 0)
    b.solid(box(0, 0, 308, 80, 28), "cream", line=4, rim=0, shade=0, outline=tone("wood", DEEP), fill=PAPER,
            detail=f'<path d="{box(0, 0, 308, 80, 28)}" fill="none" stroke="{tone("cream", DEEP)}" stroke-width="10" transform="translate(0 5)"/>')
    return b


def plain(text, size=64):
    return lambda: Brush(size).add(text)


def rays():
    """Turns slowly behind a prize. The beams are much narrower than what lies between them, which else looks like spikes."""
    beams = "".join(f'<path transform="rotate({i * 360 / 14:.2f})" d="M-3 0L{-w}-250H{w}L3 0z"/>' for i, w in enumerate((27, 17) * 7))
    b = Brush(512)
    b.defs.append('<radialGradient id="beam" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="250"><stop offset="0" stop-color="#fff3b0" stop-opacity=".95"/>'
                  '<stop offset="1" stop-color="#fff3b0" stop-opacity="0"/></radialGradient>')
    return b.add(f'<g fill="url(#beam)">{beams}</g>')


def confetti(path):
    return plain(f'<path d="{path}" fill="#fff"/>', 32)


PICTURES = {
    "hud/panel_large": panel(760, 860), "hud/panel_small": panel(420, 240), "hud/panel_goals": panel(300, 520), "hud/ribbon": ribbon("red"), "hud/ribbon_hard": ribbon("purple"),
    "hud/button_primary": button("green"), "hud/button_secondary": button("blue"), "hud/button_warning": button("orange"),
    "hud/button_close": button("red", 112, 112, 44, CLOSE), "hud/button_play": button("green", 144, 144, 56, f'<g transform="scale(1.3)">{PLAY}</g>'),
    "hud/button_settings": button("blue", 112, 112, 44, GEAR), "hud/button_home": button("purple", 112, 112, 44, HOME), "hud/button_plus": button("green", 80, 80, 28, f'<g transform="scale(.8)">{PLUS}</g>'),
    "hud/goal_plate": goal_plate, "hud/moves_badge": moves_badge, "hud/score_bar": score_bar, "hud/score_fill": score_fill,
    "hud/score_star": score_star,
    "hud/knob": knob, "hud/switch_on": switch(True), "hud/switch_off": switch(False), "hud/field": field,
    "hud/arrow_down": plain(stroke("M-18-8L0 10L18-8", tone("wood", DEEP), 11)),
    "hud/coin": coin, "hud/life": life, "hud/life_endless": plain(f'<g transform="scale(.62)">{endless()}</g>', 92), "hud/lock": lock, "hud/checkmark": lambda: Brush().solid(circle(0, 0, 50), "green").add(f'<g transform="scale(1.15)">{CHECK}</g>'), "hud/tick": plain(f'<g transform="scale(1.15)">{CHECK}</g>'),
    "hud/booster_plate": lambda: Brush(152).solid(box(0, 0, 136, 136, 36), "blue", line=5, rim=9, shade=11, detail=f'<path d="{box(0, 0, 112, 112, 26)}" fill="#fff" opacity=".22"/>'),
    "hud/booster_shovel": shovel, "hud/booster_vacuum": vacuum, "hud/booster_brush": brush, "hud/booster_cross": cross, "hud/hand": hand,
    "effects/dot": plain('<circle r="30" fill="url(#halo)"/>'), "effects/spark": plain(sparkle(0, 0, 30)), "effects/star": plain(shape(star(0, 1, 25, 13), "#fff", ' stroke="#fff" stroke-width="8" stroke-linejoin="round"')),
    "effects/shard": confetti("M-12 6L-4-13L13-6L6 12z"), "effects/splinter": confetti("M-14 4L-11-3L14-5L9 4z"), "effects/petal": confetti("M-12 8C-14-8 2-16 12-10C12 4 2 14-12 8z"),
    "effects/leaf": plain('<path d="M-24 20C-28-8-8-26 24-22C26 8 6 28-16 18L-26 27" fill="#fff" stroke="#fff" stroke-width="4" stroke-linejoin="round"/>' + stroke("M-16 18Q0 4 14-12", "#b9c4b4", 3.4)),
    "effects/ring": plain('<circle r="56" fill="none" stroke="#fff" stroke-width="12" opacity=".35"/><circle r="56" fill="none" stroke="#fff" stroke-width="5"/>', 128),
    "effects/glow": plain('<circle r="126" fill="url(#halo)"/>', 256), "effects/rays": rays,
    "effects/bubble": plain('<circle r="27" fill="#fff" opacity=".25"/><circle r="27" fill="none" stroke="#fff" stroke-width="4"/><circle cx="-10" cy="-11" r="6" fill="#fff"/>'),
    "effects/puff": plain("".join(dot(x, y, r, "#fff") for x, y, r in ((-14, 6, 15), (12, 8, 17), (0, -9, 19)))),
    "effects/beam": lambda: Brush(256, 48).add(f'<path d="{box(0, 0, 250, 40, 20)}" fill="#fff" opacity=".3"/><path d="{box(0, 0, 240, 22, 11)}" fill="#fff" opacity=".6"/><path d="{box(0, 0, 226, 9, 4.5)}" fill="#fff"/>'),
    "faces/marble_shadow": plain('<ellipse rx="60" ry="20" fill="url(#shadow)"/>', 128),
}
