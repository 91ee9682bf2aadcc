// How somebody gets from one tile of the town to another.
#include "engine/string_helper.h"
#include "gamedata/config.h"
#include "script/game_script_manager.h"
#include "town/game_map.h"
#include "town/units/map_unit.h"

namespace {

constexpr int minutesOfADay = 24 * 60;
constexpr float longestStep = 0.5f; // in seconds, of somebody who catches up

int directionOfLeg(vqMapUnit::Place way) {
    // Up the map is back, down is front. A leg straight up counts as right and one straight down
    // as left: (0, 5) gives back and right, (0, -5) front and left.
    const bool back = way.y > 0, right = way.x > 0 || (way.x == 0 && back);
    return (back ? CINEMA_SEE_DIR_BACK : CINEMA_SEE_DIR_FRONT) | (right ? CINEMA_SEE_DIR_RIGHT : CINEMA_SEE_DIR_LEFT);
}

// Along one axis, never beyond the end. True: it is there.
bool advance(float& at, float share, float distance, float end) {
    // share is signed. From 95 towards 100, a step of 10 would reach 105 and is cut to exactly
    // 100, which makes the comparison below reliable.
    at += share * distance;
    if (share != 0 && (share > 0 ? at >= end : at <= end))
        at = end;
    // An axis with nothing to cover counts as done, or a leg along the other one would never end.
    return share == 0 || at == end;
}
}

void vqMapUnit::setWaypoint(Tiles tiles, float timeOrSpeed, int endDirection, std::string_view endState,
                            bool useSpeed) {
    const std::vector<Tile> path = vqGameMap::getPathList(tiles);
    if (path.empty())
        setMoveByPath(tiles, timeOrSpeed, endDirection, endState, useSpeed);
    else
        startWalk(path, timeOrSpeed, endDirection, endState, useSpeed);
}

void vqMapUnit::setMoveByPath(Tiles tiles, float timeOrSpeed, int endDirection, std::string_view endState,
                              bool useSpeed) {
    // One tile is no path. A walk under way stops here and the scripts aren't told.
    if (tiles.size() < 2) {
        m_walking = false;
        return;
    }
    std::vector<Tile> path(tiles.size());
    std::ranges::transform(tiles, path.begin(), town::wholeTile);
    startWalk(path, timeOrSpeed, endDirection, endState, useSpeed);
}

void vqMapUnit::startWalk(std::span<const Tile> path, float timeOrSpeed, int endDirection, std::string_view endState,
                          bool useSpeed) {
    // Before setWayPoint(), since a walk that takes no time ends within that call and clears this
    // again.
    m_walking = true;
    m_timeOrSpeed = timeOrSpeed;
    m_endDirection = endDirection;
    m_endState = endState;
    m_useSpeed = useSpeed;
    m_waypoints = vqGameMap::getWayPointList(path);
    m_pathLength = int(vqGameMap::getMoveDistanceByWayPoint(m_waypoints));
    const bool takesNoTime = !useSpeed && timeOrSpeed <= 0;
    // Starting at the last waypoint puts him there at once, and arrived_waypoint is called before
    // this returns.
    setWayPoint(takesNoTime ? m_waypoints.size() - 1 : 0);
}

void vqMapUnit::setWayPoint(size_t index) {
    m_waypoint = index;
    // Each leg starts exactly on its waypoint. What a step had left over at the end of the last
    // leg is dropped.
    m_walkPlace = m_legStart = m_waypoints[index];
    setPos(m_walkPlace);
    if (index + 1 == m_waypoints.size())
        return endWayPoint();
    m_legEnd = m_waypoints[index + 1];
    setSpriteState("walk", directionOfLeg(m_legEnd - m_legStart), "");
}

void vqMapUnit::endWayPoint() {
    // With an empty end state he keeps "walk", and with a direction of 0 that of the last leg.
    setSpriteState(m_endState, m_endDirection, "");
    m_walking = false; // first: the script may start the next walk
    tellArrival(false);
}

void vqMapUnit::tellArrival(bool cancelled) const {
    const script::Value who = vqStringHelper::isNumber(m_objectId) ? script::Value(vqStringHelper::parseInt(m_objectId))
                                                                   : script::Value(m_objectId);
    vqGameScriptManager::the().call("arrived_waypoint", {who, cancelled});
}

bool vqMapUnit::updateMove(float dt, bool useSpeed) {
    const Place way = m_legEnd - m_legStart;
    const float length = way.length();
    const Place heading = length > 0 ? way / length : Place{};
    // 300 pixels in 6 seconds with a dt of 0.1 make a step of 5; along a leg of (30, 40) that is
    // (3, 4). The time is for the whole path, so long and short legs go at one pace. Without a
    // time the leg is done in one step.
    const float distance = useSpeed            ? std::max(0.f, m_timeOrSpeed) * dt
                           : m_timeOrSpeed > 0 ? float(m_pathLength) / m_timeOrSpeed * dt
                                               : length;
    const bool across = advance(m_walkPlace.x, heading.x, distance, m_legEnd.x);
    const bool along = advance(m_walkPlace.y, heading.y, distance, m_legEnd.y);
    setPos(m_walkPlace);
    return across && along;
}

void vqMapUnit::setMoveTo(Place fromTile, Place toTile, float seconds, int direction, std::string_view state) {
    // Leg, place and time are the fields a walk uses too, so this overwrites those of a walk under
    // way.
    m_timeOrSpeed = seconds;
    m_legStart = vqGameMap::standingPlace(town::wholeTile(fromTile));
    m_legEnd = vqGameMap::standingPlace(town::wholeTile(toTile));
    m_pathLength = int((m_legEnd - m_legStart).length());
    // With no seconds he is at the end at once, and isEndMoveTo() is true straight away.
    m_movingTo = seconds > 0;
    m_walkPlace = m_movingTo ? m_legStart : m_legEnd;
    setPos(m_walkPlace);
    setSpriteState(state, direction, "");
}

void vqMapUnit::updateMoveTo(float dt) {
    if (m_movingTo && updateMove(dt, false))
        m_movingTo = false;
}

void vqMapUnit::cancelAllAction() {
    m_movingTo = false;
    // Cleared before the script hears of it, so the script may start the next walk. A setMoveTo()
    // ends silently.
    if (std::exchange(m_walking, false))
        tellArrival(true);
}

void vqMapUnit::forcePassTime(int gameMinutes) {
    float left = vqGameDataConfig::the().getRealTimeByGameMinute(0, std::clamp(gameMinutes, 0, minutesOfADay));
    // 1.2 seconds become steps of 0.5, 0.5 and 0.2, so that he doesn't lose a long stretch at each
    // waypoint.
    for (; left > 0; left -= longestStep) {
        // Asked before the step: after the one in which he arrives there is another, if time is
        // left, and update() then reads the tile he has reached.
        const bool moves = m_walking || m_movingTo;
        update(std::min(left, longestStep));
        if (!moves) // more steps would change nothing
            break;
    }
}
