#pragma once
#include "framework/kit/window_common.h"

// The one picture of a comic that a battle begins with, or that follows its clear.
class vqWindowShowStagePrologueWebtoon : public vqWindowCommon {
public:
    enum { Close = 100 }; // its button

    static vqWindowShowStagePrologueWebtoon* make(canvas::Node* parent, int z, bool isResult);
    void update(float) override; // it can't be closed while the camera pans
    void clickBackbutton() override { clicked(Close); }

private:
    void initWebtoonWindow(bool isResult);
    void clicked(int number) override;
    bool m_isResult = false;
};
