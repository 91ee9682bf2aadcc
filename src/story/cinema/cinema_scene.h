#pragma once
#include "canvas/node.h"
#include "story/cinema/cut_common.h"

// <scene>: cuts that begin together. It ends with its talk, with a touch if it asks for one, else with its last cut.
class vqCinemaScene {
public:
    void parseData(const story::Element& element);
    void clear();
    void preload() const;
    void startScene();
    void update(float dt);
    bool onTouchBegan(); // true: the touch ends the scene
    void endScene();
    void endCinema();
    void giveForGood() const;

    bool isEnd() const { return (m_talk && m_talk->isEnd()) || (m_done && !m_requiresTouch); }
    bool isRequireTouchForEnd() const { return m_requiresTouch; } // spare
    bool isDontSkipScene() const { return m_dontSkip; }

private:
    void startSounds() const;
    void showTouchHint();
    void showTapMark();

    std::vector<canvas::Ptr<vqCinemaCutCommon>> m_cuts;
    const vqCinemaCutCommon* m_talk = nullptr; // the last one
    std::string m_bgm, m_bgmMode, m_sound;
    bool m_done = false, m_requiresTouch = false, m_dontSkip = false;
    float m_time = 0;
    canvas::Weak<canvas::Node> m_touchHint;
};
