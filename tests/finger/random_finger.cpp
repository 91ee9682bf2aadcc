#include "finger/random_finger.h"
#include "app/solver.h"
#include "engine/state_manager.h"
#include "framework/game.h"
#include "framework/kit/popup_window.h"
#include "framework/tutorial.h"
#include "gamedata/milestones.h"
#include "gamedata/string_table.h"
#include "platform/desktop/overlay.h"
#include "puzzle/flow/option_panel.h"
#include "puzzle/flow/stage_flow.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/layer_puzzle.h"
#include "story/cinema_mode.h"
#include "support/lessons_arrow.h"
#include "ui/game_ui_main.h"

namespace finger {
using namespace canvas;

namespace {
constexpr int firstFinger = 0, secondFinger = 1, restingFinger = 2;

enum class Kind { Other, Button, Window, Controls };

Kind kindOf(Node& node) {
    static std::unordered_map<const std::type_info*, Kind> known; // the town has thousands of nodes
    const auto [entry, isNew] = known.try_emplace(&typeid(node), Kind::Other);
    if (isNew && dynamic_cast<Button*>(&node))
        entry->second = Kind::Button;
    else if (isNew && dynamic_cast<vqGameUiMain*>(&node))
        entry->second = Kind::Controls;
    else if (isNew && (dynamic_cast<framework::Modal*>(&node) || dynamic_cast<platform::Overlay*>(&node) ||
                       dynamic_cast<vqGameUiPuzzleStartPopup*>(&node)))
        entry->second = Kind::Window;
    return entry->second;
}

Vec2 middleOf(const Node& node) { return node.toWorld(node.size() * 0.5f); }

// What is to be seen. The lists begin with what is drawn last.
struct Sight {
    std::vector<Button*> buttons;
    size_t onTop = 0; // so many of them belong to the window, or lie above it
    Node *window = nullptr, *controls = nullptr, *arrow = nullptr;

    Sight() {
        if (canvas::app::scene())
            lookAt(*canvas::app::scene());
        if (!window)
            onTop = buttons.size();
    }

private:
    void lookAt(Node& node) {
        if (!node.visible())
            return;
        const auto children = node.children();
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            lookAt(**child);
        const Kind kind = kindOf(node);
        if (kind == Kind::Button && canBeTapped(static_cast<Button&>(node)))
            buttons.push_back(static_cast<Button*>(&node));
        else if (kind == Kind::Window && !window)
            window = &node, onTop = buttons.size();
        else if (kind == Kind::Controls)
            controls = &node;
        else if (isLessonsArrow(node))
            arrow = &node;
    }
    static bool canBeTapped(Button& button) {
        auto* menu = dynamic_cast<Menu*>(button.parent());
        const Vec2 at = middleOf(button), window = canvas::app::window();
        return menu && Rect{0, 0, window.x, window.y}.contains(at) && menu->hit(at) == &button;
    }
};

puzzle::StageFlow* runningStage() {
    vqLayerPuzzle* layer = vqLayerPuzzle::ifAny();
    return layer && layer->running() && layer->flow() && layer->flow()->hasBegun() ? layer->flow() : nullptr;
}

bool isBoardInFront() { return runningStage() && runningStage()->verdict().isOpen() && !Sight().window; }
}

bool isAtTitle() { return vqStateManager::the().getCurrentState() == "st_loading"; }

std::string whatIsInFront() {
    const Node* window = Sight().window;
    return window ? typeid(*window).name() : isCinemaSceneMode() ? "a story" : vqStateManager::the().getCurrentState();
}

std::string RandomFinger::act() {
    struct Action {
        const char* name;
        void (RandomFinger::*make)();
        int weight, weightOnBoard;
    };
    static constexpr Action actions[] = {
        {"tap a button", &RandomFinger::tapButton, 480, 60},
        {"tap", &RandomFinger::tapAnywhere, 200, 120},
        {"tap twice", &RandomFinger::tapTwice, 60, 100},
        {"two buttons at once", &RandomFinger::tapTwoButtonsAtOnce, 50, 15},
        {"drag", &RandomFinger::drag, 50, 30},
        {"swipe a piece", &RandomFinger::swipePiece, 0, 560},
        {"pinch", &RandomFinger::pinch, 15, 15},
        {"hold or let go", &RandomFinger::holdOrLetGo, 25, 25},
        {"back", &RandomFinger::back, 70, 15},
        {"wheel", &RandomFinger::turnWheel, 10, 2},
        {"type", &RandomFinger::type, 10, 1},
        {"jump in time", &RandomFinger::jumpInTime, 10, 10},
        {"wait", &RandomFinger::wait, 20, 34},
        {"play well", &RandomFinger::playWell, 0, 8},
        {"leave the stage", &RandomFinger::leaveStage, 0, 5},
    };
    constexpr int allWeights = 1000, mostStepsOfPause = 6;
    const int Action::*weight = isBoardInFront() ? &Action::weightOnBoard : &Action::weight;
    const Action* action = actions;
    for (int lot = below(allWeights); (lot -= action->*weight) >= 0;)
        ++action;
    m_aim.clear();
    (this->*action->make)();
    m_pilot.steps(onceIn(2) ? 0 : below(mostStepsOfPause + 1));
    if (Sight().window && m_pilot.showing(textOf("msg_ask_quit_game")) && !onceIn(50)) // else no start would last
        m_pilot.key(backKey);
    return action->name + m_aim;
}

Vec2 RandomFinger::anywhere() {
    const Vec2 window = canvas::app::window();
    const int x = below(int(window.x)), y = below(int(window.y));
    m_aim += " at " + std::to_string(x) + "," + std::to_string(y);
    return {float(x), float(y)};
}

Vec2 RandomFinger::onAButton() {
    const Sight sight;
    if (sight.arrow && onceIn(2))
        return belowArrow(*sight.arrow);
    const size_t count = onceIn(10) ? sight.buttons.size() : sight.onTop;
    if (count == 0)
        return anywhere();
    const Button& button = *sight.buttons[size_t(below(int(count)))];
    if (button.z() == framework::closeNumber && !onceIn(isAtTitle() ? 30 : 3)) // it stays for a while
        return anywhere();
    m_aim += " #" + std::to_string(button.z());
    return middleOf(button);
}

void RandomFinger::tapAt(Vec2 at) { // as quick as a finger can be: it may come and go between two steps
    m_pilot.down(at, firstFinger);
    m_pilot.steps(onceIn(3));
    m_pilot.up(firstFinger);
    m_pilot.steps(1);
}

void RandomFinger::tapTwice() {
    const Vec2 at = isBoardInFront() ? anywhere() : somewhere();
    m_pilot.down(at, firstFinger);
    m_pilot.up(firstFinger);
    m_pilot.steps(below(4));
    tapAt(at);
}

void RandomFinger::tapTwoButtonsAtOnce() {
    m_pilot.down(onAButton(), firstFinger);
    m_pilot.down(onAButton(), secondFinger);
    m_pilot.steps(1);
    m_pilot.up(firstFinger);
    m_pilot.steps(below(3));
    m_pilot.up(secondFinger);
    m_pilot.steps(1);
}

void RandomFinger::drag() {
    const Vec2 from = somewhere(), to = anywhere();
    m_pilot.drag(from, to, 1 + below(5));
}

void RandomFinger::swipePiece() {
    constexpr Vec2 ways[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    const Vec2 window = canvas::app::window(), from = window * 0.15f + anywhere() * 0.7f;
    m_pilot.drag(from, from + ways[below(4)] * (window.y / 10), 1);
}

void RandomFinger::pinch() {
    for (const int finger : {firstFinger, secondFinger})
        m_pilot.down(anywhere(), finger);
    for (int moves = 1 + below(3); moves > 0; --moves) {
        m_pilot.steps(1);
        m_pilot.move(anywhere(), below(2));
    }
    for (const int finger : {firstFinger, secondFinger})
        m_pilot.up(finger);
    m_pilot.steps(1);
}

void RandomFinger::holdOrLetGo() {
    if (m_isHolding)
        return letGo();
    m_isHolding = true;
    m_pilot.down(somewhere(), restingFinger);
    m_pilot.steps(1);
}

void RandomFinger::letGo() {
    if (std::exchange(m_isHolding, false))
        m_pilot.up(restingFinger);
    m_pilot.steps(1);
}

void RandomFinger::back() {
    if (!isAtTitle() || onceIn(30)) // there it ends the game
        m_pilot.key(backKey);
}

void RandomFinger::turnWheel() { m_pilot.wheel(float(below(21) - 10)); }

void RandomFinger::type() {
    constexpr const char* texts[] = {"Milo", "\b\b\b", "%s%n", "가나", "😀", "' \"\\", "0123456789012", " "};
    m_pilot.type(texts[below(std::size(texts))]);
}

void RandomFinger::jumpInTime() {
    constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    constexpr int64_t spans[] = {0, minute, 10 * minute, hour, hour, 6 * hour, day, 9 * day, -minute, -day};
    const int64_t seconds = spans[below(std::size(spans))];
    m_aim = " by " + std::to_string(seconds) + " s";
    m_pilot.setClock(canvas::app::nowMs() + seconds * 1000);
    m_pilot.steps(1);
}

void RandomFinger::wait() { m_pilot.steps(20 + below(80)); }

void RandomFinger::playWell() {
    letGo();
    ::app::solve(m_pilot);
}

// --- the way back ---

bool RandomFinger::goToTown() {
    constexpr int mostTries = 1500, stepsOfTry = 10; // a long story takes some hundred taps
    letGo();
    for (int tries = 0; tries < mostTries && !m_pilot.ended(); ++tries) {
        if (isInLivelyTown())
            return true;
        tryAWayOut();
        m_pilot.steps(stepsOfTry);
    }
    return false;
}

void RandomFinger::tryAWayOut() {
    if (isBoardInFront())
        return leaveStage();
    if (!onceIn(3))
        back();
    if (!m_pilot.showing(textOf("msg_ask_quit_game")) && onceIn(2))
        tapAt(onceIn(3) ? anywhere() : onAButton());
}

void RandomFinger::leaveStage() {
    constexpr int stepsOfOpening = 30;
    if (vqTutorial::isRunning() || vqGame::the().getCurrentStageIndex() == stages::first) // these let nobody go
        return playWell();
    back();
    m_pilot.steps(stepsOfOpening);
    if (!m_pilot.press(puzzle::OptionPanel::Exit))
        return;
    m_pilot.steps(stepsOfOpening);
    m_pilot.press(framework::answer::Right);
}

bool RandomFinger::isInLivelyTown() {
    const Sight sight;
    if (!sight.controls || sight.window || vqTutorial::isRunning() || isCinemaSceneMode())
        return false;
    return m_pilot.press(vqGameUiMain::Options) && m_pilot.until([] { return Sight().window; }, 30) &&
           (m_pilot.steps(30), back(), true);
}
}
