"""The pictures that figures of bones are made of, by name. The files of figures/ draw them."""
from kit import things
from kit.style import place
from kit import pieces

EDGE = 3  # pixels around a part that belong to its picture, so that its rim stays smooth
DRAWINGS = {}
PIECE_PICTURES = (pieces.clock, pieces.plant, pieces.cup, pieces.mouse, pieces.diary, pieces.tablet)


class Drawing:
    """SVG around a joint: (0, 0) is where the bone turns. The box is (left, top, width, height), y down.

    What is only ever seen small gets just a `share` of the pixels for each unit that the others have."""

    def __init__(self, box, inner, share=1):
        self.box = box
        self.inner = inner
        self.share = share

    def own_box(self, fine):
        """In the bone's space, y up, with the smooth rim."""
        x, y, w, h = self.box
        edge = EDGE / (fine * self.share)
        return x - edge, -(y + h) - edge, w + 2 * edge, h + 2 * edge


def part(name, w, h=None, x=None, y=None):
    """The function draws around (0, 0); the box may lie elsewhere."""

    def keep(draw):
        if name in DRAWINGS:
            raise ValueError(f"the part {name} is drawn twice")
        DRAWINGS[name] = (-w / 2 if x is None else x, -(h or w) / 2 if y is None else y, w, h or w), draw
        return draw

    return keep


def drawing(name):
    """A shape of figures/, thing:heart:84 for something from things.py, 84 wide, or piece:0 for a piece of the board.

    thing:heart:84@48 stands 48 above its joint."""
    kind, _, rest = name.partition(":")
    if kind == "thing":
        what, size = rest.split(":")
        size, _, lift = size.partition("@")
        size, up = float(size), float(lift or 0)
        return Drawing(
            (-size * 0.55, -size * 0.55 - up, size * 1.1, size * 1.1),
            place(getattr(things, what)(), -size / 2, -size / 2 - up, size / 100),
        )
    if kind == "piece":
        return Drawing((-52, -52, 104, 104), place(PIECE_PICTURES[int(rest)](), -52, -52))
    area, draw = DRAWINGS[name]
    return Drawing(area, draw())
