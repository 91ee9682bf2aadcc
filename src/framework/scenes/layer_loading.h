#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"
#include <set>

// Covers the screen while a scene builds itself: a comic page out of those that the player has opened.
class vqLayerLoading : public canvas::ColorLayer, public vqSingleton<vqLayerLoading> {
public:
    bool init();
    void setEndLoading(); // as soon as the page was seen, it gives way to what lies below
    bool isCovering() const { return m_isCovering; }

    // Pictures that are read while the page shows, one in each call of updateLoading().
    void addLoadingSprites(const std::string& name);       // spare
    void startLoading();                                   // spare
    void updateLoading();                                  // spare
    bool isLoadingDone() const { return m_isLoadingDone; } // spare

private:
    void giveWay();
    void showPage(int number);
    void add(canvas::Ptr<canvas::Node> node, canvas::Vec2 place, float scale, int z);
    int64_t m_since = 0;
    bool m_isCovering = true;
    std::set<std::string> m_toPreload;
    std::optional<std::set<std::string>> m_preloading; // none: not started
    bool m_isLoadingDone = false;
    bool m_restedOnce = false; // so that the page is seen first
};

namespace framework {
bool isHiddenByLoading(); // the scene, by its page or by the title
}
