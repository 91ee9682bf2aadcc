#include "canvas/json.h"
#include "canvas/utf8.h"
#include <charconv>

namespace canvas {
namespace {

constexpr int deepest = 200; // values in values; a hostile text must not use up the stack

class Parser {
public:
    explicit Parser(std::string_view text)
        : m_text(text) {}

    std::optional<Json> all() {
        Json value;
        if (!parse(value, 0))
            return std::nullopt;
        skipBlanks();
        return m_text.empty() ? std::optional(std::move(value)) : std::nullopt;
    }

private:
    void skipBlanks() { m_text.remove_prefix(std::min(m_text.find_first_not_of(" \t\r\n"), m_text.size())); }
    bool take(std::string_view word) {
        if (!m_text.starts_with(word))
            return false;
        m_text.remove_prefix(word.size());
        return true;
    }

    bool parse(Json& value, int depth) {
        skipBlanks();
        if (m_text.empty() || depth > deepest)
            return false;
        switch (m_text[0]) {
        case '{': return parseObject(value = Json::object(), depth);
        case '[': return parseArray(value = Json::array(), depth);
        case '"': {
            std::string text;
            const bool sound = parseText(text);
            value = Json(std::move(text));
            return sound;
        }
        case 't': value = Json(true); return take("true");
        case 'f': value = Json(false); return take("false");
        case 'n': value = Json(); return take("null");
        default: return parseNumber(value);
        }
    }

    bool parseObject(Json& object, int depth) {
        take("{");
        skipBlanks();
        if (take("}"))
            return true;
        do {
            std::string name;
            Json member;
            skipBlanks();
            if (!parseText(name))
                return false;
            skipBlanks();
            if (!take(":") || !parse(member, depth + 1))
                return false;
            object.set(name, std::move(member));
            skipBlanks();
        } while (take(","));
        return take("}");
    }

    bool parseArray(Json& array, int depth) {
        take("[");
        skipBlanks();
        if (take("]"))
            return true;
        do {
            Json item;
            if (!parse(item, depth + 1))
                return false;
            array.push(std::move(item));
            skipBlanks();
        } while (take(","));
        return take("]");
    }

    bool parseNumber(Json& value) {
        const size_t length = std::min(m_text.find_first_not_of("+-.0123456789eE"), m_text.size());
        const char *from = m_text.data(), *to = from + length;
        if (length == 0 || *from == '+')
            return false;
        m_text.remove_prefix(length);
        int64_t whole = 0;
        if (const auto got = std::from_chars(from, to, whole); got.ptr == to && got.ec == std::errc()) {
            value = Json(whole);
            return true;
        }
        double real = 0; // also wholes that are too large
        const auto [end, error] = std::from_chars(from, to, real);
        value = Json(real);
        return end == to && error != std::errc::invalid_argument;
    }

    std::optional<char32_t> parseHex() {
        uint32_t code = 0;
        if (m_text.size() < 4 || std::from_chars(m_text.data(), m_text.data() + 4, code, 16).ptr != m_text.data() + 4)
            return std::nullopt;
        m_text.remove_prefix(4);
        return code;
    }

    bool parseText(std::string& text) {
        if (!take("\""))
            return false;
        while (true) {
            const size_t plain = m_text.find_first_of("\"\\");
            if (plain == std::string_view::npos)
                return false;
            text += m_text.substr(0, plain);
            m_text.remove_prefix(plain);
            if (take("\""))
                return true;
            if (m_text.size() < 2)
                return false;
            const char sign = m_text[1];
            m_text.remove_prefix(2);
            if (const char* known = std::strchr("\"\\/bfnrt", sign); sign && known)
                text += "\"\\/\b\f\n\r\t"[known - "\"\\/bfnrt"];
            else if (sign != 'u' || !parseSign(text))
                return false;
        }
    }

    bool parseSign(std::string& text) {
        auto code = parseHex();
        if (!code)
            return false;
        if (*code >= 0xD800 && *code < 0xDC00 && m_text.starts_with("\\u")) { // the first half of a large one
            const std::string_view back = m_text;
            m_text.remove_prefix(2);
            const auto second = parseHex();
            if (second && *second >= 0xDC00 && *second < 0xE000)
                code = 0x10000 + ((*code - 0xD800) << 10) + (*second - 0xDC00);
            else
                m_text = back;
        }
        text += toUtf8(*code >= 0xD800 && *code < 0xE000 ? 0xFFFD : *code);
        return true;
    }

    std::string_view m_text;
};

void writeText(std::string& out, std::string_view text) {
    out += '"';
    for (const char32_t sign : fromUtf8(text))
        switch (sign) {
        case '"': out += "\\\""; break;
        case '\\': out += "\\\\"; break;
        case '\n': out += "\\n"; break;
        case '\r': out += "\\r"; break;
        case '\t': out += "\\t"; break;
        default:
            if (sign >= 0x20) {
                sign < 0x80 ? void(out += char(sign)) : void(out += toUtf8(sign));
                break;
            }
            char escaped[8];
            std::snprintf(escaped, sizeof escaped, "\\u%04x", unsigned(sign));
            out += escaped;
        }
    out += '"';
}

void write(std::string& out, const Json& value) {
    if (value.isObject()) {
        out += '{';
        for (const auto& [name, member] : value.members()) {
            if (out.back() != '{')
                out += ',';
            writeText(out, name);
            out += ':';
            write(out, member);
        }
        out += '}';
    } else if (value.isArray()) {
        out += '[';
        for (const Json& item : value.items()) {
            if (&item != value.items().data())
                out += ',';
            write(out, item);
        }
        out += ']';
    } else if (value.isText())
        writeText(out, value.text());
    else if (value.isWhole())
        out += std::to_string(value.number());
    else if (value.isFlag())
        out += value.flag() ? "true" : "false";
    else if (value.isNumber() && std::isfinite(value.real())) {
        char digits[32];
        out.append(digits, std::to_chars(digits, digits + sizeof digits, value.real()).ptr);
    } else
        out += "null";
}
}

std::optional<Json> Json::parse(std::string_view text) { return Parser(text).all(); }

std::string Json::dump() const {
    std::string out;
    write(out, *this);
    return out;
}

int64_t Json::number() const {
    if (auto* whole = std::get_if<int64_t>(&m_value))
        return *whole;
    const double value = real();
    if (std::isnan(value))
        return 0;
    constexpr double end = 9223372036854775808.0;
    return value >= end ? INT64_MAX : value < -end ? INT64_MIN : int64_t(value);
}

double Json::real() const {
    if (auto* whole = std::get_if<int64_t>(&m_value))
        return double(*whole);
    auto* value = std::get_if<double>(&m_value);
    return value ? *value : 0;
}

std::string Json::text() const {
    auto* value = std::get_if<std::string>(&m_value);
    return value ? *value : "";
}

bool Json::flag() const {
    auto* value = std::get_if<bool>(&m_value);
    return value && *value;
}

bool Json::has(Name member) const { return members().contains(member); }

const Json& Json::operator[](Name member) const {
    static const Json nothing;
    const auto found = members().find(member);
    return found == members().end() ? nothing : found->second;
}

Json& Json::set(Name member, Json value) {
    if (!isObject())
        m_value = Members{};
    std::get<Members>(m_value).insert_or_assign(std::string(member), std::move(value));
    return *this;
}

Json& Json::push(Json value) {
    if (!isArray())
        m_value = Items{};
    std::get<Items>(m_value).push_back(std::move(value));
    return *this;
}

Json& Json::at(Name member) {
    if (!has(member))
        set(member, {});
    return std::get<Members>(m_value).find(member)->second;
}

void Json::erase(Name member) {
    if (auto* all = std::get_if<Members>(&m_value))
        all->erase(std::string(member));
}

std::vector<int> Json::numbers() const {
    std::vector<int> all;
    for (const Json& item : items())
        all.push_back(int(item.number()));
    return all;
}

std::span<const Json> Json::items() const {
    auto* all = std::get_if<Items>(&m_value);
    return all ? std::span<const Json>(*all) : std::span<const Json>();
}

const std::map<std::string, Json, std::less<>>& Json::members() const {
    static const Members none;
    auto* all = std::get_if<Members>(&m_value);
    return all ? *all : none;
}
}
