/*
 * The card of one unit: it decides whether and where he may be placed, creates him and shows his
 * health. The health lies in m_remembered, which is also handed to the created unit as his stage
 * data, so it outlasts him. useItem stores his id, and update later notices that he is gone,
 * clears the id and lets him heal until he can be placed again.
 */
#include "battle/stage/game_ui_item_spawn_unit.h"
#include "battle/object/effects.h"
#include "battle/stage/game_ui_stage_defense.h"
#include "battle/stage/stage_progress_defense.h"
#include "battle/stage/unit_card_look.h"
#include "collection/employee_card_data.h"
#include "gamedata/config.h"
#include "progress/inventory.h"
#include "progress/save.h"

using namespace battle;
using namespace canvas;
using Stat = vqGameDataStat;

namespace {
constexpr int maxHealth = 0; // its slot among the stats
}

bool vqGameUiItemSpawnUnit::init(Node& parent, int64_t uniqueIndex, float scale, Vec2 pos) {
    const vqGameProgressDataEmployee* employee = vqEmployeeCardData{uniqueIndex}.getGameProgressDataUnit();
    if (!employee || !employee->getGameData())
        return false;
    m_unit = *employee->getGameData();
    // The employee's own stats replace the general ones in the card's copy; stat() reads these.
    m_unit.stat = *employee->getStat();
    m_remembered->health = stat(isSwitchedOn(vqSave::TeamStartsFit) ? maxHealth : Stat::StartHealth);

    const UnitCardLook look = addUnitCard(parent, m_unit, 1000);
    Node& card = *look.box;
    m_card = &card;
    m_thumbnail = look.thumbnail;
    card.setScale(scale);
    card.setPosition(pos);
    if (const Ptr<vqVwSprite> shade = makeSprite("ui/Chr_Thumb_Box")) {
        shade->setColor(vqColorF{0, 0, 0, 0.5f});
        m_gauge = card.add(Gauge::bar(shade, {0, 1}, {0, 1}), 1);
        m_gauge->setAnchor({0, 0});
    }
    m_cooltimeLabel = addCardLabel(card, "", {255, 255, 255}, 32, {120, 76}, {}, {}, 11);
    m_cooltimeLabel->setBold(true);
    m_cooltimeLabel->setOutline(3, {0, 0, 0});
    m_returnBadge = addSprite(card, "ui/Btn_Return01", {120, 122}, 200, {0.5f, 0.5f}); // beside the face
    m_returnBadge->setVisible(false);
    showHealth();
    return true;
}

void vqGameUiItemSpawnUnit::update(float dt) {
    vqGameUiItem::update(dt);
    showHealth();
    updateRestEmployeeHeal(dt);
    noticeHisEnd();
}

void vqGameUiItemSpawnUnit::noticeHisEnd() {
    // An id without a living unit means that he has just gone. Clearing it below makes this happen
    // once for each placing.
    if (m_spawnedId == noId || isUnitSpawned())
        return;
    m_spawnedId = noId;
    m_returnBadge->setVisible(false);
    // Health tells a fallen unit from one who was taken back.
    if (getHealth() <= 0)
        vqGameUiStageDefense::the().tell("msg_battle_fell", m_card->toWorld(m_card->size() * 0.5f));
}

// The dark part comes down as he tires. The frame hides a rim of the card at both ends.
void vqGameUiItemSpawnUnit::showHealth() {
    constexpr float rim = 10, inside = 120;
    const float share = stat(maxHealth) > 0 ? getHealth() / stat(maxHealth) : 0;
    // Full health leaves 10 units of the card's height dark, half 70, none 130.
    if (m_gauge)
        m_gauge->setPercent(((1 - share) * inside + rim) / cardSize.y * 100);
    // The same limit as in getRefusal, so a grey face means that he is too weak, not that the card
    // cools down.
    if (m_thumbnail)
        m_thumbnail->setColor(getHealth() <= stat(Stat::InstallHp) ? Rgb{127, 127, 127} : Rgb{});
}

void vqGameUiItemSpawnUnit::updateRestEmployeeHeal(float dt) {
    // The time in m_rested stands still, but isn't lost, while he is out or the stage is stopped.
    if (isUnitSpawned() || rules().isStopStageMode() ||
        !tick(m_rested, dt, vqStageProgressDefense::getCheckRealTickInInventory()))
        return;
    // With a config value of 500 and a stat of 20, a tick heals 10.
    const float healed = vqGameDataConfig::the().checkTickInInvenMin * stat(Stat::RecoveryHp) / 1000;
    m_remembered->health = std::min(getHealth() + healed, stat(maxHealth));
}

std::string_view vqGameUiItemSpawnUnit::getRefusal() const {
    if (isUnitSpawned())
        return "msg_battle_is_out";
    // Placing him costs InstallHp, so he needs more than that; exactly as much is refused.
    return getHealth() > stat(Stat::InstallHp) ? vqGameUiItem::getRefusal() : "msg_battle_rests";
}

std::string_view vqGameUiItemSpawnUnit::getRefusal(Vec2 screenPos) const {
    const CVector2<int> tile = getSpawnDeckTilePosByScreenPos(screenPos);
    if (const std::string_view own = getRefusal(); !own.empty())
        return own;
    // Column deckColumns is the extra one sliding in. Who keeps his tile can't stand there, but a
    // walker may be dropped on it, as getTile moves him to another column.
    if (tile == NO_DECK_TILE || (keepsHisTile() && tile.x >= deck().deckColumns))
        return "msg_battle_off_belt";
    return keepsHisTile() && !isFreeTile(tile) ? "msg_battle_taken" : "";
}

CVector2<int> vqGameUiItemSpawnUnit::getTile(Vec2 screenPos) const {
    CVector2<int> tile = getSpawnDeckTilePosByScreenPos(screenPos);
    // A walker dropped on column 3 starts in column 0, or stays in 3 if the switch is on and the
    // deck has that many columns.
    if (tile != NO_DECK_TILE && !keepsHisTile())
        tile.x = isSwitchedOn(vqSave::PlacesInAnyColumn) ? std::min(tile.x, deck().deckColumns - 1) : 0;
    return tile;
}

bool vqGameUiItemSpawnUnit::useItem(Vec2 screenPos) {
    // This also makes sure that the tile below isn't NO_DECK_TILE.
    if (!isCanUseItem(screenPos))
        return false;
    const CVector2<int> tile = getTile(screenPos);
    vqDefaultObject& unit =
        *rules().createNpc(m_unit, Team, deck().getInstallSpawnPos(tile.y, tile.x), {.stageData = m_remembered});
    unit.addHealth(-stat(Stat::InstallHp));
    // The price is taken from the unit and then copied back, so that card and unit agree before
    // the change is announced.
    m_remembered->health = unit.getHealth();
    unit.send(CMD_HP_CHANGED);
    unit.setCurrentLine(tile.y);
    if (keepsHisTile())
        unit.setDeckTilePos(tile);
    // Sent after line and tile are set, so that whoever hears it finds him in place.
    unit.send(CMD_INSTALLED);
    unit.send(CMD_PLACED);
    m_spawnedId = unit.getUniqueId();
    useCooltime();
    m_returnBadge->setVisible(true);
    return true;
}

std::string_view vqGameUiItemSpawnUnit::selectInventory() {
    if (vqDefaultObject* unit = getSpawnedUnit()) {
        // The id stays for now; noticeHisEnd clears it and hides the badge once he is gone.
        unit->withdrawFromContainerBelt();
        return "";
    }
    return isCanUseItem() ? "msg_battle_now_belt" : getRefusal();
}

Ptr<Node> vqGameUiItemSpawnUnit::getSpriteForDrag() const {
    constexpr float ringScale = 0.4f;
    const Ptr<vqVwSprite> ring = makeSprite("temp/drag_sprite");
    if (!ring)
        return nullptr;
    ring->setScale(ringScale);
    if (const Figure figure = makeFigure(m_unit); figure.node) {
        // The figure hangs on the ring and shrinks with it; the division cancels that: a scale of
        // 1 becomes 2.5, and 2.5 * 0.4 is 1 again.
        figure.node->setScale(m_unit.spriteScale / ringScale);
        figure.node->setPosition({150, 87});
        if (m_unit.isSpine) {
            figure.sprite->setSpriteState("Move");
            figure.sprite->setFlipX(true);
        }
        ring->add(figure.node, 1);
    }
    return ring;
}
