"""What floats over people and buildings, and the window that announces a new one."""
from kit.style import *
from pictures.common.windows import banner


def puffy(shape):
    rim = line(shape, BLUE.line, 8) + path(shape, "#D6ECFA")
    return rim + inside(path(shape), path(shape, "#FFFFFF", transform="translate(0 -6)"))


@picture("ui/Dialogue_Box_tail", 56, 38)
def speech_tail():
    """Its upper ten pixels lie on the balloon, and open its rim."""
    sides = "M5 6C16 10 23 26 28 34C33 26 40 10 51 6"
    return path(sides + "V0H5Z", "#FFFFFF") + line(sides, RIM_DARK, 4)


@picture("ui/Thinking_Box_cloud", 420, 190)
def thought_cloud():
    """Is stretched to its words."""
    puffs = ((54, 74, 46), (108, 52, 44), (176, 48, 43), (246, 48, 43), (312, 52, 44), (366, 74, 46))
    ring = "".join(oval(x, y, r, r) + oval(x, 190 - y, r, r) for x, y, r in puffs)
    return puffy(ring + oval(210, 95, 170, 60))


@picture("ui/Thinking_Box_trail", 48, 56)
def thought_trail():
    return puffy(oval(26, 17, 17, 12) + oval(20, 45, 8, 6))


@picture("ui/Thinking_Box_S01", 486, 395)
def thought():
    """A cloud, and two puffs that lead down to the head."""
    puffs = ((84, 104, 66), (160, 72, 62), (248, 66, 60), (334, 74, 62), (408, 108, 66), (418, 188, 60))
    puffs += ((366, 238, 60), (284, 250, 56), (200, 250, 56), (120, 236, 60), (68, 186, 60))
    cloud = "".join(oval(x, y, r, r) for x, y, r in puffs) + oval(243, 158, 180, 100)
    return puffy(cloud + oval(228, 338, 25, 18) + oval(209, 378, 13, 10))


@picture("ui/map_coin_reward01", 266, 323)
def reward_bubble():
    """A round glass on a tip. It fills from 66 to 311 above its lower edge."""
    body = oval(133, 134, 129, 129) + "M84 246L168 252Q96 312 40 317Q84 290 84 246Z"
    return line(body, RIM_DARK, 8) + path(body, "#FFFFFF") + circle(133, 134, 119, down("#F3E3C3", PAPER))


@picture("ui/map_coin_reward02", 266, 323)
def reward_filling():
    return circle(133, 134, 119, down(GREEN.light, GREEN.base)) + glint(64, 68, 28, 12, -45, 0.55)


@picture("ui/tltle01_1024", 1024, 190)
def news_head():
    """Its words stand 70 above its lower edge."""
    return place(banner(1024, 170, GREEN, 46), 0, 54)


@picture("ui/Board_popup_frame", 1097, 790)
def news_frame():
    """Confetti in the corners of the window."""
    bits = ((70, 190, 20), (96, 610, -30), (150, 690, 50), (236, 650, 10), (70, 520, 70), (1020, 200, -20))
    bits += ((1010, 600, 35), (950, 690, -50), (864, 660, 15), (1034, 520, -65), (300, 710, -25), (800, 716, 40))
    return "".join(
        place(rect(-13, -7, 26, 14, 4, PIECES[i % len(PIECES)].base, opacity=0.85), x, y, 1, turn)
        for i, (x, y, turn) in enumerate(bits)
    )
