"""What lies around and over a room: counters, and all that one decorates it with."""
from brush import *
from hud import PAPER, PLAY, button


def crystal():
    b = Brush()
    b.solid("M-34-44H34L56-12L4 52Q0 56-4 52L-56-12z", "pink", rim=7, shade=9,
            detail=shape("M-34-50L-18-12L0 60L-70-12z", "#fff", ' opacity=".28"') + stroke("M-60-12H60M-18-12L-34-46M18-12L34-46M-18-12L0-46L18-12L0 54z", tone("pink", DEEP), 3.4, ' opacity=".7"'))
    return b.gloss(-28, -30, 12, 6, -20)


def counter_plate():
    """A number stands on it, beside its picture; stretch its middle."""
    b = Brush(260, 76)
    b.border = (36, 0, 36, 0)
    return b.add(f'<path d="{box(0, 2, 252, 68, 34)}" fill="{INK}" opacity=".25"/><path d="{box(0, 0, 252, 66, 33)}" fill="#fff6e2" stroke="{tone("wood", DEEP)}" stroke-width="5"/>'
                 f'<path d="{box(0, -14, 214, 14, 7)}" fill="#fff" opacity=".75"/>')


def roller():
    b = Brush()
    wire = "M30-28H46V0H0V14"
    b.add(stroke(wire, tone("slate", LINE), 15) + stroke(wire, tone("slate", LIGHT), 7))
    b.solid(box(0, 34, 20, 46, 9), "wood", line=3.6, rim=5, shade=6)
    b.solid(box(-8, -28, 84, 34, 12), "orange", line=3.6, rim=6, shade=7)
    return b.gloss(-30, -36, 12, 4, 0)


def choice(hue):
    """Floats over a thing that can be decorated, its tip on the thing."""
    def paint():
        b = Brush(156, 184)
        b.add(dot(0, 82, 30, "url(#shadow)", 8))
        b.solid("M0 80Q-8 80-16 66L-30 46C-56 34-70 12-70-14A70 70 0 0 1 70-14C70 12 56 34 30 46L16 66Q8 80 0 80z", hue, line=5, rim=11, shade=13, fill=f"url(#{hue}-flat)")
        b.add(dot(0, -14, 50, PAPER, more=f' stroke="{tone(hue, DEEP)}" stroke-width="4"'))
        return b.absorb(roller(), "translate(1-16) rotate(18) scale(.72)")
    return paint


def look_plate(chosen):
    """A look to choose lies on it."""
    def paint():
        b = Brush(232)
        if chosen:
            return b.add(f'<path d="{box(0, 0, 216, 216, 44)}" fill="none" stroke="{tone("green", LINE)}" stroke-width="18"/><path d="{box(0, 0, 216, 216, 44)}" fill="none" stroke="{tone("green", LIGHT)}" stroke-width="10"/>')
        b.add(f'<path d="{box(0, 6, 212, 212, 42)}" fill="{INK}" opacity=".28"/>')
        return b.solid(box(0, 0, 206, 206, 40), "cream", line=5, rim=9, shade=12, outline=tone("wood", DEEP), fill=PAPER)
    return paint


def price_holder():
    """Accepts a choice; stretch its middle for the price."""
    b = button("green", 128, 132, 40, " ")()
    b.border = (50, 0, 50, 0)
    return b


def present():
    """Waits where a room is complete."""
    b = Brush(120)
    b.solid(box(0, 16, 84, 66, 10), "purple", detail=shape("M-10-20H10V52H-10z", "url(#gold-flat)"))
    b.solid(box(0, -18, 98, 26, 9), "purple", rim=7, shade=7, detail=shape("M-10-34H10V-2H-10z", "url(#gold-flat)"))
    for s in (-1, 1):
        b.solid(f"M0-32C{s * 8}-58 {s * 44}-60 {s * 40}-42C{s * 38}-32 {s * 14}-30 0-30z", "gold", line=3.6, rim=5, shade=6)
    return b.gloss(-24, 4, 9, 5, -30)


def hold_ring():
    """Fills while a thing is held."""
    b = Brush(150)
    return b.add('<circle r="58" fill="none" stroke="#33203a" stroke-width="24" opacity=".35"/><circle r="58" fill="none" stroke="#fff" stroke-width="15"/>')


def album():
    """The house in pictures."""
    return button("pink", 112, 112, 44, f'<path d="{box(0, 0, 56, 48, 8)}" fill="#fff"/><path d="M-22 16L-6-6L6 8L12 2L22 16z" fill="{tone("pink", BASE)}"/>' + dot(11, -10, 6, tone("gold", BASE)))()


def camera():
    """Takes a picture of a finished room."""
    sign = (f'<path d="{box(0, 6, 76, 54, 12)}" fill="#fff"/><path d="{box(-14, -24, 30, 18, 6)}" fill="#fff"/>' + dot(0, 6, 19, tone("teal", BASE)) + dot(0, 6, 11, tone("teal", DEEP)) + dot(-4, 1, 4, "#fff") + dot(28, -10, 4, tone("gold", BASE)))
    return button("teal", 168, 168, 66, f'<g transform="scale(1.15)">{sign}</g>')()


def room_play():
    """Leads from a room into the next level, whose number stands below. A highlight keeps to less than the whole picture."""
    b = button("green", 232, 232, 104, f'<g transform="translate(6-14) scale(2)">{PLAY}</g>')()
    b.size = (300, 300)
    return b.solid(box(0, 76, 128, 56, 26), "cream", line=5, rim=7, shade=8, outline=tone("wood", DEEP), fill=PAPER)


def list_sign():
    return button("orange", 112, 112, 44, stroke("M-20-16H20M-20 0H20M-20 16H20", INK, 9, ' opacity=".3" transform="translate(0 4)"') + stroke("M-20-16H20M-20 0H20M-20 16H20", "#fff", 9))()


def letters():
    """What the others have to say."""
    bubble = "M-20-20H20A8 8 0 0 1 28-12V8A8 8 0 0 1 20 16H-4L-16 27V16H-20A8 8 0 0 1-28 8V-12A8 8 0 0 1-20-20z"
    return button("teal", 112, 112, 44, f'<path d="{bubble}" fill="#fff"/>' + "".join(dot(x, -2, 4.6, tone("teal", BASE)) for x in (-14, 0, 14)))()


def twig():
    """Lies between buttons that stand in a column."""
    b = Brush(112, 36)
    b.add(stroke("M-46 3Q-22-5 2 2T46-2", tone("wood", LINE), 9) + stroke("M-46 3Q-22-5 2 2T46-2", tone("wood", LIGHT), 4.4))
    for leaf in ("M-16-2C-14-14-2-17 6-13C4-4-6 1-16-2z", "M10 3C16 0 28 2 32 12C22 16 12 13 10 3z"):
        b.solid(leaf, "leaf", line=2.6, rim=3, shade=4)
    return b


def more_below():
    """Under a column that goes on."""
    b = Brush(72, 64)
    b.solid(ellipse(0, 0, 27, 23), "cream", line=4, rim=5, shade=6, outline=tone("wood", DEEP), fill=PAPER)
    return b.add(stroke("M-12-5L0 7L12-5", tone("wood", DEEP), 7.5))


PICTURES = {"hud/crystal": crystal, "hud/counter_plate": counter_plate, "hud/choice_available": choice("green"), "hud/choice_blocked": choice("slate"),
            "hud/look_plate": look_plate(False), "hud/look_chosen": look_plate(True), "hud/price_holder": price_holder, "hud/present": present,
            "hud/hold_ring": hold_ring, "hud/button_album": album, "hud/button_menu": list_sign, "hud/button_letters": letters, "hud/button_camera": camera, "hud/room_play": room_play,
            "hud/twig": twig, "hud/more_below": more_below}
