"""The moving parts of what stands in the way on a board."""
from kit import things
from kit.parts import part
from kit.style import *
from pictures.puzzle import coffee, lanes
from pictures.puzzle.obstacles import CARD, COFFEE, SHEET, request_form

LID = Tone("#7FE3CF", "#2FB8A0", "#1C8574", "#11584D")
RUBBER = Tone("#A9B4C6", "#7E8AA0", "#667188", "#434C60")
FROST = Tone("#FFFFFF", "#CFF1FF", "#8CCFF2", "#3F8FC4")

# Locks and paper


@part("lock_bar", 132, 24)
def lock_bar():
    steel = things.STEEL
    return "".join(line("M-56 0H56", *stroke) for stroke in ((steel.line, 15), (steel.base, 8), (steel.light, 3)))


@part("lock_frame", 108)
def lock_frame():
    return line(box(-48, -48, 96, 96, 16), things.STEEL.line, 7) + line(box(-48, -48, 96, 96, 16), things.STEEL.base, 3)


@part("torn_half", 64, 104, -56, -52)
def torn_half():
    """The left half of a sheet; turned round it is the right one."""
    sheet = "M-49 -48H2L-6 -30L5 -16L-4 0L4 16L-5 30L6 48H-49Z"
    return solid(sheet, Tone("#FFFFFF", "#EEF1F8", "#C6CEDF", "#6C7A99"), 2, 1, 2) + line(
        "M-38 -30H-14M-38 -14H-12M-38 30H-16", "#B4BFD6", 4
    )


@part("paper_ball", 50)
def paper_ball():
    folds = line("M-9 -12L0 -2L12 -8M0 -2L-4 10L8 13M-15 3L-4 10", GREY.base, 2)
    return (
        solid("M-19 -4L-9 -17L7 -19L19 -7L17 10L4 19L-13 15Z", Tone("#FFFFFF", "#F4F2EC", *GREY[1::2]), 3, 1, 2) + folds
    )


@part("grass_blade", 22, 46, -11, -42)
def grass_blade():
    return solid("M-6 0Q-9 -22 3 -38Q3 -20 6 0Z", GREEN, 0, 1, 1.8)


@part("daisy", 30)
def daisy():
    return "".join(place(ellipse(0, -7, 4.5, 6, "#FFFFFF"), turn=turn) for turn in range(0, 360, 60)) + circle(
        0, 0, 4.5, YELLOW.base
    )


@part("wheelie_bin", 560, 380, -280, -360)
def wheelie_bin():
    """Large enough to stand in; its foot is the joint."""
    tin = Tone("#D5E0EE", "#9FB0C4", "#71829B", "#39445A")
    body = solid("M-236 -300H236L200 -30Q196 0 160 0H-160Q-196 0 -200 -30Z", tin, 22, 0, 14)
    ribs = line("".join(f"M{x} -230L{x * 0.88:g} -56" for x in (-170, -110, 110, 170)), tin.dark, 20)
    sign = solid(oval(0, -140, 70, 70), GREEN, 8, 5, 10) + line("M-36 -114L0 -178L36 -114Z", "#FFFFFF", 15)
    return body + ribs + sign + solid(box(-262, -340, 524, 70, 34), tin, 16, 8, 14)


# Belts and lanes


@part("belt_plate", 104)
def belt_plate():
    return rect(-52, -52, 104, 104, 0, RUBBER.line) + rect(-52, -48, 104, 96, 0, down(RUBBER.light, RUBBER.base))


@part("belt_slat", 8, 96)
def belt_slat():
    return rect(-2.5, -48, 3, 96, 0, RUBBER.dark) + rect(0.5, -48, 2, 96, 0, "#C9D2E0")


@part("belt_arrows", 40, 104)
def belt_arrows():
    """As high as the belt, so that it shows around every piece."""
    return line("M-12 -44L12 0L-12 44", "#E3EAF4", 9, opacity=0.55)


@part("lane_straight", 104)
def lane_straight():
    return inside(rect(-52, -52, 104, 104), lanes.straight())


@part("lane_corner", 104)
def lane_corner():
    return inside(rect(-52, -52, 104, 104), lanes.corner())


part("request_form", 92, 100)(request_form)


@part("rubber_stamp", 76, 96, -38, -90)
def rubber_stamp():
    """Its sole is the joint."""
    handle = solid("M-9 -24Q-6 -44 -16 -56Q-22 -84 0 -84Q22 -84 16 -56Q6 -44 9 -24Z", WOOD, 0, 2.5, 3)
    return handle + solid(box(-32, -26, 64, 26, 7), GREEN, 7, 2, 3) + glint(-7, -70, 3.5, 7, 15)


@part("seal", 64)
def seal():
    return (
        circle(0, 0, 27, "#EFFFE2")
        + line(oval(0, 0, 27, 27), GREEN.dark, 6)
        + line("M-13 1L-4 11L14 -11", GREEN.dark, 8)
    )


@part("step_pip", 34)
def step_pip():
    """One step that a document is going to walk."""
    return solid(oval(0, 0, 14, 14), RED, 3, 1.5, 2.5) + path("M2 -10L-7 2H-1L-2 10L7 -2H1Z", "#FFFFFF")


# Coffee: the cup's foot is the joint of its parts.


@part("cup_body", 76, 90, -38, -84)
def cup_body():
    body = solid("M-31 -70H31L23 -5Q22 0 17 0H-17Q-22 0 -23 -5Z", SHEET, 5, 0, 3)
    rim = ellipse(0, -70, 35, 11, SHEET.line) + ellipse(0, -70.5, 32, 8.5, "#FFFFFF")
    return body + rim + ellipse(0, -69.5, 27, 6, COFFEE.base) + ellipse(-6, -70, 9, 2, coffee.GLOSS)


@part("cup_sleeve", 70, 44, -35, -56)
def cup_sleeve():
    sleeve = solid("M-30 -51Q0 -46 30 -51L26 -20Q0 -14 -26 -20Z", CARD, 3, 1.5, 2.5)
    return sleeve + place(
        solid(oval(0, 0, 7, 9.5), COFFEE, 2, 1, 1.5) + line("M0 -8Q-3 0 0 8", COFFEE.line, 2), 0, -33, 1, 25
    )


@part("cup_lid", 84, 36, -42, -94)
def cup_lid():
    return solid(box(-26, -89, 52, 16, 6), LID, 0, 2, 3) + solid(box(-37, -78, 74, 15, 7), LID, 4, 2, 3)


@part("steam", 20, 40)
def steam():
    return line("M0 16Q-8 8 0 0T0 -16", "#FFFFFF", 5)


@part("coffee_drop", 30, 40)
def coffee_drop():
    return solid("M0 -17Q11 0 11 6A11 11 0 0 1 -11 6Q-11 0 0 -17Z", COFFEE, 2, 1.5, 2) + glint(-4, 5, 2, 4, 10)


@part("coffee_crown", 120, 80, -60, -56)
def coffee_crown():
    spikes = "M-42 4L-52 -34Q-34 -10 -27 -18L-25 -44Q-13 -14 -6 -20L0 -50L6 -20Q13 -14 25 -44L27 -18Q34 -10 52 -34L42 4"
    return solid(spikes + "Q0 30 -42 4Z", COFFEE, 5, 3, 2.5) + line("M-28 3Q-12 11 6 9", coffee.GLOSS, 3.5)


# Ice


@part("ice_cube", 110)
def ice_cube():
    """The block shows through its middle."""
    glass = rect(
        -50, -50, 100, 100, 18, ball((FROST.base, 0, 0), (FROST.dark, 0.62, 0.12), (FROST.dark, 1, 1), x=0.5, y=0.5)
    )
    rim = line(box(-50, -50, 100, 100, 18), FROST.line, 6) + line(box(-46, -46, 92, 92, 14), "#FFFFFF", 4)
    snow = "M-46 -34Q-46 -48 -32 -48H32Q46 -48 46 -34Q40 -22 34 -35Q22 -28 14 -37Q6 -16 -2 -37Q-20 -28 -26 -36Q-38 -18 -46 -34Z"
    return (
        glass
        + rim
        + path(snow, "#FFFFFF")
        + line("M-38 0L-24 -16M-38 16L-34 12M24 38L38 24", "#FFFFFF", 5, opacity=0.8)
    )


@part("ice_cracks", 104)
def ice_cracks():
    cracks = "M46 -22L22 -12L12 6L-8 2L-20 22L-46 28M12 6L24 26L16 46M-8 2L-18 -22L-6 -44"
    return line(cracks, FROST.line, 6) + line(cracks, "#FFFFFF", 2.6)


@part("ice_shard", 34, 46)
def ice_shard():
    return solid("M0 -19L12 -2L5 18L-11 8Z", FROST, 3, 2, 2)


@part("snowflake", 56)
def snowflake():
    arms = "".join(f'<g transform="rotate({turn})">{{}}</g>' for turn in range(0, 360, 60))
    return "".join(
        arms.replace("{}", line("M0 0V-22M-7 -19L0 -13L7 -19", *s)) for s in ((FROST.line, 8), ("#FFFFFF", 4))
    )
