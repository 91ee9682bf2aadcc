"""The main screen of the town: the player's profile, the icons at its sides, and the marks on them."""

from kit import things
from kit.style import *

BRONZE = Tone("#FFCFA3", "#DE8E4E", "#A85B26", "#6E3712")
TEAL = Tone("#9BF0E0", "#35C4B0", "#1D8F84", "#12635E")


@picture("ui/Icn_Store_BoundingBox", 8, 8)
def touch_area():
    """Gives a figure the size that it is touched in."""
    return ""


# The profile


@picture("ui/board_main_ui_profile", 238, 180)
def profile():
    """The portrait stands in the sky, the name below it."""
    frame = box(11, 10, 214, 124, 16)
    glow = circle(119, 96, 90, ball(("#FFFFFF", 0, 0.75), ("#FFFFFF", 1, 0), x=0.5, y=0.5, r=0.5))
    roofs = "".join(rect(8 + k * 32, 84 + k * 37 % 30, 26, 60, 4, "#FFFFFF", opacity=0.4) for k in range(7))
    sky = inside(path(frame), rect(0, 0, 238, 140, 0, down("#58BDF2", "#C6EEFF")) + glow + roofs)
    return board(1, 0, 236, 180, 26, CREAM, edge=6, lip=4) + sky + line(frame, RIM_DARK, 2.5)


@picture("ui/Icn_write", 60, 60)
def pencil():
    body = solid(box(-9, -18, 18, 33, 1), YELLOW, 0, 0, 2.5) + line("M-3 -16V13M3 -16V13", YELLOW.dark, 1.5)
    rubber = solid("M-9 -19V-25Q-9 -31 -3 -31H3Q9 -31 9 -25V-19Z", RED, 0, 1.5, 2.5)
    tip = solid("M-9 15H9L0 31Z", PAPERY, 0, 0, 2.5) + path("M-3.5 25H3.5L0 32Z", INK)
    return place(tip + body + rubber, 30, 30, 0.95, 42)


# Badges for the last season's rank: metal for the first three, then colours. Each tells the lowest rank that gets it.

BADGES = (
    (1, GOLD, RED),
    (2, STEEL, BLUE),
    (3, BRONZE, GREEN),
    (4, PURPLE, GOLD),
    (5, PURPLE, GOLD),
    (6, PURPLE, GOLD),
    (8, RED, GOLD),
    (10, RED, STEEL),
    (12, BLUE, GOLD),
    (16, BLUE, STEEL),
    (20, TEAL, STEEL),
    (25, GREEN, STEEL),
    (30, GREEN, BRONZE),
)


def badge(rank, metal, cloth):
    tail = solid("M22 42L12 70L23 67L29 76L38 48Z", cloth, 0, 0, 2.2)
    rosette = solid(things.star_shape(36, 36, 29, 0.86, 12, 3), metal, 4, 2, 2.4)
    well = circle(36, 35, 19.5, metal.dark) + circle(36, 36, 18, down(metal.base, metal.light))
    crown = place(things.crown(metal), 23, -1, 0.26) if rank <= 3 else ""
    number = lettering(str(rank), 36, 45 if rank < 10 else 43, 26 if rank < 10 else 21, metal.line)
    return place(tail + mirrored(tail, 72) + rosette + well + number, 0, 5) + crown


for _number, _badge in enumerate(BADGES, 1):
    picture(f"ui/Badge_back_{_number:02}", 72, 84)(lambda look=_badge: badge(*look))


# Icons at the sides. The time plate covers their lowest 28 pixels.


def tile(w, h, tone, top=0):
    """A cushion that a thing stands on."""
    rim = rect(2, top + 2, w - 4, h - top - 4, 36, RIM_DARK) + rect(4.5, top + 4.5, w - 9, h - top - 9, 33.5, PAPER)
    return rim + button(10, top + 10, w - 20, h - top - 20, 28, tone, 4, gloss=False)


def caption_band(w, y, tone):
    return rect(3, y, w - 6, 42, 14, tone.line) + rect(5.5, y + 2.5, w - 11, 37, 12, tone.dark)


def captioned_tile(tone, thing):
    """160 x 172, with a band for a word above the time plate."""
    return tile(160, 172, tone, 26) + place(thing, 27, 2, 1.06) + caption_band(160, 103, tone)


@picture("ui/main_eventiconback_64_12_64", 140, 122)
def event_ground():
    return tile(140, 122, TEAL)


@picture("ui/main_eventiconback01_84_14_84", 182, 182)
def event_halo():
    """Shines out from behind an event's ground."""
    return solid(things.star_shape(91, 91, 88, 0.84, 14, 5), YELLOW, 4) + circle(91, 89, 62, YELLOW.light, opacity=0.8)


@picture("ui/main_quest", 160, 172)
def quests():
    return captioned_tile(GREEN, things.clipboard())


@picture("ui/main_challenge", 160, 172)
def challenge():
    return captioned_tile(PURPLE, things.trophy())


@picture("ui/main_challenge01", 160, 172)
def challenge_result():
    return captioned_tile(BLUE, place(things.crown(), 3, 8, 0.94))


@picture("ui/Icn_hottime_banner", 160, 160)
def hot_time():
    """A fire burns in front of it."""
    ember = Tone("#D9577A", "#8F2D5C", "#6A1F48", "#45122F")
    glow = circle(80, 96, 62, ball(("#FFC763", 0, 0.9), ("#FF7A45", 0.5, 0.45), ("#FF7A45", 1, 0), x=0.5, y=0.5, r=0.5))
    sparks = "".join(place(things.plain_star(), x, y, size) for x, y, size in ((18, 34, 0.24), (118, 42, 0.2)))
    return tile(160, 160, ember, 14) + glow + sparks


# Marks


@picture("ui/icn_new_l", 64, 64)
def new_mark():
    rim = circle(32, 32, 31, RED.line) + circle(32, 32, 29, "#FFFFFF")
    letter = line("M32 19V35", "#FFFFFF", 8) + circle(32, 45, 4.6, "#FFFFFF")
    return rim + solid(oval(32, 32, 23.5, 23.5), RED, 4, 2, 1.5) + letter


@picture("ui/Icn_itemc03", 64, 64)
def coins_wait():
    return place(things.coin(), 20, 1, 0.42) + place(things.coin(), 1, 12, 0.51)


@picture("ui/main_storeicon_ing", 84, 36)
def sale_tag():
    return button(1, 1, 82, 34, 15, RED, 4, gloss=False)


@picture("ui/Board_P_mainicon_01", 170, 136)
def talk_ground():
    return board(1, 8, 168, 120, 34, CREAM, edge=5, lip=4) + place(things.coin(), 0, 0, 0.4)


@picture("ui/Board_P_mainicon_02", 40, 36)
def talk_tail():
    """Grows out of the right edge of the ground."""
    rim = path("M8 3L36 6L8 33Z", WOOD.base, stroke=WOOD.line, stroke_width=4, stroke_linejoin="round")
    return inside(rect(8, 0, 40, 36), rim) + path("M0 8L25 10L0 33Z", CREAM.base)
