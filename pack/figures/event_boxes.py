"""The three boxes of a reward event. They stand on their joint."""
from kit import things
from kit.parts import part
from kit.style import *

for _name, _tone in (("Yellow", YELLOW), ("Red", RED), ("Blue", BLUE)):
    part(f"event_box_{_name}", 60, 60, -30, -58)(lambda tone=_tone: place(things.gift(tone), -28, -56, 0.56))
