// The popups that options and accounts need over and over. Titles are keys of the text table.
#pragma once
#include "framework/kit/popup_window_manager.h"

namespace ui {

struct Choice { // the looks of the two buttons
    int refuse, agree;
};
constexpr Choice yesOrNo{framework::offer::No, framework::offer::Yes},
    okOrCancel{framework::offer::Cancel, framework::offer::Ok};

int tell(canvas::Node* parent, std::string message, std::string_view title = "msg_information"); // answers its id
// Only the second button agrees, and only an owner that still lives hears of it.
void ask(canvas::Node* parent, Choice choice, std::string_view title, std::string message, canvas::Node* owner,
         canvas::Task agreed);
bool refuseOffline(canvas::Node* parent);        // true: there is no server, and the player is told so
canvas::Node* above(const canvas::Node& window); // where popups cover the window and all that lies beside it
}
