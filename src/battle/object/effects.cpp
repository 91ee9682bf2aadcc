/*
 * Turns names, damage types and positions into what the player sees: sprites, gauges, effects,
 * unit figures, text colours and draw order. Sprites asked for by name come from makeSprite, so a
 * missing one is reported in one place and each caller copes in its own way: addSprite and addBar
 * use an empty sprite, flash adds nothing. The parent node owns what these add, and the pointers
 * that addSprite and addBar return are only borrowed from it. The lookups in the second half keep
 * no state.
 */
#include "battle/object/effects.h"
#include "battle/object/default_object.h"
#include "battle/object/sprite_effect_object.h"
#include "engine/resource_manager.h"
#include "engine/spine_sprite.h"
#include "engine/sprite_manager.h"
#include "maps/game_map_stage.h"

using canvas::Ptr;

namespace battle {

void loadSprites() { vqResourceManager::the().loadResourceFile("battle_res.xml"); }

Ptr<vqVwSprite> makeSprite(std::string_view name) {
    if (name.empty())
        return nullptr;
    Ptr<vqVwSprite> sprite = vqSpriteManager::the().makeVwsprite(name);
    if (!sprite)
        complain("there is no sprite " + std::string(name));
    return sprite;
}

vqVwSprite* addSprite(canvas::Node& parent, std::string_view name, Vec2 pos, int z, Vec2 anchor) {
    Ptr<vqVwSprite> sprite = makeSprite(name);
    if (!sprite)
        sprite = canvas::build<vqVwSprite>(); // shows nothing, but carries what belongs on it
    sprite->setAnchor(anchor);
    sprite->setPosition(pos);
    return parent.add(std::move(sprite), z);
}

canvas::Gauge* addBar(canvas::Node& frame, std::string_view name, Vec2 pos, Vec2 anchor) {
    const Ptr<vqVwSprite> sprite = makeSprite(name);
    canvas::Gauge* bar =
        frame.add(canvas::Gauge::bar(sprite ? sprite : canvas::build<vqVwSprite>(), {0, 0}, {1, 0}), 1);
    bar->setAnchor(anchor);
    bar->setPosition(pos);
    bar->setPercent(100);
    return bar;
}

vqSpriteEffectObject* showEffect(std::string_view name, Vec2 pos, int z, bool flipX) {
    vqSpriteEffectObject* effect =
        registry().addSpriteEffectObject(stageMap(), name, pos, vqSpriteEffectObject::untilItsEnd, false, flipX);
    effect->setDrawPriority(z);
    return effect;
}

void flash(canvas::Node& parent, std::string_view name, Vec2 pos, int z) {
    if (Ptr<vqVwSprite> sprite = makeSprite(name)) {
        sprite->setPosition(pos);
        // After the move below nobody here holds the sprite, so it has to take itself off the
        // parent when its animation ends.
        sprite->setSelfRemoveWhenEndAnimation(true);
        parent.add(std::move(sprite), z);
    }
}

Figure makeFigure(const vqGameDataUnit& unit) {
    if (!unit.isSpine) {
        // Both members point to one object, but only the node keeps it alive, so the plain pointer
        // must not outlast it. An unknown name leaves both null.
        const Ptr<vqVwSprite> sprite = makeSprite(unit.spriteId);
        return {sprite, sprite.get()};
    }
    const Ptr<vqSpineSprite> skeleton =
        vqSpineSprite::createSpriteWithBinaryFile(unit.spriteId + ".json", unit.atlas + ".atlas", 1);
    if (!unit.defaultSkin.empty())
        skeleton->setSkin(unit.defaultSkin);
    return {skeleton, skeleton.get()};
}
}

namespace {

// One unit of height outweighs 10240 units of x, so x decides only between those at nearly the
// same height, the one further right in front. At (300, 100) a walker gets 10505760 - 1024000 +
// 300 = 9482060, a flyer 11530060.
int drawPriority(CVector2<float> pos, double perHeight) {
    constexpr double ground = 10505760, farthest = 1e9; // an int holds it, wherever something has flown to
    return int(std::clamp(pos.x + std::trunc(pos.y * perHeight + ground), -farthest, farthest));
}

struct DamageLook {
    std::string_view byDamage, byMagic, textColor;
};
const DamageLook& lookOf(int type) {
    static constexpr DamageLook looks[] = {
        {"effect_58", "effect_41", "0xffffffff"}, {"effect_41", "effect_40", "0xf22c00ff"},
        {"effect_40", "effect_43", "0xe5ffffff"}, {"effect_42", "effect_58", "0x4e3ee8"},
        {"effect_44", "effect_58", "7af7fcff"},   {"effect_43", "effect_58", "0x65cf00ff"},
        {"effect_42", "effect_58", "0x4e3ee8"}};
    static constexpr DamageLook other{"effect_0", "effect_58", "0xffffffff"};
    // The cast turns a negative type into a huge number, so this one comparison sends both -1 and
    // 7 to the fallback look.
    return size_t(type) < std::size(looks) ? looks[type] : other;
}
}

int getNpcNormalDrawPriority(CVector2<float> pos) { return drawPriority(pos, -10240); }
int getNpcFlyDrawPriority(CVector2<float> pos) { return drawPriority(pos, 10240); }
int getNpcDrawPriority(const vqDefaultObject& object, CVector2<float> pos) {
    return object.hasMoveType(vqGameDataUnit::Fly) ? getNpcFlyDrawPriority(pos) : getNpcNormalDrawPriority(pos);
}

std::string_view getBoomEffectByDamageType(int type) { return lookOf(type).byDamage; }
std::string_view getBoomEffectByMagicType(int type) { return lookOf(type).byMagic; }
std::string_view getDamageTextColor(int type) { return lookOf(type).textColor; }

int getDamageTypeByString(std::string_view name) {
    constexpr std::string_view names[] = {"fire", "ice", "dark", "knockback", "disable"};
    const auto found = std::ranges::find(names, name);
    // Counted from 1 to keep 0 for unknown names: "fire" gives 1, "disable" 5.
    return found == std::end(names) ? 0 : int(found - names) + 1;
}

std::optional<vqResistLabel> getResistMagicDamageLabel(int magicType) {
    constexpr vqResistLabel labels[] = {
        {"msg_resist_fire", {242, 44, 0}}, {"msg_resist_ice", {95, 255, 255}}, {"msg_resist_dark", {101, 207, 0}}};
    // Here the count starts at 0, so 1 is ice, whereas getDamageTypeByString gives 2 for "ice".
    // Types from 3 up and negative ones have no label.
    return size_t(magicType) < std::size(labels) ? std::optional(labels[magicType]) : std::nullopt;
}
