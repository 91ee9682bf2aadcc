"""Icons: a thing on a transparent ground, in the middle of its picture."""
from kit import things
from kit.style import *


def show(name, width, height, thing, share=0.94, x=0.5):
    size = min(width, height) * share

    @picture(f"ui/{name}", width, height)
    def draw():
        return place(thing(), width * x - size / 2, (height - size) / 2, size / 100)


def with_badge(thing, badge):
    return lambda: place(thing(), 0, 0, 0.92) + place(badge(), 58, 56, 0.44)


def faded(thing):
    """What can't be used yet: a shape without colours."""
    grey = Defined(
        '<filter id="ID"><feColorMatrix type="saturate" values="0"/><feComponentTransfer><feFuncR type="linear" slope="0.55" intercept="0.3"/>'
        '<feFuncG type="linear" slope="0.53" intercept="0.29"/><feFuncB type="linear" slope="0.5" intercept="0.28"/></feComponentTransfer></filter>'
    )
    return lambda: tag("g", thing(), filter=grey)


def endless_heart():
    return (
        things.heart()
        + line("M50 50C40 34 24 36 24 49C24 62 40 64 50 49C60 34 76 36 76 49C76 62 60 64 50 49Z", RED.line, 14)
        + line("M50 50C40 34 24 36 24 49C24 62 40 64 50 49C60 34 76 36 76 49C76 62 60 64 50 49Z", "#FFFFFF", 8)
    )


def drink():
    body = "M31 13H69L77 25V83L70 95H30L23 83V25Z"
    metal = across("#F4F8FF", "#C9D6EA", "#93A5C2")
    ends = rect(20, 10, 60, 14, 0, metal) + path("M20 84Q50 91 80 84V98H20Z", metal)
    label = inside(path(body), ends + rect(29, 29, 6, 50, 3, "#FFFFFF", opacity=0.55))
    rim = dict(stroke=things.STEEL.line, stroke_width=3, stroke_linejoin="round")
    lid = ellipse(50, 12, 22, 7.5, "#F4F8FF", **rim) + ellipse(52, 12, 8, 2.8, things.STEEL.line)
    return solid(body, RED, 0) + label + path(body, "none", **rim) + lid + place(things.bolt(), 28, 30, 0.5)


def potato():
    skin = Tone("#F7D08A", "#DDA04F", "#A86A26", "#6E4213")
    body = solid("M30 20C52 0 92 18 92 50C92 82 60 98 34 88C6 78 6 42 30 20Z", skin, 6)
    return (
        body
        + "".join(ellipse(x, y, 4, 2.6, skin.dark) for x, y in ((36, 34), (70, 36), (60, 74), (28, 62), (78, 60)))
        + glint(34, 24, 9, 4, -35)
        + line("M42 52v5M62 52v5", skin.line, 6)
        + line("M45 64Q52 70 59 64", skin.line, 4)
    )


def cone():
    waffle = solid(rounded_cone := "M28 48H72L54 96Q50 101 46 96Z", things.BROWN, 0)
    grid = inside(path(rounded_cone), line("M24 60L60 100M36 46L72 88M76 60L40 100M64 46L28 88", things.BROWN.dark, 3))
    ice = Tone("#FFFFFF", "#FFE3EC", "#F2A5BE", "#A84C6C")
    return (
        waffle
        + grid
        + solid(
            "M20 50C14 38 26 32 30 30C28 20 38 16 42 14C42 6 50 2 56 2C54 8 60 12 62 16C72 18 72 28 70 31C80 34 86 42 80 50Q50 60 20 50Z",
            ice,
            5,
        )
        + line("M32 31Q50 38 68 31M43 15Q52 20 61 17", ice.dark, 3)
    )


def cell(tone, mark):
    """The five collected kinds of energy."""
    return lambda: solid(things.rounded([(50, 3), (92, 26), (92, 74), (50, 97), (8, 74), (8, 26)], 12), tone, 6) + mark


SUN = (
    "".join(
        line(
            f"M50 50L{50 + 31 * things.cos(k * things.pi / 4):.1f} {50 + 31 * things.sin(k * things.pi / 4):.1f}",
            "#FFFFFF",
            8,
        )
        for k in range(8)
    )
    + circle(50, 50, 18, ORANGE.base)
    + circle(50, 50, 14, "#FFFFFF")
)
DROP = path("M50 20C64 40 71 48 71 59A21 21 0 0 1 29 59C29 48 36 40 50 20Z", "#FFFFFF") + line(
    "M39 60Q41 69 50 70", BLUE.base, 5
)
FLASH = path("M56 18L30 54H47L42 82L70 44H53L62 18Z", "#FFFFFF")
LEAF = path("M26 72C20 38 44 24 76 24C78 58 62 78 34 72Z", "#FFFFFF") + line("M26 80Q42 52 60 42", GREEN.base, 5)
RAINBOW = (
    line("M24 68A26 26 0 0 1 76 68", "#FFFFFF", 9)
    + line("M36 68A14 14 0 0 1 64 68", "#FFE04D", 8)
    + circle(50, 68, 5, "#FFFFFF")
)

solar = cell(ORANGE, SUN)
water = cell(BLUE, DROP)
thunder = cell(YELLOW._replace(base="#F7BE2B"), FLASH)
eco = cell(GREEN, LEAF)
multi = cell(PURPLE, RAINBOW)

# The asset bar and the stage
SLOTS = {
    "Icn_itemc01": cone,
    "Icn_Potato": potato,
    "Icn_EnergyDrink": drink,
    "Icn_GWatch": things.watch,
    "Icn_stageitemhem": things.hammer,
    "Icn_stageitem_buddy": things.dog,
    "Icn_solarcell": solar,
    "Icn_watercell": water,
    "Icn_thundercell": thunder,
    "Icn_ecocell": eco,
    "Icn_multicell": multi,
    "Icn_L_hartbuff": endless_heart,
}
for name, thing in SLOTS.items():
    show(name, 84, 84, thing)
for name, thing in (
    ("Icn_stageitemhem_02", things.hammer),
    ("Icn_stageitem_buddy_02", things.dog),
    ("Icn_EnergyDrink_02", drink),
    ("Icn_Potato_02", potato),
    ("Icn_itemc_02", cone),
):
    show(name, 84, 84, faded(thing))

# Rewards: the amount stands at their right
REWARDS = {
    "infinitehart": endless_heart,
    "infinitehart01": things.heart,
    "star": things.plain_star,
    "coin": things.coin,
    "roketice": cone,
    "upgrroket": potato,
    "gcass": drink,
    "marroewatch": things.watch,
    "stageitemhem": things.hammer,
    "buddy": things.dog,
    "solarcell": solar,
    "watercell": water,
    "thundercell": thunder,
    "ecocell": eco,
    "multicell": multi,
}
for name, thing in REWARDS.items():
    width = 270 if name in ("star", "coin") else 150
    show(f"Icn_storeitem_{name}", width, 90, thing, x=51 / width)

for name, size, thing in (
    ("Icn_Plus_S", 50, lambda: place(things.plus(), 0, 0)),
    ("Icn_Star_Large", 90, things.plain_star),
    ("Icn_stagestart", 90, things.clapper),
    ("Icn_store_freeadvertising", 80, things.clapper),
    ("ui_415", 64, things.question),
    (
        "Icn_New",
        64,
        lambda: solid(oval(50, 50, 42, 42), RED, 6) + line("M50 24V54", "#FFFFFF", 13) + circle(50, 75, 8, "#FFFFFF"),
    ),
    ("Icn_musicon", 64, things.note),
    ("Icn_musicoff", 64, faded(things.note)),
    ("Icn_volumeon", 64, things.speaker),
    ("Icn_volumeoff", 64, lambda: things.speaker(0)),
    ("Icn_optionmainicon_01", 84, things.gear),
    ("Icn_mainweb_01", 84, things.bubble_globe),
    ("Icn_messagemainicon_01", 84, things.envelope),
    ("Icn_achievements", 64, things.trophy),
    ("Icn_language", 64, things.bubble_globe),
    ("P_01", 60, things.coin),
):
    show(name, size, size, thing)
