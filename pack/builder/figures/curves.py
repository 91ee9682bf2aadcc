"""Turns keys with named eases into cubic pieces, which is all that the game reads."""
import math

# How fast a way begins and ends, against the same way at an even pace.
EASES = {
    "line": (1, 1),
    "in": (0, 3),
    "out": (3, 0),
    "fall": (0, 2),  # as a thrown thing comes down
    "rise": (2, 0),  # and as it goes up
    "soft": (0, 0),
    "back": (4.7, 0),  # a little too far, then home
    "pull": (0, 4.7),  # takes a run-up first
}


def cubic(t0, v0, t1, v1, s0, s1):
    """The piece from (t0, v0) to (t1, v1) with these slopes at its ends."""
    span = t1 - t0
    rise = (v1 - v0) / span
    return t0, v0, s0, (3 * rise - 2 * s0 - s1) / span, (s0 + s1 - 2 * rise) / span**2


def _slopes(keys, loops):
    """Smooth through keys on the way, level at turning points."""
    rises = [(b[1] - a[1]) / (b[0] - a[0]) for a, b in zip(keys, keys[1:])]
    ends = (rises[-1], rises[0]) if loops else (0, 0)
    slopes = []
    for before, after in zip([ends[0], *rises], [*rises, ends[1]]):
        slopes.append(2 * before * after / (before + after) if before * after > 0 else 0)
    return slopes


def pieces(keys, length):
    """keys: (time, value, ease or None). The ease tells how the value gets there from the key before."""
    if len(keys) == 1:
        return [(keys[0][0], keys[0][1], 0, 0, 0)]
    loops = keys[0][0] == 0 and keys[-1][0] >= length and keys[0][1] == keys[-1][1]
    slopes = _slopes(keys, loops)
    made = []
    for i, ((t0, v0, _), (t1, v1, ease)) in enumerate(zip(keys, keys[1:])):
        if ease == "hold":
            made.append((t0, v0, 0, 0, 0))
        elif ease == "spring":
            way, last = v1 - v0, (t0, v0)
            for share, value in ((0.4, 1.22), (0.62, 0.92), (0.82, 1.03), (1, 1)):
                now = t0 + (t1 - t0) * share, v0 + way * value
                pace = 3 * (now[1] - last[1]) / (now[0] - last[0]) if share == 0.4 else 0
                made.append(cubic(*last, *now, pace, 0))
                last = now
        elif ease:
            rise = (v1 - v0) / (t1 - t0)
            made.append(cubic(t0, v0, t1, v1, *(pace * rise for pace in EASES[ease])))
        else:
            made.append(cubic(t0, v0, t1, v1, slopes[i], slopes[i + 1]))
    made.append((*keys[-1][:2], 0, 0, 0))
    return made


def wave(base, swing, late, times, length):
    """A sine over the whole state, `late` by a share of one swing."""
    count = 6 * times
    pace = 2 * math.pi * times / length

    def at(i):
        angle = 2 * math.pi * (i / 6 - late)
        return i * length / count, base + swing * math.sin(angle), swing * pace * math.cos(angle)

    made = []
    for i in range(count):
        (t0, v0, s0), (t1, v1, s1) = at(i), at(i + 1)
        made.append(cubic(t0, v0, t1, v1, s0, s1))
    return made


def later(made, length, by):
    """The same loop, begun `by` seconds later."""
    turned = []
    for (t0, v, b, c, d), end in zip(made, [piece[0] for piece in made[1:]] + [length]):
        if t0 >= length - 1e-6:  # the rest after the last key has no time in a loop
            continue
        start, end = t0 + by, end + by
        if start >= length:
            turned.append((start - length, v, b, c, d))
        else:
            turned.append((start, v, b, c, d))
            if end > length + 1e-6:
                u = length - start
                turned.append((0, v + u * (b + u * (c + u * d)), b + u * (2 * c + 3 * u * d), c + 3 * u * d, d))
    return sorted(piece for piece in turned if piece[0] < length - 1e-6)
