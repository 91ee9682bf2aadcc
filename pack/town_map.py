"""Writes the town as a map of cells, from the fields drawn in maps/town.txt."""
from random import Random

SIZE, FIELD = 200, 9  # cells along a side of the map, and of one field
FIRST_U, FIRST_V = 27, -21  # cell of the first letter

# Name, first number, size of one picture, pictures in a row and in a column
SETS = (("ground_big", 1, 576, 288, 4, 3), ("ground", 13, 64, 32, 8, 4), ("ground_far", 45, 1728, 288, 1, 1), ("houses", 46, 576, 640, 4, 3), ("things", 58, 192, 384, 4, 2))
FAR = 45
GROUND = {".": 1, "#": 2, "~": 4, "=": 5, "|": 6, "+": 7, "m": 8, "o": 9, "O": 10, "-": 11, "\\": 12}
HOUSES = {"H": 46, "F": 47, "C": 48, "B": 49, "R": 50, "U": 51, "V": 52, "G": 53, "T": 54, "K": 55, "D": 56, "I": 57}
TREE, PINE, BUSH, LAMP, BENCH, FOUNTAIN, POST_BOX, BLOSSOM = range(58, 66)

# What may stand in a field, as (u, v) of its middle cell
VERGE = {"=": ((1, 0), (5, 0), (3, 8), (7, 8)), "|": ((0, 1), (0, 5), (8, 3), (8, 7))}


def fields(text):
    rows = [line for line in text.splitlines() if line and not line.startswith("#")]
    for v, row in enumerate(rows):
        for u, letter in enumerate(row.ljust(22, ".")):
            yield FIRST_U + FIELD * u, FIRST_V + FIELD * v, letter


def growth(letter, dice):
    """Trees and small things of one field."""
    if letter in VERGE:
        return [(u, v, LAMP if k % 2 else dice.choice((TREE, BUSH, BLOSSOM))) for k, (u, v) in enumerate(VERGE[letter])]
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
            put(town, u + x + 4, v + y + 6, number)
        closed = {(u + x, v + y) for x, y, _ in things}
        for x in range(u, u + FIELD):
            for y in range(v, v + FIELD):
                built = letter in HOUSES and 1 < x - u < 8 and 1 < y - v < 8
                if letter not in "~o" and not built and (x, y) not in closed:
                    put(ways, x, y, 21)
    return ground, beyond, town, ways


def tmx(text):
    out = ['<?xml version="1.0" encoding="UTF-8"?>', f'<map version="1.0" orientation="isometric" width="{SIZE}" height="{SIZE}" tilewidth="64" tileheight="32">']
    for name, first, w, h, columns, rows in SETS:
        out.append(f' <tileset firstgid="{first}" name="{name}" tilewidth="{w}" tileheight="{h}" tilecount="{columns * rows}" columns="{columns}">')
        out.append(f'  <image source="{name}.png" width="{w * columns}" height="{h * rows}"/>\n </tileset>')
    flat = '\n  <properties><property name="ignore_zorder" value="true"/></properties>'
    kinds = (("Ground_0_0", "", flat), ("Ground_0_1", "", flat), ("Town_0_0", "", ""), ("LayerForPathFind", ' visible="0"', ""))
    for (name, more, inner), rows in zip(kinds, layers(text)):
        data = ",\n".join(",".join(map(str, row)) for row in rows)
        out.append(f' <layer name="{name}" width="{SIZE}" height="{SIZE}"{more}>{inner}\n  <data encoding="csv">\n{data}\n</data>\n </layer>')
    return "\n".join([*out, "</map>", ""]).encode()


def add_town(pack, source):
    pack.add("res/map/Marro_Town_New2.tmx", tmx, (source / "maps/town.txt").read_text("utf-8"))
