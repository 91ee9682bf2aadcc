// What the things around a board are laid on. They count in the design's pixels, from a point of the window.
#pragma once
#include "framework/kit/widgets.h"
#include "gamedata/assets.h"
#include "puzzle/view/cast.h"

namespace puzzle {
canvas::Node* addPanel(canvas::Node& on, canvas::Vec2 origin, int z = 0);
void addCoinBar(canvas::Node& on, float fromLeft, float fromTop); // it only shows

constexpr framework::Widget actor(const Person& who, const char* state) { // dressed as the player chose
    return framework::person(who.file, state).dressedAs(who.employee);
}
constexpr framework::Widget effect(const char* name, const char* state) {
    return framework::figure(name, "spine_fx/Images_FX", state);
}
constexpr framework::Widget fire(const char* name, const char* state) {
    return framework::figure(name, "spine_fx/Fire", state);
}
void playOnce(canvas::Node* figure, float speed = 1); // its state, from the start

constexpr auto coinBalloon(int id, int amountId, float x, float y) { // what a colleague thinks of
    using namespace framework;
    return table(picture("ui/Thinking_Box_S01.png").at(x, y).scale(0.6f).z(3).as(id),
                 icon(vqGameResourceData::Coin).at(150, 234).scale(1.5f).in(id),
                 label("", 90, framework::onBoard).at(305, 234).fit(190).in(id).as(amountId));
}

// On the large buttons.
constexpr framework::Ink onOrange{{255, 255, 255}, {151, 73, 10}, 3}, onBlue{{255, 255, 255}, {18, 92, 134}, 3};
constexpr framework::Ink onTooDear{framework::tooDear.text, {255, 255, 255}, 7}; // a price
}
