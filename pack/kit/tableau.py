"""What the big pictures of the stories and the films are put together from: people on the ground, night, and lamps."""
from kit import people as folk
from kit import scenery as town
from kit.people import faces, pets
from kit.style import *

WARM = "#FFE9A0"
NIGHT_BLUE = "#171A4A"
CHEERS = dict(left=(-126, 0), right=(126, 0))
FONTS = {"en": "NanumSquareRound", "ko": "NanumSquareRound", "jp": "Noto Sans CJK JP"}


def standing(drawn, x, y, size, turned=False):
    """On its shadow. What is turned looks to the right."""
    figure = tag("g", drawn, transform=f"translate({x:g} {y:g}) scale({-size if turned else size:g} {size:g})")
    return ellipse(x, y + 2, 150 * size, 24 * size, SHADOW, opacity=0.22) + figure


def someone(look, x, y, size, mood="calm", turned=False, **pose):
    return standing(folk.person(look, mood, **pose), x, y, size, turned)


def animal(look, x, y, size, mood="calm", turned=False):
    parts, (eyes, mouth) = pets.pictures(look), faces.MOODS[mood]
    face = (
        parts["face" if eyes == "open" else f"face_{eyes}"] + parts["mouth" if mouth == "smile" else f"mouth_{mouth}"]
    )
    drawn = (
        place(parts["tail"], 106, -44)
        + place(parts["body"], 14, -90)
        + place(parts["Calf_L_B"], 78, -42)
        + place(parts["arm_R"], -46, -124)
        + place(parts["arm_L"], 14, -122)
        + place(parts["head"] + face, 0, -152)
    )
    return standing(drawn, x, y, size, turned)


def glow(x, y, r, strength=0.85, colour=WARM):
    return circle(
        x, y, r, ball((colour, 0, strength), (colour, 0.35, strength * 0.4), (colour, 1, 0), x=0.5, y=0.5, r=0.5)
    )


def bulb(x, y, size=1.0, lit=True, glows=True):
    """Around the middle of its glass, 100 wide."""
    glass = (
        Tone("#FFFFFF", "#FFE97F", "#F7C53C", "#A66A0C") if lit else Tone("#FFFFFF", "#DDE6F5", "#B5C2DB", "#59678E")
    )
    socket = solid(box(-22, 58, 44, 34, 9), GREY, 5) + line("M-20 70H20M-20 80H20", GREY.line, 3)
    body = solid("M-22 62C-24 40 -50 30 -50 -4A50 50 0 1 1 50 -4C50 30 24 40 22 62Z", glass, 0)
    wire = line("M-9 58V22L-18 2L-6 10L0 0L6 10L18 2L9 22V58", ORANGE.base if lit else GREY.dark, 4)
    return place((glow(0, 0, 190) if lit and glows else "") + socket + body + wire + glint(-24, -24, 14, 7), x, y, size)


def table_lamp(x, y, size, tone, lit=False):
    """Stands on this point, 110 high."""
    foot = solid(box(-4, -60, 8, 54, 3), WOOD, 0) + solid(box(-24, -12, 48, 12, 6), WOOD, 3)
    shade = solid("M-22 -110H22L40 -56H-40Z", Tone(WARM, tone.light, tone.base, tone.line) if lit else tone, 5)
    return place((glow(0, -70, 170) if lit else "") + foot + shade, x, y, size)


def scattered(w, h, count):
    """Places that look like chance, and are the same in every build."""
    return [(k * k * 37 % 997 * w / 997, k * k * k * 53 % 991 * h / 991, k) for k in range(3, count + 3)]


def night_sky(w, h):
    stars = "".join(
        circle(x, y, 1.2 + k % 3 * 0.7, "#FFFFFF", opacity=0.8) for x, y, k in scattered(w, h * 0.6, w // 18)
    )
    return town.sky(w, h, "#12143F", "#4A4796") + stars


def snowfall(w, h, count=110):
    return "".join(circle(x, y, 2.5 + k % 4, "#FFFFFF", opacity=0.85) for x, y, k in scattered(w, h, count))


def dusk(inner, strength=0.62):
    """As it looks without light."""
    keep = 1 - strength
    rows = f"{keep} 0 0 0 0.03  0 {keep} 0 0 0.04  0 0 {keep + 0.1} 0 0.16  0 0 0 1 0"
    shade = f'<filter id="ID" color-interpolation-filters="sRGB"><feColorMatrix values="{rows}"/></filter>'
    return group(inner, filter=Defined(shade))


def houses(w, ground, size=1.0):
    """A row along a street, with trees between them."""
    kinds = (
        lambda: town.house(0, 0, 1.15),
        lambda: town.office(0, 0, 190, 3, 3, PEACH),
        lambda: town.shop(0, 0, 1.1, ORANGE),
        lambda: town.office(0, 0, 200, 4, 3, STONE),
        lambda: town.house(0, 0, 1.15, roof=BLUE),
        lambda: town.office(0, 0, 190, 2, 3, MINT),
    )
    step = 300 * size
    places = [step * (k + 0.3) for k in range(int(w / step) + 2)]
    trees = "".join(town.tree(x + step / 2, ground, 0.85 * size) for x in places)
    return trees + "".join(place(kinds[k % len(kinds)](), x, ground, size) for k, x in enumerate(places))


def pavement(w, h, ground, light="#EADFCB", dark="#D9CBB0"):
    return rect(0, ground, w, h - ground, 0, down(light, dark)) + rect(
        0, ground - 4, w, 10, 0, mix(light, "#FFFFFF", 0.6)
    )


def words(text, x, y, size, language="en", colour="#FFFFFF", edge=NIGHT_BLUE):
    look = dict(x=x, y=y, font_size=size, font_family=FONTS[language], font_weight="bold", text_anchor="middle")
    rim = tag("text", text, stroke=edge, stroke_width=size / 4.5, stroke_linejoin="round", fill=edge, **look)
    return rim + tag("text", text, fill=colour, **look)
