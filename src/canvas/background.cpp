#include "canvas/background.h"
#include <atomic>
#include <condition_variable>
#include <deque>
#include <malloc.h>
#include <mutex>
#include <sys/mman.h>
#include <thread>
#include <unistd.h>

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
constexpr uintptr_t keptBytes = 324 << 20; // so much of the heap serves all but the fullest moments

uintptr_t roundedDown(uintptr_t at, uintptr_t page) { return at / page * page; }
uintptr_t addressOf(void* memory) { return reinterpret_cast<uintptr_t>(memory); }
uintptr_t endOfKept() { return roundedDown(addressOf(sbrk(0)) - mallinfo2().arena + keptBytes, hugePage); }

// The block is free again at once; the kernel fills in its pages without changing what others write there meanwhile.
void touchSpare() {
    void* volatile block = std::malloc(spareBytes);
    const uintptr_t start = roundedDown(addressOf(block) + hugePage - 1, hugePage);
    std::free(block);
    const uintptr_t end = std::min(start + spareBytes - hugePage, endOfKept());
    if (start < end)
        madvise(reinterpret_cast<void*>(start), end - start, MADV_HUGEPAGE);
    for (uintptr_t at = start; at < end; at += hugePage) // meanwhile nobody can map memory: so in pieces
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

void giveBackMemory() {
    const auto page = uintptr_t(getpagesize());
    const uintptr_t freeEnd = isUsualAllocator ? mallinfo2().keepcost : 0;
    if (freeEnd <= page)
        return;
    void* volatile block = std::malloc(freeEnd - page); // ours while its pages go
    const uintptr_t start = std::max(roundedDown(addressOf(block) + page - 1, page), endOfKept());
    if (const uintptr_t end = roundedDown(addressOf(block) + freeEnd - page, page); block && start < end)
        madvise(reinterpret_cast<void*>(start), end - start, MADV_DONTNEED);
    std::free(block);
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
