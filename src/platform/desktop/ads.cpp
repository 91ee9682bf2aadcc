#include "platform/desktop/ads.h"
#include "engine/settings.h"
#include "platform/ads.h"
#include "platform/desktop/desk.h"
#include "platform/desktop/reward_video.h"
#include "platform/desktop/sheets.h"

namespace platform {
namespace {
bool isOurs(Ads::Kind kind) { return kind == Ads::RewardVideo || kind == Ads::Interstitial; }
std::string chosenMode() { return engine::settings::text("ads", "ask"); }
}

bool DesktopAds::load(Kind kind, const std::string&) {
    if (isOurs(kind))
        m_desk.journal.note(kind == RewardVideo ? "rewardLoadRequest" : "interstitialLoadRequest");
    return isOurs(kind);
}

bool DesktopAds::canShow(Kind kind, const std::string&) { return isOurs(kind) && chosenMode() != "none"; }

bool DesktopAds::show(Kind kind, const std::string&) {
    if (!isOurs(kind))
        return false;
    m_desk.journal.note(kind == RewardVideo ? "showRewardBanner" : "showInterstitial");
    if (!std::exchange(g_isAdOpen, true))
        kind == RewardVideo ? playVideo(chosenMode()) : showPage(chosenMode());
    return true;
}

void DesktopAds::playVideo(const std::string& mode) {
    const auto completed = [] { tell(&vqAdxListener::OnAdxRewardVideoCompleted, "reward", 1); };
    const auto closed = [] {
        g_isAdOpen = false;
        tell(&vqAdxListener::OnAdxRewardVideoClosed);
    };
    if (mode == "ask")
        return m_desk.open(canvas::build<platform::RewardVideo>(m_desk, completed, closed));
    m_desk.later([=] { // one that isn't there closes too, or its window would wait for ever
        if (mode == "watch")
            completed();
        closed();
    });
}

void DesktopAds::showPage(const std::string& mode) {
    if (mode == "none") {
        g_isAdOpen = false;
        return;
    }
    const auto dismissed = [](bool = false) {
        g_isAdOpen = false;
        tell(&vqAdxListener::OnAdxInterstitialClosed);
    };
    m_desk.later([=, this] {
        tell(&vqAdxListener::OnAdxInterstitialClosed); // that it is shown has no notice of its own
        mode == "ask" ? m_desk.open(sheets::interstitial(dismissed)) : dismissed();
    });
}
}
