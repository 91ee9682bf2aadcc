"""The game's two films, each in three languages: the town and its team at the first start, and Milo's way to work."""
from builder import sounds
from builder.film import HEIGHT, WIDTH, Actor, films
from builder.texts import in_language
from kit import people as folk
from kit import scenery as town
from kit import things
from kit.style import *
from kit.tableau import *
from kit import pieces
from pictures.start import logos
from pictures.story import comics

LANGUAGES = {"en": "_en", "ko": "", "jp": "_jp"}
GROUND, LONG = 540, 2200  # of the streets that the camera goes along


def actor(drawings, w, h, start, end, hop=0, beat=0.22, **tracks):
    drawings = [drawings] if isinstance(drawings, str) else drawings
    return Actor(tuple(svg(w, h, one) for one in drawings), (w, h), start, end, tracks, hop, beat)


def backdrop(drawing, start, end, **tracks):
    """Comes over what was there before."""
    return actor(drawing, WIDTH, HEIGHT, start, end, alpha=[(start, 0), (start + 0.3, 1)], **tracks)


def pop(at, size=1):
    return [(at, 0), (at + 0.2, 1.15 * size), (at + 0.32, size)]


def subtitle(name, language, start, end):
    fades = [(start, 0), (start + 0.3, 1), (end - 0.3, 1), (end, 0)]
    drawn = words(in_language(f"film_{name}", language), WIDTH / 2, 62, 42, language)
    return actor(drawn, WIDTH, 90, start, end, y=660, alpha=fades)


def subtitles(lines, language):
    return [subtitle(name, language, *times) for name, *times in lines]


def person(look, moods_and_poses, start, end, turned=False, **more):
    frames = [
        tag(
            "g",
            folk.person(look, mood, **pose),
            transform=f"translate(150 380) scale({-0.44 if turned else 0.44} 0.44)",
        )
        for mood, pose in moods_and_poses
    ]
    return actor(frames, 300, 400, start, end, **more)


def panning(x, start, end):
    """Of what stands at x in a long street."""
    return [(start, x), (end, x - (LONG - WIDTH), "line")]


def lamps_come_on(end):
    posts = range(330, LONG - 200, 300)
    street = dusk(houses(LONG, GROUND) + pavement(LONG, HEIGHT, GROUND), 0.55)
    street += dusk("".join(town.lamp(x, GROUND + 50, 1.3) for x in posts), 0.35)
    light = ellipse(220, 476, 170, 30, WARM, opacity=0.4) + glow(220, 220, 220) + glow(220, 220, 50, 1, "#FFFFFF")
    return [
        actor(
            night_sky(WIDTH, HEIGHT) + glow(1060, 120, 130, 0.5) + circle(1060, 120, 42, "#FFF6D6"),
            WIDTH,
            HEIGHT,
            0,
            end,
        ),
        actor(street, LONG, HEIGHT, 0, end, x=panning(LONG / 2, 0, end)),
        *(
            actor(light, 440, 520, 0, end, x=panning(x, 0, end), y=380, alpha=[(0.5 + k * 0.5, 0), (0.7 + k * 0.5, 1)])
            for k, x in enumerate(posts)
        ),
    ]


def three_in_a_row(start, end):
    """Two pieces change places, and three cups become a bulb."""
    cup, clock, plant, diary, mouse = pieces.cup, pieces.clock, pieces.plant, pieces.diary, pieces.mouse
    rows = (plant, diary, cup, clock, mouse), (mouse, cup, clock, cup, plant), (diary, plant, mouse, diary, clock)
    swap, burst = start + 1.4, start + 2.1
    swapped = {(2, 0): 1, (2, 1): 0}
    tray = board(270, 80, 740, 480, 44, edge=10) + inset(300, 108, 680, 420, 26)
    made = [backdrop(town.sky(WIDTH, HEIGHT) + town.rays(640, 320, 900, 16) + tray, start, end)]
    for r, row in enumerate(rows):
        for c, piece in enumerate(row):
            lands, to = start + 0.5 + c * 0.07 + (2 - r) * 0.1, swapped.get((c, r), r)
            y = [(lands - 0.35, -90), (lands, 185 + 133 * r), (swap, 185 + 133 * r), (swap + 0.35, 185 + 133 * to)]
            size = [(burst - 0.2, 1), (burst, 1.3), (burst + 0.15, 0)] if piece is cup else 1
            made.append(actor(place(piece(), 0, 0, 1.2), 125, 125, start, end, x=374 + 133 * c, y=y, size=size))
    for k in range(8):
        x, y = 640 + (k % 4 - 1.5) * 300, 318 + (k // 4 - 0.5) * 460
        flies = dict(x=[(burst, 640), (end, x)], y=[(burst, 318), (end, y)], turn=[(burst, 0), (end, 200)])
        made.append(actor(place(things.star(), 0, 0, 0.8), 80, 80, burst, end, **flies))
    return [*made, actor(bulb(350, 340, 1.8), 700, 700, burst, end, y=318, size=pop(burst + 0.05))]


def name_of_the_game(language, start, end):
    name = {"en": logos.latin, "ko": logos.hangul, "jp": logos.kana}[language]
    return actor(place(name(), 0, 0, 0.66), 594, 264, start, end, y=140, size=pop(start))


def the_team(start, end):
    morning = town.sky(WIDTH, HEIGHT) + town.cloud(90, 110, 190) + town.cloud(1040, 80, 160)
    made = [backdrop(morning + houses(WIDTH, 470, 0.85) + pavement(WIDTH, HEIGHT, 470), start, end)]
    team = (folk.OTTO, 150), (folk.FINN, 1130), (folk.NORA, 345), (folk.LENA, 935), (folk.IDA, 740), (folk.MILO, 540)
    for k, (look, x) in enumerate(team):
        comes = start + 0.3 + k * 0.16
        frames = ("happy", CHEERS | dict(legs=(-10, 10))), ("happy", dict(left=(-60, 0), right=(60, 0)))
        rises = [(comes, 960), (comes + 0.35, 440)]
        made.append(person(look, frames, comes, end, x < WIDTH / 2, hop=22, beat=0.42, x=x, y=rises))
    return made


def first_start():
    scenes = [*lamps_come_on(4.5), *three_in_a_row(4.2, 7.9), *the_team(7.6, 12)]
    lines = ("town", 0.4, 4.1), ("work", 4.5, 7.5), ("team", 7.9, 11)
    words = [[name_of_the_game(language, 9.2, 12), *subtitles(lines, language)] for language in LANGUAGES]
    return 12, scenes, words, "BGM_KingOfPuzzle"


def bedroom():
    walls = place(comics.room("#C9D7F2", "#B58CC9", 220) + comics.view(44, 34, 96, 84, night_sky(120, 110)), 0, 0, 2.5)
    moon = glow(170, 140, 70, 0.6) + circle(170, 140, 26, "#FFF6D6")
    rug = ellipse(600, 606, 290, 48, "#F9BEC6") + ellipse(600, 606, 250, 36, "none", stroke="#FFFFFF", stroke_width=5)
    bed = (
        solid(box(14, 380, 34, 216, 14), things.BROWN, 6)
        + solid(box(30, 510, 350, 62, 14), things.BROWN, 8)
        + solid(box(50, 444, 116, 66, 28), things.WHITE, 8)
        + solid(box(130, 456, 246, 84, 26), BLUE, 10)
        + solid(box(360, 450, 30, 146, 12), things.BROWN, 6)
    )
    frame = solid(box(690, 70, 130, 160, 10), WOOD, 4) + rect(702, 82, 106, 132, 4, "#40308F") + bulb(755, 130, 0.62)
    books = "".join(solid(box(1010 + k * 30, 118 + k % 3 * 9, 28, 82 - k % 3 * 9, 4), PIECES[k], 3) for k in range(4))
    shelf = books + place(pieces.plant(), 1140, 110, 0.92) + solid(box(980, 198, 270, 20, 8), WOOD, 5)
    drawers = "".join(solid(box(1002, y, 206, 50, 8), WOOD, 4) + circle(1105, y + 23, 7, WOOD.line) for y in (470, 528))
    chest = solid(box(984, 452, 242, 144, 12), things.BROWN, 8) + drawers
    on_it = table_lamp(1150, 454, 1.4, GREEN, lit=True) + place(pieces.clock(), 1000, 372, 0.84)
    return walls + moon + rug + bed + frame + shelf + chest + on_it


def the_letter(end):
    return [
        actor(bedroom(), WIDTH, HEIGHT, 0, end),
        person(folk.MILO, [("calm", {})], 0, 1, True, x=560, y=420),
        person(folk.MILO, [("wow", {})], 1, 1.7, True, x=560, y=420),
        person(folk.MILO, [("happy", CHEERS | dict(legs=(-16, 16)))], 1.7, end, True, hop=60, beat=0.4, x=560, y=420),
        actor(
            place(things.envelope(), 0, 0, 2) + bulb(100, 104, 0.3),
            *(200, 200, 0, end),
            x=[(0.2, 1400), (1, 800)],
            y=[(0.2, 60), (1, 340)],
            turn=[(0.2, 200), (1, -8)],
        ),
    ]


def the_way(start, end):
    arrives = end - 2.3
    sign = solid(box(-86, -128, 172, 44, 12), BLUE, 5) + words("LUMO", 0, -96, 30, edge=BLUE.line)
    firm = place(town.office(0, 0, 300, 3, 4, STONE, sign=sign), LONG - 380, GROUND + 6, 1.5)
    street = dusk(houses(LONG - 900, GROUND) + pavement(LONG, HEIGHT, GROUND) + firm, 0.3)
    street += "".join(town.lamp(x, GROUND + 20, 1.2) + glow(x, GROUND - 210, 130) for x in range(240, LONG - 600, 450))
    runs = [("happy", dict(left=(-1.6 * far, 0), right=(1.6 * far, 0), legs=(-far, far), tilt=5)) for far in (34, 4)]
    return [
        backdrop(town.sky(WIDTH, HEIGHT, "#4A4796", "#FFB884") + town.sun(200, 430, 46), start, end),
        actor(
            street, LONG, HEIGHT, start, end, x=panning(LONG / 2, start, arrives), alpha=[(start, 0), (start + 0.3, 1)]
        ),
        actor(
            animal(folk.MOCHI, 90, 190, 0.36, "sigh"),
            180,
            200,
            start,
            end,
            x=panning(LONG - 150, start, arrives),
            y=500,
        ),
        person(
            folk.MILO, runs, start, arrives, True, hop=26, beat=0.17, x=[(start, -120), (arrives, 600, "line")], y=430
        ),
        person(folk.MILO, [("keen", dict(left=(-110, 0), tilt=-6))], arrives, end, True, x=600, y=430),
    ]


def first_day():
    lines = ("letter", 0.5, 3.3), ("early", 3.7, 6.6), ("there", 6.9, 9)
    words = [subtitles(lines, language) for language in LANGUAGES]
    return 9, [*the_letter(3.7), *the_way(3.4, 9)], words, "BGM_GoingToWork"


def add_films(pack, source):
    for name, script in ("intro/intro_new", first_start), ("movie/intro", first_day):
        seconds, shared, versions, music = script()
        score = (source / f"sounds/music/{music}.txt").read_text("utf-8")
        files = [f"res/{name}{ending}.mp4" for ending in LANGUAGES.values()]
        pack.add_together(files, films, seconds, shared, versions, *sounds.job(sounds.music, score))
