// The requests that change something, on the disk until they are answered. Whatever ends the game, the next login sends
// them again: none is lost, and their ids see to it that none counts twice.
#pragma once
#include "net/protocol.h"
#include <fstream>

namespace net {
struct KeptRequest {
    std::string userId, id;
    Request request{};
    canvas::Json parameters;
    std::vector<int> refusedOn{}; // days on which the server answered others, and not this one
};

class Outbox {
public:
    void add(const KeptRequest&); // at once, but without waiting for the disk: a killed game leaves it there
    void settle(const std::string& id);
    void refuse(std::string_view deal, int day);            // on the third day all of the deal is dropped
    std::vector<KeptRequest> of(const std::string& userId); // in their order

    static constexpr const char* file = "out.vq";

private:
    void load();
    void take(const std::optional<canvas::Json>& line);
    void write(const canvas::Json& line);

    std::vector<KeptRequest> m_open;
    bool m_isLoaded = false;
    std::ofstream m_file;
};
}
