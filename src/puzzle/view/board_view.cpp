#include "puzzle/view/board_view.h"
#include "canvas/app.h"

namespace puzzle {
using namespace canvas;

class BoardView::Sheet : public Node {
public:
    bool init(const BoardView* view, Paint paint) {
        m_view = view;
        m_paint = paint;
        setSize(app::window());
        return true;
    }

protected:
    void paint(Painter& painter) override { (m_view->*m_paint)(painter); }

private:
    const BoardView* m_view = nullptr;
    Paint m_paint = nullptr;
};

void BoardView::addSheet(int z, Paint paint, Node* parent) {
    (parent ? parent : this)->add(build<Sheet>(this, paint), z);
}

bool BoardView::init(const Board& board, const Places& places) {
    m_board = &board;
    m_places = places;
    loadPictures();
    m_grid = add(build<RippleNode>(), 50);
    addSheet(12, &BoardView::paintGround);
    addSheet(15, &BoardView::paintCovers);
    addSheet(20, &BoardView::paintWalls);
    addSheet(49, &BoardView::paintNewcomers);
    addSheet(0, &BoardView::paintPieces, m_grid);
    addSheet(99, &BoardView::paintLocks);

    m_figures.emplace(*this, places.scale);
    for (int colour = 0; colour < std::min(board.stage.colours, 6); ++colour)
        m_figures->prepare(Show(int(Show::BreakClock) + colour), 40);
    m_live.emplace(*m_figures, m_places);
    m_effects.emplace(*m_figures, *m_live, board, m_places);
    m_effects->shake = [this](Vec2 centre) { m_grid->ripple(centre, 1.8f); };
    show();
    return true;
}

void BoardView::play(const Event& event) { m_effects->play(event); }

void BoardView::show() {
    m_hintAge = m_board->hint.at ? m_hintAge + stepSeconds : 0;
    relaxGrip();
    m_live->update(*m_board, [this](Spot at) { return lookAt(at); });
    m_effects->update();
}

void BoardView::hold(const Grip& grip) {
    m_grip = grip;
    m_isHeld = true;
}

void BoardView::relaxGrip() {
    if (!m_grip.cell || m_board->swap.phase == Swap::There)
        return;
    if ((*m_board)[m_grip.cell].state != State::AtRest || m_board->swap.phase == Swap::Back)
        m_grip = {};
    if (m_isHeld)
        return;
    m_grip.right *= 0.6f;
    m_grip.down *= 0.6f;
    if (std::abs(m_grip.right) + std::abs(m_grip.down) < 0.01f)
        m_grip = {};
}
}
