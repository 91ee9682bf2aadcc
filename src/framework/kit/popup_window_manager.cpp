#include "framework/kit/popup_window_manager.h"
#include "engine/logger.h"
#include "engine/semi_html.h"
#include "framework/kit/node_helpers.h"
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
    const auto isDue = [this](const Waiting& one) { // whoever asks from higher up may cover those that show
        return std::ranges::all_of(m_shown, [&](const auto& popup) { return !popup || popup->z() < one.request.z; });
    };
    while (!vqTutorial::isRunning()) { // whose end calls again
        const auto due = std::ranges::find_if(m_waiting, isDue);
        if (due == m_waiting.end())
            return;
        const Waiting next = std::move(*due);
        m_waiting.erase(due);
        if (!next.parent)
            continue;
        vqLogger::the().log(vqLogger::Debug, "vqPopupWindowManager::showPopup %d", next.id);
        const vqPopupRequest& r = next.request;
        vqPopupWindow* popup = next.parent->add(build<vqPopupWindow>(), r.z);
        m_shown.emplace_back(popup);
        popup->ask(next.id, r.title, r.button1, r.button2, r.answer);
        waitForDoubleTap(*popup); // the second of two taps doesn't answer it unread
        if (r.content)
            popup->board()->add(r.content, 1);
        else if (r.semiHtml)
            addColoredText(*popup->setMessage(""), r);
        else
            popup->setMessage(r.message, float(r.fontSize));
    }
}

void vqPopupWindowManager::closePopup(const vqPopupWindow* popup) {
    std::erase(m_shown, popup);
    showPopup();
}

void vqPopupWindowManager::clearAllPopup() {
    m_shown.clear();
    m_waiting.clear();
}
