/*
 * Offers cutscenes as cards and plays the one that is tapped. The index of a card is the index in
 * m_names and, for scenes that come from stories, in m_stories as well. A tap leaves its request
 * in g_storyRequests before the town scene is created.
 */
#include "devtools/pages/test_page_script.h"
#include "canvas/app.h"
#include "framework/scenes/state_game.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "story/cinema_mode.h"

void vqTestPageScript::initTestPage(int firstOrder) {
    const vqGameDataStoryManager& stories = vqGameDataStoryManager::the();
    if (firstOrder == samples)
        m_names = {"test",       "test_deco",  "night_test", "talk_test",   "talk_test2", "talk_test3",
                   "talk_test4", "talk_test5", "talk_test6", "test_zorder", "love_1",     "ending",
                   "ep_1",       "ep_2",       "ep_3",       "ep_4",        "ep_5",       "ep_r_9"};
    else
        for (int order = firstOrder; order < stories.getCommonGameDataSize(); ++order) {
            m_names.push_back(stories.getCommonGameDataByOrder(order)->storyCutClear);
            m_stories.push_back(stories.getCommonGameDataByOrder(order)->index);
        }
    devtools::WordCards::addTo<vqLayerTestPageScriptList>(*this, *this)->initScriptList(m_names);
}

void vqTestPageScript::selectInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) {
    // Tests and sets in one step: the first tap finds false and goes on, later ones find true and
    // do nothing while the scene changes.
    if (std::exchange(m_busy, true))
        return;
    devtools::soundOfTap();
    g_storyRequests.cinema = {.isPending = true, .sceneName = "scene_" + m_names[size_t(index)]};
    // The samples fill no story indices, so there is nothing to clear for them and nothing to
    // index.
    if (!m_stories.empty())
        player().forceClearStoryTo(m_stories[size_t(index)]);
    canvas::app::show(vqStateGame::createScene());
}
