#pragma once
#include "platform/ads.h"
#include "story/windows/layer_story_progress.h"
#include "story/windows/looks.h"

class vqWindowStory;

// The second tab: a chapter's seen stories, to be seen again for nothing.
class vqWindowStoryReplay : public story::Pane, public vqInventoryListener, public vqAdxListener {
public:
    void initAllUi(vqWindowStory* owner);
    void selectChapter(int chapter);
    void doReplay(); // of the card that was tapped last

    void selectInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;
    void clickInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;
    void touchEndInventory(vqCommonScrollViewCardList*, int index) override { m_list->showPressed(index, false); }

    void OnAdxRewardVideoCompleted(const std::string&, double) override {}
    void OnAdxRewardVideoClosed() override {}
    void OnAdxInterstitialClosed() override; // it asks for none itself

private:
    const vqLayerStoryProgress* seenCard(int index) const;

    vqWindowStory* m_owner = nullptr;
    framework::Widgets m_widgets;
    vqLayerStoryProgressList* m_list = nullptr;
    int m_chapter = -1, m_selected = -1;
};
