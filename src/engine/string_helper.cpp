/*
 * Turns text into values and back. The number readers rest on atoll, atof and strtoll, which stop
 * at the first character that doesn't fit and give 0 if none does, so a caller that must tell a
 * real 0 from bad text asks isNumber first. The vector readers share parseNumbers, which reports
 * when there are too few values.
 */
#include "engine/string_helper.h"
#include "engine/lib.h"
#include <sstream>

std::string vqStringHelper::toString(double value) {
    // The longest results, such as -1.23457e+308 with 13 characters, fit easily.
    char text[32];
    std::snprintf(text, sizeof text, "%g", value);
    return text;
}

// A string_view need not end in a zero byte, which atoll requires, hence the copy.
long long vqStringHelper::parseLongLong(std::string_view text) { return std::atoll(std::string(text).c_str()); }
float vqStringHelper::parseFloat(std::string_view text) { return float(std::atof(std::string(text).c_str())); }

bool vqStringHelper::parseBool(std::string_view text) {
    std::string lower(text);
    return vqLib::toLowerCase(lower) == "true";
}

bool vqStringHelper::isNumber(std::string_view text) {
    std::istringstream stream{std::string(text)};
    double value;
    // The peek refuses whatever follows the number: "12" passes, "12 " and "12abc" don't.
    return stream >> value && stream.peek() == std::char_traits<char>::eof();
}

bool vqStringHelper::parseNumbers(std::string_view text, std::span<float> numbers) {
    text = vqLib::trim(text);
    // "1,,2" fills two numbers with 1 and 2, and values beyond the span are ignored. On false the
    // earlier numbers have already been written.
    for (float& number : numbers) {
        // If only commas are left, the search gives npos; min turns that into the whole length,
        // and the text becomes empty.
        text.remove_prefix(std::min(text.find_first_not_of(','), text.size())); // a run of commas counts as one
        if (text.empty())
            return false;
        const size_t end = std::min(text.find(','), text.size());
        number = vqStringHelper::parseFloat(text.substr(0, end));
        text.remove_prefix(end);
    }
    return true;
}

CVector2<float> vqStringHelper::parseVector2f(std::string_view text, bool& ok) {
    std::array<float, 2> n;
    ok = parseNumbers(text, n);
    return ok ? CVector2<float>{n[0], n[1]} : CVector2<float>{};
}

CVector3 vqStringHelper::parseVector3f(std::string_view text, bool& ok) {
    std::array<float, 3> n;
    ok = parseNumbers(text, n);
    return ok ? CVector3{n[0], n[1], n[2]} : CVector3{};
}

vqColorF vqStringHelper::parseColorF(std::string_view text) {
    // Eight digits can exceed a 32-bit int, so 64 bits are read. "FF8000FF" gives red 1, green 128
    // / 255, blue 0 and alpha 1.
    const long long bits = std::strtoll(std::string(text).c_str(), nullptr, 16);
    const auto channel = [bits](int shift) { return float(bits >> shift & 255) / 255; };
    return {channel(24), channel(16), channel(8), channel(0)};
}

std::string vqStringHelper::trim(std::string_view text, std::string_view characters) {
    const size_t from = text.find_first_not_of(characters);
    return from == text.npos ? "" : std::string(text.substr(from, text.find_last_not_of(characters) - from + 1));
}

void vqStringHelper::toLowerCase(std::string& text) { vqLib::toLowerCase(text); }

void vqStringHelper::replaceAll(std::string& text, std::string_view search, std::string_view replacement) {
    // An empty search text is found at every position, so the loop below would not end as it
    // should.
    if (search.empty())
        return;
    // Goes on behind the inserted text, so replacing "a" by "aa" ends.
    for (size_t at = 0; (at = text.find(search, at)) != text.npos; at += replacement.size())
        text.replace(at, search.size(), replacement);
}

std::string vqStringHelper::replaceEnterCodeToLineFeed(std::string_view text) {
    std::string copy(text);
    std::replace(copy.begin(), copy.end(), '|', '\n');
    return copy;
}
