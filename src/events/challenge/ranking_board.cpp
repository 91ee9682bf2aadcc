#include "events/challenge/ranking_board.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "events/challenge/layer_challenge_reward.h"
#include "events/challenge/ranking_row.h"
#include "events/layer_portrait_for_ranking.h"
#include "framework/game.h"
#include "framework/kit/looks.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace challenge {
namespace {
using Row = RankingRow;
enum { Least = -20, Unranked, OwnFace };
enum Height { Board = 601, Rewards = 605 };
constexpr Ink onHead{{69, 25, 25}};
constexpr Vec2 placeInWindow{274, -126};

constexpr auto somebody =
    table(place(Row::Portrait).at(-345, -47).z(3), place(Row::Badge).at(-238, 25).scale(0.8f).z(4),
          label("", 30).at(-178, 0).fit(76).z(3).as(Row::Rank), label("", 30).fit(256).z(3).as(Row::Name),
          label("", 32).at(246, 0).fit(190).z(3).as(Row::Score));
constexpr auto listedRow =
    table(picture("ui/Board_king_list01.png"), picture("ui/Board_king_list02.png").z(2).as(Row::Own), somebody,
          place(Row::Crown).at(-178, 4).z(5));

constexpr auto around =
    table(label("msg_239", 52, heavy({{72, 48, 143}})).at(0, 408).fit(600).z(4),
          picture("ui/img_king_textbox2.png").at(0, 346).z(3), label("msg_238", 34, onHead).at(-182, 346).fit(130).z(4),
          label("msg_237", 34, onHead).at(0, 346).fit(210).z(4), label("msg_30", 34, onHead).at(236, 346).fit(190).z(4),
          picture("ui/Board_hottime_dottedline.png").at(0, -138).scale(0.8f, 1).z(3),
          picture("ui/Board_king_list02.png").at(0, -204).z(3),
          label("challenge_unranked", 30, {{140, 119, 104}}).at(56, -204).fit(540).z(4).as(Unranked),
          place(OwnFace).at(-345, -251).z(4), ownMark(306, -156));

constexpr auto masks(const char* file) {
    return table(picture(file).at(0, 385).scale(11.2f, 1.9f).z(2), picture(file).at(0, -204).scale(11.2f, 2.18f).z(2));
}

constexpr auto foot(int button, float y) {
    return table(picture("ui/img_king_textbox02.png").at(-132, y).z(3).as(Least),
                 label("msg_236", 26).at(20, 39).left().fit(216).in(Least),
                 pictureButton(button, "ui/btn_king_2.png").at(228, y),
                 label("msg_235", 44, {{255, 255, 255}, {152, 27, 168}, 2}).at(128, 42).fit(220).in(button));
}
}

RankingBoard* RankingBoard::addTo(Node& window, Setting setting, int rewardsButton, Widgets::Clicked clicked) {
    RankingBoard* board = addCentre(window, Board)->add(build<RankingBoard>());
    board->m_widgets.start(board, std::move(clicked));
    board->lay(setting, rewardsButton);

    auto* rewards = window.add(build<vqLayerChallengeReward>(), Rewards);
    rewards->setPosition(app::window() * 0.5f);
    rewards->setScale(getGameUiScale());
    rewards->initLayer();
    board->m_rewards = rewards;
    board->draw();
    return board;
}

void RankingBoard::lay(Setting setting, int rewardsButton) {
    const bool isInWindow = setting == InWindow;
    setPosition(isInWindow ? placeInWindow : Vec2{});
    m_rows = add(build<RankingRows>(Row::Look{listedRow}, Rect{0, 0, 720, 458}, setting == AfterStage ? 2.f : 1.5f), 1);
    m_rows->setPosition({-360, -134});
    m_widgets.lay(masks(isInWindow ? "ui/Board_clipping_a.png" : "ui/Board_clipping_b.png"));
    m_widgets.lay(around);
    m_widgets.lay(foot(rewardsButton, isInWindow ? -302 : -311));
    m_widgets.add(label("", 32).at(340, 39).fit(170).in(Least), std::to_string(g_server.challengeMinScore));
    m_widgets.node(OwnFace)
        ->add(build<vqLayerPortraitForRanking>())
        ->initPortrait(player().portrait, player().getCharacterSkin(player().portrait), false, {0, 0, 112, 100});
    m_ownRow = add(build<Row>(Row::Look{somebody}), 4);
    m_ownRow->setPosition({0, -204});
    m_ownRow->setVisible(false);
    updateEachStep();
}

void RankingBoard::draw() {
    const Challenge& season = vqGame::the().challenge();
    m_drawnChanges = season.rankingChanges;
    m_rows->show(0, Scroll::endOfSeasonList(int(season.rankingList.size())));
    for (const int id : {Unranked, OwnFace})
        m_widgets.show(id, season.myRanking.rank == 0);
    if (season.rankingList.empty() || season.myRanking.rank == 0)
        return m_ownRow->setVisible(false);
    puz_challenge_list own = season.myRanking;
    own.prevRanking = season.prevRanking;
    m_ownRow->show(own);
}

void RankingBoard::showRewards() { m_rewards->show(); }

void RankingBoard::update(float) {
    if (m_drawnChanges != vqGame::the().challenge().rankingChanges)
        draw();
}
}
