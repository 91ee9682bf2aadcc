"""Turns the screenplays of stories/ into the scripts of cutscenes, and into rows of the text table.

stories/README.md lists their words, each a method of Director, and the rules that he follows by himself."""
import csv
import re
from functools import cache

from . import store
from .acting import CONCERNED, UNSMILING, Conversation, Person, above, across, depth
from .line_breaks import broken
from .modules import PACK
from .scenes import BLACK, CLEAR, Camera, Light, Script, cut

SAMPLES, LANGUAGES = PACK / "stories/samples.txt", 3  # the developers' scenes say the same in each language
WALK, RUSH = 230, 520  # pixels a second
OTHERS = "others:"
SIGNS = {"idea", "music", "food", "heart", "coin"}
# Who else is seen whole in a near picture: how far he stands to the right of its person, and how far below
IN_CLOSE_UP, BESIDE_CARD = (range(-4, 5), range(-2, 4)), (range(-3, 3), range(-4, 5))
KEEP_CLOSE_UP = {"sound", "music", "shake", "flash", "pose", "picture", "set", "wide"}  # so do its person's own lines


def tile(text):
    return tuple(map(int, text.split(",")))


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
    """Builds one story's script. Every scene begins where the last one ended: he knows the place, who is there and how,
    what was said, and what camera and light do."""

    def __init__(self, story):
        self.script, self.camera, self.light = Script(story), Camera(), Light()
        self.place, self.shown = None, []  # its marks; layers that are gone again at the end
        self.people, self.skins, self.talks = {}, {}, Conversation()

    # What the words are made of

    def scene(self, *cuts, waits=False):
        self.script.scene(*cuts, veil=self.light.veil(), waits=waits)

    def next(self, *cuts):
        self.script.next_cuts += cuts

    def mark(self, name):
        return tile(name) if "," in name else self.place[name]

    def parts(self, words):
        """(who, tile, pose) of each WHO:MARK[:POSE]"""
        return [(who, self.mark(mark), (*pose, "idle")[0]) for who, mark, *pose in (word.split(":") for word in words)]

    def facing(self, who, towards=None):
        return "rf" if across(self.people[who].at) < across(towards or self.place["view"]) else "lf"

    def object(self, who, *deeds):
        return cut("object", *deeds, id=cast()[who], set_skin=self.skins.get(who))

    def vanish(self, who):
        return self.object(who, cut("fade", alpha=0))

    def stand(self, who, pose, towards=None):
        one = self.people[who]
        one.pose = CONCERNED if pose == "idle" and who in UNSMILING else pose
        action = cut("action", move=one.at, state=one.pose, see=self.facing(who, towards))
        return None if one.hidden else self.object(who, action)

    def single_out(self, who, room):
        """Those whom the picture's edges would cut stay out of it."""
        (sideways, downwards), middle = room, self.people[who].at
        self.camera.close_on = who
        for one in self.people.values():
            beside = across(one.at) - across(middle), depth(one.at) - depth(middle)
            one.hidden = beside[0] not in sideways or beside[1] not in downwards
        self.next(*(self.vanish(other) for other, one in self.people.items() if one.hidden))

    def fade_out(self, *cuts):
        self.scene(*cuts, cut("background", time=0.4, bg_color=(CLEAR, BLACK)))

    def portrait(self, side, who, face, **more):
        return cut(f"{side}_portait", id=cast()[who], state=face, set_skin=self.skins.get(who), **more)

    def listen(self, who, speaker):
        return self.stand(who, self.talks.listening(self.people[who].pose), self.people[speaker].at)

    def talk(self, who, listener, face, *more, words):
        moods = [one.removeprefix(OTHERS) for one in more if one.startswith(OTHERS)]
        sign, *unknown = [one for one in more if not one.startswith(OTHERS)] or [None]
        if unknown or (sign and sign not in SIGNS):
            raise KeyError(*(unknown or [sign]))
        listener = listener or self.talks.answers(who, self.people)
        self.talks.hear(who, listener, face, self.people)
        towards = self.people[listener].at if listener else None
        deeds = [self.stand(who, face, towards)]
        if moods:
            deeds += [self.stand(one, *moods, self.people[who].at) for one in self.people if one != who]
        else:
            bystanders = [one for one in self.people if one not in (who, listener)]
            moved = [one for one in bystanders if self.talks.moves_bystander(self.people[one].pose)]
            deeds += [self.listen(one, who) for one in (listener, *moved) if one]

        side, other = ("left", "right") if self.facing(who, towards) == "rf" else ("right", "left")
        icon = sign and f"Top_{sign.title()}"
        portraits = [self.portrait(side, who, face, title=f"employee_name_{cast()[who]}", top_icon=icon)]
        if listener and not self.camera.close_on:
            portraits.append(self.portrait(other, listener, self.people[listener].pose, scale=0.86))
        self.scene(*deeds, cut("talk", *portraits, msg=self.script.text(broken(words))))

    def bubble(self, view, made, *cuts):
        """The camera turns to it, and comes back."""
        before = self.camera.view, self.camera.scale
        self.scene(*cuts, self.camera.turn(view, Camera.WIDE, 0.3))
        self.scene(made, waits=True)
        self.scene(self.camera.turn(*before, 0.3))

    def arrive(self, words, speed):
        walks, door = [], self.place["door"]
        for late, (who, mark, pose) in enumerate(self.parts(words)):
            self.people[who] = Person(mark, pose)
            appears = cut("action", move=door, state="idle", see="lf"), cut("fade", alpha=(0, 1), time=0.2 + late * 0.4)
            way = cut("waypoint", path=(door, mark), speed=speed, state=pose, see=self.facing(who))
            walks.append(self.object(who, *appears, way))
        self.scene(*walks, self.camera.turn(self.place["view"], Camera.WIDE, 0.6))

    # The words

    def do_set(self, place, light, *people):
        if self.place and not self.script.last_has("screen_msg"):
            values, self.script.next_values = self.script.next_values, {}
            self.fade_out()
            self.script.next_values = values
        before, self.place, self.light.weather = self.people, places()[place], light
        self.camera.close_on, self.talks = None, Conversation()
        self.people = {who: Person(mark, pose) for who, mark, pose in self.parts(people)}
        gone = [self.vanish(who) for who in before if who not in self.people]
        self.camera.view, self.camera.scale = above(self.place["view"], 3), 1.05
        self.scene(
            *self.light.cuts(),
            *gone,
            *(self.stand(who, one.pose) for who, one in self.people.items()),
            self.camera.turn(self.place["view"], Camera.WIDE, 1.3),
            cut("background", time=0.6, bg_color=(BLACK, CLEAR)),
        )

    def do_enter(self, *people):
        self.arrive(people, WALK)

    def do_rush(self, *people):
        self.arrive(people, RUSH)

    def do_leave(self, *people):
        def goes(who):
            way = cut("waypoint", path=(self.people.pop(who).at, self.place["door"]), speed=1.4 * WALK, state="idle")
            return self.object(who, way, cut("fade", alpha=(1, 0), time=0.2))

        self.scene(*map(goes, people))

    def do_walk(self, *people):
        walks = []
        for who, mark, pose in self.parts(people):
            path, self.people[who] = (self.people[who].at, mark), Person(mark, pose)
            way = cut("waypoint", path=path, way_type="moveto", speed=WALK, state=pose, see=self.facing(who))
            walks.append(self.object(who, way))
        self.scene(*walks)

    def do_pose(self, *people):
        self.scene(*(self.stand(*word.split(":")) for word in people), cut("delay", time=1.2))

    def do_greet(self, who, pose="friendly"):
        self.do_meet(who, pose, joins=False)

    def do_meet(self, who, pose="friendly", joins=True):
        later = {} if joins else {"is_open": 0}
        card = cut("character_desc", id=cast()[who], pos="left", **later)  # on the right it would hide the buttons
        self.single_out(who, BESIDE_CARD)
        self.scene(*self.light.cuts(), self.stand(who, pose), cut("sound", src="sound/story_meet"), card, waits=True)
        self.next(self.stand(who, "idle"))
        self.do_wide()

    def do_think(self, who, pose, *, words):
        made = cut("npc_talk", id=cast()[who], msg=self.script.text(words), talk_type="think", time=-1)
        self.bubble(above(self.people[who].at, 4), made, self.stand(who, pose))

    def do_voice(self, mark, *, words):
        place = self.mark(mark)
        self.bubble(above(place, 1), cut("object_talk", pos=place, msg=self.script.text(words), time=-1))

    def do_close(self, who):
        """A cut, and the camera creeps nearer while he speaks."""
        self.single_out(who, IN_CLOSE_UP)
        self.camera.view, self.camera.scale = above(self.people[who].at, 1), Camera.CLOSE - Camera.CREEP
        self.next(self.camera.turn(self.camera.view, Camera.CLOSE, 0.6))

    def do_wide(self):
        back = [who for who, one in self.people.items() if one.hidden]
        centre = self.people.get(self.camera.close_on)
        for who in back:
            self.people[who].hidden = False
        self.next(*(self.stand(who, self.people[who].pose, centre and centre.at) for who in back))
        self.camera = Camera(self.place["view"])
        self.next(self.camera.turn(self.camera.view, Camera.WIDE, 0))

    def do_look(self, mark, scale):
        self.scene(self.camera.turn(above(self.mark(mark), 2), float(scale), 1.1))

    def do_shake(self):
        u, v = self.camera.view
        for view in (u + 1, v), (u - 1, v), (u, v + 1), (u, v - 1), (u, v):
            self.scene(self.camera.turn(view, self.camera.scale, 0.04))

    def do_caption(self, *, words):
        self.script.next_values.setdefault("play_sound", "sound/story_title")
        look = dict(font_size=52, bg_color="14122BFF", font_color="FFF3B0FF", font_shadow_color="14122BFF")
        self.scene(cut("screen_msg", msg=self.script.text(words), move=(0.5, 0.48, 0.5, 0.52), time=2, **look))

    def do_picture(self, name, *, words):
        def shown(*subtitles, **values):
            dark = cut("background", time=-1, bg_color=BLACK)
            return dark, cut("image", *subtitles, src=f"story/{name}", move=(0.5, 0.5), **values)

        look = dict(font_size=50, font_shadow_size=5, font_width=1240, font_color="FFFFFFFF", rotate=0)
        self.scene(*shown(alpha=(0, 1), scale=(1.1, 1), time=0.9))
        self.scene(*shown(cut("subtitle", msg=self.script.text(words), pos=(800, 64), **look), time=-1), waits=True)

    def do_film(self, name):
        self.scene(cut("video", src=f"movie/{name}.mp4"))

    def do_flash(self):
        self.scene(cut("background", time=0.9, bg_color=("FFFFFFFF", "FFFFFF00")))

    def do_light(self, light):
        self.light.weather = light
        self.scene(*self.light.cuts(), cut("delay", time=0.7))

    def do_lit(self, layer):
        self.light.lit.append(layer)
        if self.place:
            self.scene(*self.light.cuts(), cut("delay", time=0.6))

    def do_music(self, name):
        goes_on = name in ("pause", "resume", "stop")
        self.script.next_values |= {"bgm_mode": name} if goes_on else {"bgm": f"sound/BGM_{name}"}

    def do_sound(self, name):
        self.talks.grave |= name == "sting"
        if name.endswith(".wav"):
            self.script.next_values["play_sound"] = f"sound/story_{name.removesuffix('.wav')}"
        else:
            self.next(cut("sound", src=f"sound/story_{name}"))

    def do_dress(self, who, skin):
        self.skins[who] = skin

    def do_open(self, decoration):
        still = self.camera.turn(self.camera.view, self.camera.scale, 0)
        self.scene(*self.light.cuts(), still, cut("deco", action="open", set_id=decoration))

    def do_hide(self, layer):
        self.next(cut("layer", id=layer, visible="false"))

    def do_show(self, layer, mark):
        self.shown.append(layer)
        self.next(cut("layer", id=layer, visible="true"), cut("add_map_object", id=layer, move=self.mark(mark)))

    def end(self):
        self.fade_out()
        back = [cut("layer", id=layer, visible="false") for layer in self.shown]
        self.light.weather = "day"
        self.scene(*back, cut("map", center=self.place["view"]), cut("background", time=-1, bg_color=BLACK))
        return self.script


def follow(director, head, words):
    first, *rest = head.split()
    first, _, listener = first.partition(">")
    said = {"words": words} if words else {}
    if director.camera.close_on not in (None, first) and first not in KEEP_CLOSE_UP:
        director.do_wide()
    if first in cast():
        director.talk(first, listener, *rest, **said)
    else:
        getattr(director, f"do_{first}")(*rest, **said)


@cache
def stories():
    """Story -> its script, and its texts as (key, one for each language)."""
    directors, titles = {}, {}
    for path in [*sorted((PACK / "stories").glob("chapter_*.txt")), SAMPLES]:
        for where, line in lines_of(path):
            head, _, text = line.partition(": ")
            words = [one.strip() for one in text.split(" | ")] if text else None
            if words and path == SAMPLES:
                words *= LANGUAGES
            try:
                if head.startswith("story "):
                    story = head.split()[1]
                    directors[story], titles[story] = Director(story), (f"story_title_{story}", words)
                else:
                    follow(directors[story], head, words)
            except (AttributeError, KeyError, TypeError, ValueError) as reason:
                raise ValueError(f"{where}: {type(reason).__name__} {reason}") from None
    scripts = {story: director.end() for story, director in directors.items()}
    return {story: (script.whole(), [titles[story], *script.texts]) for story, script in scripts.items()}


def text_rows():
    def cell(text):
        return f'"{text}"' if "," in text else text

    return [",".join([key, *map(cell, words)]) for _, texts in stories().values() for key, words in texts]


def add_scripts(pack):
    for story, (script, _) in stories().items():
        pack.add(f"res/scene/scene_{story}.xml", store.plain, script)
