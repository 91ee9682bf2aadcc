#include "ui/layer_profile.h"
#include "canvas/picture.h"
#include "collection/figures.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/boosts.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/figures.h"
#include "framework/kit/texts.h"
#include "gamedata/units.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Boost = 1, Time, Nickname };
constexpr Rect portraitFrame{12, 47, 211, 122};

constexpr auto boostTimer = // on the frame's upper edge: hats reach high
    table(place(Boost).z(2), slice("ui/Board_N_D", 160, 50).at(100, 169).scale(0.76f).turned(-3).in(Boost),
          figure("Icn_Energycell", "Spine_Gui", "Icn_Energycell").at(28, 168).scale(0.4f).in(Boost),
          label("", 22, white).at(100, 171).turned(-3).fit(105).in(Boost).as(Time));
constexpr auto nameAndPencil = table(label("", 24, {{133, 101, 92}}).at(119, 24).fit(210).as(Nickname),
                                     picture("ui/Icn_write.png").anchor(0, 0).at(186, 53).scale(0.6f));
}

bool vqLayerProfile::init() {
    m_panel = add(Picture::load("ui/board_main_ui_profile.png"));
    m_panel->setAnchor({0, 0});
    setSize(m_panel->size());
    updateLayer();
    every(1, [this] { checkAndUpdateProfile(); });
    return true;
}

vqLayerProfile::Shown vqLayerProfile::wanted() {
    const vqGameProgressData& progress = player();
    return {progress.portrait, progress.nickname, progress.getCharacterSkin(progress.portrait),
            vqGame::the().challenge().prevRanking};
}

void vqLayerProfile::updateLayer() {
    m_panel->clear();
    m_widgets = {};
    m_widgets.start(m_panel, {});
    m_widgets.lay(boostTimer);
    m_widgets.show(Boost, false);
    m_shown = wanted();
    const vqGameDataUnit* row = collection::unitOf(m_shown.character);
    if (!row || !row->isSpine)
        return;
    addPortrait(*row);
    m_widgets.lay(nameAndPencil);
    m_widgets.setText(Nickname, collection::playersName());
    if (const std::string badge = rankingBadge(m_shown.ranking); !badge.empty())
        m_panel->add(Picture::load(badge), 100)->setPosition({193, 146});
}

void vqLayerProfile::addPortrait(const vqGameDataUnit& row) {
    Ptr<vqSpineSprite> figure = collection::makeFigure(row, m_shown.skin);
    const float hiddenLegs = row.spriteScale * row.npcHeight * 0.42f;
    figure->setPosition({119, row.portraitHRatio > 0 ? portraitFrame.y - hiddenLegs : 67});
    figure->setScale(row.spriteScale * 0.2f);
    m_panel->add(collection::cutOut(std::move(figure), portraitFrame));
}

void vqLayerProfile::checkAndUpdateProfile() {
    if (m_shown != wanted())
        updateLayer();
    updateBoostTimer();
    if (std::exchange(vqGame::the().boosts().smartBoostCloseFlags.back(), false))
        playBurst();
}

void vqLayerProfile::updateBoostTimer() { // its time follows a second after its plate
    const int boost = vqGame::getSmartboostingBuffID(m_shown.character, m_shown.skin);
    const vqBuff* buff = vqBuffManager::the().getExistBuff(buffOfSkinBoost(boost));
    Node& timer = *m_widgets.node(Boost);
    m_widgets.setText(Time, buff && timer.visible() ? getSmallTimeString(int64_t(buff->getRemainTime())) : "");
    timer.setVisible(buff);
}

void vqLayerProfile::playBurst() {
    auto* burst = add(makeFigure("spine_fx/Particle_Boom", "spine_fx/Images_FX", "Particle_Boom"), 199);
    burst->setSpriteState("Particle_Boom", false);
    burst->setSelfRemoveWhenEndAnimation(true);
    burst->setScale(1.5f * getGameUiScale());
    burst->setPosition({100, 160});
}
