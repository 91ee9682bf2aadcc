#pragma once
#include "engine/device.h"

namespace platform {
std::unique_ptr<engine::Device> makePhone(); // the device whose every answer comes from the app's Java side
}
