"""What effects and the special pieces of the board are made of. White things take their colour from the slot."""
import style
from figures.atlas import Drawing
from style import circle, ellipse, icon, line, path, place, ball, group

DRAWINGS = {}


def part(name, w, h=None):
    """The function draws around (0, 0)."""

    def keep(draw):
        DRAWINGS[name] = (w, h or w, draw)
        return draw

    return keep


def drawing(name):
    if name.startswith("icon:"):  # icon:rocket:96 is that thing of the emoji set, 96 units wide
        _, thing, size = name.split(":")
        size = float(size)
        return Drawing((-size / 2, -size / 2, size, size), icon(thing, -size / 2, -size / 2, size))
    w, h, draw = DRAWINGS[name]
    return Drawing((-w / 2, -h / 2, w, h), draw())


@part("glow", 128)
def glow():
    return circle(0, 0, 64, ball(("#FFFFFF", 0, 1), ("#FFFFFF", 0.3, 0.55), ("#FFFFFF", 0.65, 0.15), ("#FFFFFF", 1, 0), x=0.5, y=0.5, r=0.5))


@part("spark", 64)
def spark():
    return path("M0 -32C2.5 -6 6 -2.5 32 0C6 2.5 2.5 6 0 32C-2.5 6 -6 2.5 -32 0C-6 -2.5 -2.5 -6 0 -32Z", "#FFFFFF")
