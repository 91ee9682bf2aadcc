// Everybody in a battle: the player's people, works, bosses and towers. What one is follows from its record; how it
// behaves, from its components. Objects know each other by id and talk in commands.
#pragma once
#include "battle/object/app_object_manager.h"
#include "battle/object/damage.h"
#include "battle/object/field.h"
#include "gamedata/defense_stages.h"
#include "gamedata/units.h"

class vqAiBase;
class vqDebuff;
class vqGameObjectSkill;
class vqMoveComponent;

struct vqSpawnUnitStageData { // what a card remembers of its unit
    float health = 0;
};

namespace battle {
struct Bonus { // what a debuff does to its object, and all of them together
    float powerRatio = 0, moveSpeedRatio = 0, defenseProbability = 0, healthRatio = 0;
    float receiveDamageRatio = 0, receiveDamageValue = 0;
    vqGameDataStat statRatio{vqGameDataStat::most}, statValue{vqGameDataStat::most}; // in percent, and as they are
    int starTimePoint = 0;
    bool breakSubWeapon = false, breakRadar = false, disturbTouch = false, mirrorTouch = false, canAction = true;

    Bonus& operator+=(const Bonus&);
};
}

class vqDefaultObject : public vqObject {
public:
    using Vec2 = canvas::Vec2;
    enum MoveDir { NoDir = -1, ToTheLeft = 1, ToTheRight = 2 };
    enum SpriteSlot { TowerHeroSprite = 3, TowerWeaponSprite = 4 };

    vqDefaultObject(); // joins the registry
    ~vqDefaultObject() override;
    void initObject(const vqGameDataUnit&, int faction, Vec2 pos, bool tower, bool hatchery);
    void update(float dt) override;
    void setMessage(const vqMessage&) override;
    template<class... Values> void send(vqBattleCommand id, Values... values) {
        setMessage(battle::command(id, values...));
    }

    // What it is
    const vqGameDataUnit& getGameObjectData() const { return m_data; }
    const vqGameObjectSkillData& getSkillData() const { return m_data.weapon; }
    int getFaction() const { return m_faction; }
    void setFaction(int faction);
    vqFactionForSearch getOpponents() const { return {m_faction, true}; }
    bool isBoss() const { return m_boss; }
    void setBoss(bool on);
    bool isTower() const { return m_tower; }
    void setTower(bool on) { m_tower = on; }       // spare
    bool isHatchery() const { return m_hatchery; } // spare
    bool isUnit() const { return hasUnitType(vqGameDataUnit::Unit); }
    bool isWork() const { return hasUnitType(vqGameDataUnit::Work); }
    bool isCanDragAndMoveInMap() const { return m_data.dragInMap; }
    bool hasUnitType(int bits) const { return m_data.type & bits; }
    bool hasMoveType(int bits) const { return m_data.moveType & bits; }
    bool hasAiActionType(int bits) const { return m_data.aiActionType & bits; }
    std::vector<std::string> getAiActionParam1() const; // spare
    std::vector<std::string> getAiActionParam2() const; // spare
    int getSeeEnemyCheckDir() const; // spare; the side that a search leaves out, see battle::Search::Side

    // How it is. One that has died stays for its last animation; one that is removed goes with the next update.
    bool hasDied() const { return m_died; }
    void setDead(bool on) { m_died = on; } // spare
    void withdrawFromContainerBelt();
    bool isCanAction() const { return !m_died && m_canAction; }
    void setCanAction(bool on) { m_canAction = on; } // until its debuffs are counted anew
    bool isReceiveDamage() const { return m_receivesDamage && m_data.canReceiveDamage; }
    void setReceiveDamage(bool on) { m_receivesDamage = on; }
    bool isVisibleToEnemy() const { return !m_cloaking && m_visibleToEnemy && m_data.enemyCanSee; }
    void setVisibleToEnemy(bool on) { m_visibleToEnemy = on; }
    bool isCloackingMode() const { return m_cloaking; }
    void setCloakingMode(bool on);
    void setDoingKnockback(bool on) { m_doingKnockback = on; }
    bool isBerserk() const { return m_berserk; }
    void setBerserk(bool on) { m_berserk = on; }
    bool isInBunker() const { return m_inBunker; }                    // spare
    void setInBunker(bool in, const vqDefaultObject* host, int slot); // spare
    bool isTouchDisabled() const { return m_bonus.disturbTouch; }
    bool isRadarDisabled() const { return m_tower && m_bonus.breakRadar; }         // spare
    bool isSubweaponDisabled() const { return m_tower && m_bonus.breakSubWeapon; } // spare
    bool isMirrorTouchEnabled() const { return m_tower && m_bonus.mirrorTouch; }
    bool isInAttack() const;

    // What it can do, with all its debuffs
    const vqGameDataStat& getCurrentStat() const { return m_stat; } // spare
    float getAttack() const { return float(m_stat.getValue(vqGameDataStat::Attack)); }
    float getWorkHp() const { return float(m_stat.getValue(vqGameDataStat::WorkHp)); }
    float getCooltime() const;
    float getGameObjectSkillInterval(bool fixed) const { return fixed ? m_data.fixedAttackInterval : getCooltime(); }
    float getRealAttackDuration(bool fixed) const; // spare
    float getMoveSpeed() const;
    void setMoveSpeedRatio(float ratio) { m_moveSpeedRatio = ratio; }
    void setMainPowerRatio(float ratio) { m_powerRatio = ratio; } // spare
    float getDefenseProbability() const { return m_defenseProbability + m_bonus.defenseProbability; }
    void setDefenseProbability(float percent) { m_defenseProbability = percent; } // spare
    float getReceiveDamageRatio() const { return m_receiveDamageRatio; }          // spare
    void setReceiveDamageRatio(float ratio) { m_receiveDamageRatio = ratio; }
    int getAddidionalStarTimePoint() const { return m_bonus.starTimePoint; } // spare

    // Health. The two setters mean it without debuffs, all others with them.
    float getHealth() const { return m_health * healthFactor(); }
    float getMaxHealth() const { return m_maxHealth * healthFactor(); }
    float getHealthRatio() const { return m_maxHealth > 0 ? m_health / m_maxHealth : 0; }
    void setHealth(float health) { m_health = health; }
    void setMaxHealth(float health) { m_maxHealth = health; }
    void addHealth(float amount);
    void heal(float amount);
    void addDamage(float amount); // may kill, but shows nothing
    void setSpawnUnitStageData(std::shared_ptr<vqSpawnUnitStageData> data) { m_stageData = std::move(data); }

    // Its body. The offsets count from its position and are those of its first pose.
    vqRect<float> getBodyRect() const { return m_body; }
    Vec2 getBodySize() const { return {m_body.width(), m_body.height()}; }
    Vec2 getCenterPos() const { return {0, m_body.height() / 2}; }
    Vec2 getHeadPos() const { return {0, m_body.y2}; }
    Vec2 getBottomPos() const { return {0, m_body.y1}; }
    Vec2 getRandomHitPos() const;
    Vec2 getCenterOnMap() const { return getPos() + getCenterPos(); }
    std::pair<float, float> getLRPos() const { return {getPos().x + m_body.x1, getPos().x + m_body.x2}; }
    Vec2 getFirePos(size_t i = 0) const;        // on the map; its own place where the weapon has none
    Vec2 getFirePosNoScale(size_t i = 0) const; // spare
    float getDistanceFromCenter(const vqDefaultObject* other) const;
    float getDistanceFromEdge(const vqDefaultObject* other) const;
    float getBodyHalfSize(const vqDefaultObject* towards) const;
    float getDistanceVertical(const vqDefaultObject* other); // spare; -1: they collide
    bool isCollidedWith(const vqDefaultObject* other);
    bool isCollidedWithRect(const vqRect<float>& box) override { return getCollisionRect().meets(box); }
    vqRect<float> getCollisionRect() { // on the map, in the pose that it had when this step first asked
        if (m_posedInStep != m_registry.getStep())
            pose();
        return battle::moved(m_posed, getPos());
    }

    // Where it is and where it goes
    Vec2 getMoveDir() const { return m_moveDir; }
    void setMoveDir(Vec2 dir) { m_moveDir = dir; }
    Vec2 getSeeDir() const { return m_seeDir; }
    void setSeeDir(Vec2 dir); // unless its record fixes it
    Vec2 getTargetPos() const { return m_targetPos; }
    void setTargetPos(Vec2 pos) { m_targetPos = pos; }
    Vec2 getSpawnPos() const { return m_spawnPos; }
    void setSpawnPos(Vec2 pos) { m_spawnPos = pos; } // spare
    int getCurrentLine() const { return m_line; }
    void setCurrentLine(int line) { m_line = line; }
    CVector2<int> getDeckTilePos() const { return m_tile; } // only of those who keep a tile for themselves
    void setDeckTilePos(CVector2<int> tile) { m_tile = tile; }
    MoveDir getDefaultMoveDir() const { return m_defaultMoveDir; }
    void setDefaultMoveDir(MoveDir dir) { m_defaultMoveDir = dir; }
    bool isSpawnablePosion(Vec2 screenPos, bool checkOccupied) const;
    void moveUnitUp(bool up); // spare
    void updateDrawPriority(bool force);

    // Its picture. An empty name changes nothing.
    void setSpriteState(std::string_view name, bool loop = true);
    void restartSpriteState(std::string_view name, bool loop);
    void showWaitState() { setSpriteState(m_states.wait); }
    void showMoveState() { setSpriteState(m_states.move); }
    void setSpriteWaitState(std::string name) { m_states.wait = std::move(name); } // spare
    std::string_view getGameObjectSkillAttackSpriteState() const;
    void setAnimationRatio(float speed); // of this state and those that follow
    bool isEndAnimation() const { return !getSprite() || getSprite()->isEndAnimation(); }
    int getFrameId() const { return getSprite() ? getSprite()->getFrameId() : 0; }
    void setSpriteAngle(float degrees);
    void addDefaultObjectSprite(int slot, vqVwSprite* sprite) { m_sprites[slot] = sprite; }
    vqVwSprite* getDefaultObjectSprite(int slot) const;

    // Its components
    vqMoveComponent* getMoveComponent() const { return m_move.get(); }
    vqAiBase* getAiBase() const { return m_ai.get(); }
    vqGameObjectSkill* getGameObjectSkill() const { return m_skill.get(); }
    void addGameComponent(std::shared_ptr<vqObjectComponent>, bool replace = false) override;
    void removeGameComponent(std::string_view name, bool now = false) override;
    template<class T, class... A> T& addComponent(A&&... args) { // in place of one that has its name
        const auto component = std::make_shared<T>(std::forward<A>(args)...);
        addGameComponent(component, true);
        return *component;
    }
    vqDebuff* getDebuff(std::string_view name) const;
    int getDebuffUserType() const { return m_debuffUserType; }
    void updateDebuffValue(); // after each change of a debuff

    // Whom it hits, in object_targets.cpp. A list holds until the object's next search; 0 means the weapon's own type.
    const battle::Objects& getEnemyListByRangeType(int rangeType, bool attackerCheck); // of both factions
    const battle::Objects& getEnemyListByTargeType(int targetType, const battle::Objects& candidates);
    const battle::Objects& getAttackableEnemy(int rangeType, int targetType, bool attackerCheck);
    vqDefaultObject* getCloseEnemy(float range, vqGameObjectSkill*, int directionFlags, bool attackerCheck); // spare
    bool isAttackableTarget(const vqDefaultObject* other) const;
    vqDefaultObject* getAttackMeEnemy() const { return m_registry.getAliveObject(m_attackMeEnemy); }
    void setAttachedTarget(int64_t id);                            // spare; only a living one
    int64_t getAttachedTarget() const { return m_attachedTarget; } // spare
    void setTargetMe(int64_t id);
    void removeTargetMe(int64_t id) { std::erase(m_targetMe, id); }
    size_t getTargetMeSize() const { return m_targetMe.size(); } // spare
    void resetCurrentAttackTarget() { m_attackTargets.clear(); }
    void addCurrentAttackTarget(int64_t id) { m_attackTargets.insert(id); }
    size_t getCurrentAttackTargetSize() const; // spare; of those who live

    // Hits and what follows them, in object_damage.cpp
    vqDamageResult setDamageAndGetDamageResult(const vqDefaultObject* attacker, const vqDamageData&);
    static void sendDamageToTarget(vqDefaultObject* target, const vqDamageData&, const vqDefaultObject* attacker,
                                   const battle::Splash&, battle::Hits& hits);
    static void sendDamageToTarget(const vqDefaultObject* exclude, const battle::Objects& targets, const vqDamageData&,
                                   const vqDefaultObject* attacker, battle::Hits& hits, bool showBoom = false);
    static float calMagicDamage(const vqDamageData&);
    void setSkillDebuff(const vqDamageData&, const vqDamageResult&);
    void checkToPrisoner(const vqDamageData&); // spare
    void boom(int64_t targetId);
    void boom(const vqRect<float>& box);
    void boomForce(vqDefaultObject* target, bool ownFaction);
    void killFrontEnemiesForBerserk(bool wide);
    void killBehindMe(); // spare
    void flyAway(Vec2 direction, float speed, float gravity, const vqDamageData&);
    void addDebuffStun(float seconds, std::string_view effect);
    void addGlobalDebuff(std::string_view name, float seconds);

    // What is seen of a hit, in object_overlays.cpp
    void showDamage(float amount, Vec2 attackerPos, Vec2 hitPos, bool critical, bool plusText = false);
    void showMagicResist(Vec2 hitPos, int magicType);
    void showHitEffect(Vec2 hitPos, float power, bool hitEffectFlag);
    void startHitEffect();
    void showVanishing();

protected:
    void paint(canvas::Painter&) override;
    canvas::Rect ink() const override;

private:
    void initSprite();
    void initTowerSprite();
    void initSkill();
    void addMoveComponent();
    void addAiComponent();
    void face(Vec2 dir);
    void pose();
    float healthFactor() const { return 1 + m_bonus.healthRatio; }
    void updateSpawnUnitStageData();
    void updateHitEffect(float dt);
    void updateDead(float dt);
    void checkRemainAliveTimeAndDead(float dt);
    void checkStageLines();

    // In object_commands.cpp
    void processCommand(const vqMessage&);
    void processCommandDamage(const vqMessage&);
    void processCommandDead();
    void processCommandFire(const vqMessage&);
    void processCommandToPrisoner();
    void forceKill();
    void doSeeMe();
    void setDeadState();
    void setTowerDeadState();
    template<class Debuff> Debuff& takeOrAddDebuff(const std::string& name);

    void explode(const vqDefaultObject* above);
    void killOpponentsIn(const vqRect<float>& box);
    void throwLifeBag(const vqDamageData&, const vqDamageResult&);
    void showDeadEffect();

    // What every search reads stands first.
    vqAppObjectManager& m_registry;
    int m_faction = battle::Team, m_line = 0;
    bool m_died = false, m_canAction = true, m_receivesDamage = true, m_visibleToEnemy = true, m_cloaking = false;
    std::optional<uint64_t> m_posedInStep;
    vqRect<float> m_posed, m_body;

    bool m_boss = false, m_tower = false, m_hatchery = false;
    bool m_doingKnockback = false, m_berserk = false, m_inBunker = false;
    vqGameDataUnit m_data;
    vqGameDataStat m_stat{vqGameDataStat::most};
    battle::Bonus m_bonus;
    int m_debuffUserType = 0;
    float m_powerRatio = 1, m_moveSpeedRatio = 1, m_defenseProbability = 0, m_receiveDamageRatio = 1;
    float m_health = 0, m_maxHealth = 0;
    std::shared_ptr<vqSpawnUnitStageData> m_stageData;

    Vec2 m_moveDir, m_seeDir, m_targetPos, m_spawnPos;
    CVector2<int> m_tile = NO_DECK_TILE;
    MoveDir m_defaultMoveDir = NoDir;
    float m_hitFlash = 0, m_deadFor = 0, m_animationRatio = 1;
    std::optional<float> m_remainAlive;
    struct {
        std::string wait, move, dead;
    } m_states;
    std::map<int, canvas::Weak<vqVwSprite>> m_sprites;

    std::unique_ptr<vqGameObjectSkill> m_skill;
    std::shared_ptr<vqMoveComponent> m_move;
    std::shared_ptr<vqAiBase> m_ai;
    std::vector<std::shared_ptr<vqDebuff>> m_debuffs;

    int64_t m_attackMeEnemy = battle::noId, m_attachedTarget = battle::noId;
    std::vector<int64_t> m_targetMe;
    std::set<int64_t> m_attackTargets;
    battle::Objects m_inRange, m_picked;
};

namespace battle {
// A tile of the deck proper that nobody of the team keeps. Who stood behind the last column would leave at once.
bool isFreeTile(CVector2<int> tile);
}
