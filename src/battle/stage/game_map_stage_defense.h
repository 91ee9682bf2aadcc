#pragma once
#include "maps/game_map_stage.h"

// The office floor of a battle, whose deck slides to the left like a belt.
class vqGameMapStageDefense : public vqGameMapStage {
public:
    void initGameMapStage() override;
    void update(float dt) override;
    void initMoveMapForStart(); // the camera pans from the bosses to the deck; the stage stands meanwhile

protected:
    void initStageBg();
    void initDeck();

private:
    void initGameUi();
    void updateMoveContainerBelt(float dt);
    void updateMoveMap(float dt);

    canvas::Node* m_belt = nullptr; // holds all tiles
    float m_slid = 0;
    struct Pan {
        float seconds, age = 0;
    };
    std::optional<Pan> m_pan;
};
