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
        2: outfit(cloth("varsity", "#F7B733", CREAM, RED, "#5B4A7A", RED), hat=("cap", RED, CREAM)),
        3: outfit(cloth("jacket", SLATE, SNOW, ORANGE, "#444C66", BROWN), hat=("fedora", SLATE, ORANGE),
                  held="briefcase"),
        4: outfit(cloth("spacesuit", "#F6F3FF", SLATE, ORANGE, "#F6F3FF", STEEL), extras=("backpack", "boots"),
                  hat=("bubble", STEEL, "#9FE6FF"), held="flag"),
        5: outfit(cloth("floral", TEAL, SNOW, PINK, YELLOW, SNOW), extras=("shorts",), hat=("straw", STRAW, BLUE),
                  held="beach_ball"),
        10: outfit(cloth("furred", RED, SNOW, COAL, RED, COAL), extras=("boots",), hat=("nightcap", RED, SNOW),
                  held="gift"),
    },
    "Chr_002": {  # Nora
        2: outfit(cloth("apron", CREAM, PINK, BLUE, "#5B4A7A", "#5B4A7A"), hat=("beret", RED, WINE), held="palette"),
        3: outfit(cloth("gown", "#4A3470", ORANGE, ORANGE, COAL, COAL), extras=("cape",),
                  hat=("pointed", "#4A3470", ORANGE), held="broom"),
    },
    "Chr_003": {  # Hugo
        2: outfit(cloth("sweater", CREAM, GREEN, RED, TAN, BROWN), hat=("flat_cap", GREEN, CREAM), held="flag"),
        3: outfit(cloth("furred", VIOLET, SNOW, RED, SNOW, GILT), extras=("cape", "chain"), hat=("crown", GILT, RED),
                  held="wand"),
    },
    "Chr_004": {  # Otto
        2: outfit(cloth("quilted", "#6E8F4A", CREAM, RED, TAN, GREEN), extras=("boots",), hat=("bucket", TAN, RED),
                  held="fishing_rod"),
        3: outfit(cloth("uniform", SNOW, INDIGO, GILT, INDIGO, COAL), hat=("peaked", SNOW, INDIGO)),
    },
    "Chr_005": {  # Lena
        2: outfit(cloth("tee", ORANGE, SNOW, RED, "#5A3A6A", BLUE), extras=("heart", "shorts", "glasses"),
                  hat=("headphones", TEAL, SNOW), held="ice_cream"),
        3: outfit(cloth("quilted", "#9A5A34", CREAM, RED, TAN, BROWN), extras=("scarf", "boots", "glasses"),
                  hat=("aviator", "#9A5A34", "#9FE6FF"), held="spanner"),
    },
    "Chr_006": {  # Finn
        2: outfit(cloth("polo", SNOW, VIOLET, LIME, VIOLET, SNOW), extras=("shorts",), hat=("headband", VIOLET, SNOW),
                  held="racket"),
        3: outfit(cloth("reflective", INDIGO, YELLOW, RED, INDIGO, COAL), extras=("boots",), hat=("helmet", RED, GILT),
                  held="extinguisher"),
    },
    "Chr_007": {  # Ida
        2: outfit(cloth("tracksuit", "#62C13F", SNOW, YELLOW, "#62C13F", ORANGE), hat=("visor", SNOW, BLUE)),
        3: outfit(cloth("tank", BLUE, SNOW, RED, INDIGO, GILT), extras=("shorts", "medal"), hat=("flowers", GILT, LIME),
                  held="trophy"),
        5: outfit(cloth("gown", YELLOW, SNOW, PINK, "#FFD9BC", SNOW), extras=("garland",), hat=("straw", CREAM, PINK),
                  held="ice_cream"),
        10: outfit(cloth("furred", GREEN, SNOW, RED, RED, GREEN), extras=("boots", "scarf"),
                  hat=("nightcap", GREEN, SNOW), held="gift"),
    },
    "Chr_008": {  # Dex
        2: outfit(cloth("pyjamas", SKY, SNOW, DENIM, SKY, CREAM), hat=("nightcap", DENIM, SNOW), held="pillow"),
        3: outfit(cloth("plush", "#62C13F", "#FFF0B8", ORANGE, "#62C13F", "#62C13F"), extras=("tail",),
                  hat=("dinosaur", "#62C13F", ORANGE), held="mug"),
    },
    "Chr_009": {  # Kai
        2: outfit(cloth("hoodie", TEAL, SNOW, YELLOW, DENIM, RED), extras=("backpack",), hat=("helmet", YELLOW, TEAL),
                  held="camera"),
        3: outfit(cloth("hero", BLUE, YELLOW, RED, BLUE, RED), extras=("cape", "bolt", "boots", "mask")),
    },
    "Chr_010": {  # Rex
        2: outfit(cloth("floral", PINK, YELLOW, RED, SNOW, TAN), extras=("shades", "shorts", "chain"),
                  held="ice_cream"),
        3: outfit(cloth("vest", BROWN, CREAM, RED, DENIM, BROWN), extras=("neckerchief", "boots"),
                  hat=("cowboy", "#C98A3C", BROWN)),
    },
    "Chr_011": {  # Benno
        2: outfit(cloth("plush", "#B07A4A", CREAM, RED, "#B07A4A", BROWN), extras=("gold glasses",),
                  hat=("bear", "#B07A4A", CREAM), held="pillow"),
        3: outfit(cloth("coat", WINE, SNOW, GILT, COAL, COAL), extras=("patch", "boots"), hat=("tricorn", COAL, GILT),
                  held="sword"),
    },
    "Chr_012": {  # Sunny
        2: outfit(cloth("gown", ORANGE, SNOW, TEAL, "#8E5636", SNOW), hat=("bow", TEAL, SNOW), held="balloon"),
        3: outfit(cloth("stripes", YELLOW, COAL, COAL, COAL, YELLOW), extras=("wings", "skirt"),
                  hat=("feelers", COAL, YELLOW), held="bouquet"),
    },
    "Chr_013": {  # Bruno
        2: outfit(cloth("robe", DENIM, SNOW, RED, DENIM, TAN), hat=("kerchief", BLUE, SNOW), held="fan"),
        3: outfit(cloth("whites", SNOW, SNOW, RED, COAL, COAL), extras=("neckerchief",), hat=("toque", SNOW, SNOW),
                  held="ladle"),
    },
    "Chr_014": {  # Yuna
        2: outfit(cloth("sweater", PINK, SNOW, VIOLET, SLATE, SNOW), extras=("skirt",), hat=("beanie", CREAM, PINK),
                  held="popcorn"),
        3: outfit(cloth("robe", INDIGO, GILT, RED, INDIGO, COAL), hat=("mortarboard", INDIGO, GILT), held="scroll"),
    },
    "Chr_015": {  # Quentin
        2: outfit(cloth("quilted", LIME, COAL, ORANGE, COAL, ORANGE), extras=("shorts", "shades"),
                  hat=("headband", ORANGE, SNOW), held="mug"),
        3: outfit(cloth("robe", DENIM, STEEL, GILT, DENIM, BROWN), extras=("star", "glasses"),
                  hat=("pointed", DENIM, STEEL), held="wand"),
    },
    "Chr_016": {  # Mimi
        3: outfit(cloth("gown", VIOLET, YELLOW, PINK, SNOW, SNOW), extras=("boots", "feathered wings"),
                  hat=("crown", YELLOW, PINK), held="microphone"),
    },
    "Chr_017": {  # Priya
        2: outfit(cloth("gown", "#E8558F", GILT, ORANGE, "#E8558F", GILT), extras=("strap", "chain"),
                  hat=("flowers", SNOW, ORANGE)),
        3: outfit(cloth("robe", COAL, RED, COAL, COAL, COAL), extras=("gold glasses",), hat=("wig", "#F4F1FA", SNOW),
                  held="gavel"),
    },
    "Chr_019": {  # Tess
        2: outfit(cloth("turtleneck", CREAM, SNOW, RED, DENIM, BROWN), extras=("shades", "scarf", "boots"),
                  hat=("beret", COAL, COAL), held="camera"),
        3: outfit(cloth("reflective", YELLOW, ORANGE, ORANGE, INDIGO, GREEN), extras=("boots",),
                  hat=("bucket", YELLOW, ORANGE), held="microphone"),
    },
    "Chr_020": {  # Walt
        2: outfit(cloth("cardigan", "#B5683C", CREAM, BROWN, SLATE, BROWN), extras=("glasses",),
                  hat=("flat_cap", TAN, BROWN), held="mug"),
        3: outfit(cloth("armour", STEEL, BROWN, RED, STEEL, STEEL), extras=("cape", "boots"),
                  hat=("knight", STEEL, RED), held="sword"),
    },
    "Chr_021": {  # Gus
        2: outfit(cloth("can", "#5FB85A", ORANGE, BROWN, BROWN, GREEN), extras=("boots",), hat=("straw", STRAW, GREEN),
                  held="broom"),
        3: outfit(cloth("can", GILT, PLUM, "#E8558F", PLUM, GILT), extras=("shades", "boots"), hat=("lid", GILT, PLUM),
                  held="balloon"),
    },
    "Chr_022": {  # Rosa
        2: outfit(cloth("apron", CREAM, RED, LIME, BROWN, BROWN), hat=("kerchief", RED, SNOW), held="basket"),
        3: outfit(cloth("gown", LIME, PINK, PINK, LIME, PINK), extras=("wings",), hat=("flowers", PINK, SNOW),
                  held="wand"),
    },
    "Chr_023": {  # Joon
        2: outfit(cloth("tee", VIOLET, SNOW, YELLOW, TAN, RED), extras=("note", "shorts"),
                  hat=("headphones", RED, COAL)),
        3: outfit(cloth("jacket", COAL, RED, GILT, COAL, RED), extras=("chain", "shades", "boots"),
                  hat=("kerchief", RED, SNOW), held="guitar"),
    },
    "Chr_024": {  # Vera
        3: outfit(cloth("jacket", COAL, SNOW, RED, COAL, COAL), extras=("bow tie", "cape"), hat=("top_hat", COAL, RED),
                  held="wand"),
    },
    "Chr_027": {  # Ada
        2: outfit(cloth("sweater", TEAL, CREAM, ORANGE, TAN, BROWN), extras=("glasses", "scarf"),
                  hat=("bucket", CREAM, TEAL), held="mug"),
    },
    "Chr_028": {  # Waffle
        3: outfit(top="coat", colour=INDIGO, second=GILT, accent=SKY, extras=("medal",), hat=("peaked", INDIGO, GILT)),
        4: outfit(accent=RED, extras=("cape", "mask")),
    },
    "Chr_029": {  # Truffle
        3: outfit(accent=RED, extras=("neckerchief",), hat=("toque", SNOW, SNOW)),
        4: outfit(extras=("feathered wings",), hat=("halo", GILT, GILT)),
    },
    "Chr_032": {  # Mochi
        3: outfit(accent=RED, extras=("cape", "chain"), hat=("crown", GILT, RED)),
        4: outfit(accent=DENIM, extras=("tie", "square glasses")),
        5: outfit(accent=TEAL, extras=("bow tie",), hat=("party", PINK, YELLOW)),
        6: outfit(top="coat", colour="#5B3FA8", second=GILT, accent="#5B3FA8", extras=("cape",),
                  hat=("pointed", "#5B3FA8", GILT)),
        7: outfit(top="coat", colour=LIME, second=GREEN, hat=("frog", LIME, SNOW)),
    },
    "Chr_033": {  # Pearl
        2: outfit(cloth("tracksuit", PINK, SNOW, TEAL, PINK, SNOW), hat=("visor", TEAL, SNOW), held="racket"),
        3: outfit(cloth("quilted", COAL, STEEL, RED, COAL, COAL), extras=("shades", "neckerchief", "boots"),
                  hat=("aviator", RED, "#9FE6FF"), held="spanner"),
    },
    "Chr_035": {  # Greta
        2: outfit(cloth("floral", INDIGO, PINK, YELLOW, CREAM, TAN), extras=("winged glasses", "shorts"),
                  hat=("straw", SNOW, TEAL), held="camera"),
        3: outfit(cloth("gown", WINE, GILT, GILT, WINE, GILT), extras=("pearls",), hat=("feathers", SNOW, GILT),
                  held="fan"),
    },
    "Chr_036": {  # Magnus
        2: outfit(cloth("sweater", PINK, SNOW, RED, DENIM, CREAM), extras=("glasses",), hat=("beanie", SNOW, PINK),
                  held="bouquet"),
        3: outfit(cloth("furred", BROWN, TAN, SLATE, SLATE, BROWN), extras=("boots", "cape"),
                  hat=("horned", STEEL, BROWN), held="sword"),
    },
    "Chr_037": {  # Zora
        3: outfit(cloth("gown", INDIGO, STEEL, SKY, INDIGO, STEEL), extras=("cape", "pearls"),
                  hat=("moon", "#FFF0B8", SKY), held="wand"),
    },
}
# fmt: on
