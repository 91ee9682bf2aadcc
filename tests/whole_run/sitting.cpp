/*
 * Plays one start of the game and records in the diary how it ended. playSitting sets up the game,
 * the pilot, the hands and perhaps a failing server, then lets either visit or Sitting play.
 * Sitting alternates between errands in the town and the next story or stage, until the goal or a
 * closing stage is reached. A Failure thrown on the way ends the sitting before the diary is
 * written, so the file gets its new stage, clock and belongings only after success.
 */
#include "whole_run/sitting.h"
#include "app/command_line.h"
#include "app/running_game.h"
#include "engine/settings.h"
#include "engine/state_manager.h"
#include "gamedata/stages.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "ui/game_ui_main.h"
#include "whole_run/errands.h"
#include "whole_run/habits.h"
#include "whole_run/visits.h"
#include <iostream>

namespace whole_run {
namespace {
// A sitting ends when it reaches one of these from below. Begun at 1005 it does not end at once,
// since 1005 < 1005 is false, but goes on until the current stage is 1011 or more.
constexpr int closesBefore[] = {1005, 1011, 1018, 1030, 1041, 1052, 1053, 1066, 1080, 1092, 1110, 1130}; // stages

// It keeps references to the plan and the hands, so both must outlive it. The count of rounds
// begins anew with each sitting.
class Sitting {
public:
    Sitting(const Plan& plan, Hands& hands)
        : m_plan(plan)
        , he(hands) {}

    void play() {
        he.errand = "start";
        goOnUntil(
            he, [] { return vqStateManager::the().getCurrentState() == "st_game"; }, "the town");
        // This must come before the first errand, because playing changes the very belongings that
        // are compared.
        findEverythingAgain();
        returnToTown(he);
        const int firstStage = player().currentStage;
        do {
            // Errands come before the question of the goal, since finish demands that those which
            // apply are done.
            doErrands();
            if (isAtGoal())
                return finish();
            he.errand = "stage";
            he.press(isStoryDue() ? vqGameUiMain::Story : vqGameUiMain::Puzzle);
            returnToTown(he);
            // A round without progress counts too, so a player stuck at one stage fails at the
            // hundredth round and does not loop for ever.
            expect(++m_rounds < 100, "that he gets on");
        } while (
            std::ranges::none_of(closesBefore, [=](int at) { return firstStage < at && at <= player().currentStage; }));
    }

private:
    // Goes by what the diary holds: things that are new since then are ignored, and a diary
    // without belongings passes. All differences are gathered first, so that one failure names
    // them all.
    void findEverythingAgain() const {
        const canvas::Json now = belongingsOfPlayer();
        std::string lost;
        for (const auto& [what, before] : he.diary.belongings.members())
            if (now[what].dump() != before.dump())
                lost += "\n  " + what + ": " + before.dump() + ", but now " + now[what].dump();
        expect(lost.empty(), "to find again:" + lost);
    }

    // doErrands and finish share this test, so an offline player is never asked for an errand that
    // needs the server.
    bool applies(const Errand& errand) const {
        return errand.fromStage <= player().currentStage && !(m_plan.isOffline && errand.needs == Errand::Server);
    }

    // An errand that is not possible yet is passed over and tried again in a later round. It
    // counts as done only after he is back in the town, so one that fails half way is not marked.
    void doErrands() {
        for (const Errand& errand : errands())
            if (applies(errand) && !he.diary.done.contains(errand.name) && errand.isPossible()) {
                he.errand = errand.name;
                errand.run(he);
                returnToTown(he);
                he.diary.done.insert(errand.name);
            }
        // At 1010 he claims, at 1011 to 1014 he does not.
        if (!m_plan.isOffline && player().currentStage % 5 == 0)
            claimWhatIsDue(he);
    }

    bool isAtGoal() const {
        if (m_plan.endsWithFirstChapter)
            return player().isClearedChapter(firstChapter);
        // Having no further stage is not enough, for a story may still be due after the last one.
        return !vqGameDataStageManager::the().getCommonGameDataByIndex(player().currentStage) && !isStoryDue();
    }

    void finish() {
        // If a check below fails, the diary is not written, so this mark does not last.
        he.diary.isFinished = true;
        if (m_plan.endsWithFirstChapter)
            return;
        for (const vqGameDataStory& story : vqGameDataStoryManager::the())
            expect(player().isClearedStory(story.index) && player().isClearedChapter(story.chapterIndex),
                   "story " + std::to_string(story.index) + " and its chapter's reward");
        for (const Errand& errand : errands())
            expect(!applies(errand) || he.diary.done.contains(errand.name), std::string("the errand ") + errand.name);
        for (const char* deed : {"quest", "achievement", "event"})
            expect(m_plan.isOffline || he.diary.done.contains(deed), std::string("the reward of one ") + deed);
        he.look("town-at_the_end");
        he.press(vqGameUiMain::Puzzle);
        he.look("before_stage-none_left");
        he.back();
        he.press(vqGameUiMain::Story);
        he.look("stories-none_left");
        returnToTown(he);
    }

    const Plan& m_plan;
    Hands& he;
    int m_rounds = 0;
};
}

bool playSitting(const Plan& plan) {
    Diary diary = Diary::read(plan.diaryFile());
    canvas::Options options = canvas::Pilot::headless(plan.window);
    options.package = app::packFolder();
    options.writable = plan.data;
    // Each start gets its own chances, yet the same plan repeats them: seed 1 with starts at 2
    // gives 1002. From here on, starts already counts this sitting.
    options.seed = plan.seed * 1000 + uint64_t(diary.starts++);
    // Taken before startMs moves on to the diary's clock; otherwise the last day would recede with
    // every start.
    const int64_t lastMs = options.startMs + int64_t(plan.days) * 24 * 3600 * 1000;
    options.startMs = std::max(options.startMs, diary.clockMs);
    std::unique_ptr<app::RunningGame> game;
    const auto start = [&] {
        game = std::make_unique<app::RunningGame>(
            net::ServerChoice{.offline = plan.isOffline, .answersAfter = plan.answersAfter});
        engine::settings::set("sign_in", "ask"); // as a player is; scripts refuse unasked
        return game->firstScene();
    };
    std::optional<FailingServer> server; // it hears what the game sends last
    canvas::Pilot pilot(start, options);
    Hands he(pilot, diary, plan.pictures);
    if (plan.server != FailingServer::Fine) // no errand can be done against nonsense, and no login
        server.emplace(plan.server, options.seed).isSpared = [&] {
            // The name of the errand steers the server here: nonsense is sent only during "stage".
            // That is why "end" is set further down before he goes away and returns. For another
            // mood this is false throughout.
            return plan.server == FailingServer::Nonsense && he.errand != "stage";
        };
    try {
        plan.days ? visit(he, plan.isOffline) : Sitting(plan, he).play();
        if (plan.server == FailingServer::Nonsense) { // what was garbled is missing until the game asks again
            he.errand = "end";
            he.beAway(0);
        }
    } catch (const Failure& failure) {
        std::cout << "Before stage " << player().currentStage << ", at \"" << he.errand << "\", with "
                  << nameOf(front()) << " in front, the player " << failure.what() << std::endl;
        pilot.shot(plan.data + "/failure.png");
        return false;
    }
    diary.stage = player().currentStage;
    diary.clockMs = canvas::app::nowMs();
    // The clock jumps to the next visit, where the next start begins. With three days, the diary
    // is finished once that visit falls 72 hours or more after the first start time.
    if (plan.days) {
        diary.clockMs = nextVisit(diary, diary.clockMs);
        diary.isFinished = diary.clockMs >= lastMs;
    }
    diary.belongings = belongingsOfPlayer();
    diary.write(plan.diaryFile());
    return true;
}
}
