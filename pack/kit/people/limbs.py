"""Arms and legs. Each hangs down from its joint at (0, 0)."""
from kit.people.clothes import TOPS
from kit.people.look import IVORY, EDGE, SNOW, shape, skin_tone, tone
from kit.style import across, box, inside, line, mix, path


def limb(length, wide, narrow):
    """Round at both ends."""
    w, n = wide / 2, narrow / 2
    return f"M{-w} 0A{w} {w} 0 0 1 {w} 0L{n} {length}A{n} {n} 0 0 1 {-n} {length}Z"


def stem(length, wide, narrow, colours, open_top=True):
    """A limb whose outline is open at the joint, so that it seems to grow out of what lies below it."""
    w, n = wide / 2, narrow / 2
    rim = f"M{w} 0L{n} {length}A{n} {n} 0 0 1 {-n} {length}L{-w} 0" + ("" if open_top else f"A{w} {w} 0 0 1 {w} 0Z")
    lit = mix(colours.base, colours.light, 0.6)
    shade = across((lit, 0), (colours.base, 0.45), (colours.base, 0.6), (colours.dark, 1))
    return path(rim, "none", stroke=colours.line, stroke_width=2 * EDGE) + path(limb(length, wide, narrow), shade)


def _tone_of(look, field):
    return skin_tone(look) if field == "skin" else tone(getattr(look, field))


def sleeve(look):
    style = TOPS[look.top]
    cloth = _tone_of(look, style.sleeves)
    if style.cuffs or style.sleeves == "skin":
        return stem(72, 62, 56 if style.cuffs else 48, cloth, open_top=False)
    return stem(72, 52, 48, skin_tone(look)) + shape("M-32 0A32 32 0 0 1 32 0L34 46Q0 56 -34 46Z", cloth, 4)


def hand(look):
    """The lower arm and its hand."""
    style, skin = TOPS[look.top], skin_tone(look)
    fist = shape("M-24 60C-32 70 -32 100 -8 106C20 110 30 92 26 70L22 58Z", skin, 4)
    fist += line("M-20 74Q-8 82 -6 92", skin.dark, 6)
    if not style.cuffs:
        return stem(58, 48, 44, skin) + fist + path(limb(54, 44, 42), skin.base)
    cuff = shape(box(-33, 44, 66, 24, 6), _tone_of(look, style.cuffs), 4)
    return fist + stem(46, 56, 52, _tone_of(look, style.sleeves)) + cuff


def thumb(look):
    """Stands up from a fist at (0, 0)."""
    skin = skin_tone(look)
    outline = "M-26 -16L-22 -62Q-8 -84 6 -62L8 -28H28Q42 -24 40 -6L36 22Q32 36 16 36H-12Q-30 32 -30 12Z"
    return shape(outline, skin, 4) + line("M14 -8H36M14 12H34", skin.dark, 5)


def calf(look):
    t = tone(look.legs)
    if look.has("shorts"):
        made = stem(128, 66, 56, skin_tone(look)) + shape("M-41 0A41 41 0 0 1 41 0L42 66Q0 78 -42 66Z", t, 4)
    else:
        made = stem(128, 82, 66, t, open_top=False) + line("M-30 132Q0 142 30 132", t.light, 6, opacity=0.6)
    return made + (shape("M-39 84Q0 94 39 84L35 150H-35Z", look.shoes, 4) if look.has("boots") else "")


def seated(look):
    """Thigh towards the player, then the knee, then down."""
    t = tone(look.legs)
    outline = (
        "M34 -34C54 -8 46 28 18 34L-24 42L-28 100A30 30 0 0 1 -88 100L-92 24C-92 -8 -70 -26 -44 -30L0 -42"
        "Q24 -44 34 -34Z"
    )
    shin = inside(path(outline), path("M-100 40H-24V140H-100Z", look.skin)) if look.has("shorts") else ""
    return shape(outline, t) + shin + line("M-22 44Q-28 26 -44 22", t.line, 6, opacity=0.6)


def foot(look):
    t = tone(look.shoes)
    shoe = shape("M-28 -24H30C40 -8 44 6 42 20Q40 34 26 34H-56C-78 34 -82 8 -62 -2C-46 -8 -34 -12 -28 -24Z", t, 4)
    sole = path("M-76 18H43Q42 36 26 36H-56Q-74 36 -76 18Z", t.dark if look.has("boots") else IVORY)
    laces = "" if look.has("boots") else line("M-30 -4L-18 4M-18 -14L-6 -4", SNOW, 6)
    return shoe + sole + line("M-74 18H42", t.line, 4) + laces
