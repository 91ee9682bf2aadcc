// What everybody wears.
#include "gamedata/units.h"
#include "server/answers/shop.h"
#include "server/feature.h"

namespace server {
namespace {
void tellSkins(Call& call) { call.say(Command::Skins, Json().set("skin_list", listOf(call.player["skins"]))); }

bool owns(const Call& call, const vqGameDataUnit& unit, const std::string& skin) {
    return skin == unit.defaultSkin || isOutfitBought(call, unit.index, skin);
}

void keepSkin(Call& call) {
    const vqGameDataUnit& unit = call.params.row("character_index", vqGameDataUnitManager::the());
    const std::string skin = call.params.text("skin");
    if (!owns(call, unit, skin))
        throw Refusal{"this outfit was not bought"};
    recordOf(call.player.at("skins"), unit.index).set("character_index", unit.index).set("skin", skin);
    tellSkins(call); // only this dresses the people of the town
}

const Feature skins({{Request::NpcsAndSkins, "set_skin", keepSkin}}, {.atLogin = tellSkins});
}
}
