#!/usr/bin/python3
"""Tells how hard each stage is: difficulty.py [STAGE...] lets people of three kinds play 200 games of each with
lumo-board, after ./play --build. It fails when one wins too seldom or too often, and says which move limits would do.
`taskset -c 0-2 nice pack/difficulty.py` leaves the rest of the machine to others."""
import os
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from typing import NamedTuple

sys.dont_write_bytecode = True

from builder import built, sheets  # noqa: E402
from builder.modules import PACK  # noqa: E402

BUILD = PACK.parent / "build/release"
GAMES = 200
GOALS = "block garbage briefcase off_work approval buried_char turf cat coffee".split()  # as lumo-board takes them
SIGHT = {"beginner": 4, "average": 10, "expert": 1000}  # how many of the possible moves one sees
COMPANIONS = "Milo Ida Otto Nora Lena Finn".split()
FIRST_WITH_COMPANION = 1010  # which brings a full gauge

MOVES_OFFERED = 5
MOST_MOVES_LEFT = 9  # for the average player, in the median of the games that he wins
LEAST_EASY = 75  # he wins at least two of each ten so often, to breathe
ORDINARY = {  # up to this stage: the least and most of each player's wins in %
    1010: {"beginner": (85, 100), "average": (95, 100), "expert": (55, 100)},
    1020: {"beginner": (50, 100), "average": (80, 95), "expert": (55, 100)},
    1050: {"beginner": (30, 100), "average": (60, 90), "expert": (55, 100)},
    9999: {"beginner": (25, 100), "average": (55, 85), "expert": (55, 100)},
}
KINDS = {  # by the column ref_dif
    "1": ("hard", {"beginner": (15, 100), "average": (35, 65), "expert": (50, 90)}),
    "2": ("very hard", {"beginner": (8, 100), "average": (25, 45), "expert": (40, 85)}),
}


class Games(NamedTuple):
    """They go on beyond the stage's limit, so that others can be judged as well."""

    moves: list  # that each won game took, sorted
    acted: float  # in how many of them the companion did something, in %

    def won(self, limit):
        return 100 * sum(moves <= limit for moves in self.moves) / GAMES

    def left(self, limit):
        won = [limit - moves for moves in self.moves if moves <= limit]
        return won[len(won) // 2] if won else 0

    def saved(self, limit):
        """By the moves that are offered when the others are spent: how many of the games that would be lost, in %."""
        lost = 100 - self.won(limit)
        return 100 * (self.won(limit + MOVES_OFFERED) - self.won(limit)) / lost if lost else 100


def play(row, player, companion=0):
    stage, limit = int(row["index"]), int(row["move_limit"])
    options = {
        "--games": GAMES,
        "--sees": SIGHT[player],
        "--colours": sum(row[f"puzzle_{i}"] == "1" for i in range(6)),
        "--moves-left": 2 * limit,
        "--goals": ",".join(row[f"req_{goal}"] for goal in GOALS),
        "--feed": f"{row['regen_offwork']},{row['regen_garbage']}",
    }
    if stage >= FIRST_WITH_COMPANION:
        options["--character"] = companion
    if stage == FIRST_WITH_COMPANION:
        options["--gauge"] = 999
    words = [BUILD / "lumo-board", BUILD / f"pack/res/puz_map/{row['stage_file']}.tmx", "--state"]
    words += [str(word) for option in options.items() for word in option]
    result, moves = subprocess.run(words, check=True, stdout=subprocess.PIPE, text=True).stdout.split("\n")
    return Games(sorted(map(int, moves.split())), float(re.search(r"acted in ([\d.]+)", result)[1]))


def kind_of(row):
    return KINDS.get(row["ref_dif"]) or (
        "ordinary",
        next(b for last, b in ORDINARY.items() if int(row["index"]) <= last),
    )


def judge(row):
    """Whether the stage is as it should be, how often the average player wins it, and a line about it."""
    kind, bounds = kind_of(row)
    games = {player: play(row, player) for player in SIGHT}

    def fits(limit):
        shares = [least <= games[player].won(limit) <= most for player, (least, most) in bounds.items()]
        return all(shares) and games["average"].left(limit) <= MOST_MOVES_LEFT

    limit = int(row["move_limit"])
    line = f"{row['index']} {kind:9} {limit} moves, {games['average'].left(limit)} left, won"
    line += "".join(f" {one.won(limit):3.0f}" for one in games.values()) + " %"
    line += f"; {MOVES_OFFERED} more save {games['average'].saved(limit):3.0f} %"
    if int(row["index"]) >= FIRST_WITH_COMPANION:
        acted = [games["average"]] + [play(row, "average", companion) for companion in range(1, len(COMPANIONS))]
        line += "; acts in " + " ".join(f"{name} {one.acted:3.0f}" for name, one in zip(COMPANIONS, acted))
    if not fits(limit):
        line += f"   <- out of bounds; fitting limits: {[other for other in range(2 * limit) if fits(other)]}"
    return fits(limit), games["average"].won(limit), line


def faults_of_ten(rows, shares):
    """What only shows beside the neighbours."""
    ordinary = [share for row, share in zip(rows, shares) if row["ref_dif"] == "0"]
    others = [share for row, share in zip(rows, shares) if row["ref_dif"] != "0"]
    if others and min(ordinary) < max(others):
        yield "an ordinary stage is harder than one that is marked as hard"
    if sum(share >= LEAST_EASY for share in ordinary) < 2:
        yield "there are not two easy ones"


def main():
    rows = built.Sheet("stage_puzzle", *sheets.joined(PACK / "data")["stage_puzzle"]).rows
    rows = [row for row in rows if row["index"] in sys.argv[1:] or not sys.argv[1:]]
    all_fit, shares = True, []
    with ThreadPoolExecutor(len(os.sched_getaffinity(0))) as players:
        for fits, share, line in players.map(judge, rows):
            print(line, flush=True)
            all_fit &= fits
            shares.append(share)
    if not sys.argv[1:]:
        for first in range(0, len(rows), 10):
            for fault in faults_of_ten(rows[first : first + 10], shares[first : first + 10]):
                print(f"{rows[first]['index']} and the next nine: {fault}")
                all_fit = False
    sys.exit(not all_fit)


if __name__ == "__main__":
    main()
