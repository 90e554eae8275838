"""Finds in a drawn board what is wrong without anybody playing it. Rows and columns count from 0."""
import functools
import re
from itertools import pairwise

import signs
from signs import COLOURS, DRAWN, GOALS, MOULDS, PIECES, SPAWNS, STRONGEST, covered_from, tier

WRITTEN = dict(moves="25", goals='"r20 box"', colours='"rbyg"', spawns='[("box", 2, 3)]',
               belts="[belt((1, 1), (1, 7), (5, 7), (5, 1))]", hearts="[[(2, 2), (2, 3)]]",
               rockets='[((2, 2), RIGHT, "r", 10)]', pools="[((4, 2), 3)]", tables="[((4, 2), 3)]",
               portals="[((5, 1), (0, 3))]", topazes="[((4, 4), 2, 2)]", walls="[((2, 2), True)]",
               moulds='[((2, 2), "b", 3)]')
EXAMPLES = {word: eval(text, vars(signs)) for word, text in WRITTEN.items()}
MOVES = range(1, 100)
COUNT = range(1, 1000)
KNOWN = dict(spawns=(SPAWNS, COUNT, range(1000)), rockets=(None, None, COLOURS, COUNT), pools=(None, range(1, 5)),
             tables=(None, range(1, 5)), topazes=(None, range(1, 4), range(1, 4)), moulds=(None, MOULDS, COUNT))
MOST_A_MOVE = 6
TAKEN_ALONE = "._KSILEdeA"  # what one tap sets off, and what isn't known yet
BRINGING_MORE = dict(bush="U", vine="@", bolts="D", ice="i")  # they grow, give one at each hit, freeze what is around them
MOST_GOALS = MOST_PROGRAMMES = 3
GOALS_BY_THEMSELVES = "TZHaGR*%"  # whoever draws one of these, or plans one of those, asks for it
PLANNED_GOALS = ("hearts", "pools", "tables", "topazes")
BROUGHT_GOALS = ("souvenir", "honey")


def faults_of(board):
    """Lines that name the place and the word."""
    if not is_like(board, ("", {})):
        yield f'{board!r} is no board, which is tier("""...""", moves=25) and more'
        return
    drawing, plan = board
    rows = [line.split() for line in drawing.strip().splitlines()]
    if not any(word != "-" for row in rows for word in row):
        yield "nothing is drawn"
        return
    found = [*faults_of_forms(plan)] or [*faults_of_rows(rows), *faults_of_plan(drawing, **plan),
                                         *faults_of_places(rows, plan), *faults_of_company(rows, plan)]
    yield from found or faults_of_sizes(drawing, plan)


def faults_of_forms(plan):
    for word, value in plan.items():
        if word not in EXAMPLES:
            yield f"nobody knows {word}=, there are {', '.join(EXAMPLES)}"
        elif not is_like(value, EXAMPLES[word]):
            yield f"{word}={value!r} can't be read, it should be as in {word}={WRITTEN[word]}"
        elif word in KNOWN:
            yield from (f"{word}=: {part!r} can't stand there, but {choice(known)}" for item in value
                        for part, known in zip(item, KNOWN[word]) if known and part not in known)


def is_like(value, example):
    """A list has any length, a place and all else in round brackets the example's."""
    if not isinstance(example, (list, tuple)):
        return type(value) is type(example)
    if not isinstance(value, (list, tuple)) or isinstance(example, tuple) and len(value) != len(example):
        return False
    return all(is_like(part, example[i if isinstance(example, tuple) else 0]) for i, part in enumerate(value))


def choice(known):
    return f"{known[0]} to {known[-1]}" if isinstance(known, range) else " ".join(known)


def faults_of_plan(drawing, moves=0, goals="", colours="rbyg", spawns=(), **more):
    if moves not in MOVES:
        yield f"moves={moves}: there can be {choice(MOVES)}"
    for colour in dict.fromkeys(colours):
        if colour not in COLOURS:
            yield f'colours="{colours}": nobody is {colour}, there are {" ".join(COLOURS)}'
        elif colours.count(colour) > 1:
            yield f'colours="{colours}": {colour} stands there twice'
    if len(set(colours)) < 2:
        yield f'colours="{colours}": one tap would take them all'
    brought = [what for what, *_ in spawns]
    yield from faults_of_programmes(drawing, brought)
    yield from faults_of_goals(drawing, moves, goals, colours, spawns, **more)
    yield from faults_of_waiting(drawing, colours, spawns, **more)
    if not (goals.split() or set(drawing) & set(GOALS_BY_THEMSELVES) or set(brought) & set(BROUGHT_GOALS)
            or any(more.get(plan) for plan in PLANNED_GOALS)):
        yield 'it has no goal, as in goals="r20 box"'
    if (re.search("[TZ]", drawing) or "souvenir" in brought) and "!" not in drawing:
        yield "the souvenirs have no way out, which is a ! behind a square"
    if "M" in drawing and not more.get("moulds"):
        yield f"nothing opens the mould, as in moulds={WRITTEN['moulds']}"


def faults_of_waiting(drawing, colours, spawns, rockets=(), moulds=(), **_):
    """Vacuums, moulds and flower beds that wait for somebody who never comes."""
    waiting = [("rockets=", colour) for _, _, colour, _ in rockets] + [("moulds=", what) for _, what, _ in moulds]
    waiting += [(word, word[1]) for word in drawing.split() if word[0] == "#" and word[1:2] in COLOURS]
    for who, colour in dict.fromkeys(waiting):
        if colour in COLOURS and colour not in colours and not number_of(colour, drawing, spawns):
            yield f'{who} waits for {colour}, and none comes, as colours="{colours}"'


def faults_of_programmes(drawing, brought):
    if len(brought) > MOST_PROGRAMMES:
        yield f"spawns=: there is room for {MOST_PROGRAMMES}"
    drawn = {int(number or 1) for number in re.findall(r"/(\d?)", drawing)}
    for number in sorted(drawn):
        if not 1 <= number <= len(brought):
            yield f"/{number} is drawn, and spawns= has {len(brought) or 'none'}"
    for number, what in enumerate(brought, 1):
        if number not in drawn:
            yield f"spawns=: no {what} comes, as no square is drawn with /{number}"


def faults_of_rows(rows):
    width = max(map(len, rows))
    for r, row in enumerate(rows):
        if len(row) != width:
            yield f"row {r} has {len(row)} squares, the longest one {width}: {' '.join(row)}"
        for c, word in enumerate(row):
            if fault := fault_of_word(word):
                yield f'row {r}, column {c}, "{word}": {fault}'


@functools.cache
def fault_of_word(word):
    if word == "-":
        return None
    if word[0] not in (*COLOURS, *PIECES, *"._L"):
        return f"nothing is drawn as {word[0]}, there are {' '.join((*'-._', *COLOURS, *PIECES))}"
    drawn = squares(word)
    if not drawn:
        return f"what stands behind {word[0]} can't be read"
    for sign, strength in re.findall(r"(\D)(\d)", word):
        most = STRONGEST.get(sign, 1)
        if not 1 <= int(strength) <= most:
            return f"there is no {sign}{strength}, the strongest is {sign}{most if most > 1 else ''}"
    for i in range(1, len(word)):
        # What can be left out means nothing, but for a 1, in whose place a 2 would mean something.
        others = [word[:i] + other + word[i + 1:] for other in (["", "2"] if word[i] == "1" else [""])]
        if all(squares(other) == drawn for other in others) or word[0] in COLOURS and i == 1 and word[i].isdigit():
            return f"{word[i:]} means nothing here"
    return None


@functools.cache
def squares(word):
    try:
        drawn = tier(word, moves=1)
    except (KeyError, IndexError):
        return None
    return str((drawn["cls"], drawn["els"]))


def faults_of_goals(drawing, moves, goals, colours, spawns, rockets=(), moulds=(), **_):
    if len(goals.split()) > MOST_GOALS:
        yield f'goals="{goals}": there is room for {MOST_GOALS}'
    seen = set()
    for goal in goals.split():
        what, count = re.fullmatch(r"(.[a-z]*)(.*)", goal).groups()
        where = f'goals="{goals}": '
        if what in seen:
            yield f"{where}{what} stands there twice"
        seen.add(what)
        if what not in COLOURS and what not in GOALS:
            yield f"{where}nobody can ask for {what}, there are {' '.join((*COLOURS, *GOALS))}"
        elif not re.fullmatch(r"[1-9]\d*", count) and (count or what not in DRAWN):
            yield f"{where}{goal} needs a number, as in {what}20"
        elif count and int(count) > MOST_A_MOVE * moves:
            yield f"{where}{goal} is asked for in {moves} moves, nobody gets more than {MOST_A_MOVE} in each"
        elif what in COLOURS and what not in colours:
            if (there := number_of(what, drawing, spawns)) < int(count):
                yield f"{where}{goal} is asked for, there are {there or 'none'}, as colours=\"{colours}\""
        elif what in DRAWN:
            there = number_of(what, drawing, spawns if count else ())
            more_come = count and what in BRINGING_MORE and BRINGING_MORE[what] in drawing
            if there < int(count or 1) and not more_come:
                yield f"{where}{goal} is asked for, there are {there or 'none'}"
        elif what in ("cupcake", "rocket", "mould"):
            there = dict(cupcake=len(trays_in(drawing)), rocket=len(rockets), mould=len(moulds))[what]
            if there < int(count):
                yield f"{where}{goal} is asked for, there are {there}"


def trays_in(drawing):
    """The trays of cupcakes, each as its cells, which touch."""
    left = {(r, c) for r, row in enumerate(drawing.strip().splitlines()) for c, word in enumerate(row.split()) if word[0] == "P"}
    trays = []
    while left:
        tray, edge = set(), {left.pop()}
        while edge:
            r, c = edge.pop()
            tray.add((r, c))
            edge |= {at for at in ((r + 1, c), (r - 1, c), (r, c + 1), (r, c - 1)) if at in left}
            left -= edge
        trays.append(tray)
    return trays


def number_of(what, drawing, spawns):
    """Those that are drawn, and those that come as new pieces."""
    brought = sum(count for name, count, _ in spawns if name == ("coin" if what == "$" else what))
    if what in COLOURS:
        return brought + sum(word.startswith(what) for word in drawing.split())
    return brought + sum(drawing.count(mark) for mark in DRAWN[what])


def faults_of_places(rows, plan):
    for word, value in plan.items():
        for r, c in places_in(value):
            if not (0 <= r < len(rows) and 0 <= c < len(rows[r]) and rows[r][c] != "-"):
                yield f"{word}=: there is no square at row {r}, column {c}"
                return
    portals = plan.get("portals", ())
    belts = [place for belt in plan.get("belts", ()) for place in places_in(belt)]
    for word, places in (("belts", belts), *(("portals", ends) for ends in zip(*portals))):
        yield from (f"{word}=: row {r}, column {c} is taken twice" for r, c in twice(places))
    for entrance, way_out in portals:
        if entrance == way_out:
            yield f"portals=: the one at row {entrance[0]}, column {entrance[1]} leads to itself"
    for way in plan.get("hearts", ()):
        if len(way) < 2 or any(abs(r - to_r) + abs(c - to_c) != 1 for (r, c), (to_r, to_c) in pairwise(way)):
            yield f"hearts=: {way} is no way from square to square, as in hearts={WRITTEN['hearts']}"
    for (r, c), *_ in plan.get("moulds", ()):
        if rows[r][c][0] != "M":
            yield f'moulds=: row {r}, column {c} is "{rows[r][c]}", not an M'


def faults_of_company(rows, plan):
    """What each could be there, but not together."""
    words = [word for row in rows for word in row]
    pieces = {word[0] for word in words}
    brought = [what for what, *_ in plan.get("spawns", ())]
    has_honey = "H" in pieces or "honey" in brought or any("*" in word for word in words)
    if has_honey and any("=" in word for word in words):
        yield "honey and slime can't be on one board, as honey has to reach every square"
    if not has_first_move(rows):
        yield "nobody can make the first move, as no two marbles of a colour touch; what is drawn as . chooses itself"
    if "u" in pieces and ("a" in pieces or any("%" in word for word in words if word[0] == "u")):
        yield "nothing clears the snow under a u, whether it is drawn there or comes from an a"
    belts = [*places_in(plan.get("belts", ()))]
    parts = [at for corner, _ in [*plan.get("pools", ()), *plan.get("tables", ())] for at in covered_from(corner)]
    halves = [at for way in plan.get("hearts", ()) for at in (way[0], way[-1])]
    yield from (f"belts=: the one at row {r}, column {c} would carry off a part of what stands there"
                for r, c in dict.fromkeys(parts + halves) if (r, c) in belts)


def has_first_move(rows):
    signs_there = {(r, c): word[0] for r, row in enumerate(rows) for c, word in enumerate(row)}
    return bool(set(signs_there.values()) & set(TAKEN_ALONE)) or any(
        sign in COLOURS and sign in (signs_there.get((r + 1, c)), signs_there.get((r, c + 1)))
        for (r, c), sign in signs_there.items())


def faults_of_sizes(drawing, plan):
    """Some pieces cover more than the square where they are drawn."""
    drawn = tier(drawing, **plan)
    squares_there = {(cell["r"], cell["c"]) for cell in drawn["cls"]}
    pieces = [(piece["r"], piece["c"]) for piece in drawn["els"]]
    plates = [(r + y, c + x) for (r, c), width, height in plan.get("topazes", ())
              for y in range(height) for x in range(width)]
    for r, c in dict.fromkeys(pieces + plates):
        if (r, c) not in squares_there:
            yield f"a piece reaches row {r}, column {c}, where no square is"
    for r, c in twice(pieces) + twice(plates):
        yield f"two pieces want row {r}, column {c}"


def twice(places):
    return [place for place in dict.fromkeys(places) if places.count(place) > 1]


def places_in(value):
    if isinstance(value, dict):
        yield value["r"], value["c"]
    elif isinstance(value, (list, tuple)):
        if [type(part) for part in value] == [int, int]:
            yield value
        else:
            for part in value:
                yield from places_in(part)
