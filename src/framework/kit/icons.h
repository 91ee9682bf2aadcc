// The pictures of what the tables name.
#pragma once
#include "canvas/node.h"

struct vqGameDataCollection;
struct vqGameDataProduct;
struct vqGameDataUnit;

// Of a reward with how much of it, for the board that shows what was won. Null when it has no picture. Without a reward
// (-1) the kind, the slot and the amount say what it is; an amount below 0 isn't shown.
canvas::Ptr<canvas::Node> getRewardItemSprite(int reward, int kind = 0, int slot = -1, int64_t amount = -1);
canvas::Ptr<canvas::Node> getRewardItemSpriteForShop(int reward); // on a small board

// `scale` is the one to show it at. The anchor is the middle of the lower edge.
canvas::Ptr<canvas::Node> getLargeIconSprite(const vqGameDataUnit&, float& scale);
canvas::Ptr<canvas::Node> getFullBodyIconSprite(const vqGameDataUnit&, float& scale);
canvas::Ptr<canvas::Node> getIconSprite(const vqGameDataProduct&, float& scale);

canvas::Ptr<canvas::Node> getIcon(const vqGameDataCollection&);    // for the list; may be null
canvas::Ptr<canvas::Node> getIconBig(const vqGameDataCollection&); // beside its text; null for people
