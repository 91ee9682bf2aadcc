#include "framework/kit/layer_tutorial_popup_window.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "engine/string_helper.h"
#include "framework/kit/buttons.h"
#include "framework/kit/figures.h"
#include "framework/kit/ink.h"
#include "framework/tutorial.h"

using namespace canvas;

namespace {
constexpr Vec2 boxSize{714, 289}, textRoom{694, 279};
constexpr float edgeGap = 100;
constexpr Vec2 speakerPlace{180, -150}; // from a lower corner
}

Finger lesson::everyFingerFor(vqLayerTutorialPopupWindowListener* listener) {
    Finger finger = everyFinger();
    finger.began = [listener](const Touch&) {
        if (listener)
            listener->touchPopupWindow(true);
        return true;
    };
    return finger;
}

void vqLayerTutorialPopupWindow::createMessage(std::string_view text, int talkPlace, int speakerSide) {
    const float s = getGameUiScale();
    const Vec2 window = app::window();
    setAnchor({0, 0});
    add(makeTalkBox(boxSize, "", 45));
    if (talkPlace == Top || talkPlace == Bottom)
        setPosition(
            {(window.x - boxSize.x * s) / 2, talkPlace == Bottom ? edgeGap * s : window.y - (boxSize.y + edgeGap) * s});
    if (m_listener)
        listen(lesson::everyFingerFor(m_listener));
    const std::string lines = vqStringHelper::replaceEnterCodeToLineFeed(text);
    Node* words =
        add(makeTextLabel(lines, {0, 0, 0, 1}, "", 42, {textRoom.x, textRoom.y}, Align::Centre, Align::Centre), 1);
    words->setAnchor({0.5f, 0.5f});
    words->setPosition(boxSize * 0.5f);
    addSpeaker(speakerSide);
}

void vqLayerTutorialPopupWindow::addSpeaker(int side) {
    const float s = getGameUiScale();
    const Vec2 place = speakerPlace * s;
    vqSpineSprite* ada = // behind her words, and in front of the dim
        parent()->add(framework::makeFigure("Chr_027", "Chr_027", "Presentation_Front", "Skin_1"), z() - 1);
    ada->setScale(s);
    ada->setFlipX(side == Left);
    ada->setPosition({side == Left ? place.x : app::window().x - place.x, place.y});
    m_speaker = ada;
}

void vqLayerTutorialPopupWindow::leave() {
    if (m_speaker)
        m_speaker->leave();
    Layer::leave();
}
