#include "events/timed/window_game_event_common.h"
#include "canvas/sound.h"
#include "engine/language.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "events/challenge/window_game_event_challenge.h"
#include "events/challenge/window_reward_ranking.h"
#include "events/timed/window_game_event_1.h"
#include "events/timed/window_game_event_go.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "framework/kit/looks.h"
#include "gamedata/quests.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Ribbon = 100 };
constexpr Ink onRibbon{{255, 255, 255}, {151, 73, 10}, 3}, onStart{{255, 255, 255}, {18, 92, 134}, 3};

constexpr float commonScale = 1.3f; // as large as the other windows
constexpr auto common = table(board("ui/Board_R", 844, 662), slice("ui/Board_Q", 860, 678).at(422, 329).z(-1),
                              picture("ui/Title_B.png").at(422, 602).as(Ribbon), closeButton(Close::Small, 791, 607));

constexpr Vec2 middle{725, 520}; // of the challenge's board
constexpr auto challengeSeason =
    table(board("ui/Board_king_table_117.02", 1450, 1040),
          slice("ui/Board_collection_56.2", 1380, 830).at(middle.x, middle.y - 74).z(2),
          picture("ui/Title_N_D.png").at(middle.x + 8, middle.y + 407).scale(1.538f).z(3),
          picture("ui/Board_hottime_01.png").at(middle.x - 383, middle.y - 74).z(3),
          label("msg_245", 72, {{255, 255, 255}, {72, 48, 143}, 4}).at(middle.x + 8, middle.y + 430).fit(760).z(5));
constexpr auto challengeResult = table(board("ui/Board_stagestart_112.168.04.png").z(600));
}

vqWindowCommon* vqWindowGameEventCommon::makeGameEventWindow(Node* parent, int z, int event) {
    const vqGameEventData& record = player().getGameEventData(event);
    const vqGameDataEvent* row = record.getGameDataEvent();
    if (!row)
        return nullptr;
    if (row->type == "lucky_eye")
        return vqWindowGameEvent_1::make(parent, z, event);
    if (row->type == "event_go_1")
        return vqWindowGameEvent_Go::make(parent, z, event);
    const bool isResult = row->type == "event_challenge_1_r";
    if (isResult && !record.isGotReward)
        return makeAs<vqWindowRewardRanking>(parent, z, event);
    if (isResult || row->type == "event_challenge_1")
        return vqWindowGameEvent_Challenge::make(parent, z, event);
    return nullptr;
}

vqWindowGameEventCommon::~vqWindowGameEventCommon() {
    if (vqGame* game = vqGame::ifAny(); game && m_tune != 0) {
        game->stopSound(m_tune);
        music::hush(0);
    }
    showNextTownPopup(); // after the popup before the stage, if it leads there
}

void vqWindowGameEventCommon::playTune(const std::string& sound, float seconds) {
    m_tune = vqGame::the().playSound(sound, "mp3");
    if (m_tune != 0)
        music::hush(seconds);
}

void vqWindowGameEventCommon::initEvent(int event) {
    m_event = event;
    updateEachStep();
}

const vqGameDataEvent* vqWindowGameEventCommon::gameDataEvent() const {
    return vqGameDataEventManager::the().getCommonGameDataByIndex(m_event);
}

void vqWindowGameEventCommon::update(float) {
    if (m_leadsIntoStage)
        closeWindow();
}

void vqWindowGameEventCommon::clicked(int number) {
    vqLogger::the().log(vqLogger::Debug, "vqWindowGameEventCommon::menuCallback click=%d", number);
    clickEventButton(number);
    if (number == Start)
        clickStartButton();
}

void vqWindowGameEventCommon::initCommonUi() {
    lay(common);
    board()->setScale(commonScale * getGameUiScale());
    if (const vqGameDataEvent* row = gameDataEvent()) {
        widgets.add(label(row->titleId.c_str(), 48, onRibbon).at(380, 59).fit(540).z(2).in(Ribbon));
        widgets.add(
            label(row->descId.c_str(), engine::traitsOf().isDense ? 26 : 30).at(422, 514).wrap(690).fit(690, 76));
    }
    Ptr<Node> face = makeScale9Button("ui/Btn_ok_orine");
    if (!face)
        return;
    face->setSize({280, 100});
    widgets.addButton(place(Start).at(422, 12), face);
    widgets.add(label("button_normal_33", 50, onStart).at(140, 54).fit(230).in(Start));
}

void vqWindowGameEventCommon::initChallengeUi() { lay(challengeSeason); }
void vqWindowGameEventCommon::initChallengeRankUi() { lay(challengeResult); }
