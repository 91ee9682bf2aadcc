"""The pack builder keeps what is up to date and never leaves half a pack."""
import os
import subprocess
import sys
import tempfile
import unittest
from io import BytesIO
from pathlib import Path
from unittest.mock import patch

from PIL import Image

FOLDER = tempfile.TemporaryDirectory()
os.environ["XDG_CACHE_HOME"] = FOLDER.name
sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "pack"))
sys.dont_write_bytecode = True

from builder import render, score, sheets, sounds, stages, store, synth, traces  # noqa: E402

OUT = Path(FOLDER.name) / "pack"


MARKS = {"end": ""}


def loud(text):
    return text.upper() + MARKS["end"]


def shout(text):
    if text == "broken":
        raise ValueError("cannot be drawn")
    return loud(text).encode()


def build(sources, out=OUT):
    pack = store.Pack()
    for path, text in sources.items():
        pack.add(path, shout, text)
    return pack.build(out, sources)


class Builder(unittest.TestCase):
    def test_makes_only_what_changed(self):
        first = {"res/a": "one", "res/deep/b": "two", "res/c": "three"}
        self.assertEqual(build(first), 3)
        self.assertTrue(store.is_whole(OUT, first))
        second = {"res/a": "one", "res/deep/b": "four"}
        self.assertFalse(store.is_whole(OUT, second))
        self.assertEqual(build(second), 1)
        self.assertEqual((OUT / "res/deep/b").read_text(), "FOUR")
        self.assertFalse((OUT / "res/c").exists(), "its source is gone")

        with self.assertRaisesRegex(RuntimeError, "res/d: cannot be drawn"):
            build({"res/a": "five", "res/d": "broken"})
        self.assertEqual((OUT / "res/a").read_text(), "ONE", "the old pack stays whole")

        (OUT / "res/a").write_text("ON")
        self.assertFalse(store.is_whole(OUT, second), "a cut file is noticed")
        build(second)
        self.assertEqual((OUT / "res/a").read_text(), "ONE")

    def test_makes_anew_what_hangs_on_a_changed_function_or_value(self):
        before = traces.trace(shout, ["one"])
        self.assertEqual(traces.trace(shout, ["one"]), before)
        with patch.dict(MARKS, end="!"):
            self.assertNotEqual(traces.trace(shout, ["one"]), before)
        with patch.object(sys.modules[__name__], "loud", lambda text: text):
            self.assertNotEqual(traces.trace(shout, ["one"]), before)
        with patch.object(sys.modules[__name__], "OUT", "named by nobody"):
            self.assertEqual(traces.trace(shout, ["one"]), before)

    def test_what_is_in_use_is_kept_for_the_next_folder(self):
        build({"res/old": "months old"})
        for file in (store.CACHE / "made").iterdir():
            os.utime(file, (0, 0))
        build({"res/old": "months old", "res/new": "new"})
        self.assertEqual(build({"res/old": "months old"}, OUT.with_name("second")), 0)
        self.assertEqual((OUT.with_name("second") / "res/old").read_text(), "MONTHS OLD")

    def test_packed_sheet_keeps_every_byte(self):
        for text in ("index\n1234567890", "index\n12345678901"):  # the first fills its last block
            secret = sheets.pack(text, "k" * 16, "i" * 16)
            self.assertNotIn(b"\n", secret)
            plain = subprocess.run(
                ["openssl", "enc", "-d", "-A", "-a", "-aes-128-cbc", "-nopad", "-K", "6b" * 16, "-iv", "69" * 16],
                input=secret,
                capture_output=True,
                check=True,
            ).stdout
            self.assertEqual(plain.rstrip(b"\0").decode(), text)
            self.assertLess(len(plain) - len(text), 16)

    def test_a_picture_has_the_colours_of_its_drawing(self):
        half = '<rect width="1" height="2" fill="#f80" fill-opacity="{}"/>'
        for opacity, mode, left in ((0.2, "RGBA", (255, 135, 0, 51)), (1, "RGB", (255, 136, 0))):
            drawing = half.format(opacity) + '<rect x="1" width="1" height="2" fill="#0000ff"/>'
            made = render.png(f'<svg xmlns="http://www.w3.org/2000/svg" width="2" height="2">{drawing}</svg>', 2, 2)
            with Image.open(BytesIO(made)) as picture:
                self.assertEqual((picture.mode, picture.getpixel((0, 1))), (mode, left))
                self.assertEqual(picture.getpixel((1, 0))[:3], (0, 0, 255))

    def test_a_melody_leads_whatever_plays_it(self):
        text = "tempo 120\nplay a\npart a\nchords C | G\n{} E5*4 G5*4 | -*4 D5*4\nguitar x.x.x.x.\nbass 1.5.1.5."
        for voice in ("flute", "bells", "brass"):
            _, notes, seconds = score.score(text.format(voice))
            roles = [[note for note in notes if (note.role == "lead") == leads] for leads in (True, False)]
            melody, others = (sounds.played(synth.VOICES, role, seconds, 0).std() for role in roles)
            self.assertTrue(1.1 < melody / others < 2, f"{voice}: {melody / others}")

    def test_stage_drawing_must_fill_the_board(self):
        rows = ["." * 13] * 10
        with self.assertRaisesRegex(ValueError, "10 rows"):
            stages.board("\n".join(["blocks", *rows]))


if __name__ == "__main__":
    unittest.main()
