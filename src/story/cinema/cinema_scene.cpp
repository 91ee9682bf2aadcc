#include "story/cinema/cinema_scene.h"
#include "canvas/app.h"
#include "engine/bgm.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/game.h"
#include "framework/kit/figures.h"
#include "framework/tutorial.h"
#include "gamedata/config.h"
#include "story/cinema/cut_character_desc.h"
#include "story/cinema/cut_talk.h"
#include "story/cinema/element.h"
#include "story/cinema/map_cuts.h"
#include "story/cinema/object_cuts.h"
#include "story/cinema/screen_cuts.h"
#include "story/cinema/stage.h"
#include "story/cinema_mode.h"

using namespace canvas;

namespace {
template<class Cut> Ptr<vqCinemaCutCommon> make() { return build<Cut>(); }

struct Kind {
    std::string_view element;
    Ptr<vqCinemaCutCommon> (*make)();
};
constexpr Kind kinds[] = {{"map", make<vqCinemaCutMap>},
                          {"talk", make<vqCinemaCutTalk>},
                          {"deco", make<vqCinemaCutDeco>},
                          {"delay", make<vqCinemaCutDelay>},
                          {"image", make<vqCinemaCutImage>},
                          {"video", make<vqCinemaCutVideo>},
                          {"layer", make<vqCinemaCutLayer>},
                          {"sound", make<vqCinemaCutSound>},
                          {"object", make<vqCinemaCutObject>},
                          {"weather", make<vqCinemaCutWeather>},
                          {"npc_talk", make<vqCinemaCutNpcTalk>},
                          {"screen_msg", make<vqCinemaCutScreenMsg>},
                          {"background", make<vqCinemaCutBackground>},
                          {"object_talk", make<vqCinemaCutObjectTalk>},
                          {"character_desc", make<vqCinemaCutCharacterDesc>},
                          {"add_map_object", make<vqCinemaCutAddMapObject>}};
}

void vqCinemaScene::parseData(const story::Element& element) {
    m_requiresTouch = element.flag("require_touch_for_end", false);
    m_bgm = element.file("bgm");
    m_bgmMode = element.text("bgm_mode");
    m_sound = element.file("play_sound");
    for (const story::Element& child : element.children()) {
        const Kind* kind = std::ranges::find(kinds, child.kind(), &Kind::element);
        if (kind == std::end(kinds))
            continue;
        vqCinemaCutCommon& cut = *m_cuts.emplace_back(kind->make());
        cut.parseData(child);
        m_dontSkip |= cut.isDontSkipCut();
        if (kind->element == "talk")
            m_talk = &cut;
    }
}

void vqCinemaScene::clear() {
    m_talk = nullptr;
    m_cuts.clear();
}

void vqCinemaScene::preload() const {
    for (const auto& cut : m_cuts)
        cut->preload();
}

void vqCinemaScene::startScene() {
    startSounds();
    for (const auto& cut : m_cuts)
        cut->startScene();
    if (m_requiresTouch)
        vqTutorial::the().isForceTutorialStoryNeedShowFinger() ? showTouchHint() : showTapMark();
}

void vqCinemaScene::startSounds() const {
    vqBGM& music = vqBGM::the();
    if (!m_bgm.empty())
        music.play(m_bgm + ".mp3");
    if (m_bgmMode == "resume")
        music.resume();
    else if (m_bgmMode == "pause")
        music.pause();
    else if (m_bgmMode == "stop")
        music.stop();
    if (!m_sound.empty())
        vqGame::the().playSound(m_sound, "wav");
}

void vqCinemaScene::showTouchHint() {
    constexpr float handScale = 0.3f;
    m_touchHint = story::screen().add(story::makeTappingHand(1 / handScale), story::buttonsHeight);
    m_touchHint->setScale(handScale * getGameUiScale());
    m_touchHint->setPosition({app::window().x / 2, 250 * getGameUiScale()});
}

// The talk window's arrow, for a bubble, a card or a picture: else the story seems to hang.
void vqCinemaScene::showTapMark() {
    m_touchHint = story::screen().add(framework::makeTapMark(), story::frontHeight + 1);
    m_touchHint->setScale(1.4f * getGameUiScale());
    m_touchHint->setPosition(Vec2{app::window().x, 0} + Vec2{-120, 80} * getGameUiScale());
}

void vqCinemaScene::update(float dt) {
    const float t = dt / g_gameTimeScale;
    m_time += t;
    if (m_requiresTouch && isCinemaSceneMode() && isAutoClickCinemaScene() && !m_dontSkip &&
        m_time >= CINEMA_SCENE_AUTO_CLICK_DURATION / g_gameTimeScale) {
        m_done = true;
        m_requiresTouch = false;
    }
    if (m_done)
        return;
    for (const auto& cut : m_cuts)
        cut->update(t);
    m_done = std::ranges::all_of(m_cuts, [](const auto& cut) { return cut->isEnd(); });
}

bool vqCinemaScene::onTouchBegan() {
    if (std::exchange(m_requiresTouch, false))
        return true;
    for (const auto& cut : m_cuts)
        cut->onTouchBegan();
    return false;
}

void vqCinemaScene::endScene() {
    for (const auto& cut : m_cuts)
        cut->endScene();
    takeAway(m_touchHint);
}

void vqCinemaScene::endCinema() {
    for (const auto& cut : m_cuts)
        cut->endCinema();
}

void vqCinemaScene::giveForGood() const {
    for (const auto& cut : m_cuts)
        cut->giveForGood();
}
