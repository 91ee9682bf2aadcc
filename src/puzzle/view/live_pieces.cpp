#include "puzzle/view/live_pieces.h"
#include "canvas/app.h"

namespace puzzle {
namespace {
Show showOf(Block block, bool hasWideRockets) {
    switch (block) {
    case Block::Popcorn: return Show::Popcorn;
    case Block::ShootingStar: return Show::Star;
    case Block::MirrorBall: return Show::MirrorBall;
    default: return hasWideRockets ? Show::WideRocket : Show::Rocket;
    }
}

void showArrows(canvas::Skeleton& rocket) { // on both sides that it will take
    if (rocket.children().empty()) {
        const Figure& look = figureOf(Show::Arrow);
        auto* arrows =
            rocket.add(canvas::Skeleton::load(std::string(look.file) + ".json", std::string(look.atlas) + ".atlas"), 1);
        arrows->setAngle(90);
        arrows->play(look.state, true);
    }
    rocket.children()[0]->setVisible(true);
}

// A new one jumps out of the blocks that made it.
float bounce(float age) {
    constexpr float time = 0.25f;
    if (age >= time)
        return 1;
    const float t = age / time - 1;
    return 1 + t * t * (3.2f * t + 2.2f);
}
}

bool LivePieces::shows(Block block) { return isSpecial(block); }

LivePieces::One& LivePieces::find(const Board& board, Spot at) {
    const Cell& cell = board[at];
    for (One& one : m_pieces)
        if (one.id == cell.id && one.block == cell.block)
            return one;
    const Show show = showOf(cell.block, board.stage.hasWideRockets);
    canvas::Skeleton* figure = m_figures.take(show, m_places.at(at), true);
    if (isRocket(cell.block))
        showArrows(*figure);
    figure->setAngle(cell.block == Block::RowRocket ? 90 : 0);
    return m_pieces.emplace_back(One{cell.id, cell.block, show, figure});
}

void LivePieces::place(const Board& board, Spot at, const Look& look) {
    One& one = find(board, at);
    one.isSeen = true;
    one.age += canvas::stepSeconds;
    canvas::Skeleton& figure = *one.figure;
    const float size = figureOf(one.show).size * m_places.scale * bounce(one.age);
    figure.setPosition(look.at);
    figure.setScale(look.size * size);
    figure.setOpacity(uint8_t(look.opacity * 255));
    figure.setVisible(look.isShown);
    figure.setZ(one.isReady ? 90 : look.order == Look::Usual ? 50 + 2 * at.y : 69 + look.order);
}

void LivePieces::swell(const Board& board, Spot at) {
    if (!shows(board[at].block))
        return;
    One& one = find(board, at);
    one.isReady = true;
    switch (one.show) {
    case Show::Rocket: return startState(*one.figure, "Rocket_Ready", false, 1.6f);
    case Show::WideRocket: return startState(*one.figure, "Rocket_Plus_Ready", false, 1.6f);
    case Show::Popcorn: return startState(*one.figure, "Pop_Ready", false, 1.6f);
    case Show::Star: return startState(*one.figure, "ST_Ready", false, 1.6f);
    default: return startState(*one.figure, "MBall_Ready", false, 1.2f);
    }
}

void LivePieces::dropUnseen() {
    std::erase_if(m_pieces, [this](const One& one) {
        if (!one.isSeen)
            m_figures.giveBack(one.show, one.figure);
        return !one.isSeen;
    });
}
}
