#include "canvas/video.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "canvas/film_decoder.h"
#include "canvas/log.h"
#include "canvas/paint.h"
#include "canvas/sound.h"
#include "canvas/textures.h"
#include <dlfcn.h>
#include <filesystem>

namespace canvas {
namespace {

OpenFilm* loadModule() { // it lies beside this library, and stays
    Dl_info self{};
    if (!dladdr(reinterpret_cast<void*>(&loadModule), &self))
        return nullptr;
    const auto path = std::filesystem::path(self.dli_fname).replace_filename("liblumo-film.so");
    void* module = dlopen(path.c_str(), RTLD_LAZY | RTLD_LOCAL);
    return module ? reinterpret_cast<OpenFilm*>(dlsym(module, "lumoOpenFilm")) : nullptr;
}

std::unique_ptr<FilmDecoder> openFilm(Name file) {
    std::string reason = "it is missing";
    std::unique_ptr<FilmDecoder> film;
    if (std::optional<std::string> bytes = files::isSafeName(file) ? files::read(file) : std::nullopt) {
        static OpenFilm* const open = loadModule();
        reason = "the decoder's module can't be loaded";
        if (open)
            film.reset(open(std::move(*bytes), reason));
    }
    if (!film)
        reportError("film " + std::string(file) + " can't be played: " + reason);
    return film;
}
}

VideoBox::VideoBox() = default;
VideoBox::~VideoBox() { release(); }

void VideoBox::play(Name file) {
    release();
    m_film = openFilm(file);
    m_texture = nullptr;
    m_time = 0;
    m_begun = false;
    m_sounds = m_film && !isSilent && !app::isHeadless();
    if (m_sounds)
        soundtrack::play(m_film->sound(), filmSoundRate);
    updateEachStep();
}

void VideoBox::pause(bool on) {
    if (!m_film)
        return;
    updateEachStep(!on); // the sound waits for the picture
    tell(on ? VideoEvent::Paused : VideoEvent::Playing);
}

void VideoBox::stop() {
    const bool played = m_film != nullptr;
    release();
    if (played)
        tell(VideoEvent::Stopped);
}

void VideoBox::release() {
    if (std::exchange(m_sounds, false))
        soundtrack::stop();
    m_film = nullptr;
    updateEachStep(false);
}

void VideoBox::tell(VideoEvent event) const {
    if (happened)
        happened(event);
}

void VideoBox::update(float dt) {
    if (!std::exchange(m_begun, true))
        tell(VideoEvent::Playing);
    m_time += dt;
    if (m_sounds)
        soundtrack::follow(m_time);
    if (!m_film || m_time >= m_film->seconds()) {
        release();
        tell(VideoEvent::Completed);
    }
}

void VideoBox::paint(Painter& painter) {
    if (m_film) {
        const int w = m_film->width(), h = m_film->height();
        m_pixels.resize(size_t(w) * size_t(h));
        if (m_film->pictureAt(m_time, m_pixels.data())) {
            if (!m_texture)
                m_texture = TextureStore::the().make("film", {w, h, {}});
            TextureStore::the().refill(*m_texture, m_pixels);
        }
    }
    if (!m_texture)
        return;
    const Vec2 own = m_texture->size(), shown = own * std::min(size().x / own.x, size().y / own.y);
    const Vec2 low = (size() - shown) / 2, high = low + shown;
    const Vertex corners[] = {{low, {0, 1}, tint()},
                              {{high.x, low.y}, {1, 1}, tint()},
                              {{low.x, high.y}, {0, 0}, tint()},
                              {high, {1, 0}, tint()}};
    painter.quads(*m_texture, corners);
}
}
