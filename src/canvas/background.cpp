#include "canvas/background.h"
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace canvas::background {
namespace {

class Workers {
public:
    Workers() {
        const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 8u) - 1;
        for (unsigned i = 0; i < count; ++i)
            std::thread([this] { work(); }).detach();
    }

    void add(Task task, Turn turn) {
        const std::lock_guard guard(m_lock);
        m_tasks.insert(turn == Turn::Next ? m_tasks.begin() : m_tasks.end(), std::move(task));
        m_added.notify_one();
    }

private:
    [[noreturn]] void work() {
        for (;;)
            next()();
    }

    Task next() {
        std::unique_lock guard(m_lock);
        m_added.wait(guard, [this] { return !m_tasks.empty(); });
        Task task = std::move(m_tasks.front());
        m_tasks.pop_front();
        return task;
    }

    std::mutex m_lock;
    std::condition_variable m_added;
    std::deque<Task> m_tasks;
};
}

void run(Task task, Turn turn) {
    static Workers* workers = new Workers; // its threads wait for work until the program ends
    workers->add(std::move(task), turn);
}
}
