"""What people eat and drink, each in a box of 100 x 100. Most stand on tables, some twenty pixels wide."""
from math import cos, pi, sin

from kit.style import *

BREAD = Tone("#FFD996", "#EBA850", "#BF7527", "#7D4413")
DOUGH = Tone("#FFF8E6", "#FCE6BC", "#DDB277", "#8C5A2B")
WHIPPED = Tone("#FFFFFF", "#FFF6E8", "#E9CFAE", "#9A6B45")
BERRY = Tone("#FFB3CB", "#F2709C", "#C23F71", "#8A2350")
COCOA = Tone("#B57A50", "#8A5230", "#5F3318", "#40200C")


def steam(x, y):
    return "".join(line(f"M{x + k} {y}q-7 -8 0 -15t0 -13", "#FFFFFF", 6, opacity=0.9) for k in (-16, 4, 24))


def apple():
    body = solid("M50 28C34 14 8 24 8 54C8 80 28 98 42 96Q50 93 58 96C72 98 92 80 92 54C92 24 66 14 50 28Z", RED, 7)
    leaf = solid("M54 20Q58 2 82 6Q80 24 54 20Z", GREEN, 2, 2)
    return body + line("M50 30Q49 18 53 10", COCOA.line, 6) + leaf + glint(27, 44, 7, 12, 30)


def cherries():
    stems = line("M30 58Q34 28 62 10M70 62Q72 32 62 10", GREEN.line, 7) + line(
        "M30 58Q34 28 62 10M70 62Q72 32 62 10", GREEN.base, 3
    )
    leaf = solid("M62 11Q76 -6 96 10Q88 30 62 11Z", GREEN, 3, 2)
    balls = "".join(solid(oval(x, y, 24, 23), RED, 6) + glint(x - 9, y - 9, 6, 4) for x, y in ((29, 72), (72, 74)))
    return stems + leaf + balls


def bowl():
    foot = solid(box(34, 84, 32, 12, 4), RED, 3, 0)
    return foot + solid("M6 48H94C94 74 76 90 62 90H38C24 90 6 74 6 48Z", RED, 6) + line("M17 60H83", "#FFE9C9", 5)


def rice():
    grains = line("M34 30l7 -3M52 24l7 3M66 36l6 3M44 40l7 1M27 42l5 -2", WHIPPED.dark, 4)
    return solid("M12 52C10 24 30 12 50 12C70 12 90 24 88 52Z", WHIPPED, 0) + grains + bowl()


def noodles():
    sticks = line("M40 46L84 6M52 48L96 16", COCOA.line, 8) + line("M40 46L84 6M52 48L96 16", BREAD.base, 4)
    soup = ellipse(50, 48, 42, 13, BREAD.line) + ellipse(50, 48, 39, 10, "#FFC65C")
    strands = line("M18 47q8 -8 16 0t16 0t16 0t16 0M26 53q8 -7 16 0t16 0t14 -1", "#FFF1B8", 4)
    egg = ellipse(34, 43, 13, 9, WHIPPED.line) + ellipse(34, 42, 11, 7, "#FFFFFF") + ellipse(34, 42, 6, 4, ORANGE.base)
    return sticks + bowl() + soup + strands + egg


def tea():
    cup = solid("M15 34H85L79 80Q77 95 62 95H38Q23 95 21 80Z", Tone("#D9F4FF", "#A9DDF2", "#6BA9C9", "#2F6485"), 6)
    drink = ellipse(50, 35, 35, 11, "#2F6485") + ellipse(50, 35, 32, 8.5, "#8CC257")
    return cup + drink + steam(46, 28)


def coffee():
    cup = line("M74 48Q98 46 92 66Q86 82 68 78", RED.line, 15) + line("M74 48Q98 46 92 66Q86 82 68 78", RED.base, 8)
    cup += solid("M10 36H78V66Q78 95 52 95H36Q10 95 10 66Z", RED, 6)
    return cup + ellipse(44, 37, 34, 11, RED.line) + ellipse(44, 37, 31, 8.5, COCOA.base) + steam(40, 28)


def biscuit():
    chips = ((34, 32), (62, 26), (74, 52), (48, 54), (28, 62), (58, 76))
    return solid(oval(50, 50, 44, 43), BREAD, 7) + "".join(
        ellipse(x, y, 7.5, 6.5, COCOA.line) + ellipse(x - 1, y - 1.5, 5, 3.5, COCOA.base) for x, y in chips
    )


def croissant():
    body = solid(
        "M6 70C2 34 30 8 62 10C84 11 98 28 96 46Q92 58 80 50C62 42 48 54 44 72Q40 92 24 90Q9 88 6 70Z", BREAD, 6
    )
    return body + line("M23 86Q12 64 18 46M44 66Q28 50 32 26M62 47Q52 30 58 13M80 48Q78 34 84 21", BREAD.dark, 5)


def doughnut():
    icing = "".join(f"{43 + 31 * cos(k * pi / 6) + 7:.0f} {44 + 29 * sin(k * pi / 6):.0f} " for k in range(12))
    ring = solid(oval(50, 52, 44, 42), BREAD, 8)
    top = (
        path(oval(50, 47, 38, 34), BERRY.dark)
        + path(oval(50, 45, 38, 34), BERRY.base)
        + tag("polygon", points=icing, fill=BERRY.base)
    )
    hole = ellipse(50, 47, 14, 12, BREAD.line) + ellipse(50, 49, 11, 8, BREAD.dark)
    crumbs = ((28, 30, 20), (52, 20, 90), (72, 34, -30), (78, 54, 60), (60, 70, 10), (32, 66, -40), (21, 48, 80))
    colours = "#FFFFFF", "#FFE04D", "#6FD3FA"
    return (
        ring
        + top
        + hole
        + "".join(
            place(rect(-5, -2, 10, 4.5, 2, colours[k % 3]), x, y, 1, turn) for k, (x, y, turn) in enumerate(crumbs)
        )
    )


def cupcake():
    case = solid("M18 54H82L73 92Q72 97 66 97H34Q28 97 27 92Z", BLUE, 5, 0) + line(
        "M34 60L38 90M50 60V91M66 60L62 90", BLUE.dark, 5
    )
    swirl = solid(
        "M14 60C4 50 12 38 24 38H76C88 38 96 50 86 60Q80 66 70 62Q60 70 50 62Q40 70 30 62Q20 66 14 60Z", BERRY, 4
    ) + solid("M24 40C18 30 26 22 36 22H64C74 22 82 30 76 40Q50 48 24 40Z", BERRY, 4)
    return case + swirl + solid(oval(50, 15, 11, 11), RED, 3) + glint(46, 11, 3, 2)


def meat():
    bone = line("M70 30L88 12", WHIPPED.line, 17) + circle(86, 8, 8, WHIPPED.line) + circle(93, 15, 8, WHIPPED.line)
    bone += (
        line("M70 30L88 12", WHIPPED.base, 10) + circle(86, 8, 4.5, WHIPPED.base) + circle(93, 15, 4.5, WHIPPED.base)
    )
    body = solid("M76 24C90 38 84 66 66 82C48 98 18 98 8 82C0 66 10 44 28 30C44 18 64 12 76 24Z", BREAD, 8)
    return bone + body + line("M30 46Q20 56 19 68M46 38Q42 42 38 45", "#FFF3D6", 7, opacity=0.75)


def dumpling():
    body = solid("M4 68C4 34 26 18 50 18C74 18 96 34 96 68C96 84 74 88 50 88C26 88 4 84 4 68Z", DOUGH, 7)
    return body + line("M20 42Q30 48 33 58M37 28Q42 40 41 54M63 28Q58 40 59 54M80 42Q70 48 67 58", DOUGH.dark, 5)


def fish_cake():
    rim = (
        "M"
        + "L".join(
            f"{50 + far * cos(k * pi / 16):.1f} {50 + far * sin(k * pi / 16):.1f}"
            for k in range(32)
            for far in [46 if k % 2 else 39]
        )
        + "Z"
    )
    return solid(rim, WHIPPED, 6) + line(
        "M50 52Q60 46 56 38Q46 28 36 38Q26 54 40 66Q62 76 74 54Q76 44 72 36", BERRY.base, 8
    )


def oden():
    stick = line("M12 92L90 10", COCOA.line, 10) + line("M12 92L90 10", BREAD.light, 5)
    cube = place(solid(box(-17, -15, 34, 30, 6), BREAD, 5), 30, 72, 1, -46)
    ball = solid(oval(51, 50, 18, 18), WHIPPED, 5)
    wedge = place(solid("M-19 15L0 -20L19 15Z", GREY, 4), 74, 27, 1, 44)
    return stick + cube + ball + wedge


def pretzel():
    knot = "M36 86L66 48C78 30 94 38 91 56C88 76 64 86 50 86C36 86 12 76 9 56C6 38 22 30 34 48L64 86"
    dough = place(line(knot, BREAD.line, 20) + line(knot, BREAD.dark, 14) + line(knot, BREAD.base, 10), 0, -8)
    salt = "".join(
        circle(x, y, 2.8, "#FFFFFF") for x, y in ((16, 36), (84, 36), (16, 58), (84, 58), (50, 78), (32, 72), (68, 72))
    )
    return dough + salt


def sandwich():
    slices = solid(box(8, 66, 84, 24, 8), BREAD, 6) + solid("M14 40Q14 14 50 14Q86 14 86 40V46H14Z", BREAD, 4)
    leaves = solid(
        "M4 58Q12 50 20 56Q30 48 40 56Q50 48 60 56Q70 48 80 56Q88 50 96 58Q96 68 86 66H14Q4 68 4 58Z", GREEN, 3
    )
    ham = solid(box(9, 42, 82, 13, 6), BERRY, 3, 2)
    return slices + ham + leaves + glint(34, 24, 10, 3, -12)


def cake():
    """A slice, with its point to the left."""
    side = solid("M6 46L94 40V84Q94 90 88 90L12 94Q6 94 6 88Z", DOUGH, 0, 0)
    layers = inside(
        path("M6 46L94 40V90L6 94Z"), line("M0 66L100 61", "#FFFFFF", 10) + line("M0 69L100 64", BERRY.base, 6)
    )
    top = solid("M6 46L62 20Q94 22 94 41Z", WHIPPED, 0, 0)
    return side + layers + top + place(berry(), 50, 2, 0.36)


def berry():
    seeds = "".join(ellipse(x, y, 3, 5, "#FFE9A8") for x, y in ((34, 46), (66, 46), (50, 62), (40, 78), (60, 78)))
    return (
        solid("M50 98C20 80 6 50 16 32Q50 12 84 32C94 50 80 80 50 98Z", RED, 5)
        + seeds
        + solid("M18 30L32 10L44 18L50 4L56 18L68 10L82 30Q50 44 18 30Z", GREEN, 2)
    )
