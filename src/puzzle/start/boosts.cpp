#include "puzzle/start/boosts.h"
#include "canvas/app.h"
#include "collection/figures.h"
#include "engine/language.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "gamedata/rewards.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/hearts/energy_cells.h"
#include "shop/looks.h"

using namespace canvas;
using namespace framework;

namespace prestage {
namespace {
enum { Card = 1, Photo, Nickname, TimeBoard, Time, Clock };
constexpr auto profileLook =
    table(picture("ui/board_main_ui_profile.png").at(-680, 70).as(Card), clip(Photo, 211, 122).at(-786, 28).z(2),
          label("", 24, {{133, 101, 92}}).at(119, 24).fit(210).in(Card).as(Nickname),
          slice("ui/Board_N_D", 160, 50).at(-734, 140).scale(0.8f).turned(-3).z(5).as(TimeBoard),
          label("", 28, white).at(84, 26).fit(130).in(TimeBoard).as(Time),
          shop::clockFace().at(-808, 138).scale(0.6f).z(6).as(Clock));
constexpr auto balloonLook = table(picture("ui/Balloon_N_A.png").at(-748, 240).scale(0.8f).flipped().z(3),
                                   picture("ui/img_collection_post03.png").at(-846, 350).z(4),
                                   label("msg_206", 28, white).at(-852, 350).fit(140).z(4));

const vqBuff* buffOf(int boost) {
    return boost < 0 ? nullptr : vqBuffManager::the().getExistBuff(buffOfSkinBoost(boost));
}
}

bool Boosts::isOnStreak(Vec2 touch) {
    const Vec2 window = app::window(), corner = window * 0.5f + Vec2{-420, 380} * getGameUiScale();
    return touch.x > 0 && touch.x < corner.x && touch.y > corner.y && touch.y < window.y;
}

bool Boosts::init(int stage, bool isChallenge) {
    Sheet::init();
    m_boost = vqGame::getSmartboostingBuffID(player().portrait, player().getCharacterSkin(player().portrait));
    if (buffOf(m_boost)) {
        showProfile();
        showSmartBoostEffect();
        updateEachStep();
        update(0);
    }
    if (stage >= firstStreakStage && !isChallenge)
        showClearBonusInfo();
    return true;
}

void Boosts::update(float) {
    if (const vqBuff* buff = buffOf(m_boost))
        return showTime(Time, buff->getRemainTime());
    widgets.remove(TimeBoard);
    widgets.remove(Clock);
    updateEachStep(false);
}

void Boosts::showProfile() {
    widgets.lay(profileLook);
    widgets.setText(Nickname, player().nickname);
    const vqGameDataUnit* unit = collection::unitOf(player().portrait);
    if (!unit || !unit->isSpine)
        return;
    Node* figure = widgets.node(Photo)->add(collection::makeFigure(*unit, player().getCharacterSkin(unit->index)));
    figure->setPosition({105, -40});
    figure->setScale(unit->spriteScale * 0.2f);
}

void Boosts::showSmartBoostEffect() {
    constexpr float firstLine = 304, lineStep = 29, lastLine = 204;
    widgets.lay(balloonLook);
    const vqGameDataReward* row = vqGameDataRewardManager::the().getCommonGameDataByIndex(m_boost);
    if (!row)
        return;
    const Widget line = label("", engine::byLanguage(25.f, 26.f, 24.f)).left().fit(332).z(4);
    float y = firstLine;
    for (const std::string& ability : shop::effectLines(row->skinAbility)) {
        widgets.add(line.at(-898, y), ability);
        y -= lineStep;
    }
    widgets.add(line.at(-898, std::min(y, lastLine)), vqStringManager::the().format("msg_ecell_013", row->value2));
}

void Boosts::showClearBonusInfo() {
    constexpr int mostCells = 5;
    widgets.add(label("msg_ecell_024", 42, {{255, 255, 255}, {70, 70, 70}, 3}).at(-840, 484).left().fit(380).z(2));
    for (int cell = 0; cell < mostCells && cell <= player().winningStreakCount; ++cell)
        widgets.add(
            figure("Icn_Energycell", "Spine_Gui", "Icn_Energycell").at(-820 + 60 * float(cell), 428).scale(0.7f));
}
}
