"""What stands in the way on the board, and what covers its cells."""
from kit import emblems
from kit import people as folk
from kit import things
from kit.style import *

SHEET = Tone("#FFFFFF", "#FFF8E8", "#D9C39A", "#7A5B35")
CARD = Tone("#F3CFA0", "#DDA869", "#B07A3E", "#6E4213")
COFFEE = Tone("#B27A50", "#8A5433", "#653A20", "#42230F")


@picture("ui/P_Chicken_U", 104, 104)
def upward():
    return place(things.rocket(), 2, 2)


@picture("ui/P_Chicken_L", 104, 104)
def sideward():
    return place(things.rocket(), 2, 102, 1, -90)


@picture("ui/P_Popcorn", 104, 104)
def popcorn():
    return place(things.popcorn(), 4, 2, 0.96)


def _stack(count):
    """Papers that take a hit each: the pile is as high, and has as many stars, as hits are left."""
    folders = BLUE, GREEN
    pile = "".join(
        place(solid(box(0, 0, 84, 56, 8), folders[k], 9, 2, 3.5), 10 + (-1, 2)[k], 42 - k * 16, 1, (-2, 2)[k])
        for k in range(count - 1)
    )
    top = 40 - (count - 1) * 17
    sheet = solid(box(12, top, 80, 54, 7), SHEET, 7, 2, 3.5) + line(f"M25 {top + 12}H78", "#C2A878", 5)
    stars = "".join(place(things.plain_star(RED), 65 - k * 24, top + 19, 0.26) for k in range(count))
    return rect(8, 86, 88, 14, 7, SHADOW, opacity=0.16) + pile + sheet + stars


for _name, _count in (("P_Documen3", 3), ("P_Documen2", 2), ("P_Documen1", 1)):

    @picture(f"ui/{_name}", 104, 104)
    def documents(count=_count):
        return _stack(count)


@picture("ui/P_OffWork1", 104, 104)
def off_work():
    """Somebody who wants to go home."""
    head = place(folk.head(folk.MILO) + folk.face(folk.MILO, "happy") + folk.hair(folk.MILO), 50, 78, 0.215)
    shoulders = solid("M18 100Q18 74 40 72H62Q84 74 84 100Z", BLUE, 0, 3, 3)
    bag = solid(box(58, 76, 40, 25, 6), folk.SHOE, 4, 2, 3) + line("M69 76V70H87V76", folk.SHOE.line, 4)
    return shoulders + head + bag


@picture("ui/P_Delivery", 104, 104)
def parcel():
    body = solid(box(10, 20, 84, 76, 8), CARD, 8, 3, 3.5)
    tape = rect(42, 23, 20, 62, 0, "#F7E3BE") + rect(42, 85, 20, 8, 0, "#D9BD8C")
    arrows = line("M76 80V64M70 70L76 63L82 70", CARD.line, 4)
    return body + tape + rect(18, 60, 18, 16, 3, "#FFFFFF") + line("M22 66H32M22 71H29", CARD.dark, 2.5) + arrows


def request_form():
    """A document in a golden folder, with a field that waits for its stamp."""
    folder = solid(box(-39, -42, 78, 86, 9), GOLD, 5, 2, 3)
    page = rect(-31, -33, 62, 66, 4, SHEET.line) + rect(-29.5, -31.5, 59, 63, 3, SHEET.base)
    words = line("M-20 -15H20M-20 -4H8", "#C2A878", 4.5) + line("M-21 20Q-15 8 -11 19T-2 17", BLUE.dark, 3.5)
    field = line(oval(14, 16, 10, 10), RED.base, 2.2, stroke_dasharray="2.5 4.2")
    return folder + page + words + field + solid(box(-15, -46, 30, 17, 6), things.STEEL, 3, 1.5, 2.5)


@picture("ui/P_Signing", 104, 104)
def signing():
    return place(request_form(), 52, 53)


@picture("ui/P_Helper", 104, 104)
def paper_cup():
    cup = solid("M22 30H82L74 94Q73 99 68 99H36Q31 99 30 94Z", SHEET, 6, 0, 3.5)
    sleeve = solid("M25 48H79L75 76H29Z", CARD, 3, 0, 3)
    lid = solid(box(16, 18, 72, 15, 6), COFFEE, 4, 2, 3.5) + solid(box(26, 7, 52, 13, 6), COFFEE, 0, 2, 3.5)
    return cup + sleeve + lid + place(path(things.HEART, "#FFF6E3"), 42, 52, 0.2)


def _bundle(level):
    """Lies flat under the piece. The thicker, the darker, with a dog-ear for each sheet; whoever sleeps below shows
    through, so that one knows where to dig."""
    paper, thickness = ("#FFF1F4", "#F6C6D4", "#E294AE")[level - 1], (0.4, 0.5, 0.6)[level - 1]
    rim, print_ = mix(paper, "#2C3658", 0.5), mix(paper, "#2C3658", 0.22)
    sheet = rect(2, 2, 100, 100 - 2 * level, 5, paper, opacity=thickness) + tag(
        "rect", x=1, y=1, width=102, height=102, rx=6, fill="none", stroke=rim, stroke_width=2
    )
    words = line("".join(f"M9 {y}H95" for y in range(12, 100, 16)), print_, 3.5, stroke_dasharray="22 7 12 7")
    string = line("M8 8L96 96M96 8L8 96", RED.line, 9) + line("M8 8L96 96M96 8L8 96", RED.base, 5) if level == 3 else ""
    corners = ("M2 2H24L2 24Z", "M102 2V24L80 2Z", "M2 98V76L24 98Z")[:level]
    return sheet + words + string + "".join(solid(corner, YELLOW, 0, 0, 1.5) for corner in corners)


for _level in (1, 2, 3):

    @picture(f"ui/P_Bundle{_level}", 104, 104)
    def bundle(level=_level):
        return _bundle(level)


def _bars(colour, width):
    d = "M8 8L96 96M96 8L8 96"
    return line(d, colour.line, width + 7) + line(d, colour.base, width) + line(d, colour.light, width * 0.35)


@picture("ui/P_Locker1", 104, 104)
def one_lock():
    frame = tag(
        "rect",
        x=4,
        y=4,
        width=96,
        height=96,
        rx=16,
        fill="#DDE6F5",
        fill_opacity=0.08,
        stroke=things.STEEL.line,
        stroke_width=7,
    )
    return (
        frame
        + tag("rect", x=4, y=4, width=96, height=96, rx=16, fill="none", stroke=things.STEEL.base, stroke_width=3)
        + place(things.lock(), 60, 56, 0.44)
    )


@picture("ui/P_Locker2", 104, 104)
def two_locks():
    return _bars(things.STEEL, 8) + one_lock()


@picture("ui/P_Turf", 104, 104)
def turf():
    """Joins with its neighbours into one lawn."""
    ground = rect(0, 0, 104, 104, 0, "#84CC58") + rect(3, 3, 98, 98, 16, "#93D867")
    blades = "".join(
        line(f"M{x - 5} {y - 8}L{x} {y}L{x + 1} {y - 11}M{x} {y}L{x + 7} {y - 8}", "#5FA83C", 3.4)
        for x, y in ((22, 28), (76, 34), (48, 62), (18, 84), (84, 88))
    )
    return (
        ground
        + blades
        + "".join(circle(x, y, 4.6, "#FFFFFF") + circle(x, y, 2, "#FFD84D") for x, y in ((46, 24), (80, 64), (28, 58)))
    )


def _buried(w, h, look, size):
    """Seen from above: asleep in a sleeping bag below the papers, on a mat whose colour and edge show through them."""
    ground = rect(1, 1, w - 2, h - 2, 22, "#0B5A6B") + rect(9, 9, w - 18, h - 18, 16, "#2FB5B0")
    cloth = folk.tone(look.colour)
    bag = solid(box(w / 2 - 62, 74, 124, h - 90, 46), cloth, 8, 4, 4) + line(
        f"M{w / 2} 130V{h - 34}", cloth.line, 4, stroke_dasharray="3 9"
    )
    head = place(folk.head(look) + folk.face(look, "asleep") + folk.hair(look), w / 2 + 2, 143, size)
    return (
        ground
        + bag
        + head
        + line(f"M{w / 2 - 60} 134Q{w / 2} 154 {w / 2 + 60} 134", cloth.line, 14)
        + line(f"M{w / 2 - 60} 134Q{w / 2} 154 {w / 2 + 60} 134", cloth.light, 7)
    )


@picture("ui/P_Char22_1", 220, 220)
def buried_short():
    return _buried(220, 220, folk.BENNO, 0.33)


@picture("ui/P_Char23_1", 220, 331)
def buried_long():
    return _buried(220, 331, folk.IDA, 0.33)


@picture("ui/Board_popup_recomitemitem", 118, 96)
def small_card():
    return board(1, 1, 116, 94, 18, Tone("#D6F1FD", "#8FD3F4", "#5FAFDB", BLUE.line), BLUE, 4, 3)


@picture("ui/text_stage_pleasewait", 500, 90)
def wait():
    dots = "".join(circle(x, 45, 8, "#FFFFFF") for x in (130, 160, 190, 310, 340, 370))
    return dots + sticker(emblems.hourglass, 207, 2, 86)


@picture("product_icon/1000", 96, 96)
def notebook():
    from kit.pieces import diary

    return place(diary(), 2, 2, 0.88)


@picture("product_icon/1001", 96, 96)
def mug():
    from kit.pieces import cup

    return place(cup(), 2, 2, 0.88)


@picture("ui/flow_arrow", 40, 28)
def flow_arrow():
    """Between two cells whose pieces don't fall down; this one points down."""
    return line("M7 7L20 19L33 7", "#3B4A7A", 12) + line("M7 7L20 19L33 7", "#FFFFFF", 6)


@picture("ui/portal_bead", 30, 30)
def portal_bead():
    """White, for the game gives each pair its colour."""
    return circle(15, 15, 13, "#2C3658") + circle(15, 15, 10, "#FFFFFF") + circle(12, 11, 3, "#FFFFFF", opacity=0.8)
