#pragma once
#include "canvas/node.h"

namespace platform {

// Above every z of the game, the busy circle's too.
enum OverlayHeight { sheetHeight = 1'999'999'998, toastHeight, boxHeight };

// A screen of the device's own. No touch or key gets past it, and it moves along when the scene changes.
class Overlay : public canvas::ColorLayer {
public:
    void show();
    bool isOpen() const { return m_isOpen; }

protected:
    void cover(OverlayHeight, uint8_t darkness);
    void dismiss();
    virtual void backKey() {}
    void exited() override;

private:
    bool m_isOpen = true;
};
}
