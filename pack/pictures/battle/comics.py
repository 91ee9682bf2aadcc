"""The comics of the battle's stages: two pictures each, without words."""
from kit import people as folk
from kit import things
from pictures.battle.common import *
from pictures.battle.works import WORKS
from kit import pieces
from pictures.story.comics import someone

W, H, FLOOR = 612, 358, 290
MORNING, ALARM, EVENING, NIGHT = (
    ("#CDEBFA", "#EFC892"),
    ("#FFD3C4", "#8FB2C9"),
    ("#FFDDA0", "#EFC892"),
    ("#6F66B8", "#4E4690"),
)
CHEER = dict(left=(-126, 0), right=(126, 0))


def comic(name, *panels):
    def framed(i, colours, scene):
        wall, floor = colours
        stripes = "".join(rect(x, 0, 24, FLOOR, 0, SNOW, opacity=0.2) for x in range(10, W, 60))
        room = (
            rect(0, 0, W, H, 0, wall)
            + stripes
            + rect(0, FLOOR, W, H, 0, floor)
            + rect(0, FLOOR - 8, W, 10, 0, SNOW, opacity=0.7)
        )
        edge = rect(0, 0, W, H, 20, "none", stroke=INK, stroke_width=6)
        return place(inside(rect(0, 0, W, H, 20), room + scene()) + edge, 4, 4 + (H + 16) * i)

    sprites.plate(name, 620, 740)(lambda: "".join(framed(i, *panel) for i, panel in enumerate(panels)))


def work(name, x, y, size=1.2, mood="shout"):
    return place(ground_shadow(WORKS[name].half) + WORKS[name].pose(x % 7 / 7, mood, stride=1, lean=-6), x, y, size)


def pile(x, y, sheets, size=1):
    return place(paper_pile(sheets), x, y, size)


def wall_clock(x, y, hour):
    hands = line("M0 0V-28", INK, 5) + place(line("M0 0V-19", RED.dark, 6), turn=30 * hour)
    return place(solid(oval(0, 0, 44, 44), BLUE, 4, 2, 3) + circle(0, -1, 35, SNOW) + hands, x, y)


def mug():
    return place(pieces.cup(), -70, -90, 1.5, -60)


def first_coffee():
    milo = someone(folk.MILO, 170, 340, 0.38, "happy", True, left=(50, 20), prop=mug())
    return (
        wall_clock(340, 76, 9)
        + milo
        + pile(548, 330, 17, 1.2)
        + someone(folk.HUGO, 450, 340, 0.36, "happy", left=(-40, -40))
    )


def memos_march():
    team = someone(folk.IDA, 70, 330, 0.33, "keen", True) + someone(folk.MILO, 180, 348, 0.35, "wow", True, **CHEER)
    return (
        team
        + work("memo", 540, 290, 1.1)
        + work("phone", 450, 318, 1.3)
        + work("memo", 560, 350, 1.4)
        + work("memo", 340, 346, 1.4)
    )


def reply_to_all():
    screen = solid(box(90, 96, 230, 160, 16), things.STEEL, 6, 0, 4) + rect(104, 110, 202, 126, 8, SKY)
    table = (
        solid(box(40, 262, 340, 34, 8), CARD, 8, 3, 4)
        + rect(70, 296, 20, 70, 0, CARD.dark)
        + rect(330, 296, 20, 70, 0, CARD.dark)
    )
    copies = "".join(place(things.envelope(), 116 + 62 * (i % 3), 114 + 58 * (i // 3), 0.56) for i in range(6))
    return table + screen + copies + someone(folk.QUENTIN, 470, 344, 0.38, "happy", right=(80, 10))


def inbox_bursts():
    team = someone(folk.NORA, 70, 336, 0.33, "wow", True) + someone(folk.FINN, 170, 350, 0.34, "wow", True, **CHEER)
    mails = "".join(
        place(WORKS["mail"].pose(x % 5 / 5, "shout", lean=-10), x, y, 1.15)
        for x, y in ((320, 170), (450, 140), (560, 200), (440, 262))
    )
    return team + mails + work("reminder", 320, 346) + work("reminder", 556, 352)


def nearly_weekend():
    team = someone(folk.OTTO, 90, 340, 0.34, "happy") + someone(folk.IDA, 210, 346, 0.34, "happy", **CHEER)
    return (
        wall_clock(340, 76, 4.9)
        + team
        + work("urgent", 548, 340, 1.3, "grumpy")
        + someone(folk.GRETA, 440, 344, 0.33, "keen", right=(120, 20))
    )


def printer_wakes():
    team = someone(folk.WATTS, 66, 330, 0.31, "happy", True) + someone(
        folk.MILO, 160, 350, 0.32, "keen", True, left=(70, 60)
    )
    return team + work("printer", 450, 346, 1.8) + work("urgent", 280, 350, 1)


def all_done():
    def beaten(name, x, y, lean):
        return place(WORKS[name].pose(0, "beaten", lean=lean, squash=0.8), x, y, 1.15)

    behind = beaten("printer", 306, 320, 6) + beaten("report", 130, 330, -18) + beaten("phone", 480, 330, 20)
    before = beaten("memo", 210, 356, -30) + beaten("urgent", 400, 358, 24)
    return behind + before + place(centred(things.tick(), 130), 306, 84)


def party():
    ball = line("M306 0V20", SNOW, 3) + place(things.mirror_ball(), 266, 8, 0.8)
    confetti = "".join(rect(i * 83 % W, i * 47 % 150, 12, 7, 2, PIECES[i % 6].base) for i in range(1, 26))
    team = (folk.OTTO, folk.IDA, folk.MILO, folk.NORA, folk.FINN, folk.WATTS)
    return (
        confetti
        + ball
        + "".join(
            someone(look, 60 + 98 * i, 338 + 12 * (i % 2), 0.29, "happy", i < 3, **CHEER) for i, look in enumerate(team)
        )
    )


comic("webtoon/battle_monday", (MORNING, first_coffee), (ALARM, memos_march))
comic("webtoon/battle_wednesday", (MORNING, reply_to_all), (ALARM, inbox_bursts))
comic("webtoon/battle_friday", (EVENING, nearly_weekend), (ALARM, printer_wakes))
comic("webtoon/battle_weekend", (EVENING, all_done), (NIGHT, party))
