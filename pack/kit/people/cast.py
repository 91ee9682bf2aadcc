"""Who looks how, every day."""
from kit.people.look import *

# fmt: off
MILO = Look()
NORA = Look(skin="#E8B184", hair="#33304A", style="bob", extras=("skirt", "lashes"),
            **cloth("stripes", IVORY, DENIM, SCARLET, "#3A3654", SCARLET))
HUGO = Look(skin="#FFD0B4", hair="#F4F1FA", style="wisps",
            extras=("handlebar", "bushy", "dots", "round nose", "bow tie", "wrinkles"), girth=1.12, held="cane",
            **cloth("jacket", WINE, SNOW, GILT, COAL, COAL))
OTTO = Look(skin="#F7C39A", hair="#B9764A", style="ring", eyes="#3A5A8A", extras=("beard",), girth=1.2,
            **cloth("braces", MIST, SNOW, "#9A4C32", UMBER, "#4A3423"))
LENA = Look(skin="#A86A44", hair="#3A2420", style="curls", eyes="#2E1A12", extras=("glasses", "lashes"),
            **cloth("hoodie", VIOLET, "#FFE27A", SCARLET, "#3A4A6A", "#62C13F"))
FINN = Look(skin="#FFDDC4", hair="#E9B44C", style="parted", eyes="#2E5FA8",
            **cloth("vest", FERN, SNOW, AMBER, "#8A7A6A", UMBER))
IDA = Look(skin="#FFD9BC", hair="#E0702A", style="ponytail", eyes="#2E6B4A", extras=("freckles", "lashes"),
           **cloth("jacket", SCARLET, SNOW, AZURE, "#4A4F66", SNOW))
DEX = Look(skin="#F6DCC8", hair="#3F8F8A", style="shag", eyes="#3A5A8A", extras=("lids", "tired", "bolt"), girth=0.88,
           hat=("beanie", SLATE, LIME), held="laptop", **cloth("tee", COAL, SLATE, LIME, SLATE, LIME))
KAI = Look(skin="#D99A66", hair="#33261F", style="crop", extras=("shorts", "strap"), hat=("cap", AMBER, INDIGO),
           held="parcel", **cloth("polo", AMBER, INDIGO, UMBER, INDIGO, SNOW))
REX = Look(skin="#EDB27E", hair="#2B2A44", style="quiff", extras=("shades", "long nose"), held="briefcase",
           **cloth("jacket", "#F6F3FF", VIOLET, GILT, "#F6F3FF", GILT))
BENNO = Look(skin="#FFD6B8", hair="#7A5A48", style="crop", extras=("dots", "gold glasses", "bow tie"), girth=1.25,
             hat=("visor", "#4CC27A", SNOW), held="calculator", **cloth("vest", "#C98A3C", SNOW, FERN, SLATE, UMBER))
SUNNY = Look(skin="#8E5636", hair="#4A2A22", style="puffs", eyes="#2E1A12", extras=("lashes", "earring"),
             held="coffee_pot", **cloth("apron", TEAL, LEMON, IVORY, DENIM, SNOW))
BRUNO = Look(skin="#E9A676", hair="#2E2422", style="crop",
             extras=("moustache", "bushy", "dots", "stubble", "round nose"), girth=1.35, hat=("headband", SNOW, SCARLET),
             held="ladle", **cloth("apron", SCARLET, SNOW, SNOW, COAL, UMBER))
YUNA = Look(skin="#FFE0C2", hair="#5A3426", style="pigtails", extras=("lashes",), held="notebook",
            **cloth("dungarees", "#5B8FDB", "#FFF0B8", SCARLET, "#5B8FDB", SCARLET))
QUENTIN = Look(skin="#FFD9BC", hair="#A8622E", style="knot", eyes="#4A6A4A",
               extras=("goatee", "square glasses", "lanyard"), girth=0.92, held="tablet",
               **cloth("turtleneck", COAL, SNOW, TEAL, TAN, SNOW))
MIMI = Look(skin="#FFE3CF", hair="#F78FB8", style="buns", eyes="#8A4AA8", extras=("lashes", "skirt"),
            hat=("headset", SLATE, LEMON), **cloth("sailor", SNOW, "#6FC9E8", "#E8558F", "#FFE3CF", "#E8558F"))
PRIYA = Look(skin="#BE7F52", hair="#241C2C", style="braid", eyes="#2E1A12", extras=("lashes", "earring", "lipstick"),
             held="book", **cloth("jacket", PLUM, IVORY, GILT, PLUM, COAL))
WATTS = Look(skin="#FFD0A6", hair="#E4E6F2", style="wild", eyes="#2E5FA8", extras=("bushy", "round nose", "bow tie"),
             hat=("goggles", UMBER, "#9FE6FF"), held="bulb", **cloth("lab_coat", SNOW, TEAL, AMBER, SLATE, UMBER))
TESS = Look(skin="#FFD9BC", hair="#F5CE5A", style="waves", eyes="#2E5FA8", extras=("lashes", "lipstick", "mole"),
            held="microphone", **cloth("coat", AZURE, SNOW, INDIGO, "#E8B9A0", SCARLET))
WALT = Look(skin="#9C6644", hair="#CFCBDD", style="crop", extras=("walrus", "lids", "bushy", "wrinkles"), girth=1.1,
            hat=("peaked", INDIGO, GILT), held="torch", **cloth("uniform", INDIGO, MIST, GILT, INDIGO, COAL))
GUS = Look(skin="#F2BE94", hair="#5A4A42", style="crop", extras=("stubble", "bushy", "lids", "round nose", "boots"),
           hat=("lid", "#9FB0C4", SLATE), **cloth("can", "#9FB0C4", FERN, FERN, "#4A5A4A", LEMON))
ROSA = Look(skin="#E3A477", hair="#9A3A2A", style="plaits", eyes="#2E6B4A", extras=("lashes", "freckles", "boots"),
            girth=1.12, hat=("straw", STRAW, SCARLET), held="watering_can",
            **cloth("dungarees", "#5FA648", "#FFD9D0", LEMON, "#5FA648", SCARLET))
JOON = Look(skin="#F7CFA4", hair="#3A2C2A", style="long", extras=("smiling", "stubble", "earring"),
            hat=("fedora", "#4F7A5A", IVORY), held="guitar", **cloth("cardigan", "#D9772E", IVORY, UMBER, DENIM, UMBER))
VERA = Look(skin="#F6D8C4", hair="#3A3654", style="sleek", eyes="#2B9A8E", extras=("lids", "lashes", "lipstick"),
            held="magnifier", **cloth("coat", TAN, COAL, UMBER, COAL, COAL))
ADA = Look(skin="#F5C6A0", hair="#C9C3D6", style="bun", eyes="#4A5A6A", extras=("glasses", "lashes"),
           **cloth("jacket", "#3A4A8A", IVORY, SCARLET, INDIGO, "#8C2027"))
WAFFLE = Look(skin="#E0A868", hair="#8A5430", style="dog", accent=AZURE, extras=("no brows", "neckerchief"), top="")
TRUFFLE = Look(skin="#FFC2CC", hair="#F58FA6", style="pig", extras=("no brows", "dots"), top="")
MOCHI = Look(skin="#FFB45A", hair="#E0802A", style="cat", eyes="#4F9A3C", extras=("no brows", "bell"), top="")
PEARL = Look(skin="#FFD9C4", hair="#EDE6FA", style="perm", extras=("smiling", "wrinkles", "skirt", "pearls"),
             girth=1.15, held="basket", **cloth("cardigan", "#C58AD9", IVORY, WINE, "#E8C4B0", WINE))
GRETA = Look(skin="#FFDDC4", hair="#A8323E", style="beehive", eyes="#4A5A6A",
             extras=("winged glasses", "long nose", "lipstick", "pearls", "skirt"), girth=0.9, held="clipboard",
             **cloth("jacket", TEAL, SNOW, "#1F8A80", "#4A4F66", COAL))
MAGNUS = Look(skin="#F2B88C", hair="#E0502A", style="mohawk", extras=("beard", "dots", "bushy", "boots"), girth=1.4,
              held="dumbbell", **cloth("tank", LEMON, COAL, SCARLET, SLATE, UMBER))
ZORA = Look(skin="#CE9064", hair="#2E2440", style="long", eyes="#8A4AA8",
            extras=("lids", "lashes", "lipstick", "earring", "star"), hat=("turban", "#E8558F", TEAL),
            held="crystal_ball", **cloth("robe", "#5B3FA8", GILT, "#E8558F", "#5B3FA8", GILT))
# fmt: on
