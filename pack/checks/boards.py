"""Checks a stage's board: can it be seen whole, filled, and played?"""
from random import Random
from xml.etree import ElementTree

from builder.built import fault
from builder.stages import HEIGHT, SETS, WIDTH

GID = 0x1FFFFFFF
GENERATOR, WALL = 103, 89
FIXED = {1: 0, 9: 1, 17: 2, 25: 3, 33: 4, 41: 5}
GOALS = (
    "req_block req_garbage req_briefcase req_off_work req_approval req_buried_char req_turf req_cat req_coffee".split()
)
TRIES, FEWEST_MOVES = 20, 5
SHAPES = (((0, 0), (1, 0), (2, 0)), ((0, 0), (0, 1), (0, 2)), ((0, 0), (1, 0), (0, 1), (1, 1)))


class Board:
    def __init__(self, file):
        self.root = ElementTree.parse(file).getroot()
        self.cells, self.generators, self.walls = {}, set(), set()
        for layer in self.root.iter("layer"):
            numbers = [int(word) for word in layer.find("data").text.split(",")]
            for i, number in enumerate(numbers):
                place, gid = (i % WIDTH, i // WIDTH), number & GID
                if 0 < gid < SETS[1].first:
                    self.cells[place] = gid
                elif gid == GENERATOR:
                    self.generators.add(place)
                elif gid in (WALL, WALL + 1):
                    self.add_walls(place, gid - WALL, number >> 29)

    def add_walls(self, place, corner, turn):
        """A wall keeps two neighbours apart. Turned by a quarter 5, by a half 6, by three quarters 3."""
        sides = ((0, -1), (1, 0), (0, 1), (-1, 0))  # top, right, bottom, left
        first = {0: 0, 5: 1, 6: 2, 3: 3}[turn]
        for side in (first, first - 1) if corner else (first,):
            dx, dy = sides[side]
            self.walls.add(frozenset((place, (place[0] + dx, place[1] + dy))))

    def shapes(self):
        for x, y in self.cells:
            for shape in SHAPES:
                spots = [(x + dx, y + dy) for dx, dy in shape]
                if all(spot in self.cells for spot in spots):
                    yield spots

    def filled(self, colours, dice):
        """A colour for each cell, and no match among them."""
        near = {}
        for spots in self.shapes():
            for spot in spots:
                near.setdefault(spot, []).append(spots)
        look = {place: FIXED[gid] for place, gid in self.cells.items() if gid in FIXED}
        for place in self.cells:
            if place in look:
                continue
            free = [
                c
                for c in range(colours)
                if not any(
                    all(look.get(s, c if s == place else -1) == c for s in spots) for spots in near.get(place, ())
                )
            ]
            look[place] = dice.choice(free or range(colours))
        return look

    def moves(self, look):
        shapes, count = list(self.shapes()), 0
        by_cell = {}
        for spots in shapes:
            for spot in spots:
                by_cell.setdefault(spot, []).append(spots)
        for x, y in self.cells:
            for other in ((x + 1, y), (x, y + 1)):
                if other not in self.cells or frozenset(((x, y), other)) in self.walls or look[x, y] == look[other]:
                    continue
                look[x, y], look[other] = look[other], look[x, y]
                count += any(
                    len({look[s] for s in spots}) == 1 for spots in by_cell.get((x, y), []) + by_cell.get(other, [])
                )
                look[x, y], look[other] = look[other], look[x, y]
        return count


def faults(file, row):
    """row: the stage's line in stage_puzzle, when it has one."""
    board = Board(file)
    root = board.root
    if [root.get(key) for key in ("orientation", "width", "height")] != ["orthogonal", str(WIDTH), str(HEIGHT)]:
        yield f"is not {WIDTH} x {HEIGHT} cells"
    if [(s.get("name"), int(s.get("firstgid"))) for s in root.iter("tileset")] != [(s.name, s.first) for s in SETS]:
        yield "its tile sets are not those that the board knows"
    if any(layer.get("visible") == "0" or layer.get("name").startswith("_TEST") for layer in root.iter("layer")):
        yield "has a layer that the board would not read"
    for x, y in board.cells:
        if not (0 < x < WIDTH - 1 and 0 < y < HEIGHT - 1):
            yield f"the cell {x},{y} may lie outside the screen"
        if (
            (x, y - 1) not in board.cells
            and (x, y) not in board.generators
            and not any((x, above) in board.cells for above in range(y))
        ):
            yield f"nothing ever falls into column {x}"
    if row is None:
        return
    colours = [row[f"puzzle_{i}"] for i in range(6)]
    count = sum(int(colour or 0) > 0 for colour in colours)
    if count not in (4, 5) or any(int(colour or 0) < 1 for colour in colours[:count]):
        yield "its colours are not the first four or five"
    if not 1 <= sum(int(row[goal] or 0) > 0 for goal in GOALS) <= 2:
        yield "needs one or two goals"
    dice = Random(1)
    looks = [board.filled(count, dice) for _ in range(TRIES)]
    if any(len({look[spot] for spot in spots}) == 1 for look in looks for spots in board.shapes()):
        yield "has a match before the first move"
    if (fewest := min(map(board.moves, looks))) < FEWEST_MOVES:
        yield f"leaves only {fewest} moves"


def check(pack):
    rows = {row["stage_file"]: row for row in pack.sheets["stage_puzzle"].rows}
    for file in sorted((pack.out / "res/puz_map").glob("*.tmx")):
        for what in faults(file, rows.get(file.stem)):
            fault(file.stem, what)
