#!/usr/bin/env python3
"""Writes the levels of this folder. A board is drawn as text, a cell a word:

x no cell     ? any marble     R B P Y G O marbles of one colour (birds, mice, owls, chickens, frogs, foxes)
Xn box  #n ground  Nn granite  Wn fireworks  Jn jar  Cn cake  Vn piñata  Zn keys  Hn honey pot  U bush  T souvenir
K kite  E bomb  S lying spring  I standing spring  L lightning
After the word: ^n ice, &n chain, %  snow, ~ mist.  New pieces come in at the top of each column.
"""
import json
import os

COLOURS = dict(zip("RBPYGO", (4, 5, 6, 8, 10, 11)))
KINDS = dict(X=20, N=22, U=25, W=28, K=70, E=52, S=60, I=60, L=71, T=5, J=116, C=119, V=112, Z=114, H=33) | {"#": 23}
HOLDS = {"^": 2, "&": 1}
NO_SPAWNS = {f"s{n}{x}": -1 for n in (1, 2, 3) for x in ("k", "ik")}


def tier(rows, moves, goals, colours="RBYG", pieces=(), **more):
    rows = [row.split() for row in rows]
    cells, elements = [], list(pieces)
    named = {(piece["r"], piece["c"]) for piece in pieces}
    for r, row in enumerate(rows):
        for c, word in enumerate(row):
            if word == "x":
                continue
            cell = dict(r=r, c=c)
            if all(above[c] == "x" for above in rows[:r]):
                cell["s"] = True
            mark = next((m for m in "^&%~" if m in word), None)
            word, _, strength = word.partition(mark) if mark else (word, "", "")
            if mark == "%":
                cell["b"] = dict(k=1, l=int(strength or 1), bk=1)
            if mark == "~":
                cell["db"] = dict(k=3, l=1, dbk=1)
            cells.append(cell)
            if (r, c) in named or (word == "?" and mark not in HOLDS):
                continue
            piece = dict(r=r, c=c, rd=-1, l=int(word[1:] or 1))
            if word[0] in COLOURS or word == "?":
                piece.update(k=2, clr=COLOURS.get(word[0], 1))
            else:
                piece.update(k=KINDS[word[0]])
            if word == "S":
                piece["ih"] = True
            if word == "L":
                piece["clr"] = 4
            if mark in HOLDS:
                piece["b"] = dict(k=2, l=int(strength or 1), bk=HOLDS[mark])
            elements.append(piece)
    goal = {}
    for number, (what, count) in enumerate(goals, 1):
        marble = what in COLOURS
        goal |= {f"t{number}k": number if marble else what, f"m{number}": count}
        if marble:
            goal[f"m{number}c"] = COLOURS[what]
    return dict(MaxRowCount=len(rows), MaxColumnCount=len(rows[0]), trn=moves, clr=[COLOURS[c] for c in colours],
                cls=cells, els=elements, hw=[], vw=[], cnv=[], p=[], **NO_SPAWNS) | goal | more


def ring(top, left, bottom, right):
    """A belt around a rectangle, clockwise."""
    up, east, down, west = 0, 3, 4, 7
    belt = []
    for c in range(left, right + 1):
        belt.append((top, c, down if c == right else east, [east if c < right else down, west if c > left else down]))
    for r in range(top + 1, bottom + 1):
        belt.append((r, right, west if r == bottom else down, [up, west if r == bottom else down]))
    for c in range(right - 1, left - 1, -1):
        belt.append((bottom, c, up if c == left else west, [east, up if c == left else west]))
    for r in range(bottom - 1, top, -1):
        belt.append((r, left, up, [down, up]))
    return [dict(r=r, c=c, cnvd=d, dg=dict(dga=joins)) for r, c, d, joins in belt]


BOX, GROUND, ICE, SNOW, HEARTS, ROCKET, CAKE, SOUVENIR = 34, 38, 39, 4, 9, 73, 76, 5

LEVELS = {
    "Good morning": tier(["x ? ? ? ? ? x"] + ["? ? ? ? ? ? ?"] * 5 + ["x ? ? ? ? ? x"], 18, [("R", 28), ("B", 28)]),
    "The old shed": tier(["? ? ? ? ? ? ? ?"] * 4 + ["? ? X X X X ? ?", "? X X2 ? ? X2 X ?", "X X ? ? ? ? X X"],
                         22, [(BOX, 12), ("Y", 20)]),
    "A flower bed": tier(["? ? ? ? ? ? ? ?"] * 3 + ["? ? ? K ? ? ? ?", "#1 #1 ? ? ? ? #1 #1", "#2 #2 #1 E I #1 #2 #2",
                                                    "#3 #2 #2 #1 #1 #2 #2 #3"], 25, [(GROUND, 0)]),
    "Cold feet": tier(["? ? ? ? ? ? ?"] * 3 + ["? ?^1 ? ? ? ?^1 ?", "?^1 ?^2 ?^1 ? ?^1 ?^2 ?^1", "? ?^1 ? ?&1 ? ?^1 ?",
                                               "? ? ?&1 ?&2 ?&1 ? ?"], 24, [(ICE, 10), ("G", 20)], colours="RBPG"),
    "Round and round": tier(["? ? ? ? ? ? ?"] * 7, 20, [("O", 25), ("P", 25)], colours="PYGO", cnv=ring(1, 1, 5, 5)),
    "Two halves": tier(["? ? ? ? ? ? ?"] * 3 + ["? ? ? ? ? ? ?", "X ? ? ? ? ? X", "X X ? ? ? X X"], 20, [(HEARTS, 0), ("R", 30)],
                       pieces=[dict(r=3, c=1, k=34, l=1, rd=-1, hwa=[dict(r=3, c=c) for c in range(1, 6)])]),
    "Lift-off": tier(["? ? ? ? ? ? ?"] * 5 + ["? ? ? ? ? ? ?", "? ? C4 ? C4 ? x"], 24, [(ROCKET, 2), (CAKE, 2)], colours="RBYG",
                     pieces=[dict(r=6, c=0, k=115, l=1, clr=4, rd=3, rid=1, rta=15), dict(r=5, c=6, k=115, l=1, clr=5, rd=7, rid=2, rta=15)]),
    "First snow": tier(["? ? ? ? ? ? ? ?"] * 3 + ["? ? ?% ?% ?% ?% ? ?", "? ?% ?%2 ?%2 ?%2 ?%2 ?% ?", "?% ?% ?%2 ? ? ?%2 ?% ?%",
                                                 "?% ?% ?% ?% ?% ?% ?% ?%"], 26, [(SNOW, 24)], colours="BPYO"),
}

if __name__ == "__main__":
    unused = dict(clr=[], cls=[], els=[], hw=[], vw=[], p=[])
    for number, (name, board) in enumerate(LEVELS.items(), 1):
        level = dict(id=number, level_version="1", level_name=name, ft=board, st=unused, tt=unused)
        with open(os.path.join(os.path.dirname(__file__), f"garden_{number}.json"), "w") as file:
            json.dump(level, file, separators=(",", ":"))
            file.write("\n")
