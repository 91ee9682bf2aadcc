#include "tiled/cells.h"
#include <array>
#include <bit>
#include <zlib.h>

namespace tiled {
namespace {
std::array<int8_t, 256> base64Values() {
    std::array<int8_t, 256> values;
    values.fill(-1);
    const std::string_view signs = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    for (size_t i = 0; i < signs.size(); ++i)
        values[uint8_t(signs[i])] = int8_t(i);
    return values;
}

std::optional<std::string> fromBase64(std::string_view text) {
    static const std::array<int8_t, 256> values = base64Values();
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t bits = 0;
    int count = 0;
    for (const char sign : text) {
        if (sign == '=')
            break;
        if (sign == ' ' || sign == '\n' || sign == '\r' || sign == '\t')
            continue;
        const int value = values[uint8_t(sign)];
        if (value < 0)
            return {};
        bits = bits << 6 | uint32_t(value);
        count += 6;
        if (count >= 8) {
            count -= 8;
            bytes += char(bits >> count);
        }
    }
    return bytes;
}
}

Cells fromCsv(std::string_view text, size_t count) {
    Cells cells;
    cells.gids.reserve(count);
    const char* at = text.data();
    const char* const end = at + text.size();
    while (at < end) {
        uint64_t value = 0;
        bool hasDigit = false, isSound = true;
        for (; at < end && *at != ','; ++at) {
            if (*at >= '0' && *at <= '9') {
                value = std::min<uint64_t>(value * 10 + uint64_t(*at - '0'), uint64_t(1) << 32);
                hasDigit = true;
            } else if (uint8_t(*at) > ' ')
                isSound = false;
        }
        const bool isLast = at == end;
        ++at;
        if (isLast && !hasDigit && isSound) // a comma behind the last one
            break;
        if (cells.gids.size() == count) {
            cells.isSound = false;
            break;
        }
        if (!hasDigit || value >> 32)
            isSound = false;
        cells.isSound &= isSound;
        cells.gids.push_back(isSound ? Gid(value) : 0);
    }
    return cells;
}

Cells fromPackedBase64(std::string_view text, size_t count) {
    const std::optional<std::string> packed = fromBase64(text);
    if (!packed)
        return {{}, false};
    static_assert(std::endian::native == std::endian::little); // as the file is
    Cells cells{std::vector<Gid>(count + 1)};                  // one more shows that there is more
    uLongf size = uLongf(cells.gids.size() * sizeof(Gid));
    const int result = uncompress(reinterpret_cast<Bytef*>(cells.gids.data()), &size,
                                  reinterpret_cast<const Bytef*>(packed->data()), uLong(packed->size()));
    cells.isSound = result == Z_OK && size % sizeof(Gid) == 0 && size <= count * sizeof(Gid);
    cells.gids.resize(std::min<size_t>(size / sizeof(Gid), count));
    return cells;
}
}
