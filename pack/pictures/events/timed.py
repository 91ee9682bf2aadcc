"""Windows and strips of the reward event and the hot time, and the boards that the challenge stands on."""
from kit import things
from kit.style import *
from pictures.common import icons, windows
from pictures.common.plates import GOLDEN, ROSY
from pictures.shop.rewards import coin_stack, halo, sparkle

EMBER = Tone("#FFB45A", "#F2642E", "#C23A24", "#7E1F1A")


def sparkles(*spots, colour="#FFFFFF"):
    return "".join(sparkle(x, y, r, colour) for x, y, r in spots)


def bunting(width, count):
    """Flags on a string that sags."""
    tones = RED, YELLOW, BLUE, GREEN, PURPLE
    drawn = line(f"M0 8Q{width / 2} 72 {width} 8", RIM_DARK, 3)
    for i in range(count):
        t, tone = (i + 0.5) / count, tones[i % len(tones)]
        flag = path("M-17 0H17L0 36Z", tone.base, stroke=tone.line, stroke_width=2.5, stroke_linejoin="round")
        drawn += place(flag, width * t, 8 + 128 * t * (1 - t), 1, 12 - 24 * t)
    return drawn


@picture("ui/img_event", 710, 336)
def fair():
    """The hostess stands at the left of the heap; the gauge covers the right end."""
    sky = rect(0, 0, 710, 336, 0, down("#9FDCFF", "#E9F8FF")) + halo(410, 220, 330, "#FFFFFF", 16)
    lawn = (
        ellipse(120, 330, 330, 90, "#B5E38F")
        + ellipse(480, 350, 420, 100, GRASS)
        + ellipse(400, 298, 160, 16, "#7FBD5E")
    )
    boxes = place(things.gift(YELLOW), 272, 196, 1.06, -5) + place(things.gift(BLUE), 442, 182, 1.16, 5)
    heap = boxes + place(things.gift(), 330, 140, 1.66) + coin_stack(552, 312, 4, 22) + coin_stack(70, 304, 3, 20)
    glints = sparkles((318, 138, 15), (506, 130, 19), (560, 186, 10), (62, 150, 13), colour=YELLOW.base)
    return inside(path(box(0, 0, 710, 336, 25)), sky + lawn + bunting(610, 11) + heap + glints)


@picture("ui/gauge_back_b", 66, 66)
def box_seat():
    return circle(33, 34, 31, ORANGE.line) + circle(33, 33, 29, down("#FFFFFF", "#FFE9BF"))


@picture("ui/gauge_line", 76, 24)
def step_line():
    """Leads from the gauge to the plate of the step's number."""
    return line("M4 12H48", "#FFFFFF", 4) + rect(46, 1, 29, 22, 9, "#FFFFFF", stroke=ORANGE.line, stroke_width=2)


@picture("ui/Board_Gage01", 44, 78)
def tube():
    return rect(0, 0, 44, 78, 18, ORANGE.line) + rect(3, 3, 38, 72, 15, "#5A4030")


@picture("ui/Board_Gage02", 34, 34)
def tube_fill():
    return rect(0, 0, 34, 34, 14, across(GREEN.light, GREEN.base, GREEN.dark))


@picture("ui/Board_p02_01", 51, 24)
def bubble_tip():
    """Points down; its upper end covers the bubble's rim."""
    return path("M6 0L25 21L45 0", CREAM.base, stroke=RIM_DARK, stroke_width=4, stroke_linejoin="round")


@picture("ui/Board_time_b", 190, 58)
def time_plate():
    return button(2, 2, 186, 54, 24, GOLD, 5)


icons.show("time_y", 64, 64, lambda: things.watch(YELLOW))


@picture("ui/Board_event_ing", 342, 400)
def reward_strip():
    rays = inside(circle(171, 198, 140), halo(171, 190, 170, "#FFFFFF", 14))
    rim = circle(171, 202, 160, GOLD.line) + circle(171, 199, 156, down(GOLD.light, GOLD.base))
    disc = circle(171, 198, 144, GOLD.dark) + circle(171, 198, 141, down("#9FDCFF", "#E9F8FF")) + rays
    lawn = inside(circle(171, 198, 141), ellipse(171, 330, 210, 104, GRASS))
    boxes = place(things.gift(BLUE), 212, 178, 0.8, 7) + place(things.gift(), 168, 222, 0.98, -3)
    return rim + disc + lawn + boxes + place(things.gift(YELLOW), 78, 252, 0.66, -6)


@picture("ui/img_hottime_banner", 243, 360)
def hot_strip():
    face = Tone("#FFE9A8", "#FFC95E", EMBER.base, EMBER.line)
    rays = inside(path(box(12, 12, 219, 322, 28)), halo(121, 100, 230, "#FFF6C8", 14))
    gifts = (
        place(icons.endless_heart(), 66, 20, 1.1)
        + place(things.coin(), 20, 112, 0.52, -10)
        + place(things.watch(), 170, 104, 0.58, 10)
    )
    return board(2, 2, 239, 350, 36, face, EMBER, 8, 7) + rays + gifts


@picture("ui/Board_hottime_02.132_4", 1152, 946)
def hot_board():
    face = Tone("#FFE9A8", "#FFD27A", EMBER.base, EMBER.line)
    within = path(box(18, 58, 1116, 858, 50))
    head = rect(0, 0, 1152, 208, 0, down(EMBER.dark, EMBER.base)) + rect(0, 204, 1152, 8, 0, EMBER.line)
    glints = sparkles((90, 120, 22), (150, 170, 11), (1000, 100, 13), (1040, 160, 19), colour="#FFE58A")
    rays = halo(576, 210, 900, "#FFF3C0", 20)
    return board(2, 42, 1148, 902, 64, face, EMBER, 15, 12) + inside(within, rays + head + glints)


@picture("ui/Board_hottime_02", 310, 282)
def benefit():
    return board(2, 2, 306, 278, 32, ROSY, RED, 6, 6) + circle(155, 94, 72, "#FFE0B8") + halo(155, 94, 84, "#FFFFFF")


def moves():
    arrow = line("M24 38H74M62 25L76 38L62 51", "#FFFFFF", 8)
    return solid(oval(50, 50, 45, 45), BLUE, 6) + place(arrow, 2, -2) + place(arrow, 98, 98, 1, 180)


icons.show("Icn_hottime_plus", 60, 60, things.plus)
icons.show("Icn_hottime_move", 116, 116, moves)
icons.show("Icn_hottime_down", 116, 116, lambda: place(things.arrow(RED), 100, 0, 1, 90))


@picture("ui/Title_N_D", 660, 130)
def challenge_title():
    return windows.banner(660, 120, PURPLE, 26)


@picture("ui/Board_hottime_01", 560, 780)
def challenge_panel():
    rays = inside(path(box(12, 12, 536, 748, 32)), halo(280, 250, 420, "#FFE08A", 18))
    return board(2, 2, 556, 776, 40, GOLDEN, GOLD, 8, 8) + rays


@picture("ui/Board_stagestart_112.168.04", 820, 940)
def challenge_result():
    return board(2, 2, 816, 936, 60, CREAM, PURPLE, 14, 10)


@picture("ui/Icn_L_smartwatch", 130, 130)
def watch():
    return outlined(place(things.watch(), 8, 8, 1.14), 4)
