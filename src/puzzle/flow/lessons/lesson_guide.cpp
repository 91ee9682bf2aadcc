#include "puzzle/flow/lessons/lesson_guide.h"
#include "canvas/motion.h"
#include "framework/game.h"
#include "framework/kit/layer_tutorial_popup_window.h"
#include "framework/tutorial.h"
#include "gamedata/stories.h"
#include "puzzle/board/touch.h"
#include "puzzle/flow/lessons/lesson_cover.h"
#include "puzzle/flow/lessons/lesson_hand.h"
#include "puzzle/flow/luggage.h"
#include "puzzle/screens/layer_puzzle_left_ui.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/heights.h"
#include "puzzle/view/layer_puzzle.h"
#include "puzzle/view/skills/skill_corner.h"
#include "puzzle/view/skills/skill_gauge.h"

using namespace canvas;

namespace puzzle {
namespace {
constexpr float pauseAfterMove = 0.05f;
constexpr float coverFades = 0.15f; // seconds
constexpr std::string_view fireSkillAction = "skill_click", turnPageAction = "click_next";

const vqGameDataTurorial* runningRow() { return vqTutorial::the().getCurrentGameDataTutorial(); }

Item::Kind itemGivenBy(const vqGameDataTurorial* row) {
    if (!row || row->action != "puzzle_item_click")
        return Item::None;
    return row->actionParam1 == "hammer" ? Item::Hammer : row->actionParam1 == "buddy" ? Item::Buddy : Item::None;
}

Spot cellAt(std::string_view text, size_t at) { // of "3;4;3;5"; nowhere: there is none
    const auto isDigit = [&](size_t place) { return place < text.size() && text[place] >= '0' && text[place] <= '9'; };
    return isDigit(at) && isDigit(at + 2) ? Spot{text[at] - '0', text[at + 2] - '0'} : Spot{};
}

bool areNeighbours(Spot one, Spot other) { return std::abs(one.x - other.x) + std::abs(one.y - other.y) == 1; }
}

LessonGuide::LessonGuide(vqLayerPuzzle& layer)
    : m_layer(layer)
    , m_board(layer.board()) {}

void LessonGuide::start(Node& itemBadges, Node& options) {
    m_itemBadges = &itemBadges;
    m_options = &options;
    vqTutorial& tutorial = vqTutorial::the();
    tutorial.rewindPuzzleTutorial(m_board.stage.index);
    if (!tutorial.checkAndShowTutorial(&m_layer, lesson::Board) || !runningRow())
        return;
    const Places& places = m_layer.view().places();
    m_cover = m_layer.add(build<LessonCover>(places), height::LessonCover);
    m_hand = m_layer.add(build<LessonHand>(places.scale), height::Hand);
    m_board.lesson.phase = Lesson::Waits;
    tutorialMapCover(true);
    tutorialFingerAction();
}

void LessonGuide::update(float dt) {
    m_touchPause = std::max(0.f, m_touchPause - dt);
    tutorialFingerAction();
    if (m_board.lesson.phase == Lesson::Done)
        stepAside();
    if (m_shown && (m_shown->speaksOf == Row::Gauge || m_shown->speaksOf == Row::Helper))
        showGauge(m_gaugeDemo = std::min(100.f, m_gaugeDemo + 100 * dt));
}

void LessonGuide::completeStep() {
    vqTutorial::the().completeCurrentTutorial("puzzle_go_next", {});
    m_board.lesson.phase = Lesson::Waits;
}

void LessonGuide::finish() {
    if (vqTutorial& tutorial = vqTutorial::the(); tutorial.isTutorialMode()) {
        tutorial.setForceClearPuzzleTutorial(m_board.stage.index, true);
        tutorial.abandon();
    }
    tutorialFingerAction();
}

void LessonGuide::end() {
    m_board.lesson = {};
    m_shown = nullptr;
    liftWhatIsTaught();
    tutorialMapCover(false);
    tutorialFinger(false);
}

// --- what is shown ---

std::optional<Vec2> LessonGuide::handsPlace() const {
    return m_hand && m_hand->visible() ? std::optional(m_hand->position()) : std::nullopt;
}

void LessonGuide::tutorialMapCover(bool on) { m_cover->setVisible(on); }

void LessonGuide::stepAside() {
    if (std::exchange(m_isAside, true))
        return;
    vqTutorial::the().hideWords();
    m_cover->stopMotions();
    m_cover->start(fadeTo(0, coverFades));
}

void LessonGuide::coverForRow() {
    m_cover->light(m_shown->litCells);
    if (!std::exchange(m_isAside, false))
        return;
    m_cover->stopMotions();
    m_cover->start(fadeTo(255, coverFades));
}

void LessonGuide::liftWhatIsTaught() {
    const bool isOver = !m_shown;
    const bool isAboutItem = itemGivenBy(m_shown) != Item::None || m_board.lesson.allowsItem;
    const auto isAbout = [this](Row::About subject) { return m_shown && m_shown->speaksOf == subject; };
    m_options->setZ(isOver ? height::Options : height::Untaught);
    m_itemBadges->setZ(isOver || isAboutItem ? height::Items : height::Untaught);
    m_panels->lift(vqLayerPuzzleLeftUi::Goals, isAbout(Row::Goals));
    m_panels->lift(vqLayerPuzzleLeftUi::Items, isAboutItem);
    m_layer.corner().companion().lift(isAbout(Row::Companion) || isAbout(Row::Helper));
}

void LessonGuide::tutorialFinger(bool show) {
    const Places& places = m_layer.view().places();
    const Lesson& move = m_board.lesson;
    if (!show)
        m_hand->setVisible(false);
    else if (move.phase == Lesson::Drag)
        m_hand->drag(places.at(move.from), places.at(move.to) - places.at(move.from));
    else if (move.phase == Lesson::DoubleTap && !m_board.item.target)
        m_hand->doubleTap(places.at(move.from));
    else if (move.phase == Lesson::Button)
        m_hand->tap(m_button);
}

void LessonGuide::tutorialFingerAction() {
    if (m_board.lesson.phase == Lesson::None)
        return;
    const Row* row = runningRow();
    if (!row)
        return end();
    if (std::exchange(m_shown, row) == row)
        return;
    if (const std::string_view fault = read(*row); !fault.empty()) {
        vqTutorial::the().abandonFaulty(fault);
        return end();
    }
    coverForRow();
    liftWhatIsTaught();
    tutorialFinger(false);
    tutorialFinger(true);
}

std::string_view LessonGuide::read(const Row& row) {
    Lesson& move = m_board.lesson;
    move = {.phase = Lesson::Waits, .from = cellAt(row.actionParam1, 0), .to = cellAt(row.actionParam1, 4)};
    const bool hasFrom = move.from && m_board[move.from].isPresent;
    const bool holdsItem = m_board.item.inHand != Item::None && !m_board.item.target;
    if (row.action == "puzzle_drag") {
        move.phase = Lesson::Drag;
        return hasFrom && m_board[move.from].isMovable() && !holdsItem && move.to && areNeighbours(move.from, move.to)
                   ? ""
                   : "names no move";
    }
    if (row.action == "puzzle_click") {
        move.phase = Lesson::DoubleTap;
        move.allowsItem = holdsItem;
        return hasFrom && (move.allowsItem || m_board[move.from].isMovable()) ? "" : "names no block";
    }
    if (const Item::Kind item = itemGivenBy(&row); item != Item::None) {
        move.phase = Lesson::Button;
        m_button = vqLayerPuzzleLeftUi::getUIPos(slotOf(item));
        return vqLayerPuzzleLeftUi::isItemOpen(slotOf(item), m_board.stage.index) ? "" : "its item is not open";
    }
    if (row.action == fireSkillAction) {
        move.phase = Lesson::Button;
        m_button = SkillCorner::onCharacter(m_layer.view().places());
        return "";
    }
    return row.action == turnPageAction ? "" : "nothing ends it";
}

void LessonGuide::showGauge(float percent) {
    SkillGauge& gauge = m_layer.corner().gauge();
    gauge.setCharge(int(percent * fullGauge / 100));
    gauge.ring().setPercent(percent);
}

// --- what the player does ---

bool LessonGuide::takesTouch(Spot cell, Vec2 point) {
    if (m_touchPause > 0)
        return false;
    tutorialFingerAction(); // a row may have ended in this very step
    return m_board.lesson.phase == Lesson::None || (!refusesTouches(m_board) && doTutorialByTouch(cell, point));
}

void LessonGuide::pressBackKey() {
    vqGame::the().playSound("sound/UI_General_Tab", "mp3");
    tutorialFingerAction();
    if (m_board.lesson.phase != Lesson::None && m_board.lesson.phase != Lesson::Done)
        doTutorialByTouch({}, {-1, -1});
}

bool LessonGuide::doTutorialByTouch(Spot cell, Vec2 point) {
    const Row& row = *runningRow();
    const bool aimsItem = cell && m_board.lesson.allowsItem && m_board[cell].isPresent;
    tutorialFinger(!aimsItem && !(cell && cell == m_board.lesson.from));
    if (row.speaksOf == Row::Helper) {
        sendHelper(m_board);
        showGauge(0);
    }
    if (!endsWith(row, cell, point))
        return row.action != fireSkillAction;
    completeStep();
    m_board.finger.lastTap = {};
    if (row.action == turnPageAction && runningRow())
        m_touchPause = lesson::untilPageTurns;
    return row.action != turnPageAction; // a finger that turns a page touches nothing below it
}

bool LessonGuide::endsWith(const Row& row, Spot cell, Vec2 point) const {
    if (row.action == fireSkillAction)
        return SkillCorner::isOnCharacter(m_layer.view().places(), point);
    if (m_board.lesson.allowsItem && m_board.item.inHand == Item::Hammer) // with the touch that strikes
        return cell && m_board[cell].isPresent && !m_board[cell].isEmpty();
    return row.action == turnPageAction;
}

void LessonGuide::release() {
    const Lesson::Phase phase = m_board.lesson.phase;
    if (phase != Lesson::Drag && phase != Lesson::DoubleTap)
        return;
    m_touchPause = pauseAfterMove;
    if (!m_hand->visible()) // the move is still to be made
        tutorialFinger(true);
}

void LessonGuide::tapItem(Item::Kind kind) {
    if (kind != itemGivenBy(m_shown))
        return;
    if (m_board.item.inHand != kind && takeItem(m_board, kind, true))
        vqGame::the().playSound("sound/UI_Puzzle_Item_Select", "mp3");
    completeStep();
}
}
