// JSON values. Reading never fails: what is missing or of another kind is 0, "", false or empty. Of a value that
// nobody keeps, the parts are values of their own.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

class Json {
public:
    Json() = default; // null
    template<class T>
    requires std::is_integral_v<T> Json(T whole) {
        if constexpr (std::is_same_v<T, bool>)
            m_value = whole;
        else
            m_value = int64_t(whole);
    }
    Json(double real)
        : m_value(real) {}
    Json(std::string text)
        : m_value(std::move(text)) {}
    Json(std::string_view text)
        : m_value(std::string(text)) {}
    Json(const char* text)
        : m_value(std::string(text)) {}
    static Json array() { return Json(Items{}); }
    static Json object() { return Json(Members{}); }

    static std::optional<Json> parse(std::string_view text);
    std::string dump() const; // compact; members sorted by their bytes; broken UTF-8 becomes the replacement sign

    int64_t number() const; // a fraction is cut; true is no number
    double real() const;
    std::string text() const; // a number is no text
    bool flag() const;
    bool isFlag() const { return std::holds_alternative<bool>(m_value); }
    bool isWhole() const { return std::holds_alternative<int64_t>(m_value); }
    bool isNumber() const { return isWhole() || std::holds_alternative<double>(m_value); }
    bool isText() const { return std::holds_alternative<std::string>(m_value); }
    bool isArray() const { return std::holds_alternative<Items>(m_value); }
    bool isObject() const { return std::holds_alternative<Members>(m_value); }

    bool has(Name member) const;
    const Json& operator[](Name member) const&; // null when there is none
    Json operator[](Name member) &&;
    Json& set(Name member, Json value) &; // makes an object of this; answers *this
    Json set(Name member, Json value) &&;
    Json& push(Json value) &; // makes an array of this; answers *this
    Json push(Json value) &&;
    Json& at(Name member) &; // to be changed; makes an object of this, and null of one that is missing
    void erase(Name member);
    std::vector<int> numbers() const; // of the items

    using Items = std::vector<Json>;
    using Members = std::map<std::string, Json, std::less<>>;
    std::span<const Json> items() const&;
    Items items() &&;
    const Members& members() const&;
    Members members() &&;

private:
    explicit Json(Items items)
        : m_value(std::move(items)) {}
    explicit Json(Members members)
        : m_value(std::move(members)) {}
    std::variant<std::monostate, bool, int64_t, double, std::string, Items, Members> m_value;
};
}
