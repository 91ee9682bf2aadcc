"""The one advertisement that the desktop has: a coffee stall of our own town, as a film and as a poster."""
from kit import people as folk
from kit import scenery as town
from kit import things
from kit.style import *
from pictures.platform.sheets import half, sparkles
from kit import pieces
from kit.tableau import MINT, PEACH, STONE
from pictures.start.title import ROSE, H, W, far_town, street

KERB = 846


def houses():
    rows = ((130, 5, STONE), (400, 4, PEACH), (1520, 4, MINT), (1790, 5, ROSE))
    offices = "".join(place(town.office(0, 0, 200, floors, 3, tone), x, KERB, 1.1) for x, floors, tone in rows)
    trees = town.tree(270, KERB + 6, 1.1) + town.tree(1660, KERB + 6, 1.1)
    return (
        offices
        + trees
        + town.bush(610, KERB + 14, 1, flowers="#FF9CCB")
        + town.bush(1310, KERB + 14, 1, flowers="#FFFFFF")
    )


@picture("device/film_street", W, H)
def film_street():
    heaven = town.sky(W, H, "#62C2F5", "#FFF1D2") + town.rays(960, 640, 1400, 16, "#FFFFFF", 0.2)
    clouds = town.cloud(130, 190, 300) + town.cloud(1480, 220, 320)
    stall = town.shop(960, KERB + 30, 2.5, ORANGE, 2.4, pieces.cup())
    return heaven + clouds + far_town() + street() + houses() + stall


@picture("device/film_cup", 190, 190)
def film_cup():
    return outlined(place(pieces.cup(), 15, 15, 1.6), 6)


@picture("device/film_sign", 760, 230)
def film_sign():
    return shadow(14, 10, 732, 200, 44) + board(10, 6, 740, 208, 44, edge=10)


@picture("device/poster", 1240, 600)
def poster():
    ground = rect(0, 0, 1240, 600, 0, across("#FFD48A", "#FFF0CF", "#FFF3DC")) + town.rays(300, 330, 1200, 16)
    drinker = half(folk.NORA, 230, "happy", (-112, 0), (20, 0), -4, True, 0.86, 720)
    cup = outlined(place(pieces.cup(), 390, 300, 1.9, 4), 6) + sparkles((470, 120, 26), (70, 110, 20), (500, 230, 16))
    stars = "".join(place(things.plain_star(), 705 + 72 * k, 440, 0.62) for k in range(5))
    return inside(rect(0, 0, 1240, 600, 28), ground + drinker + cup + stars)
