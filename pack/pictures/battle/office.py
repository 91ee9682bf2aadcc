"""The office floor of the battle: the team's corner, the belt, and where the bosses keep their paper."""
from kit import scenery, things
from pictures.battle.common import *
from kit import pieces

W, H = 2414, 1080
LEFT, RIGHT, TOP, BOTTOM = 254, 1610, 160, 814  # the hole through which the belt shows
WALL_HEIGHT = 146
WALL = "#FFE9C4"  # the game goes on with it above a window that is too high
BELT = Tone("#A5C4D6", "#8FB2C9", "#7A9EB8", "#5F829F")
PLUM = Tone("#C98BB0", "#A8648F", "#87486F", "#5C2C4A")


@sprites.plate("temp/map_tile", 113, 109)
def tile():
    slats = line("M0 6V101M113 6V101", BELT.dark, 3, opacity=0.55)
    chevron = line("M64 40L50 54L64 68", BELT.light, 7)
    return (
        rect(0, 0, 113, 109, 0, BELT.base)
        + rect(0, 0, 113, 4, 0, BELT.light)
        + rect(0, 104, 113, 5, 0, BELT.line)
        + slats
        + chevron
    )


def parquet():
    planks = ""
    for row, y in enumerate(range(WALL_HEIGHT, H, 52)):
        for n, x in enumerate(range(-(row * 97 % 260), W, 260)):
            colour = mix("#EFC892", "#E3B375", (row * 3 + n * 5) % 4 / 3)
            planks += rect(x, y, 260, 52, 0, colour, stroke="#CF9B5C", stroke_width=2)
    return planks


def window(x):
    town = scenery.sky(220, 90) + scenery.cloud(30 + x % 90, 34, 70) + scenery.tree(50 + x % 120, 128, 0.5, outline=2.5)
    frame = solid(box(x, 16, 236, 98, 12), SHEET, 4, 0, 3)
    return frame + place(inside(rect(0, 0, 220, 80, 6), town), x + 8, 23) + line(f"M{x + 118} 22V104", SNOW, 7)


def chart(x):
    bars = "".join(
        rect(x + 20 + 24 * i, 88 - h, 16, h, 3, tone.base)
        for i, (h, tone) in enumerate(((18, BLUE), (30, GREEN), (46, ORANGE)))
    )
    return solid(box(x, 28, 104, 74, 8), PAPERY, 3, 0, 3) + bars


def door(x):
    leaf = solid(box(x, 8, 120, WALL_HEIGHT - 6, 8), things.BROWN, 0, 3, 3) + rect(
        x + 16, 62, 88, 68, 6, things.BROWN.dark, opacity=0.5
    )
    return leaf + place(things.crown(), x + 40, 16, 0.4) + circle(x + 14, 92, 6, GOLD.base)


def wall():
    panels = rect(0, 0, W, WALL_HEIGHT, 0, down((WALL, 0.1), ("#FBD9A4", 1))) + rect(0, 122, W, 24, 0, SNOW)
    edge = rect(0, 144, W, 4, 0, RIM_DARK) + rect(0, 148, W, 8, 0, SHADOW, opacity=0.12)
    hung = "".join(map(window, (430, 830, 1230))) + chart(696) + chart(1096)
    return panels + edge + hung + "".join(map(door, (1700, 1960, 2220)))


def desk(thing):
    """Stands on (0, 0)."""
    legs = "".join(solid(box(x, -52, 12, 52, 3), CARD, 0, 0, 3) for x in (-72, 60))
    top = solid(box(-84, -96, 168, 54, 10), CARD, 10, 3, 3)
    screen = (
        solid(box(-66, -146, 78, 56, 8), things.STEEL, 4, 0, 3)
        + rect(-59, -139, 64, 39, 4, SKY)
        + rect(-33, -88, 12, 14, 0, things.STEEL.line)
    )
    return ground_shadow(92) + legs + top + screen + place(thing, 16, -122, 0.56)


def team_corner():
    rug = solid(box(-30, 196, 236, 600, 30), Tone("#BFE8C0", "#9DD8A6", "#7CBE8C", "#5A9A70"), 5, 0, 3)
    desks = (
        place(desk(pieces.cup()), 100, 384)
        + place(desk(pieces.plant()), 100, 574)
        + place(desk(pieces.diary()), 100, 764)
    )
    return rug + desks + place(ground_shadow(50) + place(pieces.plant(), -68, -128, 1.3), 76, 1010)


PILES = (  # place, and how many bundles
    (2060, 330, 9), (2300, 300, 7), (2170, 430, 12), (2340, 520, 10), (2080, 610, 8), (2220, 690, 14), (2350, 780, 9),
    (2090, 800, 6), (1700, 1010, 5), (1820, 960, 7), (1890, 1040, 4), (2040, 1000, 9), (2260, 1020, 6),
)  # fmt: skip


def boss_corner():
    carpet = solid(box(RIGHT + 34, 176, 800, 664, 26), PLUM, 6, 0, 3)
    border = rect(RIGHT + 52, 194, 800, 622, 16, "none", stroke=GOLD.base, stroke_width=4, opacity=0.7)
    loose = "".join(
        place(sheet_of_paper(), x, y, 1.2, x % 70 - 35) for x, y in ((1600, 940), (1640, 890), (1960, 900), (2150, 930))
    )
    return carpet + border + loose + "".join(place(ground_shadow(58) + paper_pile(n), x, y) for x, y, n in PILES)


def belt_frame():
    """Steel around the belt; its left end is the line that no work may reach."""
    rails = solid(box(LEFT - 34, TOP - 12, RIGHT - LEFT + 62, BOTTOM - TOP + 30, 16), things.STEEL, 6, 0, 3)
    stripes = "".join(path(f"M{LEFT - 28} {y}l28 -22v22l-28 22Z", INK) for y in range(TOP, BOTTOM + 30, 44))
    warning = inside(rect(LEFT - 28, TOP, 28, BOTTOM - TOP), rect(0, 0, W, H, 0, YELLOW.base) + stripes)
    bolts = "".join(circle(RIGHT + 14, TOP + 54 + 109 * i, 6, things.STEEL.dark) for i in range(6))
    return rails + warning + bolts


@sprites.plate("temp/defense_bg", W, H)
def room():
    with_hole = path(f"M0 0H{W}V{H}H0Z M{LEFT} {TOP}V{BOTTOM}H{RIGHT}V{TOP}Z", clip_rule="evenodd")
    return inside(with_hole, parquet() + wall() + team_corner() + boss_corner() + belt_frame())


@sprites.plate("battle/ceiling", W, 360)
def ceiling():
    """What a high window shows above the room: the company's own lamps."""

    def lamp(x, low, tone):
        light = path("M-50 0H50L130 150H-130Z", down(("#FFFBE0", 0, 0.9), ("#FFFBE0", 1, 0)))
        shade = solid("M-62 0Q-58 -58 0 -62Q58 -58 62 0Z", tone, 6, 3, 3)
        return line(f"M{x} 0V{low - 60}", INK, 4) + place(light + circle(0, 0, 20, YELLOW.light) + shade, x, low)

    tones = (ORANGE, BLUE, GREEN, RED)
    return "".join(lamp(548 + 400 * i, 170 + 36 * (i % 2), tones[i % 4]) for i in range(5))
