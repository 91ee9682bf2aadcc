#pragma once
#include "canvas/node.h"

namespace platform {

// Above every z of the game, the busy circle's too.
enum OverlayHeight { sheetHeight = 1'999'999'998, toastHeight, boxHeight };

// Something that the device shows above the game. It moves along when the scene changes.
class Overlay : public canvas::ColorLayer {
public:
    void show();
    bool isOpen() const { return m_isOpen; }

protected:
    void cover(OverlayHeight, uint8_t darkness); // then no touch or key gets past it
    void dismiss();
    virtual void backKey() {}
    void exited() override;

private:
    bool m_isOpen = true;
};
}
