"""Short movements, drawn picture by picture. Each is painted at a part of its time, from 0 to 1."""
from brush import *


def frames(name, count, paint, size):
    return {f"frames/{name}_{i + 1}": (lambda t=i / (count - 1): Brush(size).add(paint(t))) for i in range(count)}


def puff(t):
    grown, fading = .35 + .65 * t ** .5, 1 - t ** 2
    lumps = ((-22, 8, 24), (20, 10, 26), (0, -14, 27), (-4, 18, 20))
    return f'<g opacity="{fading:.2f}">' + "".join(dot(x * grown * 1.3, y * grown * 1.2, r * grown * (1 - .3 * t), "#fff") for x, y, r in lumps) + "</g>"


def leaf(t):
    x, y, turn = 26 * math.sin(t * 7), -44 + 84 * t, 40 * math.cos(t * 7)
    shown = 1 if t < .8 else (1 - t) * 5
    return (f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f})" opacity="{shown:.2f}">'
            '<path d="M-22 0C-12-14 12-14 23 0C12 13-12 13-22 0z" fill="#fff" stroke="#dfe8d0" stroke-width="2.4"/><path d="M-26 3L14 0" stroke="#c9d6b4" stroke-width="2.4" stroke-linecap="round"/></g>')


def glint(t):
    reach, alpha = 26 + 34 * t, 1 - abs(2 * t - .9)
    return f'<g opacity="{max(alpha, .04):.2f}">' + "".join(f'<path transform="rotate({i * 45})" d="M-3.4-14L0 {-reach if i % 2 else -reach * .7:.1f}L3.4-14z" fill="#fff"/>' for i in range(8)) + "</g>"


def blast(t):
    """A flash with rays, then clouds that roll outwards and thin, and sparks that fly ahead."""
    away, thick, alpha = 12 + 44 * t ** .55, 25 * (1 - .45 * t), max(1 - t ** 1.6, .03)
    turns = (4, 38, 66, 104, 141, 170, 212, 243, 281, 318, 340)
    def roll(grown, shade):
        return f'<g opacity="{shade}">' + "".join(dot(away * k * math.cos(math.radians(turn)), away * k * math.sin(math.radians(turn)), thick * size * grown, "#fff")
                                                  for i, turn in enumerate(turns) for k, size in ((1.05 if i % 2 else .9, 1 if i % 3 else .72),)) + "</g>"
    clouds = roll(1.1, .5) + roll(.74, .9)
    flash = "" if t > .4 else f'<g opacity="{1 - 2.4 * t:.2f}">' + shape(star(0, 0, 50 + 70 * t, 24 + 20 * t, 11, 8 + 20 * t), "#fff") + "</g>"
    sparks = "".join(f'<path transform="rotate({turn + 17}) translate({26 + 54 * t ** .5:.1f} 0)" d="M{-9 * (1 - t):.1f}-{2.6 * (1 - t) + .4:.1f}L{7 * (1 - t) + 1:.1f} 0L{-9 * (1 - t):.1f} {2.6 * (1 - t) + .4:.1f}z" fill="#fff"/>' for turn in turns[::2])
    return f'<g opacity="{alpha:.2f}">' + clouds + sparks + "</g>" + flash


def splat(t):
    away, r = 12 + 44 * t ** .6, 15 * (1 - t) + 3
    return "".join(dot(away * math.cos(a) * k, away * math.sin(a) * k + 26 * t * t, r * k, "#fff") for a, k in ((.2, 1), (1.3, .8), (2.3, 1.05), (3.4, .75), (4.4, 1), (5.5, .85)))


def drop(t):
    """Flies to the right and gets smaller."""
    x, r = 8 + 48 * t ** .6, 13 * (1 - t) ** .7 + 2
    return f'<g opacity="{max(min(1, 3 * (1 - t)), .04):.2f}">' + dot(x, 0, r * 1.2, "#fff", r) + "</g>"


def shards(path, count=1):
    """A bit that flies to the right, turns and falls."""
    def paint(t):
        x, y, turn = 8 + 58 * t, -34 * t + 74 * t * t, 260 * t
        alpha = 1 if t < .7 else (1 - t) / .3
        return f'<path transform="translate({x - 26:.1f} {y:.1f}) rotate({turn:.0f})" d="{path}" fill="#fff" stroke="#d9d2e6" stroke-width="3" stroke-linejoin="round" opacity="{max(alpha, .05):.2f}"/>'
    return paint


def burst(t):
    """What is left where a marble burst: a soft cloud."""
    size, alpha = 20 + 30 * t ** .5, .6 * (1 - t) ** 1.5
    return f'<g opacity="{max(alpha, .02):.2f}">' + shape(bumps(0, 0, size, 7, .16, 30 * t), "#fff") + shape(bumps(0, 0, size * .66, 6, .16, -40 * t), "#fff") + "</g>"


def pieces(t):
    """It cracks, and its pieces fly apart and fall."""
    cracks, ways = (8, 62, 140, 186, 248, 312, 368), (16, 46, 26, 40, 12, 36)
    def piece(i):
        begin, end = math.radians(cracks[i]), math.radians(cracks[i + 1])
        middle, r = (begin + end) / 2, 40
        away = 5 + ways[i] * t ** .6
        x, y = away * math.cos(middle), away * math.sin(middle) + 34 * t * t
        corners = f"M{r * .14 * math.cos(middle):.1f} {r * .14 * math.sin(middle):.1f}L{r * math.cos(begin):.1f} {r * math.sin(begin):.1f}A{r} {r} 0 0 1 {r * math.cos(end):.1f} {r * math.sin(end):.1f}z"
        cx, cy = r * .6 * math.cos(middle), r * .6 * math.sin(middle)
        return (f'<g transform="translate({x + cx:.1f} {y + cy:.1f}) rotate({(60 if i % 2 else -75) * t:.0f}) scale({1 - .82 * t ** .8:.2f}) translate({-cx:.1f} {-cy:.1f})">'
                + shape(corners, "#fff", ' stroke="#fff" stroke-width="5" stroke-linejoin="round"') + stroke(corners, "#c3bbd2", 2.4) + "</g>")
    return f'<g opacity="{max(min(1, 2.6 * (1 - t)), .04):.2f}">' + "".join(map(piece, range(6))) + "</g>"


def sparkles(t):
    """Its light, which is gone first."""
    alpha = max(1 - 1.2 * t, .03)
    spots = ((-20, 24, 15), (50, 40, 10), (110, 30, 12), (175, 46, 9), (250, 36, 14), (300, 52, 8))
    def spark(turn, away, r):
        x, y = (8 + away * t ** .5) * math.cos(math.radians(turn)), (8 + away * t ** .5) * math.sin(math.radians(turn))
        size = r * (1 - .7 * t)
        return f'<path transform="translate({x:.1f} {y:.1f}) scale({size / 9:.2f})" d="M-9 0L-2-2L0-9L2-2L9 0L2 2L0 9L-2 2z" fill="#fff"/>'
    return f'<g opacity="{alpha:.2f}">' + "".join(spark(*spot) for spot in spots) + "</g>"


def head(t):
    """The head of a ray, which flickers."""
    reach = 56 + 10 * math.sin(t * math.tau)
    return f'<path d="M-62-5H14V-25L{reach:.1f} 0L14 25V5H-62z" fill="#fff" stroke="#fff" stroke-width="6" stroke-linejoin="round"/>'


PICTURES = {
    **frames("puff", 7, puff, 128), **frames("falling_leaf", 12, leaf, 136), **frames("glint", 8, glint, 136), **frames("blast", 7, blast, 176),
    **frames("splat", 7, splat, 152), **frames("drop_fly", 7, drop, 144), **frames("shard_fly", 8, shards("M-13-8L6-11L14 3L2 12L-12 7z"), 152), **frames("plank_fly", 8, shards("M-26-7L24-8L20 2L26 8L-23 9L-28 1z"), 160),
    **frames("layer_deep", 7, burst, 152), **frames("layer_base", 7, pieces, 176), **frames("layer_light", 7, sparkles, 176), **frames("ray_head", 3, head, 150),
    **frames("ray_left", 3, lambda t: '<g transform="scale(-1 1)">' + head(t) + "</g>", 150),
}
