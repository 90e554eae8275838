"""What comes over a screen for a moment: tips, stripes that wander, and the lids that fall when the house blinks."""
from brush import *

LID = "M-960-150H960V-40Q0 210-960-40z"  # its edge hangs, as that of an eye that smiles in its sleep


def bubble():
    """A tip; stretch its middle, keep 44 units at the edges."""
    b = Brush(240, 160)
    b.border = (44, 44, 44, 44)
    b.add(shape(box(0, 5, 224, 142, 40), INK, ' opacity=".2"'))
    return b.solid(box(0, -3, 216, 134, 36), "cream", line=4, rim=8, shade=7, outline=tone("briar", BASE), fill="url(#paper)")


def bubble_tail():
    """Below a bubble, over its edge; points down at what the tip is about."""
    b = Brush(72, 56)
    b.add(stroke("M-24-14Q-10-4 0 18Q10-4 24-14", tone("briar", BASE), 8))
    return b.add(shape("M-27-20H27Q11-6 0 17Q-11-6-27-20z", "#fbeccf"))


def stripes():
    """Repeats itself after 80 units."""
    b = Brush(560, 40)
    b.add(shape("M-280-20H280V20H-280z", "url(#leaf-flat)"))
    b.add("".join(shape(f"M{x}-20h40l-24 40h-40z", "#fff", ' opacity=".3"') for x in range(-360, 360, 80)))
    return b


def upper_lid():
    b = Brush(1920, 340)
    lashes = ""
    for i in range(-7, 8):
        t = .5 + i * .062
        x, y = -960 + 1920 * t, -40 + 500 * t * (1 - t)
        lashes += stroke(f"M{x:.0f} {y - 4:.0f}Q{x + i * 2:.0f} {y + 30:.0f} {x + i * 9:.0f} {y + 56 - abs(i):.0f}", tone("briar", LINE), 13)
    b.add(lashes + shape(LID, tone("briar", DEEP)))
    b.add(stroke("M-960-52Q0 198 960-52", tone("briar", BASE), 16, ' opacity=".7"') + stroke("M-960-40Q0 210 960-40", tone("briar", LINE), 12))
    return b


def lower_lid():
    b = Brush(1920, 340)
    return b.add(shape("M-960 170H960V-40Q0 210-960-40z", "#5d3a7e") + stroke("M-960-32Q0 218 960-32", tone("briar", BASE), 12, ' opacity=".8"'))


PICTURES = {
    "hud/bubble_plate": bubble, "hud/bubble_tail": bubble_tail, "hud/stripes": stripes,
    "hud/lid_upper": upper_lid, "hud/lid_lower": lower_lid,
}
