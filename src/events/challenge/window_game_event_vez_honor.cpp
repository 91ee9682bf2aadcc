#include "events/challenge/window_game_event_vez_honor.h"
#include "canvas/app.h"
#include "engine/spine_sprite.h"
#include "events/challenge/ranking_row.h"
#include "events/challenge/ranks.h"
#include "framework/game.h"
#include "framework/kit/heights.h"
#include "framework/kit/looks.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "net/requests.h"
#include "town/game_map.h"

using namespace canvas;
using namespace framework;

namespace {
using Hall = vqWindowGameEvent_VEZ_Honor;
using Row = challenge::RankingRow;
enum { Season = 1, Rays };
constexpr int seasonsAskedFor = 54;
constexpr Ink onNight{{255, 255, 255}, {40, 24, 86}, 3}, onGold{{255, 255, 255}, {150, 89, 10}, 4};
constexpr Ink lime{{214, 255, 110}, {40, 24, 86}, 3}, pale{{255, 238, 170}, {40, 24, 86}, 2};

constexpr Widget curtain = figure("spine_fx/HOF_Curtain", "spine_fx/HOF_Curtain", "Open").scale(1.2f).z(2);
constexpr auto look = table(
    slice("ui/board_ranking_back01", 1400, 954).at(0, -70).z(5),
    picture("ui/board_ranking_back03.png").at(0, 145).z(6).as(Rays),
    picture("ui/board_ranking_back02.png").at(0, -32).scale(1.24f).z(22),
    picture("ui/title_ranking.png").at(0, 440).z(30), label("msg_245", 34, pale).at(0, 508).fit(440).z(31),
    label("msg_276", 68, onGold).at(0, 442).fit(440).z(31), label("", 32, onNight).at(0, 371).fit(340).z(35).as(Season),
    pictureButton(Hall::Close, "ui/Btn_N_Close.png").at(680, 386),
    pictureButton(Hall::Older, "ui/Board_back04.png").at(-586, -290),
    label("msg_295", 38, onNight).at(100, 62).fit(120).in(Hall::Older),
    pictureButton(Hall::Newer, "ui/Board_back04.png").at(586, -290).flipped(),
    label("msg_296", 38, onNight).at(76, 62).fit(120).in(Hall::Newer));
constexpr auto listEnds = table(picture("ui/Board_clipping_c.png").at(0, -96).scale(15.4f, 0.25f).z(8),
                                picture("ui/Board_clipping_c.png").at(0, -516).scale(15.4f, 0.12f).z(25));

constexpr auto listedRow =
    table(picture("ui/Board_king_list03.png"), place(Row::Portrait).at(-470, -47).z(2),
          label("", 42, black).at(-318, 0).fit(90).z(2).as(Row::Rank), place(Row::Badge).at(-222, 0).scale(0.8f).z(2),
          label("", 34, {{101, 70, 190}}).at(40, 22).fit(400).z(2).as(Row::Title),
          label("", 30).at(40, -20).fit(400).z(2).as(Row::Name), label("", 32).at(366, 0).fit(190).z(2).as(Row::Score),
          challenge::ownMark(436, 42));

// From the middle of its step's upper edge.
constexpr auto winner(float size) {
    return table(place(Row::Portrait).at(-45 * size, 0).scale(size), place(Row::Crown).at(-128, 36).scale(1.3f).z(3),
                 place(Row::Badge).at(128, 36).scale(0.9f).z(3),
                 label("", 30, pale).at(0, -34).fit(300).z(2).as(Row::Title),
                 label("", 32, onNight).at(0, -66).fit(300).z(2).as(Row::Name),
                 label("", 32, lime).at(0, -98).fit(300).z(2).as(Row::Score), challenge::ownMark(-128, 116));
}
constexpr std::array winners{winner(3), winner(2.5f), winner(2.3f)};
constexpr vqRect<int> headAndShoulders{-40, 0, 130, 160}; // with hats, whatever their width
constexpr Vec2 steps[] = {{0, 44}, {-372, 30}, {372, 24}};
constexpr int winnersHeight = 23, rowsHeight = 7;
}

void Hall::make() { app::scene()->add(build<Hall>(), coverHeight)->initGameUiStage(); }

void Hall::initGameUiStage() {
    vqGame::the().addKeyboardListenerForBackButton(this);
    listen(everyFinger());
    add(build<ColorLayer>(Rgb{27, 15, 61}, uint8_t(255)), 1);
    m_widgets.start(addCentre(*this, 2), [this](int button) { menuCallback(button); });
    openCurtains();
    m_widgets.lay(look);
    m_widgets.node(Rays)->setOpacity(150);
    m_seasons.await(netRequestPastRankingList(seasonsAskedFor, &m_seasons), [this](bool ok) {
        if (!ok)
            return tellUnanswered(*this);
        setChallengeRankList();
        requestSeason(0);
    });
}

void Hall::openCurtains() {
    for (const Widget& side : {curtain.at(740, -60), curtain.at(-740, -60).flipped()})
        static_cast<vqSpineSprite*>(m_widgets.add(side))->setLoop(false);
}

void Hall::setChallengeRankList() {
    Node& stage = *m_widgets.board();
    m_rows =
        stage.add(build<challenge::RankingRows>(Row::Look{listedRow, true}, Rect{0, 50, 970, 408}, 0.f), rowsHeight);
    m_rows->setPosition({-485, -562});
    m_widgets.lay(listEnds);
    for (size_t i = 0; i < m_podium.size(); ++i) {
        m_podium[i] = stage.add(build<Row>(Row::Look{winners[i], true, headAndShoulders}), winnersHeight);
        m_podium[i]->setPosition(steps[i]);
        m_podium[i]->setVisible(false);
    }
    m_rows->setVisible(false); // the game still holds the running season
}

void Hall::menuCallback(int button) {
    if (button == Close)
        return clickBackbutton();
    if (m_rows && !m_closing.isUnderWay())
        requestSeason(m_cursor + (button == Older ? 1 : -1));
}

void Hall::requestSeason(int cursor) {
    const std::vector<vqPastRankingListData>& seasons = vqGame::the().challenge().pastRankingList;
    if (cursor < 0 || cursor >= std::ssize(seasons))
        return;
    const vqPastRankingListData& season = seasons[size_t(m_cursor = cursor)];
    const auto& [year, month, week] = season.rankTitle;
    m_widgets.setText(Season, vqStringManager::the().format("msg_277", month, week));
    m_season.await(netRequestRanking(challenge::titledRanks, season.tableIndex, &m_season),
                   [this](bool ok) { ok ? drawChallengeResult() : tellUnanswered(*this); });
}

void Hall::drawChallengeResult() {
    const std::vector<puz_challenge_list>& entries = vqGame::the().challenge().rankingList;
    size_t placed = 0;
    for (size_t i = 0; i < m_podium.size(); ++i)
        if (placed < entries.size() && entries[placed].rank == int(i) + 1)
            m_podium[i]->show(entries[placed++]);
        else
            m_podium[i]->setVisible(false);
    m_rows->setVisible(true);
    m_rows->rewind();
    m_rows->show(placed, challenge::Scroll::endOfHallList(int(entries.size() - placed)));
}

void Hall::clickBackbutton() {
    play(Sound::Close);
    const int request = netRequestRanking(challenge::listedRanks, challenge::currentSeason, &m_closing);
    m_closing.await(request, [this, request](bool ok) {
        if (!ok && request >= 0 && m_rows) // the game still holds another season
            return tellUnanswered(*this);
        ++vqGame::the().challenge().rankingChanges;
        leave();
    });
}

void Hall::leave() {
    const Ptr<Node> alive(this);
    vqGame::the().removeKeyboardListenerForBackButton(this);
    vqGameUiStage::leave();
    if (vqGameMap* map = vqGame::the().getCurrentGameMap())
        map->closeGameUiPopup();
}
