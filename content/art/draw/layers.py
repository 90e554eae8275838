"""Pieces taken apart for the look of sheets: each layer is moved, tinted or turned by itself."""
from brush import *
from marbles import airy

# --- the chameleon: a pale body, four bands that take a colour each, its face, light and darkness over all

BODY = "M-10-36C-4-54 14-61 31-56C26-50 27-42 30-34C46-26 56-10 56 10C56 38 34 55 2 55C-32 55-57 42-57 18C-57-12-38-33-10-36z"
VIOLET = "#4a2b72"


def in_body(b, inside):
    b.defs.append(f'<clipPath id="in-body"><path d="{BODY}"/></clipPath>')
    return b.add(f'<g clip-path="url(#in-body)">{inside}</g>')


def chameleon_body():
    return Brush().solid(BODY, "cream", outline=VIOLET, fill="#f4edff", rim=0, shade=0)


def chameleon_band(number):
    """Of four, from the nose to the back; they meet softly."""
    def paint():
        b = Brush()
        at = -66 + 33 * (number - 1)
        name = f"band{'abcd'[number - 1]}"
        b.defs.append(f'<linearGradient id="{name}" gradientUnits="userSpaceOnUse" x1="{at - 14}" y1="0" x2="{at + 50}" y2="0">'
                      + stops((0, "#fff", 0 if number > 1 else .95), (.28, "#fff", .95), (.72, "#fff", .95), (1, "#fff", 0 if number < 4 else .95)) + "</linearGradient>")
        return in_body(b, f'<path transform="skewX(-14)" d="M{at - 14}-70H{at + 50 + (20 if number == 4 else 0)}V70H{at - 14 - (20 if number == 1 else 0)}z" fill="url(#{name})"/>')
    return paint


def chameleon_face():
    b = Brush()
    b.add(dot(20, -38, 5, "#fff", more=' opacity=".5"') + dot(38, -12, 5, "#fff", more=' opacity=".45"') + dot(43, 8, 3.6, "#fff", more=' opacity=".45"') + dot(30, 40, 6, "#fff", more=' opacity=".4"'))
    b.solid(circle(3, -6, 21), "cream", line=3.4, rim=5, shade=6, outline=VIOLET)
    return b.add(eye(-1, -4, 12, 12.5) + stroke("M-48 22C-30 36 2 36 18 24", VIOLET, 4.2) + dot(-47, 9, 2.3, VIOLET, 2.8) + dot(-39, 6, 2.3, VIOLET, 2.8))


def chameleon_light():
    b = Brush()
    in_body(b, f'<path d="{BODY}" fill="none" stroke="url(#rim)" stroke-width="10"/><path d="{BODY}" fill="none" stroke="url(#night-shade)" stroke-width="12" opacity=".8"/>')
    return b.gloss(-32, -13, 14, 6, -40)


def chameleon_dark():
    return Brush().add(shape(BODY, "#fff"))


# --- the shell: its two halves, a pearl, and what shines on it

def shell_body():
    b = Brush()
    ribs = "M0 46L-44-18M0 46L-24-38M0 46V-46M0 46L24-38M0 46L44-18"
    b.solid("M-14 44C-44 30-58-2-46-24C-38-38-26-30-24-42C-16-54-6-46 0-52C6-46 16-54 24-42C26-30 38-38 46-24C58-2 44 30 14 44Q0 54-14 44z", "pink", detail=stroke(ribs, tone("pink", DEEP), 4.4))
    return b


def shell_core():
    return Brush().solid(circle(0, 4, 17), "cream", line=3.2, rim=6, shade=7, fill="url(#pearl)")


def shell_glimpse():
    return Brush().gloss(-24, -26, 13, 5, -40)


def shell_reflex():
    return Brush().add(dot(-6, -2, 4.4, "#fff", more=' opacity=".95"') + dot(4, 10, 2.2, "#fff", more=' opacity=".7"'))


def shell_shade():
    return Brush().add(f'<path d="M-40 22Q0 50 40 22Q34 46 0 48Q-34 46-40 22z" fill="{tone("pink", LINE)}" opacity=".25"/>')


def shell_blob():
    return Brush(40).add(dot(0, 0, 9, "#fff", more=' opacity=".4"') + dot(-2, -2, 4, "#fff", more=' opacity=".6"'))


# --- the spring: a coil, and a cap that points to the right

def spring_coil():
    b = Brush()
    back, front = "".join(f"M{x + 5}-24L{x + 10} 24" for x in (-24, -10, 4)), "".join(f"M{x - 5} 24L{x + 5}-24" for x in (-24, -9, 6, 21))
    b.add(stroke(back, tone("gold", LINE), 14) + stroke(back, tone("gold", DEEP), 7))
    return b.add(stroke(front, tone("gold", LINE), 17) + stroke(front, tone("gold", BASE), 10) + stroke(front, tone("gold", SHINE), 3, ' transform="translate(-2-1)"'))


def spring_cap():
    b = Brush(80, 100)
    return b.solid("M16-5Q20 0 16 5L-5 35Q-12 42-13 32V-32Q-12-42-5-35z", "pink", detail=stroke("M-4-13L6 0L-4 13", tone("pink", LINE), 11) + stroke("M-4-13L6 0L-4 13", "#fff", 6.5))


def wick():
    """The burning end of a fuse."""
    b = Brush(64)
    return b.solid(star(0, 0, 19, 9, 6, -76), "gold", line=3.4, rim=0, shade=0, fill="#fff3a0", outline="#ff8a1f")


def heart_lamp(side):
    """Burns on top of half a heart until it has found the other."""
    b = Brush()
    x = side * 14
    b.add(dot(x, -50, 15, "url(#glow)") + stroke(f"M{x}-42V-36", tone("gold", LINE), 6))
    return b.solid(circle(x, -49, 6.5), "gold", line=2.8, rim=3, shade=3)


def ladybug(dots):
    b = Brush()
    b.solid(circle(0, -30, 21), "night")
    b.solid("M0-34C34-34 50-12 50 12C50 38 30 55 0 55C-30 55-50 38-50 12C-50-12-34-34 0-34z", "red", detail=stroke("M0-34V55", tone("red", LINE), 5) + "".join(dot(x, y, 10, tone("red", LINE)) for x, y in ((-24, 4), (24, 4), (-20, 34))[:dots]))
    return b.add(eye(-9, -36, 5.5) + eye(9, -36, 5.5)).gloss(-24, -14, 12, 5, -36)


LAYERS = {"chameleon_osnova": chameleon_body, **{f"chameleon_color-{n}": chameleon_band(n) for n in (1, 2, 3, 4)}, "chameleon_detali": chameleon_face, "chameleon_svet": chameleon_light, "chameleon_dark": chameleon_dark,
          "shell_body": shell_body, "shell_core": shell_core, "shell_glimpse": shell_glimpse, "shell_reflex": shell_reflex, "shell_shade": shell_shade,
          "spring_coil": spring_coil, **{f"ladybug_{n}_0": (lambda n=n: ladybug(n)) for n in (1, 2, 3)}}

PICTURES = {**{f"layers/{name}": airy(paint) for name, paint in LAYERS.items()}, "layers/shell_blob": shell_blob, "layers/spring_cap": spring_cap, "layers/wick": wick,
            "layers/heart_lamp_left": lambda: heart_lamp(-1), "layers/heart_lamp_right": lambda: heart_lamp(1)}
