"""The screen around the puzzle board."""
from kit import scenery as town
from kit import things
from kit.style import *
from kit.tableau import dusk, glow, scattered, snowfall, table_lamp


def skyline(y, colour, places):
    return "".join(rect(x, y - h, w, h + 40, 8, colour) for x, w, h in places)


def outdoors(
    w, h, top, low, far, near, meadow, light, leaves=town.LEAVES, pines=town.DARK_LEAVES, landmark="", by_day=True
):
    """Wide enough for every window; the middle lies behind the board and stays quiet."""
    ground = h * 0.64
    blocks = [(k * 97 - 30, 62 + k * 37 % 34, 90 + k * 61 % 150) for k in range(21)]
    back = (
        town.sky(w, h, top, low)
        + (town.sun(w * 0.73, 150, 54) if by_day else "")
        + town.cloud(110, 190, 300, 0.95)
        + town.cloud(620, 110, 230, 0.7)
        + town.cloud(1420, 250, 320, 0.9)
        + skyline(ground - 40, far, blocks)
        + town.hill(
            [(0, ground - 40), (420, ground - 96), (980, ground - 30), (1440, ground - 100), (w, ground - 40)],
            w,
            h,
            near,
        )
    )
    rows = (
        town.office(318, ground + 34, 190, 4, 3, STONE)
        + town.tree(452, ground + 46, 0.95, leaves)
        + town.pine(196, ground + 60, 1.0, pines)
        + town.house(70, ground + 50, 0.9)
        + town.office(1456, ground + 30, 160, 3, 3, PEACH)
        + town.house(1730, ground + 44, 0.95, MINT, BLUE)
        + town.tree(1612, ground + 62, 0.8, leaves)
        + town.pine(1810, ground + 62, 1.05, pines)
        + town.pine(540, ground + 44, 0.6, pines)
        + town.tree(1370, ground + 40, 0.6, leaves)
        + place(landmark, 0, ground)
    )
    lawn = town.hill([(0, ground + 30), (520, ground + 10), (1240, ground + 44), (w, ground + 22)], w, h, meadow)
    way = path(
        f"M{w * 0.44} {h}C{w * 0.47} {h - 150} {w * 0.56} {h - 190} {w * 0.52} {ground + 32}H{w * 0.545}C{w * 0.62} {h - 190} {w * 0.58} {h - 130} {w * 0.62} {h}Z",
        "#F7E7C0",
        opacity=0.75,
    )
    air = rect(0, 0, w, h, 0, low, opacity=light)
    front = "".join(
        town.bush(x, h - 130 - y, size, tone, 4, flower)
        for x, y, size, tone, flower in (
            (210, 0, 1.0, pines, ""),
            (330, -34, 0.8, leaves, "#FFFFFF"),
            (60, 40, 1.2, leaves, "#FF9CCB"),
            (w - 250, -14, 1.1, pines, ""),
            (w - 390, -44, 0.8, leaves, "#FF9CCB"),
            (w - 90, 36, 1.2, leaves, "#FFFFFF"),
        )
    )
    plain = rect(
        0,
        0,
        w,
        h,
        0,
        down((mix(top, low, light), 0), (low, 0.6), (meadow.base, 0.75), (mix(meadow.base, low, light), 1)),
    )
    return plain + soft(back + lawn + way + rows + air, 2.2) + soft(front, 1)


MEADOW = Tone("#B8E986", "#7FCB5B", "#55A23E", "#2F6F2C")


@picture("ui/P_MainFrameT", 1860, 1110)
def day():
    return outdoors(1860, 1110, "#5CC0F5", "#DFF6FF", "#A9DAF3", Tone("#CDEFA6", "#9FDB7C", "", ""), MEADOW, 0.22)


# The later chapters, on their way to the winter of the last one. Each has a house of its own on the left.
HARVEST = Tone("#FFE08A", "#F5B83D", "#C9821F", "#7A4A12")
RUST = Tone("#FFB27A", "#E8743B", "#B4481F", "#6E2A12")
SNOWY = Tone("#FFFFFF", "#DCEBFA", "#9DB9D6", "#4F6C8F")


@picture("ui/stage_studio", 1860, 1110)
def late_summer():
    hills, grass = Tone("#EAF0A0", "#C2D876", "", ""), Tone("#DDEB86", "#AFCB52", "#7E9A34", "#4A6420")
    studio = town.shop(120, 52, 1.0, ORANGE)
    return outdoors(1860, 1110, "#4FB4E8", "#FFF3CF", "#BBD5DE", hills, grass, 0.2, landmark=studio)


@picture("ui/stage_harvest", 1860, 1110)
def harvest():
    hills, grass = Tone("#FFE9A6", "#F2C765", "", ""), Tone("#FFE08F", "#E9BC55", "#B98A2E", "#71501A")
    kiosk = town.shop(120, 52, 1.0, BLUE) + town.lamp(250, 60, 1.2)
    return outdoors(1860, 1110, "#6CC3EE", "#FFE3B8", "#D9C7B4", hills, grass, 0.2, HARVEST, landmark=kiosk)


@picture("ui/stage_autumn", 1860, 1110)
def autumn():
    hills, grass = Tone("#F3C39A", "#D98F5E", "", ""), Tone("#E9B27C", "#C98347", "#97582A", "#5E3317")
    cottage = town.house(130, 56, 1.15, None, BLUE)
    return outdoors(1860, 1110, "#8C9BE0", "#FFD2B0", "#C7A5B8", hills, grass, 0.2, RUST, HARVEST, cottage)


@picture("ui/stage_fog", 1860, 1110)
def november():
    hills, grass = Tone("#C9D8D2", "#9DB8B0", "", ""), Tone("#B5CBBE", "#86A596", "#5C7C6E", "#345046")
    tower = town.office(130, 52, 170, 5, 3, GREY)
    return outdoors(1860, 1110, "#8FA9C4", "#E3ECF0", "#AFC0CE", hills, grass, 0.3, RUST, landmark=tower)


@picture("ui/stage_snow", 1860, 1110)
def winter():
    lights = "".join(town.lamp(x, 60, 1.2) for x in (80, 250, 1540, 1700))
    return outdoors(1860, 1110, "#5C9BE0", "#EAF6FF", "#B7CDE8", SNOWY, SNOWY, 0.2, SNOWY, SNOWY, lights)


def chain_of_lamps(w, y, sag, lamps):
    """Hangs from one side of the picture to the other."""
    shares = [(k + 0.5) / lamps for k in range(lamps)]
    places = [(w * share, y + 4 * sag * share * (1 - share) + 16) for share in shares]
    wire = line(f"M0 {y}Q{w / 2} {y + 2 * sag} {w} {y}", "#262F4C", 4)
    return wire + "".join(
        glow(x, low, 74, 0.7, tone.light) + solid(oval(x, low, 13, 16), tone, 3, 2, 2)
        for (x, low), tone in zip(places, PIECES * lamps)
    )


@picture("ui/stage_lamps", 1860, 1110)
def lamp_night():
    """The last chapter: what everybody has lent shines in the snow."""
    w, h = 1860, 1110
    snow = outdoors(w, h, "#4E66C8", "#B9C4F2", "#8E9FD8", SNOWY, SNOWY, 0.1, SNOWY, SNOWY, by_day=False)
    moon = glow(w * 0.87, 300, 190, 0.6) + circle(w * 0.87, 300, 54, "#FFF6D6")
    stars = "".join(circle(x, y, 1.6 + k % 3, "#FFFFFF", opacity=0.8) for x, y, k in scattered(w, h * 0.4, 70))
    windows = "".join(glow(x, y, r) for x, y, r in ((107, 710, 90), (318, 560, 170), (1456, 590, 150), (1765, 700, 90)))
    lamps = "".join(
        ellipse(x, y, 80, 18, "#FFE9A0", opacity=0.35) + table_lamp(x, y, 1.0, tone, lit=True)
        for (x, y), tone in zip(((70, 880), (205, 850), (340, 880), (1520, 880), (1655, 850), (1790, 880)), PIECES)
    )
    return (
        dusk(snow, 0.42) + stars + moon + windows + soft(chain_of_lamps(w, 90, 70, 27) + lamps, 1) + snowfall(w, h, 60)
    )


@picture("ui/P_MainFrameT_02", 1860, 1110)
def evening():
    """For hard stages and the challenge."""
    dusk = Tone("#9DB58C", "#5F8A6B", "", "")
    return outdoors(1860, 1110, "#5A55C4", "#FFC0A8", "#A98BD0", Tone("#C3BE9A", "#86A883", "", ""), dusk, 0.24)


ROPE = Tone("#F3D49E", "#D9AE6B", "#A87A3C", "#6F431B")


def ropes(w, h):
    return "".join(
        line(f"M{x} 0V{h}", ROPE.line, 13)
        + line(f"M{x} 0V{h}", ROPE.base, 7)
        + line(f"M{x} 4V{h}", ROPE.dark, 7, stroke_dasharray="1 13")
        for x in (w * 0.24, w * 0.76)
    )


@picture("ui/Board_stagemenu_le01", 262, 860)
def left_panel():
    """Hangs from above the screen: level, moves, and a darker field for goals in white."""
    paper = ropes(262, 450) + board(3, 430, 256, 427, 36, CREAM, lip=8)
    goals = rect(20, 612, 222, 222, 24, "#8A5A2E") + rect(20, 615, 222, 219, 24, "#B98552")
    return paper + inset(20, 506, 222, 94, 22, "#FBEBCB") + goals


@picture("ui/Board_stagemenu_ri02", 224, 540)
def right_panel():
    return board(3, 3, 218, 534, 48, CREAM, lip=8)


def item_ground(tone, face):
    """A card for one helper; its round button stands in the lower part."""
    top = rect(58, 14, 80, 10, 5, tone.dark, opacity=0.5)
    return board(3, 3, 190, 230, 40, Tone("#FFFFFF", face, tone.light, tone.line), tone, 6, 9) + top


@picture("ui/Board_stagestart_01", 196, 236)
def locked_item():
    return item_ground(GREY, "#E4DED4")


@picture("ui/Board_stagestart_02", 196, 236)
def ready_item():
    return item_ground(BLUE, "#DDF3FD")


@picture("ui/Icn_Enable", 178, 178)
def open_button():
    return button(9, 9, 160, 160, 80, BLUE, 12, 120)


@picture("ui/Icn_Disable", 178, 178)
def locked_button():
    return button(9, 9, 160, 160, 80, GREY, 12, 120) + place(things.lock(), 112, 8, 0.52)


@picture("ui/btn_item_plus", 56, 56)
def buy_mark():
    return (
        circle(28, 29, 26, GREEN.line)
        + circle(28, 27.5, 25, GREEN.base)
        + place(things.cross("#FFFFFF", GREEN.line, 19), 28, -11.6, 0.56, 45)
    )


def ring(fill, r=80, width=22):
    return circle(95, 95, r, "none", stroke=fill, stroke_width=width)


@picture("ui/Gauge_stage03", 190, 190)
def gauge_ground():
    disc = circle(95, 95, 68, down("#E9F8FF", "#BDE6FA")) + place(things.bolt(), 50, 50, 0.9)
    return (
        circle(95, 98, 92, WOOD.line)
        + circle(95, 95, 91, WOOD.base)
        + circle(95, 94, 88, WOOD.light)
        + ring("#6B4526", 79, 20)
        + ring("#54351C", 80, 14)
        + disc
    )


@picture("ui/Gauge_stage03_2", 190, 190)
def gauge_fill():
    return (
        ring(ORANGE.dark, 79, 15)
        + ring(down("#FFD873", ORANGE.base), 79, 12)
        + circle(95, 95, 82, "none", stroke="#FFFFFF", stroke_width=2.5, opacity=0.5)
    )


@picture("ui/Gauge_stage03_3", 190, 190)
def gauge_full():
    return soft(ring("#FFF3A8", 79, 22), 4) + ring(YELLOW.base, 79, 15) + ring("#FFF8D6", 79, 8)


@picture("ui/Balloon_N_B", 380, 260)
def skill_balloon():
    tail = "M74 206C70 232 54 246 34 252C72 256 108 238 124 204Z"
    edge = path(tail, RIM_DARK, stroke=RIM_DARK, stroke_width=9, stroke_linejoin="round")
    return (
        edge
        + board(4, 4, 372, 212, 56, CREAM, lip=6)
        + path("M78 200C74 228 62 242 46 248C78 250 106 232 120 200Z", "#FFF9EC")
    )


@picture("ui/P_Popcorn_01", 104, 104)
def flying_popcorn():
    puff = Tone("#FFFFFF", "#FFF0C4", "#EDBE6A", "#B5762A")
    return town.blob(((38, 44, 19), (66, 42, 20), (36, 66, 17), (66, 68, 18), (52, 54, 20)), puff, 3.5) + glint(
        60, 33, 6, 3.5
    )


@picture("ui/P_Garbage", 104, 104)
def crumpled_paper():
    sheet = Tone("#FFFFFF", "#F2F0EA", "#C4BEB0", "#6E675C")
    shape = things.rounded([(14, 40), (34, 12), (62, 16), (88, 30), (92, 60), (76, 90), (44, 92), (16, 74)], 7)
    creases = line(
        "M34 14L44 40L16 44M44 40L64 52L88 32M64 52L60 74L78 88M60 74L36 70L44 40M36 70L18 74", sheet.dark, 4
    )
    return solid(shape, sheet, 7, 3, 3.5) + creases + line("M30 54L34 62M72 58L78 66", "#8FB6D8", 4)
