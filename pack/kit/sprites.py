"""Pictures that the game asks for by id: each is drawn and entered into a resource list in one go.

    battle = SpriteList("battle_res")

    @battle.film("effect_0", 160, 160, frames=8, fps=24)
    def burst(t):  # t goes from 0 towards 1; (0, 0) is the anchor
        return circle(0, 0, 70 * t)
"""
from kit.style import inside, picture, place, rect, tag

LISTS = []
WIDEST_SHEET = 1024  # wider pictures get a texture of their own
GAP = 4  # between two frames, so that a shrunk one shows nothing of its neighbour


class SpriteList:
    def __init__(self, name):
        self.name, self.records = name, []
        LISTS.append(self)

    def text(self):
        return tag("resource", "\n" + "".join(f"{record}\n" for record in self.records), group=self.name) + "\n"

    def enter(self, kind, inner="", **values):
        said = "".join(f' {key}="{value}"' for key, value in values.items() if value is not None)
        self.records.append(f"<{kind}{said}>{inner}</{kind}>")

    def plate(self, name, w, h):
        """Drawn in its own box like any picture; whoever shows it sets the anchor."""
        self.enter("sprite", id=name, texturename=f"{name}.png")
        return picture(name, w, h)

    def still(self, name, w, h, anchor=None, body=None):
        """Drawn around its anchor: the middle, unless that is given."""
        x, y = anchor or (w // 2, h // 2)
        self.enter("sprite", id=name, texturename=f"{file_of(name)}.png", cx=x, cy=y, collision_rect=corners(body))
        return lambda draw: picture(file_of(name), w, h)(lambda: place(draw(), x, y)) and draw

    def film(self, name, w, h, frames, fps, anchor=None, loop=False, body=None):
        """body is what can be hit: left, top, right and bottom from the anchor."""
        x, y = anchor or (w // 2, h // 2)
        across = min(frames, WIDEST_SHEET // (w + GAP))
        cells = [((w + GAP) * (i % across), (h + GAP) * (i // across)) for i in range(frames)]
        for i, (left, top) in enumerate(cells):
            self.enter(
                "sprite", id=f"{name}/{i}", texturename=f"{file_of(name)}.png", sx=left, sy=top, sw=w, sh=h, cx=x, cy=y
            )
        shown = "".join(f'<anidata sprite="{name}/{i}"/>' for i in range(frames))
        self.enter("anisprite", shown, id=name, collision_rect=corners(body), **timing(frames, fps, loop))

        def keep(draw):
            def frame(i):
                return place(inside(rect(0, 0, w, h), place(draw(i / frames), x, y)), *cells[i])

            size = (w + GAP) * across, cells[-1][1] + h
            picture(file_of(name), *size)(lambda: "".join(map(frame, range(frames))))
            return draw

        return keep

    def way(self, name, sprite, places, fps):
        """One sprite that glides through these places, y up."""
        stops = "".join(f'<anidata sprite="{sprite}" pos="{x:.0f},{y:.0f}"/>' for x, y in places)
        self.enter("anisprite", stops, id=name, **timing(len(places), fps, False))

    def layers(self, name, *parts):
        """Sprites above each other; the last one answers for all."""
        self.enter("spriteframe", "".join(f'<sprite id="{part}"/>' for part in parts), id=name, mainframe=parts[-1])

    def states(self, name, shown):
        """Sprites under the names of states; the first one shows at the start."""
        entries = "".join(f'<listdata id="{state}" sprite="{sprite}"/>' for state, sprite in shown.items())
        self.enter("spritelist", entries, id=name)


def timing(frames, fps, loop):
    return dict(fps=fps, framesize=frames, framesequence="/".join("1" * frames), isloop=str(loop).lower())


def file_of(name):
    return name if "/" in name else f"sprites/{name}"


def corners(body):
    return ",".join(map(str, body)) if body else None
