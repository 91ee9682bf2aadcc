#pragma once
#include "framework/kit/widgets.h"

class vqWindowStoryProgressList;

// The left page of the first tab: the chapter, how much of it is seen, and its reward.
class vqLayerChapterProgress : public canvas::Node {
public:
    static constexpr int rewardBox = 100; // its button
    void initLayer(vqWindowStoryProgressList* owner, int chapter);
    void checkClearChapter(); // the box answers only when all stories are seen

private:
    void layGauge();
    void layArtwork(const std::string& file);

    framework::Widgets m_widgets;
    int m_chapter = -1;
};
