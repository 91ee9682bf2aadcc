"""Puts the pictures of figures together into one."""
from kit import style
from kit.parts import EDGE

GAP = 12  # of transparent space: figures are often drawn at a sixth of their size


def _rows(sizes, width):
    """Places in rows from tall to low, and the height of all."""
    places, x, y, row = {}, GAP, GAP, 0
    for name, (w, h) in sorted(sizes.items(), key=lambda item: (-item[1][1], item[0])):
        if x + w + GAP > width and row:
            x, y, row = GAP, y + row + GAP, 0
        places[name] = (x, y)
        x += w + GAP
        row = max(row, h)
    return places, y + row + GAP


def compose(drawings, fine):
    """Returns width, height, SVG and {name: (x, y, w, h)}. `fine` is pixels for each unit."""
    sizes = {name: tuple(round(side * fine * one.share) for side in one.box[2:]) for name, one in drawings.items()}
    widest = max(w for w, _ in sizes.values()) + 2 * GAP
    tries = [
        (max(width, height), width, height, places)
        for width in range(64, 2049, 24)
        if width >= widest
        for places, height in [_rows(sizes, width)]
    ]
    _, width, height, places = min(tries, key=lambda one: one[:3])
    inner, regions = "", {}
    for name, (x, y) in places.items():
        w, h = sizes[name]
        area = " ".join(f"{side:g}" for side in drawings[name].box)
        inner += style.tag(
            "svg", drawings[name].inner, x=x, y=y, width=w, height=h, viewBox=area, preserveAspectRatio="none"
        )
        regions[name] = (x - EDGE, y - EDGE, w + 2 * EDGE, h + 2 * EDGE)
    return width, height, style.svg(width, height, inner), regions


def atlas_text(picture, width, height, regions):
    return "".join(
        [
            f"{picture} {width} {height}\n",
            *(f"{name} {x} {y} {w} {h}\n" for name, (x, y, w, h) in sorted(regions.items())),
        ]
    )
