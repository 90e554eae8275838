"""Signs of goals whose pieces are made of parts on the board: the parts together, as they lie there."""
from blockers import half_heart
from brush import *
from tiles import cup, tray
from toys import cleaner, cleaner_brush, cleaner_panel, lawn, lawn_flowers, pinata_heart, pinata_ray


def together(*placed):
    def paint():
        b = Brush()
        for part, where in placed:
            b.absorb(part(), where)
        return b
    return paint


PICTURES = {
    "pieces/goal_lawn": together((lawn, "scale(.96)"), (lawn_flowers(1), "translate(0-6) scale(1.1)")),
    "pieces/goal_hearts": together((lambda: half_heart(-1), "translate(-16 2) scale(.86)"), (lambda: half_heart(1), "translate(16 2) scale(.86)")),
    "pieces/goal_cleaner": together((cleaner_brush, "translate(-36-36) scale(.9)"), (cleaner_brush, "translate(36-36) scale(.9)"), (cleaner, "translate(0 8) scale(.92)"), (cleaner_panel, "translate(0 12) scale(.9)")),
    "pieces/goal_tray": together((tray(()), "scale(.94)"), *((cup(True), f"translate({x} {y}) scale(.5)") for y in (-23, 26) for x in (-25, 25))),
    "pieces/goal_pinata": together(*((pinata_ray(i), "scale(1)") for i in (0, 2, 3)), (pinata_heart, "scale(1)")),
}
