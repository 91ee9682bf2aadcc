"""What flashes, bursts and hovers in a battle. What is aimed goes to the left; the game mirrors it for the team."""
from kit import things
from pictures.battle.common import *

WHITE = Tone(SNOW, "#FFF9E0", "#FFE27A", GOLD.dark)
SMOKE = Tone("#FFFFFF", "#E4DFEA", "#B9B0C6", "#7C7290")


def star(size, tone=YELLOW):
    return solid(things.star_shape(0, 0, size, 0.52, 5, size / 6), tone, size / 8, 0, 2)


def bang(size, tone, points=8):
    outer = things.star_shape(0, 0, size, 0.55, points, 3)
    return line(outer, tone.line, 5) + path(outer, tone.base) + place(path(outer, tone.light), size=0.62)


def hoop(r, colour, width):
    return circle(0, 0, r, "none", stroke=colour, stroke_width=f"{width:.1f}")


def cloud(r, tone=SMOKE):
    puffs = "".join(oval(*polar(r * 0.62, 60 * i + 10), r * 0.42, r * 0.42) for i in range(6)) + oval(
        0, 0, r * 0.6, r * 0.6
    )
    return solid(puffs, tone, r / 9, 0, 2.5)


def flame(size):
    tongue = "M0 0C-22 0 -26 -22 -14 -38C-12 -30 -8 -28 -6 -28C-8 -44 0 -54 6 -62C8 -46 24 -36 22 -18C21 -6 12 0 0 0Z"
    return place(solid(tongue, ORANGE, 0, 0, 2.5) + place(path(tongue, YELLOW.light), 0, -3, 0.55), size=size)


def burst(t, tone, r=56):
    grown = slowing(t + 0.1)
    sparks = around(
        7,
        r * (0.5 + 0.75 * grown),
        lambda i: ellipse(0, 0, 9 * (1 - t), 4.5 * (1 - t), tone.light, stroke=tone.line, stroke_width=1.5),
        12,
    )
    return fading(
        hoop(r * 1.1 * grown, tone.light, 10 * (1 - t)) + sparks + bang(r * min(0.6 + 2 * t, 1.25 - t) * 0.9, tone), t
    )


def blast(t, r, bits):
    grown = slowing(t + 0.06)
    smoke = around(7, r * 0.52 * grown, lambda i: cloud(r * 0.36 * (1.1 - t * 0.7)), 8)
    core = bang(r * 0.8 * min(0.5 + 3 * t, 1.4 - 2 * t), GOLD, 11) if t < 0.6 else ""
    return fading(
        hoop(r * 0.95 * grown, SNOW, 16 * (1 - t)) + smoke + core + around(9, r * 0.86 * grown, bits, 70 * t), t
    )


# Hits, by the kind of damage

for _name, _tone in {0: GOLD, 58: WHITE, 41: RED, 40: BLUE, 42: PURPLE, 43: GREEN, 44: CYAN}.items():
    sprites.film(f"effect_{_name}", 170, 170, 7, 24)(lambda t, tone=_tone: burst(t, tone))
sprites.film("effect_1", 330, 330, 9, 20)(lambda t: blast(t, 160, lambda i: star(12, ORANGE)))
sprites.film("effect_2", 150, 150, 7, 18)(lambda t: fading(around(5, 46 * slowing(t), lambda i: cloud(26 - 12 * t)), t))
sprites.film("effect_67", 220, 220, 8, 22)(
    lambda t: burst(t, ORANGE, 74) + fading(place(centred(things.bolt(), 70)), t)
)
sprites.film("effect_68", 150, 70, 5, 24)(
    lambda t: fading(line(f"M{-60 + 80 * t} 0H66M{-40 + 70 * t} -16H44M{-40 + 70 * t} 16H44", SNOW, 7), t, 0.2)
)
sprites.film("effect_69", 130, 130, 7, 18)(
    lambda t: fading(around(5, 14 + 32 * slowing(t), lambda i: star(14), 90 * t), t)
)
sprites.film("effect_29", 140, 140, 7, 22)(
    lambda t: fading(hoop(14 + 48 * slowing(t), YELLOW.light, 11 * (1 - t)) + star(26 * (1 - t)), t)
)
sprites.film("effect_79", 140, 140, 7, 22)(
    lambda t: fading(hoop(12 + 50 * slowing(t), SNOW, 9 * (1 - t)) + hoop(34 * t + 2, CYAN.light, 6), t)
)


@sprites.film("effect_66", 130, 170, 9, 16, (65, 150))
def healing(t):
    pluses = ((-34, 0, 30), (30, 26, 36), (-4, 52, 26))
    return fading("".join(place(centred(things.plus(), size), x, -y - 70 * t) for x, y, size in pluses), t)


@sprites.film("effect_91", 110, 110, 8, 16)
def forbidden(t):
    sign = oval(0, 0, 36, 36) + "M-25 -25L25 25"
    return fading(place(line(sign, SNOW, 18) + line(sign, RED.base, 11), 5 * swing(t, 3) * (1 - t)), t, 0.7)


@sprites.film("effect_300", 110, 130, 8, 16, (55, 110), loop=True)
def whirl(t):
    gust = lambda i: ellipse(5 * swing(t + i / 4), -8 - 22 * i, 20 + 8 * i, 7 + i, "none", stroke=SNOW, stroke_width=4,
                             stroke_dasharray="46 22", stroke_dashoffset=f"{136 * t:.0f}")  # fmt: skip
    return group("".join(map(gust, range(4))), opacity=0.85)


@sprites.film("effect_82", 330, 380, 12, 10)
def tower_falls(t):
    """It stays: the last frame is what is left."""
    ruin = place(paper_pile(3, 150), 0, 150) + place(centred(things.gear(), 56), -70, 126) + place(cloud(36), 30, 84)
    return (ruin if t > 0.5 else "") + (blast(t * 1.1, 160, lambda i: sheet_of_paper()) if t < 0.9 else "")


# What lies on somebody for a while


@sprites.film("effect_62", 120, 60, 8, 12, (60, 36), loop=True)
def dizzy(t):
    stars = (polar(1, 120 * (t + i)) for i in range(3))
    return ellipse(0, 0, 42, 12, "none", stroke=YELLOW.light, stroke_width=3) + "".join(
        place(star(13 + 3 * y), 42 * x, 12 * y - 2) for x, y in stars
    )


@sprites.film("effect_237", 130, 110, 6, 12, (65, 100), loop=True)
def burning(t):
    return "".join(
        place(flame(size + 0.14 * swing(t + x / 90)), x, 4, 1, 6 * swing(t + x / 50))
        for x, size in ((-34, 0.8), (34, 0.9), (0, 0.65))
    )


def badge(name, tone, thing):
    """Hovers above the health."""
    disc = solid(oval(0, 0, 22, 22), tone, 3, 2, 2.5) + centred(thing, 30)
    sprites.film(name, 56, 100, 6, 8, (28, 96), loop=True)(lambda t: place(disc, 0, -64 + 4 * swing(t)))


def snail():
    body = solid("M6 82Q4 40 20 40Q34 40 32 68H94Q90 84 70 84Z", PAPERY, 4, 0, 4) + circle(17, 52, 4)
    return (
        body
        + solid(oval(60, 48, 28, 28), ORANGE, 5, 2, 4)
        + line("M60 48q10 -2 8 9q-10 12 -22 -2q-4 -20 16 -20", ORANGE.line, 5)
    )


badge("effect_63", GREEN, snail())
badge("effect_13", PINK, things.heart())
badge("effect_14", RED, things.bolt())
badge("effect_12", GREY, things.gear())
badge("effect_38", PURPLE, things.question())


def ice(t=0):
    block = solid(box(-60, -130, 120, 134, 18), CYAN, 6, 3, 3) + line("M-40 -84L-20 -110M-40 -62L-6 -108", SNOW, 6)
    cracks = line("M10 -130L-6 -90L18 -66L-8 -30L6 4", SNOW, 5) if t else ""
    return group(stretched(block + cracks, 1, 1 - 0.5 * t), opacity=f"{0.6 - 0.4 * t:.2f}")


sprites.still("battle/ice_holds", 132, 146, (66, 136))(ice)
sprites.film("battle/ice_melts", 132, 146, 6, 6, (66, 136))(lambda t: ice(t + 0.1))
sprites.states("battle/ice", {"wait": "battle/ice_holds", "end": "battle/ice_melts"})


# The blows of the team and of the works, from the hand that deals them


def paper_plane():
    wings = solid("M-34 4L30 -20L14 4Z", SHEET, 0, 0, 2.5) + solid("M-34 4L14 4L26 18Z", CYAN, 0, 0, 2.5)
    return wings + line("M-34 4L20 -6", SHEET.dark, 2)


@sprites.film("battle/plane", 480, 64, 10, 36, (470, 34))
def plane(t):
    x = -40 - 430 * t
    trail = line(f"M{min(x + 190, 0):.0f} 4H{x + 20:.0f}", SNOW, 5, stroke_dasharray="16 14", opacity=0.8)
    return fading(trail + place(paper_plane(), x, 5 * swing(t)), t, 0.8)


@sprites.film("battle/stamp", 150, 150, 7, 22)
def stamp(t):
    mark = hoop(27, RED.base, 6) + line("M-13 0L-3 11L14 -11", RED.base, 7)
    return fading(bang(60 * min(0.6 + 3 * t, 1.2 - t), WHITE) + place(mark, size=max(1, 1.7 - 5 * t), turn=-12), t)


@sprites.film("battle/sweep", 190, 130, 8, 20, (150, 80))
def sweep(t):
    arc = line("M0 -56Q-96 -44 -84 34", SNOW, 14 * (1 - t), opacity=0.9)
    dust = "".join(
        place(cloud(r * (1 - 0.4 * t)), -30 - far * slowing(t), y - 16 * t)
        for far, y, r in ((40, 24, 18), (92, 16, 22), (66, -16, 15))
    )
    return fading(arc + dust, t, 0.4)


@sprites.film("battle/pun", 250, 170, 10, 18, (240, 85))
def pun(t):
    def wave(age):
        far = 20 + 200 * age
        arc = f"M{-far + 16:.0f} {-16 - 56 * age:.0f}Q{-far - 22:.0f} 0 {-far + 16:.0f} {16 + 56 * age:.0f}"
        return fading(line(arc, CYAN.line, 13) + line(arc, CYAN.light, 7), age, 0.6) if 0 <= age < 1 else ""

    return "".join(wave(t * 1.4 - late) for late in (0, 0.2, 0.4))


@sprites.film("battle/paint", 336, 300, 9, 20)
def paint(t):
    tones = (RED, YELLOW, GREEN, BLUE, PURPLE, PINK)
    far = 60 + 88 * slowing(t)
    x, y = polar(far, -44)
    smear = lambda i: line(f"M0 0A{far:.0f} {far:.0f} 0 0 0 {x - far:.0f} {y:.0f}", tones[i].base, 18 * (1 - t) + 3)
    drop = lambda i: solid(oval(0, 0, 10 - 5 * t, 10 - 5 * t), tones[i], 2, 1, 2)
    return fading(stretched(around(6, far, smear, 170 * t) + around(6, far + 6, drop, 170 * t + 10), 1, 0.88), t)


sprites.film("battle/bulb_blast", 500, 500, 8, 16, (250, 310))(
    lambda t: place(blast(t, 240, lambda i: centred(things.bolt(), 44)), 0, -60)
)
sprites.film("battle/slap", 110, 110, 6, 22)(
    lambda t: fading(
        bang(34 * (1.1 - t), RED) + around(3, 16 + 24 * slowing(t), lambda i: sheet_of_paper(16, 20), 40), t
    )
)
sprites.film("battle/toner", 170, 150, 8, 18)(
    lambda t: fading(
        around(4, 34 * slowing(t), lambda i: cloud(38 - 10 * t, (CYAN, PINK, YELLOW, GREY)[i]), 30), t, 0.4
    )
)
