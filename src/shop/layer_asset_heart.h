#pragma once
#include "canvas/node.h"

class vqLabelShadow;

// A heart with the number of the player's hearts on it, or the sign that they never run out.
class vqLayerAssetHeart : public canvas::Node {
public:
    bool init(bool infinite);
    void setHeartSize(int64_t count);

private:
    vqLabelShadow* m_count = nullptr; // null when there is nothing to count
};
