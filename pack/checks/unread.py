"""Whatever stands in the text table is shown somewhere: code, a sheet, a script or a picture names it. And the game or
its server reads each column of the other sheets: else a stage's new goal, say, would count as reached from the start.

A name that is put together must begin, end or be built like the text's key, or the column."""
import re

from builder.built import fault
from builder.modules import PACK

READERS = {"src": (".cpp", ".h"), "server": (".cpp",), "pack": (".py", ".lua", ".xml")}  # their kinds of files
COMMENT = re.compile(r"//.*|#include.*")
QUOTED = re.compile(r"""(\+\s*)?f?"((?:[^"\\\n]|\\.)*)"(\)?\s*\+)?|'(\w+)'""")
GAP = re.compile(r"%\d*[a-z]+|{\w+}")
NOT_READ = {"play_type", "attack_id"}  # belong to the form of the battle's sheets, and say nothing
OF_A_STORY = re.compile(r"story_\w+_\d+|story_title_\w+")


def named_in_code(folders):
    """The names as they are, and a pattern of those that are put together."""
    names, patterns = set(), set()
    for folder in folders:
        for path in (PACK.parent / folder).rglob("*"):
            if path.suffix not in READERS[folder]:
                continue
            for before, name, after, other in QUOTED.findall(COMMENT.sub("", path.read_text("utf-8"))):
                if not (before or after or GAP.search(name) or name.endswith("_")):
                    names.add(name or other)
                elif re.search("[a-z]{3}", GAP.sub("", name)):
                    built = r"\w+".join(map(re.escape, GAP.split(name)))
                    patterns.add(r"\w*" * bool(before) + built + r"\w*" * bool(after or name.endswith("_")))
    return names, re.compile("|".join(sorted(patterns)))


def check_columns(pack):
    names, built = named_in_code(["src", "server"])
    for sheet in pack.sheets.values():
        for column in sheet.columns:
            if column not in names | NOT_READ and not built.fullmatch(column):
                fault(sheet.name, f"nobody reads the column {column}")


def check(pack):
    check_columns(pack)
    names, built = named_in_code(READERS)
    names.update(re.findall(r"{(\w+)}", (PACK / "files/staff_roll.txt").read_text("utf-8")))
    for sheet in pack.sheets.values():
        names.update(name for row in sheet.rows for cell in row.values() for name in cell.split(";"))
    for key in pack.texts.keys() - names:
        if not OF_A_STORY.fullmatch(key) and not built.fullmatch(key):
            fault(f"string {key}", "is shown nowhere")
