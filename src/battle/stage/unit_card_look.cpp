#include "battle/stage/unit_card_look.h"
#include "battle/object/effects.h"
#include "engine/label.h"
#include "engine/language.h"
#include "gamedata/units.h"

using namespace canvas;

namespace battle {

UnitCardLook addUnitCard(Node& parent, const vqGameDataUnit& unit, int z) {
    constexpr Vec2 labelBox{120, 76};
    UnitCardLook look{.box = addSprite(parent, "ui/Chr_Thumb_Box", {}, z)};
    addSprite(*look.box, "ui/Chr_Thumb_Box_FrameD", {}, 100);
    if (unit.thumbId.empty()) {
        look.name = addCardLabel(*look.box, unit.getUnitName(), {255, 255, 255}, 20, labelBox, {}, {}, 1);
        return look;
    }
    look.thumbnail = addSprite(*look.box, unit.thumbId, {68, 10}, 3, {0.5f, 0});
    look.name = addCardLabel(*look.box, unit.getUnitName(), {0, 0, 0}, 26, labelBox, {68, -2}, {0.5f, 1}, 1);
    return look;
}

Node* addSelectionFrame(Node& box) { return addSprite(box, "ui/Chr_Thumb_Box_Frame", {}, 101); }

Text* addCardLabel(Node& on, std::string_view text, Rgb color, float fontSize, Vec2 box, Vec2 pos, Vec2 anchor, int z) {
    const Align v = anchor.y == 1 ? Align::Start : Align::Centre;
    Text* label =
        on.add(makeTextLabel(text, {1, 1, 1, 1}, TEXTURE_FONT_NAME(true), fontSize, box, Align::Centre, v), z);
    label->setColor(color);
    label->setAnchor(anchor);
    label->setPosition(pos);
    return label;
}
}
