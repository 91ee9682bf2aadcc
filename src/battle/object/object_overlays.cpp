// What is seen when a vqDefaultObject is hit or dies.
#include "battle/object/default_object.h"
#include "battle/object/effects.h"
#include "battle/object/sprite_effect_object.h"
#include "canvas/motion.h"
#include "engine/label.h"
#include "engine/language.h"
#include "engine/lib.h"
#include "framework/game.h"
#include "gamedata/string_table.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

using namespace battle;
using namespace canvas;

namespace {

constexpr float labelSeconds = 1, labelWay = 30;

Ptr<Text> shadowedLabel(std::string_view text, Rgb color, float size, Vec2 box) {
    Ptr<Text> label = makeTextLabel(text, {1, 1, 1, 1}, TEXTURE_FONT_NAME(true), size, box, Align::Centre);
    label->setColor(color);
    label->setShadow({2, -2}, {0, 0, 0});
    return label;
}

Ptr<Node> numberLabel(float amount, bool plusText) {
    constexpr Vec2 digit{18, 20};
    constexpr float most = 1e9f;
    const std::string digits = std::to_string(int(std::min(std::abs(amount), most)));
    if (plusText)
        return shadowedLabel("+" + digits, {70, 148, 239}, 24, {24 * float(digits.size() + 1), 32});
    return amount < 0 ? DigitText::of("/" + digits, "temp/num_6.png", digit, '/') // which is drawn as a plus
                      : DigitText::of(digits, "temp/num_5.png", digit, '0');
}

Node* letRise(Ptr<Node> label, Vec2 from, Vec2 direction) {
    label->setAnchor({0.5f, 0});
    label->setPosition(from);
    label->start(inOrder({moveTo(from + direction * labelWay, labelSeconds), leaveParent()}));
    return stageMap().add(std::move(label), numberHeight + int(std::clamp(from.y, -1e6f, 1e6f)));
}
}

void vqDefaultObject::showDamage(float amount, Vec2 attackerPos, Vec2 hitPos, bool critical, bool plusText) {
    constexpr float enlarged = 1.4f; // to be read in a small window too
    if (amount == 0)
        return;
    Node* label = letRise(numberLabel(amount, plusText), hitPos, normalised({normalised(hitPos - attackerPos).x, 1}));
    label->setScale(enlarged * (critical ? 1.5f : 1) * (m_boss ? 1.3f : 1));
    label->start(scaleTo(enlarged * 0.8f, labelSeconds));
}

void vqDefaultObject::showMagicResist(Vec2 hitPos, int magicType) {
    if (const auto label = getResistMagicDamageLabel(magicType))
        letRise(shadowedLabel(textOf(label->key), label->color, 20, {200, 30}), hitPos, {0, 1});
}

void vqDefaultObject::startHitEffect() {
    if (m_hitFlash > 0 || !getSprite())
        return;
    m_hitFlash = 0.2f;
    getSprite()->getThisNode()->setShade(vqGame::the().getGlProgramStateRedScale());
}

void vqDefaultObject::updateHitEffect(float dt) {
    if (m_hitFlash <= 0 || !hasRunOut(m_hitFlash -= dt))
        return;
    m_hitFlash = 0;
    getSprite()->getThisNode()->setShade(Shade::None); // the same look as the normal shade, and it ends no batch
}

void vqDefaultObject::showHitEffect(Vec2 hitPos, float power, bool hitEffectFlag) {
    constexpr int flinches = 15; // the index of one unit
    if (m_faction == Enemy)
        startHitEffect();
    if (!hitEffectFlag && m_data.index == flinches) {
        m_data.hitSpriteState = "Damage";
        if (vqLib::isMatchProbability(30))
            send(CMD_HIT_REACTION, 0.f);
    }
    if (m_data.hitEffect.empty() || (!m_tower && vqSave::the().isHideBloodEffect()))
        return;
    const Vec2 place = m_tower ? getPos() + getRandomHitPos() : hitPos;
    showEffect(m_data.hitEffect, place, getDrawPriority() + 1, hitPos.x > getPos().x)
        ->setScale(std::clamp(power, 0.9f, 1.1f));
}

void vqDefaultObject::showVanishing() { showEffect("effect_2", getCenterOnMap(), getDrawPriority() + 1); }

void vqDefaultObject::showDeadEffect() {
    if (!m_data.deadEffect.empty() && !vqSave::the().isHideBloodEffect())
        showEffect(m_data.deadEffect, getPos(), getDrawPriority() + 1);
}
