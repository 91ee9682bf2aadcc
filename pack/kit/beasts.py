"""Animals that are no people of the town, each in a box of 100 x 100."""
from kit.style import *
from kit.things import star_shape

FUR = Tone("#C98A5A", "#9A5F36", "#6B3C1D", "#452410")
WOOL = Tone("#FFFFFF", "#FFF3DE", "#E2C7A4", "#8A6240")
SAND = Tone("#FFE3A8", "#F5BE63", "#C98A2E", "#7F5013")
HORN = Tone("#FFF3D0", "#EBCB8C", "#B98F4E", "#6E4D22")
SHELL = Tone("#FFA98F", "#F2604A", "#BE3528", "#85211C")
DARK = "#3A1E0A"


def both(drawn):
    return drawn + mirrored(drawn, 100)


def eyes(y=50, far=17, size=6):
    return "".join(
        circle(x, y, size, DARK) + circle(x - 2, y - 2, size * 0.35, "#FFFFFF") for x in (50 - far, 50 + far)
    )


def muzzle(y, wide, high, tone, nose="#7A4326"):
    mouth = line(
        f"M{42} {y + high * 0.35:g}Q46 {y + high * 0.7:g} 50 {y + high * 0.35:g}Q54 {y + high * 0.7:g} 58 {y + high * 0.35:g}",
        DARK,
        3,
    )
    return ellipse(50, y, wide, high, tone) + ellipse(50, y - high * 0.35, 8, 5, nose) + mouth


def ram():
    horn = line("M32 26C8 14 -2 44 12 58Q26 66 28 50", HORN.line, 19) + line(
        "M32 26C8 14 -2 44 12 58Q26 66 28 50", HORN.base, 13
    )
    rings = line("M18 17L22 30M4 33L16 35M5 56L16 49M24 65L22 54", HORN.dark, 4)
    head = solid("M50 24C70 24 76 38 74 56C72 78 64 94 50 94C36 94 28 78 26 56C24 38 30 24 50 24Z", WOOL, 5)
    curls = "".join(
        solid(oval(x, y, 13, 12), WOOL, 3, 2, 2.5) for x, y in ((33, 22), (67, 22), (42, 14), (58, 14), (50, 24))
    )
    return both(horn + rings) + head + muzzle(76, 16, 13, "#FFDCC2") + eyes(54, 13) + curls


def ox():
    horn = solid("M26 28C8 30 0 18 4 2C12 14 22 14 34 16Z", HORN, 3)
    ear = solid("M24 36Q4 30 4 46Q14 56 28 48Z", FUR, 3)
    head = solid("M50 12C74 12 80 30 76 52C74 78 66 96 50 96C34 96 26 78 24 52C20 30 26 12 50 12Z", FUR, 5)
    tuft = solid("M38 12Q50 -4 62 12Q60 26 50 32Q40 26 38 12Z", Tone("#8A5230", "#6B3C1D", "#45240F", "#2E1607"), 2)
    nostrils = ellipse(41, 74, 4, 5, DARK) + ellipse(59, 74, 4, 5, DARK)
    snout = solid(oval(50, 78, 25, 17), Tone("#FFE0CC", "#F7BFA2", "#CF8A6C", "#6B3C1D"), 4)
    return both(horn + ear) + head + snout + nostrils + line("M42 87Q50 91 58 87", DARK, 3) + eyes(46, 15) + tuft


def lion():
    mane = solid(star_shape(50, 50, 49, 0.8, 13, 7), FUR, 5)
    ears = both(solid(oval(28, 28, 9, 9), SAND, 3))
    head = solid("M50 22C72 22 78 36 78 52C78 72 66 83 50 83C34 83 22 72 22 52C22 36 28 22 50 22Z", SAND, 5)
    whiskers = line("M24 62L13 60M24 69L14 72M76 62L87 60M76 69L86 72", SAND.light, 2.5)
    return mane + ears + head + muzzle(67, 17, 13, "#FFF6E0") + eyes(48, 15) + whiskers


def goat():
    horn = solid("M34 26C22 18 18 4 26 -2Q32 10 46 18Z", HORN, 3) + line("M25 8l7 -3M30 17l6 -5", HORN.dark, 3)
    ear = solid("M28 36C10 30 0 44 2 56Q18 58 30 48Z", SAND, 3)
    head = solid("M50 16C70 16 76 30 73 48C71 68 64 82 50 82C36 82 29 68 27 48C24 30 30 16 50 16Z", SAND, 5)
    blaze = path("M50 18Q60 36 56 62H44Q40 36 50 18Z", "#FFF6E0")
    beard = solid("M38 78Q50 86 62 78Q60 96 50 102Q40 96 38 78Z", WOOL, 3)
    return both(horn + ear) + beard + head + blaze + muzzle(67, 17, 13, "#FFF6E0") + eyes(45, 14)


def cat():
    fur = Tone("#FFD08A", "#F7A13C", "#C97018", "#7D420C")
    ear = solid("M12 46L12 10Q13 4 19 7L46 22Z", fur, 2) + path("M19 32V17L32 24Z", "#F7A8B4")
    head = solid("M50 16C80 16 94 34 94 56C94 82 74 92 50 92C26 92 6 82 6 56C6 34 20 16 50 16Z", fur, 6)
    stripes = line("M50 20V34M37 22L39 32M63 22L61 32M10 52L20 54M90 52L80 54", fur.dark, 5)
    whiskers = line("M20 66L2 62M20 73L3 77M80 66L98 62M80 73L97 77", fur.line, 3)
    return both(ear) + head + stripes + muzzle(70, 18, 13, "#FFF6E0", "#E0637C") + eyes(54, 20, 7) + whiskers


def crab():
    legs = "".join(
        line(f"M{24 - k * 3} {66 + k * 8}Q{8 - k} {64 + k * 10} {5 + k * 4} {78 + k * 8}", SHELL.line, 9)
        for k in range(3)
    )
    legs += "".join(
        line(f"M{24 - k * 3} {66 + k * 8}Q{8 - k} {64 + k * 10} {5 + k * 4} {78 + k * 8}", SHELL.base, 4)
        for k in range(3)
    )
    arm = line("M26 56Q10 48 16 34", SHELL.line, 12) + line("M26 56Q10 48 16 34", SHELL.base, 6)
    claw = solid("M24 40C4 42 -2 22 8 6Q16 8 16 22Q22 6 34 8Q42 28 24 40Z", SHELL, 4)
    stalk = (
        line("M40 44V30", SHELL.line, 8)
        + circle(40, 26, 9, SHELL.line)
        + circle(40, 26, 6.5, "#FFFFFF")
        + circle(41, 27, 3.5, DARK)
    )
    body = solid("M50 40C76 40 88 52 86 68C84 82 70 90 50 90C30 90 16 82 14 68C12 52 24 40 50 40Z", SHELL, 6)
    return both(legs + arm + claw + stalk) + body + line("M40 70Q50 80 60 70", SHELL.line, 4) + glint(30, 54, 8, 4)


def scorpion():
    tone = Tone("#C99BFF", "#8E5BD9", "#5E36A3", "#3A1F6E")
    tail = "".join(
        solid(oval(x, y, r, r), tone, 3, 2) for x, y, r in ((62, 60, 13), (76, 50, 12), (84, 36, 11), (78, 22, 10))
    )
    sting = solid("M70 24C56 22 46 12 48 2Q64 -2 76 12Z", ORANGE, 3)
    legs = "".join(
        line(f"M{x} 76L{x - 7} 96", tone.line, 8) + line(f"M{x} 76L{x - 7} 95", tone.base, 3) for x in (34, 46, 58, 70)
    )
    claw = line("M24 62Q14 58 14 48", tone.line, 11) + line("M24 62Q14 58 14 48", tone.base, 5)
    claw += solid("M16 52C-2 52 -4 32 6 20Q14 24 14 34Q20 22 30 26Q34 44 16 52Z", tone, 4)
    body = solid("M40 52C66 50 80 60 78 74C76 86 60 88 42 88C24 88 12 82 14 70C16 58 26 53 40 52Z", tone, 5)
    face = (
        circle(27, 68, 5, DARK)
        + circle(25.5, 66.5, 1.8, "#FFFFFF")
        + circle(43, 68, 5, DARK)
        + circle(41.5, 66.5, 1.8, "#FFFFFF")
    )
    return legs + sting + tail + body + claw + face + line("M30 77Q35 81 40 77", DARK, 3)


def fish():
    fin = solid("M70 50L94 24Q100 22 99 30Q92 50 99 70Q100 78 94 76Z", ORANGE, 4)
    back = solid("M30 26Q50 2 72 22Z", ORANGE, 3) + solid("M38 76Q50 98 64 78Z", ORANGE, 3)
    body = "M4 52C14 24 36 18 52 20C68 22 78 38 82 50C78 64 68 80 52 82C36 84 14 78 4 52Z"
    stripes = inside(path(body), line("M40 12Q52 50 40 90M62 16Q72 50 62 88", "#FFFFFF", 8))
    eye = circle(23, 45, 8, "#FFFFFF", stroke=BLUE.line, stroke_width=2.5) + circle(22, 46, 4.5, DARK)
    return fin + back + solid(body, BLUE, 6) + stripes + eye + line("M8 58Q14 62 18 59", BLUE.line, 3.5)


def duck():
    body = solid("M24 50C30 58 40 56 52 52C74 44 90 46 97 38C100 64 86 92 54 92C26 92 10 78 14 56Z", WOOL, 6)
    wing = solid("M42 62C56 54 74 56 82 54C80 74 60 82 48 76Q40 72 42 62Z", WOOL, 4, 2)
    head = solid(oval(31, 32, 21, 21), GREEN, 4)
    collar = line("M19 52Q30 60 44 51", "#FFFFFF", 6)
    beak = solid("M14 30Q0 30 0 40Q8 46 18 41Z", ORANGE, 3)
    return body + wing + head + collar + beak + circle(26, 27, 4.5, DARK) + circle(24.5, 25.5, 1.6, "#FFFFFF")
