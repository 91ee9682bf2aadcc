// One music and many effects. Without a device, in headless runs and for missing files there is silence.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

namespace music {
void play(Name file, bool loop);
void stop(); // its data stays loaded
void pause();
void resume();
void hush(float seconds);     // a fanfare with a tempo of its own is heard alone
void setVolume(float volume); // 0..1, clamped
std::string current();        // the one started last, "" after stop(); headless runs tell it too
}

// The sound of a film. It takes the music's place, and gives it back.
namespace soundtrack {
void play(std::vector<int16_t> samples, int rate); // left and right in turn
void follow(double seconds);                       // where the picture is: the sound jumps there, or waits for it
void stop();
}

namespace effects {
unsigned play(Name file); // an id above 0; 0: not playing
void stop(unsigned id);
void stopAll();
void preload(Name file);
void setVolume(float volume);
inline std::function<void(Name file)> onPlay; // for tests: hears of each, also in silence
}
}
