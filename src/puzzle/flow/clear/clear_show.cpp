#include "puzzle/flow/clear/clear_show.h"
#include "framework/game.h"
#include "framework/kit/reward_video.h"
#include "gamedata/string_table.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/flow/report.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/layer_puzzle.h"
#include "puzzle/view/skills/skill_corner.h"

using namespace canvas;

namespace puzzle {
namespace {
constexpr float resultStays = 10, afterSkipping = 8, afterDoubling = 1; // seconds
}

ClearShow::ClearShow()
    : m_video(std::make_unique<framework::RewardVideo>()) {}
ClearShow::~ClearShow() = default;

bool ClearShow::init(vqLayerPuzzle& layer, std::function<void(int)> goNext) {
    m_layer = &layer;
    m_goNext = std::move(goNext);
    m_screen = add(build<ResultScreen>([this](int button) { clicked(button); }));
    if (Board& board = layer.board(); !board.stage.isChallenge) {
        m_bonus.mark(board);
        m_winnings.generateCellBonus(board.stage.index, player().winningStreakCount);
        m_winnings.give(0); // whoever closes the game during the firework loses nothing but its coins
    }
    return true;
}

void ClearShow::start(Phase phase, float at) {
    m_phase = phase;
    m_time = at;
}

void ClearShow::step(float dt) {
    switch (m_phase) {
    case Banner: return playBanner(dt);
    case Turning: return turnBlocks(dt);
    case Firing: return fireSpecials();
    case ColleaguesCome: return bringInColleagues(dt);
    case Waiting: return wait(dt);
    case Doubling:
    case Over: return;
    }
}

void ClearShow::playBanner(float dt) {
    m_screen->showBanner(std::min(m_time += dt, 1.f));
    if (!m_screen->hasBannerPlayed())
        return;
    m_phase = Turning; // its time now runs back, three times as fast
    m_layer->corner().companion().withdraw();
    if (!m_layer->board().stage.isChallenge)
        m_screen->showNextButton();
}

void ClearShow::turnBlocks(float dt) {
    Board& board = m_layer->board();
    m_time = std::max(0.f, m_time - 3 * dt);
    const float share = 1 - std::min(m_time, 1.f);
    m_screen->fadeBanner(share);
    if (!board.stage.isChallenge) {
        m_screen->bringInHero(share);
        if (m_bonus.turn(board) && m_time == 0)
            start(Firing);
    } else if (m_time == 0) {
        m_screen->setVisible(false); // the ranking takes its place
        goNext();
    }
}

void ClearShow::fireSpecials() {
    const Places& places = m_layer->view().places();
    Candidates paying;
    const bool isThrough = m_bonus.fire(m_layer->board(), paying);
    for (const Spot at : std::span(paying.list).first(size_t(paying.count)))
        m_screen->setNewCoinEffect(places.at(at), places.cell);
    if (paying.count)
        m_screen->showCoins(Winnings::baseCoins + m_bonus.paid());
    if (!isThrough)
        return;
    pay();
    start(ColleaguesCome);
}

void ClearShow::pay() {
    m_winnings.give(m_bonus.coins(m_layer->board()));
    m_screen->showCoins(m_winnings.coins());
    const bool canDouble = player().getAdWatchData().isCanSeeAd(ad::DoubleCoins);
    if (canDouble)
        framework::loadVideoIfNoneIsReady();
    m_screen->makeADDoubleButton(canDouble);
}

void ClearShow::bringInColleagues(float dt) {
    m_screen->bringInOthers(std::min(m_time += dt, 1.f));
    if (m_time < 1)
        return;
    m_screen->showPrizes(m_winnings.cells());
    start(Waiting, resultStays);
}

void ClearShow::wait(float dt) {
    if ((m_time -= dt) > 0)
        return;
    logResultEnd(m_layer->board(), m_winnings.coins());
    goNext();
}

void ClearShow::clicked(int button) {
    if (button == ResultScreen::Next)
        clickNext();
    else if (button == ResultScreen::Double)
        offerDoubling();
    else
        goNext();
}

void ClearShow::clickNext() { // specials that still wait stay as they are
    pay();
    m_screen->complete(m_winnings.cells());
    start(Waiting, afterSkipping);
}

void ClearShow::offerDoubling() {
    if (m_phase == ColleaguesCome)
        bringInColleagues(1);
    start(Doubling);
    m_screen->removeButtons();
    m_video->show(*m_layer,
                  {.place = ad::DoubleCoins,
                   .countsWhen = framework::VideoOffer::Tapped,
                   .quest = QUEST_COUNT_AD_DOUBLE_COINS,
                   .report = platform::AdOffer::DoubleCoins,
                   .paysWithoutVideo = true,
                   .isAroundStage = true},
                  [this](bool earned) { endDoubling(earned); });
}

void ClearShow::endDoubling(bool isEarned) {
    if (m_phase != Doubling)
        return;
    if (isEarned) {
        m_winnings.giveCoinsAgain();
        m_screen->showCoins(2 * m_winnings.coins());
    }
    start(Waiting, afterDoubling);
}

void ClearShow::goNext() {
    start(Over);
    m_screen->removeButtons();
    m_goNext(m_winnings.coins());
}
}
