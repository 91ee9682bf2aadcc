// The books on the disk, and beside them a copy from the last start, for the day when they are damaged.
#pragma once
#include "server/desk.h"

namespace server {
struct OpenDesk {
    std::unique_ptr<Desk> desk;
    bool hasOlderBooks = false; // the newest were damaged: they stand aside, as "….damaged"
};
OpenDesk openDesk(const std::string& database, Desk::Clock);
}
