"""Cards of people and things, and the frames that they are shown in."""
from kit import things
from kit.style import *

PHOTO = Tone("#FFFFFF", "#FFFDF7", "#E3D2B4", "#B08A58")
SUNNY = Tone("#FFFBE0", "#FFF0B8", "#E8B94A", GOLD.line)
NIGHT = "#3A3554"


@picture("ui/Board_profile_select_list_01", 219, 248)
def card_of_the_chosen_one():
    return board(2, 2, 215, 244, 20, SUNNY, GOLD, lip=6) + inset(14, 16, 191, 169, 12, "#FFE08A", "#E8B94A")


@picture("ui/Board_collection_list_disabled", 219, 244)
def veil():
    """Lies half transparent over a locked card."""
    return rect(2, 2, 215, 240, 20, NIGHT, opacity=0.9) + place(things.lock(), 154, 122, 0.56)


@picture("ui/img_Board_collection_list", 84, 52)
def tape():
    """Holds the card at its upper edge."""
    strip = "M4 3H80L76 8L80 13L76 18L80 23H4L8 18L4 13L8 8Z"
    return path(strip, "#FF9A8C", opacity=0.92) + line("M24 5L18 21M44 5L38 21M64 5L58 21", "#FFFFFF", 4, opacity=0.55)


@picture("ui/Board_collection_textbox01", 34, 30)
def badge():
    return rect(0, 0, 34, 30, 9, GOLD.line) + rect(2, 2, 30, 26, 7, "#FFFFFF")


@picture("ui/Board_collection_200", 438, 649)
def photo_frame():
    """Is stretched, and shown upside down too."""
    sky = ball("#F4FBFF", "#CDEBFB", "#AEDCF5", x=0.5, y=0.5, r=0.72)
    paper = rect(2, 2, 434, 645, 14, PHOTO.line) + rect(5, 5, 428, 639, 12, PHOTO.base)
    return paper + rect(20, 22, 398, 605, 8, "#93BFD8") + rect(22, 24, 394, 601, 7, sky)


@picture("ui/Board_profile_select_shadow", 240, 56)
def ground_shadow():
    return soft(ellipse(120, 28, 108, 18, "#2C5B7A"), 4, opacity=0.3)


@picture("ui/img_collection_bubble", 68, 72)
def worn_bubble():
    return solid("M20 6H48Q65 6 65 26Q65 46 48 46H34L16 60L19 46Q3 44 3 26Q3 6 20 6Z", ORANGE, 4, 2, 2.5)


@picture("ui/img_collection_bubble03", 242, 170)
def greeting_bubble():
    outline = "M30 14H212Q239 14 239 42V90Q239 118 212 118H150L146 150L116 118H30Q3 118 3 90V42Q3 14 30 14Z"
    return solid(outline, Tone("#FFFFFF", "#FFFFFF", "#E6DCCB", RIM_DARK), 4, 0, 2.5)


@picture("ui/Product_Board", 357, 813)
def employee_board():
    ruled = "".join(line(f"M44 {y}H313", PAPER_LINE, 3) for y in range(480, 700, 52))
    return board(2, 2, 353, 809, 30) + inset(28, 28, 301, 230, 18, "#D6EEFB", "#93BFD8") + ruled


@picture("temp/check", 96, 84)
def large_tick():
    return place(things.tick(), 2, -6, 0.92)


@picture("ui/ui_227", 620, 400)
def promotion_board():
    steps = "".join(inset(40, 130 + 84 * i, 540, 68) for i in range(3))
    return board(2, 2, 616, 396, 30) + place(things.trophy(), 266, 26, 0.88) + steps
