"""Data sheets: every folder of pack/data/ holds the rows of one feature, and equal file names are joined."""
import base64
import subprocess
from pathlib import Path

from . import screenplay
from .modules import PACK


def settings(text):
    pairs = (line.split("=", 1) for line in text.splitlines() if "=" in line and not line.startswith("#"))
    return {name.strip(): value.strip() for name, value in pairs}


def rows_of(path):
    """The lines of a source sheet without comments and empty lines; the first one names the columns."""
    lines = path.read_text("utf-8").splitlines()
    return [line for line in lines if line.strip() and not line.startswith(("#", "//"))]


def joined(data):
    """Sheet name -> (header, rows) over all feature folders. The texts have those of the screenplays too."""
    sheets = {}
    for path in sorted(Path(data).glob("*/*.csv")):
        header, *rows = rows_of(path)
        known = sheets.setdefault(path.stem, (header, []))
        if known[0] != header:
            raise ValueError(f"{path}: its columns differ from those of another {path.name}")
        known[1].extend(rows)
    if Path(data) == PACK / "data":
        sheets["string"][1].extend(screenplay.text_rows())
    return sheets


def pack(text, key, iv):
    """One line of Base64 of the text, which is padded with zero bytes only."""
    plain = text.encode("utf-8")
    plain += bytes(-len(plain) % 16)
    secret = subprocess.run(
        ["openssl", "enc", "-aes-128-cbc", "-nopad", "-K", key.encode().hex(), "-iv", iv.encode().hex()],
        input=plain,
        capture_output=True,
        check=True,
    ).stdout
    return base64.b64encode(secret)


def add_sheets(pack_to, source):
    known = settings((source / "settings.ini").read_text("utf-8"))
    for name, (header, rows) in joined(source / "data").items():
        text = "\n".join([header, "BEGIN", *rows, "END", ""])
        pack_to.add(f"res/game_data/kq - {name}.csvz", pack, text, known["sheet_key"], known["sheet_iv"])
