"""What the characters and the two items bring along."""
from kit import people as folk
from kit import things
from kit.parts import part
from kit.style import *


@part("canopy", 760, 900, -380, -890)
def canopy():
    """A parachute; its cords meet in the joint."""
    edges = (-350, -210, -70, 70, 210, 350)
    cords = line("".join(f"M{x} -600L{x * 0.3:g} 0" for x in edges), "#5A4A6A", 9)
    gores = ""
    for i, (left, right) in enumerate(zip(edges, edges[1:])):
        gore = f"M{left} -600Q{left} -860 0 -872Q{right} -860 {right} -600Q{(left + right) / 2:g} -660 {left} -600Z"
        gores += solid(gore, PAPERY if i % 2 else PURPLE, 14, 8, 8)
    return cords + gores


@part("loudhailer", 260, 200, -230, -110)
def loudhailer():
    """Held at the joint, it calls to the left."""
    horn = solid("M-10 -34L-190 -92V92L-10 34Z", RED, 12, 6, 7.5) + solid(oval(-190, 0, 28, 80), PAPERY, 0, 4, 7.5)
    return place(horn + solid(box(-24, -38, 44, 76, 14), PAPERY, 8, 4, 7.5), 0, -10, 1)


@part("mallet", 340, 440, -170, -400)
def mallet():
    """Held at the joint, head up."""
    handle = solid(box(-17, -260, 34, 290, 16), WOOD, 0, 0, 7.5)
    head = solid(box(-130, -380, 260, 150, 30), PURPLE, 20, 8, 7.5)
    caps = "".join(solid(box(x, -390, 46, 170, 20), YELLOW, 16, 6, 7.5) for x in (-160, 114))
    return handle + head + caps + place(things.plain_star(), -50, -360, 1)


@part("magic_wand", 120, 230, -60, -220)
def magic_wand():
    return solid(box(-8, -150, 16, 154, 8), PURPLE, 0, 0, 4) + place(things.plain_star(), -56, -216, 1.12)


@part("big_hammer", 190, 230, -95, -222)
def big_hammer():
    """The item's hammer, upright, held at the joint."""
    return place(place(things.hammer(), turn=-20), -87, -178, 2)


def ribbon(tone):
    """The band behind a cut-in; it runs out of the window at the right."""
    band = "M-330 150L-250 -130H440V150Z"
    stripes = "".join(path(f"M{x} 150l80 -280h34l-80 280Z", "#FFFFFF", opacity=0.14) for x in range(-300, 440, 96))
    return line(band, "#FFFFFF", 26) + solid(band, tone, 14, 6, 5) + inside(path(band), stripes)


@part("cut_band_orange", 800, 320, -350, -150)
def cut_band_orange():
    return ribbon(ORANGE)


@part("cut_band_purple", 800, 320, -350, -150)
def cut_band_purple():
    return ribbon(PURPLE)


def holder(look, mood, arm, tool, tilt):
    """Somebody with a tool in the near hand, feet at the joint."""
    return place(folk.person(look, mood, arm, (40, 60), tilt, (14, -14), place(tool, 0, 0, 1.7, 180)), size=0.52)


POSES = {
    "cut_smith_lifts": (folk.MILO, "keen", (-120, -30), big_hammer, 7),
    "cut_smith_strikes": (folk.MILO, "happy", (64, 24), big_hammer, -8),
}
for _name, (_look, _mood, _arm, _tool, _tilt) in POSES.items():

    @part(_name, 620, 520, -330, -500)
    def pose(look=_look, mood=_mood, arm=_arm, tool=_tool, tilt=_tilt):
        return holder(look, mood, arm, tool(), tilt)


def buddy(turn):
    """The dog of the item's button, and his wand."""
    return place(magic_wand(), -120, -60, 1.2, turn) + place(things.dog(), -70, -430, 3.4)


@part("cut_buddy_lifts", 620, 520, -330, -500)
def cut_buddy_lifts():
    return buddy(4)


@part("cut_buddy_points", 620, 520, -330, -500)
def cut_buddy_points():
    return buddy(-36)


@part("call_balloon", 176, 140, -76, -62)
def call_balloon():
    """Its tail points down to the left, at the character."""
    shape = "M-22 -52H48Q84 -52 84 -16V20Q84 54 48 54H-22Q-34 54 -42 50L-68 68L-56 34V-16Q-56 -52 -22 -52Z"
    return solid(shape, Tone("#7C93D6", "#4A5FA8", "#33437D", "#FFFFFF"), 6, 3, 5)
