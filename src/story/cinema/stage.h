// What cuts play on: the town's map, and the screen above it.
#pragma once
#include "canvas/node.h"

class vqGameMap;

namespace story {

constexpr int letterboxHeight = 999999993, backgroundHeight = 999999994, imageHeight = 999999995;
constexpr int bubbleHeight = 999999996; // on the map
constexpr int talkHeight = 999999997, buttonsHeight = 999999999;
constexpr int frontHeight = 1000000000; // messages, cards and popups

vqGameMap& townMap();
canvas::Node& screen();   // the map's parent
void zoomTo(float scale); // 1: as a cutscene begins
canvas::Vec2 placeOfTile(canvas::Vec2 tile);
}
