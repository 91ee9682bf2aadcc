"""The title: the whole team in front of its office, on a morning when nobody is late yet."""
from kit import people as folk
from kit import scenery as town
from kit import pieces
from kit.style import *
from kit.tableau import PEACH, STONE, animal, standing

W, H = 1920, 1080


def someone(look, x, y, size, mood, left=(-14, 0), right=(16, 0), tilt=0, legs=(0, 0), turned=False):
    return standing(folk.person(look, mood, left, right, tilt, legs), x, y, size, turned)


def far_town():
    blocks = "".join(
        rect(k * 104 - 30, 610 - 120 - k * 67 % 190, 78 + k * 31 % 30, 420, 8, "#A9DDF7") for k in range(20)
    )
    return soft(blocks, 1.5, opacity=0.8)


def street():
    way = (
        rect(0, 846, W, 240, 0, down("#EADFCB", "#D9CBB0"))
        + rect(0, 840, W, 12, 0, "#FBF4E4")
        + rect(0, 852, W, 4, 0, "#C2B090")
    )
    joints = "".join(
        line(f"M{960 + (k - 9.5) * 118} 856L{960 + (k - 9.5) * 176} 1080", "#CDBD9F", 3) for k in range(20)
    )
    return way + joints + line("M0 912H1920M0 988H1920", "#CDBD9F", 3)


def row():
    return (
        place(town.office(0, 0, 300, 5, 4, STONE), 960, 846, 1.32)
        + place(town.office(0, 0, 190, 5, 3, PEACH), 560, 846, 1.0)
        + place(town.office(0, 0, 190, 6, 3, ROSE), 1372, 846, 0.95)
        + town.shop(250, 848, 1.42, ORANGE, 4, pieces.cup())
        + town.shop(1674, 848, 1.42, BLUE, 4, pieces.diary())
        + town.tree(26, 850, 1.25)
        + town.tree(1900, 850, 1.25)
        + town.tree(462, 850, 0.95)
        + town.tree(1462, 850, 0.95)
        + town.bush(600, 862, 0.9, town.LEAVES, 4, "#FFFFFF")
        + town.bush(1322, 862, 0.9, town.LEAVES, 4, "#FF9CCB")
    )


def jumping(look, x, y, size, tilt, turned=False):
    """Over the game's name, whatever the window's shape."""
    figure = folk.person(look, "happy", (-126, 0), (126, 0), tilt, (-18, 18))
    shade = ellipse(x, 880, 110 * size, 18 * size, SHADOW, opacity=0.18)
    return shade + tag("g", figure, transform=f"translate({x} {y}) scale({-size if turned else size} {size})")


def team():
    """A narrow window cuts 240 off each side, a wide one 108 off the top and the bottom."""
    return (
        someone(folk.OTTO, 524, 900, 0.46, "happy", (-118, 0), (16, 0), -3, (6, -4), True)
        + someone(folk.NORA, 356, 956, 0.5, "calm", (-20, 0), (30, 0), 4, (0, 0), True)
        + someone(folk.FINN, 1420, 900, 0.46, "happy", (-20, 0), (112, 0), 3, (5, -5))
        + someone(folk.IDA, 1546, 956, 0.48, "happy", (-122, 0), (20, 0), -3)
        + jumping(folk.LENA, 1226, 730, 0.56, -5)
        + jumping(folk.ADA, 702, 730, 0.56, -5, True)
        + jumping(folk.MILO, 966, 750, 0.72, 3)
        + animal(folk.WAFFLE, 130, 950, 0.4, "happy", True)
        + animal(folk.MOCHI, 1790, 950, 0.4)
    )


def scattered():
    """Pieces of the puzzle that fell out of somebody's bag."""
    spots = (
        (pieces.mouse, 110, 976, 0.9, -16),
        (pieces.plant, 560, 972, 0.9, 8),
        (pieces.clock, 1290, 972, 0.9, 10),
        (pieces.tablet, 1730, 976, 0.9, -10),
    )
    return "".join(
        ellipse(x + 48 * s, y + 98 * s, 46 * s, 9 * s, SHADOW, opacity=0.2) + place(thing(), x, y, s, turn)
        for thing, x, y, s, turn in spots
    )


def papers():
    spots = (
        (330, 250, -18, 0.8),
        (640, 150, 14, 0.62),
        (1290, 190, -10, 0.7),
        (1580, 300, 20, 0.8),
        (1120, 90, 30, 0.5),
    )
    page = solid(box(-30, -38, 60, 76, 6), Tone("#FFFFFF", "#FFFDF4", "#D9CDB2", "#8A7A5C"), 4, 0) + line(
        "M-17 -18H17M-17 -2H17M-17 14H5", "#C9BBA0", 5
    )
    return "".join(place(page, x, y, size, turn) for x, y, turn, size in spots)


@picture("main/main_0", W, H)
def title():
    heaven = town.sky(W, H, "#3FB2F0", "#E4F8FF") + town.rays(960, 520, 1300, 16, "#FFFFFF", 0.16)
    clouds = (
        town.cloud(90, 150, 330)
        + town.cloud(1500, 130, 360)
        + town.cloud(430, 320, 210, 0.8)
        + town.cloud(1330, 70, 190, 0.8)
    )
    return heaven + clouds + far_town() + row() + street() + papers() + team() + scattered()
