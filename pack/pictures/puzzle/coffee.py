"""Spilled coffee: a blot for each cell, and the joints that make one puddle of them.

All are measured from the corner between four cells, and are the same three layers, each within the one below."""
from kit.style import *

CELL = 104 * 1.06  # a blot is drawn larger than it is painted, the joints are not
GAP, ROUND = 5, 30  # between a bank and the edge of its cell; of a blot's corners
REACH = GAP + ROUND  # from a corner to where the banks are straight
DARK, FOAM, BREW, GLOSS = "#42230F", "#C98F5C", "#7A4526", "#E8BE92"
LAYERS = (DARK, 0), (FOAM, 3), (BREW, 6.5)  # and how far within the bank


def poured(outline):
    return "".join(path(outline(within), colour) for colour, within in LAYERS)


def bubble(x, y, r):
    return circle(x, y, r, FOAM) + circle(x, y + 0.5, r - 1.6, BREW) + circle(x - r / 3, y - r / 3, r / 4, GLOSS)


def melting(inner, reach):
    """Fades out towards its rim, so that it blends in where the game puts it a pixel aside."""
    veil = circle(0, 0, reach, ball(("#FFFFFF", 0.72, 1), ("#FFFFFF", 1, 0), x=0.5, y=0.5, r=0.5))
    return group(inner, mask=Defined(f'<mask id="ID">{veil}</mask>'))


@picture("ui/Coffe_basic", 104, 104)
def blot():
    def outline(within):
        return box(GAP + within, GAP + within, CELL - 2 * (GAP + within), CELL - 2 * (GAP + within), ROUND - within)

    return place(poured(outline) + line("M19 40Q21 21 40 19", GLOSS, 4.5, opacity=0.85), size=104 / CELL)


@picture("ui/Coffe_edge_1", 64, 64)
def between():
    """Covers the banks between two cells, side by side or one above the other."""
    return rect(0, 0, 64, 64, 0, BREW) + bubble(33, 30, 4.5)


@picture("ui/Coffe_edge_2", 96, 96)
def across():
    """A neck from the upper right to the lower left."""

    def outline(within):
        near, far, r = GAP + within, REACH + within, REACH + GAP + within
        upper = f"M{near} {-far}V{-REACH}A{r} {r} 0 0 1 {-REACH} {near}H{-far}V{far}"
        return upper + f"H{-near}V{REACH}A{r} {r} 0 0 1 {REACH} {-near}H{far}V{-far}Z"

    return place(poured(outline), 48 + 5, 48 - 5)


@picture("ui/Coffe_edge_3", 124, 124)
def bend():
    """The inner bank of a puddle that lacks its upper right cell."""

    def outline(within):
        bank, r = GAP + within, 16 + within
        return f"M{-bank} -60V{GAP - 16}A{r} {r} 0 0 0 {16 - GAP} {bank}H60V60H-60V-60Z"

    return place(melting(poured(outline), 56), 62 + 5, 62 + 5)


@picture("ui/Coffe_edge_4", 84, 84)
def middle():
    sheen = line("M27 47Q30 30 48 27", GLOSS, 5, opacity=0.8) + circle(57, 27, 2.6, GLOSS, opacity=0.8)
    return rect(0, 0, 84, 84, 0, BREW) + sheen + bubble(50, 50, 6)


def bank(at):
    """It runs straight down, with the coffee to its left."""
    return poured(lambda within: f"M-9 -9H{at - within}V99H-9Z")


@picture("ui/Coffe_bridge_2_3_6", 52, 80)
def right_bank():
    return bank(26 + 25 - GAP)


@picture("ui/Coffe_bridge_1_9_12", 52, 80)
def left_bank():
    return mirrored(bank(26 + 23 - GAP), 52)
