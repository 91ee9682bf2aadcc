#include "puzzle/flow/counters.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/ink.h"
#include "gamedata/stages.h"
#include "puzzle/view/places.h"

using namespace canvas;

namespace puzzle {
float sideRoom() { return Places(app::window(), getGameUiScale()).sideRoom; }

bool Counters::init(const Progress& progress) {
    m_progress = &progress;
    setScale(getGameUiScale());
    setPosition({sideRoom(), app::window().y / 2});
    const auto place = [&](Ptr<Node> thing, Vec2 at, float size = 1) {
        thing->setPosition(at);
        thing->setScale(size);
        return add(std::move(thing));
    };
    const auto label = [&](std::string_view text, float size, framework::Ink ink, Vec2 at) {
        return static_cast<vqLabelShadow*>(place(framework::makeLabel(text, size, ink), at));
    };
    place(Picture::load("ui/Board_stagemenu_le01.png"), {146, 375});
    label("LEVEL", 32, {{158, 158, 158}}, {116, 327});
    label(vqGame::the().getCurrentStageData().getStageName(), 38, {{73, 104, 233}}, {200, 327});
    m_moves.label = label("", 68, framework::black, {146, 254});
    for (int i = 0; i < 2; ++i) {
        const Goal goal = progress.shownGoal(i + 1);
        if (goal == Goal::None)
            break;
        const float y = i ? 26.f : 138.f;
        if (goal == Goal::Blocks)
            for (const auto& [file, x] :
                 {std::pair{"ui/P_Basic_6_a.png", 68}, {"ui/P_Basic_2_a.png", 112}, {"ui/P_Basic_1_a.png", 90}})
                place(Picture::load(file), {float(x), y + (x == 90 ? -8.f : 10.f)}, 0.5f);
        m_goals[i].label = label("", 44, {{255, 255, 255}, {112, 66, 30}, 3}, {188, y});
        m_goals[i].check = place(Picture::load("ui/Label_Check_A.png"), {188, y});
    }
    update(0);
    updateEachStep();
    return true;
}

void Counters::update(float) {
    show(m_moves, m_progress->movesLeft);
    for (int i = 0; i < 2 && m_goals[i].label; ++i)
        show(m_goals[i], std::max(0, m_progress->missing(m_progress->shownGoal(i + 1))));
}

void Counters::show(Counter& counter, int value) {
    if (counter.shown == value)
        return;
    const bool isFirst = counter.shown < 0;
    counter.shown = value;
    counter.label->setString(std::to_string(value));
    if (counter.check) {
        counter.check->setVisible(value == 0);
        counter.label->setVisible(value > 0);
    }
    if (isFirst)
        return;
    counter.label->stopMotions();
    counter.label->start(inOrder({scaleTo(1.3f, 0.06f), scaleTo(1, 0.16f)}));
}
}
