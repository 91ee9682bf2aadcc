/*
 * Draws one outfit as a small framed portrait above its name, grey while it isn't owned and with a
 * bubble while it is worn. initLayer stores the person and the outfit; updateLayer then throws all
 * widgets away and builds them again, since selection swaps the frame on which the others stand.
 */
#include "collection/layer_character_skin.h"
#include "collection/figures.h"
#include "framework/kit/buttons.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Frame, Bubble };

constexpr Widget frameOf(const char* name) { return slice(name, 159, 130).anchor(0, 0).at(0, 40).as(Frame); }
constexpr Widget plainFrame = frameOf("ui/Board_collection_14.131");
constexpr Widget selectedFrame = frameOf("ui/Board_collection_select_14.137.14");
constexpr Widget name = label("", 24).at(79, -15).fit(150).in(Frame);
constexpr auto worn = table(picture("ui/img_collection_bubble.png").anchor(0, 0).at(90, 55).in(Frame).as(Bubble),
                            label("msg_234", 20, {{255, 255, 255}, {148, 58, 26}, 2}).at(34, 46).fit(54).in(Bubble));

Ptr<Node> portraitOf(const vqGameDataUnit& unit, const std::string& skin) {
    Ptr<vqSpineSprite> figure = collection::makeFigure(unit, skin);
    if (!collection::ownsSkin(unit, skin))
        makeGrey(*figure);
    // Taller people are moved further down behind the window: npcHeight 100 at spriteScale 1 gives
    // 100 * 0.01 * 140 * 0.3 = 42, so y = -32. Without a portrait ratio y stays 10.
    const float sunk = unit.portraitHRatio > 0 ? unit.npcHeight * unit.spriteScale * 0.01f * 140 * 0.3f : 0;
    figure->setPosition({79, 10 - sunk});
    figure->setScale(unit.spriteScale * 0.2f);
    return collection::cutOut(figure, {2, 2, 155, 126});
}
}

void vqLayerCharacterSkin::initLayer(int character, const std::string& skin, bool selected) {
    setAnchor({0.5f, 0.5f});
    setSize(cellSize);
    m_character = character;
    m_skin = skin;
    m_widgets.start(this, {});
    updateLayer(selected);
}

void vqLayerCharacterSkin::updateLayer(bool selected) {
    m_widgets.clear();
    Node* frame = m_widgets.add(selected ? selectedFrame : plainFrame);
    const vqGameDataUnit* unit = collection::unitOf(m_character);
    // A person without a row, or whose row isn't marked as Spine, gets the bare frame.
    if (!unit || !unit->isSpine)
        return;
    frame->add(portraitOf(*unit, m_skin));
    m_widgets.add(name, textOf(m_skin + "_title"));
    if (m_skin == player().getCharacterSkin(m_character))
        m_widgets.lay(worn);
}
