#include "framework/kit/questions.h"
#include "engine/settings.h"
#include "gamedata/string_table.h"
#include "net/network.h"
#include "net/network_handle_response.h"

using namespace canvas;

namespace framework {
namespace {
void show(Node& owner, std::string text, const PopupStyle& style, Choice buttons, std::function<void(int)> answered) {
    vqPopupWindowManager::the().addPopupWindow({.parent = style.over ? style.over : owner.parent(),
                                                .message = std::move(text),
                                                .title = textOf(style.title),
                                                .button1 = buttons.refuse,
                                                .button2 = buttons.agree,
                                                .answer = {&owner, std::move(answered)},
                                                .z = style.over ? modalHeight : std::max(modalHeight, owner.z())});
}

void run(const Task& task) {
    if (task)
        task();
}
}

void tell(Node& owner, std::string message, Task then, PopupStyle style) {
    show(owner, std::move(message), style, {style.choice.agree, offer::None},
         [then = std::move(then)](int) { run(then); });
}

void ask(Node& owner, std::string question, Task agreed, PopupStyle style, Task refused) {
    show(owner, std::move(question), style, style.choice,
         [agreed = std::move(agreed), refused = std::move(refused)](int button) {
             run(button == answer::Right ? agreed : refused);
         });
}

void tellUnanswered(Node& owner, Task then) {
    if (!IS_SINGLE_MODE && !vqNetwork::the().responseHandler().hasLastWord())
        tell(owner, textOf("msg_no_answer"), std::move(then));
}

bool refuseOffline(Node& owner, PopupStyle style) {
    if (IS_SINGLE_MODE)
        tell(owner, textOf("msg_no_account_offline"), {}, style);
    return IS_SINGLE_MODE;
}

Node* above(const Node& window) { return window.parent(2) ? window.parent(2) : window.parent(); }
}
