"""The story window: an open ring binder, with the chapter on the left page and its stories on the right."""
from kit import things
from kit.style import *
from kit.tableau import glow, scattered

COVER = Tone("#7FB4F0", "#4C86D4", "#3463AC", "#213F75")
LEATHER = Tone("#96622F", "#7A4A20", "#5E3613", "#42240A")
PAGE_EDGE = "#E9D3A6"


def drawn(name, w, h, inner):
    picture(f"ui/{name}", w, h)(lambda: inner)


def page(w, h):
    return (
        rect(0, 0, w, h, 22, RIM_DARK) + rect(2, 2, w - 4, h - 4, 20, PAGE_EDGE) + rect(2, 2, w - 4, h - 11, 20, PAPER)
    )


def tab(tone):
    shape = "M3 96V28Q3 3 28 3H212Q237 3 237 28V96Z"
    return solid(shape, tone, 0)


def ring():
    holes = "".join(circle(x, 27, 15, RIM_DARK) + circle(x, 29, 12, COVER.line) for x in (28, 104))
    bow = "M28 27Q66 5 104 27"
    return (
        holes
        + line(bow, things.STEEL.line, 20)
        + line(bow, things.STEEL.base, 14)
        + line("M42 18Q66 9 90 18", "#FFFFFF", 4)
    )


def pale(inner):
    return group(inner, opacity=0.6)


def small(thing, size=56):
    return place(thing, 1, 1, (size - 2) / 100)


def again(colour="#FFFFFF", edge=GREEN.line):
    bow = "M78 34A34 34 0 1 0 84 58"
    head = "M88 14V42H60Z"
    return (
        line(bow, edge, 24)
        + line(head, edge, 18)
        + line(bow, colour, 14)
        + path(head, colour, stroke=colour, stroke_width=8, stroke_linejoin="round")
    )


drawn("board_story_back", 166, 158, button(0, 0, 166, 158, 44, COVER, lip=10, fade=40, gloss=False))
drawn("board_story_back01", 46, 893, line("M4 20V873", COVER.light, 3, stroke_dasharray="14 12"))
drawn("board_story_back01_1", 1616, 12, line("M4 6H1612", COVER.light, 3, stroke_dasharray="14 12"))
drawn(
    "board_story_back02_116.02",
    116,
    121,
    rect(34, 0, 48, 121, 0, across((SHADOW, 0, 0), (SHADOW, 0.5, 0.3), (SHADOW, 1, 0))),
)
drawn("board_story_back03_32.02", 100, 88, page(100, 88))
drawn("board_story_back05_75.02", 86, 86, page(86, 86))
drawn("board_story_back06", 132, 48, ring())
drawn("board_story_back_08.02", 18, 18, rect(0, 0, 18, 18, 4, PAPER_LINE) + rect(1.5, 1.5, 15, 15, 3, "#FFFDF6"))
drawn("board_story01_10.02", 22, 22, rect(0, 0, 22, 22, 9, GREY.dark) + rect(2, 2, 18, 18, 7, "#E6DFD2"))
drawn("board_story02_10.02", 22, 22, rect(0, 0, 22, 22, 9, BLUE.dark) + rect(2, 2, 18, 18, 7, "#BFE9FB"))
drawn("board_story_gauge02_18.02", 38, 46, button(0, 0, 38, 46, 12, YELLOW, lip=5, gloss=False))
drawn("tab_Achievements01", 240, 86, tab(ORANGE))
drawn("tab_Achievements02", 240, 86, tab(LEATHER))
drawn("Icn_story01", 56, 56, small(things.book()))
drawn("Icn_story01.01", 56, 56, pale(small(things.book())))
drawn("Icn_story02.01", 56, 56, small(things.clapper()))
drawn("Icn_story02", 56, 56, pale(small(things.clapper())))
drawn("Icn_story03", 48, 48, small(things.book(GREEN), 48))
drawn("Icn_story04", 48, 48, small(things.clapper(), 48))
drawn("Icn_story0", 64, 64, small(things.bubble_globe(), 64))
drawn("Icn_Replay_S2", 56, 56, small(again("#7A4A2C", "#FFF6E3")))
drawn("Icn_QuestionMark_1", 84, 84, small(things.question(GREY), 84))
drawn("Icn_RewardBox_L", 300, 300, small(things.gift(), 300))


@picture("ui/board_story_gauge", 376, 60)
def gauge():
    """A groove in a wooden rim, with a notch at each quarter."""
    groove = rect(6, 6, 364, 47, 13, LEATHER.line) + rect(7, 11, 362, 42, 12, down(LEATHER.dark, LEATHER.light))
    notches = "".join(line(f"M{7 + 90.5 * k:g} 42v7", WOOD.base, 3) for k in (1, 2, 3))
    return button(0, 0, 376, 60, 18, WOOD, lip=2, gloss=False) + groove + notches


@picture("ui/board_story_chapter", 596, 225)
def chapter_card():
    """A little book of the binder's cloth, with a bookmark."""
    stitches = rect(232, 18, 346, 182, 16, "none", stroke=COVER.light, stroke_width=3, stroke_dasharray="14 12")
    stars = "".join(
        path(things.star_shape(x, y, r, soft_r=2), COVER.light, opacity=0.45)
        for x, y, r in ((470, 44, 9), (548, 172, 14), (514, 182, 7))
    )
    bookmark = solid("M522 3H560V62L541 48L522 62Z", RED, 4)
    return button(0, 0, 596, 225, 26, COVER, lip=9, gloss=False) + stitches + stars + bookmark


@picture("ui/board_story_back04", 520, 40)
def flourish():
    rules = line("M10 20H214M306 20H510", PAPER_LINE, 4, stroke_dasharray="1 12")
    return rules + "".join(
        path(things.star_shape(x, 21, r, soft_r=2), PAPER_LINE) for x, r in ((232, 9), (260, 16), (288, 9))
    )


@picture("ui/board_story_rules", 820, 600)
def rules():
    """Where no story is written yet."""
    return line("".join(f"M6 {y}H814" for y in range(4, 600, 74)), PAGE_EDGE, 3, stroke_dasharray="1 10")


@picture("story/celebration", 960, 540)
def celebration():
    """Behind a chapter's gift. It is enlarged to fill the screen, so nothing on it has a sharp shape."""
    night = rect(
        0, 0, 960, 540, 0, ball(("#8A55C8", 0, 1), ("#40308F", 0.55, 1), ("#171A4A", 1, 1), x=0.5, y=0.5, r=0.7)
    )
    lights = "".join(
        glow(x, y, 14 + k % 5 * 7, 0.9, PIECES[k % 6].light)
        for x, y, k in scattered(960, 540, 70)
        if abs(x - 480) > 190
    )
    return night + lights + glow(480, 270, 300, 0.45)


@picture("ui/board_story_back07", 128, 400)
def pencil():
    """Stuck into the binder's edge."""
    wood = solid("M90 316L104 376L118 316Z", PAPERY, 0) + path("M99 356L104 378L109 356Z", INK)
    body = solid(box(90, 50, 28, 268, 3), YELLOW, 0) + line("M104 56V312", YELLOW.dark, 3)
    rubber = solid(box(90, 8, 28, 34, 9), RED, 0) + solid(box(89, 36, 30, 20, 3), things.STEEL, 0)
    return wood + body + rubber + solid(box(82, 150, 42, 70, 8), COVER, 5)


@picture("ui/Img_story_freeadvertising", 164, 128)
def free_film():
    screen = solid(box(14, 14, 124, 96, 18), PURPLE, 7) + rect(25, 24, 102, 70, 10, "#DDF5FF")
    return screen + place(things.play(RED), 50, 32, 0.54) + place(things.coin(), 100, 62, 0.6)


@picture("ui/text_story_Complete", 420, 110)
def all_seen():
    band = solid("M8 32H412L388 60L412 88H8L32 60Z", RED, 6)
    stars = "".join(
        place(things.star(), x, y, size) for x, y, size in ((86, 24, 0.66), (268, 24, 0.66), (158, 2, 1.04))
    )
    return band + stars
