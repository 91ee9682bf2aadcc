#include "platform/back_end.h"
#include "platform/desktop/device.h"

std::unique_ptr<engine::Device> platform::makeDevice() {
    return deviceMaker ? deviceMaker() : std::make_unique<Desktop>();
}
