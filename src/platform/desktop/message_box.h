#pragma once
#include "engine/device.h"
#include "platform/desktop/overlay.h"

namespace platform {

class MessageBox : public Overlay { // is answered, not left: the back key does nothing
public:
    bool init(const engine::MessageBox&, std::function<void(int button)> answer);
};

class Toast : public canvas::Node { // a line that comes and goes by itself
public:
    bool init(const std::string& text, float seconds);
};
}
