#!/usr/bin/python3
"""Lists the files of a built pack with their sums, so that running games can find what is new:
manifest.py build/release/pack/res 1.4.2502. The folder can then be served as "patch_server"; a game that is packed
from it knows by itself which files it has."""
import hashlib
import json
import sys
from pathlib import Path

PACKED = Path("manifest/gp_real.1.4.2501.manifest")


def main():
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    folder, version = Path(sys.argv[1]), sys.argv[2]
    own = {Path("manifest.json"), Path("version.json"), PACKED}
    names = sorted(path.relative_to(folder) for path in folder.rglob("*") if path.is_file())
    files = {str(name): hashlib.sha256((folder / name).read_bytes()).hexdigest() for name in names if name not in own}
    manifest = json.dumps({"version": version, "files": files}, indent=0)
    (folder / PACKED).parent.mkdir(exist_ok=True)
    (folder / PACKED).write_text(manifest)
    (folder / "manifest.json").write_text(manifest)
    (folder / "version.json").write_text(json.dumps({"version": version}))
    print(f"version {version}: {len(files)} files")


if __name__ == "__main__":
    main()
