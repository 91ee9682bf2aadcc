"""What people show around their heads, and what all of them take in hand."""
from kit import things
from kit.parts import part
from kit.people.look import AZURE, COAL, IVORY, GILT, PINK, SCARLET, SNOW, SILVER, TEAL, cloud, cord, shape
from kit.style import box, circle, ellipse, glint, line, oval, path, place


def lettered(way, colour, rim):
    return line(way, rim, 26) + line(way, colour, 14)


@part("z", 76, 84)
def sleep():
    return lettered("M-22 -26H20L-22 26H22", SNOW, "#3A4A7A")


@part("mood_drop", 64, 88)
def drop():
    return shape("M0 -36Q26 4 24 16A24 22 0 0 1 -24 16Q-26 4 0 -36Z", "#8FD8FF", 4, 5) + glint(-8, 12, 8, 4, -70)


@part("mood_anger", 110)
def anger():
    return "".join(place(lettered("M-38 -16Q-16 -16 -16 -38", SCARLET, SNOW), turn=turn) for turn in (0, 90, 180, 270))


@part("mood_bang", 56, 140)
def bang():
    return shape("M-20 -60H20L10 20H-10Z", GILT, 4, 6) + shape(oval(0, 48, 14, 14), GILT, 3, 6)


@part("mood_puff", 120, 90)
def puff():
    return shape(cloud((-38, 0), (-12, -22), (26, -16), (36, 14), (-6, 22)), "#F6F3FF", 5, 5)


@part("mood_gloom", 130, 110)
def gloom():
    return line("M-50 -46V10M-18 -46V44M16 -46V26M50 -46V0", "#6A5ACD", 11, opacity=0.8)


@part("mood_flame", 250, 300, y=-280)
def flame():
    outline = "M0 0C-110 0 -130 -100 -84 -176Q-74 -136 -50 -130C-60 -200 -20 -244 16 -270Q20 -200 56 -170Q80 -186 84 -212C140 -130 120 0 0 0Z"
    return shape(outline, "#FF7A2E", 6, 4) + place(path(outline, "#FFD23F"), 0, -8, 0.62)


@part("hand_cup", 110, 110, -76, -84)
def cup():
    handle = cord("M-2 -50q26 0 24 18t-24 16", SNOW, 8)
    return handle + shape(box(-66, -72, 66, 80, 14), SNOW) + line("M-62 -30H-4", TEAL, 16)


@part("hand_soda", 100, 190, -72, -166)
def soda():
    straw = cord("M-26 -80L-18 -132L14 -150", SCARLET, 8)
    return straw + shape("M-62 -84H8L0 14H-54Z", "#FFC763") + shape(box(-66, -96, 78, 18, 7), SNOW, 2, 5)


def sheets(count, colour):
    pile = "".join(
        place(shape(box(-58, -140, 116, 146, 6), colour, 3, 5), 7 * i, -7 * i, 1, 3 * i) for i in range(count)
    )
    lines = line("M-36 -108H36M-36 -82H36M-36 -56H10", "#8E9BB3", 7) + circle(26, -26, 14, SCARLET)
    return pile + place(lines, 7 * (count - 1), -7 * (count - 1), 1, 3 * (count - 1))


for _name, _colour in (("hand_paper", SNOW), ("hand_gilt_paper", "#FFE58A")):
    part(_name + "1", 136, 170, -68, -152)(lambda colour=_colour: sheets(1, colour))
    part(_name + "2", 176, 196, -68, -178)(lambda colour=_colour: sheets(3, colour))


@part("hand_pad", 190, 110)
def game_pad():
    keys = line("M-58 -4H-26M-42 -20V12", COAL, 10) + circle(34, 4, 10, SCARLET) + circle(54, -14, 10, AZURE)
    return shape("M-50 -40H50C90 -40 96 46 64 46Q44 46 34 28H-34Q-44 46 -64 46C-96 46 -90 -40 -50 -40Z", SILVER) + keys


@part("hand_wool", 170, 170)
def knitting():
    needles = cord("M-70 -70L40 0M70 -70L-40 0", IVORY, 7)
    return shape(box(-44, -24, 88, 96, 10), PINK) + line("M-40 10H40M-40 42H40", SNOW, 10) + needles


@part("hand_coins", 190, 200, -110, -150)
def money_bag():
    sack = shape("M-44 -84C-120 -30 -110 40 -16 40C80 40 88 -30 12 -84L30 -126H-62Z", "#D9A066")
    return sack + cord("M-46 -84H14", SCARLET, 10) + place(things.coin(), -56, -58, 0.8)


@part("worn_mask", 230, 130, -150, -142)
def face_mask():
    pleats = line("M-104 -84H24M-100 -60H20", "#9CCBE6", 5)
    return (
        line("M40 -104L76 -126M40 -50L76 -84", SNOW, 6)
        + shape("M-128 -112Q-40 -134 44 -112V-46Q-40 -8 -124 -46Z", "#DDF3FF", 4, 5)
        + pleats
    )


@part("worn_beard", 290, 190, -180, -126)
def false_beard():
    return shape(
        cloud((-150, -96), (-40, -94), (76, -100), (66, -14), (-36, 26), (-134, -14), bulge=0.8), SNOW
    ) + ellipse(-38, -70, 16, 9, "#7A1F2A")


@part("worn_shades", 290, 110, -160, -196)
def dark_glasses():
    lenses = "M-146 -184H-56V-120Q-100 -90 -140 -120ZM-26 -186H72V-120Q24 -86 -22 -120Z"
    return (
        line("M-150 -178H124", COAL, 12) + shape(lenses, COAL, 2, 4) + line("M-124 -150l24 -20M0 -150l24 -20", SNOW, 6)
    )


@part("umbrella", 560, 220, y=-190)
def canopy():
    outline = "M-270 0C-250 -200 250 -200 270 0Q202 -40 135 6Q68 -36 0 10Q-68 -36 -135 6Q-202 -40 -270 0Z"
    panels = path("M0 -148Q-110 -110 -135 2Q-68 -40 0 6Z", SNOW) + path(
        "M0 -148Q236 -140 264 -6Q202 -44 135 2Q110 -110 0 -148Z", SNOW
    )
    return cord("M0 -150V-176", COAL, 8) + shape(outline, AZURE) + panels


@part("umbrella_stick", 30, 640, y=-10)
def shaft():
    return cord("M0 0V620", SILVER, 7)
