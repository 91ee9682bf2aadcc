"""What effects and special pieces are made of. White shapes take their colour from the slot that shows them."""
from math import cos, pi, sin

from kit import things
from kit.parts import part
from kit.style import (
    BLUE,
    ORANGE,
    PAPERY,
    YELLOW,
    Tone,
    ball,
    box,
    circle,
    down,
    group,
    line,
    oval,
    path,
    place,
    rect,
    solid,
)

WHITE = "#FFFFFF"
SOFT = Tone(WHITE, "#F4F4F8", "#BDBDCB", "#6F6F80")  # for shapes with some shade of their own


def fading(*stops):
    """White from the middle outwards: (place, opacity)."""
    return ball(*((WHITE, where, opacity) for where, opacity in stops), x=0.5, y=0.5, r=0.5)


# Light


@part("glow", 128)
def glow():
    return circle(0, 0, 64, fading((0, 1), (0.25, 0.7), (0.6, 0.2), (1, 0)))


@part("ring", 160)
def ring():
    return circle(0, 0, 78, fading((0, 0), (0.7, 0), (0.85, 0.3), (0.91, 1), (0.95, 1), (1, 0)))


@part("burst", 200)
def burst():
    """Uneven rays."""
    rays = ""
    for i in range(14):
        turn, far, wide = i * 2 * pi / 14, 98 - i * 5 % 3 * 22, 0.09 + i % 2 * 0.05
        rays += path(
            f"M0 0L{far * cos(turn - wide):.1f} {far * sin(turn - wide):.1f}L{far * cos(turn + wide):.1f} {far * sin(turn + wide):.1f}Z",
            fading((0, 1), (0.5, 0.85), (1, 0)),
        )
    return group(rays) + circle(0, 0, 40, fading((0, 1), (0.6, 0.8), (1, 0)))


@part("ray", 60, 260, -30, -258)
def ray():
    return path("M-5 0L-28 -254H28L5 0Z", down((WHITE, 0, 0), (WHITE, 0.35, 0.35), (WHITE, 1, 0.95)))


@part("beam", 128, 48)
def beam():
    return rect(
        -64,
        -20,
        128,
        40,
        0,
        down((WHITE, 0, 0), (WHITE, 0.3, 0.45), (WHITE, 0.42, 1), (WHITE, 0.58, 1), (WHITE, 0.7, 0.45), (WHITE, 1, 0)),
    )


@part("streak", 150, 26, -138, -13)
def streak():
    """Flies to the right: its head is at the joint."""
    return path("M-136 0C-80 -4 -30 -11 0 -11A11 11 0 0 1 0 11C-30 11 -80 4 -136 0Z", "#FFFFFF")


@part("spark", 64)
def spark():
    return path("M0 -31C2.5 -7 7 -2.5 31 0C7 2.5 2.5 7 0 31C-2.5 7 -7 2.5 -31 0C-7 -2.5 -2.5 -7 0 -31Z", WHITE)


@part("dot", 28)
def dot():
    return circle(0, 0, 12, WHITE)


@part("bolt", 184, 70, -12, -35)
def bolt():
    """One stretch of lightning, from the joint to the right."""
    way = "M2 0L30 -14L46 6L78 -20L96 12L122 -8L158 0"
    return line(way, WHITE, 17, opacity=0.35) + line(way, WHITE, 8)


# Bits


def chip(d):
    return solid(d, SOFT, 3, 2, 2)


@part("chip_0", 44)
def chip_0():
    return chip("M-17 -10L4 -17L18 -2L8 15L-13 12Z")


@part("chip_1", 36)
def chip_1():
    return chip("M-13 -9L12 -12L14 9L-4 14Z")


@part("chip_2", 30)
def chip_2():
    return chip("M-10 8L0 -11L11 7Z")


@part("starlet", 44)
def starlet():
    return solid(things.star_shape(0, 1, 18, 0.52, 5, 4), YELLOW, 3, 2, 2)


@part("puff", 84)
def puff():
    lumps = ((-16, 8, 20), (14, 10, 20), (0, -10, 23), (-24, -4, 14), (25, -4, 14))
    return "".join(circle(x, y, r, "#D9DEEA") for x, y, r in lumps) + "".join(
        circle(x - 2, y - 3, r - 3, WHITE) for x, y, r in lumps
    )


@part("corn", 50)
def corn():
    tone = Tone(WHITE, "#FFF0C4", "#EDBE6A", "#B5762A")
    return "".join(solid(oval(x, y, r, r), tone, 3, 2, 2.5) for x, y, r in ((-9, 5, 11), (9, 6, 11), (0, -8, 12)))


@part("paper", 64)
def paper():
    return solid(box(-19, -25, 38, 50, 4), PAPERY, 4, 2, 2.5) + line("M-10 -12H10M-10 -2H10M-10 8H3", "#C9A46A", 3.5)


@part("ribbon", 40, 26)
def ribbon():
    return rect(-15, -7, 30, 14, 3, WHITE)


@part("flame", 46, 84, -23, -8)
def flame():
    """Burns downwards from the joint."""
    return solid("M-15 0C-22 26 -12 52 0 70C12 52 22 26 15 0Z", ORANGE, 0, 0, 2.5) + path(
        "M-8 2C-11 20 -6 36 0 46C6 36 11 20 8 2Z", "#FFF0A8"
    )


# Signs


@part("frame", 136)
def frame():
    """Four corners around a cell."""
    corner = "M-56 -30V-42Q-56 -56 -42 -56H-30"
    corners = "".join(f'<g transform="rotate({turn})">{{}}</g>' for turn in (0, 90, 180, 270))
    return corners.replace("{}", line(corner, ORANGE.line, 19)) + corners.replace("{}", line(corner, "#FFE27A", 11))


@part("edge", 124, 30)
def edge():
    return rect(-56, -9, 112, 18, 9, ORANGE.line) + rect(-52, -5, 104, 10, 5, "#FFE27A")


@part("chevron", 40, 56)
def chevron():
    """Points to the right."""
    return line("M-8 -17L9 0L-8 17", ORANGE.line, 18) + line("M-8 -17L9 0L-8 17", "#FFE27A", 10)


@part("arrow_down", 96, 104)
def arrow_down():
    return place(things.arrow(ORANGE), 45, -45, 0.9, 90)


@part("pointer", 210, 230, -105, -225)
def pointer():
    """A large arrow whose tip is the joint."""
    return solid(
        "M-42 -212H42Q52 -212 52 -202V-108H82Q98 -108 88 -94L10 -8Q0 0 -10 -8L-88 -94Q-98 -108 -82 -108H-52V-202Q-52 -212 -42 -212Z",
        ORANGE,
        14,
        6,
        8,
    )


@part("finger", 330, 330, -70, -26)
def finger():
    """A gloved hand; the tip of its finger is the joint."""
    glove = Tone(WHITE, "#FFF9F0", "#D9CBE6", "#4A3A5A")
    hand = "M-24 18A26 26 0 0 1 28 18V112Q48 100 62 112Q84 102 98 118Q122 112 130 132V196Q126 238 82 240H40Q6 238 -14 204L-44 160Q-58 136 -38 126Q-22 120 -8 138L-24 150Z"
    cuff = solid(box(2, 232, 112, 44, 14), BLUE, 8, 4, 7)
    return group(
        cuff + solid(hand, glove, 10, 5, 7) + line("M62 116V150M98 124V154", glove.dark, 7), transform="rotate(-24)"
    )
