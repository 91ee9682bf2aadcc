"""The band: mallets, a plucked bass and a little wood. Every note is a sum of fading tones."""
import math
from functools import cache
from operator import add
from random import Random

RATE = 44100

# Partials of each voice: ratio to the note, loudness, seconds to fade out at middle C.
MARIMBA = ((1, 1, 1.1), (3.98, 0.22, 0.25), (9.8, 0.05, 0.07))
VIBES = ((1, 1, 3.2), (4, 0.16, 1.3), (10.2, 0.02, 0.3))
BELLS = ((1, 1, 1.8), (2.76, 0.3, 0.7), (5.4, 0.12, 0.3))
TIN = (1, 1, 0.3), (1.59, 0.8, 0.22), (2.31, 0.7, 0.16), (3.43, 0.5, 0.1), (5.2, 0.3, 0.06)
BASS = ((1, 1, 1.5), (2, 0.42, 0.8), (3, 0.16, 0.4), (4, 0.07, 0.25))


def pitch(name):
    """C5, F#4, Bb3 ... as a frequency."""
    step = "C.D.EF.G.A.B".index(name[0]) + name.count("#") - name[1:].count("b")
    return 440 * 2 ** ((12 * int(name[-1]) + step - 57) / 12)


def ring(frequency, fade, loud, count):
    """A tone that fades by 60 dB in the given seconds."""
    if frequency > 0.45 * RATE:
        return [0.0] * count
    turn, keep = 2 * math.pi * frequency / RATE, 10 ** (-3 / (fade * RATE))
    one, two = 2 * keep * math.cos(turn), keep * keep
    before, now, out = 0.0, loud * math.sin(turn), []
    for _ in range(count):
        out.append(now)
        before, now = now, one * now - two * before
    return out


def mallet(partials, frequency, seconds, tremble=0.0):
    higher = math.sqrt(pitch("C4") / frequency)  # high notes fade sooner
    count = int(RATE * min(seconds, max(fade for _, _, fade in partials) * higher * 0.8))
    out = [0.0] * count
    for ratio, loud, fade in partials:
        part = ring(frequency * ratio, fade * higher, loud, min(count, int(RATE * fade * higher)))
        out[: len(part)] = map(add, out, part)
    if tremble:
        speed = 2 * math.pi * 5.2 / RATE
        out = [value * (1 - tremble + tremble * math.cos(speed * i)) for i, value in enumerate(out)]
    return rounded(out)


def rounded(out):
    """No click where a sound begins or is cut."""
    for i in range(min(len(out), 500)):
        out[-1 - i] *= i / 500
        if i < 60:
            out[i] *= i / 60
    return out


def hiss(seconds, seed, bright=1.0, swell=0.15):
    """Noise that swells and fades; bright 1 leaves only its highest part."""
    dice, count, last, low, out = Random(seed), int(RATE * seconds), 0.0, 0.0, []
    for i in range(count):
        at = i / count
        level = at / swell if at < swell else ((1 - at) / (1 - swell)) ** 2
        value = dice.uniform(-1, 1)
        low += 0.25 * (value - low)
        out.append(level * (bright * (value - last) / 2 + (1 - bright) * low))
        last = value
    return out


def slide(high, low, bend, fade, seconds):
    """A tone that runs from one frequency to another; bend and fade in seconds."""
    out, phase = [], 0.0
    for i in range(int(seconds * RATE)):
        phase += 2 * math.pi * (low + (high - low) * math.exp(-i / RATE / bend)) / RATE
        out.append(math.sin(phase) * math.exp(-i / RATE / fade))
    return out


def thump():
    return rounded(slide(138, 48, 0.016, 0.059, 0.22))


def boom():
    low = map(lambda air: 0.9 * air, hiss(0.5, 13, 0.05, 0.02))
    return rounded(list(map(add, slide(210, 42, 0.04, 0.14, 0.5), low)))


def rocket():
    """It takes off: air, and a tone that climbs out of hearing."""
    air = hiss(0.6, 11, 0.3, 0.12)
    climb = slide(170, 1500, 0.3, 0.22, 0.6)
    return rounded([0.8 * a + 0.3 * c * min(1, i / 2000) for i, (a, c) in enumerate(zip(air, climb))])


def meow(frequency):
    """Its pitch rises and sinks, while the mouth opens and closes."""
    out, phase, count = [], 0.0, int(0.45 * RATE)
    for i in range(count):
        arch = math.sin(math.pi * (i / count) ** 0.7)
        phase += 2 * math.pi * frequency * (0.8 + 0.3 * arch) / RATE
        mouth = 1.2 + 2.2 * arch  # the overtone that it favours
        out.append(arch * sum(math.sin(k * phase) / (1 + (k - mouth) ** 2) for k in range(1, 7)) / 2)
    return rounded(out)


@cache
def note(voice, name, seconds=9.0):
    """One sound of a voice; those without a pitch take any name."""
    match voice:
        case "marimba":
            return mallet(MARIMBA, pitch(name), seconds)
        case "vibes":
            return mallet(VIBES, pitch(name), min(seconds, 2.2), 0.22)
        case "bells":
            return mallet(BELLS, pitch(name), min(seconds, 1.6))
        case "bass":
            return mallet(BASS, pitch(name), min(seconds, 1.0))
        case "block":
            return mallet(((1, 1, 0.09), (2.6, 0.5, 0.05)), pitch(name), 0.12)
        case "shaker":
            return hiss(0.07, 5)
        case "brush":
            return hiss(0.16, 7, 0.6, 0.05)
        case "swish":
            return hiss(0.34, 9, 0.35, 0.6)
        case "kick":
            return thump()
        case "boom":
            return boom()
        case "rocket":
            return rocket()
        case "clank":
            return mallet(TIN, pitch(name), 0.5)
        case "meow":
            return meow(pitch(name))
        case "pop":
            return rounded(slide(2.4 * pitch(name), pitch(name), 0.012, 0.022, 0.12))
    raise ValueError(f"no voice {voice}")
