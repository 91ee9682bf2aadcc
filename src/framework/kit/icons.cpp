#include "framework/kit/icons.h"
#include "canvas/format.h"
#include "canvas/picture.h"
#include "collection/layer_character_select.h"
#include "engine/label.h"
#include "engine/spine_sprite.h"
#include "engine/sprite_manager.h"
#include "gamedata/collection.h"
#include "gamedata/company.h"
#include "gamedata/rewards.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/buffs.h"
#include "story/image_subtitle_data_manager.h"

using namespace canvas;

namespace {
Ptr<Node> picture(const std::string& file, Vec2 at = {}, Scale scale = 1) {
    auto icon = Picture::load(file);
    icon->setPosition(at);
    icon->setScale(scale);
    return icon;
}

std::string timeText(int64_t minutes) {
    const vqStringManager& texts = vqStringManager::the();
    return minutes >= 60 ? texts.format("buff_hours", minutes / 60) : texts.format("buff_minutes", minutes);
}

std::string timedIcon(int buff) { // none for those that aren't sold by the hour
    return buff == BUFF_HEART_NO_SPEND              ? "ui/Icn_storeitem_infinitehart"
           : buff == BUFF_ROCKET_ICE_CREAM_NO_SPEND ? "ui/Icn_storeitem_infiniteice"
                                                    : "";
}

const char* assetIcon(int slot) {
    constexpr const char* names[] = {"infinitehart01", "star",        "coin",         "roketice", "upgrroket",
                                     "gcass",          "marroewatch", "stageitemhem", "buddy",    "solarcell",
                                     "watercell",      "thundercell", "ecocell",      "multicell"};
    static_assert(std::size(names) == vqGameResourceData::Slots);
    return slot >= 0 && slot < int(std::size(names)) ? names[slot] : nullptr;
}

void addLabel(Node& icon, Ptr<vqLabelShadow> label, Vec2 at, float mostWidth, int z = 0) {
    label->setPosition(at);
    if (float width = label->size().x; width > mostWidth)
        label->setScale(mostWidth / width);
    icon.add(std::move(label), z);
}

Ptr<Node> standing(Ptr<vqVwSprite> sprite) {
    if (sprite)
        sprite->setAnchor({0.5f, 0});
    return sprite;
}

constexpr Vec2 inList{110, 144};
constexpr float lockedInList = 1 / 3.f; // its picture has the size for the page

Ptr<Node> webtoonPage(int page) {
    auto frame = picture("ui/loding_page_frame_36_6_36.png", inList, 0.35f);
    const std::string name = formatText("loading_webtoon/loading_webtoon%02d", {page});
    auto comic = picture(name + ".png", {12, 20});
    vqImageSubtitleDataManager::the().addSubtitle(name, comic.get());
    comic->setAnchor({0, 0});
    frame->add(std::move(comic), -1);
    return frame;
}
}

Ptr<Node> getRewardItemSprite(int reward, int kind, int slot, int64_t amount) {
    auto row = vqGameDataRewardManager::the().getCommonGameDataByIndex(reward);
    if (reward >= 0 && !row)
        return nullptr;
    if (row) {
        kind = row->kind;
        slot = row->slot;
        amount = amount == -1 ? row->value2 : amount;
    }
    std::string file, text = std::to_string(amount);
    if (kind == vqGameDataReward::Skin) {
        file = row ? row->rewardIcon : "";
        text = "";
    } else if (kind == vqGameDataReward::Buff) {
        file = timedIcon(slot);
        text = timeText(amount);
    } else if (auto name = assetIcon(slot))
        file = std::string("ui/Icn_storeitem_") + name;
    if (file.empty())
        return nullptr;
    if (amount < 0)
        text = "";
    auto icon = picture(file + ".png");
    const vqColorF shadow{174, 98, 46, 1}, ink{102, 64, 19, 1};
    if (kind == vqGameDataReward::Buff) { // nothing is added to a time, so it has that room too
        addLabel(*icon, build<vqLabelShadow>(text, 36, Align::Start, Align::Centre, shadow, ink),
                 {108, icon->size().y / 2}, 140);
        return icon;
    }
    bool wide = slot == vqGameResourceData::Star || slot == vqGameResourceData::Coin;
    addLabel(*icon, build<vqLabelShadow>(text, 30, Align::End, Align::Centre, shadow, ink),
             {icon->size().x - 5, icon->size().y / 2}, wide ? 170 : 45);
    return icon;
}

Ptr<Node> getRewardItemSpriteForShop(int reward) {
    auto row = vqGameDataRewardManager::the().getCommonGameDataByIndex(reward);
    auto board = picture("ui/Board_popup_recomitemitem.png");
    if (!row)
        return board;
    bool timed = row->kind == vqGameDataReward::Buff && !timedIcon(row->buffType).empty();
    const std::string file = row->rewardIcon + ".png";
    board->add(timed ? picture(file, {40, 60}, 0.48f) : picture(file, {48, 50}, 0.56f)); // above the wider words
    auto text = row->kind == vqGameDataReward::Skin ? "" : timed ? timeText(row->value2) : std::to_string(row->value2);
    addLabel(*board,
             build<vqLabelShadow>(text, timed ? 28 : 34, Align::End, Align::End, vqColorF{22, 72, 92, 1},
                                  vqColorF{255, 255, 255, 1}, false, CVector2<float>{-1, -1}, true, 3),
             {113, 3}, 92, 2);
    return board;
}

Ptr<Node> getLargeIconSprite(const vqGameDataUnit& unit, float& scale) {
    auto& sprites = vqSpriteManager::the();
    scale = !unit.thumbId.empty() ? 1.2f : !unit.iconId.empty() ? 0.6f : 2.4f;
    return standing(sprites.makeVwsprite(!unit.thumbId.empty()  ? unit.thumbId
                                         : !unit.iconId.empty() ? "unit_icon/" + unit.iconId
                                                                : "ui/ui_415"));
}

Ptr<Node> getFullBodyIconSprite(const vqGameDataUnit& unit, float& scale) {
    scale = unit.isSpine ? 0.25f : 0.4f;
    if (unit.isSpine)
        return vqSpineSprite::createSpriteWithBinaryFile(unit.spriteId + ".json", unit.atlas + ".atlas", 1);
    return standing(vqSpriteManager::the().makeVwsprite(unit.spriteId));
}

Ptr<Node> getIconSprite(const vqGameDataProduct& product, float& scale) {
    scale = 0.2f;
    return standing(
        vqSpriteManager::the().makeVwsprite("product_icon/" + (product.icon.empty() ? "1000" : product.icon)));
}

Ptr<Node> getIcon(const vqGameDataCollection& entry) {
    int number = gamedata::valueOf<int>(entry.id);
    if (!entry.isSelectable() && !entry.iconListDisable.empty())
        return picture(entry.iconListDisable + ".png", inList, lockedInList);
    switch (entry.kind) {
    case vqGameDataCollection::Building: return picture(entry.iconList + ".png", inList);
    case vqGameDataCollection::Deco: return picture(entry.iconList + ".png", inList, 0.45f);
    case vqGameDataCollection::Webtoon:
        return entry.isSelectable() ? webtoonPage(number)
                                    : picture("map_icon/img_loading_webtoon_Disabled_16.png", inList, lockedInList);
    case vqGameDataCollection::Character: return vqLayerCharacterSelect::getCharacterPortrait(number);
    }
    return nullptr;
}

Ptr<Node> getIconBig(const vqGameDataCollection& entry) {
    bool open = entry.isSelectable(),
         thing = entry.kind == vqGameDataCollection::Building || entry.kind == vqGameDataCollection::Deco;
    if (!thing && entry.kind != vqGameDataCollection::Webtoon)
        return nullptr;
    auto icon = thing && open ? picture(entry.iconMain + ".png") : getIcon(entry);
    if (!icon)
        return nullptr;
    if (!thing || !open)
        icon->setScale(open ? 1.04f : 1);
    icon->setAnchor({0.5f, 0.5f});
    icon->setPosition({319, 324});
    return icon;
}
