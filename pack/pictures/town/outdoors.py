"""What people left outdoors, and the light of lamps."""
from kit.isometric import *


def desk():
    """Its four cells meet at (0, 0)."""
    wood = Tone("#F7D3A0", "#DDAA6C", "#A97440", "#5F3815")
    legs = "".join(
        Box(u, v, 0.16, 0.16, 0, 34, wood).walls()
        for u, v in ((-0.85, -0.5), (0.69, -0.5), (-0.85, 0.44), (0.69, 0.44))
    )
    top, drawers = Box(-0.95, -0.6, 1.9, 1.3, 34, 41, wood), Box(0.1, -0.45, 0.62, 1.0, 4, 34, wood)
    handles = "".join(rect(5, y, 10, 3, 1.5, wood.line) for y in (7, 19))
    screen = Box(-0.35, -0.28, 0.9, 0.07, 43, 65, GREY)
    shine = rect(3, 3, 23, 16, 2, slanted("#E2F7FF", "#7CCBF2"))
    x, y = at(-0.6, 0.25, 41)
    return (
        ground_shade(-0.9, -0.55, 1.8, 1.2)
        + legs
        + drawers.walls(handles)
        + top.walls()
        + top.top()
        + screen.walls(shine)
        + screen.top()
        + icon("hot-beverage", x - 11, y - 17, 22)
    )


@picture("map/desk", 128, 128)
def desk_outside():
    return place(desk(), 64, 128 - 48)


@picture("ui/LightGlow", 300, 300)
def light_glow():
    """Around a street lamp at night."""
    glow = ball(
        ("#FFE9A3", 0, 0.85), ("#FFD978", 0.12, 0.6), ("#FFCB5C", 0.4, 0.25), ("#FFC24A", 1, 0), x=0.5, y=0.5, r=0.5
    )
    return circle(150, 150, 150, glow)
