#pragma once
#include "story/cinema/cinema_scene.h"

// Reads a script and plays its scenes, one after the other.
class vqCinemaSceneManager {
public:
    // A file of the writable folder wins over the one in "scene/". False, and one log line: there is nothing to play.
    bool initScene(const std::string& file, bool skipAllowed);
    void startScene();
    void update(float dt);
    void onTouchBegan();
    void nextScene();
    void skipScene(); // to the next one that must be seen; the last one always must
    void endCinema();
    void giveForGood() const; // the people and decorations of the whole story

    bool isEnd() const { return m_ended; }
    void forceSetIsEnd(bool ended) { m_ended = ended; }
    size_t currentScene() const { return m_current; } // spare

private:
    void goTo(size_t scene);

    std::vector<vqCinemaScene> m_scenes;
    size_t m_current = 0;
    bool m_ended = false, m_skipAllowed = false;
};
