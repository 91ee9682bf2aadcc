"""Films: drawings that move over each other, with a piece of our music. Each is drawn once, and ffmpeg gets the frames."""
import io
import subprocess
import tempfile
from functools import cache
from math import pi, sin
from pathlib import Path
from typing import NamedTuple

from PIL import Image

from . import store
from .render import png

WIDTH, HEIGHT, RATE = 1280, 720, 30
RESTING = dict(x=WIDTH / 2, y=HEIGHT / 2, size=1, turn=0, alpha=1)


class Actor(NamedTuple):
    """Is seen from `start` to `end`, held by its middle. A track is a number, or (seconds, value) pairs."""

    drawings: tuple  # whole SVG files of one size; several take turns
    size: tuple
    start: float
    end: float
    tracks: dict
    hop: float = 0  # pixels, once for each drawing's turn
    beat: float = 0.22  # seconds of a turn


def value(track, time):
    """Slowly from each key to the next; a third member "line" keeps the speed."""
    if not isinstance(track, list):
        return track
    for (before, start, *_), (after, end, *way) in zip(track, track[1:]):
        if time < after:
            share = max(0, (time - before) / (after - before))
            return start + (end - start) * (share if way else share * share * (3 - 2 * share))
    return track[-1][1]


@cache
def drawn(svg, size):
    return Image.open(io.BytesIO(store.remembered(png, svg, *size))).convert("RGBA")


def show(frame, actor, time):
    now = {name: value(actor.tracks.get(name, rest), time) for name, rest in RESTING.items()}
    if now["alpha"] <= 0 or now["size"] < 0.02:
        return
    turns = (time - actor.start) / actor.beat
    image = drawn(actor.drawings[int(turns) % len(actor.drawings)], actor.size)
    if now["size"] != 1:
        image = image.resize([max(1, round(side * now["size"])) for side in image.size], Image.BILINEAR)
    if now["turn"]:
        image = image.rotate(-now["turn"], Image.BILINEAR, expand=True)
    mask = image if now["alpha"] >= 1 else image.getchannel("A").point(lambda alpha: int(alpha * now["alpha"]))
    y = now["y"] - actor.hop * abs(sin(pi * turns))
    frame.paste(image, (round(now["x"] - image.width / 2), round(y - image.height / 2)), mask)


def encoder(seconds, music, out):
    frames = f"-f rawvideo -pix_fmt rgb24 -s {WIDTH}x{HEIGHT} -r {RATE} -i -"
    fades = f"-vf fade=in:d=0.3,fade=out:st={seconds - 0.5}:d=0.5 -af afade=out:st={seconds - 1.5}:d=1.5"
    coding = "-c:v libx264 -preset veryfast -crf 22 -pix_fmt yuv420p -threads 1 -c:a aac -movflags +faststart"
    command = f"ffmpeg -v error {frames} -i {music} -t {seconds} {fades} {coding} {out}"
    return subprocess.Popen(command.split(), stdin=subprocess.PIPE)


def films(seconds, actors, versions, *music):
    """One film for each version, whose own actors stand before those that all share: these are drawn once.

    music: the function that makes it, and its arguments."""
    with tempfile.TemporaryDirectory() as folder:
        tune, files = Path(folder, "music.mp3"), [Path(folder, f"{number}.mp4") for number in range(len(versions))]
        tune.write_bytes(store.remembered(*music))
        encoders = [encoder(seconds, tune, file) for file in files]
        for number in range(round(seconds * RATE)):
            shared = Image.new("RGB", (WIDTH, HEIGHT))
            act(shared, actors, number / RATE)
            for version, own in zip(encoders, versions):
                act(frame := shared.copy(), own, number / RATE)
                version.stdin.write(frame.tobytes())
        for version in encoders:
            version.stdin.close()
        if any([version.wait() for version in encoders]):
            raise RuntimeError("ffmpeg failed")
        return [file.read_bytes() for file in files]


def act(frame, actors, time):
    for actor in actors:
        if actor.start <= time < actor.end:
            show(frame, actor, time)
