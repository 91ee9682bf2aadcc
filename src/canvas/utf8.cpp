#include "canvas/utf8.h"
#include <utf8.h>

namespace canvas {

std::u32string fromUtf8(std::string_view text) {
    std::string sound;
    if (!utf8::is_valid(text.begin(), text.end())) {
        utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(sound));
        text = sound;
    }
    std::u32string signs;
    signs.reserve(text.size());
    for (auto at = text.begin(); at != text.end();)
        signs += char32_t(utf8::unchecked::next(at));
    return signs;
}

std::string toUtf8(char32_t sign) {
    std::string text;
    utf8::append(sign, std::back_inserter(text));
    return text;
}

size_t signCount(std::string_view text) { return fromUtf8(text).size(); }
}
