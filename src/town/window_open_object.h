#pragma once
#include "framework/kit/popup_window.h"

struct vqGameDataDeco;

class vqWindowOpenObjectListener { // counted, as nodes are: it may die before the player answers
public:
    virtual void onWindowOpenObjectClickedOk() = 0;

protected:
    virtual ~vqWindowOpenObjectListener() = default;
};

// Announces a building or a decoration that is new in the town. Every way of closing it confirms it, once.
class vqWindowOpenObject : public vqWindowCommonPopup {
public:
    // Without a building it shows the set of decorations. Answers the popup's id.
    int initOpenObject(vqPopupAnswer answer, const vqGameDataDeco* building, int decoSet,
                       vqWindowOpenObjectListener* listener);
    void clickOk();
    void clickBackbutton() override { clickOk(); }

protected:
    void clicked(int number) override;

private:
    void initInfoLayer(const vqGameDataDeco* building, int decoSet);

    canvas::Weak<vqWindowOpenObjectListener> m_listener;
    bool m_showsBuilding = false, m_confirmed = false;
};
