#pragma once
#include "framework/kit/card_list.h"
#include "framework/kit/widgets.h"

class vqLayerChapter : public canvas::Node { // the card of a chapter
public:
    void initChapter(int chapter);
    void updateCard();
    int getChapterIndex() const { return m_chapter; }
    bool isShowFullInfo() const; // the player has reached it

private:
    framework::Widgets m_widgets;
    int m_chapter = -1;
};

class vqLayerChapterList : public vqCommonScrollViewCardList { // of the chapters that the player has reached
public:
    void initChapterList();
    int getFirstChapterIndex() const { return m_cards.empty() ? -1 : m_cards.front()->getChapterIndex(); }
    int getLastChapterIndex() const { return m_cards.empty() ? -1 : m_cards.back()->getChapterIndex(); }
    vqLayerChapter* getLayerChaptersByInventoryIndex(int index) const; // null: there is none

private:
    std::vector<vqLayerChapter*> m_cards;
};
