"""Turns the screenplays of stories/ into the scripts of cutscenes, and into rows of the text table.

stories/README.md lists their words; each is a method of Director."""
import csv
import re
from functools import cache
from xml.etree.ElementTree import Element, SubElement, indent, tostring

from . import store
from .modules import PACK

SAMPLES, LANGUAGES = PACK / "stories/samples.txt", 3  # the developers' scenes say the same in each language
WIDE, CLOSE, CREEP = 1.45, 2.15, 0.12  # scales of the camera
WALK, RUSH = 230, 520  # pixels a second
BLACK, CLEAR = "000000FF", "00000000"
OTHERS = "others:"
SIGNS = {"idea", "music", "food", "heart", "coin"}
GRAVE = {"sad", "sigh", "shock", "scare", "angry", "fury", "sick"}  # nobody smiles at what is said with these faces
CHEERFUL = {"smile", "smallsmile", "happy", "love", "thumbup", "friendly", "bold", "sing"}  # these end the concern
SMILING = {*CHEERFUL, "idle", "presentation", "present", "direction"}
LASTING = {"sad", "sleep", "scare", "angry"}  # what one keeps while listening
PASSING = {"resolution", "why"}  # what not even a bystander keeps
CONCERNED = "Concern_Front"
UNSMILING = {"Nora"}
WEATHER = {"day": "daytime", "dark": "night", "blackout": "morning"}  # at night the lamps would burn
BLACKOUT = "05051EC4"
# Who else is seen whole in a near picture: how far he stands to the right of its person, and how far below
IN_CLOSE_UP, BESIDE_CARD = (range(-4, 5), range(-2, 4)), (range(-3, 3), range(-4, 5))
KEEP_CLOSE_UP = {"sound", "music", "shake", "flash", "pose", "picture", "set", "wide"}  # so do its person's own lines
LINE_WIDTHS, SHORTEST_LINE = (35, 37, 32), 5  # in full signs: what the talk window holds in each language
PAUSES = r"[.!?…] |[。！？](?![？」])", r"[,:;] |、|…", r" "  # where a line may end, the best first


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


def depth(place):
    """How far down a tile lies on the screen."""
    return place[0] + place[1]


def above(place, tiles):
    return place[0] - tiles, place[1] - tiles


def width(text):
    """In full signs, roughly."""
    return sum(1 if not one.isascii() else 0.7 if one.isupper() else 0.55 if one.isalnum() else 0.3 for one in text)


def broken_at_pause(text, line):
    """Two even lines of what is too long for one: left alone, the game would break wherever the line is full."""
    if "|" in text or width(text) <= line:
        return text
    for pause in PAUSES:
        halves = [(text[: found.end()].rstrip(), text[found.end() :]) for found in re.finditer(pause, text)]
        if fitting := [pair for pair in halves if all(SHORTEST_LINE <= width(one) <= line for one in pair)]:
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
        self.speakers, self.grave = [], False  # the latest first; whether what they say worries the others
        self.close_on, self.hidden = None, []
        self.next_values, self.next_cuts = {}, []  # for the scene that comes next

    # What the words are made of

    def text(self, languages):
        key = f"story_{self.story}_{len(self.texts) + 1}"
        self.texts.append((key, languages))
        return key

    def scene(self, *cuts, waits=False):
        made = SubElement(self.root, "scene", self.next_values | ({"require_touch_for_end": "true"} if waits else {}))
        if self.weather == "blackout":
            made.append(cut("background", time=-1, bg_color=BLACKOUT))
        made.extend(one for one in (*self.next_cuts, *cuts) if one is not None)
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
        self.poses[who] = pose = CONCERNED if pose == "idle" and who in UNSMILING else pose
        action = cut("action", move=self.standing[who], state=pose, see=self.facing(who, towards))
        return None if who in self.hidden else self.person(who, action)

    def vanish(self, who):
        return self.person(who, cut("fade", alpha=0))

    def single_out(self, who, room):
        """Those whom the picture's edges would cut stay out of it."""
        (sideways, downwards), middle = room, self.standing[who]
        self.close_on, self.hidden = who, []
        for other, at in self.standing.items():
            if across(at) - across(middle) not in sideways or depth(at) - depth(middle) not in downwards:
                self.hidden.append(other)
        self.next_cuts += map(self.vanish, self.hidden)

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

    def overhear(self, who, speaker):
        """A bystander's smile goes at a grave word, and comes back with the next cheerful one."""
        if self.poses[who] in PASSING | ({*SMILING, "shock"} if self.grave else {CONCERNED}):
            return self.listen(who, speaker)

    def listen(self, who, speaker):
        pose = self.poses[who] if self.poses[who] in LASTING else CONCERNED if self.grave else "idle"
        return self.stand(who, pose, self.standing[speaker])

    def talk(self, who, listener, face, *more, words):
        moods = [one.removeprefix(OTHERS) for one in more if one.startswith(OTHERS)]  # of all who listen
        sign, *unknown = [one for one in more if not one.startswith(OTHERS)] or [None]
        if unknown or (sign and sign not in SIGNS):
            raise KeyError(*(unknown or [sign]))
        others = [one for one in self.speakers if one != who and one in self.standing]
        listener = listener or next(iter(others), None)
        self.speakers = [who, listener, *others]
        self.grave = face in GRAVE or (self.grave and face not in CHEERFUL)
        towards = self.standing[listener] if listener else None
        deeds = [self.stand(who, face, towards)]
        if moods:
            deeds += [self.stand(one, *moods, self.standing[who]) for one in self.standing if one != who]
        else:
            deeds += [listener and self.listen(listener, who)]
            deeds += [self.overhear(one, who) for one in self.standing if one not in (who, listener)]

        side, other = ("left", "right") if self.facing(who, towards) == "rf" else ("right", "left")
        icon = sign and f"Top_{sign.title()}"
        portraits = [self.portrait(side, who, face, title=f"employee_name_{cast()[who]}", top_icon=icon)]
        if listener and not self.close_on:
            portraits.append(self.portrait(other, listener, self.poses[listener], scale=0.86))
        self.scene(*deeds, cut("talk", *portraits, msg=self.text(list(map(broken_at_pause, words, LINE_WIDTHS)))))

    def bubble(self, view, made, *cuts):
        """The camera turns to it, and comes back."""
        before = self.view, self.scale
        self.scene(*cuts, self.camera(view, WIDE, 0.3))
        self.scene(made, waits=True)
        self.scene(self.camera(*before, 0.3))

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
        self.close_on, self.hidden, self.grave = None, [], False
        parts = self.parts(people)
        self.standing = {who: mark for who, mark, _ in parts}
        gone = [self.vanish(who) for who in before if who not in self.standing]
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

    def do_greet(self, who, pose="friendly"):
        self.do_meet(who, pose, joins=False)

    def do_meet(self, who, pose="friendly", joins=True):
        later = {} if joins else {"is_open": 0}
        card = cut("character_desc", id=cast()[who], pos="left", **later)  # on the right it would hide the buttons
        self.single_out(who, BESIDE_CARD)
        self.scene(*self.sky(), self.stand(who, pose), cut("sound", src="sound/story_meet"), card, waits=True)
        self.next_cuts.append(self.stand(who, "idle"))
        self.do_wide()

    def do_think(self, who, pose, *, words):
        made = cut("npc_talk", id=cast()[who], msg=self.text(words), talk_type="think", time=-1)
        self.bubble(above(self.standing[who], 4), made, self.stand(who, pose))

    def do_voice(self, mark, *, words):
        self.bubble(above(self.mark(mark), 1), cut("object_talk", pos=self.mark(mark), msg=self.text(words), time=-1))

    def do_close(self, who):
        """A cut, and the camera creeps nearer while he speaks."""
        self.single_out(who, IN_CLOSE_UP)
        self.view, self.scale = above(self.standing[who], 1), CLOSE - CREEP
        self.next_cuts.append(self.camera(self.view, CLOSE, 0.6))

    def do_wide(self):
        back, towards = self.hidden, self.standing.get(self.close_on)
        self.close_on, self.hidden, self.view, self.scale = None, [], self.place["view"], WIDE
        self.next_cuts += [self.stand(who, self.poses[who], towards) for who in back]
        self.next_cuts.append(self.camera(self.view, WIDE, 0))

    def do_look(self, mark, scale):
        self.scene(self.camera(above(self.mark(mark), 2), float(scale), 1.1))

    def do_shake(self):
        u, v = self.view
        for view in (u + 1, v), (u - 1, v), (u, v + 1), (u, v - 1), (u, v):
            self.scene(self.camera(view, self.scale, 0.04))

    def do_caption(self, *, words):
        self.next_values.setdefault("play_sound", "sound/story_title")
        look = dict(font_size=52, bg_color="14122BFF", font_color="FFF3B0FF", font_shadow_color="14122BFF")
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
        if self.place:
            self.scene(*self.sky(), cut("delay", time=0.6))

    def do_music(self, name):
        self.next_values |= {"bgm_mode": name} if name in ("pause", "resume", "stop") else {"bgm": f"sound/BGM_{name}"}

    def do_sound(self, name):
        self.grave |= name == "sting"
        if name.endswith(".wav"):
            self.next_values["play_sound"] = f"sound/story_{name.removesuffix('.wav')}"
        else:
            self.next_cuts.append(cut("sound", src=f"sound/story_{name}"))

    def do_dress(self, who, skin):
        self.skins[who] = skin

    def do_open(self, decoration):
        self.scene(*self.sky(), self.camera(self.view, self.scale, 0), cut("deco", action="open", set_id=decoration))

    def do_hide(self, layer):
        self.next_cuts.append(cut("layer", id=layer, visible="false"))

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
    first, _, listener = first.partition(">")
    said = {"words": words} if words else {}
    if director.close_on not in (None, first) and first not in KEEP_CLOSE_UP:
        director.do_wide()
    if first in cast():
        director.talk(first, listener, *rest, **said)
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
