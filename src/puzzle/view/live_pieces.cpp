#include "puzzle/view/live_pieces.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace puzzle {
namespace {
Show helperOf(Character character) {
    return character == Character::Hit ? Show::Nora : character == Character::Fight ? Show::Finn : Show::Ida;
}

Show showOf(const Board& board, const Cell& cell) {
    switch (cell.block) {
    case Block::Popcorn: return Show::Popcorn;
    case Block::ShootingStar: return Show::Star;
    case Block::MirrorBall: return Show::MirrorBall;
    case Block::OffWork: return Show::Colleague;
    case Block::TrashCan: return Show::TrashCan;
    case Block::CoffeeCup:
        return cell.cupLevel == 1 ? Show::CupHolder : cell.cupLevel == 2 ? Show::CupCover : Show::Cup;
    case Block::Helper: return helperOf(board.stage.character);
    default: return board.stage.hasWideRockets ? Show::WideRocket : Show::Rocket;
    }
}

// The employee whose clothes the player chose; -1: no person.
int employeeOf(Show show) {
    switch (show) {
    case Show::Colleague: return 0;
    case Show::TrashCan: return 13;
    case Show::Ida: return 20;
    case Show::Nora: return 1;
    case Show::Finn: return 15;
    default: return -1;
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

// Characters say how they are.
void behave(const Cell& cell, canvas::Skeleton& figure) {
    const auto change = [&](const char* state, float speed) {
        if (!figure.track() || figure.track()->animation != state)
            startState(figure, state, true, speed);
    };
    if (cell.block == Block::OffWork && cell.state == State::Moving)
        change("Walk_Front2", 4);
    else if (cell.block == Block::OffWork && cell.wobble <= 0)
        change("Idle_Front2", 2);
    else if (cell.block == Block::TrashCan && cell.trashHits > 0)
        change("Angry_Front", 2);
}
}

bool LivePieces::shows(Block block) {
    return isSpecial(block) || block == Block::OffWork || block == Block::TrashCan || block == Block::CoffeeCup ||
           block == Block::Helper;
}

LivePieces::One& LivePieces::find(const Board& board, Spot at) {
    const Cell& cell = board[at];
    const Show show = showOf(board, cell);
    for (One& one : m_pieces)
        if (one.id == cell.id && one.show == show)
            return one;
    canvas::Skeleton* figure = m_figures.take(show, m_places.at(at), true);
    if (isRocket(cell.block))
        showArrows(*figure);
    figure->setAngle(cell.block == Block::RowRocket ? 90 : 0);
    if (const int employee = employeeOf(show); employee >= 0 && vqSave::ifAny())
        figure->setSkin(player().getCharacterSkin(employee));
    if (cell.block == Block::OffWork && figure->track()) // nobody breathes in step
        figure->track()->speed = vqLib::lookFloat(1.5f, 2.7f);
    return m_pieces.emplace_back(One{cell.id, show, figure});
}

void LivePieces::place(const Board& board, Spot at, const Look& look) {
    One& one = find(board, at);
    one.isSeen = true;
    one.age += canvas::stepSeconds;
    canvas::Skeleton& figure = *one.figure;
    const bool isPerson = employeeOf(one.show) >= 0;
    const float size = figureOf(one.show).size * m_places.scale * (isPerson ? 1 : bounce(one.age));
    figure.setPosition(look.at - canvas::Vec2{0, isPerson ? float(int(34 * m_places.scale)) : 0}); // they stand
    figure.setScale(look.size * size);
    figure.setOpacity(uint8_t(look.opacity * 255));
    figure.setVisible(look.isShown);
    figure.setZ(one.isReady ? 90 : look.order == Look::Usual || isPerson ? 50 + 2 * at.y : 69 + look.order);
    behave(board[at], figure);
}

void LivePieces::swell(const Board& board, Spot at) {
    if (!isSpecial(board[at].block))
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
