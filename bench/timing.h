// How long something takes, and how that is told.
#pragma once
#include "canvas/geometry.h"

// By this thread or by all, in ms; a busy machine doesn't change it much.
inline double worked(const canvas::Task& work, clockid_t who = CLOCK_THREAD_CPUTIME_ID) {
    const auto now = [who] {
        timespec time{};
        clock_gettime(who, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

inline void tell(const char* what, std::vector<double> all) {
    std::ranges::sort(all);
    std::printf("%-34s median %.3f ms, 99 of 100 below %.3f, worst %.3f\n", what, all[all.size() / 2],
                all[all.size() * 99 / 100], all.back());
}
