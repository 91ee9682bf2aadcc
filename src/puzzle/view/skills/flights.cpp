/*
 * Draws the figures that hop between the board and the places beside it. The board's flights hold
 * kind, cell and age, and the role of the same index holds the figure. Each step turns the age
 * into a point on the ground and a height above it; the shadow uses the ground point alone. Events
 * add the extra figures at take-off and landing.
 */
#include "puzzle/view/skills/flights.h"
#include "canvas/app.h"
#include "canvas/names.h"
#include <numbers>

namespace puzzle {
using canvas::Vec2;

namespace {
constexpr Time crouching = seconds(0.3);
constexpr float hopHeight = 270, tall = 740; // of a person, who is drawn smaller

struct Kind {
    Flight::Kind flight;
    Show show;
    Goal goal; // None: it flies onto the board
};
constexpr Kind kinds[] = {{Flight::SmallBuried, Show::SmallBuriedHops, Goal::Buried},
                          {Flight::LargeBuried, Show::LargeBuriedHops, Goal::Buried},
                          {Flight::Cat, Show::CatHops, Goal::Cats},
                          {Flight::Parachute, Show::CatcherHops, Goal::None},
                          {Flight::Fighter, Show::FighterHops, Goal::None},
                          {Flight::OffWork, Show::ColleagueHops, Goal::OffWork}};
// The rows must follow the order of Flight::Kind, because flight.kind is used as the index.
static_assert(canvas::rowsInPlace(kinds, &Kind::flight) == canvas::namesOf<Flight::Kind>());

// Stays 0 during the crouch, then grows evenly to 1 at flightTime.
float shareOf(const Flight& flight) { return float(std::max(0, flight.age - crouching)) / (flightTime - crouching); }
}

void Flights::prepare() {
    m_shadow = Stamp("Chr_Shadow", m_places.scale);
    // Figures are set aside only for goals that still lack something; kinds that fly onto the
    // board have no goal to ask for.
    for (const Kind& kind : kinds)
        if (kind.goal != Goal::None && m_board.progress.missing(kind.goal) > 0) {
            m_figures.prepare(kind.show, 2);
            m_figures.prepare(Show::Rescued, 2);
        }
    m_figures.prepare(Show::GoesHome, m_board.offWorkAtStart);
}

// Runs from the cell to the goal's place beside the board, which is lower for the goal shown at
// index 2. Without a goal the way is reversed, from beside the board to the cell, and a parachute
// ends above it. The new end is worked out from the cell before from is overwritten.
Vec2 Flights::groundOf(const Flight& flight) const {
    const Goal goal = kinds[flight.kind].goal;
    Vec2 from = m_places.at(flight.at), to = m_places.beside(163, m_board.progress.shownGoal(2) == goal ? 30 : 130);
    if (goal == Goal::None) {
        to = from + Vec2{0, flight.kind == Flight::Parachute ? Places::parachuteHeight * m_places.scale : 0};
        from = m_places.beside(118, -450);
    }
    return from + (to - from) * shareOf(flight);
}

// A hop from the upper rows is flatter, so that all of him stays in sight.
float Flights::hopOf(const Flight& flight, float size) const {
    const float highest = canvas::app::window().y - tall * size + m_places.lift();
    float most = hopHeight * m_places.scale;
    Flight later = flight;
    // Tries points along the whole flight and keeps the lowest peak that fits: with 50 free where
    // the sine is 0.5, the peak may be 100 at most. It starts after the crouch and stops before
    // the landing, because the sine is 0 at both ends and would be divided by.
    for (later.age = crouching + flightTime / 10; later.age < flightTime; later.age += flightTime / 10) {
        const float rise = std::sin(shareOf(later) * std::numbers::pi_v<float>);
        most = std::min(most, std::max(0.f, highest - groundOf(later).y) / rise);
    }
    return most * std::sin(shareOf(flight) * std::numbers::pi_v<float>);
}

void Flights::play(const Event& event) {
    if (event.kind != Event::FlightStarts && event.kind != Event::FlightLands)
        return;
    const Flight& flight = m_board.flights[size_t(event.value)];
    const Role& role = m_roles[size_t(event.value)];
    if (event.kind == Event::FlightStarts && flight.kind == Flight::OffWork)
        startState(*m_figures.play(Show::GoesHome, m_places.at(event.at)), "Off_Work", false, 1, 0.2f);
    // The rescue appears where the figure is now, so the role must still have one. The two kinds
    // that fly onto the board are left out.
    if (event.kind == Event::FlightLands && role.figure && role.show != Show::CatcherHops &&
        role.show != Show::FighterHops)
        m_figures.play(Show::Rescued, role.figure->position());
}

void Flights::show() {
    for (size_t i = 0; i < m_roles.size(); ++i) {
        const Flight& flight = m_board.flights[i];
        if (!flight.isActive) {
            m_figures.release(m_roles[i]);
            continue;
        }
        const Kind& kind = kinds[flight.kind];
        const float height = hopOf(flight, figureOf(kind.show).size * m_places.scale);
        // A figure grows slightly as it rises: at a height of 200 by 0.02.
        const float size = figureOf(kind.show).size * m_places.scale + 0.0001f * height;
        canvas::Skeleton& figure = m_figures.keep(m_roles[i], kind.show);
        figure.setPosition(groundOf(flight) + Vec2{0, height - m_places.lift()});
        // Those bound for the board travel the other way and are mirrored.
        figure.setScale({kind.goal == Goal::None ? -size : size, size});
    }
}

void Flights::paint(canvas::Painter& painter) const {
    for (const Flight& flight : m_board.flights)
        if (flight.isActive)
            m_shadow.paint(painter, groundOf(flight) - Vec2{0, m_places.lift()});
}
}
