"""The town's ground: diamonds of 9 x 9 cells whose pattern goes on in the next one, and single cells."""
from random import Random

from style import *

N = 9  # cells along one side of a big diamond
LIGHT_GRASS, GRASS_TONE, DEEP_GRASS = "#AEDF85", "#9CD576", "#86C563"
STONES = ("#EEE5D5", "#EBE1CF", "#F1E9DB", "#E9DECB")
ROAD, ROAD_LIGHT = "#B9BED2", "#C3C8DA"


def at(u, v):
    """Cell coordinates to picture; u runs to the lower right, v to the lower left."""
    return 32 * N + (u - v) * 32, (u + v) * 16


def again(draw, *spots):
    """Draws each spot also where the neighbouring diamonds have it, so that nothing breaks at an edge."""
    out = ""
    for u, v, *rest in spots:
        for du in (-N, 0, N):
            for dv in (-N, 0, N):
                if -2.5 < u + du < N + 2.5 and -2.5 < v + dv < N + 2.5:
                    out += draw(*at(u + du, v + dv), *rest)
    return out


def diamond(inner, colour):
    """A little larger than its cells, so that no gap shows between two."""
    x, y = 32 * N, 16 * N
    edge = f"M{x} -1L{2 * x + 2} {y}L{x} {2 * y + 1}L-2 {y}Z"
    return inside(path(edge), rect(0, 0, 2 * x, 2 * y, 0, colour) + inner)


def spots(seed, count, *choices):
    dice = Random(seed)
    return [(dice.uniform(0, N), dice.uniform(0, N), *(dice.choice(c) for c in choices)) for _ in range(count)]


def tuft(x, y, size, colour):
    return line(f"M{x - 5 * size:.1f} {y - 4 * size:.1f}Q{x - 2 * size:.1f} {y - 2 * size:.1f} {x - 1.5 * size:.1f} {y:.1f}M{x:.1f} {y - 7 * size:.1f}V{y:.1f}M{x + 5 * size:.1f} {y - 4.5 * size:.1f}Q{x + 2 * size:.1f} {y - 2 * size:.1f} {x + 1.5 * size:.1f} {y:.1f}", colour, f"{1.8 * size:.1f}")


def flower(x, y, colour):
    petals = "".join(ellipse(x + dx, y + dy, 2.1, 1.7, colour) for dx, dy in ((-2, 0), (2, 0), (0, -1.7), (0, 1.7)))
    return ellipse(x, y + 2.5, 4, 1.5, DEEP_GRASS) + petals + ellipse(x, y, 1.3, 1.1, "#FFD84D")


def patch(x, y, size, colour):
    return ellipse(x, y, 64 * size, 30 * size, ball((colour, 0, 0.75), (colour, 0.5, 0.5), (colour, 1, 0), x=0.5, y=0.5, r=0.5))


def grass():
    return (
        again(patch, *spots(3, 9, (1.1, 1.5, 1.9), (LIGHT_GRASS, "#B6E38D", "#90CC6C")))
        + again(tuft, *spots(8, 30, (0.8, 1, 1.2), (DEEP_GRASS, "#8CCB68")))
        + again(flower, *spots(21, 5, ("#FFFFFF", "#FFFFFF", "#FFE27A")))
    )


def cell(u, v, w=1.0, h=1.0, gap=0.0):
    (ax, ay), (bx, by), (cx, cy), (dx, dy) = at(u + gap, v + gap), at(u + w - gap, v + gap), at(u + w - gap, v + h - gap), at(u + gap, v + h - gap)
    return f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}L{cx:.1f} {cy:.1f}L{dx:.1f} {dy:.1f}Z"


def paving():
    """Slabs of one and a half cells."""
    dice, side = Random(5), 1.5
    out = ""
    for u in range(6):
        for v in range(6):
            x, y = u * side, v * side
            edge = "M{:.1f} {:.1f}L{:.1f} {:.1f}L{:.1f} {:.1f}".format(*at(x + 0.08, y + 1.42), *at(x + 0.08, y + 0.08), *at(x + 1.42, y + 0.08))
            out += path(cell(x, y, side, side, 0.04), dice.choice(STONES)) + line(edge, "#F8F2E6", 1.4)
    return out


def grit(x, y, size, colour):
    return ellipse(x, y, 2.2 * size, 1.2 * size, colour)


def asphalt():
    return again(patch, *spots(4, 6, (1.2, 1.7), (ROAD_LIGHT, "#B2B7CC"))) + again(grit, *spots(14, 34, (0.7, 1, 1.3), ("#AAB0C6", "#CBD0E0")))


def ripple(x, y, size, colour):
    return line(f"M{x - 15 * size:.1f} {y:.1f}q{7.5 * size:.1f} {-5 * size:.1f} {15 * size:.1f} 0q{7.5 * size:.1f} {5 * size:.1f} {15 * size:.1f} 0", colour, 2.6)


def water():
    return again(patch, *spots(6, 8, (1.3, 1.8), ("#7ADBF7", "#55C4EC"))) + again(ripple, *spots(31, 13, (0.7, 1, 1.25), ("#B9F0FF", "#DDF9FF")))


@picture("map/ground_big", 4 * 64 * N, 32 * N)
def big():
    fields = ((grass(), GRASS_TONE), (paving(), "#DCD0BA"), (asphalt(), ROAD), (water(), "#66CFF2"))
    return "".join(place(diamond(inner, colour), 64 * N * i) for i, (inner, colour) in enumerate(fields))


# Single cells, 64 x 32 each, laid over the big diamonds

CELL = "M32 0L64 16L32 32L0 16Z"


def small(colour, inner=""):
    return path("M32 -0.6L65 16L32 32.6L-1 16Z", colour) + inside(path("M32 -0.6L65 16L32 32.6L-1 16Z"), inner)


def kerb(d):
    """A stone edge along one side of a cell of road."""
    return small(ROAD, line(d, "#B3A68D", 9) + line(d, "#FBF6EC", 5.5))


CROSSING = "".join(path(f"M{8 * k + 2} {16 + 4 * k + 1}l5 2.5L{39 + 8 * k} {3 + 4 * k + 0.5}l-5 -2.5Z", "#FFFFFF") for k in range(4))
CELLS = (
    small(GRASS_TONE, tuft(26, 18, 0.9, DEEP_GRASS)),
    small("#D5C7AE", path("M32 1.5L61 16L32 30.5L3 16Z", STONES[0])),
    small(ROAD),
    small(ROAD, CROSSING),
    kerb("M32 0L64 16"),
    kerb("M64 16L32 32"),
    kerb("M32 32L0 16"),
    kerb("M0 16L32 0"),
    path("M32 4L56 16L32 28L8 16Z", "#FFFFFF", opacity=0.45),
    # lane marks along both streets, then flowers, a drain, and a stepping stone
    path("M21 8.5L43 19.5L39 21.5L17 10.5Z", "#FFFFFF", opacity=0.92),
    path("M43 8.5L21 19.5L25 21.5L47 10.5Z", "#FFFFFF", opacity=0.92),
    "".join(flower(x, y, c) for x, y, c in ((20, 15, "#FF9CCB"), (33, 10, "#FFFFFF"), (43, 17, "#FFB45A"), (30, 22, "#C6ABFF"))),
    ellipse(32, 16, 13, 6.5, "#8D93AC") + line("M24 13.5L38 20.5M29 11.5L42 18", "#6E7492", 2),
    ellipse(32, 18, 15, 7, "#8FBF6C") + ellipse(32, 16, 15, 7, STONES[2]),
)


@picture("map/ground", 512, 128)
def cells():
    return "".join(tag("svg", inner, x=i % 8 * 64, y=i // 8 * 32, width=64, height=32, viewBox="0 0 64 32") for i, inner in enumerate(CELLS))
