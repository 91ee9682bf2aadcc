"""The shop's cards, and the pins, badges and bubbles on them."""
from math import cos, pi, sin

from kit import things
from kit.style import *
from pictures.common import icons
from pictures.common.plates import GOLDEN, LEAFY
from pictures.shop.rewards import halo


def card(x, y, w, h, face, rim, sky, shine):
    """A board whose upper part is a coloured sky; shine is (where its light is, how far down it reaches)."""
    light_y, reach = shine
    within = path(box(x + 9, y + 9, w - 18, h - 26, 26))
    colour = rect(x, y, w, reach, 0, down((sky, 0), (mix(sky, face.base, 0.5), 0.75), (face.base, 1)))
    light = halo(x + w / 2, light_y, reach * 0.62, "#FFFFFF", 14)
    return board(x, y, w, h, 34, face, rim, 8, 7) + inside(within, colour + light)


@picture("ui/Board_store_back02", 463, 851)
def pack_card():
    return card(10, 36, 443, 813, CREAM, WOOD, "#9FDCFF", (215, 340))


@picture("ui/Board_store_back05", 463, 851)
def star_card():
    return card(10, 26, 443, 823, GOLDEN, PURPLE, "#CDB8FF", (400, 700))


@picture("ui/Board_store_back03", 403, 417)
def coin_card():
    return card(4, 24, 395, 392, CREAM, GOLD, "#FFDF7E", (150, 270))


@picture("ui/Board_store_back04", 396, 400)
def gift_card():
    return card(2, 8, 392, 391, LEAFY, GREEN, "#BDEB9A", (210, 300))


for _name, _tone in (("Board_store_back01", GOLD), ("Board_store_back01_2", PURPLE)):

    @picture(f"ui/{_name}", 476, 883)
    def glowing_frame(tone=_tone):
        return soft(rect(7, 41, 462, 831, 42, tone.light), 3.5) + rect(8, 42, 460, 829, 41, down(tone.light, tone.base))


for _name, _tone in (("Img_tack", RED), ("Img_tack01", BLUE)):

    @picture(f"ui/{_name}", 36, 48)
    def pin(tone=_tone):
        head = solid(oval(18, 24, 14, 14), tone, 3, 1.5, 2.5) + glint(13, 18, 4, 2.4)
        return ellipse(21, 33, 13, 9, SHADOW, opacity=0.22) + head


@picture("ui/img_store_sign", 560, 176)
def shop_sign():
    """A board that hangs under an awning."""
    stripes, width = 9, 60
    scallops = f"a{width / 2} 22 0 0 1 {-width} 0" * stripes
    awning = f"M26 -8H534L550 40{scallops}Z"
    white = "".join(path(f"M{26 + 56.4 * k:g} -8h56.4L{10 + width * (k + 1)} 40v30h{-width}v-30Z", "#FFF9EC")
                    for k in range(1, stripes, 2))  # fmt: skip
    shade = rect(0, 40, 560, 30, 0, SHADOW, opacity=0.12)
    cloth = path(awning, down(RED.light, RED.base)) + inside(path(awning), white + shade)
    ropes = line("M140 40V84M420 40V84", WOOD.line, 7)
    return ropes + board(90, 72, 380, 102, 30, CREAM, WOOD, 8, 6) + cloth + line(awning, RED.line, 4)


def bubble(body, tail, edge=RIM_DARK):
    outline = "".join(path(d, edge, stroke=edge, stroke_width=8, stroke_linejoin="round") for d in (body, tail))
    return outline + path(body, down(("#FFFFFF", 0.8), ("#F6EAD2", 1))) + path(tail, "#F9F1E0")


@picture("ui/Img_store_bubble01", 382, 184)
def bubble_above():
    return bubble(box(14, 6, 354, 86, 32), "M262 88Q266 108 248 122Q284 116 294 88Z", GREEN.line)


@picture("ui/Img_store_bubble02", 304, 204)
def bubble_beside():
    return bubble(box(96, 16, 200, 160, 36), "M100 96Q88 112 70 114Q86 130 100 126Z", GREEN.line)


@picture("ui/Balloon_N_C", 700, 310)
def large_bubble():
    return bubble(box(40, 10, 620, 232, 54), "M150 236Q152 276 122 302Q196 290 216 236Z")


def burst(x, y, r, tone, points=14):
    corners = [(r * (0.86 if k % 2 else 1), pi * k / points) for k in range(2 * points)]
    return solid(things.rounded([(x + far * cos(turn), y + far * sin(turn)) for far, turn in corners], 4), tone, 5)


@picture("ui/icn_store01", 160, 104)
def recommended_badge():
    strip = things.rounded([(-76, -25), (76, -25), (66, 0), (76, 25), (-76, 25), (-66, 0)], 4)
    return place(solid(strip, RED, 5), 79, 55, 1, -15)


@picture("ui/icn_store02", 128, 128)
def free_badge():
    return burst(64, 64, 58, RED)


@picture("ui/icn_store03", 174, 184)
def event_badge():
    return burst(87, 93, 68, RED)


for _name in ("Icn_store_eventlabel01", "Icn_store_eventlabel02"):

    @picture(f"ui/{_name}", 120, 120)
    def doubled():
        return place(burst(0, 0, 55, RED) + lettering("x2", 0, 15, 50, RED.line), 60, 60, 1, -12)


@picture("ui/Icn_store_eventlabel03", 344, 40)
def time_strip():
    return solid(things.rounded([(3, 3), (341, 3), (329, 20), (341, 37), (3, 37), (15, 20)], 3), PURPLE, 3, 1.5, 2.5)


def struck_out(w, y):
    """A stroke through an old amount that bends down to the new one."""
    way = f"M4 {y + 3}L{w - 18} {y - 3}Q{w - 7} {y - 3} {w - 9} {y + 10}"
    tip = f"M{w - 17} {y + 8}H{w - 1}L{w - 10} {y + 19}Z"
    return line(way, RED.base, 3.5) + path(tip, RED.base)


picture("ui/Icn_store_arrow_02", 120, 44)(lambda: struck_out(120, 22))
picture("ui/Icn_store_arrow03", 52, 42)(lambda: struck_out(52, 21))


def no_video():
    sign = "M20 20L80 80" + oval(50, 50, 43, 43)
    return place(things.clapper(), 16, 14, 0.68) + line(sign, RED.line, 12) + line(sign, RED.base, 7)


icons.show("Icn_ticket_no_videos", 160, 160, no_video)


@picture("ui/icon_collection_next.png", 56, 76)
def chevron():
    """Points left."""
    way = "M40 13L15 38L40 63"
    return line(way, BLUE.line, 22) + line(way, "#FFFFFF", 13)
