// From the logos to the town: everything that the game needs is read here, one piece a step.
#pragma once
#include "framework/scenes/state.h"
#include "net/network.h"
#include <atomic>
#include <thread>

class vqLayerLogo;
class vqLayerPlayVideo;
namespace framework {
class AssetPatch;
class LoadingGauge;
struct PatchNews;
}

class vqStateLoading : public framework::State, public vqNetworkListener {
public:
    static canvas::Ptr<canvas::Scene> createScene(const std::string& name = "st_loading") {
        return framework::makeScene<vqStateLoading>(name);
    }
    bool init();
    void update(float dt) override;
    void endSelectLogin(); // the player chose an account
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;
    bool offersToRepeat() override;

private:
    enum Phase {
        Logos = 0,
        Title = 1,
        Resources = 2,
        Town = 3,
        Patch = 4,
        Terms = 5,
        NoNetwork = 6,
        ServerLogin = 7,
        ServerInfo = 8,
        UserId = 9,
        Access = 10,
        Intro = 11,
        FadeIn = 12,
        SelectLogin = 13
    };
    void setLoadingPhase(Phase phase);

    void endLogos();
    void showIntro();
    void showTitle();
    void enterTitle();
    void startReading(); // after new files, if the game looks for them
    void initGame();
    void showLoadingBar();
    void updateLoadingBar();
    bool loadResource(); // true: everything is there
    void loadGameMapInThread();
    bool isMapBuilt();
    void enterTown();
    float secondsLeftOfTitle() const;
    void enterGame(); // all is read and agreed to
    void goGame();    // the title fades over the town

    // New files, in loading_patch.cpp
    void checkPatchUpdate();
    void hear(const framework::PatchNews& news);
    void askForPatch();
    void failPatchFile();
    void patchFinished();

    // A server's part, in loading_login.cpp
    void startServerLogin();
    void endServerLogin();
    void requestUserId();
    void requestAccess();
    void request(net::Request, const canvas::Json& parameters = canvas::Json::object());
    void endAccess();
    void offerToRepeat(Phase failed);
    void askForNetwork();
    void checkNetworkConnection();
    void tellMaintenance();

    Phase m_phase = Logos;
    size_t m_list = 0;                  // the next resource list
    int m_request = -1;                 // the one that the phase waits for
    std::optional<Phase> m_failedPhase; // of the login
    float m_patchPercent = 0;
    bool m_maintenanceTold = false;
    int64_t m_titleSince = 0;
    canvas::Weak<canvas::Node> m_title;
    canvas::Weak<vqLayerLogo> m_logo;
    canvas::Weak<vqLayerPlayVideo> m_intro;
    canvas::Weak<framework::LoadingGauge> m_gauge;
    canvas::Weak<framework::AssetPatch> m_patch;
    std::atomic<bool> m_mapBuilt = false;
    std::jthread m_mapWorker; // ends before the rest of this
};

std::string patchFolder(); // where new files land
