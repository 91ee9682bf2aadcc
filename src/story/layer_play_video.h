#pragma once
#include "canvas/video.h"
#include "engine/language.h"

// A film over the whole screen. Its owner asks isEnd() and takes it away.
class vqLayerPlayVideo : public canvas::ColorLayer {
public:
    static constexpr int usualHeight = 1000000003;
    void initLayer(const std::string& file, std::string_view /* text */, bool skippable);
    bool isEnd() const { return m_ended; }
    void videoEventCallback(canvas::VideoEvent event);
    void videoZorder(int z); // spare; within this layer: below 0 the black hides the film
    void leave() override;

private:
    canvas::VideoBox* m_player = nullptr;
    bool m_ended = false, m_skippable = false;
};

namespace story {
inline std::string openingFilm() { return engine::inLanguage("intro/intro_new.mp4"); }
}
