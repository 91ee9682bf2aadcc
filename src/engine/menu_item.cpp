#include "engine/menu_item.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/logger.h"
#include "engine/renderer.h"
#include "engine/sprite_manager.h"
#include "framework/game.h"

using namespace canvas;

Ptr<vqMenuItemSprite> vqMenuItemSprite::create(Ptr<Node> normal, Ptr<Node> selected, Ptr<Node> disabled,
                                               Clicked clicked) {
    if (!normal)
        vqLogger::the().log(vqLogger::Error, "a button without a picture was made");
    Ptr<vqMenuItemSprite> item =
        build<vqMenuItemSprite>(std::move(normal), std::move(selected), std::move(disabled), std::move(clicked));
    if (const Node* face = item->normalFace()) {
        item->m_restPlace = face->position();
        item->m_restScale = face->scale();
    }
    return item;
}

int vqMenuItemSprite::getUserMenuValue(int index) const {
    return index >= 0 && size_t(index) < m_values.size() ? m_values[size_t(index)] : 0;
}

void vqMenuItemSprite::setUserMenuValue(int index, int value) {
    if (index >= 0 && size_t(index) < m_values.size())
        m_values[size_t(index)] = value;
}

void vqMenuItemSprite::onDraw(canvas::Painter& painter) {
    vqRenderer::the().drawRect(painter, {0, 0, size().x, size().y}, {1, 0, 0, 0.8f});
}

// --- clicks while it is held ---

void vqMenuItemSprite::setAutoClick(float firstDelay, float interval) {
    vqLogger::the().log(vqLogger::Debug, "vqMenuItemSprite::setAutoClick %f, %f", firstDelay, interval);
    setClickState(Idle);
    m_firstDelay = firstDelay;
    m_interval = std::max(interval, stepSeconds);
    updateEachStep(firstDelay >= 0);
}

void vqMenuItemSprite::cancelAutoClick() {
    vqLogger::the().log(vqLogger::Debug, "vqMenuItemSprite::cancelAutoClick");
    setClickState(Idle);
    updateEachStep(false);
}

void vqMenuItemSprite::setClickState(ClickState state) {
    m_clickState = state;
    m_heldFor = 0;
}

void vqMenuItemSprite::updateAutoClick(float dt) {
    m_heldFor += dt;
    if (m_clickState == Repeating)
        updateAutoClickAutoClick();
    else if (m_clickState == Waiting)
        updateAutoClickFirstDelay();
}

void vqMenuItemSprite::updateAutoClickFirstDelay() {
    if (m_heldFor < m_firstDelay)
        return;
    setClickState(Repeating);
    doClick();
}

void vqMenuItemSprite::updateAutoClickAutoClick() {
    if (m_heldFor < m_interval)
        return;
    m_heldFor -= m_interval; // the rest counts for the next click
    doClick();
}

void vqMenuItemSprite::doClick() {
    constexpr float shrunkFor = 0.05f;
    vqLogger::the().log(vqLogger::Debug, "vqMenuItemSprite::doClick()");
    const Ptr<vqMenuItemSprite> alive(this);
    activate();
    selectAnimation();
    start(inOrder({wait(shrunkFor), call([this] { unselectAnimation(); })}));
}

// --- pressed and released ---

void vqMenuItemSprite::selected() {
    setClickState(Waiting);
    Button::selected();
    if (m_shrinks)
        selectAnimation();
}

void vqMenuItemSprite::unselected() {
    setClickState(Idle);
    Button::unselected();
    if (m_shrinks)
        unselectAnimation();
}

// Faces are laid out from their corner: the shrunken one moves, so that its middle stays.
void vqMenuItemSprite::selectAnimation() {
    unselectAnimation(); // it may be shrunken already
    if (Node* face = pressedFace()) {
        face->setPosition(m_restPlace + face->bounds().size() * ((1 - m_selectedScale) / 2));
        face->setScale(m_restScale * m_selectedScale);
    }
}

void vqMenuItemSprite::unselectAnimation() {
    if (Node* face = pressedFace()) {
        face->setScale(m_restScale);
        face->setPosition(m_restPlace);
    }
}

vqMenuItemSprite* makeMenu(Menu* menu, Ptr<Node> normal, Ptr<Node> selected, Ptr<Node> disabled, int z,
                           CVector2<float> position, vqMenuItemSprite::Clicked clicked, bool pressAnimation) {
    Ptr<vqMenuItemSprite> item =
        vqMenuItemSprite::create(std::move(normal), std::move(selected), std::move(disabled), std::move(clicked));
    item->setUseSelectedAnimation(pressAnimation);
    item->setPosition(position - app::window() * 0.5f); // a menu stands at half the window
    item->setAnchor({0, 1});
    return menu->add(std::move(item), z);
}

vqMenuItemSprite* makeMenu(Menu* menu, Ptr<Node> face, int z, CVector2<float> position,
                           vqMenuItemSprite::Clicked clicked) {
    return makeMenu(menu, face, face, face, z, position, std::move(clicked));
}

vqMenuItemSprite* makeMenu(Menu* menu, std::string_view sprite, int z, CVector2<float> position,
                           vqMenuItemSprite::Clicked clicked) {
    const auto make = [&] { return vqSpriteManager::the().makeVwsprite(sprite); };
    Ptr<vqVwSprite> disabled = make();
    if (disabled)
        disabled->setShade(vqGame::ifAny() ? vqGame::the().getGlProgramStateGreyScale() : Shade::None);
    return makeMenu(menu, make(), make(), std::move(disabled), z, position, std::move(clicked));
}

vqMenuItemSprite* makeMenu(Menu* menu, std::string_view normal, std::string_view selected, std::string_view disabled,
                           int z, CVector2<float> position, vqMenuItemSprite::Clicked clicked, bool pressAnimation) {
    vqSpriteManager& sprites = vqSpriteManager::the();
    return makeMenu(menu, sprites.makeVwsprite(normal), sprites.makeVwsprite(selected), sprites.makeVwsprite(disabled),
                    z, position, std::move(clicked), pressAnimation);
}

void createPopupScaleAction(Node* node, float scale, Task done) {
    const float t = app::timeScale(); // lasts equally long at every speed
    node->stopMotions();
    node->setScale(scale * 0.3f);
    node->start(inOrder({easeIn(scaleTo(scale * 1.1f, 0.3f * t), 2), scaleTo(scale, 0.1f * t), call(std::move(done))}));
}

void createCommonFrameScaleAction(Node* node, float scale, Task done) {
    const float t = app::timeScale();
    const auto to = [&](float share, float seconds) { return easeIn(scaleTo(scale * share, seconds * t), 2); };
    node->stopMotions();
    node->setScale(scale * 0.1f);
    node->start(inOrder({to(1.05f, 0.2f), to(0.97f, 0.16f), to(1.025f, 0.12f), to(1, 0.1f), call(std::move(done))}));
}
