"""A street corner with an office desk in the open: a small map whose things stand on layers of their own."""
from random import Random

from builder.tiled import Layer, Set, tmx
from town_map import FIELD, GROUND, HOUSES, LAMP, SETS, growth

SIZE = 50
FIELDS = "ttt|t", "tRF|U", "tC#|m", "===+=", ".mo|t"
DESK, STREET_LAMP = 66, 67
DESKS = (20, 20), (20, 24), (24, 20)  # the uppermost of their four cells
LAMPS = (18, 18), (25, 18), (18, 25)
# A lot's house covers the cells that the game knows this kind of building by; the other two cover 2 x 2 and one.
CORNER_SETS = [s._replace(categories=dict.fromkeys(range(12), "B_11")) if s.name == "houses" else s for s in SETS]
CORNER_SETS.append(Set("corner", DESK, 128, 192, 2, 1, {0: "Desk04_1", 1: "desk02_1"}))


def corner():
    ground, houses, desks, lamps, ways = ([[0] * SIZE for _ in range(SIZE)] for _ in range(5))
    dice = Random(4)
    for v, row in enumerate(FIELDS):
        for u, letter in enumerate(row):
            x, y = u * FIELD, v * FIELD
            ground[y + 12][x + 4] = GROUND.get(letter, 1)
            houses[y + 12][x + 4] = HOUSES.get(letter, 0)
            for dx, dy, number in growth(letter, dice):
                if number != LAMP and y + dy + 6 < SIZE and x + dx + 4 < SIZE:
                    houses[y + dy + 6][x + dx + 4] = number
            if letter not in HOUSES and letter not in "to":
                for cell in range(FIELD * FIELD):
                    ways[y + cell // FIELD][x + cell % FIELD] = 21
    for x, y in DESKS:
        desks[y + 2][x + 1] = DESK
        ways[y][x] = ways[y][x + 1] = ways[y + 1][x] = ways[y + 1][x + 1] = 0
    for x, y in LAMPS:
        lamps[y + 1][x] = STREET_LAMP
        ways[y][x] = 0
    layers = [Layer("Ground_0_0", ground, flat=True), Layer("Town_0_0", houses), Layer("Desks_0_0", desks)]
    return tmx("isometric", (64, 32), CORNER_SETS, [*layers, Layer("Lamps_0_0", lamps), Layer("LayerForPathFind", ways, hidden=True)])


def add_corner(pack):
    pack.add("res/map/corner.tmx", corner)
