#include "framework/kit/loading_circle.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/screen_metrics.h"
#include "framework/kit/heights.h"

using namespace canvas;

namespace {
constexpr float secondsUnseen = 0.6f, darkening = 0.3f; // most answers are there sooner
constexpr uint8_t dark = 130;

class LoadingCircle : public ColorLayer {
public:
    bool init() {
        ColorLayer::init({0, 0, 0});
        start(inOrder({wait(secondsUnseen), fadeTo(dark, darkening)})); // in a busy town the sign alone is overlooked
        listen(everyFinger());
        Picture* sign = add(Picture::load("ui/loding_page_repeat.png"));
        sign->setScale(0.5f * getGameUiScale());
        sign->setPosition(app::window() * 0.5f);
        sign->start(forever(turnBy(360, 1.5f)));
        return true;
    }
};
Weak<LoadingCircle> shown;
}

void showGlobalLoadingCircle(Node* parent) {
    if (!parent)
        parent = app::scene();
    if (!shown && parent)
        shown = parent->add(build<LoadingCircle>(), framework::coverHeight);
}

void hideGlobalLoadingCircle() { takeAway(shown); }
bool isExistLoadingCircle() { return bool(shown); }
