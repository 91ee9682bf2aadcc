#include "canvas/textures.h"
#include <png.h>

namespace canvas {

void premultiply(std::span<uint32_t> rgba) {
    for (uint32_t& p : rgba) {
        const uint32_t a = p >> 24;
        if (a == 255)
            continue;
        const auto part = [&](int shift) { return ((p >> shift & 255) * a + 127) / 255 << shift; };
        p = a == 0 ? 0 : a << 24 | part(16) | part(8) | part(0);
    }
}

std::optional<Vec2> pictureSize(std::string_view bytes) {
    // The size stands in the first chunk.
    if (bytes.size() < 24 || bytes.substr(1, 3) != "PNG" || bytes.substr(12, 4) != "IHDR")
        return std::nullopt;
    const auto number = [&](size_t at) {
        uint32_t n = 0;
        for (size_t i = 0; i < 4; ++i)
            n = n << 8 | uint8_t(bytes[at + i]);
        return n;
    };
    const uint32_t w = number(16), h = number(20);
    if (w == 0 || h == 0 || w > 16384 || h > 16384)
        return std::nullopt;
    return Vec2{float(w), float(h)};
}

std::optional<Pixels> decodePicture(std::string_view bytes, std::string& reason) {
    if (!pictureSize(bytes)) {
        reason = "it is no PNG picture of a sound size";
        return std::nullopt;
    }
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) {
        reason = image.message;
        return std::nullopt;
    }
    image.format = PNG_FORMAT_RGBA;
    Pixels pixels{int(image.width), int(image.height), std::vector<uint32_t>(size_t(image.width) * image.height)};
    if (!png_image_finish_read(&image, nullptr, pixels.rgba.data(), 0, nullptr)) {
        reason = image.message;
        return std::nullopt;
    }
    premultiply(pixels.rgba);
    return pixels;
}

bool encodePicture(const std::string& path, int w, int h, const uint32_t* rgba) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(w);
    image.height = png_uint_32(h);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    return png_image_write_to_file(&image, path.c_str(), 0, rgba, 0, nullptr) != 0;
}
}
