"""Writes the town as a map of cells, from the fields drawn in maps/town.txt."""
from random import Random

from builder.tiled import Layer, Set, tmx

SIZE, FIELD = 200, 9  # cells along a side of the map, and of one field
FIRST_U, FIRST_V = 27, -21  # cell of the first letter

SETS = (
    Set("ground_big", 1, 576, 288, 4, 3),
    Set("ground", 13, 64, 32, 8, 4),
    Set("ground_far", 45, 1728, 288, 1, 1),
    Set("houses", 46, 576, 640, 4, 3),
    # the lamp is lit at night, and covers the one cell that it stands on
    Set("things", 58, 192, 384, 4, 2, {3: {"object_id": "streetlamp_0", "object_category": "Desk04_2"}}),
)
FAR = 45
GROUND = {".": 1, "#": 2, "~": 4, "=": 5, "|": 6, "+": 7, "m": 8, "o": 9, "O": 10, "-": 11, "\\": 12}
HOUSES = {"H": 46, "F": 47, "C": 48, "B": 49, "R": 50, "U": 51, "V": 52, "G": 53, "T": 54, "K": 55, "D": 56, "I": 57}
TREE, PINE, BUSH, LAMP, BENCH, FOUNTAIN, POST_BOX, BLOSSOM = range(58, 66)
PLANTS = TREE, BUSH, BLOSSOM

# What stands beside a street, as (u, v) in its field: low things before houses, and lamps where no house hides them
VERGE = {
    "=": ((1, 0, (BUSH,)), (5, 0, (BUSH,)), (3, 8, (LAMP,)), (7, 8, PLANTS)),
    "|": ((0, 1, (BUSH,)), (0, 5, (BUSH,)), (8, 3, (LAMP,)), (8, 7, PLANTS)),
}


def fields(text):
    rows = [line for line in text.splitlines() if line and not line.startswith("#")]
    for v, row in enumerate(rows):
        for u, letter in enumerate(row.ljust(22, ".")):
            yield FIRST_U + FIELD * u, FIRST_V + FIELD * v, letter


def growth(letter, dice):
    """Trees and small things of one field."""
    if letter in VERGE:
        return [(u, v, dice.choice(choices)) for u, v, choices in VERGE[letter]]
    if letter == "t":
        spots = [(1, 1), (4, 1), (7, 1), (1, 4), (4, 4), (7, 4), (1, 7), (4, 7), (7, 7)]
        return [(u, v, dice.choice((TREE, TREE, PINE, PINE, BUSH))) for u, v in dice.sample(spots, 6)]
    if letter in ".m":
        spots = [(1, 1), (7, 1), (4, 4), (1, 7), (7, 7)]
        return [(u, v, dice.choice((TREE, BUSH, PINE, BLOSSOM))) for u, v in dice.sample(spots, 2)]
    if letter == "O":
        return [(4, 4, FOUNTAIN), (1, 1, BUSH), (7, 1, BLOSSOM), (1, 7, BLOSSOM), (7, 7, BENCH)]
    if letter == "o":
        return [(1, 1, PINE), (7, 1, TREE), (1, 7, BENCH), (8, 8, BUSH)]
    if letter in "-\\":
        spots = [(4, 2, BENCH), (1, 1, TREE), (dice.randrange(2, 8), 7, dice.choice((BUSH, BLOSSOM)))]
        return spots if letter == "-" else [(v, u, number) for u, v, number in spots]
    return [(8, 8, POST_BOX)] if letter == "B" else []


def hung(u, v, number):
    """The cell at whose corner the picture of a thing hangs that stands on (u, v)."""
    return (u + 1, v + 2) if number == LAMP else (u + 4, v + 6)


def put(layer, u, v, number):
    if 0 <= u < SIZE and 0 <= v < SIZE:
        layer[v][u] = number
        return True
    return False


def layers(text):
    ground, beyond, town, ways = ([[0] * SIZE for _ in range(SIZE)] for _ in range(4))
    dice = Random(11)
    for u, v, letter in fields(text):
        # A picture hangs at the cell below its left corner. Where the map ends, its left neighbour reaches over.
        if not put(ground, u + 4, v + 12, GROUND.get(letter, 1)):
            put(beyond, u - 5, v + 21, FAR)
        if letter in HOUSES:
            put(town, u + 4, v + 12, HOUSES[letter])
        things = growth(letter, dice)
        for x, y, number in things:
            put(town, *hung(u + x, v + y, number), number)
        closed = {(u + x, v + y) for x, y, _ in things}
        for x in range(u, u + FIELD):
            for y in range(v, v + FIELD):
                built = letter in HOUSES and 1 < x - u < 8 and 1 < y - v < 8
                if letter not in "~o" and not built and (x, y) not in closed:
                    put(ways, x, y, 21)
    return ground, beyond, town, ways


def town(text):
    ground, beyond, houses, ways = layers(text)
    shown = Layer("Ground_0_0", ground, flat=True), Layer("Ground_0_1", beyond, flat=True), Layer("Town_0_0", houses)
    return tmx("isometric", (64, 32), SETS, [*shown, Layer("LayerForPathFind", ways, hidden=True)])


def add_town(pack, source):
    pack.add("res/map/Marro_Town_New2.tmx", town, (source / "maps/town.txt").read_text("utf-8"))
