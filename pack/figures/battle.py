"""What the team holds in a battle, the bosses, and the face of the stage's clock."""
from kit import people as folk
from kit import things
from kit.parts import part
from kit.style import *
from pictures.battle.common import CARD, CYAN, PINK, SNOW, paper_pile
from pictures.battle.effects import paper_plane, star

EDGE = folk.EDGE
BOSSES = {20001: folk.HUGO, 20003: folk.QUENTIN, 20005: folk.GRETA}  # by their index in stage_defense.csv


@part("battle_stamp", 190, 230, -95, -50)
def stamp():
    handle = solid("M-22 90V34A40 40 0 1 1 22 34V90Z", things.BROWN, 8, 4, EDGE)
    return (
        handle + solid(box(-78, 138, 156, 30, 8), RED, 6, 3, EDGE) + solid(box(-84, 84, 168, 58, 16), CARD, 10, 4, EDGE)
    )


@part("battle_plane", 240, 160)
def plane():
    return place(paper_plane(), size=3.1)


@part("battle_broom", 200, 470, -100, -170)
def broom():
    bristles = solid("M-50 170H50L84 284Q0 298 -84 284Z", YELLOW, 10, 4, EDGE) + line(
        "M-26 200L-42 280M0 200V284M26 200L42 280", YELLOW.dark, 7
    )
    return (
        solid(box(-12, -156, 24, 330, 12), things.BROWN, 0, 0, EDGE)
        + bristles
        + solid(box(-58, 154, 116, 36, 14), RED, 6, 3, EDGE)
    )


@part("battle_megaphone", 290, 250, -230, -200)
def megaphone():
    horn = solid("M30 -106L-180 -170V14L30 -46Z", things.WHITE, 12, 0, EDGE) + path(
        "M-90 -142L-130 -154V-8L-90 -20Z", RED.base
    )
    return (
        solid(box(-18, -60, 36, 86, 14), RED, 6, 3, EDGE)
        + horn
        + solid(oval(-184, -78, 32, 98), RED, 8, 4, EDGE)
        + ellipse(-190, -78, 16, 72, RED.line)
    )


@part("battle_brush", 150, 380, -75, -60)
def brush():
    hairs = solid("M-34 170H34C62 220 40 270 0 308C-40 270 -62 220 -34 170Z", PINK, 10, 4, EDGE)
    return (
        solid(box(-14, -46, 28, 200, 14), CYAN, 0, 0, EDGE)
        + hairs
        + solid(box(-38, 134, 76, 46, 10), things.STEEL, 6, 3, EDGE)
    )


@part("battle_bulb", 330, 420, -165, -340)
def bulb():
    glass = solid(
        "M-60 -20C-62 -80 -146 -106 -146 -190C-146 -372 146 -372 146 -190C146 -106 62 -80 60 -20Z", YELLOW, 14, 6, EDGE
    )
    wire = line("M-24 -24L-48 -170L-16 -140L0 -180L16 -140L48 -170L24 -24", ORANGE.dark, 10)
    return (
        solid(box(-60, -24, 120, 86, 22), things.STEEL, 10, 4, EDGE)
        + line("M-56 8H56M-56 32H56", things.STEEL.dark, 8)
        + glass
        + wire
        + glint(-78, -246, 40, 18)
    )


@part("battle_star", 110)
def dizzy_star():
    return place(star(14), size=3.4)


@part("battle_papers", 330, 300, -165, -240)
def papers():
    return place(paper_pile(6), 0, 40, 3)


def boss_parts(index, look):
    size = folk.SIZES

    def limb(upper, lower, length, sizes):
        return place(upper, size=size[sizes[0]]) + place(lower, 0, length, size[sizes[1]])

    def head(mood):
        return place(folk.head(look) + folk.face(look, mood) + folk.hair(look), size=size["head"])

    leg = limb(folk.calf(look), folk.foot(look), 130, ("calf", "foot"))
    part(f"boss_{index}_legs", 300, 240, -160, -200)(lambda: place(leg, -40, -166) + place(leg, 40, -162))
    part(f"boss_{index}_body", 340, 320, -170, -220)(lambda: place(folk.body(look), size=size["body"]))
    part(f"boss_{index}_arm", 130, 260, -65, -50)(lambda: limb(folk.sleeve(look), folk.hand(look), 62, ("arm", "hand")))
    part(f"boss_{index}_head", 540, 680, -270, -600)(lambda: head("keen"))
    part(f"boss_{index}_laugh", 540, 680, -270, -600)(lambda: head("happy"))


for _index, _look in BOSSES.items():
    boss_parts(_index, _look)


@part("battle_shadow", 420, 110)
def shadow():
    return ellipse(0, 0, 200, 48, SHADOW, opacity=0.22)


@part("stage_clock", 84)
def clock():
    marks = "".join(place(line("M0 -25V-28", RIM_DARK, 3), turn=turn) for turn in range(0, 360, 30))
    return solid(oval(0, 0, 38, 38), BLUE, 3, 2, 3) + circle(0, 0, 31, SNOW) + marks


@part("stage_clock_bell", 40, 30, -20, -22)
def bell():
    return solid("M-15 2A15 15 0 0 1 15 2Z", GOLD, 2, 2, 2.5)
