// Takes what is posted and answers it, one request at a time and each in one transaction. Knows nothing of sockets.
#pragma once
#include "net/wire.h"
#include "server/books.h"
#include "server/deaths.h"
#include <mutex>

namespace server {
struct Post {
    std::string body;
    std::string session{}; // the secret in the address
    std::string time{};    // the header of a run with a clock of its own
};

struct Reply {
    enum Status { Fine = 200, BadRequest = 400, Failed = 500, CannotWrite = net::cannotWrite } status;
    std::string body{};
};

class Desk {
public:
    enum Clock { RealClock, TestClock }; // the latter shows the time of the newest post that had one
    Desk(const std::string& database, Clock);
    void setAddress(std::string address) { m_address = std::move(address); }

    Reply takeRequest(const Post&);
    Reply takeLogRecord(const Post&);
    void close(); // after the request that is being answered; later ones fail

private:
    template<class Work> Reply inTurn(const Post&, const Work&);
    canvas::Json answer(const canvas::Json& envelope, std::string_view session);
    int64_t now() const;

    std::mutex m_turn;
    std::optional<Books> m_books;
    Deaths m_deaths;
    std::string m_address;
    std::optional<int64_t> m_testTime;
};
}
