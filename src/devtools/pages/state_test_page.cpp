#include "devtools/pages/state_test_page.h"
#include "canvas/app.h"
#include "devtools/pages/test_page_config.h"
#include "devtools/pages/test_page_script.h"
#include "devtools/pages/test_page_stage.h"
#include "engine/engine_root.h"
#include "engine/label.h"
#include "engine/language.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "framework/scenes/state_game.h"

using namespace canvas;
using namespace devtools;

bool vqStateTestPage::init() {
    State::init();
    initMainMenu();
    addBuildLine();
    setPage(Config);
    return true;
}

void vqStateTestPage::initMainMenu() {
    constexpr const char* names[] = {"CONFIG", "STAGE1", "STAGE500", "S:TEST", "S:1", "S:100", "S:200", "BACK"};
    const Vec2 size = Vec2{84, 40} * g_defaultScale;
    Menu* menu = add(build<Menu>(), pageButtonsHeight);
    for (int number = Config; number <= Back; ++number)
        addPlateButton(*menu, Plate("button.png", size, names[number], 18 * g_defaultScale.x), number,
                       {size.x * float(number), size.y}, [this](int tapped) { menuCallback(tapped); });
}

void vqStateTestPage::addBuildLine() {
    constexpr size_t shownOfTheId = 8; // with all of it anybody could log in as this guest
    const std::string line =
        formatText("CSCODE:%s\nBuild:%s [V%s(%s)-%s-%s] tag:%s",
                   {vqEngineRoot::the().getUUID().substr(0, shownOfTheId), "1136", vqEngineRoot::getVersionString(),
                    vqEngineRoot::getVersion(), "20221102", "142458", "_Distribution"});
    Node* label =
        add(makeTextLabel(line, {1, 1, 1, 1}, TEXTURE_FONT_NAME(true), 24 * g_defaultScale.x), buildLineHeight);
    label->setAnchor({0, 0});
    label->setPosition(Vec2{5, 40} * g_defaultScale);
}

void vqStateTestPage::menuCallback(int number) {
    vqLogger::the().log(vqLogger::Debug, "vqStateTestPage::menuCallback click=%d", number);
    if (number == Back && std::exchange(m_leaving, true))
        return soundOfRefusal();
    soundOfTap();
    number == Back ? app::show(vqStateGame::createScene()) : setPage(number);
}

template<class T> T* vqStateTestPage::turnTo() {
    T* page = add(build<T>(), pageHeight);
    m_page = page;
    return page;
}

void vqStateTestPage::initTestPageStage(int firstPosition) { turnTo<vqTestPageStage>()->initTestPage(firstPosition); }
void vqStateTestPage::initTestPageScript(int firstOrder) { turnTo<vqTestPageScript>()->initTestPage(firstOrder); }

void vqStateTestPage::setPage(int page) {
    if (m_page)
        m_page->leave();
    switch (page) {
    case Config: turnTo<vqTestPageConfig>(); break;
    case Stages: return initTestPageStage(1);
    case LateStages: return initTestPageStage(500);
    case SampleScenes: return initTestPageScript(vqTestPageScript::samples);
    case Stories: return initTestPageScript(1);
    case LaterStories: return initTestPageScript(101);
    case LatestStories: return initTestPageScript(201);
    }
}
