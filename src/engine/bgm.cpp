#include "engine/bgm.h"
#include "canvas/sound.h"
#include "progress/save.h"

void vqBGM::play(const std::string& file, bool loop, float volume) {
    const vqSave* save = vqSave::ifAny();
    if ((save && !save->isUseBgm()) || (loop && file == m_looping))
        return;
    if (loop)
        stop();
    canvas::music::setVolume(volume);
    canvas::music::play(file, loop);
    m_looping = loop ? file : "";
}

void vqBGM::stop() {
    m_looping.clear();
    canvas::music::stop();
}

void vqBGM::pause() { canvas::music::pause(); }
void vqBGM::resume() { canvas::music::resume(); }
