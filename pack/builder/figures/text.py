"""Reads the texts in skeletons/, where figures of bones are described. skeletons/README.md shows the words."""
import math
import random
import re
from copy import copy
from dataclasses import dataclass, field, replace

from kit import style
from builder.figures import curves

BONE_CURVES = {"turn": "Turn", "x": "X", "y": "Y", "wide": "Wide", "tall": "Tall"}
KINDS = ("Turn", "X", "Y", "Wide", "Tall", "Red", "Green", "Blue", "Alpha")  # as the game numbers them


@dataclass
class Bone:
    name: str
    parent: int
    x: float
    y: float
    turn: float = 0
    wide: float = 1
    tall: float = 1


@dataclass
class Slot:
    name: str
    bone: int
    part: str  # "" for none
    colour: tuple


@dataclass(eq=False)
class State:
    name: str
    length: float
    curves: list = field(default_factory=list)  # (kind, target, pieces)
    shows: dict = field(default_factory=dict)  # slot: [(time, part)]
    moves: list = field(default_factory=list)  # (time, slot, the one it then stands above)


@dataclass
class Figure:
    name: str
    atlas: str
    size: tuple
    source: str
    bones: list = field(default_factory=list)
    slots: list = field(default_factory=list)
    states: list = field(default_factory=list)
    skins: dict = field(default_factory=dict)  # name: {part: picture}
    blocks: dict = field(default_factory=dict)  # those defined inside it; they go before others of their name

    def find(self, things, name, state):
        """What a state made for itself goes before what all share."""
        names = [thing.name for thing in things]
        own = f"{state.name}/{name}" if state else name
        return names.index(own if own in names else name)


def colour(text):
    """#RRGGBB or #RRGGBBAA as four numbers from 0 to 1."""
    return tuple(int(text[i : i + 2], 16) / 255 for i in range(1, len(text), 2)) + (1,) * (9 - len(text) == 2)


def _lines(path):
    """The text as a tree: each line with those that stand deeper below it."""
    root = (0, "", [])
    open_lines = [(-1, root)]
    for number, text in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
        said = re.sub(r"(^|\s)# .*", "", text).rstrip()
        if not said:
            continue
        depth = len(said) - len(said.lstrip())
        while open_lines[-1][0] >= depth:
            open_lines.pop()
        line = (f"{path.name}:{number}", said.strip(), [])
        open_lines[-1][1][2].append(line)
        open_lines.append((depth, line))
    return root[2]


class Reader:
    def __init__(self):
        self.figures = []
        self.blocks = {}
        self.extensions = []  # (names of figures, lines)
        self.known = {
            "tone": style,
            "mix": style.mix,
            "sin": lambda t: math.sin(math.tau * t),
            "cos": lambda t: math.cos(math.tau * t),
        }

    def read(self, path, **values):
        self.figure = self.state = None
        self.run(_lines(path), values)

    def extend(self, figure, name):
        """Gives the figure all that stands under `extend` with this name."""
        for names, lines in self.extensions:
            if name in names:
                self.begin(figure)
                self.run(lines, {"who": name})

    def begin(self, figure):
        self.figure, self.state = figure, None
        self.known["any"] = random.Random(figure.name.rpartition("/")[2]).uniform

    def run(self, lines, values):
        for place, text, below in lines:
            try:
                filled = (
                    text
                    if text.startswith("define ")
                    else re.sub(r"\{(.*?)\}", lambda m: self.worth(m[1], values), text)
                )
                word, _, rest = filled.partition(" ")
                known = getattr(self, "do_" + word, None)
                if known:
                    known(rest.strip(), below, values)
                else:
                    self.curve(filled)
            except (ValueError, KeyError, IndexError, TypeError, NameError, AttributeError, SyntaxError) as fault:
                if str(fault).startswith("skeletons/"):
                    raise
                raise ValueError(f"skeletons/{place}: {text}: {fault}") from fault

    def worth(self, said, values):
        value = eval(
            said,
            {"__builtins__": {"round": round, "min": min, "max": max, "abs": abs, "int": int}},
            {**self.known, **values},
        )
        return f"{value:.5g}" if isinstance(value, float) else str(value)

    # Blocks

    def do_let(self, rest, _, values):
        name, _, said = rest.partition("=")
        values[name.strip()] = _number(said.strip())

    def do_each(self, rest, below, values):
        """each i 12: with i from 0 to 11. each c red blue: with c as each of these."""
        name, *items = rest.split()
        if len(items) == 1 and items[0].isdigit():
            items = range(int(items[0]))
        for item in items:
            values[name] = _number(item)
            self.run(below, values)

    def do_define(self, rest, below, _):
        name, *given = rest.split()
        block = ([pair.split("=") for pair in given if "=" in pair], below)
        (self.figure.blocks if self.figure else self.blocks)[name] = block
        self.blocks.setdefault(name, block)

    def do_use(self, rest, _, values):
        name, *given = rest.split()
        defaults, below = self.figure and self.figure.blocks.get(name) or self.blocks[name]
        inner = {}
        for key, said in defaults + [pair.split("=") for pair in given]:
            inner[key] = _number(said)
        self.run(below, {**values, **inner})

    # Figures

    def bone(self, name):
        return self.figure.find(self.figure.bones, name, self.state)

    def slot(self, name):
        return self.figure.find(self.figure.slots, name, self.state)

    def own(self, name):
        return f"{self.state.name}/{name}" if self.state else name

    def do_figure(self, rest, below, values):
        name, *more = rest.split()
        said = dict(zip(more[::2], more[1::2]))
        w, h = (float(side) for side in said.get("size", "104x104").split("x"))
        self.begin(Figure(name, said.get("atlas", name), (w, h), name))
        self.figures.append(self.figure)
        self.do_bone("root - 0 0", [], values)
        self.run(below, dict(values))
        self.figure = None

    def do_extend(self, rest, below, _):
        self.extensions.append((rest.split(), below))

    def do_bone(self, rest, *_):
        name, parent, x, y, *more = rest.split()
        said = {key: float(value) for key, value in zip(more[::2], more[1::2])}
        above = -1 if parent == "-" else self.bone(parent)
        self.figure.bones.append(Bone(self.own(name), above, float(x), float(y), **said))

    def do_slot(self, rest, *_):
        """slot NAME BONE [show PART] [colour #RRGGBB]: one that stands in a state is empty in all others."""
        name, bone, *more = rest.split()
        said = dict(zip(more[::2], more[1::2]))
        part = said.get("show", name)
        first = "" if part == "-" or self.state else part
        self.figure.slots.append(Slot(self.own(name), self.bone(bone), first, colour(said.get("colour", "#FFFFFF"))))
        if self.state and part != "-":
            self.state.shows[len(self.figure.slots) - 1] = [(0, part)]

    def do_skin(self, rest, *_):
        """skin NAME PART=PICTURE ...: parts that are not named show the picture of their own name."""
        name, *pairs = rest.split()
        self.figure.skins[name] = dict(pair.split("=") for pair in pairs)

    def do_state(self, rest, below, values):
        name, length = rest.split()
        self.state = State(name, float(length))
        self.figure.states = [state for state in self.figure.states if state.name != name] + [self.state]
        self.run(below, dict(values))
        self.state = None

    def do_above(self, rest, *_):
        """above TIME SLOT OTHER: from then on the slot is drawn right after the other one; above TIME -: all as before."""
        time, slot, *other = rest.split()
        self.state.moves.append(
            (float(time), None if slot == "-" else self.slot(slot), self.slot(other[0]) if other else None)
        )

    def curve(self, text):
        """TARGET WHAT TIME VALUE [EASE], TIME VALUE [EASE] ... [shift SECONDS]"""
        target, what, rest = text.split(maxsplit=2)
        if what == "show":
            self.state.shows[self.slot(target)] = [(float(t), "" if part == "-" else part) for t, part in _keys(rest)]
        elif what == "colour":
            keys = [(float(t), colour(said), ease[0] if ease else "line") for t, said, *ease in _keys(rest)]
            for i, kind in enumerate(("Red", "Green", "Blue")):
                self.add(kind, self.slot(target), [(t, c[i], ease) for t, c, ease in keys])
        elif what == "alpha":
            self.add("Alpha", self.slot(target), rest)
        elif what == "size":
            self.add("Wide", self.bone(target), rest)
            self.add("Tall", self.bone(target), rest)
        else:
            self.add(BONE_CURVES[what], self.bone(target), rest)

    def add(self, kind, target, keys):
        length = self.state.length
        shift = 0
        if isinstance(keys, str) and " shift " in keys:
            keys, _, shift = keys.rpartition(" shift ")
        if isinstance(keys, str) and keys.startswith("wave"):
            said = keys.split()[1:]
            more = dict(zip(said[1::2], said[2::2]))
            base = float(more.get("from", 1 if kind in ("Wide", "Tall", "Alpha") else 0))
            made = curves.wave(base, float(said[0]), float(more.get("late", 0)), int(more.get("times", 1)), length)
        else:
            if isinstance(keys, str):
                keys = [(float(t), float(value), ease[0] if ease else None) for t, value, *ease in _keys(keys)]
            if any(b[0] <= a[0] for a, b in zip(keys, keys[1:])):
                raise ValueError("times must rise")
            made = curves.pieces(keys, length)
        if float(shift):
            made = curves.later(made, length, float(shift) % length)
        self.state.curves.append((KINDS.index(kind), target, made))


def _keys(text):
    return [key.split() for key in text.split(",")]


def _number(said):
    try:
        return int(said)
    except ValueError:
        pass
    try:
        return float(said)
    except ValueError:
        return said


def copied(figure, name):
    """The same bones and states as a figure of its own, which can get more of them."""
    lists = {what: copy(getattr(figure, what)) for what in ("bones", "slots", "states", "blocks")}
    return replace(figure, name=name, atlas=name, skins={}, **lists)
