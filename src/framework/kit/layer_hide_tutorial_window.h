#pragma once
#include "canvas/node.h"

class vqLayerTutorialPopupWindowListener;

// The dim of a lesson.
class vqLayerLayerHideTutorialWindow : public canvas::ColorLayer {
public:
    bool init();
    // With touchPass it takes every touch and reports it; without, they reach what lies below.
    void initLayer(bool touchPass, vqLayerTutorialPopupWindowListener* listener);

private:
    void takeTouchesOnceSeen(vqLayerTutorialPopupWindowListener* listener);
};
