// What everybody wears.
#include "gamedata/shop.h"
#include "gamedata/units.h"
#include "server/feature.h"

namespace server {
namespace {
void tellSkins(Call& call) { call.say(Command::Skins, Json().set("skin_list", listOf(call.player["skins"]))); }

bool owns(const Call& call, int character, const std::string& skin) {
    const vqGameDataUnit* unit = vqGameDataUnitManager::the().getCommonGameDataByIndex(character);
    const auto isBought = [&](const vqGameDataShop* row) {
        return call.player["bought"].has(std::to_string(row->index));
    };
    const auto rows = vqGameDataShopManager::the().getGameDataShopListByCharacterSkin(character, skin);
    return unit && (skin == unit->defaultSkin || std::ranges::any_of(rows, isBought));
}

void keepSkin(Call& call) {
    const int character = call.params.number("character_index");
    const std::string skin = call.params.text("skin");
    if (!owns(call, character, skin))
        throw Refusal{"this outfit was not bought"};
    recordOf(call.player.at("skins"), character).set("character_index", character).set("skin", skin);
    tellSkins(call); // only this dresses the people of the town
}

const Feature skins({{Request::NpcsAndSkins, "set_skin", keepSkin}}, {.atLogin = tellSkins});
}
}
