"""What the pictures of the battle share."""
from math import cos, radians, sin

from kit.sprites import SpriteList
from kit.style import *

sprites = SpriteList("battle_res")

SNOW = "#FFFFFF"
SHEET = Tone("#FFFFFF", "#FFFDF4", "#DDD3E8", "#5A4A6A")
CYAN = Tone("#C8FBFF", "#5FDDF0", "#22A3C4", "#136B86")
PINK = Tone("#FFC2DC", "#F77FB0", "#CF4C86", "#8E2856")
CARD = Tone("#F3CD96", "#DDA560", "#AE7636", "#6F431B")


def polar(far, degrees):
    return far * cos(radians(degrees)), far * sin(radians(degrees))


def swing(t, times=1):
    return sin(radians(360 * t * times))


def slowing(t):
    return 1 - (1 - t) ** 2.4


def fading(inner, t, after=0.55):
    """Whole until then, nearly gone at the end."""
    return group(inner, opacity=f"{min(1, (1 - t) / (1 - after)):.2f}")


def stretched(inner, wide, tall):
    return tag("g", inner, transform=f"scale({wide:.3f} {tall:.3f})")


def around(count, far, thing, turn=0):
    """thing(i) on a circle, each turned outwards."""
    angles = (turn + 360 * i / count for i in range(count))
    return "".join(place(thing(i), *polar(far, angle), 1, angle) for i, angle in enumerate(angles))


def centred(thing, size):
    """Something of things.py around (0, 0)."""
    return place(thing, -size / 2, -size / 2, size / 100)


def sheet_of_paper(w=30, h=38):
    lines = "".join(f"M{-w * 0.28:g} {h * y:g}H{w * 0.28:g}" for y in (-0.22, 0, 0.22))
    return solid(box(-w / 2, -h / 2, w, h, 3), SHEET, 2, 0, 2) + line(lines, "#A9B4D6", 2.5)


def paper_pile(sheets, w=86):
    """Stands on (0, 0)."""
    tones = (SHEET, SHEET, YELLOW, SHEET, SHEET, CYAN, SHEET, PINK)
    bundle = lambda i: box(-w / 2 + (i * 7 % 11 - 5), -14 * (i + 1), w, 14, 3)
    return "".join(solid(bundle(i), tones[(i + sheets) % len(tones)], 3, 1, 2) for i in range(sheets))


def ground_shadow(rx, opacity=0.22):
    return ellipse(0, 0, rx, rx * 0.24, SHADOW, opacity=opacity)
