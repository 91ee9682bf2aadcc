/*
 * Lists the puzzle stages from a given position on and starts the one that is tapped. The stages
 * before that position are erased from m_stages, so the index of a card fits it directly.
 */
#include "devtools/pages/test_page_stage.h"
#include "framework/game.h"
#include "gamedata/stages.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"

void vqLayerTestPageStageList::initStageList(std::span<const int> stages) {
    std::vector<std::string> numbers;
    for (const int stage : stages)
        numbers.push_back(std::to_string(stage));
    deal(10, numbers);
}

void vqTestPageStage::initTestPage(int firstPosition) {
    m_stages = vqGameDataStageManager::the().getStageIndexList(vqGameDataStage::Puzzle);
    // A position outside the list leaves it whole. With five stages, position 3 erases two and the
    // third becomes card 0.
    if (firstPosition >= 1 && firstPosition <= std::ssize(m_stages))
        m_stages.erase(m_stages.begin(), m_stages.begin() + firstPosition - 1);
    devtools::WordCards::addTo<vqLayerTestPageStageList>(*this, *this)->initStageList(m_stages);
}

void vqTestPageStage::selectInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) {
    devtools::soundOfTap();
    g_ignoreLastStage = true;
    player().currentStage = m_stages[size_t(index)];
    vqGame::the().startPuzzleUi(false);
}
