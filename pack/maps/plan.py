"""The town before it is a file: what stands where, where people may walk, and from that its layers.

The game draws a later layer above an earlier one, and sorts only within a layer: by u + v, the depth. Somebody who
walks is drawn just above the tile of his cell. So the open air is cut into bands of depth, one layer each, and every
building that needs layers of its own lies between the two bands that meet at its middle. Each cell where people walk
has a tile of its band or building, a clear one if no other.
"""
from bisect import bisect_right
from typing import NamedTuple

from kit.props import PROPS

LEFT, RIGHT, FRONT, BACK = 1, 2, 4, 8
LOOKS = {"+u": FRONT | RIGHT, "+v": FRONT | LEFT, "-u": BACK | LEFT, "-v": BACK | RIGHT}
BEHIND = (0, 0), (-1, 0), (0, -1), (-1, -1), (-2, -1), (-1, -2), (-2, -2)  # somebody is drawn above these cells


def cells(u, v, a, b):
    return {(x, y) for x in range(u, u + a) for y in range(v, v + b)}


LIVED_IN = cells(60, 38, 92, 64)  # who walks there takes the light of the layer "Lamplight"


def outline(footprint, high):
    """The cells that a body on this footprint covers on the screen."""
    return {(u - k, v - k) for u, v in footprint for k in range(round(high / 32) + 1)}


class Spot(NamedTuple):
    """Where somebody stays."""

    u: int
    v: int
    look: int
    kind: str  # "stand", "seat", or "door": that of a house is the next cell in the direction of his look


class Own:
    """A layer of a building or a decoration."""

    def __init__(self, name, depth, hidden=False, flat=False):
        self.name, self.depth, self.tiles = name, depth, {}
        self.hidden, self.flat = hidden, flat  # a flat one lifts nobody who stands there


def hang(tiles, name, u, v):
    du, dv = PROPS[name].hang
    if (cell := (u + du, v + dv)) in tiles:
        raise ValueError(f"{name} on {u}, {v} needs the cell {cell}, which carries {tiles[cell]}")
    tiles[cell] = name


class Plan:
    def __init__(self):
        self.ways = set()  # the search for a way takes these cells
        self.blocked = set()  # whatever the ways say
        self.paved = set()
        self.lying = {}  # cell -> the prop that lies flat on the ground
        self.taken = set()  # nothing grows there by chance
        self.behind_lamps = set()  # who stands there has a post before his face
        self.outdoors = []  # (depth, prop, u, v)
        self.cuts = set()  # depths where a band ends
        self.own = []
        self.floors = {}  # cell -> the layer of the room that it lies in
        self.touch_areas = {}  # layer's name -> cells
        self.places = {}  # name -> spots
        self.buildings = {}  # name of a place -> the building that must be open
        self.houses = {}  # middle -> prop

    def pave(self, u, v, a, b):
        self.paved |= cells(u, v, a, b)
        self.ways |= cells(u, v, a, b)
        self.taken |= cells(u - 1, v - 1, a + 2, b + 2)

    def lay(self, name, u, v):
        hang(self.lying, name, u, v)

    def put(self, name, u, v, covers=((0, 0),), on=None):
        """A prop, in the room or the band of its cell. `covers`: the cells where nobody walks then."""
        self.blocked |= {(u + du, v + dv) for du, dv in covers}
        self.taken |= cells(u - 1, v - 1, 3, 3)
        if name == "lamp":
            self.behind_lamps |= {(u - k, v - k) for k in range(1, 7)}
        if layer := on or self.floors.get((u, v)):
            hang(layer.tiles, name, u, v)
        else:
            self.outdoors.append((u + v, name, u, v))

    def layer(self, name, depth, **how):
        self.cuts.add(depth)
        self.own.append(Own(name, depth, **how))
        return self.own[-1]

    def house(self, name, u, v, building=None, high=0, half=3):
        """Around this cell. One with the name of a building gets its own layers, and answers taps up to `high`."""
        footprint = cells(u - half, v - half, 2 * half + 1, 2 * half + 1)
        self.houses[u, v] = name
        self.blocked |= footprint
        self.taken |= cells(u - half - 1, v - half - 1, 2 * half + 3, 2 * half + 3)
        self.cuts.add(u + v)
        if building:
            hang(self.layer(f"{building}_0_0", u + v).tiles, name, u, v)
            self.touch_areas[f"{building}_0_0_Touch"] = outline(footprint, high)
        else:  # it hangs low: the last of the band before its middle
            self.outdoors.append((u + v - 1, name, u, v))

    def room(self, building, floor, u, v, side, high=0, front=None):
        """From this cell on, with all that is put there from now on."""
        area, depth = cells(u, v, side, side), u + v + side - 1
        hang(self.layer(f"{building}_0_0", depth).tiles, floor, u, v)
        self.floors |= dict.fromkeys(area, self.layer(f"{building}_0_0_Inside", depth))
        if front:
            hang(self.layer(f"{building}_0_0_Front", depth).tiles, front, u, v)
        self.touch_areas[f"{building}_0_0_Touch"] = outline(area, high)
        self.ways |= area
        self.taken |= cells(u - 1, v - 1, side + 3, side + 3)

    def stand(self, place, u, v, look, kind="stand"):
        self.places.setdefault(place, []).append(Spot(u, v, LOOKS[look], kind))
        self.blocked.add((u, v))  # others walk round him
        self.taken |= cells(u - 1, v - 1, 3, 3)

    def seat(self, place, name, u, v, look, on=None):
        """The game takes the cell before it for the seat. A prop that is seen from behind hangs there itself."""
        self.put(name, u, v, on=on)
        if LOOKS[look] & FRONT:
            self.put("front_seat", u + 1, v + 1, (), on or self.floors.get((u, v)))
        if place:
            self.stand(place, u, v, look, "seat")

    def door(self, place, u, v, way):
        """Of the house around this cell, with a path of `way` cells."""
        self.pave(u, v + 4, 1, way)
        self.put("porch_light", u, v + 4, ())
        self.places.setdefault(place, []).append(Spot(u, v + 4, LOOKS["-v"], "door"))

    # --- what follows from it ---

    def walkable(self):
        return self.ways - self.blocked

    def elbow_room(self):
        """Where somebody may stand to let another one pass: the ways, and what is free beside them in the open."""
        ways = self.walkable() & LIVED_IN
        beside = {(u + du, v + dv) for u, v in ways for du, dv in ((1, 0), (0, 1), (-1, 0), (0, -1))}
        behind_rooms = {(u + du, v + dv) for u, v in self.floors for du, dv in BEHIND}
        return ways | (beside & LIVED_IN) - self.blocked - behind_rooms

    def trodden(self):
        spots = [spot for place in self.places.values() for spot in place]
        thresholds = {(spot.u, spot.v - 1) for spot in spots if spot.kind == "door"}
        return self.ways | self.elbow_room() | thresholds | {(spot.u, spot.v) for spot in spots}

    def standing_layers(self):
        """Bands and buildings, from the back to the front."""
        cuts = sorted(self.cuts)
        bands = [Own(f"Streets_0_0_{k}", depth) for k, depth in enumerate([0, *cuts])]
        for depth, name, u, v in self.outdoors:
            hang(bands[bisect_right(cuts, depth)].tiles, name, u, v)
        footing = {cell: self.floors.get(cell) or bands[bisect_right(cuts, sum(cell))] for cell in self.trodden()}
        for cell, layer in footing.items():
            layer.tiles.setdefault(cell, "clear")
        layers = sorted(self.own + bands, key=lambda layer: layer.depth)
        self._check_rooms(layers)
        self._check_lamps()
        return layers

    def _check_lamps(self):
        for place, spots in self.places.items():
            if hidden := self.behind_lamps & {(spot.u, spot.v) for spot in spots if spot.kind != "door"}:
                raise ValueError(f"{place}: a lamp hides who stays at {hidden}")

    def _check_rooms(self, layers):
        """A tile of a later band would lift somebody in a room above its furniture."""
        for place, band in enumerate(layers):
            for (u, v), name in band.tiles.items() if band.name.startswith("Streets") else ():
                for du, dv in BEHIND:
                    room = self.floors.get((u - du, v - dv))
                    if room and layers.index(room) < place:
                        raise ValueError(f"{name} hangs on {u}, {v}, too near to {room.name}")
