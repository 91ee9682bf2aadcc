/*
 * Shows an intro sprite and, when that has ended or can't be made, a picture kept as pixels in
 * memory, so that touches can clear parts of it. Each touch, as it begins or moves, goes through
 * eraseFillSprite, which zeroes the pixels under the brush and shows the result anew through
 * showFill. A countdown runs once the picture is there, and fades it out before the whole layer
 * leaves.
 */
#include "battle/arsenal/fill_screen_object.h"
#include "battle/object/effects.h"
#include "battle/object/field.h"
#include "canvas/files.h"
#include "canvas/motion.h"
#include "canvas/textures.h"
#include "maps/game_map_stage.h"

using namespace battle;
using namespace canvas;

namespace {
Pixels pixelsOf(const std::string& file) {
    std::string reason = "it is missing";
    const std::optional<std::string> bytes = files::read(file);
    std::optional<Pixels> pixels = bytes ? decodePicture(*bytes, reason) : std::nullopt;
    if (!pixels)
        complain(file + " can't be used: " + reason);
    // A file that fails becomes one clear pixel: such a brush rubs nothing away and such a blot
    // can't be seen, so callers need no check.
    return std::move(pixels).value_or(Pixels{1, 1, {0}});
}
}

void vqFillScreenObject::initFillScreenObject(Vec2 pos, float duration) {
    m_centre = pos;
    m_remaining = duration;
    if (const Ptr<vqVwSprite> intro = makeSprite("ammo_19")) {
        intro->setPosition(pos);
        m_intro = add(intro, 0);
    }
    const auto rub = [this](const Touch& touch) { eraseFillSprite(stageMap().getMapPosByTouch(touch)); };
    listen(Finger{.began = [rub](const Touch& touch) { return rub(touch), true; }, .moved = rub, .ended = {}});
    updateEachStep();
}

void vqFillScreenObject::update(float dt) {
    constexpr float fadeSeconds = 1.5f;
    // Since the count must go from 0 or more to below 0, the fade starts just once; a count that
    // is negative from the outset never starts it.
    if (m_picture && m_remaining >= 0 && (m_remaining -= dt) < 0)
        m_picture->start(inOrder({fadeTo(0, fadeSeconds), call([this] { byeBye(); })}));
    if (m_picture || (m_intro && !m_intro->isEndAnimation()))
        return;
    if (m_intro)
        m_intro->leave();
    makeFillSprite();
}

void vqFillScreenObject::makeFillSprite() {
    m_brush = pixelsOf("ui_old/ui_45.png");
    m_fill = pixelsOf("effect/41/effect_0.png");
    if (!m_picture)
        m_picture = add(build<Picture>(), 10000);
    m_picture->setPosition(m_centre);
    showFill();
}

void vqFillScreenObject::showFill() {
    m_picture->show(TextureStore::the().make("blot", m_fill), {0, 0, float(m_fill.w), float(m_fill.h)});
}

uint32_t vqFillScreenObject::getFillSpriteData(int x, int y) const {
    return x >= 0 && x < m_fill.w && y >= 0 && y < m_fill.h ? m_fill.rgba[size_t(y * m_fill.w + x)] : 0;
}

void vqFillScreenObject::eraseFillSprite(Vec2 mapPos) {
    if (!m_picture || !m_picture->bounds().contains(mapPos))
        return;
    const Vec2 corner = mapPos - m_picture->bounds().origin() - Vec2{float(m_brush.w), float(m_brush.h)} / 2;
    for (int row = 0; row < m_brush.h; ++row)
        for (int column = 0; column < m_brush.w; ++column) {
            const Vec2 at = corner + Vec2{float(column), float(row)};
            const bool bristle = m_brush.rgba[size_t(row * m_brush.w + column)] >> 24;
            // Picture rows count from the top but map heights from below: in a blot 100 high,
            // height 0 is row 99.
            if (bristle && at.x >= 0 && at.x < float(m_fill.w) && at.y >= 0 && at.y < float(m_fill.h))
                m_fill.rgba[size_t((m_fill.h - 1 - int(at.y)) * m_fill.w + int(at.x))] = 0;
        }
    showFill();
}
