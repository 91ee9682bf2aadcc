"""The banner over a cleared stage. The game writes its words on it."""
from kit import things
from kit.parts import part
from kit.style import *


@part("clear_ribbon", 1040, 230, -520, -105)
def ribbon():
    tail = solid("M-380 -30H-510L-462 42L-510 114H-380Z", BLUE._replace(base=BLUE.dark, light=BLUE.base), 8, 3, 5)
    fold = path("M-420 80L-380 114V80Z", BLUE.line)
    end = tail + fold
    band = solid("M-420 -84Q0 -112 420 -84V84Q0 58 -420 84Z", BLUE, 12, 5, 5)
    seams = line("M-400 -64Q0 -92 400 -64M-400 56Q0 31 400 56", YELLOW.light, 5, stroke_dasharray="18 14")
    return end + group(end, transform="scale(-1 1)") + band + seams


@part("clear_star", 220, 220, -110, -110)
def star():
    return outlined(place(things.star(), -100, -100, 2), 6)
