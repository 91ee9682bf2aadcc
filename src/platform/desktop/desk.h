#pragma once
#include "canvas/node.h"
#include "platform/desktop/journal.h"

namespace platform {

class Overlay;

// What the desktop's services share: the screen above the game, time that no scene owns, and the journal.
class Desk : public canvas::Counted {
public:
    Desk();
    ~Desk() override;

    void open(canvas::Ptr<Overlay>);             // and keep it until it closes
    void later(canvas::Task, int steps = pause); // in a later step, whatever becomes of the scene

    Journal journal;

private:
    static constexpr int pause = 6; // a device takes a moment
    std::vector<canvas::Ptr<Overlay>> m_overlays;
};

// Made up by the system's random source when it is first asked for, and kept in a file that only its owner reads. A
// guest's account hangs on it, so there is a copy for the day when the file is damaged.
std::string ownId(const std::string& file);
}
