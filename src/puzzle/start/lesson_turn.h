#pragma once
#include "puzzle/start/items.h"
#include "puzzle/start/sheet.h"

namespace prestage {

// Leads the player through the popup on the stages where an item opens, and where the characters come.
class LessonTurn : public Sheet {
public:
    static bool isDue(int stage);
    bool init(int stage, float startX); // where the start button stands

    const Item* item() const { return m_item; } // null: it is about the characters
    bool tapItem(const Item& item);             // false: that one doesn't answer now
    void toggleTutorialTurn();                  // the next words about the characters
    bool pointsAtStart() const { return m_step == AtStart; }

private:
    void pointAtStart();
    enum Step { AtItem, AtCharacter, AtChangeButton, AtStart } m_step = AtItem;
    const Item* m_item = nullptr;
    float m_startX = 0;
};

canvas::Vec2 topOf(const Item& item); // where a balloon about it points
canvas::Ptr<Sheet> drawTutorialBalloon(const Item& item);
canvas::Ptr<Sheet> drawExplainBalloon(canvas::Vec2 about, const std::string& text); // goes by itself
canvas::Ptr<Sheet> drawStartHint(float startX);                                     // a hand on the start button
}
