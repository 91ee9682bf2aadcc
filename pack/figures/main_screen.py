"""What the living buttons of the main screen are made of."""

from kit import people, scenery, things
from kit.parts import part
from kit.style import *


def word_plate(tone):
    """The foot of a big button: its word stands on it."""
    rim = rect(-109, -39, 218, 78, 32, RIM_DARK) + rect(-106.5, -36.5, 213, 73, 29.5, PAPER)
    return rim + button(-103, -33, 206, 67, 26, tone, 7)


for _name, _tone in (("orange", ORANGE), ("blue", BLUE), ("green", GREEN)):
    part(f"plate_{_name}", 222, 82)(lambda tone=_tone: word_plate(tone))


def card(w, h, tone):
    """Sets a button's thing off from the town behind it."""
    field = box(11 - w / 2, 11 - h / 2, w - 22, h - 22, 24)
    light = circle(0, -8, w * 0.5, ball(("#FFFFFF", 0, 0.8), ("#FFFFFF", 1, 0), x=0.5, y=0.5, r=0.5))
    rim = rect(-w / 2, -h / 2, w, h, 34, RIM_DARK) + rect(3 - w / 2, 3 - h / 2, w - 6, h - 6, 31, PAPER)
    return rim + path(field, down(tone.light, tone.base)) + inside(path(field), light) + line(field, tone.line, 2.5)


for _name, _w, _h, _tone in (("story", 204, 206, BLUE), ("collection", 204, 206, GREEN), ("shop", 176, 156, YELLOW)):
    part(f"{_name}_card", _w + 4, _h + 4)(lambda w=_w, h=_h, tone=_tone: card(w, h, tone))


# The puzzle


@part("play_field", 196, 224)
def play_field():
    """A corner of a board, with a light in its middle for the stage's number."""
    shape = box(-95, -109, 190, 218, 14)
    cells = "".join(
        rect(-95 + 47.5 * (k % 4), -109 + 47.5 * (k // 4), 47.5, 47.5, 0, "#FFFFFF")
        for k in range(20)
        if (k + k // 4) % 2
    )
    light = circle(0, -8, 92, ball(("#FFFBE0", 0, 0.95), ("#FFFBE0", 1, 0), x=0.5, y=0.5, r=0.5))
    ground = rect(-95, -109, 190, 218, 0, down("#FFD45E", "#FFB03B")) + group(cells, opacity=0.2) + light
    return inside(path(shape), ground) + line(shape, ORANGE.line, 3)


# The story


@part("story_book", 216, 150)
def story_book():
    """Lies open; its spine is the joint."""
    cover = solid(things.rounded([(-103, -48), (0, -34), (103, -48), (103, 58), (0, 70), (-103, 58)], 10), RED, 5)
    block = "M0 -36Q-40 -62 -94 -52V52Q-40 42 0 62Q40 42 94 52V-52Q40 -62 0 -36Z"
    pages = path(block, PAPER_SHADE, stroke=RIM_DARK, stroke_width=4, stroke_linejoin="round")
    return cover + pages + mirrored(story_page(), 0) + story_page(words=False) + story_picture()


def story_page(words=True):
    sheet = path(
        "M0 -40Q40 -68 88 -58V44Q40 34 0 58Z", "#FFFDF4", stroke=RIM_DARK, stroke_width=3.5, stroke_linejoin="round"
    )
    rows = "".join(f"M14 {y}Q42 {y - 17} 74 {y - 12}" for y in (-26, -6, 14, 34))
    return sheet + (line(rows, "#C9AE86", 6) if words else "")


def story_picture():
    return place(things.heart(), 21, -38, 0.48, -6) + line("M14 34Q42 17 74 22", "#C9AE86", 6)


part("story_page", 96, 132, -3, -68)(story_page)


# The collection


@part("folder_back", 190, 150)
def folder_back():
    shape = "M-88 -58Q-88 -70 -76 -70H-34Q-26 -70 -21 -63L-14 -54H76Q88 -54 88 -42V68H-88Z"
    return solid(shape, GOLD._replace(light=GOLD.base, base=GOLD.dark), 0)


@part("folder_front", 204, 100)
def folder_front():
    flap = solid("M-86 -44H86Q98 -44 97 -32L90 34Q89 44 78 44H-78Q-89 44 -90 34L-97 -32Q-98 -44 -86 -44Z", YELLOW, 5)
    label = rect(-42, -31, 84, 34, 8, YELLOW.line) + rect(-39, -28, 78, 28, 6, "#FFFFFF")
    return flap + label + line("M-26 -19H26M-26 -9H8", "#C9AE86", 4.5)


def snapshot(ground, motif):
    """A photo with a white rim, held at its lower edge."""
    view = box(-34, -92, 68, 68, 5)
    paper = solid(box(-41, -99, 82, 97, 8), things.WHITE._replace(line=RIM_DARK), 0, 0, 2.5)
    return paper + inside(path(view), rect(-34, -92, 68, 68, 0, ground) + motif)


@part("photo_0", 90, 104, -45, -103)
def photo_of_a_house():
    return snapshot(
        down("#8FD8FF", "#DDF5FF"), rect(-40, -36, 80, 20, 0, GRASS) + scenery.house(0, -30, 0.28, outline=7)
    )


@part("photo_1", 90, 104, -45, -103)
def photo_of_a_colleague():
    return snapshot("#FFE3A3", place(people.person(people.IDA, "happy"), -2, 18, 0.145))


@part("photo_2", 90, 104, -45, -103)
def photo_of_a_dog():
    return snapshot("#C9F58E", place(things.dog(), -28, -84, 0.56))


# The daily reward


@part("fortune_card", 104, 140, -52, -136)
def fortune_card():
    """Held at its lower edge."""
    back = solid(box(-47, -131, 94, 128, 12), things.WHITE._replace(line=PURPLE.line), 0, 0, 3.5)
    night = rect(-40, -124, 80, 114, 7, down(PURPLE.base, PURPLE.dark))
    dots = "".join(circle(x, y, 3.2, "#FFF3B0") for x in (-28, 28) for y in (-112, -22))
    return back + night + dots + place(things.plain_star(), -29, -99, 0.58)


# The shop


@part("shop_stall", 150, 110, -75, -106)
def stall():
    """Stands on its joint."""
    wall = Tone("#FFF9EC", "#FFEFD2", "#DDB277", "#7A4520")
    window = rect(-54, -72, 108, 48, 6, wall.line) + rect(-51, -69, 102, 42, 4, slanted("#D4F3FF", "#7CCBF2"))
    wares = (
        place(things.heart(), -46, -58, 0.3)
        + place(things.coin(), -15, -60, 0.32)
        + place(things.gift(), 18, -60, 0.32)
    )
    return solid(box(-64, -100, 128, 98, 8), wall, 0) + window + wares + solid(box(-70, -30, 140, 14, 6), WOOD, 4)


@part("shop_awning", 170, 66, -85, -6)
def awning():
    """Hangs from its joint."""
    cloth = "M-58 0H58Q64 0 67 5L80 38" + "a13.33 14 0 0 1 -26.67 0" * 6 + "L-67 5Q-64 0 -58 0Z"
    stripes = "".join(
        path(f"M{-63 + 21 * k} 0h21L{-80 + 26.67 * (k + 1):.1f} 38v20h-26.67v-20Z", "#FFFFFF") for k in (1, 3, 5)
    )
    shade = rect(-90, 37, 180, 30, 0, SHADOW, opacity=0.13)
    return line(cloth, RED.line, 6) + path(cloth, down(RED.light, RED.base)) + inside(path(cloth), stripes + shade)


@part("shop_plate", 180, 54)
def shop_plate():
    return button(-87, -25, 174, 50, 20, RED, 5, gloss=False)


# Clocks: 190 wide, with hands that turn about the joint


def alarm_clock(tone):
    feet = line("M-44 60L-58 80M44 60L58 80", tone.line, 20)
    bells = "".join(place(solid("M-30 10A30 30 0 0 1 30 10Z", YELLOW, 4, 3, 6), x, -66, 1, x * 0.72) for x in (-50, 50))
    dial = circle(0, -1, 57, tone.line) + circle(0, -1, 53, down("#FFFFFF", "#FFF3D9"))
    hours = "".join(place(line("M0 -45V-38", tone.base, 7), 0, -1, 1, turn) for turn in range(0, 360, 90))
    return feet + bells + solid(oval(0, 0, 73, 73), tone, 8, 4, 7) + dial + hours


def clock_hand(length):
    return line(f"M0 0V{-length}", INK, 11) + circle(0, 0, 9, INK)


for _name, _size, _tone in (("blue_clock", 0.36, BLUE), ("red_clock", 1, RED)):
    part(_name, 192 * _size)(lambda size=_size, tone=_tone: place(alarm_clock(tone), size=size))
    for _hand, _length in (("long", 38), ("short", 25)):
        part(f"{_name}_{_hand}", 24 * _size, 96 * _size)(
            lambda size=_size, by=_length: place(clock_hand(by), size=size)
        )


@part("star_bar", 230, 66)
def star_bar():
    rim = rect(-113, -31, 226, 62, 28, RIM_DARK) + rect(-111, -29, 222, 55, 26, PAPER)
    return rim + rect(-106, -24, 212, 45, 21, "#2C7390") + rect(-106, -21, 212, 42, 20, "#3D91AE")
