/*
 * Builds a tree of sprites from one resource record. makeVwsprite looks up the id, getSprite
 * refuses a record that contains itself and picks the Maker overload for its kind, and for
 * animations, lists and frames Maker calls makeVwsprite again for each part, down to plain
 * pictures. m_making is the state this recursion shares. Textures go another way: texturesOf walks
 * the same records without building a sprite, so that files can be loaded or dropped by id.
 */
#include "engine/sprite_manager.h"
#include "engine/animation_sprite.h"
#include "engine/logger.h"
#include "engine/resource_manager.h"
#include "engine/sprite_frame.h"
#include "engine/sprite_list.h"
#include <set>

using canvas::build;
using canvas::Ptr;

namespace {
// setRect throws for an index above 2, so a record may hold three rects at most.
void takeRects(vqVwSprite& sprite, const vqResourceSpriteDataFrame& record) {
    sprite.setBaseCollisionRect(record.collision);
    for (size_t i = 0; i < record.rects.size(); ++i)
        sprite.setRect(i, record.rects[i]);
}

void complain(const vqResourceSpriteDataFrame& record, std::string_view member) {
    vqLogger::the().log(vqLogger::Error, "sprite %s: its part %s can't be made", record.id, member);
}

// Every texture file that the sprite and its parts use.
std::set<std::string> texturesOf(std::string_view name) {
    std::set<std::string> files;
    // Both the queue and the memory of what was seen. If a list names two animations that share
    // the picture "a", ids grows to the list, both animations and a single "a".
    std::vector<std::string_view> ids{name}; // each once: wrong data may name itself
    // The parts of the three kinds are different types, so the caller passes a pointer to the
    // member that holds the id.
    const auto addAll = [&](const auto& parts, auto id) {
        for (const auto& part : parts)
            if (std::ranges::count(ids, part.*id) == 0)
                ids.push_back(part.*id);
    };
    // By index, with the size read anew each time: addAll appends to ids during the loop and may
    // move its storage, which would break iterators.
    for (size_t i = 0; i < ids.size(); ++i) {
        const vqResourceSpriteDataFrame* record = vqResourceManager::the().getSpriteData(ids[i]);
        // An unknown id adds no file, and the walk goes on with the others.
        if (!record)
            continue;
        if (auto* sprite = std::get_if<vqResourceSpriteData>(&record->what))
            files.insert(sprite->texturename);
        else if (auto* ani = std::get_if<vqResourceAniSpriteData>(&record->what))
            addAll(ani->frames, &vqAniData::sprite);
        else if (auto* list = std::get_if<vqResourceSpriteListData>(&record->what))
            addAll(list->entries, &vqResourceSpriteListData::Entry::sprite);
        else if (auto* frame = std::get_if<vqResourceSpriteFrameData>(&record->what))
            addAll(frame->parts, &vqResourceSpriteFrameData::Part::id);
    }
    return files;
}
}

// std::visit picks the overload by the type the record holds. A new kind of record needs its own
// overload here, or the visit doesn't compile.
struct vqSpriteManager::Maker { // one answer for each kind of record
    vqSpriteManager& manager;
    const vqResourceSpriteDataFrame& record;

    Ptr<vqVwSprite> operator()(const vqResourceSpriteData& data) const {
        Ptr<vqVwSprite> sprite =
            manager.makeSprite(data.texturename, data.sx, data.sy, data.sw, data.sh, data.cx, data.cy);
        if (data.flip_lr)
            sprite->setFlipX(true);
        if (data.flip_ud)
            sprite->setFlipY(true);
        return sprite;
    }

    Ptr<vqVwSprite> operator()(const vqResourceAniSpriteData& data) const {
        std::vector<vqVwAnimationSprite::Frame> frames;
        for (const vqAniData& frame : data.frames) {
            Ptr<vqVwSprite> sprite = manager.makeVwsprite(frame.sprite);
            if (!sprite) {
                complain(record, frame.sprite);
                sprite = build<vqVwSprite>(); // the frame keeps its time and shows nothing
            }
            frames.push_back({frame, std::move(sprite)});
        }
        Ptr<vqVwAnimationSprite> animation = build<vqVwAnimationSprite>();
        takeRects(*animation, record);
        animation->setAnimation(std::move(frames), data.start, data.end, data.isloop);
        animation->setRepeatFrameId(data.firstRepeated, data.lastRepeated);
        animation->play();
        return animation;
    }

    Ptr<vqVwSprite> operator()(const vqResourceSpriteListData& data) const {
        Ptr<vqVwSpriteList> list = build<vqVwSpriteList>();
        takeRects(*list, record);
        for (const auto& entry : data.entries) {
            Ptr<vqVwSprite> member = manager.makeVwsprite(entry.sprite);
            // Unlike an animation, a list is given up as a whole when one part fails. The null
            // travels upwards: a list or frame around it fails too, while an animation around it
            // puts in an empty picture.
            if (!member) {
                complain(record, entry.sprite);
                return nullptr;
            }
            list->addSprite(entry.id, std::move(member));
        }
        // addSprite has already shown the first entry, so that one stays if no default is named,
        // or if the default is not in the list.
        if (!data.defaultState.empty())
            list->setSpriteState(data.defaultState);
        return list;
    }

    Ptr<vqVwSprite> operator()(const vqResourceSpriteFrameData& data) const {
        Ptr<vqVwSpriteFrame> frame = build<vqVwSpriteFrame>();
        takeRects(*frame, record);
        for (int i = 0; i < int(data.parts.size()); ++i) {
            const auto& part = data.parts[size_t(i)];
            Ptr<vqVwSprite> sprite = manager.makeVwsprite(part.id);
            if (!sprite) {
                complain(record, part.id);
                return nullptr;
            }
            sprite->setPosition(part.pos);
            sprite->setScale(part.scale);
            // The place in the record is also the z, so later parts lie above earlier ones. If
            // data.main matches no part, the first one stays the main one.
            frame->addSprite(std::move(sprite), i, i == data.main);
        }
        return frame;
    }
};

// The name is set here and not in getSprite, so a sprite made straight from a record has none.
Ptr<vqVwSprite> vqSpriteManager::makeVwsprite(std::string_view name) {
    Ptr<vqVwSprite> sprite = getSprite(vqResourceManager::the().getSpriteData(name));
    if (sprite)
        sprite->setSpriteName(name);
    return sprite;
}

Ptr<vqVwSprite> vqSpriteManager::getSprite(const vqResourceSpriteDataFrame* record) {
    if (!record)
        return nullptr;
    // m_making holds only the records under construction. A list may thus use the same sprite
    // twice side by side, but A inside B inside A stops here instead of recursing without end.
    if (std::ranges::count(m_making, record) > 0) {
        vqLogger::the().log(vqLogger::Error, "sprite %s contains itself", record->id);
        return nullptr;
    }
    m_making.push_back(record);
    Ptr<vqVwSprite> sprite = std::visit(Maker{*this, *record}, record->what);
    // Without this the record would count as still under construction, and the next sprite of this
    // id would be refused.
    m_making.pop_back();
    return sprite;
}

Ptr<vqVwSprite> vqSpriteManager::makeSprite(std::string_view file, int sx, int sy, int sw, int sh, int cx, int cy) {
    const Ptr<canvas::Texture> texture = canvas::textures::get(file);
    // Sizes are settled before the anchor, which may be derived from them. Without a texture a
    // size of -1 becomes 1.
    if (sw == -1)
        sw = texture ? int(texture->size().x) : 1;
    if (sh == -1)
        sh = texture ? int(texture->size().y) : 1;
    // -1 is the middle and -2 the far edge. With a length of 40 they give 20 and 40; an odd length
    // rounds down, so 5 gives 2.
    const auto anchorPixel = [](int at, int length) { return at == -1 ? length / 2 : at == -2 ? length : at; };
    cx = anchorPixel(cx, sw);
    cy = anchorPixel(cy, sh);
    Ptr<vqVwSprite> sprite = build<vqVwSprite>();
    sprite->showOrPlaceholder(texture, {float(sx), float(sy), float(sw), float(sh)});
    // cy counts from the top and the anchor from the bottom, hence 1 minus the share: cy 40 of 40
    // gives 0, the lower edge. A size of 0 would divide by zero, so it gets anchor 0.
    sprite->setAnchor({sw ? float(cx) / float(sw) : 0, sh ? 1 - float(cy) / float(sh) : 0});
    return sprite;
}

void vqSpriteManager::loadVwSpriteTexture(std::string_view name) {
    for (const std::string& file : texturesOf(name))
        canvas::textures::preload(file);
}

// Goes by file and doesn't look whether other sprites use the same one.
void vqSpriteManager::clearVwSpriteTexture(std::string_view name) {
    for (const std::string& file : texturesOf(name))
        canvas::textures::drop(file);
}
