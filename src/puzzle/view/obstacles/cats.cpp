/*
 * Draws a figure for each cat on the board. The first step counts the cats and sets figures aside
 * for them. After that, each pass over the cells pairs a cell with the role of the same number,
 * and picks animation, position and depth from the cat's state. m_shown links the two: it holds
 * how many cats the last pass met, and at zero the passes stop, so the count has to come first.
 */
#include "puzzle/view/obstacles/cats.h"
#include "engine/lib.h"

namespace puzzle {
namespace {
constexpr Time airborne = seconds(0.4); // of a hop
}

void Cats::prepare() {
    m_shown = int(std::ranges::count_if(m_board.spots(), [this](Spot at) { return bool(m_board[at].cat); }));
    m_figures.prepare(Show::Cat, m_shown ? m_shown + 1 : 0);
}

void Cats::place(Spot at, Role& role) {
    const Cat& cat = m_board[at].cat;
    canvas::Skeleton& figure = m_figures.keep(role, Show::Cat);
    const bool isHopping = cat.state == Cat::Hopping, isUnfound = cat.state == Cat::Hidden && !cat.hops;
    // When the peek is already running and the call returns false, the later branches are tried,
    // but none fits a hidden cat without hops, so its time is not drawn again.
    if (isUnfound && goOnWith(figure, "Peek_Front", true))
        figure.track()->setTime(vqLib::lookFloat(0, figure.track()->length)); // each in its own time
    else if (cat.state == Cat::Startled)
        goOnWith(figure, waits.catStartles.state, false);
    else if (isHopping && !cat.age)
        startState(figure, waits.catJumps.state, false, 1);
    else if (cat.state == Cat::Hidden && cat.hops)
        goOnWith(figure, "Perch_Front", true);

    const Look look = rideOf(m_board, m_places, at);
    // Halfway through the 0.4 seconds the cat is half a cell along; after them it stays a full
    // cell away.
    const float way = isHopping ? std::min(1.f, float(cat.age) / airborne) : 0;
    const float size = figureOf(Show::Cat).size * m_places.scale;
    // Three layers give hidden = 2 and a lift of 10 + 36 = 46; one layer or none gives 10.
    const int hidden = isUnfound ? std::max(0, traitsOf(m_board[at].block).layers - 1) : 0;
    const auto lift = float(10 + 18 * hidden); // a higher stack hides more of it
    figure.setPosition(look.at + m_places.towards(cat.side) * way + canvas::Vec2{0, lift * m_places.scale});
    figure.setScale({look.size.x * (isHopping && cat.side == Side::Right ? -size : size), look.size.y * size});
    figure.setZ(isUnfound ? depthOf(at.y) - 1
                          : depth::OverRows + cat.isOut()); // behind its stack, before what lies above
}

void Cats::show() {
    // The pass after the last cat has gone still runs, as the old count is tested. It releases the
    // last figure and leaves the count at zero.
    if (!std::exchange(m_shown, 0)) // no new ones come
        return;
    auto role = m_roles.begin();
    for (const Spot at : m_board.spots()) {
        m_shown += bool(m_board[at].cat);
        m_board[at].cat ? place(at, *role++) : m_figures.release(*role++);
    }
}
}
