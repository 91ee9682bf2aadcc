"""The tower, what it shoots, and what drops from beaten works. Projectiles fly to the right."""
from kit import people as folk
from kit import things
from pictures.battle.common import *
from pictures.battle.effects import WHITE, flame

TOWER_W, TOWER_H = 200, 290


@sprites.still("tower_back_0", TOWER_W, TOWER_H, (100, 276))
def tower():
    """A filing cabinet."""
    drawer = (
        lambda y: solid(box(-62, y, 124, 60, 8), BLUE, 5, 2, 2.5)
        + rect(-22, y + 10, 44, 16, 3, PAPER)
        + line(f"M-20 {y + 40}H20", BLUE.line, 7)
    )
    case = solid(box(-76, -222, 152, 222, 14), things.STEEL, 8, 3, 3.5) + solid(
        box(-50, -246, 100, 30, 10), GREY, 4, 2, 3
    )
    return ground_shadow(56) + case + "".join(map(drawer, (-208, -142, -76)))


@sprites.plate("tower_front_0", TOWER_W, TOWER_H)
def tower_sandbags():
    return "".join(place(paper_pile(sheets, 70), x, 284) for x, sheets in ((44, 3), (156, 2)))


def barrel(recoil=0):
    tube = solid(box(-10 - recoil, -17, 100, 34, 8), RED, 5, 2, 3) + solid(
        box(78 - recoil, -22, 20, 44, 6), GOLD, 4, 2, 3
    )
    return tube + solid(oval(0, 0, 28, 28), GREY, 4, 2, 3) + circle(0, -1, 9, GREY.line)


sprites.still("battle/barrel", 140, 68, (34, 34))(barrel)
sprites.film("battle/barrel_shot", 140, 68, 4, 20, (34, 34))(lambda t: barrel(20 * (1 - t)))
sprites.states("tower_weapon_0", {"wait": "battle/barrel", "attack": "battle/barrel_shot"})


def pencil(tone, level):
    """Longer and with more speed lines at each level."""
    back = -26 - 5 * level
    streaks = "".join(line(f"M{back - 6} {y}h-14", tone.light, 3) for y in ((), (0,), (-5, 5), (-7, 0, 7))[level])
    point = path("M18 -8L38 0L18 8Z", PAPER_SHADE, stroke=tone.line, stroke_width=2.5, stroke_linejoin="round") + path(
        "M30 -3L38 0L30 3Z", tone.line
    )
    return streaks + point + solid(box(back, -8, 20 - back, 16, 4), tone, 4, 1, 2.5)


PENCILS = {
    GOLD: (1, 17, 18),
    RED: range(20, 24),
    BLUE: range(24, 28),
    PURPLE: range(28, 32),
    CYAN: range(32, 36),
    GREEN: range(36, 40),
}
for _tone, _numbers in PENCILS.items():
    for _level, _number in enumerate(_numbers):
        sprites.still(f"ammo_{_number}", 110, 28, (68, 14))(lambda tone=_tone, level=_level: pencil(tone, level))


@sprites.still("ammo_42", 120, 60)
def missile():
    fins = solid("M-34 -22L-12 -8V8L-34 22Z", RED, 2, 0, 2.5)
    return (
        place(flame(0.5), -26, 0, 1, -90)
        + fins
        + solid("M-28 -12H14Q36 -10 46 0Q36 10 14 12H-28Z", things.STEEL, 4, 0, 2.5)
        + circle(14, -1, 5, BLUE.base)
    )


sprites.still("ammo_44", 56, 56)(lambda: centred(things.heart(), 48))
sprites.film("battle/boomerang", 100, 100, 6, 24, loop=True)(
    lambda t: place(solid("M-36 24L0 -32L36 24L20 26L0 -4L-20 26Z", ORANGE, 3, 2, 3), turn=360 * t)
)

# Ink that is thrown at the screen, and the brush that rubs it off


def blot(r, tone):
    lobes = "".join(
        oval(*polar(r * (0.52 + 0.07 * (i * 5 % 3)), 40 * i), *[r * (0.2 + 0.05 * (i * 7 % 3))] * 2) for i in range(9)
    )
    return solid(lobes + oval(0, 0, r * 0.6, r * 0.6), tone, r / 30, 0, 3) + glint(
        -r * 0.24, -r * 0.3, r * 0.16, r * 0.07, opacity=0.4
    )


INKY = Tone("#4E5BB0", "#343E8C", "#252B66", "#171A42")
sprites.film("ammo_19", 200, 200, 6, 14)(lambda t: solid(oval(0, 0, 14 + 92 * t, 14 + 92 * t), INKY, 4, 0, 3))
picture("effect/41/effect_0", 512, 512)(lambda: place(blot(256, INKY), 256, 256))
picture("ui_old/ui_45", 90, 90)(lambda: circle(45, 45, 43))

# Areas


@sprites.film("battle/puddle", 330, 150, 4, 6, loop=True)
def puddle(t):
    bubbles = "".join(
        circle(x, y - 10 * ((t + x / 97) % 1), 4 + 7 * ((t + x / 97) % 1), GREEN.light)
        for x, y in ((-70, 6), (10, -18), (64, 20))
    )
    return group(stretched(blot(165, GREEN), 1, 0.42), opacity=0.6) + bubbles


@sprites.film("battle/beam", 810, 100, 6, 16)
def beam(t):
    band = lambda half, colour: rect(-400, -half, 800, 2 * half, half, colour)
    thick = 46 * (1 - t)
    return group(band(thick, CYAN.base), opacity=0.6) + band(thick * 0.55, CYAN.light) + band(thick * 0.25, SNOW)


@sprites.film("battle/pillar", 200, 512, 8, 14, (100, 512))
def pillar(t):
    half = 94 * (1 - t) * min(1, 0.4 + 5 * t)
    return fading(
        rect(-half, -512, 2 * half, 512, 0, across((WHITE.dark, 0, 0), (SNOW, 0.5, 0.95), (WHITE.dark, 1, 0))), t
    )


# Drop items

for _name, _thing in {
    "effect_53": things.coin(),
    "effect_54": things.heart(),
    "effect_55": things.bolt(),
    "battle/star": things.star(),
}.items():
    sprites.still(_name, 64, 64)(lambda thing=_thing: centred(thing, 58))
for _name, _look in {"npc_2001": folk.LENA, "npc_2002": folk.ADA}.items():
    sprites.still(_name, 100, 130)(
        lambda look=_look: place(folk.person(look, "happy", (-126, 0), (126, 0)), 0, 60, 0.15)
    )
