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
    r, hole = 20 + 56 * t ** .6, 64 * t ** 1.6
    rings = "".join(f'<path d="{bumps(0, 0, max(r * size, hole + 2), 9, .16, 40 * t * size)}{circle(0, 0, max(hole, .1))}" fill="#fff" fill-rule="evenodd" opacity="{thick}"/>'
                    for size, thick in ((1, .45), (.8, .55), (.56, 1)))
    return f'<g opacity="{1 - t ** 3:.2f}">{rings}</g>'


def splat(t):
    away, r = 12 + 44 * t ** .6, 15 * (1 - t) + 3
    return "".join(dot(away * math.cos(a) * k, away * math.sin(a) * k + 26 * t * t, r * k, "#fff") for a, k in ((.2, 1), (1.3, .8), (2.3, 1.05), (3.4, .75), (4.4, 1), (5.5, .85)))


def shards(path, count=1):
    """A bit that flies to the right, turns and falls."""
    def paint(t):
        x, y, turn = 8 + 58 * t, -34 * t + 74 * t * t, 260 * t
        alpha = 1 if t < .7 else (1 - t) / .3
        return f'<path transform="translate({x - 26:.1f} {y:.1f}) rotate({turn:.0f})" d="{path}" fill="#fff" stroke="#d9d2e6" stroke-width="3" stroke-linejoin="round" opacity="{max(alpha, .05):.2f}"/>'
    return paint


def layer(shift):
    """A layer of a marble that bursts outwards."""
    def paint(t):
        away, r, alpha = 14 + 42 * t ** .5, 17 * (1 - t * .75), 1 - t ** 3
        return f'<g opacity="{max(alpha, .04):.2f}">' + "".join(f'<path transform="rotate({i * 60 + shift}) translate({away:.1f} 0) rotate({t * 160:.0f})" d="M{-r:.1f} {-r * .7:.1f}L{r * .8:.1f} {-r * .5:.1f}L{r:.1f} {r * .6:.1f}L{-r * .6:.1f} {r * .8:.1f}z" fill="#fff"/>' for i in range(6)) + "</g>"
    return paint


def head(t):
    """The head of a ray, which flickers."""
    reach = 56 + 10 * math.sin(t * math.tau)
    return f'<path d="M-62-5H14V-25L{reach:.1f} 0L14 25V5H-62z" fill="#fff" stroke="#fff" stroke-width="6" stroke-linejoin="round"/>'


PICTURES = {
    **frames("puff", 7, puff, 128), **frames("falling_leaf", 12, leaf, 136), **frames("glint", 8, glint, 136), **frames("blast", 7, blast, 176),
    **frames("splat", 7, splat, 152), **frames("shard_fly", 8, shards("M-13-8L6-11L14 3L2 12L-12 7z"), 152), **frames("plank_fly", 8, shards("M-26-7L24-8L20 2L26 8L-23 9L-28 1z"), 160),
    **frames("layer_deep", 7, layer(0), 152), **frames("layer_base", 7, layer(24), 152), **frames("layer_light", 7, layer(42), 152), **frames("ray_head", 3, head, 150),
    **frames("ray_left", 3, lambda t: '<g transform="scale(-1 1)">' + head(t) + "</g>", 150),
}
