#pragma once
#include "framework/kit/widgets.h"
#include "net/network.h"

namespace canvas {
class Gauge;
}
struct vqBuildingRewardData;

// The bubble over a building that pays. It fills with time, bounces while there is something to collect, and else shows
// only for a while after a tap. Without the server's record there is none.
class vqWindowBuildingReward : public canvas::Layer, public vqNetworkListener {
public:
    void initWindow(int building);
    void updateBuildWindow(float dt);
    void clickWindow();
    bool isClicked(CVector2<float> place) const; // on the map; also while it is hidden
    bool covers(const canvas::Rect& inWindow) const;
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;

private:
    enum class Shows { Nothing, Waiting, Ready };
    const vqBuildingRewardData& record() const;
    void rebuild(Shows state);
    void collected();

    int m_building = -1, m_request = -1, m_count = -1;
    Shows m_shows = Shows::Nothing;
    float m_visibleSeconds = 0;
    framework::Widgets m_widgets;
    canvas::Weak<canvas::Gauge> m_fill;
};
