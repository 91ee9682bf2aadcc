"""What stands on the town's map. A prop is drawn around the middle of the cell that it stands on, y down:

    @prop("post_box", left=20, right=20, up=70)
    def post_box(): ...

The game hangs a picture at the lower left corner of a cell, and draws the pictures of lower cells later. So a prop
that reaches to the left or down hangs on another cell than its own, and is sorted as if it stood there.
"""
from math import ceil
from typing import NamedTuple

from kit.style import picture, place

PROPS = {}


class Prop(NamedTuple):
    width: int
    height: int
    hang: tuple  # from the cell where it stands to the one that carries it
    properties: dict  # what the game reads on its tile


def prop(name, left, right, up, down=16, **properties):
    """The numbers say how far the drawing reaches, in pixels."""
    lower = ceil((down - 16) / 16)
    aside = max(0, ceil((left - 32) / 32))
    aside += (aside + lower) % 2  # only so it is the corner of a cell
    x, below = 32 + 32 * aside, 16 + 16 * lower

    def keep(draw):
        PROPS[name] = Prop(x + right, up + below, ((lower - aside) // 2, (lower + aside) // 2), properties)
        picture(f"map/{name}", x + right, up + below)(lambda: place(draw(), x, up))
        return draw

    return keep


def marker(name, **properties):
    """Shows nothing, and tells the game something about its cell."""
    PROPS[name] = Prop(2, 2, (0, 0), properties)
    picture(f"map/{name}", 2, 2)(lambda: "")


def portrait(name, draw, size, low):
    """A prop as windows show it: at this size, standing `low` below the picture's upper edge."""
    picture(f"ui/town/{name}", 300, 300)(lambda: place(draw(), 150, low, size))
