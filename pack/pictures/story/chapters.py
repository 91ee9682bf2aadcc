"""A picture for every chapter, and one for when all are seen."""
from dataclasses import replace

from builder.texts import in_language
from kit import people as folk
from kit import scenery as town
from kit.style import *
from kit.tableau import *
from kit import pieces
from kit import things
from pictures.story.comics import H, W, desk, room, view

GROUND = 300


@picture("ui/chapter_1001", W, H)
def first_week():
    """A new desk, and someone to show it."""
    outside = town.sky(300, 130) + town.cloud(26, 44, 80) + rect(0, 74, 400, 80, 0, GRASS)
    things_on = place(pieces.plant(), 312, 190, 0.72) + animal(folk.MOCHI, 444, 264, 0.3, "asleep")
    people = someone(folk.MILO, 76, 388, 0.37, "happy", True) + someone(
        folk.ADA, 216, 390, 0.37, "happy", left=(-112, 0)
    )
    return room("#BFE3F7", "#C99B6A") + view(320, 24, 160, 76, outside) + desk(300, 262, 230) + things_on + people


@picture("ui/chapter_1002", W, H)
def lamp_team():
    """Four around a plan."""
    plan = solid(box(168, 22, 180, 140, 8), BLUE, 0) + line(
        "M258 128V100C224 84 232 44 258 44S292 84 258 100M240 138H276", "#FFFFFF"
    )
    team = (
        someone(folk.LENA, 62, 400, 0.38, "calm", True)
        + someone(folk.FINN, 456, 400, 0.38, "happy")
        + someone(folk.MILO, 180, 440, 0.4, "keen", True, right=(130, 0))
        + someone(folk.NORA, 340, 440, 0.4, "sigh")
    )
    return room("#FFD9A8", "#D99A66") + plan + team + desk(110, 344, 300) + table_lamp(260, 346, 0.9, RED, lit=True)


@picture("ui/chapter_1003", W, H)
def brighter():
    back = town.sky(W, H, "#FFD45A", "#FFF8D0") + town.rays(258, 130, 600, 18, "#FFFFFF", 0.5) + pavement(W, H, 330)
    dazzled = someone(folk.MILO, 92, 386, 0.38, "dizzy", True, left=(-140, 0)) + someone(
        folk.WATTS, 424, 386, 0.38, "love", **CHEERS
    )
    return back + solid(box(246, 240, 24, 130, 6), STONE, 0) + bulb(258, 116, 1.6) + dazzled


@picture("ui/chapter_1004", W, H)
def after_dark():
    street = dusk(houses(W, GROUND, 0.62) + pavement(W, H, GROUND))
    light = ellipse(270, 372, 210, 34, WARM, opacity=0.45) + town.lamp(258, 350, 1.4) + glow(258, 82, 190)
    walkers = someone(folk.WALT, 130, 380, 0.36, "calm", True) + someone(folk.MILO, 366, 382, 0.36, "wow", tilt=8)
    return night_sky(W, H) + street + light + walkers + animal(folk.WAFFLE, 462, 384, 0.26, "happy")


@picture("ui/chapter_1005", W, H)
def leak():
    """Somebody tiptoes off with the notebook."""
    stranger = replace(folk.QUENTIN, hat=folk.JOON.hat, style="parted")  # the picture must not give him away
    thief = dusk(someone(stranger, 410, 380, 0.38, "wink", True, right=(90, 0), legs=(-30, 26), tilt=6), 1)
    seekers = someone(folk.YUNA, 76, 386, 0.38, "sad", True) + animal(folk.TRUFFLE, 214, 380, 0.34, "keen", True)
    crumbs = "".join(circle(x, 372 + x % 7 * 2, 4, RIM) for x in range(280, 370, 19))
    return (
        dusk(room("#BFE8DA", "#7FB59C"), 0.3)
        + glow(410, 220, 220, 0.6)
        + crumbs
        + thief
        + place(pieces.diary(), 440, 210, 0.7, 14)
        + seekers
    )


@picture("ui/chapter_1006", W, H)
def letters():
    """One remembers, one writes, and the post flies out."""
    post = "".join(
        icon(things.envelope, x, y, 84, turn=turn)
        for x, y, turn in ((70, 92, -18), (182, 44, 8), (430, 60, 14), (318, 104, -8))
    )
    people = someone(folk.HUGO, 404, 398, 0.38, "happy") + someone(
        folk.MILO, 112, 398, 0.38, "keen", True, right=(110, 0)
    )
    window = view(196, 26, 130, 100, night_sky(130, 100) + snowfall(130, 100, 14))
    return (
        room("#FFDDB0", "#C99B6A")
        + window
        + post
        + people
        + desk(130, 330, 250)
        + table_lamp(264, 332, 0.9, BLUE, lit=True)
    )


def winter_lane():
    land = dusk(houses(W, GROUND, 0.62) + pavement(W, H, GROUND, "#FFFFFF", "#DCE6F7"), 0.5)
    lamps = "".join(table_lamp(x, 330, 0.8, PIECES[k], lit=True) for k, x in enumerate(range(44, W, 107)))
    return night_sky(W, H) + land + lamps


@picture("ui/chapter_1067", W, H)
def lamp_night():
    pair = someone(folk.HUGO, 190, 390, 0.36, "happy", True) + someone(
        folk.MILO, 330, 390, 0.36, "happy", left=(-126, 0)
    )
    return winter_lane() + snowfall(W, H, 40) + pair


def all_seen(language):
    thanks = words(in_language("credits_thanks", language), 258, 84, 40, language, WARM)
    return winter_lane() + animal(folk.MOCHI, 258, 384, 0.44, "asleep") + thanks


picture("ui/Img_story_tobecontinued", W, H)(lambda: all_seen("ko"))
picture("en/ui/Img_story_tobecontinued", W, H)(lambda: all_seen("en"))
picture("ui/Img_story_tobecontinued_jp", W, H)(lambda: all_seen("jp"))
