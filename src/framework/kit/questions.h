// The popups of one text: a notice with one button, and a question with two. They stand in line with all others.
#pragma once
#include "framework/kit/popup_window_manager.h"

namespace framework {

struct Choice { // the looks of the buttons; a notice has the second one alone
    int refuse, agree;
};
constexpr Choice okOrCancel{offer::Cancel, offer::Ok}, yesOrNo{offer::No, offer::Yes},
    retryOrClose{offer::Close, offer::Retry}, onlyClose{offer::None, offer::Close};

struct PopupStyle {
    std::string_view title = "msg_information"; // a key of the text table
    Choice choice = okOrCancel;
    canvas::Node* over = nullptr; // what is covered; null: the owner, and all that lies beside it
};

// Only an owner that still lives hears the answer.
void tell(canvas::Node& owner, std::string message, canvas::Task then = {}, PopupStyle style = {});
void ask(canvas::Node& owner, std::string question, canvas::Task agreed, PopupStyle style = {},
         canvas::Task refused = {});

void tellUnanswered(canvas::Node& owner, canvas::Task then = {}); // a hotel's page came instead; not without a server
bool refuseOffline(canvas::Node& owner, PopupStyle style = {});   // true: there is no server, and the player is told
canvas::Node* above(const canvas::Node& window); // where popups cover the window and all that lies beside its parent
}
