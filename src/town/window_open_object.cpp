#include "town/window_open_object.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "canvas/sound.h"
#include "framework/game.h"
#include "framework/kit/window_common.h"
#include "gamedata/string_table.h"
#include "gamedata/town.h"
#include "net/network.h"
#include "platform/game_service.h"
#include "town/game_map.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Banner = 1, IconBoard, Title, Description, Ok = 100 };
constexpr float secondsOfFanfare = 3.5f; // until its last chord fades
constexpr Ink onBanner{{255, 255, 255}, {42, 107, 38}, 4};
constexpr auto look = table(picture("ui/Board_popup_frame.png").size(1097, 790).anchor(0, 0),
                            picture("ui/tltle01_1024.png").at(548, 642).anchor(0.5f, 0).z(2).as(Banner),
                            label("msg_302", 74, onBanner).at(512, 74).fit(680).z(4).in(Banner), cornerClose(1097, 790),
                            slice("ui/Board_popup04_34.34.02", 392, 350).at(109, 223).anchor(0, 0).as(IconBoard),
                            label("", 54, heavy(onBoard)).at(766, 532).fit(470).z(4).as(Title),
                            label("", 38).at(766, 356).wrap(480).fit(0, 260).z(4).as(Description),
                            popupButton(Ok, button::Ok).at(548, 110));

// `what` is "title" or "desc".
std::string wordsFor(const std::string& what, const vqGameDataDeco* building, int decoSet) {
    const vqStringManager& texts = vqStringManager::the();
    const std::string key = building ? "building_" + what + "_set_" + building->buildingSetId
                                     : "deco_set_" + std::to_string(decoSet) + "_" + what;
    return textOf(texts.isExistString(key) ? key : (building ? "building_" : "deco_") + what + "_not_set");
}

void report(const vqGameDataDeco& building) {
    if (building.buildingSetId == "Pocha")
        vqGame::the().unlockAchievement(platform::FirstStall);
    vqNetwork::the().connect(net::Request::BuildingRewards,
                             net::action("open_bulding").set("map_layer_id", building.mapLayerId));
}

const ListedWindow listed("new building", [](Node* parent) {
    parent->add(build<vqWindowOpenObject>(), modalHeight)
        ->initOpenObject({}, vqGameDataDecoManager::the().getGameDecoDataByBuildingSetId("Pocha"), -1, nullptr);
});
}

int vqWindowOpenObject::initOpenObject(vqPopupAnswer answer, const vqGameDataDeco* building, int decoSet,
                                       vqWindowOpenObjectListener* listener) {
    const int id = initPopup(Board::Neo2, std::move(answer));
    m_listener = listener;
    m_showsBuilding = building;
    removeRibbon();
    widgets.lay(look);
    initInfoLayer(building, decoSet);
    if (building)
        report(*building);
    if (vqGame::the().playSound("sound/UI_Story_GainRegion", "mp3") != 0)
        music::hush(secondsOfFanfare);
    return id;
}

void vqWindowOpenObject::initInfoLayer(const vqGameDataDeco* building, int decoSet) {
    widgets.setText(Title, wordsFor("title", building, decoSet));
    widgets.setText(Description, wordsFor("desc", building, decoSet));
    const vqGameDataDeco* row = building ? building : vqGameDataDecoManager::the().getGameDecoDataByDecoSetId(decoSet);
    if (Ptr<Picture> icon =
            row && !row->objectIconName.empty() ? Picture::find(row->objectIconName + ".png") : nullptr) {
        Node& under = *widgets.node(IconBoard);
        const Vec2 room = under.size() - Vec2{40, 40};
        icon->setScale(std::min(room.x / icon->size().x, room.y / icon->size().y));
        under.add(std::move(icon))->setPosition(under.size() * 0.5f);
    }
}

void vqWindowOpenObject::clicked(int) {
    tabSound();
    clickOk();
}

void vqWindowOpenObject::clickOk() {
    if (std::exchange(m_confirmed, true))
        return;
    app::post(this, [this] {
        if (m_listener)
            m_listener->onWindowOpenObjectClickedOk();
        if (vqGameMap* town = m_showsBuilding ? vqGame::the().getCurrentGameMap() : nullptr)
            town->endCinemaLayerFadeEffect();
        leave();
    });
}
