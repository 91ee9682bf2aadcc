"""The people of the town, in parts that hang on joints: every part is drawn around (0, 0), where its bone turns.

A person is about 780 high, stands on (0, 0) and looks to the left."""
from typing import NamedTuple

from style import *

EDGE = 8  # of the outline; people are mostly seen at a third of their size

SKINS = {
    "light": Tone("#FFE8D6", "#FFD3B4", "#EBA985", "#8A4A2E"),
    "tan": Tone("#FBD3AC", "#EFB787", "#CF8D5C", "#74401F"),
    "brown": Tone("#D9A077", "#B97A50", "#8F5634", "#4C2814"),
}
HAIRS = {
    "black": Tone("#6D6690", "#463F66", "#2F2949", "#1D1830"),
    "brown": Tone("#B5764A", "#875031", "#63371F", "#3F2010"),
    "ginger": Tone("#FFB266", "#EC8136", "#C05E1C", "#7C370B"),
    "blond": Tone("#FFE9A0", "#F7C951", "#D59A2A", "#8A5A12"),
    "grey": Tone("#F1F1F6", "#C9CAD8", "#9C9EB3", "#595B73"),
    "plum": Tone("#C783B8", "#93508A", "#6D3566", "#451F42"),
}
NAVY = Tone("#6F86C9", "#455C9E", "#314379", "#1F2B54")
CREAM = Tone("#FFFFFF", "#FFF6E3", "#E2CCA4", "#7A5B35")
SHOE = Tone("#A8705A", "#7C4B3A", "#5A3326", "#371D14")
DENIM = Tone("#7FA6D6", "#557DB3", "#3C5F92", "#243F68")


class Look(NamedTuple):
    skin: str
    hair: str
    cut: str  # a function below
    top: Tone
    legs: Tone
    wear: str = "jacket"
    extra: str = ""  # glasses, bow, ...
    accent: Tone = RED


def skin(look):
    return SKINS[look.skin]


def thick(d, tone, lip=9, shine=4):
    return solid(d, tone, lip, shine, EDGE)


# Hair: what lies behind the head, and what lies over the face


def short_hair(tone):
    back = thick("M-128 -178C-150 -300 -60 -352 10 -346C110 -344 160 -270 142 -150C138 -110 120 -90 104 -84L-96 -110Z", tone)
    front = thick("M-146 -176C-160 -250 -132 -300 -92 -318C-98 -336 -84 -346 -70 -340C-30 -366 60 -364 106 -318C150 -276 156 -210 140 -150C128 -160 122 -186 116 -210C98 -206 70 -214 50 -236C20 -206 -30 -200 -64 -226C-86 -216 -104 -190 -112 -160C-126 -156 -140 -160 -146 -176Z", tone, 8)
    return back, front + line("M-66 -306Q-20 -334 36 -322", tone.light, 11, opacity=0.8)


def neat_hair(tone):
    back = thick("M-128 -178C-150 -300 -60 -352 10 -346C110 -344 160 -270 140 -130L-96 -110Z", tone)
    front = thick("M-148 -190C-156 -290 -80 -356 8 -354C104 -352 160 -282 142 -148C130 -156 122 -180 120 -206C60 -216 10 -246 -18 -280C-44 -244 -92 -222 -120 -190C-128 -176 -144 -174 -148 -190Z", tone, 8)
    return back, front + line("M20 -318Q78 -306 104 -262", tone.light, 11, opacity=0.8)


def bob_hair(tone):
    back = thick("M-150 -60C-176 -160 -160 -352 6 -352C172 -352 184 -160 160 -44C150 -14 112 -18 90 -30L-86 -34C-112 -22 -142 -28 -150 -60Z", tone)
    front = thick("M-152 -150C-166 -270 -100 -358 6 -356C118 -354 172 -270 156 -96C152 -70 134 -70 126 -96C118 -136 116 -176 108 -212C60 -196 -40 -196 -104 -222C-116 -196 -116 -160 -122 -128C-130 -112 -148 -118 -152 -150Z", tone, 8)
    return back, front + line("M-84 -300Q-10 -340 70 -312", tone.light, 11, opacity=0.8)


def long_hair(tone):
    back = thick("M-138 40C-182 -70 -176 -352 6 -352C184 -352 190 -90 168 60C160 96 118 92 96 70L-66 66C-92 84 -126 78 -138 40Z", tone)
    front = thick("M-152 -140C-166 -270 -100 -358 6 -356C118 -354 170 -262 156 -100C146 -106 126 -150 116 -206C84 -214 56 -238 44 -272C0 -228 -70 -216 -112 -212C-120 -186 -122 -160 -126 -128C-132 -114 -148 -118 -152 -140Z", tone, 8)
    return back, front + line("M-96 -288Q-30 -336 26 -322", tone.light, 11, opacity=0.8)


def tied_hair(tone):
    tail = thick("M96 -270C196 -316 236 -220 204 -130C190 -86 150 -72 158 -112C166 -160 140 -200 92 -214Z", tone)
    back, front = neat_hair(tone)
    return tail + thick(oval(108, -242, 20, 26), RED, 4, 3) + back, front


def curly_hair(tone):
    rounds = ((-116, -226, 42), (-92, -288, 46), (-34, -324, 50), (34, -330, 50), (94, -294, 48), (130, -234, 44), (138, -176, 36))
    back = line("".join(oval(x, y, r, r) for x, y, r in rounds), tone.line, 2 * EDGE) + thick(oval(8, -210, 140, 130), tone)
    front = "".join(circle(x, y, r, down(tone.light, tone.base)) for x, y, r in rounds)
    fringe = "".join(circle(x, y, r, down(tone.base, tone.dark)) for x, y, r in ((-76, -244, 30), (-24, -252, 32), (30, -254, 32), (82, -246, 32)))
    return back, line("".join(oval(x, y, r, r) for x, y, r in rounds), tone.line, 2 * EDGE) + fringe + front


CUTS = {"short": short_hair, "neat": neat_hair, "bob": bob_hair, "long": long_hair, "tied": tied_hair, "curly": curly_hair}

# Parts


def head(look):
    """Joint at the neck; hair at the back belongs to it."""
    tone = skin(look)
    neck = solid("M-30 14V-40H34V14Q2 30 -30 14Z", tone, 0, 0, EDGE)
    ear = solid(oval(124, -146, 24, 30), tone, 5, 3, EDGE) + line("M118 -154Q132 -156 130 -138", tone.dark, 6)
    skull = thick("M-6 -322C92 -322 138 -254 136 -168C134 -76 74 -22 -8 -22C-92 -22 -142 -72 -142 -164C-142 -256 -98 -322 -6 -322Z", tone, 12)
    return CUTS[look.cut](HAIRS[look.hair])[0] + neck + skull + ear


def hair(look):
    return CUTS[look.cut](HAIRS[look.hair])[1]


def eye(x, y, colour="#3A2440"):
    return ellipse(x, y, 17, 24, colour) + ellipse(x, y + 10, 10, 9, "#7A5A86") + circle(x - 5, y - 9, 7, "#FFFFFF") + circle(x + 6, y + 8, 3.5, "#FFFFFF", opacity=0.8)


def face(look, mood="calm"):
    """Moods: calm, blink, happy, asleep, wow, sad."""
    tone, ink = skin(look), "#3A2440"
    left, right, y = -84, 26, -140
    cheeks = "".join(ellipse(x, y + 40, 21, 13, "#FF8F86", opacity=0.5) for x in (left - 20, right + 34))
    brow = HAIRS[look.hair].dark
    lift = {"wow": -10, "sad": 4}.get(mood, 0)
    brows = line(f"M{left - 18} {y - 42 + lift}Q{left} {y - 54 + lift} {left + 16} {y - 46 + lift}M{right - 16} {y - 46 + lift}Q{right + 2} {y - 54 + lift} {right + 20} {y - 42 + lift}", brow, 9)
    if mood in ("blink", "asleep"):
        eyes = line(f"M{left - 17} {y}Q{left} {y + 13} {left + 17} {y}M{right - 17} {y}Q{right} {y + 13} {right + 17} {y}", ink, 8)
    elif mood == "happy":
        eyes = line(f"M{left - 17} {y + 6}Q{left} {y - 18} {left + 17} {y + 6}M{right - 17} {y + 6}Q{right} {y - 18} {right + 17} {y + 6}", ink, 8.5)
    else:
        eyes = eye(left, y) + eye(right, y)
    mouths = {
        "calm": line("M-50 -82Q-30 -66 -10 -82", ink, 7),
        "blink": line("M-50 -82Q-30 -66 -10 -82", ink, 7),
        "happy": path("M-60 -92H0Q-4 -54 -30 -54Q-56 -54 -60 -92Z", "#8C2740", stroke=ink, stroke_width=6, stroke_linejoin="round") + ellipse(-30, -62, 15, 8, "#FF8F86"),
        "asleep": ellipse(-30, -76, 11, 9, "#8C2740", stroke=ink, stroke_width=5),
        "wow": ellipse(-30, -74, 14, 18, "#8C2740", stroke=ink, stroke_width=6),
        "sad": line("M-48 -72Q-30 -86 -12 -72", ink, 7),
    }
    nose = line("M-38 -114Q-48 -106 -38 -102", tone.dark, 7)
    glasses = ""
    if look.extra == "glasses":
        rim = "".join(tag("rect", x=x - 36, y=y - 32, width=72, height=66, rx=28, fill="#FFFFFF", fill_opacity=0.22, stroke="#3B3550", stroke_width=8) for x in (left + 4, right + 4))
        glasses = rim + line(f"M{left + 40} {y - 4}H{right - 32}M{right + 40} {y - 8}L122 {y - 14}", "#3B3550", 8)
    return cheeks + brows + eyes + nose + mouths[mood] + glasses


def body(look):
    """Joint at the hip."""
    shape = "M-82 6C-92 -70 -86 -140 -74 -178Q-66 -212 -24 -216H28Q72 -212 80 -178C92 -140 96 -70 88 6Q2 26 -82 6Z"
    trunk = thick(shape, look.top, 10)
    inner = ""
    if look.wear == "jacket":
        shirt = path("M-58 -222L-20 -84L34 -222Z", CREAM.base) + path("M-58 -222L-20 -84L34 -222Z", "none", stroke=look.top.line, stroke_width=7, stroke_linejoin="round")
        tie = path("M-24 -206L-6 -206L-8 -192L2 -128L-16 -100L-32 -128L-22 -192Z", look.accent.base, stroke=look.accent.line, stroke_width=5, stroke_linejoin="round")
        lapels = path("M-58 -220L-84 -168L-20 -78L-14 -92Z", look.top.light, stroke=look.top.line, stroke_width=6, stroke_linejoin="round") + path("M34 -220L66 -168L-14 -78L-18 -92Z", look.top.light, stroke=look.top.line, stroke_width=6, stroke_linejoin="round")
        inner = shirt + tie + lapels + line("M-18 -80V12", look.top.line, 6) + circle(-4, -46, 6, look.accent.light) + circle(-4, -14, 6, look.accent.light)
    elif look.wear == "hoodie":
        inner = line("M-22 -214V-150M12 -214V-158", CREAM.base, 8) + thick("M-52 -74H56L66 -22Q4 -10 -62 -22Z", look.top, 4, 3) + line("M-66 -200Q0 -160 70 -200", look.top.line, 7)
    elif look.wear == "blouse":
        inner = path("M-56 -220Q-8 -150 40 -220Z", skin(look).base, stroke=look.top.line, stroke_width=7, stroke_linejoin="round") + line("M-10 -176V10", look.top.dark, 6) + "".join(circle(2, y, 6, look.accent.base) for y in (-138, -92, -46))
    elif look.wear == "apron":
        inner = path("M-50 -160H58L76 16Q4 30 -70 16Z", look.accent.base, stroke=look.accent.line, stroke_width=7, stroke_linejoin="round") + line("M-48 -160L-40 -216M56 -160L44 -216", look.accent.line, 13) + line("M-48 -160L-40 -216M56 -160L44 -216", look.accent.base, 5)
    badge = rect(34, -130, 34, 42, 5, CREAM.line) + rect(38, -126, 26, 34, 3, CREAM.light) + rect(42, -120, 18, 12, 2, BLUE.base) if look.extra == "badge" else ""
    return trunk + inside(path(shape), inner) + badge


def arm(look):
    """Hangs from the shoulder; the hand follows at (0, 118)."""
    return thick("M-28 -6Q-26 -32 2 -32Q30 -30 30 -4L26 104Q24 122 0 122Q-24 122 -26 104Z", look.top, 0) + line("M-24 96Q0 106 26 96", look.top.line, 6)


def hand(look):
    tone = skin(look)
    return solid("M-25 -6Q-25 -16 0 -16Q25 -16 25 -4C30 34 18 48 0 48C-20 48 -30 32 -25 -6Z", tone, 7, 0, EDGE) + line("M-22 8Q-34 12 -30 26", tone.line, 7)


def leg(look):
    """Hangs from the hip; the foot follows at (0, 158)."""
    return thick("M-38 -12H38L34 150Q0 162 -34 150Z", look.legs, 0, 0) + line("M-31 138Q0 148 31 138", look.legs.line, 5)


def foot(look):
    return thick("M34 -8V22Q36 42 16 42H-54Q-72 42 -70 22Q-66 0 -30 -4L-30 -10Q2 0 34 -8Z", SHOE, 8)


# The joints of a standing person, y down from the ground

HIP, NECK, SHOULDER_L, SHOULDER_R, LEG_L, LEG_R = (0, -212), (2, -420), (70, -388), (-66, -388), (40, -200), (-38, -200)


def limb(upper, lower, joint, length, turn=0, bend=0):
    """An arm or leg with what hangs at its end."""
    return place(upper + place(lower, 0, length, 1, bend), *joint, 1, turn)


def person(look, mood="calm", left=(-14, 0), right=(16, 0), tilt=0, legs=(0, 0), prop=""):
    """Someone standing. Arms and legs are given by their turn; positive turns them to the left."""
    return (
        limb(arm(look), hand(look), SHOULDER_R, 118, *right)
        + limb(leg(look), foot(look), LEG_R, 158, legs[1])
        + limb(leg(look), foot(look), LEG_L, 158, legs[0])
        + place(body(look), *HIP)
        + place(head(look) + face(look, mood) + hair(look), *NECK, 1, tilt)
        + limb(arm(look), hand(look) + prop, SHOULDER_L, 118, *left)
    )


MILO = Look("light", "brown", "short", NAVY, DENIM, "jacket", "", RED)
NORA = Look("tan", "plum", "bob", YELLOW, DENIM, "blouse", "", RED)
OTTO = Look("brown", "black", "curly", GREEN, NAVY, "jacket", "", YELLOW)
LENA = Look("light", "ginger", "tied", PURPLE, NAVY, "hoodie", "glasses", YELLOW)
FINN = Look("tan", "blond", "neat", BLUE, SHOE, "hoodie", "", ORANGE)
IDA = Look("brown", "black", "long", RED, NAVY, "jacket", "", BLUE)
ADA = Look("light", "grey", "bob", Tone("#8FD9CE", "#4FAFA3", "#35867D", "#1F5A55"), NAVY, "jacket", "glasses", GOLD)
EVERYONE = {"Milo": MILO, "Nora": NORA, "Otto": OTTO, "Lena": LENA, "Finn": FINN, "Ida": IDA, "Ada": ADA}
