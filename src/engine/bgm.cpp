/*
 * Plays music as far as the save allows it, and remembers the looping track and the one that was
 * asked for in vain, which resume then starts.
 */
#include "engine/bgm.h"
#include "canvas/sound.h"
#include "progress/save.h"

namespace {
// As long as there is no save, music counts as wanted.
bool isWanted() { return !vqSave::ifAny() || vqSave::the().isUseBgm(); }
}

void vqBGM::play(const std::string& file, bool loop, float volume) {
    const bool goesOn = loop && file == m_looping;
    m_missed = loop && !goesOn && !isWanted() ? file : "";
    if (goesOn || !isWanted())
        return;
    if (loop)
        stop();
    canvas::music::setVolume(volume);
    canvas::music::play(file, loop);
    m_looping = loop ? file : "";
}

void vqBGM::stop() {
    m_looping.clear();
    m_missed.clear();
    canvas::music::stop();
}

void vqBGM::pause() { canvas::music::pause(); }

void vqBGM::resume() {
    if (!isWanted())
        return;
    if (m_missed.empty())
        canvas::music::resume();
    else
        play(std::string(m_missed));
}
