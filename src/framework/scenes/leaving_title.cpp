#include "framework/scenes/leaving_title.h"
#include "canvas/app.h"
#include "canvas/textures.h"
#include "framework/kit/node_helpers.h"

using namespace canvas;

namespace framework {

bool LeavingTitle::init(Ptr<Node> title, float leastSeconds) {
    add(std::move(title));
    m_leastSeconds = leastSeconds;
    listen(everyFinger()); // an impatient tap must not press what can't be seen yet
    listen(everyKey());
    updateEachStep();
    return true;
}

void LeavingTitle::update(float dt) {
    constexpr float mostSeconds = 2, fadeSeconds = 0.4f;
    m_age += dt;
    const bool lacksPictures = !app::isHeadless() && TextureStore::the().isDecoding(); // without a window a run repeats
    if (m_age < m_leastSeconds || (lacksPictures && m_age < mostSeconds))
        return;
    m_isCovering = false;
    updateEachStep(false);
    uncover(*this, fadeSeconds);
}
}
