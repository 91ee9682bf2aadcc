"""The curtain of the hall of fame."""
from kit.parts import part
from kit.style import *

VELVET = Tone("#F0574F", "#C92F3C", "#8C1A2E", "#5E0F22")


@part("curtain_fold", 130, 500, -65, 0)
def fold():
    """Hangs from its upper edge, at half its size."""
    cloth = across(VELVET.line, VELVET.base, VELVET.light, VELVET.base, VELVET.dark)
    shape = "M-62 0H62V480Q0 512 -62 480Z"
    hem = line("M-62 466Q0 498 62 466", GOLD.base, 9) + line("M-62 463Q0 495 62 463", GOLD.light, 2.5)
    shade = rect(-65, 0, 130, 160, 0, down((VELVET.line, 0, 0.7), (VELVET.line, 1, 0)))
    return path(shape, cloth) + inside(path(shape), hem + shade)
