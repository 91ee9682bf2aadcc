// Tours the whole game with our own server, and tells for each screen whether it keeps the limits of speed.
//   bench-tour [--tours N] [--shots FOLDER] [--slow] [WORD...]
// With words, only the stops whose name has one of them: "newcomer", "town", "window", "window shop", "story", "film",
// "stage", "challenge run", "battle stage". Logos and title lie on every way. The exit code says whether all limits are
// met.
// --slow tells when each slow frame was, as `perf record -k monotonic` and `perf report --time` count.
#include "app/command_line.h"
#include "app/running_game.h"
#include "app/solver.h"
#include "battle/stage/game_ui_item_spawn_unit.h"
#include "battle/stage/layer_unit_spawn.h"
#include "battle/stage/stage_progress_defense.h"
#include "battle/stage/window_select_spawn_unit.h"
#include "collection/window_character_book.h"
#include "devtools/battle_start.h"
#include "devtools/server_player.h"
#include "engine/state_manager.h"
#include "frame_meter.h"
#include "framework/app_end.h"
#include "framework/challenge.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/kit/screen_fade.h"
#include "framework/scenes/layer_loading.h"
#include "framework/scenes/layer_logo.h"
#include "framework/scenes/leaving_title.h"
#include "framework/scenes/state_game.h"
#include "framework/tutorial.h"
#include "gamedata/town.h"
#include "gamedata/units.h"
#include "maps/game_map_stage.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/board/board.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/start/sheet.h"
#include "puzzle/view/layer_puzzle.h"
#include "script/game_script_manager.h"
#include "story/cinema_mode.h"
#include "story/layer_play_video.h"
#include "story/window_show_stage_prologue_webtoon.h"
#include "town/game_map.h"
#include "ui/account/window_confirm_terms.h"
#include "ui/account/window_select_login.h"
#include <filesystem>
#include <malloc.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace canvas;

namespace limit {
// 700 ms of the page's second are its prescribed stay, which leaves 300 ms for the loading itself
// to overrun it.
constexpr double titleToTown = 1000, loadingPage = 700 + 300; // a page must stay for 700 ms
constexpr double firstBook = 300, startOfFilm = 300;
constexpr long residentMb = 450;
}

namespace {
// Ordered from good to bad: main takes the greater of two codes as the worse outcome.
enum Outcome { Well, Missed, Lost }; // exit codes
// Time is counted in steps, 60 to the second. lastStage is both how far the old player is set and
// the last stage that is toured.
constexpr int second = 60, lastStage = 1100, firstStory = 10001;
constexpr Vec2 middle{640, 360};

struct Wishes {
    int tours = 0;
    bool tellsSlowFrames = false;
    std::string shots;
    std::vector<std::string> words;

    // Any part of a name will do: "stage" finds "stage 1010" and "battle stage" alike. Without
    // words every stop is wanted.
    bool wants(const std::string& stop) const {
        return words.empty() || std::ranges::any_of(words, [&](auto& word) { return stop.find(word) != stop.npos; });
    }
};

// Looks at the node itself, then depth first through its children in their order, and returns the
// first match. Derived types match too. The default is evaluated at each call, so it is always the
// present scene. The pointer doesn't own the node, which must not be null on the way in.
template<class T> T* find(Node* in = canvas::app::scene()) {
    if (auto* it = dynamic_cast<T*>(in))
        return it;
    for (const Ptr<Node>& child : in->children())
        if (T* it = find<T>(child.get()))
            return it;
    return nullptr;
}

bool isIn(const char* state) { return vqStateManager::the().getCurrentState() == state; }
bool isInTown() { return isIn("st_game"); }
vqGameMap& town() { return *vqGame::the().getCurrentGameMap(); }

// The logos, the film, a fade or a dialog can all lie over the title while the state is the same.
// The wait for the town counts only once none of them is there.
bool isTitleAlone() {
    return !find<vqLayerLogo>() && !find<vqLayerPlayVideo>() && !find<vqLayerScreenFade>() && !find<framework::Modal>();
}

// Tells which page the player is waiting at, if any. A page without a name means that nothing is
// loading, and the callers test just that.
FrameMeter::Page loadingPage() {
    const auto* title = framework::LeavingTitle::ifAny();
    // The title's time goes on after the state has changed, for as long as the leaving title still
    // covers the screen. It is asked first, so it wins over the ordinary loading page.
    if (isIn("st_loading") ? isTitleAlone() : title && title->isCovering())
        return {"title to town", limit::titleToTown};
    if (const vqLayerLoading* page = vqLayerLoading::ifAny(); page && page->isCovering())
        return {isInTown() ? "back to the town" : "into the stage", limit::loadingPage};
    return {};
}

// A film's first frame and that of the book's first opening.
struct OwnLimit {
    // Both remember the frame before. hadFilm follows the film in both directions, so each film
    // that appears gets its limit once. hadBook is never cleared, so only the first opening gets
    // one.
    bool hadFilm = false, hadBook = false;
    double operator()() {
        const bool hasFilm = find<vqLayerPlayVideo>();
        if (!std::exchange(hadFilm, hasFilm) && hasFilm)
            return limit::startOfFilm;
        // Zero means that this frame has no limit of its own. When a film appears in the same
        // frame, the book is looked for in the next one.
        return !hadBook && (hadBook = find<vqWindowCharacterBook>()) ? limit::firstBook : 0;
    }
};

// The game with its own server.
struct Run {
    // Must stay before the pilot: members are made in this order, and the pilot's function assigns
    // the game. It also makes the pilot go first at the end.
    std::unique_ptr<::app::RunningGame> game;
    Pilot pilot;
    explicit Run(const Options& options)
        : pilot([this] { return game = std::make_unique<::app::RunningGame>(net::ServerChoice{}), game->firstScene(); },
                options) {
        if (pilot.ended())
            std::exit(Lost);
    }
};

// Somebody who has seen everything, so that the town is as full as it gets.
int makePlayer(Options options) {
    // The options are a copy, so only this run goes without a display.
    options.headless = true;
    Run run(options);
    vqSave& save = vqSave::the();
    vqGame::the().resetGameData();
    // The three requests build on each other and stop at the first that fails. The server's side
    // is set first, then the rest is added to the player in the game.
    if (devtools::ServerPlayer server;
        !server.login() || !server.setStage(lastStage) || !server.setAsset(vqGameResourceData::Heart, 50))
        return Lost;
    player().forceClearStoryTo(-1);
    for (const int person : vqGameDataUnitManager::the().getProfileSelectableUnitIndexList())
        player().setOpenNpc(person, true);
    // Only sets that have data for level 1 can be raised to it.
    for (const int decoSet : vqGameDataDecoManager::the().getUniqueSetIdList())
        if (!vqGameDataDecoManager::the().getGameDataDeco(decoSet, 1, 0).empty())
            player().setDecoLevel(decoSet, 1);
    player().isSeeIntro = player().isCheckedPrivacyPolice = true;
    player().setCompleteTutorial(lesson::OpeningStory, true);
    save.setCurrentLoginType(net::GuestLogin);
    save.saveGame(true);
    // The save may still be on its way to the server. If this process ended before the replies,
    // the tours could start with a half-made player.
    return run.pilot.until([] { return !vqNetwork::the().isWaiting(); }) ? Well : Lost;
}

// Goes through the screens and tells the meter which one is on. It keeps references only, so
// pilot, meter and wishes must outlive it.
class Tour {
public:
    Tour(Pilot& pilot, FrameMeter& meter, const Wishes& wishes)
        : m_pilot(pilot)
        , m_meter(meter)
        , m_wishes(wishes) {}

    // start() runs whatever the words say, since every stop needs the town. Each stop has to end
    // there as well, with nothing lying open, because the next one begins without checking.
    void go() {
        start();
        stop("town by day", [&] { walkTown("at(11, 0)"); });
        stop("town by night", [&] { walkTown("at(20, 30)"); });
        // The stops come from the game's own list, so a window that is added there is toured
        // without a change here.
        for (const auto& [name, open] : framework::ListedWindow::all())
            stop("window " + name, [&] { openWindow(open); });
        stop("film", [&] { watchFilm(); });
        for (const int story : {10002, 10018, 10036})
            stop("story " + std::to_string(story), [&] { watchStory(story); });
        for (const int stage : {1010, 1063, lastStage})
            stop("stage " + std::to_string(stage), [&] { clearStage(stage); });
        stop("challenge run", [&] { runChallenge(); });
        stop("battle stage", [&] { fight(); });
    }

    // The way of a new player, which works only with an empty save. It has no stops to choose
    // from, as each screen leads to the next.
    void firstMinute() {
        screen({.name = "new: logos", .keepsTime = true});
        until([] { return find<vqLayerPlayVideo>(); });
        screen({.name = "new: opening film", .keepsTime = true});
        m_pilot.steps(3 * second);
        look();
        m_pilot.tap(middle);
        screen({.name = "new: terms and login", .keepsTime = true});
        until([] { return find<vqWindowConfirmTerms>(); });
        m_pilot.steps(second);
        for (const int agreement : {1, 0})
            m_pilot.press(agreement);
        until([] { return find<vqWindowSelectLogin>(); });
        m_pilot.steps(second);
        look();
        for (const int button : {int(net::GuestLogin), int(framework::answer::Right)})
            m_pilot.press(button);
        until(isInTown);
        screen({"new: first story"});
        // The story must first be seen to begin. Otherwise the wait for its end would be over at
        // once, before it had started.
        until(isCinemaSceneMode);
        until([] { return !isCinemaSceneMode(); }, [&] { m_pilot.key(backKey); });
        until([] { return !isInTown(); }, [&] { m_pilot.press(prestage::Start); });
        screen({"new: first lesson"});
        play();
        screen({});
    }

private:
    void stop(const std::string& name, const Task& visit) {
        if (!m_wishes.wants(name))
            return;
        screen({name});
        visit();
        // An empty screen closes the measurement, so that what happens between two stops counts
        // for neither.
        screen({});
    }
    void screen(FrameMeter::Screen next) {
        // Copied before next is moved away. The name also serves the pictures' file names and the
        // message when the tour is stuck.
        m_name = next.name;
        m_meter.begin(std::move(next));
    }
    void look() {
        if (!m_wishes.shots.empty())
            m_pilot.shot(m_wishes.shots + "/" + m_name + ".png");
    }
    // Called directly, the work would fall between two frames and the meter would miss it. Many
    // tasks capture locals by reference, so the task must have run by the time this returns.
    void inFrame(Task task) { // as a button's answer is
        canvas::app::post(std::move(task));
        m_pilot.steps(1);
    }
    // Waits in portions of half a second, 30 steps, and nudges after each that was in vain. If
    // done already holds, there is no nudge. After 300 nudges, about 150 seconds of game time, the
    // next failure ends the process as Lost.
    void until(
        const std::function<bool()>& done, const Task& nudge = [] {}) {
        for (int tries = 0; !m_pilot.until(done, second / 2); nudge())
            if (++tries > 300 || m_pilot.ended()) {
                std::fprintf(stderr, "%s: the tour gets no further\n", m_name.c_str());
                look();
                std::exit(Lost);
            }
    }
    // The state changes while the page still covers the screen, so both have to be asked.
    void untilLoaded(const char* state) {
        until([&] { return isIn(state) && !loadingPage().name; });
    }

    void start() {
        screen({.name = "logos", .keepsTime = true});
        until([] { return loadingPage().name; });
        arrive("the town greets");
        screen({});
    }
    void arrive(const std::string& name) {
        screen({.name = name, .keepsTime = true});
        untilLoaded("st_game");
        m_pilot.steps(100);
        look();
        // Greetings can come one after another. The back key is pressed until no dialog is left,
        // so that the next stop finds the town free.
        until([] { return !find<framework::Modal>(); }, [&] { m_pilot.key(backKey); });
    }

    void walkTown(const std::string& time) { // from as far as it can be seen
        inFrame([&] {
            vqGameScriptManager::the().runCommand("Clock.now = " + time);
            // The smallest scale shows the most of the town at once, which makes it the dearest
            // view to draw.
            town().applyScale(town().getMinScale());
            town().centerMap(vqGameMap::standingPlace({98, 66}));
        });
        m_pilot.steps(2 * second);
        look();
        // Each drag has its centre in the middle of the screen: {400, 0} goes from {440, 360} to
        // {840, 360}. Together they add up to zero, so the round ends about where it began.
        for (const Vec2 way : {Vec2{400, 0}, Vec2{0, 250}, Vec2{-400, 0}, Vec2{-400, 0}, Vec2{0, -250}, Vec2{400, 0}})
            m_pilot.drag(middle - way / 2, middle + way / 2, second / 2);
    }

    void openWindow(const framework::ListedWindow::Open& open) {
        Node* holder = town().parent();
        // A window may hang itself below the holder or directly into the scene, so both are
        // listed. The list is a copy, so nodes can leave while it is gone through.
        const auto others = [&] {
            std::vector<Ptr<Node>> all;
            for (const Node* parent : {holder, static_cast<Node*>(canvas::app::scene())})
                all.insert(all.end(), parent->children().begin(), parent->children().end());
            return all;
        };
        const std::vector<Ptr<Node>> before = others();
        inFrame([&] { open(holder); });
        m_pilot.steps(98);
        look();
        // The popups are closed by their manager first. Then whatever wasn't there before the
        // opening leaves too, also windows that the manager doesn't know.
        inFrame([&] {
            vqPopupWindowManager::the().clearAllPopup();
            for (const Ptr<Node>& node : others())
                if (std::ranges::find(before, node) == before.end())
                    node->leave();
        });
        // Ends the measurement before the repairs below, which may include a login and are no part
        // of the window's cost.
        screen({});
        vqGame::the().challenge().run.leave();
        // The old player has cleared stories, so an empty list shows that the game data was reset.
        // Logging in again and the two flags put the player back for the later stops.
        if (player().getClearedStoryIndexList(-1).empty()) { // some samples begin a new game
            devtools::ServerPlayer().login();
            player().isSeeIntro = player().isCheckedPrivacyPolice = true;
        }
        m_pilot.steps(2);
    }

    void watchFilm() { // with which the first story begins
        inFrame([] { story::requestCinema(firstStory, story::Showing::Replay); });
        until([] { return find<vqLayerPlayVideo>(); });
        m_pilot.steps(5 * second);
        look();
        // From here the frames count for the story, so the film's stay apart from them.
        screen({"story after the film"});
        endStory();
    }
    void watchStory(int story) {
        inFrame([=] { story::requestCinema(story, story::Showing::Replay); });
        m_pilot.steps(3 * second);
        look();
        endStory();
    }
    // Leaves the story by the back key, gives what follows a second to open, and closes that in
    // the same way.
    void endStory() {
        until([] { return !isCinemaSceneMode(); }, [&] { m_pilot.key(backKey); });
        m_pilot.steps(second);
        until([] { return !find<framework::Modal>(); }, [&] { m_pilot.key(backKey); });
    }

    void enter(int stage) {
        inFrame([=] { vqGame::the().startStage(stage); });
    }
    void play() { // some moves, and then it is won
        untilLoaded("st_stage");
        int moves = 0;
        ::app::solve(m_pilot, [&] {
            auto& progress = vqLayerPuzzle::the().board().progress;
            // Just once, at the fifth call: the picture shows a board in play, and then the goals
            // are set as reached. Comparing for equality keeps later calls from repeating it.
            if (++moves == 5)
                look(), progress.done = progress.required;
        });
    }
    void clearStage(int stage) {
        enter(stage);
        play();
        screen({"its clear"});
        m_pilot.steps(2 * second);
        // Next is pressed only if there was no ToTown to press. The picture is taken again at
        // every nudge under the same name, so the last one stays.
        until(isInTown, [&] {
            look();
            m_pilot.press(puzzle::ResultScreen::ToTown) || m_pilot.press(puzzle::ResultScreen::Next);
        });
        arrive("the town after it");
    }
    void runChallenge() {
        framework::ChallengeRun& run = vqGame::the().challenge().run;
        run.start(run.Free);
        run.changeStage(1088);
        enter(run.stage());
        play();
        m_pilot.steps(8 * second);
        // The run must be left before the way back, or the town and the stops after it would still
        // be in a challenge.
        run.leave();
        goBack();
    }

    void fight() {
        constexpr int firstBattle = 2, team = 3;
        devtools::hireBattleTeam();
        const auto hired =
            player().getGameProgressDataInventoryUniqueListByDataType(vqGameProgressDataEmployee::Employee);
        // Empties all places first, so that exactly the first three of the hired stand in the
        // team. at() throws if there are fewer.
        player().equippedDefenseUnit.fill(-1);
        for (size_t i = 0; i < team; ++i)
            player().equipUnit(hired.at(i), -1);
        enter(firstBattle);
        untilLoaded("st_stage");
        // A prologue may lie before the choice of units. It is closed at each nudge until the
        // choice is there.
        until([] { return find<vqWindowSelectSpawnUnit>(); },
              [&] { m_pilot.press(vqWindowShowStagePrologueWebtoon::Close); });
        m_pilot.steps(second);
        until([] { return !find<vqWindowSelectSpawnUnit>(); }, [&] { m_pilot.press(vqWindowSelectSpawnUnit::Start); });
        for (int slot = 0; slot < team; ++slot) {
            m_pilot.steps(2 * second);
            vqLayerUnitSpawn& bar = vqLayerUnitSpawn::the();
            const Vec2 tile = battle::deck().getInstallSpawnPos(slot, 5) + Vec2{0, 40};
            // The start is in the bar's own coordinates and the end in the map's, so each is
            // converted to the screen in its own way, and anew for each slot.
            m_pilot.drag(bar.toWorld(bar.getInventoryRect(slot).centre()),
                         battle::stageMap().getScreenPosByMapPos(tile), 10);
        }
        m_pilot.steps(15 * second);
        look();
        goBack();
    }
    void goBack() {
        inFrame([] { vqActionChangeToMainMap::initAction(); });
        arrive("the town after it");
    }

    Pilot& m_pilot;
    FrameMeter& m_meter;
    const Wishes& m_wishes;
    std::string m_name;
};

Wishes understand(std::vector<std::string> words) {
    Wishes wishes;
    // An option that takes a value counts as one only if a word follows it, and ++i then skips
    // that word. What is no option is a word to look for in the stops' names.
    for (size_t i = 0; i < words.size(); ++i)
        if (words[i] == "--tours" && i + 1 < words.size())
            wishes.tours = std::atoi(words[++i].c_str());
        else if (words[i] == "--shots" && i + 1 < words.size())
            wishes.shots = words[++i];
        else if (words[i] == "--slow")
            wishes.tellsSlowFrames = true;
        else
            wishes.words.push_back(words[i]);
    // Also reached by --tours 0 and by something that is no number, as atoi makes that 0. A whole
    // tour is done three times, a chosen part once.
    if (wishes.tours < 1)
        wishes.tours = wishes.words.empty() ? 3 : 1;
    return wishes;
}

int measure(const Options& options, const Wishes& wishes, const std::function<void(Pilot&, FrameMeter&)>& way) {
    // Taken before the game is made, so that the first picture's time includes the whole start.
    const double start = msOn(CLOCK_MONOTONIC);
    Run run(options);
    FrameMeter meter(loadingPage, OwnLimit());
    meter.tellsSlowFrames = wishes.tellsSlowFrames;
    run.pilot.makeFrames([&] { meter.frame(); });
    run.pilot.steps(1);
    std::printf("The first picture stands after %.0f ms.\n", msOn(CLOCK_MONOTONIC) - start);
    FrameMeter::tellHeading();
    way(run.pilot, meter);
    // The second text has no place for a number. printf then ignores the one it is given.
    std::printf(meter.misses ? "%d limits are missed.\n\n" : "All limits are met.\n\n", meter.misses);
    return meter.misses ? Missed : Well;
}

int tours(const Options& options, const Wishes& wishes) {
    return measure(options, wishes, [&](Pilot& pilot, FrameMeter& meter) {
        vqSave::the().setShowDebugFlag(int64_t(vqSave::NeverIdle) | lesson::NoneAtAll);
        // The first tour is held to the fixed limit. After it the limit drops to what that tour
        // left, if that is less: after 420 MB the last tour may not end above 420, which shows
        // memory that grows from tour to tour.
        long most = limit::residentMb;
        for (int number = 1; number <= wishes.tours; ++number) {
            Tour(pilot, meter, wishes).go();
            const long resident = residentMb();
            if (number == 1 || number == wishes.tours)
                std::printf("resident after tour %d: %ld%s/ %ld MB; %zu MB allocated, %zu objects\n", number, resident,
                            meter.mark(resident <= most), most, mallinfo2().uordblks >> 20, pilot.liveNodes());
            // True only after the first tour. From then on the meter is silent, so the later tours
            // add the missed limits and the memory, not another table.
            if (!std::exchange(meter.isSilent, true))
                most = std::min(most, resident);
            // Puts the game back to its logos, where the next tour's start() waits for the title.
            restartGame();
            pilot.steps(2);
        }
    });
}

int firstMinute(const Options& options, const Wishes& wishes) {
    return measure(options, wishes, [&](Pilot& pilot, FrameMeter& meter) { Tour(pilot, meter, wishes).firstMinute(); });
}

int apart(const std::function<int()>& run) { // in a process of its own: what it reads is not there for the next
    // The child leaves through exit with its result and never returns into main. It is killed if
    // the parent dies, so no game stays behind.
    if (fork() == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        std::exit(run());
    }
    int status = 0;
    wait(&status);
    // A child that was ended by a signal, such as a crash, has no exit code and counts as Lost.
    return WIFEXITED(status) ? WEXITSTATUS(status) : Lost;
}
}

int main(int argc, char** argv) {
    // The 0 leaves a value from outside in place, so a tour can be watched on a real display. All
    // of this comes before the forks, so that the children inherit it.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    setenv("vblank_mode", "0", 1); // Mesa doesn't wait for the display then
    // Line by line even into a file or pipe, so the lines of the processes come in the order in
    // which they were written.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const Wishes wishes = understand({argv + 1, argv + argc});
    // The process number keeps two tours at the same time from sharing a save.
    const auto folder = std::filesystem::temp_directory_path() / ("lumo-tour-" + std::to_string(getpid()));
    const auto optionsOf = [&](const char* player) {
        std::filesystem::create_directories(folder / player);
        // The fixed seed is the same for each run, so that runs can be compared.
        return Options{.seed = 1, .package = ::app::packFolder(), .writable = folder / player};
    };
    const int first = wishes.wants("newcomer") ? apart([&] { return firstMinute(optionsOf("new"), wishes); }) : Well;
    // The old player is handed on through its folder: one process makes and saves it, the next
    // starts from that save as a returning player would. If the making fails, there are no tours
    // and the result is Lost.
    const bool isMade = apart([&] { return makePlayer(optionsOf("old")); }) == Well;
    const int later = isMade ? apart([&] { return tours(optionsOf("old"), wishes); }) : Lost;
    std::filesystem::remove_all(folder);
    return std::max(first, later);
}
