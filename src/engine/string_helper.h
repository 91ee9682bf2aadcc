// How cells of sheets and values of lists are read and written. Nothing here fails: what can't be read is 0 or empty.
#pragma once
#include "engine/types.h"

class vqStringHelper {
public:
    template<class T>
    requires std::is_integral_v<T>
    static std::string toString(T value) {
        if constexpr (std::is_same_v<T, bool>)
            return value ? "true" : "false";
        else
            return std::to_string(value);
    }
    static std::string toString(double value); // six digits at most: 0.5, 100, 1.23457e+06

    static int parseInt(std::string_view text) { return int(parseLongLong(text)); }    // "12abc" is 12
    static long parseLong(std::string_view text) { return long(parseLongLong(text)); } // spare
    static long long parseLongLong(std::string_view text);
    static float parseFloat(std::string_view text);
    static bool parseBool(std::string_view text);
    static bool isNumber(std::string_view text); // blanks may stand before it, nothing behind it
    static CVector2<float> parseVector2f(std::string_view text, bool& ok);
    static CVector3 parseVector3f(std::string_view text, bool& ok); // spare
    // Between commas; false when there are fewer.
    static bool parseNumbers(std::string_view text, std::span<float> numbers);
    static vqColorF parseColorF(std::string_view text); // RRGGBBAA: of fewer digits the first ones are missing

    static std::string trim(std::string_view text, std::string_view characters);
    static void toLowerCase(std::string& text);
    static std::string getLimitString(std::string_view text, size_t bytes) { // spare
        return std::string(text.substr(0, bytes));
    }
    static void replaceAll(std::string& text, std::string_view search, std::string_view replacement);
    static std::string replaceEnterCodeToLineFeed(std::string_view text);       // "|" is the line break of sheets
    static bool stringEndWith(std::string_view text, std::string_view suffix) { // spare
        return text.ends_with(suffix);
    }
};
