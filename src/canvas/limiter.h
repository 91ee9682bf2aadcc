// Inside of the layer: nothing breaks up when much is heard at once. All is mixed with some room above it; the limiter
// gives its loudness back, and for a moment turns down what would be too much.
#pragma once
#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <span>

namespace canvas {

class Limiter {
public:
    static constexpr float room = 0.5f; // what is mixed keeps this share of its loudness

    void hold(std::span<int16_t> samples) { // left and right in turn
        constexpr float ceiling = 32000, recovery = 1 / (0.15f * 44100);
        for (size_t i = 0; i + 1 < samples.size(); i += 2) {
            const float peak = float(std::max(std::abs(int(samples[i])), std::abs(int(samples[i + 1])))) / room;
            m_gain = std::min(m_gain + recovery, peak > ceiling ? ceiling / peak : 1.f);
            for (int16_t& sample : samples.subspan(i, 2))
                sample = int16_t(float(sample) / room * m_gain);
        }
    }

private:
    float m_gain = 1;
};
}
