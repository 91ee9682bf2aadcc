"""Buildings and decorations as the book shows them: in its list, still locked, and large on their page."""
from kit.style import *

BUILDINGS = ("office", "cafe", "stall", "kiosk", "book_shop", "studio", "flower_shop", "bank")
DECORATIONS = ("fountain", "monument")
SIDE = 300  # of the town's own pictures of them
SHADE = "#5E7F9E"
SILHOUETTE = Defined(
    f'<filter id="ID"><feFlood flood-color="{SHADE}"/><feComposite in2="SourceAlpha" operator="in"/></filter>'
)


def sight(name, side):
    _, _, draw = PICTURES[f"ui/town/{name}"]
    return place(draw(), size=side / SIDE)


def locked(drawing):
    """Three times as large, as a page shows it."""
    hook = "M70 78A15 15 0 1 1 92 91Q85 96 85 104"
    mark = line(hook, "#FFFFFF", 10) + circle(85, 122, 6.5, "#FFFFFF")
    return place(group(drawing, filter=SILHOUETTE) + line(hook, SHADE, 17) + circle(85, 122, 10, SHADE) + mark, size=3)


@picture("map_icon/img_loading_webtoon_Disabled_16", 510, 510)
def locked_comic():
    return locked(rect(4, 28, 162, 122, 12))


def large(name):
    lawn = ellipse(285, 452, 276, 104, mix(GRASS, GREEN.dark, 0.3)) + ellipse(285, 444, 272, 100, GRASS)
    return lawn + place(sight(name, 550), 10, 0)


for _name in BUILDINGS + DECORATIONS:
    _side = 170 if _name in BUILDINGS else 378  # the list shrinks decorations
    picture(f"ui/book/{_name}", _side, _side)(lambda name=_name, side=_side: sight(name, side))
    picture(f"ui/book/{_name}_locked", 510, 510)(lambda name=_name: locked(sight(name, 170)))
    picture(f"ui/book/{_name}_large", 570, 570)(lambda name=_name: large(name))
