#include "canvas/app.h"
#include "canvas/files.h"
#include "canvas/machine.h"
#include "canvas/window.h"
#include <chrono>
#include <thread>

namespace canvas::app {
namespace {
float measuredRate = 0;
}

int run(Options options, const std::function<Ptr<Scene>()>& first) {
    using Clock = std::chrono::steady_clock;
    Machine& machine = Machine::the();
    if (!window::open(options.title, options.window, window::Place::Screen))
        return 1;
    options.window = window::sizeForScene();
    machine.begin(options, first);
    window::setIcon(files::read(options.icon).value_or(""));
    const auto seconds = [](auto d) { return std::chrono::duration<float>(d).count(); };
    float due = stepSeconds; // the first picture shows the first step
    auto last = Clock::now();
    while (!machine.quitting) {
        window::pump();
        const float frame = 1.f / float(machine.picturesPerSecond);
        for (int caughtUp = 0; due >= stepSeconds * 0.9f && !machine.quitting; due -= stepSeconds)
            if (window::hidden() || ++caughtUp > 5) {
                due = 0; // too late to catch up: the rest is dropped
                break;
            } else
                machine.step();
        if (!window::hidden()) {
            window::draw();
            window::present();
        }
        // A display without a rhythm of its own would keep one core busy.
        if (const float spent = seconds(Clock::now() - last); spent < frame * 0.9f)
            std::this_thread::sleep_for(std::chrono::duration<float>(frame * 0.95f - spent));
        const auto now = Clock::now();
        const float passed = seconds(now - last);
        last = now;
        due += passed;
        measuredRate += (1 / std::max(passed, 1e-4f) - measuredRate) * 0.05f;
    }
    const int code = machine.exitCode;
    machine.end();
    window::close();
    return code;
}

void quit(int code) {
    Machine::the().exitCode = code;
    Machine::the().quitting = true;
}
Vec2 window() { return Machine::the().options.window; }
bool followWindow() {
    if (isPiloted() || !window::isOpen())
        return false;
    const Vec2 now = window::sizeForScene();
    return std::exchange(Machine::the().options.window, now) != now;
}
Scene* scene() { return Machine::the().scene(); }
void show(Ptr<Scene> next) { Machine::the().show(std::move(next)); }
void post(Task task) { Machine::the().post(std::move(task)); }
void post(Weak<Counted> owner, Task task) {
    Machine::the().post([owner = std::move(owner), task = std::move(task)] {
        if (owner)
            task();
    });
}
int64_t nowMs() { return Machine::the().nowMs(); }
uint64_t seed() {
    const uint64_t chosen = Machine::the().options.seed;
    return chosen ? chosen : uint64_t(std::chrono::steady_clock::now().time_since_epoch().count());
}
float timeScale() { return Machine::the().timeScale; }
void setTimeScale(float scale) { Machine::the().timeScale = scale; }
void setPicturesPerSecond(int pictures) { Machine::the().picturesPerSecond = std::max(1, pictures); }
void onBackground(Task task) { Machine::the().background = std::move(task); }
void onForeground(Task task) { Machine::the().foreground = std::move(task); }
void onEnd(Task task) { Machine::the().ending = std::move(task); }
bool isPiloted() { return Machine::the().piloted; }
void showStatistics(bool on) { Machine::the().statistics = on; }
bool isHeadless() { return Machine::the().options.headless; }
bool statisticsShown() { return Machine::the().statistics; }
float framesPerSecond() { return measuredRate; }
std::string language() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name);
            value && std::strlen(value) >= 2 && value[0] != 'C' && value[0] != 'P')
            return std::string(value, 2);
    return "en";
}
}
