#include "canvas/background.h"
#include <atomic>
#include <condition_variable>
#include <deque>
#include <malloc.h>
#include <mutex>
#include <sys/mman.h>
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

#ifdef __SANITIZE_ADDRESS__
constexpr bool isUsualAllocator = false;
#else
constexpr bool isUsualAllocator = true;
#endif
constexpr uintptr_t spareBytes = 48 << 20, hugePage = 2 << 20;

// The block is free again at once; the kernel fills in its pages without changing what others write there meanwhile.
void touchSpare() {
    void* volatile block = std::malloc(spareBytes);
    const uintptr_t start = (reinterpret_cast<uintptr_t>(block) + hugePage - 1) / hugePage * hugePage;
    std::free(block);
    const uintptr_t length = spareBytes - hugePage;
    madvise(reinterpret_cast<void*>(start), length, MADV_HUGEPAGE);
    for (uintptr_t at = start; at < start + length; at += hugePage) // meanwhile nobody can map memory: so in pieces
        madvise(reinterpret_cast<void*>(at), hugePage, MADV_POPULATE_WRITE);
}
}

void run(Task task, Turn turn) {
    static Workers* workers = new Workers; // its threads wait for work until the program ends
    workers->add(std::move(task), turn);
}

void keepFreedMemory() {
    mallopt(M_ARENA_MAX, 1); // what one thread has freed serves all
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
}

void touchSpareMemory() {
    static std::atomic<int> asked = 0;
    if (!isUsualAllocator || asked++ > 0)
        return;
    run(
        [] {
            for (int seen = asked; seen > 0; seen = asked -= seen)
                touchSpare();
        },
        Turn::Last);
}
}
