"""How every picture of the game looks: colours, one light from the upper left, rims, lips and gloss.

A picture is a function that answers SVG in pixels, y down, on a transparent ground:

    @picture("ui/Btn_Start", 280, 114)
    def start():
        return button(4, 2, 272, 106, 40, ORANGE)
"""
from typing import NamedTuple
from zlib import crc32


class Drawings(dict):
    """What one drawing takes from another must be drawn, too."""

    def __missing__(self, name):
        raise ValueError(f"the picture {name} is used, but nobody draws it")


PICTURES = Drawings()  # name -> (width, height, function that draws it)


def picture(name, width, height):
    def keep(draw):
        if name in PICTURES:
            raise ValueError(f"{name} is drawn twice")
        PICTURES[name] = (width, height, draw)
        return draw

    return keep


# Colours

INK = "#4A3423"
PAPER = "#FFF6E3"
PAPER_SHADE = "#F3DDB3"
PAPER_LINE = "#E6C48E"
RIM = "#C98F4E"
RIM_LIGHT = "#E7BB7E"
RIM_DARK = "#99622C"
SHADOW = "#2B1A0E"
SKY = "#9FDCFF"
GRASS = "#9ED77C"


class Tone(NamedTuple):
    """One colour under our light: where it shines, its own, its shade, and its outline."""

    light: str
    base: str
    dark: str
    line: str


BLUE = Tone("#6FD3FA", "#2FAEE3", "#1A7DB0", "#125C86")
ORANGE = Tone("#FFC763", "#F59B2D", "#CB6D12", "#97490A")
GREEN = Tone("#A6E66B", "#62C13F", "#3C9130", "#2A6B26")
RED = Tone("#FF9A8C", "#F0574F", "#BC3234", "#8C2027")
YELLOW = Tone("#FFEB9A", "#FFCF45", "#DD9A1C", "#A66A0C")
PURPLE = Tone("#C6ABFF", "#9370F0", "#6546BE", "#48308F")
GOLD = Tone("#FFE58A", "#FBB92E", "#D08310", "#96590A")
GREY = Tone("#DAD5CD", "#B3ABA0", "#857C71", "#625A51")
PAPERY = Tone("#FFFDF6", PAPER, "#DDB277", RIM_DARK)
WOOD = Tone(RIM_LIGHT, RIM, RIM_DARK, "#6F431B")
CREAM = Tone("#FFFFFF", "#FFF9EC", "#E0BE8A", RIM_DARK)

# What things, houses and streets are made of. A colour that only one picture has stands there; those of cloth and hair
# are in people/look.py.
STEEL = Tone("#FFFFFF", "#D5DDEA", "#8E9BB3", "#47536B")
WHITE = Tone("#FFFFFF", "#F6F3FF", "#C9C3E6", "#5D5590")
BROWN = Tone("#E0A06A", "#B06E3C", "#7A4520", "#4E2A10")
CLAY = Tone("#FFC49A", "#E98F55", "#B45C2B", "#7A3717")
BRICK = Tone("#F2A78C", "#DE7D62", "#B4553F", "#6E2C20")
STONE = Tone("#F4F6FF", "#D3DAF5", "#A1ABD8", "#4A5690")
PEACH = Tone("#FFEBD2", "#F9CFA0", "#D39A63", "#8A5A34")
ROSE = Tone("#FFE9EC", "#F9BEC6", "#D98A97", "#8F4656")
MINT = Tone("#EDFBEF", "#BCE6CB", "#84BC9C", "#3F7A63")
LEAVES = Tone("#B9EE7E", "#7DCB4F", "#4C9A38", "#2F6F2C")
DARK_LEAVES = Tone("#8FDB86", "#4FAE5E", "#2F8050", "#1D5A3C")
BARK = Tone("#D79A66", "#A8693A", "#7A4520", "#532C11")

# The six colours of board pieces in the order of their types; they differ in brightness as much as in hue.
PIECES = (
    Tone("#8FD0FF", "#3D9BF5", "#1F6BC4", "#174F94"),
    Tone("#C9F58E", "#86D64B", "#4E9F2B", "#35751D"),
    Tone("#FFD08A", "#FF9F33", "#D06D10", "#9A4C08"),
    Tone("#B592F5", "#7F52D9", "#5531A6", "#3D2180"),
    Tone("#FF9C9C", "#EC4457", "#B32340", "#82152E"),
    Tone("#FFF7BE", "#FFE04D", "#DDA81C", "#A6760E"),
)


def mix(one, other, share):
    pairs = ((int(one[i : i + 2], 16), int(other[i : i + 2], 16)) for i in (1, 3, 5))
    return "#" + "".join(f"{round(a + (b - a) * share):02X}" for a, b in pairs)


# Shapes


class Defined(str):
    """A gradient, filter or clip: reads as url(#…) and brings its definition along.

    Equal definitions have equal ids, so pictures can be put together into one."""

    def __new__(cls, definition):
        name = f"d{crc32(definition.encode()):08x}"
        made = super().__new__(cls, f"url(#{name})")
        made.definition = definition.replace("ID", name, 1)
        return made


def tag(name, inner="", **values):
    values = {key.rstrip("_").replace("_", "-"): value for key, value in values.items() if value is not None}
    needs = "".join(value.definition for value in values.values() if isinstance(value, Defined))
    said = "".join(f' {key}="{value}"' for key, value in values.items())
    return f"{needs}<{name}{said}>{inner}</{name}>"


def _stops(colours):
    """Colours at even distance; (colour, place, opacity) sets one exactly."""
    text = ""
    for i, colour in enumerate(colours):
        colour, place, opacity = (*colour, 1)[:3] if isinstance(colour, tuple) else (colour, i / (len(colours) - 1), 1)
        text += f'<stop offset="{place:.4g}" stop-color="{colour}" stop-opacity="{opacity}"/>'
    return text


def down(*colours):
    return Defined(f'<linearGradient id="ID" x1="0" y1="0" x2="0" y2="1">{_stops(colours)}</linearGradient>')


def across(*colours):
    return Defined(f'<linearGradient id="ID" x1="0" y1="0" x2="1" y2="0">{_stops(colours)}</linearGradient>')


def slanted(*colours):
    """From the light at the upper left to the lower right."""
    return Defined(f'<linearGradient id="ID" x1="0.15" y1="0" x2="0.85" y2="1">{_stops(colours)}</linearGradient>')


def ball(*colours, x=0.36, y=0.3, r=0.75):
    return Defined(f'<radialGradient id="ID" cx="{x}" cy="{y}" r="{r}">{_stops(colours)}</radialGradient>')


def oval(x, y, rx, ry):
    return f"M{x - rx:g} {y:g}a{rx:g} {ry:g} 0 1 1 {2 * rx:g} 0a{rx:g} {ry:g} 0 1 1 {-2 * rx:g} 0Z"


def box(x, y, w, h, r):
    corner = f"a{r:g} {r:g} 0 0 1"
    return (
        f"M{x + r:g} {y:g}h{w - 2 * r:g}{corner} {r:g} {r:g}v{h - 2 * r:g}{corner} {-r:g} {r:g}"
        f"h{2 * r - w:g}{corner} {-r:g} {-r:g}v{2 * r - h:g}{corner} {r:g} {-r:g}Z"
    )


def rect(x, y, w, h, r=0, fill=INK, **more):
    return tag("rect", x=f"{x:g}", y=f"{y:g}", width=f"{w:g}", height=f"{h:g}", rx=f"{r:g}", fill=fill, **more)


def circle(x, y, r, fill=INK, **more):
    return tag("circle", cx=f"{x:g}", cy=f"{y:g}", r=f"{r:g}", fill=fill, **more)


def ellipse(x, y, rx, ry, fill=INK, **more):
    return tag("ellipse", cx=f"{x:g}", cy=f"{y:g}", rx=f"{rx:g}", ry=f"{ry:g}", fill=fill, **more)


def path(d, fill=INK, **more):
    return tag("path", d=d, fill=fill, **more)


def line(d, colour=INK, width=4, **more):
    return tag(
        "path",
        d=d,
        fill="none",
        stroke=colour,
        stroke_width=width,
        stroke_linecap="round",
        stroke_linejoin="round",
        **more,
    )


def group(inner, **more):
    return tag("g", inner, **more)


def place(inner, x=0, y=0, size=1, turn=0, **more):
    return tag("g", inner, transform=f"translate({x:g} {y:g}) rotate({turn:g}) scale({size:g})", **more)


def mirrored(inner, width):
    return tag("g", inner, transform=f"translate({width:g} 0) scale(-1 1)")


def soft(inner, by, **more):
    blur = Defined(
        f'<filter id="ID" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="{by}"/></filter>'
    )
    return tag("g", inner, filter=blur, **more)


def inside(shape, inner):
    return tag("g", inner, clip_path=Defined(f'<clipPath id="ID">{shape}</clipPath>'))


# Finish


def shadow(x, y, w, h, r, drop=5, spread=4, opacity=0.28):
    return soft(rect(x, y + drop, w, h, r, SHADOW), spread, opacity=opacity)


def board(x, y, w, h, r=30, face=PAPERY, rim=WOOD, edge=6, lip=5):
    """A paper board in a wooden rim."""
    inner = max(r - edge, 2)
    left, top, wide, high = x + edge, y + edge, w - 2 * edge, h - 2 * edge - lip
    return (
        rect(x, y, w, h, r, rim.line)
        + rect(x + 2, y + 2, w - 4, h - 4, r - 2, rim.dark)
        + rect(x + 2, y + 2, w - 4, h - 4 - lip, r - 2, rim.light)
        + rect(x + 2, y + 4.5, w - 4, h - 6.5 - lip, r - 2.5, rim.base)
        + rect(left - 1.5, top - 1.5, wide + 3, high + 3, inner + 1.5, rim.dark)
        + rect(left, top, wide, high, inner, face.light)
        + rect(left, top, wide, high - 2.5, inner, mix(face.base, face.dark, 0.35))
        + rect(left, top + 3, wide, high - 5.5, inner - 1, face.base)
    )


def inset(x, y, w, h, r=16, face=PAPER_SHADE, edge="#D9B071"):
    """A shallow tray pressed into a board."""
    return (
        rect(x, y + 1, w, h - 1, r, "#FFFFFF", opacity=0.8)
        + rect(x, y, w, h - 2, r, edge)
        + rect(x + 2, y + 2, w - 4, h - 6, r - 2, mix(face, edge, 0.4))
        + rect(x + 2, y + 5, w - 4, h - 9, r - 2, face)
    )


def button(x, y, w, h, r, tone, lip=8, fade=None, gloss=True):
    """A thick glossy button standing on its lip; fade is the height over which it goes from light to its own colour."""
    top = h - lip - 2.5
    fade = min((fade or h * 0.6) / top, 1)
    shine = min(r * 0.5, h * 0.12, (fade * top - 9) / 2)
    return (
        rect(x, y, w, h, r, tone.line)
        + rect(x + 2.5, y + 2.5, w - 5, h - 5, r - 2.5, tone.dark)
        + rect(x + 2.5, y + 2.5, w - 5, top - 2.5, r - 2.5, mix(tone.light, "#FFFFFF", 0.6))
        + rect(x + 2.5, y + 5, w - 5, top - 5, r - 3, down((tone.light, 0), (tone.base, fade), (tone.base, 1)))
        + (rect(x + r * 0.45, y + 8, w - r * 0.9, shine * 2, shine, "#FFFFFF", opacity=0.28) if gloss else "")
    )


def solid(d, tone, lip=5, shine=2.5, outline=3):
    """Any outline as a thick glossy body, lit from above."""

    def moved(by):
        return path(d, "#000000", transform=f"translate(0 {by})")

    face = path(d, down(tone.light, tone.base), transform=f"translate(0 {shine})")
    bright = path(d, mix(tone.light, "#FFFFFF", 0.65))
    body = path(d, tone.dark) + inside(moved(-lip), bright + face)
    return line(d, tone.line, 2 * outline) + inside(path(d, "#000000"), body)


def lettering(words, x, y, size, rim):
    """White signs in a rim, centred above (x, y). Not for words: those come from the text table."""
    look = dict(x=x, y=y, font_family="NanumSquareRound", font_weight="bold", font_size=size, text_anchor="middle")
    return tag("text", words, fill=rim, stroke=rim, stroke_width=size / 5, stroke_linejoin="round", **look) + tag(
        "text", words, fill="#FFFFFF", stroke="#FFFFFF", stroke_width=size / 30, **look
    )


def glint(x, y, rx, ry, turn=-35, opacity=0.75):
    return ellipse(0, 0, rx, ry, "#FFFFFF", transform=f"translate({x:g} {y:g}) rotate({turn:g})", opacity=opacity)


def icon(thing, x, y, size, **more):
    """A thing, drawn in a box of 100 x 100, in one of this size."""
    return place(thing(), x, y, size / 100, **more)


def outlined(inner, width=3, colour="#FFFFFF"):
    """A smooth rim of one colour around whatever was drawn, like a sticker."""
    rim = Defined(
        '<filter id="ID" x="-20%" y="-20%" width="140%" height="140%">'
        f'<feGaussianBlur in="SourceAlpha" stdDeviation="{width * 0.75:g}"/>'
        '<feComponentTransfer result="grown"><feFuncA type="linear" slope="9" intercept="-0.55"/></feComponentTransfer>'
        f'<feFlood flood-color="{colour}"/><feComposite in2="grown" operator="in"/>'
        '<feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>'
    )
    return tag("g", inner, filter=rim)


def sticker(thing, x, y, size, rim=3, colour="#FFFFFF"):
    return outlined(icon(thing, x + rim, y + rim, size - 2 * rim), rim, colour)


def svg(width, height, inner):
    return (
        f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="{width}" height="{height}"'
        f' viewBox="0 0 {width} {height}">{inner}</svg>'
    )
