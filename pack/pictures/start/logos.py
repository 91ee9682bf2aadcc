"""The game's name in three scripts, and the signs that come before it."""
from kit import things
from kit.style import *

NIGHT = "#2B2F66"


def upright(top, bottom, *colours):
    """A gradient in picture coordinates: strokes have no body of their own to measure."""
    stops = "".join(f'<stop offset="{i / (len(colours) - 1):.3g}" stop-color="{c}"/>' for i, c in enumerate(colours))
    return Defined(
        f'<linearGradient id="ID" gradientUnits="userSpaceOnUse" x1="0" y1="{top}" x2="0" y2="{bottom}">{stops}</linearGradient>'
    )


def lettering(strokes, width, extra=""):
    """Fat letters from single strokes: (path, tone). Rims first, so that neighbours melt together."""
    rims = "".join(line(d, NIGHT, width + 50) for d, _ in strokes) + place(
        "".join(line(d, NIGHT, width + 50) for d, _ in strokes), 0, 12
    )
    whites = "".join(line(d, "#FFFFFF", width + 28) for d, _ in strokes)
    bodies = ""
    for d, tone in strokes:
        bodies += line(d, tone.line, width + 10)
    for d, tone in strokes:
        bodies += line(d, tone.dark, width) + place(line(d, upright(60, 330, tone.light, tone.base), width - 4), 0, -5)
    for d, _ in strokes:
        gleam = line(d, "#FFFFFF", width * 0.15, opacity=0.75, stroke_dasharray=f"{width * 0.95:g} 2000")
        bodies += place(gleam, -width * 0.2, -width * 0.2)
    return rims + whites + bodies + extra


def decorated(name, right=742):
    back = place(things.rocket(), right, 8, 1.25, 24) + place(things.star(), 34, 20, 0.95, -16)
    return back + name + place(things.star(), 806, 232, 0.66, 14)


def clock_letter(x, y, size):
    from kit.pieces import clock

    rim = circle(x, y, size * 0.5 + 12, "#FFFFFF")
    return rim + place(clock(), x - size * 0.61, y - size * 0.66, size / 86)


@picture("main/Logo_0_en", 900, 400)
def latin():
    strokes = (
        ("M150 92V240Q150 282 188 282", PIECES[0]),
        ("M258 166V232Q258 284 308 284Q358 284 358 232V166", PIECES[4]),
        ("M444 284V166V216Q446 166 488 166Q528 166 528 212V284V212Q530 166 572 166Q614 166 614 214V284", PIECES[2]),
    )
    o = line("M730 226V226", NIGHT, 208) + place(line("M730 226V226", NIGHT, 208), 0, 12)
    return decorated(o + lettering(strokes, 56) + clock_letter(730, 226, 156))


@picture("main/Logo_0", 900, 400)
def hangul():
    first = "M190 84H380V134H190V186H380"
    strokes = (
        (first, PIECES[0]),
        ("M285 252V326", PIECES[4]),
        ("M160 250H410", PIECES[4]),
        ("M528 84H700V184H528Z", PIECES[2]),
        ("M614 238V300", PIECES[3]),
        ("M490 312H738", PIECES[3]),
    )
    return decorated(lettering(strokes, 44), 768)


@picture("main/Logo_0_jp", 900, 400)
def kana():
    strokes = (
        ("M232 108V190Q230 270 168 314", PIECES[0]),
        ("M328 92V306Q400 282 426 226", PIECES[4]),
        ("M528 110H726", PIECES[2]),
        ("M506 204H748", PIECES[2]),
        ("M612 114V270Q612 312 656 312H726", PIECES[3]),
    )
    return decorated(lettering(strokes, 50), 768)


def word(text, x, y, size, colour):
    return tag(
        "text",
        text,
        x=x,
        y=y,
        font_family="NanumSquareRound",
        font_weight="bold",
        font_size=size,
        fill=colour,
        text_anchor="middle",
        letter_spacing=size * 0.04,
    )


@picture("logo/icon", 128, 128)
def window_icon():
    return solid(box(6, 6, 116, 116, 28), BLUE, 6) + place(things.star(), 17, 11, 0.94)


@picture("logo/google_splash", 1024, 576)
def first_sign():
    """Two leaves over an open book, on white."""
    sign = place(things.book(GREEN), 412, 150, 2) + place(
        path("M0 0C-42 -14 -44 -66 -4 -96C30 -62 32 -22 0 0Z", GREEN.base)
        + path("M6 2C8 -34 40 -58 84 -54C84 -14 44 12 6 2Z", GREEN.light),
        506,
        196,
    )
    return rect(0, 0, 1024, 576, 0, "#FFFFFF") + sign + word("the lumo team", 512, 436, 54, INK)


@picture("logo/tovik_logo", 960, 640)
def second_sign():
    """A window that is still lit at night, and who sits in it."""
    glow = circle(480, 310, 300, ball(("#FFD873", 0, 0.5), ("#FFD873", 1, 0), x=0.5, y=0.5, r=0.5))
    arch = solid("M370 430V280A110 110 0 0 1 590 280V430Z", GOLD, 0)
    lamp = line("M480 172V214", GOLD.line, 6) + circle(480, 252, 20, "#FFFFFF")
    lamp += path("M466 212H494L520 250H440Z", GOLD.line, stroke=GOLD.line, stroke_width=8, stroke_linejoin="round")
    body = (
        "M430 428Q422 382 446 356Q430 344 432 326L430 296L452 310H476L498 296L496 326Q498 344 482 356Q506 382 498 428Z"
    )
    cat = path(body, NIGHT) + line("M496 420Q548 424 544 388Q542 372 530 368", NIGHT, 14)
    eyes = "".join(line(f"M{x} 330q7 7 14 0", GOLD.light, 4) for x in (444, 470))
    pane = arch + lamp + cat + eyes + solid(box(346, 424, 268, 28, 12), WOOD, 6)
    return rect(0, 0, 960, 640, 0, "#000000") + glow + pane
