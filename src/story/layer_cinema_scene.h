#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"

// A cutscene over the town: while it lives, the game is in cinema mode. It has no scenes yet, and a tap ends it.
class vqLayerCinemaScene : public canvas::Layer, public vqSingleton<vqLayerCinemaScene> {
public:
    void initCinemaScene(const std::string& file, int value, bool replay);
    void endCinemaScene(); // hands the town back

private:
    int m_story = -1;
    bool m_replay = false;
};
