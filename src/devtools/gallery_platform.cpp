// The gallery's page of the desktop's stand-ins: a button for each sheet, and what the game would hear of it.
#include "devtools/gallery.h"
#include "platform/ads.h"
#include "platform/community.h"
#include "platform/desktop/look.h"
#include "platform/game_service.h"
#include "platform/store.h"

namespace devtools {
using namespace canvas;
using namespace platform::look;
namespace {

class PlatformPage : public Node,
                     vqAdxListener,
                     vqPurchaseListener,
                     vqGameCenterListener,
                     cafe::CafeListener,
                     cafe::NaverIdLoginListener {
public:
    bool init();

private:
    using Words = const std::string&;
    void OnAdxRewardVideoCompleted(Words, double) override { hear("video completed"); }
    void OnAdxRewardVideoClosed() override { hear("video closed"); }
    void OnAdxInterstitialClosed() override { hear("interstitial closed"); }
    void purchaseSuccess(Words product) override { hear("paid: " + product); }
    void purchaseFail(Words product) override { hear("not paid: " + product); }
    void processGameCenterAuth(int result) override { hear(result == SignedIn ? "signed in" : "not signed in"); }
    void onCafeSdkStarted() override { hear("community started"); }
    void onCafeSdkStopped() override { hear("community stopped"); }
    void onNaverIdLoginResult(bool ok, int, Words) override { hear(ok ? "logged in" : "not logged in"); }

    void hear(Words what);
    std::vector<std::string> m_heard;
    Text* m_lines = nullptr;
};

bool PlatformPage::init() {
    platform::Store::setListener(this);
    cafe::CafeSdk::setCafeListener(this);
    const std::pair<const char*, Task> sheets[] = {{"Reward video", [this] { vqAdx_showRewardBanner(this); }},
                                                   {"Interstitial", [this] { vqAdx_showInterstitial(this); }},
                                                   {"Payment", [] { platform::Store::the().pay("lumo.sample"); }},
                                                   {"Game service", [this] { gcLogin(nullptr, this); }},
                                                   {"Achievements", gcShowAchievement},
                                                   {"Community ID", [this] { cafe::NaverIdLogin::requestLogin(this); }},
                                                   {"Community home", cafe::CafeSdk::startHome},
                                                   {"Community article", [] { cafe::CafeSdk::startArticle(12); }}};
    constexpr Vec2 size{520, 90};
    constexpr float top = 900, pitch = 108;
    Menu* menu = put(*this, build<Menu>(), {420, top}, {0, 0});
    int number = 0;
    for (const auto& [name, open] : sheets) {
        Ptr<Node> face = board(size, blue.face);
        put(*face, line(name, 38, size.x, white), size * 0.5f);
        put(*menu, build<Button>(face, nullptr, nullptr, [open = open](Button&) { open(); }),
            {0, -pitch * float(number++)});
    }
    m_lines = put(*this, line("", 38, size.x, brown), {860, top + size.y / 2}, {0, 1});
    hear("The game hears:");
    return true;
}

void PlatformPage::hear(Words what) {
    constexpr size_t mostLines = 16;
    if (m_heard.size() == mostLines)
        m_heard.erase(m_heard.begin() + 1);
    m_heard.push_back(what);
    std::string all;
    for (Words one : m_heard)
        all += one + "\n";
    m_lines->setText(all);
}

const GalleryPage page{"Platform", [](Node& page) {
                           startGame();
                           page.add(build<PlatformPage>())->setScale(scaleOfWindow());
                       }};
}
}
