"""What stands on the screen in the town: bars with hearts, coins and stars, round buttons."""
from kit.style import *

WATER = "#3D91AE"  # white amounts on the bars are outlined in it


def bar(w, h, left=28):
    """The icon covers its left end."""
    y, high = 15, h - 26
    return (
        rect(left, y, w - left - 3, high, 26, RIM_DARK)
        + rect(left + 2, y + 2, w - left - 7, high - 7, 24, PAPER)
        + rect(left + 7, y + 7, w - left - 17, high - 17, 19, "#2C7390")
        + rect(left + 7, y + 10, w - left - 17, high - 20, 18, WATER)
    )


@picture("ui/board_main_ui_menu00", 240, 84)
def energy_bar():
    """Ends before the first round button."""
    return bar(240, 84)


@picture("ui/board_main_ui_menu01", 290, 84)
def plain_bar():
    return bar(290, 84)


@picture("ui/board_main_ui_menu02", 336, 84)
def buying_bar():
    return bar(336, 84)


@picture("ui/board_main_ui_menu03", 112, 112)
def round_ground():
    return button(4, 4, 104, 104, 52, BLUE, 9, 80)
