#include "server/program/shelf.h"
#include <filesystem>
#include <iostream>

namespace server {
namespace {
namespace fs = std::filesystem;

std::string copyOf(const std::string& database) { return database + ".old"; }

void setAside(const std::string& database) {
    for (const char* part : {"", "-wal", "-shm"}) // they belong together
        if (fs::exists(database + part))
            fs::rename(database + part, database + ".damaged" + part);
}
}

void keepCopy(const std::string& database) {
    if (!fs::exists(database)) // who only tried something has thrown it away with its folder
        return;
    const std::string copy = copyOf(database), fresh = copy + ".new";
    std::error_code ignored;
    fs::remove(fresh, ignored);
    try {
        Database(database).run("VACUUM INTO ?", {fresh});
        fs::rename(fresh, copy);
    } catch (const std::runtime_error& error) { // the older copy stays
        std::cerr << "lumo-server: there is no new copy of the books: " << error.what() << "\n";
        fs::remove(fresh, ignored);
    }
}

OpenDesk openDesk(const std::string& database, Desk::Clock clock) {
    const std::string copy = copyOf(database);
    OpenDesk open;
    try {
        open.desk = std::make_unique<Desk>(database, clock);
    } catch (const Damaged& damage) {
        if (!fs::exists(copy))
            throw;
        std::cerr << "lumo-server: " << database << ": " << damage.what() << ". Its copy takes its place\n";
        setAside(database);
        fs::copy_file(copy, database);
        open = {std::make_unique<Desk>(database, clock), true};
    }
    keepCopy(database);
    return open;
}
}
