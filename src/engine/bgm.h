#pragma once
#include "engine/singleton.h"

// The music in the background. Asking again for the track that loops already changes nothing. A track asked for while
// the player wants no music begins when he wants it again.
class vqBGM : public vqSingleton<vqBGM> {
public:
    void play(const std::string& file, bool loop = true, float volume = 1); // only when the player wants music
    void stop();
    void pause();
    void resume();

private:
    std::string m_looping, m_missed;
};
