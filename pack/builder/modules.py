"""Folders whose Python files join in by being there."""
import importlib
from pathlib import Path

PACK = Path(__file__).resolve().parent.parent


def import_all(folder):
    """The modules in this folder of the pack and below it, by name."""
    names = (".".join(path.relative_to(PACK).with_suffix("").parts) for path in sorted((PACK / folder).rglob("*.py")))
    return [importlib.import_module(name) for name in names]
