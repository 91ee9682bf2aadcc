#include "canvas/music_deck.h"
#include "canvas/limiter.h"
#include "canvas/log.h"

namespace canvas {
namespace {
constexpr float secondsToChange = 0.5f, secondsToPause = 0.2f;
}

MusicDeck::~MusicDeck() {
    Mix_HaltMusic();
    Mix_FreeMusic(m_music);
}

void MusicDeck::wake() {
    if (!isFading()) // a fade goes on counting, however often it is asked for
        m_last = std::chrono::steady_clock::now();
}

void MusicDeck::play(const std::string& path, bool loop) {
    wake();
    m_next = path;
    m_loops = loop;
    m_hasNext = true;
    m_isPaused = false;
    if (!isHeard())
        startNext();
}

void MusicDeck::stop() { play("", false); }

void MusicDeck::setPaused(bool pauses) {
    wake();
    m_isPaused = pauses;
    if (!pauses)
        Mix_ResumeMusic();
}

void MusicDeck::hush(float seconds) {
    wake();
    m_hushedUntil = std::chrono::steady_clock::now() + std::chrono::milliseconds(int(1000 * seconds));
}

bool MusicDeck::isFading() const { return isHushed() || (m_hasNext || m_isPaused ? m_loudness > 0 : m_loudness < 1); }

void MusicDeck::setVolume(float volume) {
    m_volume = volume;
    turnTo(m_loudness);
}

void MusicDeck::step() {
    constexpr float longest = 0.03f; // whoever comes late goes on from there: a jump would be heard as a cut
    const auto now = std::chrono::steady_clock::now();
    const float passed = std::min(longest, std::chrono::duration<float>(now - std::exchange(m_last, now)).count());
    const bool sinks = m_hasNext || m_isPaused || isHushed();
    const float change = passed / (m_hasNext ? secondsToChange : secondsToPause);
    turnTo(std::clamp(m_loudness + (sinks ? -change : change), 0.f, 1.f));
    if (m_loudness > 0)
        return;
    if (m_hasNext)
        startNext();
    if (m_isPaused)
        Mix_PauseMusic();
}

void MusicDeck::turnTo(float loudness) {
    m_loudness = loudness;
    Mix_VolumeMusic(int(std::clamp(m_volume, 0.f, 1.f) * loudness * Limiter::room * MIX_MAX_VOLUME));
}

bool MusicDeck::isHeard() const { return Mix_PlayingMusic() && !Mix_PausedMusic() && m_loudness > 0; }

void MusicDeck::startNext() {
    m_hasNext = false;
    Mix_HaltMusic();
    turnTo(isHushed() ? 0 : 1);
    if (m_next.empty())
        return;
    if (m_next != m_path) {
        Mix_FreeMusic(m_music);
        m_music = Mix_LoadMUS(m_next.c_str());
        m_path = m_next;
        if (!m_music)
            reportError("music " + m_path + " can't be played: " + Mix_GetError());
    }
    if (m_music)
        Mix_PlayMusic(m_music, m_loops ? -1 : 0);
}
}
