#pragma once
#include "battle/object/default_object.h"

struct vqProjectileData {
    std::string sprite;
    std::string boomEffect; // without one a hit shows and plays nothing
    std::string boomKind;   // "floor": where it comes down, the floor goes on hurting
    float boomScale = 1;
    std::optional<float> boomScaleOverride;
    std::string boomSound;
    std::string hitKind;    // "laser": a hit sends out beams
    std::string damageKind; // "ratio": a share of the target's health; of a laser "h", "v" or "hv"
    float hitHalfSize = 0, speed = 0;
    int pierceCount = 0;
    float pierceChance = 100;
    int damageRange = 0, damageTargetCount = 0;
    float firstAngle = 0; // degrees clockwise from the right; mirrored for an owner who goes left
    bool startAtFirstAngle = false;
    float firstAngleTime = 0; // seconds until it turns or falls
    bool visibleTargetsOnly = true, showsBoomOnVictims = false;
    vqDamageData damage;
    int line = -1, attackLineType = battle::AnyLine;
    std::string additionalAction;
};

namespace battle {
struct Launch { // what every kind of projectile starts from
    canvas::Node& parent;
    const vqDefaultObject* owner; // may be null
    vqFactionForSearch targets;
    Vec2 start;
    const vqProjectileData& data;
};
}

// Flies straight or falls, and hits the first object that its small square touches. Angles are radians clockwise.
class vqProjectile : public vqObject {
public:
    using Vec2 = canvas::Vec2;
    enum FlyType { FromTheGun = 5, AlongTheLine = 13 }; // the second one also hits those on its line whom it misses

    static vqProjectile* make(const battle::Launch&, Vec2 target, float gravity = 0, bool rotate = true);
    vqProjectile();
    bool init(const battle::Launch&, Vec2 target, float gravity, bool rotate);
    void update(float dt) override;
    void setMessage(const vqMessage&) override;

    void setProjectFlyType(int type) { m_flyType = type; }
    void setRemainHitCnt(int touches) { m_touchesLeft = touches; } // spare; until the finger has burst it
    void setCheckOutOfScreen(bool check, bool rightEdgeOnly) {     // spare
        m_checksScreen = check, m_rightEdgeOnly = rightEdgeOnly;
    }
    void setGroundHeight(float y) { m_groundHeight = y; }                // spare; it bursts when it comes down there
    const vqProjectileData& getProjectileData() const { return m_data; } // spare
    float getRad() const { return m_heading; }
    void setRad(float heading); // with the velocity for it
    vqDefaultObject* getParents() const;
    void boom(Vec2 pos, const vqObject* above);

protected:
    void paint(canvas::Painter&) override;
    canvas::Rect ink() const override;
    void move(float dt);
    bool endsFirstAngle(float dt); // counts the phase down; true in the step that ends it
    void turnSprite(float heading);
    bool hitAlongTheStep(bool sampled);
    virtual bool checkHitWithEnemyAndBoom(Vec2 pos);
    void strike(vqDefaultObject& target, Vec2 pos, bool mayPierce);
    void showBoomEffect(Vec2 pos, const vqObject* above);
    battle::Splash splash() const;

    vqProjectileData m_data;
    vqFactionForSearch m_targets;
    Vec2 m_start, m_target, m_velocity;
    float m_gravity = 0, m_firstAngleLeft = 0;
    bool m_rotatesBoom = false, m_piercesAll = false;

private:
    void addObjectsOnTheLine(Vec2 pos);
    void checkGroundAndScreen();

    int64_t m_ownerId = battle::noId, m_lastPierced = battle::noId;
    Vec2 m_previous;
    float m_heading = 0, m_fallenFor = 0;
    std::optional<float> m_groundHeight;
    int m_flyType = -1, m_piercesLeft = 0, m_touchesLeft = 0;
    bool m_rotates = true, m_goesLeft = false, m_checksScreen = true, m_rightEdgeOnly = false,
         m_touchesSomebody = false;
    battle::Objects m_near;
};
