#include "platform/desktop/desk.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "gamedata/cipher.h"
#include "platform/desktop/overlay.h"
#include <sstream>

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

static std::string soundId(const std::string& text) { // "": it is damaged, or there is none
    std::istringstream words(text);
    std::string id, check;
    words >> id >> check;
    constexpr size_t length = 32;
    const bool isSound = check.empty() ? id.size() == length : check == sha256(id); // the first ones had no check
    return isSound ? id : "";
}

std::string ownId(const std::string& file) {
    using namespace canvas::files;
    const std::string copy = file + ".old";
    std::string id;
    for (const std::string& name : {file, copy})
        if (id.empty())
            id = soundId(readWhole(writableFolder() + name).value_or(""));
    if (id.empty())
        id = randomSecret();
    const std::string text = id + "\n" + sha256(id) + "\n";
    for (const std::string& name : {file, copy})
        if (readWhole(writableFolder() + name) != text)
            replaceSafely(name, text, Readers::Owner);
    return id;
}
}
