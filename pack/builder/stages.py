"""Stage maps, drawn as text in stages/: one letter a cell, layer below layer, and a dot where a layer has nothing.

The first word of a layer's name says what its letters mean; "covers 2" is a second layer of covers. Layers act in their
order, and ground, lines and hidden things must come before the stack on their cell.

blocks  o             a block of random colour          G        the same, where new blocks enter
        1 2 3 4 5 6   clock, flower pot, cup, mouse, diary, tablet
        - = p * @     row rocket, column rocket, popcorn, shooting star, mirror ball
        O g T A       colleague, garbage, trash can, document         _   an empty cell
        X Y Z         a stack of 1, 2 and 3 layers with nothing under it
ground  1 2 3         a paper bundle of so many layers  > v < ^  a belt
lines   > v < ^       where a document starts           - |      straight on       L J F 7   corners, as they look
hidden  s z t w       top left of somebody buried: 2 x 2, the same on his side, 2 x 3 (tall), 3 x 2 (wide)
        x             the rest of him, only for the eye  c       a cat
covers  1 2 3         a stack of so many layers         l L      a lock of strength 1 and 2
        a b c         a cup of 1, 2 and 3               ~ t      a spill, turf
walls   | _ [ ^       at the right, bottom, left, top   J L F 7  at two sides, as they look
        n u C D       open at the bottom, top, right, left       H = O   left and right, top and bottom, all round
flow    > v < ^       straight on
        r d l u       turns left, and leaves to the right, down, left, up          R D L U   the same, turning right
gates   + !           new blocks enter, colleagues go home
        a to l        entrances of portals              A to L   their exits
"""
from .tiled import Layer, Set, tmx

WIDTH, HEIGHT = 13, 11
SETS = Set("block", 1, 32, 32, 8, 6), Set("wall", 49, 32, 32, 8, 5), Set("wall2", 89, 32, 32, 8, 5)
BLOCK, WALL, EDGE = (tiles.first for tiles in SETS)
TURNS = 0, 0xA0000000, 0xC0000000, 0x60000000  # by quarters, clockwise
ENTRANCES = 3, 4, 5, 8, 9, 10, 11, 12, 13, 16, 17, 18
EXITS = 19, 20, 21, 24, 25, 26, 27, 28, 29, 35, 36, 37


def tiles(first, letters, *indexes):
    return {letter: first + index for letter, index in zip(letters, indexes, strict=True)}


def turned(tile, letters):
    """A letter for each quarter turn."""
    return {letter: tile + turn for letter, turn in zip(letters, TURNS)}


LETTERS = {
    "blocks": tiles(BLOCK, "oG_123456", 34, 34, 13, 0, 8, 16, 24, 32, 40)
    | tiles(BLOCK, "-=p*@OgTAXYZ", 18, 1, 9, 17, 25, 33, 10, 2, 26, 41, 42, 43),
    "ground": tiles(BLOCK, "123>v<^", 3, 11, 19, 4, 12, 20, 28),
    "lines": turned(BLOCK + 37, "v<^>") | turned(BLOCK + 29, "|-") | turned(BLOCK + 5, "7JLF"),
    "hidden": tiles(BLOCK, "sztwxc", 6, 14 + TURNS[1], 22, 38 + TURNS[1], 7, 36),
    "covers": tiles(WALL, "123lLabc~t", 4, 5, 6, 35, 36, 21, 29, 37, 13, 3),
    "walls": turned(EDGE, "^|_[")
    | turned(EDGE + 1, "F7JL")
    | turned(EDGE + 2, "CnDu")
    | turned(EDGE + 33, "H=")
    | turned(EDGE + 32, "O"),
    "flow": turned(WALL + 27, ">v") | tiles(WALL, "<^", 11, 19) | turned(WALL + 12, "urdl") | turned(WALL + 20, "URDL"),
    "gates": tiles(EDGE, "+!", 14, 6) | tiles(EDGE, "abcdefghijkl", *ENTRANCES) | tiles(EDGE, "ABCDEFGHIJKL", *EXITS),
}
GENERATOR = LETTERS["gates"]["+"]


def layers(text):
    """Layer name -> rows of letters."""
    found = {}
    for line in text.splitlines():
        if not line or line.startswith("#"):
            continue
        if line.split()[0] in LETTERS and line not in found:
            rows = found[line] = []
        elif len(line) == WIDTH and found:
            rows.append(line)
        else:
            raise ValueError(f"'{line}' is neither a new layer nor a row of {WIDTH} letters")
    for name, rows in found.items():
        if len(rows) != HEIGHT:
            raise ValueError(f"layer {name} has {len(rows)} rows, not {HEIGHT}")
    return found


def board(text):
    numbers = {}
    for name, rows in layers(text).items():
        known = {".": 0} | LETTERS[name.split()[0]]
        if unknown := set("".join(rows)) - set(known):
            raise ValueError(f"{' '.join(sorted(unknown))} means nothing in layer {name}")
        numbers[name] = [[known[cell] for cell in row] for row in rows]
        if name == "blocks":
            numbers["top"] = [[GENERATOR if cell == "G" else 0 for cell in row] for row in rows]
    return tmx("orthogonal", (32, 32), SETS, [Layer(name, rows) for name, rows in numbers.items()])


def add_stages(pack, source):
    for path in sorted((source / "stages").glob("*.txt")):
        pack.add(f"res/puz_map/{path.stem}.tmx", board, path.read_text("utf-8"))
