#include "server/books.h"
#include "gamedata/cipher.h"
#include "server/fields.h"

using canvas::Json;

namespace server {
namespace {
constexpr int64_t requestsKept = 1000, logRecordsKept = 10'000;

constexpr const char* tables[] = {
    "CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY AUTOINCREMENT, document TEXT NOT NULL)",
    "CREATE TABLE IF NOT EXISTS logins (type INTEGER, hash TEXT, player INTEGER NOT NULL, PRIMARY KEY (type, hash))",
    "CREATE TABLE IF NOT EXISTS sessions (player INTEGER PRIMARY KEY, hash TEXT NOT NULL UNIQUE)",
    // What requests were answered: "claim" is the id of one.
    "CREATE TABLE IF NOT EXISTS claims (id INTEGER PRIMARY KEY, player INTEGER, claim TEXT, answer TEXT NOT NULL, "
    "UNIQUE (player, claim))",
    "CREATE INDEX IF NOT EXISTS claims_by_age ON claims (player, id)",
    "CREATE TABLE IF NOT EXISTS log (id INTEGER PRIMARY KEY, record TEXT NOT NULL)",
};
// Everybody waits while one player is looked for among all. Only sound pages can be listed.
constexpr const char* lists[] = {
    "CREATE INDEX IF NOT EXISTS players_by_end ON players (document ->> '$.leaves_at')",
    "CREATE INDEX IF NOT EXISTS players_by_name ON players ((document ->> '$.account.nickname') COLLATE NOCASE)",
    "CREATE INDEX IF NOT EXISTS logins_by_player ON logins (player)",
    "CREATE INDEX IF NOT EXISTS scores_by_player ON scores (user)",
    "CREATE INDEX IF NOT EXISTS log_by_player ON log (record ->> '$.user_id')",
};

std::optional<UserId> asUser(const std::optional<std::string>& cell) {
    return cell ? std::optional<UserId>(std::stoll(*cell)) : std::nullopt;
}

Json asJson(const std::optional<std::string>& cell) {
    std::optional<Json> json = cell ? Json::parse(*cell) : std::nullopt;
    if (!json)
        throw std::runtime_error("a document is missing or damaged");
    return std::move(*json);
}
}

Books::Books(const std::string& file)
    : m_database(file) {
    Transaction transaction = begin();
    for (const char* table : tables)
        m_database.run(table);
    rankings().makeTables();
    transaction.commit();
    if (m_database.one("SELECT id FROM players WHERE NOT json_valid(document)"))
        throw Damaged("a player's page can't be read");
    for (const char* list : lists)
        m_database.run(list);
}

UserId Books::addPlayer() {
    return *asUser(m_database.one("INSERT INTO players (document) VALUES ('{}') RETURNING id"));
}

Json Books::player(UserId user) { return asJson(m_database.one("SELECT document FROM players WHERE id = ?", {user})); }

Json Books::face(UserId user) {
    return asJson(
        m_database.one("SELECT json_object('account', document -> '$.account', 'skins', document -> '$.skins')"
                       " FROM players WHERE id = ?",
                       {user}));
}

bool Books::keepPlayer(UserId user, const Json& document, size_t longest) {
    const std::string text = document.dump();
    if (text.size() > longest)
        throw Refusal{"the player has no room for more"};
    constexpr const char* update = "UPDATE players SET document = ?2 WHERE id = ?1 AND document != ?2 RETURNING id";
    return m_database.one(update, {user, text}).has_value();
}

bool Books::isNameInUse(std::string_view nickname) {
    constexpr const char* search = "SELECT id FROM players WHERE document ->> '$.account.nickname' = ? COLLATE NOCASE";
    return m_database.one(search, {nickname}).has_value();
}

void Books::remove(UserId user) {
    constexpr const char* removals[] = {"DELETE FROM players WHERE id = ?",
                                        "DELETE FROM logins WHERE player = ?",
                                        "DELETE FROM sessions WHERE player = ?",
                                        "DELETE FROM claims WHERE player = ?",
                                        "DELETE FROM scores WHERE user = CAST(? AS TEXT)",
                                        "DELETE FROM log WHERE record ->> '$.user_id' = ? || ''"};
    for (const char* removal : removals)
        m_database.run(removal, {user});
}

std::vector<UserId> Books::leavingPlayers(int64_t now) {
    constexpr int64_t hour = 3'600'000;
    std::vector<UserId> leaving;
    if (std::abs(now - m_leaversSeenAt) < hour)
        return leaving;
    m_leaversSeenAt = now;
    for (const Database::Row& row : m_database.run("SELECT id FROM players WHERE document ->> '$.leaves_at' > 0"))
        leaving.push_back(*asUser(row[0]));
    return leaving;
}

std::optional<UserId> Books::findLogin(int type, std::string_view id) {
    return asUser(m_database.one("SELECT player FROM logins WHERE type = ? AND hash = ?", {type, sha256(id)}));
}

void Books::addLogin(int type, std::string_view id, UserId user) {
    m_database.run("INSERT INTO logins VALUES (?, ?, ?)", {type, sha256(id), user});
}

std::string Books::openSession(UserId user) {
    std::string secret = randomSecret();
    m_database.run("REPLACE INTO sessions VALUES (?, ?)", {user, sha256(secret)});
    return secret;
}

std::optional<UserId> Books::findSession(std::string_view secret) {
    return asUser(m_database.one("SELECT player FROM sessions WHERE hash = ?", {sha256(secret)}));
}

std::optional<Json> Books::findAnswer(UserId user, std::string_view requestId) {
    const auto answer = m_database.one("SELECT answer FROM claims WHERE player = ? AND claim = ?", {user, requestId});
    return answer ? std::optional(asJson(answer)) : std::nullopt;
}

void Books::keepAnswer(UserId user, std::string_view requestId, const Json& answer) {
    m_database.run("UPDATE claims SET answer = '[]' WHERE id = (SELECT max(id) FROM claims WHERE player = ?)", {user});
    m_database.run("INSERT INTO claims (player, claim, answer) VALUES (?, ?, ?)", {user, requestId, answer.dump()});
    m_database.run("DELETE FROM claims WHERE player = ?1 AND id <= "
                   "(SELECT id FROM claims WHERE player = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2)",
                   {user, requestsKept});
}

void Books::keepLogRecord(const Json& record) {
    m_database.run("INSERT INTO log (record) VALUES (?)", {record.dump()});
    m_database.run("DELETE FROM log WHERE id <= last_insert_rowid() - ?", {logRecordsKept});
}
}
