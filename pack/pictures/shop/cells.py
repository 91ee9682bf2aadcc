"""The pages about energy cells."""
from kit import things
from kit.style import *
from pictures.common import icons, windows
from pictures.common.plates import NAVY, SKYISH
from pictures.shop.rewards import shirt, sparkle


@picture("ui/Icn_N_Help_A", 56, 56)
def help_button():
    mark = "M36 36C36 14 66 14 66 35C66 49 50 49 50 62"
    return windows.round_button(56, GREEN, line(mark, "#FFFFFF", 15) + circle(50, 85, 9, "#FFFFFF"), 0.62)


for _name, _colour in (("board_story03_22.02", NAVY), ("board_story_gauge01_22.02", "#6B4A36")):

    @picture(f"ui/{_name}", 46, 30)
    def count_plate(colour=_colour):
        return rect(0, 0, 46, 30, 15, "#FFFFFF") + rect(2, 2, 42, 26, 13, colour)


@picture("ui/Bar_transparency2", 800, 110)
def notice_band():
    return rect(0, 0, 800, 110, 0, across((SHADOW, 0, 0), (SHADOW, 0.1, 0.62), (SHADOW, 0.9, 0.62), (SHADOW, 1, 0)))


@picture("ui/Board_hottime_dottedline", 900, 8)
def dotted_line():
    return line("M4 4H896", "#D9B071", 5, stroke_dasharray="1 13")


def lesson(w, *goods):
    """A strip with things that follow from each other; None is an arrow."""
    step = (w - 30) / len(goods)
    sizes = [min(step / 100, 1) * (1 if thing else 0.55) for thing in goods]
    drawn = "".join(
        place((thing or things.arrow)(), 15 + step * (i + 0.5) - 50 * size, 78 - 50 * size, size)
        for i, (thing, size) in enumerate(zip(goods, sizes))
    )
    return board(2, 2, w - 4, 158, 30, SKYISH, BLUE, 6, 5) + drawn


def shining_shirt():
    return shirt() + place(things.bolt(), 58, 48, 0.48) + sparkle(10, 8, 12, YELLOW.base)


picture("ui/img_infor01", 440, 162)(lambda: lesson(440, icons.solar, icons.water, icons.thunder, icons.eco))
picture("ui/img_infor02", 400, 162)(lambda: lesson(400, things.book, None, shirt))
picture("ui/img_infor03", 440, 162)(lambda: lesson(440, things.energy_cell, None, shining_shirt))
picture("ui/img_infor04", 260, 162)(lambda: lesson(260, things.gift, things.cart))
