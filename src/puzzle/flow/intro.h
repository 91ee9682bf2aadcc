#pragma once

namespace puzzle {
// The board slides in from above, ever faster.
class Intro {
public:
    void update(float dt);
    bool isOver() const { return m_age >= length; }
    float raise() const; // how far above its place the board still is, in heights of the window

private:
    static constexpr float length = 0.54f;
    float m_age = 0;
};
}
