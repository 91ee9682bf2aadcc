#include "framework/scenes/state_loading.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "engine/bgm.h"
#include "engine/engine_root.h"
#include "engine/language.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/measuring.h"
#include "engine/resource_manager.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "engine/sprite_manager.h"
#include "framework/app_end.h"
#include "framework/boosts.h"
#include "framework/game.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/kit/screen_fade.h"
#include "framework/scenes/layer_logo.h"
#include "framework/scenes/leaving_title.h"
#include "framework/scenes/loading_gauge.h"
#include "framework/scenes/state_game.h"
#include "framework/tutorial.h"
#include "gamedata/string_table.h"
#include "maps/map_data.h"
#include "net/hosts.h"
#include "net/login_manager.h"
#include "net/own_server.h"
#include "net/requests.h"
#include "net/server_settings.h"
#include "platform/analytics.h"
#include "platform/community.h"
#include "progress/dates.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "story/cinema_mode.h"
#include "story/layer_play_video.h"
#include "ui/account/window_confirm_terms.h"
#include "ui/account/window_select_login.h"

using namespace canvas;

namespace {
constexpr std::array resourceLists = {"sound_res", "chapter_res", "movie_res", "map_res"};
constexpr float townsLead = 0.25f; // seconds that it stands behind the title, while its pictures are decoded

bool isPatching() { return !IS_ENGLISH_TEST_SERVER && engine::settings::number("patching", 1); }

// What was downloaded stands before what was packed, and the player's language before all. Without patching nobody
// keeps the downloads up to date, and old ones would hide newer packed files.
void findFiles() {
    const std::string down = patchFolder();
    std::vector<std::string> roots{down, "", "down/"}, paths{down, "down/", "res/"};
    for (const char* folder : {"spine_data/", "spine_ui/", "spine_fx/", "spine_block/", "map_fx/"})
        for (const std::string& place : {down, std::string("down/"), std::string("res/")})
            paths.push_back(place + folder);
    if (!isPatching())
        for (auto* places : {&roots, &paths})
            std::erase_if(*places, [&](const std::string& path) { return path.starts_with(down); });
    engine::setLanguageRoots(std::move(roots));
    files::setSearchPaths(std::move(paths));
}

std::string gameName() { return engine::inLanguage("main/Logo_0.png"); }
}

std::string patchFolder() { return files::writableFolder() + "marro_down/"; }

bool vqStateLoading::init() {
    State::init();
    g_appStartTime = vqLib::getTimeMilliSec();
    initAppDefaultConfiguration();
    initServerConfiguration();
    initAppSizeInfo();
    vqEngineRoot::the().initFirebaseRemoteConfig();
    vqEngineRoot::the().updateFirebaseRemoveConfigValue();
    vqPopupWindowManager::the().clearAllPopup(); // of the scene before, after a restart
    vqTutorial::the().abandon();
    vqSave::the().loadConfig();
    vqSave::the().loadLoginData();
    findFiles();
    textures::dropUnused();
    vqStringManager::the().init();
    vqResourceManager::the().loadResourceFile("main_res.xml");
    vqGame::the().initShowDebugInfo(this, framework::debugHeight);
    trackFunnel("First_login101");
    m_logo = add(build<vqLayerLogo>());
    after(0.5f, [] { // while nothing moves; then the title is there at once
        textures::preload("main/main_0.png");
        textures::preload(gameName());
    });
    setLoadingPhase(Logos);
    vqGame::the().initNaverCafe();
    vqGame::the().initSocialLogin();
    updateEachStep();
    return true;
}

void vqStateLoading::setLoadingPhase(Phase phase) {
    vqLogger::the().log(vqLogger::Info, "vqStateLoading::setLoadingPhase %d", int(phase));
    m_phase = phase;
    switch (phase) {
    case Title: enterTitle(); break;
    case Resources: app::post(this, [this] { initGame(); }); break;
    case Town: enterTown(); break;
    case Patch: checkPatchUpdate(); break;
    case Terms:
        trackFunnel("First_login103");
        openWindow<vqWindowConfirmTerms>(this, true);
        break;
    case NoNetwork: askForNetwork(); break;
    case ServerLogin: startServerLogin(); break;
    case ServerInfo: request(net::Request::ServerInfo); break;
    case UserId: requestUserId(); break;
    case Access: requestAccess(); break;
    case Intro: showIntro(); break;
    case FadeIn:
        showTitle();
        add(build<vqLayerScreenFade>(), framework::fadeHeight)->initLayer(false, 1.5f, [this] {
            setLoadingPhase(Title);
        });
        break;
    case SelectLogin:
        trackFunnel("First_login104");
        openWindow<vqWindowSelectLogin>(this);
        break;
    default: break;
    }
}

void vqStateLoading::update(float) {
    if (g_nextExitGame)
        return exitGame();
    if (g_isServerChecking)
        return tellMaintenance();
    switch (m_phase) {
    case Logos:
        if (m_logo->isEndLogo() && net::isServerThere())
            endLogos();
        break;
    case Intro:
        if (m_intro->isEnd()) {
            m_intro->leave();
            setLoadingPhase(FadeIn);
        }
        break;
    case Resources:
        if (loadResource()) {
            vqBGM::the().play("sound/BGM_GoingToWork.mp3");
            vqLoginManager::the().login({net::GuestLogin, vqEngineRoot::the().getUUID()});
            enterGame();
        }
        break;
    case Terms:
        if (player().isCheckedPrivacyPolice)
            enterGame();
        break;
    default: break;
    }
}

// --- what the player sees meanwhile ---

void vqStateLoading::endLogos() {
    vqSave::the().initGame();
    vqSave::the().loadGame();
    const bool seen = std::exchange(player().isSeeIntro, true);
    setLoadingPhase(seen ? Title : Intro);
}

void vqStateLoading::showIntro() {
    m_logo->leave();
    trackFunnel("First_login102");
    m_intro = add(build<vqLayerPlayVideo>());
    m_intro->initLayer(story::openingFilm(), "", true);
}

void vqStateLoading::showTitle() {
    if (m_title)
        return;
    checkMemory("vqStateLoading::initShowTitle() ss");
    m_title = add(build<Node>(), 0);
    m_titleSince = app::nowMs();
    const Vec2 window = app::window();
    if (Ptr<vqVwSprite> back = vqSpriteManager::the().makeVwsprite("main/main_0")) {
        back->Node::setAnchor({0.5f, 0.5f});
        back->setScale(std::max(window.x / back->size().x, window.y / back->size().y));
        back->setPosition(window * 0.5f);
        m_title->add(std::move(back), 0);
    }
    Picture* name = m_title->add(Picture::load(gameName()), 1);
    name->setScale(getGameUiScale());
    name->setAnchor({0.5f, 0});
    name->setPosition({window.x / 2, 151 * getGameUiScale()});
    checkMemory("vqStateLoading::initShowTitle() ee");
    trackFunnel("User_Title");
    trackFunnel("First_login01");
}

void vqStateLoading::enterTitle() {
    showTitle();
    if (m_logo)
        m_logo->leave();
    if (vqEngineRoot::the().getNetworkStatus() == 0)
        return setLoadingPhase(NoNetwork);
    startReading();
}

void vqStateLoading::startReading() {
    trackFunnel(isPatching() ? "Path_1" : "Path_2");
    setLoadingPhase(isPatching() ? Patch : Resources);
}

void vqStateLoading::showLoadingBar() {
    if (!m_gauge)
        m_gauge = add(build<framework::LoadingGauge>(), 2);
    updateLoadingBar();
}

void vqStateLoading::updateLoadingBar() {
    const vqStringManager& texts = vqStringManager::the();
    const int all = int(resourceLists.size()), done = int(m_list);
    if (m_gauge && m_phase == Patch)
        m_gauge->show(texts.format("msg_105", int(m_patchPercent)), m_patchPercent);
    else if (m_gauge)
        m_gauge->show(texts.format("msg_104", done, all), float(done * 100 / all));
}

// --- what is read ---

void vqStateLoading::initGame() {
    vqGame::the().init();
    vqGame::the().initShader();
    IS_ENERGY_CELL_ON = !IS_SINGLE_MODE; // only a server runs the boosts that they are for
    if (IS_SINGLE_MODE) {                // again: a new game takes its first hearts and coins from the sheets
        vqSave& save = vqSave::the();
        const bool seen = player().isSeeIntro;
        save.initGame();
        save.loadGame();
        player().isSeeIntro = seen;
        story::giveWhatWasMissed();
    }
    showLoadingBar();
}

bool vqStateLoading::loadResource() {
    if (m_list == resourceLists.size())
        return isMapBuilt();
    const std::string list = resourceLists[m_list++];
    vqResourceManager::the().loadResourceFile(list + ".xml");
    checkMemory("load resource " + list);
    updateLoadingBar();
    if (m_list == 2)
        loadGameMapInThread();
    if (m_list == resourceLists.size() - 1)
        trackGameEvent("connection", VENDOR_ID_STRING, vqEngineRoot::the().getCountryCode());
    return false;
}

bool vqStateLoading::isMapBuilt() {
    if (app::isHeadless() && m_mapWorker.joinable())
        m_mapWorker.join(); // such runs count steps, not seconds, and are to repeat exactly
    return m_mapBuilt;
}

void vqStateLoading::loadGameMapInThread() {
    m_mapBuilt = false;
    m_mapWorker = std::jthread([this] {
        vqSave::the().loadGameMap();
        vqSave::the().getMapDataRef().mergeLayers();
        m_mapBuilt = true;
    });
}

void vqStateLoading::enterGame() {
    if (!player().isCheckedPrivacyPolice)
        return setLoadingPhase(Terms);
    if (net::OwnServer* own = net::OwnServer::ifAny(); own && own->tellsOfOlderBooks())
        vqEngineRoot::the().addMessageBox(textOf("msg_information"), textOf("msg_save_damaged"), textOf("msg_ok"));
    if (!IS_SINGLE_MODE)
        return setLoadingPhase(ServerLogin);
    initHNDateData(0, "");
    setLoadingPhase(Town);
}

void vqStateLoading::enterTown() {
    if (!IS_SINGLE_MODE) {
        story::giveWhatWasMissed();
        if (!player().decoLevelMap.empty())
            loadGameMapInThread(); // again: only the login has told how the town is decorated
    }
    after(std::max(secondsLeftOfTitle() - townsLead, 0.f), [this] { goGame(); });
}

float vqStateLoading::secondsLeftOfTitle() const {
    constexpr float least = 0.8f; // a title that only flashes up looks like a fault
    return std::clamp(least - float(app::nowMs() - m_titleSince) / 1000, 0.f, least);
}

void vqStateLoading::goGame() {
    if (!isMapBuilt()) {
        after(0, [this] { goGame(); });
        return;
    }
    checkMemory("vqStateLoading::goGame()");
    if (m_gauge)
        m_gauge->leave();
    g_useMainLoading = false;
    Ptr<Scene> town = vqStateGame::createScene();
    if (m_title)
        town->add(build<framework::LeavingTitle>(Ptr<Node>(m_title.get()), secondsLeftOfTitle()),
                  framework::loadingHeight);
    app::show(std::move(town));
}
