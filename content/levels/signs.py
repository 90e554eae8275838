"""How the levels in garden.py are drawn.

A board is text, a cell a word: a piece, what it holds or lies on, and marks of the cell.

  -  no cell     .  any marble     _  nothing yet
  b blue mice   g green frogs   k pink pigs   o orange foxes   p purple owls   r red birds   w white rabbits
  y yellow chickens   $ coins
  X box   # ground, #r for flowers that only red birds open   N granite   W fireworks   U bush   Q ice cube   H honey pot   J jar   C cake   V pinata
  B jewelry box   Z keys   T souvenir   P a cell of a cupcake tray; those that touch belong together
  O shell   K kite   S spring, lying   I spring, standing   E bomb   L lightning, as in Lr for red birds
  d small bomb   e great bomb   A a bomb of any size   i ice bomb, which freezes what is around it after so many moves
  t rubbish   D box with bolts   G gold ground   u bush that nothing clears   a roll of wallpaper   c clue   h its case
  s m q j l toy blocks: an S, a T, a square, an L, a line   R a plate; up to four that touch leave together
  M a cell of a mould, which goes when so many of a kind have been matched; see moulds=
A number behind a piece says how many hits it takes.

  ^ ice   & chain   @ vine   < gold      hold the piece; a number says how strongly
  % snow  * honey   = slime     lie under it
  ~ mist, with the number of its cloud   ! a way out for souvenirs   /n new pieces by the tier's programme n
"""
import re
from enum import IntEnum


class Way(IntEnum):
    UP, RIGHT, DOWN, LEFT = 0, 3, 4, 7

    def __repr__(self):
        return self.name


UP, RIGHT, DOWN, LEFT = Way
COLOURS = dict(zip("krbpywgo$", (3, 4, 5, 6, 8, 9, 10, 11, 12)))
PIECES = dict(X=20, N=22, U=25, W=28, Q=31, H=33, P=36, E=52, S=60, I=60, K=70, L=71, T=5, V=112, O=113, Z=114, J=116, C=119,
              B=120, d=51, e=53, A=50, i=9, t=15, D=37, G=32, u=26, a=109, c=110, h=111, s=101, m=102, q=103, j=104, l=105,
              R=106, M=38) | {"#": 23}
HOLDS = {"^": 2, "&": 1, "@": 5, "<": 3}
JOINED = "PRM"  # what stands beside its like belongs to it
MOULDS = dict(b=4, g=3, k=6, o=2, p=5, r=8, w=7, y=1) | {"$": 9, "box": 50, "fireworks": 51, "honey": 53, "ice": 54}
COVERS = {"%": 1, "*": 2, "=": 3}
STRONGEST = {"#": 4, "^": 5, "&": 2, "%": 2, "=": 2, "~": 9, "/": 3} | dict(
    X=3, N=3, W=3, Q=3, H=3, J=2, C=4, V=3, B=2, Z=3, P=2, O=2, i=9, t=3, D=4, G=3, h=3)
GOALS = dict(box=34, fireworks=35, bush=36, granite=37, ground=38, ice=39, vine=42, cupcake=10, bomb=31, kite=50,
             spring=51, lightning=52, pinata=66, shell=71, rocket=73, jar=74, cake=76, jewelry=77)
DRAWN = dict(box="X", fireworks="W", bush="U", granite="N", ground="#", ice="^Q", vine="@", pinata="V", jar="J",
             cake="C", jewelry="B", shell="O")
SPAWNS = dict(souvenir=40, box=50, coin=11, kite=86, ice=70, honey=75)
STEPS = {UP: (-1, 0), RIGHT: (0, 1), DOWN: (1, 0), LEFT: (0, -1)}
SQUARE = [dict(x=1), dict(y=-1), dict(x=1, y=-1)]  # pools and tables cover these beside their lower left cell


def tier(drawing, moves, goals="", colours="rbyg", spawns=(), belts=(), hearts=(), rockets=(), pools=(), portals=(),
         topazes=(), walls=(), tables=(), moulds=()):
    rows = [line.split() for line in drawing.strip().splitlines()]
    words = {(r, c): word for r, row in enumerate(rows) for c, word in enumerate(row) if word != "-"}
    taken = {heart[0] for heart in hearts} | {rocket[0] for rocket in rockets}
    taken |= {at for corner, _ in [*pools, *tables] for at in covered_from(corner)}
    cells = [cell(at, word, rows) for at, word in words.items()]
    fed = {to for _, to in portals}
    elements = [found for at, word in words.items() if at not in taken and (found := element(at, word, words))]
    for way in hearts:
        elements.append(place(way[0], k=34, l=1, rd=-1, hwa=[place(at) for at in way]))
    for number, (at, way, colour, count) in enumerate(rockets, 1):
        elements.append(place(at, k=115, l=1, clr=COLOURS[colour], rd=way, rid=number, rta=count))
    for large, kind, fillers in ((pools, 117, "bmawf"), (tables, 107, "mawf")):
        for (r, c), lives in large:  # ducks, or plates
            elements.append(place((r, c), k=kind, l=lives, rd=-1) | {fillers: SQUARE})
            elements += [place((r + far.get("y", 0), c + far.get("x", 0)), k=kind + 1, l=1, rd=-1) for far in SQUARE]
    for (r, c), what, count in moulds:
        next(found for found in elements if (found["r"], found["c"]) == (r, c)).update(mtk=MOULDS[what], mtc=count, mic=True)
    for found in cells:
        if (found["r"], found["c"]) in fed:
            found.pop("s", None)  # what comes out of a portal is enough
    for (r, c), width, height in topazes:
        next(found for found in cells if (found["r"], found["c"]) == (r, c))["g"] = place((r, c), w=width, h=height)
    edges = [place(at, hw=lies, l=1) for at, lies in walls]
    return dict(MaxRowCount=len(rows), MaxColumnCount=len(rows[0]), trn=moves, clr=[COLOURS[c] for c in colours],
                cls=cells, els=elements, hw=[edge for edge in edges if edge["hw"]],
                vw=[edge for edge in edges if not edge["hw"]], cnv=[tile for belt in belts for tile in belt],
                p=[place(a, tr=b[0], tc=b[1], tend=-1, texd=-1) for a, b in portals],
                **goals_of(goals, drawing), **programmes(spawns))


def place(at, **more):
    return dict(r=at[0], c=at[1], **more)


def covered_from(corner):
    """The squares under a pool or a table."""
    return [(corner[0] + far.get("y", 0), corner[1] + far.get("x", 0)) for far in [{}] + SQUARE]


def strength(word, mark):
    return int(re.search(re.escape(mark) + r"(\d?)", word)[1] or 1)


def cell(at, word, rows):
    found = place(at)
    if all(row[at[1]] == "-" for row in rows[:at[0]]):
        found["s"] = True
    if "/" in word:
        found |= dict(s=True, sl=strength(word, "/"))
    if "!" in word:
        found["e"] = True
    for mark, kind in COVERS.items():
        if mark in word:
            found["b"] = dict(k=1, l=strength(word, mark), bk=kind)
    if "~" in word:
        found["db"] = dict(k=3, l=strength(word, "~"), dbk=1)
    return found


def element(at, word, words):
    held = next((mark for mark in HOLDS if mark in word), None)
    if word[0] == "." and not held:
        return None  # the game chooses a marble
    if word[0] == "_":
        return place(at, k=1, l=1, rd=-1)
    found = place(at, l=int(word[1]) if word[1:2].isdigit() else 1, rd=-1)
    if word[0] == "." or word[0] in COLOURS:
        found |= dict(k=2, clr=COLOURS.get(word[0], 1))
    else:
        found["k"] = PIECES[word[0]]
    if word[0] == "S":
        found["ih"] = True
    if word[0] == "L":
        found["clr"] = COLOURS[word[1]]
    if word[0] in JOINED:
        joined = [way for way, (r, c) in STEPS.items() if words.get((at[0] + r, at[1] + c), "").startswith(word[0])]
        found["dg"] = dict(dga=joined)
    if word[0] == "i":
        found |= dict(clr=1, t=found["l"], l=1)
    if word[0] == "#" and word[1:] and word[1] in COLOURS:
        found["dstrclr"] = COLOURS[word[1]]
    if held:
        found["b"] = dict(k=2, l=strength(word, held), bk=HOLDS[held])
    return found


def goals_of(goals, drawing):
    """As in "r20 box": twenty red birds, and all boxes that are drawn."""
    found = {}
    for number, goal in enumerate(goals.split(), 1):
        what, count = re.fullmatch(r"(\$|[a-z]+)(\d*)", goal).groups()
        found[f"t{number}k"] = number if what in COLOURS else GOALS[what]
        found[f"m{number}"] = int(count) if count else sum(drawing.count(mark) for mark in DRAWN[what])
        if what in COLOURS:
            found[f"m{number}c"] = COLOURS[what]
    return found


def programmes(spawns):
    """Each is what it brings, how many of them, and how many marbles come in between. Ice has nothing in it."""
    found = {f"s{n}{x}": -1 for n in (1, 2, 3) for x in ("k", "ik")}
    for number, (what, count, between) in enumerate(spawns, 1):
        found |= {f"s{number}k": SPAWNS[what], f"s{number}ik": 0, f"s{number}c": count, f"s{number}r": between}
    return found


def belt(*corners):
    """Runs from corner to corner and back to the first."""
    way = []
    for (r, c), (to_r, to_c) in zip(corners, corners[1:] + corners[:1]):
        while (r, c) != (to_r, to_c):
            step = ((to_r > r) - (to_r < r), (to_c > c) - (to_c < c))
            if step not in STEPS.values():
                raise ValueError(f"a belt runs along rows and columns, not from {r, c} to {to_r, to_c}")
            way.append(((r, c), next(side for side, by in STEPS.items() if by == step)))
            r, c = r + step[0], c + step[1]
    opposite = {UP: DOWN, DOWN: UP, LEFT: RIGHT, RIGHT: LEFT}
    return [place(at, cnvd=side, dg=dict(dga=[side, opposite[way[i - 1][1]]])) for i, (at, side) in enumerate(way)]
