#include "town/window_building_reward.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "framework/game.h"
#include "framework/kit/node_helpers.h"
#include "gamedata/town.h"
#include "net/server_news.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/rewards/action_fly_asset.h"
#include "story/cinema_mode.h"
#include "town/game_map.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Bubble = 1, Count };
constexpr float size = 0.6f; // a bubble is smaller than the buttons
constexpr Vec2 tipAt{26, 0}; // so that it points at its building's middle
constexpr auto look =
    table(picture("ui/map_coin_reward01.png").anchor(0, 0).at(tipAt.x, tipAt.y).scale(size).as(Bubble),
          label("", 64, {{255, 255, 255}, {0, 0, 0}, 3}).at(135, 112).z(2).in(Bubble).as(Count));
constexpr Vec2 iconPlace{133, 200}, flightStart{-48, 148};
constexpr float shownSeconds = 5;

float fillPercent(float progress) { // of the picture, whose tip and rim are never filled
    constexpr float height = 323, bottom = 66, inside = 245;
    return (progress * inside + 100 * bottom) / height;
}

// It goes on for hours: a row of motions would ask for memory with each hop.
Motion bouncing() {
    static constexpr struct {
        float height, seconds;
    } hops[] = {{10, 0.8f}, {5, 0.5f}, {12, 0.7f}, {4, 0.8f}, {8, 0.5f}, {0, 0.7f}};
    return eachStep([hop = size_t(0), from = 0.f, passed = 0.f](Node& bubble, float dt) mutable {
        for (passed += dt; passed >= hops[hop].seconds; hop = (hop + 1) % std::size(hops)) {
            passed -= hops[hop].seconds;
            from = hops[hop].height;
        }
        bubble.setPosition(tipAt + Vec2{0, std::lerp(from, hops[hop].height, passed / hops[hop].seconds)});
    });
}

const vqGameDataBuildReward* rowOf(int building) {
    return vqGameDataBuildRewardManager::the().getCommonGameDataByIndex(building);
}
}

void vqWindowBuildingReward::initWindow(int building) {
    m_building = building;
    m_visibleSeconds = shownSeconds;
    m_widgets.start(this, {});
    setAnchor({0, 0});
    updateBuildWindow(0);
    every(1, [this] { updateBuildWindow(1); });
}

const vqBuildingRewardData& vqWindowBuildingReward::record() const {
    return player().getBuildingRewardData(m_building);
}

void vqWindowBuildingReward::updateBuildWindow(float dt) {
    const vqBuildingRewardData& now = record();
    if (now.buildingId == -1 || isCinemaSceneMode())
        return setVisible(false);
    if (now.isCanGetReward())
        setVisible(true);
    else if (visible())
        setVisible((m_visibleSeconds -= dt) > 0);

    if (const Shows state = now.isCanGetReward() ? Shows::Ready : Shows::Waiting; state != m_shows)
        rebuild(state);
    m_fill->setPercent(fillPercent(now.getProgressPercentage()));
    if (std::exchange(m_count, now.currentRewardCount) != now.currentRewardCount)
        m_widgets.setText(Count, std::to_string(m_count));
}

void vqWindowBuildingReward::rebuild(Shows state) {
    m_shows = state;
    m_count = -1;
    m_widgets.remove(Bubble);
    m_widgets.lay(look);
    Node& bubble = *m_widgets.node(Bubble);
    m_fill = bubble.add(Gauge::bar(Picture::load("ui/map_coin_reward02.png"), {0, 0}, {0, 1}));
    m_fill->setAnchor({0, 0});
    if (const vqGameDataBuildReward* row = rowOf(m_building))
        bubble.add(Picture::load(row->rewardIcon + ".png"), 1)->setPosition(iconPlace);
    if (state == Shows::Ready)
        bubble.start(bouncing());
}

bool vqWindowBuildingReward::isClicked(Vec2 place) const {
    const Node* bubble = m_widgets.node(Bubble);
    if (!bubble)
        return false;
    const Vec2 size = bubble->size() * bubble->scale().x;
    return Rect{0, 0, size.x, size.y}.contains(place - position() - tipAt);
}

bool vqWindowBuildingReward::covers(const Rect& inWindow) const {
    const Node* bubble = m_widgets.node(Bubble);
    return bubble && bubble->shown() &&
           bubble->worldPlacement()(Rect{0, 0, bubble->size().x, bubble->size().y}).meets(inWindow);
}

void vqWindowBuildingReward::clickWindow() {
    if (record().buildingId == -1)
        return;
    start(getCommonClickAction());
    if (!record().isCanGetReward()) {
        setVisible(true);
        m_visibleSeconds = shownSeconds;
        return;
    }
    g_news.buildingReward = {};
    const Json request = net::action("get_reward").set("reward_index", m_building);
    m_request = vqNetwork::the().connect(net::Request::BuildingRewards, request, this, true);
}

void vqWindowBuildingReward::connectResult(int sequence, bool ok, const std::string&, const std::string&, const Json&) {
    app::post(this, [=, this] {
        if (ok && sequence == m_request && vqGame::the().getCurrentGameMap())
            collected();
    });
}

// The reward itself came with the server's answer.
void vqWindowBuildingReward::collected() {
    const vqGameDataBuildReward* row = rowOf(m_building);
    if (!row)
        return;
    const vqActionFlyAsset::Gain gain{.slot = row->slot,
                                      .kind = -1,
                                      .start = toWorld(flightStart),
                                      .row = nullptr,
                                      .amount = g_news.buildingReward.getValue(row->slot)};
    vqActionFlyAsset::flyAll(*vqGame::the().getCurrentGameMap()->parent(), vqActionFlyAsset::ToTown, {&gain, 1});
    vqGame::the().playSound("sound/UI_General_ChapterComplete", "mp3");
    if (const int64_t coins = g_news.buildingReward.getValue(vqGameResourceData::Coin); coins > 0)
        player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_BUILDING_COINS, int(coins));
    updateBuildWindow(0);
}
