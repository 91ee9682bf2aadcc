#include "collection/layer_employee_card.h"
#include "engine/sprite.h"
#include "engine/sprite_manager.h"
#include "framework/kit/buttons.h"
#include "framework/kit/icons.h"

using namespace canvas;

namespace {
constexpr float middle = 178;
constexpr framework::Ink notHired{{128, 128, 128}};

Node* addSprite(Node& to, std::string_view id, Vec2 at, int z) {
    Node* sprite = to.add(vqSpriteManager::the().makeVwsprite(id), z);
    if (sprite) {
        sprite->setAnchor({0, 0});
        sprite->setPosition(at);
    }
    return sprite;
}

void addIcon(Node& board, const vqGameDataUnit& unit, bool hired) {
    float scale = 1;
    Node* icon = board.add(getLargeIconSprite(unit, scale));
    if (!icon)
        return;
    icon->setPosition({middle, 600});
    icon->setScale(scale);
    if (!hired)
        makeGrey(*icon);
}
}

void vqLayerEmployeeCard::initEmployeeCard(const vqEmployeeCardData& data) {
    m_data = data;
    if (data.uniqueIndex < 0 && data.unitIndex < 0)
        return;
    m_hired = data.uniqueIndex >= 0;
    m_unit = data.getGameDataUnit();
    m_employee = data.getGameProgressDataUnit();
    setAnchor({0, 0});
    updateCard(m_hired);
    selectCard(false);
    updateCardState();
    updateEachStep();
}

void vqLayerEmployeeCard::updateCard(bool hired) {
    m_hired = hired;
    if (m_board)
        m_board->leave();
    m_checkMark = nullptr; // it lay on the old board
    m_board = addSprite(*this, "ui/Product_Board", {}, 0);
    if (!m_board || !m_unit)
        return;
    addIcon(*m_board.get(), *m_unit, hired);
    float y = 500;
    for (const std::string& line : getDefaultEmployeeDesc(*m_unit, m_employee)) {
        const framework::Ink ink = hired ? framework::black : notHired;
        Node* label = m_board->add(framework::makeLabel(line, 32, ink, Align::Centre, Align::Start), 2);
        label->setPosition({middle, y});
        framework::fit(*label, 320);
        y -= 36;
    }
}

void vqLayerEmployeeCard::selectCard(bool selected) {
    m_selected = selected;
    if (selected && !m_checkMark && m_board)
        m_checkMark = addSprite(*m_board.get(), "temp/check", {45, 10}, 10);
    else if (!selected && m_checkMark)
        std::exchange(m_checkMark, nullptr)->leave();
}
