"""The big moments of the stories. Their lowest part is dark: the game writes a line there."""
from dataclasses import replace

from kit import beasts
from kit import people as folk
from kit import scenery as town
from kit import things
from kit.style import *
from kit.tableau import *

W, H = 1600, 900
GROUND = 640


def moment(name):
    def keep(draw):
        band = rect(0, H - 170, W, 170, 0, down((NIGHT_BLUE, 0, 0), (NIGHT_BLUE, 0.55, 0.7), (NIGHT_BLUE, 1, 0.85)))
        picture(f"story/{name}", W, H)(lambda: draw() + band)
        return draw

    return keep


def street():
    return houses(W, GROUND, 1.15) + pavement(W, H, GROUND)


@moment("too_bright")
def too_bright():
    mast = solid(box(782, 250, 36, 500, 10), STONE, 0) + solid(box(730, 730, 140, 40, 14), STONE, 6)
    blaze = rect(0, 0, W, H, 0, ball(("#FFFFFF", 0, 1), ("#FFF8D0", 0.45, 0.6), ("#FFE27A", 1, 0.25), x=0.5, y=0.18))
    crowd = (
        someone(folk.HUGO, 190, 800, 0.5, "wow", True, tilt=-8, **CHEERS)
        + someone(folk.IDA, 400, 790, 0.5, "dizzy", True, left=(-150, 0), tilt=-10)
        + someone(folk.MILO, 620, 810, 0.54, "wow", True, tilt=-8, **CHEERS)
        + someone(folk.TESS, 1010, 800, 0.52, "dizzy", tilt=-10, right=(140, 0))
        + someone(folk.WATTS, 1230, 790, 0.52, "love", legs=(-20, 20), **CHEERS)
    )
    back = town.sky(W, H, "#FFF3B0", "#FFFFFF") + street() + blaze + town.rays(800, 150, 1500, 22, "#FFFFFF", 0.5)
    return back + mast + bulb(800, 140, 1.9) + crowd + icon(beasts.duck, 1390, 690, 110)


@moment("garage")
def garage():
    young = replace(folk.HUGO, hair="#6B4630", style="parted", extras=("round nose", "bow tie"), girth=1)
    clara = replace(folk.ADA, hair="#B5542E", extras=("lashes", "skirt"), hat=("peaked", "#3A4A8A", "#FFCF45"))
    wall = solid(box(130, 290, 640, 410, 10), PEACH, 0) + solid("M90 310L450 130L810 310Z", RED, 12)
    door = solid(box(170, 420, 210, 280, 8), WOOD, 0) + "".join(
        line(f"M176 {y}H374", WOOD.dark) for y in range(460, 700, 46)
    )
    pane = rect(420, 370, 310, 240, 12)
    within = rect(420, 370, 310, 240, 0, "#FFCF7A") + someone(young, 530, 740, 0.46, "happy", True, right=(120, 0))
    window = rect(410, 360, 330, 260, 18, PEACH.line) + inside(pane, within + bulb(672, 470, 0.6))
    beam = path("M420 610H730L1330 830H560Z", down((WARM, 0, 0.55), (WARM, 1, 0.08)))
    dark = dusk(houses(W, GROUND, 0.9) + pavement(W, H, GROUND) + wall + door, 0.68)
    walker = someone(clara, 1130, 780, 0.54, "happy", left=(-130, 0), legs=(-16, 14))
    faded = rect(0, 0, W, H, 0, "#C98F4E", opacity=0.16)
    return night_sky(W, H) + dark + beam + window + glow(672, 470, 420, 0.5) + walker + faded


@moment("poster")
def poster():
    sheet = rect(250, 70, 1100, 600, 6, slanted("#2B2A44", "#5B3FB0"))
    shine = sheet + town.rays(1090, 330, 900, 16, "#FFFFFF", 0.12) + glow(1090, 300, 300, 0.9, "#DDF5FF")
    bite = path("M1118 170A26 26 0 0 0 1134 222A26 26 0 0 0 1160 254A26 26 0 0 0 1215 262V170Z")  # the cat's
    advert = (
        shine
        + bulb(1090, 300, 2.1)
        + inside(bite, shine + glow(1090, 300, 190 * 2.1))
        + words("GLARE", 640, 250, 130, colour="#FFFFFF", edge="#14122B")
        + words("HELLO", 700, 400, 104, colour="#8FE3FF", edge="#14122B")
        + someone(folk.REX, 400, 800, 0.62, "wink", True, right=(110, 0))
    )
    posts = "".join(solid(box(x, 640, 34, 200, 6), STONE, 0) for x in (420, 1150))
    hoarding = posts + solid(box(230, 50, 1140, 640, 20), STONE, 8) + sheet + inside(sheet, advert)
    team = someone(folk.IDA, 130, 880, 0.56, "angry", True) + someone(folk.MILO, 1470, 880, 0.56, "wow", **CHEERS)
    return town.sky(W, H, "#8E9BB3", "#D5DDEA") + dusk(street(), 0.15) + hoarding + team


@moment("first_customer")
def first_customer():
    """Clara buys Lumo's first lamp, and nobody is to know it."""
    disguised = replace(
        folk.ADA, hair="#B5542E", extras=("lashes", "skirt", "handlebar"), hat=("peaked", "#3A4A8A", "#FFCF45")
    )
    seller = replace(folk.PEARL, hair="#7A4A33", extras=("smiling", "skirt", "pearls"))
    back = town.sky(W, H, "#9FDCFF", "#FFF6E3") + houses(W, GROUND, 1.15) + pavement(W, H, GROUND)
    lamp = place(table_lamp(0, 70, 2.4, RED), 0, 30, 1, -50)
    people = someone(seller, 560, 800, 0.62, "wink", True, right=(110, 0)) + someone(
        disguised, 1010, 810, 0.66, "happy", right=(20, 0), left=(50, 0), prop=lamp
    )
    faded = rect(0, 0, W, H, 0, "#C98F4E", opacity=0.16)
    return back + town.shop(180, 690, 2.6, RED) + people + faded


@moment("up_the_hill")
def up_the_hill():
    land = town.hill([(0, 640), (520, 600), (1100, 430), (1600, 300)], W, H, LEAVES)
    road = path("M-40 800C500 790 1000 640 1640 430V560C1060 760 560 900 -40 910Z", "#EADFCB")
    homes = "".join(
        town.house(x, y, size, roof=(RED, BLUE, PURPLE)[k % 3])
        for k, (x, y, size) in enumerate(((760, 585, 0.8), (1180, 448, 0.7), (1440, 352, 0.6)))
    )
    sack = solid("M-120 0C-150 -110 -90 -170 -30 -180L-44 -214H44L30 -180C90 -170 150 -110 120 0Z", PAPERY, 8)
    post = "".join(
        icon(things.envelope, x, y, 90, turn=turn) for x, y, turn in ((-70, -260, -16), (-10, -290, 8), (30, -240, 20))
    )
    cart = solid(box(-170, -20, 340, 44, 12), WOOD, 8) + "".join(
        solid(oval(x, 46, 46, 46), BROWN, 6) + circle(x, 46, 12, GREY.light) for x in (-100, 100)
    )
    load = place(post + sack + cart + line("M170 0L301 -104", INK, 8), 620, 740, 1, -12)
    team = (
        load
        + animal(folk.WAFFLE, 1240, 640, 0.42, "happy", True)
        + someone(folk.MAGNUS, 1010, 730, 0.62, "happy", True, tilt=8, left=(-60, 0), legs=(-22, 20))
        + someone(folk.MIMI, 260, 850, 0.56, "happy", True, **CHEERS)
    )
    return town.sky(W, H, "#7C6BD6", "#FFC79E") + dusk(land + homes + road, 0.22) + team


@moment("queue")
def queue():
    looks = folk.SUNNY, folk.BRUNO, folk.PEARL, folk.WALT, folk.ROSA, folk.JOON, folk.MAGNUS, folk.PRIYA, folk.GUS
    waiting, x = [], 420
    for k, look in enumerate(looks):
        size = 0.56 - k * 0.024
        lamp = place(table_lamp(0, 70, 2.1, PIECES[k % 6]), 0, 30, 1, -50)
        waiting.append(
            someone(look, x, 800 - k * 14, size, ("happy", "calm")[k % 2], right=(20, 0), left=(50, 0), prop=lamp)
        )
        x += 330 * size
    back = town.sky(W, H, "#9FCBF2", "#FFE9D2") + town.sun(1380, 150, 50) + houses(W, GROUND, 1.15)
    milo = someone(folk.MILO, 150, 820, 0.58, "wow", True, **CHEERS)
    return back + pavement(W, H, GROUND, "#FFFFFF", "#DCE6F7") + "".join(reversed(waiting)) + milo + snowfall(W, H, 60)


def hill_road():
    """(x, y, size) of the lamps, from the front up the hill."""
    spots = (
        (170, 800),
        (620, 770),
        (1010, 700),
        (1280, 610),
        (1130, 520),
        (880, 475),
        (690, 430),
        (800, 375),
        (960, 335),
    )
    return [(x, y, 1.7 - k * 0.165) for k, (x, y) in enumerate(spots)]


@moment("lamp_night")
def lamp_night():
    snow = Tone("#FFFFFF", "#DCE6F7", "", "")
    way = "M-40 860C400 850 900 790 1180 700S1400 560 1120 535S600 470 700 430S900 360 1010 335"
    homes = ((330, 560, 0.8), (1440, 520, 0.6), (520, 440, 0.5), (1220, 420, 0.45), (1060, 325, 0.42), (110, 520, 0.6))
    land = town.hill([(0, 470), (520, 400), (1020, 310), (1600, 440)], W, H, snow) + line(way, "#B9C6E6", 46)
    land += "".join(town.house(x, y, size, roof=(RED, BLUE, PURPLE)[k % 3]) for k, (x, y, size) in enumerate(homes))
    land += "".join(
        town.pine(x, y, size) for x, y, size in ((720, 620, 0.8), (1530, 720, 1.2), (420, 430, 0.5), (1340, 400, 0.45))
    )
    windows = "".join(glow(x + 37 * size, y - 52 * size, 70 * size) for x, y, size in homes)
    lamps = "".join(
        ellipse(x, y, 110 * size, 26 * size, WARM, opacity=0.4)
        + solid(box(x - 4 * size, y - 110 * size, 8 * size, 110 * size, 3), STONE, 0, 0, 2)
        + table_lamp(x, y - 106 * size, size * 0.8, PIECES[k % 6], lit=True)
        for k, (x, y, size) in reversed(list(enumerate(hill_road())))
    )
    hugo = someone(folk.HUGO, 420, 820, 0.46, "happy", True, tilt=-8, legs=(-14, 12))
    return night_sky(W, H) + dusk(land, 0.5) + windows + lamps + hugo + snowfall(W, H)


@moment("everybody")
def everybody():
    rows = (
        (500, 0.36, "VERA DEX GRETA MAGNUS WALT BRUNO JOON PRIYA ZORA GUS"),
        (655, 0.37, "KAI TESS WATTS ROSA FINN HUGO ADA OTTO SUNNY MIMI BENNO"),
        (810, 0.38, "PEARL REX LENA IDA MILO NORA YUNA"),
    )
    crowd = ""
    for y, size, names in rows:
        for k, name in enumerate(names := names.split()):
            x = W / 2 + (k - (len(names) - 1) / 2) * 146
            pose = CHEERS if name == "MILO" else dict(left=(-126, 0)) if k % 3 == 0 else {}
            crowd += someone(
                getattr(folk, name), x, y, size, ("happy", "calm", "happy", "wink")[k % 4], x < W / 2, **pose
            )
    beasts = animal(folk.WAFFLE, 190, 810, 0.4, "happy", True) + animal(folk.MOCHI, 1460, 810, 0.4)
    beasts += animal(folk.TRUFFLE, 1335, 812, 0.34, "happy")
    cord = line("M0 40Q400 190 800 60Q1200 190 1600 40", INK, 4)
    sag = [(x, 50 + 280 * t * (1 - t)) for x in range(66, W, 133) for t in [x % 800 / 800]]
    lights = cord + "".join(place(bulb(0, -88, 1), x, y, 0.36, 180) for x, y in sag)
    return town.sky(W, H, "#7C6BD6", "#FFC79E") + houses(W, 450, 0.9) + pavement(W, H, 450) + lights + crowd + beasts


@moment("five_thousand")
def five_thousand():
    """Glare's lamps, all at once."""
    cold = "#EAF9FF"
    masts = ""
    for row in range(9):
        far, y = row / 8, 560 - row * 62
        size, count = 1.5 - far * 1.15, 7 + row * 3
        for k in range(count):
            x = W / 2 + (k - (count - 1) / 2) * W / (count - 1) * 1.04
            pole = rect(x - 4 * size, y, 8 * size, 190 * size, 3, "#8FB6CC") if row < 4 else ""
            masts = (
                pole
                + glow(x, y, 90 * size, 0.9, cold)
                + circle(x, y, 17 * size, "#FFFFFF", stroke="#5FA8CF", stroke_width=4 * size)
                + masts
            )
    banner = solid(box(520, 46, 560, 130, 22), Tone("#8467E6", "#5B3FB0", "#3F2A86", "#241858"), 8)
    blaze = rect(0, 0, W, H, 0, ball(("#FFFFFF", 0, 0.75), (cold, 0.5, 0.3), (cold, 1, 0), x=0.5, y=0.35))
    crowd = (
        someone(folk.QUENTIN, 230, 810, 0.54, "happy", True, right=(120, 0))
        + someone(folk.DEX, 560, 800, 0.52, "wow", True, tilt=-8, **CHEERS)
        + someone(folk.TESS, 1040, 800, 0.52, "dizzy", tilt=-10, right=(140, 0))
        + someone(folk.MILO, 1370, 810, 0.54, "wow", tilt=8, **CHEERS)
    )
    sign = banner + words("GLARE", 800, 144, 96, colour="#FFFFFF", edge="#14122B")
    return (
        town.sky(W, H, "#BFE6FF", "#FFFFFF")
        + dusk(street(), 0.25)
        + blaze
        + masts
        + town.rays(800, 300, 1500, 26, "#FFFFFF", 0.45)
        + sign
        + crowd
    )


def ballot_box(x, name, tone, slips):
    glass = dict(fill="#DDF5FF", opacity=0.45)
    inside_it = "".join(
        place(rect(-34, -22, 68, 44, 4, "#FFFFFF", stroke="#C9C3E6", stroke_width=3), a, b, 1, turn)
        for a, b, turn in slips
    )
    case = (
        rect(x, 330, 340, 330, 16, **glass)
        + inside_it
        + rect(x, 330, 340, 330, 16, "none", stroke=BLUE.line, stroke_width=7)
    )
    lid = solid(box(x - 14, 300, 368, 44, 12), tone, 6) + rect(x + 110, 312, 120, 10, 5, INK)
    return case + lid + solid(box(x + 30, 560, 280, 74, 14), tone, 6) + words(name, x + 170, 614, 54)


@moment("vote")
def vote():
    few = ((380, 520, 8),)
    many = [(980 + k * 67 % 290, 646 - k * 7, k * 47 % 50 - 25) for k in range(44)]
    over = [(1010 + k * 61 % 240, 300 - k * 9, k * 53 % 60 - 30) for k in range(9)]
    spilled = "".join(
        place(rect(-34, -22, 68, 44, 4, "#FFFFFF", stroke="#C9C3E6", stroke_width=3), *one[:2], 1, one[2])
        for one in over
    )
    table = solid(box(60, 650, 1480, 60, 14), WOOD, 10) + rect(110, 706, 1380, 200, 0, WOOD.dark)
    back = town.sky(W, H, "#9FDCFF", "#FFF6E3") + town.sun(250, 150, 56) + houses(W, GROUND, 1.15)
    vera = someone(folk.VERA, 760, 760, 0.6, "wink", True, right=(130, 0))
    boxes = ballot_box(200, "GLARE", PURPLE, few) + spilled + ballot_box(950, "LUMO", ORANGE, many)
    return back + vera + table + boxes + icon(beasts.duck, 1060, 150, 120) + scattered_paper()


def scattered_paper():
    return "".join(
        place(rect(-9, -6, 18, 12, 2, PIECES[k % 6].light), x, y * 0.6, 1, k * 37 % 90)
        for x, y, k in scattered(W, H, 46)
    )
