#pragma once
#include "engine/device.h"
#include "platform/desktop/overlay.h"

namespace platform {

class MessageBox : public Overlay { // the back key stands for its only button, but never chooses between two
public:
    bool init(const engine::MessageBox&, std::function<void(int button)> given);

private:
    void backKey() override;
    void answer(int button);
    std::function<void(int button)> m_answer;
    bool m_isQuestion = false;
};

class Toast : public Overlay { // a line that comes and goes by itself, and lifts those that came before it
public:
    bool init(const std::string& text, float seconds);

private:
    void liftOthers(float height) const;
    canvas::Node* m_line = nullptr;
};
}
