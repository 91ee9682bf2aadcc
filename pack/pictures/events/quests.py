"""The window of quests and achievements: tabs, cards, and an icon for each thing that a quest can ask for."""
from kit import beasts, emblems, people, things
from kit.style import *
from pictures.common import icons, windows
from pictures.common.plates import GOLDEN, LEAFY, NAVY
from kit import pieces
from pictures.puzzle import obstacles
from pictures.shop.rewards import halo, shirt, some_coins, sparkle

CARD = 278, 538


def card(face, rim, light):
    rays = inside(path(box(10, 10, 258, 190, 22)), halo(139, 108, 130, light, 14))
    return board(2, 2, 274, 534, 30, face, rim, 7, 7) + rays


@picture("ui/Board_N_H01", *CARD)
def open_card():
    return card(CREAM, WOOD, "#FBE3B0")


@picture("ui/Board_N_H03", *CARD)
def crown_card():
    return card(GOLDEN, GOLD, "#FFD45E")


@picture("ui/Board_N_H02", *CARD)
def claimed_card():
    """Somebody stands at its foot, and speaks."""
    rays = inside(path(box(9, 9, 260, 513, 24)), halo(139, 450, 330, "#C4EA96", 16))
    tail = path("M112 274L139 312L166 274Z", "#FFFFFF", stroke=GREEN.dark, stroke_width=4, stroke_linejoin="round")
    balloon = rect(22, 98, 234, 180, 36, "#FFFFFF", stroke=GREEN.dark, stroke_width=4)
    mouth = path("M112 270H166L162 277H116Z", "#FFFFFF") + path("M116 275H162L139 307Z", "#FFFFFF")
    spots = (
        (222, 52, 17, YELLOW),
        (150, 40, 10, BLUE),
        (40, 340, 14, YELLOW),
        (238, 368, 12, RED),
        (244, 316, 8, BLUE),
    )
    confetti = "".join(sparkle(x, y, r, tone.base) for x, y, r, tone in spots)
    return board(2, 2, 274, 534, 30, LEAFY, GREEN, 7, 7) + rays + balloon + tail + mouth + confetti


@picture("ui/Board_N_G", 170, 40)
def count_plate():
    return rect(0, 0, 170, 40, 20, mix(NAVY, "#000000", 0.35)) + rect(2, 3, 166, 35, 18, NAVY)


@picture("ui/Icn_N_Change_A", 60, 60)
def change():
    arrow = line("M20 44A31 31 0 0 1 72 30", "#FFFFFF", 13) + path("M88 14V50H52Z", "#FFFFFF")
    return windows.round_button(60, BLUE, arrow + place(arrow, 100, 100, 1, 180), 0.62)


@picture("ui/title_achievements", 1000, 150)
def achievements_title():
    cups = place(things.trophy(), 76, 14, 0.86, -6) + place(things.trophy(), 840, 6, 0.86, 6)
    return windows.banner(1000, 150, PURPLE, 34) + cups


for _name, _tone in (("03", WOOD), ("04", ORANGE)):

    @picture(f"ui/tab_Achievements{_name}", 196, 260)
    def side_tab(tone=_tone):
        """Its right end lies under the board's edge."""
        return button(2, 2, 256, 256, 40, tone, 10, 110, False)


def calendar():
    rings = "".join(line(f"M{x} 6V22", things.STEEL.line, 8) for x in (32, 68))
    sheet = solid(box(8, 14, 84, 80, 14), things.WHITE, 5) + inside(
        path(box(8, 14, 84, 80, 14)), rect(0, 0, 100, 36, 0, RED.base)
    )
    return sheet + rings + place(things.tick(), 25, 38, 0.5)


def piece(draw):
    """Pieces of the board are 104 wide, things 100."""
    return lambda: place(draw(), -2, -2)


def pair(one, other):
    return lambda: place(one(), -8, 2, 0.72) + place(other(), 36, 26, 0.72)


def portrait(look):
    figure = place(people.person(look, "happy"), 50, 168, 0.23)
    return lambda: inside(circle(50, 50, 60), figure)


for _number, _thing in enumerate((calendar, things.trophy, things.rocket, emblems.house), 1):
    icons.show(f"icn_achievements0{_number}", 56, 56, _thing)
for _number, _thing in ((5, things.clipboard), (7, things.trophy)):
    icons.show(f"icn_achievements0{_number}", 120, 120, _thing)
    icons.show(f"icn_achievements0{_number + 1}", 120, 120, _thing, 0.8)

SUBJECTS = {
    BLUE: {
        "plant": piece(pieces.plant),
        "diary": piece(pieces.diary),
        "clock": piece(pieces.clock),
        "mouse": piece(pieces.mouse),
        "cup": piece(pieces.cup),
        "stages": things.star,
    },
    PURPLE: {
        "rocket": piece(obstacles.upward),
        "popcorn": things.popcorn,
        "shooting_star": things.shooting_star,
        "mirror_ball": things.mirror_ball,
        "combo": pair(things.popcorn, things.mirror_ball),
        "twin_rockets": pair(obstacles.upward, obstacles.sideward),
        "skill": things.bolt,
        "cascade": emblems.burst,
    },
    ORANGE: {
        "documents": piece(lambda: obstacles._stack(3)),
        "garbage": emblems.waste_basket,
        "turf": lambda: place(obstacles.turf(), 8, 8, 0.8),
        "off_work": piece(obstacles.off_work),
        "buried": lambda: place(obstacles.buried_short(), 2, 2, 0.44),
        "approval": piece(obstacles.signing),
        "cats": pair(obstacles.parcel, beasts.cat),
        "coffee": emblems.sponge,
    },
    GREEN: {
        "rent": icons.with_badge(emblems.house, things.coin),
        "cat_pat": icons.with_badge(beasts.cat, things.heart),
        "otto": portrait(people.OTTO),
        "vera": portrait(people.VERA),
        "watts": portrait(people.WATTS),
        "people": portrait(people.NORA),
        "stories": things.book,
        "buildings": emblems.house,
        "outfits": shirt,
        "fortune": emblems.crystal_ball,
    },
    RED: {
        "free_coins": icons.with_badge(things.cart, things.coin),
        "video": things.clapper,
        "shop_video": icons.with_badge(things.cart, things.play),
        "spend": some_coins,
        "ice": icons.cone,
        "hammer": things.hammer,
        "days": calendar,
        "crown": things.crown,
    },
}


def medal(tone, thing):
    ground = ball("#FFFFFF", mix(tone.light, "#FFFFFF", 0.45))
    rim = circle(80, 82, 74, tone.line) + circle(80, 80, 71, down(tone.light, tone.base))
    return rim + circle(80, 80, 65, tone.dark) + circle(80, 80, 63, ground) + place(thing(), 28, 28, 1.04)


for _tone, _subjects in SUBJECTS.items():
    for _name, _thing in _subjects.items():
        picture(f"ui/quest/{_name}", 160, 160)(lambda tone=_tone, thing=_thing: medal(tone, thing))

for _count in range(1, 7):

    @picture(f"ui/quest/rank_{_count}", 160, 176)
    def rank(count=_count):
        """Stars along a medal's lower rim."""
        star = place(things.plain_star(), -17, 52, 0.34)
        return "".join(place(star, 80, 88, 1, 26 * (i - (count - 1) / 2)) for i in range(count))
