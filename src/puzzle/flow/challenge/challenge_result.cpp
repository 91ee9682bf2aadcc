#include "puzzle/flow/challenge/challenge_result.h"
#include "engine/language.h"
#include "events/challenge/ranking_board.h"
#include "events/challenge/ranks.h"
#include "events/challenge/window_game_event_vez_honor.h"
#include "events/layer_portrait_for_ranking.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "gamedata/string_table.h"
#include "net/requests.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/challenge_run.h"
#include "shop/looks.h"

using namespace canvas;
using namespace framework;
using challenge::RankingBoard;

int netSendChallengeScore(int score, int level, vqNetworkListener* listener) {
    return vqNetwork::the().connect(
        net::Request::Ranking, net::action("register_score").set("score", score).set("level", level), listener, true);
}

namespace puzzle {
namespace {
enum { Card = 1, Score };
constexpr int aroundHeight = 602;

constexpr auto look = table(board("ui/Board_stagestart_112.168.04.png"));
constexpr auto around = table(challenge::mainButton(ChallengeResult::Main, "msg_263"),
                              challenge::hallButton(ChallengeResult::HallOfFame, -724, 163),
                              picture("ui/Board_N_C_On.png").at(-574, -210).scale(1.2f).as(Card),
                              label("msg_251", 28, {{235, 230, 230}}).at(-574, -270).fit(190).z(2),
                              label("", 42, {{255, 229, 138}}).at(-574, -318).fit(190).z(2).as(Score),
                              picture("ui/img_collection_bubble01.png").at(-644, -10).scale(1.2f).flipped());

const ListedWindow listed("challenge result", [](Node* parent) {
    openWindow<ChallengeResult>(
        parent, [] {}, [] {});
});

bool hasTimeLeft() { return player().getGameEventData(Challenge::event).expireSeconds > 0; }
bool hasMovesLeft() { return vqGame::the().challenge().challengeTurnPool > 0; }
}

void ChallengeResult::initWindow(Task goOn, Task ended) {
    m_goOn = std::move(goOn);
    m_ended = std::move(ended);
    setBackKeyEnabled(false);
    const int score = vqGame::the().challenge().challengeScore;
    m_report.await(netSendChallengeScore(score, player().currentStage, &m_report),
                   [this](bool ok) { ok ? requestRanking() : setChallengeResult(); });
}

void ChallengeResult::requestRanking() {
    m_request.await(netRequestRanking(challenge::listedRanks, challenge::currentSeason, &m_request),
                    [this](bool) { setChallengeResult(); });
}

void ChallengeResult::setChallengeResult() {
    lay(look);
    dim(180);
    const auto click = [this](int number) { clicked(number); };
    m_ranking = RankingBoard::addTo(*this, RankingBoard::AfterStage, Rewards, click);
    m_around.start(shop::addCentre(*this, aroundHeight), click);
    m_around.lay(around);
    m_around.setText(Score, std::to_string(vqGame::the().challenge().challengeScore));
    m_around.setText(challenge::captionId, textOf(!hasTimeLeft()   ? "msg_262"
                                                  : hasMovesLeft() ? "msg_263"
                                                                   : "msg_exit"));
    const auto fontSize = engine::byLanguage(26.f, 26.f, 24.f);
    m_around.add(label("event_desc_3", fontSize, black).at(-644, 10).wrap(276).fit(276, 115).z(2));

    auto* portrait = m_around.node(Card)->add(build<vqLayerPortraitForRanking>());
    portrait->initPortrait(player().portrait, player().getCharacterSkin(player().portrait), false, {0, 0, 112, 110});
    portrait->setPosition({36, 92});
    portrait->setScale(1.2f);
}

void ChallengeResult::clicked(int number) {
    tabSound();
    if (number == Rewards)
        m_ranking->toggleRewards();
    else if (number == HallOfFame)
        vqWindowGameEvent_VEZ_Honor::make();
    else if (!std::exchange(m_isAnswered, true))
        clickMain();
}

void ChallengeResult::clickMain() {
    if (hasMovesLeft() && hasTimeLeft())
        return m_goOn();
    vqGame::the().challenge().challengeMode = false;
    forgetSavedRun();
    vqSave::the().saveGame(false);
    m_ended();
}
}
