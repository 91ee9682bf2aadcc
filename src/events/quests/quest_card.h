// What the cards of daily quests and of achievements have in common.
#pragma once
#include "framework/kit/card_list.h"
#include "framework/kit/widgets.h"

struct vqGameDataQuest;

namespace events {

int64_t percentOf(int progress, int target); // 0 without a target

class QuestCard : public canvas::Node {
public:
    static constexpr canvas::Vec2 cardSize{278, 612};
    enum Button { Claim = 100, Change };

protected:
    struct Standing {
        int progress;
        bool isCompleted, isReceived;
    };
    void layBoard(const char* file, bool isCompleted);
    void layQuest(const vqGameDataQuest&, Standing, int clipNumber); // any number: the clips' colours repeat
    virtual void menuCallback(int button) = 0;

    framework::Widgets widgets;

private:
    void layIcon(const std::string& name);
    void layGauge(int64_t percent);
    void layRewards(const vqGameDataQuest&, bool isCompleted);
};

template<class Card> class QuestCardRow : public framework::Cards<Card> {
public:
    QuestCardRow() {
        this->m_cardSize = QuestCard::cardSize;
        this->m_cardGap = {5, 0};
        this->m_rows = 1;
    }
};

// The tray in which a tab's cards scroll.
class QuestTray : public canvas::Node {
public:
    bool init();
    template<class Row> Row* renew() { // takes the place of the one before
        m_ground->clear();
        return addCardList<Row>(m_ground, {40, 32, 1435, 612});
    }

private:
    canvas::Node* m_ground = nullptr;
};
}
