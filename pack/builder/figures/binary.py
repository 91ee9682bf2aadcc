"""Writes a figure as the game reads it: src/canvas/skeleton_data.cpp."""
from functools import cache
from struct import pack


def _text(said):
    data = said.encode()
    return pack("<B", len(data)) + data


def _list(entries):
    return pack("<H", len(entries)) + b"".join(entries)


@cache
def _curves(state):
    """Many people share one state."""
    return _list(
        [pack("<BH", kind, target) + _list([pack("<5f", *one) for one in made]) for kind, target, made in state.curves]
    )


def _orders(figure, state):
    """Each change of drawing order as the whole order from then on."""
    order, made = list(range(len(figure.slots))), []
    for time, slot, other in sorted(state.moves, key=lambda move: move[0]):
        if slot is None:
            order = list(range(len(figure.slots)))
        else:
            order.remove(slot)
            order.insert(order.index(other) + 1, slot)
        if made and made[-1][0] == time:
            made.pop()
        made.append((time, list(order)))
    return [pack("<f", time) + _list([pack("<H", slot) for slot in order]) for time, order in made]


def parts_of(figure):
    """All that a slot shows at some time, as (slot, part)."""
    parts = {(i, slot.part): None for i, slot in enumerate(figure.slots) if slot.part}
    for state in figure.states:
        for slot, changes in state.shows.items():
            parts.update({(slot, part): None for _, part in changes if part})
    return list(parts)


def pictures_of(figure):
    """What each skin shows for each part; "" for nothing."""
    return [[skin.get(part, part) for _, part in parts_of(figure)] for skin in figure.skins.values() or [{}]]


def figure_bytes(figure, boxes):
    """boxes: picture name to its box (x, y, w, h) in the bone's space, y up."""
    parts = {one: i for i, one in enumerate(parts_of(figure))}

    def index(slot, part):
        return parts[slot, part] if part else -1

    def slot_bytes(i, slot):
        shade = [round(255 * channel) for channel in slot.colour]
        return _text(slot.name) + pack("<Hh4B", slot.bone, index(i, slot.part), *shade)

    def state_bytes(state):
        shown = [
            pack("<H", slot) + _list([pack("<fh", t, index(slot, part)) for t, part in changes])
            for slot, changes in state.shows.items()
        ]
        return (
            _text(state.name) + pack("<f", state.length) + _curves(state) + _list(shown) + _list(_orders(figure, state))
        )

    dressed = []
    for skin in pictures_of(figure):
        for picture in skin:
            dressed.append(_text(picture) + (pack("<4f", *boxes[picture]) if picture else b""))
    return b"".join(
        (
            b"FIG1",
            pack("<2f", *figure.size),
            _list([pack("<h5f", b.parent, b.x, b.y, b.turn, b.wide, b.tall) for b in figure.bones]),
            _list([slot_bytes(i, slot) for i, slot in enumerate(figure.slots)]),
            _list([_text(part) + pack("<H", slot) for slot, part in parts]),
            _list([_text(name) for name in figure.skins]),
            *dressed,
            _list([state_bytes(state) for state in figure.states]),
        )
    )
