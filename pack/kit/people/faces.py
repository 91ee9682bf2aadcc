"""Heads and what is seen in them. The neck is at (0, 0), the eyes at y -122, the top of the skull at y -286."""
from kit import things
from kit.people.look import COAL, DARK, EDGE, GILT, SNOW, cloud, hair_tone, shape, skin_tone
from kit.style import RED, ball, circle, ellipse, inside, line, mix, path, place

HEAD = (
    "M-146 -150C-150 -246 -88 -286 -4 -286C88 -286 148 -244 148 -156C148 -66 92 -14 4 -14C-74 -14 -142 -60 -146 -150Z"
)
FAR_EYE, NEAR_EYE = -84, 20
THROAT, TONGUE = "#7A1F2A", "#F2788A"


def skull(look, back=False):
    t = skin_tone(look)
    neck = path("M-26 -40H30V10Q2 24 -26 10Z", t.dark)
    skin = path(HEAD, ball(t.light, t.base, (t.base, 0.75, 1), t.dark, x=0.36, y=0.34, r=0.8))
    bare = neck + line(HEAD, t.line, 2 * EDGE) + skin
    return bare if back else bare + cheeks(look) + _of(look, MARKS) + nose(look)


def ear(look):
    """Drawn above the hair, which lies behind it."""
    t = skin_tone(look)
    shell = shape("M-22 -6C-24 -34 24 -38 26 -4C27 20 8 36 -8 32C-20 28 -22 10 -22 -6Z", t, 3)
    ring = line("M-2 34a17 20 0 1 0 4 0", GILT, 8) if look.has("earring") else ""
    return place(shell + line("M-8 -10Q10 -22 12 -2Q11 10 0 14", t.dark, 6) + ring, 112, -128, 0.88)


def cheeks(look):
    rosy = mix(look.skin, "#FF4D5E", 0.42)
    return ellipse(-112, -84, 19, 13, rosy, opacity=0.65) + ellipse(64, -80, 24, 14, rosy, opacity=0.65)


def nose(look):
    shade = mix(look.skin, "#A33A1E", 0.5)
    if look.has("round nose"):
        return ellipse(-38, -102, 19, 16, mix(look.skin, "#F0574F", 0.3), stroke=shade, stroke_width=5)
    return line("M-36 -126L-54 -96L-36 -92" if look.has("long nose") else "M-40 -104Q-48 -96 -38 -92", shade, 6)


def _of(look, drawings):
    return "".join(draw(look) for name, draw in drawings.items() if look.has(name))


# What lies in the skin, below eyes and mouth


def freckles(look):
    spots = ((-122, -98), (-108, -92), (-96, -99), (48, -96), (62, -89), (76, -97))
    return "".join(circle(x, y, 4, mix(look.skin, "#B0562A", 0.6), opacity=0.8) for x, y in spots)


def beard(look):
    t = hair_tone(look)
    outline = (
        "M-142 -118C-136 -92 -122 -78 -98 -76C-80 -74 -60 -82 -34 -80C-4 -82 26 -72 52 -76C80 -80 98 -100 112 -134"
        "C136 -130 150 -110 142 -84C128 -18 66 14 0 16C-72 14 -132 -34 -142 -88Z"
    )
    strands = "M-92 -44Q-84 -24 -66 -14M-20 -30Q-16 -12 -6 -4M60 -40Q54 -20 40 -8M104 -66Q98 -46 86 -34"
    return shape(outline, t, 7) + line(strands, t.dark, 6, opacity=0.5)


def stubble(look):
    jaw = path("M-150 -84Q-90 -62 -34 -84Q60 -58 150 -120V0H-150Z", look.hair, opacity=0.16)
    return inside(path(HEAD), jaw)


MARKS = {
    "freckles": freckles,
    "beard": beard,
    "stubble": stubble,
    "goatee": lambda look: shape("M-54 -32Q-28 -40 0 -30Q-6 4 -28 14Q-50 0 -54 -32Z", hair_tone(look), 4, 6),
    "wrinkles": lambda look: line("M58 -118L74 -112M58 -104L70 -94M-116 -112L-126 -106", skin_tone(look).dark, 5),
    "tired": lambda look: line("M-102 -84Q-84 -76 -66 -84M0 -82Q20 -73 42 -83", "#8A6A9A", 7, opacity=0.6),
    "mole": lambda look: circle(22, -62, 5, DARK),
}

# What is worn above them


def moustache(look, size=1):
    outline = "M0 -12C-18 -24 -40 -20 -54 -2C-36 2 -16 6 0 0C16 6 38 2 56 -2C42 -20 18 -24 0 -12Z"
    return place(shape(outline, hair_tone(look), 4), -34, -72, size)


def handlebar(look):
    half = "C{0} -26 {1} -14 {2} -10Q{3} -8 {3} -28C{4} 4 {2} 22 {1} 16Q{0} 12 0 0Z"
    outline = "M0 -10" + half.format(-20, -40, -62, -80, -98) + "M0 -10" + half.format(20, 44, 68, 88, 106)
    return place(shape(outline, hair_tone(look), 4, 6), -36, -76)


def walrus(look):
    outline = cloud((-96, -58), (-36, -88), (32, -58), (0, -56), (-34, -60), (-66, -56), bulge=0.8)
    return shape(outline, hair_tone(look), 4, 6)


def _spectacles(lenses, rim, glass=SNOW, through=0.16):
    frame = line(lenses + "M-50 -128Q-36 -138 -20 -128M56 -128L112 -138", rim, 8)
    return path(lenses, glass, opacity=through) + frame + line("M-104 -138L-92 -146M-2 -140L12 -148", SNOW, 6)


ROUND = "M-118 -124a34 34 0 1 0 68 0a34 34 0 1 0 -68 0M-20 -124a38 38 0 1 0 76 0a38 38 0 1 0 -76 0"
SQUARE = (
    "M-120 -156H-52V-100Q-52 -88 -64 -88H-108Q-120 -88 -120 -100ZM-18 -158H58V-98Q58 -86 46 -86H-6Q-18 -86 -18 -98Z"
)
WINGED = "M-132 -164Q-70 -162 -50 -134Q-52 -88 -86 -88Q-122 -92 -132 -164ZM70 -166Q2 -162 -20 -134Q-16 -86 20 -86Q60 -90 70 -166Z"


def eye_mask(_):
    holes = "M-112 -122a28 34 0 1 0 56 0a28 34 0 1 0 -56 0M-10 -122a30 36 0 1 0 60 0a30 36 0 1 0 -60 0"
    cloth = "M-146 -166Q-90 -178 -34 -158Q30 -180 104 -166L96 -104Q30 -62 -34 -100Q-90 -62 -140 -100Z"
    return path(cloth + holes, COAL, fill_rule="evenodd")


WORN = {
    "beard": moustache,
    "moustache": lambda look: moustache(look, 1.15),
    "handlebar": handlebar,
    "walrus": walrus,
    "glasses": lambda look: _spectacles(ROUND, "#4A3A5A"),
    "gold glasses": lambda look: _spectacles(ROUND, "#C98A1C"),
    "square glasses": lambda look: _spectacles(SQUARE, COAL),
    "winged glasses": lambda look: _spectacles(WINGED, "#C2305A"),
    "shades": lambda look: _spectacles(SQUARE, COAL, "#3A2A5A", 0.72),
    "patch": lambda look: line("M-136 -176L100 -110", COAL, 8) + ellipse(20, -122, 36, 38, COAL),
    "mask": eye_mask,
}


def worn(look):
    return _of(look, WORN)


# Eyes


def eye(look, size=1, lid=0):
    """`lid` is how far down it is closed, up to 1."""
    if look.has("dots"):
        return place(ellipse(0, 0, 14, 20 - 10 * lid, DARK) + circle(-4, -7 + 5 * lid, 5, SNOW), size=size)
    iris = ellipse(0, 0, 23, 32, DARK) + ellipse(0, 9, 17, 19, look.eyes)
    iris += ellipse(1, 18, 11, 8, mix(look.eyes, "#FFD9A0", 0.45))
    iris += ellipse(-8, -12 + 26 * lid, 9 - 4 * lid, 11 - 8 * lid, SNOW) + circle(9, 11, 4.5, SNOW, opacity=0.85)
    if not lid:
        return place(iris + line("M-23 -13Q-10 -36 12 -31Q24 -28 30 -17", DARK, 7), size=size)
    edge = -32 + 50 * lid
    return place(inside(path(f"M-30 {edge:g}H30V40H-30Z"), iris) + line(f"M-26 {edge:g}H28", DARK, 8), size=size)


def pair(one, y=-122, other=None):
    return place(one, FAR_EYE, y, 0.94) + place(other or one, NEAR_EYE, y)


def brows(look, lift=0, tilt=0):
    if look.has("no brows") and abs(tilt) < 10:  # animals have them only when they feel strongly
        return ""
    shade, width = mix(look.hair, DARK, 0.35), 18 if look.has("bushy") else 9
    far = place(line("M-16 2Q0 -7 16 3", shade, width), -80, -178 - lift, 1, -tilt)
    return far + place(line("M-19 3Q0 -8 19 2", shade, width), 22, -180 - lift, 1, tilt)


def open_eyes(look, y=-122, size=1, lid=0):
    lashes = "M-104 {0}L-116 {1}M-106 {2}L-119 {3}M44 {0}L57 {1}M46 {2}L61 {3}"
    drop = y + 22 * lid
    drawn = line(lashes.format(drop - 16, drop - 24, drop - 6, drop - 9), DARK, 6) if look.has("lashes") else ""
    return pair(eye(look, size, lid), y) + drawn


ARCH, BOWL = line("M-19 6Q0 -25 20 5", DARK, 10), line("M-19 0Q0 20 21 1", DARK, 8)
SPIRAL = line("M0 0a5 5 0 0 1 10 0a11 11 0 0 1 -22 0a17 17 0 0 1 34 0a23 23 0 0 1 -46 0", DARK, 6)
SHUT_TIGHT = line("M-102 -142L-68 -122L-102 -104M40 -142L2 -122L40 -104", DARK, 10)


def usual_eyes(look):
    if look.has("smiling"):
        return pair(ARCH) + brows(look)
    return open_eyes(look, lid=0.42 if look.has("lids") else 0) + brows(look)


EYES = {
    "open": usual_eyes,
    "blink": lambda look: pair(line("M-18 0Q0 11 20 1", DARK, 8)) + brows(look, -4),
    "happy": lambda look: pair(ARCH) + brows(look, 3),
    "sleep": lambda look: pair(BOWL) + brows(look, 2, -8),
    "sad": lambda look: open_eyes(look, -118) + brows(look, 4, 22),
    "wow": lambda look: pair(ellipse(0, 0, 28, 35, SNOW, stroke=DARK, stroke_width=7) + circle(0, 2, 9, DARK))
    + brows(look, 14),
    "keen": lambda look: open_eyes(look, -120) + brows(look, -8, -14),
    "angry": lambda look: open_eyes(look, -118, lid=0.3) + brows(look, -24, -26),
    "flat": lambda look: open_eyes(look, lid=0.6) + brows(look, -10),
    "wink": lambda look: pair(eye(look), other=line("M20 -14L-18 2L20 12", DARK, 9)) + brows(look, 4),
    "love": lambda look: pair(place(things.heart(RED), -35, -35, 0.7)) + brows(look, 8),
    "dizzy": lambda look: pair(SPIRAL) + brows(look, 4, 14),
    "tight": lambda look: SHUT_TIGHT + brows(look, 0, 16),
}

# Mouths


def gaping(outline, tongue_y, teeth=True):
    within = ellipse(-32, tongue_y, 20, 12, TONGUE) + (path("M-70 -84H8V-66Q-32 -60 -70 -66Z", SNOW) if teeth else "")
    return path(outline, THROAT) + inside(path(outline), within)


def lips(look, way):
    if look.has("lipstick"):
        return line(way, "#C2305A", 10)
    return line(way, THROAT if look.has("beard") else mix(look.skin, "#7A1F1A", 0.8), 7)


MOUTHS = {
    "smile": lambda look: lips(look, "M-54 -68Q-32 -50 -8 -66"),
    "open": lambda look: gaping("M-60 -74Q-32 -68 -4 -74Q-6 -36 -32 -36Q-57 -38 -60 -74Z", -38),
    "small": lambda look: ellipse(-32, -58, 9, 10, THROAT),
    "sad": lambda look: lips(look, "M-52 -50Q-32 -70 -12 -52"),
    "wow": lambda look: gaping("M-32 -76a17 23 0 1 0 1 0Z", -34, teeth=False),
    "shout": lambda look: gaping("M-66 -34Q-64 -78 -32 -78Q0 -78 2 -34Q-32 -42 -66 -34Z", -36),
    "flat": lambda look: lips(look, "M-50 -58H-14"),
    "wavy": lambda look: lips(look, "M-60 -54Q-52 -66 -44 -56T-28 -56T-12 -56T0 -58"),
    "grin": lambda look: path("M-64 -70H2Q-2 -38 -32 -38Q-60 -38 -64 -70Z", SNOW, stroke=THROAT, stroke_width=6),
}
MOODS = {
    "calm": ("open", "smile"),
    "blink": ("blink", "smile"),
    "happy": ("happy", "open"),
    "asleep": ("sleep", "small"),
    "wow": ("wow", "wow"),
    "sad": ("sad", "sad"),
    "keen": ("keen", "smile"),
    "angry": ("angry", "shout"),
    "love": ("love", "open"),
    "sigh": ("flat", "flat"),
    "wink": ("wink", "grin"),
    "dizzy": ("dizzy", "wavy"),
}


def face(look, mood="calm"):
    eyes, mouth = MOODS[mood]
    return EYES[eyes](look) + MOUTHS[mouth](look) + worn(look)


def expressions(look, mouths=None):
    """The parts that the slots "face" and "mouth" of a figure change between."""
    mouths = mouths or {kind: draw(look) for kind, draw in MOUTHS.items()}
    made = {"face" if kind == "open" else f"face_{kind}": draw(look) for kind, draw in EYES.items()}
    return made | {"mouth" if kind == "smile" else f"mouth_{kind}": drawn for kind, drawn in mouths.items()}
