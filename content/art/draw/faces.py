"""Parts of the marbles' faces, laid over the whole animal: it blinks, looks aside and yawns. Wakeys are never quite awake."""
from brush import *
from marbles import airy

# Where an animal's right eye is, how large, the colour around it and of its lids; its mouth when it yawns.
FACES = {
    "firefly": ((18, 4, 11.5, 13), "#37cdb8", "teal", (0, 27, 8, 9)),
    "pig": ((27, 0, 9, 10.3), "#fc92b0", "pink", (0, 45, 9, 7)),
    "red_bird": ((25, 5, 10, 11.4), "#ef4340", "red", (0, 32, 12, 10)),
    "mouse": ((20, 9, 10.5, 12), "#3b9df2", "blue", (0, 44, 9, 9)),
    "owl": ((21, 0, 19, 19), "#b795ee", "purple", (0, 40, 8, 8)),
    "cat": ((24, 5, 13.5, 14.5), "#727ca8", "slate", (0, 42, 9, 8)),
    "chicken": ((24, 4, 9.5, 10.8), "#ffcf2c", "yellow", (0, 32, 12, 10)),
    "rabbit": ((22, 15, 10, 11.4), "#f8ead7", "cream", (0, 45, 8, 8)),
    "frog": ((28, -30, 14.5, 14.5), "#79d03a", "green", (0, 30, 22, 14)),
    "fox": ((21, 7, 9.5, 10.8), "#fc862a", "orange", (0, 48, 8, 7)),
}
SOCKETS = {"owl": "#f9ecd9", "cat": "#ffe36a", "frog": WHITE}  # eyes with a white of their own keep it when they look aside
PUPILS = {"owl": (14, 15), "cat": (6.5, 11), "frog": (10, 11)}


def lidded(paint):
    """Both eyes in a picture of the whole animal's size."""
    def picture(animal):
        (x, y, rx, ry), skin, hue, _ = FACES[animal]
        return lambda: airy(lambda: Brush().add("".join(paint(s * x, y, rx + 1.2, ry + 1.2, skin, hue, animal) for s in (-1, 1))))()
    return picture


@lidded
def shut(x, y, rx, ry, skin, hue, animal):
    lash = f"M{x - rx * .85:.1f} {y + 1:g}Q{x} {y + ry * .85:.1f} {x + rx * .85:.1f} {y + 1:g}"
    return dot(x, y, rx, skin, ry) + stroke(lash, tone(hue, LINE), 4.2)


@lidded
def half(x, y, rx, ry, skin, hue, animal):
    low, sag = y - ry * .12, y + ry * .3
    lid = f"M{x - rx:.1f} {low:.1f}A{rx:.1f} {ry:.1f} 0 0 1 {x + rx:.1f} {low:.1f}Q{x} {sag:.1f} {x - rx:.1f} {low:.1f}z"
    return shape(lid, skin) + stroke(f"M{x - rx * .86:.1f} {low + ry * .06:.1f}Q{x} {sag:.1f} {x + rx * .86:.1f} {low + ry * .06:.1f}", tone(hue, LINE), 3)


@lidded
def aside(x, y, rx, ry, skin, hue, animal):
    """To the right; mirrored, to the left."""
    if animal not in SOCKETS:
        return dot(x, y, rx, skin, ry) + eye(x + 3.4, y, rx - 1.8, ry - 1.6)
    px, py = PUPILS[animal]
    return dot(x, y, rx - 1, SOCKETS[animal], ry - 1) + eye(x + rx - px * .92 - 1.5, y, px * .92, py * .92)


def yawn(animal):
    _, _, hue, (x, y, rx, ry) = FACES[animal]
    def paint():
        b = Brush()
        return b.add(dot(x, y, rx + 2.6, tone(hue, LINE), ry + 2.6) + dot(x, y, rx, "#5a1730", ry) + dot(x, y + ry * .5, rx * .66, "#ff8fa6", ry * .42))
    return airy(paint)


PICTURES = {f"faces/{animal}_{name}": paint(animal) for animal in FACES
            for name, paint in (("eyes_shut", shut), ("eyes_half", half), ("eyes_aside", aside), ("yawn", yawn))}
