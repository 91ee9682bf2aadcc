// Inside of the layer: the music on the mixer. It is never cut: what ends, changes or pauses fades first.
#pragma once
#include <SDL_mixer.h>
#include <chrono>
#include <string>

namespace canvas {

// The mixer's own fades stand still while the music pauses, and whoever waits for one then waits for ever. So this one
// turns the volume itself, and never waits: its owner calls step() again and again for as long as it fades.
class MusicDeck {
public:
    ~MusicDeck(); // while the device is open
    void play(const std::string& path, bool loop);
    void stop(); // its data stays loaded
    void setPaused(bool);
    void hush(float seconds); // for a fanfare
    void setVolume(float);
    bool isFading() const; // or will before long
    void step();

private:
    void wake(); // before anything that may begin a fade
    void turnTo(float loudness);
    void startNext();
    bool isHeard() const;
    bool isHushed() const { return std::chrono::steady_clock::now() < m_hushedUntil; }

    Mix_Music* m_music = nullptr;
    std::string m_path, m_next; // the one that is loaded, and what follows; "": silence
    bool m_hasNext = false, m_loops = false, m_isPaused = false;
    float m_volume = 1, m_loudness = 1; // the second one fades
    std::chrono::steady_clock::time_point m_last, m_hushedUntil;
};
}
