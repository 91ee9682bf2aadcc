#include "canvas/ref.h"

namespace canvas {
namespace {
size_t aliveCount = 0;
int callDepth = 0;
std::vector<Ptr<Counted>> departed = [] {
    std::vector<Ptr<Counted>> none;
    none.reserve(256); // so that leaving asks for no memory
    return none;
}();
}

Counted::Counted() { ++aliveCount; }

Counted::~Counted() {
    --aliveCount;
    if (!m_link)
        return;
    m_link->object = nullptr;
    if (--m_link->uses == 0)
        delete m_link;
}

size_t Counted::alive() { return aliveCount; }

void Counted::die() {
    m_owners = standing;
    m_dying = true;
    if (m_link)
        m_link->object = nullptr;
    delete this;
}

WeakLink* Counted::link() {
    if (m_dying)
        return nullptr;
    if (!m_link)
        m_link = new WeakLink{this, 1};
    return m_link;
}

Call::Call() { ++callDepth; }

Call::~Call() {
    if (callDepth == 1)
        // Destructors may let more objects go; those line up behind.
        for (size_t i = 0; i < departed.size(); ++i) {
            Ptr<Counted> last = std::move(departed[i]);
            last = nullptr;
        }
    if (--callDepth == 0)
        departed.clear();
}

void Call::outlive(Ptr<Counted> object) {
    if (callDepth > 0 && object)
        departed.push_back(std::move(object));
}
}
