"""Finds out where drawings end, by drawing them small."""
import io
import json

from PIL import Image

from builder import render, store
from kit import style

REACH = (-340, -500, 680, 800)  # no part is drawn outside this
PROBE = 0.25  # pixels for each unit, in finding out where a drawing ends


def _measure(drawings):
    left, top, width, height = REACH
    w, h = round(width * PROBE), round(height * PROBE)
    area = " ".join(map(str, REACH))
    cells = "".join(style.tag("svg", one, x=i * w, width=w, height=h, viewBox=area) for i, one in enumerate(drawings))
    size = w * len(drawings), h
    ink = Image.open(io.BytesIO(render.png(style.svg(*size, cells), *size))).convert("RGBA").getchannel("A")
    boxes = []
    for i in range(len(drawings)):
        x0, y0, x1, y1 = ink.crop((i * w, 0, (i + 1) * w, h)).getbbox() or (w // 2, h // 2, w // 2 + 1, h // 2 + 1)
        boxes.append((left + x0 / PROBE, top + y0 / PROBE, (x1 - x0) / PROBE, (y1 - y0) / PROBE))
    return json.dumps(boxes).encode()


def boxes(drawings):
    """The smallest box around each of these SVG texts."""
    return [tuple(box) for box in json.loads(store.remembered(_measure, drawings))]
