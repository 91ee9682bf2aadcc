"""Stage maps, drawn as text in stages/: one letter a cell, layer below layer.

    .             no cell, or nothing on this layer
    o             a block of random colour
    1 2 3 4 5 6   clock, flower pot, cup, mouse, diary, tablet
    G             a block of random colour, where new blocks enter
    - = p * @     row rocket, column rocket, popcorn, shooting star, mirror ball
    | _ J         a wall at the right, at the bottom, at both
"""
WIDTH, HEIGHT = 13, 11
SETS = (("block", 1, 256, 192), ("wall", 49, 256, 160), ("wall2", 89, 256, 160))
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


def tmx(text):
    numbers = {}
    for name, rows in layers(text).items():
        numbers[name] = [[0 if cell == "." else TILES[cell] for cell in row] for row in rows]
        if name == "blocks":
            numbers["top"] = [[GENERATOR if cell == "G" else 0 for cell in row] for row in rows]
    lines = [
        '<?xml version="1.0" encoding="UTF-8"?>',
        f'<map version="1.0" orientation="orthogonal" width="{WIDTH}" height="{HEIGHT}" tilewidth="32" tileheight="32">',
    ]
    for name, first, w, h in SETS:
        lines.append(f' <tileset firstgid="{first}" name="{name}" tilewidth="32" tileheight="32" tilecount="{w * h // 1024}" columns="{w // 32}">')
        lines.append(f'  <image source="{name}.png" width="{w}" height="{h}"/>')
        lines.append(" </tileset>")
    for name, rows in numbers.items():
        data = ",\n".join(",".join(map(str, row)) for row in rows)
        lines.append(f' <layer name="{name}" width="{WIDTH}" height="{HEIGHT}">\n  <data encoding="csv">\n{data}\n</data>\n </layer>')
    return "\n".join([*lines, "</map>", ""]).encode()


def add_stages(pack, source):
    for path in sorted((source / "stages").glob("*.txt")):
        pack.add(f"res/puz_map/{path.stem}.tmx", tmx, path.read_text("utf-8"))
