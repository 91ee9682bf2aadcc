#include "puzzle/flow/clear/result_screen.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/language.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/kit/buttons.h"
#include "framework/kit/figures.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "framework/kit/preload.h"
#include "framework/kit/reward_video.h"
#include "puzzle/view/panel.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
enum { Banner, Words, Hero, Purse, Cheerer, Balloon, Coins };
enum { Shade, RisingCoins, Middle, Floor }; // what covers what
constexpr float belowScreen = -1080;

constexpr auto banner = table(effect("spine_fx/Stage_Clear", "Stage_Clear").at(0, 50).z(2).as(Banner),
                              label("msg_18", 104, onTitle).at(0, 62).fit(700).z(3).as(Words));
constexpr auto colleagues =
    table(actor(cast::milo, "Clear").flipped().scale(0.85f).z(4).as(Hero),
          actor(cast::benno, "Coin_Front").scale(0.8f).as(Purse),
          actor(cast::ida, "Puzzle_End").scale(0.8f).as(Cheerer), coinBalloon(Balloon, Coins, 0, 0));

constexpr auto doubling(const char* mark, bool needsNoVideo) {
    constexpr int in = ResultScreen::Double;
    return table(
        picture(needsNoVideo ? "ui/Icn_stagestart01.png" : "ui/Icn_store_freeadvertising.png").at(64, 66).in(in),
        label(needsNoVideo ? "button_normal_32" : "button_normal_34", 40, onOrange).at(178, 66).fit(140).in(in),
        picture(mark).at(283, 112).in(in));
}

Motion popUp(float late, float size) {
    return inOrder(
        {wait(late), easeOut(scaleTo(size * 1.25f, 0.18f), 2), scaleTo(size * 0.94f, 0.1f), scaleTo(size, 0.08f)});
}

void popUp(Node* node, float late) {
    node->start(popUp(late, node->scale().x));
    node->setScale(0);
}

void raise(Node* node, Vec2 end, float way, float share) {
    node->setVisible(true);
    node->setPosition(end - Vec2{0, way * (1 - share)});
}
}

void ResultScreen::preload() { preloadFigures(table(banner, colleagues, clockFace())); }

bool ResultScreen::init(std::function<void(int)> clicked) {
    m_shade = add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(0)), Shade);
    m_coins = add(build<Node>(), RisingCoins);
    m_middle.start(addPanel(*this, app::window() / 2, Middle), {});
    m_middle.lay(banner);
    playOnce(m_middle.node(Banner));
    popUp(m_middle.node(Words), 0.25f);
    m_floor.start(addPanel(*this, {app::window().x / 2, 0}, Floor), std::move(clicked));
    m_floor.lay(colleagues);
    for (const int id : {Hero, Purse, Cheerer, Balloon})
        m_floor.show(id, false);
    showCoins(Winnings::baseCoins);
    addCoinBar(*this, 408, 127);
    return true;
}

void ResultScreen::darken(float share) { m_shade->setOpacity(uint8_t(200 * share)); }

void ResultScreen::showBanner(float share) { darken(share); }

bool ResultScreen::hasBannerPlayed() const { return hasPlayed(m_middle.get<vqSpineSprite>(Banner)); }

void ResultScreen::fadeBanner(float share) {
    darken(1 - share);
    for (const int id : {Banner, Words}) {
        m_middle.node(id)->setOpacity(uint8_t(255 * (1 - share)));
        m_middle.show(id, share < 1);
    }
}

void ResultScreen::bringInHero(float share) {
    constexpr Vec2 stands{-670, -80};
    raise(m_floor.node(Hero), stands, stands.y - belowScreen, share);
    raise(m_floor.node(Balloon), {-360, 550}, stands.y - belowScreen, share);
}

void ResultScreen::bringInOthers(float share) {
    darken(share);
    for (const auto& [id, stands] : {std::pair{Purse, Vec2{410, -40}}, {Cheerer, Vec2{724, -60}}})
        raise(m_floor.node(id), stands, stands.y - belowScreen, share);
}

void ResultScreen::showCoins(int coins) { m_floor.setText(Coins, std::to_string(coins)); }

void ResultScreen::showPrizes(const Winnings::Cells& cells) {
    m_middle.add(rays().at(0, 200))->setOpacity(200);
    popUp(m_middle.add(picture("ui/Icn_Star_Result.png").at(0, 200)), 0);
    if (cells != Winnings::Cells{})
        drawCellBonus(cells);
}

void ResultScreen::complete(const Winnings::Cells& cells) {
    fadeBanner(1);
    bringInHero(1);
    bringInOthers(1);
    showPrizes(cells);
}

void ResultScreen::drawCellBonus(const Winnings::Cells& cells) {
    struct States {
        const char *comes, *stays;
    };
    constexpr States states[] = {{"ECRed_On", "ECRed_Idle"},
                                 {"ECBlue_On", "ECBlue_Idle"},
                                 {"ECPupple_On", "ECPupple_Idle"},
                                 {"ECGreen_On", "ECGreen_Idle"}};
    constexpr float y = 260, gap = 166;
    const auto kinds = float(std::ranges::count_if(cells, [](int count) { return count > 0; }));
    float x = 290;
    m_middle.add(picture("ui/Bar_transparency.png").size(gap * (kinds + 1), 130).at(x + gap * (kinds - 1) / 2 + 20, y));
    for (size_t kind = 0; kind < cells.size(); ++kind) {
        if (!cells[kind])
            continue;
        Node* cell = m_middle.add(figure("spine_fx/EC", "spine_fx/EC", states[kind].comes).at(x, y));
        playOnce(cell);
        cell->start(eachStep([stays = states[kind].stays](Node& node, float) {
            if (auto& figure = static_cast<vqSpineSprite&>(node); figure.isEndAnimation())
                figure.setSpriteState(stays, true);
        }));
        m_middle.add(label("", 48, {{255, 255, 255}, {128, 128, 128}, 2}).at(x + 66, y - 24),
                     "x" + std::to_string(cells[kind]));
        x += gap;
    }
}

void ResultScreen::setNewCoinEffect(Vec2 at, float cellSize) {
    constexpr size_t most = 30;
    constexpr float life = 1.5f, solid = 1;
    if (m_coins->children().size() >= most)
        return;
    Node* coin = m_coins->add(Picture::load("ui/P_01.png"));
    coin->setPosition(at);
    coin->setScale(getGameUiScale());
    coin->start(moveTo(at + Vec2{0, cellSize * life}, life));
    coin->start(inOrder({wait(solid), fadeTo(128, life - solid), leaveParent()}));
}

void ResultScreen::showNextButton() {
    m_floor.add(textButton(Next, "ui/Btn_B02", "button_normal_3", 44).size(307, 128).at(0, 240));
}

void ResultScreen::makeADDoubleButton(bool canSeeAd) {
    removeButtons();
    Node* toTown = m_floor.add(popupButton(ToTown, button::BlueToTown).size(307, 128).at(0, 140));
    waitForDoubleTap(*toTown->parent());
    if (!canSeeAd)
        return;
    Ptr<Node> face = makeScale9Button("ui/Btn_stor_free_36_6_36");
    face->setSize({304, 126});
    m_floor.addButton(place(Double).at(0, 340), std::move(face));
    m_floor.lay(
        doubling(engine::inLanguage("ui/label_free_Advertisement.png").c_str(), framework::areStagesWithoutVideos()));
}

void ResultScreen::removeButtons() {
    for (const int number : {Next, Double, ToTown})
        m_floor.remove(number);
}
}
