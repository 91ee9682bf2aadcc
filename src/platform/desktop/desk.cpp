#include "platform/desktop/desk.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "gamedata/cipher.h"
#include "platform/desktop/overlay.h"

namespace platform {

Desk::Desk() = default;
Desk::~Desk() = default;

void Desk::open(canvas::Ptr<Overlay> overlay) {
    std::erase_if(m_overlays, [](const auto& one) { return !one->isOpen(); });
    overlay->show();
    m_overlays.push_back(std::move(overlay));
}

void Desk::later(canvas::Task task, int steps) {
    if (steps > 0)
        canvas::app::post(this, [=, this] { later(task, steps - 1); });
    else
        task();
}

std::string ownId(const std::string& file) {
    using namespace canvas::files;
    if (auto known = readWhole(writableFolder() + file); known && !known->empty())
        return *known;
    const std::string id = randomSecret();
    replaceSafely(file, id, Readers::Owner);
    return id;
}
}
