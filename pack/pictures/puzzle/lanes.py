"""The lanes that documents walk along. Each is drawn around the middle of its cell, and is wider than a piece."""
from kit.style import *

WIDTH, HALF = 92, 52
EDGE, STRIPE, FLOOR = "#2F6FA8", "#FFFFFF", "#A9D8F7"
HOURS = {3: 0, 6: 90, 9: 180, 12: 270}  # the side through which it goes on, as on a clock


def lane(way, ends="butt"):
    layers = (EDGE, WIDTH), (STRIPE, WIDTH - 6), (FLOOR, WIDTH - 14)
    return "".join(path(way, "none", stroke=colour, stroke_width=w, stroke_linecap=ends) for colour, w in layers)


def arrows():
    """Where pieces leave room for them."""
    return line("M38 -33L47 -25L38 -17M38 33L47 25L38 17", EDGE, 5.5)


def straight():
    """To the right."""
    return lane(f"M{-HALF - 1} 0H{HALF + 1}") + arrows()


def corner():
    """From the left to the top."""
    arc = f"M{-HALF - 1} 0H{-HALF}A{HALF} {HALF} 0 0 0 0 {-HALF}V{-HALF - 1}"
    return lane(arc)


def start():
    return lane("M0 0H99", "round") + arrows()


def end():
    """A green mark: the next step is the last one."""
    goal = circle(0, 0, 50, GREEN.line) + circle(0, 0, 47, GREEN.base) + circle(0, 0, 40, "#DDF7C4")
    return goal + line("M-17 1L-5 14L18 -13", GREEN.base, 10)


for _hour, _turn in HOURS.items():

    @picture(f"ui/GLine_start{_hour}", 104, 104)
    def lane_start(turn=_turn):
        return place(start(), HALF, HALF, 1, turn)

    @picture(f"ui/GLine_end{_hour}", 104, 104)
    def lane_end(turn=_turn):
        return place(lane("M0 0H99"), HALF, HALF, 1, turn) + place(end(), HALF, HALF)
