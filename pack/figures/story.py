"""A chapter's gift in two pieces, and the bubble of the signs over a speaker's head."""
from kit import emblems, food, things
from kit.parts import part
from kit.style import *


@part("gift_body", 300, 260, y=-254)
def gift_body():
    """Open, and lit from within; the lid hides that."""
    mouth = solid("M-130 -200L-104 -240H104L130 -200Z", RED, 0, 0, 6)
    light = path("M-112 -204L-96 -231H96L112 -204Z", down("#FFF8D0", YELLOW.base))
    front = solid(box(-130, -206, 260, 202, 14), RED, 14, 0, 6) + solid(box(-30, -206, 60, 202, 4), YELLOW, 14, 0, 5)
    return mouth + light + front + place(things.star(), -54, -162, 1.08)


@part("gift_lid", 340, 220, y=-210)
def gift_lid():
    loop = "M0 -84C-40 -200 -150 -190 -124 -120C-110 -86 -50 -80 0 -84Z"
    bow = solid(loop, YELLOW, 10, 4, 6) + path(
        "M-24 -98C-50 -156 -106 -160 -96 -128C-88 -106 -56 -98 -24 -98Z", YELLOW.dark
    )
    lid = solid(box(-156, -84, 312, 84, 20), RED, 14, 5, 6) + solid(box(-36, -84, 72, 84, 4), YELLOW, 14, 5, 5)
    return bow + mirrored(bow, 0) + lid + solid(oval(0, -96, 36, 28), YELLOW, 8, 4, 5)


@part("sign_bubble", 160, 170, y=-80)
def sign_bubble():
    return solid("M-16 66A68 68 0 1 1 16 66L0 86Z", things.WHITE, 6, 0, 3.5)


for _name, _sign in ("idea", emblems.light_bulb), ("music", emblems.notes), ("food", food.noodles):
    part(f"sign_{_name}", 96)(lambda sign=_sign: icon(sign, -48, -48, 96))
