"""What the player takes along into a level: pairs of bonuses, and one alone."""
from bonuses import PICTURES as BONUSES
from brush import *
from effects import sleepy
from hud import PICTURES as HUD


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


def in_bed(paint, lying="translate(0-8) rotate(-8) scale(.8)"):
    """Not there yet: it sleeps on a pillow, under a blanket like the dormouse's cap."""
    def painted():
        b = Brush(160, 140)
        b.solid(box(0, -26, 118, 62, 26), "cream", line=3.4, rim=6, shade=10)
        b.absorb(paint(), lying)
        stripes = "".join(stroke(f"M{x}-10L{x + 22} 76", "#fff8ea", 9) for x in range(-88, 80, 22))
        b.solid("M-62 18Q0 2 62 18L66 46Q66 62 50 62H-50Q-66 62-66 46z", "blue", line=3.4, rim=6, shade=10, detail=stripes)
        b.solid("M-62 10Q0-8 62 10Q70 22 60 28Q0 12-60 28Q-70 22-62 10z", "cream", line=3.4, rim=5, shade=6)
        return b.absorb(sleepy(), "translate(52-38) scale(.6)")
    return painted


PRE_BOOSTERS = {"spring_bomb": together(("evo_bomb_3", "translate(30 10) scale(.84)"), ("spring_vertical", "translate(-34 0) rotate(-10) scale(.86)")),
                "lightning": together(("lightning", "scale(1.05)")),
                "two_kites": together(("kite_bonus", "translate(30-12) scale(.8)"), ("kite_bonus", "translate(-26 10) scale(.88)"))}
BOOSTERS = {"shovel": "translate(-8 2) rotate(-163) scale(.78)", "vacuum": "translate(4-14) scale(.72)", "brush": "translate(-8 4) rotate(165) scale(.78)",
            "cross": "translate(0-10) scale(.76)"}  # their heads on the pillow

PICTURES = {"hud/panel_offer": offer_plate, **{f"hud/prebooster_{name}": paint for name, paint in PRE_BOOSTERS.items()},
            **{f"hud/prebooster_{name}_asleep": in_bed(paint) for name, paint in PRE_BOOSTERS.items()},
            **{f"hud/booster_{name}_asleep": in_bed(HUD["hud/booster_" + name], lying) for name, lying in BOOSTERS.items()}}
