"""The rules of the board wait as long as the states of its figures last."""
import re

from builder.built import fault
from builder.modules import PACK


def check(pack):
    lengths = (pack.out / "res/state_lengths.txt").read_text()
    rules = PACK.parent / "src/puzzle/board/waits.h"
    for figure, state, seconds in re.findall(r'\{"(\w+/\w+)", "(\w+)", ([\d.]+),', rules.read_text()):
        if f"{figure} {state} {float(seconds):g}\n" not in lengths:
            fault(figure, f"{state} does not last {seconds} s, as the rules believe")
