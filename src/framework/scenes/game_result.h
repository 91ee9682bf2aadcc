#pragma once
#include "engine/singleton.h"
#include "framework/kit/back_button.h"
#include "framework/kit/widgets.h"

// What a stage ends with: on to the next one, once more, or back to the town.
class vqGameResult : public canvas::ColorLayer, public vqBackbuttonAction, public vqSingleton<vqGameResult> {
public:
    void initResult(bool cleared);
    void initClearMenu(); // after the comic that some stages end with
    void clickBackbutton() override { click(ToTown); }
    void doQuit();
    void doRetry();
    void doNext();

private:
    enum { ToTown, Again, Next }; // its buttons
    void click(int button);
    void goTo(int stage);
    bool m_cleared = false;
    int m_next = 0; // the stage after this one; 0: none
    framework::Widgets m_widgets;
};
