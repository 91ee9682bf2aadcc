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
#include "puzzle/board/stage.h"
#include "puzzle/flow/report.h"

namespace puzzle {
void EntryFee::update(float dt) {
    if (m_in > 0 && (m_in -= dt) <= 0)
        take();
}

void EntryFee::take() {
    vqGameProgressData& progress = player();
    if (!vqGame::checkIsTutorial(m_stage.index))
        takeItems();
    m_isHeartSpent = !m_stage.isChallenge && !vqBuffManager::the().endlessHearts() &&
                     progress.asset.getValue(vqGameResourceData::Heart) > 0; // none to give back
    if (m_isHeartSpent)
        progress.addHearts(-1, false);
    if (!m_stage.isChallenge) // else it would pay to close the game before a stage is lost
        m_streak = std::exchange(progress.winningStreakCount, 0);

    canvas::Json request = net::action("start_stage");
    request.set("stage_index", m_stage.index)
        .set("use_item", -1)
        .set("use_heart", m_isHeartSpent)
        .set("event_index", eventOf(m_stage));
    if (m_stage.isChallenge) {
        framework::ChallengeRun& run = vqGame::the().challenge().run;
        run.giveMoves(m_moreMoves);
        request.set("remain_turn", run.movesLeft()).set("score", run.points());
    }
    vqNetwork::the().connect(net::Request::StageLog, request);
    progress.puzzleStartFlags = {};
    progress::saveAfterStep();
}

int EntryFee::streak() const { return m_streak + player().winningStreakCount; }

void EntryFee::returnStreak() {
    player().winningStreakCount += std::exchange(m_streak, 0);
    progress::saveAfterStep();
}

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
            payWithItem(m_stage, item.slot);
        m_areItemsSpent |= !isGift;
        progress.getDailyQuestStaticsRef().addQuestCount(item.quest);
    }
}

void payWithItem(const Stage& stage, int slot) {
    net::trade({.price = net::amountOf(slot, 1), .reason = net::itemUsed, .event = eventOf(stage)});
}
}
