#!/usr/bin/python3
"""Lists the files of a built pack with their sums, so that running games can find what is new. build.py does that by
itself; after a change by hand: manifest.py FOLDER/res 1.4.2502. Any web server can then offer the folder."""
import hashlib
import json
import sys
from pathlib import Path

PACKED = "manifest/gp_real.1.4.2501.manifest"
NEVER_OFFERED = {"manifest.json", "version.json", PACKED, "settings.ini"}  # the settings hold keys


def write(folder, version):
    names = sorted(str(path.relative_to(folder)) for path in folder.rglob("*") if path.is_file())
    sums = {
        name: hashlib.sha256((folder / name).read_bytes()).hexdigest() for name in names if name not in NEVER_OFFERED
    }
    manifest = json.dumps({"version": version, "files": sums}, indent=0)
    for name, text in {
        PACKED: manifest,
        "manifest.json": manifest,
        "version.json": json.dumps({"version": version}),
    }.items():
        (folder / name).parent.mkdir(exist_ok=True)
        (folder / name).write_text(text)


if __name__ == "__main__":
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    write(Path(sys.argv[1]), sys.argv[2])
