// The lower left corner of a stage: the character, his gauge, and what the two have to say.
#pragma once
#include "canvas/node.h"
#include "puzzle/view/places.h"
#include "puzzle/view/skills/companion.h"

namespace puzzle {
class SkillGauge;
struct Board;
struct Event;

class SkillCorner {
public:
    SkillCorner(canvas::Node& layer, Board& board, const Places& places);

    void hear(const Event& event);
    void show();                 // after each step of the board
    bool touch(canvas::Vec2 at); // true: it was for the character alone
    static canvas::Vec2 onCharacter(const Places& places) { return places.beside(215, -380); }
    static bool isOnCharacter(const Places& places, canvas::Vec2 point); // or on his gauge
    Companion& companion() { return m_companion; }
    SkillGauge& gauge() { return *m_gauge; }

private:
    void addExplanation(canvas::Node& layer);
    void addCall(canvas::Node& layer);
    void showCharge();
    void followCascade();
    void fill();
    void empty();

    Board& m_board;
    Places m_places;
    Companion m_companion;
    SkillGauge* m_gauge = nullptr;
    canvas::Node* m_explanation = nullptr; // what charges the gauge
    canvas::Node* m_call = nullptr;        // "Touch"
    int m_shownCharge = 0, m_steps = 0, m_breaksSeen = 0;
};
}
