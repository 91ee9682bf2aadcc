#pragma once
#include "canvas/picture.h"

namespace canvas {

class FilmDecoder;
enum class VideoEvent { Playing, Paused, Stopped, Completed, Touched };

// Plays an MP4 file, whole and in its proportions, in the middle of its box. The film follows the steps; a picture is
// decoded only when it is drawn.
class VideoBox : public Node {
public:
    VideoBox();
    ~VideoBox() override;
    void play(Name file); // one that can't be played gives one log line, and is completed with the next step
    void pause(bool on);
    void stop();
    double time() const { return m_time; }
    std::function<void(VideoEvent)> happened; // never inside play()
    bool isSilent = false;                    // as set before play()
    void update(float dt) override;

protected:
    void paint(Painter&) override;

private:
    void tell(VideoEvent event) const;
    void release();

    std::unique_ptr<FilmDecoder> m_film;
    std::vector<uint32_t> m_pixels;
    Ptr<Texture> m_texture;
    double m_time = 0;
    bool m_begun = false, m_sounds = false;
};
}
