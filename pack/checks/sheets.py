"""What a cell of a sheet names is there."""
from builder.built import fault

# Cells that name something: sheet.column -> what it names. A list is split at ";", and -1 or nothing names nothing.
TEXTS = """sex.string_id sex.min_string_id department.string_id employee_rank.string_id reward.reward_desc_id reward.daily_desc_id
    chapter.chapter_name_id story.title_string_id stage.stage_title_id collection.open_string_id daily_reward.title_msg_id
    game_event.title_id game_event.desc_id shop_ad.shop_title shop_ad.shop_desc shop_ad.desc_id tutorial.msg_id quest.text_id
    deco.desc_id recom_puzzle.desc""".split()
NUMBERED_TEXTS = {
    "employee": ("employee_name_", "desc_employee_base_", "desc_employee_defense_"),
    "product": ("desc_product_",),
}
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
    stage.next_stage:stage.index stage_puzzle.index:stage.stage_index stage_defense_work.work_index:employee.index recom_puzzle.stage_index:stage.index
    daily_quest.quest_index:quest.index achievement.quest_index:quest.index quest.reward_index_list:reward.index
    shop_ad.reward_index:reward.index tutorial.next_tutorial:tutorial.index""".split()
FILES = {
    "reward.reward_icon": "res/{}.png", "chapter.chapter_image": "res/{}.png", "product.icon": "res/product_icon/{}.png",
    "employee.atlas": "res/spine_data/{}.atlas", "stage_puzzle.stage_file": "res/puz_map/{}.tmx",
}  # fmt: skip


def last_puzzle(stages):
    return max((row for row in stages.rows if row["stage_type"] == "puzzle"), key=lambda row: int(row["stage_order"]))


def check(pack):
    out, texts, known = pack.out, pack.texts, pack.sheets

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
            only_a_name = "employee" not in row.get("type", "employee")  # townsfolk and the battle's rows
            for key in (start + row["index"] for start in beginnings[: 1 if only_a_name else None]):
                if key not in texts:
                    fault(f"{sheet} {row['index']}", f"no text {key}")
    for pair in ROWS:
        place, _, target = pair.partition(":")
        sheet, column = target.split(".")
        there = {row[column] for row in known[sheet].rows}
        if place == "stage.next_stage":  # 0 ends the battles; who gets beyond the last puzzle sees the locked board
            there |= {"0", last_puzzle(known["stage"])["next_stage"]}
        for where, _, value in each([place]):
            if value not in there:
                fault(where, f"no {target} {value}")
    for row in known["stage"].rows:
        if row["stage_index"] not in {rules["index"] for rules in known[f"stage_{row['stage_type']}"].rows}:
            fault(f"stage {row['index']}", f"no stage_{row['stage_type']} {row['stage_index']}")
        if row["stage_type"] == "puzzle" and int(row["next_stage"]) != int(row["index"]) + 1:
            fault(f"stage {row['index']}", "next_stage is not the one after it")
    for row in known["employee"].rows:
        if row["is_spine"] == "1" and not (out / f"res/spine_data/{row['sprite_id']}.json").is_file():
            fault(f"employee {row['index']}", f"no skeleton {row['sprite_id']}")
    for where, place, value in each(FILES):
        if not (out / FILES[place].format(value)).is_file():
            fault(where, f"{FILES[place].format(value)} is missing")
