"""What tells one person and one outfit from another, and the strokes that all their drawings share."""
from dataclasses import dataclass
from functools import cache
from math import dist

from kit.style import Tone, line, mix, solid

EDGE = 7.5  # width of outlines; people are mostly seen at a third of their size
NAVY = Tone("#6F86C9", "#455C9E", "#314379", "#1F2B54")
SHOE = Tone("#A8705A", "#7C4B3A", "#5A3326", "#371D14")
SNOW, IVORY, GILT, SILVER, COAL = "#FFFFFF", "#FFF6E3", "#FBC02E", "#B9C4D6", "#3A3648"
DARK = "#2A1712"  # of eyes and lashes
# Cloth
SCARLET, AMBER, LEMON, LIME, FERN, TEAL = "#E8554D", "#F59B2D", "#FFD23F", "#86D64B", "#3C9A6A", "#2BB5A8"
MIST, AZURE, DENIM, INDIGO, VIOLET, PLUM = "#8EC6E8", "#2FAEE3", "#3E5C9A", "#2E3862", "#9370F0", "#7A3A78"
PINK, WINE, UMBER, TAN, SLATE, STRAW = "#F78FB8", "#8C2F4A", "#6B4B3A", "#D9B98A", "#57607A", "#EFCB72"


@dataclass(frozen=True)
class Look:
    skin: str = "#FFD0A6"
    hair: str = "#8F4E2A"
    style: str = "tousled"  # of the hair, see hair.py
    top: str = "hoodie"  # see clothes.py
    colour: str = "#2FAEE3"  # of the top
    second: str = SNOW  # of what is on it
    accent: str = "#F0574F"  # a tie, a scarf, a hair band
    legs: str = "#3E5C9A"
    shoes: str = "#F59B2D"
    eyes: str = "#4A2B1C"
    extras: tuple = ()  # of the face (faces.py); on the clothes and the back (clothes.py); skirt, shorts, boots
    girth: float = 1
    hat: tuple = ()  # its name in hats.py and its colours
    held: str = ""  # see belongings.py

    def has(self, extra):
        return extra in self.extras


def cloth(top, colour, second, accent, legs, shoes):
    """The clothes of a Look."""
    return dict(top=top, colour=colour, second=second, accent=accent, legs=legs, shoes=shoes)


@cache
def tone(colour):
    return Tone(mix(colour, SNOW, 0.26), colour, mix(colour, "#4B1E4F", 0.26), mix(colour, "#2B1030", 0.64))


def skin_tone(look):
    return tone(look.skin)._replace(line=mix(look.skin, "#7A2A24", 0.66))


def hair_tone(look):
    return tone(look.hair)._replace(light=mix(look.hair, "#FFC27A", 0.42) if _is_dark(look.hair) else SNOW)


def _is_dark(colour):
    return int(colour[5:7], 16) < 0xD8


def shape(outline, colour, lip=6, edge=EDGE):
    """A thick body with an outline, of a colour or a Tone."""
    return solid(outline, tone(colour) if isinstance(colour, str) else colour, lip, lip / 2, edge)


def detail(outline, colour):
    """Something small that lies on a body."""
    return shape(outline, colour, 3, 4)


def cord(way, colour, width):
    """A line with an outline: a strap, a handle, a stick."""
    return line(way, tone(colour).line, width + 10) + line(way, colour, width)


def cloud(*points, bulge=0.6):
    """An outline that bulges between points which run clockwise."""
    ends = (*points[1:], points[0])
    arcs = (f"A{(r := dist(a, b) * bulge):.0f} {r:.0f} 0 0 1 {b[0]} {b[1]}" for a, b in zip(points, ends))
    return f"M{points[0][0]} {points[0][1]}{''.join(arcs)}Z"
