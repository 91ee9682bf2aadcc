#include "server/answers/assets.h"
#include "gamedata/config.h"
#include "server/feature.h"

namespace server {
namespace {
using Assets = vqGameResourceData;

int64_t msPerHeart() { return std::max(vqGameDataConfig::the().heartGetMinute, 1) * int64_t(60'000); }

int64_t waitBegan(Call& call) { // for the next heart
    return call.player.has("heart_since") ? since(call.player.at("heart_since"), call.now) : call.madeAt();
}

void keep(Call& call, const Assets& assets, int64_t heartSince) {
    call.player.set("assets", assets.makeJsonValue());
    if (assets.getValue(Assets::Heart) < vqGameDataConfig::the().maxHeart)
        call.player.set("heart_since", heartSince);
    else
        call.player.erase("heart_since");
}

void change(Call& call, const Assets& amounts, int sign) {
    Assets assets = assetsOf(call);
    for (int slot = 0; slot < Assets::Slots; ++slot)
        assets.setValue(slot, std::max(checkedSum(assets.getValue(slot), sign * amounts.getValue(slot)), 0));
    keep(call, assets, waitBegan(call));
}

std::string dealOf(const Call& call) { return std::string(net::dealOf(call.params.json()[net::requestId].text())); }

bool useUpSparing(Call& call) { // true: this deal has one. It counts once, for the price that follows the goods
    const bool isSpared = call.player["spared_deals"].has(dealOf(call));
    if (isSpared)
        call.player.at("spared_deals").erase(dealOf(call));
    return isSpared;
}

void changeAssets(Call& call) { // down to 0: the game has taken them already, and the player has what they paid for
    const bool isPrice = call.params.flag("is_use");
    if (!isPrice || !useUpSparing(call))
        change(call, call.params.assets("asset"), isPrice ? -1 : 1);
    tellAssets(call);
}

const Feature assets({{Request::AssetChange, anyAction, changeAssets},
                      {Request::ServerCheck, "check_hearts", tellAssets}},
                     {.atLogin = tellAssets});
}

Assets assetsOf(Call& call) {
    Assets assets;
    assets.initFromJsonValue(call.player["assets"]);
    const int64_t missing = std::max<int64_t>(vqGameDataConfig::the().maxHeart - assets.getValue(Assets::Heart), 0);
    const int64_t waited = std::max<int64_t>(call.madeAt() - waitBegan(call), 0);
    const int64_t grown = std::min(waited / msPerHeart(), missing);
    assets.addValue(Assets::Heart, grown);
    keep(call, assets, waitBegan(call) + grown * msPerHeart());
    return assets;
}

void giveAssets(Call& call, const Assets& amounts) { change(call, amounts, 1); }

void takeAssets(Call& call, const Assets& price) {
    const Assets owned = assetsOf(call);
    for (int slot = 0; slot < Assets::Slots; ++slot)
        if (owned.getValue(slot) < price.getValue(slot))
            throw Refusal{"the player can't pay that"};
    change(call, price, -1);
}

void spareThePrice(Call& call) {
    if (dealOf(call) != call.params.json()[net::requestId].text()) // else no price will follow
        call.player.at("spared_deals").set(dealOf(call), true);
}

void tellAssets(Call& call) {
    call.say(Command::Assets, Json().set("resource", assetsOf(call).makeJsonValue()));
    call.say(Command::Hearts, Json().set("next_check_time", call.secondsUntil(waitBegan(call) + msPerHeart())));
}

Assets oneHeart() {
    Assets heart;
    heart.setValue(Assets::Heart, 1);
    return heart;
}
}
