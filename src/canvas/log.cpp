#include "canvas/log.h"
#include <mutex>

namespace canvas {
namespace {
std::mutex lock;
std::function<void(std::string_view)> receiver;
}

void reportError(std::string_view line) {
    std::function<void(std::string_view)> to;
    {
        std::lock_guard guard(lock);
        to = receiver;
    }
    if (to)
        to(line);
    else
        std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
}

void onError(std::function<void(std::string_view)> to) {
    std::lock_guard guard(lock);
    receiver = std::move(to);
}
}
