"""All pictures: those drawn in pictures/, and stand-ins for the names that nobody has drawn yet."""
from kit import sprites, style

from .modules import import_all
from .render import png
from .store import plain


def table(path):
    """The rows of a tab-separated file, numbers as numbers."""
    lines = path.read_text("utf-8").splitlines()
    rows = (line.split("\t") for line in lines if line and not line.startswith("#"))
    return [[int(cell) if cell.isdigit() else cell for cell in row] for row in rows]


def file_of(name):
    if name == "ui/Btn_B03":  # the game asks for it so
        return "res/ui/Btn_B03.Png"
    return f"{name}.png" if name.startswith("en/") else f"res/{name}.png"


def stand_in(name, w, h, emoji=""):
    if emoji:
        size = min(w, h)
        return style.icon(emoji, (w - size) / 2, (h - size) / 2, size)
    label = name.rsplit("/", 1)[-1]
    size = min(28, h * 0.5, 1.6 * w / len(label))
    words = style.tag(
        "text",
        label,
        x=w / 2,
        y=h / 2 + size * 0.35,
        fill=style.INK,
        font_size=f"{size:.1f}",
        text_anchor="middle",
        font_family="NanumSquareRound",
    )
    return style.rect(0, 0, w, h, min(w, h) / 6, style.PAPER_SHADE) + words


def drawn(source):
    """Picture name -> (width, height, inner drawing)."""
    import_all("pictures")
    known = {name: (w, h, draw()) for name, (w, h, draw) in style.PICTURES.items()}
    for name, w, h, *emoji in table(source / "pictures/placeholders.tsv"):
        known.setdefault(name, (w, h, stand_in(name, w, h, *emoji)))
    return known


def add_pictures(pack, source):
    for name, (w, h, inner) in drawn(source).items():
        pack.add(file_of(name), png, style.svg(w, h, inner), w, h)
    for listed in sprites.LISTS:
        pack.add(f"res/{listed.name}.xml", plain, listed.text())
