/*
 * Darkens the window around an item's target and slides in the figure that uses the item. The
 * event stores the target and starts the effect on it; each step then reads the board's item,
 * fades the shade and poses the figure by the item's age. The shade can be lifted early, while the
 * figure stays until the item has no target.
 */
#include "puzzle/view/skills/cut_in.h"
#include "canvas/app.h"

namespace puzzle {
using namespace canvas;

void CutIn::prepare() {
    constexpr float side = 64; // of the picture
    // Shrinks the picture to one pixel, so that the scales given in paint are sizes in pixels.
    m_black = Stamp("blacklayer", 1 / side);
}

void CutIn::play(const Event& event) {
    if (event.kind != Event::ItemAimed)
        return;
    m_isDark = true;
    m_target = m_places.at(event.at);
    m_figures.play(event.value == Item::Hammer ? Show::HammerFalls : Show::WandCircles, m_target);
}

void CutIn::show() {
    const Item& item = m_board.item;
    m_isDark &= bool(item.target);
    // Dark after ten steps, light again after five.
    m_darkness = std::clamp(m_darkness + (m_isDark ? 0.1f : -0.2f), 0.f, 1.f);
    if (!item.target)
        return m_figures.release(m_role);
    const bool isHammer = item.inHand == Item::Hammer;
    const Wait& state = isHammer ? waits.hammerCutIn : waits.buddyCutIn;
    const float sliding = inSeconds(std::min(item.age, cutInSlideTime)), standing = inSeconds(item.age) - sliding;
    // While sliding in, the hammer's animation waits at its start and the other runs at half
    // speed. With a slide of 0.2 seconds, a speed of 1 and an age of 0.5, they are at 0.3 and 0.4.
    const float time = (isHammer ? 0 : sliding * float(state.speed) / 2) + standing * float(state.speed);
    const float outside = 10 * (inSeconds(cutInSlideTime) - sliding);
    Skeleton& figure = m_figures.keep(m_role, isHammer ? Show::HammerCutIn : Show::BuddyCutIn);
    startState(figure, state.state, false, 0, time);
    constexpr Vec2 half{400, 250}; // of its band
    const Vec2 high = app::window() - Vec2{half.x, 320} * m_places.scale, way = high - m_target;
    // If the band at the top would cover the target's cell, the figure goes to the bottom instead.
    const bool hidesTarget = std::abs(way.x) < half.x * m_places.scale + m_places.cell &&
                             std::abs(way.y) < half.y * m_places.scale + m_places.cell;
    figure.setPosition({high.x + half.x * outside * m_places.scale, hidesTarget ? 320 * m_places.scale : high.y});
}

void CutIn::paint(Painter& painter) const {
    const float opacity = m_darkness * 220 / 255, far = app::window().x + app::window().y, cell = m_places.cell;
    // The four areas meet at the target's cell without overlapping, as an overlap would look
    // darker. With a cell of 100 and far at 3000, a centre lies 1550 away and the area reaches
    // back 1500, which leaves 50, half the cell.
    for (const Side side : allSides) // above and below the target the whole width, beside it only its row
        m_black.paint(painter, m_target + m_places.towards(side) * ((far + cell) / 2 / cell),
                      stepX(side) ? Scale{far, cell} : Scale{2 * far, far}, opacity);
}
}
