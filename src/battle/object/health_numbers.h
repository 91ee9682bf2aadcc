#pragma once
#include "canvas/geometry.h"

class vqDefaultObject;
class vqObjectHpInfo;

namespace battle {

// Keeps the health numbers of a crowd apart. Who stands furthest left has his at the usual place, those of the next
// go a row higher, and what doesn't fit into three rows isn't shown. Nor are those of the dead.
class HealthNumbers {
public:
    void add(vqDefaultObject&);
    void spread(); // those that were added since the last time

private:
    struct One {
        vqObjectHpInfo* info;
        canvas::Rect room;
    };
    bool isFree(const canvas::Rect& room) const;

    std::vector<One> m_waiting;
    std::vector<canvas::Rect> m_taken;
};
}
