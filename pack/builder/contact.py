"""One large picture of many small ones, to look at what was built."""
import base64
import struct
from fnmatch import fnmatch
from xml.sax.saxutils import escape

from .render import png

CELL, LABEL, COLUMNS = 150, 18, 12


def size_of(file):
    with open(file, "rb") as data:
        return struct.unpack(">II", data.read(24)[16:])


def contact_sheet(out, pattern):
    files = [
        f
        for f in sorted(out.rglob("*"))
        if f.suffix.lower() == ".png" and fnmatch(str(f.relative_to(out)), f"*{pattern}*")
    ]
    rows = -(-len(files) // COLUMNS) or 1
    width, height = COLUMNS * CELL, rows * (CELL + LABEL)
    inner = '<rect width="100%" height="100%" fill="#8FA5B5"/>'
    for i, file in enumerate(files):
        x, y = i % COLUMNS * CELL, i // COLUMNS * (CELL + LABEL)
        w, h = size_of(file)
        shrink = min(1, (CELL - 8) / w, (CELL - 8) / h)
        w, h = w * shrink, h * shrink
        data = base64.b64encode(file.read_bytes()).decode()
        inner += (
            f'<image x="{x + (CELL - w) / 2:.1f}" y="{y + (CELL - h) / 2:.1f}" width="{w:.1f}" height="{h:.1f}"'
            f' xlink:href="data:image/png;base64,{data}"/>'
            f'<text x="{x + CELL / 2}" y="{y + CELL + 12}" font-size="10" font-family="sans-serif" text-anchor="middle">'
            f"{escape(file.stem[:26])}</text>"
        )
    head = '<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"'
    return png(f'{head} width="{width}" height="{height}" viewBox="0 0 {width} {height}">{inner}</svg>', width, height)
