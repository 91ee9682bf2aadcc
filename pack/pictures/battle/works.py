"""The works that bosses throw. They stand on (0, 0), look to the left, and share their limbs, faces and ways."""
from dataclasses import dataclass
from typing import Callable

from kit import things
from pictures.battle.common import *

LIMB = "#4A3A5A"
LEGS = 20
INWARDS = 16  # a place on the deck lies at the lower edge of its line; the feet stand this much further in


def eye(x, mood):
    if mood == "beaten":
        return line(f"M{x - 6} -6l12 12m0 -12l-12 12", LIMB, 4)
    white = ellipse(x, 0, 9, 10.5, SNOW, stroke=LIMB, stroke_width=2.5)
    return white + circle(x - 3, 1, 4.6, "#2A1712") + circle(x - 4.5, -1, 1.6, SNOW)


def face(mood):
    eyes = eye(-13, mood) + eye(11, mood)
    brows = "" if mood == "beaten" else line("M-24 -16L-6 -9M22 -16L4 -9", LIMB, 4.5)
    if mood == "grumpy":
        return eyes + brows + line("M-10 20Q-1 13 8 20", LIMB, 3.5)
    throat = path(
        "M-13 25Q-12 12 -1 12Q10 12 11 25Z", "#7A1F2A", stroke=LIMB, stroke_width=2.5, stroke_linejoin="round"
    )
    return eyes + brows + throat + ellipse(-1, 22.5, 6, 2.5, "#F2788A")


def leg(x, reach, lift):
    foot = solid(oval(x + reach - 5, -5 - lift, 11, 6), RED, 2, 1, 2)
    return line(f"M{x} {-LEGS - 6}L{x + reach} {-7 - lift}", LIMB, 6) + foot


def arm(x, y, turn):
    return place(line("M0 0V22", LIMB, 6) + solid(oval(0, 27, 8, 8), SHEET, 2, 1, 2), x, y, 1, turn)


# Bodies, from their lower edge up. Each takes the time, for what moves by itself.


def memo(t):
    page = solid("M-36 -4Q-36 0 -32 0H32Q36 0 36 -4V-66L16 -86H-32Q-36 -86 -36 -82Z", SHEET, 5, 0, 3)
    corner = path(
        "M16 -86V-70Q16 -66 20 -66H36Z", SHEET.dark, stroke=SHEET.line, stroke_width=3, stroke_linejoin="round"
    )
    return page + corner + line("M-24 -73H4", "#6FA8E8", 5) + line("M-24 -13H24", "#A9B4D6", 3)


def report(t):
    def binder(x, y, tone):
        spine = solid(box(x - 50, y - 36, 100, 36, 7), tone, 5, 2, 3)
        return spine + circle(x + 36, y - 19, 6, tone.line) + circle(x + 36, y - 19, 3, SNOW)

    label = rect(-36, -26, 52, 15, 3, SNOW) + line("M-30 -18H8", "#A9B4D6", 3)
    loose = place(sheet_of_paper(), 14, -108, 1, 14 + 5 * swing(t)) + place(sheet_of_paper(), -16, -106, 1, -12)
    return loose + binder(0, 0, GREEN) + label + binder(4, -34, BLUE) + binder(-3, -68, BLUE)


def phone(t):
    base = solid(things.rounded([(-42, 0), (42, 0), (30, -58), (-30, -58)], 14), RED, 5, 3, 3)
    handset = "M-46 4Q-48 -16 -30 -19H30Q48 -16 46 4Q34 10 24 3L21 -5H-21L-24 3Q-34 10 -46 4Z"
    rings = line("M-58 -84l-9 -6M-50 -96l-6 -9M58 -84l9 -6M50 -96l6 -9", ORANGE.base, 4)
    return base + place(solid(handset, RED, 4, 2, 3), 0, -70 - 3 * abs(swing(t, 2)), 1, 9 * swing(t, 2)) + rings


def mail(t):
    feathers = solid("M0 0C6 -30 34 -44 52 -40Q54 -28 42 -24Q48 -14 32 -10Q32 2 0 0Z", SHEET, 3, 0, 2.5)
    flap = 26 * swing(t, 2)
    wings = place(stretched(feathers, -1, 1), -24, -44, 0.9, flap) + place(feathers, 24, -44, 0.9, -flap)
    letter = solid(box(-42, -60, 84, 60, 8), CYAN, 5, 2, 3) + line("M-38 -55L0 -38L38 -55", CYAN.dark, 3)
    unread = solid(oval(36, -56, 11, 11), RED, 2, 1, 2) + line("M34 -59l3 -3v12", SNOW, 3)
    return wings + letter + unread


def reminder(t):
    bell = solid("M-17 4A17 17 0 0 1 17 4Z", GOLD, 2, 2, 2.5)
    bells = place(bell, -25, -72, 1, -32 + 8 * swing(t, 2)) + place(bell, 25, -72, 1, 32 + 8 * swing(t, 2))
    return bells + solid(oval(0, -38, 39, 38), PURPLE, 5, 3, 3) + circle(0, -39, 30, PAPER)


def urgent(t):
    flames = place(centred(things.bolt(), 44), 30, -86, 1 + 0.1 * swing(t, 2), 14)
    folder = solid("M-42 -6Q-42 0 -36 0H36Q42 0 42 -6V-62Q42 -68 36 -68H0L-8 -78H-36Q-42 -78 -42 -72Z", ORANGE, 5, 3, 3)
    stripes = "".join(path(f"M{x} -5l7 -9h8l-7 9Z", LIMB) for x in range(-38, 28, 16))
    return place(sheet_of_paper(44), -4, -70, 1, -6) + flames + folder + stripes


def printer(t):
    jam = "".join(place(sheet_of_paper(44, 52), x, -128, 1, x * 0.6 + 4 * swing(t)) for x in (-26, 24, 0))
    feeder = solid(box(-52, -122, 104, 34, 8), GREY, 4, 2, 3.5)
    case = solid(box(-70, -100, 140, 100, 16), things.STEEL, 8, 3, 3.5)
    tray = rect(-52, -26, 104, 14, 5, LIMB) + path("M-46 -22H46L52 2H-52Z", SNOW, stroke=SHEET.line, stroke_width=2.5)
    lamp = circle(52, -82, 8, RED.base if t % 0.5 < 0.25 else RED.line, stroke=LIMB, stroke_width=2.5)
    return jam + feeder + case + tray + lamp


@dataclass
class Work:
    body: Callable
    half: int  # of its width
    height: int
    eyes: int  # above its lower edge
    pace: int = 12  # pictures a second
    carried: str = "legs"  # or "wings", or "spring"
    face_size: float = 1

    @property
    def lift(self):
        return {"legs": LEGS, "wings": 44, "spring": 30}[self.carried]

    def below(self, t, stride):
        if self.carried == "spring":
            coil = "M0 -32" + "".join(f"L{13 * (-1) ** i} {-28 + 5 * i}" for i in range(5)) + "L0 -4"
            return line(coil, LIMB, 8) + line(coil, things.STEEL.base, 3.5) + solid(oval(0, -4, 17, 5), RED, 2, 1, 2)
        if self.carried == "wings":
            return ""
        step, apart = 13 * stride * swing(t), self.half * 0.38
        return leg(-apart, -step, max(0, -8 * stride * swing(t + 0.25))) + leg(
            apart, step, max(0, 8 * stride * swing(t + 0.25))
        )

    def pose(self, t=0, mood="grumpy", stride=0, lean=0, punch=0, squash=1):
        bob = (5 if self.carried == "wings" else 1 + 2 * stride) * swing(t, 2 if stride else 1)
        sway = 26 * stride * swing(t)
        arms = self.carried == "legs"
        far = arm(-self.half + 4, -self.eyes + 8, 30 + sway + punch) if arms else ""
        near = arm(self.half - 4, -self.eyes + 8, -24 - sway + punch * 0.3) if arms else ""
        upper = far + self.body(t) + place(face(mood), -5, -self.eyes, self.face_size) + near
        return stretched(self.below(t, stride) + place(upper, 0, -self.lift + bob, 1, lean), 2 - squash, squash)


def attack(work, t):
    lunge = (0.2, 0.6, 1, -1, -0.9, -0.5, -0.2, 0)[int(t * 8)]  # the blow lands in frame 3
    return place(work.pose(t, "shout", lean=13 * lunge, punch=-80 * min(lunge, 0)), 13 * lunge)


def death(work, t):
    """It is stamped as done, and falls flat."""
    flat = work.pose(0, "beaten", lean=24 * t, squash=1 - 0.45 * slowing(t))
    scraps = around(5, 26 + 34 * slowing(t), lambda i: sheet_of_paper(13, 17), 20 + 60 * t)
    done = centred(things.tick(), 74 * min(1, 0.5 + 3 * t))
    return fading(flat, t, 0.25) + place(
        fading(scraps, t, 0.4) + fading(done, t, 0.75), 0, -work.height * 0.55 - 10 * t
    )


def films(work):
    """State -> (frames, pictures a second, whether it loops, drawing)."""
    return {
        "run": (8, work.pace, True, lambda t: work.pose(t, stride=1, lean=-4)),
        "wait": (4, 5, True, work.pose),
        "attack": (8, 12, False, lambda t: attack(work, t)),
        "death": (10, 16, False, lambda t: death(work, t)),
    }


def hopping(work):
    def jump(t):
        return work.pose(t, "shout" if 0.1 < t < 0.5 else "grumpy", squash=0.8 if t < 0.1 else 1 + 0.1 * (1 - t))

    return {"jump_up": (10, 8, False, jump)}


def rare(work):
    """States that only the gallery asks for."""
    return {
        "hit": (4, 10, False, lambda t: work.pose(0, "beaten", lean=22 * (1 - t))),
        "land": (4, 10, False, lambda t: work.pose(0, squash=0.7 + 0.4 * t)),
        "appear": (6, 12, False, lambda t: place(work.pose(), size=0.2 + 0.96 * t)),
        "disappear": (6, 12, False, lambda t: place(work.pose(), size=1.01 - 1.2 * t)),
    }


def enter(name, work, *more):
    shown = films(work)
    for states in more:
        shown |= states(work)
    w, h = 3 * work.half + 70, work.height + 50
    body = -work.half, -work.height - INWARDS, work.half, -INWARDS
    for state, (frames, fps, loop, draw) in shown.items():
        shadow = "" if state in ("death", "disappear", "jump_up") else ground_shadow(work.half)
        film = sprites.film(f"works/{name}_{state}", w, h, frames, fps, (w // 2, h - 18 + INWARDS), loop, body)
        film(lambda t, draw=draw, shadow=shadow: place(shadow + draw(t), 0, -INWARDS))
    states = {state: f"works/{name}_{state}" for state in shown}
    if "jump_up" in states:
        sprites.layers(f"works/{name}_hop", "works/hop_shadow", states["jump_up"])
        states["jump_up"] = f"works/{name}_hop"
    sprites.states(f"works/{name}", states)


def hop_height(seconds):
    """As the game lets a spring jump."""
    return max(0, 498 * seconds - 400 * seconds**2)


@sprites.still("works/shadow", 112, 44, (56, 22 + INWARDS))
def landing_place():
    """Of what hops, which flies higher than the next line: this stays on the deck, and tells where it belongs."""
    ring = lambda colour, width: ellipse(0, 0, 46, 14, "none", stroke=colour, stroke_width=width)
    return place(ground_shadow(46, 0.45) + ring(PURPLE.line, 8) + ring(PURPLE.light, 4), 0, -INWARDS)


sprites.way("works/hop_shadow", "works/shadow", [(0, -hop_height(i / 12)) for i in range(16)], 12)


WORKS = {
    "memo": Work(memo, 36, 108, 46),
    "report": Work(report, 50, 148, 62, pace=8, face_size=1.1),
    "phone": Work(phone, 38, 114, 34, pace=22, face_size=0.9),
    "mail": Work(mail, 42, 122, 28, carried="wings", face_size=0.85),
    "reminder": Work(reminder, 39, 122, 44, carried="spring", face_size=0.9),
    "urgent": Work(urgent, 42, 122, 44, pace=16),
    "printer": Work(printer, 70, 176, 68, pace=7, face_size=1.35),
}
MORE_STATES = {"memo": (hopping, rare), "reminder": (hopping,)}
for _name, _work in WORKS.items():
    enter(_name, _work, *MORE_STATES.get(_name, ()))
