// The strips beside the popup before a stage. A tap leads to the event's window. Their origin is their corner.
#pragma once
#include "framework/kit/widgets.h"

class vqGameUiPuzzleStartPopup;

class vqLayerEventProgress : public canvas::Node { // of a reward event
public:
    void initLayer(vqGameUiPuzzleStartPopup* popup, int event);

protected:
    virtual void initUi();
    virtual bool isClicked(canvas::Vec2 world) const;

    framework::Widgets m_widgets;
    int m_event = -1;

private:
    void openEventWindow();
    canvas::Weak<vqGameUiPuzzleStartPopup> m_popup;
};

class vqLayerEventProgress_Go : public vqLayerEventProgress { // of a hot time
public:
    void update(float dt) override;

private:
    void initUi() override;
    bool isClicked(canvas::Vec2 world) const override;
};
