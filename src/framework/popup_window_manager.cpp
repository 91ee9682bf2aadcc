/*
 * Shows popups one at a time, in the order in which they were asked for. A request goes to the
 * back of the line, and showPopup() takes the front one as soon as no other stands; closing or
 * destroying a popup calls it again.
 */
#include "framework/popup_window_manager.h"
#include "engine/logger.h"
#include "engine/semi_html.h"

using namespace canvas;

namespace {
Ptr<Node> coloredMessage(const vqPopupRequest& request) {
    const auto size = float(request.fontSize);
    Ptr<Node> back = vqPopupWindow::makeMessage("");
    auto* text = back->add(build<vqSemiHtmlTextManager>("", Rgba{84, 40, 40}, size, Vec2{850, size + 6}, false), 1);
    text->setText(request.message);
    // The height is known only after setText(). A text 87 high in the box of 287 gets its top at
    // 187 and its foot at 100, which is the middle.
    text->setPosition({40, (back->size().y + text->height()) / 2});
    return back;
}
}

int vqPopupWindowManager::addPopupWindow(vqPopupRequest request) {
    if (!request.parent)
        return -1;
    const int id = ++m_lastId;
    vqLogger::the().log(vqLogger::Debug, "vqPopupWindowManager::addPopupWindow %d", id);
    // Taken before the request is moved away, and weak because the parent may go while the popup
    // waits.
    const Weak<Node> parent = request.parent;
    m_waiting.push_back({id, parent, std::move(request)});
    showPopup();
    return id;
}

void vqPopupWindowManager::showPopup() {
    vqLogger::the().log(vqLogger::Debug, "vqPopupWindowManager::showPopup remain=%d", m_waiting.size());
    // Passes over requests whose parent has gone, until one popup stands or the line is empty.
    while (!m_shown && !m_waiting.empty()) {
        const Waiting next = std::move(m_waiting.front());
        m_waiting.pop_front();
        if (!next.parent)
            continue;
        const vqPopupRequest& r = next.request;
        vqPopupWindow* popup = next.parent->add(build<vqPopupWindow>(), r.z);
        m_shown = popup;
        Ptr<Node> content = r.content    ? r.content
                            : r.semiHtml ? coloredMessage(r)
                                         : vqPopupWindow::makeMessage(r.message, r.fontSize);
        popup->ask(next.id, r.title, std::move(content), r.button1, r.button2, r.answer);
    }
}

void vqPopupWindowManager::closePopup(const vqPopupWindow* popup) {
    if (m_shown && m_shown != popup)
        return; // another popup, which never stood in this line
    m_shown = nullptr;
    showPopup();
}

// A popup on the screen stays there and only loses its place; those still waiting are dropped
// without an answer.
void vqPopupWindowManager::clearAllPopup() {
    m_shown = nullptr;
    m_waiting.clear();
}
