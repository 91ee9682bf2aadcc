"""No lesson can hold the player: something ends every row, and every move lies in the cells that its row leaves open."""
import re

from builder.board_map import BoardMap
from builder.built import fault
from builder.modules import PACK

COVER = PACK.parent / "src/puzzle/flow/lessons/lesson_cover.cpp"
BUTTONS = {"main_story_button", "main_puzzle_button", "story_button", "lack_puzzle_start_button", "npc_popup"}
CELLS_OF_ACTION = {"puzzle_drag": 2, "puzzle_click": 1}
GIVES_ITEM = {"10042": "1026", "10045": "1027", "10054": "1063"}
ENDS_ON_CHARACTER = "30004"


def cells_of(text):
    words = [[int(sign, 16) for sign in word] for word in text.split()]
    return {(x, y) for word in words for x in range(word[0], word[-2] + 1) for y in range(word[1], word[-1] + 1)}


def chain_from(row, rows):
    """The row and those that follow it, each once."""
    chain = []
    while row and row not in chain:
        chain.append(row)
        row = rows.get(row["next_tutorial"])
    return chain


def faults_in_town(row, pack):
    def has(sheet, index):
        return any(one["index"] == index for one in pack.sheets[sheet].rows)

    action, what = row["action"], row["action_param_1"]
    story = what if action == "start_story" else row["action_param_2"] if what == "story_button" else None
    if action not in ("click", "touch_pass", "go_puzzle", "start_story"):
        yield "nothing ends it"
    if action == "click" and what not in BUTTONS:
        yield f"{what} is no button"
    if action == "go_puzzle" and not has("stage", what):
        yield f"{what} is no stage"
    if story is not None and not has("story", story):
        yield f"{story} is no story"


def faults_on_board(row, playable):
    action, text = row["action"], row["action_param_1"]
    if action in CELLS_OF_ACTION:
        if not re.fullmatch(";".join(CELLS_OF_ACTION[action] * [r"\d;\d"]), text):
            yield f"{text} is no move"
            return
        digits = [int(digit) for digit in text.split(";")]
        cells = list(zip(digits[::2], digits[1::2]))
        if not set(cells) <= playable:
            yield f"{text} lies outside the open cells"
        if len(cells) == 2 and abs(digits[0] - digits[2]) + abs(digits[1] - digits[3]) != 1:
            yield f"{text} are no neighbours"
    elif action == "puzzle_item_click":
        if GIVES_ITEM.get(row["index"]) != row["condition_index"]:
            yield "gives no item"
    elif action != "click_next" and row["index"] != ENDS_ON_CHARACTER:
        yield "nothing ends it"


def faults_of_stage(stage, rows, pack):
    """(row, fault) for the lesson of one stage."""
    own = [row for row in rows.values() if row["condition"] == "puzzle" and row["condition_index"] == stage]
    files = [row["stage_file"] for row in pack.sheets["stage_puzzle"].rows if row["index"] == stage]
    if not files:
        yield own[0], f"{stage} is no stage"
        return
    chain = chain_from(own[0], rows)
    if sorted(chain, key=lambda row: int(row["index"])) != own:
        yield own[0], "its chain is not the rows of its stage"
    lists = dict(re.findall(r'\{(\d+), "([0-9a-c ]*)"\}', COVER.read_text()))
    present = set(BoardMap(pack.out / f"res/puz_map/{files[0]}.tmx").blocks)
    for row in chain:
        open_cells = cells_of(lists.get(row["index"], lists.get(stage, lists["1001"])))
        yield from ((row, what) for what in faults_on_board(row, open_cells & present))


def check(pack):
    rows = {row["index"]: row for row in pack.sheets["tutorial"].rows}
    if list(rows) != sorted(rows, key=int):
        fault("tutorial", "the rows don't stand in ascending order")
    found = []
    for row in rows.values():
        if chain_from(row, rows)[-1]["next_tutorial"] == row["index"]:
            found.append((row, "stands in a circle"))
        if row["condition"] != "puzzle":
            found += [(row, what) for what in faults_in_town(row, pack)]
    for stage in sorted({row["condition_index"] for row in rows.values() if row["condition"] == "puzzle"}):
        found += faults_of_stage(stage, rows, pack)
    for row, what in found:
        fault(f"tutorial {row['index']}", what)
