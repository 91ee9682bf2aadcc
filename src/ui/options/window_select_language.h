#pragma once
#include "framework/kit/window_common.h"

// The player's choice among the languages that the texts come in. It counts at once and is kept.
class vqWindowSelectLanguage : public vqWindowCommon {
public:
    void initWindow();

private:
    void clicked(int language) override;
    void showLanguages();
};
