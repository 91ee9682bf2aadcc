"""Around a stage: its goals, its offers and its result."""
from builder.texts import in_language
from kit import people as folk
from kit import things
from kit.style import *
from kit import pieces
from pictures.puzzle import obstacles, stage


def words(text, x, y, size, fill="#FFFFFF", edge=INK, rim=8):
    look = dict(x=x, y=y, font_family="NanumSquareRound", font_weight="bold", font_size=size, text_anchor="middle")
    outline = tag("text", text, fill=edge, stroke=edge, stroke_width=rim, stroke_linejoin="round", **look)
    return outline + tag("text", text, fill=fill, stroke=fill, stroke_width=size / 30, **look)


def head_of(look, mood, x, y, size):
    return place(folk.head(look) + folk.face(look, mood) + folk.hair(look), x, y, size)


def goal(thing):
    """Something of the board's 104 pixels, with a light rim for the dark field that it lies on."""
    return outlined(place(thing, 7, 7, 0.79), 3)


@picture("ui/Icn_stageitem_paper_dd", 96, 96)
def waste_paper():
    return goal(stage.crumpled_paper())


@picture("ui/Icn_stageitem_box_dd", 96, 96)
def stack():
    return goal(obstacles._stack(3))


@picture("ui/Icn_stageitem_offwork", 104, 104)
def going_home():
    shoulders = solid("M22 98Q22 76 42 74H62Q82 76 82 98Z", BLUE, 0, 3, 3)
    bag = solid(box(60, 76, 36, 22, 6), folk.SHOE, 4, 2, 3) + line("M70 76V70H86V76", folk.SHOE.line, 4)
    return outlined(shoulders + head_of(folk.MILO, "happy", 52, 82, 0.19) + bag, 3)


@picture("ui/Icn_stageitem_buried", 96, 96)
def buried():
    sheet = solid(box(0, 0, 40, 28, 4), obstacles.SHEET, 4, 2, 3) + line("M9 10H30", "#C2A878", 4)
    heap = place(sheet, 5, 66, 1, -14) + place(sheet, 54, 56, 1, 16) + place(sheet, 28, 63)
    return outlined(head_of(folk.BENNO, "sad", 48, 76, 0.18) + heap, 3)


@picture("ui/Icn_stageitem_cat01", 96, 96)
def cat():
    fur = Tone("#FFD699", folk.MOCHI.skin, folk.MOCHI.hair, "#8A4A14")
    ears = solid("M14 44L16 10L44 24Z", fur, 0, 2, 3) + solid("M82 44L80 10L52 24Z", fur, 0, 2, 3)
    inner_ears = path("M20 32L21 18L32 24ZM76 32L75 18L64 24Z", "#FFB3B0")
    skull = solid(oval(48, 54, 39, 33), fur, 5, 3, 3) + line("M48 25V35M37 27L39 35M59 27L57 35", fur.dark, 4)
    eyes = "".join(ellipse(x, 53, 6, 7.5, "#2F5E24") + circle(x - 2, 50, 2.4, "#FFFFFF") for x in (32, 64))
    muzzle = ellipse(48, 68, 15, 10, "#FFF3DC") + path("M43 61H53L48 67Z", "#E0606A")
    whiskers = line("M48 67Q44 74 39 70M48 67Q52 74 57 70M26 65H14M70 65H82", fur.line, 2.4)
    return outlined(ears + inner_ears + skull + eyes + muzzle + whiskers, 3)


@picture("ui/Icn_stageitem_coffee", 96, 96)
def spilled_coffee():
    shape = "M20 80Q18 72 36 71Q46 66 66 68Q92 68 91 77Q90 84 74 84Q70 92 52 89Q22 90 20 80Z"
    puddle = solid(shape, obstacles.COFFEE, 0, 0, 2.5) + line("M34 79Q46 83 58 80", "#E9C49A", 3)
    stream = "M51 36Q67 42 67 72"
    edge, pouring = line(stream, obstacles.COFFEE.line, 13), line(stream, obstacles.COFFEE.base, 8)
    drops = "".join(solid(oval(x, y, 4, 4.5), obstacles.COFFEE, 0, 0, 2) for x, y in ((84, 56), (11, 76)))
    return outlined(edge + puddle + place(pieces.cup(), 53, -7, 0.62, 68) + pouring + drops, 3)


@picture("ui/Icn_stageitem_turf", 96, 96)
def sod():
    earth = solid(box(9, 54, 78, 34, 12), things.BROWN, 4)
    tuft = solid("M0 0L-14 -26L-3 -18L2 -38L9 -18L20 -28L14 0Z", GREEN, 0, 2, 2.5)
    grass = solid(
        "M6 54Q6 40 20 40H76Q90 40 90 54Q90 70 78 66Q70 76 60 67Q48 78 37 67Q26 76 18 66Q6 70 6 54Z", GREEN, 4
    )
    petals = "".join(place(ellipse(0, -8, 5, 7, "#FFFFFF"), turn=turn) for turn in range(0, 360, 72))
    daisy = line("M66 46V26", GREEN.line, 4) + place(
        outlined(petals, 1.5, GREEN.line) + circle(0, 0, 5, GOLD.base), 66, 23
    )
    return outlined(earth + place(tuft, 28, 48) + daisy + grass, 3)


picture("ui/Btn_more_moves", 530, 146)(lambda: button(3, 3, 524, 140, 50, ORANGE, 13))


@picture("ui/Icn_L_stageitemhem", 200, 200)
def hammer():
    return outlined(place(things.hammer(), 10, 10, 1.8), 5)


@picture("ui/Icn_L_stageitem_buddy", 200, 200)
def buddy():
    return outlined(place(things.dog(), 10, 10, 1.8), 5)


@picture("ui/Icn_Star_Result", 300, 300)
def star():
    return outlined(place(things.star(), 12, 10, 2.76), 7)


@picture("ui/Icn_info", 164, 80)
def info():
    return button(3, 3, 158, 74, 34, BLUE, 7)


@picture("ui/Btn_option_0", 102, 89)
def way_out():
    door = solid(box(24, 15, 32, 50, 5), things.WHITE, 0, 2, 3) + circle(33, 42, 3.2, RED.line)
    arrow = "M50 40H80M70 29L81 40L70 51"
    return button(3, 3, 96, 83, 26, RED, 8) + door + line(arrow, RED.line, 13) + line(arrow, YELLOW.light, 7)


@picture("ui/P_Move5v", 560, 400)
def five_moves():
    light = soft(ellipse(280, 200, 220, 150, YELLOW.light), 20)
    dial = button(120, 36, 320, 328, 160, GREEN, 18, 240) + circle(280, 192, 124, GREEN.line, opacity=0.25)
    face = circle(280, 192, 116, down("#FFFFFF", "#F1FBE4")) + words("+5", 274, 244, 148, ORANGE.base, ORANGE.line, 16)
    stars = "".join(
        place(things.plain_star(), x, y, size, turn)
        for x, y, size, turn in ((44, 80, 0.7, -14), (452, 44, 0.56, 14), (462, 246, 0.74, 10), (62, 270, 0.44, -8))
    )
    return light + dial + face + stars


@picture("ui/Board_hottime_34.04.14", 190, 90)
def sale_board():
    tip = path("M78 70L95 88L112 70Z", RED.dark, stroke=RED.line, stroke_width=3, stroke_linejoin="round")
    return tip + button(3, 3, 184, 74, 30, RED, 7)


@picture("ui/Bar_transparency", 500, 130)
def cell_bar():
    return rect(0, 0, 500, 130, 0, across("#FFF3B000", "#FFF3B050", "#FFF3B050", "#FFF3B000"))


def doubled(language):
    burst = solid(things.star_shape(52, 52, 49, 0.84, 12, 2), RED, 0, 2, 3)
    return burst + words(in_language("drawn_doubled", language), 52, 65, 38, edge=RED.line, rim=6)


picture("ui/label_free_Advertisement", 104, 104)(lambda: doubled("en"))
picture("ui/label_free_Advertisement_kr", 104, 104)(lambda: doubled("ko"))
picture("ui/label_free_Advertisement_jp", 104, 104)(lambda: doubled("jp"))


def lucky_title(language):
    boxes = "".join(place(things.gift(tone), x, 22, 1.15) for tone, x in ((PURPLE, 6), (RED, 579)))
    return outlined(boxes + words(in_language("drawn_lucky", language), 350, 106, 74, YELLOW.base, YELLOW.line, 12), 4)


for _language in ("en", "ko", "jp"):
    picture(f"ui/text_lucky_pre_{_language}", 700, 160)(lambda language=_language: lucky_title(language))
