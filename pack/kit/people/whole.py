"""A person put together: as the parts of a figure of bones, or standing still in a picture."""
from kit.people import faces
from kit.people.belongings import BELONGINGS
from kit.people.clothes import body, burden
from kit.people.hair import STYLES
from kit.people.hats import HAIR_LINE, HATS
from kit.people.limbs import calf, foot, hand, seated, sleeve, thumb
from kit.style import inside, place, rect

# How large each part is beside the others.
SIZES = dict(head=1.17, body=0.87, arm=0.9, hand=0.9, calf=0.92, foot=0.97, held=1)
# The joints of a standing person, y down from the ground.
HIP, NECK, SHOULDER_L, SHOULDER_R, LEG_L, LEG_R = (0, -168), (2, -334), (72, -314), (-62, -316), (38, -162), (-38, -166)


def _under_hat(look, hair):
    covered = hair and look.hat and HATS[look.hat[0]].covers
    return inside(rect(-300, HAIR_LINE, 600, 600), hair) if covered else hair


def _hat(look, back=False):
    return HATS[look.hat[0]].draw(*look.hat[1:], back) if look.hat else ""


def _mane(look):
    return _under_hat(look, STYLES[look.style].mane(look))


def _fringe(look):
    return _under_hat(look, STYLES[look.style].front(look))


def head(look):
    """Without its face, and without what lies above that: hair()."""
    return _mane(look) + faces.skull(look)


def hair(look):
    return _fringe(look) + _hat(look)


def held(look):
    return BELONGINGS[look.held]() if look.held else ""


def pictures(look):
    """Part to drawing; "" for what this look doesn't have."""
    by_size = {
        "head": {
            "head": faces.skull(look),
            "head_rear": faces.skull(look, back=True),
            "mane": _mane(look),
            "hair": _fringe(look),
            "hair_rear": _under_hat(look, STYLES[look.style].rear(look)),
            "hat": _hat(look),
            "hat_rear": _hat(look, back=True),
            "specs": faces.worn(look),
            **faces.expressions(look),
        },
        "body": {"body": body(look), "body_rear": body(look, back=True), "burden": burden(look)},
        "arm": dict.fromkeys(("arm_L", "arm_R"), sleeve(look)),
        "hand": dict.fromkeys(("hand_L", "hand_R"), hand(look)),
        "held": {"held": held(look), "thumb": thumb(look)},
        "calf": dict.fromkeys(("Calf_L_B", "Calf_R_B"), calf(look))
        | dict.fromkeys(("Calf_LN_B", "Calf_RN_B"), seated(look)),
        "foot": dict.fromkeys(("Foot_L_B", "Foot_R_B", "Foot_LN_B", "Foot_RN_B"), foot(look)),
    }
    return {
        part: place(drawn, size=SIZES[size]) if drawn else ""
        for size, parts in by_size.items()
        for part, drawn in parts.items()
    }


def person(look, mood="calm", left=(-14, 0), right=(16, 0), tilt=0, legs=(0, 0), prop=""):
    """Arms are given by their turn and the elbow's, legs by their turn; positive is to the left.

    The left hand holds a prop."""

    def limb(upper, lower, joint, length, sizes, turn, bend=0):
        parts = place(upper, size=SIZES[sizes[0]]) + place(lower, 0, length, SIZES[sizes[1]], bend)
        return place(parts, *joint, 1, turn)

    def on_neck(drawn):
        return place(drawn, *NECK, SIZES["head"], tilt)

    return (
        place(burden(look), *HIP, SIZES["body"])
        + on_neck(_mane(look))
        + limb(sleeve(look), hand(look), SHOULDER_R, 62, ("arm", "hand"), *right)
        + limb(calf(look), foot(look), LEG_R, 130, ("calf", "foot"), legs[1])
        + limb(calf(look), foot(look), LEG_L, 130, ("calf", "foot"), legs[0])
        + place(body(look), *HIP, SIZES["body"])
        + on_neck(faces.skull(look) + faces.face(look, mood) + hair(look))
        + limb(sleeve(look), hand(look) + place(prop, 0, 84), SHOULDER_L, 62, ("arm", "hand"), *left)
    )
