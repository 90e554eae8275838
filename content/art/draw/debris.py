"""What flies off when something breaks. White things take their colour in the game."""
from brush import *


def bit(size, path, hue, detail="", **how):
    return lambda: Brush(size).solid(path, hue, **{"line": 3, "rim": 5, "shade": 6, "detail": detail, **how})


def white_bit(size, path):
    return lambda: Brush(size).add(f'<path d="{path}" fill="#fff" stroke="#fff" stroke-width="3" stroke-linejoin="round"/>')


def bead(r):
    """Round and glossy in whatever colour it takes."""
    def paint():
        b = Brush(2 * r + 8)
        b.add(dot(0, 0, r + 1.6, "#8d8496") + dot(0, 0, r, "#d6cfdd") + dot(-r * .08, -r * .12, r * .84, "#fff"))
        return b.add(dot(-r * .36, -r * .4, r * .2, "#fff"))
    return paint


def shell_bit():
    """A bent piece of a marble's shell."""
    b = Brush(52)
    path = "M-17-7Q0-20 17-7L12 6Q0-4-12 6z"
    return b.add(f'<path d="{path}" fill="#fff" stroke="#8d8496" stroke-width="3" stroke-linejoin="round"/><path d="M-12 5Q0-5 12 5L13 1Q0-9-13 1z" fill="#cfc6d8"/>')


GRAIN = stroke("M-24-4H22M-18 5H26", tone("wood", DEEP), 2.4, ' opacity=".7"')
PICTURES = {
    "debris/bead_1": bead(13), "debris/bead_2": bead(8), "debris/shell_bit": shell_bit,
    "debris/plank_1": bit(80, "M-32-9L30-11L26 0L32 10L-28 11L-34 2z", "wood", GRAIN),
    "debris/plank_2": bit(56, "M-20-8L14-12L20 4L8 12L-18 9z", "wood", GRAIN),
    "debris/chip_1": bit(56, "M-18-8L-2-19L17-9L19 8L2 17L-16 11z", "stone"),
    "debris/chip_2": bit(40, "M-12-6L3-12L12 2L4 12L-10 8z", "stone"),
    "debris/clod_1": bit(52, bumps(0, 0, 15, 6, .14), "earth"),
    "debris/clod_2": bit(36, bumps(0, 0, 9, 5, .16), "earth"),
    "debris/ice_bit_1": bit(60, "M-6-24L14-10L8 22L-14 12L-18-6z", "ice"),
    "debris/ice_bit_2": bit(40, "M-10-10L8-13L13 4L-4 13z", "ice"),
    "debris/snow_bit": bit(44, bumps(0, 0, 12, 6, .2), "ice", fill="url(#snow)"),
    "debris/honey_bit": bit(44, circle(0, 0, 13), "honey"),
    "debris/slime_bit": bit(44, circle(0, 0, 13), "leaf"),
    "debris/paper_bit": bit(48, "M-14-12L10-16L17 4L4 15L-16 9z", "cream", stroke("M-8-4L8-7M-7 3L9 1", tone("cream", LINE), 2, ' opacity=".5"'), outline=tone("slate", DEEP)),
    "debris/gold_bit": bit(44, "M-11-8L2-14L14-4L10 10L-6 13L-14 3z", "gold"),
    "debris/chain_bit": bit(52, ellipse(0, 0, 17, 11), "slate", dot(0, 0, 9, tone("slate", LINE), 4)),
    "debris/glass_bit": white_bit(44, "M-10-9L12-13L2 14z"),
    "debris/ribbon_1": white_bit(48, "M-18-5Q-8-14 0-4T18-4V4Q8 12 0 3T-18 4z"),
    "debris/ribbon_2": white_bit(32, "M-8-8L9-5L5 9L-10 5z"),
    "debris/pool_puddle": lambda: Brush(280).solid(bumps(0, 0, 112, 9, .1, ry=96), "blue", line=0, rim=12, shade=10).gloss(-50, -54, 34, 12, -20),
    "debris/drop": white_bit(40, "M0-13C8-3 11 2 11 6A11 11 0 0 1-11 6C-11 2-8-3 0-13z"),
}
