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

void vqMenuItemSprite::hold(Held state) {
    m_held = state;
    m_heldFor = 0;
}

void vqMenuItemSprite::setAutoClick(float firstDelay, float interval) {
    hold(Held::No);
    m_firstDelay = firstDelay;
    m_interval = std::max(interval, stepSeconds);
    updateEachStep(firstDelay >= 0);
}

void vqMenuItemSprite::onDraw(canvas::Painter& painter) {
    vqRenderer::the().drawRect(painter, {0, 0, size().x, size().y}, {1, 0, 0, 0.8f});
}

void vqMenuItemSprite::update(float dt) {
    m_heldFor += dt;
    if (m_held == Held::Repeating && m_heldFor >= m_interval) {
        m_heldFor -= m_interval; // the rest counts for the next click
        doClick();
    } else if (m_held == Held::Waiting && m_heldFor >= m_firstDelay) {
        hold(Held::Repeating);
        doClick();
    }
}

void vqMenuItemSprite::doClick() {
    const Ptr<vqMenuItemSprite> alive(this);
    activate();
    showPressed(true);
    start(inOrder({wait(0.05f), call([this] { showPressed(false); })}));
}

// Faces are laid out from their corner: the shrunken one moves, so that its middle stays.
void vqMenuItemSprite::showPressed(bool on) {
    Node* face = pressedFace();
    if (!face)
        return;
    face->setScale(m_restScale);
    face->setPosition(m_restPlace);
    if (!on)
        return;
    const Vec2 box = face->bounds().size();
    face->setPosition(m_restPlace + box * ((1 - m_selectedScale) / 2));
    face->setScale(m_restScale * m_selectedScale);
}

void vqMenuItemSprite::selected() {
    hold(Held::Waiting);
    Button::selected();
    if (m_shrinks)
        showPressed(true);
}

void vqMenuItemSprite::unselected() {
    hold(Held::No);
    Button::unselected();
    if (m_shrinks)
        showPressed(false);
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
    node->setScale(scale * 0.3f);
    node->start(inOrder({easeIn(scaleTo(scale * 1.1f, 0.3f * t), 2), scaleTo(scale, 0.1f * t), call(std::move(done))}));
}

void createCommonFrameScaleAction(Node* node, float scale, Task done) {
    const float t = app::timeScale();
    const auto to = [&](float share, float seconds) { return easeIn(scaleTo(scale * share, seconds * t), 2); };
    node->setScale(scale * 0.1f);
    node->start(inOrder({to(1.05f, 0.2f), to(0.97f, 0.16f), to(1.025f, 0.12f), to(1, 0.1f), call(std::move(done))}));
}
