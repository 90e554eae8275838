"""For scripts that play from outside: the game that they play."""
import os
import shutil
import sys
from pathlib import Path


def find_gamelab():
    program = os.environ.get("GAMELAB", Path(__file__).resolve().parent.parent / "build/release/bin/gamelab")
    return program if shutil.which(program) else sys.exit("Build the game first: ./play --build")
