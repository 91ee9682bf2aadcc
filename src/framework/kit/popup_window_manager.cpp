#include "framework/kit/popup_window_manager.h"
#include "engine/logger.h"
#include "engine/semi_html.h"
#include "framework/tutorial.h"

using namespace canvas;

namespace {
void addColoredText(Node& paper, const vqPopupRequest& request) {
    const auto size = float(request.fontSize);
    auto* text =
        paper.add(build<vqSemiHtmlTextManager>("", framework::onBoard.text, size, Vec2{850, size + 6}, false), 1);
    text->setText(request.message);
    const float share = std::min(1.f, (paper.size().y - 30) / text->height());
    text->setScale(share);
    text->setPosition({40, (paper.size().y + text->height() * share) / 2});
}
}

int vqPopupWindowManager::addPopupWindow(vqPopupRequest request) {
    if (!request.parent)
        return -1;
    const int id = ++m_lastId;
    vqLogger::the().log(vqLogger::Debug, "vqPopupWindowManager::addPopupWindow %d", id);
    const Weak<Node> parent = request.parent;
    m_waiting.push_back({id, parent, std::move(request)});
    showPopup();
    return id;
}

void vqPopupWindowManager::showPopup() {
    vqLogger::the().log(vqLogger::Debug, "vqPopupWindowManager::showPopup remain=%d", m_waiting.size());
    while (!m_shown && !m_waiting.empty() && !vqTutorial::isRunning()) { // whose end calls again
        const Waiting next = std::move(m_waiting.front());
        m_waiting.pop_front();
        if (!next.parent)
            continue;
        vqLogger::the().log(vqLogger::Debug, "vqPopupWindowManager::showPopup %d", next.id);
        const vqPopupRequest& r = next.request;
        vqPopupWindow* popup = next.parent->add(build<vqPopupWindow>(), r.z);
        m_shown = popup;
        popup->ask(next.id, r.title, r.button1, r.button2, r.answer);
        if (r.content)
            popup->board()->add(r.content, 1);
        else if (r.semiHtml)
            addColoredText(*popup->setMessage(""), r);
        else
            popup->setMessage(r.message, float(r.fontSize));
    }
}

void vqPopupWindowManager::closePopup(const vqPopupWindow* popup) {
    if (m_shown && m_shown != popup)
        return; // another popup, which never stood in this line
    m_shown = nullptr;
    showPopup();
}

void vqPopupWindowManager::clearAllPopup() {
    m_shown = nullptr;
    m_waiting.clear();
}
