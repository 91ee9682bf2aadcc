#include "story/layer_talk_window.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/game.h"
#include "framework/kit/figures.h"
#include "story/cinema_mode.h"
#include "town/units/map_unit.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Next = 0, Box, Portraits, Plates = Portraits + 2 }; // the last two: one for each slot
constexpr float boxWidth = 1633, speakerX = 188;           // from either end of the box

constexpr auto look = table(picture("ui/Dialogue_Box_L.png").anchor(0, 0).as(Box),
                            pictureButton(Next, "ui/Arrow_Red.png").at(1533, 45).in(Box));
constexpr Widget words = label("", 40, black).top().wrap(1333).fit(0, 200).in(Box);

int side(int slot) { return slot == vqLayerTalkWindow::Right; }
float placeOf(int slot, float inwards = 0) { return side(slot) ? boxWidth - speakerX - inwards : speakerX + inwards; }

// So that the small and those who sit look over the box too.
Vec2 portraitOffset(std::string_view sprite, std::string_view state) {
    struct Lift {
        std::string_view sprite, state; // no state: in any
        Vec2 by;
    };
    constexpr Lift lifts[] = {{"Chr_024", "work", {100, 170}}, {"Chr_032", "", {0, 160}}, {"Chr_028", "", {0, 160}},
                              {"Chr_029", "", {0, 160}},       {"Chr_011", "", {0, 80}},  {"Chr_033", "", {0, 80}},
                              {"Chr_036", "", {0, -30}},       {"Chr_035", "", {0, -30}}, {"Chr_008", "", {0, -10}},
                              {"Chr_002", "fall", {0, 80}}};
    const bool sits = state == "work" || state == "drunk" || state == "idle_sit" || state == "drink_sit";
    Vec2 offset{0, sits ? 280.f : 200.f};
    for (const Lift& lift : lifts)
        if (lift.sprite == sprite && (lift.state.empty() || lift.state == state))
            offset += lift.by;
    return offset;
}
}

Ptr<vqSpineSprite> story::makeTappingHand(float effectScale) {
    Ptr<vqSpineSprite> hand = makeFigure("Icn_Hand", "Icn_Hand", "Touch");
    hand->add(makeFigure("Icn_Touch_FX", "Images_FX", "Icn_Touch_FX"), -1)->setScale(effectScale);
    return hand;
}

bool vqLayerTalkWindow::init() {
    vqGame::the().addKeyboardListenerForBackButton(this);
    return ColorLayer::init({255, 255, 255}, 0);
}

Vec2 vqLayerTalkWindow::getBasePos() {
    return {(app::window().x - boxWidth * getGameUiScale()) / 2, 36 * getGameUiScale()};
}

void vqLayerTalkWindow::createMessage(std::string_view text, int align, bool showFinger) {
    setAnchor({0, 0});
    Finger anywhere = everyFinger();
    anywhere.began = [this](const Touch&) {
        clickNext();
        return true;
    };
    listen(std::move(anywhere));

    m_widgets.start(this, [this](int number) {
        vqLogger::the().log(vqLogger::Debug, "vqLayerTalkWindow::menuCallback click=%d", number);
        clickNext();
    });
    m_widgets.lay(look);
    m_widgets.add(align == Centred ? words.at(816, 232) : words.left().at(75, 232), text);
    if (showFinger) {
        Node* hand = m_widgets.node(Box)->add(story::makeTappingHand(1), 1002);
        hand->setPosition({1566, 77});
        hand->setScale(0.3f);
    }
    updateEachStep();
}

void vqLayerTalkWindow::addPortrait(std::string_view sprite, std::string_view atlas, std::string_view skin, int slot,
                                    std::string_view state, std::string_view suffix) {
    m_widgets.remove(Portraits + side(slot));
    const Vec2 offset = portraitOffset(sprite, state);
    Node* spot = m_widgets.add(place(Portraits + side(slot)).at(placeOf(slot, offset.x), offset.y).z(-1).in(Box));
    if (!spot)
        return;
    const std::string pose = vqMapUnit::getSpriteState(state.empty() ? "idle" : state, CINEMA_SEE_DIR_FRONT, suffix);
    vqSpineSprite* person = spot->add(makeFigure(sprite, atlas, pose, skin));
    person->setScale(getDefaultPortraitSpriteScale());
    person->setFlipX(!side(slot));
}

void vqLayerTalkWindow::addPortraitTitle(std::string_view name, int slot) {
    const int id = Plates + side(slot);
    const Widget plate = picture("ui/Name_Box.png").at(placeOf(slot), 294).in(Box).as(id);
    m_widgets.remove(id);
    m_widgets.add(side(slot) ? plate : plate.flipped());
    m_widgets.add(label("", 44, {{255, 255, 255}, {116, 57, 0}, 3}).at(133, 48).fit(220).in(id), name);
}

void vqLayerTalkWindow::addTopIcon(std::string_view name, int slot) {
    if (Node* box = m_widgets.node(Box)) {
        vqSpineSprite* icon = box->add(makeFigure(name, "Town_Gui", "Idle"), 1);
        icon->setPosition({placeOf(slot), 800});
        icon->setFlipX(!side(slot));
    }
}

vqSpineSprite* vqLayerTalkWindow::getPortrait(int slot) const {
    const Node* spot = m_widgets.node(Portraits + side(slot));
    return spot ? static_cast<vqSpineSprite*>(spot->children().front().get()) : nullptr;
}

Node* vqLayerTalkWindow::getPortraitTitle(int slot) const { return m_widgets.node(Plates + side(slot)); }

void vqLayerTalkWindow::clickNext() {
    vqGame::the().playSound("sound/UI_General_Tab", "mp3");
    showReservedMessage();
}

void vqLayerTalkWindow::showReservedMessage() {
    if (m_listener)
        m_listener->endTalk(m_value);
}

void vqLayerTalkWindow::update(float dt) {
    if (!isCinemaSceneMode() || m_duration < 0 || !isAutoClickCinemaScene())
        return;
    m_duration -= dt;
    if (m_duration <= 0) {
        m_duration = -1;
        clickNext();
    }
}
