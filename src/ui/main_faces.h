// How the buttons of the main screen look.
#pragma once
#include "framework/kit/widgets.h"

struct vqGameEventData;

namespace ui {

// A table of widgets as the face of a button. It is as large as the first of them.
class Face : public canvas::Node {
public:
    enum Part { Figure = 1, Words, Time, Mark, RewardMark, Sale, Plate };
    bool init(std::span<const framework::Widget> table);
    void setTime(std::string_view text) { widgets.setText(Time, text); }

    framework::Widgets widgets;
};

// Marks are hidden at first.
canvas::Ptr<Face> makePuzzleFace(std::string_view stageName, std::string_view caption = "msg_250");
canvas::Ptr<Face> makeStoryFace();
canvas::Ptr<Face> makeCollectionFace();
canvas::Ptr<Face> makeRoundFace(const char* icon);
canvas::Ptr<Face> makeShopFace(const std::string& icon, std::string_view title);
canvas::Ptr<Face> makeDailyRewardFace();
canvas::Ptr<Face> makeDailyQuestFace();
canvas::Ptr<Face> makeEventFace(std::string_view type, const vqGameEventData& event); // null: such events have no icon
canvas::Ptr<canvas::Node> makeFreeCoinBubble();

bool isShopIcon(const std::string& name); // the pack has this figure
}
