"""What stands in rooms and streets, each in a box of 100 x 100."""
from math import cos, pi, sin

from kit import scenery
from kit.style import *
from kit.tableau import bulb
from kit.things import plain_star, rounded

GLASS = Tone("#F2FBFF", "#BFE6F7", "#82B9D6", "#2F6485")


def light_bulb():
    return bulb(50, 38, 0.67, glows=False)


def house():
    return scenery.house(50, 97, 0.47) + scenery.bush(86, 98, 0.3)


def potted_plant():
    leaf = "M0 0C-17 -8 -20 -34 0 -50C20 -34 17 -8 0 0Z"
    leaves = "".join(place(solid(leaf, GREEN, 3), 50, 62, 1.1, turn) for turn in (-70, 70, -34, 34, 0))
    return (
        leaves
        + solid("M26 68H74L68 94Q67 98 63 98H37Q33 98 32 94Z", CLAY, 4, 0)
        + solid(box(21, 58, 58, 15, 6), CLAY, 4)
    )


def books():
    pile = ((10, 74, 80, BLUE), (18, 52, 74, ORANGE), (12, 30, 68, GREEN))
    return "".join(
        solid(box(x, y, w, 22, 5), tone, 4) + rect(x + 12, y + 5, 6, 12, 0, tone.light) for x, y, w, tone in pile
    )


def scales():
    post = solid(box(45, 16, 10, 68, 3), GOLD, 2) + solid("M26 94Q26 82 50 82Q74 82 74 94Z", GOLD, 4)
    beam = solid("M10 24Q50 6 90 24V31Q50 15 10 31Z", GOLD, 3) + solid(oval(50, 14, 8, 8), GOLD, 2)
    pans = "".join(
        line(f"M{x} 28L{x - 13} 56M{x} 28L{x + 13} 56", GOLD.line, 3.5)
        + solid(f"M{x - 18} 55H{x + 18}Q{x + 14} 71 {x} 71Q{x - 14} 71 {x - 18} 55Z", GOLD, 4)
        for x in (18, 82)
    )
    return post + beam + pans


def bow():
    wood = "M84 8C98 46 70 82 12 88"
    string = line("M84 8L12 88", STEEL.line, 5) + line("M84 8L12 88", "#FFFFFF", 2)
    limbs = line(wood, RED.line, 17) + line(wood, RED.base, 10) + place(line(wood, RED.light, 3), -2, -2)
    shaft = line("M16 24L84 80", BROWN.line, 10) + line("M16 24L84 80", BROWN.light, 5)
    tip = place(solid("M-14 8L0 -18L14 8Z", STEEL, 3), 86, 82, 1, 130)
    feathers = place(solid("M-12 -12L0 -2L12 -12V8L0 18L-12 8Z", BLUE, 3), 14, 22, 0.9, 130)
    return string + shaft + limbs + tip + feathers


def amphora():
    handle = line("M36 20C8 18 8 50 24 54", CLAY.line, 13) + line("M36 20C8 18 8 50 24 54", CLAY.base, 7)
    body = "M38 12H62L60 30C84 40 86 62 70 80L62 92H38L30 80C14 62 16 40 40 30Z"
    water = path("M10 62q10 -9 20 0t20 0t20 0t20 0V74q-10 -9 -20 0t-20 0t-20 0t-20 0Z", BLUE.base)
    band = inside(path(body), water + line("M10 50H90", CLAY.dark, 4))
    return (
        handle
        + mirrored(handle, 100)
        + solid(body, CLAY, 5)
        + band
        + solid(box(32, 5, 36, 12, 5), CLAY, 3)
        + solid(box(34, 88, 32, 10, 4), CLAY, 3)
    )


def wheat():
    def ear(turn, high):
        grains = "".join(
            place(solid("M0 0C-11 -5 -11 -18 0 -24C11 -18 11 -5 0 0Z", YELLOW, 3, 2), side * 8, -high + k * 14, 1, side * 26)
            for k in range(4) for side in (-1, 1)
        )  # fmt: skip
        top = place(solid("M0 0C-10 -6 -9 -18 0 -25C9 -18 10 -6 0 0Z", YELLOW, 3, 2), 0, -high - 8)
        stalk = line(f"M0 0V{-high}", GREEN.line, 8) + line(f"M0 0V{-high}", GREEN.base, 3)
        return place(stalk + grains + top, 50, 97, 1, turn)

    ribbon = solid("M34 72H66V82H34Z", RED, 3)
    return ear(-24, 56) + ear(24, 56) + ear(0, 62) + ribbon


def hourglass():
    glass = "M24 14H76C76 36 58 42 56 50C58 58 76 64 76 86H24C24 64 42 58 44 50C42 42 24 36 24 14Z"
    sand = inside(
        path(glass),
        path("M20 30H80V46H20Z", YELLOW.base)
        + path("M20 90Q50 52 80 90Z", YELLOW.base)
        + line("M50 46V78", YELLOW.base, 4),
    )
    ends = solid(box(14, 3, 72, 14, 6), BROWN, 4) + solid(box(14, 83, 72, 14, 6), BROWN, 4)
    return (
        solid(glass, GLASS, 0)
        + sand
        + path(glass, "none", stroke=GLASS.line, stroke_width=3)
        + ends
        + glint(33, 24, 3, 6, 10)
    )


def painting():
    frame = solid(box(4, 10, 92, 80, 8), YELLOW, 6)
    view = rect(15, 20, 70, 57, 3, SKY) + circle(68, 35, 8, "#FFF3B0") + ellipse(34, 34, 12, 5, "#FFFFFF")
    hills = path("M15 64Q36 42 56 62Q70 50 85 60V77H15Z", GREEN.base) + path("M15 72Q46 58 85 74V77H15Z", GREEN.dark)
    return (
        frame
        + inside(rect(15, 20, 70, 57, 3), view + hills)
        + rect(15, 20, 70, 57, 3, "none", stroke=YELLOW.line, stroke_width=3)
    )


def cactus():
    arms = "M50 58H28V38M50 50H74V26"
    body = (
        line("M50 76V14", GREEN.line, 30)
        + line(arms, GREEN.line, 20)
        + line("M50 76V14", GREEN.base, 23)
        + line(arms, GREEN.base, 13)
    )
    thorns = line("M50 18v4M44 34v4M56 44v4M46 56v4M28 42v4M74 32v4", "#FFFFFF", 3) + solid(oval(50, 4, 9, 7), RED, 2)
    return (
        body
        + thorns
        + solid("M28 74H72L67 94Q66 98 62 98H38Q34 98 33 94Z", CLAY, 4)
        + solid(box(24, 68, 52, 12, 5), CLAY, 3)
    )


def sponge():
    body = solid("M8 40Q8 22 26 22H78Q94 22 94 38V64Q94 82 78 82H24Q8 82 8 66Z", YELLOW, 12)
    holes = "".join(
        ellipse(x, y, r, r * 0.8, YELLOW.dark)
        for x, y, r in ((26, 38, 6), (46, 54, 7), (68, 36, 5), (78, 56, 6), (28, 60, 4), (54, 34, 3.5))
    )
    foam = "".join(
        circle(x, y, r, "#FFFFFF", stroke=GLASS.base, stroke_width=2.5)
        for x, y, r in ((16, 80, 10), (32, 88, 8), (84, 22, 8), (94, 32, 5))
    )
    return body + holes + foam


def waste_basket():
    body = "M14 26H86L77 90Q76 96 70 96H30Q24 96 23 90Z"
    mesh = "".join(f"M{x} 20L{x + 40} 100M{x + 40} 20L{x} 100" for x in range(-30, 100, 18))
    paper = (
        solid(oval(38, 22, 17, 15), WHITE, 4)
        + solid(oval(64, 20, 15, 14), PAPERY, 4)
        + line("M30 20l9 6M60 16l8 7", WHITE.dark, 3)
    )
    return (
        paper
        + solid(body, STEEL, 5)
        + inside(path(body), line(mesh, STEEL.dark, 3.5))
        + solid(box(9, 22, 82, 13, 6), STEEL, 3)
    )


def crystal_ball():
    foot = solid("M20 94L28 74H72L80 94Q80 98 74 98H26Q20 98 20 94Z", GOLD, 5)
    ball_of_glass = solid(oval(50, 42, 40, 39), PURPLE, 0)
    mist = inside(path(oval(50, 42, 39, 38)), path("M6 58Q26 40 48 54T94 46V90H6Z", "#E9C9FF", opacity=0.55))
    return (
        foot
        + ball_of_glass
        + mist
        + place(plain_star(), 34, 26, 0.34)
        + place(plain_star(), 56, 14, 0.2)
        + glint(27, 26, 10, 5, -45)
    )


def barrier():
    legs = solid(box(17, 12, 11, 84, 3), STEEL, 3) + solid(box(72, 12, 11, 84, 3), STEEL, 3)
    plank = box(3, 24, 94, 32, 5)
    stripes = inside(
        path(plank), "".join(path(f"M{x} 60L{x + 26} 20H{x + 40}L{x + 14} 60Z", "#3A3340") for x in range(-20, 100, 27))
    )
    lamps = solid(oval(22, 12, 9, 9), ORANGE, 3) + solid(oval(78, 12, 9, 9), ORANGE, 3)
    return legs + solid(plank, YELLOW, 5) + stripes + path(plank, "none", stroke=YELLOW.line, stroke_width=3) + lamps


def printer():
    paper = solid(box(26, 4, 48, 40, 3), WHITE, 3) + line("M34 16H66M34 25H58", WHITE.dark, 4)
    body = solid("M6 44Q6 34 16 34H84Q94 34 94 44V74Q94 82 86 82H14Q6 82 6 74Z", BLUE, 8) + circle(82, 46, 4, "#C9F58E")
    out = rect(22, 56, 56, 7, 3, BLUE.line) + solid("M28 60H72L76 94Q76 97 72 97H28Q24 97 24 94Z", WHITE, 3)
    return paper + body + out + line("M36 72H64M35 82H58", WHITE.dark, 4)


def lantern():
    ends = "".join(solid(box(32, y, 36, 12, 4), BROWN, 3) for y in (6, 82))
    ribs = "M14 38Q50 46 86 38M11 50Q50 58 89 50M14 62Q50 70 86 62"
    body = solid("M30 14H70C96 30 96 70 70 86H30C4 70 4 30 30 14Z", RED, 6)
    return (
        line("M50 8V0M50 92V100", YELLOW.dark, 5)
        + ends
        + body
        + line(ribs, RED.dark, 3.5)
        + ellipse(50, 50, 18, 24, "#FFE9A0", opacity=0.55)
    )


def burst():
    def spikes(far, near):
        corners = [((far if k % 2 else near) * (1 + 0.14 * (k % 3)), pi * k / 8 + 0.1) for k in range(16)]
        return rounded([(50 + r * cos(turn), 52 + r * sin(turn)) for r, turn in corners], 2)

    return solid(spikes(39, 21), RED, 5) + path(spikes(28, 15), ORANGE.base) + path(spikes(17, 9), "#FFF3B0")


def notes():
    def one(x, y, size, tone):
        stem = "M16 34V0Q34 4 30 20"
        return place(
            line(stem, tone.line, 13) + solid(oval(6, 36, 13, 10), tone, 3, 2) + line(stem, tone.base, 6), x, y, size
        )

    return one(16, 8, 1, BLUE) + one(62, 2, 0.9, RED) + one(46, 50, 1, PURPLE)
