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

class vqLayerChapterList : public framework::Cards<vqLayerChapter> { // of the chapters that the player has reached
public:
    void initChapterList();
    int getFirstChapterIndex() const { return cards().empty() ? -1 : cards().front()->getChapterIndex(); }
    int getLastChapterIndex() const { return cards().empty() ? -1 : cards().back()->getChapterIndex(); }
    vqLayerChapter* getLayerChaptersByInventoryIndex(int index) const { return cardAt(index); }
};
