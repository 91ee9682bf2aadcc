// The parts of a board that lie still, painted from its cells.
#include "puzzle/view/board_view.h"

namespace puzzle {
using namespace canvas;

namespace {
// Three layers in the Breaking state are painted as a stack of two. If the hit went to the lock,
// the stack loses nothing and keeps its own picture, as does a block with a single layer.
Block pictureOf(const Cell& cell) { // while a stack's top layer flies off, the others stay
    const int layers = traitsOf(cell.block).layers;
    return layers > 1 && cell.state == State::Breaking && !cell.isLockHit ? documentsWith(layers - 1) : cell.block;
}

constexpr std::pair<Block, const char*> pieces[] = {
    {Block::Clock, "P_Basic_1_a"},     {Block::FlowerPot, "P_Basic_2_a"}, {Block::Cup, "P_Basic_3_a"},
    {Block::Mouse, "P_Basic_6_a"},     {Block::Diary, "P_Basic_5_a"},     {Block::Tablet, "P_Basic_4_a"},
    {Block::Documents3, "P_Documen3"}, {Block::Documents2, "P_Documen2"}, {Block::Documents1, "P_Documen1"},
    {Block::OffWork, "P_OffWork1"},    {Block::Parcel, "P_Delivery"},     {Block::Garbage, "P_Garbage"}};
// loadPictures fills m_blocks from the table above alone, so a block that is neither there nor a
// live piece would be painted with a stamp that was never loaded. The check below turns that into
// a build error.
constexpr bool hasLook(const Traits& one) {
    return one.block == Block::None || LivePieces::shows(one.block) ||
           std::ranges::count(pieces, one.block, &std::pair<Block, const char*>::first);
}
static_assert(std::ranges::all_of(traits, hasLook), "each block needs a picture here, or a figure in live_pieces.h");
}

// Needs the board and the places, and has to run before any of the paint methods. The rim is
// appended to m_rim, not replaced, so a second call would list its cells twice.
void BoardView::loadPictures() {
    constexpr float art = Places::cellArt;
    const auto load = [&](const char* name) { return Stamp(name, art * m_places.scale); };
    for (const auto& [block, name] : pieces)
        m_blocks[size_t(block)] = load(name);
    m_ground = {load("p_block_bg_04"), load("p_block_bg_M_03"), load("P_Block_m_02"), load("P_Block_01")};
    // The buried ones lie across cells and are not pieces, so they go without the cellArt factor.
    m_buried = {Stamp("P_Char22_1", m_places.scale), Stamp("P_Char23_1", m_places.scale)};
    m_bundles = {load("P_Bundle1"), load("P_Bundle2"), load("P_Bundle3")};
    m_locks = {load("P_Locker1"), load("P_Locker2")};
    m_turf = load("P_Turf");
    // A cell belongs to the rim if one of the eight around it is not present. At the edge this
    // also asks for spots beside the board, so the board's index has to answer for those.
    std::ranges::copy_if(m_board->spots(), std::back_inserter(m_rim), [this](Spot at) {
        for (int x = at.x - 1; x <= at.x + 1; ++x)
            for (int y = at.y - 1; y <= at.y + 1; ++y)
                if (!(*m_board)[Spot{x, y}].isPresent)
                    return true;
        return false;
    });
    m_wallRight = load("P_Wall_R_b");
    m_wallDown = load("P_Wall_D_b");
    m_way = load("P_Way");
}

void BoardView::paintGround(Painter& painter) const {
    // A whole layer is painted before the next one begins. Cell by cell, the lower layers of one
    // cell would cover the upper ones of its neighbour wherever the pictures overlap. All layers
    // but the last are needed only along the rim.
    for (size_t i = 0; i < m_ground.size(); ++i) // cells join into one board
        for (const Spot at : i + 1 < m_ground.size() ? std::span(m_rim) : m_board->spots())
            m_ground[i].paint(painter, m_places.at(at));
}

void BoardView::paintBuried(Painter& painter) const { // below the paper that covers them
    for (const Buried& one : m_board->buried)
        if (one.at) {
            // The middle of all the cells it takes up: two cells wide from column 3 gives 3 + 0.5
            // = 3.5, and a single cell gives its own middle.
            const Vec2 middle =
                m_places.at(float(one.at.x) + float(one.width - 1) / 2, float(one.at.y) + float(one.height - 1) / 2);
            m_buried[one.isLarge()].paint(painter, middle, 1, 1, one.isTurned ? 90 : 0);
        }
}

void BoardView::paintCovers(Painter& painter) const {
    for (const Spot at : m_board->spots()) {
        const Cell& cell = (*m_board)[at];
        if (cell.hasTurf)
            m_turf.paint(painter, m_places.at(at));
        // Levels 1 to 3 take pictures 0 to 2, so a level must not go above the number of bundle
        // pictures.
        if (cell.bundleLevel > 0)
            m_bundles[size_t(cell.bundleLevel - 1)].paint(painter, m_places.at(at));
    }
}

void BoardView::paintWalls(Painter& painter) const {
    // Cut to whole pixels: at a scale of 0.5 the 3.5 become 3. It moves a wall outwards from the
    // middle of its cell, to the right or, as y grows upwards, down by subtraction.
    const auto aside = float(int(7 * m_places.scale));
    for (int x = 0; x < columns; ++x)
        for (int y = 0; y < rows; ++y) {
            const Cell& cell = (*m_board)[Spot{x, y}];
            if (cell.wallRight)
                m_wallRight.paint(painter, m_places.at(Spot{x, y}) + Vec2{aside, 0});
            if (cell.wallDown)
                m_wallDown.paint(painter, m_places.at(Spot{x, y}) - Vec2{0, aside});
        }
}

// They come out from under the edge of the board.
void BoardView::paintNewcomers(Painter& painter) const {
    for (const Newcomer& one : m_board->newcomers) {
        if (!one.isActive)
            continue;
        // The share of the cell that the piece has entered, held between 0 and 1 so that the part
        // shown below stays within the picture.
        const float in = std::clamp(float(one.progress) / cellLength, 0.f, 1.f);
        // Only the leading part is shown. With a quarter of the way done, a piece moving down is
        // painted three quarters of a cell above its goal, and just its lower quarter appears,
        // which lies inside the goal cell. Offset and part change together, so the piece seems to
        // come out from a fixed edge.
        const Rect shown = one.side == Side::Down    ? Rect{0, 0, 1, in}
                           : one.side == Side::Up    ? Rect{0, 1 - in, 1, in}
                           : one.side == Side::Right ? Rect{1 - in, 0, in, 1}
                                                     : Rect{0, 0, in, 1};
        m_blocks[size_t(one.piece.block)].paintPart(
            painter, m_places.at(one.to) - m_places.towards(one.side) * (1 - in), shown, float(one.age) / 4);
    }
}

void BoardView::paintRow(Painter& painter, int row) const {
    for (int x = 0; x < columns; ++x) {
        const Spot at{x, row};
        const Cell& cell = (*m_board)[at];
        // Live pieces are figures of their own; painted here as well, they would appear twice.
        if (!cell.isPresent || cell.isEmpty() || LivePieces::shows(cell.block))
            continue;
        // Pieces with another order are left to paintAbove, which is told the order to look for.
        if (const Look look = lookAt(at); look.isShown && look.order == Look::Usual)
            m_blocks[size_t(pictureOf(cell))].paint(painter, look.at, look.size, look.opacity);
    }
}

void BoardView::paintAbove(Painter& painter, Look::Order order) const { // what is swapped, or held
    const Spot held = m_acting.grip.cell, from = m_board->swap.from, to = m_board->swap.to;
    // When the held cell is also one end of the swap, that end is replaced by an empty spot and
    // skipped below, so its piece is not painted twice. Holding from gives the list held, nothing,
    // to.
    for (const Spot at : {held, held == from ? Spot{} : from, held == to ? Spot{} : to}) {
        const Cell& cell = (*m_board)[at];
        if (!at || cell.isEmpty() || LivePieces::shows(cell.block))
            continue;
        if (const Look look = lookAt(at); look.isShown && look.order == order)
            m_blocks[size_t(pictureOf(cell))].paint(painter, look.at, look.size, look.opacity);
    }
}

void BoardView::paintSlides(Painter& painter) const {
    for (const Effects::Slide& slide : m_effects->slides()) {
        const Vec2 from = m_places.at(slide.from), to = m_places.at(slide.to);
        // Capped at 1, so a slide whose time is over rests on its goal for as long as it stays in
        // the list.
        const float way = std::min(1.f, float(m_board->clock - slide.start) / float(slideTime));
        m_blocks[size_t(slide.block)].paint(painter, from + (to - from) * way);
    }
}

// Collects the signs that paintWays draws. It adds to m_ways without clearing it, so calling it
// again would double them.
void BoardView::findWays() {
    const Board& board = *m_board;
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        const bool isBelt = cell.ground == Ground::Belt;
        const Side side = isBelt ? cell.beltSide : cell.flow.leaves();
        const Spot to = next(at, side);
        // A belt gets a sign only if it hands over to the very next cell on its side, not if it
        // leads elsewhere. Other ground needs a flow, a present neighbour and no wall between;
        // these three conditions all belong to the second branch.
        if (isBelt ? cell.beltTo == to : cell.flow != Flow{} && board[to].isPresent && !board.isWalled(at, to))
            m_ways.emplace_back(at, side);
    }
}

void BoardView::paintWays(Painter& painter) const {
    constexpr float ofFlow = 0.7f; // there are many of them, and a breeze runs along
    for (const auto& [at, side] : m_ways) {
        const float size = (*m_board)[at].ground == Ground::Belt ? 1 : ofFlow;
        // Half a cell along puts the sign on the edge between the two cells. Unturned, the picture
        // points right, as degreesOf counts from there.
        m_way.paint(painter, m_places.at(at) + m_places.towards(side) / 2, size, 1, degreesOf(side));
    }
}

void BoardView::paintLocks(Painter& painter) const {
    for (const Spot at : m_board->spots())
        if (const int level = (*m_board)[at].lockLevel; level > 0) {
            // The lock takes position and size from rideOf, not from the fixed middle of the cell,
            // so it goes along when its cell is moved.
            const Look look = rideOf(*m_board, m_places, at);
            // Level 1 takes the first picture; level 2 and all above share the second.
            m_locks[size_t(std::min(level, 2) - 1)].paint(painter, look.at, look.size);
        }
}
}
