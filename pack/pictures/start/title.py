"""The title: the whole team in front of its office, on a morning when nobody is late yet."""
from kit import people as folk
from kit import scenery as town
from kit import things
from pictures.puzzle import pieces
from kit.style import *

W, H = 1920, 1080
STONE = Tone("#F4F6FF", "#D3DAF5", "#A1ABD8", "#4A5690")
PEACH = Tone("#FFEBD2", "#F9CFA0", "#D39A63", "#8A5A34")
MINT = Tone("#EDFBEF", "#BCE6CB", "#84BC9C", "#3F7A63")
ROSE = Tone("#FFE9EC", "#F9BEC6", "#D98A97", "#8F4656")


def someone(look, x, y, size, mood, left=(-14, 0), right=(16, 0), tilt=0, legs=(0, 0), turned=False):
    figure = folk.person(look, mood, left, right, tilt, legs)
    shade = ellipse(x, y + 2, 150 * size, 24 * size, SHADOW, opacity=0.22)
    return shade + tag("g", figure, transform=f"translate({x} {y}) scale({-size if turned else size} {size})")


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
        + town.lamp(690, 862, 1.25)
        + town.lamp(1232, 862, 1.25)
        + town.bush(600, 862, 0.9, town.LEAVES, 4, "#FFFFFF")
        + town.bush(1322, 862, 0.9, town.LEAVES, 4, "#FF9CCB")
    )


def team():
    return (
        someone(folk.OTTO, 420, 968, 0.58, "happy", (-118, 0), (16, 0), -3, (6, -4), True)
        + someone(folk.NORA, 176, 1000, 0.64, "calm", (-20, 0), (30, 0), 4, (0, 0), True)
        + someone(folk.FINN, 1456, 968, 0.58, "happy", (-20, 0), (112, 0), 3, (5, -5))
        + someone(folk.IDA, 1746, 1000, 0.64, "happy", (-122, 0), (20, 0), -3)
        + someone(folk.LENA, 1212, 846, 0.6, "happy", (-124, 0), (24, 0), -5)
        + someone(folk.ADA, 722, 846, 0.6, "calm", (-26, 0), (18, 0), 3, (0, 0), True)
        + someone(folk.MILO, 968, 830, 0.76, "happy", (-128, 0), (128, 0), 3)
    )


def scattered():
    """Pieces of the puzzle that fell out of somebody's bag."""
    spots = (
        (pieces.mouse, 44, 962, 0.95, -16),
        (pieces.plant, 560, 972, 0.9, 8),
        (pieces.clock, 1290, 972, 0.9, 10),
        (pieces.tablet, 1800, 972, 0.95, -10),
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
