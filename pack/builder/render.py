"""Turns drawings into picture files. librsvg draws in this process: its own program takes longer to start than to draw."""
import struct
import zlib
from ctypes import (
    CDLL,
    CFUNCTYPE,
    POINTER,
    Structure,
    byref,
    c_char,
    c_char_p,
    c_double,
    c_int,
    c_size_t,
    c_uint32,
    c_void_p,
)
from functools import cache
from io import BytesIO

from PIL import Image

ARGB = 0
WRITER = CFUNCTYPE(c_int, c_void_p, POINTER(c_char), c_uint32)


class Area(Structure):
    _fields_ = [(name, c_double) for name in ("x", "y", "width", "height")]


class Problem(Structure):
    _fields_ = [("domain", c_uint32), ("code", c_int), ("message", c_char_p)]


@cache
def _libraries():
    rsvg, cairo, objects = (CDLL(f"lib{name}") for name in ("rsvg-2.so.2", "cairo.so.2", "gobject-2.0.so.0"))
    for function, result, *takes in (
        (rsvg.rsvg_handle_new_from_data, c_void_p, c_char_p, c_size_t, POINTER(POINTER(Problem))),
        (rsvg.rsvg_handle_render_document, c_int, c_void_p, c_void_p, POINTER(Area), POINTER(POINTER(Problem))),
        (cairo.cairo_image_surface_create, c_void_p, c_int, c_int, c_int),
        (cairo.cairo_create, c_void_p, c_void_p),
        (cairo.cairo_surface_write_to_png_stream, c_int, c_void_p, WRITER, c_void_p),
        (cairo.cairo_destroy, None, c_void_p),
        (cairo.cairo_surface_destroy, None, c_void_p),
        (objects.g_object_unref, None, c_void_p),
    ):
        function.restype, function.argtypes = result, takes
    return rsvg, cairo, objects


def png(svg, width, height):
    rsvg, cairo, objects = _libraries()
    data, problem, out = svg.encode("utf-8"), POINTER(Problem)(), bytearray()
    drawing = rsvg.rsvg_handle_new_from_data(data, len(data), byref(problem))
    if not drawing:
        raise ValueError(problem.contents.message.decode(errors="replace"))
    surface = cairo.cairo_image_surface_create(ARGB, width, height)
    brush = cairo.cairo_create(surface)
    drawn = rsvg.rsvg_handle_render_document(drawing, brush, Area(0, 0, width, height), byref(problem))
    write = WRITER(lambda _, data, count: out.extend(data[:count]) or 0)
    failed = cairo.cairo_surface_write_to_png_stream(surface, write, None)
    cairo.cairo_destroy(brush)
    cairo.cairo_surface_destroy(surface)
    objects.g_object_unref(drawing)
    if not drawn or failed:
        raise ValueError(problem.contents.message.decode(errors="replace") if problem else "nothing was drawn")
    return _without_filters(bytes(out))


def _without_filters(png):
    """The filters of PNG are for photos. Without them our drawings are smaller, and the game reads them twice as fast."""
    image = Image.open(BytesIO(png))
    pixels, line = image.tobytes(), image.width * len(image.getbands())
    rows = b"".join(b"\0" + pixels[at : at + line] for at in range(0, len(pixels), line))
    start, header = png[:8], png[16:29]
    return start + _chunk(b"IHDR", header) + _chunk(b"IDAT", zlib.compress(rows, 9)) + _chunk(b"IEND", b"")


def _chunk(kind, data):
    return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
