#pragma once
#include "canvas/node.h"

namespace platform {
constexpr canvas::Vec2 filmSize{1920, 1080};
canvas::Ptr<canvas::Node> makeFilm(); // what the reward video shows: two colleagues find their morning coffee
}
