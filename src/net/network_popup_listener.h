#pragma once
#include "engine/engine_root.h"

// Answers a box after which the game can't go on as it is.
class vqActionNetworkPopupListener : public vqEnginePopupListener {
public:
    enum Kind { None = -1, Exit, Update, Restart }; // Update: the first button leads to the store, the other ends

    void initAction(Kind kind);
    void clickPopupWindow(int64_t box, int button) override;

private:
    Kind m_kind = None;
};
