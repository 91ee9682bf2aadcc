#include "framework/kit/node_helpers.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/label.h"
#include "engine/screen_metrics.h"
#include "framework/kit/heights.h"
#include <numbers>

using namespace canvas;

vqMenuItemSprite* addTextButton(Menu* menu, int z, std::string_view text, CVector2<float> position,
                                vqMenuItemSprite::Clicked clicked, float opacity) {
    const auto alpha = vqColorF::byte(opacity);
    Ptr<Picture> face = Picture::load("button.png");
    Text* label = face->add(makeTextLabel(text, {1, 1, 1, 1}, "", 40));
    label->setAnchor({0.5f, 0.5f});
    label->setPosition({134, 41});
    label->setOpacity(alpha);
    vqMenuItemSprite* item = makeMenu(menu, std::move(face), z, position, std::move(clicked));
    item->setScale(g_defaultScale.x);
    item->setOpacity(alpha);
    return item;
}

namespace {
void setPausedBelow(Node& node, bool on) {
    node.setPaused(on);
    for (const Ptr<Node>& child : node.children())
        setPausedBelow(*child, on);
}

void fadeOut(Node& node, float seconds) {
    node.start(fadeTo(0, seconds));
    for (const Ptr<Node>& child : node.children())
        fadeOut(*child, seconds);
}
}

void pauseRecursive(Node* node) {
    if (node)
        setPausedBelow(*node, true);
}

void resumeRecursive(Node* node) {
    if (node)
        setPausedBelow(*node, false);
}

void waitForDoubleTap(Node& on, float seconds) {
    if (auto* menu = dynamic_cast<Menu*>(&on); menu && menu->enabled()) {
        menu->setEnabled(false);
        menu->after(seconds, [menu] { menu->setEnabled(true); });
    }
    for (const Ptr<Node>& child : on.children())
        waitForDoubleTap(*child, seconds);
}

void restButton(Button& clicked) {
    clicked.setEnabled(false);
    clicked.after(secondsOfDoubleTap, [&clicked] { clicked.setEnabled(true); });
}

Node& restBackKey(Node& scene, float seconds) {
    Node* deaf = scene.add(build<Node>(), framework::loadingHeight);
    deaf->listen(everyKey());
    deaf->start(inOrder({wait(seconds), leaveParent()}));
    return *deaf;
}

void uncover(Node& cover, float seconds) {
    cover.ignoreInput();
    restBackKey(*cover.parent(), seconds + secondsOfDoubleTap);
    fadeOut(cover, seconds);
    cover.start(inOrder({wait(seconds), leaveParent()}));
}

Motion getCommonClickAction() {
    const float t = app::timeScale();
    return inOrder({easeIn(scaleTo(0.95f, 0.15f * t), 0.85f), scaleTo(1, 0.05f * t)});
}

Motion springOpen() { // so little that a finger which is on a button stays there
    return springFrom(0.9f, 0.26f * app::timeScale());
}

float getAngleRad(CVector2<float> from, CVector2<float> to) {
    const CVector2<float> way = to - from;
    if (way.length() == 0)
        return 0;
    const float angle = std::atan2(-way.y, way.x);
    return way.x < 0 && angle > 0 ? angle - 2 * std::numbers::pi_v<float> : angle; // left is minus half a turn
}

std::optional<CVector2<float>> lineOverlapPoint(CVector2<float> a1, CVector2<float> a2, CVector2<float> b1,
                                                CVector2<float> b2) {
    const CVector2<double> a{a2.x - a1.x, a2.y - a1.y}, b{b2.x - b1.x, b2.y - b1.y}, gap{a1.x - b1.x, a1.y - b1.y};
    const double cross = b.y * a.x - b.x * a.y;
    if (cross == 0)
        return std::nullopt; // side by side
    const double onA = (b.x * gap.y - b.y * gap.x) / cross, onB = (a.x * gap.y - a.y * gap.x) / cross;
    if (onA < 0 || onA > 1 || onB < 0 || onB > 1)
        return std::nullopt;
    return CVector2<float>{std::trunc(float(a1.x + onA * a.x)), std::trunc(float(a1.y + onA * a.y))};
}
