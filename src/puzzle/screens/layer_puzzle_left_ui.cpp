#include "puzzle/screens/layer_puzzle_left_ui.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/screen_metrics.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "gamedata/milestones.h"
#include "gamedata/stories.h"
#include "gamedata/string_table.h"
#include "puzzle/screens/goals.h"
#include "puzzle/view/heights.h"
#include "puzzle/view/panel.h"
#include "puzzle/view/places.h"

using namespace canvas;
using namespace framework;
using puzzle::addPanel;
using puzzle::Goal;

namespace {
enum {
    Caption,
    Level,
    Moves,
    Score,
    Difficulty,
    Icon = 10,
    Counter = 20,
    Check = 30
}; // those of goals: plus their row

constexpr Ink warning{{202, 45, 55}};
constexpr Widget movesLabel(bool areFew) {
    return label("", 68, areFew ? warning : onBoard).at(172, 250).fit(136).as(Moves);
}
constexpr auto leftPanel = table(picture("ui/Board_stagemenu_le01.png").at(146, 375).z(0),
                                 label("stage_level", 32, {{120, 100, 82}}).at(0, 327).as(Caption),
                                 label("", 38, {{73, 104, 233}}).at(0, 327).fit(84).as(Level),
                                 picture("ui/Icn_stagemove02.png").at(74, 252).scale(0.8f), movesLabel(false));
constexpr auto challengeScore = // on the ropes: below the panel the companion would cover it
    table(slice("ui/Board_E", 256, 124).at(146, 452).z(0), label("msg_247", 30, {{185, 113, 0}}).at(146, 482).fit(210),
          label("", 48).at(146, 434).fit(210).as(Score));

constexpr auto hardSign = // at the same place: the challenge warns of nothing
    table(slice("ui/Board_E", 236, 76).at(146, 440).z(0), label("", 32, warning).at(146, 443).fit(196).as(Difficulty));

constexpr const char* evening = "ui/P_MainFrameT_02.png";
const char* dayOf(int chapter) { // each on its way to the night of the last one
    constexpr const char* days[] = {"ui/P_MainFrameT.png", "ui/stage_studio.png", "ui/stage_harvest.png",
                                    "ui/stage_autumn.png", "ui/stage_fog.png",    "ui/stage_snow.png",
                                    "ui/stage_lamps.png"};
    const vqGameDataChapter* row = vqGameDataChapterManager::the().getCommonGameDataByIndex(chapter);
    return days[size_t(std::clamp(row ? row->chapterNumber : 1, 1, int(std::size(days))) - 1)];
}

constexpr Ink onField{{255, 255, 255}, {112, 66, 30}, 3};

constexpr auto itemCard(float y, bool isOpen, const char* thing) {
    return table(picture(isOpen ? "ui/Board_stagestart_02.png" : "ui/Board_stagestart_01.png")
                     .at(-118, y + (isOpen ? 26.f : 21.f))
                     .scale(0.91f),
                 picture(isOpen ? "ui/Icn_Enable.png" : "ui/Icn_Disable.png").at(-118, y).scale(0.9f),
                 picture(thing).at(-118, y + 4).scale(1.25f));
}

void centreSideBySide(Node& first, Node& second) {
    constexpr float middle = 146, gap = 10;
    const auto widthOf = [](const Node& label) { return label.size().x * label.scale().x; };
    first.setPosition({middle - (widthOf(second) + gap) / 2, first.position().y});
    second.setPosition({middle + (widthOf(first) + gap) / 2, second.position().y});
}
}

float vqLayerPuzzleLeftUi::getLeftAdjX() { return puzzle::Places(app::window(), getGameUiScale()).sideRoom; }

Vec2 vqLayerPuzzleLeftUi::getUIPos(int anchor) {
    const float scale = getGameUiScale(), inset = 118 * scale + getLeftAdjX();
    const Vec2 window = app::window();
    switch (anchor) {
    case FirstItem: return {window.x - inset, window.y / 2 + 114 * scale};
    case SecondItem: return {window.x - inset, window.y / 2 - 117 * scale};
    case LeftPanel: return {inset, window.y / 2 - 50 * scale};
    default: return {};
    }
}

bool vqLayerPuzzleLeftUi::isItemOpen(int anchor, int stage) {
    return stage >= (anchor == FirstItem ? stages::hammer : stages::secondItem);
}

void vqLayerPuzzleLeftUi::initUi(const puzzle::Progress& progress, const Setting& setting) {
    m_progress = &progress;
    const bool isHard = *setting.difficulty;
    addBackdrop(isHard || setting.isChallenge ? evening : dayOf(setting.chapter));
    addItems(setting.stage);
    m_left.start(addPanel(*this, {getLeftAdjX(), app::window().y / 2}), {});
    m_left.lay(leftPanel);
    m_left.setText(Level, setting.name);
    centreSideBySide(*m_left.node(Caption), *m_left.node(Level));
    if (setting.isChallenge)
        m_left.lay(challengeScore);
    else if (isHard) {
        m_left.lay(hardSign);
        m_left.setText(Difficulty, textOf(setting.difficulty));
    }
    const int count = progress.goalsAsked <= int(m_goals.size()) ? progress.goalsAsked : 0;
    for (int row = 0; row < count; ++row) {
        m_goals[size_t(row)].goal = progress.shownGoal(row + 1);
        count < 3 ? addGoalWithIcon(row) : addGoalWithName(row);
    }
    updateProgressInfo();
    updateEachStep();
}

void vqLayerPuzzleLeftUi::lift(Side side, bool on) {
    Node* panel = side == Goals ? m_left.board() : m_right;
    if (Node* ground = on ? parent() : this; panel->parent() != ground)
        ground->add(Ptr<Node>(panel), puzzle::height::Taught);
}

void vqLayerPuzzleLeftUi::addBackdrop(const char* file) {
    Node* backdrop = add(Picture::load(file));
    backdrop->setPosition(app::window() * 0.5f);
    backdrop->setScale(std::max({1.3f * getGameUiScale(), app::window().x / backdrop->size().x,
                                 app::window().y / backdrop->size().y})); // it fills every window
}

void vqLayerPuzzleLeftUi::addItems(int stage) {
    const bool hasHammer = isItemOpen(FirstItem, stage), hasBuddy = isItemOpen(SecondItem, stage);
    Widgets right;
    right.start(m_right = addPanel(*this, {app::window().x - getRightAdjX(), app::window().y / 2}), {});
    right.lay(
        table(picture("ui/Board_stagemenu_ri02.png").at(-118, 4).z(0),
              itemCard(95, hasHammer, hasHammer ? "ui/Icn_stageitemhem.png" : "ui/Icn_stageitemhem_02.png"),
              itemCard(-133, hasBuddy, hasBuddy ? "ui/Icn_stageitem_buddy.png" : "ui/Icn_stageitem_buddy_02.png")));
}

void vqLayerPuzzleLeftUi::addGoalWithIcon(int row) {
    const puzzle::GoalLook& look = lookOf(m_goals[size_t(row)].goal);
    const bool isAlone = m_progress->goalsAsked == 1;
    const float y = row ? 28 : 136;
    const Vec2 icon = isAlone ? Vec2{146, 118} : Vec2{94, y}, count = isAlone ? Vec2{146, 14} : Vec2{204, y};
    m_left.lay(
        table(picture(look.icon).at(icon.x, icon.y).scale(iconSize(row)).as(Icon + row),
              label("", isAlone ? 60 : 46, onField).at(count.x, count.y).fit(isAlone ? 200 : 90).as(Counter + row),
              picture("ui/Label_Check_A.png").at(count.x, count.y).as(Check + row)));
}

void vqLayerPuzzleLeftUi::addGoalWithName(int row) {
    const float y = 154 - 72 * float(row);
    m_left.lay(table(label(lookOf(m_goals[size_t(row)].goal).name, 25, white).at(44, y).left().wrap(138).fit(0, 64),
                     label("", 38, {{255, 233, 140}, onField.stroke, 3}).at(217, y).fit(64).as(Counter + row)));
}

void vqLayerPuzzleLeftUi::updateProgressInfo() {
    if (const int score = vqGame::the().challenge().run.points(); std::exchange(m_shownScore, score) != score)
        m_left.setText(Score, std::to_string(score));
    if (const int before = std::exchange(m_shownMoves, m_progress->movesLeft); before != m_shownMoves) {
        showMoves();
        if (before >= 0)
            iconzoomeffect(MovesCounter);
    }
    for (int row = 0; row < int(m_goals.size()) && m_goals[size_t(row)].goal != Goal::None; ++row)
        showGoal(row);
}

void vqLayerPuzzleLeftUi::showMoves() {
    constexpr int few = 5;
    const bool areFew = m_shownMoves <= few && !m_progress->isClear();
    if (std::exchange(m_warns, areFew) != areFew) {
        endPulse();
        m_left.remove(Moves);
        m_left.add(movesLabel(areFew));
    }
    m_left.setText(Moves, std::to_string(m_shownMoves));
}

void vqLayerPuzzleLeftUi::showGoal(int row) {
    GoalRow& one = m_goals[size_t(row)];
    const int missing = std::max(0, m_progress->missing(one.goal));
    const int before = std::exchange(one.shown, missing);
    if (before == missing)
        return;
    if (missing)
        m_left.setText(Counter + row, std::to_string(missing));
    m_left.show(Counter + row, missing > 0); // spreading coffee brings it back
    m_left.show(Check + row, missing == 0);
    if (Node* check = m_left.node(Check + row); check && missing == 0 && before > 0)
        check->start(springFrom(0.2f, 0.4f));
    if (one.goal == Goal::OffWork && missing < before)
        iconzoomeffect(OffWorkIcon);
    else if (missing < before)
        swell(row);
}

void vqLayerPuzzleLeftUi::swell(int row) { // each gain is felt
    constexpr float largest = 1.25f, grows = 0.08f, settles = 0.2f;
    Node* icon = m_left.node(Icon + row);
    Node* felt = icon ? icon : m_left.node(Counter + row); // of many goals only the names are shown
    const Scale resting = icon ? Scale(iconSize(row)) : felt->scale();
    felt->stopMotions();
    felt->start(inOrder({scaleTo(resting * largest, grows), easeOut(scaleTo(resting, settles), 2)}));
}

float vqLayerPuzzleLeftUi::iconSize(int row) const {
    constexpr float alone = 1.3f; // then it fills the field
    return lookOf(m_goals[size_t(row)].goal).size * (m_progress->goalsAsked == 1 ? alone : 1);
}

void vqLayerPuzzleLeftUi::iconzoomeffect(Pulse target) {
    endPulse();
    const int offWorkRow = m_progress->goalsAsked == 1 || m_goals[0].goal == Goal::OffWork ? 0 : 1;
    m_pulsing = m_left.node(target == MovesCounter ? int(Moves) : Icon + offWorkRow);
    m_pulseRate = target == MovesCounter ? 3 : 2;
    m_pulseTime = 0;
    if (m_pulsing)
        m_restingSize = m_pulsing->scale().x;
}

void vqLayerPuzzleLeftUi::endPulse() {
    if (m_pulsing)
        std::exchange(m_pulsing, nullptr)->setScale(m_restingSize);
}

void vqLayerPuzzleLeftUi::update(float dt) {
    constexpr float half = 0.15f;
    updateProgressInfo();
    if (!m_pulsing)
        return;
    m_pulsing->setScale(m_restingSize * (1 + m_pulseRate * (half - std::abs(m_pulseTime - half))));
    if ((m_pulseTime += dt) > 2 * half)
        endPulse();
}
