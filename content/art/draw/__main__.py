"""Writes every picture of the game: python3 content/art/draw"""
from pathlib import Path

import backgrounds
import board
import bonuses
import marbles

ART = Path(__file__).resolve().parent.parent

for subject in (backgrounds, board, bonuses, marbles):
    for name, paint in subject.PICTURES.items():
        file = ART / (name + ".svg")
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(paint().text())
