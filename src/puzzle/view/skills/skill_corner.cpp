#include "puzzle/view/skills/skill_corner.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "canvas/skeleton.h"
#include "engine/language.h"
#include "framework/game.h"
#include "framework/kit/ink.h"
#include "gamedata/milestones.h"
#include "gamedata/string_table.h"
#include "puzzle/board/board.h"
#include "puzzle/view/cast.h"
#include "puzzle/view/heights.h"
#include "puzzle/view/skills/skill_gauge.h"

using namespace canvas;

namespace puzzle {
namespace {
constexpr int stepsBetweenReadings = 30;
constexpr float callOutside = -330, callInside = 440, callHeight = -270;
}

SkillCorner::SkillCorner(Node& layer, Board& board, const Places& places)
    : m_board(board)
    , m_places(places)
    , m_companion(layer, places, board.stage.character)
    , m_shownCharge(board.gauge) {
    const Stage& stage = board.stage;
    const bool isLesson = stage.index == stages::skillGauge; // then it stands above the cover
    m_gauge = layer.add(build<SkillGauge>(places.scale, board.gauge), isLesson ? height::TaughtGauge : height::Gauge);
    m_gauge->setPosition(places.gauge());
    m_gauge->setVisible(stage.hasSkills);
    addExplanation(layer);
    if (stage.hasSkills && waitsForTap(stage.character))
        addCall(layer);
    if (board.gauge >= fullGauge)
        vqGame::the().playSound("sound/UI_Puzzle_GaugeFull", "mp3");
}

void SkillCorner::addExplanation(Node& layer) {
    const std::string key = std::string("puzzle_skill_condition_") + partnerOf(m_board.stage.character).texts;
    m_explanation = layer.add(Picture::load("ui/Balloon_N_B.png"), height::Explanation);
    m_explanation->setPosition(m_places.beside(430, -190));
    m_explanation->setScale(m_places.scale);
    m_explanation->setVisible(false);
    Node* words = m_explanation->add(framework::makeLabel(textOf("puzzle_skill_charge") + "\n" + textOf(key),
                                                          engine::traitsOf().isDense ? 27 : 34, framework::black,
                                                          Align::Centre, Align::Centre, {340, 165}),
                                     1);
    words->setPosition({189, 156});
}

void SkillCorner::addCall(Node& layer) {
    Skeleton* balloon =
        layer.add(Skeleton::load("spine_ui/Balloon_Puzzle01.json", "spine_ui/Balloon_Puzzle01.atlas"), height::Call);
    balloon->play("Balloon_Puzzle01_Idle", true);
    balloon->setScale(1.5f * m_places.scale);
    balloon->setVisible(false);
    Node* icon = balloon->add(Picture::load("ui/Icn_Gage.png"), 1);
    icon->setPosition({13, 13});
    icon->setScale(0.7f);
    balloon->add(framework::makeLabel(textOf("skill_touch"), 32, {{254, 233, 56}, {112, 66, 30}, 3}), 2)
        ->setPosition({13, -29});
    m_call = balloon;
}

void SkillCorner::fill() {
    m_gauge->setFull(true);
    vqGame::the().playSound("sound/UI_Puzzle_Chance_GaugeFull", "mp3");
    if (!m_call)
        return;
    constexpr float way = callInside - callOutside, comes = 720, goes = 1200, stays = 1.2f;
    const Vec2 outside = m_places.beside(callOutside, callHeight);
    m_call->stopMotions();
    m_call->setPosition(outside);
    m_call->setVisible(true);
    m_call->start(inOrder({moveTo(m_places.beside(callInside, callHeight), way / comes), wait(stays),
                           moveTo(outside, way / goes), call([node = m_call] { node->setVisible(false); })}));
}

void SkillCorner::empty() {
    m_gauge->setFull(false);
    m_gauge->setCharge(m_shownCharge = m_board.gauge);
    if (m_board.stage.character != Character::Ice)
        m_gauge->burst();
    if (m_call)
        m_call->setVisible(false);
}

void SkillCorner::hear(const Event& event) {
    if (event.kind == Event::SpecialMade)
        m_companion.rejoice();
    if (event.kind == Event::SkillFired || (event.kind == Event::SkillTriggered && !m_board.armedSkills))
        empty();
}

void SkillCorner::showCharge() {
    if (std::exchange(m_shownCharge, m_board.gauge) < m_board.gauge) {
        m_gauge->puff();
        m_companion.rejoice();
    }
    m_gauge->setCharge(m_board.gauge);
    if ((m_board.gauge >= fullGauge || m_board.armedSkills) && !m_gauge->isFull())
        fill();
}

void SkillCorner::followCascade() {
    constexpr int remarkable = 4;
    if (const int breaks = m_board.turn.breakSteps;
        std::exchange(m_breaksSeen, breaks) < breaks && breaks >= remarkable)
        m_companion.rejoice();
}

void SkillCorner::show() {
    followCascade();
    if (m_board.stage.hasSkills && !m_board.isOver && m_steps++ % stepsBetweenReadings == 0)
        showCharge();
    m_companion.follow(m_gauge->isFull() || m_board.skill.phase == Skill::Ice, m_board.isCharacterAway());
    const bool isLost = m_board.progress.movesLeft <= 0 && !m_board.progress.isClear();
    m_companion.worry(m_board.isTurnOver() && isLost && !m_board.stage.isChallenge); // whose moves always run out
    if (m_board.isAtRest())
        m_companion.rest(stepSeconds);
}

bool SkillCorner::isOnCharacter(const Places& places, Vec2 point) {
    const Vec2 from = places.beside(10, -540), to = places.beside(300, -130);
    return point.x > from.x && point.x < to.x && point.y > from.y && point.y < to.y;
}

bool SkillCorner::touch(Vec2 at) {
    m_companion.wake();
    if (!isOnCharacter(m_places, at) || m_board.isOver)
        return false;
    if (m_board.armedSkills)
        return fireSkill(m_board);
    m_explanation->stopMotions();
    m_explanation->setVisible(true);
    m_explanation->start(inOrder({wait(2), call([node = m_explanation] { node->setVisible(false); })}));
    return false;
}
}
