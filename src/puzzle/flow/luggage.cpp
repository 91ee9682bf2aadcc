#include "puzzle/flow/luggage.h"
#include "framework/game.h"
#include "gamedata/config.h"
#include "gamedata/rewards.h"
#include "net/requests.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace puzzle {
Abilities readAbilities(std::string_view pairs) {
    Abilities abilities{};
    for (size_t i = 0; i + 1 < pairs.size(); i += 2) {
        const char letter = pairs[i], digit = pairs[i + 1];
        if (letter >= 'A' && letter <= 'K')
            abilities[size_t(letter - 'A')] = digit >= '0' && digit <= '9' ? digit - '0' : 0;
    }
    return abilities;
}

void payForItem(Item::Kind kind) {
    const int slot = kind == Item::Hammer ? vqGameResourceData::InGameItem1 : vqGameResourceData::InGameItem2;
    vqGameResourceData used;
    used.setValue(slot, 1);
    vqSave::the().useAsset(used);
    netSendAddAsset(used, true, nullptr, "use_item");
    vqSave::the().saveGame(false);
}

void unpack(Stage& stage) {
    const vqBuffManager& buffs = vqBuffManager::the();
    stage.character = characterOf(player().puzzleCharacter);
    stage.hasSkills = stage.index >= vqGameDataConfig::the().firstKkmChanceOpenStage;
    stage.hasStrongHammer = buffs.isExistBuff(BUFF_HAMMER_POWER_UP);
    if (!vqGame::checkIsTutorial(stage.index)) { // lessons are played without items
        stage.hasWideRockets = player().puzzleStartFlags[player().selectItemPotato];
        if (player().puzzleStartFlags[player().selectItemDrink]) {
            constexpr int strongerDrink = 4;
            stage.gauge = fullGauge;
            stage.gaugeRate = buffs.isExistBuff(strongerDrink) ? 3 : 2;
        }
    }
    if (stage.index == stages::skillGauge) // where the gauge is explained
        stage.gauge = fullGauge - 1;

    const int gift = vqGame::getSmartboostingBuffID(player().portrait, player().getCharacterSkin(player().portrait));
    const vqGameDataReward* row = buffs.isExistBuff(buffOfSkinBoost(gift))
                                      ? vqGameDataRewardManager::the().getCommonGameDataByIndex(gift)
                                      : nullptr;
    if (!row)
        return;
    const Abilities abilities = readAbilities(row->skinAbility);
    std::copy_n(&abilities[5], stage.skillBoost.size(), stage.skillBoost.begin());
    stage.helperStays = abilities[10] > 0;
}
}
