/*
 * Turns the orders of scripts and cutscenes into what is seen of one unit: a figure with its
 * shadow, a second figure for the legs on some seats, and a bubble. update() reads the tile from
 * the unshifted m_place, moves him, and then sets bubble, z order and light. So these work with
 * the tile he had before the step, and getTilePos() stays old after setPos() until the next
 * update. setSpriteState() settles whether he sits, and with it his offset, z order and legs.
 */
#include "town/units/map_unit.h"
#include "canvas/format.h"
#include "engine/label.h"
#include "engine/language.h"
#include "engine/logger.h"
#include "engine/renderer.h"
#include "engine/spine_sprite.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "gamedata/config.h"
#include "gamedata/units.h"
#include "maps/map_data.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "script/game_script_manager.h"
#include "story/cinema_mode.h"
#include "town/units/layer_chat_bubble.h"
#include "town/units/map_unit_manager.h"
#include "town/units/npc_ai.h"
#include "town/units/seats.h"

using namespace canvas;

namespace {

constexpr float figureScale = 0.175f; // times that of the sheet
constexpr float shadowScale = 6, bubbleGap = 10;
// With y at 200 a bubble gets 999999800, with y at 300 it gets 999999700: the one lower on the map
// covers the other.
constexpr int firstBubbleHeight = 999999996, bubbleHeight = 1000000000; // less his y: the nearer one covers

// Somebody is drawn above these cells, and above those who stand on them.
constexpr vqMapUnit::Tile behind[] = {{-1, 0}, {0, -1}, {-1, -1}, {-2, -1}, {-1, -2}, {-2, -2}};
constexpr vqMapUnit::Tile levelWithItsTile{85, 72}, belowTheSofa{102, 96};
constexpr std::string_view sofaLayer = "StaffA_House_Funi_SO_5_0_0_F";

constexpr std::pair<int, QuestCount> countedTaps[] = {{49, QUEST_COUNT_TOUCH_NPC_49},
                                                      {7, QUEST_COUNT_TOUCH_NPC_7},
                                                      {28, QUEST_COUNT_TOUCH_NPC_28},
                                                      {56, QUEST_COUNT_TOUCH_NPC_56}};

const vqMapData& map() { return vqSave::the().getMapData(); }
int zOrderAt(vqMapUnit::Tile tile) { return map().getLayerZOrderByTilePos(tile.x, tile.y); }
}

vqMapUnit::vqMapUnit() {
    setObjectType(objectType);
    if (vqMapUnitManager* units = vqGame::the().getMapUnitManager())
        units->addObject(this);
}

const vqGameDataUnit* vqMapUnit::row() const {
    return vqGameDataUnitManager::the().getCommonGameDataByIndex(vqStringHelper::parseInt(m_objectId));
}

void vqMapUnit::initUnit(std::string_view objectId) {
    m_objectId = objectId;
    // row() reads m_objectId, so the id has to be set before. Without a row he gets no figure, no
    // ai and no timer.
    const vqGameDataUnit* employee = row();
    if (!employee)
        return;
    m_skin = isCinemaSceneMode() ? employee->defaultSkin : player().getCharacterSkin(employee->index);
    updateSprite();

    // m_ai is a bare pointer and keeps nothing alive; the shared one goes to addGameComponent().
    const auto ai = std::make_shared<vqNpcAi>();
    ai->setAiState("init");
    addGameComponent(ai, true);
    m_ai = ai.get();
    if (vqSave::the().isShowDebug(vqSave::ShowsZOrders)) {
        m_debugLabel = add(makeTextLabel("", {1, 1, 1, 1}, TEXTURE_FONT_NAME(true), 12, {256, 256}, Align::Centre), 1);
        m_debugLabel->setAnchor({0.5f, 1});
        m_debugLabel->setPosition(position() + Vec2{0, -10});
    }
    every(1, [this] { updateSitMode(); });
}

void vqMapUnit::leave() {
    // Bubble and legs are children of his parent, not of him, and would stay on the map without
    // him.
    removeTalk();
    removeSpriteForWork();
    vqObject::leave();
}

void vqMapUnit::update(float dt) {
    if (isRemoved())
        return;
    // Done anew in each update because g_gameTimeScale may have changed since the last one.
    applyAnimationRatio();
    // With a time scale of 2, a dt of 0.1 counts as 0.05 here. The animations are divided by the
    // same scale, so steps and walk stay in time.
    dt /= g_gameTimeScale;
    vqObject::update(dt);
    m_tile = map().getTilePosByMapPos(m_place);
    // While m_walking is set there is a next waypoint: setWayPoint() ends the walk as soon as it
    // reaches the last one.
    if (m_walking && updateMove(dt, m_useSpeed))
        setWayPoint(m_waypoint + 1);
    updateMoveTo(dt);
    // After both kinds of movement, or the bubble would trail one step behind him.
    updateTalk();
    setZ(m_seatedZOrder ? *m_seatedZOrder : getZOrder());
    updateCharacgterColorByRegion();
}

void vqMapUnit::setPos(const Place& pos) {
    // The place without the seat's offset. Tiles are worked out from it, since an offset such as
    // (-50, 26) might put the figure over another cell.
    m_place = pos;
    vqObject::setPos(pos + m_sitOffset);
    // The legs are his sibling in the tree and don't follow by themselves.
    if (m_legs)
        m_legs->setPosition(getPos());
}

int vqMapUnit::getZOrder() {
    if (m_tile == levelWithItsTile)
        return zOrderAt(m_tile);
    if (m_tile == belowTheSofa)
        return map().getMapLayerByName(sofaLayer).getZOrder(m_tile.x, m_tile.y) - 1;

    const vqMapUnitManager* units = vqGame::the().getMapUnitManager();
    int high = zOrderAt(m_tile);
    // His own tile is not among those asked for units. If it were, he would find his own z there
    // and climb by one with each update. With 10 on his tile, 12 behind and somebody there at 15,
    // he gets 16.
    for (const Tile way : behind)
        high = std::max({high, zOrderAt(m_tile + way), units ? units->getMaxZorderInTile(m_tile + way) : -1});
    // One more is added at the end, so he is at least two above the base layer: 20 there gives 22.
    if (m_baseLayer)
        high = std::max(high, m_baseLayer->getZOrder(m_baseTile.x, m_baseTile.y) + 1);
    if (m_debugLabel) {
        const int low = std::min({zOrderAt(m_tile), zOrderAt(m_tile + Tile{0, 1}), zOrderAt(m_tile + Tile{1, 0}),
                                  zOrderAt(m_tile + Tile{1, 1})});
        m_debugLabel->setText(formatText("%d/%d\n%d", {Value(low), Value(high), Value(high + 1)}));
    }
    return high + 1;
}

// --- touches ---

bool vqMapUnit::isTouched(Place point) const { return m_figure && m_figure->bounds().contains(point - getPos()); }

// An id of "49" raises QUEST_COUNT_TOUCH_NPC_49 and calls touch_event_49. Ids that are not in the
// table, or not numbers, just call their script.
void vqMapUnit::doTouchAction() {
    vqLogger::the().log(vqLogger::Info, "touch npc [" + m_objectId + "]");
    for (const auto& [employee, counter] : countedTaps)
        if (vqStringHelper::isNumber(m_objectId) && vqStringHelper::parseInt(m_objectId) == employee)
            player().getDailyQuestStaticsRef().addUnsaved(counter);
    vqGameScriptManager::the().call("touch_event_" + m_objectId);
}

void vqMapUnit::paint(Painter& painter) {
    vqObject::paint(painter);
    if (m_figure && vqSave::the().isShowDebug(vqSave::ShowsBodies))
        vqRenderer::the().drawRect(painter, m_figure->getCollisionRect({}, 1), {1, 0, 0, 1});
}

Rect vqMapUnit::ink() const {
    // Hangs on the same debug switch as the rectangle in paint(); change the two together.
    return m_figure && vqSave::the().isShowDebug(vqSave::ShowsBodies) ? m_figure->bounds() : vqObject::ink();
}

// --- looks ---

template<class F> void vqMapUnit::eachFigure(F&& change) {
    for (vqSpineSprite* figure : {m_figure.get(), m_legs.get()})
        if (figure)
            change(*figure);
}

Ptr<vqSpineSprite> vqMapUnit::makeFigure(const vqGameDataUnit& employee) {
    auto figure = vqSpineSprite::createSpriteWithBinaryFile(employee.spriteId + ".json", employee.atlas + ".atlas", 1);
    // A skin this figure lacks is forgotten for good, so that later calls of setSkin() compare
    // with the empty name that is really worn.
    if (!figure->hasSkin(m_skin))
        m_skin.clear();
    figure->setSkin(m_skin);
    figure->setScale(employee.spriteScale * figureScale);
    return figure;
}

void vqMapUnit::updateSprite() {
    const vqGameDataUnit* employee = row();
    if (!employee)
        return;
    removeSpriteForWork(); // they wear the old skin
    const Ptr<vqSpineSprite> figure = makeFigure(*employee);
    setSprite(figure);
    // m_figure is weak; until the end of this method the local Ptr holds the figure as well.
    m_figure = figure;
    // A child of the figure, so it moves with it and has to be made again for each new one.
    m_shadow = figure->add(Picture::load("ui/Chr_Shadow.png"), -1);
    m_shadow->setScale(shadowScale);
    // The new figure and shadow don't know his transparency yet.
    setSpriteAlpha(m_alpha);
}

void vqMapUnit::setSkin(std::string_view skin) {
    // A skin the figure doesn't have is refused and the old look stays.
    if (skin == m_skin || !m_figure || !m_figure->hasSkin(skin))
        return;
    m_skin = skin;
    updateSprite();
    // The new figure plays nothing yet, and updateSprite() has taken the legs away. Setting the
    // state he already has brings back both.
    setSpriteState(m_state, m_direction, m_suffix);
}

void vqMapUnit::setSpriteState(std::string_view state, int direction, std::string_view suffix) {
    if (!state.empty())
        m_state = state;
    if (direction)
        m_direction = direction;
    // A direction with neither left nor right, such as back alone, keeps the side he was turned
    // to. Right flips the figure, left doesn't.
    if (direction & (CINEMA_SEE_DIR_LEFT | CINEMA_SEE_DIR_RIGHT))
        m_flipped = !(direction & CINEMA_SEE_DIR_LEFT); // the figures look to the left
    // Unlike state and direction, an empty suffix is not passed over: it clears the old one.
    m_suffix = suffix;

    if (isSitMode()) {
        // Worked out afresh, as m_tile may be older than the last setPos(). Offset and seat depend
        // on m_direction too, which is why it is set above.
        const Tile tile = map().getTilePosByMapPos(m_place);
        m_sitOffset = getRelativePosAtSitMode(tile);
        updateObjectAtSitMode(tile);
    } else {
        m_sitOffset = {};
        standUp();
    }
    // After the seat is dealt with, so that newly made legs get the animation too. setPos() then
    // applies the changed offset to body and legs.
    playState();
    setPos(m_place);
}

void vqMapUnit::playState() {
    const std::string name = getSpriteState(m_state, m_direction, m_suffix);
    eachFigure([&](vqSpineSprite& figure) {
        // Without a name the running animation goes on and just the flip changes.
        if (!name.empty())
            figure.setSpriteState(name);
        figure.setFlipX(m_flipped);
    });
    // Legs made in the middle of an animation would otherwise move out of time with the body.
    if (m_figure && m_legs)
        m_legs->setAnimationTime(m_figure->getAnimationTime());
    applyAnimationRatio();
}

void vqMapUnit::setSpriteAlpha(float alpha) {
    m_alpha = alpha;
    eachFigure([=](vqSpineSprite& figure) { figure.setAlpha(alpha); });
    if (m_shadow) {
        m_shadow->setVisible(alpha > 0);
        m_shadow->setOpacity(vqColorF::byte(alpha));
    }
}

void vqMapUnit::setAnimationRatio(float ratio) {
    m_animationRatio = ratio;
    applyAnimationRatio();
}

void vqMapUnit::applyAnimationRatio() {
    eachFigure([this](vqSpineSprite& figure) { figure.setAnimationRatio(m_animationRatio / g_gameTimeScale); });
}

void vqMapUnit::setForceUnitExistLayerByLayerId(std::string_view id) {
    const vqMapData::vqBaseLayerInfo base = vqMapData::getBaseLayerInfoByDecoLayerId(id);
    // Null means that the light comes from the top layer of whatever tile he is on.
    m_lightLayer = id.empty() ? nullptr : &map().getMapLayerByDecoLayerId(id);
    m_baseLayer = base.baseLayerName.empty() ? nullptr : &map().getMapLayerByName(base.baseLayerName + "_0_0");
    m_baseTile = base.tile;
}

void vqMapUnit::updateCharacgterColorByRegion() {
    const vqMapLayer& layer = m_lightLayer ? *m_lightLayer : map().getTopLayer(m_tile.x, m_tile.y);
    vqColorF light = layer.getThisLayerCharacterColor();
    // The layer's colour brings its own alpha, which would undo setSpriteAlpha() at the next
    // update.
    light.a = m_alpha;
    eachFigure([&](vqSpineSprite& figure) { figure.setColor(light); });
}

// --- sitting ---

Parts vqMapUnit::getBottomSlotAttachmentStringList() {
    static const std::vector<PartName> legs = [] {
        std::vector<PartName> parts;
        for (const char* name :
             {"Calf_L_B", "Calf_R_B", "Foot_L_B", "Foot_R_B", "Calf_LN_B", "Calf_RN_B", "Foot_LN_B", "Foot_RN_B"})
            parts.push_back({name, name});
        return parts;
    }();
    return legs;
}

vqMapUnit::Place vqMapUnit::getRelativePosAtSitMode(Tile tile) const {
    return town::seatOffset(map(), tile, m_direction);
}

// The body is drawn just above the seat. Seen from behind, the legs belong below it: they go to a second figure.
void vqMapUnit::updateObjectAtSitMode(Tile tile) {
    // With a seat at z order 40 the body gets 41, and legs of their own get 39, so the seat covers
    // them.
    const std::optional<town::Seat> seat = town::seatAt(map(), tile, m_direction);
    const vqGameDataUnit* employee = row();
    if (seat && seat->seenFromBehind && employee && m_figure && parent()) {
        m_figure->hideParts(getBottomSlotAttachmentStringList());
        // Legs that are there already are used again when he moves from one such seat to another.
        if (!m_legs)
            m_legs = parent()->add(makeFigure(*employee));
        m_legs->showOnlyParts(getBottomSlotAttachmentStringList());
        m_legs->setZ(seat->zOrder - 1);
        m_legs->setPosition(getPos());
        m_legs->setColor(m_figure->color());
        m_legs->setAlpha(m_alpha);
    } else
        standUp();
    // Has to come after standUp(), which clears this value also for somebody who sits facing us.
    // Without a seat it stays clear and getZOrder() decides.
    if (seat)
        m_seatedZOrder = seat->zOrder + 1;
}

void vqMapUnit::standUp() {
    m_seatedZOrder.reset();
    removeSpriteForWork();
    // Takes back the hideParts() of a seat seen from behind; otherwise he would walk away without
    // calves and feet.
    if (m_figure)
        m_figure->showAllParts();
}

void vqMapUnit::removeSpriteForWork() { takeAway(m_legs); }

// Somebody may be moved to another seat while he sits. A cutscene says itself where and how he sits.
void vqMapUnit::updateSitMode() {
    // setSpriteState() handles the moment of sitting down; this catches a change of tile with no
    // new state.
    if (isCinemaSceneMode() || !isSitMode() || m_tile == m_lastSitTile)
        return;
    m_lastSitTile = m_tile;
    m_sitOffset = getRelativePosAtSitMode(m_tile);
    updateObjectAtSitMode(m_tile);
    playState();
}

// --- bubbles ---

vqLayerChatBubble& vqMapUnit::newBubble() {
    // Both callers have made sure of m_figure and parent(), which this and updateTalk() use
    // without asking.
    removeTalk();
    m_bubble = parent()->add(build<vqLayerChatBubble>(), firstBubbleHeight);
    // Puts the bubble over his head at once, before it has its words.
    updateTalk();
    return *m_bubble.get();
}

void vqMapUnit::showTalkBubble(std::string_view text, float seconds) {
    if (m_figure && parent())
        newBubble().showTalkBubble(text, seconds);
}

void vqMapUnit::showChatBubble(std::string_view text, float seconds) {
    if (m_figure && parent())
        newBubble().showChatBubble(text, seconds);
}

void vqMapUnit::removeTalk() { takeAway(m_bubble); }

void vqMapUnit::updateTalk() {
    if (!m_bubble)
        return;
    if (m_bubble->isEndChatBubble())
        return removeTalk();
    // A body 90 high puts the tip 100 above his position.
    const float height = m_figure->getCollisionRect({}, scale().x).height() + bubbleGap;
    m_bubble->setPosition(getPos() + Vec2{0, height});
    // Cast to int before subtracting: near 1000000000 a float moves in steps of 64, and neighbours
    // would get the same height.
    m_bubble->setZ(bubbleHeight - int(getPos().y));
    if (!isCinemaSceneMode()) // there the camera makes room
        m_bubble->keepInSight(height);
}
