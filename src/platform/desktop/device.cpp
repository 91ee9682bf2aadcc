#include "platform/desktop/device.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "canvas/http.h"
#include "engine/engine_root.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "platform/desktop/ads.h"
#include "platform/desktop/analytics.h"
#include "platform/desktop/community.h"
#include "platform/desktop/desk.h"
#include "platform/desktop/game_service.h"
#include "platform/desktop/message_box.h"
#include "platform/desktop/store.h"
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

std::string model() {
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.machine;
}

std::string bodyOf(canvas::HttpReply reply) { return reply.ok ? std::move(reply.body) : ""; }
}

struct Desktop::Services {
    Desk desk;
    DesktopAds ads{desk};
    DesktopStore store{desk};
    DesktopAnalytics analytics{desk.journal};
    DesktopGameService gameService{desk};
    DesktopCommunity community{desk};
};

Desktop::Desktop()
    : m_services(std::make_unique<Services>()) {
    vqEngineRoot::setVersion(engine::settings::text("version"));
    vqEngineRoot::setVersionString(engine::settings::text("version_string"));
}

Desktop::~Desktop() = default;

Ads& Desktop::ads() { return m_services->ads; }
Store& Desktop::store() { return m_services->store; }
Analytics& Desktop::analytics() { return m_services->analytics; }
GameService& Desktop::gameService() { return m_services->gameService; }
Community& Desktop::community() { return m_services->community; }

std::string Desktop::fact(Fact fact) {
    switch (fact) {
    case Fact::Id:
    case Fact::UniqueId: return m_id.empty() ? m_id = ownId("device.id") : m_id;
    case Fact::Name: return "desktop";
    case Fact::Model: return model();
    case Fact::Country: return country();
    default: return "";
    }
}

int64_t Desktop::totalMemory() { return int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGESIZE); }
int64_t Desktop::freeMemory() { return int64_t(sysconf(_SC_AVPHYS_PAGES)) * sysconf(_SC_PAGESIZE); }
bool Desktop::hasPackagedFile(const std::string& path) { return canvas::files::exists(path); }

int Desktop::showMessageBox(const engine::MessageBox& box) {
    const int id = ++m_lastBox;
    m_services->desk.open(
        canvas::build<MessageBox>(box, [id](int button) { vqEngineRoot::the().answerMessageBox(id, button); }));
    return id;
}

void Desktop::showToast(const std::string& text, int duration) {
    m_services->desk.open(canvas::build<Toast>(text, duration == 0 ? 2.f : 3.5f));
}

void Desktop::openUrl(const std::string& url) {
    if (canvas::app::isHeadless())
        return;
    char program[] = "xdg-open";
    std::string address = url;
    char* words[] = {program, address.data(), nullptr};
    pid_t child;
    if (posix_spawnp(&child, program, nullptr, nullptr, words, environ) != 0)
        vqLogger::the().log(vqLogger::Error, "nothing here opens " + url.substr(0, url.find('?')));
    else
        std::thread([child] { waitpid(child, nullptr, 0); }).detach();
}

void Desktop::copyToClipboard(const std::string& text) { canvas::app::copyToClipboard(text); }

void Desktop::setVolume(float volume) {
    m_volume = std::clamp(volume, 0.f, 1.f); // the desktop's own mixer stays as it is
}

std::string Desktop::httpGet(const std::string& url, bool) { return bodyOf(canvas::fetchNow(url)); }
std::string Desktop::httpPost(const std::string& url, const std::string& body, bool) {
    return bodyOf(canvas::fetchNow(url, body));
}

bool Desktop::download(const std::string& url, const std::string& file) {
    const canvas::HttpReply reply = canvas::fetchNow(url);
    return reply.ok && canvas::files::replaceSafely(canvas::files::writableFolder() + file, reply.body);
}

std::string Desktop::remoteValue(const std::string& key) { return engine::settings::text("remote." + key); }
}
