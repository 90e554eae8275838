"""For what draws the content: says where somebody slipped, without a traceback."""
import difflib
import traceback
from pathlib import Path


def place_in(file, error):
    """Where in a file something went wrong, and what."""
    if isinstance(error, SyntaxError):
        return f"{Path(error.filename or file).name}, line {error.lineno}: {error.msg}"
    way = traceback.extract_tb(error.__traceback__)[1:]
    for frame in way:
        if frame.name == "<module>":  # the file, then those that it imports
            file = Path(frame.filename).name
    lines = [frame.lineno for frame in way if frame.filename.endswith(file)]
    return f"{file}{f', line {lines[-1]}' if lines else ''}: {error}"


def in_place_of(word, known):
    near = difflib.get_close_matches(word, known, 1)
    return f"there is {near[0]}" if near else f"there are {', '.join(known)}"
