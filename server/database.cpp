#include "server/database.h"
#include <sqlite3.h>

namespace server {
Database::Database(const std::string& file)
    : m_handle(nullptr, sqlite3_close) {
    sqlite3* handle = nullptr;
    const int result = sqlite3_open(file.c_str(), &handle);
    m_handle.reset(handle);
    check(result);
    sqlite3_db_config(handle, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr); // nothing is written before it is sound
    if (one("PRAGMA quick_check(1)") != "ok")
        throw Damaged("it is damaged");
    sqlite3_db_config(handle, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
    run("PRAGMA journal_mode = WAL");
    run("PRAGMA synchronous = NORMAL"); // a commit outlives the process; a loss of power may take the last ones, whole
}

std::vector<Database::Row> Database::run(const char* statement, std::initializer_list<Value> values) {
    sqlite3_stmt* prepared = nullptr;
    check(sqlite3_prepare_v2(m_handle.get(), statement, -1, &prepared, nullptr));
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(prepared, sqlite3_finalize);
    int place = 0;
    for (const Value& value : values)
        if (const auto* text = std::get_if<std::string_view>(&value))
            check(sqlite3_bind_text(prepared, ++place, text->data(), int(text->size()), SQLITE_STATIC));
        else
            check(sqlite3_bind_int64(prepared, ++place, std::get<int64_t>(value)));

    std::vector<Row> rows;
    int result;
    while ((result = sqlite3_step(prepared)) == SQLITE_ROW) {
        Row& row = rows.emplace_back();
        for (int column = 0; column < sqlite3_column_count(prepared); ++column) {
            const auto* cell = reinterpret_cast<const char*>(sqlite3_column_text(prepared, column));
            row.emplace_back(cell ? cell : "");
        }
    }
    check(result);
    return rows;
}

std::optional<std::string> Database::one(const char* statement, std::initializer_list<Value> values) {
    std::vector<Row> rows = run(statement, values);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows[0][0]));
}

void Database::rollBack() {
    if (!sqlite3_get_autocommit(m_handle.get())) // after some failures it is done already
        run("ROLLBACK");
}

void Database::check(int result) const {
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB)
        throw Damaged(sqlite3_errmsg(m_handle.get()));
    if (result != SQLITE_OK && result != SQLITE_DONE)
        throw NoBooks(sqlite3_errmsg(m_handle.get()));
}

Transaction::Transaction(Database& database)
    : m_database(database) {
    database.rollBack(); // what the one before couldn't: it may have had no memory left
    database.run("BEGIN");
}

Transaction::~Transaction() {
    try {
        if (m_isOpen)
            m_database.rollBack();
    } catch (const std::exception&) { // the next one tries again
    }
}

void Transaction::commit() {
    m_database.run("COMMIT");
    m_isOpen = false;
}
}
