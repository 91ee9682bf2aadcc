#include "puzzle/flow/entry_fee.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "net/broken_stage.h"
#include "net/network.h"
#include "net/trade.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/save_after_step.h"

namespace puzzle {
void EntryFee::update(float dt) {
    if (m_in > 0 && (m_in -= dt) <= 0)
        take();
}

void EntryFee::take() {
    const vqGame& game = vqGame::the();
    vqGameProgressData& progress = player();
    framework::Challenge& challenge = vqGame::the().challenge();
    if (!vqGame::checkIsTutorial(game.getCurrentStageIndex()))
        takeItems();
    m_isHeartSpent = !challenge.run.isOn() && !vqBuffManager::the().endlessHearts() &&
                     progress.asset.getValue(vqGameResourceData::Heart) > 0; // none to give back
    if (m_isHeartSpent)
        progress.addHearts(-1, false);
    if (!challenge.run.isOn()) // else it would pay to close the game before a stage is lost
        m_streak = std::exchange(progress.winningStreakCount, 0);

    canvas::Json request = net::action("start_stage");
    request.set("stage_index", game.getCurrentStageIndex())
        .set("use_item", -1)
        .set("use_heart", m_isHeartSpent)
        .set("event_index", challenge.runningEvent());
    if (challenge.run.isOn()) {
        challenge.run.giveMoves(m_moreMoves);
        request.set("remain_turn", challenge.run.movesLeft()).set("score", challenge.run.points());
    }
    vqNetwork::the().connect(net::Request::StageLog, request);
    progress.puzzleStartFlags = {};
    progress::saveAfterStep();
}

void EntryFee::returnStreak() { player().winningStreakCount += std::exchange(m_streak, 0); }

void EntryFee::takeItems() {
    using Player = vqGameProgressData;
    struct Item {
        int chosen, slot, quest;
    };
    constexpr Item items[] = {{Player::selectItemPotato, vqGameResourceData::PreItem2, QUEST_COUNT_USE_PRE_ITEM_2},
                              {Player::selectItemHiscoring, vqGameResourceData::PreItem1, QUEST_COUNT_USE_PRE_ITEM_1},
                              {Player::selectItemWatch, vqGameResourceData::PreItem4, QUEST_COUNT_USE_PRE_ITEM_4},
                              {Player::selectItemDrink, vqGameResourceData::PreItem3, QUEST_COUNT_USE_PRE_ITEM_3}};
    vqGameProgressData& progress = player();
    const auto& chosen = progress.puzzleStartFlags;
    for (const Item& item : items) {
        if (!chosen[size_t(item.chosen)])
            continue;
        const bool isGift = item.chosen == Player::selectItemHiscoring && chosen[Player::hiscoringFromBuff];
        if (!isGift)
            payWithItem(item.slot);
        progress.getDailyQuestStaticsRef().addQuestCount(item.quest);
    }
}

void payWithItem(int slot) {
    net::trade(
        {.price = net::amountOf(slot, 1), .reason = net::itemUsed, .event = vqGame::the().challenge().runningEvent()});
}
}
