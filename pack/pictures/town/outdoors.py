"""What grows and stands between the houses, and the light of lamps."""
from math import cos, pi, sin

from kit import emblems, scenery, things
from kit.isometric import *
from kit.props import marker, portrait, prop

marker("clear", unseen="true")  # gives who stands there his place in the order of drawing, and his light
marker("front_seat", unseen="true", object_category="Chair_Front")
marker("glow", object_id="streetlamp_0")  # at night, 36 to the right of its cell and 202 above

BLOSSOM = Tone("#FFC9DC", "#F79BBB", "#D46C93", "#93415F")
MARBLE = Tone("#FFFFFF", "#DCE3F2", "#A3AFCB", "#56628A")
WATER = "#66CFF2"

prop("tree", left=92, right=92, up=226)(lambda: scenery.tree(0, -2, 1, scenery.LEAVES, 3.8))
prop("blossom", left=92, right=92, up=216)(lambda: scenery.tree(0, -2, 0.95, BLOSSOM, 4))
prop("pine", left=76, right=76, up=228)(lambda: scenery.pine(0, -2, 1.1, scenery.DARK_LEAVES, 3.5))
prop("bush", left=56, right=56, up=52)(lambda: scenery.bush(0, 2, 0.7, scenery.LEAVES, 4.5, "#FF9CCB"))


@prop("lamp", left=64, right=32, up=222, down=32, object_id="streetlamp_0")
def lamp():
    """The game lights it 68 from the left of its picture, and 218 above the lower edge."""
    return place(round_shade(22), 4) + scenery.lamp(4, 0, 0.97, 3.6)


@prop("porch_light", left=32, right=2, up=2, down=112, object_id="streetlamp_0")
def porch_light():
    """Only its glow: on the door behind this cell."""
    return ""


@picture("ui/LightGlow", 300, 300)
def light_glow():
    """Around a street lamp at night."""
    stops = ("#FFE9A3", 0, 0.85), ("#FFD978", 0.12, 0.6), ("#FFCB5C", 0.4, 0.25), ("#FFC24A", 1, 0)
    return circle(150, 150, 150, ball(*stops, x=0.5, y=0.5, r=0.5))


@prop("post_box", left=28, right=28, up=84)
def post_box():
    slot = rect(-12, -56, 24, 6, 2, RED.line) + place(path(things.HEART, PAPER), -10, -42, 0.2)
    return round_shade(26) + solid(box(-21, -78, 42, 80, 17), RED, 5, 3, 3) + slot


def bench():
    """For one, who looks to the lower left. Two side by side make a long one."""
    legs = "".join(Box(u, -0.1, 0.16, 0.55, 0, 13, IRON).walls() for u in (-0.7, 0.55))
    posts = "".join(Box(u, -0.44, 0.16, 0.1, 0, 50, IRON).walls() for u in (-0.7, 0.55))
    back = "".join(block(-0.96, -0.36, 1.92, 0.1, z, z + 12, TIMBER) for z in (24, 41))
    return ground_shade(-0.85, -0.3, 1.7, 0.7) + posts + legs + back + block(-0.96, -0.26, 1.92, 0.8, 12, 18, TIMBER)


prop("bench", left=64, right=60, up=80, down=32)(lambda: place(bench(), -3, 0))
prop("bench_turned", left=64, right=60, up=80, down=32)(lambda: place(flipped(bench()), 1, -4))


# Two decorations, each as it is at first and as a story leaves it


def basin(radius, low, high, tone):
    pool = ellipse(0, 2 - high, radius - 11, radius / 2 - 6, WATER, stroke=tone.line, stroke_width=2.5)
    ripples = "".join(
        line(f"M{radius * x:.0f} {radius * y - high:.0f}q7 -5 14 0q7 5 14 0", "#DDF9FF", 2.6)
        for x, y in ((-0.66, 0.06), (0.3, 0.2), (-0.2, 0.28))
    )
    return drum(radius, low, high, tone) + pool + (ripples if radius > 80 else "")


def jets(z, reach, fall):
    arcs = "".join(f"M0 {-z}Q{side * reach * 0.7} {-z - 44} {side * reach} {fall - z}" for side in (-1, 1))
    return line(arcs + f"M0 {4 - z}v-38", "#FFFFFF", 9) + line(arcs + f"M0 {4 - z}v-38", "#8EDCF8", 4.5)


def stem(low, high, tone):
    return solid(box(-10, -high, 20, high - low, 6), tone, 0, 0, 3)


def flower_ring(radius, z, count, front):
    """Those of its flowers that stand before, or behind, the middle."""
    angles = sorted((2 * pi * (k + 0.5) / count for k in range(count)), key=sin)
    colours = "#FF9CCB", "#FFFFFF", "#FFB45A"
    return "".join(
        scenery.bush(radius * cos(a), radius * sin(a) / 2 - z, 0.36, scenery.LEAVES, 7, colours[k % 3])
        for k, a in enumerate(angles)
        if (sin(a) > 0) == front
    )


@prop("fountain", left=120, right=120, up=140, down=64)
def fountain():
    return (
        round_shade(112)
        + basin(104, 0, 24, MARBLE)
        + stem(20, 66, MARBLE)
        + basin(50, 60, 72, MARBLE)
        + jets(88, 44, 16)
    )


@prop("grand_fountain", left=128, right=128, up=216, down=64)
def grand_fountain():
    lower = basin(100, 0, 26, MARBLE) + stem(22, 70, GOLD) + basin(62, 62, 76, GOLD)
    upper = stem(74, 118, GOLD) + basin(34, 112, 122, GOLD) + jets(138, 56, 60)
    star = place(things.plain_star(), -26, -212, 0.52)
    return round_shade(116) + lower + upper + star + flower_ring(98, 0, 12, True)


def bed(middle):
    soil = drum(80, 0, 14, BRICK) + ellipse(0, -14, 70, 33, "#8A5A34")
    return round_shade(88) + soil + flower_ring(50, 12, 8, False) + middle + flower_ring(50, 12, 8, True)


@prop("flower_bed", left=92, right=92, up=80, down=48)
def flower_bed():
    return bed(scenery.bush(0, -18, 0.56, scenery.DARK_LEAVES, 5, "#FFE27A"))


def tulip(x, y, colour):
    side = mix(colour, "#FFFFFF", 0.25)
    return ellipse(x - 4, y - 2, 6, 10, side) + ellipse(x + 4, y - 2, 6, 10, side) + ellipse(x, y, 6, 10, colour)


@prop("tulip_bed", left=92, right=92, up=110, down=48)
def tulip_bed():
    soil = drum(80, 0, 14, BRICK) + ellipse(0, -14, 70, 33, "#8A5A34")
    stalks = ((-46, -16), (-30, -4), (-24, -22), (-8, 2), (0, -26), (8, -12), (22, -2), (26, -22), (46, -14))
    colours = "#F2657A", "#FFD45C", "#F79AC0"
    tulips = "".join(
        line(f"M{x} {y}q3 -14 0 -28", GREEN.dark, 5) + tulip(x, y - 34, colours[number % 3])
        for number, (x, y) in enumerate(sorted(stalks, key=lambda stalk: stalk[1]))
    )
    return round_shade(88) + soil + tulips


@prop("toasted_bed", left=92, right=92, up=110, down=48)
def toasted_bed():
    """What a very bright lamp leaves of tulips."""
    soil = drum(80, 0, 14, BRICK) + ellipse(0, -14, 70, 33, "#4A3423") + ellipse(0, -13, 60, 27, "#3A2A1E")
    stalks = ((-46, -16, -12), (-24, -6, 9), (0, -22, -6), (22, -4, 14), (44, -16, -9), (-8, 2, 4))
    tulips = "".join(
        line(f"M{x} {y}q{lean / 2} -16 {lean} -26", "#5B4636", 5) + ellipse(x + lean, y - 30, 6, 9, "#2E211A")
        for x, y, lean in sorted(stalks, key=lambda stalk: stalk[1])
    )
    smoke = "".join(line(f"M{x} -62q-9 -9 0 -18t0 -16", "#FFFFFF", 7, opacity=0.55) for x in (-34, 6, 38))
    return round_shade(88) + soil + tulips + smoke


@prop("monument", left=92, right=92, up=200, down=48)
def monument():
    """The company's first bulb."""
    plinth = block(-0.5, -0.5, 1, 1, 14, 70, MARBLE, rect(7, 16, 18, 14, 2, GOLD.base))
    return bed(plinth + outlined(icon(emblems.light_bulb, -62, -188, 124), 3, GOLD.line))


portrait("fountain", grand_fountain, 1, 226)
portrait("monument", monument, 1.15, 236)
