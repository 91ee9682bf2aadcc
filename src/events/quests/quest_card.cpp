#include "events/quests/quest_card.h"
#include "engine/language.h"
#include "gamedata/quests.h"
#include "shop/rewards/layer_reward_list.h"

using namespace canvas;
using namespace framework;

namespace events {
namespace {
constexpr float middle = events::QuestCard::cardSize.x / 2, buttonHeight = 172;
constexpr int clipColours = 5;
constexpr Ink reached{{160, 255, 140}}, onGauge{{255, 255, 255}, {58, 40, 28}, 3};

constexpr auto received = table(slice("ui/Btn_N_D_20.02", 240, 62).at(middle, buttonHeight),
                                label("button_normal_42", 34, onGauge).at(middle, buttonHeight + 2).fit(210).z(2));
}

int64_t percentOf(int progress, int target) { return target == 0 ? 0 : int64_t(progress) * 100 / target; }

void QuestCard::layBoard(const char* file, bool isCompleted) {
    widgets.start(this, [this](int button) { menuCallback(button); });
    widgets.add(picture(file).anchor(0, 0).z(0));
    if (isCompleted)
        widgets.add(picture("ui/Label_Check_A.png").at(42, 500).z(10));
}

void QuestCard::layQuest(const vqGameDataQuest& quest, Standing standing, int clipNumber) {
    layIcon(quest.iconId);
    layIcon(quest.iconParam1);
    const std::string clip = "ui/Clip_A0" + std::to_string(clipNumber % clipColours + 1) + ".png";
    Node* clipped = widgets.add(picture(clip.c_str()).at(middle, 545));
    clipped->setScale(70 / std::max(clipped->size().y, 1.f));

    const float textSize = engine::traitsOf().isDense ? 27 : 30;
    widgets.add(label(quest.textId.c_str(), textSize).at(middle, 307).wrap(250).fit(250, 78));
    const Node* plate = widgets.add(picture("ui/Board_N_G.png").at(middle, 243));
    widgets.add(label("", 28, standing.isCompleted ? reached : white).at(middle, 243).fit(plate->size().x - 15).z(2),
                std::to_string(std::min(standing.progress, quest.value1)) + "/" + std::to_string(quest.value1));

    if (standing.isReceived)
        widgets.lay(received);
    else if (standing.isCompleted)
        widgets.add(popupButton(Claim, button::ClaimQuest, 32).size(240, 60).at(middle, buttonHeight));
    else
        layGauge(percentOf(standing.progress, quest.value1));
    layRewards(quest, standing.isCompleted);
}

void QuestCard::layIcon(const std::string& name) {
    if (!name.empty())
        widgets.add(picture(("ui/" + name + ".png").c_str()).at(middle, 430));
}

void QuestCard::layGauge(int64_t percent) {
    widgets.add(slice("ui/Guage_A_BG", 240, 66).at(middle, buttonHeight));
    if (const auto width = float(percent * 230 / 100); width > 0)
        widgets.add(slice("ui/Guage_A_Inner", width, 52).at(middle - 115, buttonHeight).anchor(0, 0.5f));
    widgets.add(label("", 34, onGauge).at(middle, buttonHeight).z(2), std::to_string(percent) + "%");
}

void QuestCard::layRewards(const vqGameDataQuest& quest, bool isCompleted) {
    constexpr float scale = 0.62f;
    auto* row = add(build<vqLayerRewardList>(), 1);
    row->useDarkAmounts();
    row->initLayerRewardList(quest.rewardIndexList, 160, isCompleted ? 1 : 0.8f);
    row->setScale(scale);
    row->setPosition({middle - scale * row->size().x / 2, 90});
}

bool QuestTray::init() {
    Widgets widgets;
    widgets.start(this, {});
    m_ground = widgets.add(slice("ui/Board_N_E", 1522, 594).at(800, 33).anchor(0.5f, 0))->add(build<Node>(), 1);
    return true;
}
}
