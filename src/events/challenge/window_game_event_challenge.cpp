#include "events/challenge/window_game_event_challenge.h"
#include "engine/lib.h"
#include "events/challenge/ranking_board.h"
#include "events/challenge/ranks.h"
#include "events/challenge/window_game_event_vez_honor.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/questions.h"
#include "framework/kit/reward_video.h"
#include "gamedata/quest_count.h"
#include "gamedata/quests.h"
#include "gamedata/string_table.h"
#include "net/px_log.h"
#include "net/requests.h"
#include "net/server_settings.h"
#include "net/trade.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/challenge_run.h"
#include "shop/looks.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using namespace framework;
using challenge::RankingBoard;

namespace {
using Window = vqWindowGameEvent_Challenge;
constexpr int buttonsHeight = 602;
constexpr float left = -519, right = -273, startsY = -348;
constexpr Ink onBlue{{255, 255, 255}, {18, 92, 134}, 3}, onGreen{{255, 255, 255}, {42, 107, 38}, 3};

constexpr auto seasonCorners =
    table(pictureButton(Window::Close, "ui/Btn_N_Close.png").at(724, 332),
          challenge::hallButton(Window::HallOfFame, -956, 163), picture("ui/img_king_trophy.png").at(-383, -100));
constexpr auto resultCorners = table(pictureButton(Window::Close, "ui/Btn_N_Close.png").at(372, 292).anchor(0, 0),
                                     challenge::hallButton(Window::HallOfFame, -684, 163));

constexpr auto firstStart = shop::largeButton(Window::FirstStart, shop::Tint::Orange, "msg_244", -383, startsY);
constexpr auto newOrContinue = table(pictureButton(Window::NewStart, "ui/Btn_stagestart_03.png").at(left, startsY),
                                     label("msg_254", 56, onBlue).at(120, 76).fit(185).in(Window::NewStart),
                                     pictureButton(Window::Continue, "ui/Btn_stagestart_04.png").at(right, startsY),
                                     label("button_normal_19", 56, onGreen).at(120, 76).fit(190).in(Window::Continue));
constexpr auto retry = table(pictureButton(Window::CoinStart, "ui/Btn_stagestart_03.png").at(left, startsY),
                             label("msg_253", 40, onBlue).at(120, 104).fit(108).in(Window::CoinStart),
                             icon(vqGameResourceData::Coin).at(74, 54).scale(0.6f).in(Window::CoinStart),
                             pictureButton(Window::VideoStart, "ui/Btn_stagestart_04.png").at(right, startsY),
                             label("msg_253", 36, onGreen).at(76, 76).fit(100).in(Window::VideoStart),
                             picture("ui/Icn_stagestart.png").at(176, 78).scale(0.9f).in(Window::VideoStart));
constexpr Widget price = label("", 42, onBlue).at(146, 54).in(Window::CoinStart);

const ListedWindow listed("challenge", [](Node* parent) {
    Window::make(parent, modalHeight, Challenge::event)->setChallengeRankList();
});

void logStart(const char* kind) { vqPXLog::the().report({.code = "Puzzle_VEZ_Start", .value_str_1 = kind}); }

int64_t endOfSeason() { // in seconds of the clock
    return vqLib::getTimeSec() + int64_t(player().getGameEventData(Challenge::event).expireSeconds);
}

// Its points would count in a season in which they weren't made.
void forgetRunOfEarlierSeason() {
    constexpr int64_t day = 86'400; // two seasons end further apart, two readings of one end don't
    if (player().challengeSeasonEnds != 0 && endOfSeason() > player().challengeSeasonEnds + day)
        puzzle::forgetSavedRun();
}

void beginRun(int moves, int score, int stage) { // without a stage one is drawn
    Challenge& run = vqGame::the().challenge();
    player().challengeSeasonEnds = endOfSeason();
    run.challengeMode = true;
    run.challengeStep = Challenge::RunStarted;
    run.challengeTurnPool = moves;
    run.challengeScore = score;
    run.challengeStage = stage >= 1 ? stage : drawChallengeStage(player().currentStage);
}
}

Window* Window::make(Node* parent, int z, int event) { return makeAs<Window>(parent, z, event); }

void Window::initEvent(int event) {
    vqWindowGameEventCommon::initEvent(event);
    Challenge& season = vqGame::the().challenge();
    const vqGameDataEvent* row = gameDataEvent();
    season.challengeResultView =
        row && row->type == "event_challenge_1_r" && player().getGameEventData(event).isGotReward;
    season.challengeResultView ? initChallengeRankUi() : initChallengeUi();

    for (Widgets* some : {&m_corners, &m_starts})
        some->start(shop::addCentre(*this, buttonsHeight), [this](int number) { clicked(number); });
    season.challengeResultView ? m_corners.lay(resultCorners) : m_corners.lay(seasonCorners);

    m_request.await(netRequestRanking(challenge::listedRanks, challenge::currentSeason, &m_request), [this](bool ok) {
        if (!ok)
            return;
        initEventUi();
        setChallengeRankList();
    });
}

void Window::initEventUi() { m_music = vqGame::the().playSound("sound/BGM_KingOfPuzzleST", "mp3"); }

void Window::setChallengeRankList() {
    const bool isOver = vqGame::the().challenge().challengeResultView;
    m_ranking = RankingBoard::addTo(*this, isOver ? RankingBoard::SeasonOver : RankingBoard::InWindow, Rewards,
                                    [this](int number) { clicked(number); });
    if (isOver)
        return m_starts.lay(challenge::mainButton(Close, "button_normal_0"));

    m_corners.add(label("event_desc_2", 32).at(-383, 186).wrap(490).fit(490, 210).z(2));
    forgetRunOfEarlierSeason();
    placeStartButtons();
}

void Window::placeStartButtons() {
    const int savedMoves = player().challengeCurrentTurn;
    if (savedMoves != 0 && savedMoves != Challenge::freshPool)
        m_starts.lay(newOrContinue);
    else if (vqGame::the().challenge().myRanking.rank == 0)
        m_starts.lay(firstStart);
    else
        setRetryButton();
}

void Window::setRetryButton() {
    m_starts.clear();
    m_starts.lay(retry);
    m_starts.add(price, std::to_string(neededCoinForRetry));
    framework::loadVideoIfNoneIsReady();
}

void Window::clickEventButton(int number) {
    number == Close ? closeSound() : tabSound();
    if (number == Close) {
        vqGame::the().challenge().challengeMode = false;
        closeWindow();
    } else if (number == HallOfFame)
        vqWindowGameEvent_VEZ_Honor::make();
    else if (number == Rewards)
        m_ranking->toggleRewards();
    else if (!lowlevelWarning())
        start(number);
}

void Window::start(int button) {
    switch (button) {
    case FirstStart: logStart("FIRST_START"); return restartChallengeMode();
    case CoinStart: return confirm(&Window::startForCoins);
    case VideoStart: return confirm(&Window::startForVideo);
    case NewStart: return setRetryButton();
    case Continue: logStart("CONTINUE"); return continueRun();
    }
}

bool Window::lowlevelWarning() {
    const int stage = player().currentStage;
    if (stage >= g_server.challengeMinStage && !challengeStages(stage).empty())
        return false;
    if (!std::exchange(m_hasWarned, true))
        tell(*this, textOf("kopz_desc_002"), [this] { leave(); }, {.title = "msg_alert"});
    return true;
}

void Window::confirm(void (Window::*start)()) {
    ask(*this, textOf("kopz_desc_001"), [this, start] { (this->*start)(); }, {.title = "msg_alert"});
}

void Window::startForCoins() {
    if (!net::trade(
            {.price = net::amountOf(vqGameResourceData::Coin, neededCoinForRetry), .reason = "challenge_retry"})) {
        if (!g_windowShop) {
            tabSound();
            vqWindowShop::make(parent(), modalHeight, vqWindowShop::Normal);
        }
        return;
    }
    logStart("COIN_START");
    vqGame::the().challenge().challengeStage = 0;
    restartChallengeMode();
}

void Window::startForVideo() {
    if (m_video.isRunning())
        return;
    m_video.show(*this, {.quest = QUEST_COUNT_AD_STAGE_START}, [this](bool earned) {
        if (!earned)
            return;
        logStart("AD_START");
        restartChallengeMode();
    });
}

void Window::restartChallengeMode() {
    beginRun(Challenge::freshPool, 0, vqGame::the().challenge().challengeStage);
    openStagePopup();
}

void Window::continueRun() {
    vqGameProgressData& saved = player();
    beginRun(saved.challengeCurrentTurn, saved.challengeCurrentScore, saved.challengeCurrentLevel);
    saved.challengeCurrentLevel = vqGame::the().challenge().challengeStage;
    vqSave::the().saveGame(false);
    openStagePopup();
}

// The window waits unseen below it. Leaving the popup ends the run, and brings the window back.
void Window::openStagePopup() {
    vqGame::the().startPuzzleUi(false);
    setVisible(!vqGame::the().getCurrentGameMap()); // without a town none has opened
}

void Window::update(float dt) {
    vqWindowGameEventCommon::update(dt);
    if (!vqGame::the().challenge().challengeMode)
        setVisible(true);
}
