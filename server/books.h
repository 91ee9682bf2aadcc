// All that the server keeps. Login ids and the secrets of sessions come here in the clear, and are kept as hashes.
#pragma once
#include "canvas/json.h"
#include "server/rankings.h"

namespace server {
using UserId = int64_t; // from 1

constexpr size_t longestDocument = 1 << 18; // each request reads it; after all levels one has some 25 KB

class Books {
public:
    explicit Books(const std::string& file);
    Transaction begin() { return Transaction(m_database); }

    // A player is one JSON document, to which each feature adds its members.
    UserId addPlayer(); // with an empty one
    canvas::Json player(UserId);
    canvas::Json face(UserId); // of his members only those that others see: a ranking shows a hundred players
    bool keepPlayer(UserId, const canvas::Json&, size_t longest = longestDocument); // false: it is as it was
    bool isNameInUse(std::string_view nickname);                                    // A and a are one letter here
    void remove(UserId);                                                            // with all that is kept of him

    // Whose document has "leaves_at". Each login asks, and there may be thousands: within an hour there is nobody new.
    std::vector<UserId> leavingPlayers(int64_t now);

    std::optional<UserId> findLogin(int type, std::string_view id);
    void addLogin(int type, std::string_view id, UserId);

    std::string openSession(UserId); // answers its secret; the player's older one ends
    std::optional<UserId> findSession(std::string_view secret);

    // What a request with this id was answered. Of a player's older ones only the ids are kept, and an answer
    // without entries is found.
    std::optional<canvas::Json> findAnswer(UserId, std::string_view requestId);
    void keepAnswer(UserId, std::string_view requestId, const canvas::Json& answer);

    void keepLogRecord(const canvas::Json&); // the oldest make room

    Rankings rankings() { return Rankings(m_database); }

private:
    Database m_database;
    int64_t m_leaversSeenAt = 0; // in ms
};
}
