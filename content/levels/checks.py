"""Finds in a drawn board what is wrong without anybody playing it. Rows and columns count from 0."""
import functools
import inspect
import re
import traceback

from signs import COLOURS, DRAWN, GOALS, PIECES, SPAWNS, tier

LISTS = dict(spawns='[("box", 2, 3)]', belts="[belt((1, 1), (1, 7), (5, 7), (5, 1))]", hearts="[[(2, 2), (2, 3)]]",
             rockets='[((2, 2), RIGHT, "r", 10)]', pools="[((4, 2), 3)]", tables="[((4, 2), 3)]",
             portals="[((5, 1), (0, 3))]", topazes="[((4, 4), 2, 2)]", walls="[((2, 2), True)]",
             moulds='[((2, 2), "b", 3)]')
GROWING = ("bush", "vine")
MOST_GOALS = 3
GOALS_BY_THEMSELVES = "TZHaGM*%"  # whoever draws one of these, or plans one of those, asks for it
PLANNED_GOALS = ("hearts", "pools", "tables", "topazes")
BROUGHT_GOALS = ("souvenir", "honey")


def faults_of(drawing, **plan):
    """Lines that name the place and the word."""
    rows = [line.split() for line in drawing.strip().splitlines()]
    if not rows:
        yield "nothing is drawn"
        return
    known = list(inspect.signature(tier).parameters)[1:]
    found = [f"nobody knows {word}=, there are {', '.join(known)}" for word in plan if word not in known]
    found += [unread(word, plan) for word in LISTS if not is_list_of_lists(plan.get(word, ()))]
    if found:
        yield from found
        return
    found = [*faults_of_rows(rows), *faults_of_plan(drawing, **plan), *faults_of_places(rows, plan)]
    yield from found or faults_of_sizes(drawing, plan)


def faults_of_plan(drawing, moves=0, goals="", colours="rbyg", spawns=(), **more):
    if not isinstance(moves, int) or moves < 1:
        yield f"moves={moves!r}: it needs a number of moves"
    for colour in dict.fromkeys(colours):
        if colour not in COLOURS:
            yield f'colours="{colours}": nobody is {colour}, there are {" ".join(COLOURS)}'
        elif colours.count(colour) > 1:
            yield f'colours="{colours}": {colour} stands there twice'
    if len(set(colours)) < 2:
        yield f'colours="{colours}": one tap would take them all'
    for what, *_ in spawns:
        if what not in SPAWNS:
            yield f"spawns: nothing brings {what}, there are {' '.join(SPAWNS)}"
    brought = [what for what, *_ in spawns]
    yield from faults_of_goals(drawing, goals, colours, brought)
    if not (goals.split() or set(drawing) & set(GOALS_BY_THEMSELVES) or set(brought) & set(BROUGHT_GOALS)
            or any(more.get(plan) for plan in PLANNED_GOALS)):
        yield 'it has no goal, as in goals="r20 box"'
    if re.search("[TZ]", drawing) and "!" not in drawing:
        yield "the souvenirs have no way out, which is a ! behind a square"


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
        return f"nothing is drawn as {word[0]}, there are {' '.join((*COLOURS, *PIECES))}"
    drawn = squares(word)
    if not drawn:
        return f"what stands behind {word[0]} can't be read"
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


def faults_of_goals(drawing, goals, colours, brought):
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
        elif what in COLOURS and what not in colours and drawn_as(what, drawing) < int(count):
            yield f"{where}no {what} comes, as colours=\"{colours}\""
        elif what in DRAWN and what not in (*brought, *GROWING):
            there = sum(drawing.count(mark) for mark in DRAWN[what])
            if there < int(count or 1):
                yield f"{where}{goal} is asked for, {there} of them are drawn"


def drawn_as(piece, drawing):
    return sum(word.startswith(piece) for word in drawing.split())


def faults_of_places(rows, plan):
    for word, value in plan.items():
        for r, c in places_in(value):
            if not (0 <= r < len(rows) and 0 <= c < len(rows[r]) and rows[r][c] != "-"):
                yield f"{word}=: there is no square at row {r}, column {c}"
                return
    for entrance, *exits in plan.get("portals", ()):
        if entrance in exits:
            yield f"portals=: the one at row {entrance[0]}, column {entrance[1]} leads to itself"
    for way in plan.get("hearts", ()):
        if len(way) < 2:
            yield f"hearts=: {way} is no way, as in hearts={LISTS['hearts']}"
    for (r, c), *_ in plan.get("moulds", ()):
        if rows[r][c][0] != "M":
            yield f'moulds=: row {r}, column {c} is "{rows[r][c]}", not an M'


def faults_of_sizes(drawing, plan):
    """Some pieces cover more than the square where they are drawn."""
    try:
        drawn = tier(drawing, **plan)
    except Exception as error:
        yield next((unread(word, plan) for word in LISTS if word in plan and is_cause(word, drawing, plan)),
                   f"it can't be drawn: {error!r}")
        return
    squares_there = {(cell["r"], cell["c"]) for cell in drawn["cls"]}
    covered = [(piece["r"], piece["c"]) for piece in drawn["els"]]
    covered += [(cell["r"] + cell["g"]["h"] - 1, cell["c"] + cell["g"]["w"] - 1) for cell in drawn["cls"] if "g" in cell]
    for r, c in covered:
        if (r, c) not in squares_there:
            yield f"a piece reaches row {r}, column {c}, where no square is"


def is_cause(word, drawing, plan):
    try:
        tier(drawing, **{other: value for other, value in plan.items() if other != word})
    except Exception:
        return False
    return True


def is_list_of_lists(value):
    return isinstance(value, (list, tuple)) and all(isinstance(item, (list, tuple)) for item in value)


def unread(word, plan):
    return f"{word}={plan[word]!r} can't be read, it should be as in {word}={LISTS[word]}"


def place_in(file, error):
    """Where in a file something went wrong, and what."""
    if isinstance(error, SyntaxError):
        return f"{file}, line {error.lineno}: {error.msg}"
    lines = [frame.lineno for frame in traceback.extract_tb(error.__traceback__) if frame.filename.endswith(file)]
    return f"{file}, line {lines[-1] if lines else 1}: {error}"


def places_in(value):
    if isinstance(value, dict):
        yield value["r"], value["c"]
    elif isinstance(value, (list, tuple)):
        if [type(part) for part in value] == [int, int]:
            yield value
        else:
            for part in value:
                yield from places_in(part)
