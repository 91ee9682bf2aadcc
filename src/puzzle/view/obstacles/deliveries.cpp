/*
 * Shows a delivered approval as two figures, one after the other. An event fills an unused record
 * with a stamping figure; once that animation has ended, the record's role changes to the approved
 * figure, which moves one cell towards its side and fades. Releasing the figure makes the record
 * free again.
 */
#include "puzzle/view/obstacles/deliveries.h"

namespace puzzle {
void Deliveries::prepare() {
    for (const Show show : {Show::Stamping, Show::Approved})
        m_figures.prepare(show, m_board.count(Block::Approval));
}

void Deliveries::play(const Event& event) {
    if (event.kind != Event::ApprovalDelivered)
        return;
    const auto free = std::ranges::find_if(m_deliveries, [](const Delivery& one) { return !one.role.figure; });
    // With all seven records in use, a further delivery is not shown.
    if (free == m_deliveries.end())
        return;
    *free = {
        {Show::Stamping, m_figures.take(Show::Stamping, m_places.at(event.at), false)}, event.at, Side(event.value)};
}

void Deliveries::slide(Delivery& one) {
    canvas::Skeleton& figure = m_figures.keep(one.role, Show::Approved);
    const float way = float(one.slid += oneStep) / objectStepTime;
    goOnWith(figure, stepStateOf(one.side), true);
    figure.setPosition(m_places.at(one.at) + m_places.towards(one.side) * way);
    // Fully opaque for the first half of the way: at 0.75 the factor is 0.5, at 1 it is 0.
    figure.setOpacity(uint8_t(255 * std::clamp(2 - 2 * way, 0.f, 1.f)));
    if (way >= 1)
        m_figures.release(one.role);
}

void Deliveries::show() {
    // After the first step the role holds a looping figure, so slid, and no longer the animation's
    // end, keeps it moving.
    for (Delivery& one : m_deliveries)
        if (one.role.figure && (one.slid || hasEnded(*one.role.figure)))
            slide(one);
}
}
