/*
 * Paints spilled coffee as blots with joints laid over them. An event starts a timer for a new
 * cell; each step counts the timers down and works out which cells have a full-grown blot. Only
 * when that set differs from m_wet are the joints built anew, so the list that is painted belongs
 * to the cells in m_wet. The stamps have to be loaded before anything is painted.
 */
#include "puzzle/view/obstacles/puddle.h"
#include "canvas/app.h"
#include "canvas/names.h"

namespace puzzle {
using canvas::Vec2;

namespace {
constexpr float growTime = 0.4f;

// What joins the cells around one corner, by which of them are wet.
enum Wet { UpperLeft = 1, UpperRight = 2, LowerLeft = 4, LowerRight = 8 };
struct Corner {
    int wet;
    Puddle::Picture picture;
    int turn;
    Vec2 nudge;
};
// Of the sixteen patterns of four cells, eleven have a row. The other five, no wet cell or just
// one, leave nothing to join. The nudges are in the design's pixels and are scaled when a joint is
// made.
constexpr Corner corners[] = {
    {UpperLeft | UpperRight, Puddle::RightBank, 90, {0, 25}},
    {LowerLeft | LowerRight, Puddle::LeftBank, 90, {0, -23}},
    {UpperLeft | LowerLeft, Puddle::RightBank, 0, {-25, 0}},
    {UpperRight | LowerRight, Puddle::LeftBank, 0, {23, 0}},
    {UpperRight | LowerLeft, Puddle::Across, 0, {-5, -5}},
    {UpperLeft | LowerRight, Puddle::Across, 90, {-5, 5}},
    {UpperLeft | LowerLeft | LowerRight, Puddle::Bend, 0, {-5, 5}},
    {UpperLeft | UpperRight | LowerLeft, Puddle::Bend, 90, {4, 4}},
    {UpperLeft | UpperRight | LowerRight, Puddle::Bend, 180, {6, -6}},
    {UpperRight | LowerLeft | LowerRight, Puddle::Bend, 270, {-4, -5}},
    {UpperLeft | UpperRight | LowerLeft | LowerRight, Puddle::Middle, 0, {}},
};
}

void Puddle::prepare() {
    constexpr std::pair<Picture, const char*> files[] = {
        {Between, "Coffe_edge_1"}, {Across, "Coffe_edge_2"},          {Bend, "Coffe_edge_3"},
        {Middle, "Coffe_edge_4"},  {RightBank, "Coffe_bridge_2_3_6"}, {LeftBank, "Coffe_bridge_1_9_12"}};
    // A picture without its row stops the build here, instead of leaving an empty stamp in
    // m_pictures.
    static_assert(canvas::rowsInPlace(files, &std::pair<Picture, const char*>::first) == PictureCount);
    for (const auto& [picture, file] : files)
        m_pictures[picture] = Stamp(file, m_places.scale);
    m_blot = Stamp("Coffe_basic", Places::cellArt * m_places.scale);
    m_joints.reserve(4 * m_wet.size());
    for (const Show show : {Show::CupHolder, Show::CupCover, Show::CupEnds})
        m_figures.prepare(show, m_board.count(Block::CoffeeCup));
    m_figures.prepare(Show::Crown, 12);
    m_figures.prepare(Show::Drip, 4);
}

void Puddle::play(const Event& event) {
    if (event.kind != Event::CoffeeSpreads)
        return;
    m_grows[numberOf(event.at)] = growTime;
    m_figures.play(Show::Drip, m_places.at(event.at));
}

void Puddle::show() {
    decltype(m_wet) wet;
    for (const Spot at : m_board.spots()) {
        float& grows = m_grows[numberOf(at)];
        grows = std::max(0.f, grows - canvas::stepSeconds);
        // A cell joins its neighbours only when its own blot has grown, but leaves them at once
        // when its coffee goes. Coffee whose timer was never started counts as wet on the first
        // step.
        wet[numberOf(at)] = m_board[at].hasCoffee && grows <= 0;
    }
    if (std::exchange(m_wet, wet) != wet)
        join();
}

void Puddle::joinCorner(int x, int y) { // the upper left one of this cell
    // Each wet cell adds its bit: with only the upper left and this one wet, the sum is 1 + 8 = 9,
    // which finds Across turned by 90. Cells beside the board count as dry, so corners on the edge
    // need no special case.
    const int wet = isWet({x - 1, y - 1}) * UpperLeft | isWet({x, y - 1}) * UpperRight | isWet({x - 1, y}) * LowerLeft |
                    isWet({x, y}) * LowerRight;
    if (const Corner* corner = std::ranges::find(corners, wet, &Corner::wet); corner != std::end(corners))
        m_joints.push_back({corner->picture,
                            m_places.at(float(x) - 0.5f, float(y) - 0.5f) + corner->nudge * m_places.scale,
                            corner->turn});
}

void Puddle::join() {
    m_joints.clear();
    // One more corner than cells in each direction: two wet cells along the right or lower edge
    // also get their bank there.
    for (int x = 0; x <= columns; ++x)
        for (int y = 0; y <= rows; ++y)
            joinCorner(x, y);
    // Looking only right and down meets each pair of neighbours once. The joint lies on the middle
    // of their common edge.
    for (const Spot at : m_board.spots())
        for (const Side side : {Side::Right, Side::Down})
            if (isWet(at) && isWet(next(at, side)))
                m_joints.push_back({Between, m_places.at(at) + m_places.towards(side) / 2, 0});
}

void Puddle::paint(canvas::Painter& painter) const {
    // The blot grows fast at first and then slows: with half the time left its size is 1 - 0.25 =
    // 0.75.
    for (const Spot at : m_board.spots())
        if (const float left = m_grows[numberOf(at)] / growTime; m_board[at].hasCoffee)
            m_blot.paint(painter, m_places.at(at), 1 - left * left);
    for (const Joint& joint : m_joints)
        m_pictures[joint.picture].paint(painter, joint.at, 1, 1, float(joint.turn));
}
}
