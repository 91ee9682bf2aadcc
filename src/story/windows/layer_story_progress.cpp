#include "story/windows/layer_story_progress.h"
#include "canvas/motion.h"
#include "collection/figures.h"
#include "engine/language.h"
#include "engine/string_helper.h"
#include "framework/kit/buttons.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "story/layer_portrait.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Frame = 1, PriceButton, Price, Check, Seen };

constexpr Widget ground(const char* name) {
    return slice(name, vqLayerStoryProgress::cardSize.x, vqLayerStoryProgress::cardSize.y).anchor(0, 0).z(0);
}
constexpr Widget frameOf(const char* name) { return slice(name, 148, 116).at(11, 14).anchor(0, 0).as(Frame); }
constexpr Widget title(const char* key, float width, Ink ink = {{52, 62, 64}}) {
    return label(key, 34, ink).left().at(180, 72).wrap(width).fit(0, 125);
}

constexpr auto video = table(ground("ui/board_story_02_24"),
                             picture("ui/Img_story_freeadvertising.png").at(11, 72).anchor(0, 0.5f).scale(0.9f),
                             title("shopadd_desc_111", 376, {{6, 90, 143}}));
constexpr auto locked =
    table(frameOf("ui/Board_J"), picture("ui/Icn_QuestionMark_1.png").at(74, 58).in(Frame), title("msg_75", 660));
constexpr Widget star = figure("Icn_Star", "Spine_Gui", "Idle").scale(0.8f);
constexpr auto price =
    table(slice("ui/Btn_N_A", 247, 97).at(598, 72).anchor(0, 0.5f).as(PriceButton), star.at(79, 48).in(PriceButton));
constexpr auto seen(float markX) {
    return table(picture("ui/Check_N01.png").at(markX, 72).anchor(0, 0.5f).as(Check),
                 label("msg_70", 38, {{140, 122, 108}}).at(770, 76).fit(150).as(Seen));
}
}

void vqLayerStoryProgress::initStory(int story, bool replayMode) {
    setAnchor({0.5f, 0.5f});
    setSize(cardSize);
    m_story = story;
    m_replayMode = replayMode;
    m_widgets.start(this, {});
    updateCard();
    updateEachStep();
}

const vqGameDataStory* vqLayerStoryProgress::row() const {
    return vqGameDataStoryManager::the().getCommonGameDataByIndex(m_story);
}

void vqLayerStoryProgress::updateCard() {
    m_widgets.clear();
    m_isShownSeen = isCompleted();
    if (m_story == videoCard) {
        m_widgets.lay(video);
        Node* watch =
            m_widgets.add(place(PriceButton).at(598, 72))->add(makeCommonPopupButton(button::WatchBeforeStage));
        return watch->setAnchor({0, 0.5f}); // only its face: the whole card is the button
    }
    m_widgets.add(ground("ui/board_story_01_24.02"));
    const vqGameDataStory* story = row();
    if (!story || (m_replayMode && !isCompleted()))
        return m_widgets.lay(locked);

    layPortrait(*story);
    m_widgets.add(title("", m_replayMode ? 660 : 385), story->getTitleString());
    if (m_replayMode)
        return;
    if (isCompleted())
        return m_widgets.lay(seen(engine::byLanguage(590.f, 650.f, 590.f)));
    m_widgets.lay(price);
    updateRequireAsset();
}

void vqLayerStoryProgress::layPortrait(const vqGameDataStory& story) {
    Node* frame = m_widgets.add(frameOf(isCompleted() ? "ui/board_story01_10.02" : "ui/board_story02_10.02"));
    if (const vqGameDataUnit* person = collection::unitOf(vqStringHelper::parseInt(story.storyEmployeeIndex))) {
        vqLayerPortrait* portrait = frame->add(build<vqLayerPortrait>());
        portrait->initPortrait(*person, {131, 106});
        portrait->setPosition({10, 5});
    }
}

void vqLayerStoryProgress::updateRequireAsset() {
    m_assets = vqSave::the().getAsset();
    if (!row() || isCompleted() || !m_widgets.node(PriceButton))
        return;
    const Ink ink = isCanComplete() ? onPaper : tooDear;
    m_widgets.remove(Price);
    m_widgets.add(label("", 50, ink).left().at(136, 48).in(PriceButton).as(Price),
                  std::to_string(row()->requireStar.getValue(vqGameResourceData::Star)));
}

// The star leaps out of its price, and leaves the tick of a story that is one's own.
void vqLayerStoryProgress::celebrate() {
    constexpr float rises = 0.16f, sinks = 0.16f;
    updateCard();
    m_widgets.show(Seen, false); // not yet
    m_widgets.add(star.at(677, 72).z(3))
        ->start(inOrder({easeOut(scaleTo(1.9f, rises), 2), easeIn(scaleTo(0, sinks), 2), leaveParent()}));
    if (Node* check = m_widgets.node(Check)) {
        const Scale whole = check->scale();
        check->setScale(0);
        check->start(inOrder({wait(rises + sinks / 2), scaleTo(whole * 1.5f, 0.1f), scaleTo(whole, 0.1f)}));
    }
}

void vqLayerStoryProgress::update(float) {
    if (!m_replayMode && m_isShownSeen != isCompleted())
        celebrate();
    if (m_assets != vqSave::the().getAsset())
        updateRequireAsset();
}

bool vqLayerStoryProgress::isCanComplete() const {
    return m_story == videoCard || (row() && vqSave::the().isCanUseAsset(row()->requireStar));
}

bool vqLayerStoryProgress::isCompleted() const { return m_story != videoCard && player().isClearedStory(m_story); }

Ptr<vqLayerStoryProgress> vqLayerStoryProgress::cloneLayer() const {
    Ptr<vqLayerStoryProgress> copy = build<vqLayerStoryProgress>();
    copy->initStory(m_story, m_replayMode);
    copy->setPosition(position());
    return copy;
}

// --- the list ---

void vqLayerStoryProgressList::initStoryProgressList(int chapter, bool withAdCard) {
    const vqGameProgressData& progress = player();
    const std::vector<int> open = progress.getOpenedStoryIndexList(chapter, true);
    std::vector<int> stories;
    if (chapter == whatIsOpen) {
        stories = open;
        if (withAdCard)
            stories.push_back(vqLayerStoryProgress::videoCard);
        const std::vector<int> seen = progress.getClearedStoryIndexList(progress.getCurrentProgressChapter());
        stories.insert(stories.end(), seen.rbegin(), seen.rend());
    } else {
        stories = progress.getClearedStoryIndexList(chapter);
        if (!open.empty())
            stories.push_back(open.front());
    }

    m_cardSize = vqLayerStoryProgress::cardSize;
    m_cardGap = {0, 7};
    m_columns = 1;
    deal(stories, [chapter](vqLayerStoryProgress& card, int story) { card.initStory(story, chapter != whatIsOpen); });
}

void vqLayerStoryProgressList::showPressed(int index, bool on) const {
    if (vqLayerStoryProgress* card = cardAt(index))
        card->setScale(on ? 0.95f : 1);
}
