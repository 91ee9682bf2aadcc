#include "ui/main_faces.h"
#include "canvas/files.h"
#include "canvas/picture.h"
#include "engine/language.h"
#include "engine/spine_sprite.h"
#include "events/label_event_progress.h"
#include "framework/kit/buttons.h"
#include "framework/kit/figures.h"
#include "gamedata/string_table.h"
#include "progress/records.h"

using namespace canvas;
using namespace framework;

namespace ui {
namespace {
using enum Face::Part;

constexpr Ink outlined(Rgb stroke, uint8_t width = 3) { return {{255, 255, 255}, stroke, width}; }
constexpr Rgb orange{151, 73, 10}, blue{18, 92, 134}, green{42, 107, 38}, purple{72, 48, 143}, wine{140, 32, 39};

constexpr Widget ground(const char* file) { return picture(file).anchor(0, 0).z(0); }
constexpr Widget touchArea(float w, float h) { return ground("ui/Icn_Store_BoundingBox.png").size(w, h); }
constexpr Widget living(const char* name) { return figure(name, "Spine_Gui", name); }

// The three at the lower edge

constexpr Vec2 big{215, 238}, middle = {big.x / 2, big.y / 2};
constexpr float bigSpeed = 2;
enum { Card = Plate + 1, Caption };

constexpr auto bigButton(const char* figureName, const char* key, Rgb stroke) {
    return table(touchArea(big.x, big.y), living(figureName).at(middle.x, middle.y).z(2).as(Figure),
                 label(key, 48, outlined(stroke)).at(middle.x, 41).fit(186).z(4).as(Caption));
}

constexpr auto puzzle = table(bigButton("Icn_Play", "msg_250", orange),
                              picture("ui/Board_collection_list.png").at(middle.x, middle.y).as(Card),
                              label("", 90, outlined(orange, 6)).at(middle.x, 134).fit(176).z(3).as(Words));
constexpr auto story = bigButton("Icn_Story", "msg_48", blue);
constexpr auto collection =
    table(bigButton("Icn_Gfile", "msg_216", green), picture("ui/icn_new_l.png").at(196, 206).z(5).as(Mark),
          picture("ui/Icn_itemc03.png").at(18, 206).z(5).as(RewardMark));

// Those at the sides

constexpr auto timePlate(float x, const Widget& clock = living("Icn_Clock").scale(0.8f)) {
    return table(slice("ui/Board_N_D", 160, 50).at(x, 4).turned(-3).z(4).as(Plate), clock.at(8, 27).in(Plate),
                 label("", 22, white).at(95, 25).fit(116).in(Plate).as(Time));
}

constexpr auto captioned(const char* file, const char* key, Rgb stroke) {
    return table(ground(file), label(key, 28, outlined(stroke, 2)).at(80, 50).fit(135), timePlate(80));
}

constexpr auto dailyReward = table(ground("ui/main_eventiconback_64_12_64.png"),
                                   living("Inc_Daily_Reward").at(70, 70).scale(0.65f), timePlate(70));
constexpr auto dailyQuest = table(captioned("ui/main_quest.png", "daily_quest_icon", green),
                                  picture("ui/icn_new_l.png").at(146, 136).scale(0.85f).z(5).as(Mark));

constexpr auto luckyEvent = table(
    ground("ui/main_eventiconback_64_12_64.png"), picture("ui/main_eventiconback01_84_14_84.png").at(70, 76).z(-1),
    person("Chr_024", "Event1_Front").wearing("Skin_1").at(70, 34).scale(0.18f), timePlate(70));
constexpr auto hotTime =
    table(ground("ui/Icn_hottime_banner.png"), figure("Fire_Seed", "Fire", "Fire_Seed").at(80, 30).scale(1.2f, 1.5f),
          timePlate(80, living("Icn_Clock_Red").scale(0.3f)));
constexpr auto challenge = captioned("ui/main_challenge.png", "msg_243", purple);
constexpr auto challengeResult = captioned("ui/main_challenge01.png", "msg_255", blue);

struct EventLook {
    std::string_view type;
    std::span<const Widget> widgets;
    bool hasGauge = false;
};
constexpr EventLook eventLooks[] = {{"lucky_eye", luckyEvent, true},
                                    {"event_go_1", hotTime},
                                    {"event_challenge_1", challenge},
                                    {"event_challenge_1_r", challengeResult}};

constexpr float shopSide = 180;
constexpr auto shop = table(touchArea(shopSide, shopSide),
                            label("", 32, outlined(wine)).at(shopSide / 2, 30).fit(shopSide - 20).z(2).as(Words),
                            picture("ui/main_storeicon_ing.png").at(166, 160).scale(4 / 3.f).turned(10).z(3).as(Sale),
                            label("msg_181", 22, outlined(wine, 2)).at(42, 20).fit(70).in(Sale));

Ptr<Face> makeBigFace(std::span<const Widget> widgets) {
    Ptr<Face> face = build<Face>(widgets);
    face->widgets.get<vqSpineSprite>(Figure)->setAnimationRatio(bigSpeed);
    return face;
}
}

bool Face::init(std::span<const Widget> table) {
    widgets.start(this, {});
    setSize(widgets.add(table.front())->size());
    widgets.lay(table.subspan(1));
    for (const Part mark : {Mark, RewardMark, Sale})
        widgets.show(mark, false);
    return true;
}

Ptr<Face> makePuzzleFace(std::string_view stageName, std::string_view caption) {
    Ptr<Face> face = makeBigFace(puzzle);
    face->widgets.get<Picture>(Card)->setFlip(false, true);
    face->widgets.setText(Words, stageName);
    face->widgets.setText(Caption, textOf(caption));
    return face;
}

Ptr<Face> makeStoryFace() { return makeBigFace(story); }

Ptr<Face> makeCollectionFace() {
    Ptr<Face> face = makeBigFace(collection);
    face->widgets.get<vqSpineSprite>(Figure)->setAnimationTime(1); // out of step with its neighbour
    return face;
}

Ptr<Face> makeRoundFace(const char* icon) {
    return build<Face>(table(ground("ui/board_main_ui_menu03.png"), picture(icon).at(56, 60).scale(0.84f),
                             picture("ui/Icn_New.png").at(98, 92).scale(0.75f).z(2).as(Mark)));
}

bool isShopIcon(const std::string& name) { return name.find('/') == name.npos && files::exists(name + ".json"); }

Ptr<Face> makeShopFace(const std::string& icon, std::string_view title) {
    Ptr<Face> face = build<Face>(shop);
    face->add(makeFigure(icon, "Spine_Gui", icon), 1)->setPosition(face->size() * 0.5f);
    face->widgets.setText(Words, title);
    return face;
}

Ptr<Face> makeDailyRewardFace() { return build<Face>(dailyReward); }
Ptr<Face> makeDailyQuestFace() { return build<Face>(dailyQuest); }

Ptr<Face> makeEventFace(std::string_view type, const vqGameEventData& event) {
    const auto look = std::ranges::find(eventLooks, type, &EventLook::type);
    if (look == std::end(eventLooks))
        return nullptr;
    Ptr<Face> face = build<Face>(look->widgets);
    if (look->hasGauge) {
        const int current = event.getCurrentProgress(), max = event.getCurrentProgressMax();
        Node* gauge = face->add(build<vqLabelEventProgress>(Vec2{119, 35}, current, max), 10);
        gauge->setScale(0.9f);
        gauge->setPosition({10, 32});
    }
    return face;
}

Ptr<Node> makeFreeCoinBubble() {
    Ptr<Node> bubble = makeTalkBubble();
    const float size = engine::byLanguage(26.f, 30.f, 30.f);
    Widgets widgets;
    widgets.start(bubble.get(), {});
    widgets.add(label("msg_179", size).at(85, 88).fit(100));
    widgets.add(label("msg_180", size).at(85, 52).fit(140));
    return bubble;
}
}
