// What a window can have beside its table.
#include "canvas/picture.h"
#include "engine/label.h"
#include "engine/language.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "engine/semi_html.h"
#include "engine/spine_sprite.h"
#include "framework/kit/buttons.h"
#include "framework/kit/texts.h"
#include "framework/kit/window_common.h"

using namespace canvas;

namespace {
constexpr int explanationHeight = 10, timeHeight = 100, buttonHeight = 1000;
constexpr float commonButtonY = -470, explanationY = -346;

// The anchor {0, 1} makes the position mean the upper left corner, as y grows upwards.
Ptr<Node> plate(Name file, Vec2 upperLeft) {
    Ptr<Node> picture = Picture::load(file);
    picture->setAnchor({0, 1});
    picture->setScale(g_defaultScale.x);
    picture->setPosition(upperLeft);
    return picture;
}
}

void vqWindowCommon::initCommonBg(Ptr<vqSpineSprite> figure) {
    // The empty table still connects the buttons and darkens the screen. Only the board is
    // missing, and the figure takes its place below.
    lay({});
    figure->setSpriteState("On", false);
    widgets.takeAsBoard(*add(std::move(figure)));
}

// A figure answers with its own position, any other board with the upper left corner of its
// bounds: a box at y 100 that is 600 high gives 700. Without a board the answer is the origin.
Vec2 vqWindowCommon::getCommonBgPos() const {
    if (!board() || dynamic_cast<vqSpineSprite*>(board()))
        return board() ? board()->position() : Vec2{};
    const Rect box = board()->bounds();
    return {box.x, box.y + box.h};
}

// With an answer the button only calls it and the window stays open unless the answer closes it.
// Without one the press goes through click(), so the rules for tutorials and locked windows hold
// here too.
Button* vqWindowCommon::addOkButton(Task answer) {
    const Vec2 place = getCommonBgPos() + Vec2{245 * g_defaultScale.x, commonButtonY * g_defaultScale.y};
    Button* button =
        makeMenu(add(build<Menu>(), buttonHeight), makeNormalButton(framework::normalButton::Ok), framework::okNumber,
                 place, [this, answer](Button&) { answer ? answer() : click(framework::okNumber); });
    button->setScale(g_defaultScale.x);
    return button;
}

void vqWindowCommon::addExplanationWindow(std::string_view text) {
    // Board and text of an earlier call go first, so calling this again replaces them.
    takeAway(m_explanationBoard);
    takeAway(m_explanation);
    const float scale = g_defaultScale.x;
    const Vec2 corner = getCommonBgPos() + Vec2{0, explanationY * g_defaultScale.y};
    m_explanationBoard = add(plate("ui/ui_53.png", corner + Vec2{5, 0} * scale), explanationHeight);

    const float size = engine::byLanguage(18.f, 20.f, 20.f);
    m_explanation =
        add(build<vqSemiHtmlTextManager>(TEXTURE_FONT_NAME(true), Rgba{0, 0, 0}, float(getTextureFontSize(size)),
                                         Vec2{604, size + 2} * scale, false),
            explanationHeight);
    m_explanation->setPosition(corner + Vec2{13, -14} * scale);
    setExplanationWindow(text);
}

void vqWindowCommon::setExplanationWindow(std::string_view text) {
    // Nothing happens before addExplanationWindow() was called or after its text has gone.
    if (m_explanation)
        static_cast<vqSemiHtmlTextManager&>(*m_explanation.get()).setText(text);
}

Node* vqWindowCommon::setProgressTime(Vec2 place, int seconds) {
    // The old plate goes in any case, so a negative time just removes it, while 0 still shows one.
    // The label that is returned belongs to the plate and goes with it at the next call, so
    // callers mustn't hold on to it.
    takeAway(m_progressTime);
    if (seconds < 0)
        return nullptr;
    m_progressTime = add(plate("ui/ui_417.png", place), timeHeight);
    Text* time = m_progressTime->add(makeTextLabel(getSmallTimeString(seconds), {1, 1, 1, 1}, TEXTURE_FONT_NAME(true),
                                                   16, {-1, -1}, Align::Centre, Align::Centre));
    time->setOutline(1, {0, 0, 0});
    time->setAnchor({0.5f, 0});
    time->setPosition({76, 4});
    return time;
}
