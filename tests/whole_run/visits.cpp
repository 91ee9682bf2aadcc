/*
 * Plays one start as a newcomer who comes, looks around the town, plays a few games and leaves.
 * visit notes his belongings on arrival and departure, and once the lessons are over it lets
 * lookAround go through gifts, shop, quests and events. After the visit, nextVisit works out when
 * he returns, and that becomes the clock of the next start. The diary ties the visits together:
 * its count of starts names the pictures, chooses the visits with a break, and sets how late he
 * comes.
 */
#include "whole_run/visits.h"
#include "canvas/app.h"
#include "engine/state_manager.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "gamedata/quests.h"
#include "gamedata/stages.h"
#include "net/server_news.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/fortune/fortune.h"
#include "ui/game_ui_main.h"
#include "whole_run/errands.h"
#include "whole_run/habits.h"
#include "whole_run/spending.h"
#include <iomanip>
#include <iostream>

namespace whole_run {
namespace {
using Main = vqGameUiMain;
// Below afterLessons he neither looks around nor claims rewards. outfitsFrom is compared with >,
// so he first buys an outfit at 1014.
constexpr int sight = 4, gamesAVisit = 7, afterLessons = 1005, outfitsFrom = 1013;
constexpr int64_t hourMs = 3600 * 1000, dayMs = 24 * hourMs;
// Counted in milliseconds from midnight UTC, so they can be added to a midnight directly.
constexpr int64_t morning = 8 * hourMs, evening = 20 * hourMs;

// The time shown is the game's clock, not that of the machine's user. Hours left are cut off, not
// rounded: 7100 seconds print as 1 h.
void tellBelongings(const Hands& he, const char* deed) {
    const std::time_t now = canvas::app::nowMs() / 1000;
    std::cout << std::put_time(std::gmtime(&now), "%a %d %b %H:%M") << " he " << deed << " before stage "
              << player().currentStage << ", after " << he.diary.games << " games, with "
              << vqSave::the().getAsset().makeJsonValue().dump() << ", a streak of " << player().winningStreakCount
              << ", " << player().getClearedDailyQuestCount() << " quests done, " << g_news.giftSize << " gifts";
    for (const vqGameEventData& event : player().getGameEventDataList())
        std::cout << ", " << event.getGameDataEvent()->type << " for " << int(event.expireSeconds / 3600) << " h";
    std::cout << std::endl;
}

// A season's first visit begins a run and breaks it off, the next one ends it, and later ones try again for a video.
void playChallenge(Hands& he) {
    // A begun run is asked about first, so that it is ended before anything new starts. The insert
    // both tests and records the season: it succeeds once. For season 4 the first visit inserts it
    // and begins, the second finds the begun run, and the third fails to insert and tries again.
    const framework::Challenge& challenge = vqGame::the().challenge();
    if (challenge.run.waiting() == framework::ChallengeRun::BegunRun)
        runErrand(he, "challenge");
    else if (const int season = player().getGameEventData(framework::Challenge::event).season;
             he.diary.done.insert("season " + std::to_string(season)).second)
        runErrand(he, "challenge_begun");
    else
        tryChallengeAgain(he);
}

void lookAround(Hands& he, bool isOffline) {
    const std::string visit = "-visit" + std::to_string(he.diary.starts);
    // The button must be within reach in the town, so each call ends there and the next can begin.
    const auto open = [&](const std::string& name, int button) {
        he.errand = name;
        he.press(button);
        he.look(name + visit, 60);
        // On starts 3, 6, 9 and so on he leaves the game for two hours while the shop is open, and
        // must find his way back to the town.
        if (name == "shop" && he.diary.starts % 3 == 0) // he closes the lid in front of it
            he.beAway(2 * 3600);
        returnToTown(he);
    };
    const auto run = [&](const char* errand) {
        runErrand(he, errand);
        returnToTown(he);
    };
    if (!isOffline && g_news.giftSize > 0)
        run("gift");
    if (!shop::hasDrawnToday())
        run("fortune");
    open("shop", Main::Shop);
    if (player().currentStage > outfitsFrom)
        buyCheapestOutfit(he);
    returnToTown(he);
    open("quests", Main::DailyQuest);
    claimWhatIsDue(he);
    // Rents, cells, events and the challenge are left out without a server.
    if (isOffline)
        return;
    collectRents(he);
    returnToTown(he);
    useCells(he);
    returnToTown(he);
    // The list is fetched anew in each pass, so a change while a window is open does not leave an
    // old size or entry in use. The place in the list also gives the button: entry 2 belongs to
    // FirstEvent + 2.
    for (size_t i = 0; i < player().getGameEventDataList().size(); ++i)
        open(player().getGameEventDataList()[i].getGameDataEvent()->type, Main::FirstEvent + int(i));
    if (player().getGameEventData(framework::Challenge::event).isRunning())
        playChallenge(he);
    returnToTown(he);
}
}

void visit(Hands& he, bool isOffline) {
    const std::string number = std::to_string(he.diary.starts);
    // A copy, because the diary's own set grows during the visit and the two are compared at the
    // end.
    const std::set<std::string> known = he.diary.seen;
    he.sight = sight;
    he.isNewcomer = true;
    he.errand = "start-visit" + number;
    goOnUntil(
        he, [] { return vqStateManager::the().getCurrentState() == "st_game"; }, "the town");
    returnToTown(he);
    tellBelongings(he, "comes");
    he.look("town-visit" + number);
    if (player().currentStage >= afterLessons)
        lookAround(he, isOffline);
    // Counts the diary's games, not rounds: from 20 he goes on until 27, and a round that adds no
    // game is free.
    for (const int before = he.diary.games; he.diary.games < before + gamesAVisit;) {
        he.errand = "stage";
        // A story that is due goes first, even without hearts or after the last stage. Only when
        // there is none can lacking hearts or stages end the visit.
        const bool goesToStory = isStoryDue();
        const bool hasStage = vqGameDataStageManager::the().getCommonGameDataByIndex(player().currentStage);
        if (!goesToStory && (he.isOutOfHearts || !hasStage))
            break;
        he.press(goesToStory ? Main::Story : Main::Puzzle);
        returnToTown(he);
    }
    he.errand = "leaving-visit" + number;
    if (player().currentStage >= afterLessons)
        claimWhatIsDue(he);
    he.look("leaves-visit" + number);
    tellBelongings(he, "goes");
    std::cout << "   new:";
    // Names with "visit" carry the number of the start and would be new each time, so they are
    // left out.
    for (const std::string& screen : he.diary.seen)
        if (!known.contains(screen) && screen.find("visit") == std::string::npos)
            std::cout << " " << screen;
    std::cout << std::endl;
}

// The result is later than nowMs in either case. Leaving at 09:40 on a day whose number since 1970
// is not divisible by 3, he returns at 20:00; after 16:00, or on a third day, at 08:00 the next
// morning. The delay comes on top.
int64_t nextVisit(const Diary& diary, int64_t nowMs) { // each third day only once
    const int64_t midnight = nowMs / dayMs * dayMs;
    const bool comesAgain = nowMs - midnight < evening - 4 * hourMs && nowMs / dayMs % 3 != 0;
    // Between 0 and 89 minutes, and the same for the same start: 1 * 7919 % 90 is 89, so he comes
    // at 21:29 instead of 20:00; start 2 gives 88.
    const int64_t late = diary.starts * 7919 % 90 * 60 * 1000;
    return (comesAgain ? midnight + evening : midnight + dayMs + morning) + late;
}
}
