"""The light behind a reward, and the card that it comes on."""
from kit import things
from kit.parts import part
from kit.style import *
from pictures.shop.rewards import halo, sparkle

NIGHT = Tone("#8467E6", "#4B37A3", "#32247A", "#241858")
CARD_W, CARD_H = 303, 437


def card_ground(w, h, face, r=26, edge=9):
    """Around (0, 0), in a golden rim; with the outline of what lies inside the rim."""
    x, y = -w / 2, -h / 2
    within = box(x + edge, y + edge, w - 2 * edge, h - 2 * edge - 3, r - edge + 2)
    rim = rect(x, y, w, h, r, GOLD.line) + rect(x + 2.5, y + 2.5, w - 5, h - 5, r - 2, slanted(*GOLD[:3]))
    return rim + path(within, face, stroke=GOLD.line, stroke_width=2), path(within)


def starry(spots):
    return "".join(sparkle(x, y, r, "#FFF3B0") for x, y, r in spots)


@part("light_wheel", 400)
def light_wheel():
    return halo(0, 0, 198, "#FFFFFF", 12)


@part("card_front", CARD_W, CARD_H)
def card_front():
    ground, within = card_ground(CARD_W, CARD_H, down(NIGHT.light, NIGHT.base))
    medal = circle(0, -78, 100, GOLD.line) + circle(0, -78, 97, slanted(*GOLD[:3]))
    medal += circle(0, -78, 89, ball("#FFFFFF", "#FFF3C9", x=0.5, y=0.45, r=0.6), stroke=GOLD.line, stroke_width=2)
    plate = rect(-132, 48, 264, 98, 20, NIGHT.line, stroke=GOLD.base, stroke_width=3)
    stars = starry(((-112, -178, 11), (114, -170, 8), (-112, 18, 8), (114, 14, 12), (-46, 172, 8), (46, 172, 8)))
    crest = place(things.plain_star(), -19, 152, 0.38)
    return ground + inside(within, group(halo(0, -78, 260, "#FFFFFF", 16), opacity=0.4)) + medal + plate + stars + crest


@part("card_back", CARD_W, CARD_H)
def card_back():
    ground, within = card_ground(CARD_W, CARD_H, ball(NIGHT.light, NIGHT.dark, x=0.5, y=0.5))
    lattice = "".join(
        line(f"M{x - 240} -240L{x + 240} 240M{x + 240} -240L{x - 240} 240", "#FFFFFF", 2) for x in range(-420, 421, 60)
    )
    medal = circle(0, 0, 92, NIGHT.line, stroke=GOLD.base, stroke_width=6) + place(things.star(), -66, -70, 1.32)
    corners = starry((x, y, 18) for x in (-100, 100) for y in (-164, 162))
    return ground + inside(within, group(lattice, opacity=0.14)) + medal + corners
