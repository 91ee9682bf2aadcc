// Everything on the field of one stage: it is updated from here, and found here by its id or its place.
#pragma once
#include "battle/object/commands.h"
#include "battle/object/faction.h"
#include "battle/object/health_numbers.h"
#include "engine/object_manager.h"
#include <set>

class vqDefaultObject;
class vqDropItem;
class vqSpriteEffectObject;

namespace battle {

using Objects = std::vector<vqDefaultObject*>;

struct Circle { // holds those who stand in it, where a box holds those whose body reaches into it
    CVector2<float> middle;
    float radius = 0;
};

struct Search {
    enum Side { NotRight = 1, NotLeft = 2, NotBelow = 4, NotAbove = 8 }; // of the place that a close search starts at

    std::variant<Circle, vqRect<float>> area;
    vqFactionForSearch faction{};
    int maxCount = 0; // below 1: all
    bool needReceiveDamage = true, needVisible = true;
    int directionFlags = 0;
    std::optional<int> line{};      // only those on it
    const Objects* among = nullptr; // in place of the whole field
};

void sortByDistance(std::span<vqDefaultObject*>, CVector2<float> from); // equals keep their order
}

class vqAppObjectManager : public vqObjectManager {
public:
    using Filter = std::function<bool(const vqDefaultObject&)>;

    void update(float dt) override;
    uint64_t getStep() const { return m_step; } // how many updates there were
    void addObject(vqObject*) override;
    void removeObject(vqObject*) override;
    void setObjectFaction(vqDefaultObject*); // files it under its present faction
    void removeSearchObject(const vqObject*);
    void removeSearchFactionObjectIfExist(const vqObject*, int faction = battle::EveryFaction);
    void addCanInBunkerObject(vqDefaultObject*); // spare
    void removeCanInBunkerObject(const vqObject*);
    battle::Objects getCanInBunkerObjectList() const; // spare

    void sendMessage(const vqMessage&, int faction);
    void addGlobalDebuff(const vqDefaultObject* source, std::string_view name, float seconds);
    // For the lifetime see vqSpriteEffectObject.
    vqSpriteEffectObject* addSpriteEffectObject(canvas::Node& parent, canvas::Ptr<vqVwSprite>, CVector2<float> pos,
                                                float lifetime, float fadeTime = 0);
    vqSpriteEffectObject* addSpriteEffectObject(canvas::Node& parent, std::string_view sprite, CVector2<float> pos,
                                                float lifetime, bool flipY = false, bool flipX = false,
                                                float fadeTime = 0);

    int getFactionObjectSize(int faction, bool aliveOnly) const;
    battle::Objects getFactionObjectList(int faction) const; // by the height at which they were filed
    vqDefaultObject* getAliveObject(int64_t id, bool needReceiveDamage = true) const;
    vqDropItem* findItem(CVector2<float> pos, float range) const; // the nearest
    vqObject* findTouchableObject(CVector2<float> pos, float range) const;

    // These append to `out`, and allocate nothing once it has room. The first two begin with who came last or stands
    // highest; only the close search begins with the nearest.
    void findObjects(const battle::Search&, battle::Objects& out, const Filter&) const; // spare; of any faction
    void findBasisObjects(const battle::Search&, battle::Objects& out) const;
    void findCloseBaseObjectList(const battle::Search&, CVector2<float> pos, battle::Objects& out) const;

    bool isNewComplaint(const std::string& line) { return m_complaints.insert(line).second; }

private:
    using Units = std::vector<canvas::Weak<vqDefaultObject>>;
    using Things = std::vector<canvas::Weak<vqObject>>;
    template<class Accept> void gather(const battle::Search&, int maxCount, battle::Objects& out, const Accept&) const;

    Units m_search, m_bunker;
    std::array<Units, 2> m_factions;
    Things m_items, m_touchable;
    battle::HealthNumbers m_healthNumbers;
    uint64_t m_step = 0;
    std::set<std::string> m_complaints;
};
