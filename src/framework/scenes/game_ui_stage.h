#pragma once
#include "canvas/node.h"

// Base of the screens that cover a stage or ask before it.
class vqGameUiStage : public canvas::Layer {
public:
    virtual void initGameUiStage() = 0;

protected:
    void setReceiveEvent(); // from now on fingers come here, and go on to what lies below
    virtual bool onTouchBegan(const canvas::Touch&) { return true; }
    virtual void onTouchMoved(const canvas::Touch&) {}
    virtual void onTouchEnded(const canvas::Touch&) {}
};
