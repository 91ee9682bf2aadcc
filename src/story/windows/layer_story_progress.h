#pragma once
#include "framework/kit/card_list.h"
#include "framework/kit/widgets.h"
#include "gamedata/assets.h"

struct vqGameDataStory;

// The card of a story. It draws and answers questions; what a tap does is its window's affair.
class vqLayerStoryProgress : public canvas::Layer {
public:
    static constexpr int videoCard = -2; // in place of a story
    static constexpr canvas::Vec2 cardSize{864, 144};

    void initStory(int story, bool replayMode);
    void updateCard();
    void updateRequireAsset();
    void update(float dt) override;

    bool isCanComplete() const; // the player has the stars
    bool isCompleted() const;
    int getStoryIndex() const { return m_story; }
    canvas::Ptr<vqLayerStoryProgress> cloneLayer() const;

private:
    const vqGameDataStory* row() const;
    void layPortrait(const vqGameDataStory& story);
    void celebrate();

    framework::Widgets m_widgets;
    vqGameResourceData m_assets; // the player's, when the price was drawn
    int m_story = -1;
    bool m_replayMode = false, m_isShownSeen = false;
};

class vqLayerStoryProgressList : public framework::Cards<vqLayerStoryProgress> {
public:
    static constexpr int whatIsOpen = -1; // in place of a chapter, whose stories are listed to be seen again
    void initStoryProgressList(int chapter, bool withAdCard);
    vqLayerStoryProgress* getLayerStoryProgressByInventoryIndex(int index) const { return cardAt(index); }
    void showPressed(int index, bool on) const;
};
