// The battle that runs, as everything on its field reaches it.
#pragma once
#include "engine/types.h"

class vqAppObjectManager;
class vqGameMapStage;
class vqObject;
class vqStageProgressDefense;
class vqVwSprite;
struct vqGameDataStageDefense;

namespace battle {

using canvas::Vec2;

// These four must be there.
vqGameMapStage& stageMap();
vqAppObjectManager& registry();
vqStageProgressDefense& rules();
const vqGameDataStageDefense& deck();

CVector2<int> getSpawnDeckTilePosByScreenPos(Vec2 screen);
bool isOutOfScreen(const vqObject&); // well beyond the left, right or upper edge
bool isBeyondRightEdge(const vqObject&);

enum ObjectType { // bits
    UnitObject = 0x1,
    ProjectileObject = 0x2,
    EffectObject = 0x4,
    FloorObject = 0x8,
    ItemObject = 0x10,
    TouchableObject = 0x20,
    BagObject = 0x40
};
enum Queue { MovementQueue = 1000, MindQueue = 2000 }; // in which components update

// What covers what on the map. Whoever stands on the deck lies above the room, and below all that follow it.
constexpr int contentHeight = 10001, beltHeight = 10003, roomHeight = 10004; // the room has a hole for the belt
constexpr int pierceHeight = 100000000, boomerangHeight = 100000001, weaponEffectHeight = 100000002;
constexpr int numberHeight = 200000000, floorEffectHeight = 299999999, wideEffectHeight = 300000000;
constexpr int onBodyHeight = 1000; // of what lies on an object

constexpr float DEFAULT_FINGER_RADIUS = 50;
constexpr float TOWER_POS_X = 0; // where the camera keeps a tower that moves

// Sixty steps add up to a hair more or less than a second, which must not decide whether a timer waits one step more.
constexpr float hair = 0.001f;
constexpr bool hasReached(float timer, float seconds) { return timer >= seconds - hair; }
constexpr bool hasRunOut(float timer) { return timer <= hair; }
inline bool tick(float& timer, float dt, float interval) { // true once for each interval, at most once a call
    if (!hasReached(timer += dt, interval))
        return false;
    timer -= interval;
    return true;
}

inline Vec2 normalised(Vec2 way) { return way == Vec2{} ? way : way / way.length(); }
constexpr bool hasPassed(float place, float goal, float direction) { // standing still passes nothing
    return (direction > 0 && place >= goal) || (direction < 0 && place <= goal);
}
constexpr vqRect<float> squareAround(Vec2 middle, float half) {
    return {middle.x - half, middle.y - half, middle.x + half, middle.y + half};
}
constexpr vqRect<float> moved(const vqRect<float>& box, Vec2 by) {
    return {box.x1 + by.x, box.y1 + by.y, box.x2 + by.x, box.y2 + by.y};
}
constexpr float pi = 3.1415927f;
constexpr float toDegrees(float radians) { return radians * 180 / pi; }
constexpr float toRadians(float degrees) { return degrees * pi / 180; }
float randomBetween(float low, float high); // a whole number; both ends are cut to whole ones first

bool isSwitchedOn(int64_t debugSwitch);
void playSound(const std::string& name);
void complain(const std::string& aboutTheData); // in the log, once in a stage
}
