"""The part of the town where people live and work. The scripts know its places by the names that they get here."""
from maps.plan import cells

DESK_ROWS = 11, 8, 5, 2  # in the order in which they are given away
ROUND = {(u, v) for u, v in cells(-2, -2, 5, 5) if abs(u) + abs(v) < 4}  # what a fountain covers
SQUARE = cells(-1, -1, 3, 3)


def pair_of_seats(plan, place, colour, table, u, v):
    """Two who face each other over a table."""
    plan.seat(place, f"{colour}_chair", u, v, "+u")
    plan.put(table, u + 1, v, cells(-1, -1, 4, 3))
    plan.seat(place, f"{colour}_seat", u + 3, v, "-u")
    plan.put(f"{colour}_back", u + 3, v)


def bench(plan, u, v, look="+v"):
    """For two, on both sides of this cell."""
    du, dv, name = (1, 0, "bench") if look == "+v" else (0, 1, "bench_turned")
    for side in (-1, 1):
        plan.seat("benches", name, u + side * du, v + side * dv, look)
    plan.blocked |= {(u + k * du, v + k * dv) for k in range(-2, 3)}


def office(plan, building, place, colour, wood, u, v):
    plan.room(building, place, u, v, 14, high=124, front=f"{place}_front")
    plan.buildings |= dict.fromkeys((place, f"{place}_coffee", f"{place}_board"), building)
    for k, row in enumerate(DESK_ROWS):
        pair_of_seats(plan, place, colour, f"{wood}_desks_{k}", u + 3, v + row)
    plan.put("coffee_corner", u + 11, v + 7, cells(-1, 0, 3, 1))
    plan.put("printer", u + 5, v, cells(-1, 0, 3, 1))
    for name, x, y in ("plant", 0, 0), ("floor_lamp", 13, 0), ("plant", 13, 13), ("floor_lamp", 0, 13):
        plan.put(name, u + x, v + y)
    plan.stand(f"{place}_coffee", u + 10, v + 11, "+u")
    plan.stand(f"{place}_coffee", u + 12, v + 9, "+v")
    plan.stand(f"{place}_board", u + 11, v + 1, "+v")
    # Outside: no way through the walls but the gap in the parapet, and benches that look at the street
    plan.pave(u, v + 14, 14, 4)
    plan.blocked |= cells(u - 1, v - 1, 16, 16) - cells(u, v, 14, 14) - cells(u + 7, v + 14, 3, 1)
    bench(plan, u + 3, v + 15)
    plan.put("plant", u + 6, v + 14)
    plan.put("plant", u + 10, v + 14)


def first_office(plan):
    office(plan, "Office", "office", "blue", "wood", 102, 52)
    plan.put("cat_basket", 114, 57)
    plan.stand("basket", 114, 57, "+v")
    lounge = plan.layer("Funi_1F_Lounge_4_0_0", plan.floors[111, 54].depth)
    plan.seat(None, "orange_chair", 111, 54, "+u", on=lounge)
    plan.put("lounge_desk", 112, 54, (), on=lounge)


def cafe(plan):
    plan.house("cafe", 93, 52, "Cafe", 250)
    plan.door("cafe", 93, 52, 1)
    u, v = 90, 57
    plan.room("Terrace", "terrace", u, v, 12)
    plan.buildings |= dict.fromkeys(("cafe", "terrace", "cafe_bar"), "Cafe")
    for k, row in enumerate((1, 4, 7, 10)):
        pair_of_seats(plan, "terrace", "green", f"cafe_table_{k}", u + 4, v + row)
    plan.stand("cafe_bar", u + 1, v + 2, "+v")
    plan.put("coffee_bar", u + 1, v + 3, cells(-1, 0, 3, 1))
    for row in (5, 7, 9):
        plan.stand("cafe_queue", u + 1, v + row, "-v")
    plan.put("plant", u, v)
    plan.pave(90, 69, 12, 1)
    plan.pave(94, 56, 4, 1)  # to the northern lane
    plan.pave(98, 47, 1, 10)


def stall(plan):
    u, v = 99, 78
    plan.lay("yard", u, v)
    plan.room("Pocha", "lit_yard", u, v, 13)
    plan.touch_areas["Pocha_0_0_Touch"] |= {(x - k, y - k) for x, y in cells(u + 1, v + 1, 6, 2) for k in range(8)}
    plan.buildings |= dict.fromkeys(("stall", "stall_pots"), "Pocha")
    plan.stand("stall_pots", u + 2, v + 1, "+v")
    plan.put("stall", u + 4, v + 2, cells(-2, 0, 5, 1))
    for x, y in (5, 4), (6, 6), (7, 8):
        plan.stand("stall_queue", u + x, v + y, "-v")
    for x, y in (u + 2, v + 10), (u + 10, v + 4), (u + 10, v + 11):
        plan.put("grill_table", x, y, SQUARE | {(2, 1), (1, 2)})
        plan.seat("stall", "stool", x - 2, y, "+u")
        plan.seat("stall", "back_stool", x + 2, y + 1, "-u")
        plan.seat("stall", "stool", x, y - 2, "+v")
    # The yard keeps the light of day, in which no lamp burns: their glow has a layer of its own
    lights = plan.layer("Lanterns_0_0", plan.floors[u, v].depth, flat=True)
    for x, y in (u, v + 6), (u + 12, v):
        plan.put("lamp", x, y)
        plan.put("glow", x, y + 1, (), on=lights)
    for x, y in (u + 3, v + 5), (u + 7, v + 5):
        plan.put("glow", x, y, (), on=lights)
    plan.taken |= cells(u, v, 19, 19)  # no tree hides the tables
    plan.pave(99, 77, 14, 1)
    plan.pave(95, 83, 4, 2)


def decoration(plan, name, looks, u, v, covers):
    for level, look in enumerate(looks):
        plan.put(look, u, v, covers, on=plan.layer(f"{name}_{level}_0", u + v, hidden=level > 0))
    plan.taken |= cells(u - 3, v - 3, 7, 7)


def square(plan):
    decoration(plan, "Fountain", ("fountain", "grand_fountain"), 85, 64, ROUND)
    for u, v, look in (87, 67, "+u"), (89, 65, "+v"), (84, 68, "+u"), (88, 61, "+v"):
        plan.stand("fountain", u, v, look)
    plan.pave(80, 60, 1, 9)
    plan.pave(81, 69, 9, 1)
    plan.pave(84, 58, 6, 2)
    bench(plan, 81, 65, "+u")
    bench(plan, 86, 58)
    plan.stand("stage", 90, 69, "+u")
    # The park behind it, on the way to the northern lane
    plan.pave(82, 47, 2, 13)
    decoration(plan, "Monument", ("flower_bed", "monument"), 86, 52, SQUARE)
    plan.stand("gardens", 84, 53, "+u")


def kiosk(plan):
    plan.house("kiosk", 84, 81, "Kiosk", 210, half=2)
    plan.buildings |= dict.fromkeys(("kiosk", "kiosk_counter"), "Kiosk")
    plan.stand("kiosk_counter", 88, 81, "+v")
    plan.stand("kiosk", 86, 85, "+u")
    plan.stand("kiosk", 89, 84, "+v")
    plan.pave(81, 77, 9, 1)
    plan.pave(90, 83, 4, 2)


def houses(plan):
    """Each with the length of the path from its door to the street."""
    for place, name, u, v, way in (
        ("brick_house", "brick_house", 76, 37, 5),
        ("north_cottage", "violet_cottage", 85, 37, 5),
        ("flats", "flats", 94, 37, 5),
        ("warehouse", "headquarters", 112, 37, 5),
        ("east_cottage", "red_cottage", 148, 64, 2),
        ("blue_cottage", "blue_cottage", 67, 91, 5),
        ("red_cottage", "red_cottage", 76, 91, 5),
        ("violet_cottage", "violet_cottage", 85, 91, 5),
    ):
        plan.house(name, u, v)
        plan.door(place, u, v, way)
    for building, name, u, v, way in (
        ("Books", "book_shop", 130, 64, 2),
        ("Flowers", "flower_shop", 139, 64, 2),
        ("Bank", "bank", 103, 37, 5),
    ):
        plan.house(name, u, v, building, 260)
        plan.door(building, u, v, way)
        plan.buildings[building] = building


def streets(plan):
    for u, v, a, b in (
        (62, 46, 1, 1),
        (117, 46, 1, 1),
        (62, 100, 1, 1),
        (117, 100, 1, 1),
        (94, 77, 1, 1),
        (94, 96, 1, 4),
    ):
        plan.pave(u, v, a, b)  # where footpaths meet each other and the streets
    plan.pave(80, 77, 1, 23)  # between the cottages
    plan.pave(71, 77, 1, 23)
    plan.pave(113, 77, 5, 3)
    for u, v, look in (115, 78, "+v"), (91, 78, "+v"), (97, 97, "+u"):
        plan.stand("gardens", u, v, look)
    plan.pave(91, 77, 1, 2)
    plan.pave(95, 97, 3, 1)
    plan.put("bush", 115, 81)
    plan.put("bush", 91, 80)
    plan.put("bush", 99, 97)
    plan.put("post_box", 116, 66)
    for u, v, look in (114, 68, "+v"), (77, 68, "+v"), (113, 78, "+v"), (119, 69, "+v"), (86, 47, "+v"), (74, 77, "+u"):
        plan.pave(u, v, 1, 1)
        plan.stand("corners", u, v, look)


def shown_by_stories(plan):
    """Layers that are hidden but while a story plays: the lamp that listens, and the tulips' end and return."""
    plan.put("lumo_lamp", 78, 57, (), on=plan.layer("Funi_1F_Lamp_4_0_0", plan.floors[78, 57].depth))
    for look, name in ("toasted_bed", "Funi_1F_Beds_4_0_0"), ("tulip_bed", "Funi_1F_Beds_5_0_0"):
        beds = plan.layer(name, 205)
        for u, v in (134, 71), (137, 71), (143, 71):
            plan.put(look, u, v, (), on=beds)


def build(plan):
    first_office(plan)
    office(plan, "Studio", "studio", "orange", "white", 66, 52)
    shown_by_stories(plan)
    for part in cafe, stall, square, kiosk, houses, streets:
        part(plan)
