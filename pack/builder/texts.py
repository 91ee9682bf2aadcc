"""The texts of the sheets, for words that are drawn into a picture or a film."""
from functools import cache

from . import sheets
from .built import read_texts
from .modules import PACK


@cache
def table():
    return read_texts(*sheets.joined(PACK / "data")["string"])


def in_language(key, language):
    return table()[key][language]
