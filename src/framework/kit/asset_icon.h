#pragma once
#include "canvas/node.h"

// The picture of something that the player owns, by its slot in vqGameResourceData; null for others.
canvas::Ptr<canvas::Node> makeAssetSprite(int asset);
