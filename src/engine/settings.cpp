/*
 * Keeps "name = value" pairs in one map, shared by threads under one lock. The first question or
 * set() reads the file; read() and take() expect the caller to hold the lock. A newly read file
 * overwrites the names it contains and leaves the others as they were.
 */
#include "engine/settings.h"
#include "canvas/files.h"
#include "engine/string_helper.h"
#include <mutex>

namespace engine::settings {
namespace {
std::mutex lock; // the map worker reads sheets too
std::map<std::string, std::string, std::less<>> values;
bool loaded = false;

void take(std::string_view file) {
    loaded = true;
    for (std::string_view rest = file; !rest.empty();) {
        auto line = rest.substr(0, rest.find('\n'));
        // The last line may lack its line break, and remove_prefix() must not go past the end.
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        // The first "=" divides, so a value may contain more of them.
        auto equals = line.find('=');
        if (line.starts_with('#') || equals == line.npos)
            continue;
        values.insert_or_assign(vqStringHelper::trim(line.substr(0, equals), " \t"),
                                vqStringHelper::trim(line.substr(equals + 1), " \t\r"));
    }
}

void read() {
    auto file = canvas::files::read("settings.ini");
    if (!file)
        file = canvas::files::read("res/settings.ini"); // before the search paths are set
    if (file)                                           // else asked again next time: the package may not be known yet
        take(*file);
}
}

std::string text(std::string_view name, std::string_view otherwise) {
    std::lock_guard guard(lock);
    if (!loaded)
        read();
    auto found = values.find(name);
    return found == values.end() ? std::string(otherwise) : found->second;
}

// A name with an empty value counts as missing. text() takes the lock, so this must not be called
// while holding it.
int number(std::string_view name, int otherwise) {
    auto value = text(name);
    return value.empty() ? otherwise : vqStringHelper::parseInt(value);
}

void set(std::string_view name, std::string_view value) {
    std::lock_guard guard(lock);
    if (!loaded) // else the file would undo it
        read();
    values.insert_or_assign(std::string(name), std::string(value));
}

bool loadInstead(const std::string& path) {
    // Read before locking, so other threads don't wait for the disk.
    const auto file = canvas::files::readWhole(path);
    std::lock_guard guard(lock);
    if (file)
        take(*file);
    return file.has_value();
}

// The inner block frees the lock before number() takes it again; std::mutex can't be locked twice
// by one thread.
void load() {
    {
        std::lock_guard guard(lock);
        read();
    }
    IS_SINGLE_MODE = number("single_mode");
    IS_ENGLISH_TEST_SERVER = number("english_test_server");
    IS_GOOGLE_FEATURE_VERSION = number("feature_version");
    IS_RARODEZO_TEST = number("internal_test");
}
}
