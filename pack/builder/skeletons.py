"""Makes the figures of bones: from the texts in skeletons/ and the drawings in figures/."""
import sys
from pathlib import Path

from builder import render
from builder.figures import atlas, binary, cast, text
from builder.modules import PACK, import_all
from kit import parts

TEXTS = PACK / "skeletons"

FINE = {"spine_data/Chr_001": 0.72}  # pixels for each unit; people are mostly drawn at half their size and below


def read_figures(folder):
    """All figures, and the drawings that each atlas needs: {atlas: {picture: drawing}}."""
    import_all("figures")
    reader = text.Reader()
    for path in sorted(Path(folder).glob("*.txt")):
        reader.read(path)
    figures, needed = [], {}
    for figure, drawings in cast.everybody(reader):
        figures.append(figure)
        needed[figure.atlas] = drawings
    for figure in reader.figures:
        if figure.name in cast.KINDS:
            continue
        if any(other.name == figure.name for other in figures):
            raise ValueError(f"there are two figures {figure.name}")
        figures.append(figure)
        pictures = needed.setdefault(figure.atlas, {})
        for picture in sum(binary.pictures_of(figure), []):
            if picture:
                pictures[picture] = parts.drawing(picture)
    return figures, needed


def files(folder=TEXTS):
    """Everything that goes into res/: {path: text, bytes, or (SVG, width, height) for a picture}."""
    figures, needed = read_figures(folder)
    made, boxes = {}, {}
    for name, drawings in needed.items():
        fine = FINE.get(name, 0.55 if name.startswith("spine_data/") else 1)
        width, height, svg, regions = atlas.compose(drawings, fine)
        made[f"{name}.png"] = svg, width, height
        made[f"{name}.atlas"] = atlas.atlas_text(f"{name.rpartition('/')[2]}.png", width, height, regions)
        boxes[name] = {picture: drawing.own_box(fine) for picture, drawing in drawings.items()}
    lengths = ""
    for figure in sorted(figures, key=lambda figure: figure.name):
        made[f"{figure.name}.json"] = binary.figure_bytes(figure, boxes[figure.atlas])
        lengths += "".join(f"{figure.name} {state.name} {state.length:g}\n" for state in figure.states)
    made["state_lengths.txt"] = lengths  # what the rules wait for
    return made


def build(out_dir, folder=TEXTS):
    for name, made in files(folder).items():
        path = Path(out_dir) / name
        path.parent.mkdir(parents=True, exist_ok=True)
        if isinstance(made, tuple):
            path.write_bytes(render.png(*made))
        elif isinstance(made, str):
            path.write_text(made, encoding="utf-8")
        else:
            path.write_bytes(made)


if __name__ == "__main__":
    build(*sys.argv[1:])
