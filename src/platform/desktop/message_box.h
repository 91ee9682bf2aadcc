#pragma once
#include "canvas/node.h"
#include "engine/device.h"

namespace platform {

// A box above everything else, made without files, since the game asks its first questions before it has read any.
class MessageBox : public canvas::ColorLayer {
public:
    using Answer = std::function<void(int button)>;
    bool init(const engine::MessageBox&, Answer);
    void show(); // in the running scene; it moves along when the scene changes

protected:
    void exited() override;

private:
    void choose(int button);
    Answer m_answer;
};

class Toast : public canvas::Node { // a line that comes and goes by itself
public:
    bool init(const std::string& text, float seconds);
};
constexpr int boxHeight = 2'000'000'000; // above every z of the game
}
