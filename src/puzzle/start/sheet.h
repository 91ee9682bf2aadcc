// What the pieces of the screen before a stage have in common.
#pragma once
#include "puzzle/view/panel.h"

namespace prestage {

enum Button {
    Close = 100,
    StartWithVideo,
    Start,
    FirstItem, // one for each item, in the order of their asset slots
    OpenChoice = 107,
    Choose,
    Previous,
    Next,
    CloseChoice,
    Boost = 112,
    BoostWords, // its balloon
    ChangeStage = 121,
    OpenAchievements,
};

namespace height { // on the popup, from the bottom up
enum {
    LessonShade = 105,
    Shade = 499,
    Panel = 500,
    Corner = 520,
    Boosts = 538,
    Strips = 1000,
    Buttons = 2000,
    Choice = 2100,
    Balloon = 2500,
    Board = 3990,
    Lesson = 4000,
};
}

// Lies in the middle of the screen and is scaled for it: places on it are pixels from there.
class Sheet : public canvas::Node {
public:
    using Clicked = framework::Widgets::Clicked;
    bool init(Clicked clicked = {});
    framework::Widgets widgets;

protected:
    void cover(canvas::Ptr<canvas::Node> shade); // stretches it over the screen, behind all else on the sheet
    void showTime(int label, float seconds);     // of the sheet's one countdown; an unchanged text isn't set again

private:
    int64_t m_seconds = -1;
    std::string m_time;
};

using puzzle::onBlue, puzzle::onOrange;
constexpr framework::Ink onBlueSmall{{10, 62, 96}}; // a stroke would clog it

const char* videoSign();                                            // struck out for who has a season ticket
constexpr auto videoButton(int number, float x, const char* sign) { // without its words
    using namespace framework;
    return table(pictureButton(number, "ui/Btn_stagestart_02.png").at(x, -346), picture(sign).at(299, 77).in(number));
}

void logClick(int button);
void holdTown(canvas::Node& popup); // its controls stay away
void releaseTown();                 // once the popup has left: they come back
}
