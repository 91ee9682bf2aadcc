#include "maps/game_map_stage.h"
#include "battle/object/default_object.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "engine/string_helper.h"
#include "framework/game.h"

using canvas::Vec2;

namespace {
constexpr Vec2 GAME_MAP_SCREEN_SIZE{960, 640};
constexpr float margin = 100; // of the map, around the screen
}

vqGameMapStage::vqGameMapStage()
    : m_objects(std::make_unique<vqAppObjectManager>()) {
    vqGame::the().setCurrentGameMapStage(this);
}

vqGameMapStage::~vqGameMapStage() { // the next scene is built while this one lives
    if (vqGame* game = vqGame::ifAny(); game && game->getCurrentGameMapStage() == this)
        game->setCurrentGameMapStage(nullptr);
}

void vqGameMapStage::initGameMapStage() {
    auto content = canvas::build<Node>();
    content->setSize(GAME_MAP_SCREEN_SIZE);
    initMap(std::move(content), 10001);
    const float fit = canvas::app::window().x / GAME_MAP_SCREEN_SIZE.x;
    setScaleLimits(fit, fit);
    applyScale(fit);
}

Vec2 vqGameMapStage::getScreenSize() const {
    return {GAME_MAP_SCREEN_SIZE.x, std::trunc(canvas::app::window().y / scale().x)};
}

CVector2<int> vqGameMapStage::getSpawnDeckTilePosByScreenPos(Vec2 screen) const {
    return battle::deck().getDeckTilePos(getMapPosByScreenPos(screen));
}

vqRect<float> vqGameMapStage::screenRectOf(const vqObject& object) const {
    const Vec2 place = getScreenPosByMapPos(object.getPos());
    return object.getSprite() ? object.getSprite()->getCollisionRect(place, object.scale().x)
                              : battle::squareAround(place, 0);
}

bool vqGameMapStage::isBeyondRightEdge(const vqObject& object) const {
    return screenRectOf(object).x1 > canvas::app::window().x + margin * scale().x;
}

bool vqGameMapStage::isOutOfScreen(const vqObject& object) const {
    const vqRect<float> body = screenRectOf(object);
    const float slack = margin * scale().x;
    return body.x2 < -slack || body.y1 > canvas::app::window().y + slack || isBeyondRightEdge(object);
}

void vqGameMapStage::doAdditionalAction(const std::string& action, const std::vector<vqSendDamageResult>& hits) {
    if (action.empty())
        return;
    const std::vector<std::string> words = vqLib::Tokenize(action, ";");
    const float seconds = words.size() >= 2 ? vqStringHelper::parseFloat(words[1]) : 0;
    if (words[0] != "debuff_stun" || !(seconds > 0))
        return battle::complain("there is no additional action " + action);
    for (const vqSendDamageResult& hit : hits)
        if (hit.target)
            hit.target->send(CMD_STUN, seconds);
}
