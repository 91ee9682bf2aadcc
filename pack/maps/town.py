"""Writes the town's map, and the script that names its places: from the fields in town.txt and from centre.py."""
import re
from random import Random

from builder import sheets, store
from builder.tiled import Layer, Set, tmx
from kit.props import PROPS
from maps import centre
from maps.plan import LIVED_IN, Plan, cells

SIZE, FIELD = 200, 9  # cells along a side of the map, and of one field
FIRST_U, FIRST_V = 27, -21  # cell of the first letter
COLUMNS = 22  # of fields
SEEN_DEPTHS = range(100, 310)  # u + v: the player can't move the view beyond

FLAT_SETS = (
    Set("ground_big", 1, 576, 288, 4, 4),
    Set("ground", 17, 64, 32, 8, 4),
    Set("ground_far", 49, 2304, 288, 1, 1),
    Set("ground_high", 50, 576, 576, 1, 1),
)
GRASS, SLAB, WAY, FAR, HIGH, FIRST_PROP = 1, 18, 25, 49, 50, 51
GROUND = {"P": 2, "~": 4, "=": 5, "|": 6, "+": 7, "m": 8, "o": 9, "O": 10, "-": 11, "\\": 12, "z": 13}
HOUSES = {
    "T": "tower",
    "F": "flats",
    "D": "brick_house",
    "R": "red_cottage",
    "U": "blue_cottage",
    "V": "violet_cottage",
}
NO_LOTS = {*"=|+z-\\~oO", *HOUSES}  # for the houses of centre.py


def lanes(*where):
    return {(u, v) for u in range(FIELD) for v in where}


def turned(spots):
    return {(v, u) for u, v in spots}


PAVEMENTS, ALL = lanes(1, 7), lanes(*range(FIELD))
WAYS = {
    "=": PAVEMENTS,
    "|": turned(PAVEMENTS),
    "+": PAVEMENTS | turned(PAVEMENTS),
    "z": PAVEMENTS | cells(4, 1, 1, 7),
    "-": lanes(4),
    "\\": turned(lanes(4)),
    "P": ALL,
    "O": ALL,
}


def fields(text):
    rows = [line for line in text.splitlines() if line and not line.startswith("#")]
    for v, row in enumerate(rows):
        for u, letter in enumerate(row.ljust(COLUMNS, ".")):
            yield FIRST_U + FIELD * u, FIRST_V + FIELD * v, letter


def growth(letter, dice, lit):
    """Trees and small things of one field, as (u, v, prop). Low ones stand where people walk behind them."""
    if letter in "=z|":
        verge = [(1, 0, "bush"), (6, 0, "bush"), (2, 8, "bush"), (6, 8, "lamp" if lit else "bush")]
        return verge if letter != "|" else [(v, u, name) for u, v, name in verge]
    if letter == "t":
        spots = dice.sample([(u, v) for u in (1, 4, 7) for v in (1, 4, 7)], 5)
        return [(u, v, dice.choice(("tree", "tree", "pine", "pine", "bush"))) for u, v in spots]
    if letter in ".m":
        kinds = ("tree", "bush", "pine", "blossom") if letter == "." else ("bush", "bush", "blossom")
        return [(u, v, dice.choice(kinds)) for u, v in dice.sample([(1, 1), (7, 1), (4, 4), (1, 7), (7, 7)], 2)]
    if letter == "o":
        return [(1, 1, "pine"), (7, 1, "tree"), (8, 8, "bush")]
    if letter in "-\\":
        beside = [(7, 3, "lamp" if lit else "bush"), (dice.randrange(3, 8), 7, "bush")]
        return beside if letter == "-" else [(v, u, name) for u, v, name in beside]
    return []


def planned(text):
    plan, dice = Plan(), Random(11)
    centre.build(plan)
    for u, v, letter in fields(text):
        if letter in NO_LOTS and (hit := set(plan.houses) & cells(u, v, FIELD, FIELD)):
            raise ValueError(f"maps/centre.py puts a {plan.houses[hit.pop()]} on a '{letter}' of maps/town.txt")
    for u, v, letter in fields(text):
        plan.ways |= {(u + x, v + y) for x, y in WAYS.get(letter, ()) if u + x + v + y in SEEN_DEPTHS}
        if letter in HOUSES:
            plan.house(HOUSES[letter], u + 4, v + 4)
    plan.cuts = {depth for depth in plan.cuts if depth in SEEN_DEPTHS}
    for u, v, letter in fields(text):
        for x, y, name in growth(letter, dice, lit=(u + v) // FIELD % 2):
            if (u + x, v + y) not in plan.taken:
                plan.put(name, u + x, v + y)
    return plan


def ground(text):
    near, far = {}, {}
    for u, v, letter in fields(text):
        # A picture hangs at the cell below its left corner. Where the map ends, a neighbour's place reaches over.
        if v + 12 < 0:
            far[u + 13, v + 21] = HIGH
        elif u + 4 < SIZE:
            near[u + 4, v + 12] = GROUND.get(letter, GRASS)
        else:
            far[u - 5, v + 21] = FAR
    return near, far


def grid(tiles):
    rows = [[0] * SIZE for _ in range(SIZE)]
    for (u, v), number in tiles.items():
        if 0 <= u < SIZE and 0 <= v < SIZE:
            rows[v][u] = number
    return rows


def town_map(text, plan):
    numbers = {name: FIRST_PROP + k for k, name in enumerate(PROPS)}
    sets = [
        Set(name, numbers[name], p.width, p.height, 1, 1, {0: p.properties} if p.properties else {})
        for name, p in PROPS.items()
    ]
    near, far = ground(text)
    paths = dict.fromkeys(plan.paved, SLAB) | {cell: numbers[name] for cell, name in plan.lying.items()}
    flat = {"Near": near, "Far": far, "Paths": paths}
    layers = [Layer(f"Streets_0_0_{tag}", grid(tiles), flat=True) for tag, tiles in flat.items()]
    for own in plan.standing_layers():
        layers.append(
            Layer(own.name, grid({cell: numbers[name] for cell, name in own.tiles.items()}), own.flat, own.hidden)
        )
    lamplight = {cell for cell in plan.trodden() & LIVED_IN if cell not in plan.floors}
    layers.append(Layer("Lamplight_0_0", grid(dict.fromkeys(lamplight, numbers["clear"])), flat=True))
    depths = {own.name: own.depth for own in plan.own}
    for name, area in sorted(plan.touch_areas.items(), key=lambda entry: depths[entry[0].removesuffix("_Touch")]):
        layers.append(Layer(name, grid(dict.fromkeys(area, numbers["clear"])), flat=True))
    layers.append(Layer("LayerForPathFind", grid(dict.fromkeys(plan.walkable(), WAY)), hidden=True))
    return tmx("isometric", (64, 32), [*FLAT_SETS, *sets], layers, packed=True)


def opening_stories(source):
    """Building -> the story that opens it."""
    header, rows = sheets.joined(source / "data")["deco"]
    decos = [dict(zip(header.split(","), row.split(","))) for row in reversed(rows)]
    return {deco["building_set_id"]: int(deco["opened_episode"]) for deco in decos}


def lines_of_people(source):
    """How many each person has for a part of the day: town_milo_thought, town_milo_thought_2 ..."""
    counts = {}
    _, rows = sheets.joined(source / "data")["string"]
    for key in (row.partition(",")[0] for row in rows):
        if said := re.fullmatch(r"(town_[a-z]+_(?:morning|day|evening|thought))(?:_(\d+))?", key):
            first, number = said[1], int(said[2] or 1)
            if number != counts.get(first, 0) + 1:
                raise ValueError(f"{key}: the lines before it are missing")
            counts[first] = number
    return counts


def places_script(plan, stories, lines_by_key):
    lines = ["-- Written by the pack's builder, from maps/centre.py.", "PLACES = {"]
    for name, spots in plan.places.items():
        story = stories[plan.buildings[name]] if name in plan.buildings else 0
        lines.append(f'    {name} = {{name = "{name}", story = {story},')
        lines += [f'        {{x = {s.u}, y = {s.v}, look = {s.look}, kind = "{s.kind}"}},' for s in spots]
        lines.append("    },")
    place_of = {building: name for name, building in reversed(plan.buildings.items())}
    if nameless := stories.keys() - place_of.keys() - {""}:
        raise ValueError(f"plan.buildings in maps/centre.py names no place in {nameless}, which deco.csv has")
    lines += ["}", "PLACE_OF = { -- by building"]
    lines += [f'    {building} = "{name}",' for building, name in sorted(place_of.items())]
    lines += ["}", "OPENING_STORIES = {"]
    lines += [f'    {{building = "{name}", story = {story}}},' for name, story in sorted(stories.items()) if story]
    lines += ["}", "LINES = {"]
    lines += [f"    {key} = {count}," for key, count in sorted(lines_by_key.items())]
    lines += ["}", 'ELBOW_ROOM = { -- by y; the sign at x is "=" on a way, "o" where one may stand beside it']
    room = dict.fromkeys(plan.elbow_room(), "o") | dict.fromkeys(plan.walkable() & LIVED_IN, "=")
    for v in sorted({v for _, v in room}):
        signs = "".join(room.get((u, v), " ") for u in range(1, SIZE))
        lines.append(f'    [{v}] = "{signs.rstrip()}",')
    return "\n".join([*lines, "}", ""])


def add_town(pack, source):
    """After the pictures: they name the props."""
    text = (source / "maps/town.txt").read_text("utf-8")
    plan = planned(text)
    pack.add("res/map/Marro_Town_New2.tmx", store.plain, town_map(text, plan))
    pack.add(
        "res/action_script/places.lua",
        store.plain,
        places_script(plan, opening_stories(source), lines_of_people(source)),
    )
