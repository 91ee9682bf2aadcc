"""Season tickets: large for windows and the shop, small for the main screen. And the gauge on an event's icon."""

from kit import things
from kit.style import *


def stub(w, h, r, notch):
    """The outline of a ticket: a notch is punched into each short side."""
    corner, bite = f"a{r} {r} 0 0 1", f"a{notch} {notch} 0 0 0"
    side = h / 2 - r - notch
    right = f"{corner} {r} {r}v{side}{bite} 0 {2 * notch}v{side}{corner} {-r} {r}"
    left = f"{corner} {-r} {-r}v{-side}{bite} 0 {-2 * notch}v{-side}{corner} {r} {-r}"
    return f"M{r} 0h{w - 2 * r}{right}h{2 * r - w}{left}Z"


def large_ticket(days, tone):
    """Its days stand beside a star."""
    behind = place(solid(stub(250, 130, 16, 15), GOLD, 6), 22, 44, 1, 4)
    tear = line("M84 14V114", "#FFFFFF", 4, stroke_dasharray="1 11")
    front = solid(stub(264, 134, 16, 15), tone, 7) + tear + place(things.star(), 21, 36, 0.56)
    front += lettering(str(days), 166, 98, 96, tone.line)
    twinkle = path(things.star_shape(0, 0, 17, 0.36, 4, 2), YELLOW.base, stroke=YELLOW.line, stroke_width=2.5)
    return behind + place(front, 12, 34, 1, -6) + place(twinkle, 282, 20) + place(twinkle, 14, 22, 0.65)


@picture("ui/Icn_stagestart01", 96, 96)
def spares_the_video():
    """In place of the clapper, on a button."""
    front = solid(stub(84, 54, 9, 7), BLUE, 4, 3, 3) + place(things.star(), 20, 4, 0.44)
    return outlined(place(front, 6, 27, 0.9, -8), 4)


def small_ticket(tone):
    """Its time stands in the pale field, 32 above the lower edge."""
    field = rect(11, 19, 104, 36, 9, tone.dark) + rect(11, 21, 104, 34, 9, mix(tone.light, "#FFFFFF", 0.8))
    return place(solid(stub(120, 58, 10, 5), tone, 4, 2, 2.5), 3, 8) + field + place(things.plain_star(), 51, 0, 0.24)


for _large, _small, _days, _tone in (("30day", "30day_01", 30, BLUE), ("7day", "7day", 7, RED)):
    picture(f"ui/img_store_{_large}", 304, 196)(lambda days=_days, tone=_tone: large_ticket(days, tone))
    picture(f"ui/Icn_store_{_small}", 126, 70)(lambda tone=_tone: small_ticket(tone))


@picture("ui/Board_textback_24.02", 505, 54)
def box_head():
    return rect(0, 0, 505, 54, 24, WOOD.line) + rect(3, 3, 499, 48, 21, down("#96602F", "#7A4520"))


@picture("ui/Board_textback_29.30.02", 503, 157)
def box_body():
    return inset(0, -30, 503, 187, 28, "#FBEBCB")


@picture("ui/Board_Gage03", 119, 35)
def gauge_ground():
    return rect(0, 0, 119, 35, 17, RIM_DARK) + rect(2, 2, 115, 31, 15, PAPER) + rect(5, 4.5, 109, 26, 13, "#2C4A63")


@picture("ui/Board_Gage04_36_6_36", 78, 25)
def gauge_fill():
    return button(0, 0, 78, 25, 12, GREEN, 3, gloss=False)
