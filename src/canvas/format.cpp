/*
 * Fills a printf-like pattern with typed values, so that the pattern decides on the look but can't
 * make snprintf read an argument of the wrong type. formatText() copies plain text, has readSign()
 * take each percent sign apart, and hands the next value to a writer chosen by the value's own
 * type. The writers build a new, clean pattern from the parsed parts and add the length and kind
 * that fit the C++ type. Values are used up in order, and surplus ones are ignored.
 */
#include "canvas/format.h"
#include "canvas/utf8.h"

namespace canvas {
namespace {

constexpr int widest = 99; // patterns come from files: a huge width must not fill the memory

struct Sign { // what stands behind a percent sign
    std::string flags;
    int width = 0, digits = -1;
    bool longOne = false;
    char kind = 0; // 0: not one of ours
    size_t length = 0;
};

// Reads what follows a percent sign, which itself is already gone. "05.1lld" gives the flags "0",
// width 5, one digit, longOne, kind 'd' and length 7. At the end of the text next() yields 0,
// which has to be tested before each strchr(), because strchr() also finds the closing zero.
Sign readSign(std::string_view text) {
    Sign sign;
    size_t at = 0;
    const auto next = [&] { return at < text.size() ? text[at] : '\0'; };
    const auto number = [&] {
        int value = 0;
        // Digits beyond the limit are still consumed, but the value stays at 99, so it can't
        // overflow.
        for (; next() >= '0' && next() <= '9'; ++at)
            value = std::min(widest, value * 10 + (text[at] - '0'));
        return value;
    };
    // A repeated flag is dropped, so a long row of them can't make the rebuilt pattern grow.
    for (; next() && std::strchr("-+ 0#", next()); ++at)
        if (sign.flags.find(next()) == std::string::npos)
            sign.flags += next();
    sign.width = number();
    if (next() == '.') {
        ++at;
        // A point without digits means 0 here, while -1 means that there was no point.
        sign.digits = number();
    }
    for (; next() && std::strchr("hlzjtq", next()); ++at)
        sign.longOne |= next() != 'h';
    if (next() && std::strchr("sdiuxXcfFeEgG", next()))
        sign.kind = text[at];
    sign.length = at + 1;
    return sign;
}

void writeText(std::string& out, const Sign& sign, std::string_view text) {
    if (sign.kind == 's' && sign.digits >= 0)
        text = cutText(text, size_t(sign.digits));
    // Pads with spaces, whatever the flags: "abc" at width 5 gets two in front, or behind with
    // '-'.
    const size_t missing = size_t(sign.width) > text.size() ? size_t(sign.width) - text.size() : 0;
    const bool left = sign.flags.find('-') != std::string::npos;
    out.append(left ? 0 : missing, ' ').append(text).append(left ? missing : 0, ' ');
}

void writeNumber(std::string& out, const Sign& sign, const char* kind, auto value) {
    std::string pattern = "%" + sign.flags;
    // A width of 0 would be read as a flag in the new pattern.
    if (sign.width)
        pattern += std::to_string(sign.width);
    if (sign.digits >= 0)
        pattern += "." + std::to_string(sign.digits);
    char buffer[512]; // the longest real has 309 digits before its point
    const int length = std::snprintf(buffer, sizeof buffer, (pattern + kind).c_str(), value);
    // snprintf() returns the length it would have liked to write, or a negative number on failure;
    // the clamp keeps the copy within the buffer and turns a failure into nothing.
    out.append(buffer, size_t(std::clamp(length, 0, int(sizeof buffer) - 1)));
}

void writeReal(std::string& out, Sign sign, double value) {
    // A kind that is not for reals becomes 'g', so 3.5 for %d is written as 3.5.
    const char kind[] = {std::strchr("fFeEgG", sign.kind) ? sign.kind : 'g', 0};
    writeNumber(out, sign, kind, value);
}

void writeWhole(std::string& out, const Sign& sign, int64_t value) {
    switch (sign.kind) {
    case 's': return writeText(out, sign, std::to_string(value));
    // Zero, negative numbers and all from the surrogates on give an empty text, which is still
    // padded to the width.
    case 'c': return writeText(out, sign, value > 0 && value < 0xD800 ? toUtf8(char32_t(value)) : "");
    case 'u':
    case 'x':
    case 'X': {
        // Without a long sign a negative number shows 32 bits: -1 as %x is ffffffff, as %llx it
        // has sixteen f. Positive numbers keep all their bits either way.
        const uint64_t bits = value < 0 && !sign.longOne ? uint32_t(value) : uint64_t(value);
        return writeNumber(out, sign,
                           sign.kind == 'u'   ? "llu"
                           : sign.kind == 'x' ? "llx"
                                              : "llX",
                           (unsigned long long)bits);
    }
    case 'd':
    case 'i': return writeNumber(out, sign, "lld", (long long)value);
    default: return writeReal(out, sign, double(value));
    }
}
}

std::string formatText(std::string_view pattern, std::span<const Value> values) {
    std::string out;
    out.reserve(pattern.size() + 16 * values.size());
    size_t used = 0;
    while (!pattern.empty()) {
        const size_t percent = pattern.find('%');
        out += pattern.substr(0, percent);
        if (percent == std::string_view::npos)
            break;
        pattern.remove_prefix(percent + 1);
        // Has to come before readSign(), since a doubled percent sign takes no value.
        if (pattern.starts_with('%')) {
            out += '%';
            pattern.remove_prefix(1);
            continue;
        }
        const Sign sign = readSign(pattern);
        if (!sign.kind) {
            // The pattern is not moved on here, so a percent sign further along in the unknown
            // text is still found.
            out += '%'; // and what follows, as plain text
            continue;
        }
        pattern.remove_prefix(sign.length);
        // The sign is already removed, so a missing value leaves a gap and the text behind it goes
        // on.
        if (used == values.size())
            continue;
        const auto& value = values[used++].get();
        if (auto* text = std::get_if<std::string_view>(&value))
            writeText(out, sign, *text);
        else if (auto* whole = std::get_if<int64_t>(&value))
            writeWhole(out, sign, *whole);
        else
            writeReal(out, sign, std::get<double>(value));
    }
    return out;
}

std::string formatText(std::string_view pattern, std::initializer_list<Value> values) {
    return formatText(pattern, std::span(values.begin(), values.size()));
}

std::string_view cutText(std::string_view text, size_t bytes) {
    if (text.size() <= bytes)
        return text;
    // text[bytes] is the first byte to be left out. If it continues a character, the cut would
    // split that one, so it moves back to the character's start: "aé" cut at 2 bytes leaves "a".
    while (bytes > 0 && (text[bytes] & 0xC0) == 0x80)
        --bytes;
    return text.substr(0, bytes);
}
}
