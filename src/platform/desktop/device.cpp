#include "platform/desktop/device.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "engine/engine_root.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "platform/desktop/message_box.h"
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

extern char** environ;

namespace platform {
namespace {

std::string country() { // "ko_KR.UTF-8" is KR
    const char* value = std::getenv("LANG");
    const std::string_view language = value ? value : "";
    return language.size() >= 5 && language[2] == '_' ? std::string(language.substr(3, 2)) : "US";
}

// Made up once for each player's folder.
std::string ownId() {
    const std::string path = canvas::files::writableFolder() + "device.id";
    if (auto known = canvas::files::readWhole(path); known && known->size() == 36)
        return *known;
    uint64_t state = canvas::app::seed();
    std::string id = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& sign : id)
        if (sign == 'x') {
            state = state * 6364136223846793005 + 1442695040888963407;
            sign = "0123456789abcdef"[state >> 60];
        }
    canvas::files::replaceSafely("device.id", id);
    return id;
}
}

Desktop::Desktop() {
    utsname system{};
    uname(&system);
    m_facts = {.id = ownId(),
               .name = "desktop",
               .model = std::string(system.sysname) + " " + system.machine,
               .uniqueId = {},
               .country = country(),
               .phoneNumber = {},
               .networkOperator = {},
               .sdkVersion = 0};
    m_facts.uniqueId = m_facts.id;
}

Desktop::~Desktop() = default;

int64_t Desktop::totalMemory() { return int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE); }
int64_t Desktop::freeMemory() { return int64_t(sysconf(_SC_AVPHYS_PAGES)) * sysconf(_SC_PAGESIZE); }

int Desktop::showMessageBox(const engine::MessageBox& box) {
    const int id = ++m_lastBox;
    m_boxes[id] = canvas::build<MessageBox>(box, [this, id](int button) {
        m_boxes.erase(id);
        vqEngineRoot::the().answerMessageBox(id, button);
    });
    m_boxes[id]->show();
    return id;
}

void Desktop::showToast(const std::string& text, int duration) {
    if (canvas::Scene* scene = canvas::app::scene())
        scene->add(canvas::build<Toast>(text, duration == 0 ? 2.f : 3.5f), boxHeight - 1);
}

void Desktop::openUrl(const std::string& url) {
    if (canvas::app::isHeadless())
        return;
    char program[] = "xdg-open";
    std::string address = url;
    char* words[] = {program, address.data(), nullptr};
    pid_t child;
    if (posix_spawnp(&child, program, nullptr, nullptr, words, environ) != 0)
        vqLogger::the().log(vqLogger::Error, "nothing here opens " + url);
    else
        std::thread([child] { waitpid(child, nullptr, 0); }).detach();
}

void Desktop::copyToClipboard(const std::string& text) { canvas::app::copyToClipboard(text); }

void Desktop::setVolume(float volume) {
    m_volume = std::clamp(volume, 0.f, 1.f); // the desktop's own mixer stays as it is
}

std::string Desktop::remoteValue(const std::string& key) { return engine::settings::text("remote." + key); }
}
