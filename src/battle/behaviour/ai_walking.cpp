// The states in which a vqAiBase goes somewhere.
#include "battle/behaviour/ai_base.h"
#include "battle/behaviour/game_object_skill.h"
#include "battle/behaviour/move_component.h"
#include "battle/object/effects.h"
#include "engine/lib.h"
#include "maps/game_map_stage.h"

using namespace battle;
using Unit = vqGameDataUnit;

// The y is dropped before normalising, so a Horizontal unit keeps its full pace: a way of {30, 40}
// gives {0.6, 0.8}, but {1, 0} for such a unit.
Vec2 vqAiBase::directionOf(Vec2 way) const {
    return normalised({way.x, owner().hasMoveType(Unit::Horizontal) ? 0 : way.y});
}

void vqAiBase::head(Vec2 direction) {
    owner().setSeeDir(direction);
    owner().setMoveDir(direction);
}

void vqAiBase::walk() {
    owner().showMoveState();
    if (vqMoveComponent* legs = owner().getMoveComponent())
        legs->move();
}

// --- wandering ---

void vqAiBase::enterWander() {
    m_needsAim = true;
    setTarget(nullptr);
    walk();
    setNewWanderPosition();
}

void vqAiBase::updateWander(float dt) {
    constexpr int pausePercent = 10;
    vqDefaultObject& unit = owner();
    if (unit.getMoveDir().x == 0)
        return unit.send(CMD_ACTION_STATE_CHANGED);
    const bool arrived = hasPassed(unit.getPos().x, unit.getTargetPos().x, unit.getMoveDir().x);
    if (arrived)
        unit.setPos(unit.getTargetPos());
    // The look for an enemy comes before the pause, so a unit that is resting in its wandering can
    // attack too.
    if (seesEnemy())
        return setEvent(AI_EVENT_ATTACK_TARGET);
    if (m_wanderPause > 0) {
        if ((m_wanderPause -= dt) <= 0)
            setNewWanderPosition();
    } else if (arrived && vqLib::isMatchProbability(pausePercent)) {
        // One arrival in ten leads to a pause of 1 to 3 seconds; the others take a new goal at
        // once.
        m_wanderPause = randomBetween(10, 30) * 0.1f;
        unit.showWaitState();
        stand();
    } else if (arrived)
        setNewWanderPosition();
}

void vqAiBase::setNewWanderPosition() {
    vqDefaultObject& unit = owner();
    unit.setTargetPos(getNewWanderPosition());
    const Vec2 direction = directionOf(unit.getTargetPos() - unit.getPos());
    // This is also the way out for a unit that cannot wander: getNewWanderPosition gives back its
    // own place, which leaves no direction.
    if (direction.x == 0)
        return unit.send(CMD_ACTION_STATE_CHANGED);
    head(direction);
    walk();
}

// A unit with a default direction gets a goal past the same spawn line each time, and so keeps
// going one way.
Vec2 vqAiBase::getNewWanderPosition() const {
    constexpr float beyondTheDeck = 100, margin = 10;
    const vqDefaultObject& unit = owner();
    const Vec2 pos = unit.getPos();
    if (unit.getDefaultMoveDir() == vqDefaultObject::ToTheLeft)
        return {deck().getSpawnLinePosLD().x - beyondTheDeck, pos.y};
    if (unit.getDefaultMoveDir() == vqDefaultObject::ToTheRight)
        return {deck().getSpawnLinePosRD().x + beyondTheDeck, pos.y};

    const bool walks = unit.hasMoveType(Unit::Ground | Unit::Water | Unit::Spring);
    if (!walks && !unit.hasMoveType(Unit::Fly | Unit::Bee))
        return pos;
    const Vec2 screen = stageMap().getScreenSize();
    const float outside = std::trunc(unit.getBodySize().x * 1.5f);
    const bool far = unit.hasAiActionType(WanderFar) && vqLib::isMatchProbability(50);
    // On a screen 1000 wide, a walker gets an x between 10 and 990, and for a flier the upper end
    // is lower by TOWER_POS_X. With WanderFar, about half of the goals are drawn from a range that
    // goes beyond the right edge: a body 40 wide adds 60.
    const Vec2 most = screen + (far ? Vec2{outside, outside} : Vec2{-margin - (walks ? 0 : TOWER_POS_X), -50});
    const float x = randomBetween(margin, most.x);
    return {x, walks || unit.hasMoveType(Unit::Horizontal) ? pos.y : randomBetween(FIELD_HEIGHT.y + 25, most.y)};
}

// --- to a place ---

void vqAiBase::setMovePosition(Vec2 goal) {
    m_movePosition = goal;
    setAiState(AI_STATE_MOVE_POSITION);
}

void vqAiBase::enterMovePosition() {
    const Vec2 way = m_movePosition - owner().getPos();
    head(owner().hasMoveType(Unit::Ladder) ? normalised(way) : directionOf(way));
    walk();
}

void vqAiBase::updateMovePosition(float) {
    vqDefaultObject& unit = owner();
    // Only x decides about arrival. A Horizontal unit is then put exactly on the goal's x, but
    // keeps its own y.
    if (const float forward = unit.getMoveDir().x; forward != 0) {
        if (!hasPassed(unit.getPos().x, m_movePosition.x, forward))
            return;
        if (unit.hasMoveType(Unit::Horizontal))
            unit.setPos({m_movePosition.x, unit.getPos().y});
    }
    unit.send(CMD_RESET_MOVE_SPEED);
    setAiState(AI_STATE_WAIT);
}

void vqAiBase::enterPassTarget() {
    const vqDefaultObject* target = getTarget();
    if (!target)
        return;
    const CVector2<int> tile = deck().getDeckTilePos(target->getPos());
    // For a target in column 4 this takes column 5 when going right and column 4 when going left.
    // The place is kept in m_attackPos, so that updatePassTarget can use the usual test for
    // arrival.
    m_attackPos = deck().getSpawnLineTilePos(tile.y, tile.x + (owner().getMoveDir().x > 0 ? 1 : 0));
}

void vqAiBase::updatePassTarget(float) {
    if (checkReachCurrentValidAttackPos().x)
        setAiState(AI_STATE_WAIT);
}

// --- to a target ---

void vqAiBase::aimAt(const vqDefaultObject& target) {
    vqGameObjectSkill* skill = owner().getGameObjectSkill();
    m_attackPos = skill ? skill->getValidAttackPos(target) : target.getPos();
    m_needsAim = false;
}

bool vqAiBase::setSeeAndMoveToTarget() {
    vqDefaultObject& unit = owner();
    const vqDefaultObject* target = getTarget();
    if (!target)
        return false;
    aimAt(*target);
    if (unit.getGameObjectSkill()) {
        const Vec2 way = m_attackPos - unit.getPos();
        // Straight above or below the goal the way has no x, so the present look supplies one and
        // the unit keeps its facing.
        head(directionOf({way.x == 0 ? unit.getSeeDir().x : way.x, way.y}));
    }
    if (unit.getMoveSpeed() > 0)
        walk();
    return true;
}

void vqAiBase::enterMove() {
    if (!setSeeAndMoveToTarget())
        setAiState(AI_STATE_WAIT);
}

void vqAiBase::enterUnderGround() {
    if (!setSeeAndMoveToTarget())
        return setAiState(AI_STATE_WAIT);
    walk();
    // Done last, so that a unit without a target goes back to waiting with its damage ratio
    // untouched.
    owner().setReceiveDamageRatio(0);
}

void vqAiBase::updateMove(float) {
    // The attack is tried on every update, the rest only at the slower checks. The state is tested
    // again because a lost target or a boom may have changed it.
    if (checkReachAttackablePositionAndAttack() || m_state != AI_STATE_MOVE || !isTimeToCheck())
        return;
    vqDefaultObject* target = getTarget();
    if (std::exchange(m_recheckTarget, false)) { // somebody came between: it gives up, and wanders on to meet him
        loseTarget();
        return setEvent(AI_EVENT_ENEMY_NOT_EXIST);
    }
    if (!target || isOutOfScreen(*target))
        return loseTarget();
    if (owner().hasMoveType(Unit::Fall))
        return owner().setSeeDir({float(vqLib::getSign(target->getPos().x - owner().getPos().x)), 0});
    steerToTarget(*target);
    if (isLogged())
        addEventMessage("updateMove");
}

void vqAiBase::steerToTarget(vqDefaultObject& target) {
    vqDefaultObject& unit = owner();
    const vqMoveComponent* itsLegs = target.getMoveComponent();
    if (m_needsAim || (target.isUnit() && target.getMoveSpeed() > 0 && itsLegs && itsLegs->isMoving()))
        aimAt(target);

    // An axis also counts as reached within 2 of the goal, or when its share of the speed is 0.5
    // or less: at a speed of 50, a direction of 0.01 no longer holds the unit up.
    const auto isThere = [speed = unit.getMoveSpeed()](float place, float goal, float direction) {
        return hasPassed(place, goal, direction) || std::abs(place - goal) <= 2 || std::abs(speed * direction) <= 0.5f;
    };
    const Vec2 pos = unit.getPos(), moves = unit.getMoveDir();
    const bool inX = isThere(pos.x, m_attackPos.x, moves.x);
    const bool inY = isThere(pos.y, m_attackPos.y, moves.y) || unit.hasMoveType(Unit::Horizontal);
    if (const vqGameObjectSkill* skill = unit.getGameObjectSkill();
        inX && inY && !(skill && skill->isCanAttack(&target))) {
        // It is at its place and still cannot attack, so the aim is out of date: the next call
        // asks for a new one even if the target stands still.
        m_needsAim = true;
        m_checkTimer = checkInterval;
    }
    const Vec2 direction = directionOf(m_attackPos - pos);
    if (inX)
        unit.setSeeDir(direction);
    unit.setMoveDir(direction);
}

// Answers true only when the attack event was sent. A target that the skill cannot attack, but
// that the unit touches, gets a boom command instead.
bool vqAiBase::checkReachAttackablePositionAndAttack() {
    vqDefaultObject& unit = owner();
    const vqDefaultObject* target = getTarget();
    const vqGameObjectSkill* skill = unit.getGameObjectSkill();
    if (!target) {
        loseTarget();
        return false;
    }
    if (!skill || !skill->isCanAttack(target)) {
        if (unit.isCollidedWith(target))
            unit.send(CMD_DO_BOOM, target->getUniqueId());
        return false;
    }
    if (skill->isNeedToMoveAttackPos() && checkReachCurrentValidAttackPos() != CVector2<bool>{true, true})
        return false;
    setEvent(AI_EVENT_ATTACK_TARGET);
    return true;
}

CVector2<bool> vqAiBase::checkReachCurrentValidAttackPos() const {
    const Vec2 pos = owner().getPos(), moves = owner().getMoveDir();
    return {pos.x == m_attackPos.x || hasPassed(pos.x, m_attackPos.x, moves.x),
            pos.y == m_attackPos.y || hasPassed(pos.y, m_attackPos.y, moves.y) ||
                owner().hasMoveType(Unit::Horizontal)};
}

// Compares the edges that face each other: going right, a unit from 40 to 60 has reached another
// from 55 to 80, as 60 >= 55. Without an x direction the answer is false.
bool vqAiBase::isReachTargetX(const vqDefaultObject& other) const {
    const auto [left, right] = owner().getLRPos();
    const float forward = owner().getMoveDir().x;
    return forward > 0 ? right >= other.getLRPos().first : forward < 0 && left <= other.getLRPos().second;
}

void vqAiBase::updateOwnerDrawPriorityUpperTarget() {
    // The priority is worked out as if the target stood one tile lower.
    if (const vqDefaultObject* target = getTarget())
        owner().setDrawPriority(getNpcDrawPriority(*target, target->getPos() - Vec2{0, DECK_TILE_SIZE.y}));
    else
        owner().updateDrawPriority(true);
}
