// The pack's films, and pictures as slides.
#include "canvas/picture.h"
#include "canvas/video.h"
#include "devtools/gallery.h"
#include "engine/sprite.h"
#include "story/layer_movie.h"

namespace devtools {
using namespace canvas;
namespace {

void addFilms(Node& page) { // the six of them, one after the other
    VideoBox* box = page.add(build<VideoBox>());
    box->setSize(page.size());
    // The function carries its own counter, which is why it is mutable. The box owns it, so the
    // bare pointer lasts as long as it is needed.
    box->happened = [box, next = 0](VideoEvent event) mutable {
        constexpr const char *names[] = {"intro/intro_new", "movie/intro"}, *languages[] = {"_en", "", "_jp"};
        if (event == VideoEvent::Completed) {
            // The name changes with every film and the language with every second one: 0 is
            // intro/intro_new_en.mp4, 1 is movie/intro_en.mp4, 5 is movie/intro_jp.mp4, and 6
            // begins again.
            box->play(std::string(names[next % 2]) + languages[next / 2 % 3] + ".mp4");
            ++next;
        }
    };
    // Pretends that a film has just ended, which starts the first one.
    box->happened(VideoEvent::Completed);
}

Ptr<vqVwSprite> slide(const std::string& name, Vec2 size) {
    const Ptr<Picture> read = Picture::load("story/" + name + ".png");
    Ptr<vqVwSprite> sprite = build<vqVwSprite>();
    sprite->show(read->texture(), read->pixels());
    sprite->setSize(size);
    // Places are those of the upper left corner, so the slide of height 180 put at (20, 200)
    // reaches down to 20.
    sprite->setAnchor({0, 1});
    return sprite;
}

void addSlides(Node& page) {
    using Slide = vqMovieSceneData;
    // These hold the slides while initLayer is given bare pointers. The garage is a single sprite
    // that serves three steps in a row.
    const Ptr<vqVwSprite> garage = slide("garage", {960, 540}), night = slide("lamp_night", {960, 540});
    page.add(build<vqLayerMovie>())
        ->initLayer({{Slide::FadeIn, garage.get(), 1},
                     {Slide::Still, garage.get(), -1}, // until a tap
                     {Slide::FadeOut, garage.get(), 1},
                     {Slide::FadeIn, night.get(), 1}},
                    nullptr);

    // Added to the page first, because the scene below is given only a bare pointer.
    vqVwSprite* small = page.add(slide("everybody", {320, 180}));
    small->setPosition({20, 200});
    auto* single = page.add(build<vqLayerMovieScene>());
    single->initLayer({Slide::FadeIn, small, 3});
    single->startScene();
}

const GalleryPage films{"Films", addFilms};
const GalleryPage slides{"Slides", addSlides};
}
}
