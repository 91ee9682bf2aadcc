// What the battle shows beside its objects, and in which order things are drawn.
#pragma once
#include "engine/sprite.h"

class vqDefaultObject;
class vqSpriteEffectObject;
struct vqGameDataUnit;

namespace battle {

void loadSprites(); // the battle's resource list; once is enough
// Null for an empty name; for an unknown one too, and the log tells it once.
canvas::Ptr<vqVwSprite> makeSprite(std::string_view name);
// The same, placed on a node by its lower left corner unless another anchor is given.
vqVwSprite* addSprite(canvas::Node& parent, std::string_view name, canvas::Vec2 pos = {}, int z = 0,
                      canvas::Vec2 anchor = {});
canvas::Gauge* addBar(canvas::Node& frame, std::string_view name, canvas::Vec2 pos, canvas::Vec2 anchor); // full
// Both play once and go. An effect is an object of the field, a flash just a node.
vqSpriteEffectObject* showEffect(std::string_view name, canvas::Vec2 pos, int z, bool flipX = false);
void flash(canvas::Node& parent, std::string_view name, canvas::Vec2 pos, int z);

struct Figure { // of a unit: a skeleton or a sprite, in its own size; empty when there is none
    canvas::Ptr<canvas::Node> node;
    vqVwSpriteCommon* sprite = nullptr;
};
Figure makeFigure(const vqGameDataUnit&);
}

// On the ground, who stands lower is in front; in the air it is the other way round.
int getNpcNormalDrawPriority(CVector2<float> pos);
int getNpcFlyDrawPriority(CVector2<float> pos);
int getNpcDrawPriority(const vqDefaultObject&, CVector2<float> pos);

std::string_view getBoomEffectByDamageType(int type);
std::string_view getBoomEffectByMagicType(int type);
std::string_view getDamageTextColor(int type);
int getDamageTypeByString(std::string_view name); // 0: unknown

struct vqResistLabel {
    const char* key;
    canvas::Rgb color;
};
std::optional<vqResistLabel> getResistMagicDamageLabel(int magicType);
