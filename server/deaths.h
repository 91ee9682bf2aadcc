// Remembers at which requests the server died. The game sends a request until it is answered, so one that kills the
// server each time would lock its player out for ever: from the third time on it fails, and the game puts it aside.
#pragma once
#include "prelude.h"
#include <fstream>
#include <set>

namespace server {
class Deaths {
public:
    explicit Deaths(const std::string& file);

    class Risk { // while the request is answered
    public:
        Risk(Deaths&, std::string_view requestId);
        ~Risk();

    private:
        Deaths& m_deaths;
    };

private:
    void writeLast(const std::string& line);

    std::multiset<std::string> m_requests; // hashes of their ids
    std::ofstream m_file;                  // a line for each, and for the one that is being answered
    std::streamoff m_end;
};
}
