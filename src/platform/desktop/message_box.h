#pragma once
#include "engine/device.h"
#include "platform/desktop/overlay.h"

namespace platform {

class MessageBox : public Overlay { // is answered, not left: the back key does nothing
public:
    bool init(const engine::MessageBox&, std::function<void(int button)> answer);
};

class Toast : public Overlay { // a line that comes and goes by itself, and lifts those that came before it
public:
    bool init(const std::string& text, float seconds);

private:
    void liftOthers(float height) const;
    canvas::Node* m_line = nullptr;
};
}
