#include "shop/hearts/heart_window_page.h"
#include "framework/kit/looks.h"
#include "shop/hearts/window_heart_default.h"

namespace shop {

void HeartWindowPage::initPage(vqWindowHeartDefault& window, bool fromTheMiddle) {
    m_window = &window;
    if (fromTheMiddle)
        setPosition(window.board()->size() * 0.5f);
    widgets.start(this, [this](int number) {
        framework::play(framework::Sound::Tab);
        if (!m_window->isClosing())
            clicked(number);
    });
    lay();
}
}
