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
constexpr Vec2 boxSize{714, 244}, textRoom{674, 234};
constexpr float edgeGap = 18;           // so it hides no more than two rows of a board
constexpr Vec2 speakerPlace{180, -135}; // from a lower corner
constexpr float speakerSize = 0.82f;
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
    words->setPosition(boxSize * 0.5f + Vec2{0, 4}); // the lower rim is thicker
    addSpeaker(speakerSide);
}

void vqLayerTutorialPopupWindow::askForTap() {
    Node* mark = add(framework::makeTapMark(), 2);
    mark->setScale(0.8f);
    mark->setPosition({boxSize.x - 36, 12});
}

void vqLayerTutorialPopupWindow::addSpeaker(int side) {
    const float s = getGameUiScale();
    const Vec2 place = speakerPlace * s;
    vqSpineSprite* ada = // behind her words, and in front of the dim
        parent()->add(framework::makeFigure("Chr_027", "Chr_027", "Presentation_Front", "Skin_1"), z() - 1);
    ada->setScale(speakerSize * s);
    ada->setFlipX(side == Left);
    ada->setPosition({side == Left ? place.x : app::window().x - place.x, place.y});
    m_speaker = ada;
}

void vqLayerTutorialPopupWindow::leave() {
    if (m_speaker)
        m_speaker->leave();
    Layer::leave();
}
