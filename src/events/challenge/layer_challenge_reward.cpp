/*
 * Lays a table of ranking rewards over a darkened screen, with a row for each band and a column
 * for each kind of item. initLayer builds it once from the server's reward data, which must be
 * there by then, and leaves it hidden. show only makes it visible, and a touch hides it again once
 * m_isSeen is set, so the second tap of a double tap doesn't close it at once.
 */
#include "events/challenge/layer_challenge_reward.h"
#include "events/challenge/ranks.h"
#include "framework/game.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "gamedata/rewards.h"
#include "net/server_settings.h"

using namespace canvas;
using namespace framework;

namespace {
using Slot = vqGameResourceData;
enum { Table = 1 };
constexpr float darkSide = 64, firstRow = 580, rowStep = 88;

constexpr Widget bandTitle(const char* key, int band) {
    // The same formula as for the amounts keeps a title level with its numbers: band 3 lies at 580
    // - 3 * 88 = 316.
    return label(key, 40, {{32, 97, 119}}).at(137, firstRow - rowStep * float(band)).fit(220).in(Table);
}
constexpr auto look = table(picture("ui/Board_king_table.png").z(2).as(Table), bandTitle("msg_258", 3),
                            bandTitle("msg_259", 4), bandTitle("msg_260", 5), bandTitle("msg_261", 6));

// Amounts find their column by slot, so the order of the entries doesn't matter.
constexpr struct Column {
    int slot;
    float x;
} columns[] = {{Slot::Coin, 393},         {Slot::PreItem1, 548},     {Slot::PreItem3, 711},     {Slot::PreItem2, 887},
               {Slot::InGameItem1, 1054}, {Slot::InGameItem2, 1214}, {Slot::ThunderCell, 1370}, {Slot::EcoCell, 1531}};

void addAmount(Widgets& widgets, int reward, float y) {
    const vqGameDataReward* row = vqGameDataRewardManager::the().getCommonGameDataByIndex(reward);
    // An unknown reward or one of another kind leaves its cell empty, as does a slot without a
    // column.
    if (!row || (row->kind != vqGameDataReward::Item && row->kind != vqGameDataReward::Asset))
        return;
    if (const Column* column = std::ranges::find(columns, int(row->slot), &Column::slot); column != std::end(columns))
        widgets.add(label("", 40, {{126, 64, 64}}).at(column->x, y).fit(140).in(Table), std::to_string(row->value2));
}
}

void vqLayerChallengeReward::initLayer() {
    Widgets widgets;
    widgets.start(this, {});
    const Vec2 screen = screenSize();
    // One more than the exact factor: a width of 1280 gives 21, not 20.
    widgets.add(picture("ui/blacklayer.png").scale(screen.x / darkSide + 1, screen.y / darkSide + 1))->setOpacity(150);
    widgets.lay(look);
    for (size_t band = 0; band < challenge::bands.size(); ++band)
        for (const int reward : g_server.rankingRewardData[challenge::bands[band]].numbers())
            addAmount(widgets, reward, firstRow - rowStep * float(band));

    vqGame::the().addKeyboardListenerForBackButton(this);
    const auto hide = [this](const Touch&) {
        // Kept from before the change, so the touch that hides the layer still gets true, and a
        // hidden layer answers false.
        const bool wasShown = visible();
        setVisible(wasShown && !m_isSeen);
        return wasShown;
    };
    listen(Finger{.began = hide, .moved = {}, .ended = {}, .swallow = true});
    listen(Wheel{[](float) {}, [this](Vec2) { return visible(); }}); // the list behind it stands
    setVisible(false);
}

void vqLayerChallengeReward::show() {
    setVisible(true);
    // Set back on each opening; otherwise the second one would close on a touch without the wait.
    m_isSeen = false;
    after(secondsOfDoubleTap, [this] { m_isSeen = true; });
}
