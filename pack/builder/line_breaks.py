"""Where a long line of talk is broken: the game alone would do so wherever it is full."""
import re

LINE_WIDTHS, SHORTEST_LINE = (35, 37, 32), 5  # in full signs: what the talk window holds in each language
PAUSES = r"[.!?…] |[。！？](?![？」])", r"[,:;] |、|…", r" "  # where a line may end, the best first


def width(text):
    """In full signs, roughly."""
    return sum(1 if not one.isascii() else 0.7 if one.isupper() else 0.55 if one.isalnum() else 0.3 for one in text)


def broken_at_pause(text, line):
    """Two even lines of what is too long for one."""
    if "|" in text or width(text) <= line:
        return text
    for pause in PAUSES:
        halves = [(text[: found.end()].rstrip(), text[found.end() :]) for found in re.finditer(pause, text)]
        if fitting := [pair for pair in halves if all(SHORTEST_LINE <= width(one) <= line for one in pair)]:
            return "|".join(min(fitting, key=lambda pair: max(map(width, pair))))
    return text


def broken(languages):
    return list(map(broken_at_pause, languages, LINE_WIDTHS))
