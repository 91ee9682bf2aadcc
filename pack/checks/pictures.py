"""Stretched pictures have the size that the game believes; those of the resource lists are there."""
from xml.etree import ElementTree

from builder.built import fault
from builder.contact import size_of
from builder.pictures import file_of


def check(pack):
    out = pack.out
    for line in (out / "res/nine_slice.tsv").read_text().splitlines():
        if line.startswith("#"):
            continue
        name, *numbers = line.split("\t")
        w, h, x, y, cap_w, cap_h = map(int, numbers)
        file = out / file_of(name)
        if not file.is_file():
            fault(name, "is missing")
        # the loading page shows this one whole, in a size of its own
        elif name != "ui/loding_page_frame_36_6_36" and size_of(file) != (w, h):
            fault(name, f"is {size_of(file)}, not {(w, h)}")
        if x + cap_w > w or y + cap_h > h:
            fault(name, "its middle lies outside")
    for list_file in sorted((out / "res").glob("*_res.xml")):
        for sprite in ElementTree.parse(list_file).iter("sprite"):
            file = sprite.get("texturename")
            if file and not (out / "res" / file).is_file():
                fault(list_file.name, f"{file} is missing")
