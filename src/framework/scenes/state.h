// A scene of the game is a named state: one layer that builds the rest, and says what the back key does when no window
// wants it.
#pragma once
#include "canvas/node.h"
#include "framework/kit/back_button.h"
#include "framework/kit/heights.h"

namespace framework {

class State : public canvas::Layer, public vqBackbuttonAction {
public:
    bool init();
    void clickBackbutton() override {}
};

void noteScene(const std::string& name);

template<class T> canvas::Ptr<canvas::Scene> makeScene(const std::string& name) {
    noteScene(name);
    auto scene = canvas::build<canvas::Scene>();
    if (auto state = canvas::build<T>())
        scene->add(std::move(state));
    return scene;
}
}
