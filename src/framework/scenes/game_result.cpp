#include "framework/scenes/game_result.h"
#include "battle/stage/ribbon.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/logger.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "framework/scenes/state_game.h"
#include "framework/stage_progress.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "story/window_show_stage_prologue_webtoon.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Title = 100, Message, Verdict, Cheering, Beaten };
constexpr auto look = table(picture("ui/Result_Chr.png").anchor(0, 0).at(654, 252).as(Cheering),
                            picture("ui/Result_Chr_Fail.png").anchor(0, 0).at(654, 252).as(Beaten),
                            label("", 50, battle::onRibbon).at(440, 627).fit(540).as(Title),
                            label("", 44, black).right().at(635, 384).fit(560).as(Message),
                            label("", 36, {{176, 74, 20}}).right().at(635, 300).fit(560, 90).as(Verdict));
}

void vqGameResult::initResult(bool cleared) {
    ColorLayer::init({0, 0, 0}, 0);
    m_cleared = cleared;
    const vqGameDataStage& stage = vqGame::the().getCurrentStageData();
    m_next = std::max(0, stage.nextStage);
    if (cleared)
        vqGame::the().recordClear();
    if (cleared && !stage.webtoonResultId.empty())
        vqWindowShowStagePrologueWebtoon::make(parent(), modalHeight, true);
    else
        initClearMenu();
}

void vqGameResult::initClearMenu() {
    listen(everyFinger()); // only now: the comic lies below
    vqGame::the().addKeyboardListenerForBackButton(this);
    setOpacity(113);
    Node* panel = add(Picture::load("ui/Result_Panel.png"), 1);
    panel->setPosition(app::window() * 0.5f);
    m_widgets.start(panel, {});
    m_widgets.lay(look);
    m_widgets.show(Cheering, m_cleared);
    m_widgets.show(Beaten, !m_cleared);
    m_widgets.setText(Title, textOf(m_cleared ? "msg_18" : "msg_19"));
    m_widgets.setText(Message, textOf(m_cleared && m_next ? "msg_16" : "msg_17"));
    if (const vqStageProgress* rules = vqGame::the().getCurrentStageProgress())
        m_widgets.setText(Verdict, rules->getVerdict());

    Menu* menu = panel->add(build<Menu>(), 1000);
    const auto addButton = [&](int number, int type, float x) {
        Button* button =
            makeMenu(menu, makeNormalButton(type), number, {x, 151}, [this, number](Button&) { click(number); });
        button->setAnchor({0.5f, 0.5f});
    };
    addButton(ToTown, normalButton::ToTown, 266);
    if (m_cleared && m_next)
        addButton(Next, normalButton::Next, 598);
    else
        addButton(Again, normalButton::Retry, 598);
    createCommonFrameScaleAction(panel, getGameUiScale());
}

void vqGameResult::click(int button) {
    vqLogger::the().log(vqLogger::Debug, "vqGameResult::menuCallback click=%d", button);
    vqGame::the().playSound("sound/UI_General_Tab", "mp3");
    button == ToTown ? doQuit() : button == Next ? doNext() : doRetry();
}

void vqGameResult::doQuit() {
    vqActionChangeToMainMap::initAction(parent());
    leave();
}

void vqGameResult::doRetry() { goTo(vqGame::the().getCurrentStageIndex()); }

void vqGameResult::doNext() {
    if (m_next)
        goTo(m_next);
}

void vqGameResult::goTo(int stage) {
    if (vqGame::the().startStage(stage)) // else the player stays, and may choose again
        leave();
}
