"""Bodies and what they wear. The hip is at (0, 0), the neck at y -210."""
from typing import Callable, NamedTuple

from kit import things
from kit.people.hats import blossom
from kit.people.look import COAL, GILT, SNOW, SILVER, cloud, cord, detail, shape, skin_tone, tone
from kit.style import box, circle, ellipse, group, inside, line, oval, path, place
from kit.things import star_shape

SHOULDERS = "M106 -120C102 -172 92 -200 64 -204Q0 -216 -62 -204C-92 -200 -100 -170 -104 -120"
TORSO = SHOULDERS + "L-112 -16Q-112 8 -86 12Q0 24 86 12Q112 8 112 -16Z"
COAT = SHOULDERS + "L-124 64Q0 92 124 64Z"
GOWN = SHOULDERS + "L-106 -50Q-136 40 -146 122Q0 156 146 122Q136 40 108 -50Z"
BIN = "M-122 -186H122L104 70Q0 92 -104 70Z"


class Top(NamedTuple):
    draw: Callable  # what lies on the cloth
    outline: str
    cloth: str  # the field of the Look that gives the body its colour
    sleeves: str  # and the sleeves theirs
    cuffs: str  # "": the sleeves are short


TOPS = {}


def top(outline=TORSO, cloth="colour", sleeves="colour", cuffs="colour"):
    def keep(draw):
        TOPS[draw.__name__] = Top(draw, outline, cloth, sleeves, cuffs)
        return draw

    return keep


def on_cloth(look, drawing):
    return inside(path(TOPS[look.top].outline), drawing)


def seam(look, way):
    return line(way, tone(look.colour).line, 5, opacity=0.65)


def buttons(x, heights, colour, r=7):
    return "".join(circle(x, y, r, colour) for y in heights)


def belt(look, colour, buckle=GILT):
    strap = on_cloth(look, cord("M-130 -44Q0 -26 130 -44", colour, 22))
    return strap + (detail(box(-32, -52, 42, 34, 7), buckle) if buckle else "")


def collar(colour):
    return detail("M-58 -212L-40 -164L-6 -190L30 -164L52 -212Q0 -222 -58 -212Z", colour)


def neckline(colour):
    return cord("M-52 -204Q-4 -172 50 -204", colour, 9)


def shirt(look, deep):
    """What shows between the edges of a jacket or a vest, with a tie or a bow."""
    t = tone(look.second)
    wings = "M-50 -214L-18 -176L-8 -196L10 -176L40 -214"
    cloth = path(f"M-60 -214H46L-12 {deep}Z", t.base) + path(wings, t.light) + line(wings, t.line, 4, opacity=0.6)
    if look.has("bow tie") or look.has("pearls"):
        return cloth
    tie = f"M-18 -186H2L-2 -164L8 {deep - 34}L-11 {deep - 12}L-26 {deep - 34}L-14 -164Z"
    return cloth + shape(tie, look.accent, 3, 3)


def lapels(colour):
    far, near = (
        "M-62 -206L-80 -178L-66 -148L-78 -138L-16 -52L-8 -64Z",
        "M48 -206L68 -178L54 -148L66 -138L-6 -52L-10 -66Z",
    )
    return detail(far, colour) + detail(near, colour)


# Office


@top()
def hoodie(look, back):
    t = tone(look.colour)
    if back:
        return shape("M-76 -206Q0 -232 78 -206Q74 -134 0 -126Q-72 -134 -76 -206Z", t)
    pocket = path("M-70 -62Q-16 -72 40 -62L56 -12Q-14 0 -84 -12Z", t.dark, opacity=0.45)
    ring = shape("M-84 -204Q-50 -226 0 -224Q58 -226 88 -202Q74 -160 10 -158Q-62 -158 -84 -204Z", t)
    opening = path("M-52 -206Q0 -222 56 -206Q40 -178 0 -178Q-38 -178 -52 -206Z", t.line, opacity=0.75)
    strings = line("M-34 -166L-38 -112M14 -164V-118", look.second, 8)
    return pocket + seam(look, "M-70 -62L-84 -12M40 -62L56 -12") + ring + opening + strings


@top(cuffs="second")
def jacket(look, back):
    if back:
        return seam(look, "M0 12V-60M-60 -204Q0 -186 62 -204")
    fastening = seam(look, "M-10 -54L-14 12M36 -60H70") + buttons(6, (-30, -4), tone(look.colour).line)
    return shirt(look, -50) + lapels(look.colour) + fastening


@top(sleeves="second", cuffs="second")
def vest(look, back):
    if back:
        return seam(look, "M-60 -204Q0 -186 62 -204")
    return shirt(look, -104) + seam(look, "M-62 -206L-12 -102L48 -206M-96 -2Q0 12 96 -2")


@top()
def braces(look, back):
    straps = on_cloth(
        look, cord("M-54 -204L58 14M54 -204L-62 14" if back else "M-58 -204L-66 14M54 -204L62 14", look.accent, 15)
    )
    return straps if back else straps + buttons(-4, (-140, -96, -52), tone(look.colour).line, 5) + collar(SNOW)


@top(cuffs="second")
def stripes(look, back):
    bands = "".join(f"M-120 {y}Q0 {y + 14} 120 {y}" for y in (-168, -128, -88, -48, -8))
    return on_cloth(look, line(bands, look.second, 17, opacity=0.9)) + ("" if back else neckline(look.accent))


@top()
def cardigan(look, back):
    if back:
        return seam(look, "M-100 -10Q0 6 100 -10")
    blouse = path("M-50 -212H38L22 16H-42Z", look.second) + seam(look, "M-50 -208L-42 14M38 -208L22 14")
    pockets = seam(look, "M-92 -60v36h30v-36M44 -58v38h42v-38")
    return blouse + pockets + buttons(36, (-150, -112, -74), look.accent)


@top()
def turtleneck(look, back):
    return seam(look, "M-100 -8Q0 8 100 -8") + shape("M-62 -222H60L64 -176Q0 -156 -66 -176Z", look.colour, 5, 6)


@top(cuffs="second")
def sweater(look, back):
    zigzag = "M-120 -110" + "l20 -22l20 22" * 6
    dots = "".join(circle(x, -70, 8, look.accent) for x in range(-100, 110, 40))
    knit = line(zigzag, look.second, 12) + dots + line("M-120 -4Q0 14 120 -4", look.second, 18)
    return on_cloth(look, knit) + neckline(look.second)


@top(COAT)
def coat(look, back):
    if back:
        return seam(look, "M0 76V-20M-90 -150Q0 -126 92 -150") + belt(look, look.accent, None)
    pairs = buttons(-46, (-2, 34), look.accent) + buttons(22, (-2, 34), look.accent)
    return (
        path("M-60 -214H46L-12 -90Z", look.second)
        + lapels(look.colour)
        + seam(look, "M-12 -50V76")
        + pairs
        + belt(look, look.accent)
    )


@top(COAT)
def lab_coat(look, back):
    if back:
        return seam(look, "M0 76V-10M-50 -40H50")
    beneath = on_cloth(look, path("M-44 -120H22L30 100H-52Z", look.legs) + path("M-46 -214H26V-10H-46Z", look.second))
    pens = line("M58 -40V-66", "#F0574F", 8) + line("M74 -40V-62", "#2FAEE3", 8)
    edges = seam(look, "M-46 -100L-52 76M24 -100L30 76M46 -40v46h46v-46Z")
    return beneath + shirt(look, -50) + lapels(look.colour) + pens + edges


# Trades


@top(cloth="second", sleeves="second", cuffs="")
def apron(look, back):
    if back:
        knot = detail("M0 -44L-44 -66V-22ZM0 -44L44 -66V-22Z", look.colour)
        return on_cloth(look, cord("M-120 -50Q0 -36 120 -50M-44 -206L0 -44L44 -206", look.colour, 10)) + knot
    cloth = shape("M-62 -150H42Q48 -84 92 -66L96 52Q-6 74 -106 52L-104 -66Q-66 -84 -62 -150Z", look.colour, 6, 6)
    return (
        cord("M-52 -150L-44 -206M32 -150L34 -206", look.colour, 10)
        + cloth
        + detail(box(-52, -44, 84, 54, 14), look.accent)
    )


@top(cloth="second", sleeves="second", cuffs="second")
def dungarees(look, back):
    bib = on_cloth(look, shape("M-64 -136H48Q56 -70 130 -62V40H-130V-62Q-70 -70 -64 -136Z", look.colour, 4, 6))
    straps = cord("M-50 -132L-54 -204M34 -132L44 -204", look.colour, 15)
    front = buttons(-48, (-122,), GILT, 9) + buttons(32, (-122,), GILT, 9) + seam(look, "M-36 -96v34q28 18 56 0v-34Z")
    return straps + bib + ("" if back else front)


@top(cuffs="second")
def uniform(look, back):
    if back:
        return belt(look, COAL, None)
    pockets = detail(box(-82, -138, 46, 36, 7), look.colour) + detail(star_shape(46, -122, 24, soft_r=3), look.accent)
    return (
        seam(look, "M-10 -190V10")
        + buttons(2, (-150, -114, -78), GILT, 6)
        + pockets
        + collar(look.second)
        + belt(look, COAL)
    )


@top(cuffs="")
def polo(look, back):
    band = on_cloth(look, line("M-120 -96Q0 -82 120 -96", look.second, 30))
    return band if back else band + seam(look, "M-6 -186V-136") + collar(look.second)


@top(COAT, cuffs="second")
def reflective(look, back):
    bands = "M-130 -96Q0 -80 130 -96M-130 34Q0 54 130 34"
    bright = on_cloth(look, line(bands, look.second, 28) + line(bands, "#E4E6F2", 9))
    return bright if back else bright + seam(look, "M-10 -190V76") + collar(look.accent)


@top(cuffs="second")
def whites(look, back):
    pairs = buttons(-48, (-140, -98, -56), look.accent) + buttons(26, (-140, -98, -56), look.accent)
    return "" if back else seam(look, "M-70 -190Q-76 -80 -66 10") + pairs


@top(BIN, sleeves="second", cuffs="second")
def can(look, back):
    t = tone(look.colour)
    ribs = line("".join(f"M{x} -130L{x * 0.88:g} 44" for x in (-80, -40, 0, 40, 80)), t.dark, 9, opacity=0.7)
    rim = shape("M-134 -200Q0 -180 134 -200Q142 -180 132 -160Q0 -138 -132 -160Q-142 -180 -134 -200Z", t, 5)
    arrows = line("M-34 -38L-10 -80L14 -38Z", SNOW, 9)
    return ribs + rim + ("" if back else detail(oval(-10, -54, 44, 44), look.accent) + arrows)


# Leisure

EMBLEMS = {"heart": things.heart, "star": things.star, "bolt": things.bolt, "note": things.note, "coin": things.coin}


def emblem(look):
    return "".join(place(draw(), -54, -146, 0.9) for name, draw in EMBLEMS.items() if look.has(name))


@top(cuffs="")
def tee(look, back):
    return "" if back else neckline(look.second) + emblem(look)


@top(sleeves="skin", cuffs="")
def tank(look, back):
    skin = skin_tone(look)
    bare = "M-46 -220Q-6 -120 38 -220ZM-130 -220H-74Q-70 -130 -130 -100ZM130 -220H68Q66 -130 130 -100Z"
    cut = on_cloth(look, path(bare, skin.base) + line(bare, look.second, 8))
    return cut if back else cut + place(emblem(look), 0, 14, 0.9)


@top(cuffs="second")
def tracksuit(look, back):
    sides = on_cloth(
        look, line("M-120 -150L-8 -106L120 -150", look.second, 26) + line("M-120 -2Q0 16 120 -2", look.second, 16)
    )
    return sides if back else sides + line("M-8 -190V14", tone(look.colour).line, 6) + collar(look.colour)


@top(cuffs="")
def floral(look, back):
    places = ((-74, -140), (44, -150), (-34, -84), (74, -80), (-84, -26), (20, -22))
    blooms = on_cloth(look, "".join(blossom(x, y, look.second) for x, y in places))
    return blooms if back else blooms + collar(look.colour)


@top(cuffs="second")
def pyjamas(look, back):
    bands = on_cloth(
        look, line("".join(f"M{x} -220L{x * 1.1:g} 30" for x in range(-84, 100, 42)), look.second, 15, opacity=0.8)
    )
    return bands if back else bands + buttons(-20, (-140, -96, -52), look.accent) + collar(look.second)


@top(sleeves="second", cuffs="colour")
def varsity(look, back):
    hem = on_cloth(look, line("M-120 -4Q0 14 120 -4", look.second, 20) + line("M-120 -4Q0 14 120 -4", look.accent, 7))
    if back:
        return hem + detail(star_shape(0, -110, 56), look.accent)
    letter = detail(star_shape(48, -124, 30, soft_r=4), look.accent)
    return (
        hem
        + seam(look, "M-10 -190V0")
        + buttons(2, (-150, -110, -70, -32), look.second, 6)
        + letter
        + neckline(look.second)
    )


@top()
def quilted(look, back):
    rolls = on_cloth(
        look, line("".join(f"M-120 {y}Q0 {y + 20} 120 {y}" for y in (-150, -102, -54)), tone(look.colour).dark, 7)
    )
    return rolls if back else rolls + line("M-8 -190V14", look.second, 8)


@top(cuffs="second")
def sailor(look, back):
    if back:
        return detail("M-74 -208H74V-126H-74Z", look.second) + line("M-60 -200V-140H60V-200", SNOW, 5)
    flaps = detail("M-84 -200L-52 -212L-8 -150L40 -212L80 -200Q50 -140 -8 -116Q-60 -140 -84 -200Z", look.second)
    return flaps + detail("M-8 -128L-42 -72L-14 -78L-8 -110L0 -78L28 -72Z", look.accent)


# Long clothes and costumes


@top(GOWN, cuffs="second")
def robe(look, back):
    hem = on_cloth(look, line("M-150 112Q0 146 150 112", look.second, 22))
    wrap = "" if back else cord("M-52 -206L0 -110M42 -206L-40 -56", look.second, 14) + seam(look, "M-40 -30L-50 122")
    stars = "".join(path(star_shape(x, y, 17, soft_r=2), GILT) for x, y in ((-84, 50), (10, 78), (76, 30), (60, -120)))
    return hem + wrap + (stars if look.has("star") else "") + belt(look, look.accent, None)


@top(GOWN, cuffs="")
def gown(look, back):
    frill = "M-152 96" + "q19 30 38 4" * 8
    folds = line("M-50 -20L-74 86M0 -16V92M52 -20L76 86", tone(look.colour).dark, 6, opacity=0.6)
    return folds + on_cloth(look, line(frill, look.second, 13)) + neckline(look.second) + belt(look, look.accent, None)


@top(COAT, cuffs="second")
def furred(look, back):
    hem = shape("M-130 42Q0 68 130 42Q140 62 128 78Q0 106 -128 78Q-140 62 -130 42Z", look.second, 5, 6)
    return (
        ("" if back else cord("M-10 -190V56", look.second, 26)) + hem + belt(look, look.accent, None if back else GILT)
    )


@top(cuffs="second")
def armour(look, back):
    t = tone(look.colour)
    plates = seam(look, "M-8 -190V-50M-108 -14Q0 6 108 -14") + line("M-70 -160Q-80 -120 -70 -84", SNOW, 10, opacity=0.7)
    arms = (
        ""
        if back
        else detail("M-44 -156H28V-108Q28 -76 -8 -62Q-44 -76 -44 -108Z", look.accent)
        + place(things.star(), -30, -138, 0.44)
    )
    return plates + arms + cord("M-56 -204Q-4 -176 54 -204", t.base, 18) + belt(look, look.second, None)


@top(cuffs="accent")
def spacesuit(look, back):
    lamps = "".join(circle(x, -112, 9, colour) for x, colour in ((-40, "#F0574F"), (-12, GILT), (16, "#62C13F")))
    panel = detail(box(-62, -140, 100, 68, 12), look.second) + lamps + line("M-42 -88H18", SNOW, 6)
    return ("" if back else panel) + belt(look, look.accent, None if back else SILVER)


@top(cuffs="second")
def hero(look, back):
    return ("" if back else detail(oval(-9, -118, 54, 50), look.second) + place(emblem(look), -1, -30, 0.86)) + belt(
        look, look.second
    )


@top(cuffs="second")
def plush(look, back):
    if back:
        return shape(oval(0, -16, 30, 28), look.second, 4, 6)
    return ellipse(-12, -78, 62, 78, look.second) + line(
        "M-56 -104H32M-62 -72H38M-54 -40H30", tone(look.second).dark, 5, opacity=0.4
    )


# What is worn over any of them


def bow_tie(look):
    return detail("M-8 -176L-52 -200V-152ZM-8 -176L36 -200V-152Z", look.accent) + detail(
        oval(-8, -176, 11, 13), look.accent
    )


def scarf(look):
    end = shape("M22 -180L62 -176L72 -82L28 -78Z", look.accent, 4, 6) + line("M30 -104L68 -108", SNOW, 9)
    return end + shape("M-80 -216Q0 -196 80 -216Q94 -190 76 -170Q0 -142 -78 -170Q-94 -190 -80 -216Z", look.accent, 5, 6)


def beads(colour):
    way = ((-58, -192), (-50, -170), (-32, -152), (-8, -146), (16, -152), (36, -170), (46, -192))
    return "".join(circle(x, y, 12, colour, stroke=tone(colour).line, stroke_width=4) for x, y in way)


def pendant(look, thing):
    return line("M-48 -204L-10 -112L36 -204", look.accent, 10) + thing


OVER = {
    "bow tie": bow_tie,
    "scarf": scarf,
    "neckerchief": lambda look: shape(
        "M-66 -210Q0 -190 60 -210Q40 -150 -10 -122Q-52 -150 -66 -210Z", look.accent, 4, 6
    ),
    "pearls": lambda look: beads(SNOW),
    "chain": lambda look: beads(GILT),
    "garland": lambda look: "".join(
        blossom(x, y, (look.accent, SNOW)[i % 2], 1.05)
        for i, (x, y) in enumerate(((-66, -184), (-50, -144), (-10, -124), (32, -144), (52, -184)))
    ),
    "lanyard": lambda look: pendant(look, detail(box(-36, -118, 52, 60, 7), SNOW) + circle(-10, -96, 11, look.accent)),
    "medal": lambda look: pendant(look, place(things.coin(), -42, -126, 0.64)),
    "strap": lambda look: on_cloth(look, cord("M70 -206L-110 -10", look.accent, 17)),
}

# And on the back


def wings(colour, outline):
    half = shape(outline, colour, 6, 6)
    return half + group(half, transform="scale(-1 1)")


BEHIND = {
    "cape": lambda look: shape(
        "M-84 -206H86C140 -120 176 20 190 112Q20 150 -150 112C-146 20 -124 -120 -84 -206Z", look.accent, 9
    ),
    "wings": lambda look: wings(
        "#DDF3FF", "M10 -130C80 -250 230 -250 214 -160Q200 -116 140 -104C220 -60 160 30 90 -20Z"
    ),
    "feathered wings": lambda look: wings(
        SNOW, cloud((10, -140), (214, -226), (206, -140), (166, -78), (100, -46), (10, -70), bulge=0.9)
    ),
    "backpack": lambda look: shape(box(-76, -190, 226, 176, 44), look.accent, 8)
    + detail(box(-30, -100, 130, 64, 16), look.accent),
    "tail": lambda look: shape("M0 -60Q130 10 226 -30C210 70 90 100 -20 30Z", look.colour, 8),
}


def _widened(look, drawing):
    return drawing if look.girth == 1 or not drawing else group(drawing, transform=f"scale({look.girth} 1)")


def skirt(look):
    pleats = line("M-52 4L-64 54M0 8V62M52 4L64 54", tone(look.accent).dark, 6, opacity=0.6)
    return shape("M-104 -16Q0 0 104 -16L128 52Q0 84 -126 52Z", look.accent, 8) + pleats


def burden(look):
    """What the back carries."""
    return _widened(look, "".join(draw(look) for name, draw in BEHIND.items() if look.has(name)))


def body(look, back=False):
    style = TOPS[look.top]
    made = (skirt(look) if look.has("skirt") else "") + shape(style.outline, getattr(look, style.cloth), 9)
    made += style.draw(look, back)
    if back:
        return _widened(look, made) + burden(look)
    return _widened(look, made + "".join(draw(look) for name, draw in OVER.items() if look.has(name)))
