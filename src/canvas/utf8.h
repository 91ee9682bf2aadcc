#pragma once
#include "canvas/geometry.h"

namespace canvas {
std::u32string fromUtf8(std::string_view text); // broken bytes become the replacement sign
std::string toUtf8(char32_t sign);
size_t signCount(std::string_view text);
}
