"""Hair, in the measures of faces.py. A style has a front, a rear, and perhaps a mane that hangs behind the head."""
from typing import Callable, NamedTuple

from kit.people.faces import ear
from kit.people.look import SNOW, cloud, hair_tone, shape
from kit.style import line, mix, oval, place
from kit.things import rounded

# The top of the head as far down as the ears; most hair grows out of it.
CROWN = "M-142 -136C-170 -200 -158 -268 -112 -298C-60 -332 60 -336 108 -298C160 -262 174 -196 156 -130"
BACK = CROWN + "C150 -84 120 -40 60 -30Q0 -20 -60 -30C-112 -42 -138 -90 -142 -136Z"
TEMPLE = "C150 -112 142 -100 128 -98C110 -118 100 -156 94 -190"  # from the crown around the ear


def lock(look, outline, strands=""):
    t = hair_tone(look)
    return shape(outline, t, 7) + (line(strands, t.dark, 7, opacity=0.5) if strands else "")


def mop(look, outline, strands=""):
    """Hair that covers the skull, with the light on it."""
    shine = mix(hair_tone(look).light, "#FFF0D0", 0.5)
    return lock(look, outline, strands) + line("M-100 -254C-74 -286 -34 -302 2 -302", shine, 13, opacity=0.7)


def knot(look, x, y, r):
    twist = f"M{x - r / 2} {y - r / 5}Q{x} {y - r * 0.7} {x + r / 2} {y - r / 5}"
    return lock(
        look, oval(x, y, r, r), twist + f"M{x - r / 3:.0f} {y + r / 3:.0f}Q{x} {y} {x + r * 0.4} {y + r / 3:.0f}"
    )


def band(look, x, y, turn=0):
    return place(shape("M-26 -13Q0 -20 26 -13V13Q0 20 -26 13Z", look.accent, 4, 6), x, y, 1, turn)


def plait(look, x, y, links, lean=0):
    """From (x, y) downwards."""
    end = lock(look, f"M{x + lean * links} {y + 44 * links - 24}q34 30 0 66q-34 -36 0 -66Z")
    woven = "".join(lock(look, oval(x + lean * i, y + 44 * i, 34 - 2 * i, 31)) for i in reversed(range(links)))
    return end + woven + band(look, x + lean * links, y + 44 * links - 14)


def bald_shine():
    return line("M-60 -250C-40 -270 -10 -278 16 -274", SNOW, 14, opacity=0.55)


# Fronts

TUFTS = (
    "C-126 -304 -128 -316 -122 -326C-98 -318 -80 -322 -60 -336C-34 -352 -8 -354 12 -346C16 -362 34 -376 56 -374"
    "C46 -362 48 -352 58 -346C76 -354 92 -352 104 -344C92 -342 90 -336 94 -328C140 -306 170 -260 168 -204"
)
CURLS = ((-140, -150), (-158, -226), (-110, -296), (-22, -326), (76, -318), (144, -256), (164, -174), (134, -100))
PERM = ((-142, -160), (-160, -214), (-138, -268), (-92, -304), (-34, -320), (28, -320), (86, -304), (134, -268))
PERM += ((160, -216), (162, -160), (136, -112))
WILD = ((-140, -140), (-214, -168), (-168, -208), (-226, -274), (-150, -272), (-164, -352), (-84, -312), (-46, -382))
WILD += (
    (0, -322),
    (66, -382),
    (88, -310),
    (180, -346),
    (158, -268),
    (236, -262),
    (176, -200),
    (224, -140),
    (150, -120),
)


def tousled(look):
    outline = (
        f"M-138 -150C-168 -190 -160 -262 -116 -294{TUFTS}C168 -172 162 -146 154 -126C156 -112 152 -98 142 -84"
        "C136 -92 128 -98 118 -100C102 -112 94 -134 92 -158C90 -172 88 -194 84 -204C72 -198 56 -198 42 -200"
        "C48 -210 50 -218 48 -228C30 -210 4 -198 -30 -194C-22 -204 -20 -214 -22 -224C-42 -210 -62 -200 -88 -190"
        "C-84 -200 -86 -208 -92 -216C-106 -202 -118 -182 -122 -160C-126 -150 -132 -146 -138 -150Z"
    )
    strands = "M-20 -318C8 -300 26 -272 30 -240M60 -308C92 -288 112 -256 116 -222M-84 -288C-74 -268 -68 -248 -66 -232"
    return mop(look, outline, strands) + ear(look)


def swept_aside(look):
    fringe = "C50 -196 10 -214 -14 -240C-30 -206 -78 -182 -120 -172C-124 -158 -132 -144 -142 -136Z"
    strands = "M-14 -240C10 -270 50 -290 100 -286M10 -226C50 -250 96 -256 138 -236"
    return mop(look, CROWN + TEMPLE + fringe, strands) + ear(look)


def parted_in_the_middle(look):
    fringe = "C40 -198 -4 -222 -22 -256C-44 -216 -88 -192 -122 -182C-126 -164 -132 -148 -142 -136Z"
    strands = "M-22 -256C-4 -280 30 -298 70 -300M0 -232C40 -262 90 -270 132 -250"
    return mop(look, CROWN + TEMPLE + fringe, strands) + ear(look)


def fringed(look):
    fringe = "L60 -196L50 -222L36 -198L-24 -198L-36 -226L-50 -197L-120 -186C-124 -164 -132 -148 -142 -136Z"
    return mop(look, CROWN + TEMPLE + fringe, "M50 -222Q54 -256 40 -284M-36 -226Q-38 -256 -24 -280") + ear(look)


def bob(look):
    sides = (
        "C164 -90 160 -50 138 -34C116 -30 102 -40 98 -58C104 -110 98 -160 88 -194C30 -206 -60 -206 -112 -190"
        "C-122 -176 -126 -160 -128 -140C-128 -110 -122 -84 -116 -70C-132 -72 -144 -96 -142 -136Z"
    )
    strands = "M-60 -204Q-62 -244 -44 -276M-6 -206Q-6 -250 12 -280M50 -202Q58 -240 80 -262M132 -60Q144 -140 122 -210"
    return mop(look, CROWN + sides, strands)


def sleek(look):
    sides = (
        "C166 -90 150 -40 96 -14C108 -80 104 -160 70 -236C30 -190 -50 -166 -122 -160C-126 -120 -122 -80 -108 -40"
        "C-140 -56 -150 -96 -142 -136Z"
    )
    return mop(look, CROWN + sides) + line("M62 -268C20 -222 -50 -194 -116 -186", "#E4E6F2", 20)


def curls(look):
    outline = cloud(*CURLS, (96, -176), (52, -196), (2, -202), (-52, -202), (-108, -192))
    rings = "M-112 -236q16 -22 36 -4M-46 -272q22 -22 44 0M40 -262q22 -22 44 2M100 -212q22 -20 40 4M-20 -226q20 -18 40 0"
    return mop(look, outline, rings) + ear(look)


def perm(look):
    outline = cloud(*PERM, (100, -186), (66, -222), (14, -238), (-42, -238), (-98, -216))
    rings = "".join(
        f"M{x} {y}q14 -18 28 0" for x, y in ((-120, -240), (-60, -266), (10, -272), (74, -256), (114, -206))
    )
    return lock(look, outline, rings) + ear(look)


def parted(look):
    outline = (
        "M-138 -158C-158 -196 -158 -256 -124 -288C-110 -322 -40 -352 34 -344C112 -338 168 -282 168 -208"
        "C166 -166 156 -132 142 -110C132 -104 122 -106 116 -112C102 -130 96 -160 92 -192C64 -200 48 -222 44 -246"
        "C8 -212 -70 -196 -120 -200C-128 -188 -134 -174 -138 -158Z"
    )
    strands = "M44 -246C50 -276 76 -300 110 -306M-20 -222C0 -244 14 -268 20 -296M-80 -208C-60 -226 -46 -248 -40 -272"
    return mop(look, outline, strands) + ear(look)


CROP = (
    "M-144 -164C-160 -250 -100 -312 -2 -312C104 -312 170 -250 156 -140C150 -116 130 -104 112 -112C96 -140 94 -180 78 -222"
    "Q-20 -244 -112 -222C-126 -204 -134 -184 -144 -164Z"
)


def crop(look):
    return lock(look, CROP, "M-60 -246L-54 -274M-10 -252L-4 -282M42 -248L52 -276") + ear(look)


def quiff(look):
    wave = "M120 -262C100 -350 -20 -376 -120 -352C-206 -330 -214 -244 -150 -222C-80 -204 -20 -236 60 -226Z"
    strands = "M-150 -262C-150 -310 -60 -324 20 -300M-110 -244C-80 -280 0 -276 70 -256"
    sideburn = lock(look, "M82 -170L110 -160L102 -84L72 -92Z")
    gloss = line("M-140 -318Q-80 -346 -10 -336", "#8FA0D8", 11, opacity=0.8)
    return sideburn + lock(look, CROP) + lock(look, wave, strands) + gloss + ear(look)


def slicked(look):
    return lock(look, CROP, "M-70 -240Q-50 -284 0 -300M-10 -246Q8 -280 36 -296M60 -236Q80 -264 70 -288") + ear(look)


def shag(look):
    ends = ((158, -70), (122, -96), (104, -70), (88, -176), (56, -150), (40, -196), (-10, -146), (-34, -194))
    ends += ((-84, -150), (-104, -186), (-132, -96), (-146, -124), (-168, -100))
    return mop(look, CROWN + "".join(f"L{x} {y}" for x, y in ends) + "Z", "M40 -196L36 -250M-34 -194L-26 -250")


def ring(look):
    """What is left around a bald head."""
    tuft = "M92 -196C104 -226 134 -236 152 -222C172 -190 170 -146 152 -112C140 -100 124 -102 116 -112C102 -134 94 -164 92 -196Z"
    return lock(look, tuft) + bald_shine() + ear(look)


def wisps(look):
    near = cloud((96, -190), (120, -246), (176, -236), (192, -176), (160, -120), (112, -128))
    far = cloud((-170, -160), (-176, -220), (-128, -240), (-138, -184))
    curl = lock(look, "M-30 -280C-60 -330 -10 -356 30 -336C0 -330 -4 -310 24 -282Z")
    return lock(look, far) + lock(look, near) + curl + bald_shine() + ear(look)


def wild(look):
    hairline = ((112, -116), (92, -200), (50, -244), (-20, -228), (-84, -244), (-126, -196))
    return lock(look, rounded(WILD + hairline, 12), "M-90 -268L-116 -300M-20 -270L-30 -320M70 -268L110 -296") + ear(
        look
    )


def mohawk(look):
    crest = ((-84, -232), (-128, -318), (-70, -306), (-70, -376), (-18, -330), (18, -392), (46, -326), (104, -360))
    crest += ((96, -294), (152, -296), (112, -246), (20, -270), (-30, -226))
    return lock(look, rounded(crest, 10), "M-50 -262L-56 -310M16 -290L16 -334") + ear(look)


# Rears


def rear_tousled(look):
    outline = (
        f"M-142 -120C-172 -180 -162 -262 -116 -294{TUFTS}C166 -150 146 -96 112 -60C106 -72 96 -76 86 -68"
        "C76 -44 54 -34 40 -42C20 -26 -8 -24 -24 -38C-44 -28 -62 -34 -74 -54C-90 -52 -102 -60 -108 -76"
        "C-124 -84 -136 -100 -142 -120Z"
    )
    swirl = "M-6 -262C14 -276 38 -262 30 -242C22 -226 -8 -228 -14 -250C-20 -280 14 -300 46 -290"
    return lock(look, outline, swirl + "M-60 -120Q-50 -90 -28 -76M20 -126Q26 -94 46 -78M-104 -170Q-100 -130 -78 -108")


def rear_combed(look):
    return mop(look, BACK, "M-90 -70C-110 -140 -80 -220 -20 -270M96 -70C116 -140 90 -220 36 -270M2 -50Q-4 -160 6 -270")


def rear_short(look):
    outline = CROWN + "C152 -96 132 -66 108 -58Q0 -36 -96 -58C-124 -74 -138 -104 -142 -136Z"
    return mop(look, outline, "M-70 -80Q-90 -160 -50 -230M6 -70Q0 -160 12 -240M82 -80Q100 -160 64 -230")


def rear_long(look, end=-22):
    outline = CROWN + f"C166 -90 170 {end - 18} 144 {end}Q0 {end + 28} -130 {end}C-152 {end - 28} -150 -96 -142 -136Z"
    strands = f"M-84 {end - 18}Q-96 -150 -50 -240M0 {end - 8}Q-4 -150 6 -250M88 {end - 18}Q100 -150 58 -240"
    return mop(look, outline, strands)


def rear_curls(look, top=CURLS):
    outline = cloud(*top, (110, -62), (44, -40), (-44, -42), (-118, -84))
    rings = ((-112, -236), (-46, -272), (40, -262), (100, -192), (-20, -206), (-100, -146), (30, -126), (-50, -96))
    return lock(look, outline, "".join(f"M{x} {y}q20 -20 40 0" for x, y in rings))


def rear_ring(look):
    outline = (
        "M-142 -180C-120 -200 -100 -176 -60 -166Q4 -154 70 -168C110 -180 130 -206 152 -186C162 -130 140 -70 104 -52"
        "Q0 -32 -92 -52C-130 -76 -148 -130 -142 -180Z"
    )
    return lock(look, outline, "M-60 -70Q-72 -110 -60 -150M0 -64V-146M66 -70Q78 -110 66 -150") + bald_shine()


def rear_ponytail(look):
    fall = lock(look, "M-30 -256C-64 -190 -60 -110 -20 -50Q0 -26 22 -50C62 -110 64 -190 34 -256Z")
    return rear_combed(look) + fall + place(band(look, 0, 0), 2, -256, 1.4)


def rear_wild(look):
    return lock(look, rounded(WILD + ((130, -50), (60, -66), (4, -24), (-50, -66), (-124, -54)), 12))


def rear_mohawk(look):
    crest = ((-34, -90), (-52, -200), (-40, -310), (4, -388), (46, -310), (56, -200), (38, -90), (2, -56))
    return lock(look, rounded(crest, 14), "M2 -100V-320")


# Manes


def ponytail(look):
    fall = "M96 -286C150 -330 232 -300 238 -222C244 -160 216 -108 168 -92C186 -126 176 -148 158 -166C128 -196 96 -240 96 -286Z"
    return lock(look, fall, "M140 -276C186 -262 206 -214 200 -160") + band(look, 132, -282, 60)


def puffs(look):
    puff = cloud((-58, 0), (-42, -42), (0, -58), (42, -42), (58, 0), (42, 42), (0, 58), (-42, 42))
    return "".join(place(lock(look, puff, "M-26 -14q14 -18 28 0M4 18q14 -18 28 0"), x, -296) for x in (-136, 140))


def waves(look):
    points = (
        (-150, -220),
        (150, -230),
        (190, -130),
        (196, -50),
        (150, 14),
        (70, 6),
        (-90, 0),
        (-164, -24),
        (-176, -120),
    )
    return lock(look, cloud(*points, bulge=0.7), "M164 -120q20 30 0 60t-20 44M-156 -100q-10 40 16 66")


def long_hair(look):
    return lock(
        look, "M-150 -200H160C186 -100 190 0 170 62Q0 84 -150 56C-172 0 -170 -100 -150 -200Z", "M146 -90Q158 -20 146 40"
    )


def pigtails(look):
    tail = lock(look, "M0 0C50 -40 104 0 96 70C92 110 70 136 44 146C56 100 10 70 0 0Z", "M40 14Q72 40 68 96")
    near = place(tail + band(look, 18, 0, 80), 142, -226)
    return near + place(f'<g transform="scale(-1 1)">{tail + band(look, 18, 0, 80)}</g>', -132, -226, 0.9)


def beehive(look):
    tower = "M-112 -270C-130 -350 -70 -404 10 -404C96 -404 146 -350 126 -270Z"
    return lock(look, tower, "M-90 -346Q10 -386 110 -336M-50 -378Q20 -394 70 -374")


def twin_buns(look):
    return knot(look, -118, -304, 54) + knot(look, 124, -306, 58)


def bun(look):
    return knot(look, 70, -334, 50)


def top_knot(look):
    return knot(look, 34, -342, 38) + band(look, 28, -312, 8)


def plaits(look):
    return plait(look, -132, -84, 2, -4) + plait(look, 136, -80, 2, 6)


def over(rear, mane):
    """From behind, the mane is seen beside the hair or on it."""
    return lambda look: rear(look) + mane(look)


def under(rear, mane):
    return lambda look: mane(look) + rear(look)


class Style(NamedTuple):
    front: Callable
    rear: Callable
    mane: Callable = lambda look: ""


STYLES = {
    "tousled": Style(tousled, rear_tousled),
    "ponytail": Style(swept_aside, rear_ponytail, ponytail),
    "bob": Style(bob, rear_long),
    "sleek": Style(sleek, rear_long),
    "curls": Style(curls, rear_curls),
    "perm": Style(perm, lambda look: rear_curls(look, PERM)),
    "parted": Style(parted, rear_short),
    "crop": Style(crop, rear_short),
    "quiff": Style(quiff, under(rear_short, lambda look: knot(look, -70, -300, 66))),
    "knot": Style(slicked, over(rear_short, top_knot), top_knot),
    "shag": Style(shag, rear_tousled),
    "ring": Style(ring, rear_ring),
    "wisps": Style(wisps, rear_ring),
    "wild": Style(wild, rear_wild),
    "mohawk": Style(mohawk, rear_mohawk),
    "bun": Style(parted_in_the_middle, over(rear_combed, lambda look: knot(look, 10, -318, 56)), bun),
    "buns": Style(fringed, over(rear_combed, twin_buns), twin_buns),
    "puffs": Style(parted_in_the_middle, under(rear_combed, puffs), puffs),
    "beehive": Style(swept_aside, under(rear_combed, beehive), beehive),
    "waves": Style(swept_aside, under(rear_combed, waves), waves),
    "long": Style(parted_in_the_middle, lambda look: rear_long(look, 50), long_hair),
    "braid": Style(
        parted_in_the_middle,
        over(rear_combed, lambda look: plait(look, 2, -40, 3)),
        lambda look: plait(look, 134, -84, 4, 6),
    ),
    "plaits": Style(swept_aside, over(rear_combed, plaits), plaits),
    "pigtails": Style(fringed, under(rear_combed, pigtails), pigtails),
}
