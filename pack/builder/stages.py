"""Stage maps, drawn as text in stages/: one letter a cell, layer below layer.

    .             no cell, or nothing on this layer
    o             a block of random colour
    1 2 3 4 5 6   clock, flower pot, cup, mouse, diary, tablet
    G             a block of random colour, where new blocks enter
    - = p * @     row rocket, column rocket, popcorn, shooting star, mirror ball
    | _ J         a wall at the right, at the bottom, at both
"""
from .tiled import Layer, Set, tmx

WIDTH, HEIGHT = 13, 11
SETS = Set("block", 1, 32, 32, 8, 6), Set("wall", 49, 32, 32, 8, 5), Set("wall2", 89, 32, 32, 8, 5)
TURN_90, TURN_180, TURN_270 = 0xA0000000, 0xC0000000, 0x60000000

TILES = {
    "o": 35, "1": 1, "2": 9, "3": 17, "4": 25, "5": 33, "6": 41,
    "G": 35, "-": 19, "=": 2, "p": 10, "*": 18, "@": 26,
    "|": 89 + TURN_90, "_": 89 + TURN_180, "J": 90 + TURN_180,
}  # fmt: skip
GENERATOR = 103


def layers(text):
    """Layer name -> rows of letters."""
    found = {}
    for line in text.splitlines():
        if len(line) == WIDTH:
            found[name].append(line)
        elif line and not line.startswith("#"):
            name = line
            found[name] = []
    for name, rows in found.items():
        if len(rows) != HEIGHT:
            raise ValueError(f"layer {name} has {len(rows)} rows of {WIDTH} letters, not {HEIGHT}")
    return found


def board(text):
    numbers = {}
    for name, rows in layers(text).items():
        numbers[name] = [[0 if cell == "." else TILES[cell] for cell in row] for row in rows]
        if name == "blocks":
            numbers["top"] = [[GENERATOR if cell == "G" else 0 for cell in row] for row in rows]
    return tmx("orthogonal", (32, 32), SETS, [Layer(name, rows) for name, rows in numbers.items()])


def add_stages(pack, source):
    for path in sorted((source / "stages").glob("*.txt")):
        pack.add(f"res/puz_map/{path.stem}.tmx", board, path.read_text("utf-8"))
