#pragma once
#include "story/windows/layer_chapter_list.h"

class vqLayerPlayVideo;
class vqWindowStoryReplay;

// The left page of the second tab: the chapters to choose from, and the game's opening film.
class vqLayerReplayChapterList : public canvas::Node, public vqInventoryListener {
public:
    enum Button { FirstChapter = 100, Intro };

    void initLayer(vqWindowStoryReplay* owner);
    void selectFirstChapter();
    void selectLastChapter();
    void update(float dt) override;
    void selectInventory(vqCommonScrollViewCardList*, int index, bool tapped, canvas::Vec2 inCard) override;

private:
    void initMenu();
    void playIntro();
    void exited() override;

    vqWindowStoryReplay* m_owner = nullptr;
    framework::Widgets m_widgets;
    vqLayerChapterList* m_chapters = nullptr;
    canvas::Weak<vqLayerPlayVideo> m_film;
};
