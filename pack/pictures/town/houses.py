"""Houses of the town, each on a lot of 9 x 9 cells, and smaller things on 3 x 3."""
from kit import scenery as town
from kit import things
from kit.isometric import *
from pictures.puzzle import pieces

STONE = Tone("#F4F6FF", "#D9E0F7", "#A9B3DC", "#4A5690")
PEACH = Tone("#FFEBD2", "#FAD3A8", "#DDA76E", "#8A5A34")
ROSE = Tone("#FFE9EC", "#FAC6CD", "#DF96A2", "#8F4656")
MINT = Tone("#F0FCF1", "#C6EBD2", "#8FC7A6", "#3F7A63")
CREAM = Tone("#FFFDF4", "#FFEFD0", "#E3C08C", "#7A5228")
LOT_W, LOT_H, TOP = 576, 640, 352  # of a picture; the lot's upper corner lies at (288, TOP)


def lot(inner):
    return place(inner, LOT_W / 2, TOP)


def sign(u, v, z, thing, size=0.8):
    x, y = at(u, v, z)
    post = line(f"M{x - 18} {y + 4}V{y - 16}M{x + 18} {y + 4}V{y - 16}", "#3C486B", 6)
    return (
        post
        + circle(x, y - 50 * size, 54 * size, "#FFFFFF", stroke="#3C486B", stroke_width=4)
        + place(thing, x - 38 * size, y - 88 * size, 0.74 * size)
    )


def headquarters():
    body = Box(1.6, 1.6, 6, 6, 0, 236, STONE)
    entry = (
        rect(70, 168, 52, 68, 5, STONE.line)
        + rect(74, 172, 21, 64, 2, GLASS)
        + rect(97, 172, 21, 64, 2, GLASS)
        + awning(62, 160, 68, ORANGE, 16, 5)
    )
    left = (
        windows(192, 3, 5, STONE.line)
        + window(14, 174, 34, 34, STONE.line)
        + window(144, 174, 34, 34, STONE.line)
        + entry
    )
    right = windows(192, 3, 5, STONE.line) + "".join(window(x, 174, 34, 34, STONE.line) for x in (18, 79, 140))
    penthouse = Box(2.6, 2.4, 2.2, 2.2, 250, 286, PEACH)
    return lot(
        ground_shade(1.4, 1.6, 6.4, 6.6)
        + body.walls(left, right)
        + body.flat_roof()
        + penthouse.walls(windows(70, 1, 2, PEACH.line, 8, 0, 20, 20))
        + penthouse.flat_roof()
        + sign(6, 6, 250, things.plain_star(), 0.9)
    )


def flats():
    body = Box(2, 2, 5, 5, 0, 204, PEACH)
    balcony = "".join(
        rect(x - 4, y, 30, 13, 3, PEACH.line) + rect(x - 2, y + 2, 26, 9, 2, "#FFFFFF")
        for x in (14.4, 123.6)
        for y in (44, 88, 132)
    )
    left = (
        windows(160, 3, 4, PEACH.line)
        + balcony
        + door(66, 156, 28, 48, PEACH.line, "#B4723A")
        + awning(58, 150, 44, BLUE, 12, 4)
    )
    right = windows(160, 4, 4, PEACH.line)
    tank = Box(3, 3, 1.4, 1.4, 218, 244, MINT)
    return lot(
        ground_shade(1.8, 2, 5.4, 5.6) + body.walls(left, right) + body.flat_roof(ROSE) + tank.walls() + tank.top()
    )


def shop_house(tone, wall, thing):
    body = Box(1.8, 1.8, 5.6, 5.6, 0, 104, wall)
    left = window(12, 40, 92, 46, wall.line) + door(118, 38, 40, 66, wall.line) + awning(6, 26, 162, tone, 20, 8)
    right = window(16, 40, 66, 46, wall.line) + window(98, 40, 66, 46, wall.line) + awning(8, 26, 162, tone, 20, 8)
    plants = place(town.bush(0, 0, 0.42), *at(2.6, 7.7)) + place(
        town.bush(0, 0, 0.42, town.LEAVES, 4, "#FF9CCB"), *at(7.7, 4.4)
    )
    return lot(
        ground_shade(1.6, 1.8, 6, 6)
        + body.walls(left, right)
        + body.flat_roof(tone)
        + sign(4.6, 4.6, 112, thing, 1.15)
        + plants
    )


def cottage(wall, roof):
    body = Box(2, 2.2, 5, 4.6, 0, 78, wall)
    left = (
        window(14, 22, 34, 30, wall.line)
        + door(64, 20, 32, 58, wall.line, "#B4723A")
        + window(112, 22, 34, 30, wall.line)
    )
    right = window(18, 22, 38, 30, wall.line) + window(90, 22, 38, 30, wall.line)
    chimney = Box(3, 3.2, 0.7, 0.7, 110, 178, CREAM)
    fence = "".join(
        solid(box(x - 4, y - 26, 8, 27, 3), CREAM, 0, 0, 2.5)
        for k in range(9)
        if k not in (4, 5)
        for x, y in [at(0.9 + k * 0.85, 8.1)]
    )
    rail = "".join(
        line("M{:.1f} {:.1f}L{:.1f} {:.1f}".format(*at(a, 8.1, 16), *at(b, 8.1, 16)), colour, width)
        for a, b in ((0.9, 3.5), (6, 7.7))
        for colour, width in ((CREAM.line, 8), (CREAM.light, 4))
    )
    path_way = path(shape((4.2, 6.8), (5, 6.8), (5, 8.8), (4.2, 8.8)), "#F1DFB4", stroke="#CDBA8E", stroke_width=2)
    green = place(town.bush(0, 0, 0.5, town.LEAVES, 4, "#FFFFFF"), *at(2.3, 7.4)) + place(
        town.bush(0, 0, 0.45, town.DARK_LEAVES), *at(7.6, 5.6)
    )
    return lot(
        path_way
        + ground_shade(1.8, 2.2, 5.4, 5)
        + chimney.walls()
        + chimney.top()
        + body.walls(left, right)
        + body.gable(76, roof)
        + rail
        + fence
        + green
    )


def tower():
    """All glass, the tallest in town."""
    tone = Tone("#C9F1FF", "#86D0F0", "#4B9CCB", "#1F5A85")
    body = Box(2, 2, 5, 5, 0, 262, tone)
    grid = "".join(line(f"M{x} 0V262", "#FFFFFF", 3, opacity=0.75) for x in (40, 80, 120)) + "".join(
        line(f"M0 {y}H160", "#FFFFFF", 3, opacity=0.75) for y in range(32, 230, 33)
    )
    shine = path("M20 262L90 0H122L52 262Z", "#FFFFFF", opacity=0.28)
    entry = (
        rect(52, 214, 56, 48, 4, tone.line) + rect(56, 218, 23, 44, 2, "#FFFFFF") + rect(81, 218, 23, 44, 2, "#FFFFFF")
    )
    upper = Box(2.9, 2.9, 3.2, 3.2, 276, 318, tone)
    return lot(
        ground_shade(1.8, 2, 5.4, 5.6)
        + body.walls(grid + shine + entry, grid)
        + body.flat_roof(STONE)
        + upper.walls(line("M0 21H102", "#FFFFFF", 3, opacity=0.75), line("M0 21H102", "#FFFFFF", 3, opacity=0.75))
        + upper.flat_roof(STONE)
    )


def bank():
    body = Box(2, 2, 5.4, 5, 14, 128, CREAM)
    steps = Box(1.6, 1.6, 6.4, 6.2, 0, 7, STONE), Box(1.8, 1.8, 6, 5.7, 7, 14, STONE)
    columns = "".join(
        rect(x, 10, 15, 104, 3, CREAM.line)
        + rect(x + 2.5, 12, 10, 100, 2, across("#FFFFFF", "#F3E3C4"))
        + rect(x - 3, 6, 21, 8, 2, CREAM.line)
        for x in (8, 48, 110, 148)
    )
    left = rect(0, 0, 173, 114, 0, "#E9CFA0") + columns + door(70, 44, 34, 70, CREAM.line, "#B4723A")
    right = "".join(window(x, 30, 26, 46, CREAM.line) for x in (18, 67, 116))
    base = "".join(step.walls() + step.top() for step in steps)
    return lot(
        ground_shade(1.4, 1.6, 6.8, 6.6)
        + base
        + body.walls(left, right)
        + body.flat_roof(GOLD)
        + sign(4.6, 4.4, 136, things.coin(), 1.1)
    )


def brick_house():
    brick = Tone("#F2A78C", "#DE7D62", "#B4553F", "#6E2C20")
    body = Box(2, 2, 5.2, 5, 0, 162, brick)
    courses = "".join(
        line(f"M{x} {y}h14", brick.dark, 2.5, opacity=0.5)
        for x, y in ((6, 12), (120, 60), (66, 104), (140, 148), (20, 150), (88, 14))
    )
    left = (
        courses
        + windows(166, 2, 4, brick.line)
        + door(70, 108, 32, 54, brick.line, "#3C6E71")
        + awning(62, 102, 48, GREEN, 12, 4)
        + window(16, 114, 30, 28, brick.line)
        + window(122, 114, 30, 28, brick.line)
    )
    right = courses + windows(160, 3, 4, brick.line)
    garden = "".join(
        place(town.bush(0, 0, size, tone, 4, flower), *at(u, v, 176))
        for u, v, size, tone, flower in (
            (3.2, 3.2, 0.5, town.DARK_LEAVES, ""),
            (5.6, 3.4, 0.45, town.LEAVES, "#FFFFFF"),
            (3.4, 5.6, 0.45, town.LEAVES, "#FF9CCB"),
        )
    )
    return lot(ground_shade(1.8, 2, 5.6, 5.6) + body.walls(left, right) + body.flat_roof(CREAM) + garden)


def kiosk():
    """Ice cream, and two parasols."""
    import pictures.common.icons as icons

    body = Box(2, 1.6, 3.4, 3.2, 0, 72, ROSE)
    left = window(12, 24, 64, 28, ROSE.line) + awning(4, 14, 102, RED, 18, 6)

    def parasol(u, v, tone):
        x, y = at(u, v)
        parts = "".join(
            path(
                f"M0 -92L{-46 + 23 * k} -60Q{-34.5 + 23 * k} -52 {-23 + 23 * k} -60Z",
                "#FFFFFF" if k % 2 else tone.base,
                stroke=tone.line,
                stroke_width=3,
                stroke_linejoin="round",
            )
            for k in range(4)
        )
        table = ellipse(0, -22, 26, 12, CREAM.line) + ellipse(0, -24, 25, 11, CREAM.base)
        return place(
            ellipse(0, 2, 34, 15, SHADOW, opacity=0.2)
            + line("M0 0V-84", CREAM.line, 6)
            + table
            + line("M0 -26V-84", CREAM.line, 5)
            + parts,
            x,
            y,
        )

    floor = path(shape((1, 1), (8.2, 1), (8.2, 8.2), (1, 8.2)), "#EEE5D5", stroke="#CDBFA6", stroke_width=4)
    return lot(
        floor
        + ground_shade(1.8, 1.7, 3.7, 3.6)
        + body.walls(left, window(20, 24, 58, 28, ROSE.line) + awning(4, 14, 94, RED, 18, 6))
        + body.flat_roof(ROSE)
        + sign(3.6, 3.2, 82, icons.cone(), 0.95)
        + parasol(6.9, 3, BLUE)
        + parasol(3, 7, ORANGE)
        + parasol(6.9, 6.9, GREEN)
    )


# In the order of the map's tiles; maps/town.txt names them by letters.
LOTS = (
    headquarters, flats, lambda: shop_house(ORANGE, CREAM, pieces.cup()), lambda: shop_house(BLUE, ROSE, pieces.diary()),
    lambda: cottage(CREAM, RED), lambda: cottage(MINT, BLUE), lambda: cottage(ROSE, PURPLE), lambda: shop_house(GREEN, MINT, pieces.plant()),
    tower, bank, brick_house, kiosk,
)  # fmt: skip


@picture("map/houses", 4 * LOT_W, 3 * LOT_H)
def houses():
    return "".join(
        tag("svg", draw(), x=i % 4 * LOT_W, y=i // 4 * LOT_H, width=LOT_W, height=LOT_H, viewBox=f"0 0 {LOT_W} {LOT_H}")
        for i, draw in enumerate(LOTS)
    )


def bench():
    wood = Tone("#F3C58C", "#D49C5B", "#A56D36", "#5F3815")
    seat, back = Box(-0.9, -0.25, 1.8, 0.55, 14, 19, wood), Box(-0.9, -0.35, 1.8, 0.12, 20, 40, wood)
    legs = "".join(Box(u, -0.1, 0.14, 0.3, 0, 14, town.BARK).walls() for u in (-0.75, 0.6))
    return ground_shade(-0.9, -0.3, 1.8, 0.6) + legs + back.walls() + back.top() + seat.walls() + seat.top()


def fountain():
    stone = Tone("#FFFFFF", "#DCE3F2", "#A3AFCB", "#56628A")

    def basin(y, rx, h):
        ry = rx / 2
        wall = f"M{-rx} {y}V{y + h}A{rx} {ry} 0 0 0 {rx} {y + h}V{y}Z"
        return (
            face(wall, across(stone.light, stone.base, stone.dark), stone.line)
            + ellipse(0, y, rx, ry, stone.light, stroke=stone.line, stroke_width=EDGE)
            + ellipse(0, y + 2, rx - 9, ry - 5, "#66CFF2", stroke=stone.line, stroke_width=2.5)
        )

    jets = line("M0 -70Q-24 -104 -36 -46M0 -70Q24 -104 36 -46M0 -66V-104", "#FFFFFF", 8) + line(
        "M0 -70Q-24 -104 -36 -46M0 -70Q24 -104 36 -46M0 -66V-104", "#8EDCF8", 4
    )
    return (
        ellipse(0, 16, 92, 44, SHADOW, opacity=0.2)
        + basin(-8, 84, 18)
        + solid(box(-9, -46, 18, 40, 5), stone, 0, 0, 3)
        + basin(-50, 40, 10)
        + jets
    )


def post_box():
    return (
        ellipse(0, 2, 20, 9, SHADOW, opacity=0.2)
        + solid(box(-17, -62, 34, 64, 14), RED, 5, 3, 3)
        + rect(-10, -44, 20, 5, 2, RED.line)
        + place(path(things.HEART, "#FFF6E3"), -8, -32, 0.16)
    )


SMALL = (
    lambda: town.tree(0, 0, 0.74, town.LEAVES, 4.5), lambda: town.pine(0, 0, 0.78, town.DARK_LEAVES, 4.5), lambda: town.bush(0, 4, 0.66, town.LEAVES, 4.5, "#FF9CCB"), lambda: town.lamp(-28, 112, 0.8, 4.5),
    bench, fountain, post_box, lambda: town.tree(0, 0, 0.7, Tone("#FFC9DC", "#F79BBB", "#D46C93", "#93415F"), 4.5),
)  # fmt: skip


@picture("map/things", 4 * 192, 2 * 384)
def small_things():
    """Each stands 208 below its upper edge. With the room below it, things hang as low as houses do, and both cover each other rightly."""
    return "".join(
        tag("svg", place(draw(), 96, 208), x=i % 4 * 192, y=i // 4 * 384, width=192, height=384, viewBox="0 0 192 384")
        for i, draw in enumerate(SMALL)
    )
