"""The fire of a hot time. Flames burn upwards from their joint."""

from kit.parts import part
from kit.style import *

FLAME = "M0 0C-24 0 -32 -18 -24 -36C-22 -30 -18 -28 -16 -28C-20 -48 -8 -62 4 -74C2 -56 28 -46 27 -22C26 -8 16 0 0 0Z"


@part("fire_tongue", 66, 82, -33, -78)
def tongue():
    return path(FLAME, down("#FF5A3C", "#FF9F2D"), stroke="#B5281E", stroke_width=2.5, stroke_linejoin="round")


@part("fire_heart", 66, 82, -33, -78)
def heart():
    return path(FLAME, down("#FFD23F", "#FFF8C9"))
