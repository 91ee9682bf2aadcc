"""What people wear on their heads, in the measures of faces.py. Nothing reaches above y -404: frames would cut it.

A hat is drawn from its own colour and a second one, for the front or the back."""
from typing import Callable, NamedTuple

from kit import things
from kit.people.look import COAL, IVORY, GILT, SNOW, SILVER, cloud, cord, detail, shape, tone
from kit.style import box, circle, ellipse, glint, inside, line, oval, path, place
from kit.things import rounded, star_shape

DOME = "M-166 -224C-174 -308 -96 -356 2 -356C104 -356 180 -306 172 -216Q0 -262 -166 -224Z"
CUFF = "M-174 -254Q0 -294 180 -246L178 -202Q0 -248 -172 -210Z"
HAIR_LINE = -250  # a hat that covers leaves only the hair below this


class Hat(NamedTuple):
    draw: Callable
    covers: bool


HATS = {}


def hat(covers=True):
    def keep(draw):
        HATS[draw.__name__] = Hat(draw, covers)
        return draw

    return keep


def brim(colour, reach=226, depth=40):
    return shape(oval(2, -244, reach, depth), colour)


def peak(colour):
    return shape("M60 -246Q-60 -280 -166 -244C-206 -232 -232 -210 -222 -196C-150 -186 -20 -204 60 -246Z", colour)


def ribbon(colour, width):
    return shape(f"M{-width} -292Q2 -268 {width + 4} -292L{width + 8} -258Q2 -232 {-width - 4} -258Z", colour, 4, 5)


def blossom(x, y, colour, size=1):
    petals = cloud((-20, -7), (0, -21), (20, -7), (12, 17), (-12, 17), bulge=0.52)
    return place(shape(petals, colour, 3, 5) + circle(0, 0, 10, GILT), x, y, size)


def both_sides(half):
    return half + f'<g transform="translate(4 0) scale(-1 1)">{half}</g>'


# Caps


@hat()
def cap(main, second, back):
    seams = line("M-50 -254Q-50 -320 2 -354M80 -244Q70 -316 2 -354", tone(main).dark, 6)
    crown = shape(oval(2, -358, 18, 11), second, 3, 5) + shape(DOME, main) + seams
    return crown if back else crown + peak(second)


@hat()
def peaked(main, second, back):
    top = shape("M-160 -250L-194 -316C-150 -376 130 -380 196 -304L168 -240Z", main)
    made = top + shape(CUFF, second, 4)
    return made if back else made + peak(COAL) + detail(star_shape(-44, -312, 32, soft_r=4), GILT)


@hat()
def beanie(main, second, back):
    ribs = "".join(f"M{x} {-268 + abs(x) // 9}v30" for x in range(-140, 170, 36))
    bobble = shape(oval(10, -366, 32, 28), second)
    return bobble + shape(DOME, main) + shape(CUFF, second, 4) + line(ribs, tone(second).dark, 6)


@hat()
def nightcap(main, second, back):
    cloth = "M-160 -236C-150 -340 -50 -388 60 -376C150 -366 216 -310 232 -220L196 -214Q186 -250 168 -268L170 -226Z"
    fur = cloud((-172, -250), (-90, -272), (0, -276), (92, -268), (176, -244), (172, -208), (88, -228), (0, -236),
                (-88, -232), (-168, -214), bulge=0.85)  # fmt: skip
    return shape(cloth, main) + shape(oval(216, -196, 34, 34), second) + shape(fur, second, 4)


@hat()
def flat_cap(main, second, back):
    cloth = "M-176 -240C-190 -310 -80 -346 30 -344C140 -340 190 -290 172 -216Q0 -262 -176 -240Z"
    checks = line("M-100 -330V-240M-20 -346V-240M60 -346V-240M130 -330V-220M-180 -290H190", second, 7, opacity=0.6)
    return shape(cloth, main) + inside(path(cloth), checks) + ("" if back else place(peak(main), 0, -30, 0.88))


@hat()
def beret(main, second, back):
    cloth = "M-150 -232C-210 -270 -130 -352 20 -356C160 -358 236 -290 196 -240Q170 -216 150 -224Q0 -268 -150 -232Z"
    return cord("M30 -352L38 -380", second, 9) + shape(cloth, main, 10)


@hat()
def kerchief(main, second, back):
    ends = shape("M164 -232Q220 -262 232 -222Q204 -208 180 -220Q224 -190 204 -156Q166 -176 160 -226Z", main, 4)
    spots = ((-110, -270), (-50, -316), (-20, -272), (44, -322), (70, -270), (130, -276))
    return ends + shape(DOME, main) + "".join(circle(x, y, 10, second) for x, y in spots)


@hat()
def turban(main, second, back):
    cloth = "M-166 -206C-216 -300 -120 -388 0 -388C124 -388 220 -300 172 -196Q60 -204 -30 -244Q-90 -206 -166 -206Z"
    folds = line("M-30 -244Q60 -330 150 -330M-30 -244Q-80 -310 -150 -306M10 -232Q100 -280 182 -266", tone(main).dark, 7)
    jewel = detail(oval(-30, -270, 28, 34), GILT) + detail(oval(-30, -270, 15, 21), second)
    return shape(cloth, main, 9) + folds + ("" if back else jewel)


# Hats with brims


@hat()
def straw(main, second, back):
    crown = shape("M-122 -262C-124 -340 -60 -366 2 -366C66 -366 128 -340 126 -262Q2 -230 -122 -262Z", main)
    weave = line("M-196 -240q30 18 70 22M130 -218q40 -4 70 -22M-70 -326q70 -22 144 0", tone(main).dark, 6, opacity=0.6)
    return brim(main, 240, 46) + crown + weave + ribbon(second, 118) + ("" if back else blossom(84, -274, SNOW, 1.2))


@hat()
def fedora(main, second, back):
    crown = "M-126 -258L-104 -356Q-90 -380 -50 -368Q0 -350 56 -370Q98 -380 110 -354L130 -258Q2 -230 -126 -258Z"
    return brim(main, 206, 36) + shape(crown, main) + ribbon(second, 120)


@hat()
def top_hat(main, second, back):
    pipe = "M-116 -258L-128 -384Q2 -408 132 -384L120 -258Q2 -230 -116 -258Z"
    return brim(main, 192, 34) + shape(pipe, main) + ribbon(second, 114) + glint(-84, -340, 8, 30, -4, 0.3)


@hat()
def cowboy(main, second, back):
    crown = "M-116 -250L-96 -368Q-70 -396 -30 -376Q2 -362 36 -378Q80 -396 102 -366L122 -250Z"
    curled = "M-236 -304Q-190 -256 2 -262Q196 -256 242 -304C250 -220 150 -206 2 -214C-146 -206 -246 -220 -236 -304Z"
    return shape(crown, main) + place(ribbon(second, 106), 0, -12) + shape(curled, main)


@hat()
def bucket(main, second, back):
    flap = "M-150 -272Q2 -300 156 -268L216 -196Q180 -184 150 -206Q0 -244 -150 -212Q-186 -194 -208 -208Z"
    crown = "M-150 -266C-140 -340 -80 -362 2 -362C90 -362 146 -336 156 -262Z"
    return shape(crown, main) + shape(flap, main) + line("M-148 -274Q2 -302 154 -270", second, 12)


@hat()
def pointed(main, second, back):
    cone = (
        "M-124 -258C-100 -330 -40 -398 50 -396C120 -394 170 -370 190 -326Q140 -350 104 -336L130 -258Q2 -230 -124 -258Z"
    )
    star = "" if back else detail(star_shape(-14, -330, 27, soft_r=3), GILT)
    return brim(main, 236, 42) + shape(cone, main) + ribbon(second, 118) + star


@hat()
def tricorn(main, second, back):
    felt = "M-226 -240Q-190 -300 -130 -316Q-80 -392 2 -392Q86 -392 134 -316Q196 -300 230 -232Q120 -212 2 -246Q-120 -216 -226 -240Z"
    braid = line("M-200 -246Q-172 -288 -118 -300Q-74 -374 2 -374Q78 -374 122 -300Q178 -286 204 -242", second, 9)
    skull = circle(-8, -318, 24, SNOW) + line("M-44 -272L28 -294M-44 -294L28 -272", SNOW, 9)
    eyes = circle(-17, -320, 6, main) + circle(1, -320, 6, main)
    return shape(felt, main) + braid + ("" if back else skull + eyes)


@hat()
def mortarboard(main, second, back):
    board = shape(rounded(((-216, -330), (0, -388), (222, -330), (4, -276)), 8), main)
    tassel = cord("M2 -334L170 -312V-250", second, 7) + shape("M170 -256L188 -200H152Z", second, 3, 5)
    return shape("M-150 -226L-136 -316H142L158 -220Q0 -262 -150 -226Z", main) + board + tassel


# Hard ones


@hat()
def helmet(main, second, back):
    rim = shape("M-200 -228Q0 -286 216 -216Q222 -192 196 -192Q0 -246 -186 -204Q-208 -206 -200 -228Z", main, 4)
    plate = "" if back else detail("M-76 -336Q-40 -352 -4 -336V-292Q-40 -262 -76 -292Z", second)
    return shape(box(-22, -376, 56, 60, 18), main) + shape(DOME, main) + rim + plate + glint(70, -316, 30, 9, 24, 0.5)


@hat()
def horned(main, second, back):
    horn = shape("M130 -310Q190 -316 196 -392C250 -330 220 -256 150 -250Z", IVORY)
    rivets = "".join(circle(x, -246 + abs(x) // 9, 7, GILT) for x in range(-140, 170, 56))
    return both_sides(horn) + shape(DOME, main) + cord("M-10 -270V-350", second, 22) + shape(CUFF, second, 4) + rivets


@hat()
def knight(main, second, back):
    plume = shape("M0 -346C10 -410 130 -416 196 -350C220 -320 220 -290 208 -266C170 -330 100 -340 0 -346Z", second)
    cheek = shape("M96 -236L174 -226Q184 -130 150 -70Q112 -70 100 -96Z", main)
    visor = shape("M-186 -262Q-40 -332 150 -258L140 -218Q-30 -254 -176 -206Z", main)
    slits = line("M-130 -262v24M-90 -274v26M-50 -280v26M-10 -282v26", tone(main).line, 8)
    return plume + cheek + shape(DOME, main) + ("" if back else visor + slits + circle(130, -242, 11, GILT))


@hat()
def lid(main, second, back):
    top = "M-176 -246Q-130 -330 2 -334Q136 -330 182 -240Z"
    ribs = line("M-90 -262Q-70 -300 -40 -320M2 -268V-322M96 -258Q76 -298 46 -320", tone(main).dark, 7)
    rim = shape("M-198 -256Q2 -280 204 -250Q216 -230 202 -214Q2 -244 -196 -220Q-210 -238 -198 -256Z", main, 5)
    return cord("M-44 -326V-366H48V-326", second, 16) + shape(top, main) + ribs + rim


@hat(covers=False)
def bubble(main, second, back):
    glass = oval(4, -190, 204, 200)
    collar = shape("M-130 -36Q2 6 138 -36L130 8Q2 46 -122 8Z", main, 5)
    shine = line("M-156 -250Q-126 -330 -50 -356", SNOW, 14, opacity=0.8)
    return path(glass, second, opacity=0.2) + line(glass, tone(second).line, 13) + line(glass, SNOW, 6) + shine + collar


@hat()
def aviator(main, second, back):
    flap = shape("M92 -240L172 -226Q186 -130 150 -64Q112 -60 102 -90Z", main)
    return flap + shape(DOME, main) + shape(CUFF, IVORY, 4) + place(goggles(COAL, second, back), 0, -34)


@hat()
def toque(main, second, back):
    puff = cloud((-130, -290), (-130, -360), (-46, -372), (50, -372), (136, -358), (138, -286), bulge=0.62)
    pleats = line("M-50 -300V-340M52 -298V-340", tone(main).dark, 6, opacity=0.6)
    return shape(puff, main) + pleats + shape("M-152 -284Q2 -314 158 -278L160 -216Q0 -254 -154 -222Z", second, 5)


@hat()
def wig(main, second, back):
    rolls = ((-160, -190), (-164, -134), (-158, -78), (146, -190), (152, -134), (148, -78))
    curls = "".join(shape(oval(x, y, 36, 30), main, 5) + circle(x, y, 9, tone(main).dark) for x, y in rolls)
    waves = line("M-110 -280Q0 -316 116 -274M-70 -320Q0 -340 76 -316", tone(main).dark, 6)
    return shape(DOME, main) + waves + curls


# Hoods of costumes


def _hood(main, back):
    outer = "M-172 -140C-190 -270 -110 -346 2 -346C120 -346 196 -270 180 -130C172 -60 130 -20 90 -14"
    if back:
        return shape(outer + "H-80C-130 -26 -166 -70 -172 -140Z", main, 9)
    return shape(outer + "C126 -100 120 -236 -14 -240C-140 -236 -150 -130 -120 -56Q-166 -80 -172 -140Z", main, 9)


@hat()
def bear(main, second, back):
    ear = shape(oval(122, -326, 50, 50), main) + ("" if back else circle(124, -330, 26, second))
    return both_sides(ear) + _hood(main, back)


@hat()
def frog(main, second, back):
    eye = shape(oval(86, -340, 52, 50), main) + (
        "" if back else circle(84, -344, 32, SNOW) + circle(80, -342, 16, COAL)
    )
    return _hood(main, back) + both_sides(eye)


@hat()
def dinosaur(main, second, back):
    spikes = "".join(
        place(shape("M-36 10L0 -56L36 10Z", second, 4), x, y, 1, turn)
        for x, y, turn in ((-50, -336, -14), (36, -338, 10), (116, -304, 42), (170, -232, 70))
    )
    teeth = "".join(
        detail(f"M{x - 17} {y}L{x} {y + 32}L{x + 17} {y}Z", SNOW)
        for x, y in ((-90, -226), (-40, -242), (12, -242), (60, -224))
    )
    eyes = circle(-96, -282, 12, COAL) + circle(30, -294, 13, COAL)
    return spikes + _hood(main, back) + ("" if back else teeth + eyes)


# What leaves the hair to be seen


@hat(covers=False)
def crown(main, second, back):
    points = ((-100, -290), (-122, -378), (-58, -340), (2, -394), (62, -340), (126, -378), (104, -290), (2, -278))
    jewels = "".join(detail(oval(x, -312, r, r), second) for x, r in ((-62, 10), (2, 15), (66, 10)))
    return shape(rounded(points, 8), main) + jewels


@hat(covers=False)
def party(main, second, back):
    cone = "M-62 0L0 -104L62 0Q0 22 -62 0Z"
    stripes = inside(path(cone), line("M-60 -14L50 -50M-50 -54L40 -84M-30 18L70 -16", second, 13))
    return place(shape(cone, main) + stripes + shape(oval(0, -104, 15, 15), second, 3, 5), 84, -286, 1, 20)


@hat(covers=False)
def headband(main, second, back):
    strip = "M-154 -244Q0 -284 162 -236L164 -196Q0 -244 -154 -204Z"
    return shape(strip, main, 4) + line("M-150 -224Q0 -264 160 -216", second, 10)


@hat(covers=False)
def visor(main, second, back):
    return headband(second, second, back) + ("" if back else peak(main))


@hat(covers=False)
def bow(main, second, back):
    loops = shape("M0 0L-70 -40Q-88 0 -70 40ZM0 0L70 -40Q88 0 70 40Z", main, 5)
    return place(loops + shape(oval(0, 0, 19, 21), second, 3, 6), 30, -322, 1, 10)


@hat(covers=False)
def flowers(main, second, back):
    places = ((-140, -238), (-92, -272), (-30, -288), (34, -288), (96, -270), (146, -232))
    wreath = cord("M-150 -226Q0 -346 158 -220", "#62C13F", 12)
    return wreath + "".join(blossom(x, y, (main, second)[i % 2], 1.2) for i, (x, y) in enumerate(places))


@hat(covers=False)
def headphones(main, second, back):
    far = shape(box(-184, -190, 46, 110, 22), main)
    near = shape(box(96, -194, 84, 124, 38), main) + ellipse(142, -132, 20, 36, second)
    return far + cord("M-160 -180C-176 -390 170 -390 146 -190", main, 18) + near


@hat(covers=False)
def headset(main, second, back):
    mouthpiece = "" if back else cord("M120 -120Q100 -56 36 -54", main, 6) + detail(oval(28, -54, 15, 12), second)
    return cord("M-140 -240C-90 -350 140 -350 130 -160", main, 9) + mouthpiece + shape(oval(126, -134, 30, 38), second)


@hat(covers=False)
def goggles(main, second, back):
    strap = cord("M-152 -232Q0 -276 160 -226", main, 20)
    lens = shape(oval(0, 0, 42, 38), GILT, 4) + ellipse(0, 0, 28, 25, second) + glint(-10, -9, 12, 6)
    return strap if back else strap + place(lens, -84, -256) + place(lens, 14, -260)


@hat(covers=False)
def feelers(main, second, back):
    feeler = cord("M50 -310Q60 -360 96 -372", main, 8) + shape(oval(104, -374, 22, 22), second, 4, 6)
    return both_sides(feeler) + cord("M-130 -270Q2 -366 136 -268", main, 12)


@hat(covers=False)
def halo(main, second, back):
    return cord(oval(2, -368, 96, 20), main, 14)


@hat(covers=False)
def moon(main, second, back):
    sickle = "M-60 -390C-104 -330 -60 -268 -10 -268C44 -268 84 -330 40 -390C50 -340 20 -314 -10 -314C-40 -314 -70 -340 -60 -390Z"
    stars = "".join(detail(star_shape(x, y, 22, soft_r=3), second) for x, y in ((-120, -252), (104, -254)))
    return cord("M-150 -216Q0 -316 156 -212", SILVER, 10) + shape(sickle, main) + stars


@hat(covers=False)
def feathers(main, second, back):
    feather = shape("M0 0C-44 -50 -30 -120 6 -140C40 -110 40 -50 0 0Z", main, 5) + line(
        "M0 -6V-110", tone(main).dark, 5
    )
    fan = "".join(place(feather, 110, -256, 1, turn) for turn in (70, 38, 6))
    return headband(GILT, second, back) + fan + place(things.star(), 80, -282, 0.6)
