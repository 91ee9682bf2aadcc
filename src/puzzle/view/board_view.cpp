#include "puzzle/view/board_view.h"
#include "canvas/app.h"
#include "puzzle/view/obstacles/cats.h"
#include "puzzle/view/obstacles/deliveries.h"
#include "puzzle/view/obstacles/puddle.h"
#include "puzzle/view/skills/cut_in.h"
#include "puzzle/view/skills/flights.h"
#include "puzzle/view/skills/skill_show.h"

namespace puzzle {
using namespace canvas;

class BoardView::Sheet : public Node {
public:
    bool init(std::function<void(Painter&)> paint) {
        m_paint = std::move(paint);
        setSize(app::window());
        return true;
    }

protected:
    void paint(Painter& painter) override { m_paint(painter); }

private:
    std::function<void(Painter&)> m_paint;
};

void BoardView::addSheet(int z, Paint paint) { m_grounds.at(z).add(build<Sheet>(std::move(paint)), z); }

template<class Kind> Kind* BoardView::addAct(std::optional<int> paintsAt) {
    Act* act = m_acts.emplace_back(std::make_unique<Kind>(Act::Set{*this, *m_figures, *m_board, m_places})).get();
    act->prepare();
    if (paintsAt)
        m_grounds.at(*paintsAt).add(build<Sheet>(std::bind_front(&Act::paint, act)), *paintsAt);
    return static_cast<Kind*>(act);
}

bool BoardView::init(const Board& board, const Places& places, Node& over) {
    m_board = &board;
    m_pieces = add(build<RippleNode>(), depth::InRow);
    m_grounds = {this, m_pieces, &over};
    m_places = places;
    loadPictures();
    const auto addPart = [this](int z, auto paint) { addSheet(z, std::bind_front(paint, this)); };
    addPart(depth::Ground, &BoardView::paintGround);
    addPart(depth::Buried, &BoardView::paintBuried);
    addPart(depth::Covers, &BoardView::paintCovers);
    addPart(depth::Walls, &BoardView::paintWalls);
    addPart(depth::UnderRows, &BoardView::paintNewcomers);
    for (int row = 0; row < rows; ++row)
        addSheet(depthOf(row), [this, row](Painter& painter) { paintRow(painter, row); });
    addPart(depth::OverRows, &BoardView::paintSlides);
    for (const Look::Order order : {Look::Passes, Look::Covers})
        addSheet(depth::OverRows + int(order), [this, order](Painter& painter) { paintAbove(painter, order); });
    addPart(depth::OverRows + 3, &BoardView::paintFlyers);
    addPart(depth::OverPieces, &BoardView::paintLocks);
    findWays();
    addPart(depth::OverRows, &BoardView::paintWays);

    m_figures.emplace(m_grounds, places.scale);
    prepareFigures();
    m_live.emplace(*m_figures, m_places);
    m_effects.emplace(*m_figures, *m_live, board, m_places);
    m_effects->shake = [this](Vec2 centre) { m_pieces->ripple(centre, 1.8f); };
    m_flyers.emplace(*m_figures, board, m_places);
    m_fixtures.emplace(*this, *m_figures, board, m_places);
    m_breeze.emplace(*m_figures, board, m_places);
    if (board.hasCoffee)
        addAct<Puddle>(depth::Spills);
    addAct<Cats>();
    addAct<Deliveries>();
    addAct<SkillShow>();
    addAct<Flights>(depth::Flights);
    m_cutIn = addAct<CutIn>(depth::Shade);
    m_cursor = m_figures->take(Show::Cursor, {}, true);
    show();
    return true;
}

// What any turn may need, so that none of it has to be read while the player waits for his blast.
void BoardView::prepareFigures() {
    for (const auto& [colour, show] :
         std::span(bursts).first(std::min(size_t(m_board->stage.colours), std::size(bursts))))
        m_figures->prepare(show, 40);
    for (const Show show : {Show::Popcorn, Show::Star, Show::MirrorBall, Show::Move, Show::Merge, Show::Tile,
                            Show::RocketFires, Show::PopcornFires, Show::PopcornLands, Show::StarFires, Show::BallFires,
                            Show::BallLine, Show::BallMarks, Show::BallBursts, Show::BoardBursts})
        m_figures->prepare(show, show == Show::PopcornFires ? 24 : 4);
    m_figures->prepare(m_board->stage.hasWideRockets ? Show::WideRocket : Show::Rocket, 8);
    m_figures->prepare(Show::Outline, 24);
    const auto prepareWhere = [this](auto&& has, std::initializer_list<Show> shows) {
        const int count = int(std::ranges::count_if(m_board->spots(), [&](Spot at) { return has((*m_board)[at]); }));
        for (const Show show : shows)
            m_figures->prepare(show, std::min(count, 12));
    };
    prepareWhere([](const Cell& cell) { return isDocuments(cell.block); }, {Show::Box1, Show::Box2, Show::Box3});
    prepareWhere([](const Cell& cell) { return cell.isLocked(); }, {Show::Lock1, Show::Lock2});
    prepareWhere([](const Cell& cell) { return cell.bundleLevel; }, {Show::Snow, Show::Ice, Show::Tile});
    prepareWhere([this](const Cell&) { return m_board->hasTurf; }, {Show::Turf});
    prepareWhere([](const Cell& cell) { return cell.block == Block::Garbage || cell.block == Block::TrashCan; },
                 {Show::Papers, Show::PaperThrow});
}

bool BoardView::liftShade() { return m_cutIn->liftShade(); }

void BoardView::play(const Event& event) {
    m_fixtures->play(event);
    for (const auto& act : m_acts)
        act->play(event);
    switch (event.kind) {
    case Event::PieceStarts: return m_flyers->start(event.value);
    case Event::NoMoves: return showNotice();
    case Event::Shuffled:
        m_acting.shuffle = 0;
        if (m_notice)
            m_notice->leave();
        return;
    default: m_effects->play(event);
    }
}

void BoardView::show() {
    m_acting.hint = m_board->hint.at ? m_acting.hint + stepSeconds : 0;
    m_acting.shuffle += stepSeconds;
    m_acting.age = std::fmod(m_acting.age + stepSeconds, 1000.f);
    relaxGrip();
    m_live->update(*m_board, [this](Spot at) { return lookAt(at); });
    m_effects->update();
    m_flyers->update();
    m_fixtures->update();
    m_breeze->update();
    for (const auto& act : m_acts)
        act->show();
    placeCursor();
}

void BoardView::hold(const Grip& grip) {
    m_acting.grip = grip;
    m_isHeld = true;
}

BoardView::Swapped BoardView::swapped(Spot at) const {
    const Vec2 way = (lookAt(at).at - m_places.at(at)) / m_places.cell;
    return {{at, way.x, -way.y}, (*m_board)[at].id};
}

void BoardView::relaxGrip() {
    const Board& board = *m_board;
    if (board.swap.phase != Swap::None && board.swap.to) {
        m_dragged = swapped(board.swap.from);
        m_partner = swapped(board.swap.to);
        return;
    }
    const auto comeBack = [&](Swapped& one, Grip& grip) { // when something got in their way
        if (const Swapped last = std::exchange(one, {}); last.id)
            grip = board[last.lean.cell].id == last.id ? last.lean : Grip{};
    };
    comeBack(m_dragged, m_acting.grip);
    comeBack(m_partner, m_acting.pushed);
    const auto relax = [&](Grip& grip, bool isHeld) {
        if (grip.cell && board[grip.cell].state != State::AtRest)
            grip = {};
        if (isHeld)
            return;
        grip.right *= 0.7f;
        grip.down *= 0.7f;
        if (std::abs(grip.right) + std::abs(grip.down) < 0.01f)
            grip = {};
    };
    relax(m_acting.grip, m_isHeld);
    relax(m_acting.pushed, false);
}

void BoardView::placeCursor() {
    const Spot at = m_board->finger.cursor;
    m_cursor->setVisible(at && (m_isTouched || isFiring((*m_board)[at].block)));
    if (at)
        m_cursor->setPosition(lookAt(at).at);
}
}
