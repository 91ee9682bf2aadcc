"""What lies below and between the pieces of the puzzle board."""
from kit import things
from kit.style import *

# Neighbouring cells overlap and join into one board: each layer is drawn for all cells before the next one begins.


@picture("ui/p_block_bg_04", 128, 144)
def outline():
    """The wooden edge; its lip gives the board its thickness, and is opaque so that overlaps don't show."""
    return rect(0, 8, 128, 136, 13, "#6E421B")


@picture("ui/p_block_bg_M_03", 122, 122)
def rim():
    return rect(0, 0, 122, 122, 10, "#D49C5B")


@picture("ui/P_Block_m_02", 112, 112)
def inner_line():
    return rect(0, 0, 112, 112, 5, "#A56D36")


@picture("ui/P_Block_01", 104, 104)
def cell():
    return (
        rect(0, 0, 104, 104, 0, "#EBCB94")
        + rect(2, 2, 100, 100, 15, "#DDB678")
        + rect(2, 4.5, 100, 97.5, 14, "#FBE8C3")
    )


@picture("ui/P_BlackBlock", 104, 104)
def black_cell():
    return rect(0, 0, 104, 104, 0, "#000000")


@picture("ui/blacklayer", 64, 64)
def black():
    return rect(0, 0, 64, 64, 0, "#000000")


def _wall(turn):
    glass = (
        rect(2, 45, 100, 14, 7, "#5F3815")
        + rect(4.5, 47, 95, 9.5, 4.5, "#B4723A")
        + rect(8, 48.5, 88, 3, 1.5, "#F3C58C")
    )
    studs = circle(14, 51.5, 2.6, "#5F3815") + circle(90, 51.5, 2.6, "#5F3815")
    return tag("g", glass + studs, transform=turn)


@picture("ui/P_Wall_D_b", 104, 104)
def wall_below():
    return _wall("translate(0 45)")


@picture("ui/P_Wall_R_b", 104, 104)
def wall_right():
    return _wall("translate(149 0) rotate(90)")


@picture("ui/P_Way", 52, 52)
def way():
    """Between two cells, over their pieces: from here they go on to the right."""
    arrow = "M15 9Q15 5 19 7L42 23Q46 26 42 29L19 45Q15 47 15 43Z"
    return solid(arrow, Tone("#FFFFFF", "#FFE27A", "#FFA51F", "#6B2E0A"), 4, 2, 4)


@picture("ui/Chr_Shadow", 70, 24)
def ground_shadow():
    return soft(ellipse(35, 12, 25, 6, SHADOW), 2.6, opacity=0.42)


@picture("ui/Icn_Gage", 84, 84)
def full_gauge():
    dial = circle(42, 42, 40, ORANGE.line) + circle(42, 42, 37, YELLOW.base) + circle(42, 42, 28, "#FFF8D6")
    return dial + place(things.bolt(ORANGE), 16, 16, 0.52)
