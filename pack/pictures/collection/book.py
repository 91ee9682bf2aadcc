"""The book: its cover and tabs, and what is stuck on its pages."""
from kit import emblems, people, things
from kit.style import *

LEATHER = Tone("#4FB3BF", "#2E93A6", "#1F6F86", "#16485C")
CARD = Tone("#FFFDF6", "#F8E6C2", "#DDB277", RIM_DARK)


def stitches(x, y, w, h, r, colour, opacity=0.7):
    return line(box(x, y, w, h, r), colour, 4, stroke_dasharray="16 12", opacity=opacity)


@picture("ui/Board_collection_meun", 1885, 956)
def cover():
    """The tabs stand on its left, the page covers the rest."""
    leather = button(6, 4, 1873, 948, 56, LEATHER, 14, 500, gloss=False) + stitches(
        28, 26, 1829, 890, 38, "#BDEFF2", 0.5
    )
    corner = solid("M8 846V900Q8 950 60 950H112Z", GOLD, 5)
    rule = line("M84 146H328", GOLD.base, 5) + solid(things.star_shape(206, 146, 15, soft_r=2), GOLD, 2, 1, 2)
    return leather + corner + rule


def tab_shape(x, y, w, h, notch):
    """A bookmark whose right end lies under the page."""
    corners = [(x, y), (x + w, y), (x + w, y + h), (x, y + h), (x + notch, y + h / 2)]
    return things.rounded(corners, 16)


@picture("ui/Board_collection_select01", 304, 190)
def closed_tab():
    return soft(path(tab_shape(30, 40, 266, 124, 26), SHADOW), 4, opacity=0.3) + solid(
        tab_shape(30, 34, 266, 124, 26), CARD, 8
    )


@picture("ui/Board_collection_select", 322, 212)
def open_tab():
    seam = line("M54 46H306M54 160H306", "#FFFFFF", 4, stroke_dasharray="14 10", opacity=0.55)
    return solid(tab_shape(8, 32, 310, 150, 32), ORANGE, 9) + seam


def heading_strip(tone, thing):
    """Coloured tape under a page's title, with a small sticker of what the page holds."""
    torn = "M10 4H440L428 21L440 38L428 55L440 72L428 89L440 106H10Z"
    dots = "".join(circle(34 + 36 * i, 16 + 78 * (i % 2), 5, "#FFFFFF", opacity=0.7) for i in range(11))
    return path(torn, tone.light, opacity=0.55) + dots + outlined(thing, 4)


for _name, _tone, _thing in (
    (
        "57.04_character",
        ORANGE,
        lambda: place(people.head(people.MILO) + people.face(people.MILO) + people.hair(people.MILO), 490, 100, 0.23),
    ),
    ("building", BLUE, lambda: icon(emblems.house, 448, 10, 88)),
    ("prop", GREEN, lambda: icon(emblems.potted_plant, 448, 10, 88)),
    ("loading", PURPLE, lambda: icon(emblems.painting, 448, 10, 88)),
):
    picture(f"ui/texture_Board_collection_{_name}", 550, 110)(
        lambda tone=_tone, thing=_thing: heading_strip(tone, thing())
    )


for _number, _tone in enumerate((RED, BLUE, GREEN), 1):

    @picture(f"ui/Clip_A0{_number}", 60, 110)
    def paper_clip(tone=_tone):
        wire = "M22 38V80A9 9 0 0 0 40 80V26A15 15 0 0 0 10 26V82A20 20 0 0 0 50 82V36"
        return line(wire, tone.line, 9) + line(wire, tone.light, 4.5)


@picture("ui/img_collection_post03_L", 320, 60)
def long_note():
    return solid("M4 5H316V55H4L14 30Z", GREEN, 4, 2, 2.5)


@picture("ui/Arrow_w01", 26, 30)
def white_arrow():
    return line("M8 6L18 15L8 24", "#FFFFFF", 7)


@picture("ui/img_tv", 330, 300)
def television():
    """Its screen's middle is at (131, 144); the count of videos stands there."""
    aerial = (
        line("M160 50L116 10M164 50L222 14", things.STEEL.line, 7)
        + circle(116, 10, 8, RED.base)
        + circle(222, 14, 8, RED.base)
    )
    legs = line("M70 240L52 290M260 240L278 290", WOOD.line, 16) + line("M70 240L52 290M260 240L278 290", WOOD.base, 9)
    screen = solid(box(32, 70, 198, 148, 34), Tone("#FFFFFF", "#D6F3FF", "#8FCBE6", "#3A3654"), 5) + glint(
        70, 96, 20, 7
    )
    knobs = "".join(solid(oval(276, y, 19, 19), PAPERY, 3) + line(f"M276 {y}l8 -10", RIM_DARK, 4) for y in (98, 148))
    grille = line("M256 190H296M256 204H296M256 218H296", RED.line, 5)
    return aerial + legs + solid(box(8, 46, 314, 204, 36), RED, 9) + screen + knobs + grille
