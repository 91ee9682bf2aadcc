#include "canvas/pilot.h"
#include "canvas/http.h"
#include "canvas/machine.h"
#include "canvas/menu.h"
#include "canvas/text.h"
#include "canvas/window.h"
#include <filesystem>
#include <unistd.h>

namespace canvas {
namespace {

constexpr int64_t firstMs = 1'700'000'000'000; // a Tuesday evening in November
constexpr int mostMsForReplies = 60'000;

// In drawing order, the last drawn first.
template<class Visit> bool fromTop(Node& node, const Visit& visit) {
    if (!node.visible())
        return false;
    const auto children = node.children();
    size_t i = children.size();
    for (; i > 0 && children[i - 1]->z() >= 0; --i)
        if (fromTop(*children[i - 1], visit))
            return true;
    if (visit(node))
        return true;
    for (; i > 0; --i)
        if (fromTop(*children[i - 1], visit))
            return true;
    return false;
}
}

Options Pilot::headless(Vec2 window) {
    Options options;
    options.window = window;
    options.headless = true;
    options.seed = 1;
    options.startMs = firstMs;
    return options;
}

Pilot::Pilot(std::function<Ptr<Scene>()> first, Options options) {
    if (options.writable.empty()) {
        std::error_code missing; // TMPDIR may name a folder that isn't there
        const auto temporary = std::filesystem::temp_directory_path(missing);
        std::string folder = (missing ? "/tmp" : temporary) / "lumo-run-XXXXXX";
        if (mkdtemp(folder.data()))
            m_ownFolder = options.writable = folder;
    }
    const bool seen = options.headless || window::open(options.title, options.window, window::Place::Screen);
    Machine::the().piloted = true;
    Machine::the().begin(options, seen ? first : nullptr);
    Machine::the().quitting = !seen;
}

Pilot::~Pilot() {
    Machine::the().end();
    Machine::the().piloted = false;
    window::close();
    std::error_code ignored;
    if (!m_ownFolder.empty())
        std::filesystem::remove_all(m_ownFolder, ignored);
}

void Pilot::steps(int n) {
    Machine& machine = Machine::the();
    while (n-- > 0 && !ended()) {
        if (m_frame) {
            m_frame();
            continue;
        }
        if (!machine.options.headless)
            window::pump();
        awaitReplies(mostMsForReplies);
        machine.step();
        if (!machine.options.headless)
            window::showInTime();
    }
}

bool Pilot::until(const std::function<bool()>& done, int mostSteps) {
    for (; !done(); steps(1))
        if (mostSteps-- <= 0 || ended())
            return false;
    return true;
}

void Pilot::down(Vec2 at, int finger) { Machine::the().touch(Machine::Act::Down, finger, m_at[finger] = at); }
void Pilot::move(Vec2 at, int finger) { Machine::the().touch(Machine::Act::Move, finger, m_at[finger] = at); }
void Pilot::up(int finger) { Machine::the().touch(Machine::Act::Up, finger, m_at[finger]); }

void Pilot::tap(Vec2 at) {
    down(at);
    steps(1);
    up();
    steps(1);
}

void Pilot::drag(Vec2 from, Vec2 to, int count) {
    down(from);
    steps(1);
    for (int i = 1; i <= count; ++i) {
        move(from + (to - from) * (float(i) / float(count)));
        steps(1);
    }
    up();
    steps(1);
}

void Pilot::wheel(float amount) {
    Machine::the().turnWheel(amount, m_at[0]);
    steps(1);
}

void Pilot::key(int code) {
    Machine::the().releaseKey(code);
    steps(1);
}

void Pilot::type(std::string_view text) {
    Machine::the().type(std::string(text));
    steps(1);
}

bool Pilot::press(int number) {
    Vec2 at;
    const bool found = app::scene() && fromTop(*app::scene(), [&](Node& node) {
                           auto* button = dynamic_cast<Button*>(&node);
                           auto* menu = button ? dynamic_cast<Menu*>(button->parent()) : nullptr;
                           if (!menu || button->z() != number)
                               return false;
                           at = button->toWorld(button->size() * 0.5f);
                           return menu->hit(at) == button;
                       });
    if (found)
        tap(at);
    return found;
}

Node* Pilot::showing(std::string_view text) {
    Node *whole = nullptr, *part = nullptr;
    if (app::scene())
        fromTop(*app::scene(), [&](Node& node) {
            const auto* label = dynamic_cast<Text*>(&node);
            const auto* runs = dynamic_cast<RunText*>(&node);
            if ((!label && !runs) || node.opacity() == 0)
                return false;
            const std::string shown = label ? label->text() : runs->text();
            if (shown == text)
                whole = &node;
            else if (!part && shown.find(text) != std::string::npos)
                part = &node;
            return whole != nullptr;
        });
    return whole ? whole : part;
}

bool Pilot::shot(const std::string& png) {
    return (window::isOpen() || window::open("lumo", app::window(), window::Place::OffScreen)) && window::shot(png);
}

void Pilot::setClock(int64_t ms) {
    Machine& machine = Machine::the();
    machine.options.startMs += ms - machine.nowMs();
}

size_t Pilot::liveNodes() const { return Counted::alive(); }
bool Pilot::ended() const { return Machine::the().quitting; }
int Pilot::exitCode() const { return Machine::the().exitCode; }
}
