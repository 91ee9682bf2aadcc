// Picture files, and their pixels: premultiplied, red in the lowest byte, rows from the top. Any thread may call these.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

struct Pixels {
    int w = 0, h = 0;
    std::vector<uint32_t> rgba;
};
constexpr size_t pictureHeadBytes = 24;
std::optional<Vec2> pictureSize(std::string_view bytes); // the head is enough
std::optional<Pixels> decodePicture(std::string_view bytes, std::string& reason);
// For who needs no whole picture, nor the memory for one.
bool decodeRows(std::string_view bytes, std::string& reason,
                const std::function<void(std::span<const uint32_t>)>& take);
bool encodePicture(const std::string& path, int w, int h, const uint32_t* rgba);
void premultiply(std::span<uint32_t> rgba);
}
