#pragma once
#include "canvas/picture.h"
#include "canvas/text.h"

namespace framework {

class LoadingGauge : public canvas::Node { // a thin bar along the lower edge, and words above it
public:
    bool init();
    void show(std::string_view words, float percent);

private:
    canvas::Picture* m_fill = nullptr;
    canvas::Text* m_words = nullptr;
};
}
