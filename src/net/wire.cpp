#include "net/wire.h"
#include "canvas/files.h"
#include "engine/settings.h"
#include "gamedata/cipher.h"
#include <charconv>

namespace net {
namespace {
constexpr std::string_view plainStart = "c=0&q=", compressedStart = "c=1&q=";
constexpr size_t leastSaving = 13; // bytes, for which compressing is worth it

std::optional<std::string> urlDecode(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        auto byte = uint8_t(text[i]);
        if (byte == '%') {
            const char* digits = text.data() + i + 1;
            if ((i += 2) >= text.size() || std::from_chars(digits, digits + 2, byte, 16).ptr != digits + 2)
                return {};
        }
        plain += char(byte);
    }
    return plain;
}

std::optional<std::string> unpack(std::string_view base64, bool isCompressed, size_t longest) {
    std::optional<std::string> bytes = canvas::fromBase64(base64);
    if (bytes && isCompressed)
        bytes = canvas::inflate(*bytes, longest);
    return bytes ? std::optional(scramble(std::move(*bytes))) : std::nullopt;
}
}

std::string scramble(std::string text) {
    scrambleWith(engine::settings::text("scramble_key"), text);
    return text;
}

std::string vqUrlencode(std::string_view text) {
    constexpr std::string_view digits = "0123456789abcdef", harmless = "-._~";
    std::string encoded;
    for (const char sign : text)
        if (const auto byte = uint8_t(sign); (byte < 128 && std::isalnum(byte)) || harmless.find(sign) != harmless.npos)
            encoded += sign;
        else
            encoded += {'%', digits[byte >> 4], digits[byte & 15]};
    return encoded;
}

std::string packRequest(std::string text) {
    const std::string scrambled = scramble(std::move(text)), compressed = canvas::deflate(scrambled);
    const bool pays = compressed.size() + leastSaving <= scrambled.size();
    return std::string(pays ? compressedStart : plainStart) +
           vqUrlencode(canvas::toBase64(pays ? compressed : scrambled));
}

std::optional<std::string> unpackRequest(std::string_view body) {
    const bool isCompressed = body.starts_with(compressedStart);
    if (body.size() > longestRequest || (!isCompressed && !body.starts_with(plainStart)))
        return {};
    const std::optional<std::string> base64 = urlDecode(body.substr(plainStart.size()));
    return base64 ? unpack(*base64, isCompressed, longestRequest) : std::nullopt;
}

std::string packAnswer(std::string text) { return canvas::toBase64(canvas::deflate(scramble(std::move(text)))); }

std::optional<std::string> unpackAnswer(std::string_view body) { return unpack(body, true, longestAnswer); }
}
