#include "puzzle/flow/challenge/challenge_result.h"
#include "engine/language.h"
#include "events/challenge/ranking_board.h"
#include "events/challenge/ranks.h"
#include "events/challenge/window_game_event_vez_honor.h"
#include "events/layer_portrait_for_ranking.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/looks.h"
#include "gamedata/string_table.h"
#include "net/requests.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;
using challenge::RankingBoard;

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

ChallengeRun& run() { return vqGame::the().challenge().run; }
}

void ChallengeResult::initWindow(Task goOn, Task ended) {
    m_goOn = std::move(goOn);
    m_ended = std::move(ended);
    setBackKeyEnabled(false);
    m_report.await(run().report(&m_report), [this](bool ok) { ok ? requestRanking() : setChallengeResult(); });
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
    m_around.start(addCentre(*this, aroundHeight), click);
    m_around.lay(around);
    m_around.setText(Score, std::to_string(run().points()));
    const bool isSeasonOver = run().isSeasonOver();
    m_goesOn = run().movesLeft() && !isSeasonOver;
    m_around.setText(challenge::captionId, textOf(m_goesOn ? "msg_263" : isSeasonOver ? "msg_262" : "msg_exit"));
    const auto fontSize = engine::byLanguage(26.f, 26.f, 24.f);
    m_around.add(label("", fontSize, black).at(-644, 10).wrap(276).fit(276, 115).z(2),
                 textOf(isSeasonOver ? "challenge_season_over" : "event_desc_3"));

    auto* portrait = m_around.node(Card)->add(build<vqLayerPortraitForRanking>());
    portrait->initPortrait(player().portrait, player().getCharacterSkin(player().portrait), false, {0, 0, 112, 110});
    portrait->setPosition({36, 92});
    portrait->setScale(1.2f);
}

void ChallengeResult::clicked(int number) {
    tabSound();
    if (number == Rewards)
        m_ranking->showRewards();
    else if (number == HallOfFame)
        vqWindowGameEvent_VEZ_Honor::make();
    else if (!std::exchange(m_isAnswered, true))
        clickMain();
}

void ChallengeResult::clickMain() {
    if (m_goesOn)
        return m_goOn();
    run().leave();
    m_ended();
}
}
