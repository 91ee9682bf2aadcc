"""Whatever stands in the text table is shown somewhere: code, a sheet, a script or a picture names it.

A name that is put together must begin, end or be built like the text's key."""
import re

from builder.built import fault
from builder.modules import PACK

READERS = {"src": (".cpp", ".h"), "server": (".cpp",), "pack": (".py", ".lua", ".xml")}  # their kinds of files
COMMENT = re.compile(r"//.*|#include.*")
QUOTED = re.compile(r"""(\+\s*)?f?"((?:[^"\\\n]|\\.)*)"(\)?\s*\+)?|'(\w+)'""")
GAP = re.compile(r"%\d*[a-z]+|{\w+}")
OF_A_STORY = re.compile(r"story_\w+_\d+|story_title_\w+")


def named_in_code():
    """The names as they are, and patterns of those that are put together."""
    names, patterns = set(), set()
    for folder, kinds in READERS.items():
        for path in (PACK.parent / folder).rglob("*"):
            if path.suffix not in kinds:
                continue
            for before, name, after, other in QUOTED.findall(COMMENT.sub("", path.read_text("utf-8"))):
                if not (before or after or GAP.search(name) or name.endswith("_")):
                    names.add(name or other)
                elif re.search("[a-z]{3}", GAP.sub("", name)):
                    built = r"\w+".join(map(re.escape, GAP.split(name)))
                    patterns.add(r"\w*" * bool(before) + built + r"\w*" * bool(after or name.endswith("_")))
    return names, patterns


def check(pack):
    names, patterns = named_in_code()
    names.update(re.findall(r"{(\w+)}", (PACK / "files/staff_roll.txt").read_text("utf-8")))
    for sheet in pack.sheets.values():
        names.update(name for row in sheet.rows for cell in row.values() for name in cell.split(";"))
    built = re.compile("|".join(sorted(patterns)))
    for key in pack.texts.keys() - names:
        if not OF_A_STORY.fullmatch(key) and not built.fullmatch(key):
            fault(f"string {key}", "is shown nowhere")
