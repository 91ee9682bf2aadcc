// The arrow with which a lesson points at a button, for the players of tests.
#pragma once
#include "canvas/node.h"
#include "engine/screen_metrics.h"

inline bool isLessonsArrow(const canvas::Node& node) { return node.z() == 670'000'000; }
inline canvas::Vec2 belowArrow(const canvas::Node& arrow) {
    return arrow.position() - canvas::Vec2{0, 30 * getGameUiScale()};
}
