#pragma once
#include "maps/window_map.h"

class vqAppObjectManager;
class vqDefaultObject;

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

private:
    std::unique_ptr<vqAppObjectManager> m_objects;
};
