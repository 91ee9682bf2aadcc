#pragma once
#include "framework/kit/popup_window.h"

// The window behind the bars of hearts and energy cells. It has five pages, each a class of its own in this folder;
// the game's boosts().heartWindowMode says which one the next window shows.
class vqWindowHeartDefault : public vqWindowCommonPopup {
public:
    enum Mode { Hearts, Cells, Machine, Help, Activated };
    static vqWindowHeartDefault* make(canvas::Node* parent, Mode mode); // sets the mode, adds the window and fills it
    int initWindow(vqPopupWindowListener* listener = nullptr);          // answers the popup's id
    void update(float dt) override;

    // For its pages
    void requestClose() { m_closeRequested = true; } // in the next step
    bool isClosing() const { return m_closeRequested; }
    void allowClosing(bool on); // by the close button and the back key
    void openAbove(Mode mode);

private:
    bool m_closeRequested = false;
};
