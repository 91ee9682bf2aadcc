#pragma once
#include "canvas/extras.h"

class vqLayerPlayVideo : public canvas::Layer { // a film over the whole screen
public:
    void initPlayVideo(const std::string& film, std::string_view /*words*/, bool /*skippable*/) {
        auto* box = add(canvas::build<canvas::VideoBox>());
        box->happened = [this](canvas::VideoEvent event) { m_end |= event == canvas::VideoEvent::Completed; };
        box->play(film);
    }
    bool isEnd() const { return m_end; }

private:
    bool m_end = false;
};
