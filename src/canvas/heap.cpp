#if defined(__GLIBC__) && !defined(__SANITIZE_ADDRESS__)
#include "canvas/heap.h"
#include "canvas/background.h"
#include <atomic>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace canvas::heap {
namespace {
constexpr uintptr_t spareBytes = 48 << 20, hugePage = 2 << 20;
constexpr uintptr_t keptBytes = 324 << 20; // so much of the heap serves all but the fullest moments

uintptr_t roundedDown(uintptr_t at, uintptr_t page) { return at / page * page; }
uintptr_t addressOf(void* memory) { return reinterpret_cast<uintptr_t>(memory); }
uintptr_t endOfKept() { return roundedDown(addressOf(sbrk(0)) - mallinfo2().arena + keptBytes, hugePage); }

// The block is free again at once; the kernel fills in its pages without changing what others write there meanwhile.
void touchFreeEnd() {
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

void keepFreed() {
    mallopt(M_ARENA_MAX, 1); // what one thread has freed serves all
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
}

void touchSpare() {
    static std::atomic<int> asked = 0;
    if (asked++ > 0)
        return;
    background::run(
        [] {
            for (int seen = asked; seen > 0; seen = asked -= seen)
                touchFreeEnd();
        },
        background::Turn::Last);
}

void giveBack() {
    const auto page = uintptr_t(getpagesize());
    const uintptr_t freeEnd = mallinfo2().keepcost;
    if (freeEnd <= page)
        return;
    void* volatile block = std::malloc(freeEnd - page); // ours while its pages go
    const uintptr_t start = std::max(roundedDown(addressOf(block) + page - 1, page), endOfKept());
    if (const uintptr_t end = roundedDown(addressOf(block) + freeEnd - page, page); block && start < end)
        madvise(reinterpret_cast<void*>(start), end - start, MADV_DONTNEED);
    std::free(block);
}
}
#else // another allocator
#include "canvas/heap.h"

namespace canvas::heap {
void keepFreed() {}
void touchSpare() {}
void giveBack() {}
}
#endif
