"""The palette and the brushes every picture is painted with.

A picture is SVG text around its pivot: 0,0 is the middle, 100 units are one board unit.
Gradients are named; whatever a picture names is added to its file.
"""
import math
import re

from slips import in_place_of

INK = "#33203a"
WHITE = "#fffdf6"

# shine, light, base, deep, line: from the lit side to the outline.
HUES = {
    "red": ("#ffb09a", "#ff7561", "#ee3a3d", "#bd1c3c", "#7c1230"),
    "blue": ("#bdebff", "#6cc6ff", "#2b93f0", "#1a63c8", "#173f86"),
    "purple": ("#dcc0ff", "#ae82f5", "#7f4bdc", "#5a2cb0", "#3b1c78"),
    "yellow": ("#fff7b0", "#ffe562", "#ffc91f", "#f39a10", "#a85a0a"),
    "green": ("#e0fb9a", "#a5e650", "#5cc22f", "#2f9033", "#1c5c2c"),
    "orange": ("#ffd9a0", "#ffab4d", "#fb7d1d", "#d9520f", "#8a2f0c"),
    "pink": ("#ffdbe4", "#ffb3c8", "#fb86a8", "#dc5585", "#8f2a55"),
    "teal": ("#c9fff0", "#7cefd6", "#2fc9b4", "#149287", "#0d5a5c"),
    "slate": ("#c8cfe6", "#929dc4", "#67719f", "#474e7c", "#2c3057"),
    "cream": ("#ffffff", "#fff8ea", "#f6e6cf", "#dcc0a4", "#8c6a58"),
    "gold": ("#fffbc8", "#ffe773", "#ffc532", "#e88d12", "#95500a"),
    "night": ("#b9b6f0", "#7f78c8", "#4a4391", "#2c2763", "#1a163f"),
    "wood": ("#f6cf9a", "#dfa468", "#bd7a42", "#8e5230", "#57301f"),
    "stone": ("#eef0f4", "#cdd2dd", "#a3aabc", "#757c93", "#454a62"),
    "ice": ("#ffffff", "#dcf6ff", "#a5e0fa", "#62b4e6", "#2d76b0"),
    "earth": ("#d9a679", "#b57a50", "#8f5838", "#653a2a", "#40241d"),
    "brick": ("#ffc9ae", "#f19a78", "#d96f4f", "#a8452f", "#652418"),
    "honey": ("#fff3a8", "#ffd657", "#f9a91b", "#d9760c", "#8f4208"),
    "briar": ("#e3b6ee", "#a877c2", "#744a96", "#4c2d6c", "#2c1742"),
    "leaf": ("#d2f38a", "#8ed24c", "#4fa63a", "#2b7536", "#1a4a2a"),
}
SHINE, LIGHT, BASE, DEEP, LINE = range(5)


def tone(hue, step):
    if hue not in HUES:
        raise ValueError(f"no colour is called {hue}; {in_place_of(hue, HUES)}")
    return HUES[hue][step]


def stops(*pairs):
    def stop(offset, colour, alpha=1):
        opacity = "" if alpha == 1 else f' stop-opacity="{alpha}"'
        return f'<stop offset="{offset}" stop-color="{colour}"{opacity}/>'
    return "".join(stop(*pair) for pair in pairs)


def radial(name, *pairs, at=(.5, .5), radius=.5):
    return (f'<radialGradient id="{name}" cx="{at[0]}" cy="{at[1]}" r="{radius}">'
            f'{stops(*pairs)}</radialGradient>')


def linear(name, *pairs, to=(0, 1)):
    return (f'<linearGradient id="{name}" x1="0" y1="0" x2="{to[0]}" y2="{to[1]}">'
            f'{stops(*pairs)}</linearGradient>')


def named_gradients():
    found = {}
    for hue, (shine, light, base, deep, line) in HUES.items():
        found[hue] = radial(hue, (0, shine), (.22, light), (.62, base), (1, deep),
                            at=(.36, .24), radius=.82)
        found[hue + "-shade"] = linear(hue + "-shade", (.5, deep, 0), (1, line, .5), to=(.35, 1))
        found[hue + "-flat"] = linear(hue + "-flat", (0, light), (.55, base), (1, deep))
    found["rim"] = linear("rim", (0, "#fff", .75), (.42, "#fff", 0), to=(.35, 1))
    found["gloss"] = linear("gloss", (0, "#fff", .85), (1, "#fff", .05))
    found["blush"] = radial("blush", (0, "#ff5f7a", .75), (1, "#ff5f7a", 0))
    found["shadow"] = radial("shadow", (0, INK, .45), (.6, INK, .25), (1, INK, 0))
    found["halo"] = radial("halo", (0, "#fff", 1), (.35, "#fff", .55), (1, "#fff", 0))
    found["globe"] = radial("globe", (0, "#eefaff"), (.7, "#bfe6fb"), (1, "#86c3ee"), at=(.4, .3), radius=.8)
    found["glass"] = linear("glass", (0, "#e8f6ff", .75), (1, "#9cc4e6", .7), to=(1, 1))
    found["frost"] = linear("frost", (0, "#eefaff", .42), (.5, "#b6e6ff", .14), (1, "#6fb9ea", .4), to=(1, 1))
    found["paper"] = radial("paper", (0, "#fffaf0"), (1, "#fbe9c9"), at=(.4, .25), radius=.9)
    found["snow"] = radial("snow", (0, "#ffffff"), (.6, "#f1f9ff"), (1, "#b9def5"), at=(.38, .26), radius=.8)
    found["slime"] = radial("slime", (0, "#d6ff8a", .6), (1, "#3f9f2c", .72), at=(.38, .26), radius=.85)
    found["glow"] = radial("glow", (.4, "#fff2a0", .9), (1, "#fff2a0", 0))
    found["rainbow"] = linear("rainbow", (0, "#ff6f7f"), (.26, "#ffb347"), (.48, "#ffe45c"), (.7, "#5fd06a"), (1, "#3f9af0"), to=(1, .75))
    found["pearl"] = linear("pearl", (0, "#ffd9ec"), (.35, "#fff3c9"), (.65, "#c9f4e3"), (1, "#c4c9ff"), to=(1, 1))
    return found


GRADIENTS = named_gradients()
LARGE = 1_000_000  # units in width times height


def fading_alone(text):
    """What is only filled or only drawn fades by itself. As a whole it would take a layer of the picture's size."""
    def alone(found):
        element, part = found[0], "stroke" if 'fill="none"' in found[0] else "fill"
        return element if part == "fill" and " stroke=" in element else element.replace(" opacity=", f" {part}-opacity=")
    return re.sub(r"<(path|circle|ellipse) [^>]*>", alone, text)


NUMBER = r"-?(?:\d+\.?\d*|\.\d+)(?:e-?\d+)?"
NUMBERS = dict(M=2, L=2, H=1, V=1, C=6, S=4, Q=4, T=2, A=7, Z=0)  # behind each letter of a path


def look_for_slips(text):
    """What can't be drawn would be black, or missing, and nobody would say so."""
    made = set(re.findall(r'id="([^"]+)"', text))
    for name in re.findall(r'(?:url\(|href=")#([^")]+)', text):
        if name not in made:
            raise ValueError(f"nothing is called {name}; {in_place_of(name, sorted(made | set(GRADIENTS)))}")
    for colour in re.findall(r'(?:fill|stroke|stop-color)="([^"]*)"', text):
        if not re.fullmatch(r"#([0-9a-fA-F]{3}|[0-9a-fA-F]{6})|url\(.+\)|none", colour):
            raise ValueError(f"{colour} is no colour, which is written as in {INK}")
    for path in re.findall(r' d="([^"]*)"', text):
        for command, numbers in re.findall(r"([A-DF-Za-df-z])([^A-DF-Za-df-z]*)", path):
            wanted, there = NUMBERS[command.upper()], len(re.findall(NUMBER, numbers))
            if there % (wanted or 1) or bool(there) != bool(wanted):
                raise ValueError(f"{command}{numbers} has {there} numbers, {command} needs {wanted} each time")


def corners(path):
    """The points between which a path runs."""
    x = y = 0
    for command, written in re.findall(r"([A-DF-Za-df-z])([^A-DF-Za-df-z]*)", path):
        numbers = [float(number) for number in re.findall(NUMBER, written)]
        size = NUMBERS[command.upper()]
        for end in range(size, len(numbers) + 1, size) if size else ():
            to = dict(H=(numbers[end - 1], 0), V=(0, numbers[end - 1])).get(command.upper(), numbers[end - 2:end])
            x = x + to[0] if command.islower() else x if command == "V" else to[0]
            y = y + to[1] if command.islower() else y if command == "H" else to[1]
            yield x, y


class Brush:
    """Paints one picture; keeps count of the outlines that its shapes are clipped to."""

    def __init__(self, width=128, height=None):
        self.size = (width, height or width)
        self.border = None  # left, bottom, right, top: what keeps its size when the picture is stretched
        self.defs = []
        self.body = []
        self.things = []

    def add(self, text):
        self.body.append(text)
        return self

    def solid(self, path, hue, line=3.8, fill=None, rim=9, shade=11, detail="", outline=None, glassy=False):
        """A rounded, lit thing: outline, colour, what is painted on it, light and shadow along its edge.

        What is glassy lets the things behind it be seen."""
        self.things.append(path)
        name = f"s{len(self.defs) + 1}"
        self.defs.append(f'<path id="{name}" d="{path}"/><clipPath id="in-{name}"><use href="#{name}"/></clipPath>')
        outline = outline or tone(hue, LINE)
        if line:
            self.add(f'<use href="#{name}" fill="{"none" if glassy else outline}" stroke="{outline}" stroke-width="{line * 2}" stroke-linejoin="round"/>')
        self.add(f'<use href="#{name}" fill="{fill or f"url(#{hue})"}"/>')
        inside = detail
        if shade:
            inside += f'<use href="#{name}" fill="none" stroke="url(#{hue}-shade)" stroke-width="{shade}"/>'
        if rim:
            inside += f'<use href="#{name}" fill="none" stroke="url(#rim)" stroke-width="{rim}"/>'
        if inside:
            self.add(f'<g clip-path="url(#in-{name})">{inside}</g>')
        return self

    def absorb(self, other, transform):
        """Puts another picture into this one."""
        if other.size != Brush().size:  # a part without a size of its own may lie anywhere
            other.look_for_places()
        shift = len(self.defs)
        def renamed(text):
            return re.sub(r"(#(?:in-)?s|id=\"(?:in-)?s)(\d+)", lambda m: f"{m[1]}{int(m[2]) + shift}", text)
        self.defs += [renamed(text) for text in other.defs]
        return self.add(f'<g transform="{transform}">' + renamed("".join(other.body)) + "</g>")

    def gloss(self, x, y, rx, ry, turn=-24, alpha=.8):
        return self.add(f'<ellipse rx="{rx}" ry="{ry}" transform="translate({x} {y}) rotate({turn})" '
                        f'fill="url(#gloss)" opacity="{alpha}"/>')

    def look_for_places(self):
        """Something may reach beyond the edge, or be cut off by it, but nothing lies far away."""
        for path in self.things:
            for size, places in zip(self.size, zip(*corners(path))):
                if min(places) > size or max(places) < -size:
                    raise ValueError(f"{path} lies far beside the picture, which is {self.size[0]} x {self.size[1]} around 0,0")

    def text(self):
        self.look_for_places()
        body = "\n".join(self.body)
        if self.size[0] * self.size[1] > LARGE:
            body = fading_alone(body)
        used = []
        for name in dict.fromkeys(re.findall(r"url\(#([a-z-]+)\)", body + "".join(self.defs))):
            if name in GRADIENTS:
                used.append(GRADIENTS[name])
        width, height = self.size
        defs = "\n".join(used + self.defs)
        look_for_slips(defs + body)
        defs = f"<defs>\n{defs}\n</defs>\n" if defs else ""
        border = f'data-border="{" ".join(map(str, self.border))}" ' if self.border else ""
        return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" {border}'
                f'viewBox="{-width / 2:g} {-height / 2:g} {width} {height}">\n{defs}{body}\n</svg>\n')


def circle(x, y, r):
    return ellipse(x, y, r, r)


def ellipse(x, y, rx, ry):
    return f"M{x - rx:g} {y:g}a{rx:g} {ry:g} 0 1 1 {2 * rx:g} 0a{rx:g} {ry:g} 0 1 1 {-2 * rx:g} 0z"


def box(x, y, width, height, r):
    """A rounded rectangle around x, y."""
    r = min(r, width / 2, height / 2)
    w, h = width - 2 * r, height - 2 * r
    return (f"M{x - w / 2:g} {y - height / 2:g}h{w:g}a{r:g} {r:g} 0 0 1 {r:g} {r:g}v{h:g}a{r:g} {r:g} 0 0 1 {-r:g} {r:g}"
            f"h{-w:g}a{r:g} {r:g} 0 0 1 {-r:g} {-r:g}v{-h:g}a{r:g} {r:g} 0 0 1 {r:g} {-r:g}z")


def turned(path):
    """The same path with across and down exchanged, so that a standing thing keeps its light; no arcs."""
    words = re.findall(r"[A-Za-z]|-?[\d.]+", path)
    out, x = [], None
    for word in words:
        if word.isalpha():
            out.append({"H": "V", "V": "H", "h": "v", "v": "h"}.get(word, word))
            single, x = word in "HVhv", None
        elif single:
            out.append(word)
        elif x is None:
            x = word
        else:
            out += [word, x]
            x = None
    return re.sub(r" ?([A-Za-z]) ?", r"\1", " ".join(out)).replace(" -", "-")


def star(x, y, outer, inner, points=5, turn=-90):
    """Corners only; a wide round outline makes them soft."""
    corners = []
    for i in range(points * 2):
        r, angle = (inner if i % 2 else outer), math.radians(turn + i * 180 / points)
        corners.append(f"{x + r * math.cos(angle):.1f} {y + r * math.sin(angle):.1f}")
    return "M" + "L".join(corners) + "z"


def bumps(x, y, r, count, depth, turn=-90, ry=None):
    """A ring of soft waves: a scalloped edge, a puff, a flower."""
    ry = ry or r
    step, path = 2 * math.pi / count, ""
    for i in range(count + 1):
        a = math.radians(turn) + i * step
        px, py = x + r * math.cos(a), y + ry * math.sin(a)
        if i == 0:
            path = f"M{px:.1f} {py:.1f}"
            continue
        m = a - step / 2
        k = 1 + depth * 2
        path += f"Q{x + r * k * math.cos(m):.1f} {y + ry * k * math.sin(m):.1f} {px:.1f} {py:.1f}"
    return path + "z"


def dot(x, y, r, fill, ry=None, more=""):
    x, y, r = round(x, 2), round(y, 2), round(r, 2)
    if ry is None:
        return f'<circle cx="{x:g}" cy="{y:g}" r="{r:g}" fill="{fill}"{more}/>'
    return f'<ellipse cx="{x:g}" cy="{y:g}" rx="{r:g}" ry="{round(ry, 2):g}" fill="{fill}"{more}/>'


def shape(path, fill, more=""):
    return f'<path d="{path}" fill="{fill}"{more}/>'


def stroke(path, colour, width, more=""):
    return (f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}" '
            f'stroke-linecap="round" stroke-linejoin="round"{more}/>')


def mirrored(paint):
    """The same thing painted left and right; paint gets the side, -1 or 1."""
    return paint(-1) + paint(1)


def eye(x, y, r, ry=None):
    """A dark, lively eye with the window's light in it."""
    ry = ry or r * 1.14
    return (dot(x, y, r, INK, ry) + dot(x - r * .3, y - ry * .36, r * .42, "#fff")
            + dot(x + r * .34, y + ry * .42, r * .2, "#fff", more=' opacity=".8"'))


def question(x, y, size, colour, line):
    mark = f"M{x - size * .5:g} {y - size * .5:g}C{x - size * .5:g} {y - size * 1.35:g} {x + size * .6:g} {y - size * 1.35:g} {x + size * .6:g} {y - size * .45:g}C{x + size * .6:g} {y + size * .1:g} {x:g} {y + size * .05:g} {x:g} {y + size * .55:g}"
    point = f"M{x:g} {y + size * 1.15:g}h.1"
    return (stroke(mark + point, line, round(size * .72, 1)) + stroke(mark + point, colour, round(size * .42, 1)))


def blush(x, y, r=9):
    return dot(x, y, r, "url(#blush)", r * .75)
