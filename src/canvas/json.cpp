#include "canvas/json.h"
#include "canvas/utf8.h"
#include <charconv>
#include <nlohmann/json.hpp>

namespace canvas {
namespace {

constexpr size_t deepest = 200; // values in values; a hostile text must not use up the stack

// Builds the value from what the library's parser reports. An answer of false ends the reading.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    Json whole;

    bool null() override { return add({}); }
    bool boolean(bool value) override { return add(value); }
    bool number_integer(int64_t value) override { return add(value); }
    bool number_unsigned(uint64_t value) override {
        return add(value <= INT64_MAX ? Json(value) : Json(double(value)));
    }
    bool number_float(double value, const std::string&) override { return add(value); }
    bool string(std::string& text) override { return add(std::move(text)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return open(Json::object()); }
    bool key(std::string& name) override {
        m_open.back().name = std::move(name);
        return true;
    }
    bool end_object() override { return close(); }
    bool start_array(size_t) override { return open(Json::array()); }
    bool end_array() override { return close(); }
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception&) override { return false; }

private:
    struct Open {
        Json value;
        std::string name; // of the member that comes next
    };

    bool add(Json value) {
        if (m_open.empty())
            whole = std::move(value);
        else if (Open& around = m_open.back(); around.value.isObject())
            around.value.set(around.name, std::move(value));
        else
            around.value.push(std::move(value));
        return m_open.size() <= deepest;
    }
    bool open(Json empty) {
        m_open.push_back({std::move(empty), {}});
        return m_open.size() <= deepest + 1;
    }
    bool close() {
        Json done = std::move(m_open.back().value);
        m_open.pop_back();
        return add(std::move(done));
    }

    std::vector<Open> m_open;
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

std::optional<Json> Json::parse(std::string_view text) {
    Builder builder;
    const bool sound =
        text.find('\0') == text.npos && nlohmann::json::sax_parse(text, &builder); // it would stop at a zero
    return sound ? std::optional(std::move(builder.whole)) : std::nullopt;
}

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

const Json& Json::operator[](Name member) const& {
    static const Json nothing;
    const auto found = members().find(member);
    return found == members().end() ? nothing : found->second;
}

Json Json::operator[](Name member) && { return has(member) ? std::move(at(member)) : Json(); }

Json& Json::set(Name member, Json value) & {
    if (!isObject())
        m_value = Members{};
    std::get<Members>(m_value).insert_or_assign(std::string(member), std::move(value));
    return *this;
}

Json& Json::push(Json value) & {
    if (!isArray())
        m_value = Items{};
    std::get<Items>(m_value).push_back(std::move(value));
    return *this;
}

// Not inline: GCC 12 would take the parts of the variant that a move leaves alone for uninitialised ones.
Json Json::set(Name member, Json value) && { return std::move(set(member, std::move(value))); }
Json Json::push(Json value) && { return std::move(push(std::move(value))); }

Json& Json::at(Name member) & {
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

std::span<const Json> Json::items() const& {
    auto* all = std::get_if<Items>(&m_value);
    return all ? std::span<const Json>(*all) : std::span<const Json>();
}

const Json::Members& Json::members() const& {
    static const Members none;
    auto* all = std::get_if<Members>(&m_value);
    return all ? *all : none;
}

Json::Items Json::items() && {
    auto* all = std::get_if<Items>(&m_value);
    return all ? std::move(*all) : Items();
}

Json::Members Json::members() && {
    auto* all = std::get_if<Members>(&m_value);
    return all ? std::move(*all) : Members();
}
}
