"""Things that return in many pictures, each drawn in a box of 100 x 100."""
from math import cos, pi, sin

from kit.style import *


def rounded(points, r):
    """A polygon with soft corners."""
    d = ""
    for i, (x, y) in enumerate(points):
        (px, py), (nx, ny) = points[i - 1], points[(i + 1) % len(points)]
        back, on = ((px - x) ** 2 + (py - y) ** 2) ** 0.5, ((nx - x) ** 2 + (ny - y) ** 2) ** 0.5
        a, b = min(r / back, 0.5), min(r / on, 0.5)
        d += f"{'L' if d else 'M'}{x + (px - x) * a:.1f} {y + (py - y) * a:.1f}Q{x:.1f} {y:.1f} {x + (nx - x) * b:.1f} {y + (ny - y) * b:.1f}"
    return d + "Z"


def star_shape(x=50, y=53, r=48, depth=0.55, points=5, soft_r=9):
    corners = [(r if k % 2 == 0 else r * depth, pi * k / points - pi / 2) for k in range(2 * points)]
    return rounded([(x + far * cos(turn), y + far * sin(turn)) for far, turn in corners], soft_r)


HEART = "M50 92C22 72 5 55 5 34C5 17 17 8 29 8C39 8 46 14 50 21C54 14 61 8 71 8C83 8 95 17 95 34C95 55 78 72 50 92Z"


def heart(tone=RED):
    return solid(HEART, tone, 6) + glint(25, 29, 11, 6, -42)


def star(tone=YELLOW):
    face = circle(39, 52, 4, tone.line) + circle(61, 52, 4, tone.line) + line("M44 61Q50 67 56 61", tone.line, 3.5)
    return solid(star_shape(), tone, 6) + glint(42, 27, 3.5, 8, 22) + face


def plain_star(tone=YELLOW):
    return solid(star_shape(), tone, 6) + glint(42, 28, 3.5, 8, 22)


def coin(tone=YELLOW):
    rim = solid(oval(50, 50, 45, 45), tone, 6)
    well = circle(50, 48, 32, tone.dark) + circle(50, 49.5, 31, down(tone.base, tone.light))
    mark = place(
        path(star_shape(0, 0, 20, 0.55, 5, 4), tone.dark) + path(star_shape(0, -1.5, 20, 0.55, 5, 4), "#FFF8D6"), 50, 50
    )
    return rim + well + mark + glint(24, 25, 9, 4, -45)


def bolt(tone=YELLOW):
    return solid(rounded([(58, 3), (16, 57), (43, 57), (34, 97), (84, 38), (56, 38), (70, 3)], 6), tone, 5)


def energy_cell():
    cap = solid(box(34, 3, 32, 16, 5), STEEL, 3)
    body = solid(box(18, 13, 64, 84, 14), GREEN, 6)
    return cap + body + place(bolt(), 29, 33, 0.42) + glint(28, 30, 3.5, 9, 4)


def plus(tone=GREEN):
    return solid(
        "M38 14Q38 8 44 8H56Q62 8 62 14V38H86Q92 38 92 44V56Q92 62 86 62H62V86Q62 92 56 92H44Q38 92 38 86V62H14Q8 62 8 56V44Q8 38 14 38H38Z",
        tone,
        5,
    )


def cross(colour="#FFFFFF", under=None, width=15):
    d = "M30 30L70 70M70 30L30 70"
    return (place(line(d, under, width), 0, 4) if under else "") + line(d, colour, width)


def tick(tone=GREEN):
    d = "M17 54L41 77L84 24"
    return (
        line(d, tone.line, 25)
        + place(line(d, tone.dark, 18), 0, 1.5)
        + line(d, tone.base, 16)
        + place(line(d, tone.light, 5), -1.5, -4)
    )


def play(tone=GREEN):
    return solid(rounded([(20, 6), (92, 50), (20, 94)], 16), tone, 6) + glint(29, 32, 3.5, 9, 8)


def arrow(tone=GREEN):
    """Points right."""
    return solid(rounded([(6, 33), (46, 33), (46, 8), (95, 50), (46, 92), (46, 67), (6, 67)], 8), tone, 6)


def gear(tone=STEEL):
    teeth = []
    for k in range(8):
        for far, turn in ((34, -0.27), (46, -0.19), (46, 0.19), (34, 0.27)):
            teeth.append((50 + far * cos(pi * k / 4 + turn), 50 + far * sin(pi * k / 4 + turn)))
    hole = circle(50, 49, 16, tone.line) + circle(50, 50, 13, BLUE.dark)
    return solid(rounded(teeth, 4), tone, 6) + line("M29 40A24 24 0 0 1 45 26", "#FFFFFF", 4, opacity=0.8) + hole


def hammer():
    handle = solid(box(42, 34, 16, 64, 7), BROWN, 0, 0)
    head = solid("M16 12Q16 6 22 6H70Q92 6 95 34Q84 28 72 36H22Q16 36 16 30Z", STEEL, 6)
    band = rect(39, 6, 22, 30, 2, RED.line) + rect(42, 8, 16, 26, 1, RED.base)
    return place(handle + head + band, 15, -14, 1, 20)


def rocket(flames=1):
    """Stands upright, nose up."""
    fire = solid("M36 74Q30 90 50 104Q70 90 64 74Z", ORANGE, 0) + path("M43 76Q41 87 50 94Q59 87 57 76Z", "#FFF0A8")
    if flames > 1:
        side = solid("M0 0Q-5 12 6 22Q17 12 12 0Z", YELLOW, 0)
        fire += place(side, 17, 73) + place(side, 71, 73)
    fins = solid("M31 50L11 70Q8 74 10 84L31 76Z", RED, 4) + solid("M69 50L89 70Q92 74 90 84L69 76Z", RED, 4)
    body = "M50 -2C70 12 76 34 72 56L67 78H33L28 56C24 34 30 12 50 -2Z"
    nose = inside(path(body), path("M20 -4H80V24Q50 16 20 24Z", RED.base) + line("M20 25Q50 17 80 25", RED.line, 3))
    window = circle(50, 42, 13, BLUE.line) + circle(50, 42, 10, slanted("#BDEBFF", "#2FAEE3")) + glint(46, 38, 3.5, 2)
    band = inside(path(body), rect(20, 66, 60, 6, 0, STEEL.dark))
    return place(fire + fins + solid(body, WHITE, 5) + nose + band + window + glint(37, 24, 2.5, 8, 18), 7, 4, 0.86)


def popcorn():
    puff = Tone("#FFFFFF", "#FFF0C4", "#EDBE6A", "#B5762A")
    corns = "".join(
        solid(oval(x, y, r, r), puff, 3, 2)
        for x, y, r in (
            (22, 33, 12),
            (78, 33, 12),
            (36, 20, 13),
            (64, 20, 13),
            (50, 12, 12),
            (50, 31, 14),
            (31, 39, 10),
            (69, 39, 10),
        )
    )
    cup = "M12 41H88L78 92Q77 97 72 97H28Q23 97 22 92Z"
    stripes = inside(
        path(cup),
        "".join(
            path(f"M{a} 38H{b}L{c} 100H{d}Z", RED.base)
            for a, b, c, d in ((25, 41, 44, 32), (59, 75, 68, 56), (91, 100, 90, 79), (0, 9, 21, 10))
        ),
    )
    shade = inside(
        path(cup), rect(0, 91, 100, 9, 0, "#7A1B3A", opacity=0.22) + rect(0, 40, 100, 5, 0, "#7A1B3A", opacity=0.18)
    )
    return (
        corns
        + solid(cup, WHITE, 0)
        + stripes
        + shade
        + line("M12 41H88", RED.line, 6)
        + line("M14 40.5H86", "#FFFFFF", 2.5)
    )


def shooting_star():
    tail = "".join(
        line(d, c, w)
        for d, c, w in (
            ("M62 40L93 8", ORANGE.line, 15),
            ("M44 26L62 7", ORANGE.line, 12),
            ("M76 58L95 40", ORANGE.line, 12),
            ("M62 40L93 8", "#FFD36B", 9),
            ("M44 26L62 7", "#FF9F5A", 6),
            ("M76 58L95 40", "#FF9F5A", 6),
        )
    )
    return tail + place(star(), 1, 20, 0.79, -8)


def mirror_ball():
    ball_shape = path(oval(50, 55, 41, 41))
    tints = ("#FFFFFF", "#FF9CCB", "#B592F5", "#8FD0FF", "#C9F58E", "#FFE04D")
    tiles = ""
    for row in range(7):
        y = 55 + 41 * sin((row - 3.5) * pi / 7)
        low = 55 + 41 * sin((row - 2.5) * pi / 7)
        for column in range(8):
            x, right = (50 + 43 * sin((column + k - 4) * pi / 8) for k in (0, 1))
            tiles += rect(
                x + 0.8, y + 0.8, right - x - 1.6, low - y - 1.6, 1.2, tints[(row * 3 + column * 5 + row * column) % 6]
            )
    cord = line("M50 14V1", STEEL.line, 6) + solid(box(40, 8, 20, 10, 4), STEEL, 2, 1)
    light = inside(
        ball_shape,
        circle(
            50, 55, 41, ball(("#FFFFFF", 0, 0.75), ("#FFFFFF", 0.35, 0), ("#3D2180", 0.75, 0.12), ("#3D2180", 1, 0.6))
        ),
    )
    sparkle = path("M0 -13Q1.5 -1.5 13 0Q1.5 1.5 0 13Q-1.5 1.5 -13 0Q-1.5 -1.5 0 -13Z", "#FFFFFF")
    return (
        cord
        + circle(50, 55, 44, "#3D2180")
        + inside(ball_shape, rect(0, 0, 100, 100, 0, "#8C6BD9") + tiles)
        + light
        + place(sparkle, 34, 38)
        + place(sparkle, 68, 70, 0.6)
    )


def gift(tone=RED):
    base = solid(box(13, 42, 74, 53, 7), tone, 6, 0)
    band = rect(42, 42, 16, 53, 0, YELLOW.base) + line("M42 42V94M58 42V94", YELLOW.line, 2)
    lid = solid(box(7, 29, 86, 21, 7), tone, 4) + rect(42, 30, 16, 18, 0, YELLOW.light)
    bow = solid("M50 28C30 30 16 20 22 10C30 0 46 12 50 28Z", YELLOW, 3) + solid(
        "M50 28C70 30 84 20 78 10C70 0 54 12 50 28Z", YELLOW, 3
    )
    return base + band + lid + bow + solid(oval(50, 26, 8, 7), YELLOW, 2)


def book(tone=BLUE):
    """Lies open."""
    cover = solid(rounded([(3, 22), (50, 30), (97, 22), (97, 84), (50, 93), (3, 84)], 6), tone, 3)
    left = path(
        "M9 17Q32 12 50 25V86Q32 74 9 79Z", "#FFFDF4", stroke=tone.line, stroke_width=2.5, stroke_linejoin="round"
    )
    right = path(
        "M91 17Q68 12 50 25V86Q68 74 91 79Z", "#FFF3D9", stroke=tone.line, stroke_width=2.5, stroke_linejoin="round"
    )
    words = line("M17 30Q30 27 42 34M17 43Q30 40 42 47M17 56Q30 53 42 60", "#C9AE86", 4)
    return (
        cover
        + left
        + right
        + words
        + place(path(HEART, RED.base), 60, 32, 0.22)
        + line("M58 64Q70 56 83 58", "#C9AE86", 4)
    )


def clipboard():
    back = solid(box(14, 11, 72, 86, 9), BROWN, 5)
    page = rect(22, 21, 56, 66, 4, "#FFFDF4") + line("M42 37H70M42 54H70M42 71H62", "#B9A98E", 5)
    marks = line("M28 36L32 40L38 31M28 53L32 57L38 48", GREEN.dark, 4.5) + circle(33, 71, 4, "#D8CBB4")
    return back + page + marks + solid(box(33, 4, 34, 17, 6), STEEL, 3)


def cart():
    frame = line("M5 16H17L31 66H78", STEEL.line, 12) + line("M5 16H17L31 66H78", STEEL.base, 6)
    basket = solid(rounded([(20, 26), (95, 26), (85, 60), (29, 60)], 6), ORANGE, 5)
    bars = line("M42 33L45 52M58 33V52M75 33L71 52", ORANGE.line, 4, opacity=0.75)
    wheels = "".join(circle(x, 84, 10, STEEL.line) + circle(x, 84, 5, "#FFFFFF") for x in (39, 74))
    return frame + basket + bars + wheels


def crown(tone=YELLOW):
    top = solid(rounded([(8, 24), (31, 46), (50, 10), (69, 46), (92, 24), (84, 84), (16, 84)], 5), tone, 6)
    gems = (
        circle(50, 67, 8, RED.line)
        + circle(50, 66, 6, RED.base)
        + circle(27, 68, 5, BLUE.line)
        + circle(73, 68, 5, BLUE.line)
    )
    return top + gems + "".join(solid(oval(x, y, 6, 6), tone, 2, 1.5) for x, y in ((8, 22), (50, 8), (92, 22)))


def envelope():
    body = solid(box(5, 18, 90, 66, 10), PAPERY, 6)
    return (
        body
        + line("M9 25L50 55L91 25", RIM_DARK, 5)
        + place(path(HEART, RED.line) + place(path(HEART, RED.base), 7, 6, 0.86), 35, 40, 0.3)
    )


def trophy(tone=YELLOW):
    ears = line("M24 18C0 14 4 50 32 48M76 18C100 14 96 50 68 48", tone.line, 13) + line(
        "M24 18C0 14 4 50 32 48M76 18C100 14 96 50 68 48", tone.base, 6
    )
    foot = solid(box(30, 78, 40, 18, 5), BROWN, 4) + solid(
        rounded([(43, 56), (57, 56), (61, 80), (39, 80)], 2), tone, 2, 0
    )
    return (
        ears
        + foot
        + solid("M22 6H78V32C78 52 66 64 50 64C34 64 22 52 22 32Z", tone, 5)
        + glint(32, 26, 3.5, 10, 4)
        + place(path(star_shape(0, 0, 12, 0.5, 5, 2), "#FFFBE0"), 52, 32)
    )


def watch(tone=BLUE):
    strap = solid(rounded([(34, 2), (66, 2), (71, 28), (29, 28)], 4), tone, 0) + solid(
        rounded([(29, 72), (71, 72), (66, 98), (34, 98)], 4), tone, 4, 0
    )
    case = solid(box(19, 19, 62, 62, 19), STEEL, 5) + rect(27, 26, 46, 46, 12, "#22304F")
    return strap + case + place(plain_star(), 35, 33, 0.31)


def lock(tone=YELLOW):
    ring = line("M29 48V32A21 21 0 0 1 71 32V48", STEEL.line, 17) + line(
        "M29 48V32A21 21 0 0 1 71 32V48", STEEL.base, 10
    )
    body = solid(box(14, 42, 72, 53, 12), tone, 6)
    return ring + body + circle(50, 63, 8, tone.line) + line("M50 66V77", tone.line, 8)


def dog():
    fur, dark = Tone("#FFD9A3", "#F0AE62", "#C27B33", "#7A4518"), Tone("#B97A48", "#8F5527", "#663613", "#4A260B")
    ears = solid("M22 16C2 14 0 44 8 62Q14 70 22 62Q30 50 30 30Z", dark, 3) + solid(
        "M78 16C98 14 100 44 92 62Q86 70 78 62Q70 50 70 30Z", dark, 3
    )
    head = solid("M50 6C76 6 84 26 84 48C84 76 70 92 50 92C30 92 16 76 16 48C16 26 24 6 50 6Z", fur, 5)
    muzzle = ellipse(50, 66, 22, 18, "#FFF3DF") + ellipse(50, 55, 9, 6.5, "#4A260B") + glint(47, 53, 2.5, 1.4)
    mouth = path("M43 74Q50 92 57 74Z", RED.base) + line("M36 70Q43 78 50 70Q57 78 64 70M50 60V70", "#4A260B", 3.5)
    eyes = "".join(circle(x, 41, 6, "#3A1E0A") + circle(x - 2, 39, 2, "#FFFFFF") for x in (34, 66))
    return ears + head + muzzle + mouth + eyes


def speaker(waves=2):
    cone = solid(rounded([(8, 36), (26, 36), (52, 12), (52, 88), (26, 64), (8, 64)], 6), WHITE, 5)
    arcs = ("M65 36Q75 50 65 64", "M77 24Q95 50 77 76")[:waves]
    return cone + "".join(line(d, WHITE.line, 12) + line(d, "#FFFFFF", 6) for d in arcs)


def note():
    stems = "M34 76V22L82 12V66"
    heads = "".join(solid(oval(x, y, 14, 11), WHITE, 3, 2) for x, y in ((22, 78), (70, 68)))
    return (
        line(stems, WHITE.line, 15)
        + line("M34 28L82 18", WHITE.line, 20)
        + line(stems, "#FFFFFF", 8)
        + line("M34 27L82 17", "#FFFFFF", 12)
        + heads
    )


def clapper():
    """Watch something."""
    slate = solid(box(8, 38, 84, 56, 8), Tone("#7C86B8", "#4A5486", "#2F3763", "#1D2346"), 5, 0)
    bar = Tone("#FFFFFF", "#FFFFFF", "#C6CCE4", "#1D2346")
    stripes = "".join(path(f"M{x} -2H{x + 13}L{x + 4} 20H{x - 9}Z", "#1D2346") for x in (10, 36, 62, 88))

    def stick(y, turn):
        return place(
            solid(box(0, 0, 84, 16, 4), bar, 2, 0) + inside(path(box(0, 0, 84, 16, 4)), stripes), 8, y, 1, turn
        )

    return slate + stick(31, 0) + stick(24, -13) + place(play(ORANGE), 35, 53, 0.34)


def question(tone=BLUE):
    mark = "M33 35C33 10 68 10 68 34C68 50 50 50 50 66"
    return "".join(
        line(mark, colour, width) + circle(50, 85, width * 0.52, colour)
        for colour, width in ((tone.line, 25), (tone.dark, 18), (tone.light, 14))
    )


def bubble_globe():
    water = solid(oval(50, 50, 45, 45), BLUE, 6)
    land = inside(
        path(oval(50, 49, 42, 42)),
        path(
            "M16 22Q34 8 46 18Q52 28 42 36Q46 48 32 52Q26 66 18 56Q4 44 16 22ZM58 46Q74 36 84 46Q96 58 82 70Q76 86 66 80Q60 72 62 62Q50 58 58 46ZM60 12Q74 8 82 22Q74 32 64 24Z",
            GREEN.base,
            stroke=GREEN.dark,
            stroke_width=2.5,
        ),
    )
    return water + land + glint(24, 25, 9, 4, -45)


ALL = {
    name: draw
    for name, draw in list(globals().items())
    if callable(draw) and getattr(draw, "__module__", "") == __name__ and name not in ("rounded", "star_shape")
}
