"""The pieces of the puzzle board: six things of a desk, each with its own outline, colour and brightness."""
from kit.style import *

CLOCK, PLANT, CUP, MOUSE, DIARY, TABLET = PIECES


@picture("ui/P_Basic_1_a", 104, 104)
def clock():
    legs = line("M28 84L20 94M76 84L84 94", CLOCK.line, 13) + line("M28 84L20 94M76 84L84 94", CLOCK.dark, 7)
    bells = solid(oval(27, 20, 15, 13), YELLOW, 3, 2) + solid(oval(77, 20, 15, 13), YELLOW, 3, 2)
    body = solid(oval(52, 56, 41, 40), CLOCK)
    face = circle(52, 55, 29, CLOCK.line) + circle(52, 55, 27, down("#E3ECFF", "#FFFFFF"))
    marks = line("M52 33v3M52 74v3M30 55h3M71 55h3", "#9DB4DC", 4)
    hands = line("M52 55V39", "#33456E", 6) + line("M52 55L64 62", "#F0574F", 5) + circle(52, 55, 5, "#33456E")
    return legs + place(bells) + body + face + marks + hands + glint(27, 33, 9, 4, -45)


@picture("ui/P_Basic_2_a", 104, 104)
def plant():
    leaf = "M0 0C-17 -8 -20 -34 0 -50C20 -34 17 -8 0 0Z"
    vein = line("M0 -6V-36", PLANT.dark, 3, opacity=0.7)
    leaves = "".join(
        place(solid(leaf, PLANT, 3, 2.5, 3 / size) + vein, 52, 62, size, turn)
        for turn, size in ((-72, 0.86), (72, 0.86), (-36, 1.06), (36, 1.06), (0, 1.16))
    )
    clay = Tone("#FFB488", "#E9814F", "#B4532B", "#7A3317")
    pot = solid("M27 68H77L71 94Q70 98 66 98H38Q34 98 33 94Z", clay, 4, 0) + solid(box(22, 58, 60, 16, 6), clay, 4, 2)
    return leaves + pot


@picture("ui/P_Basic_3_a", 104, 104)
def cup():
    handle = line("M74 44C100 36 102 74 72 74", CUP.line, 19) + line("M74 44C100 36 102 74 72 74", CUP.base, 12)
    body = solid("M9 30H80V66Q80 95 52 95H37Q9 95 9 66Z", CUP, 6, 0)
    rim = ellipse(44.5, 30, 38.5, 16, CUP.line) + ellipse(44.5, 29.5, 35.5, 13.5, "#FFE9C9")
    coffee = ellipse(44.5, 31.5, 30, 10, "#6B3A22") + ellipse(44.5, 33.5, 26, 7.5, "#8A4F30")
    foam = ellipse(38, 32, 9, 3, "#E9C49A")
    heart = path("M44.5 80C30 69 33 56 41 58Q44.5 59 44.5 62Q44.5 59 48 58C56 56 59 69 44.5 80Z", "#FFF6E3")
    drawn = handle + body + rim + coffee + foam + heart + glint(19, 58, 4, 11, 4, 0.6)
    return f'<g transform="translate(3 7) scale(.9)">{drawn}</g>'  # cup and handle together stand in the middle


@picture("ui/P_Basic_6_a", 104, 104)
def mouse():
    cable = line("M52 16C52 4 66 2 74 8", MOUSE.line, 6)
    body = solid("M52 9C78 9 85 30 85 56C85 82 72 98 52 98C32 98 19 82 19 56C19 30 26 9 52 9Z", MOUSE)
    split = line("M20 50Q52 60 84 50M52 11V30", MOUSE.line, 3.5)
    wheel = rect(44, 22, 16, 27, 8, MOUSE.line) + rect(47, 25, 10, 21, 5, down("#FFFFFF", "#CFC2F5"))
    return cable + body + split + wheel + glint(33, 30, 5, 11, 28)


@picture("ui/P_Basic_5_a", 104, 104)
def diary():
    pages = rect(20, 80, 70, 16, 6, DIARY.line) + rect(23, 80, 64, 13, 4, "#FFF4DE") + line("M27 88H84", "#D9BE96", 2)
    cover = solid(box(15, 9, 74, 78, 9), DIARY, 5, 2.5)
    spine = inside(path(box(15, 9, 74, 78, 9)), rect(15, 9, 13, 78, 0, DIARY.dark, opacity=0.75))
    label = (
        rect(38, 26, 40, 28, 6, DIARY.dark)
        + rect(38, 24, 40, 28, 6, "#FFF6E3")
        + line("M46 33H70M46 42H62", "#D98B8B", 4)
    )
    mark = path(
        "M66 84H78V101L72 96L66 101Z", YELLOW.base, stroke=DIARY.line, stroke_width=2.5, stroke_linejoin="round"
    )
    return pages + mark + cover + spine + label


@picture("ui/P_Basic_4_a", 104, 104)
def tablet():
    body = solid(box(7, 18, 90, 70, 13), TABLET)
    screen = rect(17, 26, 70, 49, 6, TABLET.line) + rect(19.5, 28.5, 65, 44, 4, slanted("#5C7CFA", "#33C3E8"))
    chart = "".join(
        rect(x, 66 - h, 9, h, 2, "#FFFFFF", opacity=0.92) for x, h in ((28, 12), (41, 20), (54, 16), (67, 29))
    )
    shine = path("M19.5 55L46 28.5H24Q19.5 28.5 19.5 33Z", "#FFFFFF", opacity=0.25)
    return body + screen + chart + shine + circle(92, 51, 2.8, TABLET.line)
