#!/usr/bin/python3
"""Checks the built pack and the sheets it was made from: check.py OUT lists every fault and fails when there is one."""
import sys
from pathlib import Path

sys.dont_write_bytecode = True

from builder import built, modules  # noqa: E402


def main():
    pack = built.Built(Path(sys.argv[1]))
    for subject in modules.import_all("checks"):
        try:
            subject.check(pack)
        except FileNotFoundError as missing:
            built.fault(missing.filename, "is missing")
    print("\n".join(built.faults) or "The pack is whole.")
    sys.exit(bool(built.faults))


if __name__ == "__main__":
    main()
