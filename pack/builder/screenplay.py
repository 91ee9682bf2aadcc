"""Turns the screenplays of stories/ into the scripts of cutscenes, and into rows of the text table.

stories/README.md lists their words; each is a method of Director."""
import csv
import re
from functools import cache
from xml.etree.ElementTree import Element, SubElement, indent, tostring

from . import store
from .modules import PACK

SAMPLES, LANGUAGES = PACK / "stories/samples.txt", 3  # the developers' scenes say the same in each language
WIDE, CLOSE, CARD, BUBBLE = 1.45, 2.1, 2.5, 1.15  # scales of the camera; the town allows no more than CARD
WALK, RUSH = 230, 520  # pixels a second
BLACK, CLEAR = "000000FF", "00000000"
SIGNS = {"idea", "music", "food", "heart", "coin"}
GRAVE = {"sad", "sigh", "shock", "scare", "angry", "fury", "sick"}  # nobody smiles at what is said with these faces
SMILING = {"idle", "smile", "smallsmile", "happy", "love", "thumbup", "friendly", "bold", "sing", "presentation"}
CONCERNED = "Concern_Front"
WEATHER = {"day": "daytime", "dark": "night", "blackout": "night"}
KOREAN_LINE, JAPANESE_LINE = 37, 32  # how many full signs a line of the talk window holds
PAUSES = r"[.!?…] |[。！？](?![？」])", r", |、|…", r" "  # where a line may end, the best first


def cut(kind, *children, **values):
    made = Element(kind, {name: joined(value) for name, value in values.items() if value is not None})
    made.extend(children)
    return made


def joined(value):
    return ",".join(map(joined, value)) if isinstance(value, (tuple, list)) else str(value)


def tile(text):
    return tuple(map(int, text.split(",")))


def across(place):
    """How far to the right a tile lies on the screen."""
    return place[0] - place[1]


def above(place, tiles):
    return place[0] - tiles, place[1] - tiles


def width(text):
    """In full signs, roughly."""
    return sum(1 if not sign.isascii() else 0.55 if sign.isalnum() else 0.3 for sign in text)


def broken_at_pause(text, line):
    """Two even lines of what is too long for one: left alone, the game would break wherever the line is full."""
    if text.isascii() or width(text) <= line:
        return text
    for pause in PAUSES:
        halves = [(text[: found.end()].rstrip(), text[found.end() :]) for found in re.finditer(pause, text)]
        if fitting := [pair for pair in halves if max(map(width, pair)) <= line]:
            return "|".join(min(fitting, key=lambda pair: max(map(width, pair))))
    return text


def lines_of(path):
    for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
        if line := re.sub(r"(^|\s)#.*", "", line).strip():
            yield f"{path.name}:{number}", line


@cache
def places():
    rows = (line.split() for _, line in lines_of(PACK / "stories/places.txt"))
    return {name: {mark.split("=")[0]: tile(mark.split("=")[1]) for mark in marks} for name, *marks in rows}


@cache
def cast():
    """Name -> index."""
    rows = csv.DictReader(line for _, line in lines_of(PACK / "data/people/employee.csv"))
    return {row["name"]: row["index"] for row in rows}


class Director:
    """Builds one story's script. He knows who stands where, so that every scene begins where the last one ended."""

    def __init__(self, story):
        self.story, self.texts, self.root = story, [], Element("cinema")
        self.place, self.view, self.scale, self.weather = None, None, WIDE, "day"
        self.standing, self.poses, self.skins, self.shown, self.lit = {}, {}, {}, [], []
        self.speakers = []  # the latest first, each with his last face
        self.next_values, self.next_cuts = {}, []  # for the scene that comes next

    # What the words are made of

    def text(self, languages):
        key = f"story_{self.story}_{len(self.texts) + 1}"
        self.texts.append((key, languages))
        return key

    def scene(self, *cuts, waits=False):
        made = SubElement(self.root, "scene", self.next_values | ({"require_touch_for_end": "true"} if waits else {}))
        if self.weather == "blackout":
            made.append(cut("background", time=-1, bg_color="05051EA0"))
        made.extend([*self.next_cuts, *cuts])
        self.next_values, self.next_cuts = {}, []

    def mark(self, name):
        return tile(name) if "," in name else self.place[name]

    def parts(self, words):
        """(who, tile, pose) of each WHO:MARK[:POSE]"""
        return [(who, self.mark(mark), (*pose, "idle")[0]) for who, mark, *pose in (word.split(":") for word in words)]

    def facing(self, who, towards=None):
        return "rf" if across(self.standing[who]) < across(towards or self.place["view"]) else "lf"

    def person(self, who, *deeds):
        return cut("object", *deeds, id=cast()[who], set_skin=self.skins.get(who))

    def stand(self, who, pose, towards=None):
        self.poses[who] = pose
        return self.person(who, cut("action", move=self.standing[who], state=pose, see=self.facing(who, towards)))

    def camera(self, view, scale, seconds):
        made = cut("map", center=(self.view, view), scale=(self.scale, scale), time=seconds)
        self.view, self.scale = view, scale
        return made

    def sky(self):
        """All of the light, whatever it was before."""
        spared = None if self.weather in ("dark", "blackout") else "office"
        lamps = [cut("weather", set_mode="daytime", except_layer_id="Lamplight")]  # what people in the streets stand in
        return [
            cut("weather", set_mode="daytime"),
            cut("weather", set_mode=WEATHER.get(self.weather, self.weather), except_layer_type=spared),
            *(lamps if self.weather in ("evening", "night") else []),
            *(cut("weather", set_mode="daytime", except_layer_id=layer) for layer in self.lit),
        ]

    def fade_out(self, *cuts):
        self.scene(*cuts, cut("background", time=0.4, bg_color=(CLEAR, BLACK)))

    def portrait(self, side, who, face, **more):
        return cut(f"{side}_portait", id=cast()[who], state=face, set_skin=self.skins.get(who), **more)

    def overhear(self, who, speaker, face):
        """A bystander's smile goes at a grave word, and comes back with the next light one."""
        if self.poses[who] in (SMILING if face in GRAVE else {CONCERNED}):
            yield self.stand(who, CONCERNED if face in GRAVE else "idle", self.standing[speaker])

    def talk(self, who, face, sign=None, *, words):
        others = [speaker for speaker in self.speakers if speaker[0] != who and speaker[0] in self.standing]
        listener, mood = others[0] if others else (None, None)
        towards = self.standing.get(listener)
        side, other = ("left", "right") if self.facing(who, towards) == "rf" else ("right", "left")
        icon = sign and f"Top_{sign.title()}"
        if sign and sign not in SIGNS:
            raise KeyError(sign)
        portraits = [self.portrait(side, who, face, title=f"employee_name_{cast()[who]}", top_icon=icon)]
        deeds = [self.stand(who, face, towards)]
        if listener:
            stays = mood if mood in ("sad", "sleep", "scare") else CONCERNED if face in GRAVE else "idle"
            portraits.append(self.portrait(other, listener, stays, scale=0.86))
            deeds.append(self.stand(listener, stays, self.standing[who]))
        deeds += [deed for one in self.standing if one not in (who, listener) for deed in self.overhear(one, who, face)]
        self.speakers = [(who, face), *others]
        english, korean, japanese = words
        lines = english, broken_at_pause(korean, KOREAN_LINE), broken_at_pause(japanese, JAPANESE_LINE)
        self.scene(*deeds, cut("talk", *portraits, msg=self.text(lines)))

    def bubble(self, over, made, *cuts):
        """Bubbles are tall: the camera makes room, and comes back."""
        view, scale = self.view, self.scale
        self.scene(*cuts, self.camera(above(over, 4), BUBBLE, 0.3))
        self.scene(made, waits=True)
        self.scene(self.camera(view, scale, 0.3))

    def arrive(self, words, speed):
        walks = []
        for late, (who, mark, pose) in enumerate(self.parts(words)):
            self.standing[who], self.poses[who] = mark, pose
            door = self.place["door"]
            appears = cut("action", move=door, state="idle", see="lf"), cut("fade", alpha=(0, 1), time=0.2 + late * 0.4)
            way = cut("waypoint", path=(door, mark), speed=speed, state=pose, see=self.facing(who))
            walks.append(self.person(who, *appears, way))
        self.scene(*walks, self.camera(self.place["view"], WIDE, 0.6))

    # The words

    def do_set(self, place, light, *people):
        if self.place and self.root[-1].find("screen_msg") is None:
            values, self.next_values = self.next_values, {}
            self.fade_out()
            self.next_values = values
        before, self.place, self.weather, self.speakers = self.standing, places()[place], light, []
        parts = self.parts(people)
        self.standing = {who: mark for who, mark, _ in parts}
        gone = [self.person(who, cut("fade", alpha=0)) for who in before if who not in self.standing]
        self.view, self.scale = above(self.place["view"], 3), 1.05
        self.scene(
            *self.sky(),
            *gone,
            *(self.stand(who, pose) for who, _, pose in parts),
            self.camera(self.place["view"], WIDE, 1.3),
            cut("background", time=0.6, bg_color=(BLACK, CLEAR)),
        )

    def do_enter(self, *people):
        self.arrive(people, WALK)

    def do_rush(self, *people):
        self.arrive(people, RUSH)

    def do_leave(self, *people):
        def goes(who):
            way = cut("waypoint", path=(self.standing.pop(who), self.place["door"]), speed=1.4 * WALK, state="idle")
            return self.person(who, way, cut("fade", alpha=(1, 0), time=0.2))

        self.scene(*map(goes, people))

    def do_walk(self, *people):
        walks = []
        for who, mark, pose in self.parts(people):
            path, self.standing[who], self.poses[who] = (self.standing[who], mark), mark, pose
            way = cut("waypoint", path=path, way_type="moveto", speed=WALK, state=pose, see=self.facing(who))
            walks.append(self.person(who, way))
        self.scene(*walks)

    def do_pose(self, *people):
        self.scene(*(self.stand(*word.split(":")) for word in people), cut("delay", time=1.2))

    def do_meet(self, who):
        card = cut("character_desc", id=cast()[who], pos="left")  # on the right it would hide the buttons
        self.scene(*self.sky(), self.stand(who, "friendly"), cut("sound", src="sound/story_meet"), card, waits=True)
        self.view, self.scale = above(self.standing[who], 2), CARD
        self.scene(self.stand(who, "idle"), self.camera(self.place["view"], WIDE, 0.5))

    def do_think(self, who, pose, *, words):
        made = cut("npc_talk", id=cast()[who], msg=self.text(words), talk_type="think", time=-1)
        self.bubble(self.standing[who], made, self.stand(who, pose))

    def do_voice(self, mark, *, words):
        self.bubble(self.mark(mark), cut("object_talk", pos=self.mark(mark), msg=self.text(words), time=-1))

    def do_close(self, who):
        self.scene(self.camera(above(self.standing[who], 1), CLOSE, 0.45))

    def do_wide(self):
        self.scene(self.camera(self.place["view"], WIDE, 0.5))

    def do_look(self, mark, scale):
        self.scene(self.camera(above(self.mark(mark), 2), float(scale), 1.1))

    def do_shake(self):
        u, v = self.view
        for view in (u + 1, v), (u - 1, v), (u, v + 1), (u, v - 1), (u, v):
            self.scene(self.camera(view, self.scale, 0.04))

    def do_caption(self, *, words):
        self.next_values.setdefault("play_sound", "sound/story_title")
        look = dict(font_size=44, bg_color="14122BFF", font_color="FFF3B0FF", font_shadow_color="14122BFF")
        self.scene(cut("screen_msg", msg=self.text(words), move=(0.5, 0.48, 0.5, 0.52), time=2, **look))

    def do_picture(self, name, *, words):
        def shown(*subtitles, **values):
            dark = cut("background", time=-1, bg_color=BLACK)
            return dark, cut("image", *subtitles, src=f"story/{name}", move=(0.5, 0.5), **values)

        look = dict(font_size=50, font_shadow_size=5, font_width=1480, font_color="FFFFFFFF", rotate=0)
        self.scene(*shown(alpha=(0, 1), scale=(1.1, 1), time=0.9))
        self.scene(*shown(cut("subtitle", msg=self.text(words), pos=(800, 64), **look), time=-1), waits=True)

    def do_film(self, name):
        self.scene(cut("video", src=f"movie/{name}.mp4"))

    def do_flash(self):
        self.scene(cut("background", time=0.9, bg_color=("FFFFFFFF", "FFFFFF00")))

    def do_light(self, light):
        self.weather = light
        self.scene(*self.sky(), cut("delay", time=0.7))

    def do_lit(self, layer):
        self.lit.append(layer)
        self.scene(*self.sky(), cut("delay", time=0.6))

    def do_music(self, name):
        self.next_values |= {"bgm_mode": name} if name in ("pause", "resume", "stop") else {"bgm": f"sound/BGM_{name}"}

    def do_sound(self, name):
        if name.endswith(".wav"):
            self.next_values["play_sound"] = f"sound/story_{name.removesuffix('.wav')}"
        else:
            self.next_cuts.append(cut("sound", src=f"sound/story_{name}"))

    def do_dress(self, who, skin):
        self.skins[who] = skin

    def do_open(self, decoration):
        self.scene(*self.sky(), self.camera(self.view, self.scale, 0), cut("deco", action="open", set_id=decoration))

    def do_show(self, layer, mark):
        self.shown.append(layer)
        self.next_cuts += cut("layer", id=layer, visible="true"), cut("add_map_object", id=layer, move=self.mark(mark))

    def script(self):
        self.fade_out()
        back = [cut("layer", id=layer, visible="false") for layer in self.shown]
        self.weather = "day"
        self.scene(*back, cut("map", center=self.place["view"]), cut("background", time=-1, bg_color=BLACK))
        add_letterboxes([scene.find("talk") for scene in self.root])
        indent(self.root)
        return tostring(self.root, encoding="unicode") + "\n"


def add_letterboxes(talks):
    """The bars come with the first of several talks, and go with the last."""
    for before, talk, after in zip([None, *talks], talks, [*talks[1:], None]):
        if talk is not None:
            talk.set("letterbox", ("start" if before is None else "show") + ("|hide" if after is None else ""))


def follow(director, head, words):
    first, *rest = head.split()
    said = {"words": words} if words else {}
    if first in cast():
        director.talk(first, *rest, **said)
    else:
        getattr(director, f"do_{first}")(*rest, **said)


@cache
def stories():
    """Story -> its script, and its texts as (key, one for each language)."""
    directors, titles = [], {}
    for path in [*sorted((PACK / "stories").glob("chapter_*.txt")), SAMPLES]:
        for where, line in lines_of(path):
            head, _, text = line.partition(": ")
            words = [one.strip() for one in text.split(" | ")] if text else None
            if words and path == SAMPLES:
                words *= LANGUAGES
            try:
                if head.startswith("story "):
                    directors.append(Director(head.split()[1]))
                    titles[directors[-1].story] = f"story_title_{directors[-1].story}", words
                else:
                    follow(directors[-1], head, words)
            except (AttributeError, KeyError, TypeError, ValueError) as reason:
                raise ValueError(f"{where}: {type(reason).__name__} {reason}") from None
    return {one.story: (one.script(), [titles[one.story], *one.texts]) for one in directors}


def text_rows():
    def cell(text):
        return f'"{text}"' if "," in text else text

    return [",".join([key, *map(cell, words)]) for _, texts in stories().values() for key, words in texts]


def add_scripts(pack):
    for story, (script, _) in stories().items():
        pack.add(f"res/scene/scene_{story}.xml", store.plain, script)
