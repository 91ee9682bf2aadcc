"""The challenge: its ranking, the table of rewards, the bonus of a late win, and the hall of fame."""
from kit import things
from kit.style import *
from pictures.common import windows
from pictures.common.plates import GOLDEN
from pictures.events.timed import sparkles
from pictures.shop.rewards import ICONS, halo
from pictures.ui.main_screen import BADGES, BRONZE, badge

NIGHT = Tone("#4B3596", "#35236F", "#281856", "#1B0F3D")
LILAC = Tone("#F6F0FF", "#E9DEFF", "#C6ABFF", PURPLE.dark)
MAGENTA = Tone("#F7A8FF", "#D45FE6", "#A634BC", "#7A1C8C")
METALS = GOLD, STEEL, BRONZE

# The ranking


def row(width, face, rim):
    """The portrait stands in the window at its left end."""
    window = rect(12, 10, 108, 96, 16, rim.dark) + rect(14, 12, 104, 93, 14, down("#BFE6FB", "#EAF8FF"))
    return board(2, 2, width - 4, 112, 22, face, rim, 4, 4) + window


PLAIN_RIM = Tone("#F6E7C8", PAPER_LINE, "#D9B071", "#B98A4C")
picture("ui/Board_king_list01", 720, 116)(lambda: row(720, Tone("#FFFFFF", "#FFFFFF", PAPER_SHADE, INK), PLAIN_RIM))
picture("ui/Board_king_list02", 720, 116)(lambda: row(720, GOLDEN, GOLD))
picture("ui/Board_king_list03", 970, 116)(lambda: row(970, CREAM, PURPLE))

for _name, _colour in (("a", CREAM.base), ("b", CREAM.base), ("c", NIGHT.base)):
    picture(f"ui/Board_clipping_{_name}", 64, 64)(lambda colour=_colour: rect(0, 0, 64, 64, 0, colour))


def crown(rank):
    metal = METALS[rank - 1]
    points = things.rounded([(8, 22), (31, 42), (50, 8), (69, 42), (92, 22), (85, 90), (15, 90)], 6)
    pearls = "".join(solid(oval(x, y, 6, 6), metal, 2, 1.5, 2.5) for x, y in ((10, 21), (50, 10), (90, 21)))
    return solid(points, metal, 8) + pearls + lettering(str(rank), 50, 78, 42, metal.line)


for _rank in (1, 2, 3):
    picture(f"ui/img_king_score0{_rank}", 78, 78)(lambda rank=_rank: place(crown(rank), 6, 4, 0.7))

for _number, _badge in enumerate(BADGES, 1):
    picture(f"ui/Badge_{_number:02}", 101, 118)(lambda look=_badge: place(badge(*look), 0, 0, 1.4))


@picture("ui/img_king_textbox2", 720, 46)
def column_titles():
    return rect(0, 0, 720, 46, 18, LILAC.dark) + rect(2, 2, 716, 41, 16, LILAC.base)


@picture("ui/img_king_textbox01", 80, 40)
def own_mark():
    return button(1, 1, 78, 38, 16, RED, 4, gloss=False)


@picture("ui/img_king_textbox02", 456, 78)
def least_score():
    return inset(2, 2, 446, 74, 22) + rect(246, 13, 188, 50, 16, "#FFFFFF", opacity=0.75)


picture("ui/btn_king_2", 256, 78)(lambda: button(2, 1, 252, 76, 28, MAGENTA, 8))
picture("ui/btn_king", 400, 136)(lambda: button(3, 3, 394, 130, 48, ORANGE, 12))
picture("ui/Btn_stagestart_03", 240, 146)(lambda: button(3, 3, 234, 140, 44, BLUE, 13))
picture("ui/Btn_stagestart_04", 240, 146)(lambda: button(3, 3, 234, 140, 44, GREEN, 13))


def laurel(x, y, size):
    """Two branches around (x, y)."""
    leaves = ""
    for turn in range(18, 140, 20):
        pair = "".join(
            place(solid("M0 0Q-13 -16 0 -34Q13 -16 0 0Z", GREEN, 0, 1.5, 1.8), 0, 100, 1, lean) for lean in (-62, -124)
        )
        leaves += place(pair, turn=turn)
    return place(leaves + mirrored(leaves, 0), x, y, size)


@picture("ui/icn_ranking", 236, 250)
def door_to_the_hall():
    disc = circle(118, 98, 80, GOLD.line) + circle(118, 96, 77, down(GOLD.light, GOLD.base))
    night = circle(118, 96, 67, down(NIGHT.light, NIGHT.dark)) + inside(
        circle(118, 96, 67), halo(118, 90, 90, GOLD.light)
    )
    return disc + night + place(things.trophy(), 66, 38, 1.04) + button(4, 138, 228, 64, 24, PURPLE, 7, gloss=False)


def step(x, y, w, h, tone=PURPLE):
    """Of a podium, with a golden edge."""
    front = rect(x + 6, y, w - 12, h, 10, tone.line) + rect(x + 9, y, w - 18, h - 3, 8, down(tone.base, tone.dark))
    return front + button(x, y - 4, w, 14, 7, GOLD, 2, gloss=False)


@picture("ui/img_king_trophy", 500, 350)
def prize():
    steps = "".join(
        step(x, y, 140, 340 - y) + lettering(rank, x + 70, (y + 340) / 2 + 20, 44, PURPLE.line)
        for rank, x, y in (("2", 42, 268), ("3", 318, 282), ("1", 180, 246))
    )
    cups = place(things.trophy(STEEL), 62, 168, 1) + place(things.trophy(BRONZE), 344, 194, 0.88)
    winner = laurel(250, 126, 0.92) + place(things.trophy(), 164, 76, 1.72) + place(things.crown(), 212, 12, 0.76)
    glints = sparkles((92, 84, 18), (420, 70, 22), (456, 140, 11), (46, 140, 10))
    return ellipse(250, 340, 236, 9, GOLD.dark, opacity=0.4) + steps + winner + cups + glints


# The table of rewards. The game writes the amounts, and the titles of the four lower rows.

COLUMNS = {393: things.coin, 548: ICONS["ice"], 711: ICONS["drink"], 887: ICONS["potato"], 1054: ICONS["hammer"]}
COLUMNS |= {1214: ICONS["buddy"], 1370: ICONS["thunder"], 1531: ICONS["eco"]}


@picture("ui/Board_king_table", 1615, 746)
def rewards():
    rows = [746 - 580 + 88 * band for band in range(7)]
    stripes = "".join(
        rect(0, y - 44, 1615, 88, 0, GOLDEN.base if i < 3 else PAPER_SHADE, opacity=0.9 - i % 2 * 0.65)
        for i, y in enumerate(rows)
    )
    middles = [137 + 100, *COLUMNS]
    lines = "".join(rect(max((a + b) / 2, 300) - 1, 122, 2, 624, 0, PAPER_LINE) for a, b in zip(middles, middles[1:]))
    head = rect(0, 0, 1615, 122, 0, down(PURPLE.light, PURPLE.base)) + rect(0, 118, 1615, 4, 0, PURPLE.dark)
    heads = "".join(outlined(place(thing(), x - 44, 22, 0.88)) for x, thing in {137: things.trophy, **COLUMNS}.items())
    crowns = "".join(place(crown(rank), 137 - 39, y - 40, 0.78) for rank, y in zip((1, 2, 3), rows))
    sheet = inside(path(box(9, 9, 1597, 724, 32)), stripes + lines + head)
    return board(1, 1, 1613, 744, 40, CREAM, PURPLE, 8, 4) + sheet + heads + crowns


# After a stage


@picture("ui/Board_N_C_On", 184, 250)
def own_card():
    window = rect(20, 18, 144, 142, 18, GOLD.line) + rect(23, 21, 138, 137, 15, down("#BFE6FB", "#EAF8FF"))
    return board(2, 2, 180, 246, 26, NIGHT, GOLD, 6, 5) + window


@picture("ui/img_collection_bubble01", 256, 146)
def cheer():
    """Is shown mirrored."""
    look = dict(stroke=RIM_DARK, stroke_width=3.5, stroke_linejoin="round")
    tail = path("M52 108L58 142L92 108", CREAM.base, **look)
    return rect(3, 3, 250, 108, 28, CREAM.base, **look) + tail + rect(55, 104, 35, 7, 0, CREAM.base)


picture("ui/title_bonus_popup", 760, 170)(lambda: place(windows.banner(760, 160, RED, 34), 0, 14))


@picture("ui/img_store_free", 430, 380)
def free_gift():
    gift = place(things.gift(PURPLE), 52, 96, 1.36, -4) + outlined(place(things.clapper(), 140, 178, 0.72, 8))
    glints = sparkles((40, 100, 13), (196, 96, 16), (34, 220, 8), colour=YELLOW.base)
    return place(halo(120, 164, 104, "#FFE08A") + gift + glints, 0, -106, 1.8)


# The hall of fame


@picture("ui/board_ranking_back01", 256, 956)
def hall():
    return board(0, 0, 256, 956, 60, NIGHT, GOLD, 14, 8)


@picture("ui/board_ranking_back02", 900, 130)
def podium():
    return (
        step(4, 18, 294, 104)
        + step(602, 23, 294, 99)
        + step(296, 7, 308, 115, Tone("#C6ABFF", "#A684F7", "#7454CE", PURPLE.line))
    )


@picture("ui/board_ranking_back03", 1360, 490)
def spotlights():
    light = down(("#FFF3C0", 0, 0.05), ("#FFF3C0", 1, 0.75))
    beams = "".join(
        soft(path(f"M{top - 26} 0H{top + 26}L{foot + wide} 380H{foot - wide}Z", light), 5)
        for top, foot, wide in ((130, 308, 160), (680, 680, 200), (1230, 1052, 160))
    )
    stars = sparkles((70, 250, 16), (120, 380, 10), (470, 110, 14), (880, 90, 18), (1280, 220, 18), (1250, 370, 10))
    return beams + stars + sparkles((300, 60, 10), (930, 190, 9), (430, 210, 8), (1060, 50, 11), colour=GOLD.light)


@picture("ui/title_ranking", 760, 200)
def hall_title():
    def plate(y, width):
        return button(380 - width / 2, y, width, 56, 26, NIGHT, 4, gloss=False)

    return plate(4, 300) + plate(141, 380) + place(windows.banner(760, 140, GOLD, 40), 0, 44)


@picture("ui/Board_back04", 176, 120)
def season_arrow():
    """Points left."""
    return solid(things.rounded([(4, 60), (56, 8), (170, 8), (170, 112), (56, 112)], 16), PURPLE, 9)
