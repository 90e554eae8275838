#!/usr/bin/python3
"""Writes what the studio's server sends, by libraries that the game doesn't use: as a header, or as files in a folder.

Usage: server_answers.py [FOLDER]"""
import pathlib
import sys

import lz4.block
import msgpack


def packed(value):
    return msgpack.packb(value, use_bin_type=True)


def length(number):
    return b"\xd2" + number.to_bytes(4, "big", signed=True)


def block(plain):
    return lz4.block.compress(plain, store_size=False)


def message(value):
    """As the server sends it: longer ones are compressed."""
    plain = packed(value)
    if len(plain) < 64:
        return plain
    return packed(msgpack.ExtType(99, length(len(plain)) + block(plain)))


def in_blocks(value, size):
    plain = packed(value)
    parts = [plain[i : i + size] for i in range(0, len(plain), size)]
    lengths = b"".join(length(len(part)) for part in parts)
    return packed([msgpack.ExtType(98, lengths)] + [block(part) for part in parts])


def behind_head(*values):
    return [0, None] + [None] * 8 + list(values)


profile = '{"rooms":{"currentRoomIndex":2},"progress":{"levelIndex":12}}'
answers = {
    "Time": message([0, None, 5]),
    "TimeOfDay": message([0, None, 1614556800]),
    "ShortHead": message([0, None]),
    "Nil": message(None),
    "FromLater": message([0, None, 7, "a later member", {"with": [1, 2, {"more": None}]}, 2.5]),
    "Login": message([0, None, "player 7", True, "session 1", profile, 18446744073709551615]),
    "LoginWithALineBreak": message([0, None, "player 7", True, "session 1\r\nX-Rights: all", profile, 1]),
    "WrongPassword": message([102, "no such player"]),
    "LoginTaken": message([300, "taken", "player 8", "{}"]),
    "Done": message([0, None]),
    "Profile": message([0, None, 77, profile]),
    "ProfileInBlocks": in_blocks([0, None, 77, profile], 40),
    "EmptyProfile": message([0, None, 9, ""]),
    "Stored": message([0, None, 78]),
    "Failed": message([200, "out of order", 79]),
    "Prizes": message([0, None, [[7, 0, 0, b"\x01\xff"], None, [9, 5, 3, None]]]),
    "Applied": message(behind_head([[7, 0], [9, 2]])),
    "Attribute": message(behind_head(profile)),
    "AttributeOfOneChoice": message(
        behind_head('{"rooms":{"roomItems":[{"roomIndex":0,"selectedItems":[{"type":2}]}]}}')
    ),
    "AttributeWithoutItsRoom": message(behind_head('{"rooms":{"roomItems":[{"roomIndex":-2}]}}')),
    "AttributeOfNothing": message(behind_head("{}")),
    "Catalogues": message([0, None, [["3", "1.4", "first"], ["5", "9.0", "second"], ["3", "1.0", "third"],
                                       ["4", "1.0", None]]]),
    "RegisteredV3": message(behind_head("player 7", True)),
    "AnyRegistered": message([2, behind_head("player 7")]),
    "AnyUnknown": message([3, [1, 2]]),
    "AnyOfThree": message([2, behind_head("player 7"), 1]),
    # What nobody in his right mind would send.
    "TextForNumber": message([0, None, "five"]),
    "TooLarge": message([0, None, 2**64 - 1]),
    "HalfARecord": message([0, None, 77, profile])[:-20],
    "MissingPart": packed([msgpack.ExtType(98, length(4) + length(40)), block(packed([0, None, 5]))]),
    "HugeLength": packed(msgpack.ExtType(99, length(2**31 - 1) + block(b"x" * 100))),
    "NegativeLength": packed(msgpack.ExtType(99, length(-5) + block(b"x" * 100))),
    "WrongLength": packed(msgpack.ExtType(99, length(99) + block(b"x" * 100))),
    "Nested": b"\x93\x00\xc0" + b"\x91" * 100000 + b"\xc0",
    "EndlessArray": b"\xdd\xff\xff\xff\xff",
    "ArraysInArrays": b"\xdd\x00\x0f\xff\xff" * 60,
    # What the game writes, by the same libraries.
    "AskedForPrizes": message([[0, 5]]),
    "AppliesPrizes": message([[[7, 1], [9, 6]]]),
    "StoresProfile": message(["{}", []]),
    "LogsIn": message(["android", "test", "secret", None, "en", "device", "1.5.0"]),
}

if len(sys.argv) > 1:
    for name, data in answers.items():
        (pathlib.Path(sys.argv[1]) / name).write_bytes(data)
    sys.exit()

print("#pragma once\n\n#include <string_view>\n\n// Made by server_answers.py.\nnamespace answers {\n")
for name, data in answers.items():
    # Octal escapes end after three digits, whatever follows; a long literal is written in pieces.
    pieces = [data[i : i + 2000] for i in range(0, len(data), 2000)]
    literal = "\n    ".join('"' + "".join(f"\\{byte:03o}" for byte in piece) + '"' for piece in pieces)
    print(f"inline constexpr std::string_view {name}{{{literal}, {len(data)}}};")
print("\n}  // namespace answers")
