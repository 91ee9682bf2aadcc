"""The town's ground: diamonds of 9 x 9 cells whose pattern goes on in the next one, and single cells."""
from random import Random

from kit.style import *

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
    return line(
        f"M{x - 5 * size:.1f} {y - 4 * size:.1f}Q{x - 2 * size:.1f} {y - 2 * size:.1f} {x - 1.5 * size:.1f} {y:.1f}M{x:.1f} {y - 7 * size:.1f}V{y:.1f}M{x + 5 * size:.1f} {y - 4.5 * size:.1f}Q{x + 2 * size:.1f} {y - 2 * size:.1f} {x + 1.5 * size:.1f} {y:.1f}",
        colour,
        f"{1.8 * size:.1f}",
    )


def flower(x, y, colour):
    petals = "".join(ellipse(x + dx, y + dy, 2.1, 1.7, colour) for dx, dy in ((-2, 0), (2, 0), (0, -1.7), (0, 1.7)))
    return ellipse(x, y + 2.5, 4, 1.5, DEEP_GRASS) + petals + ellipse(x, y, 1.3, 1.1, "#FFD84D")


def patch(x, y, size, colour):
    return ellipse(
        x, y, 64 * size, 30 * size, ball((colour, 0, 0.75), (colour, 0.5, 0.5), (colour, 1, 0), x=0.5, y=0.5, r=0.5)
    )


def grass():
    return (
        again(patch, *spots(3, 9, (1.1, 1.5, 1.9), (LIGHT_GRASS, "#B6E38D", "#90CC6C")))
        + again(tuft, *spots(8, 30, (0.8, 1, 1.2), (DEEP_GRASS, "#8CCB68")))
        + again(flower, *spots(21, 5, ("#FFFFFF", "#FFFFFF", "#FFE27A")))
    )


def cell(u, v, w=1.0, h=1.0, gap=0.0):
    (ax, ay), (bx, by), (cx, cy), (dx, dy) = (
        at(u + gap, v + gap),
        at(u + w - gap, v + gap),
        at(u + w - gap, v + h - gap),
        at(u + gap, v + h - gap),
    )
    return f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}L{cx:.1f} {cy:.1f}L{dx:.1f} {dy:.1f}Z"


def paving():
    """Slabs of one and a half cells."""
    dice, side = Random(5), 1.5
    out = ""
    for u in range(6):
        for v in range(6):
            x, y = u * side, v * side
            edge = "M{:.1f} {:.1f}L{:.1f} {:.1f}L{:.1f} {:.1f}".format(
                *at(x + 0.08, y + 1.42), *at(x + 0.08, y + 0.08), *at(x + 1.42, y + 0.08)
            )
            out += path(cell(x, y, side, side, 0.04), dice.choice(STONES)) + line(edge, "#F8F2E6", 1.4)
    return out


def grit(x, y, size, colour):
    return ellipse(x, y, 2.2 * size, 1.2 * size, colour)


def asphalt():
    return again(patch, *spots(4, 6, (1.2, 1.7), (ROAD_LIGHT, "#B2B7CC"))) + again(
        grit, *spots(14, 34, (0.7, 1, 1.3), ("#AAB0C6", "#CBD0E0"))
    )


def ripple(x, y, size, colour):
    return line(
        f"M{x - 15 * size:.1f} {y:.1f}q{7.5 * size:.1f} {-5 * size:.1f} {15 * size:.1f} 0q{7.5 * size:.1f} {5 * size:.1f} {15 * size:.1f} 0",
        colour,
        2.6,
    )


def water():
    return again(patch, *spots(6, 8, (1.3, 1.8), ("#7ADBF7", "#55C4EC"))) + again(
        ripple, *spots(31, 13, (0.7, 1, 1.25), ("#B9F0FF", "#DDF9FF"))
    )


def band(low, high, along_u, colour):
    """A strip through the whole diamond and a little beyond, between two lines of cells."""
    return path(cell(-1, low, N + 2, high - low) if along_u else cell(low, -1, high - low, N + 2), colour)


def side_walk(along_u):
    """Slabs beside the road."""
    out = ""
    for low, high in ((1, 2.4), (6.6, 8)):
        out += band(low - 0.06, high + 0.06, along_u, "#CDBFA6") + band(low, high, along_u, "#EEE5D5")
        for k in range(-1, N + 1):
            (ax, ay), (bx, by) = (at(k, low), at(k, high)) if along_u else (at(low, k), at(high, k))
            out += line(f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}", "#D9CDB6", 2)
    return out


def road(along_u):
    return (
        band(2.4, 6.6, along_u, "#9EA5BD")
        + band(2.52, 2.62, along_u, "#FBF6EC")
        + band(6.38, 6.48, along_u, "#FBF6EC")
        + band(2.62, 6.38, along_u, ROAD)
    )


def lane_marks(along_u):
    spots = [(k + 0.25, 4.42) for k in (0, 1.5, 3, 4.5, 6, 7.5)]
    return "".join(
        path(cell(a, b, 0.95, 0.16) if along_u else cell(b, a, 0.16, 0.95), "#FFFFFF", opacity=0.95) for a, b in spots
    )


def street(along_u, crossed=False):
    return grass() + side_walk(along_u) + road(along_u) + (zebra(3.98, along_u) if crossed else lane_marks(along_u))


def zebra(low, along_u):
    """Stripes for walkers across the road that runs along one side."""
    return "".join(
        path(
            cell(low, 2.85 + k * 0.62, 1.05, 0.32) if along_u else cell(2.85 + k * 0.62, low, 0.32, 1.05),
            "#FFFFFF",
            opacity=0.95,
        )
        for k in range(6)
    )


def crossing():
    corners = "".join(path(cell(u, v, 1.46, 1.46), "#EEE5D5") for u in (0.97, 6.57) for v in (0.97, 6.57))
    middle = (
        path(cell(2.4, 2.4, 4.2, 4.2), ROAD)
        + path(cell(2.62, -1, 3.76, 11), ROAD)
        + path(cell(-1, 2.62, 11, 3.76), ROAD)
    )
    return (
        grass()
        + side_walk(True)
        + side_walk(False)
        + corners
        + road(True)
        + road(False)
        + middle
        + "".join(zebra(low, along) for low in (1.1, 6.85) for along in (True, False))
    )


def flat(u, v, rx, colour, **more):
    """A circle that lies on the ground."""
    x, y = at(u, v)
    return ellipse(x, y, rx * 45.25, rx * 22.6, colour, **more)


def meadow():
    return grass() + again(flower, *spots(40, 26, ("#FFFFFF", "#FF9CCB", "#FFE27A", "#FFB45A", "#C6ABFF")))


def pond():
    shore = (
        flat(4.5, 4.5, 3.55, "#D9C79C")
        + flat(4.5, 4.5, 3.4, "#F3E4BE")
        + flat(4.5, 4.58, 3.05, "#3FA9D6")
        + flat(4.5, 4.7, 3.0, "#66CFF2")
    )
    waves = "".join(
        ripple(*at(u, v), size, "#C9F4FF")
        for u, v, size in ((3.4, 4.2, 1.1), (5.2, 3.6, 0.9), (4.6, 5.6, 1.2), (6, 5, 0.8), (3.4, 6, 0.9))
    )
    lilies = "".join(
        flat(u, v, 0.36, "#4FA55A") + flat(u, v - 0.04, 0.32, "#7BCB5F") for u, v in ((3, 3.2), (3.6, 2.9), (6.2, 6.1))
    )
    return grass() + shore + waves + lilies + flower(*at(3.1, 3.05), "#FF9CCB")


def plaza():
    rings = "".join(
        flat(4.5, 4.5, r, colour)
        for r, colour in (
            (3.6, "#CDBFA6"),
            (3.5, "#F6EEDF"),
            (2.7, "#D9A98A"),
            (2.6, "#E9BFA2"),
            (1.5, "#CDBFA6"),
            (1.42, "#F6EEDF"),
        )
    )
    return paving() + rings


def footpath(along_u):
    return (
        grass()
        + band(3.7, 5.3, along_u, "#CDBA8E")
        + band(3.8, 5.2, along_u, "#F1DFB4")
        + again(
            grit,
            *[
                ((u, 3.9 + v / 7) if along_u else (3.9 + v / 7, u)) + (s, c)
                for u, v, s, c in spots(50, 16, (0.9, 1.2), ("#DCC48F", "#FBEFD2"))
            ],
        )
    )


# In the order of the map's tiles; town.txt names them by letters.
BIG = (
    (grass, GRASS_TONE), (paving, "#DCD0BA"), (asphalt, ROAD), (water, "#66CFF2"),
    (lambda: street(True), GRASS_TONE), (lambda: street(False), GRASS_TONE), (crossing, GRASS_TONE), (meadow, GRASS_TONE),
    (pond, GRASS_TONE), (plaza, "#DCD0BA"), (lambda: footpath(True), GRASS_TONE), (lambda: footpath(False), GRASS_TONE),
    (lambda: street(True, crossed=True), GRASS_TONE),
)  # fmt: skip


@picture("map/ground_big", 4 * 64 * N, 4 * 32 * N)
def big():
    fields = ""
    for i, (draw, colour) in enumerate(BIG):
        field = diamond(draw(), colour)
        fields += tag(
            "svg",
            field,
            x=i % 4 * 64 * N,
            y=i // 4 * 32 * N,
            width=64 * N,
            height=32 * N,
            viewBox=f"0 0 {64 * N} {32 * N}",
        )
    return fields


@picture("map/ground_far", 4 * 64 * N, 32 * N)
def far():
    """Hangs at the last field of a row and shows grass in the three that follow."""
    field = diamond(grass(), GRASS_TONE)
    return "".join(place(field, after * 64 * N) for after in (1, 2, 3))


@picture("map/ground_high", 64 * N, 64 * N)
def high():
    """Hangs at the field before it, and shows grass above that."""
    return diamond(grass(), GRASS_TONE)


# Single cells, 64 x 32 each, laid over the big diamonds

CELL = "M32 0L64 16L32 32L0 16Z"


def small(colour, inner=""):
    return path("M32 -0.6L65 16L32 32.6L-1 16Z", colour) + inside(path("M32 -0.6L65 16L32 32.6L-1 16Z"), inner)


def kerb(d):
    """A stone edge along one side of a cell of road."""
    return small(ROAD, line(d, "#B3A68D", 9) + line(d, "#FBF6EC", 5.5))


CROSSING = "".join(
    path(f"M{8 * k + 2} {16 + 4 * k + 1}l5 2.5L{39 + 8 * k} {3 + 4 * k + 0.5}l-5 -2.5Z", "#FFFFFF") for k in range(4)
)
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
    "".join(
        flower(x, y, c)
        for x, y, c in ((20, 15, "#FF9CCB"), (33, 10, "#FFFFFF"), (43, 17, "#FFB45A"), (30, 22, "#C6ABFF"))
    ),
    ellipse(32, 16, 13, 6.5, "#8D93AC") + line("M24 13.5L38 20.5M29 11.5L42 18", "#6E7492", 2),
    ellipse(32, 18, 15, 7, "#8FBF6C") + ellipse(32, 16, 15, 7, STONES[2]),
)


@picture("map/ground", 512, 128)
def cells():
    return "".join(
        tag("svg", inner, x=i % 8 * 64, y=i // 8 * 32, width=64, height=32, viewBox="0 0 64 32")
        for i, inner in enumerate(CELLS)
    )
