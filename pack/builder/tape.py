"""Long sounds, mixed fast: a tape is ONE whole number with 64 bits for each sample.

Adding two numbers adds all their samples, a factor makes them louder, a shift plays them later."""
from array import array

LANE = 64
MIDDLE = 1 << 62  # keeps samples above zero while they are bytes


def _middle(count):
    return int.from_bytes(MIDDLE.to_bytes(8, "little") * count, "little")


def record(samples, force):
    """From floats; force is what 1.0 becomes."""
    data = array("q", [int(force * value) + MIDDLE for value in samples])
    return int.from_bytes(data.tobytes(), "little") - _middle(len(data))


def samples(tape, count):
    data = array("q")
    data.frombytes((tape + _middle(count)).to_bytes(8 * count, "little"))
    return [value - MIDDLE for value in data]


def later(tape, delay):
    return tape << LANE * delay


def joined(sounds):
    """All of them on one tape. sounds: [(first sample, tape)] in order of time."""
    if len(sounds) < 2:
        return later(sounds[0][1], sounds[0][0]) if sounds else 0
    half = len(sounds) // 2
    start = sounds[half][0]
    return joined(sounds[:half]) + later(joined([(at - start, tape) for at, tape in sounds[half:]]), start)


def echo(tape, delay, keep):
    """Sixteen echoes, each weaker by the factor keep. The result is 2 ** 24 times as loud."""
    for times in (1, 2, 4, 8):
        tape = tape * 64 + later(tape * round(64 * keep**times), delay * times)
    return tape
