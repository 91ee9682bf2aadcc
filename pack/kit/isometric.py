"""Bodies that stand on the town's cells. A cell runs 32 to the right and 16 down along u, 32 to the left and 16 down along v."""
from kit.style import *

EDGE = 3.5


def at(u, v, z=0.0):
    return (u - v) * 32, (u + v) * 16 - z


def shape(*corners):
    return "M" + "L".join("{:.1f} {:.1f}".format(*at(*corner)) for corner in corners) + "Z"


def face(d, fill, edge):
    return path(d, fill, stroke=edge, stroke_width=EDGE, stroke_linejoin="round")


def on_left(u, v, z, inner):
    """Flat drawing on a wall that looks to the lower left: x along u, y down from height z."""
    x, y = at(u, v, z)
    return tag("g", inner, transform=f"matrix(1 0.5 0 1 {x:.1f} {y:.1f})")


def on_right(u, v, z, inner):
    """The same on a wall that looks to the lower right: x runs against v."""
    x, y = at(u, v, z)
    return tag("g", inner, transform=f"matrix(1 -0.5 0 1 {x:.1f} {y:.1f})")


class Box:
    """A house body over the cells u … u+a, v … v+b, from height low to high."""

    def __init__(self, u, v, a, b, low, high, tone):
        self.u, self.v, self.a, self.b, self.low, self.high, self.tone = u, v, a, b, low, high, tone

    def walls(self, left="", right=""):
        u, v, a, b, low, high, tone = self.u, self.v, self.a, self.b, self.low, self.high, self.tone
        lit = shape((u, v + b, low), (u + a, v + b, low), (u + a, v + b, high), (u, v + b, high))
        dim = shape((u + a, v + b, low), (u + a, v, low), (u + a, v, high), (u + a, v + b, high))
        return (
            face(lit, down(tone.light, tone.base), tone.line)
            + face(dim, down(tone.base, mix(tone.base, tone.dark, 0.75)), tone.line)
            + on_left(u, v + b, high, left)
            + on_right(u + a, v + b, high, right)
        )

    def top(self, fill=None):
        u, v, a, b, high = self.u, self.v, self.a, self.b, self.high
        return face(
            shape((u, v, high), (u + a, v, high), (u + a, v + b, high), (u, v + b, high)),
            fill or self.tone.light,
            self.tone.line,
        )

    def flat_roof(self, tone=None):
        """A parapet around a lower floor."""
        tone = tone or self.tone
        rim = Box(self.u - 0.15, self.v - 0.15, self.a + 0.3, self.b + 0.3, self.high, self.high + 14, tone)
        i, z = 0.22, self.high + 14
        u, v, a, b = self.u, self.v, self.a, self.b
        floor = shape((u + i, v + i, z), (u + a - i, v + i, z), (u + a - i, v + b - i, z), (u + i, v + b - i, z))
        shade = shape(
            (u + i, v + i, z),
            (u + a - i, v + i, z),
            (u + a - i, v + i + 0.35, z),
            (u + i + 0.35, v + i + 0.35, z),
            (u + i + 0.35, v + b - i, z),
            (u + i, v + b - i, z),
        )
        return (
            rim.walls()
            + rim.top()
            + face(floor, mix(tone.base, tone.dark, 0.35), tone.line)
            + path(shade, tone.dark, opacity=0.7)
        )

    def gable(self, rise, tone, over=0.35):
        """A roof whose ridge runs along u; its gable shows on the right."""
        u, v, a, b, high = self.u, self.v, self.a, self.b, self.high
        half, sink = v + b / 2, rise * over / (b / 2)
        wall = face(
            shape((u + a, v + b, high), (u + a, v, high), (u + a, half, high + rise)),
            mix(self.tone.base, self.tone.dark, 0.4),
            self.tone.line,
        )
        low, ridge, left, right = high - sink, high + rise, u - over, u + a + over
        slope = shape((left, v + b + over, low), (right, v + b + over, low), (right, half, ridge), (left, half, ridge))
        rim = shape(
            (right, v + b + over, low),
            (right, half, ridge),
            (right, v - over, low),
            (right, v - over, low - 13),
            (right, half, ridge - 16),
            (right, v + b + over, low - 13),
        )
        lip = shape(
            (left, v + b + over, low),
            (right, v + b + over, low),
            (right, v + b + over, low - 13),
            (left, v + b + over, low - 13),
        )
        rows = "".join(
            line(
                "M{:.1f} {:.1f}L{:.1f} {:.1f}".format(
                    *at(left, half + (b / 2 + over) * s, ridge - (rise + sink) * s),
                    *at(right, half + (b / 2 + over) * s, ridge - (rise + sink) * s),
                ),
                tone.dark,
                2.4,
                opacity=0.55,
            )
            for s in (0.25, 0.5, 0.75)
        )
        return (
            wall
            + face(rim, tone.dark, tone.line)
            + face(slope, down(tone.light, tone.base), tone.line)
            + rows
            + face(lip, tone.dark, tone.line)
        )


GLASS = slanted("#E2F7FF", "#7CCBF2")


def window(x, y, w, h, edge):
    gleam = path(
        f"M{x + w * 0.15:.1f} {y + h - 2.5}L{x + w * 0.55:.1f} {y + 2.5}H{x + w * 0.8:.1f}L{x + w * 0.4:.1f} {y + h - 2.5}Z",
        "#FFFFFF",
        opacity=0.45,
    )
    return (
        rect(x, y, w, h, 3, edge)
        + rect(x + 2.5, y + 2.5, w - 5, h - 5, 1.5, GLASS)
        + gleam
        + rect(x - 2, y + h - 1, w + 4, 4.5, 1.5, edge)
    )


def windows(width, floors, count, edge, first=22, step=44, w=22, h=26):
    gap = (width - count * w) / (count + 1)
    return "".join(
        window(gap + k * (w + gap), first + f * step, w, h, edge) for f in range(floors) for k in range(count)
    )


def door(x, y, w, h, edge, leaf=GLASS):
    return (
        rect(x, y, w, h, 3, edge)
        + rect(x + 3, y + 3, w - 6, h - 3, 2, leaf)
        + line(f"M{x + w / 2} {y + 4}V{y + h}", edge, 2.5)
    )


def awning(x, y, w, tone, drop=22, stripes=6):
    """Striped cloth over a shop window, in the plane of its wall."""
    step = w / stripes
    cloth = "".join(
        path(
            f"M{x + k * step:.1f} {y}h{step:.1f}v{drop}a{step / 2:.1f} 6 0 0 1 {-step:.1f} 0Z",
            "#FFFFFF" if k % 2 else tone.base,
        )
        for k in range(stripes)
    )
    return tag("g", cloth, stroke=tone.line, stroke_width=2) + rect(x - 2, y - 4, w + 4, 7, 3, tone.line)


def ground_shade(u, v, a, b):
    return path(
        shape((u, v), (u + a, v), (u + a, v + b), (u, v + b)),
        SHADOW,
        opacity=0.22,
        stroke=SHADOW,
        stroke_width=12,
        stroke_linejoin="round",
    )


def spot(u, v, z, inner, size=1):
    """A flat drawing that stands upright at this place."""
    return place(inner, *at(u, v, z), size)


def flipped(inner):
    """What runs along u then runs along v."""
    return tag("g", inner, transform="scale(-1 1)")


def stroke(colour, width, *corners, **more):
    return line("M" + "L".join("{:.1f} {:.1f}".format(*at(*corner)) for corner in corners), colour, width, **more)


def block(u, v, a, b, low, high, tone, left="", right="", top=None):
    """A whole box. `left` and `right` are drawn on its two walls."""
    body = Box(u, v, a, b, low, high, tone)
    return body.walls(left, right) + body.top(top)


def drum(radius, low, high, tone, top=None):
    """A round body on (0, 0); the radius is in pixels."""
    wall = f"M{-radius} {-high}V{-low}A{radius} {radius / 2} 0 0 0 {radius} {-low}V{-high}Z"
    lid = ellipse(0, -high, radius, radius / 2, top or tone.light, stroke=tone.line, stroke_width=EDGE)
    return face(wall, across(tone.light, tone.base, tone.dark), tone.line) + lid


def round_shade(radius):
    return ellipse(0, 1, radius, radius / 2, SHADOW, opacity=0.18)


PLASTER = Tone("#FFFDF4", "#FFEFD0", "#E3C08C", "#7A5228")
TIMBER = Tone("#F7D3A0", "#DDAA6C", "#A97440", "#5F3815")
IRON = Tone("#8693B5", "#59678E", "#3C486B", "#262F4C")
