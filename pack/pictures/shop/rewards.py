"""What rewards look like, and what they lie on."""
from math import cos, pi, sin

from kit import things
from kit.style import *
from pictures.common import icons, windows


def sparkle(x, y, r, colour="#FFFFFF"):
    return place(path("M0 -10Q1.4 -1.4 10 0Q1.4 1.4 0 10Q-1.4 1.4 -10 0Q-1.4 -1.4 0 -10Z", colour), x, y, r / 10)


def lying_coin(x, y, r, tone=YELLOW):
    """Seen from above at a slant; (x, y) is the middle of its face."""
    flat, thick = r * 0.42, r * 0.3
    edge = f"M{x - r:g} {y:g}v{thick:g}a{r:g} {flat:g} 0 0 0 {2 * r:g} 0v{-thick:g}Z"
    outline = dict(stroke=tone.line, stroke_width=r * 0.09, stroke_linejoin="round")
    return (
        path(edge, across(tone.base, tone.dark), **outline)
        + ellipse(x, y, r, flat, down(tone.light, tone.base), **outline)
        + ellipse(x, y, r * 0.66, flat * 0.62, "none", stroke=tone.dark, stroke_width=r * 0.07)
    )


def coin_stack(x, ground, count, r):
    return "".join(lying_coin(x + (i * 7 % 3 - 1) * r * 0.05, ground - (i + 1) * r * 0.32, r) for i in range(count))


def some_coins():
    return coin_stack(68, 74, 6, 25) + coin_stack(30, 78, 3, 25) + place(things.coin(), 28, 42, 0.56, -8)


def shirt(tone=PURPLE):
    corners = [(34, 10), (50, 22), (66, 10), (96, 28), (84, 48), (74, 43), (74, 92), (26, 92), (26, 43), (16, 48)]
    body = solid(things.rounded(corners + [(4, 28)], 6), tone, 6)
    return body + line("M36 13Q50 34 64 13", "#FFFFFF", 5) + place(things.plain_star(), 35, 44, 0.3)


def timed(thing):
    dial = solid(oval(50, 50, 44, 44), things.WHITE, 6, 3, 6) + line("M50 24V50L67 60", things.WHITE.line, 9)
    return icons.with_badge(thing, lambda: dial)


ICONS = {
    "coin": things.coin,
    "coins": some_coins,
    "star": things.plain_star,
    "heart": things.heart,
    "endless_hearts": icons.endless_heart,
    "endless_ice": timed(icons.cone),
    "ice": icons.cone,
    "potato": icons.potato,
    "drink": icons.drink,
    "watch": things.watch,
    "hammer": things.hammer,
    "buddy": things.dog,
    "solar": icons.solar,
    "water": icons.water,
    "thunder": icons.thunder,
    "eco": icons.eco,
    "multi": icons.multi,
    "outfit": shirt,
}
for _name, _thing in ICONS.items():
    icons.show(f"Icn_reward_{_name}", 140, 140, _thing, 0.82)

icons.show("Icn_storeitem_infiniteice", 150, 90, ICONS["endless_ice"], x=51 / 150)
icons.show("Icn_RewardBox_S", 96, 96, things.gift)
icons.show("Icn_L_coin", 110, 110, things.coin)
icons.show("Icn_L_up", 52, 52, lambda: place(things.arrow(RED), 0, 100, 1, -90))


def halo(x, y, r, colour, count=12):
    """Rays that fade outwards."""

    def tip(turn):
        return f"L{x + r * sin(turn):.1f} {y - r * cos(turn):.1f}"

    turns = (2 * pi * i / count for i in range(count))
    rays = "".join(f"M{x:g} {y:g}{tip(turn - 0.14)}{tip(turn + 0.14)}Z" for turn in turns)
    return path(rays, ball((colour, 0, 0.95), (colour, 0.5, 0.6), (colour, 1, 0), x=0.5, y=0.5, r=0.5))


for _name, _rim, _light in (("Board_N_I01", GOLD, "#FFE08A"), ("Board_N_I02", BLUE, "#A8E2FB")):

    @picture(f"ui/{_name}", 369, 369)
    def reward_frame(rim=_rim, light=_light):
        face = Tone("#FFFFFF", mix(light, "#FFFFFF", 0.75), light, rim.line)
        glow = inside(path(box(14, 14, 341, 334, 32)), halo(184, 128, 210, light, 14))
        return board(2, 2, 365, 365, 44, face, rim, 11, 8) + glow + inset(26, 252, 317, 68, 30, "#FFFFFF", light)


@picture("ui/img_builditems_all", 320, 320)
def heap_of_gifts():
    behind = place(things.gift(BLUE), 12, 110, 1.4, -8) + place(things.gift(GREEN), 180, 96, 1.3, 9)
    coins = coin_stack(52, 296, 3, 34) + coin_stack(270, 298, 4, 34)
    glints = sparkle(62, 70, 20, YELLOW.base) + sparkle(262, 56, 14, YELLOW.base)
    return halo(160, 160, 158, "#FFE08A") + behind + place(things.gift(), 62, 100, 2) + coins + glints


@picture("ui/event_title_back_1", 666, 200)
def event_title():
    return windows.banner(666, 170, PURPLE, 40) + sparkle(72, 62, 17, "#FFF3B0") + sparkle(594, 62, 17, "#FFF3B0")
