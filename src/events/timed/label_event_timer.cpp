#include "events/timed/label_event_timer.h"
#include "framework/kit/texts.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace framework;

namespace {
enum { Plate = 1, Time };
constexpr auto look = table(picture("ui/Board_time_b.png").anchor(0, 0).as(Plate), picture("ui/time_y.png").at(0, 28),
                            label("", 28, onPaper).at(100, 30).fit(140).z(2).as(Time));
}

bool events::isRunning(int event) { return player().getGameEventData(event).isRunning(); }

std::string events::timeLeft(int event) {
    return isRunning(event) ? getSmallTimeString(int64_t(player().getGameEventData(event).expireSeconds))
                            : textOf("msg_163");
}

void vqLabelEventTimer::initLayer(int event) {
    m_event = event;
    m_widgets.start(this, {});
    m_widgets.lay(look);
    setSize(m_widgets.node(Plate)->size());
    update(0);
    updateEachStep();
}

void vqLabelEventTimer::update(float) { m_widgets.setText(Time, events::timeLeft(m_event)); }
