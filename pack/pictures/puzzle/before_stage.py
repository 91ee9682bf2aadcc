"""The screen before a stage: its three panels, the choice of who helps, and the cat's offer."""
import math

from kit import emblems, things
from kit.style import *
from pictures.common import icons
from kit import pieces
from pictures.shop.rewards import halo, sparkle

PINK = Tone("#FFA9CF", "#F0649F", "#BE3676", "#872154")
NIGHT = Tone("#8A6BE0", "#553A9E", "#37236F", "#24154D")
NAVY = Tone("#6F9BE8", "#3F6CC4", "#24488B", "#18305F")
GINGER = Tone("#FFCB86", "#F9A13F", "#D9761A", "#8F4A10")


# The panels. The upper board is the narrower one: the close button looks out from behind it.


def bunting():
    colours = (YELLOW, PINK, GREEN, ORANGE)
    return "".join(
        path(f"M{x} 14h46l-23 {34 - abs(x - 477) // 40}Z", colours[i % 4].light, opacity=0.75)
        for i, x in enumerate(range(72, 900, 54))
    )


def warning_stripes():
    return "".join(path(f"M{x} 0h44l-90 170h-44Z", "#FFFFFF", opacity=0.13) for x in range(60, 1060, 88))


def flames():
    def tongues(tall, colour, shift):
        ways = (
            f"M{x} 162q-8 -{h * 0.5:g} 22 -{h:g}q2 {h * 0.35:g} 18 {h * 0.5:g}q16 {h * 0.2:g} 12 {h * 0.5:g}Z"
            for x in range(50 + shift, 950, 44)
            for h in [tall * (0.3 + abs(x - 474) / 480) * (1 + 0.22 * math.sin(x))]
        )
        return path("".join(ways), colour)

    return tongues(104, RED.base, 0) + tongues(66, ORANGE.base, 20) + tongues(34, YELLOW.base, 6)


def start_panel(tone, pattern, emblem):
    face = Tone("#FFFFFF", PAPER, PAPERY.dark, tone.line)
    upper = shadow(62, 8, 876, 420, 60, 4, 5) + board(62, 6, 876, 440, 60, face, tone, 14, 6)
    band = rect(62, 6, 876, 156, 0, down(tone.light, tone.base, tone.base)) + pattern
    head = inside(path(box(68, 12, 864, 400, 55)), band + rect(62, 156, 876, 8, 0, tone.dark))
    goals = inset(250, 218, 500, 160, 36) + line("M130 190H380M620 190H870", PAPER_LINE, 5, stroke_dasharray="1 16")
    beside = place(emblem, 112, 246, 1.04, -8) + mirrored(place(emblem, 112, 246, 1.04, -8), 1000)
    lower = shadow(26, 382, 948, 486, 56, 6, 5) + board(26, 382, 948, 496, 56, face, tone, 14, 10)
    foot = inside(path(box(40, 396, 920, 458, 42)), rect(40, 696, 920, 170, 0, mix(PAPER, tone.light, 0.35)))
    return place(upper + head + goals + group(beside, opacity=0.9) + lower + foot, 0, 30)


@picture("ui/P_Startpannel_01", 1000, 920)
def normal_panel():
    return start_panel(BLUE, bunting(), things.plain_star())


@picture("ui/P_Startpannel_02", 1000, 920)
def hard_panel():
    return start_panel(RED, warning_stripes(), things.bolt())


@picture("ui/P_Startpannel_03", 1000, 920)
def very_hard_panel():
    return start_panel(NIGHT, flames(), things.crown())


@picture("ui/Icn_goal_blocks", 130, 96)
def any_blocks():
    return (
        place(pieces.clock(), 0, 8, 0.6, -6) + place(pieces.diary(), 70, 2, 0.6, 8) + place(pieces.cup(), 31, 26, 0.66)
    )


@picture("ui/Btn_Icn_move02", 460, 56)
def hint_plate():
    up = path("M32 24l11 16h-22Z", YELLOW.base, stroke=YELLOW.base, stroke_width=4, stroke_linejoin="round")
    return rect(6, 14, 448, 40, 20, "#6B4526") + up


@picture("ui/Icn_item_light", 140, 140)
def item_light():
    """Behind an item, so that a blue one shows on its blue button."""
    return soft(circle(70, 70, 50, "#FFFFFF"), 7, opacity=0.8)


@picture("ui/Icn_explain", 68, 68)
def letter_i():
    return button(2, 2, 64, 64, 32, BLUE, 5) + line("M34 30V47", "#FFFFFF", 9) + circle(34, 17, 5.5, "#FFFFFF")


@picture("ui/Board_stagestart_03", 290, 340)
def character_stand():
    window = box(20, 20, 250, 287, 26)
    light = rect(20, 20, 250, 290, 0, down("#7FD0FA", "#DDF3FD")) + halo(145, 190, 210, "#FFFFFF")
    return board(6, 6, 278, 326, 40, PAPERY, WOOD, 14, 10) + inside(path(window), light)


@picture("ui/img_stagestart_bubble", 96, 96)
def three_more():
    sign = "M19 48H39M29 38V58M52 34Q72 27 72 39Q72 47 60 47Q75 47 74 57Q72 69 51 62"
    burst = solid(things.star_shape(48, 48, 45, 0.84, 12, 3), PINK, 4)
    return burst + line(sign, PINK.line, 13) + line(sign, "#FFFFFF", 7.5)


@picture("ui/Icn_N_Change_A01", 100, 100)
def change_button():
    half = "M28 44A23 23 0 0 1 68 33M70 20V35H55"
    both = lambda colour, width: line(half, colour, width) + place(line(half, colour, width), 100, 94, 1, 180)
    return button(4, 4, 92, 92, 46, GREEN) + both(GREEN.line, 13) + both("#FFFFFF", 7.5)


@picture("ui/Product_Board_small", 260, 84)
def time_plate():
    return rect(2, 2, 256, 80, 40, PURPLE.line) + rect(8, 7, 244, 68, 34, down(PURPLE.base, PURPLE.dark))


@picture("ui/Icn_itembuff_02", 60, 60)
def free_mark():
    loop = "M30 29C23 18 12 20 12 29C12 38 23 40 30 29C37 18 48 20 48 29C48 38 37 40 30 29Z"
    return circle(30, 31, 28, PURPLE.line) + circle(30, 29.5, 26.5, PURPLE.base) + line(loop, "#FFFFFF", 5.5)


def two_swaps():
    right = place(things.arrow(ORANGE), 28, -2, 0.66)
    return place(things.arrow(BLUE), 72, 102, 0.66, 180) + right


icons.show("Icn_stagemove02", 64, 64, two_swaps)
icons.show("Icn_MWatch", 84, 84, things.watch)
icons.show("Icn_MWatch_02", 84, 84, icons.faded(things.watch))
for _name, _thing in (("ice", icons.cone), ("drink", icons.drink), ("watch", things.watch), ("potato", icons.potato)):
    icons.show(f"Icn_XL_{_name}", 200, 200, _thing)


@picture("ui/Balloon_N_A", 530, 300)
def boost_balloon():
    """Shown mirrored, over the representative's card."""
    tail = "M96 244C100 268 112 284 130 294C96 294 66 276 52 244Z"
    edge = path(tail, RIM_DARK, stroke=RIM_DARK, stroke_width=9, stroke_linejoin="round")
    return edge + board(6, 8, 474, 248, 44, lip=6) + path("M94 238C98 264 106 278 118 289C92 286 68 270 55 238Z", PAPER)


@picture("ui/Balloon_tip", 64, 40)
def balloon_tip():
    """Points down; its upper end covers the balloon's rim."""
    return path("M3 6L32 38L61 6Z", RIM_DARK) + path("M7 0H57V2L32 29L7 2Z", CREAM.base)


@picture("ui/Board_s01", 840, 400)
def building_site():
    """Behind the three who work on the next stages."""
    towers = "".join(
        rect(x, 312 - h, 74, h, 8, "#FFFFFF", opacity=0.45)
        for x, h in zip(range(14, 840, 82), (120, 190, 90, 150, 220, 110, 170, 130, 205, 100))
    )
    sky = rect(0, 0, 840, 312, 0, down("#8FD6FB", "#E3F6FE")) + towers + rect(0, 292, 840, 30, 0, GRASS)
    cones = icon(emblems.barrier, 46, 178, 130) + icon(emblems.barrier, 664, 178, 130)
    return inset(0, 0, 840, 400, 30) + inside(path(box(8, 8, 824, 312, 24)), sky + cones)


# The choice of who helps


@picture("ui/graylayer", 64, 64)
def dusk():
    return rect(0, 0, 64, 64, 0, ball("#7C93D6", "#39477F", "#1F2650", x=0.5, y=0.42, r=0.62))


@picture("ui/Bar_Title02", 820, 120)
def choice_title():
    end = solid("M6 34H110V112H6L34 73Z", NAVY._replace(light=NAVY.base, base=NAVY.dark), 4)
    return end + mirrored(end, 820) + button(70, 8, 680, 100, 24, NAVY)


@picture("ui/Board_chrinfo", 1000, 320)
def skill_board():
    return board(4, 4, 992, 310, 44, edge=10, lip=8)


@picture("ui/Line_N_C", 185, 8)
def dotted_line():
    return "".join(circle(9.25 + 18.5 * i, 4, 3, PAPER_LINE) for i in range(10))


@picture("ui/choice_light", 560, 480)
def spotlight():
    beam = soft(path("M210 0H350L500 420H60Z", down(("#FFF3C0", 0, 0), ("#FFF3C0", 1, 0.34))), 8)
    return beam + soft(ellipse(280, 420, 220, 36, "#FFF3C0"), 6, opacity=0.6)


CHEVRON = "M80 26L30 76L80 126"  # points left
picture("ui/choice_arrow", 112, 152)(lambda: line(CHEVRON, NAVY.line, 42) + line(CHEVRON, "#FFFFFF", 28))
picture("ui/icon_collection_next_disabled", 112, 152)(lambda: line(CHEVRON, "#FFFFFF", 32, opacity=0.18))


# The cat's offer


def cat_head():
    ear = solid("M58 96Q44 30 66 14Q108 28 132 62Z", GINGER, 0) + path("M72 74Q64 44 72 32Q96 42 108 60Z", PINK.light)
    stripes = line("M170 50V78M142 54L147 76M198 54L193 76", GINGER.dark, 10)
    eye = ellipse(122, 128, 15, 19, INK) + circle(117, 120, 6, "#FFFFFF") + circle(127, 135, 3, "#FFFFFF")
    cheek = ellipse(90, 160, 18, 11, PINK.base, opacity=0.5) + line("M70 146L22 136M70 162L24 168", GINGER.line, 4)
    muzzle = ellipse(170, 170, 48, 31, PAPER) + path(
        "M158 148h24l-12 14Z", PINK.dark, stroke=PINK.dark, stroke_width=5, stroke_linejoin="round"
    )
    smile = line("M170 162q-4 20 -24 12M170 162q4 20 24 12", INK, 4.5)
    pair = lambda half: half + mirrored(half, 340)
    return pair(ear) + solid(oval(170, 128, 122, 86), GINGER, 8, 3, 4) + stripes + muzzle + smile + pair(eye + cheek)


@picture("ui/img_bonus_popup01", 340, 400)
def cat_with_cup():
    way = "M236 356Q318 362 312 296Q308 262 320 244"
    tail = line(way, GINGER.line, 38) + line(way, GINGER.base, 30) + line(way, GINGER.dark, 30, stroke_dasharray="0 46")
    body = solid("M110 190Q62 280 76 350Q80 384 120 384H220Q260 384 264 350Q278 280 230 190Z", GINGER, 8, 3, 4)
    paw = lambda x, y, rx, ry: solid(oval(x, y, rx, ry), PAPERY._replace(line=GINGER.line), 4)
    cup = place(pieces.cup(), 104, 218, 1.35) + paw(104, 296, 22, 20) + paw(238, 296, 22, 20)
    feet = paw(114, 374, 36, 19) + paw(226, 374, 36, 19)
    return tail + body + ellipse(170, 300, 58, 72, PAPER) + cat_head() + cup + feet


@picture("ui/img_bonus_popup02", 420, 200)
def many_cups():
    cups = ((14, 84, 0.85, -14), (336, 60, 0.85, 14), (76, 52, 1.1, -8), (246, 36, 1.1, 8), (140, 20, 1.45, 0))
    sparks = sparkle(56, 46, 16, YELLOW.base) + sparkle(368, 30, 20, YELLOW.base) + sparkle(330, 170, 12, YELLOW.base)
    return "".join(place(pieces.cup(), *spot) for spot in cups) + sparks


@picture("ui/title_img_bonus_popup01", 760, 340)
def bonus_banner():
    end = solid("M-350 -34H-240V70H-350L-318 18Z", ORANGE._replace(light=ORANGE.base, base=ORANGE.dark), 4)
    banner = end + group(end, transform="scale(-1 1)") + button(-290, -56, 580, 116, 26, ORANGE)
    return place(banner, 366, 124, 1, -10)
