#include "engine/measuring.h"
#include "canvas/app.h"
#include "devtools/game_log.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include <thread>

namespace {
const std::thread::id firstThread = std::this_thread::get_id();

// Into the log, and `shown` into the one on the screen. Neither has a lock: a worker's marks wait for the game thread.
void mark(std::string logged, std::string shown) {
    canvas::Task write = [=] {
        if (auto logger = vqLogger::ifAny())
            logger->log(vqLogger::Info, logged);
        if (auto log = vqGameLog::ifAny(); log && !shown.empty())
            log->addLog(shown);
    };
    std::this_thread::get_id() == firstThread ? write() : canvas::app::post(std::move(write));
}
}

void checkMemory(std::string_view tag) {
    static int64_t last = 0;
    auto free = vqLib::getFreeMemory();
    auto line = canvas::formatText("*%s mem = %.1fM, gap=%.1f", {tag, free / 1048576.f, (free - last) / 1048576.f});
    mark(line, line);
    last = free;
}

void checkElapsed(const std::string& name, int depth) {
    thread_local std::map<std::string, int64_t> running;
    std::string indent(std::max(depth, 0), ' ');
    auto now = vqLib::getTimeMilliSec();
    if (auto [start, first] = running.try_emplace(name, now); first)
        mark(indent + "[[" + name + " ss", "");
    else {
        auto gap = canvas::formatText("gap=%0.3f", {(now - start->second) * 0.001f});
        mark(indent + "]]" + name + " ee " + gap, name + " " + gap);
        running.erase(start);
    }
}
