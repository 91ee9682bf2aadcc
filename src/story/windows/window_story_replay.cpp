#include "story/windows/window_story_replay.h"
#include "platform/analytics.h"
#include "story/cinema_mode.h"
#include "story/windows/layer_replay_chapter_list.h"
#include "story/windows/window_story.h"

using namespace canvas;

void vqWindowStoryReplay::initAllUi(vqWindowStory* owner) {
    m_owner = owner;
    m_widgets.start(this, {});
    m_widgets.lay(story::rightPage());
    auto* chapters = add(build<vqLayerReplayChapterList>(), 1);
    chapters->setPosition(story::leftPagePlace);
    chapters->initLayer(this);
    chapters->selectLastChapter();
}

void vqWindowStoryReplay::selectChapter(int chapter) {
    if (std::exchange(m_chapter, chapter) == chapter)
        return;
    Node* page = m_widgets.node(story::rightPageId);
    page->clear();
    m_list = addCardList<vqLayerStoryProgressList>(page, {46, 50, 892, 791}, this);
    m_list->initStoryProgressList(chapter, false);
}

const vqLayerStoryProgress* vqWindowStoryReplay::seenCard(int index) const {
    const vqLayerStoryProgress* card = m_list->getLayerStoryProgressByInventoryIndex(index);
    return card && card->isCompleted() ? card : nullptr;
}

void vqWindowStoryReplay::clickInventory(vqCommonScrollViewCardList*, int index, bool, Vec2) {
    m_list->showPressed(index, seenCard(index));
}

void vqWindowStoryReplay::selectInventory(vqCommonScrollViewCardList*, int index, bool, Vec2) {
    m_list->showPressed(index, false);
    if (const vqLayerStoryProgress* card = seenCard(index)) {
        m_selected = card->getStoryIndex();
        doReplay();
    }
}

void vqWindowStoryReplay::doReplay() {
    if (m_owner->isNextCloseWindow())
        return;
    story::playSound("UI_General_Tab");
    if (story::requestCinema(m_selected, story::Showing::Replay))
        m_owner->nextCloseWindow();
}

void vqWindowStoryReplay::OnAdxInterstitialClosed() {
    vqAdx_interstitialLoadRequest();
    trackAd(platform::AdOffer::StoryReplay, platform::AdStep::Watched);
    doReplay();
}
