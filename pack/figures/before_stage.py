"""The sign that tells how many moves the challenge has left."""
from kit.parts import part
from kit.style import *


@part("moves_sign", 250, 176)
def moves_sign():
    return board(-120, -74, 240, 158, 30, rim=PURPLE, edge=8, lip=6) + inset(-96, 14, 192, 56, 20)
