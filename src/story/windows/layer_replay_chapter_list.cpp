#include "story/windows/layer_replay_chapter_list.h"
#include "canvas/app.h"
#include "engine/language.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "gamedata/stories.h"
#include "platform/community.h"
#include "story/layer_play_video.h"
#include "story/windows/window_story_replay.h"
#include "town/game_map.h"

using namespace canvas;
using namespace framework;

namespace {
constexpr auto look =
    table(story::leftPage(), slice("ui/board_story_back_08.02", 590, 121).at(348, 696).anchor(0.5f, 0));

struct Shortcut {
    int number;
    float x;
    const char *text, *icon;
};
constexpr Shortcut shortcuts[] = {{vqLayerReplayChapterList::FirstChapter, 80, "msg_72", "ui/Icn_story03.png"},
                                  {vqLayerReplayChapterList::Intro, 366, "msg_73", "ui/Icn_story04.png"}};

bool isOnCommunityIcon(Vec2 inCard) { return inCard.x >= 450 && inCard.y <= 74; }
}

void vqLayerReplayChapterList::initLayer(vqWindowStoryReplay* owner) {
    m_owner = owner;
    setSize(story::leftPageSize);
    m_widgets.start(this, [this](int button) {
        story::playSound("UI_General_Tab");
        button == Intro ? playIntro() : selectFirstChapter();
    });
    m_widgets.lay(look);
    m_chapters = addCardList<vqLayerChapterList>(this, {48, 47, 596, 624}, this);
    m_chapters->initChapterList();
    initMenu();
    updateEachStep();
}

void vqLayerReplayChapterList::initMenu() {
    const float fontSize = engine::byLanguage(26.f, 30.f, 30.f);
    for (const Shortcut& one : shortcuts) {
        Ptr<Node> face = makeScale9Button("ui/Btn_N_A");
        face->setSize({251, 85});
        m_widgets.addButton(place(one.number).at(one.x, 800).anchor(0, 1), std::move(face));
        m_widgets.add(picture(one.icon).at(15, 45).anchor(0, 0.5f).in(one.number));
        m_widgets.add(label(one.text, fontSize, {{86, 28, 12}}).at(152, 45).fit(170).in(one.number));
    }
}

void vqLayerReplayChapterList::selectFirstChapter() {
    m_owner->selectChapter(m_chapters->getFirstChapterIndex());
    m_chapters->scrollView().scrollTo(0, 0.28f);
}

void vqLayerReplayChapterList::selectLastChapter() {
    m_owner->selectChapter(m_chapters->getLastChapterIndex());
    m_chapters->scrollView().jumpTo(100);
}

void vqLayerReplayChapterList::selectInventory(vqCommonScrollViewCardList*, int index, bool tapped, Vec2 inCard) {
    const vqLayerChapter* card = m_chapters->getLayerChaptersByInventoryIndex(index);
    if (!card)
        return;
    if (tapped)
        story::playSound("UI_General_Tab");
    if (!isUseNaverCafe() || !isOnCommunityIcon(inCard))
        m_owner->selectChapter(card->getChapterIndex());
    else if (const auto* row = vqGameDataChapterManager::the().getCommonGameDataByIndex(card->getChapterIndex()))
        cafe::CafeSdk::startArticle(row->boardUrlNumber);
}

// --- the film ---

void vqLayerReplayChapterList::playIntro() {
    const vqGameMap* town = vqGame::the().getCurrentGameMap();
    Node* screen = town ? town->parent(2) : app::scene();
    if (m_film || !screen)
        return;
    m_film = screen->add(build<vqLayerPlayVideo>(), vqLayerPlayVideo::usualHeight);
    m_film->initLayer(story::openingFilm(), "", true);
}

void vqLayerReplayChapterList::update(float) {
    if (m_film && m_film->isEnd())
        std::exchange(m_film, nullptr)->leave();
}

void vqLayerReplayChapterList::exited() {
    if (m_film) // later: the whole scene may be going just now
        app::post(m_film, [film = m_film.get()] { film->leave(); });
}
