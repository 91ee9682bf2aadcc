"""What lies over the town in a cutscene: the box of a talk, its buttons, and the card of somebody new."""
from kit import things
from kit.style import *

ICE = Tone("#FFFFFF", "#FFFDF6", "#E9D3A6", RIM_DARK)


@picture("ui/Dialogue_Box_L", 1633, 290)
def talk_box():
    return shadow(6, 4, 1621, 274, 44) + board(2, 2, 1629, 280, 44, ICE, edge=9, lip=7)


@picture("ui/Name_Box", 266, 90)
def name_plate():
    return button(3, 3, 260, 82, 36, ORANGE, lip=7)


@picture("ui/Arrow_Red", 72, 60)
def go_on():
    return solid(things.rounded([(5, 5), (67, 5), (36, 57)], 12), RED, 6)


def cinema_button(tone, signs):
    return button(4, 6, 147, 79, 38, tone, lip=7) + signs


def wedge(x, tone, wide=30):
    return line(f"M{x} 29l{wide} 14l{-wide} 14Z", tone.line, 13) + path(
        f"M{x} 29l{wide} 14l{-wide} 14Z", "#FFFFFF", stroke="#FFFFFF", stroke_width=6, stroke_linejoin="round"
    )


def white_stroke(d, tone, width=8):
    return line(d, tone.line, width + 7) + line(d, "#FFFFFF", width)


@picture("ui/text_skip", 155, 91)
def skip():
    return cinema_button(BLUE, wedge(44, BLUE, 24) + wedge(74, BLUE, 24) + white_stroke("M110 29V57", BLUE))


def three_times(tone):
    three = "M46 30Q70 20 70 34Q70 42 56 43Q72 44 72 52Q72 66 46 57"
    return cinema_button(tone, white_stroke(three + "M90 37l20 21M110 37l-20 21", tone))


picture("ui/text_3x_off", 155, 91)(lambda: three_times(GREY))
picture("ui/text_3x", 155, 91)(lambda: three_times(ORANGE))


@picture("ui/Borad_chraracter_info_back", 588, 940)
def staff_pass():
    """Hangs from the top of the screen on its lanyard. The game counts its places from below."""
    strap = path("M252 0H336L318 118H270Z", BLUE.base, stroke=BLUE.line, stroke_width=4) + line(
        "M294 0V96", "#FFFFFF", 5
    )
    card = shadow(14, 112, 560, 800, 40) + board(10, 108, 568, 804, 40, edge=9, lip=7)
    clasp = rect(244, 130, 100, 20, 10, RIM_DARK) + solid(box(266, 88, 56, 56, 12), things.STEEL, 6)
    photo = rect(88, 257, 412, 174, 12, RIM_DARK) + rect(94, 263, 400, 162, 4, down("#8FD6FA", "#DDF5FF"))
    rules = "".join(line(f"M52 {y}H536", PAPER_LINE, 3, stroke_dasharray="1 10") for y in (491, 545))
    return strap + card + clasp + photo + rules + inset(32, 612, 524, 256, 24)
