"""The options and what they lead to: their icons, the signs of the logins, the name field, the credits."""

from kit import scenery as town
from kit import things
from kit.style import *

# Icons


def bell(tone=things.WHITE):
    clapper = solid(oval(50, 82, 12, 12), tone, 3, 0)
    knob = solid(oval(50, 12, 8, 8), tone, 0, 1.5)
    cup = "M50 14C72 14 78 34 78 50C78 64 84 68 90 74Q92 80 86 80H14Q8 80 10 74C16 68 22 64 22 50C22 34 28 14 50 14Z"
    return clapper + knob + solid(cup, tone, 6)


def chat():
    far = solid("M50 34H82Q96 34 96 48V66Q96 80 84 80V94L68 80H50Q38 80 38 66V48Q38 34 50 34Z", GREEN, 5)
    near = solid("M20 8H58Q74 8 74 24V44Q74 60 58 60H36L17 76V60Q4 58 4 44V24Q4 8 20 8Z", BLUE, 5)
    return far + near + "".join(circle(x, 33, 5.5, "#FFFFFF") for x in (22, 39, 56))


def letter_with_question():
    return place(things.envelope(), 0, 14, 0.88) + place(things.question(), 52, -2, 0.56)


def contract():
    page = solid("M22 5H62L84 27V87Q84 95 76 95H22Q14 95 14 87V13Q14 5 22 5Z", PAPERY, 4)
    corner = path("M62 6V21Q62 27 68 27H83Z", PAPER_LINE, stroke=RIM_DARK, stroke_width=3, stroke_linejoin="round")
    words = line("M27 26H50M27 42H70M27 56H56", "#B9A98E", 5.5)
    return page + corner + words + solid(things.star_shape(68, 76, 19, 0.82, 9, 2), RED, 3, 1.5, 2.5)


def team():
    def someone(x, y, size, tone):
        shoulders = solid("M-27 46Q-27 14 0 14Q27 14 27 46Q0 52 -27 46Z", tone, 4)
        return place(shoulders + solid(oval(0, -4, 19, 19), tone, 3), x, y, size)

    return someone(24, 32, 0.78, BLUE) + someone(76, 32, 0.78, ORANGE) + someone(50, 44, 1, things.WHITE)


def guest():
    face = circle(50, 40, 17, "#FFFFFF") + path("M19 86Q21 61 50 61Q79 61 81 86Q50 104 19 86Z", "#FFFFFF")
    return solid(oval(50, 50, 45, 45), GREY, 5) + inside(circle(50, 48, 41), face)


def account(tone, thing):
    """The sign of a login: what it is for, on a shield."""
    shield = "M50 5Q70 15 90 15V48Q90 80 50 96Q10 80 10 48V15Q30 15 50 5Z"
    return lambda: solid(shield, tone, 5) + place(thing(), 22, 19, 0.56)


GAME_SERVICE = account(BLUE, things.trophy)
PLAYER_PROFILE = account(PURPLE, things.plain_star)
COMMUNITY_ID = account(ORANGE, chat)
DEVICE_ACCOUNT = account(RED, things.lock)

ICONS = (
    ("Icn_bgmon", 64, bell),
    ("Icn_bgmoff", 64, lambda: bell(GREY)),
    ("Icn_cafe", 60, chat),
    ("Icn_Q&A", 60, letter_with_question),
    ("Icn_-provision", 60, contract),
    ("Icn_credits", 58, team),
    ("icon_gast", 76, guest),
    ("icon_google", 56, GAME_SERVICE),
    ("icon_gamecenter", 70, PLAYER_PROFILE),
    ("icon_naver", 56, COMMUNITY_ID),
    ("icon_naver_2", 56, COMMUNITY_ID),
    ("Icn_Apple", 80, DEVICE_ACCOUNT),
)
for _name, _size, _thing in ICONS:
    picture(f"ui/{_name}", _size, _size)(lambda thing=_thing, size=_size: place(thing(), size=size / 100))


@picture("ui/Clip_A04", 48, 56)
def push_pin():
    needle = line("M24 30L20 52", things.STEEL.line, 6) + line("M24 30L20 52", things.STEEL.base, 2.5)
    head = solid(oval(24, 29, 16, 9), RED, 3, 1.5, 2.5) + solid(oval(26, 16, 13, 12), RED, 3, 1.5, 2.5)
    return needle + head + glint(21, 11, 4, 2.2)


@picture("ui/Btn_Login", 26, 26)
def login_ground():
    return (
        rect(0, 0, 26, 26, 11.5, RIM_DARK)
        + rect(2.5, 2.5, 21, 21, 9, PAPER_LINE)
        + rect(2.5, 2.5, 21, 16.5, 8, "#FFFFFF")
    )


# The name field


@picture("ui/Board_name_write", 760, 110)
def name_frame():
    return board(1, 1, 758, 108, 34, Tone("#8A6547", "#6B4B34", "#4E3422", RIM_DARK))


@picture("ui/Board_name_write01", 621, 60)
def name_line():
    return rect(0, 0, 621, 60, 14, "#523724") + rect(12, 54, 597, 3, 1.5, "#A88A68")


# The credits roll over the town at night: dark enough for white letters everywhere.

W, H = 1920, 1080
LIT = "#FFD978"


def stars():
    places = ((k * 487 % W, 20 + k * k * 131 % 640, 1.6 + k % 3) for k in range(1, 70))
    dots = "".join(circle(x, y, r, "#FFFFFF", opacity=0.25 + r / 9) for x, y, r in places)
    large = ((130, 330, 0.26), (420, 90, 0.2), (1500, 110, 0.24), (1800, 400, 0.3), (1690, 220, 0.16))
    return dots + "".join(place(path(things.star_shape(), "#FFF3B0"), x, y, size) for x, y, size in large)


def moon(x, y):
    halo = circle(x, y, 230, ball(("#FFF6C4", 0, 0.4), ("#FFF6C4", 1, 0), x=0.5, y=0.5, r=0.5))
    craters = "".join(
        circle(x + dx, y + dy, r, "#F0DC9A") for dx, dy, r in ((-24, -14, 13), (20, 24, 17), (26, -28, 8))
    )
    return halo + circle(x, y, 68, "#FFF4C2") + craters


def skyline():
    """Somebody is still at work in a few rooms."""
    drawn = ""
    for k in range(19):
        x, top, wide = k * 106 - 30, 760 - k * 67 % 170, 84 + k * 31 % 20
        drawn += rect(x, top, wide, 400, 8, "#3A3577")
        rooms = (
            (column, floor) for column in range(3) for floor in range(7) if (k + column * 3 + floor * floor) % 5 == 0
        )
        drawn += "".join(rect(x + 12 + c * 24, top + 20 + f * 36, 13, 18, 2, LIT, opacity=0.4) for c, f in rooms)
    return drawn


def night_street():
    wall = Tone("#F4F6FF", "#D3DAF5", "#A1ABD8", "#4A5690")
    houses = (
        place(town.office(0, 0, 230, 5, 3, wall), 130, 984, 1.0)
        + town.shop(420, 986, 1.05, ORANGE)
        + town.tree(610, 988, 0.85)
        + town.house(800, 986, 0.9)
        + town.pine(980, 988, 0.85)
        + town.house(1150, 986, 0.9, roof=BLUE)
        + town.tree(1330, 988, 0.85)
        + town.shop(1510, 986, 1.0, BLUE)
        + town.bush(1740, 990, 1.1)
        + town.tree(1900, 988, 1.2)
    )
    way = rect(0, 980, W, 100, 0, down("#EADFCB", "#D9CBB0")) + rect(0, 976, W, 9, 0, "#FBF4E4")
    dusk = Defined(
        '<filter id="ID" color-interpolation-filters="sRGB"><feColorMatrix type="matrix"'
        ' values=".25 0 0 0 .05  0 .25 0 0 .05  0 0 .36 0 .15  0 0 0 1 0"/></filter>'
    )
    return group(way + houses, filter=dusk)


def street_lamp(x):
    light = circle(x, 770, 130, ball((LIT, 0, 0.55), (LIT, 1, 0), x=0.5, y=0.5, r=0.5))
    return soft(ellipse(x, 1012, 170, 26, LIT, opacity=0.22), 12) + light + town.lamp(x, 1000, 1.2)


@picture("ui/img_credits_bg", W, H)
def credits_night():
    sky = rect(0, 0, W, H, 0, down("#141B4D", "#2B2F7A", "#6B4A94", "#B5658F"))
    return sky + stars() + moon(230, 330) + skyline() + night_street() + street_lamp(278) + street_lamp(1632)
