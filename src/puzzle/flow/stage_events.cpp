#include "puzzle/flow/stage_events.h"
#include "engine/measuring.h"
#include "framework/game.h"
#include "framework/kit/heights.h"
#include "framework/kit/loading_circle.h"
#include "gamedata/quests.h"
#include "net/network.h"
#include "net/server_news.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/rewards/window_show_reward.h"

using namespace canvas;

namespace puzzle {
namespace {
bool isLuckyEye(int event) {
    const vqGameDataEvent* row = vqGameDataEventManager::the().getCommonGameDataByIndex(event);
    return row && row->type == "lucky_eye";
}

void receivedEventData(Node& on, const Task& then) {
    const auto reward = std::ranges::find_if(g_news.rewardDataList, [](const vqRewardDataFromServer& one) {
        return one.type == "game_event" && isLuckyEye(one.data_index);
    });
    if (reward == g_news.rewardDataList.end())
        return then();
    vqGame::the().playSound("sound/UI_General_ChapterComplete", "mp3");
    const auto closed = [then] {
        checkMemory("vqLayerPuzzle::update() m_isCheckShowEventReward");
        then();
    };
    vqWindowShowReward::show(on, framework::modalHeight, reward->reward_index_list, false, closed)
        ->setTitleSprite("ui/text_lucky_pre");
    g_news.rewardDataList.erase(reward);
}

void activateEventOf(int level) {
    if (const int event = vqGameDataEventManager::the().getActivatedEvent(level); event >= 0)
        vqNetwork::the().connect(net::Request::GameEvents, net::action("activate").set("event_index", event));
}
}

void EventReport::send(int level) {
    activateEventOf(level);
    const std::vector<vqGameEventData>& events = player().getGameEventDataList();
    const auto event = std::ranges::find_if(events, isLuckyEye, &vqGameEventData::eventIndex);
    if (event == events.end())
        return;
    m_errand.canWait = true;
    const canvas::Json win = net::action("add_progress").set("event_index", event->eventIndex).set("add_progress", 1);
    m_errand.await(vqNetwork::the().connect(net::Request::GameEvents, win, &m_errand), [this](bool ok) {
        m_isTaken = ok;
        if (!m_next)
            return;
        hideGlobalLoadingCircle();
        std::exchange(m_next, {})();
    });
}

void EventReport::showReward(Node& on, Task then) {
    const Task next = [this, &on, then = std::move(then)] { m_isTaken ? receivedEventData(on, then) : then(); };
    if (!m_errand.isUnderWay())
        return next();
    showGlobalLoadingCircle();
    m_errand.canWait = false;
    m_next = next;
}
}
