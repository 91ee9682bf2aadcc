"""Everybody as a figure: their build, and their skins. "Skin_1" is the look of cast.py, "Skin_2" that of a day off."""
from dataclasses import replace
from typing import NamedTuple

from kit.people.cast import *

# These belong to the person; all other extras come and go with an outfit.
FEATURES = """lashes freckles beard stubble goatee wrinkles tired mole moustache handlebar walrus bushy dots lids smiling
    lipstick earring""".split() + [
    "round nose",
    "long nose",
    "no brows",
]


class Someone(NamedTuple):
    look: Look
    size: float = 1
    legs: float = 1  # their length
    head: float = 1
    looks_right: bool = False  # from the front; the game turns this one round
    is_pet: bool = False


def outfit(clothes=(), extras=(), hat=(), held="", **more):
    def dress(look):
        kept = tuple(extra for extra in look.extras if extra in FEATURES)
        return replace(look, **dict(clothes), extras=kept + extras, hat=hat, held=held, **more)

    return dress


def skins(name):
    """Skin name to Look, the everyday one first."""
    look = CAST[name].look
    others = OUTFITS.get(name, {}).items()
    return {"Skin_1": look} | {"Skin_2" if n == 2 else f"{name}_Skin_{n:02}": dress(look) for n, dress in others}


CAST = {
    "Chr_001": Someone(MILO),
    "Chr_002": Someone(NORA, 0.96),
    "Chr_003": Someone(HUGO),
    "Chr_004": Someone(OTTO, 1.02),
    "Chr_005": Someone(LENA, 0.98),
    "Chr_006": Someone(FINN, 1.04),
    "Chr_007": Someone(IDA, 0.97),
    "Chr_008": Someone(DEX, 1, legs=1.25, head=0.93),
    "Chr_009": Someone(KAI, 0.97),
    "Chr_010": Someone(REX, 1.02),
    "Chr_011": Someone(BENNO, 0.84, head=1.06),
    "Chr_012": Someone(SUNNY, 0.96),
    "Chr_013": Someone(BRUNO, 1.05),
    "Chr_014": Someone(YUNA, 0.9, head=1.03),
    "Chr_015": Someone(QUENTIN, 1, legs=1.1),
    "Chr_016": Someone(MIMI, 0.94),
    "Chr_017": Someone(PRIYA),
    "Chr_018": Someone(WATTS, 0.98),
    "Chr_019": Someone(TESS),
    "Chr_020": Someone(WALT),
    "Chr_021": Someone(GUS),
    "Chr_022": Someone(ROSA, 0.97),
    "Chr_023": Someone(JOON, 1.01),
    "Chr_024": Someone(VERA),
    "Chr_027": Someone(ADA),
    "Chr_028": Someone(WAFFLE, is_pet=True),
    "Chr_029": Someone(TRUFFLE, is_pet=True),
    "Chr_032": Someone(MOCHI, is_pet=True),
    "Chr_033": Someone(PEARL, 0.83, head=1.06),
    "Chr_035": Someone(GRETA, 1.02, legs=1.3, head=0.9),
    "Chr_036": Someone(MAGNUS, 1.1, legs=1.15, head=0.85, looks_right=True),
    "Chr_037": Someone(ZORA, 0.98),
}

# fmt: off
OUTFITS = {
    "Chr_001": {  # Milo
        2: outfit(cloth("varsity", "#F7B733", IVORY, SCARLET, "#5B4A7A", SCARLET), hat=("cap", SCARLET, IVORY)),
        3: outfit(cloth("jacket", SLATE, SNOW, AMBER, "#444C66", UMBER), hat=("fedora", SLATE, AMBER),
                  held="briefcase"),
        4: outfit(cloth("spacesuit", "#F6F3FF", SLATE, AMBER, "#F6F3FF", SILVER), extras=("backpack", "boots"),
                  hat=("bubble", SILVER, "#9FE6FF"), held="flag"),
        5: outfit(cloth("floral", TEAL, SNOW, PINK, LEMON, SNOW), extras=("shorts",), hat=("straw", STRAW, AZURE),
                  held="beach_ball"),
        10: outfit(cloth("furred", SCARLET, SNOW, COAL, SCARLET, COAL), extras=("boots",), hat=("nightcap", SCARLET, SNOW),
                  held="gift"),
    },
    "Chr_002": {  # Nora
        2: outfit(cloth("apron", IVORY, PINK, AZURE, "#5B4A7A", "#5B4A7A"), hat=("beret", SCARLET, WINE), held="palette"),
        3: outfit(cloth("gown", "#4A3470", AMBER, AMBER, COAL, COAL), extras=("cape",),
                  hat=("pointed", "#4A3470", AMBER), held="broom"),
    },
    "Chr_003": {  # Hugo
        2: outfit(cloth("sweater", IVORY, FERN, SCARLET, TAN, UMBER), hat=("flat_cap", FERN, IVORY), held="flag"),
        3: outfit(cloth("furred", VIOLET, SNOW, SCARLET, SNOW, GILT), extras=("cape", "chain"), hat=("crown", GILT, SCARLET),
                  held="wand"),
    },
    "Chr_004": {  # Otto
        2: outfit(cloth("quilted", "#6E8F4A", IVORY, SCARLET, TAN, FERN), extras=("boots",), hat=("bucket", TAN, SCARLET),
                  held="fishing_rod"),
        3: outfit(cloth("uniform", SNOW, INDIGO, GILT, INDIGO, COAL), hat=("peaked", SNOW, INDIGO)),
    },
    "Chr_005": {  # Lena
        2: outfit(cloth("tee", AMBER, SNOW, SCARLET, "#5A3A6A", AZURE), extras=("heart", "shorts", "glasses"),
                  hat=("headphones", TEAL, SNOW), held="ice_cream"),
        3: outfit(cloth("quilted", "#9A5A34", IVORY, SCARLET, TAN, UMBER), extras=("scarf", "boots", "glasses"),
                  hat=("aviator", "#9A5A34", "#9FE6FF"), held="spanner"),
    },
    "Chr_006": {  # Finn
        2: outfit(cloth("polo", SNOW, VIOLET, LIME, VIOLET, SNOW), extras=("shorts",), hat=("headband", VIOLET, SNOW),
                  held="racket"),
        3: outfit(cloth("reflective", INDIGO, LEMON, SCARLET, INDIGO, COAL), extras=("boots",), hat=("helmet", SCARLET, GILT),
                  held="extinguisher"),
    },
    "Chr_007": {  # Ida
        2: outfit(cloth("tracksuit", "#62C13F", SNOW, LEMON, "#62C13F", AMBER), hat=("visor", SNOW, AZURE)),
        3: outfit(cloth("tank", AZURE, SNOW, SCARLET, INDIGO, GILT), extras=("shorts", "medal"), hat=("flowers", GILT, LIME),
                  held="trophy"),
        5: outfit(cloth("gown", LEMON, SNOW, PINK, "#FFD9BC", SNOW), extras=("garland",), hat=("straw", IVORY, PINK),
                  held="ice_cream"),
        10: outfit(cloth("furred", FERN, SNOW, SCARLET, SCARLET, FERN), extras=("boots", "scarf"),
                  hat=("nightcap", FERN, SNOW), held="gift"),
    },
    "Chr_008": {  # Dex
        2: outfit(cloth("pyjamas", MIST, SNOW, DENIM, MIST, IVORY), hat=("nightcap", DENIM, SNOW), held="pillow"),
        3: outfit(cloth("plush", "#62C13F", "#FFF0B8", AMBER, "#62C13F", "#62C13F"), extras=("tail",),
                  hat=("dinosaur", "#62C13F", AMBER), held="mug"),
    },
    "Chr_009": {  # Kai
        2: outfit(cloth("hoodie", TEAL, SNOW, LEMON, DENIM, SCARLET), extras=("backpack",), hat=("helmet", LEMON, TEAL),
                  held="camera"),
        3: outfit(cloth("hero", AZURE, LEMON, SCARLET, AZURE, SCARLET), extras=("cape", "bolt", "boots", "mask")),
    },
    "Chr_010": {  # Rex
        2: outfit(cloth("floral", PINK, LEMON, SCARLET, SNOW, TAN), extras=("shades", "shorts", "chain"),
                  held="ice_cream"),
        3: outfit(cloth("vest", UMBER, IVORY, SCARLET, DENIM, UMBER), extras=("neckerchief", "boots"),
                  hat=("cowboy", "#C98A3C", UMBER)),
    },
    "Chr_011": {  # Benno
        2: outfit(cloth("plush", "#B07A4A", IVORY, SCARLET, "#B07A4A", UMBER), extras=("gold glasses",),
                  hat=("bear", "#B07A4A", IVORY), held="pillow"),
        3: outfit(cloth("coat", WINE, SNOW, GILT, COAL, COAL), extras=("patch", "boots"), hat=("tricorn", COAL, GILT),
                  held="sword"),
    },
    "Chr_012": {  # Sunny
        2: outfit(cloth("gown", AMBER, SNOW, TEAL, "#8E5636", SNOW), hat=("bow", TEAL, SNOW), held="balloon"),
        3: outfit(cloth("stripes", LEMON, COAL, COAL, COAL, LEMON), extras=("wings", "skirt"),
                  hat=("feelers", COAL, LEMON), held="bouquet"),
    },
    "Chr_013": {  # Bruno
        2: outfit(cloth("robe", DENIM, SNOW, SCARLET, DENIM, TAN), hat=("kerchief", AZURE, SNOW), held="fan"),
        3: outfit(cloth("whites", SNOW, SNOW, SCARLET, COAL, COAL), extras=("neckerchief",), hat=("toque", SNOW, SNOW),
                  held="ladle"),
    },
    "Chr_014": {  # Yuna
        2: outfit(cloth("sweater", PINK, SNOW, VIOLET, SLATE, SNOW), extras=("skirt",), hat=("beanie", IVORY, PINK),
                  held="popcorn"),
        3: outfit(cloth("robe", INDIGO, GILT, SCARLET, INDIGO, COAL), hat=("mortarboard", INDIGO, GILT), held="scroll"),
    },
    "Chr_015": {  # Quentin
        2: outfit(cloth("quilted", LIME, COAL, AMBER, COAL, AMBER), extras=("shorts", "shades"),
                  hat=("headband", AMBER, SNOW), held="mug"),
        3: outfit(cloth("robe", DENIM, SILVER, GILT, DENIM, UMBER), extras=("star", "glasses"),
                  hat=("pointed", DENIM, SILVER), held="wand"),
    },
    "Chr_016": {  # Mimi
        3: outfit(cloth("gown", VIOLET, LEMON, PINK, SNOW, SNOW), extras=("boots", "feathered wings"),
                  hat=("crown", LEMON, PINK), held="microphone"),
    },
    "Chr_017": {  # Priya
        2: outfit(cloth("gown", "#E8558F", GILT, AMBER, "#E8558F", GILT), extras=("strap", "chain"),
                  hat=("flowers", SNOW, AMBER)),
        3: outfit(cloth("robe", COAL, SCARLET, COAL, COAL, COAL), extras=("gold glasses",), hat=("wig", "#F4F1FA", SNOW),
                  held="gavel"),
    },
    "Chr_019": {  # Tess
        2: outfit(cloth("turtleneck", IVORY, SNOW, SCARLET, DENIM, UMBER), extras=("shades", "scarf", "boots"),
                  hat=("beret", COAL, COAL), held="camera"),
        3: outfit(cloth("reflective", LEMON, AMBER, AMBER, INDIGO, FERN), extras=("boots",),
                  hat=("bucket", LEMON, AMBER), held="microphone"),
    },
    "Chr_020": {  # Walt
        2: outfit(cloth("cardigan", "#B5683C", IVORY, UMBER, SLATE, UMBER), extras=("glasses",),
                  hat=("flat_cap", TAN, UMBER), held="mug"),
        3: outfit(cloth("armour", SILVER, UMBER, SCARLET, SILVER, SILVER), extras=("cape", "boots"),
                  hat=("knight", SILVER, SCARLET), held="sword"),
    },
    "Chr_021": {  # Gus
        2: outfit(cloth("can", "#5FB85A", AMBER, UMBER, UMBER, FERN), extras=("boots",), hat=("straw", STRAW, FERN),
                  held="broom"),
        3: outfit(cloth("can", GILT, PLUM, "#E8558F", PLUM, GILT), extras=("shades", "boots"), hat=("lid", GILT, PLUM),
                  held="balloon"),
    },
    "Chr_022": {  # Rosa
        2: outfit(cloth("apron", IVORY, SCARLET, LIME, UMBER, UMBER), hat=("kerchief", SCARLET, SNOW), held="basket"),
        3: outfit(cloth("gown", LIME, PINK, PINK, LIME, PINK), extras=("wings",), hat=("flowers", PINK, SNOW),
                  held="wand"),
    },
    "Chr_023": {  # Joon
        2: outfit(cloth("tee", VIOLET, SNOW, LEMON, TAN, SCARLET), extras=("note", "shorts"),
                  hat=("headphones", SCARLET, COAL)),
        3: outfit(cloth("jacket", COAL, SCARLET, GILT, COAL, SCARLET), extras=("chain", "shades", "boots"),
                  hat=("kerchief", SCARLET, SNOW), held="guitar"),
    },
    "Chr_024": {  # Vera
        3: outfit(cloth("jacket", COAL, SNOW, SCARLET, COAL, COAL), extras=("bow tie", "cape"), hat=("top_hat", COAL, SCARLET),
                  held="wand"),
    },
    "Chr_027": {  # Ada
        2: outfit(cloth("sweater", TEAL, IVORY, AMBER, TAN, UMBER), extras=("glasses", "scarf"),
                  hat=("bucket", IVORY, TEAL), held="mug"),
    },
    "Chr_028": {  # Waffle
        3: outfit(top="coat", colour=INDIGO, second=GILT, accent=MIST, extras=("medal",), hat=("peaked", INDIGO, GILT)),
        4: outfit(accent=SCARLET, extras=("cape", "mask")),
    },
    "Chr_029": {  # Truffle
        3: outfit(accent=SCARLET, extras=("neckerchief",), hat=("toque", SNOW, SNOW)),
        4: outfit(extras=("feathered wings",), hat=("halo", GILT, GILT)),
    },
    "Chr_032": {  # Mochi
        3: outfit(accent=SCARLET, extras=("cape", "chain"), hat=("crown", GILT, SCARLET)),
        4: outfit(accent=DENIM, extras=("tie", "square glasses")),
        5: outfit(accent=TEAL, extras=("bow tie",), hat=("party", PINK, LEMON)),
        6: outfit(top="coat", colour="#5B3FA8", second=GILT, accent="#5B3FA8", extras=("cape",),
                  hat=("pointed", "#5B3FA8", GILT)),
        7: outfit(top="coat", colour=LIME, second=FERN, hat=("frog", LIME, SNOW)),
    },
    "Chr_033": {  # Pearl
        2: outfit(cloth("tracksuit", PINK, SNOW, TEAL, PINK, SNOW), hat=("visor", TEAL, SNOW), held="racket"),
        3: outfit(cloth("quilted", COAL, SILVER, SCARLET, COAL, COAL), extras=("shades", "neckerchief", "boots"),
                  hat=("aviator", SCARLET, "#9FE6FF"), held="spanner"),
    },
    "Chr_035": {  # Greta
        2: outfit(cloth("floral", INDIGO, PINK, LEMON, IVORY, TAN), extras=("winged glasses", "shorts"),
                  hat=("straw", SNOW, TEAL), held="camera"),
        3: outfit(cloth("gown", WINE, GILT, GILT, WINE, GILT), extras=("pearls",), hat=("feathers", SNOW, GILT),
                  held="fan"),
    },
    "Chr_036": {  # Magnus
        2: outfit(cloth("sweater", PINK, SNOW, SCARLET, DENIM, IVORY), extras=("glasses",), hat=("beanie", SNOW, PINK),
                  held="bouquet"),
        3: outfit(cloth("furred", UMBER, TAN, SLATE, SLATE, UMBER), extras=("boots", "cape"),
                  hat=("horned", SILVER, UMBER), held="sword"),
    },
    "Chr_037": {  # Zora
        3: outfit(cloth("gown", INDIGO, SILVER, MIST, INDIGO, SILVER), extras=("cape", "pearls"),
                  hat=("moon", "#FFF0B8", MIST), held="wand"),
    },
}
# fmt: on
