#include "server/fields.h"
#include "net/protocol.h"
#include <charconv>

using canvas::Json;

namespace server {
namespace {
void demand(bool isSound, const char* key) {
    if (!isSound)
        throw Refusal{std::string(key) + " is missing or unsound"};
}

int whole(const Json& value, const char* key, int least = INT32_MIN) {
    demand(value.isWhole() && value.number() >= least && value.number() <= INT32_MAX, key);
    return int(value.number());
}

std::span<const Json> itemsOf(const Json& object, const char* key) {
    demand(object[key].isArray(), key);
    return object[key].items();
}
}

int Fields::number(const char* key) const { return whole(m_object[key], key); }
int Fields::amount(const char* key) const { return whole(m_object[key], key, 0); }

int64_t Fields::longAmount(const char* key) const {
    const std::string digits = text(key);
    int64_t value = -1;
    const char* end = digits.data() + digits.size();
    demand(std::from_chars(digits.data(), end, value).ptr == end && value >= 0, key);
    return value;
}

bool Fields::flag(const char* key) const {
    if (m_object[key].isFlag())
        return m_object[key].flag();
    demand(amount(key) <= 1, key);
    return amount(key) == 1;
}

std::string Fields::text(const char* key) const {
    constexpr size_t longest = 4096; // some are kept, and everybody waits while a player's page is read
    std::string text = m_object[key].text();
    demand(m_object[key].isText() && text.size() <= longest, key);
    return text;
}

Fields::Login Fields::login() const {
    Login login{number("login_type"), text("login_id")};
    if (!net::isLoginType(login.type) || login.id.empty())
        throw Refusal{"there is no such login"};
    return login;
}

std::vector<int> Fields::numbers(const char* key) const {
    std::vector<int> all;
    for (const Json& item : itemsOf(m_object, key))
        all.push_back(whole(item, key));
    return all;
}

std::vector<Fields> Fields::list(const char* key) const {
    std::vector<Fields> all;
    for (const Json& item : itemsOf(m_object, key))
        all.emplace_back(item);
    return all;
}

vqGameResourceData Fields::assets(const char* key) const {
    for (const Json& item : itemsOf(m_object, key))
        whole(item, key, 0);
    vqGameResourceData amounts;
    demand(amounts.initFromJsonValue(m_object[key]), key);
    return amounts;
}

int checkedSum(int64_t a, int64_t b) {
    if (a + b > INT32_MAX)
        throw Refusal{"a sum is too large"};
    return int(a + b);
}
}
