#!/usr/bin/env python3
"""Writes the level files, their names and the list of the hard ones from what is drawn in garden.py."""
import json
import os

from garden import LEVELS


def write(levels):
    content = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
    unused = dict(clr=[], cls=[], els=[], hw=[], vw=[], p=[])
    names = {}
    hard = []
    for number, (name, russian_name, boards, is_hard) in enumerate(levels, 1):
        level = dict(id=number, level_version="1", level_name=name)
        names[name] = dict(en=name, ru=russian_name)
        if is_hard:
            level["lih"] = True
            hard.append(number - 1)
        level |= dict(zip(("ft", "st", "tt"), boards + [unused] * 2))
        save(f"{content}/levels/garden_{number}.json", json.dumps(level, separators=(",", ":")))
    save(f"{content}/settings/levels_container.json", json.dumps(dict(hardLevelsIndexes=hard)))
    rows = [f'  "{key}": {json.dumps(text, ensure_ascii=False)}' for key, text in names.items()]
    save(f"{content}/texts/level_names.json", "{\n" + ",\n".join(rows) + "\n}")


def save(path, text):
    with open(path, "w") as file:
        file.write(text + "\n")


write(LEVELS)
