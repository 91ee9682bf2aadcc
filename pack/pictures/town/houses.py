"""Houses of the town, each in the middle of a lot of 9 x 9 cells. The door is in the middle of the left wall."""
from kit import scenery, things
from kit.isometric import *
from kit.props import portrait, prop
from pictures.common import icons
from kit import pieces

HALF = 3.3  # cells from the middle to a wall
WALL = 2 * HALF * 32  # its length on the screen
GROUND_FLOOR, STOREY = 172, 74  # a person is 136 high
DOOR_W, DOOR_H = 62, 130
OAK = "#B4723A"


def house(name, up):
    return prop(name, left=250, right=250, up=up, down=128)


def body(high, tone):
    return Box(-HALF, -HALF, 2 * HALF, 2 * HALF, 0, high, tone)


def shade():
    return ground_shade(-HALF - 0.1, -HALF, 2 * HALF + 0.3, 2 * HALF + 0.3)


def entrance(high, edge, leaf=GLASS):
    """On a wall of this height."""
    x, y = (WALL - DOOR_W) / 2, high - DOOR_H
    frame = rect(x, y, DOOR_W, DOOR_H, 5, edge) + rect(x + 4, y + 4, DOOR_W - 8, DOOR_H - 4, 3, leaf)
    if leaf is GLASS:
        return frame + line(f"M{WALL / 2} {y + 5}V{high}", edge, 3) + rect(x + 4, y + 72, DOOR_W - 8, 5, 0, edge)
    panel = rect(x + 13, y + 74, 36, 44, 3, SHADOW, opacity=0.16)
    return frame + window(x + 14, y + 16, 34, 40, edge) + panel + circle(x + 51, y + 68, 4, YELLOW.base)


def low_windows(high, edge, lefts, w=44, h=62):
    return "".join(window(x, high - 112, w, h, edge) for x in lefts)


def storeys(count, edge):
    return windows(WALL, count, 4, edge, 20, STOREY, 30, 44)


def sign(z, thing, size=1.3, u=0.6, v=0.6):
    posts = line("M-18 4V-16M18 4V-16", IRON.dark, 6)
    plate = circle(0, -50, 54, "#FFFFFF", stroke=IRON.dark, stroke_width=3.5)
    return spot(u, v, z, posts + plate + place(thing, -38, -88, 0.74), size)


def shrub(u, v, z=0, flowers="", size=0.52):
    return spot(u, v, z, scenery.bush(0, 0, size, scenery.LEAVES, 5, flowers))


def tenement(tone, count, cloth, leaf, extra=""):
    """The walls of a house with some storeys over its ground floor."""
    high = GROUND_FLOOR + count * STOREY
    ledge = rect(0, high - GROUND_FLOOR, WALL, 7, 0, tone.dark)
    front = entrance(high, tone.line, leaf) + awning(WALL / 2 - 42, high - 152, 84, cloth, 16, 5)
    upper = extra + storeys(count, tone.line) + ledge
    left = upper + low_windows(high, tone.line, (12, 155)) + front
    walls = body(high, tone)
    return walls, shade() + walls.walls(left, upper + low_windows(high, tone.line, (18, 84, 150)))


@house("headquarters", 500)
def headquarters():
    walls, drawn = tenement(STONE, 2, ORANGE, GLASS)
    penthouse = Box(-2.4, -2.6, 2.2, 2.2, walls.high + 14, walls.high + 56, PEACH)
    on_top = penthouse.walls(windows(70, 1, 2, PEACH.line, 10, 0, 20, 22)) + penthouse.flat_roof()
    return drawn + walls.flat_roof() + on_top + sign(walls.high + 14, things.plain_star(), 1.1, 1.6, 1.6)


@house("flats", 460)
def flats():
    walls, drawn = tenement(PEACH, 2, BLUE, OAK)
    tank = spot(-1.2, -1.2, walls.high + 14, drum(40, 0, 40, MINT))
    return drawn + walls.flat_roof(ROSE) + tank


@house("brick_house", 390)
def brick_house():
    bricks = ((6, 10), (120, 78), (60, 72), (186, 100), (24, 226), (88, 12), (160, 218))
    courses = "".join(line(f"M{x} {y}h16", BRICK.dark, 3, opacity=0.5) for x, y in bricks)
    walls, drawn = tenement(BRICK, 1, GREEN, "#3C6E71", courses)
    z = walls.high + 14
    garden = shrub(-1.6, -1.6, z) + shrub(1.4, -1.4, z, "#FFFFFF") + shrub(-1.4, 1.4, z, "#FF9CCB")
    return drawn + walls.flat_roof(PLASTER) + garden


@house("tower", 540)
def tower():
    """All glass, the tallest in town."""
    tone, high = Tone("#C9F1FF", "#86D0F0", "#4B9CCB", "#1F5A85"), 380
    bars = "".join(f"M{WALL * k / 4} 0V{high}" for k in (1, 2, 3)) + "".join(
        f"M0 {y}H{WALL}" for y in range(48, high - DOOR_H, 48)
    )
    grid = line(bars, "#FFFFFF", 3, opacity=0.75)
    shine = path(f"M20 {high}L120 0H162L62 {high}Z", "#FFFFFF", opacity=0.28)
    walls, upper = body(high, tone), Box(-2, -2, 4, 4, high + 14, high + 66, tone)
    band = line("M0 26H128", "#FFFFFF", 3, opacity=0.75)
    lower = walls.walls(grid + shine + entrance(high, tone.line), grid) + walls.flat_roof(STONE)
    return shade() + lower + upper.walls(band, band) + upper.flat_roof(STONE)


@house("bank", 350)
def bank():
    high = 200

    def column(x):
        shaft = rect(x, 12, 20, high - 12, 3, PLASTER.line) + rect(
            x + 3, 14, 14, high - 16, 2, across("#FFFFFF", "#F3E3C4")
        )
        return shaft + rect(x - 4, 6, 28, 10, 2, PLASTER.line) + rect(x - 4, high - 10, 28, 10, 2, PLASTER.line)

    hall = rect(2, 2, WALL - 4, high - 4, 0, "#E9CFA0")
    left = hall + "".join(column(x) for x in (8, 42, 149, 183)) + entrance(high, PLASTER.line, OAK)
    right = "".join(window(x, 50, 36, 96, PLASTER.line) for x in (24, 88, 152))
    walls = body(high, PLASTER)
    return shade() + walls.walls(left, right) + walls.flat_roof(GOLD) + sign(high + 12, things.coin())


def shop(tone, wall, thing):
    high = 190
    cloth = awning(4, 22, WALL - 8, tone, 24, 9)
    left = low_windows(high, wall.line, (9, 146), 56, 78) + entrance(high, wall.line) + cloth
    right = low_windows(high, wall.line, (14, 112), 86, 78) + cloth
    walls = body(high, wall)
    green = shrub(-2.4, 3.7) + shrub(3.7, 0.2, 0, "#FF9CCB")
    return shade() + walls.walls(left, right) + walls.flat_roof(tone) + sign(high + 12, thing) + green


@house("cafe", 340)
def cafe():
    return shop(ORANGE, PLASTER, pieces.cup())


@house("book_shop", 340)
def book_shop():
    return shop(BLUE, ROSE, pieces.diary())


@house("flower_shop", 340)
def flower_shop():
    return shop(GREEN, MINT, pieces.plant())


def cottage(wall, roof):
    high = 170
    walls = body(high, wall)
    left = low_windows(high, wall.line, (14, 153), 44, 54) + entrance(high, wall.line, OAK)
    right = low_windows(high, wall.line, (30, 130), 52, 54)
    attic = on_right(HALF, 0, high + 34, circle(0, 0, 19, wall.line) + circle(0, 0, 15.5, GLASS))
    chimney = block(-2, -1.4, 0.9, 0.9, high + 40, high + 122, PLASTER)
    green = shrub(-2.4, 3.7, 0, "#FFFFFF") + shrub(2.4, 3.7, 0, "#FF9CCB", 0.44) + shrub(3.7, -1.4)
    return shade() + chimney + walls.walls(left, right) + walls.gable(104, roof, 0.3) + attic + green


for _name, _wall, _roof in (("red", PLASTER, RED), ("blue", MINT, BLUE), ("violet", ROSE, PURPLE)):
    house(f"{_name}_cottage", 370)(lambda wall=_wall, roof=_roof: cottage(wall, roof))


@prop("kiosk", left=150, right=150, up=290, down=80)
def kiosk():
    """Ice cream over the counter."""
    high, side = 150, 122
    tubs = "".join(circle(26 + 23 * k, 92, 10, c, stroke=ROSE.line, stroke_width=2) for k, c in enumerate(FLAVOURS))
    hatch = window(10, 44, side - 20, 58, ROSE.line) + tubs + rect(4, 96, side - 8, 10, 3, ROSE.line)
    cloth = awning(2, 16, side - 4, RED, 20, 6)
    walls = Box(-1.9, -1.9, 3.8, 3.8, 0, high, ROSE)
    drawn = walls.walls(hatch + cloth, window(26, 50, 70, 46, ROSE.line) + cloth) + walls.flat_roof(ROSE)
    return ground_shade(-2, -1.9, 4.1, 4.1) + drawn + sign(high + 12, icons.cone(), 1.05, 0.3, 0.3)


FLAVOURS = "#FFB3C9", "#FFF3C4", "#A8693A", "#BDF0C8"

for _draw in (cafe, book_shop, flower_shop, bank):
    portrait(_draw.__name__, _draw, 0.62, 218)
portrait("kiosk", kiosk, 0.78, 232)
