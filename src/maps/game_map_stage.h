#pragma once
#include "maps/window_map.h"

class vqAppObjectManager;
class vqDefaultObject;
class vqObject;
struct vqSendDamageResult;

// Base of the maps under a stage. The newest one is the game's current stage map; all objects of a battle end with it.
class vqGameMapStage : public vqWindowMap {
public:
    vqGameMapStage();
    ~vqGameMapStage() override;
    virtual void initGameMapStage(); // an empty one of the design's size
    void update(float) override {}

    vqAppObjectManager& getAppObjectManager() const { return *m_objects; }
    virtual vqDefaultObject* getTower() const { return nullptr; } // no stage has one
    CVector2<float> getScreenSize() const;                        // on the map
    CVector2<int> getSpawnDeckTilePosByScreenPos(CVector2<float> screen) const;
    bool isOutOfScreen(const vqObject&) const; // well beyond the left, right or upper edge
    bool isBeyondRightEdge(const vqObject&) const;
    // What a weapon's "additional" does to those whom it hit: "debuff_stun;1.5".
    void doAdditionalAction(const std::string& action, const std::vector<vqSendDamageResult>& hits);

private:
    vqRect<float> screenRectOf(const vqObject&) const;
    std::unique_ptr<vqAppObjectManager> m_objects;
};
