"""Whether as much can come as a level asks for."""
import pathlib
import sys

sys.path.append(str(pathlib.Path(__file__).resolve().parents[2] / "content/levels"))
from checks import faults_of  # noqa: E402

CASES = [("D . .", "bolts20", True),  # one at each hit
         ("c h .", "clue2", True), ("c h .", "clue3", False),
         ("i3 . .", "ice9", True), ("i3 . .", "ice", False),  # that would be all that is drawn
         ("U . .", "bush9", True), (". . .", "bush9", False),
         ("X X .", "box3", False)]
for row, goal, can_come in CASES:
    faults = [*faults_of((f"{row}\n. . .", dict(moves=25, goals=goal)))]
    assert can_come != bool(faults), (row, goal, faults)
