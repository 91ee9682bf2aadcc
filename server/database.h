// SQLite, as far as the books need it. Whatever fails throws NoBooks; a damaged file, its child Damaged.
#pragma once
#include "prelude.h"

struct sqlite3;

namespace server {
struct NoBooks : std::runtime_error { // no room on the disk, say: no fault of the request
    using runtime_error::runtime_error;
};
struct Damaged : NoBooks {
    using NoBooks::NoBooks;
};

class Database {
public:
    explicit Database(const std::string& file); // made when it is missing; a damaged one is left as it is

    using Value = std::variant<int64_t, std::string_view>;
    using Row = std::vector<std::string>;
    // One statement, with a value for each "?". It is a `const char*` so that nobody pastes a value into it.
    std::vector<Row> run(const char* statement, std::initializer_list<Value> values = {});
    std::optional<std::string> one(const char* statement, std::initializer_list<Value> values = {}); // the first cell

    void rollBack(); // the transaction that is open, if there is one

private:
    void check(int result) const;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_handle;
};

class Transaction { // without commit() nothing has happened
public:
    explicit Transaction(Database&);
    ~Transaction();
    void commit();

private:
    Database& m_database;
    bool m_isOpen = true;
};
}
