// The layer that every map of the game sits in: dragged and flung with one finger, zoomed with two or the wheel.
#pragma once
#include "canvas/node.h"
#include "engine/types.h"

class vqWindowMap : public canvas::Layer {
public:
    vqWindowMap();
    // `content` is as large as the map. Other nodes may be added to this layer itself: its space is the map's.
    virtual void initMap(canvas::Ptr<canvas::Node> content, int z);
    void setReceiveEvent(); // from now on it hears fingers and the wheel

    void centerMap(CVector2<float> place); // as far as the map's edges allow
    CVector2<float> getMapPosByScreenPos(CVector2<float> screen) const { return toLocal(screen); }
    CVector2<float> getMapPosByTouch(const canvas::Touch& touch) const { return toLocal(touch.at); }
    CVector2<float> getScreenPosByMapPos(CVector2<float> place) const { return toWorld(place); }
    void setScaleLimits(float minimum, float maximum);
    float getMinScale() const { return m_minScale; } // spare
    float getMaxScale() const { return m_maxScale; }
    void applyScale(float scale); // within the limits

    virtual void onMouseScroll(float amount);
    virtual void onClicked(CVector2<float>) {} // a finger that neither dragged nor zoomed
    virtual void onMoved(CVector2<float>) {}
    virtual void updateScreenMaxMoveRect(); // how far the layer may go at this scale
    virtual bool isIgnoreTouchEvent() { return false; }
    virtual bool isUseZoom() const { return true; } // with two fingers
    virtual bool isUseDragScreen() const { return true; }
    virtual bool isUsedTouchEvent() const { return m_used; } // the fingers that are down moved the map, or stopped it
    virtual bool isFreeToLeave() const { return false; }     // cutscenes show what lies beyond the edges
    void update(float dt) override { updateMoveMap(dt); }
    void updateMoveMap(float dt); // the glide after a fling

protected:
    void setMoveRect(CVector2<float> least, CVector2<float> most) { m_least = least, m_most = most; }
    void moveTo(CVector2<float> place); // the layer, as far as it may go

private:
    using Touches = std::span<const canvas::Touch>;
    void touchesBegan(Touches);
    void touchesMoved(Touches);
    void touchesEnded(Touches);
    void startPinch();
    void pinch();
    void drag(const canvas::Touch&);

    CVector2<float> m_mapSize, m_least, m_most;
    float m_minScale = 0, m_maxScale = 0;

    std::map<int, CVector2<float>> m_fingers; // their places on the map
    bool m_used = false, m_mayClick = false;
    float m_dragged = 0;
    CVector2<float> m_smoothed; // the movement of the finger, for the fling

    bool m_pinching = false;
    CVector2<float> m_pinchAnchor, m_pinchOffset;
    float m_pinchedFrom = 0; // the distance on the screen
    float m_distances = 0;
    int m_distanceCount = 0;

    bool m_gliding = false;
    CVector2<float> m_speed, m_startSpeed; // points a second
};
