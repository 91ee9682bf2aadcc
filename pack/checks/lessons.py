"""No lesson can hold the player: something ends every row, and every move lies in the cells that its row leaves open."""
import re

from builder.board_map import BoardMap
from builder.built import fault

BUTTONS = {"main_story_button", "main_puzzle_button", "story_button", "lack_puzzle_start_button", "npc_popup"}
CELLS_OF_ACTION = {"puzzle_drag": 2, "puzzle_click": 1}
ITEMS = {"hammer", "buddy"}
FIRST_WITH_ITEMS = 1018  # that are taken along, and may stand where the lesson wants a block
SUBJECTS = {"", "goals", "gauge", "helper", "companion", "stories", "server"}
CELLS = re.compile(r"([0-9a-c][0-9a]){1,2}( ([0-9a-c][0-9a]){1,2})*|")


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


def faults_on_board(row, present):
    action, text = row["action"], row["action_param_1"]
    if not CELLS.fullmatch(row["lit_cells"]):
        yield f"{row['lit_cells']} are no cells"
        return
    playable = cells_of(row["lit_cells"]) & present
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
        if text not in ITEMS:
            yield f"{text or 'nothing'} is no item"
    elif action not in ("click_next", "skill_click"):
        yield "nothing ends it"


def faults_of_words(row, speakers):
    if row["msg_type"] not in ("npc_popup", "talk_window") or not row["msg_id"]:
        yield "says nothing: it needs msg_type and msg_id"
    elif row["msg_npc_id"] not in speakers:
        yield "msg_npc_id names nobody who says it"
    elif row["msg_talk_pos"] not in ("top", "bottom") or row["msg_npc_pos"] not in ("left", "right"):
        yield "needs msg_talk_pos (top or bottom) and msg_npc_pos (left or right)"


def faults_of_stage(stage, rows, pack):
    """(row, fault) for the lesson of one stage."""
    own = [row for row in rows.values() if row["condition"] == "puzzle" and row["condition_index"] == stage]
    files = [row["stage_file"] for row in pack.sheets["stage_puzzle"].rows if row["index"] == stage]
    if not files:
        yield own[0], f"{stage} is no stage"
        return
    chain = chain_from(own[0], rows)
    if sorted(chain, key=lambda row: int(row["index"])) != own:
        yield own[0], "next_tutorial must lead through all rows of its stage in their order, and end with -1"
    present = set(BoardMap(pack.out / f"res/puz_map/{files[0]}.tmx").blocks)
    for row, following in zip(chain, chain[1:] + [{}]):
        yield from ((row, what) for what in faults_on_board(row, present))
        if row["action"] == "puzzle_item_click" and following.get("action") != "puzzle_click":
            yield row, "the next row must use the item"
    moves = any(row["action"] in CELLS_OF_ACTION for row in chain)
    if moves and int(stage) >= FIRST_WITH_ITEMS and not any(row["as_drawn"] == "1" for row in chain):
        yield own[0], "shows moves: set as_drawn, or an item may stand in their way"


def check(pack):
    rows = {row["index"]: row for row in pack.sheets["tutorial"].rows}
    if list(rows) != sorted(rows, key=int):
        fault("tutorial", "the rows don't stand in ascending order")
    found, speakers = [], {row["index"] for row in pack.sheets["employee"].rows}
    for row in rows.values():
        if chain_from(row, rows)[-1]["next_tutorial"] == row["index"]:
            found.append((row, "stands in a circle"))
        if row["speaks_of"] not in SUBJECTS:
            found.append((row, f"{row['speaks_of']} is nothing to speak of"))
        if row["action"] not in ("go_puzzle", "start_story"):
            found += [(row, what) for what in faults_of_words(row, speakers)]
        if row["condition"] != "puzzle":
            found += [(row, what) for what in faults_in_town(row, pack)]
    taught = {row["condition_index"] for row in rows.values() if row["condition"] == "puzzle"}
    if not taught:
        fault("tutorial", "teaches on no board")
    for stage in sorted(taught):
        found += faults_of_stage(stage, rows, pack)
    for row, what in found:
        fault(f"tutorial {row['index']}", what)
