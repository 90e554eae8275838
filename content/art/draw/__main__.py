"""Writes every picture of the game: python3 content/art/draw [--sheet]"""
import sys
from pathlib import Path

import backgrounds
import blockers
import board
import bonuses
import box_room
import effects
import faces
import hud
import iced
import marbles
import overlays
import people
import room_hud
import screens
import tiles
import toys
from sheet import draw_sheet

ART = Path(__file__).resolve().parent.parent

for subject in (backgrounds, blockers, board, bonuses, box_room, effects, faces, hud, iced, marbles, overlays, people,
                room_hud, screens, tiles, toys):
    for name, paint in subject.PICTURES.items():
        file = ART / (name + ".svg")
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(paint().text())
if "--sheet" in sys.argv:
    draw_sheet(ART)
