"""Small comics for the waiting time; files/image_subtitle.xml has their words."""
from kit import people as folk
from kit import scenery as town
from kit import things
from kit import pieces
from kit.style import *
from kit.tableau import animal

W, H = 516, 395
WALL = Tone("#FFF3D6", "#FCE3B4", "#E8C688", "#7A4520")


def someone(look, x, y, size, mood="calm", turned=False, **pose):
    return tag(
        "g", folk.person(look, mood, **pose), transform=f"translate({x} {y}) scale({-size if turned else size} {size})"
    )


def room(wall, floor, low=300):
    stripes = "".join(rect(x, 0, 22, low, 0, "#FFFFFF", opacity=0.22) for x in range(8, W, 56))
    return (
        rect(0, 0, W, H, 0, wall)
        + stripes
        + rect(0, low, W, H - low, 0, floor)
        + rect(0, low - 9, W, 11, 0, "#FFFFFF", opacity=0.75)
    )


def view(x, y, w, h, outside):
    """A window, and what one sees through it."""
    glass = inside(rect(x, y, w, h, 8), place(outside, x, y))
    return (
        rect(x - 8, y - 8, w + 16, h + 16, 12, WALL.line)
        + rect(x - 4, y - 4, w + 8, h + 8, 9, "#FFFFFF")
        + glass
        + line(f"M{x + w / 2} {y}V{y + h}M{x} {y + h / 2}H{x + w}", "#FFFFFF", 6)
    )


def desk(x, y, w):
    wood = folk.Tone("#E9B47C", "#CB8A4E", "#9C6230", "#5E3613")
    return (
        solid(box(x + 14, y + 8, 20, 150, 4), wood, 0, 0, 3.5)
        + solid(box(x + w - 34, y + 8, 20, 150, 4), wood, 0, 0, 3.5)
        + solid(box(x, y, w, 26, 8), wood, 7, 3, 3.5)
    )


def ringing(x, y, r, colour=INK):
    arcs = f"M{x - r} {y - r * 0.5}Q{x - r * 1.25} {y} {x - r} {y + r * 0.5}M{x + r} {y - r * 0.5}Q{x + r * 1.25} {y} {x + r} {y + r * 0.5}"
    return line(arcs, colour, 5) + place(line(arcs, colour, 5), x * -0.22, y * -0.22, 1.22)


def thought(x, y, w, h, inner, tail=1):
    dots = "".join(
        circle(x + w / 2 + tail * dx, y + h + dy, r, INK)
        + circle(x + w / 2 + tail * dx, y + h + dy, r - 3.5, "#FFFFFF")
        for dx, dy, r in ((26, 13, 11), (42, 33, 7))
    )
    return dots + rect(x, y, w, h, h * 0.46, INK) + rect(x + 4, y + 4, w - 8, h - 8, h * 0.42, "#FFFFFF") + inner


@picture("loading_webtoon/loading_webtoon01", W, H)
def monday():
    """The alarm rings, and nobody hears it."""
    morning = town.sky(300, 240, "#FFB884", "#FFE9B8") + town.sun(60, 84, 22) + rect(0, 92, 300, 80, 0, "#8CCB7C")
    bed = solid(box(130, 292, 420, 90, 16), things.BROWN, 8, 3, 4) + solid(
        box(112, 196, 34, 190, 12), things.BROWN, 6, 3, 4
    )
    pillow = solid(box(146, 228, 168, 74, 32), things.WHITE, 8, 3, 4)
    sleeper = place(folk.head(folk.MILO) + folk.face(folk.MILO, "asleep") + folk.hair(folk.MILO), 282, 300, 0.42, -66)
    cover = solid("M280 262C340 236 470 238 560 262V360H262Q256 300 280 262Z", BLUE, 0, 4, 4) + solid(
        "M270 268C330 244 350 250 372 254V352H258Q252 304 270 268Z", things.WHITE, 0, 4, 4
    )
    stand = solid(box(10, 300, 86, 100, 8), things.BROWN, 0, 3, 4)
    noise = place(pieces.clock(), 2, 208, 0.94, -8) + line("M20 196L10 180M52 190V170M84 196L96 180", RED.base, 6)
    snore = "".join(
        line(f"M{x} {y}h{s}L{x} {y + s}h{s}", "#5B6FB5", s * 0.26)
        for x, y, s in ((330, 186, 20), (366, 146, 27), (412, 96, 36))
    )
    return (
        room("#C9D7F2", "#B58CC9")
        + view(168, 34, 120, 120, morning)
        + bed
        + pillow
        + sleeper
        + cover
        + stand
        + noise
        + snore
    )


@picture("loading_webtoon/loading_webtoon02", W, H)
def coffee():
    """Work can wait; the cup can't."""
    pile = "".join(
        solid(box(352 - k % 2 * 7, 216 - k * 15, 108, 16, 4), tone, 3, 1, 3)
        for k, tone in enumerate((GREEN, YELLOW, RED, BLUE, PURPLE, ORANGE))
    )
    screen = (
        solid(box(24, 148, 116, 84, 8), folk.NAVY, 5, 3, 3.5)
        + rect(33, 157, 98, 62, 4, "#BFE9FB")
        + line("M46 176H112M46 192H92", "#FFFFFF", 7)
        + rect(70, 232, 24, 14, 0, folk.NAVY.line)
    )
    drinker = someone(folk.LENA, 242, 420, 0.5, "happy", left=(40, 0), right=(-40, 0))
    mug = place(pieces.cup(), 196, 240, 0.92)
    wish = thought(328, 24, 118, 84, place(things.heart(), 358, 36, 0.6), -1)
    return room("#FFD9A8", "#D99A66") + desk(-10, 244, 540) + pile + screen + drinker + mug + wish


@picture("loading_webtoon/loading_webtoon03", W, H)
def memo():
    """Everybody looks for it; the dog has it."""
    page = solid(box(-28, -36, 56, 72, 5), Tone("#FFFFFF", "#FFFDF4", "#D9CDB2", "#8A7A5C"), 4, 0, 3) + line(
        "M-16 -16H16M-16 0H16M-16 16H4", "#C9BBA0", 5
    )
    flying = "".join(
        place(page, x, y, s, turn)
        for x, y, s, turn in (
            (58, 60, 0.9, -22),
            (168, 38, 0.7, 12),
            (296, 62, 0.85, 28),
            (438, 44, 0.8, -14),
            (30, 190, 0.7, 16),
        )
    )
    seeker = someone(folk.OTTO, 172, 424, 0.47, "wow", left=(-130, 0), right=(130, 0))
    hound = animal(folk.WAFFLE, 396, 384, 0.44, "happy") + place(page, 362, 322, 0.8, 70)
    return room("#BFE8DA", "#7FB59C") + town.rays(172, 200, 600, 18, "#FFFFFF", 0.25) + flying + seeker + hound


@picture("loading_webtoon/loading_webtoon04", W, H)
def home():
    """Six o'clock, and the office is empty."""
    evening = town.sky(W, H, "#7C6BD6", "#FFC79E") + town.sun(420, 240, 34)
    house = place(town.office(0, 0, 220, 3, 3, STONE), 116, 316, 1)
    big = (
        solid(oval(116, 56, 46, 46), BLUE, 0)
        + circle(116, 56, 37, "#FFFFFF")
        + line("M116 28V76", INK, 6)
        + circle(116, 56, 6, RED.base)
    )
    ground = rect(0, 312, W, 90, 0, "#8E82B8") + rect(0, 310, W, 6, 0, "#C9BFE6")
    dust = "".join(
        circle(x, y, r, "#E9E2F7", opacity=0.9)
        for x, y, r in ((246, 372, 15), (224, 364, 11), (268, 380, 10), (392, 374, 12), (374, 366, 8))
    )
    runners = someone(
        folk.IDA, 296, 378, 0.32, "happy", True, left=(-60, 0), right=(64, 0), tilt=6, legs=(-38, 40)
    ) + someone(folk.FINN, 440, 376, 0.32, "happy", True, left=(-118, 0), right=(60, 0), tilt=6, legs=(-30, 36))
    speed = line("M186 282H236M170 316H230M350 296H390", "#FFFFFF", 6, opacity=0.8)
    return evening + house + big + ground + dust + speed + runners


@picture("loading_webtoon/loading_webtoon05", W, H)
def big_order():
    """More parcels than people."""
    card = Tone("#F3CFA0", "#DDA869", "#B07A3E", "#6E4213")

    def parcel(x, y, w, h):
        return (
            solid(box(x, y, w, h, 6), card, 5, 3, 3.5)
            + rect(x + w / 2 - 9, y + 3, 18, h - 6, 0, "#F7E3BE")
            + rect(x + w - 30, y + h - 28, 20, 14, 2, "#FFFFFF")
        )

    pile = "".join(
        parcel(*spot)
        for spot in (
            (300, 268, 110, 90),
            (404, 278, 104, 80),
            (318, 186, 96, 84),
            (412, 200, 86, 80),
            (350, 108, 90, 80),
        )
    )
    return (
        room("#F9C8B4", "#B9785E")
        + pile
        + someone(folk.NORA, 246, 388, 0.38, "wow", left=(-120, 0), right=(120, 0))
        + someone(folk.OTTO, 86, 388, 0.38, "happy", True, left=(50, 0), right=(-50, 0))
        + parcel(50, 272, 76, 58)
    )


@picture("loading_webtoon/loading_webtoon06", W, H)
def party():
    """The office dances."""
    beams = town.rays(258, 70, 640, 12, "#FFE9A0", 0.3)
    cord = "M0 30Q129 96 258 30Q387 96 516 30"
    spots = [(x, 30 + 66 * t * (1 - t) * 2) for x in range(20, 500, 50) for t in [x % 258 / 258]]
    flags = line(cord, "#FFFFFF", 4) + "".join(
        path(f"M{x - 15} {y:.0f}h30l-15 30Z", PIECES[k % 6].base) for k, (x, y) in enumerate(spots)
    )
    crew = (
        (folk.FINN, 68, 384, True),
        (folk.LENA, 192, 356, True),
        (folk.MILO, 318, 356, False),
        (folk.IDA, 432, 384, False),
    )
    dancers = "".join(
        someone(look, x, y, 0.3, "happy", turned, left=(-126, 0), right=(126, 0), tilt=6, legs=(-8, 8))
        for look, x, y, turned in crew
    )
    bits = "".join(
        rect(
            x * 37 % 516,
            x * 53 % 300,
            9,
            9,
            2,
            PIECES[x % 6].base,
            transform=f"rotate({x * 31} {x * 37 % 516} {x * 53 % 300})",
        )
        for x in range(1, 34)
    )
    return (
        room("#7A5BC7", "#4C3A8F")
        + beams
        + flags
        + bits
        + place(things.mirror_ball(), 206, 26, 1.04)
        + dancers
        + place(things.popcorn(), 222, 318, 0.7)
    )


@picture("ui/loding_page_frame_36_6_36", 540, 427)
def page_frame():
    """The page shows through: 516 x 395 at (12, 12) from above."""
    hole = "M12 24Q12 12 24 12H516Q528 12 528 24V395Q528 407 516 407H24Q12 407 12 395Z"
    outer = box(1, 1, 538, 425, 22)
    edge = box(4, 4, 532, 412, 19)
    return (
        path(outer + hole, WOOD.line, fill_rule="evenodd")
        + path(box(3, 3, 534, 421, 20) + hole, WOOD.dark, fill_rule="evenodd")
        + path(edge + hole, PAPER, fill_rule="evenodd")
        + line(hole, WOOD.line, 3.5)
    )


@picture("ui/loding_page_bg_512_512", 512, 512)
def pattern():
    """Repeats on all sides: faint things of the office on paper."""
    out = rect(0, 0, 512, 512, 0, "#F9DFA9")
    marks = (
        things.star_shape(0, 0, 30),
        things.HEART,
        "M-24 -20H16V14Q16 26 4 26H-12Q-24 26 -24 14ZM16 -10Q34 -10 32 4T14 12",
        box(-24, -30, 48, 60, 8),
    )
    for k in range(16):
        x, y = k % 4 * 128 + (64 if k // 4 % 2 else 0), k // 4 * 128 + 64
        for dx in (0, 512):
            mark = path(marks[(k + k // 4) % 4], "#F3D08C")
            size, shift = (0.56, -28) if (k + k // 4) % 4 == 1 else (1, 0)
            out += place(place(mark, shift, shift, size), x - dx if dx and x else x + dx, y, 1, -14)
    return out


@picture("ui/loding_page_repeat", 160, 160)
def turning():
    """A ring that turns while something loads."""
    dots = "".join(
        place(
            circle(0, -58, 7 + k * 0.9, mix("#FFFFFF", ORANGE.base, k / 9), stroke=ORANGE.line, stroke_width=3),
            80,
            80,
            1,
            k * 36,
        )
        for k in range(10)
    )
    return dots


@picture("ui/loding_page_text", 104, 104)
def coffee_break():
    """Stands in the middle of the ring."""
    return place(pieces.cup(), 7, 8, 0.86)


@picture("main/Gauge_main01", 16, 9)
def gauge_ground():
    return rect(0, 0, 16, 9, 0, "#2B1A0E", opacity=0.55)


@picture("main/Gauge_main02", 16, 9)
def gauge():
    return rect(0, 0, 16, 9, 0, down("#FFE58A", ORANGE.base))
