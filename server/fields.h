#pragma once
#include "gamedata/assets.h"
#include "gamedata/table.h"

namespace server {
// Thrown wherever a request turns out to be unsound. Nothing of it has happened then, and the game's listener hears
// "no".
struct Refusal {
    std::string reason;
};

// What the game sent. A member that is missing, of another kind or out of range refuses the request.
class Fields {
public:
    explicit Fields(const canvas::Json& object)
        : m_object(object) {}
    const canvas::Json& json() const { return m_object; }

    bool has(const char* key) const { return m_object.has(key); }
    int number(const char* key) const;
    // One that names a row of a sheet. No other number is believed: loops and sums build on an index.
    template<class Row> int index(const char* key, const gamedata::Table<Row>& sheet) const {
        return row(key, sheet).index;
    }
    template<class Row> const Row& row(const char* key, const gamedata::Table<Row>& sheet) const {
        const Row* found = sheet.getCommonGameDataByIndex(number(key));
        return found ? *found : throw Refusal{std::string(key) + " is in no row of its sheet"};
    }
    int amount(const char* key) const;         // not below 0
    int64_t longAmount(const char* key) const; // such ones travel as texts
    bool flag(const char* key) const;          // true and false, or 1 and 0
    std::string text(const char* key) const;
    struct Login {
        int type;
        std::string id;
    };
    Login login() const; // "login_type" and "login_id"
    std::vector<int> numbers(const char* key) const;
    std::vector<Fields> list(const char* key) const;
    vqGameResourceData assets(const char* key) const; // amounts by slot; those at the end may be missing

private:
    const canvas::Json& m_object;
};

int checkedSum(int64_t a, int64_t b); // refuses what the game couldn't hold
}
