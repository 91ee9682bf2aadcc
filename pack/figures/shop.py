"""Energy cells, and the twelve signs of the daily fortune."""
from figures.rewards import card_ground, starry
from kit import beasts, emblems, food
from kit.parts import part
from kit.style import *
from pictures.common import icons

CELLS = {"Red": icons.solar, "Blue": icons.water, "Pupple": icons.thunder, "Green": icons.eco, "Multi": icons.multi}
for _name, _cell in CELLS.items():
    part(f"cell_{_name}", 104)(lambda cell=_cell: place(cell(), -48, -48, 0.96))
    part(f"cell_{_name}_off", 104)(lambda cell=_cell: place(icons.faded(cell)(), -48, -48, 0.96))

FIRE, EARTH = ("#FFB26B", "#D8434F"), ("#9BDB7A", "#2E8A5C")
AIR, WATER = ("#CDB2FF", "#6546BE"), ("#7FD8FA", "#1F5FC4")
SIGNS = {
    "Aries": beasts.ram, "Taurus": beasts.ox, "Gemini": food.cherries, "Cancer": beasts.crab, "Leo": beasts.lion, "Virgo": emblems.wheat,
    "Libra": emblems.scales, "Scorpio": beasts.scorpion, "Sagittarius": emblems.bow, "Capricorn": beasts.goat,
    "Aquarius": emblems.amphora, "Pisces": beasts.fish,
}  # fmt: skip


def sign_card(element):
    """The game writes the sign's name on the plate."""
    ground, _ = card_ground(303, 430, down(*element), 34, 12)
    moon = circle(0, -48, 116, "#FFFFFF", opacity=0.25) + circle(0, -48, 100, "#FFFFFF", opacity=0.35)
    plate = rect(-206, 110, 412, 100, 30, "#FFF9EC", stroke=GOLD.line, stroke_width=5)
    return ground + moon + starry(((-108, -172, 17), (112, -164, 12), (-112, 84, 11), (108, 80, 16))) + plate


for _number, _element in enumerate((FIRE, EARTH, AIR, WATER)):
    part(f"sign_card_{_number}", 420, 430)(lambda element=_element: sign_card(element))
for _name, _sign in SIGNS.items():
    part(f"sign_{_name}", 210)(lambda sign=_sign: sticker(sign, -98, -98, 196, 7))
