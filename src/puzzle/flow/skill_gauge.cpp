#include "puzzle/flow/skill_gauge.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "puzzle/board/board.h"
#include "puzzle/flow/counters.h"

using namespace canvas;

namespace puzzle {
bool SkillGauge::init(const Board& board) {
    m_board = &board;
    m_shown = float(board.gauge);
    const float scale = getGameUiScale();
    setScale(scale);
    setPosition({100 * scale + sideRoom(), app::window().y / 2 - 440 * scale});
    add(Picture::load("ui/Gauge_stage03.png"));
    m_ring = add(Gauge::ring(Picture::load("ui/Gauge_stage03_2.png")), 1);
    m_ring->setPosition({1, 3});
    m_ring->setAngle(180); // from six o'clock
    update(0);
    updateEachStep();
    if (board.gauge >= 1000)
        vqGame::the().playSound("sound/UI_Puzzle_GaugeFull", "mp3");
    return true;
}

void SkillGauge::update(float) {
    m_shown += (float(m_board->gauge) - m_shown) * 0.12f;
    m_ring->setPercent(m_shown / 10);
}
}
