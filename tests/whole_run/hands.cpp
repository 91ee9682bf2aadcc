/*
 * Gives the player eyes and hands. It finds the front screen by walking the scene tree from the
 * last child back, finds buttons by number, and turns taps, swipes, keys and clock changes into
 * calls on the pilot. Gestures end in pause, which lets the game run and the network answer before
 * the next decision. What can't be found or reached in time throws a Failure through expect.
 */
#include "whole_run/hands.h"
#include "canvas/scroll.h"
#include "events/challenge/window_game_event_vez_honor.h"
#include "framework/kit/card_list.h"
#include "framework/kit/node_helpers.h"
#include "framework/kit/popup_window.h"
#include "framework/kit/screen_fade.h"
#include "framework/scenes/layer_loading.h"
#include "framework/scenes/layer_start_stage.h"
#include "net/network.h"
#include "platform/desktop/sheet.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/start/game_ui_puzzle_start_popup_cat.h"
#include "puzzle/view/layer_puzzle.h"
#include "shop/rewards/window_show_reward.h"
#include "story/cinema/layer_cinema_scene.h"
#include "story/layer_play_video.h"
#include "story/layer_talk_window.h"
#include "story/windows/window_chapter_reward.h"
#include "ui/game_ui_main.h"
#include "ui/options/layer_text_roll.h"
#include <cxxabi.h>
#include <regex>
#include <typeindex>

namespace whole_run {
using namespace canvas;

namespace {
// The answer depends on the concrete type alone, so it is worked out once per type. Each list of
// Kinds has its own map.
template<class... Kinds> bool isOneOf(Node& node) {
    static std::unordered_map<const std::type_info*, bool> known; // the town has thousands of nodes
    const auto [kind, isNew] = known.try_emplace(&typeid(node));
    if (isNew)
        kind->second = (dynamic_cast<Kinds*>(&node) || ...);
    return kind->second;
}

// front() passes over what isn't listed here or derived from it, so a habit for a new kind of
// screen may need an entry.
bool isScreen(Node& node) {
    return isOneOf<framework::Modal, platform::Overlay, vqGameUiMain, vqGameUiPuzzleStartPopup,
                   vqGameUiPuzzleStartPopupCat, vqLayerPuzzle, puzzle::ResultScreen, vqLayerCinemaScene,
                   vqLayerTalkWindow, vqLayerPlayVideo, vqLayerTextRoll, vqLayerScreenFade, vqLayerLoading,
                   vqLayerStartStage, vqWindowChapterReward, vqWindowShowReward, vqWindowGameEvent_VEZ_Honor>(node);
}

std::string classOf(const Node& node) { // "vqWindowGiftBox" is "gift_box"
    // Old underscores go first, then new ones are set between a small letter and a capital or
    // digit. Capitals in a row stay together: "vqWindowGameEvent_VEZ_Honor" is
    // "game_event_vezhonor".
    static const std::regex noise("^.*::|^vq(Window|Layer|GameUi)?|_"), capital("([a-z])([A-Z0-9])");
    // The demangled name is allocated with malloc, so it must be released with free.
    const std::unique_ptr<char, void (*)(void*)> whole(abi::__cxa_demangle(typeid(node).name(), {}, {}, {}), std::free);
    std::string name = std::regex_replace(std::regex_replace(whole.get(), noise, ""), capital, "$1_$2");
    std::ranges::transform(name, name.begin(), [](char sign) { return char(std::tolower(sign)); });
    return name;
}

bool tellsFacesApart(const std::string& part) { // of one window
    return part.ends_with("_page") || part == "shop_user_promotion" || part == "shop_package_event" ||
           part == "recommend_puzzle_item" || part == "locked_board";
}

// For such a card the list's card size counts: at 200 by 100 the point is 100, 50 within the card.
Vec2 middleOf(const Node& node) { // some cards are layers, as large as the window
    const auto* list = dynamic_cast<vqCommonScrollViewCardList*>(node.parent());
    return node.toWorld((list && node.size() == canvas::app::window() ? list->getCardSize() : node.size()) * 0.5f);
}
}

void expect(bool isSo, const std::string& what) {
    if (!isSo)
        throw Failure("expected " + what);
}

// Later children come before earlier ones, and children before their parent, so the first match is
// the frontmost. An invisible node hides its whole branch.
Node* findBelow(Node* root, const std::function<bool(Node&)>& isIt) {
    if (!root || !root->visible())
        return nullptr;
    const auto children = root->children();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Node* found = findBelow(child->get(), isIt))
            return found;
    return isIt(*root) ? root : nullptr;
}

Node* front() { return findBelow(app::scene(), isScreen); }

std::string nameOf(const Node* screen) {
    static std::unordered_map<std::type_index, std::string> known;
    if (!screen)
        return "nothing";
    // An empty string marks a type not named yet.
    std::string& name = known[typeid(*screen)];
    return name.empty() ? name = classOf(*screen) : name;
}

// A button counts only if it sits directly in a Menu and both are enabled.
Button* findButton(int number, Node* root) {
    return find<Button>(root, [=](Button& button) {
        const auto* menu = dynamic_cast<Menu*>(button.parent());
        return button.z() == number && button.enabled() && menu && menu->enabled();
    });
}

void Hands::look(const std::string& screen, int afterSteps) {
    // The name is noted before any waiting, so a repeated look costs no steps.
    if (!diary.seen.insert(screen).second)
        return;
    pilot.steps(afterSteps);
    expect(m_pictures.empty() || pilot.shot(m_pictures + "/" + screen + ".png"), "a picture of " + screen);
}

void Hands::lookAtFront() {
    Node* screen = front();
    std::string name = nameOf(screen);
    // Windows with several faces add the face; the general ones below add the errand, or one
    // picture would stand for them all.
    if (const Node* part = findBelow(screen, [](Node& node) { return tellsFacesApart(nameOf(&node)); }))
        name += "-" + nameOf(part);
    else if (name == "popup_window" || name == "sheet" || name == "show_reward" || name == "reward")
        name += "-" + errand;
    look(name);
}

void Hands::scrollTo(Node& node) {
    constexpr int mostSwipes = 60;
    ScrollView* view = nullptr;
    for (Node* above = node.parent(); above && !view; above = above->parent())
        view = dynamic_cast<ScrollView*>(above);
    if (!view)
        return;
    const Vec2 size = view->size();
    // The part of the view that is inside the window; a point beyond it can't be tapped.
    const Rect sight =
        view->worldPlacement()(Rect{0, 0, size.x, size.y}).common({0, 0, app::window().x, app::window().y});
    for (int swipes = 0; !sight.contains(middleOf(node)); ++swipes) {
        expect(swipes < mostSwipes, "that " + nameOf(&node) + " can be scrolled into sight");
        const Vec2 way = sight.centre() - middleOf(node);
        // The distance is weighed against the view's size. In a view 600 by 900, a node off by 300
        // across and 900 down gives 0.5 against 1, so he swipes vertically, by 300.
        const bool isAcross = std::abs(way.x) / sight.w > std::abs(way.y) / sight.h;
        const Vec2 swipe =
            isAcross ? Vec2{std::copysign(sight.w / 3, way.x), 0} : Vec2{0, std::copysign(sight.h / 3, way.y)};
        pilot.drag(sight.centre(), sight.centre() + swipe, 40);
        pilot.steps(40);
    }
}

void Hands::tap(Node* node, const std::string& what) {
    expect(node, what + " on the screen");
    // Scrolling runs the game, which may drop the node; this holds it until the tap.
    const Ptr<Node> kept(node);
    scrollTo(*node);
    pilot.tap(middleOf(*node));
    pause();
}

void Hands::pause() {
    pilot.steps(12);
    pilot.until([] { return !vqNetwork::the().isWaiting(); }, patience);
    atPause();
}

// The cast rounds down, so one more step makes sure the time has passed.
void Hands::letItOpen() { pilot.steps(int(secondsOfDoubleTap / stepSeconds) + 1); }

void Hands::tapAnywhere() {
    pilot.tap({app::window().x / 2, 5});
    pause();
}

void Hands::back() {
    pilot.key(backKey);
    pause();
}

bool Hands::tryButton(int number) {
    Button* button = findButton(number);
    if (button)
        tap(button, "a button");
    // Tells whether there was a button to tap, not whether the tap had an effect.
    return button;
}

void Hands::press(int number) {
    waitUntil([=] { return findButton(number); }, "button " + std::to_string(number));
    tryButton(number);
}

void Hands::beAway(int64_t seconds) {
    pilot.setClock(app::nowMs() + seconds * 1000);
    pilot.steps(90);
}

// Tests before the first pause, and fails after 149 pauses or once the pilot has ended.
void Hands::waitUntil(const std::function<bool()>& isSo, const std::string& what) {
    for (int pauses = 0; !isSo(); pause())
        expect(++pauses < 150 && !pilot.ended(), what);
}
}
