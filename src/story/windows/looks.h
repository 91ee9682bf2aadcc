// What both tabs of the story window have in common. Places are those of its binder.
#pragma once
#include "framework/kit/widgets.h"

namespace story {

constexpr canvas::Vec2 leftPagePlace{32, 36}, leftPageSize{697, 867};
constexpr int rightPageId = -20;

constexpr auto rightPage() { // with the rings that hold it
    using namespace framework;
    return table(slice("ui/board_story_back05_75.02", 984, 867).at(746, 36).anchor(0, 0).as(rightPageId),
                 picture("ui/board_story_rules.png").at(478, 474).z(0).in(rightPageId), // below its cards
                 slice("ui/board_story_back02_116.02", 116, 913).at(735, 25).anchor(0.5f, 0).z(2),
                 picture("ui/board_story_back06.png").at(735, 777).z(1001),
                 picture("ui/board_story_back06.png").at(735, 204).z(1001));
}

constexpr auto leftPage() {
    using namespace framework;
    return table(slice("ui/board_story_back03_32.02", leftPageSize.x, leftPageSize.y).anchor(0, 0).z(0),
                 picture("ui/board_story_back04.png").at(348, 85));
}

constexpr framework::Ink clearInk{{255, 255, 255}, {116, 68, 5}, 5};
std::string chapterClearTitle(int chapter);
void playSound(const char* name); // of "sound/", an mp3 file

// A tab's content. It lies on the binder, and neither takes touches away nor hears the back key.
class Pane : public canvas::Node {
public:
    virtual void endPopupScaleAction() {} // the window has popped in
};
}
