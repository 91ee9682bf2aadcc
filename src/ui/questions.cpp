/*
 * Wraps the popup manager for plain messages, yes-or-no questions and the refusal of what needs a
 * server. Titles come in as keys and are looked up here, while messages must be finished texts.
 */
#include "ui/questions.h"
#include "engine/settings.h"
#include "gamedata/string_table.h"

namespace ui {

int tell(canvas::Node* parent, std::string message, std::string_view title) {
    return vqPopupWindowManager::the().addPopupWindow(
        {.parent = parent, .message = std::move(message), .title = textOf(title)});
}

void ask(canvas::Node* parent, Choice choice, std::string_view title, std::string message, canvas::Node* owner,
         canvas::Task agreed) {
    // The refusing button is the left one and is dropped here, so callers learn only of a yes.
    const auto heard = [agreed = std::move(agreed)](int button) {
        if (button == framework::answer::Right)
            agreed();
    };
    vqPopupWindowManager::the().addPopupWindow({.parent = parent,
                                                .message = std::move(message),
                                                .title = textOf(title),
                                                .button1 = choice.refuse,
                                                .button2 = choice.agree,
                                                .answer = {owner, heard}});
}

// The answer lets a caller tell the player and leave in one condition.
bool refuseOffline(canvas::Node* parent) {
    if (IS_SINGLE_MODE)
        tell(parent, textOf("msg_no_account_offline"));
    return IS_SINGLE_MODE;
}

// Prefers the grandparent, and takes the parent when there is none.
canvas::Node* above(const canvas::Node& window) { return window.parent(2) ? window.parent(2) : window.parent(); }
}
