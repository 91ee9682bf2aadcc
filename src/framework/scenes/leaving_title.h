#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"

namespace framework {
// The title above the town that has just been built. It fades once the town's pictures are there: no frame waits for
// them.
class LeavingTitle : public canvas::Node, public vqSingleton<LeavingTitle> {
public:
    bool init(canvas::Ptr<canvas::Node> title, float leastSeconds);
    void update(float dt) override;
    bool isCovering() const { return m_isCovering; }

private:
    float m_age = 0, m_leastSeconds = 0;
    bool m_isCovering = true;
};
}
