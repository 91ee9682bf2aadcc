"""Writes maps in Tiled's format."""
import base64
import zlib
from array import array
from typing import NamedTuple


class Set(NamedTuple):
    """Pictures of equal size that stand in rows in one file."""

    name: str
    first: int
    width: int
    height: int
    columns: int
    rows: int
    properties: dict = {}  # picture -> names and values that the game reads


class Layer(NamedTuple):
    name: str
    rows: list  # of picture numbers
    flat: bool = False  # lies below everything, whatever stands on it
    hidden: bool = False


def _plain(rows):
    return '<data encoding="csv">\n' + ",\n".join(",".join(map(str, row)) for row in rows) + "\n</data>"


def _packed(rows):
    cells = b"".join(array("I", row).tobytes() for row in rows)
    return f'<data encoding="base64" compression="zlib">{base64.b64encode(zlib.compress(cells)).decode()}</data>'


def tmx(orientation, tile, sets, layers, packed=False):
    width, height = len(layers[0].rows[0]), len(layers[0].rows)
    out = [
        '<?xml version="1.0" encoding="UTF-8"?>',
        f'<map version="1.0" orientation="{orientation}" width="{width}" height="{height}" tilewidth="{tile[0]}" tileheight="{tile[1]}">',
    ]
    for s in sets:
        size = f'tilewidth="{s.width}" tileheight="{s.height}" tilecount="{s.columns * s.rows}" columns="{s.columns}"'
        out.append(f' <tileset firstgid="{s.first}" name="{s.name}" {size}>')
        out.append(f'  <image source="{s.name}.png" width="{s.width * s.columns}" height="{s.height * s.rows}"/>')
        for number, known in s.properties.items():
            inner = "".join(f'<property name="{name}" value="{value}"/>' for name, value in known.items())
            out.append(f'  <tile id="{number}"><properties>{inner}</properties></tile>')
        out.append(" </tileset>")
    for layer in layers:
        hidden = ' visible="0"' if layer.hidden else ""
        out.append(f' <layer name="{layer.name}" width="{width}" height="{height}"{hidden}>')
        if layer.flat:
            out.append('  <properties><property name="ignore_zorder" value="true"/></properties>')
        out.append(f"  {(_packed if packed else _plain)(layer.rows)}\n </layer>")
    return "\n".join([*out, "</map>", ""]).encode()
