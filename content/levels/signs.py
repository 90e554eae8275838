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
  ~ mist, with the number of its cloud   /n new pieces by the tier's programme n
  ! a way out for souvenirs; keys put none there, as they would leave before anybody saw them
"""
import pathlib
import re
import sys
from enum import IntEnum


def numbers_of(names, kinds):
    """Those of the game's vocabulary, which stand in level files."""
    vocabulary = (pathlib.Path(__file__).resolve().parents[2] / "src/engine/model/vocabulary.h").read_text()
    known = dict(re.findall(r"(\w+) = (-?\d+)", re.search(rf"NAMED_ENUM\({kinds},(.*?)\);", vocabulary, re.S)[1]))
    for sign, name in names.items():
        if name.split()[0] not in known:
            sys.exit(f"signs.py: {sign} is {name.split()[0]}, which {kinds} in vocabulary.h lacks")
    return {sign: int(known[name.split()[0]]) for sign, name in names.items()}


class Way(IntEnum):
    UP, RIGHT, DOWN, LEFT = 0, 3, 4, 7

    def __repr__(self):
        return self.name


UP, RIGHT, DOWN, LEFT = Way
COLOURS = dict(zip("krbpywgo$", (3, 4, 5, 6, 8, 9, 10, 11, 12)))
# What a sign draws, by its name in the game, and how many hits it takes at most.
PIECE_NAMES = {"#": "Ground 4"} | dict(
    X="Box 3", N="Granite 3", U="Bush", W="Fireworks 3", Q="IceCube 3", H="HoneyPot 3", P="Cupcake 2", E="EvoBomb3", S="Spring",
    I="Spring", K="Kite", L="Lightning", T="Souvenir", V="Pinata 3", O="Shell 2", Z="KeysBunch 3", J="Jar 2", C="Cake 4",
    B="JewelryBox 2", d="EvoBomb2", e="EvoBomb4", A="EvoBombRandom", i="IceBomb 9", t="Trash 3", D="BoxWithBolts 4",
    G="GoldGround 3", u="ImmortalBush", a="RollWallpaper", c="Clue", h="ClueBlocker 3", s="TetrisS", m="TetrisT",
    q="TetrisSquare", j="TetrisG", l="TetrisLine", R="MatchRound", M="Mold")
HOLDER_NAMES = {"^": "Ice 5", "&": "Chain 2", "@": "Vine", "<": "Gold"}
COVER_NAMES = {"%": "Snow 2", "*": "Honey", "=": "Slime 2"}
# What a level may ask for, by its name in the game, and the signs that count when it doesn't say how many.
GOAL_NAMES = dict(
    box="Box X", fireworks="Fireworks W", bush="Bush U", granite="Granite N", ground="Ground #", ice="Ice ^Q", vine="Vine @",
    cupcake="Cupcake", bomb="EvoBomb3", kite="Kite", spring="Spring", lightning="Lightning", pinata="Pinata V", shell="Shell O",
    rocket="Rocket", jar="Jar J", cake="Cake C", jewelry="JewelryBox B",
    mould="Mold", trash="Trash t", bolts="BoxWithBolts D", clue="ClueBlocker ch")
JOINED = "PM"  # what stands beside its like belongs to it
MOULDS = numbers_of({"$": "Coin"} | dict(
    b="Mouse", g="Frog", k="Pig", o="Fox", p="Owl", r="RedBird", w="Rabbit", y="Chicken", box="Box", fireworks="Fireworks",
    honey="Honeypot", ice="Ice"), "M3MoldKind")
SPAWNS = numbers_of(dict(souvenir="Souvenir", box="Box1", coin="Coin", kite="Kite", ice="Ice1", honey="HoneyPot1"), "M3SpawnKind")
STEPS = {UP: (-1, 0), RIGHT: (0, 1), DOWN: (1, 0), LEFT: (0, -1)}
SQUARE = [dict(x=1), dict(y=-1), dict(x=1, y=-1)]  # pools and tables cover these beside their lower left cell

PIECES = numbers_of(PIECE_NAMES, "M3ElementKind")
HOLDS = numbers_of(HOLDER_NAMES, "M3ElementBlockerKind")
COVERS = numbers_of(COVER_NAMES, "M3CellBlockerKind")
GOALS = numbers_of(GOAL_NAMES, "M3TaskKind")
DRAWN = {goal: name.split()[1] for goal, name in GOAL_NAMES.items() if " " in name}
STRONGEST = {"~": 9, "/": 3} | {sign: int(name.split()[1])
                                for names in (PIECE_NAMES, HOLDER_NAMES, COVER_NAMES)
                                for sign, name in names.items() if " " in name}
SIGNS = [*COLOURS, *PIECES, *HOLDS, *COVERS]
for sign in SIGNS:
    if SIGNS.count(sign) > 1 or not re.search(rf"(^|\s){re.escape(sign)} \w", __doc__):
        sys.exit(f"signs.py: {sign} needs one meaning, which the list at the top of the file tells")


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
    spared = dict(kbsi=[place(at) for at, word in words.items() if "!" in word]) if "Z" in drawing else {}
    return dict(MaxRowCount=len(rows), MaxColumnCount=len(rows[0]), trn=moves, clr=[COLOURS[c] for c in colours],
                cls=cells, els=elements, hw=[edge for edge in edges if edge["hw"]],
                vw=[edge for edge in edges if not edge["hw"]], cnv=[tile for belt in belts for tile in belt],
                p=[place(a, tr=b[0], tc=b[1], tend=-1, texd=-1) for a, b in portals],
                **spared, **goals_of(goals, drawing), **programmes(spawns))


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
