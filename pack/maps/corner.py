"""A street corner with an office desk in the open: a small map whose things stand on layers of their own."""
from random import Random

from builder.tiled import Layer, Set, tmx
from maps.town import FIELD, GROUND, HOUSES, LAMP, SETS, growth, hung

SIZE = 50
FIELDS = "ttt|t", "tRF|U", "tC#|m", "===+=", ".mo|t"
DESK = 66
DESKS = (20, 20), (20, 24), (24, 20)  # the uppermost of their four cells
LAMPS = (18, 18), (25, 18), (18, 25)
CORNER_SETS = [
    # a house covers the cells that the game knows this kind of building by
    *(
        s._replace(properties=dict.fromkeys(range(12), {"object_category": "B_11"})) if s.name == "houses" else s
        for s in SETS
    ),
    Set("desk", DESK, 128, 128, 1, 1, {0: {"object_category": "Desk04_1"}}),
]


def corner():
    ground, houses, desks, lamps, ways = ([[0] * SIZE for _ in range(SIZE)] for _ in range(5))
    dice = Random(4)
    for v, row in enumerate(FIELDS):
        for u, letter in enumerate(row):
            x, y = u * FIELD, v * FIELD
            ground[y + 12][x + 4] = GROUND.get(letter, 1)
            houses[y + 12][x + 4] = HOUSES.get(letter, 0)
            for dx, dy, number in growth(letter, dice):
                column, line = hung(x + dx, y + dy, number)
                if column < SIZE and line < SIZE:
                    (lamps if number == LAMP else houses)[line][column] = number
            if letter not in HOUSES and letter not in "to":
                for cell in range(FIELD * FIELD):
                    ways[y + cell // FIELD][x + cell % FIELD] = 21
    for x, y in DESKS:
        desks[y + 2][x + 1] = DESK
        ways[y][x] = ways[y][x + 1] = ways[y + 1][x] = ways[y + 1][x + 1] = 0
    for x, y in LAMPS:
        lamps[y + 2][x + 1] = LAMP
        ways[y][x] = 0
    layers = [Layer("Ground_0_0", ground, flat=True), Layer("Town_0_0", houses), Layer("Desks_0_0", desks)]
    return tmx(
        "isometric",
        (64, 32),
        CORNER_SETS,
        [*layers, Layer("Lamps_0_0", lamps), Layer("LayerForPathFind", ways, hidden=True)],
    )


def add_corner(pack):
    pack.add("res/map/corner.tmx", corner)
