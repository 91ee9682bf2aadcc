"""Turns drawings into picture files."""
import subprocess


def png(svg, width, height):
    done = subprocess.run(
        ["rsvg-convert", "-w", str(width), "-h", str(height)], input=svg.encode("utf-8"), capture_output=True
    )
    if done.returncode or not done.stdout:
        raise ValueError(done.stderr.decode(errors="replace").strip() or "nothing was drawn")
    return done.stdout
