#include "events/quests/window_daily_quest.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "events/quests/layer_achievement_window.h"
#include "events/quests/layer_daily_quest.h"
#include "events/quests/layer_daily_quest_window.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "framework/kit/questions.h"
#include "framework/kit/status_texts.h"
#include "gamedata/ad_slots.h"
#include "gamedata/quests.h"
#include "gamedata/string_table.h"
#include "net/network.h"
#include "net/server_news.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/time_actions.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Plate = 10, Clock, Time, FirstMark };
constexpr auto look = table(board("ui/Board_N_F", 1600, 890), slice("ui/Line_A", 1430, 37).at(800, 664),
                            dots<37>(116, 666, noId, 2), closeButton(Close::Corner, 1528, 715));

constexpr Ink onOrange{{255, 255, 255}, {151, 73, 10}, 4}, onPurple{{255, 255, 255}, {72, 48, 143}, 4};
constexpr auto questTitle = table(picture("ui/Bar_Title01.png").at(800, 850).scale(1.15f).turned(-2),
                                  label("daily_quest_title", 68, onOrange).at(800, 864).fit(900).turned(-2).z(2));
constexpr auto dayClock =
    table(slice("ui/Board_N_D", 410, 50).at(820, 738).turned(-3).as(Plate),
          label("", 30, white).at(215, 25).fit(340).in(Plate).as(Time), clockFace().at(615, 730).z(2).as(Clock));
constexpr auto withoutServer =
    table(person("Chr_027", "Presentation_Front").dressedAs(35).at(420, 110).scale(0.55f).flipped().z(2),
          label("quests_need_server", 44).at(960, 330).wrap(700).fit(0, 400).z(2));
constexpr auto achievementTitle =
    table(picture("ui/title_achievements.png").at(800, 858), label("msg_160", 68, onPurple).at(800, 872).fit(640).z(2));

constexpr struct {
    const char *title, *icon, *chosenIcon;
} tabs[] = {{"daily_quest_title_tab", "ui/icn_achievements06.png", "ui/icn_achievements05.png"},
            {"msg_160", "ui/icn_achievements08.png", "ui/icn_achievements07.png"}};

bool isWithoutQuests() { return IS_SINGLE_MODE && !player().dailyQuestProgress.front().getDataQuest(); }

const ListedWindow listed("quests", [](Node* parent) { openWindow<vqWindowDailyQuest>(parent); });
}

vqWindowDailyQuest::~vqWindowDailyQuest() {
    if (g_windowDailyQuest == this)
        g_windowDailyQuest = nullptr;
}

void vqWindowDailyQuest::initWindow() {
    g_windowDailyQuest = this;
    lay(look);
    board()->setPosition(board()->position() + Vec2{50 * getGameUiScale(), 0}); // room for the tabs
    m_tabs.start(board(), [this](int tab) { clicked(tab); });
    selectSubMenu(isWithoutQuests() ? Achievements : Quests);
    waitForDoubleTap(*m_tabs.node(Quests)->parent()); // one lies over the town's "Quests"
    for (int slot = 0; slot < vqGameProgressData::dailyQuests; ++slot)
        reportDailyQuest(slot);
    updateEachStep();
    every(0.5f, [this] { updateNewMark(); });
}

void vqWindowDailyQuest::initSubMenu() {
    constexpr float tabMiddle = 101;
    m_tabs.clear();
    for (const int tab : {Quests, Achievements}) {
        const bool isOpen = tab == m_tab;
        const Ink ink{{255, 255, 255}, isOpen ? Rgb{151, 73, 10} : Rgb{111, 67, 27}, 3};
        m_tabs.lay(table(pictureButton(tab, isOpen ? "ui/tab_Achievements04.png" : "ui/tab_Achievements03.png")
                             .at(-193, 401 - 269 * float(tab))
                             .anchor(0, 0),
                         picture(isOpen ? tabs[tab].chosenIcon : tabs[tab].icon).at(tabMiddle, 156).in(tab),
                         label(tabs[tab].title, 30, ink).at(tabMiddle, 62).fit(182).in(tab),
                         picture("ui/icn_new_l.png").at(22, 238).z(2).in(tab).as(FirstMark + tab)));
    }
    updateNewMark();
}

void vqWindowDailyQuest::clicked(int tab) {
    vqLogger::the().log(vqLogger::Debug, "vqWindowDailyQuest::menuCallback click=%d", tab);
    tabSound();
    selectSubMenu(tab);
}

void vqWindowDailyQuest::selectSubMenu(int tab) {
    m_tab = tab;
    initSubMenu();
    m_title.clear();
    if (m_content)
        m_content->leave();
    m_content = board()->add(build<Node>(), 3);
    m_title.start(m_content.get(), {});
    m_drawnChanges = g_news.questChanges;
    tab == Quests ? initQuestUi() : initAchievementUi();
}

void vqWindowDailyQuest::initQuestUi() {
    m_title.lay(questTitle);
    m_title.lay(isWithoutQuests() ? std::span<const Widget>(withoutServer) : dayClock);
    updateRemainTime();
    m_quests = m_content->add(build<vqLayerDailyQuestWindow>());
    m_quests->initLayer();
}

void vqWindowDailyQuest::initAchievementUi() {
    m_title.lay(achievementTitle);
    m_achievements = m_content->add(build<vqLayerAchievementWindow>());
    m_achievements->initLayer();
}

void vqWindowDailyQuest::update(float) {
    if (m_tab == Quests)
        updateRemainTime();
    if (std::exchange(m_drawnChanges, g_news.questChanges) == g_news.questChanges)
        return;
    if (m_tab == Quests)
        updateQuestList();
    else
        m_achievements->updateLayer();
}

void vqWindowDailyQuest::updateQuestList() {
    m_drawnChanges = g_news.questChanges;
    if (m_quests)
        m_quests->updateLayer();
}

void vqWindowDailyQuest::updateRemainTime() {
    m_title.setText(Time, vqStringManager::the().format("msg_192", getRemainDailyQuestTimeString()));
    for (const int part : {Plate, Clock})
        m_title.show(part, vqTimeActionManager::the().remainDailyQuestTime >= 0); // a server told it
}

void vqWindowDailyQuest::updateNewMark() {
    m_tabs.show(FirstMark + int(Quests), player().isCanReceiveDailyQuest());
    m_tabs.show(FirstMark + int(Achievements), player().isExistCanReceiveRewardAchievement());
}

void vqWindowDailyQuest::askToChange(int slot) {
    const auto agreed = [this, slot, day = g_news.day] {
        if (day == g_news.day) // else another quest stands there since the question came
            showVideo(slot);
    };
    ask(*this, textOf("msg_264"), agreed, {.title = "msg_alert", .choice = yesOrNo, .over = this});
}

void vqWindowDailyQuest::showVideo(int slot) {
    m_video.show(*this, {.place = ad::QuestChange}, [slot](bool earned) {
        if (earned)
            doChangeReward(slot);
    });
}

// The slot changes with the server's answer.
void vqWindowDailyQuest::doChangeReward(int slot) {
    const int old = player().dailyQuestProgress.at(size_t(slot)).dailyQuestIndex;
    const int drawn = vqGameDataDailyQuestManager::the().getRandomQuestIndex(slot + 1, {&old, 1}, true);
    vqNetwork::the().connect(net::Request::Quests,
                             net::action("reset_by_ads").set("new_quest_index", drawn).set("inventory_order", slot),
                             nullptr, true);
}
