#include "puzzle/view/breeze.h"
#include "canvas/app.h"

namespace puzzle {
namespace {
constexpr int stagesWithConfluence[] = {1086, 1150};
constexpr Spot confluence{6, 5}; // two streams meet there, and their winds die down

bool isConfluence(const Stage& stage, Spot at) {
    return at == confluence && std::ranges::count(stagesWithConfluence, stage.index) > 0;
}
}

void Breeze::update() {
    constexpr float first = 0.5f, pause = 4, perCell = 0.056f; // seconds
    if (!m_board.hasOwnFlow || !m_board.isAtRest()) {
        m_gusts.clear();
        m_rest = pause - first;
        return;
    }
    if (m_gusts.empty()) {
        if ((m_rest += canvas::stepSeconds) >= pause)
            start();
    } else if ((m_step += canvas::stepSeconds) >= perCell)
        blow();
}

void Breeze::start() { // where pieces come into the board
    m_rest = m_step = 0;
    m_blown = 0;
    for (const Spot at : m_board.spots())
        if (!m_board[next(at, m_board[at].flow.fedFrom())].isPresent)
            m_gusts.push_back(at);
}

void Breeze::blow() {
    m_step = 0;
    bool isOver = true;
    for (Spot& at : m_gusts) {
        if (!at || !m_board[at].isPresent)
            continue;
        isOver = false;
        const Side way = m_board[at].flow.leaves();
        canvas::Skeleton* gust = m_figures.play(Show::Gust, m_places.at(at), turn(Side::Down, way));
        gust->setOpacity(220);
        at = m_board.isWalled(at, next(at, way)) || isConfluence(m_board.stage, at) ? Spot{} : next(at, way);
    }
    if (isOver || ++m_blown > columns * rows) // arrows may lead in a circle
        m_gusts.clear();
}
}
