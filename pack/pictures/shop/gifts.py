"""The gift box, which is a letter in its envelope, and the fortune teller's table."""
from random import Random

from kit import things
from kit.style import *
from pictures.shop.rewards import halo, sparkle

ENVELOPE = Tone("#FBE7BE", "#F0D19A", "#D2A866", RIM_DARK)
MOON = "M62 8A44 44 0 1 0 92 66A36 36 0 0 1 62 8Z"


@picture("ui/Borad_message_1024.830", 1383, 1010)
def open_envelope():
    flap = solid(things.rounded([(8, 300), (691, 0), (1375, 300), (1375, 340), (8, 340)], 50), ENVELOPE, 0)
    body = box(4, 290, 1375, 715, 26)
    dashes = "".join(
        tag("rect", x=10, y=296, width=1363, height=703, rx=22, fill="none", stroke=colour, stroke_width=12,
            stroke_dasharray="44 100", stroke_dashoffset=offset)
        for colour, offset in ((RED.base, 0), (BLUE.base, 72))
    )  # fmt: skip
    return flap + solid(body, ENVELOPE, 0) + dashes


@picture("ui/Clip_A05", 60, 110)
def paper_clip():
    wire = "M22 36V74Q22 84 30 84Q38 84 38 74V22Q38 8 25 8Q12 8 12 22V80Q12 102 31 102Q50 102 50 80V34"
    return line(wire, RED.line, 9) + line(wire, RED.light, 4.5)


@picture("ui/texture_message01", 560, 40)
def rug():
    return ellipse(280, 20, 270, 17, PAPER_SHADE)


@picture("ui/Board_collection_14.140", 161, 116)
def gift_tile():
    return inset(0, 0, 161, 116, 18, "#FFE9BF", "#E3AF58") + halo(80, 58, 56, "#FFFFFF")


@picture("ui/Borad_message_line", 500, 4)
def underline():
    return rect(0, 0, 500, 3, 1.5, across((PAPER_LINE, 0), (PAPER_LINE, 0.7), (PAPER_LINE, 1, 0)))


@picture("ui/event_Board_jodiac", 278, 446)
def blessing_board():
    place_for_card = rect(20, 72, 238, 358, 20, "#241858", stroke=GOLD.base, stroke_width=3, stroke_dasharray="12 10")
    sky = (
        place(solid(MOON, YELLOW, 5), 84, 190, 1.1) + sparkle(196, 170, 16, "#FFF3B0") + sparkle(72, 330, 11, "#FFF3B0")
    )
    night = Tone("#8467E6", "#4B37A3", "#32247A", "#241858")
    return board(1, 52, 276, 393, 26, night, GOLD, 7, 4) + place_for_card + sky + button(6, 6, 266, 62, 24, GOLD, 6)


# The town shows in a crystal ball.


@picture("ui/jo_reward_area_back", 500, 500)
def ball_hole():
    return circle(250, 250, 248, "#000000")


@picture("ui/jo_reward_area_glass", 640, 680)
def ball_glass():
    x, y, r = 320, 340, 250
    aura = circle(
        x, y, 316, ball(("#B592F5", 0.77, 0), ("#B592F5", 0.79, 0.75), ("#B592F5", 1, 0), x=0.5, y=0.5, r=0.5)
    )
    glass = circle(
        x, y, r, ball(("#FFFFFF", 0.66, 0), ("#C6ABFF", 0.9, 0.35), ("#9370F0", 1, 0.85), x=0.5, y=0.5, r=0.5)
    )
    shine = line("M122 280A208 208 0 0 1 252 144", "#FFFFFF", 18, opacity=0.55) + circle(
        113, 322, 9, "#FFFFFF", opacity=0.55
    )
    foot = solid("M176 540Q320 628 464 540L490 606Q320 672 150 606Z", GOLD, 9, 4, 4)
    return aura + glass + circle(x, y, r, "none", stroke="#E9DEFF", stroke_width=5) + shine + foot


CONSTELLATIONS = (
    ((90, 250), (170, 200), (250, 230), (300, 310), (220, 380), (250, 230)),
    ((990, 420), (1060, 470), (1140, 440), (1200, 500)),
    ((1010, 170), (1090, 230), (1180, 190), (1130, 120), (1090, 230)),
    ((80, 540), (160, 500), (230, 560)),
)


@picture("ui/jo_reward_sky", 1280, 720)
def starry_sky():
    """Behind the card that was drawn."""
    sky = rect(0, 0, 1280, 720, 0, ball("#5A41B5", "#2C2070", "#150F3A", x=0.5, y=0.5, r=0.7))
    chance = Random(12)
    for _ in range(110):
        x, y, r = chance.uniform(0, 1280), chance.uniform(0, 720), chance.uniform(0.8, 2.2)
        sky += circle(x, y, r, "#FFFFFF", opacity=chance.uniform(0.15, 0.55))
    for stars in CONSTELLATIONS:
        sky += line("M" + "L".join(f"{x} {y}" for x, y in stars), "#B9A6FF", 2, opacity=0.35)
        sky += "".join(sparkle(x, y, 9, "#FFF3B0") for x, y in stars)
    return sky
