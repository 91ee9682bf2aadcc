"""Town scenery for backgrounds. Everything stands on (0, 0) and grows upwards."""
from math import cos, pi, sin

from kit.style import *

GLASS = ("#D4F3FF", "#7CCBF2")


def sky(w, h, top="#58BDF2", low="#DDF5FF"):
    return rect(0, 0, w, h, 0, down(top, low))


def cloud(x, y, w, opacity=1.0):
    puffs = ((0, 0, 26), (30, -16, 34), (70, -24, 42), (112, -8, 32), (140, 0, 22))
    shape = "".join(oval(px, py, r, r) for px, py, r in puffs) + box(-26, -4, 188, 26, 13)
    body = path(shape, "#FFFFFF") + inside(path(shape), ellipse(60, 34, 120, 26, "#BFE3F7", opacity=0.7))
    return place(body, x, y, w / 190, opacity=opacity)


def hill(points, w, h, tone):
    """A smooth slope through (x, y) points, filled down to the bottom."""
    d = f"M{points[0][0]} {points[0][1]}"
    for (ax, ay), (bx, by) in zip(points, points[1:]):
        middle = (ax + bx) / 2
        d += f"C{middle} {ay} {middle} {by} {bx} {by}"
    return path(f"{d}V{h}H{points[0][0]}Z", down(tone.light, tone.base))


def crown_shape(puffs):
    return "".join(oval(x, y, r, r) for x, y, r in puffs)


def blob(puffs, tone, outline=4):
    """Foliage: many rounds with one outline, lit from above."""
    whole = crown_shape(puffs)
    lit = "".join(
        circle(x - r * 0.1, y - r * 0.16, r * 0.86, down(tone.light, tone.base))
        for x, y, r in sorted(puffs, key=lambda p: -p[1])
    )
    edge = line(whole, tone.line, 2 * outline) if outline else ""
    return edge + path(whole, tone.dark) + inside(path(whole), lit)


def tree(x, y, size=1.0, tone=LEAVES, outline=4):
    trunk = solid("M-13 6Q-8 -40 -10 -80H10Q8 -40 13 6Q0 11 -13 6Z", BARK, 0, 0, outline)
    puffs = ((-48, -96, 38), (48, -96, 38), (0, -84, 40), (-34, -142, 42), (36, -140, 42), (0, -176, 42), (0, -126, 46))
    return place(ellipse(0, 4, 62, 12, SHADOW, opacity=0.18) + trunk + blob(puffs, tone, outline), x, y, size)


def pine(x, y, size=1.0, tone=DARK_LEAVES, outline=4):
    trunk = solid(box(-9, -34, 18, 38, 5), BARK, 0, 0, outline)
    layers = "".join(
        solid(
            f"M0 {top}C{w * 0.3} {top + 34} {w * 0.7} {low - 22} {w} {low - 8}Q{w} {low} {w - 10} {low}Q0 {low + 14} {10 - w} {low}Q{-w} {low} {-w} {low - 8}C{-w * 0.7} {low - 22} {-w * 0.3} {top + 34} 0 {top}Z",
            tone,
            6,
            3,
            outline,
        )
        for top, low, w in ((-110, -26, 62), (-156, -76, 51), (-200, -126, 38))
    )
    return place(ellipse(0, 4, 54, 10, SHADOW, opacity=0.18) + trunk + layers, x, y, size)


def bush(x, y, size=1.0, tone=LEAVES, outline=4, flowers=""):
    puffs = ((-44, -18, 24), (-18, -34, 30), (18, -36, 32), (46, -18, 24), (0, -16, 26))
    dots = (
        "".join(
            circle(fx, fy, 6, flowers) + circle(fx, fy, 2.4, "#FFF3B0")
            for fx, fy in ((-36, -22), (-8, -44), (26, -30), (46, -14), (4, -14))
        )
        if flowers
        else ""
    )
    return place(blob(puffs, tone, outline) + dots, x, y, size)


def window(x, y, w, h, frame):
    pane = rect(x, y, w, h, 5, frame) + rect(x + 3.5, y + 3.5, w - 7, h - 7, 2.5, slanted(*GLASS))
    gleam = path(
        f"M{x + w * 0.2:.1f} {y + h - 5}L{x + w * 0.62:.1f} {y + 5}H{x + w * 0.82:.1f}L{x + w * 0.4:.1f} {y + h - 5}Z",
        "#FFFFFF",
        opacity=0.4,
    )
    return pane + gleam + rect(x - 3, y + h - 2, w + 6, 6, 2, frame)


def office(x, y, w, floors, columns, tone, outline=4, sign=""):
    """A block of flats or offices; its right flank lies in the shade."""
    floor = 62
    h = floors * floor + 92
    body = solid(box(-w / 2, -h, w, h, 12), tone, 0, 4, outline)
    shade = inside(path(box(-w / 2, -h, w, h, 12)), rect(w / 2 - w * 0.16, -h, w * 0.16, h, 0, tone.dark, opacity=0.4))
    roof = solid(box(-w / 2 - 10, -h - 8, w + 20, 22, 8), tone, 5, 3, outline)
    step = (w * 0.84 - 12) / columns
    panes = "".join(
        window(-w / 2 + 14 + step * c, -h + 32 + floor * f, step - 12, 40, tone.line)
        for f in range(floors)
        for c in range(columns)
    )
    door = (
        rect(-34, -64, 68, 64, 8, tone.line)
        + rect(-29, -59, 27, 59, 3, slanted(*GLASS))
        + rect(2, -59, 27, 59, 3, slanted(*GLASS))
    )
    awning = solid(box(-46, -80, 92, 18, 7), ORANGE, 4, 2, outline)
    return place(
        ellipse(0, 2, w * 0.62, 14, SHADOW, opacity=0.16) + body + shade + panes + roof + door + awning + sign, x, y
    )


def house(x, y, size=1.0, wall=None, roof=RED, outline=4):
    wall = wall or Tone("#FFF4DC", "#FBE0B4", "#DDB277", "#7A4520")
    body = solid(box(-80, -112, 160, 112, 6), wall, 0, 0, outline)
    chimney = solid(box(34, -196, 26, 60, 4), wall, 0, 3, outline)
    top = solid(
        "M0 -196Q6 -196 12 -190L102 -112Q106 -98 92 -98H-92Q-106 -98 -102 -112L-12 -190Q-6 -196 0 -196Z",
        roof,
        9,
        4,
        outline,
    )
    door = solid("M-52 0V-52Q-52 -74 -32 -74Q-12 -74 -12 -52V0Z", BARK, 0, 2, outline * 0.8) + circle(
        -20, -32, 4, YELLOW.base
    )
    return place(
        ellipse(0, 2, 108, 12, SHADOW, opacity=0.16) + chimney + body + window(12, -74, 50, 44, wall.line) + door + top,
        x,
        y,
        size,
    )


def shop(x, y, size=1.0, tone=BLUE, outline=4, thing=""):
    """A café or shop below a striped awning."""
    wall = Tone("#FFF9EC", "#FFEFD2", "#DDB277", "#7A4520")
    body = solid(box(-100, -158, 200, 158, 8), wall, 0, 3, outline)
    plate = solid(box(-78, -196, 156, 44, 12), tone, 6, 3, outline)
    glass = window(-84, -84, 104, 60, wall.line)
    door = (
        rect(36, -88, 46, 88, 6, wall.line)
        + rect(41, -83, 36, 83, 3, slanted(*GLASS))
        + circle(70, -40, 3.5, wall.line)
    )
    awning = "M-108 -138H108L118 -104" + "".join(f"a{236 / 16:.2f} 14 0 0 1 {-236 / 8:.2f} 0" for _ in range(8)) + "Z"
    stripes = "".join(
        path(f"M{-108 + 27 * k} -138h27l{2.5 - (k - 3.5) * 0 + (k - 3.5) * 0.36:.1f} 52h-29Z", "#FFFFFF")
        for k in range(0, 8, 2)
    )
    cover = (
        line(awning, tone.line, outline * 2)
        + path(awning, tone.base)
        + inside(path(awning), stripes + rect(-120, -110, 240, 30, 0, SHADOW, opacity=0.12))
    )
    return place(
        ellipse(0, 2, 124, 12, SHADOW, opacity=0.16)
        + body
        + glass
        + door
        + plate
        + cover
        + place(thing, -22, -196, 0.44),
        x,
        y,
        size,
    )


def lamp(x, y, size=1.0, outline=4):
    iron = Tone("#8693B5", "#59678E", "#3C486B", "#262F4C")
    light = Tone("#FFFFFF", "#FFF1B8", "#EBC65B", "#262F4C")
    pole = solid(box(-5, -170, 10, 172, 4), iron, 0, 0, outline) + solid(box(-14, -12, 28, 14, 5), iron, 3, 2, outline)
    return place(
        pole
        + solid("M-17 -212H17L12 -172H-12Z", light, 0, 0, outline)
        + solid(box(-21, -222, 42, 13, 6), iron, 3, 2, outline),
        x,
        y,
        size,
    )


def sun(x, y, r):
    glow = circle(
        x, y, r * 3.2, ball(("#FFF6C4", 0, 0.9), ("#FFF6C4", 0.35, 0.4), ("#FFF6C4", 1, 0), x=0.5, y=0.5, r=0.5)
    )
    return glow + circle(x, y, r, "#FFF4B5")


def rays(x, y, far, count=14, colour="#FFFFFF", opacity=0.22):
    d = ""
    for k in range(count):
        a, b = 2 * pi * k / count, 2 * pi * (k + 0.5) / count
        d += f"M{x} {y}L{x + far * cos(a):.0f} {y + far * sin(a):.0f}L{x + far * cos(b):.0f} {y + far * sin(b):.0f}Z"
    return path(d, colour, opacity=opacity)
