"""Cards, windows, the clock and the bars of the battle."""
from kit import people as folk
from kit import things
from pictures.battle.common import *
from pictures.common.windows import banner, round_button

CARD_W, CARD_H = 137, 139
WINDOW = Tone("#FFFFFF", PAPER, "#E0BE8A", RIM_DARK)
TEAM = {
    "ida": folk.IDA,
    "milo": folk.MILO,
    "finn": folk.FINN,
    "otto": folk.OTTO,
    "nora": folk.NORA,
    "watts": folk.WATTS,
}


# Cards. The green of the box is the health: the game darkens it from the top.


@sprites.plate("ui/Chr_Thumb_Box", CARD_W, CARD_H)
def card_box():
    return rect(5, 5, CARD_W - 10, CARD_H - 10, 18, down("#D3F7A0", "#7ED957"))


def card_frame(tone, width):
    edge = lambda colour, wide: rect(6.5, 6.5, CARD_W - 13, CARD_H - 13, 18, "none", stroke=colour, stroke_width=wide)
    return edge(tone.line, width) + edge(tone.base, width - 5) + edge(tone.light, 2)


sprites.plate("ui/Chr_Thumb_Box_FrameD", CARD_W, CARD_H)(lambda: card_frame(WOOD, 11))
sprites.plate("ui/Chr_Thumb_Box_Frame", CARD_W, CARD_H)(lambda: card_frame(YELLOW._replace(line=ORANGE.dark), 13))

for _name, _look in TEAM.items():
    sprites.plate(f"thumb/{_name}", 118, 120)(lambda look=_look: place(folk.person(look, "keen"), 59, 170, 0.205))


@sprites.plate("ui/Btn_Name_SelectBar", 124, 70)
def name_bar():
    return button(1, 12, 122, 50, 20, YELLOW, 5, gloss=False)


@sprites.plate("ui/Btn_Return01", 60, 60)
def take_back():
    hook = "M32 34H60A19 19 0 0 1 60 72H36M46 18L28 34L46 50"
    return round_button(60, BLUE, line(hook, BLUE.line, 22) + line(hook, SNOW, 13), 0.8)


@sprites.plate("ui/Chr_Thumb_Bar", 1369, 216)
def card_bar():
    slots = "".join(inset(68 + 164 * i, 31, CARD_W - 8, CARD_H - 8, 18) for i in range(8))
    return board(2, 4, 1365, 210, 36, WINDOW, WOOD, 8, 4) + slots


@sprites.still("temp/drag_sprite", 300, 174)
def drag_ring():
    return ellipse(0, 0, 136, 66, SNOW, opacity=0.45) + ellipse(0, 0, 136, 66, "none", stroke=SNOW, stroke_width=16)


# Windows


@picture("ui/Chr_Select_Panel", 1198, 990)
def choice_panel():
    paper = board(6, 50, 1186, 934, 60, WINDOW, WOOD, 14, 11)
    trays = inset(66, 180, 1066, 486, 30) + rect(66, 676, 1066, 136, 26, "#4A3423")
    team = "".join(
        place(folk.person(look, "keen"), 170 + 104 * i, 226, 0.27)
        for i, look in enumerate((folk.IDA, folk.FINN, folk.MILO))
    )
    return paper + inside(rect(0, 0, 600, 180), team) + trays + place(banner(680, 130, ORANGE, 32), 458, 28)


@picture("ui/Toon_Panel", 704, 940)
def comic_panel():
    return board(6, 40, 692, 894, 50, WINDOW, WOOD, 14, 11) + place(banner(580, 130, ORANGE, 32), 62, 12)


@picture("ui/Result_Panel", 880, 700)
def result_panel():
    paper = board(6, 40, 868, 654, 60, WINDOW, WOOD, 14, 11)
    field = rect(44, 200, 792, 250, 36, "#FBEBCB")
    stars = place(things.plain_star(), 62, 100, 0.7, -14) + place(things.plain_star(), 752, 86, 0.7, 14)
    return paper + field + place(banner(660, 150, ORANGE, 32), 110, 14) + stars


@picture("ui/Result_Chr", 400, 500)
def cheering():
    return place(folk.person(folk.MILO, "happy", (-126, 0), (126, 0), 4), 196, 490, 0.6)


@picture("ui/Result_Chr_Fail", 400, 500)
def buried_in_paper():
    piles = place(paper_pile(7), 88, 494, 1.3) + place(paper_pile(11), 300, 494, 1.3)
    loose = place(sheet_of_paper(), 196, 34, 1.7, 70) + place(sheet_of_paper(), 350, 150, 1.5, 25)
    return place(folk.person(folk.MILO, "sad"), 196, 490, 0.6) + piles + loose


@picture("ui/Btn_Close", 100, 100)
def close():
    return round_button(100, RED, things.cross(SNOW, RED.line, 20), 0.8)


# The clock. Its face is a figure of bones; the hands point to the right, and turn about their middle.

sprites.plate("temp/G_UI_TimeBar", 344, 84)(lambda: board(30, 8, 312, 72, 34, WINDOW, WOOD, 6, 4))
sprites.plate("temp/G_UI_Clock_Minutehand", 60, 10)(lambda: line("M30 5H54", INK, 4))
sprites.plate("temp/G_UI_Clock_Hourhand", 60, 10)(lambda: line("M30 5H46", RED.dark, 5.5))
sprites.plate("temp/G_UI_Clock_Center", 12, 12)(lambda: circle(6, 6, 4.5, INK) + circle(6, 6, 2, GOLD.light))


@sprites.plate("battle/work_left", 344, 64)
def work_left():
    """A pile of paper beside the groove in which the green grows."""
    return (
        board(30, 6, 312, 54, 26, WINDOW, WOOD, 6, 4)
        + rect(62, 15, 268, 34, 15, "#B98A4E")
        + place(paper_pile(4, 56), 34, 60)
    )


sprites.plate("battle/work_done", 268, 34)(lambda: rect(0, 0, 268, 34, 15, down("#A8E86A", "#5FBF3E")))

# Health

sprites.plate("temp/hp_bar_bg", 48, 5)(lambda: rect(0, 0, 48, 5, 1.5, INK))
sprites.plate("temp/hp_bar_gauge", 46, 3)(lambda: rect(0, 0, 46, 3, 0, "#8CF05A"))
sprites.plate("uigame/bhpbar_1", 136, 14)(lambda: rect(0, 0, 136, 14, 6, down(RED.light, RED.base)))


@sprites.plate("uigame/bhpbar_0", 190, 46)
def boss_bar():
    return (
        solid(box(30, 11, 156, 24, 11), WOOD, 2, 1, 2)
        + rect(43, 15, 138, 16, 7, INK)
        + place(things.crown(), 1, 1, 0.44)
    )


def digits(name, signs, w, h, fill, rim):
    wide = w / (h * 0.74)  # so that they stand close together

    def sign(i, text, **paint):
        font = dict(font_size=h * 1.02, font_family="NanumSquareRound", font_weight=800, text_anchor="middle")
        where = f"translate({w * (i + 0.5)} {h * 0.86}) scale({wide} 1)"
        return tag("text", text, transform=where, stroke_linejoin="round", **font, **paint)

    strip = "".join(
        sign(i, text, stroke=rim, stroke_width=4.4) + sign(i, text, fill=fill, stroke=fill, stroke_width=1.3)
        for i, text in enumerate(signs)
    )
    picture(name, w * len(signs), h)(lambda: strip)


digits("temp/num_5", "0123456789", 18, 20, "#FFF3B0", RED.line)
digits("temp/num_6", "+0123456789", 18, 20, "#D6FFB0", GREEN.line)
digits("ui/num_0", "0123456789", 20, 23, SNOW, INK)
digits("ui/num_3", "0123456789", 20, 22, SNOW, ORANGE.line)

# A weapon's icon

sprites.plate("ui/Icn_battle_weapon", 110, 110)(
    lambda: button(2, 2, 106, 106, 22, BLUE) + place(things.rocket(), 14, 12, 0.8)
)
sprites.plate("ui_old/ui_12", 88, 26)(
    lambda: solid(box(2, 2, 84, 22, 10), ORANGE, 2, 1, 2) + place(things.plain_star(), 6, 3, 0.2)
)
