#!/usr/bin/env python3
"""Writes the level files, their names and the list of the hard ones from what is drawn in garden.py.

It writes nothing when a level can't be right. What garden.py no longer has is deleted, unless it was never committed.
"""
import json
import pathlib
import sys

from checks import faults_of
from signs import tier

CONTENT = pathlib.Path(__file__).resolve().parent.parent
sys.path.append(str(CONTENT.parent / "scripts"))
from left_over import take_out  # noqa: E402
from slips import place_in  # noqa: E402

try:
    from garden import LEVELS
except Exception as error:
    sys.exit(place_in("garden.py", error))

BOARDS = ("ft", "st", "tt")


def faults_in(levels):
    first = {}
    for number, (name, russian_name, boards, _) in enumerate(levels, 1):
        level = f'Level {number}, "{name}"'
        if first.setdefault(name, number) != number:
            yield f"{level}: level {first[name]} has this name"
        if not all(text and isinstance(text, str) for text in (name, russian_name)):
            yield f"{level}: it needs a name in both languages"
        if not 1 <= len(boards) <= len(BOARDS):
            yield f"{level}: it has {len(boards)} boards, there can be {len(BOARDS)}"
        for place, board in enumerate(boards, 1):
            where = f"{level}, board {place}" if len(boards) > 1 else level
            yield from (f"{where}: {fault}" for fault in faults_of(board))


def write(levels):
    unused = dict(clr=[], cls=[], els=[], hw=[], vw=[], p=[])
    names = {}
    hard = []
    for number, (name, russian_name, boards, is_hard) in enumerate(levels, 1):
        level = dict(id=number, level_version="1", level_name=name)
        names[name] = dict(en=name, ru=russian_name)
        if is_hard:
            level["lih"] = True
            hard.append(number - 1)
        level |= dict(zip(BOARDS, [tier(drawing, **plan) for drawing, plan in boards] + [unused] * 2))
        save(f"levels/garden_{number}.json", json.dumps(level, separators=(",", ":")))
    for file in CONTENT.glob("levels/garden_*.json"):
        number = file.stem.removeprefix("garden_")
        if number.isdecimal() and int(number) > len(levels):
            take_out(file, f"delete it, or call it editor_{number}.json if it was made by hand",
                     changes_count=False)
    save("settings/levels_container.json", json.dumps(dict(hardLevelsIndexes=hard)))
    rows = [f'  "{key}": {json.dumps(text, ensure_ascii=False)}' for key, text in names.items()]
    save("texts/level_names.json", "{\n" + ",\n".join(rows) + "\n}")


def save(place, text):
    file = CONTENT / place
    if not file.exists() or file.read_text() != text + "\n":  # what stays as it was isn't built anew
        file.write_text(text + "\n")


if faults := list(faults_in(LEVELS)):
    sys.exit("\n".join(faults))
write(LEVELS)
