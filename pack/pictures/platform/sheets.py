"""What the desktop's stand-in sheets show: signs, little scenes, medals and faces. None is a real firm's sign."""
from kit import people as folk
from kit import scenery as town
from kit import things
from kit.style import *
from pictures.common.icons import faded
from kit import pieces

WIDE, HIGH = 430, 330  # of a little scene


def bubble(tone=things.WHITE, dots=GREEN.dark):
    shape = "M28 14H72Q94 14 94 36V50Q94 72 72 72H46L24 92L27 72Q6 70 6 50V36Q6 14 28 14Z"
    return solid(shape, tone, 5) + "".join(circle(x, 42, 6, dots) for x in (31, 50, 69))


def badge(name, size, thing, share=0.68, ground="#FFFFFF"):
    """A thing on a disc."""

    @picture(f"device/{name}", size, size)
    def draw():
        margin = size * (1 - share) / 2
        return circle(size / 2, size / 2, size / 2 - 1, ground) + place(thing(), margin, margin, size * share / 100)


badge("sign_video", 88, things.clapper)
badge("sign_store", 88, things.cart)
badge("sign_games", 88, things.trophy)
badge("sign_community", 88, lambda: bubble(GREEN, "#FFFFFF"))
badge("close", 84, things.cross, 0.6, "#281E1CAA")
badge("board_0", 104, things.plain_star)
badge("board_1", 104, things.book)

MEDALS = (pieces.clock, lambda: place(town.shop(0, 0, 0.42, RED, 6), 50, 91), things.heart, things.book, things.crown)
for number, medal in enumerate(MEDALS):
    badge(f"medal_{number}", 92, medal, 0.72, YELLOW.light)
    badge(f"medal_{number}_locked", 92, faded(medal), 0.72, "#E6D8BF")


# Little scenes: somebody from the waist up, and what it is about


def half(look, x, mood, left=(-14, 0), right=(16, 0), tilt=0, turned=False, size=0.5, y=400):
    figure = folk.person(look, mood, left, right, tilt)
    return group(figure, transform=f"translate({x} {y}) scale({-size if turned else size} {size})")


def sparkles(*spots):
    return "".join(path(things.star_shape(x, y, r, 0.36, 4, 2), "#FFFFFF") for x, y, r in spots)


def scene(name, tone):
    def keep(draw):
        @picture(f"device/{name}", WIDE, HIGH)
        def framed():
            light, deep = mix(tone.light, "#FFFFFF", 0.65), mix(tone.light, "#FFFFFF", 0.15)
            ground = rect(0, 0, WIDE, HIGH, 0, down(deep, light)) + town.rays(WIDE * 0.7, HIGH * 0.45, 420, 12)
            return inside(rect(0, 0, WIDE, HIGH, 28), ground + draw())

    return keep


@scene("games", BLUE)
def games():
    prize = place(things.trophy(), 246, 66, 1.6, 6) + sparkles((252, 56, 18), (402, 96, 14), (386, 244, 18))
    return half(folk.MILO, 130, "happy", (-118, 0), (24, 0), -4, True) + prize


@scene("store", ORANGE)
def store():
    coins = place(things.coin(), 236, 226, 0.62, -12) + place(things.coin(), 346, 240, 0.5, 14)
    goods = place(things.gift(), 250, 72, 1.55, 5) + sparkles((250, 60, 16), (404, 70, 14))
    return half(folk.IDA, 134, "happy", (-118, 0), (20, 0), -3, True) + goods + coins


@scene("leave", PURPLE)
def leave():
    waiting = place(things.gift(GREEN), 256, 140, 1.4, 4) + place(things.watch(), 310, 34, 0.9, 10)
    return half(folk.FINN, 130, "sad", tilt=5, turned=True) + waiting


@scene("community", GREEN)
def community():
    talk = place(bubble(), 168, 14, 0.98)
    return (
        half(folk.LENA, 98, "happy", turned=True, size=0.43, y=404)
        + half(folk.OTTO, 334, "calm", size=0.43, y=404)
        + talk
    )


@scene("article", GREEN)
def article():
    lines = line("M20 74H126M20 98H126M20 122H126M20 146H84", "#C9BBA0", 8)
    page = solid(box(0, 0, 146, 180, 10), things.WHITE, 5) + rect(16, 20, 114, 32, 8, GREEN.base) + lines
    return half(folk.ADA, 128, "calm", (-100, 0), turned=True) + place(page, 262, 62, 1, 6)


def writer(number, look, tone):
    @picture(f"device/writer_{number}", 152, 152)
    def draw():
        disc = circle(76, 76, 75, mix(tone.light, "#FFFFFF", 0.4))
        return inside(disc, disc + half(look, 76, "happy", turned=True, size=0.27, y=218))


for number, (look, tone) in enumerate(((folk.MILO, BLUE), (folk.IDA, YELLOW), (folk.OTTO, GREEN))):
    writer(number, look, tone)
