"""The people of the game, part by part. They are about 780 high and look to the left, a little towards the player.

Every part is drawn around (0, 0), the joint that it turns about. skeletons/people.txt lets them move, person() shows one
standing still."""
from dataclasses import dataclass, replace

from builder.figures.atlas import Drawing
from kit.style import Tone, across, ball, circle, down, ellipse, group, inside, line, mix, path, place, solid

EDGE = 7.5  # width of outlines; people are mostly seen at a third of their size
NAVY = Tone("#6F86C9", "#455C9E", "#314379", "#1F2B54")
SHOE = Tone("#A8705A", "#7C4B3A", "#5A3326", "#371D14")


def tone(colour):
    return Tone(mix(colour, "#FFFFFF", 0.26), colour, mix(colour, "#4B1E4F", 0.26), mix(colour, "#2B1030", 0.64))


@dataclass(frozen=True)
class Look:
    skin: str = "#FFD0A6"
    hair: str = "#8F4E2A"
    style: str = "tousled"
    top: str = "hoodie"
    colour: str = "#2FAEE3"  # of the top
    second: str = "#FFFFFF"  # of what is on it
    accent: str = "#F0574F"  # a tie, a scarf, a hair band
    legs: str = "#3E5C9A"
    shoes: str = "#F59B2D"
    eyes: str = "#4A2B1C"
    extras: tuple = ()  # glasses, freckles, beard, lashes, skirt
    girth: float = 1


def limb(length, wide, narrow):
    """From the joint down: round at both ends."""
    w, n = wide / 2, narrow / 2
    return f"M{-w} 0A{w} {w} 0 0 1 {w} 0L{n} {length}A{n} {n} 0 0 1 {-n} {length}Z"


def stem(length, wide, narrow, colours, open_top=True):
    """A limb whose outline is open at the joint, so that it seems to grow out of what lies below it."""
    w, n = wide / 2, narrow / 2
    rim = f"M{w} 0L{n} {length}A{n} {n} 0 0 1 {-n} {length}L{-w} 0" + ("" if open_top else f"A{w} {w} 0 0 1 {w} 0Z")
    shade = across(
        (mix(colours.base, colours.light, 0.6), 0), (colours.base, 0.45), (colours.base, 0.6), (colours.dark, 1)
    )
    return path(rim, "none", stroke=colours.line, stroke_width=2 * EDGE) + path(limb(length, wide, narrow), shade)


# Head

HEAD = (
    "M-146 -150C-150 -246 -88 -286 -4 -286C88 -286 148 -244 148 -156C148 -66 92 -14 4 -14C-74 -14 -142 -60 -146 -150Z"
)


def head(look, back=False):
    t = tone(look.skin)._replace(line=mix(look.skin, "#7A2A24", 0.66))
    behind = "" if back or look.style not in BEHIND else BEHIND[look.style](look)
    neck = path("M-26 -40H30V10Q2 24 -26 10Z", t.dark)
    face = path(HEAD, ball(t.light, t.base, (t.base, 0.75, 1), t.dark, x=0.36, y=0.34, r=0.8))
    return (
        behind
        + neck
        + line(HEAD, t.line, 2 * EDGE)
        + face
        + (beard(look) if "beard" in look.extras and not back else "")
    )


def ear(look, x=112, y=-128):
    """Drawn above the hair, which lies behind it."""
    t = tone(look.skin)._replace(line=mix(look.skin, "#7A2A24", 0.66))
    return place(
        solid("M-22 -6C-24 -34 24 -38 26 -4C27 20 8 36 -8 32C-20 28 -22 10 -22 -6Z", t, 3, 2, EDGE)
        + line("M-8 -10Q10 -22 12 -2Q11 10 0 14", t.dark, 6),
        x,
        y,
        0.88,
    )


def eye(x, y, look, size=1):
    iris = (
        ellipse(0, 0, 23, 32, "#2A1712")
        + ellipse(0, 9, 17, 19, look.eyes)
        + ellipse(1, 18, 11, 8, mix(look.eyes, "#FFD9A0", 0.45))
    )
    shine = ellipse(-8, -12, 9, 11, "#FFFFFF") + circle(9, 11, 4.5, "#FFFFFF", opacity=0.85)
    lash = line("M-23 -13Q-10 -36 12 -31Q24 -28 30 -17", "#2A1712", 7)
    return place(iris + shine + lash, x, y, size)


def cheeks(look):
    rosy = mix(look.skin, "#FF4D5E", 0.42)
    return ellipse(-112, -84, 19, 13, rosy, opacity=0.65) + ellipse(64, -80, 24, 14, rosy, opacity=0.65)


def brows(look, lift=0, tilt=0):
    shade = mix(look.hair, "#2A1712", 0.35)
    left = place(line("M-16 2Q0 -7 16 3", shade, 9), -80, -178 - lift, 1, -tilt)
    right = place(line("M-19 3Q0 -8 19 2", shade, 9), 22, -180 - lift, 1, tilt)
    return left + right


def nose(look):
    return line("M-40 -104Q-48 -96 -38 -92", mix(look.skin, "#A33A1E", 0.5), 6)


def beard(look):
    t = hair_tone(look)
    shape = "M-142 -118C-136 -92 -122 -78 -98 -76C-80 -74 -60 -82 -34 -80C-4 -82 26 -72 52 -76C80 -80 98 -100 112 -134C136 -130 150 -110 142 -84C128 -18 66 14 0 16C-72 14 -132 -34 -142 -88Z"
    return solid(shape, t, 7, 3, EDGE) + line(
        "M-92 -44Q-84 -24 -66 -14M-20 -30Q-16 -12 -6 -4M60 -40Q54 -20 40 -8M104 -66Q98 -46 86 -34",
        t.dark,
        6,
        opacity=0.5,
    )


def moustache(look):
    t = hair_tone(look)
    return solid(
        "M-34 -84C-52 -96 -74 -92 -88 -74C-70 -70 -50 -66 -34 -72C-18 -66 4 -70 22 -74C8 -92 -16 -96 -34 -84Z",
        t,
        4,
        2,
        EDGE,
    )


def glasses():
    rim = "M-118 -124a34 34 0 1 0 68 0a34 34 0 1 0 -68 0M-20 -124a38 38 0 1 0 76 0a38 38 0 1 0 -76 0"
    return (
        path(rim, "#FFFFFF", opacity=0.16)
        + line(rim + "M-50 -128Q-36 -138 -20 -128M56 -128L112 -138", "#4A3A5A", 8)
        + line("M-104 -142L-92 -150M-2 -144L12 -152", "#FFFFFF", 6, opacity=0.8)
    )


def freckles(look):
    spot = mix(look.skin, "#B0562A", 0.6)
    return "".join(
        circle(x, y, 4, spot, opacity=0.8)
        for x, y in ((-122, -98), (-108, -92), (-96, -99), (48, -96), (62, -89), (76, -97))
    )


def eyes_of(look, eyes="open"):
    ink = "#2A1712"
    if eyes == "open":
        drawn = eye(-84, -122, look, 0.94) + eye(20, -122, look) + brows(look)
    elif eyes == "blink":
        drawn = line("M-98 -122Q-80 -112 -64 -121M0 -122Q20 -111 40 -121", ink, 8) + brows(look, -4)
    elif eyes == "happy":
        drawn = line("M-99 -116Q-81 -146 -63 -118M-1 -116Q19 -148 40 -117", ink, 10) + brows(look, 3)
    elif eyes == "sleep":
        drawn = line("M-99 -124Q-80 -104 -63 -121M-1 -122Q20 -101 41 -120", ink, 8) + brows(look, 2, -8)
    elif eyes == "sad":
        drawn = eye(-84, -118, look, 0.94) + eye(20, -118, look) + brows(look, 4, -16)
    elif eyes == "wow":
        drawn = eye(-84, -124, look, 1.04) + eye(20, -124, look, 1.1) + brows(look, 14)
    else:  # keen
        drawn = eye(-84, -120, look, 0.94) + eye(20, -120, look) + brows(look, -6, 14)
    if "lashes" in look.extras and eyes in ("open", "keen", "sad", "wow"):
        drawn += line("M-104 -138L-116 -146M-106 -128L-119 -131M48 -138L60 -146M50 -128L64 -131", ink, 6)
    if "freckles" in look.extras:
        drawn += freckles(look)
    if "glasses" in look.extras:
        drawn += glasses()
    return cheeks(look) + nose(look) + drawn + (moustache(look) if "beard" in look.extras else "")


def mouth_of(look, kind="smile"):
    ink = mix(look.skin, "#7A1F1A", 0.8)
    if kind == "smile":
        return line("M-54 -68Q-32 -50 -8 -66", ink, 7)
    if kind == "open":
        shape = "M-60 -74Q-32 -68 -4 -74Q-6 -36 -32 -36Q-57 -38 -60 -74Z"
        return path(shape, "#7A1F2A") + inside(
            path(shape, "#000"),
            ellipse(-32, -38, 20, 12, "#F2788A") + path("M-62 -80H0V-66Q-32 -60 -62 -66Z", "#FFFFFF"),
        )
    if kind == "sad":
        return line("M-52 -54Q-32 -74 -12 -56", ink, 7)
    if kind == "wow":
        return ellipse(-32, -58, 14, 18, "#7A1F2A") + ellipse(-32, -48, 9, 7, "#F2788A")
    if kind == "small":
        return ellipse(-32, -62, 9, 10, "#7A1F2A")
    raise ValueError(kind)


MOODS = {
    "calm": ("open", "smile"),
    "blink": ("blink", "smile"),
    "happy": ("happy", "open"),
    "asleep": ("sleep", "small"),
    "wow": ("wow", "wow"),
    "sad": ("sad", "sad"),
    "keen": ("keen", "smile"),
}


def face(look, mood="calm"):
    eyes, mouth = MOODS[mood]
    return eyes_of(look, eyes) + mouth_of(look, mouth)


# Hair


def hair_tone(look):
    return tone(look.hair)._replace(light=mix(look.hair, "#FFC27A", 0.42))


def hair_tousled(look):
    t = hair_tone(look)
    shape = (
        "M-138 -150C-168 -190 -160 -262 -116 -294C-126 -304 -128 -316 -122 -326C-98 -318 -80 -322 -60 -336C-34 -352 -8 -354 12 -346"
        "C16 -362 34 -376 56 -374C46 -362 48 -352 58 -346C76 -354 92 -352 104 -344C92 -342 90 -336 94 -328C140 -306 170 -260 168 -204C168 -172 162 -146 154 -126"
        "C156 -112 152 -98 142 -84C136 -92 128 -98 118 -100C102 -112 94 -134 92 -158C90 -172 88 -194 84 -204C72 -198 56 -198 42 -200C48 -210 50 -218 48 -228"
        "C30 -210 4 -198 -30 -194C-22 -204 -20 -214 -22 -224C-42 -210 -62 -200 -88 -190C-84 -200 -86 -208 -92 -216C-106 -202 -118 -182 -122 -160C-126 -150 -132 -146 -138 -150Z"
    )
    strands = line(
        "M-20 -318C8 -300 26 -272 30 -240M60 -308C92 -288 112 -256 116 -222M-84 -288C-74 -268 -68 -248 -66 -232",
        t.dark,
        7,
        opacity=0.55,
    )
    shine = line("M-96 -262C-70 -290 -30 -304 4 -304", mix(t.light, "#FFF0D0", 0.5), 13, opacity=0.75)
    return solid(shape, t, 7, 4, EDGE) + strands + shine + ear(look)


def rear_tousled(look):
    t = hair_tone(look)
    shape = (
        "M-142 -120C-172 -180 -162 -262 -116 -294C-126 -304 -128 -316 -122 -326C-98 -318 -80 -322 -60 -336C-34 -352 -8 -354 12 -346C16 -362 34 -376 56 -374"
        "C46 -362 48 -352 58 -346C76 -354 92 -352 104 -344C92 -342 90 -336 94 -328C140 -306 170 -260 168 -200C166 -150 146 -96 112 -60C106 -72 96 -76 86 -68"
        "C76 -44 54 -34 40 -42C20 -26 -8 -24 -24 -38C-44 -28 -62 -34 -74 -54C-90 -52 -102 -60 -108 -76C-124 -84 -136 -100 -142 -120Z"
    )
    swirl = line(
        "M-6 -262C14 -276 38 -262 30 -242C22 -226 -8 -228 -14 -250C-20 -280 14 -300 46 -290", t.dark, 7, opacity=0.5
    )
    strands = line(
        "M-60 -120C-52 -96 -42 -84 -28 -76M20 -126C24 -100 34 -86 46 -78M-104 -170C-102 -140 -92 -120 -78 -108M96 -170C100 -140 98 -120 100 -104",
        t.dark,
        7,
        opacity=0.5,
    )
    return solid(shape, t, 8, 4, EDGE) + swirl + strands


# The top of the head as far down as the ears; most hair grows out of it.
CROWN = "M-142 -136C-170 -200 -158 -268 -112 -298C-60 -332 60 -336 108 -298C160 -262 174 -196 156 -130"
BACK = CROWN + "C150 -84 120 -40 60 -30Q0 -20 -60 -30C-112 -42 -138 -90 -142 -136Z"


def hair_of(look, shape, strands="", with_ear=True, lower=0):
    """Any hair: its outline, some strands, and the light on it."""
    t = hair_tone(look)
    shine = line(
        "M-100 -254C-74 -286 -34 -302 2 -302",
        mix(t.light, "#FFF0D0", 0.5),
        13,
        opacity=0.7,
        transform=f"translate(0 {lower})",
    )
    return (
        solid(shape, t, 7, 4, EDGE)
        + line(strands or "M0 0", t.dark, 7, opacity=0.5 if strands else 0)
        + shine
        + (ear(look) if with_ear else "")
    )


def ball_of_hair(look, x, y, r):
    t = hair_tone(look)
    return solid(f"M{x - r} {y}a{r} {r} 0 1 1 {2 * r} 0a{r} {r} 0 1 1 {-2 * r} 0Z", t, 6, 4, EDGE) + line(
        f"M{x - r * 0.5} {y - r * 0.2}Q{x} {y - r * 0.7} {x + r * 0.5} {y - r * 0.2}M{x - r * 0.3} {y + r * 0.3}Q{x} {y} {x + r * 0.4} {y + r * 0.35}",
        t.dark,
        6,
        opacity=0.5,
    )


def hair_ponytail(look):
    return hair_of(
        look,
        CROWN
        + "C150 -118 142 -106 128 -102C110 -122 100 -156 92 -190C50 -196 10 -214 -14 -240C-30 -206 -78 -182 -120 -172C-124 -158 -132 -144 -142 -136Z",
        "M-14 -240C10 -270 50 -290 100 -286M10 -226C50 -250 96 -256 138 -236",
    )


def tail(look):
    t, band = hair_tone(look), tone(look.accent)
    shape = "M96 -286C150 -330 232 -300 238 -222C244 -160 216 -108 168 -92C186 -126 176 -148 158 -166C128 -196 96 -240 96 -286Z"
    return (
        solid(shape, t, 8, 4, EDGE)
        + line("M140 -276C186 -262 206 -214 200 -160", t.dark, 7, opacity=0.5)
        + solid("M96 -300Q132 -312 140 -282Q142 -252 114 -246Q92 -256 96 -300Z", band, 4, 2, EDGE)
    )


def rear_ponytail(look):
    t, band = hair_tone(look), tone(look.accent)
    fall = "M-30 -256C-64 -190 -60 -110 -20 -50Q0 -26 22 -50C62 -110 64 -190 34 -256Z"
    return (
        hair_of(look, BACK, "M-96 -90C-110 -150 -90 -220 -40 -250M100 -90C116 -150 96 -220 44 -250", False)
        + solid(fall, t, 8, 4, EDGE)
        + solid("M-38 -270Q0 -284 42 -270V-240Q0 -228 -38 -240Z", band, 4, 2, EDGE)
    )


def hair_bob(look):
    shape = (
        CROWN
        + "C164 -90 160 -50 138 -34C116 -30 102 -40 98 -58C104 -110 98 -160 88 -194C30 -206 -60 -206 -112 -190C-122 -176 -126 -160 -128 -140C-128 -110 -122 -84 -116 -70C-132 -72 -144 -96 -142 -136Z"
    )
    return hair_of(
        look,
        shape,
        "M-60 -204C-62 -230 -56 -258 -44 -276M-6 -206C-6 -234 0 -262 12 -280M50 -202C56 -230 66 -250 80 -262M132 -60C142 -110 138 -170 122 -210",
        False,
    )


def rear_bob(look):
    return hair_of(
        look,
        CROWN + "C166 -90 164 -40 144 -22Q0 6 -130 -22C-148 -50 -150 -96 -142 -136Z",
        "M-84 -40C-92 -110 -80 -190 -50 -240M0 -30C-4 -110 0 -190 6 -250M88 -40C98 -110 88 -190 58 -240",
        False,
    )


def hair_curls(look):
    """Full curls that stand around the head."""
    bumps = "M-140 -150C-176 -160 -184 -206 -156 -226C-176 -262 -142 -300 -108 -296C-102 -336 -46 -350 -22 -326C4 -358 64 -350 76 -318C118 -326 154 -290 142 -256C180 -240 190 -196 162 -172C182 -140 164 -100 134 -100C112 -112 98 -140 94 -170C80 -166 64 -172 58 -188C40 -176 14 -180 6 -196C-12 -180 -42 -182 -50 -196C-66 -178 -96 -178 -106 -190C-114 -174 -126 -156 -140 -150Z"
    return hair_of(
        look,
        bumps,
        "M-112 -236Q-96 -258 -76 -240M-46 -272Q-24 -294 -2 -272M40 -262Q62 -284 84 -260M100 -212Q122 -232 140 -208M-20 -226Q0 -244 20 -226",
        True,
    )


def rear_curls(look):
    bumps = "M-140 -110C-180 -130 -186 -190 -156 -226C-176 -262 -142 -300 -108 -296C-102 -336 -46 -350 -22 -326C4 -358 64 -350 76 -318C118 -326 154 -290 142 -256C180 -240 190 -196 162 -172C186 -130 166 -80 126 -76C116 -40 70 -24 44 -42C20 -18 -26 -20 -44 -42C-76 -28 -120 -56 -118 -84C-128 -86 -136 -96 -140 -110Z"
    return hair_of(
        look,
        bumps,
        "M-112 -236Q-96 -258 -76 -240M-46 -272Q-24 -294 -2 -272M40 -262Q62 -284 84 -260M100 -192Q122 -212 140 -188M-20 -206Q0 -224 20 -206M-100 -146Q-84 -166 -66 -146M30 -126Q50 -146 70 -126M-50 -96Q-32 -114 -14 -96",
        False,
    )


def hair_parted(look):
    shape = "M-138 -158C-158 -196 -158 -256 -124 -288C-110 -322 -40 -352 34 -344C112 -338 168 -282 168 -208C166 -166 156 -132 142 -110C132 -104 122 -106 116 -112C102 -130 96 -160 92 -192C64 -200 48 -222 44 -246C8 -212 -70 -196 -120 -200C-128 -188 -134 -174 -138 -158Z"
    return hair_of(
        look,
        shape,
        "M44 -246C50 -276 76 -300 110 -306M-20 -222C0 -244 14 -268 20 -296M-80 -208C-60 -226 -46 -248 -40 -272",
    )


def rear_short(look):
    return hair_of(
        look,
        CROWN + "C152 -96 132 -66 108 -58Q0 -36 -96 -58C-124 -74 -138 -104 -142 -136Z",
        "M-70 -80C-86 -130 -80 -190 -50 -230M6 -70C0 -130 4 -190 12 -240M82 -80C96 -130 92 -190 64 -230",
        False,
    )


def hair_ring(look):
    """What is left around a bald head."""
    t = hair_tone(look)
    shape = "M92 -196C104 -226 134 -236 152 -222C172 -190 170 -146 152 -112C140 -100 124 -102 116 -112C102 -134 94 -164 92 -196Z"
    return (
        solid(shape, t, 6, 3, EDGE)
        + line("M-60 -250C-40 -270 -10 -278 16 -274", "#FFFFFF", 14, opacity=0.55)
        + ear(look)
    )


def rear_ring(look):
    t = hair_tone(look)
    shape = "M-142 -180C-120 -200 -100 -176 -60 -166Q4 -154 70 -168C110 -180 130 -206 152 -186C162 -130 140 -70 104 -52Q0 -32 -92 -52C-130 -76 -148 -130 -142 -180Z"
    return (
        solid(shape, t, 6, 3, EDGE)
        + line("M-60 -70C-70 -100 -70 -130 -60 -150M0 -64V-146M66 -70C76 -100 76 -130 66 -150", t.dark, 7, opacity=0.5)
        + line("M-60 -250C-40 -270 -10 -278 16 -274", "#FFFFFF", 14, opacity=0.5)
    )


def hair_bun(look):
    shape = (
        CROWN
        + "C150 -112 142 -100 128 -98C110 -118 100 -156 94 -190C40 -198 -4 -222 -22 -256C-44 -216 -88 -192 -122 -182C-126 -164 -132 -148 -142 -136Z"
    )
    return hair_of(look, shape, "M-22 -256C-4 -280 30 -298 70 -300M0 -232C40 -262 90 -270 132 -250")


def bun(look):
    return ball_of_hair(look, 70, -334, 50)


def rear_bun(look):
    return hair_of(
        look,
        BACK,
        "M-90 -70C-110 -140 -80 -220 -20 -270M96 -70C116 -140 90 -220 36 -270M2 -50C-4 -120 -2 -200 6 -270",
        False,
    ) + ball_of_hair(look, 10, -318, 56)


HAIR = {
    "tousled": (hair_tousled, rear_tousled),
    "ponytail": (hair_ponytail, rear_ponytail),
    "bob": (hair_bob, rear_bob),
    "curls": (hair_curls, rear_curls),
    "parted": (hair_parted, rear_short),
    "ring": (hair_ring, rear_ring),
    "bun": (hair_bun, rear_bun),
}
BEHIND = {"ponytail": tail, "bun": bun}

# Clothes

TORSO = "M-62 -204C-92 -200 -100 -170 -104 -120L-112 -16Q-112 8 -86 12Q0 24 86 12Q112 8 112 -16L106 -120C102 -172 92 -200 64 -204Q0 -216 -62 -204Z"


def hood(look, back):
    t, trim = tone(look.colour), tone(look.second)
    if back:
        return solid("M-76 -206Q0 -232 78 -206Q74 -134 0 -126Q-72 -134 -76 -206Z", t, 6, 3, EDGE)
    pocket = path("M-70 -62Q-16 -72 40 -62L56 -12Q-14 0 -84 -12Z", t.dark, opacity=0.45) + line(
        "M-70 -62L-84 -12M40 -62L56 -12", t.line, 5, opacity=0.55
    )
    ring = solid("M-84 -204Q-50 -226 0 -224Q58 -226 88 -202Q74 -160 10 -158Q-62 -158 -84 -204Z", t, 6, 3, EDGE)
    strings = line("M-34 -166L-38 -112", trim.base, 8) + line("M14 -164L14 -118", trim.base, 8)
    return (
        pocket
        + ring
        + path("M-52 -206Q0 -222 56 -206Q40 -178 0 -178Q-38 -178 -52 -206Z", t.line, opacity=0.75)
        + strings
    )


def shirt_front(look, deep):
    """What shows between the edges of a jacket or a vest, with a tie or a scarf."""
    shirt, tie = tone(look.second), tone(look.accent)
    opening = f"M-60 -214H46L-12 {deep}Z"
    return (
        path(opening, shirt.base)
        + path("M-50 -214L-18 -176L-8 -196L10 -176L40 -214Z", shirt.light)
        + line("M-50 -210L-18 -176L-8 -196L10 -176L38 -210", shirt.line, 4, opacity=0.6)
        + solid(f"M-18 -186H2L-2 -164L8 {deep - 34}L-11 {deep - 12}L-26 {deep - 34}L-14 -164Z", tie, 3, 2, 3)
    )


def jacket(look, back):
    t = tone(look.colour)
    if back:
        return line("M0 12V-60", t.line, 5, opacity=0.6) + line("M-60 -204Q0 -186 62 -204", t.line, 5, opacity=0.6)
    lapels = solid("M-62 -206L-80 -178L-66 -148L-78 -138L-16 -52L-8 -64Z", t, 4, 2, 4) + solid(
        "M48 -206L68 -178L54 -148L66 -138L-6 -52L-10 -66Z", t, 4, 2, 4
    )
    return (
        shirt_front(look, -50)
        + lapels
        + line("M-10 -54L-14 12", t.line, 5, opacity=0.7)
        + circle(6, -30, 7, t.line)
        + circle(4, -4, 7, t.line)
        + line("M36 -60H70", t.line, 5, opacity=0.6)
    )


def vest(look, back):
    t = tone(look.colour)
    if back:
        return line("M-60 -204Q0 -186 62 -204", t.line, 5, opacity=0.6)
    return (
        shirt_front(look, -104)
        + line("M-62 -206L-12 -102L48 -206", t.line, 6)
        + line("M-96 -2Q0 12 96 -2", t.dark, 8, opacity=0.6)
    )


def stripes(look, back):
    t = tone(look.second)
    bands = "".join(line(f"M-120 {y}Q0 {y + 14} 120 {y}", t.base, 17) for y in (-168, -128, -88, -48, -8))
    collar = (
        ""
        if back
        else line("M-52 -208Q-4 -180 50 -208", tone(look.colour).line, 12)
        + line("M-52 -208Q-4 -180 50 -208", tone(look.accent).base, 7)
    )
    return inside(path(TORSO, "#000"), group(bands, opacity=0.9)) + collar


def braces(look, back):
    t, belt = tone(look.colour), tone(look.accent)
    straps = line(
        "M-58 -204L-66 14M54 -204L62 14" if not back else "M-54 -204L58 14M54 -204L-62 14", belt.line, 24
    ) + line("M-58 -204L-66 14M54 -204L62 14" if not back else "M-54 -204L58 14M54 -204L-62 14", belt.base, 15)
    if back:
        return inside(path(TORSO, "#000"), straps)
    buttons = "".join(circle(-4, y, 5, t.line, opacity=0.7) for y in (-140, -96, -52))
    collar = solid("M-56 -212L-36 -168L-4 -192L30 -168L50 -212Q0 -222 -56 -212Z", tone("#FFFFFF"), 3, 2, 4)
    return inside(path(TORSO, "#000"), straps) + buttons + collar


TOPS = {"hoodie": hood, "jacket": jacket, "vest": vest, "stripes": stripes, "braces": braces}


def body(look, back=False):
    t = tone(look.colour)
    made = solid(TORSO, t, 9, 4, EDGE) + inside(
        path(TORSO, "#000"), path("M-120 -8Q0 14 120 -8V30H-120Z", t.dark, opacity=0.55)
    )
    made += TOPS[look.top](look, back)
    if "skirt" in look.extras:
        cloth = tone(look.accent)
        skirt = "M-104 -16Q0 0 104 -16L128 52Q0 84 -126 52Z"
        made = (
            solid(skirt, cloth, 8, 4, EDGE) + line("M-52 4L-64 54M0 8V62M52 4L64 54", cloth.dark, 6, opacity=0.6) + made
        )
    return place(made, turn=0) if look.girth == 1 else group(made, transform=f"scale({look.girth} 1)")


def sleeve_tone(look):
    return tone(look.second if look.top == "vest" else look.colour)


def sleeve(look):
    return stem(72, 62, 56, sleeve_tone(look), open_top=False)


def hand(look):
    """The lower arm and its hand."""
    t, s = sleeve_tone(look), tone(look.skin)
    band = tone(look.second) if look.top in ("jacket", "stripes") else t
    fist = solid("M-24 60C-32 70 -32 100 -8 106C20 110 30 92 26 70L22 58Z", s, 4, 2, EDGE) + line(
        "M-20 74Q-8 82 -6 92", s.dark, 6
    )
    cuff = solid("M-29 44H29Q33 44 33 50V62Q33 68 27 68H-27Q-33 68 -33 62V50Q-33 44 -29 44Z", band, 4, 2, EDGE)
    return fist + stem(46, 56, 52, t) + cuff


def calf(look):
    t = tone(look.legs)
    return stem(128, 82, 66, t, open_top=False) + line("M-30 132Q0 142 30 132", t.light, 6, opacity=0.6)


def seated(look):
    """Thigh towards the player, then the knee, then down."""
    t = tone(look.legs)
    shape = "M34 -34C54 -8 46 28 18 34L-24 42L-28 100A30 30 0 0 1 -88 100L-92 24C-92 -8 -70 -26 -44 -30L0 -42Q24 -44 34 -34Z"
    return solid(shape, t, 6, 4, EDGE) + line("M-22 44Q-28 26 -44 22", t.line, 6, opacity=0.6)


def foot(look):
    t, sole = tone(look.shoes), tone("#FFF6E3")
    shoe = "M-28 -24H30C40 -8 44 6 42 20Q40 34 26 34H-56C-78 34 -82 8 -62 -2C-46 -8 -34 -12 -28 -24Z"
    laces = line("M-30 -4L-18 4M-18 -14L-6 -4", "#FFFFFF", 6)
    return (
        solid(shoe, t, 4, 3, EDGE)
        + path("M-76 18H43Q42 36 26 36H-56Q-74 36 -76 18Z", sole.base)
        + line("M-74 18H42", t.line, 4)
        + laces
    )


BOXES = {
    "head": (-155, -295, 315, 335),
    "tail": (-155, -392, 410, 432),
    "face": (-138, -215, 260, 155),
    "mouth": (-66, -82, 68, 52),
    "hair": (-172, -382, 350, 306),
    "bob": (-172, -340, 350, 320),
    "curls": (-196, -362, 394, 290),
    "rear": (-175, -392, 352, 396),
    "curls_rear": (-196, -362, 394, 362),
    "body": (-120, -236, 240, 264),
    "dress": (-146, -236, 292, 334),
    "arm": (-38, -38, 76, 146),
    "hand": (-40, -36, 80, 150),
    "calf": (-48, -48, 96, 218),
    "z": (-38, -42, 76, 84),
    "seat": (-100, -52, 150, 190),
    "foot": (-86, -34, 136, 78),
}


# How large each part is beside the others.
SIZES = dict(
    head=1.17,
    tail=1.17,
    face=1.17,
    mouth=1.17,
    hair=1.17,
    bob=1.17,
    curls=1.17,
    rear=1.17,
    curls_rear=1.17,
    body=0.87,
    dress=0.87,
    arm=0.9,
    hand=0.9,
    calf=0.92,
    seat=0.92,
    foot=0.97,
    z=1,
)


def sized(box, inner, size):
    return Drawing(tuple(side * size for side in box), place(inner, size=size))


def pictures(look):
    """Part to picture."""
    front, rear = HAIR[look.style]
    torso = "dress" if "skirt" in look.extras or look.girth > 1 else "body"
    fringe = look.style if look.style in BOXES else "hair"
    drawn = {
        "head": ("tail" if look.style in BEHIND else "head", head(look)),
        "head_rear": ("head", head(look, True)),
        "hair": (fringe, front(look)),
        "hair_rear": ("curls_rear" if look.style == "curls" else "rear", rear(look)),
        "body": (torso, body(look)),
        "body_rear": (torso, body(look, True)),
        "arm_L": ("arm", sleeve(look)),
        "hand_L": ("hand", hand(look)),
        "Calf_L_B": ("calf", calf(look)),
        "Foot_L_B": ("foot", foot(look)),
        "Calf_LN_B": ("seat", seated(look)),
    }
    for kind in ("open", "blink", "happy", "sleep", "keen", "sad", "wow"):
        drawn["face" if kind == "open" else "face_" + kind] = ("face", eyes_of(look, kind))
    for kind in ("smile", "open", "small", "sad", "wow"):
        drawn["mouth" if kind == "smile" else "mouth_" + kind] = ("mouth", mouth_of(look, kind))
    sleep = line("M-22 -26H20L-22 26H22", "#3A4A7A", 26) + line("M-22 -26H20L-22 26H22", "#FFFFFF", 14)
    drawn["z"] = ("z", sleep)
    made = {part: sized(BOXES[box], inner, SIZES[box]) for part, (box, inner) in drawn.items()}
    for part, like in (
        ("arm_R", "arm_L"),
        ("hand_R", "hand_L"),
        ("Calf_R_B", "Calf_L_B"),
        ("Foot_R_B", "Foot_L_B"),
        ("Foot_LN_B", "Foot_L_B"),
        ("Foot_RN_B", "Foot_L_B"),
        ("Calf_RN_B", "Calf_LN_B"),
    ):
        made[part] = made[like]
    return made


def hair(look):
    return HAIR[look.style][0](look)


# Standing still: the joints of a standing person, y down from the ground

HIP, NECK, SHOULDER_L, SHOULDER_R, LEG_L, LEG_R = (0, -168), (2, -334), (72, -314), (-62, -316), (38, -162), (-38, -166)


def person(look, mood="calm", left=(-14, 0), right=(16, 0), tilt=0, legs=(0, 0), prop=""):
    """Arms are given by their turn and the elbow's, legs by their turn; positive is to the left. The left hand holds a prop."""

    def limb(upper, lower, joint, length, sizes, turn, bend=0):
        return place(
            place(upper, size=SIZES[sizes[0]]) + place(lower, 0, length, SIZES[sizes[1]], bend), *joint, 1, turn
        )

    return (
        limb(sleeve(look), hand(look), SHOULDER_R, 62, ("arm", "hand"), *right)
        + limb(calf(look), foot(look), LEG_R, 130, ("calf", "foot"), legs[1])
        + limb(calf(look), foot(look), LEG_L, 130, ("calf", "foot"), legs[0])
        + place(body(look), *HIP, SIZES["body"])
        + place(head(look) + face(look, mood) + hair(look), *NECK, SIZES["head"], tilt)
        + limb(sleeve(look), hand(look) + place(prop, 0, 84), SHOULDER_L, 62, ("arm", "hand"), *left)
    )


# Everybody

MILO = Look()
IDA = Look(
    skin="#FFD9BC",
    hair="#E0702A",
    style="ponytail",
    top="jacket",
    colour="#E8554D",
    second="#FFFFFF",
    accent="#2FAEE3",
    legs="#4A4F66",
    shoes="#FFFFFF",
    eyes="#2E6B4A",
    extras=("freckles", "lashes"),
)
OTTO = Look(
    skin="#F7C39A",
    hair="#B9764A",
    style="ring",
    top="braces",
    colour="#8EC6E8",
    accent="#9A4C32",
    legs="#6B4B3A",
    shoes="#4A3423",
    eyes="#3A5A8A",
    extras=("beard",),
    girth=1.2,
)
NORA = Look(
    skin="#E8B184",
    hair="#33304A",
    style="bob",
    top="stripes",
    colour="#FFF6E3",
    second="#3E5C9A",
    accent="#F0574F",
    legs="#3A3654",
    shoes="#F0574F",
    extras=("skirt", "lashes"),
)
LENA = Look(
    skin="#A86A44",
    hair="#3A2420",
    style="curls",
    top="hoodie",
    colour="#9370F0",
    second="#FFE27A",
    legs="#3A4A6A",
    shoes="#62C13F",
    eyes="#2E1A12",
    extras=("glasses", "lashes"),
)
FINN = Look(
    skin="#FFDDC4",
    hair="#E9B44C",
    style="parted",
    top="vest",
    colour="#3C9A6A",
    second="#FFFFFF",
    accent="#F59B2D",
    legs="#8A7A6A",
    shoes="#6B4B3A",
    eyes="#2E5FA8",
)
ADA = Look(
    skin="#F5C6A0",
    hair="#C9C3D6",
    style="bun",
    top="jacket",
    colour="#3A4A8A",
    second="#FFF6E3",
    accent="#F0574F",
    legs="#2E3862",
    shoes="#8C2027",
    eyes="#4A5A6A",
    extras=("glasses", "lashes"),
)

# The figure's size, and its skins: other clothes.
PEOPLE = {
    "Chr_001": (
        1,
        {
            "Skin_1": MILO,
            "Skin_2": replace(MILO, colour="#F7B733", second="#FFF6E3", legs="#5B4A7A", shoes="#E8554D"),
            "Chr_001_Skin_03": replace(
                MILO, top="jacket", colour="#57607A", accent="#F59B2D", legs="#444C66", shoes="#6B4B3A"
            ),
        },
    ),
    "Chr_002": (
        0.96,
        {"Skin_1": NORA, "Skin_2": replace(NORA, top="hoodie", colour="#F28AB2", accent="#5B4A7A", shoes="#5B4A7A")},
    ),
    "Chr_004": (1.02, {"Skin_1": OTTO, "Skin_2": replace(OTTO, colour="#F3DDB3", accent="#3C9130", legs="#4A5A4A")}),
    "Chr_005": (
        0.98,
        {"Skin_1": LENA, "Skin_2": replace(LENA, colour="#FF9F33", second="#FFFFFF", legs="#5A3A6A", shoes="#2FAEE3")},
    ),
    "Chr_006": (1.04, {"Skin_1": FINN, "Skin_2": replace(FINN, colour="#7F52D9", accent="#62C13F", legs="#4A4F66")}),
    "Chr_007": (
        0.97,
        {
            "Skin_1": IDA,
            "Skin_2": replace(IDA, top="hoodie", colour="#62C13F", second="#FFF6E3", legs="#3E5C9A", shoes="#F59B2D"),
        },
    ),
    "Chr_027": (1, {"Skin_1": ADA}),
}
