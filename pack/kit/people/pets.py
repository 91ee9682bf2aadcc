"""The animals. Their heads have the measures of faces.py, so that they share eyes, mouths and hats with people.

Of a Look, `style` is the kind, `skin` the fur and `hair` its markings; a `top` is a little coat."""
from kit.people import clothes, faces
from kit.people.hats import HATS, both_sides
from kit.people.look import DARK, SNOW, cord, detail, shape, tone
from kit.style import circle, ellipse, inside, line, oval, path, place

HEAD_SIZE = 0.86
HEAD = "M-168 -118C-168 -216 -100 -262 -2 -262C100 -262 168 -214 168 -118C168 -44 96 -12 -2 -12C-100 -12 -168 -44 -168 -118Z"
SITTING = "M-66 -84H50C86 -50 112 10 108 54Q104 88 60 88H-60Q-96 88 -94 44C-92 0 -84 -50 -66 -84Z"
WALKING = "M-104 -20Q-104 -84 -30 -84H80Q140 -80 140 -16Q140 44 76 44H-40Q-104 44 -104 -20Z"
INNER_EAR = "#F7A8B4"
HAT_PLACES = {"frog": (0, 18, 1.01), "party": (-100, 110, 1.25)}  # and sizes; the others sit between the ears


def ears(look, back):
    if look.style == "dog":
        return both_sides(
            shape("M96 -248C170 -274 226 -190 208 -104C196 -62 146 -74 140 -120Q136 -200 96 -248Z", look.hair)
        )
    if look.style == "pig":
        outline, within = (
            "M60 -244Q100 -330 176 -318Q190 -250 146 -196Z",
            "M98 -248Q120 -296 156 -294Q162 -254 140 -226Z",
        )
    else:
        outline, within = (
            "M48 -246L128 -336Q146 -346 152 -326Q166 -260 150 -186Z",
            "M88 -248L130 -302Q142 -262 134 -220Z",
        )
    return both_sides(shape(outline, look.skin) + ("" if back else path(within, INNER_EAR)))


def muzzle(look):
    if look.style == "pig":
        nostrils = ellipse(-46, -96, 6, 9, "#9A3A52") + ellipse(-20, -96, 6, 9, "#9A3A52")
        return shape(oval(-33, -96, 34, 23), look.hair, 3, 5) + nostrils
    bib = inside(path(HEAD), path("M-180 -60Q-70 -70 -32 -160Q10 -70 180 -70V0H-180Z", SNOW))
    if look.style == "dog":
        return bib + ellipse(-33, -94, 21, 15, DARK) + ellipse(-39, -99, 7, 4, SNOW, opacity=0.7)
    whiskers = line("M-136 -84L-196 -96M-136 -66L-192 -56M96 -84L160 -96M96 -66L156 -54", DARK, 5, opacity=0.7)
    return (
        bib
        + path("M-46 -98H-20L-33 -82Z", INNER_EAR, stroke="#C2607A", stroke_width=5, stroke_linejoin="round")
        + whiskers
    )


def markings(look, back):
    if look.style == "cat":
        return line(
            "M-62 -250L-58 -214M-22 -256V-204M20 -254L16 -214M160 -150L126 -146M162 -120L132 -120", look.hair, 16
        )
    return ellipse(36, -140, 56, 62, look.hair, opacity=0.55) if look.style == "dog" and not back else ""


def head(look, back=False):
    skull = shape(HEAD, look.skin, 8) + inside(path(HEAD), markings(look, back))
    whole = skull + ears(look, back) if look.style == "dog" else ears(look, back) + skull
    return whole if back else whole + muzzle(look) + faces.cheeks(look)


def hat(look, back):
    if not look.hat:
        return ""
    name, *colours = look.hat
    x, y, size = HAT_PLACES.get(name, (0, -14, 0.84))
    return place(HATS[name].draw(*colours, back), x, y, size)


def neckwear(look):
    worn = "".join(draw(look) for name, draw in clothes.OVER.items() if look.has(name))
    if look.has("tie"):
        worn += clothes.collar(SNOW) + detail("M-18 -186H2L-2 -164L12 -96L-10 -72L-30 -96L-14 -164Z", look.accent)
    if look.has("bell"):
        worn += cord("M-66 -200Q-4 -160 62 -200", look.accent, 16) + detail(oval(-6, -160, 20, 20), "#FBC02E")
    return place(worn, -22, 110, 0.85) if worn else ""


def body(look, outline=SITTING, back=False):
    chest = "" if back or look.style == "pig" else ellipse(-30 if outline == SITTING else -80, 10, 50, 80, SNOW)
    stripes = line("M60 -60L30 -40M100 -20L62 -6M110 20L80 26", look.hair, 15) if look.style == "cat" else ""
    coat = shape("M-130 -100H150V20Q0 50 -130 30Z", look.colour, 4, 6) if look.top else ""
    dots = "".join(circle(x, y, 9, look.second) for x, y in ((-60, -10), (56, -24), (80, 8))) if look.top else ""
    made = shape(outline, look.skin, 8) + inside(path(outline), chest + stripes + coat + dots)
    return made + (burden(look) if back else "")


def burden(look):
    return place(clothes.burden(look), 10, 10, 0.7 if look.has("cape") else 0.85)


def paw(look):
    outline = "M-25 0A25 25 0 0 1 25 0L24 104Q24 122 4 122H-16Q-36 122 -32 102Q-26 92 -24 70Z"
    toes = path("M-40 92H40V130H-40Z", look.hair if look.style == "pig" else SNOW)
    rim = line("M25 10L24 104Q24 122 4 122H-16Q-36 122 -32 102Q-26 92 -24 70L-25 10", tone(look.skin).line, 14)
    return (
        rim
        + path(outline, look.skin)
        + inside(path(outline), toes)
        + line("M-12 108V120M4 108V120", tone(look.skin).line, 4)
    )


def haunch(look):
    foot = shape(oval(-8, 24, 42, 17), look.hair if look.style == "pig" else SNOW, 3)
    return shape(oval(14, -10, 46, 46), look.skin) + foot


def tail(look):
    if look.style == "pig":
        return cord("M0 0C40 6 70 -20 54 -44C36 -62 20 -26 56 -20Q80 -20 88 -44", look.skin, 13)
    if look.style == "dog":
        return shape("M-10 10C50 20 100 -30 88 -104C60 -70 30 -40 -10 -30Z", look.hair)
    return cord("M0 0C70 10 96 -30 78 -84Q66 -122 92 -146", look.skin, 34) + line("M74 -116Q76 -134 92 -146", SNOW, 32)


def mouths(look):
    smile = line("M-66 -68Q-50 -48 -33 -72Q-16 -48 0 -68", DARK, 6)
    drawn = {kind: draw(look) for kind, draw in faces.MOUTHS.items()}
    return {kind: place(one, 0, 10) for kind, one in drawn.items()} if look.style == "pig" else drawn | {"smile": smile}


def pictures(look):
    """Part to drawing."""
    on_head = {
        "head": head(look),
        "head_rear": head(look, True),
        "hat": hat(look, False),
        "hat_rear": hat(look, True),
        "specs": faces.worn(look),
        **faces.expressions(look, mouths(look)),
    }
    leg = paw(look)
    return {part: place(drawn, size=HEAD_SIZE) if drawn else "" for part, drawn in on_head.items()} | {
        "body": body(look),
        "body_rear": body(look, back=True),
        "body_long": body(look, WALKING),
        "burden": burden(look) if clothes.burden(look) else "",
        "collar": neckwear(look),
        "tail": tail(look),
        "Calf_L_B": haunch(look),
        **dict.fromkeys(("arm_L", "arm_R", "leg"), leg),
        **dict.fromkeys(("hair", "hair_rear", "mane", "hand_L", "hand_R", "held", "thumb"), ""),
    }
