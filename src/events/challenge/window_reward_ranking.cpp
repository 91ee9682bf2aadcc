#include "events/challenge/window_reward_ranking.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "framework/kit/looks.h"
#include "gamedata/string_table.h"

using namespace canvas;
using namespace framework;

namespace {
const ListedWindow listed("ranking reward", [](Node* parent) {
    auto* window = parent->add(build<vqWindowRewardRanking>(), modalHeight);
    window->initEvent(-1);
    window->showEarned();
});
}

vqWindowRewardRanking::~vqWindowRewardRanking() { showNextTownPopup(); }

void vqWindowRewardRanking::initEvent(int) {
    initUi();
    m_request.send(net::Request::Ranking, net::action("request_reward"), [this](bool ok) {
        if (ok)
            showEarned();
    });
}

void vqWindowRewardRanking::showEarned() {
    const Json& earned = vqGame::the().challenge().rankingRewardInfo;
    if (earned["reward_type"].text() == "Nil")
        return closeWindow();
    m_rewardIds = earned["reward_index"].numbers();
    initRankingUi();
    showRewardListSmall();
}

void vqWindowRewardRanking::initRankingUi() {
    const puz_challenge_list& own = vqGame::the().challenge().myRanking;
    addFigure("msg_239", own.rank, 313);
    addFigure("msg_256", own.score, 607);
    widgets.lay(dots<19>(223, 325));
}

void vqWindowRewardRanking::addFigure(const char* title, int value, float x) {
    board()->add(makeProfileTitleLayer(textOf(title)), 1)->setPosition({x, 237});
    widgets.add(label("", 56, black).at(x + 90, 201).fit(280), std::to_string(value));
}

void vqWindowRewardRanking::clickOk() {
    if (!parent())
        return;
    vqNetwork::the().connect(net::Request::Ranking, net::action("get_reward"));
    vqWindowReward::clickOk();
}
