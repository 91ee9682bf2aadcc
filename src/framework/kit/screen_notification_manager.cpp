#include "framework/kit/screen_notification_manager.h"
#include "canvas/app.h"
#include "engine/label.h"
#include "engine/screen_metrics.h"
#include "framework/kit/heights.h"

using namespace canvas;

void vqScreenNotificationManager::addNotification(Node* parent, std::string_view text, const vqColorF& strokeColor,
                                                  const vqColorF& textColor) {
    if (!parent)
        parent = app::scene();
    if (!parent)
        return;
    for (Notice& notice : m_notices)
        if (notice.label)
            notice.label->setPosition(notice.label->position() + Vec2{0, 30 * g_defaultScale.y});
    auto label = build<vqLabelShadow>(text, 24, Align::Centre, Align::Start, strokeColor, textColor, false,
                                      Vec2{-1, -1}, true, 3);
    label->setScale(g_defaultScale.x);
    label->setPosition({app::window().x / 2, app::window().y - 150 * g_defaultScale.x});
    m_notices.push_back({parent->add(std::move(label), framework::noticeHeight)});
}

void vqScreenNotificationManager::update(float dt) {
    std::erase_if(m_notices, [dt](Notice& notice) {
        if (!notice.label)
            return true;
        notice.left -= dt;
        if (notice.fading)
            notice.label->setAlpha(std::max(0.f, notice.left));
        if (notice.left > 0)
            return false;
        if (notice.fading) {
            notice.label->leave();
            return true;
        }
        notice.fading = true;
        notice.left = 1;
        return false;
    });
}
