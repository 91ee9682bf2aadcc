#!/usr/bin/python3
"""Tells how hard each stage is: difficulty.py [STAGE...] lets lumo-board play 200 games of each, after ./play --build.
It fails when a stage is won more or less often than its kind should be, or not closely enough."""
import os
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor

sys.dont_write_bytecode = True

from builder import built, sheets  # noqa: E402
from builder.modules import PACK  # noqa: E402

BUILD = PACK.parent / "build/release"
GAMES = 200
GOALS = "block garbage briefcase off_work approval buried_char turf cat coffee".split()  # as lumo-board takes them
FIRST_WITH_SKILL = 1010
MOST_MOVES_LEFT = 6  # in the median of the games that were won

FIRST_STEPS = {1001, 1002, 1003}
# A newcomer plays far worse than lumo-board: up to 1010 the lessons leave it ten moves or more.
LESSONS = {*range(1004, 1009), 1010, 1012, 1016, 1026, 1027, 1035, 1037, 1045, 1059, 1063, 1068, 1075, 1080, 1086}
KINDS = ("ordinary", "hard", "very hard")  # by the column ref_dif
SHARES = {"first": (98, 100), "lesson": (70, 100), "ordinary": (55, 95), "hard": (35, 55), "very hard": (15, 35)}


def play(row):
    """The share of the games that were won, and the moves that were left."""
    options = {
        "--games": GAMES,
        "--colours": sum(row[f"puzzle_{i}"] == "1" for i in range(6)),
        "--moves-left": row["move_limit"],
        "--goals": ",".join(row[f"req_{goal}"] for goal in GOALS),
        "--feed": f"{row['regen_offwork']},{row['regen_garbage']}",
    } | ({"--character": 0} if int(row["index"]) >= FIRST_WITH_SKILL else {})
    words = [BUILD / "lumo-board", BUILD / f"pack/res/puz_map/{row['stage_file']}.tmx"]
    words += [str(word) for option in options.items() for word in option]
    said = subprocess.run(words, check=True, stdout=subprocess.PIPE, text=True).stdout
    return map(float, re.match(r"won ([\d.]+) .* median (\d+)", said).groups())


def judge(row):
    """Whether the stage is as it should be, and a line about it."""
    stage = int(row["index"])
    kind = "first" if stage in FIRST_STEPS else "lesson" if stage in LESSONS else KINDS[int(row["ref_dif"])]
    (won, left), (least, most) = play(row), SHARES[kind]
    fits = least <= won <= most and (left <= MOST_MOVES_LEFT or kind not in KINDS)
    return fits, f"{stage} {kind:9} {row['move_limit']} moves, won {won:5.1f} % ({least} to {most}), {left:2.0f} left"


def main():
    rows = built.Sheet("stage_puzzle", *sheets.joined(PACK / "data")["stage_puzzle"]).rows
    rows = [row for row in rows if row["index"] in sys.argv[1:] or not sys.argv[1:]]
    all_fit = True
    with ThreadPoolExecutor(os.cpu_count()) as players:
        for fits, line in players.map(judge, rows):
            print(line + ("" if fits else "   <- out of bounds"), flush=True)
            all_fit &= fits
    sys.exit(not all_fit)


if __name__ == "__main__":
    main()
