"""What a cutscene's script is made of, and what lasts from one of its scenes to the next: camera and light."""
from xml.etree.ElementTree import Element, SubElement, indent, tostring

BLACK, CLEAR, BLACKOUT = "000000FF", "00000000", "05051EC4"
WEATHER = {"day": "daytime", "dark": "night", "blackout": "morning"}  # at night the lamps would burn
LIGHT_OUTDOORS = {"evening": "daytime", "night": "daytime", "dark": "morning"}  # on people: nobody glows in dark doors


def cut(kind, *children, **values):
    made = Element(kind, {name: joined(value) for name, value in values.items() if value is not None})
    made.extend(children)
    return made


def joined(value):
    return ",".join(map(joined, value)) if isinstance(value, (tuple, list)) else str(value)


class Script:
    """Scenes, one after the other, and the rows of the text table that they name."""

    def __init__(self, story):
        self.story, self.texts, self.root = story, [], Element("cinema")
        self.next_values, self.next_cuts = {}, []  # for the scene that comes next

    def text(self, languages):
        key = f"story_{self.story}_{len(self.texts) + 1}"
        self.texts.append((key, languages))
        return key

    def scene(self, *cuts, veil=None, waits=False):
        values = self.next_values | ({"require_touch_for_end": "true"} if waits else {})
        SubElement(self.root, "scene", values).extend(one for one in (veil, *self.next_cuts, *cuts) if one is not None)
        self.next_values, self.next_cuts = {}, []

    def last_has(self, kind):
        return self.root[-1].find(kind) is not None

    def whole(self):
        self.add_letterboxes()
        indent(self.root)
        return tostring(self.root, encoding="unicode") + "\n"

    def add_letterboxes(self):
        """The bars come with the first of several talks, and go with the last."""
        talks = [scene.find("talk") for scene in self.root]
        for before, talk, after in zip([None, *talks], talks, [*talks[1:], None]):
            if talk is not None:
                talk.set("letterbox", ("start" if before is None else "show") + ("|hide" if after is None else ""))


class Camera:
    WIDE, CLOSE, CREEP = 1.45, 2.15, 0.12  # scales

    def __init__(self, view=None):
        self.view, self.scale, self.close_on = view, self.WIDE, None  # a tile; whose close-up it is

    def turn(self, view, scale, seconds):
        made = cut("map", center=(self.view, view), scale=(self.scale, scale), time=seconds)
        self.view, self.scale = view, scale
        return made


class Light:
    def __init__(self):
        self.weather, self.lit = "day", []  # layers that stay bright

    def cuts(self):
        """All of the light, whatever it was before."""
        spared = None if self.weather in ("dark", "blackout") else "office"
        outdoors = LIGHT_OUTDOORS.get(self.weather)
        return [
            cut("weather", set_mode="daytime"),
            cut("weather", set_mode=WEATHER.get(self.weather, self.weather), except_layer_type=spared),
            *([cut("weather", set_mode=outdoors, except_layer_id="Lamplight")] if outdoors else []),
            *(cut("weather", set_mode="daytime", except_layer_id=layer) for layer in self.lit),
        ]

    def veil(self):
        return cut("background", time=-1, bg_color=BLACKOUT) if self.weather == "blackout" else None
