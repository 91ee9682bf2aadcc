"""The pictures that are drawn in pictures/, and the resource lists of those that are sprites."""
from kit import sprites, style

from .modules import import_all
from .render import png
from .store import plain


def file_of(name):
    if name == "ui/Btn_B03":  # the game asks for it so
        return "res/ui/Btn_B03.Png"
    return f"{name}.png" if name.startswith("en/") else f"res/{name}.png"


def add_pictures(pack):
    import_all("pictures")
    for name, (w, h, draw) in style.PICTURES.items():
        pack.add(file_of(name), png, style.svg(w, h, draw()), w, h)
    for listed in sprites.LISTS:
        pack.add(f"res/{listed.name}.xml", plain, listed.text())
