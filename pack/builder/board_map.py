"""A built stage map, read back into the letters of stages.py, with its layers acting as they do in the game."""
from collections import defaultdict
from xml.etree import ElementTree

from .stages import LETTERS, WIDTH

MEANINGS = {tile: (kind, letter) for kind, letters in LETTERS.items() for letter, tile in reversed(letters.items())}
WAYS = {">": (1, 0), "v": (0, 1), "<": (-1, 0), "^": (0, -1)}
FLOWS = WAYS | {letter: way for letter, way in zip("rdluRDLU", 2 * list(WAYS.values()))}
CORNERS = {"L": "^>", "J": "^<", "F": "v>", "7": "v<", "-": "<>", "|": "^v"}  # the sides that a piece of line joins
WALLS = {
    "|": ">", "_": "v", "[": "<", "^": "^", "J": ">v", "L": "<v", "F": "<^", "7": ">^",
    "n": "<^>", "u": "<v>", "C": "^<v", "D": "^>v", "H": "<>", "=": "^v", "O": "<>^v",
}  # fmt: skip
BURIED = {"s": (2, 2), "z": (2, 2), "t": (2, 3), "w": (3, 2)}


def beside(place, way):
    return place[0] + way[0], place[1] + way[1]


class BoardMap:
    """blocks: place -> letter, for every cell. The other things are sets of places, or letters by place."""

    def __init__(self, file):
        self.root = ElementTree.parse(file).getroot()
        self.blocks, self.hidden_blocks, self.belts, self.lines, self.flow, self.buried = {}, {}, {}, {}, {}, {}
        self.walls, self.passed_over = set(), set()
        self.places = defaultdict(set)  # by what lies there: "lock", "cat" …
        self.gates = defaultdict(set)
        for layer in self.root.iter("layer"):
            for i, word in enumerate(layer.find("data").text.split(",")):
                if int(word):
                    kind, letter = MEANINGS[int(word)]
                    self.read(kind, letter, (i % WIDTH, i // WIDTH))

    def read(self, kind, letter, place):
        if kind in ("blocks", "ground", "lines", "hidden"):
            if self.blocks.setdefault(place, "_") != "stack":
                self.read_content(kind, letter, place)
            elif kind != "blocks":
                self.passed_over.add(place)
        elif kind == "covers":
            self.read_cover(letter, place)
        elif kind == "walls":
            self.walls |= {frozenset((place, beside(place, WAYS[side]))) for side in WALLS[letter]}
        elif kind == "flow":
            self.flow[place] = FLOWS[letter]
        else:
            self.gates[letter].add(place)

    def read_content(self, kind, letter, place):
        if kind == "blocks":
            self.blocks[place] = "stack" if letter in "XYZ" else letter
        elif kind == "lines":
            self.lines[place] = letter
        elif letter in WAYS:
            self.belts[place] = beside(place, WAYS[letter])
        elif letter in BURIED:
            self.buried[place] = BURIED[letter]
        elif letter != "x":
            self.places["cat" if letter == "c" else "bundle"].add(place)

    def read_cover(self, letter, place):
        if letter in "123":
            self.hidden_blocks[place] = self.blocks.get(place)
            self.blocks[place] = "stack"
        elif letter in "abc":
            self.blocks[place] = "cup"
        else:
            self.places[{"l": "lock", "L": "lock", "~": "spill", "t": "turf"}[letter]].add(place)

    def holding(self, block):
        return {place for place, there in self.blocks.items() if there == block}

    def is_open(self, one, other):
        """No wall keeps the two apart; across a corner one way round is enough."""
        if one[0] == other[0] or one[1] == other[1]:
            return frozenset((one, other)) not in self.walls
        corners = (one[0], other[1]), (other[0], one[1])
        return any(self.is_open(one, corner) and self.is_open(corner, other) for corner in corners)

    def is_cut_off(self, place):
        """Nothing can come from behind, so pieces slip in from the side."""
        dx, dy = self.flow.get(place, WAYS["v"])
        behind = place[0] - dx, place[1] - dy
        return self.blocks.get(behind, "T") == "T" or not self.is_open(behind, place)

    def ways_on(self, place):
        """Where a piece can get from here without a swap."""
        dx, dy = self.flow.get(place, WAYS["v"])
        for side in (-1, 0, 1):
            ahead = beside(place, (dx + side * dy, dy + side * dx))
            if self.is_open(place, ahead) and (not side or self.is_cut_off(ahead)):
                yield ahead
        if place in self.belts:
            yield self.belts[place]
        for letter in "abcdefghijkl":
            if place in self.gates[letter]:
                yield from self.gates[letter.upper()]

    def reached_from(self, places):
        reached, todo = set(), list(places)
        while todo:
            place = todo.pop()
            if place not in reached and self.blocks.get(place, "T") != "T":
                reached.add(place)
                todo += self.ways_on(place)
        return reached

    def leaves_board(self, place):
        """The line of the document there ends at a hole or the edge."""
        way = None
        for _ in self.lines:
            letter = self.lines.get(place)
            if letter in WAYS:
                way = WAYS[letter]
            elif letter and way and (back := (-way[0], -way[1])) in (joined := [WAYS[s] for s in CORNERS[letter]]):
                way = joined[1 - joined.index(back)]
            else:
                return False
            place = beside(place, way)
            if place not in self.blocks:
                return True
        return False
