#include "puzzle/view/skills/skill_show.h"
#include "puzzle/view/board_view.h"

namespace puzzle {
using canvas::Skeleton;
using canvas::Vec2;

namespace {
struct Need {
    Character character;
    Show show;
    int count;
};
constexpr Need needs[] = {
    {Character::Rush, Show::Runner, 1},
    {Character::Rush, Show::Dust, 8},
    {Character::Rush, Show::Tile, 8},
    {Character::Cross, Show::Ida, 2},
    {Character::Cross, Show::IdaActs, 1},
    {Character::Ice, Show::Frost, 1},
    {Character::Ice, Show::Frozen, 12},
    {Character::Ice, Show::Freezes, 12},
    {Character::Ice, Show::IceBursts, 12},
    {Character::Ice, Show::IceBreaks, 6},
    {Character::Ice, Show::IcePopcornFires, 44},
    {Character::Hit, Show::Nora, 2},
    {Character::Hit, Show::NoraActs, 4},
    {Character::Catch, Show::CatcherHops, 4},
    {Character::Catch, Show::Parachute, 4},
    {Character::Fight, Show::FighterHops, 1},
    {Character::Fight, Show::Finn, 1},
    {Character::Fight, Show::FinnActs, 1},
};

Show actOf(Character character) {
    return character == Character::Hit     ? Show::NoraActs
           : character == Character::Fight ? Show::FinnActs
                                           : Show::IdaActs;
}
}

void SkillShow::prepare() {
    for (const Need& need : needs)
        if (m_board.stage.hasSkills && need.character == m_board.stage.character)
            m_figures.prepare(need.show, need.count);
    m_figures.prepare(Show::Spark, m_board.stage.hasSkills ? 2 * int(m_board.flying.size()) : 0);
}

void SkillShow::play(const Event& event) {
    const Character character = m_board.stage.character;
    const Vec2 middle = m_places.at(event.at);
    switch (event.kind) {
    case Event::HelperActs: m_figures.play(actOf(character), feetAt(event.at))->setZ(depth::OverPieces); break;
    case Event::HitAgain: { // the blast is there already: so is her fist
        Skeleton* figure = m_figures.play(Show::NoraActs, feetAt(event.at));
        const Figure& look = figureOf(Show::NoraActs);
        startState(*figure, look.state, false, look.speed, inSeconds(firstHitTime) * look.speed);
        figure->setZ(depth::Blasts);
        break;
    }
    case Event::RushPasses:
        m_figures.play(Show::Dust, middle);
        if (m_board[event.at].isPresent)
            m_figures.play(Show::Tile, middle);
        break;
    case Event::SkillTriggered:
        if (character == Character::Ice)
            m_figures.play(Show::Frost, m_places.at(Spot{columns / 2, rows / 2}));
        break;
    case Event::Freezes: m_figures.play(Show::Freezes, middle); break;
    case Event::IceBursts: m_figures.play(Show::IceBursts, middle); break;
    default: break;
    }
}

void SkillShow::showRunner() {
    const Skill& skill = m_board.skill;
    if (skill.phase != Skill::Rush)
        return m_figures.release(m_runner);
    const float way = float(skill.passLength() * skill.age) / rushPassTime;
    const Spot through = skill.crossing();
    const Vec2 at = skill.isRowPass() ? m_places.at(way, through.y) : m_places.at(through.x, way);
    m_figures.keep(m_runner, Show::Runner).setPosition(at - Vec2{0, m_places.lift()});
}

void SkillShow::showParachutes() {
    for (size_t i = 0; i < m_parachutes.size(); ++i) {
        const Parachute& one = m_board.parachutes[i];
        const float height = Places::parachuteHeight * m_places.scale * float(one.left) / parachuteTime;
        if (one.left)
            m_figures.keep(m_parachutes[i], Show::Parachute).setPosition(feetAt(one.at) + Vec2{0, height});
        else
            m_figures.release(m_parachutes[i]);
    }
}

void SkillShow::showIce() {
    constexpr uint8_t opacity = 210;
    const size_t before = std::exchange(m_iceCount, 0);
    for (const Spot at : m_board.spots()) {
        if (!m_board[at].ice)
            continue;
        const Look look = m_view.lookAt(at);
        Skeleton& ice = m_figures.keep(m_ice[m_iceCount++], Show::Frozen);
        goOnWith(ice, m_board[at].ice > 1 ? "Chr_004_Ice1" : "Chr_004_Ice2", true);
        ice.setPosition(look.at);
        ice.setZ(depthOf(at.y) + 1);
        ice.setScale(look.size * m_places.scale);
        ice.setOpacity(uint8_t(look.opacity * opacity));
    }
    for (size_t i = m_iceCount; i < before; ++i)
        m_figures.release(m_ice[i]);
}

void SkillShow::show() {
    showRunner();
    showParachutes();
    showIce();
}
}
