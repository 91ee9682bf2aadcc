"""Fetches the emoji set that pictures of things come from, once for all work trees."""
import json
import subprocess
import tarfile
import tempfile
import zipfile
from pathlib import Path

from .store import CACHE

PACKAGE = "@iconify-json/fluent-emoji@1.2.7"


def emoji_set():
    """Path of an archive with one entry for each emoji: its drawing and size as JSON."""
    file = CACHE / "fluent-emoji-1.2.7.zip"
    if not file.is_file():
        CACHE.mkdir(parents=True, exist_ok=True)
        with tempfile.TemporaryDirectory(dir=CACHE) as folder:
            subprocess.run(["npm", "pack", "--silent", PACKAGE], cwd=folder, check=True, stdout=subprocess.DEVNULL)
            with tarfile.open(next(Path(folder).glob("*.tgz"))) as archive:
                icons = json.load(archive.extractfile("package/icons.json"))["icons"]
            draft = Path(folder) / "icons.zip"
            with zipfile.ZipFile(draft, "w", zipfile.ZIP_DEFLATED, compresslevel=1) as emoji:
                for name, drawing in icons.items():
                    emoji.writestr(name, json.dumps(drawing))
            draft.replace(file)
    return file
