"""What the player takes along into a level: pairs of bonuses, and one alone."""
from bonuses import PICTURES as BONUSES
from brush import *


def together(*placed):
    """Bonuses as they stand on the board, one before the other."""
    def paint():
        b = Brush(160, 140)
        for name, where in placed:
            b.absorb(BONUSES["pieces/" + name](), where)
        return b
    return paint


def offer_plate():
    """What can be had stands on it, with its button; stretch its middle."""
    b = Brush(240, 120)
    b.border = (36, 36, 36, 36)
    return b.add(f'<path d="{box(0, 0, 232, 112, 32)}" fill="#f7ddad" stroke="#e3b56f" stroke-width="4"/>')


PICTURES = {"hud/panel_offer": offer_plate,
            "hud/prebooster_spring_bomb": together(("evo_bomb_3", "translate(30 10) scale(.84)"), ("spring_vertical", "translate(-34 0) rotate(-10) scale(.86)")),
            "hud/prebooster_lightning": together(("lightning", "scale(1.05)")),
            "hud/prebooster_two_kites": together(("kite_bonus", "translate(30-12) scale(.8)"), ("kite_bonus", "translate(-26 10) scale(.88)"))}
