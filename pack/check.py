#!/usr/bin/python3
"""Checks the built pack and the sheets it was made from: check.py OUT lists every fault and fails when there is one."""
import re
import struct
import sys
from pathlib import Path
from xml.etree import ElementTree

HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE))
sys.dont_write_bytecode = True

from builder import check_boards, sheets  # noqa: E402

LONGEST_LINE = 10238  # the game's reader cuts longer ones

# Cells that name something: sheet.column -> what it names. A list is split at ";", and -1 or nothing names nothing.
TEXTS = """sex.string_id sex.min_string_id department.string_id employee_rank.string_id reward.reward_desc_id reward.daily_desc_id
    chapter.chapter_name_id story.title_string_id stage.stage_title_id collection.open_string_id daily_reward.title_msg_id
    game_event.title_id game_event.desc_id shop_ad.shop_title shop_ad.shop_desc shop_ad.desc_id tutorial.msg_id quest.text_id
    deco.desc_id recom_puzzle.desc""".split()
NUMBERED_TEXTS = {"employee": ("employee_name_", "desc_employee_base_", "desc_employee_defense_"), "product": ("desc_product_",)}
ROWS = """employee_rank.next_rank_index:employee_rank.index employee.sex:sex.id employee.department:department.id
    employee.default_rank:employee_rank.id employee.weapon_index:unit_weapon.index
    chapter.next_chapter_index:chapter.index chapter.first_story_index:story.index chapter.reward_index_list:reward.index
    story.chapter_index:chapter.index story.prev_story_index:story.index story.next_story_index:story.index
    story.story_employee_index:employee.index goods.difficulty:difficulty.id
    product.require_condition_set_index_produce:require_condition_set.set_index
    product.require_condition_set_index_sell:require_condition_set.set_index
    require_condition_set.rc_index:require_condition_unit.index require_condition_unit.condition:require_condition.condition
    employee_promotion.employee_index:employee.index employee_promotion.rank_index:employee_rank.index
    employee_promotion.require_condition_set_index:require_condition_set.set_index
    stage.next_stage:stage.index stage.stage_index:stage_puzzle.index recom_puzzle.stage_index:stage.index
    daily_quest.quest_index:quest.index achievement.quest_index:quest.index quest.reward_index_list:reward.index
    shop_ad.reward_index:reward.index tutorial.next_tutorial:tutorial.index""".split()
FILES = {
    "reward.reward_icon": "res/{}.png", "chapter.chapter_image": "res/{}.png", "product.icon": "res/product_icon/{}.png",
    "employee.atlas": "res/spine_data/{}.atlas", "employee.sprite_id": "res/spine_data/{}.json", "stage_puzzle.stage_file": "res/puz_map/{}.tmx",
}  # fmt: skip

faults = []


def fault(place, what):
    faults.append(f"{place}: {what}")


class Sheet:
    def __init__(self, name, header, rows):
        self.name, self.columns = name, [cell.strip() for cell in header.split(",")]
        cells = [[cell.strip() for cell in row.split(",")] for row in rows]
        for row, line in zip(cells, rows):
            if len(row) != len(self.columns):
                fault(f"{name} {row[0]}", f"{len(row)} cells below {len(self.columns)} columns")
            if len(line.encode()) > LONGEST_LINE:
                fault(f"{name} {row[0]}", "the line is too long")
        self.rows = [dict(zip(self.columns, row)) for row in cells]
        for index in {row["index"] for row in self.rows if [r["index"] for r in self.rows].count(row["index"]) > 1}:
            fault(f"{name} {index}", "stands there twice")

    def named(self, column):
        """(row index, each name in that column)"""
        if column not in self.columns:
            fault(self.name, f"has no column {column}")
        for row in self.rows:
            for value in row.get(column, "").split(";"):
                if value not in ("", "-1"):
                    yield row["index"], value


def read_texts(header, rows):
    """Key -> texts by language, as the game reads them: quotes protect commas, & is one, first rows win."""
    columns, texts = header.split(","), {}
    for line in rows:
        if re.search(r'(^|,)",', line):
            fault(f"string {line[:30]}", "a comma right after a quote splits the text")
        if "&" in line:
            fault(f"string {line[:30]}", "& would come out as a comma")
        quoted = re.sub(r'"([^"]*)"', lambda match: match[1].replace(",", "&"), line)
        cells = [cell.strip().replace("&", ",") for cell in quoted.split(",")]
        if len(cells) != len(columns) or not all(cells):
            fault(f"string {cells[0]}", "needs a text in each language")
        if cells[0] in texts:
            fault(f"string {cells[0]}", "stands there twice")
        texts[cells[0]] = dict(zip(columns[1:], cells[1:]))
        if len({tuple(re.findall(r"%[-0-9.]*(?:ll)?[a-z%]", text)) for text in cells[1:]}) > 1:
            fault(f"string {cells[0]}", "the languages fill in different things")
    return texts


def check_sheets(out):
    joined = sheets.joined(HERE / "data")
    texts = read_texts(*joined.pop("string"))
    known = {name: Sheet(name, *rows) for name, rows in joined.items()}

    def each(places):
        for place in places:
            sheet, _, column = place.partition(".")
            for index, value in known[sheet].named(column):
                yield f"{sheet} {index}, {column}", place, value

    for where, _, key in each(TEXTS):
        if key not in texts:
            fault(where, f"no text {key}")
    for sheet, beginnings in NUMBERED_TEXTS.items():
        for row in known[sheet].rows:
            for key in (start + row["index"] for start in beginnings):
                if key not in texts:
                    fault(f"{sheet} {row['index']}", f"no text {key}")
    for pair in ROWS:
        place, _, target = pair.partition(":")
        sheet, column = target.split(".")
        there = {row[column] for row in known[sheet].rows}
        for where, _, value in each([place]):
            if value not in there:
                fault(where, f"no {target} {value}")
    for where, place, value in each(FILES):
        if not (out / FILES[place].format(value)).is_file():
            fault(where, f"{FILES[place].format(value)} is missing")
    return known


def png_size(path):
    with open(path, "rb") as file:
        return struct.unpack(">II", file.read(24)[16:])


def check_pictures(out):
    for line in (out / "res/nine_slice.tsv").read_text().splitlines():
        if line.startswith("#"):
            continue
        name, *numbers = line.split("\t")
        w, h, x, y, cap_w, cap_h = map(int, numbers)
        file = out / f"res/{name}.{'Png' if name == 'ui/Btn_B03' else 'png'}"
        if not file.is_file():
            fault(name, "is missing")
        # the loading page shows this one whole, in a size of its own
        elif name != "ui/loding_page_frame_36_6_36" and png_size(file) != (w, h):
            fault(name, f"is {png_size(file)}, not {(w, h)}")
        if x + cap_w > w or y + cap_h > h:
            fault(name, "its middle lies outside")
    for list_file in sorted((out / "res").glob("*_res.xml")):
        for sprite in ElementTree.parse(list_file).iter("sprite"):
            file = sprite.get("texturename")
            if file and not (out / "res" / file).is_file():
                fault(list_file.name, f"{file} is missing")


def check_waits(out):
    """The rules wait as long as these states last."""
    lengths = (out / "res/state_lengths.txt").read_text()
    rules = HERE.parent / "src/puzzle/board/waits.h"
    for figure, state, seconds in re.findall(r'\{"(\w+/\w+)", "(\w+)", ([\d.]+),', rules.read_text() if rules.exists() else ""):
        if f"{figure} {state} {float(seconds):g}\n" not in lengths:
            fault(figure, f"{state} does not last {seconds} s, as the rules believe")


def main():
    out = Path(sys.argv[1])
    known = check_sheets(out)
    check_pictures(out)
    check_waits(out)
    for file in sorted((out / "res/puz_map").glob("*.tmx")):
        row = next((row for row in known["stage_puzzle"].rows if row["stage_file"] == file.stem), None)
        faults.extend(f"{file.stem}: {what}" for what in check_boards.faults(file, row))
    print("\n".join(faults) or "The pack is whole.")
    sys.exit(bool(faults))


if __name__ == "__main__":
    main()
