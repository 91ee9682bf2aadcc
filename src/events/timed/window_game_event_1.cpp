#include "events/timed/window_game_event_1.h"
#include "canvas/picture.h"
#include "engine/logger.h"
#include "events/timed/label_event_timer.h"
#include "framework/game.h"
#include "gamedata/quests.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "shop/hearts/window_heart_default.h"
#include "shop/rewards/layer_reward_list.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Panel = 10, Column, Bubble };
constexpr int startPopupHeight = 10001;
constexpr const char* boxColours[] = {"Box_Yellow", "Box_Red", "Box_Blue"};

constexpr auto look =
    table(slice("ui/Board_J01_36_6_36", 722, 352).at(46, 109).anchor(0, 0).as(Panel),
          picture("ui/img_event.png").at(6, 8).anchor(0, 0).in(Panel),
          person("Chr_024", "Presentation_Front").wearing("Skin_1").flipped().scale(0.36f).at(180, 36).z(2).in(Panel),
          slice("ui/Btn_B05", 128, 375).at(657, 94).anchor(0, 0).z(2).as(Column));

Vec2 middleOf(const Node& node) { return node.toWorld(node.size() * 0.5f); }

Node* addSlice(Node& on, const char* file, Rect whole, Rect centre, Vec2 size, Vec2 foot) {
    Ptr<Node> found = NineSlice::find(file, whole, centre);
    Node* slice = on.add(found ? std::move(found) : build<Node>(), 1);
    slice->setAnchor({0.5f, 0});
    slice->setSize(size);
    slice->setPosition(foot);
    return slice;
}

const ListedWindow listed("reward event", [](Node* parent) {
    const auto* row = vqGameDataEventManager::the().first([](auto& event) { return event.type == "lucky_eye"; });
    vqWindowGameEvent_1::make(parent, modalHeight, row ? row->index : -1);
});
}

vqWindowGameEvent_1* vqWindowGameEvent_1::make(Node* parent, int z, int event) {
    return makeAs<vqWindowGameEvent_1>(parent, z, event);
}

void vqWindowGameEvent_1::initEvent(int event) {
    vqWindowGameEventCommon::initEvent(event);
    initCommonUi();
    initEventUi();
    Finger finger = everyFinger();
    finger.began = [this](const Touch& touch) {
        m_pressed = getSelectedRewardIndex(touch.at);
        return true;
    };
    finger.ended = [this](const Touch& touch) { touchEnded(touch.at); };
    ignoreInput();
    listen(std::move(finger));
}

void vqWindowGameEvent_1::initEventUi() {
    playTune("sound/BGM_GoodJob", 3.2f);
    widgets.lay(look);
    if (const vqGameDataEvent* row = gameDataEvent(); row && !row->rewards.empty()) {
        const int wins = player().getGameEventData(m_event).eventProgress;
        for (int step = 0; const vqEventRewardData& reward : row->rewards)
            addBox(step++, reward.condition, wins >= reward.condition);
        addGauge();
    }
    auto* timer = board()->add(build<vqLabelEventTimer>(), 2);
    timer->initLayer(m_event);
    timer->setPosition({322, 81});
}

void vqWindowGameEvent_1::addBox(int step, int condition, bool isTaken) {
    const float y = 65 + 105 * float(step);
    const char* colour = boxColours[std::min(size_t(step), std::size(boxColours) - 1)];
    m_boxes.emplace_back(widgets.add(picture("ui/gauge_back_b.png").at(89, y).in(Column)));
    widgets.add(figure("Icn_Event_Box", "Images_Store", colour).at(89, y).z(2).in(Column));
    widgets.add(picture("ui/gauge_line.png").at(83, y + 40).in(Column));
    widgets.add(label("", 20, {{30, 70, 92}}).at(106, y + 40).fit(24).z(2).in(Column), std::to_string(condition));
    if (isTaken)
        widgets.add(picture("ui/Check_N.png").at(108, y - 20).scale(0.7f).z(3).in(Column));
}

void vqWindowGameEvent_1::addGauge() {
    const vqGameEventData& record = player().getGameEventData(m_event);
    const int most = record.getProgressMax();
    const int64_t percent = most == 0 ? 0 : int64_t(record.eventProgress) * 100 / most;
    Node* tube =
        addSlice(*widgets.node(Column), "ui/Board_Gage01.png", {0, 0, 44, 78}, {19, 18, 6, 42}, {44, 298}, {34, 34});
    if (const auto height = float(percent * 286 / 100); height > 0)
        addSlice(*tube, "ui/Board_Gage02.png", {0, 0, 34, 34}, {16, 16, 2, 2}, {34, height}, {22, 6})
            ->setScale({30.f / 34, 1});
}

void vqWindowGameEvent_1::clickStartButton() {
    if (dynamic_cast<vqGameUiPuzzleStartPopup*>(parent())) // it has a start button of its own
        return closeWindow();
    if (!player().isCanStartPuzzle()) {
        vqWindowHeartDefault::make(parent(), vqWindowHeartDefault::Hearts);
        return;
    }
    auto* popup = parent()->add(build<vqGameUiPuzzleStartPopup>(), startPopupHeight);
    popup->setStartByTutorial(false);
    popup->initGameUiStage();
    m_leadsIntoStage = true;
}

int vqWindowGameEvent_1::getSelectedRewardIndex(Vec2 world) const {
    const float reach = 48 * board()->scale().x;
    for (int box = 0; box < int(m_boxes.size()); ++box) {
        const Vec2 off = world - middleOf(*m_boxes[size_t(box)].get());
        if (std::abs(off.x) <= reach && std::abs(off.y) <= reach) {
            vqLogger::the().log(vqLogger::Debug, "getSelectedRewardIndex %d", box);
            return box;
        }
    }
    return -1;
}

void vqWindowGameEvent_1::touchEnded(Vec2 world) {
    const int box = getSelectedRewardIndex(world);
    if (box != std::exchange(m_pressed, -1))
        return;
    if (box >= 0)
        tabSound();
    selectRewardForExplain(box);
}

void vqWindowGameEvent_1::selectRewardForExplain(int box) { showRewardExplain(box == m_explained ? -1 : box); }

void vqWindowGameEvent_1::showRewardExplain(int box) {
    m_explained = box;
    widgets.remove(Bubble);
    const vqGameDataEvent* row = gameDataEvent();
    if (!row || box < 0 || size_t(box) >= std::min(m_boxes.size(), row->rewards.size()))
        return;
    Ptr<vqLayerRewardList> list = build<vqLayerRewardList>();
    constexpr float scale = 0.62f, margin = 20;
    list->useDarkAmounts();
    list->initLayerRewardList(row->rewards[size_t(box)].rewards, 150);
    list->setScale(scale);
    list->setPosition({margin, 86});
    const Vec2 at = board()->toLocal(middleOf(*m_boxes[size_t(box)].get()));
    const Widget bubble =
        slice("ui/Board_P_70_41_70", list->size().x * scale + 2 * margin, 136).anchor(0, 0.5f).z(2500);
    widgets.add(bubble.at(at.x + 50, at.y).as(Bubble))->add(list, 1);
    widgets.add(picture("ui/Board_p02_01.png").at(-15, 68).anchor(0.49f, 0).turned(90).in(Bubble));
}
