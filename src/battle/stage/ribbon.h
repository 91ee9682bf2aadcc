#pragma once
#include "framework/kit/ink.h"

namespace battle {
constexpr framework::Ink onRibbon{{255, 255, 255}, {197, 79, 29}, 3}; // the titles of the battle's windows
}
