"""Flames as large as a person."""
from figures import fire
from kit.parts import part
from kit.style import *

TIMES = 5


@part("blaze_tongue", 66 * TIMES, 82 * TIMES, -33 * TIMES, -78 * TIMES)
def tongue():
    return place(path(fire.FLAME, down("#FF5A3C", "#FF9F2D"), stroke="#B5281E", stroke_width=1), 0, 0, TIMES)


@part("blaze_heart", 66 * TIMES, 82 * TIMES, -33 * TIMES, -78 * TIMES)
def heart():
    return place(fire.heart(), 0, 0, TIMES)
