// Makes a pilot's frames as the game's own loop does, times each, and tells a line for each screen.
// Included once in a program: it stands between the game and the renderer, to tell their times apart.
#pragma once
#include "canvas/http.h"
#include "canvas/machine.h"
#include "canvas/window.h"
#include <GLES2/gl2.h>
#include <chrono>
#include <dlfcn.h>
#include <fstream>
#include <thread>
#include <unistd.h>

namespace limit { // in ms
constexpr double mostFrames = 16.7, ownWork = 2, anyFrame = 50, loadingFrame = 100;
}

inline double msOn(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

inline long residentMb() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * sysconf(_SC_PAGESIZE) >> 20;
}

// Software GL does a part of its work on the thread that calls it. That is not ours; any call that isn't here is.
inline thread_local double msInRenderer = 0;
#define RENDERER_CALL(name, parameters, arguments)                                                                     \
    extern "C" void name parameters {                                                                                  \
        static const auto real = reinterpret_cast<decltype(&name)>(dlsym(RTLD_NEXT, #name));                           \
        const double start = msOn(CLOCK_THREAD_CPUTIME_ID);                                                            \
        real arguments;                                                                                                \
        msInRenderer += msOn(CLOCK_THREAD_CPUTIME_ID) - start;                                                         \
    }
RENDERER_CALL(glClear, (GLbitfield what), (what))
RENDERER_CALL(glBufferData, (GLenum to, GLsizeiptr size, const void* data, GLenum use), (to, size, data, use))
RENDERER_CALL(glDrawElements, (GLenum mode, GLsizei count, GLenum type, const void* at), (mode, count, type, at))

class FrameMeter {
public:
    struct Page {                   // what covers the screen while the game loads
        const char* name = nullptr; // null: nothing does
        double mostMs = 0;
    };
    struct Screen {
        std::string name;
        bool keepsTime = false; // else frames follow each other at once, which is never easier
    };

    // `ownLimit` is asked after each frame: how long this one may take, if it has a limit of its own.
    FrameMeter(std::function<Page()> page, std::function<double()> ownLimit)
        : m_page(std::move(page))
        , m_ownLimit(std::move(ownLimit)) {}

    void frame() {
        const Page before = m_page();
        Frame made = makeFrame();
        const Page page = m_page().name ? m_page() : before;
        made.most = std::max(page.name ? limit::loadingFrame : limit::anyFrame, m_ownLimit());
        (page.name ? m_loading : m_frames).push_back(made);
        if (tellsSlowFrames && made.whole > limit::mostFrames)
            std::printf("    %s: %.0f ms, %.0f ours, at %.4f,%.4f\n", page.name ? page.name : m_screen.name.c_str(),
                        made.whole, made.ours, made.start / 1000, (made.start + made.whole) / 1000);
        if (page.name || m_screen.keepsTime)
            std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(1000.0 / 60 - made.whole));
        if (page.name && !m_page().name)
            tellPage(page);
    }

    void begin(Screen screen) { // without a name, nothing is told of it
        if (!m_frames.empty() && !m_screen.name.empty() && !isSilent)
            tellScreen();
        m_frames.clear();
        m_screen = std::move(screen);
    }

    static void tellHeading() {
        std::printf("%-32s %6s %7s  %-9s %-9s %-11s %s\n", "ms; ! marks a miss", "frames", "median", "99 of 100",
                    "our work", "longest", " ours  which  threads draws  MB");
        std::printf("%-32s %6s %7s  %-9s %-9s %-11s\n", "", "", "", "< 16.7", "< 2", "/ its limit");
    }
    const char* mark(bool isMet) { return misses += !isMet, isMet ? " " : "!"; }

    bool isSilent = false, tellsSlowFrames = false;
    int misses = 0;

private:
    struct Frame {
        double start, whole, ours, allThreads;
        int drawCalls;
        double most = 0;
    };
    using Frames = std::vector<Frame>;

    static Frame makeFrame() {
        const double start = msOn(CLOCK_MONOTONIC), thread = msOn(CLOCK_THREAD_CPUTIME_ID),
                     process = msOn(CLOCK_PROCESS_CPUTIME_ID);
        msInRenderer = 0;
        canvas::window::pump();
        canvas::awaitReplies(0); // those that are there; a game does not wait for its server
        canvas::Machine::the().step();
        canvas::window::draw();
        const double ours = msOn(CLOCK_THREAD_CPUTIME_ID) - thread - msInRenderer;
        canvas::window::present();
        glFinish(); // until the last pixel stands
        return {start, msOn(CLOCK_MONOTONIC) - start, ours, msOn(CLOCK_PROCESS_CPUTIME_ID) - process,
                canvas::window::drawCalls()};
    }

    template<class T> static T below(Frames frames, T Frame::*what, size_t percent) { // so many are no larger
        std::ranges::sort(frames, {}, what);
        return frames[(frames.size() * percent + 99) / 100 - 1].*what;
    }

    void tellLongest(const Frames& frames) { // for its limit
        const auto longest =
            std::ranges::max_element(frames, {}, [](const Frame& one) { return one.whole / one.most; });
        std::printf("%4.0f%s/ %-4.0f %5.1f  #%-4zu %6.1f %4d %4ld", longest->whole,
                    mark(longest->whole <= longest->most), longest->most, longest->ours,
                    size_t(longest - frames.begin()), below(frames, &Frame::allThreads, 50),
                    below(frames, &Frame::drawCalls, 50), residentMb());
    }

    void tellScreen() {
        const double most = below(m_frames, &Frame::whole, 99), ours = below(m_frames, &Frame::ours, 50);
        std::printf("%-32s %6zu %7.1f  %6.1f%s   %5.2f%s    ", m_screen.name.c_str(), m_frames.size(),
                    below(m_frames, &Frame::whole, 50), most, mark(most < limit::mostFrames), ours,
                    mark(ours < limit::ownWork));
        tellLongest(m_frames);
        std::printf("\n");
    }

    void tellPage(Page page) {
        const Frames frames = std::exchange(m_loading, {});
        if (isSilent)
            return;
        const double took = frames.back().start + frames.back().whole - frames.front().start;
        std::printf("  %-30s %6zu  takes %5.0f%s/ %-4.0f          ", page.name, frames.size(), took,
                    mark(took <= page.mostMs), page.mostMs);
        tellLongest(frames);
        std::printf("\n");
    }

    std::function<Page()> m_page;
    std::function<double()> m_ownLimit;
    Screen m_screen;
    Frames m_frames, m_loading;
};
