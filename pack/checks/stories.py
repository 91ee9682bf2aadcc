"""Every script can be played as it is meant, and together the stories bring all that only they can bring."""
import re
from functools import cache
from xml.etree import ElementTree

from builder.built import fault
from builder.modules import PACK, import_all

STAGES = range(1001, 1146)  # their stars pay for the stories: the last one comes shortly before the last level
PARTS_OF_CUTS = set("action waypoint fade subtitle left_portait right_portait".split())
FILES = {
    ("scene", "bgm"): "{}.mp3",
    ("scene", "play_sound"): "{}.wav",
    ("sound", "src"): "{}.mp3",
    ("image", "src"): "{}.png",
    ("video", "src"): "{}",
    ("left_portait", "top_icon"): "spine_ui/{}.json",
    ("right_portait", "top_icon"): "spine_ui/{}.json",
}
PEOPLE = {"object", "npc_talk", "character_desc", "left_portait", "right_portait"}


@cache
def town_plan():
    import_all("pictures")  # they name the props
    from maps import town

    return town.planned((PACK / "maps/town.txt").read_text("utf-8"))


@cache
def reachable(start):
    ways, found, edge = town_plan().walkable(), set(), {start}
    while edge := edge & ways - found:
        found |= edge
        edge = {(u + du, v + dv) for u, v in edge for du, dv in ((0, 1), (1, 0), (0, -1), (-1, 0))}
    return found


def check_cut(pack, where, cut):
    def need(name, known, what):
        for value in filter(None, cut.get(name, "").split(",")):
            if value not in known:
                fault(where, f"<{cut.tag}> names {value}, which is no {what}")

    decos = pack.sheets["deco"].rows
    need("msg", pack.texts, "text")
    need("title", pack.texts, "text")
    need("except_layer_id", {row["map_layer_id"] for row in decos}, "layer of the decorations")
    need("set_id", {row["set_id"] for row in decos if row["level"] == "1"}, "decoration")
    if cut.tag in PEOPLE:
        people = {row["index"]: row for row in pack.sheets["employee"].rows}
        need("id", people, "person")
        need("set_skin", people.get(cut.get("id"), {}).get("skin_for_sale", "").split(";"), "outfit of his")
    if cut.tag == "layer":
        need("id", {layer.name for layer in town_plan().own}, "layer")
    for (kind, name), pattern in FILES.items():
        if cut.tag == kind and cut.get(name) and not (pack.out / "res" / pattern.format(cut.get(name))).is_file():
            fault(where, f"{cut.get(name)} is missing")
    if cut.tag == "waypoint" and cut.get("way_type") != "moveto":
        numbers = list(map(int, cut.get("path").split(",")))
        first, *others = zip(numbers[::2], numbers[1::2])
        if not set(others) <= reachable(first):
            fault(where, f"nobody can walk {cut.get('path')}")


def check_script(pack, where, root):
    brought, shown = set(), set()
    for cut in root.iter():
        check_cut(pack, where, cut)
        if cut.tag == "object":
            brought.add(cut.get("id"))
        if cut.tag in ("npc_talk", "character_desc") and cut.get("id") not in brought:
            fault(where, f"{cut.get('id')} is not there for his <{cut.tag}>")
        if cut.tag == "layer":
            shown.add(cut.get("id"))
    for layer in shown - {cut.get("id") for cut in root[-1].iter("layer")}:
        fault(where, f"a skip would leave {layer} as it is: the last scene must put it back")


def check_prices(pack, stories):
    pays = {int(row["index"]): int(row["reward_star"]) for row in pack.sheets["stage"].rows}
    paid, asked = sum(pays.get(stage, 1) for stage in STAGES), sum(int(row["require_star"]) for row in stories)
    if paid != asked:
        fault("story", f"all stories cost {asked} stars, but the stages pay {paid}")
    if sorted(int(row["story_order"]) for row in stories) != list(range(1, len(stories) + 1)):
        fault("story", "story_order does not count through the whole game")
    rewards = {row["index"]: row for row in pack.sheets["reward"].rows}
    for chapter, index in pack.sheets["chapter"].named("reward_index_list"):
        if index in rewards and (rewards[index]["type"] == "buff" or rewards[index]["value1"] == "star"):
            fault(f"chapter {chapter}", f"its reward {index} is a buff or stars")


def check_titles(pack):
    """Before a stage one reads in which story somebody joins: by its title, in each language."""
    titles = [words for key, words in pack.texts.items() if key.startswith("story_title_")]
    for key, words in pack.texts.items():
        if key.startswith("puzzle_char_condition_"):
            if not any(all(words[language].endswith("|" + title[language]) for language in title) for title in titles):
                fault(key, "ends with the title of no story")


def known_kinds():
    """Of cuts, as the game's own table lists them."""
    table = PACK.parent / "src/story/cinema/cinema_scene.cpp"
    if not (kinds := re.findall(r'{"(\w+)", make<', table.read_text("utf-8"))):
        fault(table, "this check finds no kinds of cuts there any more")
    return {"cinema", "scene", *PARTS_OF_CUTS, *kinds}


def check(pack):
    stories, cuts = pack.sheets["story"].rows, []  # each with its story
    for story in stories:
        file = pack.out / f"res/scene/scene_{story['story_cut_clear']}.xml"
        if not story["prev_story_index"]:
            fault(f"story {story['index']}", "without a prev_story_index it opens too early: write -1")
        if not file.is_file():
            fault(f"story {story['index']}", "has no script")
            continue
        root = ElementTree.parse(file).getroot()
        check_script(pack, file.name, root)
        cuts += ((cut, story["index"]) for cut in root.iter())
    for file in sorted((pack.out / "res/scene").glob("scene_[a-z]*.xml")):  # the samples
        check_script(pack, file.name, ElementTree.parse(file).getroot())
    for cut in ElementTree.parse(pack.out / "res/image_subtitle.xml").iter():
        check_cut(pack, "image_subtitle.xml", cut)
    check_prices(pack, stories)
    check_titles(pack)

    brought = {
        "character": {
            (cut.get("id"), story) for cut, story in cuts if cut.tag == "character_desc" and cut.get("is_open") != "0"
        },
        "doddad": {(cut.get("set_id"), story) for cut, story in cuts if cut.tag == "deco"},
    }
    opens = {row["building_set_id"]: row["opened_episode"] for row in pack.sheets["deco"].rows}
    for row in pack.sheets["collection"].rows:
        if row["type"] == "building" and row["open_episode"] not in ("-1", opens.get(row["id"])):
            fault(f"collection {row['index']}", "names another story than the one that opens the building")
        if row["type"] in brought and (row["id"], row["open_episode"]) not in brought[row["type"]]:
            fault(f"collection {row['index']}", "the story that it names does not bring it")
    for kind in sorted({cut.tag for cut, _ in cuts} - known_kinds()):
        fault("scripts", f"the game passes over <{kind}>")
