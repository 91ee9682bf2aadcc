"""What the shop sells: coins from a handful to a vault, packs, stars. Vessels stand in a box of 100 x 100."""
from kit import things
from kit.style import *
from pictures.common import icons
from pictures.shop.rewards import coin_stack, halo, lying_coin, sparkle

SACK = Tone("#F0CF9A", "#D8A863", "#A6763A", "#6B451A")


def heap(x, y, rows, r):
    """Coins in a mound that stands on (x, y)."""
    return "".join(
        lying_coin(x + (i - row / 2) * r * 1.35, y - (rows - row) * r * 0.55 + (i + row) % 2 * r * 0.14, r)
        for row in range(rows)
        for i in range(row + 1)
    )


def sack():
    body = solid("M36 28C10 44 4 70 12 84Q18 96 50 96Q82 96 88 84C96 70 90 44 64 28Z", SACK, 6, 2, 2.2)
    neck = solid("M38 30L26 10Q36 4 42 10Q50 2 58 10Q64 4 74 10L62 30Z", SACK, 2, 2, 2.2)
    return neck + body + solid(box(33, 25, 34, 8, 4), RED, 2, 1, 2) + place(things.coin(), 31, 45, 0.38)


def chest(filling, tone=things.BROWN):
    """Open; the filling lies between its lid and its front."""
    lid = solid("M12 52L16 16Q17 8 26 8H74Q83 8 84 16L88 52Z", tone, 0, 2, 2) + path(
        "M19 52L22 17H78L81 52Z", tone.line
    )
    front = solid(box(6, 52, 88, 44, 6), tone, 5, 2, 2) + line("M9 68H91M9 81H91", tone.dark, 1.4)
    bands = "".join(solid(box(x, 51, 10, 45, 2), GOLD, 3, 1, 1.5) for x in (14, 76))
    lock = solid(box(42, 55, 16, 18, 4), GOLD, 2, 1, 1.5) + circle(50, 63, 2.6, GOLD.line)
    return lid + filling + front + solid(box(4, 49, 92, 8, 3), GOLD, 2, 1, 1.5) + bands + lock


def vault():
    body = solid(box(8, 6, 84, 88, 9), things.STEEL, 5, 2, 2) + rect(16, 14, 68, 69, 5, things.STEEL.line)
    door = solid(things.rounded([(84, 13), (112, 4), (112, 96), (84, 85)], 4), things.STEEL, 4, 2, 2)
    wheel = ellipse(99, 49, 6, 13, GOLD.base, stroke=GOLD.line, stroke_width=2)
    return body + coin_stack(32, 82, 11, 13) + coin_stack(68, 82, 13, 13) + coin_stack(50, 86, 8, 13) + door + wheel


def carton(filling, tone):
    """An open parcel."""
    flaps = solid("M14 56L-4 42L8 36L24 54Z", tone, 0, 1, 1.6) + solid("M86 56L104 42L92 36L76 54Z", tone, 0, 1, 1.6)
    front = solid(box(12, 55, 76, 41, 4), tone, 4, 2, 1.8) + rect(43, 56, 14, 39, 0, YELLOW.base)
    return flaps + rect(14, 49, 72, 10, 2, tone.line) + filling + front + place(things.plain_star(), 38, 63, 0.24)


def briefcase(filling, tone):
    lid = solid(box(10, 14, 80, 50, 7), tone, 0, 2, 1.8) + rect(16, 20, 68, 44, 4, tone.line)
    front = solid(box(3, 62, 94, 33, 7), tone, 5, 2, 1.8) + line("M38 76V84H62V76", things.STEEL.line, 5)
    return lid + filling + front + "".join(solid(box(x, 62, 9, 12, 2), GOLD, 2, 1, 1.4) for x in (16, 75))


def bouquet(*goods, size=0.36):
    """Things that look out of a vessel, the middle one in front."""
    spots = [(50 + (i - (len(goods) - 1) / 2) * 66 / len(goods), thing) for i, thing in enumerate(goods)]
    return "".join(
        place(place(thing(), -50, -50), x, 33 + abs(x - 50) * 0.36, size, (x - 50) * 0.8)
        for x, thing in sorted(spots, key=lambda spot: -abs(spot[0] - 50))
    )


def glints(w, top):
    return sparkle(w * 0.16, top + 34, 13) + sparkle(w * 0.86, top + 20, 10) + sparkle(w * 0.78, top + 58, 6)


def standing(vessel, x, ground, size):
    return ellipse(x, ground - 3, size * 58, size * 7, SHADOW, opacity=0.16) + place(
        vessel, x - 50 * size, ground - 97 * size, size
    )


def stacks(ground, r, *places):
    return "".join(coin_stack(x, ground, count, r) for x, count in places)


# The amount is written over the lowest 90 pixels.
COIN_HEAPS = (
    lambda: stacks(146, 34, (172, 5), (118, 2)) + place(things.coin(), 104, 88, 0.74, -8),
    lambda: stacks(136, 32, (150, 9), (96, 5), (206, 6))
    + stacks(152, 32, (178, 2))
    + place(things.coin(), 92, 96, 0.68, -8),
    lambda: standing(sack(), 150, 160, 1.5) + stacks(152, 25, (78, 4), (222, 3)),
    lambda: standing(sack(), 104, 152, 1.3)
    + standing(sack(), 186, 160, 1.55)
    + stacks(156, 24, (52, 3), (254, 5), (118, 2)),
    lambda: standing(chest(heap(50, 56, 5, 11)), 150, 160, 1.58) + stacks(154, 25, (58, 6), (244, 4)),
    lambda: standing(vault(), 140, 158, 1.58)
    + stacks(154, 25, (40, 8), (262, 6), (76, 3))
    + standing(sack(), 222, 164, 0.72),
)
for _number, _heap in enumerate(COIN_HEAPS, 1):
    picture(f"ui/img_store_coin{_number:02}", 300, 250)(lambda draw=_heap: draw() + glints(300, 4))

CELLS = icons.solar, icons.water, icons.multi, icons.thunder, icons.eco
PACKS = {
    "starter": lambda: carton(bouquet(things.heart, things.coin, things.heart), GREEN),
    "manager": lambda: briefcase(
        bouquet(things.watch, things.hammer, things.dog, icons.drink, size=0.33), things.BROWN
    ),
    "break": lambda: carton(bouquet(icons.cone, things.heart, icons.cone), ORANGE),
    "tools": lambda: briefcase(bouquet(things.hammer, icons.cone, things.hammer), BLUE),
    "overtime": lambda: carton(bouquet(icons.drink, things.heart, icons.cone), BLUE),
    "cells": lambda: briefcase(bouquet(*CELLS, size=0.28), things.STEEL),
    "team": lambda: chest(bouquet(icons.cone, things.dog, things.hammer, icons.drink, size=0.32), BLUE),
    "founder": lambda: chest(heap(50, 58, 5, 11) + place(things.crown(), 30, 2, 0.4), PURPLE),
    "endless": lambda: carton(bouquet(icons.cone, icons.endless_heart, icons.cone, size=0.42), PURPLE),
    "hearts": lambda: carton(bouquet(things.heart, icons.endless_heart, things.heart, size=0.42), GREEN),
    "ice": lambda: carton(bouquet(icons.cone, things.heart, icons.cone), RED),
    "hammers": lambda: briefcase(bouquet(things.hammer, things.heart, icons.cone), RED),
    "rescue": lambda: briefcase(bouquet(icons.drink, icons.cone, things.hammer), RED),
    "video": lambda: carton(bouquet(things.coin, things.clapper, icons.cone), ORANGE),
}
for _name, _vessel in PACKS.items():

    @picture(f"ui/img_store_pack_{_name}", 360, 240)
    def pack(vessel=_vessel):
        return standing(vessel(), 180, 232, 2.3) + stacks(226, 27, (50, 4), (312, 3)) + glints(360, 10)


def stars(*spots):
    return "".join(place(place(things.plain_star(), -50, -50), x, y, size, turn) for x, y, size, turn in spots)


def star_heap(vessel):
    smiling = place(things.star(), 215, 30, 2.9, 4)
    return smiling + standing(vessel, 360, 850, 5.9) + sparkle(100, 220, 44) + sparkle(630, 150, 34)


@picture("ui/Icn_stars20", 720, 860)
def few_stars():
    return star_heap(carton(stars((30, 44, 0.34, -18), (70, 44, 0.34, 20), (50, 38, 0.42, 0)), BLUE))


@picture("ui/Icn_stars100", 720, 860)
def many_stars():
    upper = stars((36, 24, 0.26, -12), (64, 24, 0.26, 14), (50, 18, 0.28, 0))
    lower = stars((20, 44, 0.28, -24), (80, 44, 0.28, 24), (39, 42, 0.32, -8), (61, 42, 0.32, 10))
    return star_heap(chest(upper + lower, PURPLE))


def three_packs(left, middle, right):
    vessels = standing(PACKS[left](), 130, 284, 1.9) + standing(PACKS[right](), 510, 284, 1.9)
    return halo(320, 150, 150, "#FFE08A") + vessels + standing(PACKS[middle](), 320, 290, 2.6)


picture("ui/img_store_fightingpacks", 640, 295)(lambda: three_packs("break", "endless", "tools"))


@picture("ui/img_store_smartwarepacks", 640, 295)
def cell_packs():
    beside = (
        (icons.solar, 30, 150, -14),
        (icons.water, 110, 50, -8),
        (icons.thunder, 450, 40, 8),
        (icons.eco, 530, 130, 14),
    )
    cells = "".join(place(cell(), x, y, 0.9, turn) for cell, x, y, turn in beside)
    return halo(320, 150, 150, "#B9FF8A") + standing(PACKS["cells"](), 320, 290, 2.8) + cells


def offer(w, h, sky, scene):
    """A note with a line for words at its top."""
    within = path(box(34, 30, w - 68, h - 64, 26))
    ground = rect(0, 0, w, h, 0, down(sky, "#FFFFFF")) + halo(w / 2, h * 0.62, 260, "#FFFFFF", 16)
    frame = board(26, 22, w - 52, h - 44, 34, PAPERY, WOOD, 7, 5) + inside(within, ground)
    return frame + scene + rect(50, 54, w - 112, 56, 28, "#FFFFFF", stroke=PAPER_LINE, stroke_width=3)


@picture("ui/img_popup01", 582, 414)
def coins_for_a_video():
    arrow = place(things.arrow(), 238, 215, 0.7)
    return offer(582, 414, "#9FDCFF", place(things.clapper(), 62, 165, 1.65) + arrow + standing(sack(), 420, 352, 2.15))


@picture("ui/img_popup02", 583, 402)
def surprise_coins():
    marks = place(things.question(RED), 84, 150, 0.8, -16) + place(things.question(), 428, 130, 0.8, 16)
    coins = stacks(344, 32, (140, 4), (440, 6))
    return offer(583, 402, "#FFDF7E", standing(things.gift(PURPLE), 290, 354, 2.3) + marks + coins)
