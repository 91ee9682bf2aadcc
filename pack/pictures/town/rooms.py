"""Places that people go into, seen from above without a roof: offices, the café's terrace, the food stall."""
from kit import emblems, food, things
from kit.isometric import *
from kit.props import portrait, prop
from pictures.town import furniture

OFFICE, TERRACE, YARD = 14, 12, 13  # cells along a side; each is drawn from its uppermost cell on
WALL_HIGH, WALL_THICK, PARAPET = 124, 0.35, 20
OFFICE_DOOR = 6.5, 9.5  # the gap in the left parapet


def room(name, side, up):
    return prop(name, left=32 * side + 24, right=32 * side + 24, up=up, down=32 * side)


def area(u, v, a, b, fill, **more):
    return path(shape((u, v), (u + a, v), (u + a, v + b), (u, v + b)), fill, **more)


def planks(side, tone):
    """Along u, in three shades."""
    shades = tone.light, mix(tone.light, tone.base, 0.35), mix(tone.light, tone.base, 0.6)
    boards = ""
    for v in range(side):
        ends = [0, *range(1 + v * 3 % 4, side, 4), side]
        for k, (first, last) in enumerate(zip(ends, ends[1:])):
            boards += area(
                first - 0.5, v - 0.5, last - first, 1, shades[(v + 2 * k) % 3], stroke=tone.base, stroke_width=1.6
            )
    return boards


def tiles(side, one, other):
    squares = ((u, v) for u in range(side) for v in range(side) if (u + v) % 2)
    return area(-0.5, -0.5, side, side, one) + "".join(area(u - 0.5, v - 0.5, 1, 1, other) for u, v in squares)


def edge(side, colour):
    return area(-0.5, -0.5, side, side, "none", stroke=colour, stroke_width=5, stroke_linejoin="round")


def rug(u, v, a, b, tone):
    return area(u, v, a, b, tone.base, stroke=tone.dark, stroke_width=3) + area(
        u + 0.35, v + 0.35, a - 0.7, b - 0.7, "none", stroke=tone.light, stroke_width=4
    )


# What hangs on the walls of an office, by the distance from the wall's left end


def poster(x, thing, tone):
    return rect(x, 22, 44, 54, 3, tone.line) + rect(x + 3, 25, 38, 48, 2, tone.light) + icon(thing, x + 5, 32, 34)


def whiteboard(x):
    board = rect(x, 16, 112, 68, 4, IRON.base) + rect(x + 4, 20, 104, 60, 2, "#FFFFFF")
    curve = line(f"M{x + 12} 70l16 -14l12 8l24 -32", RED.base, 3.5)
    notes = ((74, 26, YELLOW), (90, 32, GREEN), (76, 46, BLUE), (91, 54, ORANGE))
    return board + curve + "".join(rect(x + dx, y, 12, 13, 1, tone.light) for dx, y, tone in notes)


def wall_clock(x):
    dial = circle(x, 40, 17, "#FFFFFF", stroke=IRON.dark, stroke_width=4)
    return dial + line(f"M{x} 30V40l7 5", IRON.line, 2.8)


def shelves(x):
    case = rect(x, 34, 76, WALL_HIGH - 34, 3, TIMBER.line) + rect(x + 4, 38, 68, WALL_HIGH - 42, 1, TIMBER.dark)
    for row, y in enumerate((62, 90, 118)):
        for k in range(6 - row % 2 * 2):
            tall = 16 + (k * 5 + row * 3) % 7
            case += rect(x + 7 + 10.5 * k, y - tall, 9, tall, 1, PIECES[(k + 2 * row) % 6].base)
        case += rect(x + 2, y, 72, 4, 0, TIMBER.light)
    return case


def office_walls(tone, trim):
    length, near = OFFICE * 32, -0.5 - WALL_THICK
    skirt = rect(2, WALL_HIGH - 30, length - 4, 28, 0, trim.light, opacity=0.55) + rect(
        2, WALL_HIGH - 32, length - 4, 4, 0, trim.base
    )

    def panes(*lefts):
        return "".join(window(x, 18, 70, 60, tone.line) for x in lefts)

    on_the_left = (
        skirt
        + panes(22, 152, 282)
        + poster(100, emblems.light_bulb, BLUE)
        + poster(230, things.trophy, PURPLE)
        + wall_clock(398)
    )
    on_the_right = skirt + shelves(16) + panes(108, 366) + whiteboard(240) + poster(187, things.rocket, ORANGE)
    left = Box(near, -0.5, WALL_THICK, OFFICE, 0, WALL_HIGH, tone)
    right = Box(-0.5, near, OFFICE, WALL_THICK, 0, WALL_HIGH, tone)
    far, z = OFFICE - 0.5, WALL_HIGH
    crown = shape((near, near, z), (far, near, z), (far, -0.5, z), (-0.5, -0.5, z), (-0.5, far, z), (near, far, z))
    name = spot(
        -0.6,
        -0.6,
        z,
        circle(0, -34, 40, "#FFFFFF", stroke=trim.line, stroke_width=4) + icon(emblems.light_bulb, -29, -63, 58),
    )
    return right.walls(on_the_right) + left.walls("", on_the_left) + face(crown, trim.base, trim.line) + name


def office(floor, tone, trim, mat):
    return floor + rug(8.2, 0.4, 4.6, 4.4, mat) + area(6.9, 12.2, 2.2, 1.1, trim.base) + office_walls(tone, trim)


def parapet(tone, trim):
    """The two walls that would hide the room, cut off low."""
    far, (gap, end) = OFFICE - 0.5, OFFICE_DOOR

    def piece(u, v, a, b):
        return block(u, v, a, b, 0, PARAPET, tone, top=trim.base)

    left = piece(-0.5, far, gap + 0.5, WALL_THICK)
    return left + piece(far, -0.5, WALL_THICK, OFFICE) + piece(end, far, far - end + WALL_THICK, WALL_THICK)


@room("office", OFFICE, 226)
def first_office():
    return office(planks(OFFICE, Tone("#F9E3BC", "#E6C18A", "", "")), PLASTER, BLUE, ROSE)


@room("studio", OFFICE, 226)
def studio():
    return office(tiles(OFFICE, "#F1F5FC", "#DFE7F6"), MINT, ORANGE, Tone("#FFEB9A", "#FFD76B", "#DDA53C", ""))


room("office_front", OFFICE, 2)(lambda: parapet(PLASTER, BLUE))
room("studio_front", OFFICE, 2)(lambda: parapet(MINT, ORANGE))


@room("terrace", TERRACE, 24)
def terrace():
    return planks(TERRACE, Tone("#EFC79A", "#CF9A62", "", "")) + edge(TERRACE, TIMBER.dark)


@room("yard", YARD, 24)
def yard():
    return tiles(YARD, "#F3DCC2", "#EBCDAE") + edge(YARD, "#B98C62")


@room("lit_yard", YARD, 24)
def lit_yard():
    """Lies on the yard and fades out: a pool of light at night, a shadow while the stall is closed."""
    fading = ball(("#FFFFFF", 0, 1), ("#FFFFFF", 0.5, 0.9), ("#FFFFFF", 1, 0), x=0.5, y=0.5, r=0.5)
    return group(
        yard(), mask=Defined(f'<mask id="ID">{ellipse(0, 16 * YARD - 16, 29 * YARD, 14.5 * YARD, fading)}</mask>')
    )


def lantern(u, z):
    return spot(u, 0.9, z, line("M0 -14V4", IRON.line, 2.5) + icon(emblems.lantern, -19, 0, 38))


def stall_roof(z):
    """Striped cloth that falls towards the guests."""
    width, strips = 0.6, ""
    for k in range(9):
        u = -2.7 + k * width
        cloth = "#FFFFFF" if k % 2 else RED.base
        strips += path(shape((u, -1.5, z + 26), (u + width, -1.5, z + 26), (u + width, 0.9, z), (u, 0.9, z)), cloth)
    rim = shape((-2.7, -1.5, z + 26), (2.7, -1.5, z + 26), (2.7, 0.9, z), (-2.7, 0.9, z))
    return strips + face(rim, "none", RED.line) + on_left(-2.7, 0.9, z, awning(0, 2, 5.4 * 32, RED, 13, 9))


@prop("stall", left=256, right=150, up=310, down=64, object_id="pocha_base")
def stall():
    """The cook stands behind it. The game lets it steam 254 from the left of its picture, and 160 above the lower edge."""
    roof, top = 212, 46

    def pole(u, v):
        ends = (u, v, 0), (u, v, roof)
        return stroke(TIMBER.line, 8, *ends) + stroke(TIMBER.base, 3.5, *ends)

    boards = "".join(line(f"M{x} 4V{top - 4}", TIMBER.dark, 2, opacity=0.6) for x in range(20, 160, 20))
    cloth = rect(46, 3, 68, 32, 3, RED.base, stroke=RED.line, stroke_width=2) + icon(food.noodles, 66, 5, 28)
    cart = ground_shade(-2.3, -0.5, 4.4, 1) + block(-2.5, -0.55, 5, 1.1, 0, top, TIMBER, boards + cloth)
    pot = drum(21, top, top + 24, STONE, "#F0774F")
    dishes = "".join(
        furniture.on_top(u, 0.1, dish, 28, top)
        for u, dish in ((-1.9, food.oden), (-1.1, food.dumpling), (1.9, food.fish_cake))
    )
    front = pole(-2.45, 0.5) + pole(2.45, 0.5) + lantern(-2.2, roof - 30) + lantern(2.5, roof - 30)
    return cart + dishes + pot + front + stall_roof(roof)


def furnished(draw, desks):
    """Only for the portrait: the map has its own furniture."""
    rows = ((u, v) for u in (3, 9) for v in (3, 7, 11))
    return draw() + "".join(spot(u, v, 0, furniture.desks(desks, *furniture.CLUTTER[v % 4]), 1.5) for u, v in rows)


portrait("stall", lambda: place(stall(), -8), 0.8, 246)
portrait("office", lambda: furnished(first_office, TIMBER) + parapet(PLASTER, BLUE), 0.32, 118)
portrait("studio", lambda: furnished(studio, STONE) + parapet(MINT, ORANGE), 0.32, 118)


@picture("ui/town/coins", 130, 130)
def coins():
    """In a building's bubble."""
    return place(things.coin(), 0, 22, 0.86) + place(things.coin(), 34, 0, 0.96)
