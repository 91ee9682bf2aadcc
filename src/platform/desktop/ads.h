#pragma once
#include "platform/ads.h"
#include "platform/back_end.h"

namespace platform {

class Desk;

// The setting `ads`: ask (the player decides), watch, leave (both at once, without a picture), none (none is ready).
class DesktopAds final : public Ads {
public:
    explicit DesktopAds(Desk& desk)
        : m_desk(desk) {
        g_isAdOpen = false;
    }
    bool load(Kind, const std::string&) override;
    bool canShow(Kind, const std::string&) override;
    bool show(Kind, const std::string&) override;
    bool isVungleReady() override { return false; }

private:
    void playVideo(const std::string& mode);
    void showPage(const std::string& mode);
    Desk& m_desk;
};
}
