"""What people carry. The hand that holds a thing is at (0, 0); the body stands to its right."""
from kit import things
from kit.people.hats import blossom
from kit.people.look import AZURE, COAL, IVORY, GILT, PINK, SCARLET, SNOW, SILVER, cloud, cord, detail, shape
from kit.style import box, circle, glint, line, oval, path, place
from kit.things import star_shape

WOOD, LEAF = "#B06E3C", "#62C13F"
BELONGINGS = {}


def belonging(lean=0):
    """`lean` turns it away from the face."""

    def keep(draw):
        BELONGINGS[draw.__name__] = lambda: place(draw(), turn=-lean)
        return draw

    return keep


def stick(length, colour=WOOD, below=26, width=13):
    return cord(f"M0 {below}V{-length}", colour, width)


def written(x, y, width, count, colour="#8E9BB3"):
    return line("".join(f"M{x} {y + 22 * i}h{width}" for i in range(count)), colour, 6)


for _name, _thing in (("gift", things.gift), ("trophy", things.trophy), ("popcorn", things.popcorn)):
    BELONGINGS[_name] = lambda thing=_thing: place(thing(), -96, -132, 1.45)


# Of the office


@belonging()
def mug():
    return (
        cord("M-14 -44q34 0 30 22t-30 18", SCARLET, 9)
        + shape(box(-84, -66, 72, 80, 14), SCARLET)
        + line("M-74 -56H-22", "#6B3A22", 9)
    )


@belonging(10)
def clipboard():
    paper = path(box(-92, -124, 88, 118, 4), SNOW) + written(-78, -92, 58, 4)
    return shape(box(-104, -136, 112, 144, 12), WOOD) + paper + detail(box(-70, -148, 44, 26, 8), SILVER)


@belonging(10)
def notebook():
    rings = line("".join(f"M{x} -118v20" for x in (-70, -48, -26)), COAL, 6)
    return (
        cord("M6 0L26 -110", GILT, 9) + shape(box(-88, -108, 84, 112, 8), "#FFF0B8") + written(-72, -76, 52, 3) + rings
    )


@belonging(8)
def book():
    cover = shape(box(-116, -128, 112, 144, 10), "#8C2F4A") + line("M-98 -124V12", GILT, 6)
    scales = line("M-52 -96V-30M-78 -82H-26M-66 -28H-38M-84 -58h14M-34 -58h14M-77 -82v22M-27 -82v22", GILT, 6)
    return shape(box(-108, -120, 112, 144, 10), IVORY, 3) + cover + scales


@belonging(12)
def calculator():
    keys = "".join(
        path(box(-80 + 25 * i, -66 + 24 * j, 18, 17, 4), (SNOW, GILT)[i == 2]) for i in range(3) for j in range(3)
    )
    return shape(box(-92, -118, 92, 130, 12), "#57607A") + path(box(-80, -104, 68, 28, 5), "#BFE9A0") + keys


@belonging(12)
def tablet():
    chart = line("M-88 -30L-66 -62L-48 -48L-22 -98", LEAF, 9)
    return shape(box(-110, -132, 108, 142, 12), COAL) + path(box(-100, -120, 88, 114, 4), "#EAF7FF") + chart


@belonging(6)
def laptop():
    stickers = path(star_shape(-92, -70, 22, soft_r=2), GILT) + circle(-44, -44, 15, PINK)
    return shape(box(-136, -110, 136, 104, 10), SILVER) + stickers + shape(box(-146, -12, 166, 20, 8), "#8E9BB3", 3)


@belonging()
def briefcase():
    case = shape(box(-96, 30, 156, 108, 14), "#7C4B3A") + line("M-94 74H58", "#371D14", 5)
    return cord("M-42 34V6H8V34", "#5A3326", 9) + case + detail(box(-30, 62, 26, 24, 5), GILT)


@belonging(20)
def magnifier():
    lens = circle(0, -118, 50, "#DDF3FF", opacity=0.7) + cord(oval(0, -118, 50, 50), GILT, 11) + glint(-16, -136, 18, 8)
    return stick(62, COAL, width=16) + lens


@belonging()
def parcel():
    tape = line("M-72 -104V12", "#F3DDB3", 22) + path(box(-126, -36, 34, 28, 3), SNOW)
    return shape(box(-140, -108, 138, 124, 8), "#D9A066") + tape


@belonging(14)
def microphone():
    mesh = line("M-22 -104H22M-24 -88H24M-9 -122V-72M9 -122V-72", "#57607A", 4)
    return (
        stick(60, COAL, width=20)
        + shape(oval(0, -96, 30, 32), SILVER)
        + mesh
        + detail(box(-24, -62, 48, 30, 5), SCARLET)
    )


@belonging(62)
def torch():
    beam = path("M-26 -96L-62 -190H62L26 -96Z", "#FFF3A6", opacity=0.55)
    return beam + stick(56, COAL, width=26) + shape("M-16 -52L-32 -96H32L16 -52Z", SILVER, 3)


@belonging(16)
def bulb():
    rays = line("M-62 -130l-20 -10M-36 -164l-12 -20M8 -172v-22M-66 -84l-22 6", GILT, 8)
    glass = shape("M-20 -46C-22 -70 -46 -80 -46 -110A46 44 0 0 1 46 -110C46 -80 22 -70 20 -46Z", "#FFE96B")
    return (
        rays + glass + line("M-12 -56V-96L0 -84L12 -96V-56", "#D08310", 5) + shape(box(-20, -48, 40, 48, 8), SILVER, 3)
    )


# Of kitchen, shop and garden


@belonging()
def coffee_pot():
    jug = "M-98 -70H-34Q-8 -30 -24 22H-108Q-124 -30 -98 -70Z"
    coffee = path("M-110 -28H-22Q-20 0 -28 16H-104Q-112 0 -110 -28Z", "#6B3A22")
    return (
        cord("M-32 -58Q16 -56 4 6", COAL, 10)
        + shape(jug, "#DDF3FF")
        + coffee
        + shape("M-118 -88H-30V-66H-100Z", SCARLET, 3)
    )


@belonging(22)
def ladle():
    return stick(130, SILVER, width=11) + shape("M-44 -160H44Q44 -112 0 -112Q-44 -112 -44 -160Z", SILVER)


@belonging()
def basket():
    wares = (
        shape(oval(-58, 44, 26, 26), SCARLET, 4)
        + shape(oval(22, 44, 24, 24), LEAF, 4)
        + cord("M-20 60L-4 -2", "#E9B44C", 24)
    )
    weave = line("M-84 82H48M-78 106H42M-50 60V128M-18 60V128M14 60V128", "#8A5426", 5)
    return wares + cord("M-82 60C-76 -24 42 -24 46 60", WOOD, 9) + shape("M-96 56H60L42 132H-78Z", "#D9A066") + weave


@belonging()
def watering_can():
    spout = cord("M-80 76L-140 14", LEAF, 14) + place(shape(oval(0, 0, 24, 11), GILT, 3), -146, 8, 1, -44)
    return spout + cord("M-62 30Q-30 -30 18 30", LEAF, 9) + shape(box(-88, 22, 116, 88, 18), LEAF)


@belonging(14)
def bouquet():
    blooms = blossom(-34, -96, PINK, 1.3) + blossom(26, -104, SNOW, 1.2) + blossom(-6, -136, SCARLET, 1.3)
    return shape("M0 30L-52 -84H48Z", "#BFE9A0") + blooms


@belonging(14)
def ice_cream():
    scoops = shape(oval(0, -122, 32, 30), "#A6E6C0") + shape(cloud((-34, -66), (0, -106), (34, -66), (0, -62)), PINK)
    return shape("M0 26L-30 -64H30Z", "#E9B44C") + scoops + circle(4, -156, 10, SCARLET)


@belonging(8)
def broom():
    straw = shape("M-20 96H20L44 186H-44Z", "#E9B44C") + line("M-16 130L-22 180M0 130V180M16 130L22 180", "#A66A0C", 5)
    return stick(130, below=100) + straw + line("M-22 110H22", SCARLET, 11)


@belonging(24)
def spanner():
    return shape("M-12 26V-78C-48 -92 -42 -140 -16 -148V-112H16V-148C42 -140 48 -92 12 -78V26Z", SILVER, 4)


# Of leisure


@belonging()
def cane():
    return cord("M-14 206V-6", COAL, 12) + shape(oval(-14, -30, 21, 21), GILT, 4)


@belonging(-70)
def dumbbell():
    plates = "".join(shape(box(x, -46, 36, 92, 12), "#57607A") for x in (-92, 38))
    return cord("M-102 0H86", SILVER, 14) + plates


@belonging()
def crystal_ball():
    ball = shape(oval(-40, -78, 54, 54), "#B9A0FF") + glint(-60, -100, 18, 9)
    return ball + path(star_shape(-30, -68, 22, 0.35, 4, 2), SNOW) + shape("M-78 -30H-2L8 -4H-88Z", GILT, 3)


@belonging(-14)
def guitar():
    body = "M0 -10C40 -12 50 16 38 44C76 70 64 138 0 138C-64 138 -76 70 -38 44C-50 16 -40 -12 0 -10Z"
    head = shape(box(-17, -170, 34, 48, 8), WOOD, 3)
    strings = line("M-4 -130V102M4 -130V102", IVORY, 2.5) + line("M-22 104H22", "#5A3326", 9)
    whole = shape(body, "#F0A23C") + circle(0, 52, 20, "#5A3326") + stick(130, "#5A3326", 20, 15) + head + strings
    return place(whole, -16, 30)


@belonging(20)
def wand():
    return stick(110, SNOW, width=9) + shape(star_shape(0, -134, 46, soft_r=5), GILT)


@belonging(22)
def sword():
    blade = shape("M-16 -36V-170L0 -200L16 -170V-36Z", "#DDE6F2", 3) + line("M0 -44V-168", "#8E9BB3", 4)
    return stick(30, "#5A3326") + blade + cord("M-38 -34H38", GILT, 12)


@belonging(22)
def racket():
    mesh = line("M-20 -176V-76M0 -182V-68M20 -176V-76M-38 -150H38M-42 -126H42M-36 -102H36", SNOW, 4)
    return stick(66, COAL) + mesh + cord(oval(0, -126, 44, 58), SCARLET, 9)


@belonging(18)
def balloon():
    knot = shape("M0 -166l-11 18h22Z", SCARLET, 2, 5)
    return line("M0 10Q14 -70 0 -150", COAL, 4) + knot + shape(oval(0, -226, 54, 64), SCARLET) + glint(-20, -252, 16, 8)


@belonging(16)
def flag():
    return (
        stick(190, IVORY, width=9)
        + shape("M-6 -190L-124 -150L-6 -108Z", SCARLET, 4)
        + path(star_shape(-44, -149, 19, soft_r=2), SNOW)
    )


@belonging(26)
def fishing_rod():
    fish = shape("M-60 -110q26 30 0 66l16 22h-32l16 -22q-26 -36 0 -66Z", AZURE, 3, 5)
    return (
        stick(220, width=8)
        + place(line("M0 -220V-130", COAL, 3) + place(fish, 60, -20), -96, -22, 1, 26)
        + detail(oval(-14, -34, 15, 15), SILVER)
    )


@belonging(20)
def fan():
    ribs = line("M0 0L-54 -96M0 0L-18 -112M0 0L18 -112M0 0L54 -96", "#8C2027", 4)
    return shape("M0 8L-84 -70Q0 -166 84 -70Z", PINK) + ribs


@belonging()
def palette():
    board = "M-6 -10C-20 30 -150 30 -150 -46C-150 -110 -40 -120 -14 -70Q-44 -44 -6 -10Z"
    blobs = ((-118, -52, SCARLET), (-88, -78, GILT), (-52, -74, AZURE), (-96, -16, LEAF))
    return shape(board, "#E7BB7E") + "".join(circle(x, y, 14, colour) for x, y, colour in blobs)


@belonging()
def beach_ball():
    slices = path("M-52 -122Q-110 -60 -52 2Q-70 -60 -52 -122Z", SCARLET) + path(
        "M-52 -122Q20 -60 -52 2Q-22 -60 -52 -122Z", AZURE
    )
    return shape(oval(-52, -60, 62, 62), SNOW) + slices


@belonging()
def camera():
    lens = detail(oval(-62, -38, 28, 28), SILVER) + circle(-62, -38, 15, "#314379")
    return detail(box(-108, -90, 30, 20, 4), SCARLET) + shape(box(-120, -76, 118, 78, 12), COAL) + lens


@belonging(20)
def gavel():
    return stick(96) + shape(box(-48, -140, 96, 50, 12), WOOD) + line("M-26 -138V-92M26 -138V-92", GILT, 7)


@belonging(24)
def scroll():
    return shape(box(-17, -120, 34, 160, 12), IVORY, 3) + detail("M0 -56L-40 -76V-36ZM0 -56L40 -76V-36Z", SCARLET)


@belonging()
def pillow():
    outline = "M-140 -110Q-70 -92 0 -110Q-14 -46 0 18Q-70 2 -140 18Q-126 -46 -140 -110Z"
    return shape(outline, "#EAF2FF") + path(star_shape(-70, -46, 26, soft_r=3), GILT)


@belonging()
def extinguisher():
    hose = cord("M-44 -4Q-104 -10 -98 60", COAL, 7)
    return (
        hose
        + shape(box(-70, 10, 66, 128, 24), SCARLET)
        + path(box(-58, 56, 42, 40, 4), SNOW)
        + cord("M-38 10V-12H0", SILVER, 9)
    )
