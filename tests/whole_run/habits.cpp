/*
 * Plays the game's player by rule: react takes the front screen, finds the first row of a table
 * whose test fits, and runs that row's deed once. goOnUntil repeats this until a condition holds
 * or a limit is passed, and returnToTown is built on it. The deeds keep no state of their own;
 * what was seen, done and played stands in the diary of Hands, so a rare choice is made once and a
 * stage played counts as progress. A deed handles one moment and returns, leaving whatever comes
 * next to the following react.
 */
#include "whole_run/habits.h"
#include "app/solver.h"
#include "engine/state_manager.h"
#include "events/tickets/window_season_ticket.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/popup_window.h"
#include "framework/kit/screen_fade.h"
#include "framework/scenes/layer_loading.h"
#include "framework/scenes/layer_logo.h"
#include "framework/stage_requests.h"
#include "framework/tutorial.h"
#include "gamedata/stages.h"
#include "gamedata/stories.h"
#include "net/login_manager.h"
#include "net/network.h"
#include "platform/desktop/reward_video.h"
#include "platform/desktop/sheet.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/challenge/bonus_popup.h"
#include "puzzle/flow/challenge/challenge_result.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/flow/out_of_moves.h"
#include "puzzle/flow/stage_flow.h"
#include "puzzle/goods/window_buy_item.h"
#include "puzzle/screens/window_lack_move_turn.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/start/game_ui_puzzle_start_popup_cat.h"
#include "puzzle/start/items.h"
#include "puzzle/start/lesson_turn.h"
#include "puzzle/view/layer_puzzle.h"
#include "shop/hearts/hearts_page.h"
#include "shop/offers/window_force_ad_popup.h"
#include "shop/rewards/window_show_reward.h"
#include "story/cinema_mode.h"
#include "story/layer_talk_window.h"
#include "story/windows/layer_story_progress.h"
#include "story/windows/window_chapter_reward.h"
#include "story/windows/window_story.h"
#include "story/windows/window_story_progress_list.h"
#include "support/lessons_arrow.h"
#include "town/window_open_object.h"
#include "ui/account/window_confirm_terms.h"
#include "ui/account/window_select_login.h"
#include "ui/game_ui_main.h"
#include "whole_run/spending.h"

namespace whole_run {
using namespace canvas;
using framework::answer::Right;

namespace {
constexpr int secondsForHearts = 3 * 3600;

// The results serve as picture names, and look takes one picture per name: numbered("stage", 40)
// gives "stage-40".
std::string numbered(const char* name, int number) { return name + ("-" + std::to_string(number)); }
bool isIn(std::string_view scene) { return vqStateManager::the().getCurrentState() == scene; }
// Asking also records the deed, so this belongs last in a condition; put earlier, it would use up
// the one chance while another test still fails.
bool isFirstTime(Hands& he, const char* deed) { return he.diary.done.insert(deed).second; }

void getStarted(Hands& he) {
    if (inFront<vqWindowConfirmTerms>()) {
        he.lookAtFront();
        // press waits until its button is enabled, so the second may become usable only after the
        // first was pressed.
        he.press(0);
        he.press(1);
    } else if (inFront<vqWindowSelectLogin>()) {
        he.lookAtFront();
        he.press(net::GuestLogin);
    } else if (inFront<vqPopupWindow>()) {
        he.lookAtFront();
        he.press(Right);
    } else {
        const bool isLogo = find<vqLayerLogo>(canvas::app::scene());
        he.look(front() ? nameOf(front()) + "-start" : isLogo ? "logo" : "title", 30);
        he.tapAnywhere();
    }
}

void listenToStory(Hands& he) {
    // The picture needs a talk window, but the tap below comes either way, so scenes without talk
    // move on too.
    if (inFront<vqLayerTalkWindow>())
        he.look(numbered("story", g_storyRequests.cinema.value), 90);
    he.tapAnywhere();
}

void followTownLesson(Hands& he) {
    he.look(numbered("lesson", vqTutorial::the().getCurrentTutorialIndex()));
    // Searched from the scene's root, not from front(), as the arrow need not belong to the front
    // screen.
    const Node* arrow = findBelow(canvas::app::scene(), isLessonsArrow);
    if (!arrow || inFront<vqLayerTalkWindow>())
        return he.tapAnywhere();
    // This taps a bare point through the pilot, without the pause that Hands::tap brings, so one
    // follows.
    he.pilot.tap(belowArrow(*arrow));
    he.pause();
}

void startStage(Hands& he) {
    const int stage = player().currentStage;
    const bool isChallenge = vqGame::the().challenge().run.isOn();
    const bool isTaught = find<prestage::LessonTurn>(front());
    if (!isChallenge &&
        !vqGameDataStageManager::the().getCommonGameDataByIndex(stage)) { // the farewell after the last one
        he.look("before_stage-none_left");
        return he.back();
    }
    // Rounding down keeps the pictures few: stage 60 gives "before_stage-50". A stage with a
    // lesson keeps its exact number.
    he.look(isChallenge        ? "before_stage-challenge"
            : isIn("st_stage") ? "before_stage-again"
                               : numbered("before_stage", isTaught ? stage : stage / 25 * 25));
    if (!isChallenge && he.isOutOfHearts)
        return he.back();
    // When something was bought the turn ends here, and a later react meets the popup afresh.
    if (!isChallenge && he.isNewcomer && buyLackingItem(he))
        return;
    he.letItOpen();
    // Outside lessons, items are spent only on a stage that has been retried, and not in a
    // challenge.
    const bool needsHelp = !isChallenge && player().getStageRetryCount(stage) > 0;
    // In a lesson the item that opens on this very stage is chosen, owned or not; otherwise each
    // owned one is, if help is needed. Items already chosen are passed over.
    for (const prestage::Item& item : prestage::items)
        if (item.isOpenOn(stage) && !item.isChosen() && (isTaught ? item.opensAt == stage : needsHelp && item.owned()))
            he.tryButton(item.button(prestage::FirstItem));
    he.tryButton(prestage::Start);
}

void playStage(Hands& he) {
    const puzzle::StageFlow& flow = *vqLayerPuzzle::the().flow();
    if (!flow.verdict().isOpen()) { // a tap leaves a stage that has paid for a loss
        he.look("stage-paid_for_loss");
        return he.tapAnywhere();
    }
    // A copy, because the lines after the solver still read it, whatever has become of the board
    // by then.
    const puzzle::Stage stage = vqLayerPuzzle::the().board().stage;
    // Handed to the solver as a callback. Stage 47 is filed as "stage-40", with no steps waited,
    // so the picture itself doesn't move the game on.
    const auto look = [&] {
        if (he.isNewcomer && !vqTutorial::isRunning())
            useHammer(he);
        if (vqTutorial::isRunning())
            he.look(numbered("lesson", vqTutorial::the().getCurrentTutorialIndex()));
        else
            he.look(stage.isChallenge ? "stage-challenge" : numbered("stage", stage.index / 10 * 10), 0);
    };
    // goOnUntil watches this number: a change resets its count of fruitless tries.
    ++he.diary.games;
    const ::app::Solved solved = ::app::solve(he.pilot, look, he.sight);
    expect(solved != ::app::Solved::Stuck, "a verdict in stage " + std::to_string(stage.index));
    if (solved == ::app::Solved::Cleared && !stage.isChallenge)
        he.look("stage_clear", 60);
}

void takeResult(Hands& he) {
    using puzzle::ResultScreen;
    // Stages 2, 6 and 10 leave remainder 2, so there Next is not pressed; on stage 7 it is, if
    // there is no button to the town.
    const bool isInAHurry = player().currentStage % 4 != 2; // else he watches the firework
    if (findButton(ResultScreen::Double) || findButton(ResultScreen::ToTown))
        he.look("stage_result", 90);
    // The first-time test stands last, so the deed is recorded only when the button is there and
    // the stage is past 1005.
    if (findButton(ResultScreen::Double) && player().currentStage > 1005 && isFirstTime(he, "double coins"))
        he.press(ResultScreen::Double);
    else if (!he.tryButton(ResultScreen::ToTown) && !(isInAHurry && he.tryButton(ResultScreen::Next)))
        he.pause();
}

void decideOnMoreMoves(Hands& he) {
    constexpr int buy = 100, coinsToKeep = 4000;
    he.lookAtFront();
    if (he.isNewcomer)
        return buyMoves(he);
    const int price = puzzle::priceOfMoves(vqGame::the().stageRequests().buyMoveTurnCount);
    // With a price of 900 he needs 4900 coins. Too few coins end the test before the deed is
    // recorded, so a later, richer moment can still use it.
    if (vqSave::the().getAsset(vqGameResourceData::Coin) < price + coinsToKeep || !isFirstTime(he, "more moves"))
        return he.back();
    he.pilot.steps(120); // a sale takes its time
    he.press(buy);
}

void chooseStory(Hands& he) {
    using Card = vqLayerStoryProgress;
    const int chapter = player().getCurrentProgressChapter();
    // Read before the picture is taken, since it decides the name; claiming goes before choosing a
    // card.
    const bool canClaim = findButton(vqWindowStoryProgressList::Claim);
    he.look(canClaim ? "stories-chapter_done" : numbered("stories", chapter));
    he.pilot.steps(30);
    if (he.tryButton(vqWindowStoryProgressList::Claim))
        return;
    // A card that fits is no video, not yet completed and can be completed now. With none, he goes
    // back.
    Card* card = find<Card>(front(), [](Card& one) {
        return one.getStoryIndex() != Card::videoCard && !one.isCompleted() && one.isCanComplete();
    });
    card ? he.tap(card, "a story") : he.back();
}

void waitForHearts(Hands& he) {
    he.lookAtFront();
    if (he.isNewcomer && !player().isCanStartPuzzle())
        return findHearts(he);
    // Close the window first, then look again: if he can already play, no time needs to pass.
    he.back();
    if (!player().isCanStartPuzzle()) {
        // Moves the clock on by 10800 seconds; the wait after it gives the game pauses in which to
        // grant the hearts.
        he.beAway(secondsForHearts);
        he.waitUntil([] { return player().isCanStartPuzzle(); }, "new hearts");
    }
}

void takeReward(Hands& he) {
    if (isIn("st_stage"))
        he.diary.done.insert("event");
    he.lookAtFront();
    he.tapAnywhere();
}

void wakeTown(Hands& he) { // its controls hide after ten seconds without a touch
    // The two drags go 150 one way and 150 the other, so together they cancel out.
    const Vec2 middle = canvas::app::window() * 0.5f, way{150, 0};
    he.pilot.drag(middle, middle + way, 4);
    he.pilot.drag(middle, middle - way, 4);
    he.pause();
}

// The button is a template argument, so that each use is a plain function whose address fits the
// table. If the button isn't there yet, time passes and the next react tries again.
template<int button> void lookAndPress(Hands& he) {
    he.lookAtFront();
    if (!he.tryButton(button))
        he.pause();
}

template<int steps> void watch(Hands& he) {
    he.look(nameOf(front()), steps);
    he.pause();
}

void close(Hands& he) {
    he.lookAtFront();
    he.back();
}

// A null screen gives false, so no row that tests a type fits when nothing is in front. Derived
// classes fit too, which makes the order of rows matter.
template<class T> bool is(Node* screen) { return dynamic_cast<T*>(screen); }

constexpr int ok = 100, watchVideo = 1000;
// Keep special rows above general ones: vqBackbuttonAction stands near the end so that windows
// with a deed of their own are met first. Rows that test the scene or a mode ignore the screen's
// type and hide whatever is below them while they hold.
constexpr struct { // the first that fits
    bool (*fits)(Node* screen);
    void (*act)(Hands&);
} habits[] = {
    {is<platform::RewardVideo>, watch<120>},
    {is<platform::Sheet>, close},
    {[](Node*) { return isIn("st_loading"); }, getStarted},
    {is<vqWindowOpenObject>, lookAndPress<ok>},
    {[](Node*) { return isCinemaSceneMode(); }, listenToStory},
    {is<vqLayerLoading>, watch<0>},
    {is<vqLayerScreenFade>, [](Hands& he) { he.pause(); }},
    {[](Node*) { return vqTutorial::isRunning() && isIn("st_game"); }, followTownLesson},
    {is<vqGameUiPuzzleStartPopup>, startStage},
    {is<vqGameUiPuzzleStartPopupCat>, lookAndPress<vqGameUiPuzzleStartPopupCat::Video>},
    {is<vqLayerPuzzle>, playStage},
    {is<puzzle::ResultScreen>, takeResult},
    {is<vqWindowLackMoveTurn>, decideOnMoreMoves},
    {is<puzzle::WindowBuyItem>, lookAndPress<puzzle::WindowBuyItem::Few>},
    {is<puzzle::BonusPopup>, lookAndPress<puzzle::BonusPopup::Take>},
    {is<puzzle::ChallengeResult>, lookAndPress<puzzle::ChallengeResult::Main>},
    {is<vqWindowStory>, chooseStory},
    {is<vqWindowChapterReward>, [](Hands& he) { he.look("chapter_reward", 180), he.back(); }},
    {is<vqWindowShowReward>, takeReward},
    {is<vqWindowSeasonTicketPromotion>, lookAndPress<ok>},
    {is<vqWindowForceAdPopup>, lookAndPress<watchVideo>},
    {[](Node* screen) { return find<shop::HeartsPage>(screen) != nullptr; }, waitForHearts},
    {is<vqBackbuttonAction>, close},
    {[](Node* screen) { return !screen && isIn("st_game"); }, wakeTown},
};
}

void react(Hands& he) {
    Node* screen = front();
    const auto habit = std::ranges::find_if(habits, [&](const auto& one) { return one.fits(screen); });
    habit == std::end(habits) ? he.pause() : habit->act(he);
}

void goOnUntil(Hands& he, const std::function<bool()>& isSo, const std::string& what) {
    constexpr int mostTries = 1500, mostGames = 60; // a long story takes some hundred taps
    const int gamesBefore = he.diary.games;
    // tries counts reactions in a row without a new stage. If the count of games goes from 5 to 6,
    // exchange returns 5, the two differ, and tries falls to 0. Without this, a long run of stages
    // would use up the limit meant for standing still; mostGames bounds that run instead.
    for (int tries = 0, games = gamesBefore; !isSo(); react(he)) {
        tries = std::exchange(games, he.diary.games) == he.diary.games ? tries + 1 : 0;
        expect(tries < mostTries && games - gamesBefore < mostGames && !he.pilot.ended(), what);
    }
}

void returnToTown(Hands& he) {
    constexpr int calmLooks = 3; // some windows take a moment to come
    int calm = 0;
    // The condition acts as well as tests: it counts calm looks, with a react between one and the
    // next. Free, free, busy, free counts 1, 2, 0, 1, so a window that comes late starts the count
    // again.
    goOnUntil(
        he,
        [&] {
            const bool isFree = inFront<vqGameUiMain>() && !vqTutorial::isRunning() && !isCinemaSceneMode() &&
                                !vqNetwork::the().isWaiting() && !vqGame::the().challenge().run.isOn();
            // Done at the start of a calm spell only, so the controls show before the caller uses
            // them.
            if (isFree && calm == 0)
                wakeTown(he);
            return (calm = isFree ? calm + 1 : 0) == calmLooks;
        },
        "a way back to the town");
}

bool isStoryDue() {
    const vqGameProgressData& he = player();
    const int chapter = he.getCurrentProgressChapter();
    const auto isAffordable = [](int story) {
        return vqSave::the().isCanUseAsset(vqGameDataStoryManager::the().getCommonGameDataByIndex(story)->requireStar);
    };
    // The first part holds for a chapter that is cleared by one query but not yet by the other. An
    // empty list of open stories makes the second part false.
    return (he.isClearedChapterByIndex(chapter) && !he.isClearedChapter(chapter)) ||
           std::ranges::any_of(he.getCurrentOpenedStoryIndexList(), isAffordable);
}
}
