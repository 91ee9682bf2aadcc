"""Makes a figure of everybody in kit/people: the bones and states of people or of pets, in drawings of their own."""
from dataclasses import replace

from builder.figures import binary, curves, ink, text
from kit import parts
from kit.people import outfits, pets, whole

KINDS = ("people", "pets")  # the figures of skeletons/ that are only patterns
LEG = 162  # from the hip to the ground
REAR_SHARE, PROP_SHARE = 0.55, 0.75  # of the pixels: backs are seen only in town, and everybody has all props


def build_of(figure, someone):
    """Moves the bones to where this body has them."""
    wider = 70 * (someone.look.girth - 1)
    changes = {
        "root": lambda bone: dict(wide=someone.size, tall=someone.size),
        "hip": lambda bone: dict(y=bone.y + LEG * (someone.legs - 1)),
        "head": lambda bone: dict(wide=someone.head, tall=someone.head),
        "leg_L": lambda bone: dict(x=bone.x + wider / 3, tall=someone.legs),
        "leg_R": lambda bone: dict(x=bone.x - wider / 3, tall=someone.legs),
        "arm_L": lambda bone: dict(x=bone.x + wider),
        "arm_R": lambda bone: dict(x=bone.x - wider),
    }
    figure.bones = [
        replace(bone, **changes[bone.name](bone)) if bone.name in changes else bone for bone in figure.bones
    ]


def turned_round(state):
    if state.name.endswith("_Back"):
        return state
    mirror = (text.KINDS.index("Wide"), 0, curves.pieces([(0, -1, None)], state.length))
    return replace(state, curves=[*state.curves, mirror])


def dress(figure, skins, draw):
    """Gives the figure its skins and answers their drawings. One that several share stands in the atlas once."""
    used = dict.fromkeys(part for _, part in binary.parts_of(figure))
    names, own = {}, {}
    for skin, look in skins.items():
        own = draw(look)
        figure.skins[skin] = {
            part: own[part] and names.setdefault(own[part], f"{skin}/{part}") for part in used if part in own
        }
    fronts = {name for skin in figure.skins.values() for part, name in skin.items() if not part.endswith("_rear")}
    drawings = {
        name: parts.Drawing(box, drawn, 1 if name in fronts else REAR_SHARE)
        for (drawn, name), box in zip(names.items(), ink.boxes(list(names)))
    }
    for part in used:
        if part not in own:
            prop = parts.drawing(part)
            drawings[part] = parts.Drawing(prop.box, prop.inner, PROP_SHARE)
    return drawings


def everybody(reader):
    """(figure, {picture: drawing}) for each."""
    patterns = {figure.name: figure for figure in reader.figures if figure.name in KINDS}
    for kind, pattern in patterns.items():
        reader.extend(pattern, kind)
    for name, someone in outfits.CAST.items() if patterns else ():
        figure = text.copied(patterns["pets" if someone.is_pet else "people"], f"spine_data/{name}")
        build_of(figure, someone)
        reader.extend(figure, name)
        if someone.looks_right:
            figure.states = [turned_round(state) for state in figure.states]
        yield figure, dress(figure, outfits.skins(name), pets.pictures if someone.is_pet else whole.pictures)
